namespace Game.Login;

/// <summary>
/// The accounts that were used on this device, with their passwords, protected. An entry is "account_password"; what would read as a
/// separator is written as in web addresses.
/// </summary>
public sealed class SavedAccounts
{
    const string Key = "c_Login_Account_List1";

    readonly List<string> _entries = [.. Read(Key).Union(Read(Key + ProtectedStore.Older))];

    static string[] Read(string key) => ProtectedStore.Current.GetText(key).Split(';', StringSplitOptions.RemoveEmptyEntries);

    public IReadOnlyList<string> Entries => _entries;

    public static string Entry(string account, string password) => Escape(account) + "_" + Escape(password);

    /// <summary>Account and password of an entry. One without a separator is all account.</summary>
    public static (string Account, string Password) Split(string entry)
    {
        var parts = entry.Split('_');
        return (Uri.UnescapeDataString(parts[0]), parts.Length > 1 ? Uri.UnescapeDataString(parts[1]) : "");
    }

    static string Escape(string text) => text.Replace("%", "%25").Replace("_", "%5F").Replace(";", "%3B");

    public void Add(string account, string password)
    {
        var entry = Entry(account, password);
        if (_entries.Contains(entry)) return;
        _entries.Add(entry);
        Save();
    }

    public void RemoveAt(int index)
    {
        if (index >= 0 && index < _entries.Count) _entries.RemoveAt(index);
        Save();
    }

    void Save() => ProtectedStore.Current.Set(Key, string.Join(';', _entries));
}
