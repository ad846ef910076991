namespace Game.Fight;

/// <summary>A lasting state. Its numbers are the server's; here it is an effect on the unit.</summary>
public sealed class BBuff
{
    public Release_BuffConfigVo configVo { get; }
    readonly Creature m_Owner;
    bool isEnable;

    public BBuff(Creature owner, Release_BuffConfigVo row)
    {
        (m_Owner, configVo) = (owner, row);
        SetEnable(true);
    }

    public void SetEnable(bool b)
    {
        if (b == isEnable) return;
        isEnable = b;
        if (b) m_Owner.PlayEffect(configVo.effectPath, configVo.eBindPoint);
        else m_Owner.StopEffect(configVo.effectPath, configVo.eBindPoint);
    }

    public void Release() => SetEnable(false);
}

public sealed class BuffGroup(Creature owner)
{
    readonly Dictionary<int, BBuff> dicId_Buff = [];
    bool isEnable = true;

    public void AddBuff(Creature? creatureFire, int buffID)
    {
        if (buffID == 0) return;
        if (dicId_Buff.TryGetValue(buffID, out var held))
        {
            held.SetEnable(false);
            held.SetEnable(true);
        }
        else if (Row<Release_BuffConfigVo>(buffID) is { } row) dicId_Buff.Add(buffID, new(owner, row));
        else Log.Error("buffID not found. id = " + buffID);
    }

    public void RemoveBuff(int buffId)
    {
        if (!dicId_Buff.Remove(buffId, out var held)) return;
        held.SetEnable(false);
        if (IsControlBuffTypeSim(held.configVo.type) && !HasControlBuffSim()) owner.DoCanMoveAndSkillSim();
    }

    public List<BBuff> GetBuffList(int buffType) => [.. dicId_Buff.Values.Where(b => b.configVo.type == buffType)];
    public bool HasBuff(int buffType) => dicId_Buff.Values.Any(b => b.configVo.type == buffType);

    public static bool IsControlBuffTypeSim(int buffType) => (EBuffType)buffType is EBuffType.StunSim or EBuffType.StunRepulseSim;
    public bool HasControlBuffSim() => dicId_Buff.Values.Any(static b => IsControlBuffTypeSim(b.configVo.type));

    public void SetEnable(bool enable)
    {
        if (enable == isEnable) return;
        isEnable = enable;
        foreach (var held in dicId_Buff.Values) held.SetEnable(enable);
    }

    public void Release()
    {
        foreach (var held in dicId_Buff.Values) held.Release();
        dicId_Buff.Clear();
    }
}
