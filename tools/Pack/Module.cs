using System.Diagnostics;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Engine;

namespace Pack;

/// <summary>Builds the logic as a replacement module and signs it. The private key lies in the publisher's own folder, never in the checkout.</summary>
static class Module
{
    static readonly string s_privateKey = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.Create), "three-kingdoms", "publisher.key");

    static readonly string s_publicKey = House.At("build", "publisher.pem");

    /// <param name="target">Where the archive goes.</param>
    /// <param name="built">A module that is built already.</param>
    public static void Write(string target, string? built = null)
    {
        built ??= Build();
        var module = File.ReadAllBytes(built);
        using var key = Key();
        if (Holds(target, module, key)) return;
        var symbols = Path.ChangeExtension(built, ".pdb");
        var signature = Encoding.ASCII.GetBytes(ModuleSignature.Sign(module, key));
        (string, byte[])[] files = [(GameGlobal.c_HotDllName, module), (ModuleSignature.FileName, signature)];
        if (File.Exists(symbols)) files = [.. files, (GameGlobal.c_HotPdbName, File.ReadAllBytes(symbols))];
        SafeFile.Write(target, Release.Zip(files));
        Console.WriteLine($"{target}: signed for contract {ModuleSignature.Contract}");
    }

    // A new signature would make every client fetch the same module again.
    static bool Holds(string archive, byte[] module, ECDsa key)
    {
        if (!File.Exists(archive)) return false;
        using var zip = ZipFile.OpenRead(archive);
        var signature = Encoding.ASCII.GetString(Read(ModuleSignature.FileName));
        return Read(GameGlobal.c_HotDllName).AsSpan().SequenceEqual(module)
            && ModuleSignature.Refuse(module, signature, key.ExportSubjectPublicKeyInfoPem()) == null;

        byte[] Read(string name)
        {
            using var entry = zip.GetEntry(name)?.Open() ?? Stream.Null;
            var content = new MemoryStream();
            entry.CopyTo(content);
            return content.ToArray();
        }
    }

    static string Build()
    {
        string[] arguments = ["build", House.At("src/Game"), "-c", "Release", "-v", "q", "-nologo", "-clp:ErrorsOnly;NoSummary"];
        using var build = Process.Start(new ProcessStartInfo("dotnet", arguments))!;
        build.WaitForExit();
        if (build.ExitCode != 0) throw new InvalidOperationException("the module does not build");
        return House.At("src/Game/bin/Release/net10.0/Game.dll");
    }

    static ECDsa Key()
    {
        var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        if (File.Exists(s_privateKey)) key.ImportFromPem(File.ReadAllText(s_privateKey));
        else SafeFile.Write(s_privateKey, Encoding.ASCII.GetBytes(key.ExportPkcs8PrivateKeyPem()), ownerOnly: true);
        var known = key.ExportSubjectPublicKeyInfoPem();
        if (!File.Exists(s_publicKey) || File.ReadAllText(s_publicKey) != known)
        {
            SafeFile.Write(s_publicKey, Encoding.ASCII.GetBytes(known));
            Console.WriteLine("The client takes modules of this publisher from its next build on.");
        }
        return key;
    }
}
