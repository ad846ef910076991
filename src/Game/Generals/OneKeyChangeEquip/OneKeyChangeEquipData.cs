using Game.Gem;

namespace Game.General;

/// <summary>When one general of the team makes room for another, his equipment and gem can go to the newcomer.</summary>
public sealed class Release_OneKeyChangeEquipData : Release_BaseData
{
    const int Weapon = 0, Gem = 4;
    const int Done = 3076, WrongWeapon = 3077, GemTooDear = 3078, HasEquip = 3079;

    public static Release_OneKeyChangeEquipData g_Ins => DataMgr.g_Ins.GetBaseData<Release_OneKeyChangeEquipData>()!;

    public Release_GeneralVo? generalVo_old, generalVo_new;
    public string onekey_changeEquip_tips = "";
    /// <summary>Say what became of the equipment once the team has changed.</summary>
    public bool showTips;
    /// <summary>What moves: a piece for each slot of equipment, then the gem; 0 for what stays.</summary>
    public readonly long[] changedIndexArr = new long[5];

    /// <summary>Who takes which place once his equipment has come. The player may be looking at another place by then.</summary>
    readonly Queue<(int Slot, int GeneralType)> waiting = [];

    public override void Reset()
    {
        (generalVo_old, generalVo_new, showTips, onekey_changeEquip_tips) = (null, null, false, "");
        Array.Clear(changedIndexArr);
        waiting.Clear();
    }

    public bool IsGeneralHadNoneEquipAndGem(Release_GeneralVo? general) =>
        general?.messageVo is not { } record || record.gemId < 1 && record.equipArr.All(static id => id < 1);

    public long[] GetChangedEquipIndex()
    {
        onekey_changeEquip_tips = "";
        if (generalVo_old?.messageVo is not { } old || generalVo_new?.messageVo is not { } now) return changedIndexArr;
        Array.Clear(changedIndexArr);
        var toldOfEquip = false;
        for (var slot = 0; slot < Gem && slot < now.equipArr.Length; slot++)
        {
            var piece = old.equipArr.ElementAtOrDefault(slot);
            if (now.equipArr[slot] > 0)
            {
                if (!toldOfEquip) AddOnekeyChangeEquipTips(HasEquip);
                toldOfEquip = true;
            }
            else if (piece < 1) continue;
            else if (slot == Weapon && generalVo_old.configVo?.eArmyType != generalVo_new.configVo?.eArmyType) AddOnekeyChangeEquipTips(WrongWeapon);
            else changedIndexArr[slot] = piece;
        }
        if (now.gemId < 1 && Row<Release_GemConfigVo>(old.gemId) is { } gem)
        {
            if (Role?.coin >= gem.cost) changedIndexArr[Gem] = gem.id;
            else AddOnekeyChangeEquipTips(GemTooDear);
        }
        if (onekey_changeEquip_tips == "") AddOnekeyChangeEquipTips(Done);
        return changedIndexArr;
    }

    public void AddOnekeyChangeEquipTips(int languageId) =>
        onekey_changeEquip_tips += (onekey_changeEquip_tips == "" ? "" : "\n") + Text(languageId);

    /// <summary>Moves what can be moved and puts the new general into the old one's place.</summary>
    public void SendOneKeyChangeEquip()
    {
        if (generalVo_old == null || generalVo_new == null) return;
        var slot = Array.IndexOf(Release_GeneralData.Ins.GetTeam(), generalVo_old.type);
        if (slot < 0) return;
        if (GetChangedEquipIndex().All(static id => id == 0))
        {
            Release_GeneralData.Ins.SendGeneralTeamChange(slot, generalVo_new.type);
            return;
        }
        waiting.Enqueue((slot, generalVo_new.type));
        NetManager.Ins.SendSocket(new Release_GeneralOneKeyChangeEquipSendVo
        {
            generalTypeOld = generalVo_old.type, generalTypeNew = generalVo_new.type, changeIndexArr = [.. changedIndexArr],
        });
    }

    /// <summary>Answers come in the order of the requests, refusals too.</summary>
    internal void Answered(bool success)
    {
        showTips &= success;
        if (waiting.TryDequeue(out var place) && success) Release_GeneralData.Ins.SendGeneralTeamChange(place.Slot, place.GeneralType);
    }

    internal void ShowTips()
    {
        if (showTips) MediatorMgr.g_Ins.OpenPopInfoMediatorOne(onekey_changeEquip_tips, null);
        showTips = false;
    }
}
