using Game.General;
using Game.Guide;

namespace Game.Fight;

/// <summary>What the player orders: generals, the tactic, help, lightning.</summary>
public sealed partial class Release_BattleMediator
{
    const int DISPATCH_INTERVAL = 200; // milliseconds
    const int AutoDispatchLevel = 703, NoRams = 5180, OwnFull = 5181, NoTroops = 5182, NoOrders = 5183, EmptyPlace = 5184, SideFull = 5185;
    static readonly Color s_charging = new(0.5f, 0.5f, 0.5f);

    readonly Release_ComponentBattleNumView[] numViewArr = new Release_ComponentBattleNumView[6];
    readonly Release_ComponentBattleGeneralView[] generalViewArr = new Release_ComponentBattleGeneralView[5];
    readonly Dictionary<int, int> dicGeneralType_LastCommand = [];

    Release_Grid grid_army_num = null!, grid_army = null!;
    Release_Button btn_skill = null!, btn_item = null!, btn_auto_dispatch = null!, btn_seek_help = null!, btn_gather = null!;
    Release_Sprite sp_skill_icon = null!;
    Release_Label lbl_skill_power = null!, lbl_auto_dispatch_open = null!, lbl_seek_help_cd = null!;
    BCProgressBar pb_skill_cd = null!;
    Release_GameObject go_skill_cd_effect = null!, go_skill_complete_effect = null!, go_seek_help = null!, go_gather = null!;
    Release_GameObject go_auto_dispatch = null!, go_auto_dispatch_effect = null!;

    int[] curBattleTeam = [];
    DateTime lastDispatchTime;
    float curAnger, needAnger, seekHelpTimer, playerDispatchTipLastTime;
    bool cutRoadTipState;
    Action? openMonthCard;

    public int[] v_BattleTeam => curBattleTeam;

    void InitCommands()
    {
        for (var i = 0; i < numViewArr.Length; i++)
        {
            var view = numViewArr[i] = grid_army_num.AddItem<Release_ComponentBattleNumView>()!;
            view.go!.Name = i.ToString();
            view.sp_army_num_type.SetSpriteName("icon_zd_0001_0" + i);
        }
        for (var i = 0; i < generalViewArr.Length; i++)
        {
            var view = generalViewArr[i] = grid_army.AddItem<Release_ComponentBattleGeneralView>()!;
            view.go!.Name = i.ToString();
            view.btn_battle_army.SetClickDelegate(GeneralBtnClick, repeats: true);
            view.btn_battle_army.SetEnableDelegate(null); // their count can still be read
            view.btn_battle_army.uiButton.Refusal = () => { if (view.Refusal != 0 && !IsPastOrders()) MediatorMgr.g_Ins.OpenTipsMediator(view.Refusal); };
        }
        grid_army.Reposition();
        ShowAutoDispatch(false); // until the realm says that he fights
        Release_EffectManager.g_Ins.PlayUiEffect("zhanshulengque_01", go_skill_cd_effect.Go, lbl_skill_power.uiLabel, 0, true);
        Release_EffectManager.g_Ins.PlayUiEffect("zhanshulengque", go_skill_complete_effect.Go, lbl_skill_power.uiLabel, 0, true);
        Release_EffectManager.g_Ins.PlayUiEffect("zidongzhandou_01", go_auto_dispatch_effect.Go, btn_auto_dispatch.GetWidget(), 0, true);
        // Their names keep their colour.
        foreach (var named in (ReadOnlySpan<Release_Button>)[btn_skill, btn_item, btn_seek_help]) named.SetEnableDelegate(null);
        btn_skill.SetClickDelegate(SkillBtnClick);
        btn_item.SetClickDelegate(ItemExtendBtnClick);
        btn_auto_dispatch.SetClickDelegate(AutoDispatchBtnClick);
        btn_seek_help.SetClickDelegate(SeekHelpBtnClick);
        btn_gather.SetClickDelegate(GatherBtnClick);
        lbl_battle_tip.uiLabel.TouchesAt = btn_gather.Go;
    }

    void ForgetCommands()
    {
        (curBattleTeam, lastDispatchTime) = ([], DateTime.MinValue);
        (curAnger, seekHelpTimer, playerDispatchTipLastTime, cutRoadTipState) = (0, 0, 0, false);
        dicGeneralType_LastCommand.Clear();
    }

    /// <summary>Nobody has anything to order once the battle is decided, nor who has ordered his troops back: he is told so.</summary>
    public bool IsPastOrders()
    {
        if (decided) return true;
        if (!Leaves) return false;
        MediatorMgr.g_Ins.OpenTipsMediator(326);
        return true;
    }

    // ---- generals ---------------------------------------------------------------------------------------------

    public int[] GetGeneralTeam() => (Battle.v_CurSceneType, Battle.curInstanceType) switch
    {
        (ESceneType.instance, EInstanceType.strategicBook) => Instance.Release_InstanceData.Ins.teamInstanceBattle,
        (ESceneType.instance, EInstanceType.guide or EInstanceType.instanceGuide) =>
            Release_GuideMgr.Ins.GetGuideGeneralTeam(Release_GeneralData.Ins.GetTeam()),
        _ => Release_GeneralData.Ins.GetTeam(),
    };

