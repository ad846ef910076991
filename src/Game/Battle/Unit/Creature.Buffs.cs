namespace Game.Fight;

public abstract partial class Creature
{
    const int Rumour = 30503, BurningOil = 30504;

    static readonly Dictionary<int, ESkillText> s_words = new()
    {
        [30273] = ESkillText.immune, [30281] = ESkillText.jixing, [30291] = ESkillText.chongfeng, [30301] = ESkillText.fangwei, [30371] = ESkillText.qishe,
    };

    /// <summary>Some states also say a word over the unit or change the whole scene.</summary>
    public void SyncBuff(List<int> addBuffs, List<int> removeBuffs)
    {
        foreach (var id in addBuffs)
        {
            if (s_words.TryGetValue(id, out var word)) creatureInfo.ShowSkill(word);
            else if (id == Rumour) BattleFlagMgr.g_Ins.StartSY();
            else if (id == BurningOil) BattleMgr.g_Ins.StartFireOil();
            buffGroup.AddBuff(null, id);
            if (Row<Release_BuffConfigVo>(id) is { } row) Sound(row.effectSound, false);
        }
        foreach (var id in removeBuffs)
        {
            if (id == Rumour) BattleFlagMgr.g_Ins.StopSY();
            else if (id == BurningOil) BattleMgr.g_Ins.HideCurSceneFireOil();
            buffGroup.RemoveBuff(id);
        }
    }
}
