using Game.General;
using Game.Login;

namespace Game.Fight;

/// <summary>What the player orders: generals, the tactic, help.</summary>
public sealed partial class Release_BattleMediator
{
    const int DISPATCH_INTERVAL = 200;
    static readonly Color s_charging = new(0.5f, 0.5f, 0.5f);

    readonly Release_ComponentBattleNumView[] numViewArr = new Release_ComponentBattleNumView[6];
    readonly Release_ComponentBattleGeneralView[] generalViewArr = new Release_ComponentBattleGeneralView[5];
    readonly Dictionary<int, int> dicGeneralType_LastCommand = [];

    Release_Grid grid_army_num = null!, grid_army = null!;
    Release_Button btn_skill = null!, btn_item = null!, btn_auto_dispatch = null!, btn_seek_help = null!, btn_gather = null!;
    Release_Sprite sp_skill_icon = null!;
    Release_Label lbl_skill_power = null!, lbl_auto_dispatch_open = null!, lbl_seek_help_cd = null!;
    BCProgressBar pb_skill_cd = null!;
    Release_GameObject go_skill_cd_effect = null!, go_skill_complete_effect = null!, go_auto_dispatch_effect = null!, go_seek_help = null!, go_gather = null!;

    int[] curBattleTeam = [];
    DateTime lastDispatchTime;
    float curAnger, needAnger, seekHelpTimer;

    public int[] v_BattleTeam => curBattleTeam;

    static Release_BattleData Data => Release_BattleData.Ins;
    static string Text(int id, params object?[] args) => Release_Language.GetTextByLanguageId(id, args);

    void InitCommands()
    {
        for (var i = 0; i < numViewArr.Length; i++)
        {
            numViewArr[i] = grid_army_num.AddItem<Release_ComponentBattleNumView>()!;
            numViewArr[i].sp_army_num_type.SetSpriteName("icon_zd_0001_0" + i);
        }
        for (var i = 0; i < generalViewArr.Length; i++)
        {
            var view = generalViewArr[i] = grid_army.AddItem<Release_ComponentBattleGeneralView>()!;
            view.btn_battle_army.SetClickDelegate(_ => Dispatch(view.generalType));
        }
        grid_army.Reposition();
        Release_EffectManager.g_Ins.PlayUiEffect("zhanshulengque_01", go_skill_cd_effect.Go, lbl_skill_power.uiLabel, 0, true);
        Release_EffectManager.g_Ins.PlayUiEffect("zhanshulengque", go_skill_complete_effect.Go, lbl_skill_power.uiLabel, 0, true);
        Release_EffectManager.g_Ins.PlayUiEffect("zidongzhandou_01", go_auto_dispatch_effect.Go, btn_auto_dispatch.GetWidget(), 0, true);
        btn_skill.SetClickDelegate(_ => UseTactic());
        btn_item.SetClickDelegate(_ =>
        {
            Data.IsLightingState = false;
            itemBar.OpenExtend();
        });
        btn_auto_dispatch.SetClickDelegate(_ => SwitchAutoDispatch());
        btn_seek_help.SetClickDelegate(_ => SeekHelp());
        btn_gather.SetClickDelegate(_ => Data.SendPlayerEnterScene(BattleMgr.g_Ins.curSceneId, 1));
    }

    public int[] GetGeneralTeam() => Release_GeneralData.Ins.GetTeam();

    public void UpdateBattleTeam()
    {
        curBattleTeam = GetGeneralTeam();
        for (var i = 0; i < generalViewArr.Length; i++)
        {
            generalViewArr[i].generalType = curBattleTeam.ElementAtOrDefault(i);
            generalViewArr[i].UpdateInfo();
        }
    }

    void Dispatch(int generalType)
    {
        if (BattleMgr.g_Ins.v_CurSceneType == ESceneType.arena || generalType == 0) return;
        Data.IsLightingState = false;
        if ((TimeSystemMgr.g_Ins.ServerTime - lastDispatchTime).TotalMilliseconds <= DISPATCH_INTERVAL) return;
        Data.SendPlayerDispatchReq(generalType);
        lastDispatchTime = TimeSystemMgr.g_Ins.ServerTime;
    }

    public void PlayerDispatchSuccess(int generalType)
    {
        waitLastTime = Closed;
        var sound = Release_ConfigManager.g_Ins.Get<Release_LeaderConfigVo>(generalType * 100)?.eArmyType switch
        {
            EArmyType.bubing or EArmyType.gongbing => "ui_onbattle_bugong",
            EArmyType.qibing => "ui_onbattle_qibing",
            EArmyType.che => "ui_onbattle_zhuangchengche",
            _ => "",
        };
        if (sound != "") SoundManager.g_Ins.sePlayer.PlaySE(sound);
        if (dicGeneralType_LastCommand.TryGetValue(generalType, out var left)) dicGeneralType_LastCommand[generalType] = left - 1;
    }

