namespace Game.World;

/// <summary>A town's state as the server counts it.</summary>
public enum EM_CityStatus { Peace = 1, Defense, NationalDefense, Rebellion, DecisiveBattle, Construct, Pounce, Invade }

/// <summary>What a town means to somebody of one camp.</summary>
public enum RealState
{
    peaceState, attackState, defineState, nationAttackState, nationDefineState, rebelState, buildingState, rebelOtherState, otherAttackState,
    otherNationAttackState, bothBattle, strike, alienInvasion,
}

public enum KindCityID { WEI = 101010, SHU = 201010, WU = 301010 }

/// <summary>The map as usual, or with the player choosing his fief.</summary>
public enum WorldMapState { NormalState, BiefState }

/// <summary>What an arrow on a town points at.</summary>
public enum DirectArrowState { None, CityDirect, BussinessDirect, AffairDirect, AtkCityReward }

/// <summary>A town as the client knows it.</summary>
public sealed class Release_TownVo(int id, Release_TownMessageVo record)
{
    public readonly int townId = id;
    public Release_TownMessageVo messageVo = record;
    public readonly Release_TownConfigVo? configVo = Row<Release_TownConfigVo>(id);
    /// <summary>The government affair that runs or is offered here.</summary>
    public Release_GoveAffProgressInfoMessageVo? affairVo;

    public void UpdateAffairInfo(Release_GoveAffProgressInfoMessageVo? affair) => affairVo = affair;
}
