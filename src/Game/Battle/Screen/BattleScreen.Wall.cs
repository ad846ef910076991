using Game.Guide;
using Game.NationArena;
using Game.World;

namespace Game.Fight;

/// <summary>The city under attack: its wall, and the guards along the wall's bar.</summary>
public sealed partial class Release_BattleMediator
{
    const int WALL_HP_LENGHT = 310, NoRumour = 99;
    const string GuardLit = "icon_zd_0004_01", GuardOut = "icon_zd_0004_02";

    readonly List<Release_ComponentBattleGuardView> guardViewList = [];

    Release_GameObject go_hud = null!, go_hud_effect = null!, go_city_image_effect = null!, go_city_guard = null!;
    Release_Sprite sp_city_image = null!;
    Release_Sprite sp_wall_star_01 = null!, sp_wall_star_02 = null!, sp_wall_star_03 = null!, sp_wall_star_04 = null!, sp_wall_star_05 = null!;
    Release_Grid grid_wall_star = null!;
    Release_Label lbl_wall_hp = null!;
    BCProgressBar pb_wall_hp = null!;
    Release_Sprite[] starArr = [];

    int guardMaxNum;
    Node? wallCityHudEffect, rumourEffect;

    void InitWall() => starArr = [sp_wall_star_01, sp_wall_star_02, sp_wall_star_03, sp_wall_star_04, sp_wall_star_05];

    static bool IsTutorialSiege => Battle.curInstanceType == EInstanceType.instanceGuide;
    static bool HasCity => Battle.v_CurSceneType is ESceneType.town or ESceneType.CountryArena;

    // ---- the city ---------------------------------------------------------------------------------------------

    void ShowCityImage()
    {
        var town = Release_WorldData.Ins.GetTownVo(Battle.curSceneId)?.messageVo;
        if (Battle.v_CurSceneType == ESceneType.CountryArena) // has no town's picture, nor stars; those of the last siege would stay
        {
            sp_city_image.SetSpriteName(Release_NationArenaData.Ins.GetNationArenaTownIcon(Login.Release_RoleData.Ins.GetCurRoleCamp(), true));
            SetCityImagePosAndSize();
            sp_city_image.Size = new(83, 91);
        }
        else if (town != null)
        {
            sp_city_image.SetSpriteName($"pic_sj_000{town.towntap}_0{town.camp}");
            if (town.towntap is >= 1 and <= 4) SetCityImagePosAndSize();
        }
        else if (IsTutorialSiege) sp_city_image.SetSpriteName(Row<Release_GuideWarConfigVo>(Battle.curSceneId)?.pic ?? "");
        for (var i = 0; i < starArr.Length; i++) starArr[i].SetActive(!IsTutorialSiege && i < town?.star);
        grid_wall_star.Reposition();
    }

    void SetCityImagePosAndSize()
    {
        (sp_city_image.Position, sp_city_image.Size) = (new(-225, -8), new(140, 91));
        go_city_image_effect.Position = new(-218, 0);
    }

    // ---- guards -----------------------------------------------------------------------------------------------

    void InitMaxGuardNum()
    {
        var scene = Battle.curSceneId;
        guardMaxNum = (IsTutorialSiege ? Row<Release_GuideWarConfigVo>(scene)?.guard_num
            : Battle.v_CurSceneType == ESceneType.CountryArena ? Row<Release_CountryContestConfigVo>(scene)?.mapskillwave
            : Release_WorldData.Ins.GetTown(scene)?.messageVo?.guardNum) ?? guardMaxNum;
        guardMaxNum = Math.Clamp(guardMaxNum, 0, WALL_HP_LENGHT); // the bar has no room for more
        if (guardMaxNum == guardViewList.Count) return; // they stand already
        guardViewList.Clear();
        go_city_guard.ClearItem();
        for (var i = 1; i <= guardMaxNum; i++)
        {
            if (go_city_guard.AddItem<Release_ComponentBattleGuardView>() is not { } guard) continue;
            guard.go!.LocalPosition = new((float)WALL_HP_LENGHT * i / (guardMaxNum + 1), 0, 0);
            guardViewList.Add(guard);
        }
    }

    /// <summary>A guard stands as long as the wall has more than its share of health.</summary>
    public void InitCurGuardNum()
    {
        if (!IsOpen || !IsTutorialSiege && !HasCity || Battle.defCityWall is not { MaxHp: > 0 } wall) return;
        for (var i = 0; i < guardViewList.Count; i++) Light(i, (float)wall.Hp / wall.MaxHp > (i + 1f) / (guardMaxNum + 1));
    }

    /// <summary>Whom a rumour has driven away stays away until it is over.</summary>
    void Light(int guard, bool lit)
    {
        if (!lit || guard != BattleFlagMgr.g_Ins.cur_sy_index) guardViewList[guard].sp_city_guard.SetSpriteName(lit ? GuardLit : GuardOut);
    }

