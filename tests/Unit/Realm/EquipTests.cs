using Game.Achieve;
using Game.Chat;
using Game.Equip;
using Game.Gem;
using Game.Item;
using Game.Login;
using Realm;
using Realm.Chat;
using Xunit;

/// <summary>Making and bettering equipment and gems, in a realm with the game's own tables.</summary>
public sealed class EquipTests : WithRealm
{
    const int Sabre = 3010101, Iron = 1040201, Gem = 4010001, PieceOfLevelFive = 7;

    public EquipTests()
    {
        _client.Enter("liubei", "刘玄德", 10, 2);
        _realm.Host.Command($"give {Iron} 20");
        _realm.Host.Command("set coin 20000");
    }

    Release_EquipMessageVo Forge() => _client.Ask<Release_EquipForgeMessageVo>(new Release_EquipForgeSendVo { equipsId = Sabre }).equip!;
    Release_EquipLevelUpMessageVo Reinforce(long id, AEEquipReinforceType type = AEEquipReinforceType.silver) =>
        _client.Ask<Release_EquipLevelUpMessageVo>(new Release_EquipLevelUpSendVo { id = id, type = (int)type });

    [Fact]
    public void A_worn_weapon_grows_to_its_cap_and_its_wearer_with_it()
    {
        var sabre = Forge();
        Assert.Equal((30, 101, 0), (sabre.atk, sabre.level, sabre.strengthenLevel));
        var medal = new Release_ReciveAchiveRewardReq { type = Release_AchieveData.Tiers, taskID = PieceOfLevelFive };
        Assert.Equal(Codes.NotReached, _client.Refusal(medal));
        _realm.Host.Command("dress");
        _realm.Host.Command("luck bad");
        var before = Reinforce(sabre.id).resource!.generals.Single().attack; // the first level never fails
        var failed = Reinforce(sabre.id);
        Assert.Equal((1, 20000 - 240 - 900), (failed.equip!.strengthenLevel, failed.resource!.role!.coin)); // the silver is gone all the same
        _realm.Host.Command("luck good");
        for (var level = 2; level <= 5; level++)
        {
            var answer = Reinforce(sabre.id);
            Assert.True(answer.success);
            Assert.Equal(level, answer.equip!.strengthenLevel);
            var wearer = Assert.Single(answer.resource!.generals);
            Assert.True(wearer.attack > before);
            before = wearer.attack;
        }
        Assert.Equal(Codes.Highest, _client.Refusal(new Release_EquipLevelUpSendVo { id = sabre.id, type = 1 }));
        Assert.NotEmpty(_client.Ask<Release_ReciveAchiveRewardMessageVo>(medal).rewards);
        var starred = _client.Ask<Release_EquipStarUpMessageVo>(new Release_EquipStarUpSendVo { id = sabre.id });
        Assert.Equal((102, 14), (starred.equip!.level, starred.resource!.items.Single(i => i.itemid == Iron).itemNum)); // weapons take double
        Assert.True(starred.resource.generals.Single().attack > before);
    }

    [Fact]
    public void Nothing_is_made_without_what_it_takes()
    {
        var sabre = Forge();
        _realm.Host.Command($"give {Smithing.Hammer} 1");
        for (var level = 1; level <= 2; level++) Reinforce(sabre.id, AEEquipReinforceType.hammer_normal); // the first never fails and leaves it whole
        Assert.Equal(Codes.NotEnough, _client.Refusal(new Release_EquipLevelUpSendVo { id = sabre.id, type = (int)AEEquipReinforceType.hammer_normal }));
        Assert.Equal(Codes.BadRequest, _client.Refusal(new Release_EquipLevelUpSendVo { id = sabre.id, type = 4 }));
        _realm.Host.Command("set coin 100");
        Assert.Equal(Codes.NotEnough, _client.Refusal(new Release_EquipLevelUpSendVo { id = sabre.id, type = 1 }));
        Assert.Equal(Codes.NotEnough, _client.Refusal(new Release_EquipStarUpSendVo { id = sabre.id }));
        Assert.Equal(Codes.NotFound, _client.Refusal(new Release_EquipLevelUpSendVo { id = 1, type = 1 }));
        Assert.Equal(Codes.NotEnough, _client.Refusal(new Release_UpgradeGemSendVo { gemId = Gem }));
        Assert.Equal(Codes.NotFound, _client.Refusal(new Release_EquipForgeSendVo { equipsId = 7 }));
    }

