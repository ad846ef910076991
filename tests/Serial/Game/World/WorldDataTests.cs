using System.Numerics;
using Game.Login;
using Game.World;
using Xunit;

public sealed class WorldDataTests : IDisposable
{
    const int Wei = 1, Shu = 2, Wu = 3, Town = 102010, Other = 103010;

    readonly Player _player = new();
    readonly List<string> _heard = [];

    static Release_WorldData World => Release_WorldData.Ins;
    static Release_FiefBuildingData Fief => Release_FiefBuildingData.Ins;

    public WorldDataTests()
    {
        _player.Add(new Release_WorldData(), new Release_TradeData(), new Release_VoteData(), new Release_AtkTownRewardData(),
            new Release_FiefBuildingData(), new Release_InteralRefreshData());
        _player.Table("curconfig", "id,parameterChinese", "int,string", "2001,20;40", "2303,600");
        _player.Table("atk_wall", "id,type,award_id,award_num", "int,int,string,string", "102,1,5,1", "103,1,5,1", "301,3,5,1", "701,7,5;6,10|20;3|4");
        _player.Table("production", "id,level,need_id,need_num,time", "int,int,string,string,int",
            "1001,10,1000005|1000003,100|1000,600", "1002,10,1000005|1000003,150|1500,900", "1003,30,1000005|1000003,200|2000,1200");
        _player.Role = new Release_RoleMessageVo { level = 20, camp = Wei, ironOre = 120, food = 5000 };
    }

    public void Dispose()
    {
        Release_ConfigManager.g_Ins.Reset();
        _player.Dispose();
    }

    [Theory]
    [InlineData(EM_CityStatus.Peace, Shu, 0, RealState.peaceState)]
    [InlineData(EM_CityStatus.Defense, Wei, Shu, RealState.defineState)]
    [InlineData(EM_CityStatus.Defense, Shu, Wei, RealState.attackState)]
    [InlineData(EM_CityStatus.Defense, Shu, Wu, RealState.otherAttackState)]
    [InlineData(EM_CityStatus.NationalDefense, Wei, Wu, RealState.nationDefineState)]
    [InlineData(EM_CityStatus.NationalDefense, Wu, Wei, RealState.nationAttackState)]
    [InlineData(EM_CityStatus.NationalDefense, Wu, Shu, RealState.otherNationAttackState)]
    [InlineData(EM_CityStatus.Rebellion, Wei, 0, RealState.rebelState)]
    [InlineData(EM_CityStatus.Rebellion, Wu, 0, RealState.rebelOtherState)]
    [InlineData(EM_CityStatus.DecisiveBattle, Wu, Shu, RealState.bothBattle)]
    [InlineData(EM_CityStatus.Construct, Wei, 0, RealState.buildingState)]
    [InlineData(EM_CityStatus.Pounce, Wei, Wu, RealState.nationDefineState)]
    [InlineData(EM_CityStatus.Pounce, Wu, Wei, RealState.strike)]
    [InlineData(EM_CityStatus.Pounce, Wu, Shu, RealState.peaceState)]
    [InlineData(EM_CityStatus.Invade, Wu, 0, RealState.alienInvasion)]
    [InlineData((EM_CityStatus)99, Wu, 0, RealState.peaceState)]
    public void A_town_means_something_else_to_each_camp(EM_CityStatus status, int holder, int attacker, RealState meaning) =>
        Assert.Equal(meaning, World.getCityRealState(Wei, new() { status = (int)status, camp = holder, atkCamp = attacker }));

    [Fact]
    public void A_push_changes_what_it_carries_and_nothing_else()
    {
        World.UpdateTown([new() { cityid = Town, camp = Wu, star = 2, status = (int)EM_CityStatus.Peace }]);
        var attacked = Wire.Part<Release_TownMessageVo>(t => (t.cityid, t.status, t.atkCamp) = (Town, (int)EM_CityStatus.Defense, Wei));
        World.UpdateCityDataPushMsg(Wire.Carry(new Release_CityDataPushMsgMessageVo { citys = [attacked, new() { cityid = Other, camp = Wei }] }).citys);
        var town = World.GetTown(Town)!.messageVo;
        Assert.Equal((Wu, 2, RealState.attackState, 2), (town.camp, town.star, World.getCityRealState(Wei, town), World.GetTownVoList().Count));
        Assert.Equal([Other, Town], World.GetMyTampTown().Concat(World.GetArmyTownList()));
    }

    [Theory]
    [InlineData(640, 360, 0, 0)]           // the middle of the view as it is
    [InlineData(100, 100, 0, 0)]           // no farther than the corners
    [InlineData(3600, 2900, -2340, -2252)]
    [InlineData(1640, 1360, -1000, -1120)] // a little above the middle
    [InlineData(1640, 2600, -1000, -2252)]
    public void A_town_comes_to_the_middle_as_far_as_the_map_reaches(float x, float y, float toX, float toY)
    {
        (World.minVecCritical, World.maxVecCritical) = (new(640, 360), new(2980, 2612));
        Assert.Equal(new Vector2(toX, toY), World.ControlViewCenter(x, y));
    }

    [Fact]
    public void While_one_town_is_traded_with_the_others_wait()
    {
        var trades = Release_TradeData.Ins;
        string States() => string.Join(' ', trades.GetTradeVoList().Select(t => t.tradeState));
        trades.UpdateTradeVo([1, 2]);
        Assert.Equal("CanTradeState CanTradeState", States());
        trades.UpdateTradeVo(1, TradeState.IsTradeState);
        trades.UpdateTradeVo(3, true);
        trades.UpdateTradeVo(2, true);
        trades.UpdateTradeVo(1, false); // doesn't disturb the caravan
        Assert.Equal(("IsTradeState GrayState GrayState", 1), (States(), trades.GetTradeingStateCityID()));
        Assert.Equal(600, World.GetDeltaTime(trades.GetTownTrade(1)!.countDownEndTime));
        trades.UpdateTradeVo(1, TradeState.NoTradeState);
        trades.UpdateTradeVo(3, false);
        Assert.Equal(("CanTradeState", 0), (States(), trades.GetTradeingStateCityID()));
    }

