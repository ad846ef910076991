namespace Game.Fight;

public enum ESceneType { none, town, instance = 4, arena, expedition, threeKindomsWar, CountryArena, HolyBeast, ArenaPvp }

public enum ECityWarType { none, Defend, CountryWar, AlienInvasion }

public enum EInstanceType { none, exp = 3, sliver, gem, strategicBook, guide = 8, instanceGuide }

/// <summary>What a unit is in the fight.</summary>
public enum EBattleCamp { none, player_atk, player_def, monster_help_def, monster_guard, monster_help_atk, player_guard, wall }

public enum EGroupCamp { none, attack, def }
