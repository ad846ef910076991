using Engine;
using Game.Login;
using Game.Tool;
using Xunit;

public sealed class LocalDataTests : IDisposable
{
    readonly Player _player = new();
    static Release_LocalDataMgr Settings => Release_LocalDataMgr.g_Ins;
    public void Dispose() => _player.Dispose();

    [Fact]
    public void Settings_belong_to_the_device_the_role_or_the_role_on_its_server()
    {
        Settings.SetAdvertisementMute(true); // nobody plays
        Assert.False(Settings.GetAdvertisementMute());
        Assert.Equal(-1, Settings.GetCurDay());

        _player.Role = new() { roleid = 1234567, serverId = 12 };
        Assert.Equal((1f, false, true), (Settings.GetBgmVolume(), Settings.GetOtherConsumeMute(), Settings.GetAdvertisementMute()));
        Settings.SetBgmVolume(0.25f);
        Settings.SetOtherConsumeMute(true);
        Settings.SetAdvertisementMute(true);
        Settings.SetVideoPlayer();
        Settings.SetCurData();
        PlayerPrefsHelper.SetInt("tag", 7);
        _player.Restart();
        Assert.Equal((0.25f, true), (Settings.GetBgmVolume(), Settings.GetOtherConsumeMute()));
        Assert.Equal((false, true), (Settings.GetAdvertisementMute(), Settings.CheckVideoPlayer()));
        var kept = Preferences.Current;
        Assert.Equal((0.25f, 1), (kept.GetFloat("BGM_VOl"), kept.GetInt("1234567OHTHER_CONSUME_MUTE")));
        Assert.Equal((20, 7), (kept.GetInt("12_1234567CUR_DAY_REMARK"), kept.GetInt("1234567tag")));

        _player.Role = new() { roleid = 1234567, serverId = 13 };
        Assert.Equal((true, true), (Settings.GetOtherConsumeMute(), Settings.GetAdvertisementMute()));
    }

    [Fact]
    public void A_purchase_is_kept_until_it_is_verified()
    {
        _player.Role = new() { roleid = 7 };
        foreach (var order in (string[])["A", "B", "C", "B"]) Settings.AddLocalRechargeDate(order, "receipt of " + order);
        Settings.DeleteLocalRechargeDate("A");
        _player.Restart();
        Assert.Equal("B|C", Preferences.Current.GetText("7_LAST_RECHARGE_ORDER_ID"));
        Assert.Equal(("", "receipt of B"), (Preferences.Current.GetText("A"), Preferences.Current.GetText("B")));
    }
}