    public void UpdateBattleTeam()
    {
        if (!isInit) return;
        curBattleTeam = GetGeneralTeam();
        for (var i = 0; i < generalViewArr.Length; i++)
        {
            generalViewArr[i].generalType = curBattleTeam.ElementAtOrDefault(i);
            generalViewArr[i].UpdateInfo();
        }
    }

    public void GeneralBtnClick(Release_Button source)
    {
        go_function_finger_arms.SetActive(false);
        if (IsPastOrders()) return;
        if (Battle.v_CurSceneType != ESceneType.arena)
        {
            Data.IsLightingState = false;
            var now = TimeSystemMgr.g_Ins.ServerTime;
            if ((now - lastDispatchTime).TotalMilliseconds <= DISPATCH_INTERVAL) return;
            if (curBattleTeam.ElementAtOrDefault(Array.FindIndex(generalViewArr, view => view.btn_battle_army == source)) is not 0 and var type)
            {
                if (Release_GuideMgr.Ins.IsGuideBattleComplete) Data.SendPlayerDispatchReq(type);
                else
                {
                    var isStep = Battle.curInstanceType == EInstanceType.instanceGuide
                        && Release_GuideMgr.Ins.CurGuideConfigVo?.eGuideStepType == EGuideStepType.Battle_Dispatch;
                    Release_GuideMgr.Ins.SendGuildOpt(EGuideOptType.Dispatch, Battle.curSceneId, type, isStep ? 1 : 0);
                }
                lastDispatchTime = now;
            }
        }
        go_finger_dispatch.SetActive(false);
    }

    public void PlayerDispatchSuccess(int generalType)
    {
        playerDispatchTipLastTime = 0;
        Battle.FollowDeparture();
        var sound = Release_GeneralData.Ins.GetGeneral(generalType)?.configVo?.eArmyType switch
        {
            EArmyType.bubing or EArmyType.gongbing => "ui_onbattle_bugong",
            EArmyType.qibing => "ui_onbattle_qibing",
            EArmyType.che => "ui_onbattle_zhuangchengche",
            _ => "",
        };
        if (sound != "") SoundManager.g_Ins.sePlayer.PlaySE(sound);
        if (dicGeneralType_LastCommand.TryGetValue(generalType, out var left)) dicGeneralType_LastCommand[generalType] = left - 1;
    }

    /// <summary>How often each general can still be sent.</summary>
    public void FightGeneralsCommander(int sceneId, List<int>? generalTypes, List<int>? generalCommands)
    {
        if (generalTypes == null || generalCommands == null || sceneId != Battle.curSceneId) return;
        if (generalTypes.Count != generalCommands.Count)
        {
            Log.Error($"FightGeneralsCommander generalTypes 与 generalLastCommand 个数不匹配！{generalTypes.Count} : {generalCommands.Count}");
            return;
        }
        dicGeneralType_LastCommand.Clear();
        foreach (var (type, left) in generalTypes.Zip(generalCommands)) dicGeneralType_LastCommand.TryAdd(type, left);
    }

    /// <summary>The next general has to wait so many seconds.</summary>
    public void PlayerDispatchTip(int lastTime) => playerDispatchTipLastTime = lastTime;

    public void CutRoadTipLastTime(bool state) => cutRoadTipState = state;

    // ---- the tactic -------------------------------------------------------------------------------------------

    public void SkillBtnClick(Release_Button source)
    {
        if (IsPastOrders()) return;
        Data.IsLightingState = false;
        if (needAnger > curAnger)
        {
            MediatorMgr.g_Ins.ShowErrorTips(30208);
            return;
        }
        if (Release_GuideMgr.Ins.IsGuideBattleComplete) Data.SendPlayerTacticsReq(1);
        else Release_GuideMgr.Ins.SendGuildOpt(EGuideOptType.UseTactics);
        HideSkillPointers();
    }

    public void FightRoleAnger(int sceneId, int anger, int needAnger)
    {
        if (sceneId == Battle.curSceneId) (curAnger, this.needAnger) = (anger, needAnger);
    }

    /// <summary>Anger grows by a point a second, here as in the realm.</summary>
    void UpdateFightRoleAnger(float deltaTime)
    {
        curAnger = Math.Min(curAnger + deltaTime, CurConfigManager.g_Ins.MaxAnger);
        var missing = needAnger > 0 ? (needAnger - curAnger) / needAnger : 1;
        var ready = missing <= 0;
        go_skill_complete_effect.SetActive(ready);
        go_skill_cd_effect.SetActive(!ready);
        sp_skill_icon.SetSpriteColor(ready && btn_skill.GetEnable() ? Color.White : s_charging);
        if (!ready) HideSkillPointers();
        pb_skill_cd.SetValue(missing);
        lbl_skill_power.Text = ((int)curAnger).ToString();
    }

    // ---- sending by itself ------------------------------------------------------------------------------------

