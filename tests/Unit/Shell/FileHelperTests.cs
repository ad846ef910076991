using Game.Tool;
using Xunit;

public sealed class FileHelperTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("files").FullName;
    string At(string name) => Path.Combine(_folder, name);
    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void A_folder_is_copied_whole_except_for_what_is_left_out()
    {
        Directory.CreateDirectory(At("from/deep/empty"));
        FileHelper.WriteText(At("from/a.txt"), "1\n2");
        FileHelper.WriteText(At("from/deep/b.txt"), "b");
        FileHelper.WriteText(At("from/deep/skip.txt"), "");
        Directory.CreateDirectory(At("to"));
        FileHelper.WriteText(At("to/old"), "");
        FileHelper.CopyDirectory(At("from"), At("to"), true, ["skip.txt"]);
        Assert.Equal(["a.txt", "b.txt"], FileHelper.GetFileNames(At("to"), "*", true).Select(FileHelper.GetFileName).Order());
        Assert.True(FileHelper.IsEmptyDirectory(At("to/deep/empty")));
        FileHelper.Move(At("from/deep/b.txt"), At("to"));
        Assert.Equal("b", FileHelper.FileToString(At("to/b.txt")));
        FileHelper.CreateFile(At("to/b.txt"), [1]); // stays as it is
        Assert.Equal((1, 2), (FileHelper.GetFileSize(At("to/b.txt")), FileHelper.GetLineCount(At("to/a.txt"))));
    }

    [Fact]
    public void Digests_are_lower_case_and_ciphers_can_be_read_back()
    {
        Assert.Equal("d41d8cd98f00b204e9800998ecf8427e", MD5Helper.StrToMD5(""));
        Assert.True(MD5Helper.CheckMD5Hash("abc"u8.ToArray(), "900150983CD24FB0D6963F7D28E17F72"));
        DESHelper.c_DESKey = "12345678";
        Assert.Equal("赤壁", DESHelper.DESDeCode(DESHelper.DESEnCode("赤壁")));
    }
}
