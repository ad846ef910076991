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
    const int NonceSize = 12, TagSize = 16;
    static ProtectedStore? s_current;

    readonly string _path, _keyPath;
    readonly bool _desktop;
    readonly Task<(byte[] Key, Dictionary<string, string> Values)> _content;

    /// <param name="desktop">Whether the desktop's credential store may be asked; a test keeps out of it.</param>
    public ProtectedStore(string path, bool desktop)
    {
        (_path, _keyPath, _desktop) = (path, path + ".key", desktop);
        _content = Task.Run(Load); // the desktop may have to ask its user first
    }

    /// <summary>The player's own, unless a host gave another.</summary>
    public static ProtectedStore Current
    {
        get => s_current ??= new(Path.Combine(Folders.Data, "credentials"), desktop: true);
        set => s_current = value;
    }

    public string GetText(string key, string fallback = "")
    {
        var (secret, values) = _content.GetAwaiter().GetResult();
        lock (values)
        {
            Refresh(ref secret, values);
            return values.GetValueOrDefault(key, fallback);
        }
    }

    /// <summary>On the disk when this returns, if that can be written at all. An empty text is forgotten.</summary>
    public void Set(string key, string value)
    {
        var (secret, values) = _content.GetAwaiter().GetResult();
        lock (values)
        {
            Refresh(ref secret, values);
            if (values.GetValueOrDefault(key, "") == value) return;
            if (value == "") values.Remove(key);
            else values[key] = value;
            try { SafeFile.Write(_path, Encrypt(secret, JsonSerializer.SerializeToUtf8Bytes(values)), ownerOnly: true); }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Error($"{_path} cannot be written: {e.Message}"); }
        }
    }

    /// <summary>
    /// Another window of the player may have written or forgotten something. When both were started at once, each has made a key, and the
    /// one on the disk counts.
    /// </summary>
    void Refresh(ref byte[] secret, Dictionary<string, string> values)
    {
        secret = SafeFile.Read(_keyPath, UnlockKey) ?? secret;
        if (Read(secret) is not { } stored) return;
        values.Clear();
        foreach (var (key, text) in stored) values[key] = text;
    }

    (byte[], Dictionary<string, string>) Load()
    {
        var key = SafeFile.Read(_keyPath, UnlockKey) ?? (_desktop ? DesktopKey() : null);
        var values = Read(key);
        return (key ?? NewKey(), values ?? []);
    }

    Dictionary<string, string>? Read(byte[]? key) =>
        SafeFile.Read(_path, content => JsonSerializer.Deserialize<Dictionary<string, string>>(Decrypt(key, content))!);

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
        var entrusted = _desktop && Secret("store", $"--label={Title}", Convert.ToBase64String(key)) != null;
        if (entrusted && DesktopKey() is { } kept && kept.AsSpan().SequenceEqual(key)) return key;
        SafeFile.Write(_keyPath, OperatingSystem.IsWindows() ? ProtectedData.Protect(key, null, DataProtectionScope.CurrentUser) : key, ownerOnly: true);
        return key;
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
        return Secret("lookup") is { } text && Convert.TryFromBase64String(text.Trim(), key, out var length) && length == key.Length ? key : null;
    }

    /// <summary>Asks the desktop's credential store through its command; the secret goes through the pipe, never through the arguments.</summary>
    string? Secret(string verb, string? option = null, string? secret = null)
    {
        if (!OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS") == null) return null;
        string[] words = [verb, .. option == null ? Array.Empty<string>() : [option], "application", Title, "file", Path.GetFullPath(_path)];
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