    public void FightGeneralsCommander(int sceneId, List<int> generalTypes, List<int> generalCommands)
    {
        if (sceneId != BattleMgr.g_Ins.curSceneId) return;
        if (generalTypes.Count != generalCommands.Count)
        {
            Log.Error($"FightGeneralsCommander generalTypes 与 generalLastCommand 个数不匹配！{generalTypes.Count} : {generalCommands.Count}");
            return;
        }
        dicGeneralType_LastCommand.Clear();
        foreach (var (type, left) in generalTypes.Zip(generalCommands)) dicGeneralType_LastCommand.TryAdd(type, left);
    }

    // ---- the tactic -------------------------------------------------------------------------------------------

    void UseTactic()
    {
        if (go_fast_leave.GetActive())
        {
            MediatorMgr.g_Ins.OpenTipsMediator(326);
            return;
        }
        Data.IsLightingState = false;
        if (needAnger > curAnger) MediatorMgr.g_Ins.ShowErrorTips(30208);
        else Data.SendPlayerTacticsReq(1);
    }

    public void FightRoleAnger(int sceneId, int anger, int need)
    {
        if (sceneId == BattleMgr.g_Ins.curSceneId) (curAnger, needAnger) = (anger, need);
    }

    void UpdateAnger(float deltaTime)
    {
        curAnger = Math.Min(curAnger + deltaTime, CurConfigManager.g_Ins.MaxAnger);
        var missing = needAnger > 0 ? (needAnger - curAnger) / needAnger : 1;
        var ready = missing <= 0;
        go_skill_complete_effect.SetActive(ready);
        go_skill_cd_effect.SetActive(!ready);
        sp_skill_icon.SetSpriteColor(ready && btn_skill.GetEnable() ? Color.White : s_charging);
        pb_skill_cd.SetValue(missing);
        lbl_skill_power.Text = ((int)curAnger).ToString();
    }

    // ---- dispatching by itself, help --------------------------------------------------------------------------

    static int AutoLevel => (int)CurConfigManager.g_Ins.GetCurConfigValue(703);
    static bool AutoOpen => (Release_RoleData.Ins.curRoleMessageVo?.level ?? 0) >= AutoLevel;

    public void UpdateAutoDispatch()
    {
        if (!isInit) return;
        lbl_auto_dispatch_open.Text = Text(621, AutoLevel);
        lbl_auto_dispatch_open.SetActive(!AutoOpen);
        btn_auto_dispatch.SetActive(BattleMgr.g_Ins.v_CurSceneType != ESceneType.ArenaPvp);
        go_auto_dispatch_effect.SetActive(BattleMgr.g_Ins.IsAutoDispatch);
    }

    void SwitchAutoDispatch()
    {
        if (!AutoOpen)
        {
            MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(Text(620), () => LaterFeatures.OpenScreen("Release_MonthCardMediator"), Text(63));
            return;
        }
        Data.IsLightingState = false;
        Data.SendPlayerAutoDispatch(BattleMgr.g_Ins.IsAutoDispatch ? 1 : 0);
    }

    void SeekHelp()
    {
        if (BattleMgr.g_Ins.v_CurSceneType is not (ESceneType.town or ESceneType.CountryArena)) return;
        seekHelpTimer = CurConfigManager.g_Ins.SeekHelpCd;
        Data.SendPlayerFightHelper();
    }

    // ---- thunder on a place -----------------------------------------------------------------------------------

    void MaskClicked()
    {
        itemBar.SetGridItemExtendShow(false);
        if (!Data.IsLightingState || CameraMgr.g_Ins.Camera3d is not { } camera) return;
        var cell = Release_MapManager.g_Ins.Change3DToPoint(camera.GroundAt(Pointer));
        if (cell == PosPoint.Zero) return;
        Data.IsLightingState = false;
        NetManager.Ins.SendSocket(new PlayerLightningReqSendVo { x = cell.x, y = cell.y });
    }

    public void SetLightEffectShow(int x, int y)
    {
        if (IsOpen) Release_EffectManager.g_Ins.PlayWorldEffectPos("shandian", Release_MapManager.g_Ins.ChangePointTo3D(new PosPoint(x, y)), 2.2f, default);
    }

    public void UpdateItem(int itemId) => itemBar.UpdateItem(itemId);
}