    /// <param name="guardPrecent">The shares of a country war, in percent; none where guards divide the wall evenly.</param>
    public void UpdateGuardNum(
        int oldHp, int newHp, CityWall? cityWall, int guardMaxNum, List<Release_ComponentBattleGuardView> guardViewList, int[]? guardPrecent)
    {
        if (!IsOpen || guardViewList.Count < 1 || cityWall is not { MaxHp: > 0 and var max } || !IsTutorialSiege && !HasCity) return;
        var (before, now) = (0, 0);
        for (var i = 0; i < guardViewList.Count; i++)
        {
            var share = guardPrecent != null ? guardPrecent.ElementAtOrDefault(i) / 100f : (i + 1f) / (guardMaxNum + 1);
            var lit = (float)newHp / max > share;
            if ((float)oldHp / max > share) before++;
            if (lit) now++;
            if (!lit || Battle.v_CurSceneType == ESceneType.CountryArena || i != BattleFlagMgr.g_Ins.cur_sy_index)
                guardViewList[i].sp_city_guard.SetSpriteName(lit ? GuardLit : GuardOut);
        }
        if (now >= before) return;
        if (Battle.v_CurSceneType == ESceneType.CountryArena) PlayOverCity("chengweichuxian");
        if (Battle.curCityWarType != ECityWarType.CountryWar) Announce("chengweichuxian");
    }

    /// <summary>A rumour drives off the last guard that stands; his place, or 99.</summary>
    public int PlaySY()
    {
        var last = guardViewList.FindLastIndex(static g => g.sp_city_guard.GetSpriteName() == GuardLit);
        if (last < 0) return NoRumour;
        var icon = guardViewList[last].sp_city_guard;
        rumourEffect = Release_EffectManager.g_Ins.PlayUiEffect("chengweitubiao", guardViewList[last].go, icon.uiSprite, 0, true);
        icon.SetSpriteName(GuardOut);
        return last;
    }

    public int StopSY()
    {
        var guard = BattleFlagMgr.g_Ins.cur_sy_index;
        if (rumourEffect) rumourEffect!.Destroy();
        if (guard >= 0 && guard < guardViewList.Count) guardViewList[guard].sp_city_guard.SetSpriteName(GuardLit);
        return NoRumour;
    }

    // ---- the wall ---------------------------------------------------------------------------------------------

    public void RefreshWallHpUI()
    {
        if (!IsOpen) return;
        if (Battle.defCityWall is not { MaxHp: > 0 } wall)
        {
            pb_wall_hp.SetValue(0); // the last battle's would stay until this one's is known
            lbl_wall_hp.Text = "";
            return;
        }
        var hp = v_FightOver ? 0 : wall.Hp;
        var rate = (float)hp / wall.MaxHp;
        pb_wall_hp.SetValue(rate);
        lbl_wall_hp.Text = $"{hp}/{wall.MaxHp}";
        if (Battle.v_CurSceneType != ESceneType.CountryArena) Release_MapManager.g_Ins.defultWall?.RefreshWallView(rate);
    }

    public void UpdateWallHp(int oldHp, int newHp)
    {
        if (newHp >= oldHp || !isInit) return;
        if (!wallCityHudEffect)
            wallCityHudEffect = Release_EffectManager.g_Ins.PlayUiEffect("chengqiangdiaoxue", go_hud_effect.Go, lbl_wall_hp.uiLabel, 2, true);
        RefreshWallHpUI();
        UpdateGuardNum(oldHp, newHp, Battle.defCityWall, guardMaxNum, guardViewList, null);
    }

    public void InitCountryWarWall(bool defends)
    {
        countryWarBattleView.InitCurGuardNum_CWar(defends);
        countryWarBattleView.RefreshWallHpUI_CWar(defends);
    }

    public void UpdateCountryWarWallHp(EGroupCamp camp, int oldHp, int newHp)
    {
        if (isInit) countryWarBattleView.UpdateCountryWarWallHp(camp, oldHp, newHp);
    }

    /// <summary>A number over the wall: 0 that of a town, 1 the attackers' and 2 the defenders' in a country war.</summary>
    public Release_ComponentHudView? AddHudView(int hpSign) => !isInit ? null : hpSign switch
    {
        0 => HubMgr.g_Ins.GetCityWallHub(go_hud), 1 => countryWarBattleView.AddHud(true), 2 => countryWarBattleView.AddHud(false), _ => null,
    };

    public void RemoveHudView(Release_ComponentHudView view)
    {
        if (!isInit) return;
        if (view.hpSign == 0) HubMgr.g_Ins.SetCityWallHub(view);
        else countryWarBattleView.RemoveHud(view, view.hpSign == 1);
    }

    // ---- what befalls the city --------------------------------------------------------------------------------

    /// <summary>Words in large letters over the field.</summary>
    public void PlayOverCity(string effect)
    {
        if (Release_EffectManager.g_Ins.PlayUiEffect(effect, mRelease_Panel!.go, sp_wall_star_05.uiSprite, 2, true) is not { } words) return;
        words.LocalPosition = new(0, 70, 0);
        words.GetComponentBelow<UiEffect>()?.SetSize(440, 300);
    }

    /// <summary>The same with a signal, for what changes a fight that goes on.</summary>
    public void Announce(string effect)
    {
        PlayOverCity(effect);
        if (IsOpen) SoundManager.g_Ins.sePlayer.PlaySE(BSoundConst.ui_zhandouchengchi);
    }

    public void SetBoomEffectShow()
    {
        if (isInit && IsOwnBattle) Release_EffectManager.g_Ins.PlayUiEffect("zhadan", go_city_image_effect.Go, sp_city_image.uiSprite, 3, true);
    }

    /// <summary>The road to the city is cut.</summary>
    public void ShowCutRoad()
    {
        if (isInit) Announce("chengchiduanlu");
    }
}
