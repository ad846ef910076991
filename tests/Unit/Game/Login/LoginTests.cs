using Game.Login;
using Xunit;

public sealed class LoginTests
{
    [Theory]
    [InlineData("zhaoyun", "changshan", "zhaoyun_changshan")]
    [InlineData("zhao_yun;", "50%_off;", "zhao%5Fyun%3B_50%25%5Foff%3B")]
    public void Accounts_and_passwords_survive_their_list(string account, string password, string entry)
    {
        Assert.Equal(entry, SavedAccounts.Entry(account, password));
        Assert.Equal((account, password), SavedAccounts.Split(entry));
    }

    [Theory]
    [InlineData("赵钱孙李周吴郑", "赵钱孙李周吴")]
    [InlineData("abcdefghijklm", "abcdefghijkl")]
    [InlineData("赵钱孙李周ab", "赵钱孙李周ab")]
    [InlineData("赵钱孙李周a吴", "赵钱孙李周a")]
    [InlineData("赵钱孙李周a𠮷", "赵钱孙李周a")] // a character of two halves goes whole
    public void Names_are_cut_to_their_width(string typed, string kept) => Assert.Equal(kept, typed[..RoleNames.Fitting(typed)]);

    [Theory]
    [InlineData(0, "")]
    [InlineData(7, "0+7")]
    [InlineData(40, "0+10 10+10 20+10 30+10")]
    [InlineData(47, "0+7 7+10 17+10 27+10 37+10")]
    public void Servers_stand_in_groups_of_ten(int servers, string groups) =>
        Assert.Equal(groups, string.Join(' ', Release_LoginMediator.Groups(servers).Select(g => $"{g.From}+{g.Count}")));
}
