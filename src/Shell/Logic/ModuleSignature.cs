using System.Globalization;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;

/// <summary>
/// The publisher's word for a replacement module: a small text file beside it with the contract version and an ECDSA signature over
/// version and module. The public key is part of this build; a build without one takes no module.
/// </summary>
public static class ModuleSignature
{
    public const string FileName = "hotfix.sig";

    /// <summary>Raised whenever the shell or the engine changes in a way that breaks modules built before.</summary>
    public const int Contract = 1;

    /// <summary>The publisher that this build trusts, as a public key; empty for none.</summary>
    internal static string Publisher { get; set; } = ReadPublisher();

    static string ReadPublisher()
    {
        using var key = Assembly.GetExecutingAssembly().GetManifestResourceStream("publisher.pem");
        return key == null ? "" : new StreamReader(key).ReadToEnd();
    }

    public static string Sign(byte[] module, ECDsa privateKey, int contract = Contract) =>
        $"{contract}\n{Convert.ToBase64String(privateKey.SignData(Message(module, contract), HashAlgorithmName.SHA256))}\n";

    /// <summary>Nothing when the module may run, else the reason why not.</summary>
    public static string? Refuse(byte[] module, string signature) => Refuse(module, signature, Publisher);

    public static string? Refuse(byte[] module, string signature, string publisher)
    {
        if (publisher == "") return "this build knows no publisher";
        if (signature.Split('\n') is not [var version, var code, ..]) return "no signature";
        if (!int.TryParse(version, NumberStyles.None, null, out var contract)) return "no signature";
        using var key = ECDsa.Create();
        key.ImportFromPem(publisher);
        var bytes = new byte[code.Length];
        if (!Convert.TryFromBase64String(code, bytes, out var length)
            || !key.VerifyData(Message(module, contract), bytes.AsSpan(0, length), HashAlgorithmName.SHA256))
            return "the signature does not fit the module";
        return contract == Contract ? null : $"built for contract {contract}, this program has {Contract}";
    }

    static byte[] Message(byte[] module, int contract) => [.. Encoding.ASCII.GetBytes($"{contract}\n"), .. module];
}
