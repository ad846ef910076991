using Engine;
using Game.Tool;
using Xunit;

public sealed class TextTests : IDisposable
{
    public TextTests() => Release_ConfigManager.g_Ins.Add("language",
        "文字\r\nid,Chinese\r\nint,string\r\n1,一\\n二\r\n2,{0}攻{1}\\n{0}\r\n6,天\r\n230,太守\r\n615,{0}年{1}月{2}日\r\n1174,万\r\n");
    public void Dispose() => Release_ConfigManager.g_Ins.Reset();

    [Fact]
    public void A_text_is_filled_and_its_lines_are_broken()
    {
        Assert.Equal("一\n二", Release_Language.GetTextByLanguageId(1));
        Assert.Equal("魏\n攻50\n魏\n", Release_Language.GetTextByLanguageId(2, "魏\\n", 50f));
        Assert.Equal("{0}攻{1}\n{0}", Release_Language.GetTextByLanguageId(2, 1)); // the second place stays open
        Assert.Equal("", Release_Language.GetTextByLanguageId(99));
        Assert.Equal("太守", Release_Language.GetEOfficialPositionDesc(EOfficialPosition.duke));
        Assert.Equal("", Release_Language.GetEOfficialPositionDesc(EOfficialPosition.none));
    }

    [Fact]
    public void Numbers_and_times_read_well()
    {
        (string Expected, string Actual)[] cases =
        [
            ("999999", Release_Language.GetBigValueString(999_999)), ("100万", Release_Language.GetBigValueString(1_000_000)),
            ("123万", Release_Language.GetBigValueString(1_234_567L)), ("-5000000", Release_Language.GetBigValueString(-5_000_000)),
            ("二零二三", Release_Language.NumChangeToChniese("20-23")),
            ("五", Release_Language.NumToChinese(5)), ("十", Release_Language.NumToChinese(10)), ("十五", Release_Language.NumToChinese(15)),
            ("三十五", Release_Language.NumToChinese(35)), ("", Release_Language.NumToChinese(0)), ("一百一十一", Release_Language.NumToChinese(111)),
            ("27:46:40", GameUtil.GetTimeString(100_000)), ("-01:01:01", GameUtil.GetTimeString(-3661)), ("02:05", GameUtil.GetTimeStringFilterHour(3725)),
            ("01天01:01:01", GameUtil.GetTimeStringWithDay(90_061)), ("2026年1月2日03:04:05", GameUtil.GetReadDateString(new(2026, 1, 2, 3, 4, 5))),
            ("05:07", TimeHelper.GetTimeByMinutes(307)), ("01:01:01", TimeHelper.GetTimeByMinutes(90_061)), ("00:-5", TimeHelper.GetTimeByMinutes(-5)),
            ("-20%", GameUtil.ConvertNumToDisCount(8)), ("-100%", GameUtil.ConvertNumToDisCount(0)), ("Free", GameUtil.ConvertNumToDisCount(-1)),
            ("[FF7F0A]x[-]", Release_Const.GetColorString("x", new Color(1, 0.5f, 0.04f))),
        ];
        Assert.Equal(cases.Select(c => c.Expected), cases.Select(c => c.Actual));
    }
}
