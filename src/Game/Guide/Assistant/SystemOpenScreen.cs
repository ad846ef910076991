using System.Numerics;
using Game.Else;
using Game.Fight;
using Game.Home;

namespace Game.Assistant;

/// <summary>A new feature: its sign, what it is for, and what comes next. A touch sends the sign to its button and begins the walkthrough there.</summary>
public sealed class Release_SystemOpenMediator : Release_BaseMediator
{
    const float Flight = 0.6f, Arrived = 0.45f, Darkness = 0.7f;
    const int Anywhere = 1, City = 2, World = 3;

    Release_Sprite sp_icon = null!, sp_icon_bg = null!;
    Release_GameObject go_page = null!;
    Release_Label lbl_name = null!, lbl_describe = null!;
    Release_ScrollPanel spl_preview_list = null!;
    Node? effect_sys_open;
    Vector2 home;
    bool flies;

    public Release_SystemOpenConfigVo? curConfigVo { get; private set; }

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        home = sp_icon.Position;
        effect_sys_open = Release_EffectManager.g_Ins.PlayUiEffect("gongnengjiesuo", sp_icon_bg.Go, sp_icon.uiSprite, 0, false);
        maskView!.tx_mask.uiTexture.Alpha = Darkness;
        maskView.btn_mask.SetClickDelegate(_ => BtnClickMask());
    }

    protected override void Destory() => (effect_sys_open, curConfigVo, flies) = (null, null, false);

    public void RefreshUI(Release_SystemOpenConfigVo? configVo)
    {
        curConfigVo = configVo;
        Open();
    }

    /// <summary>Whoever is called away to a battle before he has touched it finds it again as a sign.</summary>
    public override void Close(bool pNoCloseBack)
    {
        var row = IsOpen && !flies ? curConfigVo : null;
        base.Close(pNoCloseBack);
        if (row != null) Screen<Release_MainMediator>()?.AddNewSystemGo(row);
    }

    public override void UpdateWin()
    {
        flies = false;
        // The sign flies to a button of the menu, which gives way while a fief is chosen on the map.
        if (Game.World.Release_WorldData.Ins.curWorldMapState == Game.World.WorldMapState.BiefState)
            Screen<Game.World.Release_WorldMapMediator>()?.EndFiefChoice();
        go_page.SetActive(true);
        sp_icon_bg.SetActive(true);
        (sp_icon.Position, sp_icon.Go.LocalScale) = (home, Vector3.One);
        spl_preview_list.ClearItem();
        if (curConfigVo is not { } row) return;
        SoundManager.g_Ins.sePlayer.PlaySE(BSoundConst.ui_shijietishi);
        sp_icon.SetSpriteName(row.icon);
        (lbl_name.Text, lbl_describe.Text) = (row.nameChinese, row.describeChinese);
        foreach (var id in row.IdPreview ?? [])
        {
            if (Row<Release_SystemOpenConfigVo>(id) is not { LevelUnLock: [var level, ..] } next) continue;
            if (level <= Release_RoleData.Ins.curLevel) continue; // the notice has waited until this feature was open, too
            spl_preview_list.AddItem<Release_ComponentPreviewItem>()?.Show(next.icon, string.Format(row.describe_preChinese, next.nameChinese, level));
        }
        spl_preview_list.Reposition(true, false);
    }

    void BtnClickMask()
    {
        if (curConfigVo is not { } row || flies) return;
        flies = true;
        go_page.SetActive(false);
        sp_icon_bg.SetActive(false);
        var (place, button) = ButtonOf((SysOpenType)row.id);
        BSystemOpenMgr.Ins.moveEndEffectBtnName = button;
        var seen = row.move_type switch
        {
            Anywhere => BSystemOpenMgr.WorldShown || BSystemOpenMgr.CityShown,
            City => BSystemOpenMgr.CityShown,
            World => BSystemOpenMgr.WorldShown,
            _ => false,
        };
        if (!seen || place == default || place == Vector2.One)
        {
            MoveEnd(row);
            return;
        }
        var from = sp_icon.Position;
        Stage.Current.Tweens.Start(0f, 1f, Flight, share =>
        {
            if (!flies) return;
            sp_icon.Position = Vector2.Lerp(from, place, share) + new Vector2(0, 90 * MathF.Sin(share * MathF.PI));
            sp_icon.Go.LocalScale = new(1 - (1 - Arrived) * share);
        }).Ease(Ease.SineInOut).On(sp_icon.Go, "flight").Then(() => { if (flies) MoveEnd(row); });
    }

    void MoveEnd(Release_SystemOpenConfigVo row)
    {
        Close();
        Screen<Release_MainMediator>()?.KeepWaiting();
        if (Menu is { } menu)
        {
            menu.menuUpMediatorView.UpdatePreSystemBtn(false);
            menu.PlayEffectOnMoveEnd();
        }
        if (!MediatorMgr.g_Ins.IsTopWorldOrBuild()) // a window that came back below the notice covers what the finger would point at
        {
            Screen<Release_MainMediator>()?.AddNewSystemGo(row);
            return;
        }
        Release_AssistantMgr.g_Ins.Start(row.id, row.guideid, false);
    }

    static Release_MenuMediator? Menu => Screen<Release_MenuMediator>();

    /// <summary>Where a feature's button stands, and the name by which the menu lights it up, empty for one that it doesn't.</summary>
    static (Vector2 Place, string Button) ButtonOf(SysOpenType feature)
    {
        if (Menu is not { isInit: true } menu || Screen<Release_MainMediator>() is not { isInit: true } main) return (default, "");
        return feature switch
        {
            SysOpenType.exp_flag or SysOpenType.military_flag or SysOpenType.battle_sys => (menu.BtnTaskPos, "BtnTaskPos"),
            SysOpenType.build_build or SysOpenType.build_build3 => (menu.BtnBuildPos, "BtnBuildPos"),
            SysOpenType.fief or SysOpenType.fief_product2 or SysOpenType.fief_product3 => (new(menu.BtnFiefPos.X, menu.BtnFiefPos.Y), "BtnFiefPos"),
            SysOpenType.vitality => (menu.BtnActivity, "BtnActivity"),
            SysOpenType.strategies or SysOpenType.flag or SysOpenType.wenyin => (menu.multiMenuView.BtnMFlagPos, "BtnFlagPos"),
            SysOpenType.general_pos5 or SysOpenType.gem or SysOpenType.equip
                or SysOpenType.genaral_loyal or SysOpenType.general_white or SysOpenType.fetter => (menu.multiMenuView.BtnMGeneral, "BtnGeneral"),
            SysOpenType.intance_exp or SysOpenType.attack_army or SysOpenType.strike_armyCity
                or SysOpenType.genaral_wuLian or SysOpenType.threeWar => (menu.menuBottomView.BtnInstancePos, "BtnInstancePos"),
            SysOpenType.ingot_recruit or SysOpenType.general_loot => (menu.menuBottomView.BtnTavern, "BtnTavern"),
            SysOpenType.expedition => (menu.expeditionView.BtnExpedition, "BtnExpedition"),
            SysOpenType.guard => (menu.multiMenuView.BtnCountryWar, "BtnCountryWar"),
            SysOpenType.Arena => (menu.GetArenaBtnPos, "BtnArena"),
            SysOpenType.military_pledge => (main.BtnMilitaryPledgePos, ""),
            SysOpenType.sevenday_sign or SysOpenType.post_build => (menu.BtnSevenDay, ""),
            SysOpenType.achieve => (menu.BtnAchievePos, ""),
            SysOpenType.friends => (main.BtnFriendsPos, ""),
            SysOpenType.assistent => (menu.BtnAssistant, ""),
            _ => (default, ""),
        };
    }
}

