using Game.Activity;
using Game.Assistant;
using Game.General;

namespace Game.Equip;

/// <summary>The smithy: what can be forged, or what the player owns, by slot, and beside it what is made of the chosen one.</summary>
public sealed partial class Release_EquipMediator : Release_BaseMediator
{
    const int EntriesInSight = 4;

    Release_Checkbox cb_create = null!, cb_reinforce = null!, cb_star_up = null!, cb_weapon = null!, cb_armor = null!, cb_horse = null!, cb_accessories = null!;
    Release_Sprite sp_redpoint_create = null!, sp_redpoint_reinforce = null!, sp_redpoint_star_up = null!, sp_weapon_redpoint = null!, sp_weapon_armor = null!,
        sp_weapon_horse = null!, sp_weapon_accessories = null!, sp_double_reinforce = null!;
    Release_ScrollPanel spl_equip_list = null!;
    Release_GameObject go_empty = null!, go_equip_info = null!;
    Release_Button btn_help = null!, btn_equip_info = null!, btn_create = null!;

    readonly OrderedDictionary<long, Release_ComponentEquipView> dicEquipId_View = [];
    readonly List<Release_Checkbox> functionCheckboxList = [], equipTypeCheckboxList = [], equipCheckboxList = [], hammerCheckboxList = [];
    Release_Checkbox[] functions = [], slots = [];
    Release_Sprite[] starArr = [], slotPoints = [];

    EFunctionType curFunctionType;
    EEquipType curEquipType = EEquipType.wuqi;
    /// <summary>What is chosen: a row to forge, or a piece.</summary>
    long curSelectEquipId;

    static Release_EquipData Data => Release_EquipData.Ins;
    static Release_EquipInfoMediator? InfoWindow => Screen<Release_EquipInfoMediator>();

    // ---- life -------------------------------------------------------------------------------------------------

