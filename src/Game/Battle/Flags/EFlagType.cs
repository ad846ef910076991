namespace Game.Fight;

/// <summary>The flags there are; a flag's model is named like its kind.</summary>
public enum EFlagType
{
    none, monster_enemy, monster_friend, player_01_enemy, player_01_friend, player_01_self, player_02_enemy, player_02_friend, player_02_self,
    player_03_enemy, player_03_friend, player_03_self, player_04_enemy, player_04_friend, player_04_self, nation_enemy, nation_friend, position_01_enemy,
    position_01_friend, position_01_self, position_02_enemy, position_02_friend, position_02_self, position_03_enemy, position_03_friend,
    position_03_self, position_04_enemy, position_04_friend, position_04_self, military_enemy, military_friend, military_self, position_05_enemy,
    position_05_friend, position_05_self, position_06_enemy, position_06_friend, position_06_self, position_07_enemy, position_07_friend,
    position_07_self, position_08_enemy, position_08_friend, position_08_self, position_bh_enemy, position_bh_friend, position_bh_self,
    position_ql_enemy, position_ql_friend, position_ql_self, position_zq_enemy, position_zq_friend, position_zq_self, position_xw_enemy,
    position_xw_friend, position_xw_self, monster_manzu, monster_qiangzu, monster_shanyue, nation_manzu, nation_qiangzu, nation_shanyue,
}