    [Fact]
    public void A_dressed_team_beats_those_whom_it_was_even_with_when_bare()
    {
        foreach (var name in (string[])["曹孟德", "孙仲谋"]) _realm.Host.Command($"create {name} {name} 24 1");
        var bare = Won();
        foreach (var piece in ContentTables.Store.GetList<Release_EquipConfigVo>()!.Where(row => row.quality == 3))
            _realm.Host.Command($"give @曹孟德 {piece.id}");
        _realm.Host.Command("dress @曹孟德");
        Assert.InRange(bare, 5, 15);
        Assert.InRange(Won(), 18, 20);

        int Won() => int.Parse(_realm.Host.Command("duel @曹孟德 孙仲谋 20").Split(' ')[0]);
    }

    [Fact]
    public void Whoever_reads_of_a_great_piece_can_look_at_it()
    {
        _realm.Host.Command("give 1040203 10");
        Forge();
        var spear = _client.Ask<Release_EquipForgeMessageVo>(new Release_EquipForgeSendVo { equipsId = 3010104 }).equip!;
        using var reader = new RealmClient(_realm.Host);
        using var chat = new RealmClient(_realm.Host);
        chat.Ask<BChatUserInfoMessageVo>(new BChatUserInfoSendVo { camp = 3, roleId = reader.Enter("sunquan", "孙仲谋", 10, 3).role!.roleid });
        var news = Assert.Single(chat.Ask<Release_GetChatsMessageVo>(new Release_GetChatsSendVo()).chats, static line => line.chatTipId == Fame.PieceForged);
        var seen = reader.Ask<Release_GetEquipDetailMessageVo>(
            new Release_GetEquipDetailSendVo { roleid = news.sendRoleId, equipid = long.Parse(news.chatTipParam) });
        Assert.Equal((spear.id, spear.equipid), (seen.equip!.id, seen.equip.equipid));
    }

    [Fact]
    public void Nobody_shows_what_he_is_proud_of_over_and_over()
    {
        using var reader = new RealmClient(_realm.Host);
        using var chat = new RealmClient(_realm.Host);
        chat.Ask<BChatUserInfoMessageVo>(new BChatUserInfoSendVo { camp = 3, roleId = reader.Enter("sunquan", "孙仲谋", 10, 3).role!.roleid });
        for (var i = 0; i < 20; i++) _realm.Host.Command("boast general");
        var proud = chat.Ask<Release_GetChatsMessageVo>(new Release_GetChatsSendVo()).chats.Where(static line => line.chatTipId == Fame.GeneralShown)
            .Select(static line => line.sendRoleId).ToList();
        Assert.NotEmpty(proud);
        Assert.Equal(proud.Distinct(), proud);
    }

    [Fact]
    public void Three_gems_become_a_better_one_or_break()
    {
        _realm.Host.Command($"give {Gem} 36");
        _realm.Host.Command("luck good");
        var raised = _client.Ask<Release_UpgradeGemMessageVo>(new Release_UpgradeGemSendVo { gemId = Gem });
        Assert.Equal((33, 1, 0), (raised.gem!.gemcount, raised.nextlevelGem!.gemcount, raised.failcount));
        raised = _client.Ask<Release_UpgradeGemMessageVo>(new Release_UpgradeGemSendVo { gemId = Gem, operation = (int)GemUpLevelType.Ten });
        Assert.Equal((3, 11, 0), (raised.gem!.gemcount, raised.nextlevelGem!.gemcount, raised.failcount));
        _realm.Host.Command("luck bad");
        var broken = _client.Ask<Release_UpgradeGemMessageVo>(new Release_UpgradeGemSendVo { gemId = Gem + 1 });
        Assert.Equal((8, 0, 1), (broken.gem!.gemcount, broken.nextlevelGem!.gemcount, broken.failcount));
    }
}