    public Release_EquipMediator() => Hear((EventID.E_UPDATE_EQUIP, _ => UpdateEquipInfo(Data.GetTempEquipID())),
        (EventID.E_UPDATE_DOUBLE_ACTIVITY, _ => ActivityChanged()), (EventID.E_UPDATE_ROLE, _ => StockChanged()), (EventID.E_UPDATE_ITEM, _ => StockChanged()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        (functions, slots) = ([cb_create, cb_reinforce, cb_star_up], [cb_weapon, cb_armor, cb_horse, cb_accessories]);
        slotPoints = [sp_weapon_redpoint, sp_weapon_armor, sp_weapon_horse, sp_weapon_accessories];
        starArr = [.. Enumerable.Range(1, 5).Select(i => Com<Release_Sprite>($"sp_equip_star_0{i}"))];
        AssistantStepTypes[] steps = [AssistantStepTypes.Fogging, AssistantStepTypes.Strengthen, AssistantStepTypes.UpStars];
        foreach (var (i, tab) in functions.Index())
        {
            tab.SetGroup(functionCheckboxList);
            tab.SetStateChange((_, chosen) => { if (chosen) ChooseFunction((EFunctionType)i); });
            tab.SetOnClick(_ => Guidance.CheckAssistantStep(steps[i]));
        }
        foreach (var (i, tab) in slots.Index())
        {
            tab.SetGroup(equipTypeCheckboxList);
            tab.SetStateChange((_, chosen) => { if (chosen) ChooseSlot((EEquipType)(i + 1)); });
        }
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_help.SetClickDelegate(static _ => MediatorMgr.g_Ins.OpenPopHelpMediator(HelpManager.g_Ins.equip, null, Text(1), Text(427)));
        btn_equip_info.SetClickDelegate(_ => ShowChosen());
        InitPanels();
        Release_EffectManager.g_Ins.PlayUiEffect("wenhaotishi_01", btn_help.Go, btn_help.GetWidget(), 0, false);
    }

    protected override void FirstOpen()
    {
        if (Row<Release_TipsConfigVo>(112) is { } sources) lbl_create_tips.Text = lbl_star_up_tips.Text = sources.textChinese;
        Building.Release_BuildingData.Ins.updateBuildingDelegate += _ => { if (IsOpen) DrawPanel(); }; // a better forge takes more off the price
        SetCurEFunctionType(EFunctionType.Create);
    }

    public override void UpdateWin()
    {
        foreach (var piece in Data.GetEquipList()) piece.isNew = false;
        if (InfoWindow is { CurSelectEquipVo: { } handedOn } info)
        {
            info.CurSelectEquipVo = null;
            GoTo(handedOn);
        }
        else
        {
            BuildList();
            Choose(curSelectEquipId);
        }
        ShowDiscount();
    }

    protected override void Destory()
    {
        List<Release_Checkbox>[] groups = [functionCheckboxList, equipTypeCheckboxList, equipCheckboxList, hammerCheckboxList];
        foreach (var group in groups) group.Clear();
        dicEquipId_View.Clear();
        (curFunctionType, curEquipType, curReinforceType) = (EFunctionType.Create, EEquipType.wuqi, AEEquipReinforceType.silver);
        (curSelectEquipId, curEquipCreateCostItemId, effectGameObject) = (0, 0, null);
    }

    // ---- ways in ----------------------------------------------------------------------------------------------

    public static void OpenAt(EFunctionType work) => Screen<Release_EquipMediator>()?.SetCurEFunctionType(work);

    public void SetCurEFunctionType(EFunctionType state)
    {
        if (!IsOpen) Open();
        if (IsOpen && (int)state < functions.Length) functions[(int)state].IsChecked = true;
    }

    /// <summary>Opens where something for a general's free slot can be forged.</summary>
    public void OpenToCreate(int equipType, int jobType, Action? back)
    {
        Open(back);
        if (!IsOpen) return;
        cb_create.IsChecked = true;
        ShowForgeTab(equipType);
        CheckCreateItem(jobType);
    }

    public void ShowForgeTab(int equipType)
    {
        if (equipType >= 1 && equipType <= slots.Length) slots[equipType - 1].IsChecked = true;
    }

    /// <summary>Chooses the best row for an army: of those that can be forged now, or as soon as a pack is opened, or else of all.</summary>
    public void CheckCreateItem(int jobType)
    {
        var army = (EArmyType)jobType;
        var rows = dicEquipId_View.Values.Select(static view => view.curEquipConfigVo).OfType<Release_EquipConfigVo>().ToList();
        var best = rows.FindLast(row => row.eArmyTypeList.Contains(army) && Data.IsCreateResourceEnough(row))
            ?? rows.FindLast(row => row.eArmyTypeList.Contains(army) && PackWith(row.costItemId) != null)
            ?? rows.FindLast(row => row.eArmyTypeList.IndexOf(army) == 0);
        if (best != null) Choose(best.id);
    }

    void GoTo(Release_EquipVo piece)
    {
        (piece.AtCap ? cb_star_up : cb_reinforce).IsChecked = true;
        ShowForgeTab(piece.configVo?.type ?? 0);
        if (dicEquipId_View.ContainsKey(piece.id)) Choose(piece.id);
    }

    // ---- tabs and list ----------------------------------------------------------------------------------------

    void ChooseFunction(EFunctionType function)
    {
        curFunctionType = function;
        // Forging begins with weapons, as the walkthrough does; what is owned, where something can be bettered, or else where there is something.
        var first = function == EFunctionType.Create ? 0 : Array.IndexOf(Data.GetAllTypesRedPointResult(function), true);
        if (first < 0) first = Data.GetEquipList().Min(static piece => piece.configVo?.type) - 1 ?? 0;
        slots[first].IsChecked = true;
    }

    void ChooseSlot(EEquipType slot)
    {
        curEquipType = slot;
        BuildList();
        Choose(0);
    }

    void BuildList()
    {
        spl_equip_list.ClearItem();
        equipCheckboxList.Clear();
        dicEquipId_View.Clear();
        if (curFunctionType == EFunctionType.Create)
        {
            foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_EquipConfigVo>() ?? [])
                if (row.eEquipType == curEquipType && row.costItemId != 0) Add(row.id)?.UpdateEquipInfo(row);
        }
        else
            foreach (var piece in Data.GetEquipList())
                if (piece.configVo?.eEquipType == curEquipType) Add(piece.id)?.UpdateEquipInfo(piece);
        spl_equip_list.Reposition(true, false);
        RefreshRedPoint();
    }

    Release_ComponentEquipView? Add(long id)
    {
        if (spl_equip_list.AddItem<Release_ComponentEquipView>() is not { } view) return null;
        view.cb_equip.SetGroup(equipCheckboxList);
        view.cb_equip.SetStateChange((_, chosen) => { if (chosen) Chosen(id); });
        dicEquipId_View.Add(id, view);
        return view;
    }