    public void RefreshAutoDispatchOpen()
    {
        if (isNoOpen || !isInit) return;
        var level = Row<Release_CurConfigConfigVo>(AutoDispatchLevel) is { } row ? GameUtil.IntParse(row.parameter) : (int?)null;
        var role = Role;
        lbl_auto_dispatch_open.Text = role != null && level is { } needed ? Text(621, needed) : "";
        lbl_auto_dispatch_open.SetActive(
            !Assistant.Release_PrivilegeAssistantData.Ins.IsOpenPrivilegeTab && role != null && role.level < level && !Battle.IsAutoDispatch);
    }

    public void ShowAutoDispatch(bool show) => go_auto_dispatch.SetActive(show && !AppSetting.v_IsCloseRecharge);

    public void UpdateAutoDispatch()
    {
        if (!isInit) return;
        var ladder = Battle.v_CurSceneType == ESceneType.ArenaPvp;
        btn_auto_dispatch.SetActive(!ladder);
        go_auto_dispatch_effect.SetActive(!ladder && Battle.IsAutoDispatch);
        RefreshAutoDispatchOpen();
        if (Battle.IsAutoDispatch) HidePointers();
    }

    /// <summary>From some level on, or as soon as the aide serves him.</summary>
    static bool CanAutoDispatch() =>
        Role is { } role && Row<Release_CurConfigConfigVo>(AutoDispatchLevel) is { } row
        && (Assistant.Release_PrivilegeAssistantData.Ins.IsOpenPrivilegeTab || role.level >= GameUtil.IntParse(row.parameter));

    public void AutoDispatchBtnClick(Release_Button source)
    {
        if (decided) return;
        if (CanAutoDispatch() || Battle.IsAutoDispatch) // who has it already isn't told how to get it
        {
            Data.IsLightingState = false;
            Data.SendPlayerAutoDispatch(Battle.IsAutoDispatch ? 1 : 0);
            return;
        }
        openMonthCard ??= static () => MediatorMgr.g_Ins.OpenScreen("Release_MonthCardMediator");
        Ask(() => MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(Text(620), openMonthCard, Text(63)));
    }

    // ---- help -------------------------------------------------------------------------------------------------

    public void SeekHelpBtnClick(Release_Button source)
    {
        if (!HasCity || decided) return;
        seekHelpTimer = CurConfigManager.g_Ins.SeekHelpCd;
        Data.SendPlayerFightHelper();
    }

    void UpdateSeekHelpCountDown(float deltaTime)
    {
        var waits = seekHelpTimer > 0;
        if (waits)
        {
            seekHelpTimer -= deltaTime;
            lbl_seek_help_cd.Text = Clock(seekHelpTimer);
        }
        lbl_seek_help_cd.SetActive(waits);
        if (btn_seek_help.GetEnable() == waits) btn_seek_help.SetEnable(!waits);
    }

    /// <summary>Whoever looks on joins the fight.</summary>
    public void GatherBtnClick(Release_Button source)
    {
        if (!decided) Data.SendPlayerEnterScene(Battle.curSceneId, 1);
    }

    // ---- things, and lightning on a place ---------------------------------------------------------------------

    public void ItemExtendBtnClick(Release_Button source)
    {
        Data.IsLightingState = false;
        battleItemView.OpenExtend();
        if (!ItemsShown) return;
        ShowDefenderSpeBtn(false);
        go_function_finger.SetActive(false);
    }

    public bool ItemsShown => battleItemView.GetGridItemExtendShow();
    public void UpdateItem(int itemId) => battleItemView.UpdateItem(itemId);
    public void SetGridItemExtendShow(bool show) => battleItemView.SetGridItemExtendShow(show);

    /// <summary>A touch of the field; when lightning was chosen, it strikes there.</summary>
    public void BtnClickMask(Release_Button source)
    {
        battleItemView.SetGridItemExtendShow(false);
        if (!Data.IsLightingState || CameraMgr.g_Ins.Camera3d is not { } camera) return;
        var cell = Release_MapManager.g_Ins.Change3DToPoint(camera.GroundAt(Pointer));
        if (cell == PosPoint.Zero) return;
        Data.IsLightingState = false;
        Release_RoleData.Ins.SendPlayerLightningReq(cell.x, cell.y);
    }

    public void SetLightEffectShow(int x, int y)
    {
        if (!IsOpen) return;
        Release_EffectManager.g_Ins.PlayWorldEffectPos("shandian", Release_MapManager.g_Ins.ChangePointTo3D(new(x, y)), 2.2f, default);
        SoundManager.g_Ins.sePlayer.PlaySE("shandian");
    }

    // ---- what the tutorial holds back -------------------------------------------------------------------------

    static bool TutorialAllows(int step) =>
        Release_GuideMgr.Ins.IsGuideBattleComplete || Battle.curInstanceType != EInstanceType.instanceGuide || Release_GuideMgr.Ins.CurGuideStep > step;

    public void UpdateSkillBtnState() => btn_skill.SetEnable(TutorialAllows(2001209));

    public void UpdateItemBtnState()
    {
        var allowed = TutorialAllows(2001309);
        btn_item.SetEnable(allowed);
        if (!allowed) battleItemView.SetGridItemExtendShow(false);
    }
}
