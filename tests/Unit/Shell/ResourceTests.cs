using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Engine;
using Game.ResCheck;
using Game.Tool;
using Xunit;

/// <summary>What comes from elsewhere: lists, archives and modules that can't be trusted.</summary>
public sealed class ResourceTests
{
    static readonly string[] s_climbing = ["/etc/x", "../x", "a/../../x", "C:/x", "\\x"];

    [Fact]
    public void Lists_keep_the_first_of_two_names_and_skip_lines_that_leave_the_folder()
    {
        var list = DownResInfo.ReadList("a\\b\\c.png|D41D|12x\r\n\nx\na/b/c.png|FFFF|3\nshort|1\n" + string.Join('\n', s_climbing.Select(n => n + "|0|0")) + "\nd|E|7");
        Assert.Equal([("a/b/c.png", "D41D", 0), ("d", "E", 7)], list.Values.Select(i => (i.v_FileName, i.v_FileMd5, i.v_FileSize)));
        Assert.Equal("a\\b\\c.png|D41D|12x\r\nd|E|7", DownResInfo.WriteList(list));
    }

    [Fact]
    public void Archives_write_nothing_outside_their_folder_and_replace_what_is_in_it()
    {
        var folder = Directory.CreateTempSubdirectory("zip").FullName;
        var (archive, target) = (Path.Combine(folder, "a.zip"), Path.Combine(folder, "in"));
        using (var zip = ZipFile.Open(archive, ZipArchiveMode.Create))
            foreach (var name in (string[])["good.txt", "sub/", "sub/中文.txt", "nowhere/lost.txt", .. s_climbing])
            {
                using var entry = zip.CreateEntry(name).Open();
                if (!name.EndsWith('/')) entry.Write("new"u8);
            }
        Directory.CreateDirectory(target);
        File.WriteAllText(Path.Combine(target, "good.txt"), "something old");

        ZipHelper.DecompressFromZlib(archive, target, out var progress);
        Assert.Equal(["good.txt", "sub/中文.txt"], Directory.EnumerateFiles(target, "*", SearchOption.AllDirectories).Select(f => Path.GetRelativePath(target, f).Replace('\\', '/')).Order());
        Assert.Equal("new", File.ReadAllText(Path.Combine(target, "good.txt")));
        Assert.Equal(["a.zip", "in"], Directory.EnumerateFileSystemEntries(folder).Select(Path.GetFileName).Order());
        Assert.InRange(progress, 1, 100);
        Directory.Delete(folder, true);
    }

    [Fact]
    public void Only_modules_signed_by_the_publisher_for_this_contract_may_run()
    {
        using var publisher = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        using var stranger = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var (module, key) = (Encoding.UTF8.GetBytes("module"), publisher.ExportSubjectPublicKeyInfoPem());
        var signature = ModuleSignature.Sign(module, publisher);
        Assert.Null(ModuleSignature.Refuse(module, signature, key));
        foreach (var (name, bytes, text, trusted) in new[]
        {
            ("changed module", "modulf"u8.ToArray(), signature, key),
            ("another signer", module, ModuleSignature.Sign(module, stranger), key),
            ("another contract", module, ModuleSignature.Sign(module, publisher, ModuleSignature.Contract + 1), key),
            ("a contract of its own making", module, ModuleSignature.Sign(module, publisher, ModuleSignature.Contract + 1).Replace($"{ModuleSignature.Contract + 1}\n", $"{ModuleSignature.Contract}\n"), key),
            ("no signature", module, "", key), ("nonsense", module, "1\n%%%\n", key), ("no publisher", module, signature, ""),
        })
            Assert.True(ModuleSignature.Refuse(bytes, text, trusted) != null, name);
    }

    [Theory]
    [InlineData(500, "0KB"), InlineData(1_048_575, "1023KB"), InlineData(1_048_576, "1MB"), InlineData(1_073_741_823, "1023MB"), InlineData(1_073_741_824, "1GB")]
    public void Sizes_are_cut_to_whole_units(int bytes, string text) => Assert.Equal(text, NumberUtil.NumToRam(bytes));
}
