using System.ComponentModel;
using System.Diagnostics;
using System.Security.Cryptography;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Credentials, encrypted on the disk. The key is kept by the desktop's credential store, on Windows by the user's own data
/// protection. Where neither can be reached it lies beside the file: other users and copies of the file alone are then kept out,
/// but not a program that runs as the same user.
/// </summary>
public sealed class ProtectedStore
{
    /// <summary>
    /// Ends the key of what came back when the desktop's credential store was opened, while a newer value had taken its place. Gone with the next
    /// <see cref="Set"/>.
    /// </summary>
    public const string Older = ".older";

    const int NonceSize = 12, TagSize = 16;
    static ProtectedStore? s_current;

    readonly string _path, _keyPath, _lockedPath;
    readonly Func<string?, string?>? _desktop;
    bool _keyUnwritten;
    Task<(byte[] Key, Dictionary<string, string> Values)> _content;

    /// <param name="desktop">Whether the desktop's credential store may be asked; a test keeps out of it.</param>
    public ProtectedStore(string path, bool desktop) : this(path, desktop && OperatingSystem.IsLinux() ? key => AskDesktop(path, key) : null) { }

    /// <param name="desktop">Keeps the key that it is given, or says the one it has. Null when it can't, as while it is locked.</param>
    public ProtectedStore(string path, Func<string?, string?>? desktop)
    {
        (_path, _keyPath, _lockedPath, _desktop) = (path, path + ".key", path + ".locked", desktop);
        _content = Task.Run(Load); // the desktop may have to ask its user first
    }

    /// <summary>The player's own, unless a host gave another.</summary>
    public static ProtectedStore Current
    {
        get => s_current ??= new(Path.Combine(Folders.Data, "credentials"), desktop: true);
        set => s_current = value;
    }

    (byte[] Key, Dictionary<string, string> Values) Content()
    {
        if (_content.IsFaulted) _content = Task.Run(Load); // whoever held the file may have let it go
        return _content.GetAwaiter().GetResult();
    }

    public string GetText(string key, string fallback = "")
    {
        var (secret, values) = Content();
        lock (values)
        {
            Refresh(ref secret, values);
            return values.GetValueOrDefault(key, fallback);
        }
    }

    /// <summary>On the disk when this returns, if that can be written at all. An empty text is forgotten.</summary>
    public void Set(string key, string value)
    {
        var (secret, values) = Content();
        lock (values)
        {
            Refresh(ref secret, values);
            if (!values.Remove(key + Older) && values.GetValueOrDefault(key, "") == value) return;
            if (value == "") values.Remove(key);
            else values[key] = value;
            Write(secret, values);
        }
    }

