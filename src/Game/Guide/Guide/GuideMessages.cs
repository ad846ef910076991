using Game.General;

namespace Game.Guide;

public enum EGuideOptType
{
    OnlySave, CreateBattleScene, EnterBattleScene, Dispatch, UseTactics, DrinkWine, Award, RefreshReliefTroops, DefendTroops, FrinedsTroops, EnemyRetreat,
}

/// <summary>What a new player does in the tutorial, where other players send the requests of each feature.</summary>
public sealed class Release_GuideOptSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public int sceneId;
    [AMessageMember(3)] public int generalType;
    [AMessageMember(4)] public int flag;
}

public sealed class Release_GuideOptMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public int sceneId;
    [AMessageMember(3)] public int generalType;
    [AMessageMember(4)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(5)] public List<Release_ShowItemMessageVo> items = [];
    [AMessageMember(6)] public Release_GeneralMessageVo? general;
    [AMessageMember(7)] public Release_TeamMessageVo? team;
}