/// <summary>What comes next.</summary>
public sealed class Release_ComponentPreviewItem : Release_BaseComponentView
{
    Release_Sprite sp_preview_icon1 = null!;
    Release_Label lbl_preview_des1 = null!;

    public override void GetCom() => panel!.Fill(this);

    public void Show(string icon, string text)
    {
        sp_preview_icon1.SetSpriteName(icon);
        lbl_preview_des1.Text = text;
    }
}

/// <summary>A new feature that waits on the main screen until its notice is wanted.</summary>
public sealed class Release_ComponentSystemNewView : Release_BaseComponentView
{
    const int Watching = 3;

    Release_Button btn_systemnew = null!;
    Release_Sprite sp_icon = null!, sp_new = null!;
    Release_Label lbl_systemnew = null!;
    Release_SystemOpenConfigVo curConfigVo = null!;
    Action? gone;

    public int Feature => curConfigVo.id;
    /// <summary>Where its walkthrough ends.</summary>
    public AssistantStepTypes LeadsTo => (AssistantStepTypes)(Row<Release_GuideStepConfigVo>(curConfigVo.guideid)?.guideSteps.LastOrDefault() ?? 0);

    public override void GetCom()
    {
        panel!.Fill(this);
        btn_systemnew.SetClickDelegate(_ => Click());
        btn_systemnew.GetWidget()!.TouchRect = new(-42, -56, 84, 84); // with the name below it
        Release_EffectManager.g_Ins.PlayUiEffect("xingongneng_saoguang", sp_new.Go, sp_new.uiSprite, 0, true);
    }

    /// <param name="gone">Takes the sign away once it was touched.</param>
    public void RefreshView(Release_SystemOpenConfigVo curConfigVo, Action gone)
    {
        (this.curConfigVo, this.gone) = (curConfigVo, gone);
        sp_icon.SetSpriteName(curConfigVo.icon);
        lbl_systemnew.Text = curConfigVo.nameChinese;
    }

    void Click()
    {
        var row = curConfigVo;
        gone?.Invoke();
        if (MediatorMgr.g_Ins.IsScreenOpen("Release_BattleMediator"))
        {
            Release_BattleData.Ins.IsLightingState = false;
            if (BattleMgr.g_Ins.curSceneState == Watching)
            {
                BSystemOpenMgr.Ins.ClickSysOpenNewOnBattle += () => BSystemOpenMgr.Ins.ShowNext(row);
                Release_BattleData.Ins.SendPlayerLeaveSceneReq(0);
                return;
            }
        }
        if (!BSystemOpenMgr.WorldShown && !BSystemOpenMgr.CityShown) MediatorMgr.g_Ins.OpenWorld();
        BSystemOpenMgr.Show(row);
    }
}