    bool Write(byte[] secret, Dictionary<string, string> values)
    {
        try
        {
            if (_keyUnwritten) WriteKey(secret);
            SafeFile.Write(_path, Encrypt(secret, JsonSerializer.SerializeToUtf8Bytes(values)), ownerOnly: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{_path} cannot be written: {e.Message}");
            return false;
        }
    }

    /// <summary>
    /// Another window of the player may have written or forgotten something. When both were started at once, each has made a key, and the
    /// one on the disk counts.
    /// </summary>
    void Refresh(ref byte[] secret, Dictionary<string, string> values)
    {
        secret = SafeFile.Read(_keyPath, UnlockKey) ?? secret;
        if (Read(_path, secret) is not { } stored) return;
        values.Clear();
        foreach (var (key, text) in stored) values[key] = text;
    }

    (byte[], Dictionary<string, string>) Load()
    {
        var key = SafeFile.Read(_keyPath, UnlockKey);
        var desktopKey = key == null || File.Exists(_lockedPath) ? DesktopKey() : null;
        key ??= desktopKey ?? SafeFile.Read(_keyPath, UnlockKey); // another window may have made one while the desktop asked
        if (key == null && _desktop != null) LetWait();
        var values = Read(_path, key) ?? [];
        key ??= NewKey();
        if (desktopKey != null && Read(_lockedPath, desktopKey) is { } waiting)
        {
            foreach (var (name, text) in waiting)
                if (!values.TryAdd(name, text) && values[name] != text) values[name + Older] = text;
            if (Write(key, values)) File.Delete(_lockedPath);
        }
        return (key, values);
    }

    /// <summary>What the desktop's credential store has locked is kept until it opens.</summary>
    void LetWait()
    {
        if (!File.Exists(_path) || File.Exists(_lockedPath)) return;
        try
        {
            File.Move(_path, _lockedPath);
            Log.Info($"{_path} can't be read while the desktop's credential store is locked, and waits for it");
        }
        catch (IOException) { } // another window was faster
    }

    static Dictionary<string, string>? Read(string path, byte[]? key) =>
        SafeFile.Read(path, content => JsonSerializer.Deserialize<Dictionary<string, string>>(Decrypt(key, content))!);

    static byte[] Encrypt(byte[] key, byte[] text)
    {
        var content = new byte[NonceSize + TagSize + text.Length];
        var nonce = content.AsSpan(0, NonceSize);
        RandomNumberGenerator.Fill(nonce);
        using var cipher = new AesGcm(key, TagSize);
        cipher.Encrypt(nonce, text, content.AsSpan(NonceSize + TagSize), content.AsSpan(NonceSize, TagSize));
        return content;
    }

    static byte[] Decrypt(byte[]? key, byte[] content)
    {
        if (key == null) throw new CryptographicException("its key is gone");
        if (content.Length < NonceSize + TagSize) throw new CryptographicException("it is too short");
        var text = new byte[content.Length - NonceSize - TagSize];
        using var cipher = new AesGcm(key, TagSize);
        cipher.Decrypt(content.AsSpan(0, NonceSize), content.AsSpan(NonceSize + TagSize), content.AsSpan(NonceSize, TagSize), text);
        return text;
    }

    // ---- the key ----------------------------------------------------------------------------------------------

    byte[] NewKey()
    {
        var key = RandomNumberGenerator.GetBytes(32);
        var entrusted = !File.Exists(_lockedPath) && _desktop?.Invoke(Convert.ToBase64String(key)) != null; // what waits needs the key that is there
        if (entrusted && DesktopKey() is { } kept && kept.AsSpan().SequenceEqual(key)) return key;
        _keyUnwritten = true;
        try { WriteKey(key); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Error($"{_keyPath} cannot be written: {e.Message}"); }
        return key;
    }

    void WriteKey(byte[] key)
    {
        SafeFile.Write(_keyPath, OperatingSystem.IsWindows() ? ProtectedData.Protect(key, null, DataProtectionScope.CurrentUser) : key, ownerOnly: true);
        _keyUnwritten = false;
    }

    static byte[] UnlockKey(byte[] content)
    {
        var key = OperatingSystem.IsWindows() ? ProtectedData.Unprotect(content, null, DataProtectionScope.CurrentUser) : content;
        return key.Length == 32 ? key : throw new CryptographicException("it holds no key");
    }

    const string Title = "ThreeKingdoms";

    byte[]? DesktopKey()
    {
        var key = new byte[32];
        return _desktop?.Invoke(null) is { } text && Convert.TryFromBase64String(text.Trim(), key, out var length) && length == key.Length ? key : null;
    }

    /// <summary>Asks the desktop's credential store through its command; the secret goes through the pipe, never through the arguments.</summary>
    static string? AskDesktop(string path, string? secret)
    {
        if (Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS") == null) return null;
        string[] verb = secret == null ? ["lookup"] : ["store", $"--label={Title}"];
        string[] words = [.. verb, "application", Title, "file", Path.GetFullPath(path)];
        try
        {
            using var tool = Process.Start(new ProcessStartInfo("secret-tool", words)
            {
                RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true, UseShellExecute = false,
            })!;
            tool.StandardInput.Write(secret);
            tool.StandardInput.Close();
            var answer = tool.StandardOutput.ReadToEndAsync();
            _ = tool.StandardError.ReadToEndAsync();
            if (tool.WaitForExit(TimeSpan.FromMinutes(1))) return tool.ExitCode == 0 ? answer.Result : null;
            tool.Kill();
        }
        catch (Exception e) when (e is Win32Exception or IOException) { } // there is no such command here
        return null;
    }
}