    [Fact]
    public void One_vote_anywhere_is_all_that_a_player_has()
    {
        var votes = Release_VoteData.Ins;
        votes.UpdateRemoveVoteDeleagate = town => _heard.Add($"-{town}");
        votes.UpdateVote([new() { city = 1, count = 4 }, new() { city = 2 }]);
        Assert.All(votes.dicAtkCityVote_Vo.Values, vote => Assert.True(vote.isCanVote));
        var given = Wire.Part<Release_AtkCityVoteInfoMessageVo>(v => (v.city, v.voteCount) = (2, 1));
        votes.UpdateVote(Wire.Carry(new Release_GetAtkCityTaskVotesInfoRespMessageVo { acvis = [given] }).acvis);
        Assert.All(votes.dicAtkCityVote_Vo.Values, vote => Assert.False(vote.isCanVote));
        votes.UpdateVote([new() { city = 2, operate = 1 }, new() { city = 7, operate = 1 }]);
        Assert.Equal((4, true, "-2"), (votes.dicAtkCityVote_Vo[1].messageVo.count, votes.dicAtkCityVote_Vo[1].isCanVote, string.Join(' ', _heard)));
    }

    [Fact]
    public void A_reward_shows_what_was_earned_and_the_tiers_that_were_not()
    {
        var rewards = Release_AtkTownRewardData.Ins;
        var reward = rewards.UpdateAtkTownReward(new Release_AtkCityAwardInfoMessageVo { id = 9, cityId = Town })!;
        Assert.Equal((-1, 7), (reward.rankIndex, reward.grayIdList.Count));
        rewards.UpdateAtkTownReward(new Release_GetAtkCityAwardContentRespMessageVo { id = 9, rank = 3, csvIds = [102, 301, 999] });
        Assert.Equal((3, "102 301 999", "201 401 501 601 701"), (reward.rankIndex, string.Join(' ', reward.lightIdList), string.Join(' ', reward.grayIdList)));
        Assert.Equal([10, 3], Release_ConfigManager.g_Ins.Get<Release_AtkWallConfigVo>(701)!.rewardNumList);
    }

    [Fact]
    public void A_fief_offers_what_is_done_first_and_what_runs_last()
    {
        string Order() => string.Join(' ', Fief.GetFiefBuildingList().Select(item => $"{item.itemId}{item.State}"));
        void Set(int id, ItemBuildState state) =>
            Fief.dicNDItem_Vo.Take(Wire.Carry(new Release_NDItemChangedNotifyMessageVo { item = new(id, 0, (int)state) }).item);
        Fief.InitFiefBuildingData([]);
        Assert.Equal("1002NoBuilding 1001NoBuilding 1003Lock", Order());
        Assert.Equal((BuildEnoughResources.Enough, BuildEnoughResources.LackIron), (Fief.IsEnoughResourcesToBuild(1001), Fief.IsEnoughResourcesToBuild(1002)));
        Set(1002, ItemBuildState.Building);
        Assert.Equal(("1001NoBuilding 1003Lock 1002Building", 2, false), (Order(), Fief.GetMaxBuildNum(), Fief.IsFull));
        Set(1001, ItemBuildState.FinishBuild);
        Assert.Equal(("1001FinishBuild 1003Lock 1002Building", true, true), (Order(), Fief.IsFull, Fief.IsShowFiefRedPoint()));
        _player.Role!.level = 40;
        Fief.CheckOpenLevel();
        Assert.Equal((ItemBuildState.NoBuilding, 3), (Fief.GetFiefBuildingVo(1003)!.State, Fief.GetMaxBuildNum()));
    }

    [Fact]
    public void The_lists_of_a_gathering_follow_its_pushes()
    {
        var gathering = Release_InteralRefreshData.Ins;
        gathering.CreateGAGatherApplyItemDelegate = (id, _) => _heard.Add($"+{id}");
        gathering.RefreshGAGatherApplyItemDelegate = (id, _) => _heard.Add($"~{id}");
        gathering.RemoveGAGatherApplyItemDelegate = id => _heard.Add($"-{id}");
        gathering.UpdateInitListInfo(new()
        {
            resourceCount = 20, infos = [new() { roleId = 5, office = 4, order = 2, name = "关羽" }, new() { roleId = 6, office = 1, order = 9 }],
        });
        void Push(Release_GAGatherApplyInfoMessageVo info) =>
            gathering.UpdateGAGatherDataPushMsg(Wire.Carry(new Release_GAGatherDataPushMsgMessageVo { resourceCount = 19, gaGatherInfo = info }));
        Push(new() { roleId = 7, office = 2, order = 8 });
        Push(Wire.Part<Release_GAGatherApplyInfoMessageVo>(i => (i.roleId, i.state) = (5, 1)));
        Assert.Equal(("+7 ~5", 19), (string.Join(' ', _heard), gathering.GAGatherResourceCount));
        Assert.Equal([6, 7, 5], gathering.GetGAatherApplyInfoListBySort().Select(static applicant => applicant.roleId));
        Assert.Equal(("关羽", 1), (gathering.dicGAGatherApplyInfo[5].name, gathering.dicGAGatherApplyInfo[5].state));
        Push(new() { roleId = 6, operate = 1 });
        Assert.Equal((2, "-6"), (gathering.dicGAGatherApplyInfo.Count, _heard[^1]));
    }
}
