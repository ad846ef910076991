namespace Game.Fight;

/// <summary>What one blow does to one unit, as the server says.</summary>
public sealed class BHurtVo
{
    public long targetUid;
    public int damage, hurtNum;
    public EHurtType eHurtType;
    /// <summary>It came without an attack.</summary>
    public bool isDirectHurt;
    Creature? cTar;

    public int HurtNum => Math.Max(1, hurtNum);

    /// <summary>Once found, a unit is remembered, so that what flies at it finds it even after it has left.</summary>
    public Creature? GetCreatureTar => cTar ??= Battlefield.Ins.GetCreatureByUid(targetUid);

    public override string ToString() => $"BHurtVo : targetBid = {targetUid} ,damage = {damage} ,eHurtType = {eHurtType} ,HurtNum = {HurtNum}\n";
}

/// <summary>An attack that is being shown.</summary>
public sealed class Attack
{
    public Release_SkillConfigVo? skillConfigVo;
    public readonly List<BHurtVo> listHurtVo = [];
    public long lid;
    public Creature? cFire;
    Creature? cTarMust;

    public Creature? CreatureTarMust => cTarMust ??= listHurtVo is [var first, ..] ? first.GetCreatureTar : null;

    /// <summary>The skill is aimed at a unit, not at a place or at nobody.</summary>
    public bool IsAimed => skillConfigVo?.eSkillTargetType == ESkillTargetType.HandleObject;

    public void SetListHurtVo(List<Release_SkillHurtMessageVo> list)
    {
        foreach (var record in list) listHurtVo.Add(SkillFactory.Ins.CreateHurtVo(record, false));
    }

    /// <summary>Puts the final numbers into the records that missiles carry already.</summary>
    public void UpdateListHurtVo(List<BHurtVo> newList)
    {
        if (newList.Count != listHurtVo.Count) return;
        for (var i = 0; i < newList.Count; i++)
            (listHurtVo[i].targetUid, listHurtVo[i].damage, listHurtVo[i].eHurtType, listHurtVo[i].hurtNum) =
                (newList[i].targetUid, newList[i].damage, newList[i].eHurtType, newList[i].hurtNum);
    }
}