    /// <summary>Ticks an entry and brings it into sight; the first one when there is no such entry.</summary>
    void Choose(long id)
    {
        go_equip_info.SetActive(dicEquipId_View.Count > 0);
        go_empty.SetActive(dicEquipId_View.Count == 0);
        if (dicEquipId_View.Count == 0) return;
        var place = Math.Max(0, dicEquipId_View.IndexOf(id));
        dicEquipId_View.GetAt(place).Value.cb_equip.IsChecked = true;
        var above = Math.Min(place - 2, dicEquipId_View.Count - EntriesInSight);
        if (above > 0) spl_equip_list.dragOffset = new(0, -above * spl_equip_list.gridHeight);
    }

    void Chosen(long id)
    {
        curSelectEquipId = id;
        cb_hammer_normal.IsChecked = cb_hammer_advanced.IsChecked = false;
        ShowPanel();
    }

    void ShowChosen()
    {
        if (curFunctionType == EFunctionType.Create) InfoWindow?.ShowEquipInfo(Row<Release_EquipConfigVo>((int)curSelectEquipId));
        else InfoWindow?.ShowEquipInfo(Data.GetEquip(curSelectEquipId));
    }

    // ---- what it hears ----------------------------------------------------------------------------------------

    public void UpdateEquipInfo(long id)
    {
        if (!IsOpen) return;
        if (curFunctionType != EFunctionType.Create && Data.GetEquip(id) is { } piece)
        {
            if (dicEquipId_View.TryGetValue(id, out var view)) view.UpdateEquipInfo(piece);
            else if (piece.configVo?.eEquipType == curEquipType)
            {
                spl_equip_list.Stay(BuildList);
                Choose(curSelectEquipId);
            }
        }
        ShowPanel();
        RefreshRedPoint();
    }

    /// <summary>Silver or a material more or less decides what can be done.</summary>
    void StockChanged()
    {
        DrawPanel();
        RefreshRedPoint();
    }

    void ActivityChanged()
    {
        if (Release_DBOActivityData.Ins.GetTempDoubleActivity != (int)ActivityType.EquipForceDiscount) return;
        ShowDiscount();
        ShowPanel();
    }

    static Release_DBOActivityInfoMessageVo? DiscountDay => Release_DBOActivityData.Ins.GetActivityByActType(ActivityType.EquipForceDiscount)?.messageVo;

    void ShowDiscount() => sp_double_reinforce.SetActive(DiscountDay != null);

    // ---- red points -------------------------------------------------------------------------------------------

    public void RefreshRedPoint()
    {
        var free = Release_EquipData.FreeSlots().ToHashSet();
        foreach (var view in dicEquipId_View.Values)
            view.sp_redpoint.SetActive(curFunctionType switch
            {
                EFunctionType.Create => view.curEquipConfigVo is { } row && Data.IsCreateResourceEnough(row)
                    && row.eArmyTypeList.Exists(army => free.Contains((row.eEquipType, army))),
                EFunctionType.Reinforce => view.curEquipVo?.HasReinforceRedPoint() == true,
                _ => view.curEquipVo?.HasStarUpRedPoint() == true,
            });
        sp_redpoint_create.SetActive(Data.HasCreateRedPoint());
        sp_redpoint_reinforce.SetActive(Data.HasReinforceRedPoint());
        sp_redpoint_star_up.SetActive(Data.HasStarUpRedPoint());
        foreach (var (slot, lit) in Data.GetAllTypesRedPointResult(curFunctionType).Index()) slotPoints[slot].SetActive(lit);
    }

    // ---- the walkthroughs -------------------------------------------------------------------------------------

    public System.Numerics.Vector2 CbCreatPos => Guidance.GetGoPos(cb_create.Go);
    public System.Numerics.Vector2 CbReinForce => Guidance.GetGoPos(cb_reinforce.Go);
    public System.Numerics.Vector2 CbStarUpPos => Guidance.GetGoPos(cb_star_up.Go);
    public bool CanCreate => btn_create.GetEnable();
    public System.Numerics.Vector2 BtnCreatePos => Guidance.GetGoPos(btn_create.Go);

    /// <summary>1 stars, 2 reinforcing, 3 forging.</summary>
    public bool IsChecked(int page) => page is >= 1 and <= 3 && functions[3 - page].IsChecked;

    /// <summary>Chooses a weapon for the strongest general.</summary>
    public void ChoseWeapon()
    {
        if (Release_GeneralData.Ins.GetGeneral(Release_GeneralData.Ins.GetTeamMaxFightGeneralID()) is not { configVo: { } general }) return;
        foreach (var (id, view) in dicEquipId_View)
            if (view.curEquipConfigVo is { eEquipType: EEquipType.wuqi } row && row.eArmyTypeList.Contains((EArmyType)general.job))
            {
                Choose(id);
                return;
            }
    }
}
