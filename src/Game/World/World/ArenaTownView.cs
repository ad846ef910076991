using System.Numerics;
using Game.Fight;
using Game.Guide;
using Game.NationArena;

namespace Game.World;

/// <summary>A camp's arena on the map. Only the player's own opens.</summary>
public sealed class Release_ComponentNationArenaTownView : Release_BaseComponentView
{
    public Release_Button btn_twon_icon = null!, btn_go_battle = null!;
    Release_GameObject go_nation_arena = null!, left_time_bg = null!, bg_state = null!, go_twon_icon_effect = null!, go_title_effect = null!;
    Release_Sprite title_bg = null!;
    Release_Label lbl_title = null!, lbl_arena_left_time = null!, lbl_level = null!, lbl_state = null!;

    public int arenaCamp;
    string cityIcon = "";
    Node? go_effect;

    static Release_NationArenaData Arena => Release_NationArenaData.Ins;
    static Release_WorldData World => Release_WorldData.Ins;

    public Vector2 Place => go?.Parent?.LocalPosition is { } at ? new(at.X, at.Y) : default;

    public override void GetCom()
    {
        panel!.Fill(this);
        left_time_bg.SetActive(false);
        Com<Release_Label>("lbl_go_battle").Text = Text(1006);
    }

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        lbl_title.Text = Text(1660);
        Release_EffectManager.g_Ins.PlayUiEffect("guojialeitai_tubiao", go_title_effect.Go, title_bg.GetWidget(), 0, true);
    }

    /// <summary>Seconds until the round ends. Its length is the row's of the level that is being fought for.</summary>
    static int Left
    {
        get
        {
            if (Arena.nationArenaRoundMessageVo is not { } round) return 0;
            var row = Row<Release_CountryContestConfigVo>(Arena.GetNationArenaConfigId());
            return row == null ? 0 : World.GetDeltaTime(round.openTime.AddMinutes(row.contestcontinue));
        }
    }

    public void RefreshUI(int camp)
    {
        var own = Role is not { } role || role.camp == camp;
        go_nation_arena.SetActive(own);
        var open = own && Arena.nationArenaRoundMessageVo != null && !Arena.isBattleEnd && !Arena.IsClearRance() && Left > 0;
        if (open) go_effect ??= Release_EffectManager.g_Ins.PlayUiEffect(EffectName, go_twon_icon_effect.Go, btn_twon_icon.GetWidget(), 0, true);
        go_effect?.SetActive(open);
        go_title_effect.SetActive(open);
        lbl_title.SetActive(true);
        SetIcon(Arena.GetNationArenaTownIcon(camp, open));
        if (!own) return;
        lbl_state.Text = Text(Arena.HasRedPoint(0) || Arena.HasRedPoint(1) ? 1676 : Arena.IsClearRance() ? 1663 : 1662);
        lbl_level.Text = Text(129, Arena.GetShowLevel());
        btn_go_battle.SetActive(open);
        left_time_bg.SetActive(open);
        bg_state.SetActive(!open);
    }

    void SetIcon(string icon)
    {
        if (cityIcon == icon) return;
        btn_twon_icon.SetSpriteName(cityIcon = icon);
    }

    string EffectName => arenaCamp switch { 1 => "guojialeitai_xueyu", 2 => "guojialeitai_shandi", 3 => "guojialeitai_shuiyu", _ => "" };

    /// <summary>Counts the round down.</summary>
    public void MyUpdate()
    {
        if (!Arena.IsClearRance() && Left is > 0 and var left) lbl_arena_left_time.Text = GameUtil.GetTimeStringFilterHour(left);
    }

    /// <summary>Who has troops in a battle goes back to it first.</summary>
    public void OnClickGoBattle(Release_Button source)
    {
        if (BattleMgr.g_Ins.battleSceneId != 0)
        {
            Release_WorldMapMediator.ReturnToBattle();
            return;
        }
        var level = CurConfigManager.g_Ins.GetCurConfigValue(9003);
        if (Role is not { } role) return;
        if (role.level < level) MediatorMgr.g_Ins.OpenTipsMediator(Text(1691, level));
        else if (Arena.GetNationArenaSceneId() is -1) MediatorMgr.g_Ins.OpenTipsMediator("Arena Id Error: -1");
        else Release_BattleData.Ins.SendPlayerEnterScene(Arena.GetNationArenaSceneId(), 1);
    }

    public void OnClickTownIcon(Release_Button source)
    {
        if (!Release_GuideMgr.Ins.isGuideComplete || Role is not { } role) return;
        if (role.camp == arenaCamp) MediatorMgr.g_Ins.OpenScreen("Release_NationArenaAwardMediator");
        else MediatorMgr.g_Ins.OpenTipsMediator(1687);
    }
}
