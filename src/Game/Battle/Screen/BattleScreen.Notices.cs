namespace Game.Fight;

/// <summary>
/// Gains and losses that rise over the fight in three columns: the player's own, the wall's, the helpers'. No two begin at once, so that
/// each can be read.
/// </summary>
public sealed partial class Release_BattleMediator
{
    const int show_item_font_size = 20, show_item_num_font_size = 20;
    const float SHOW_ITEM_LIFE_TIME = 0.8f;

    readonly Queue<Release_ShowItemMessageVo> showItemVoQueue = [], showItemWallHpVoQueue = [], showItemHelpArmyVoQueue = [];
    readonly List<Release_ComponentShowItemView> showItemViewList = [], showItemWallHpViewList = [], showItemHelpArmyViewList = [];

    Release_GameObject go_wall_show_item = null!, go_wall_hp_show_item = null!, go_wall_help_show_item = null!;
    float lastShowItemStartTime, SHOW_ITEM_INTERVAL_TIME, noticeTime;

    public void EnqueueShowItem(Release_ShowItemMessageVo? vo, ShowItemViewType type, float time)
    {
        if (vo == null) return;
        SHOW_ITEM_INTERVAL_TIME = time;
        switch (type)
        {
            case ShowItemViewType.LEFT: showItemVoQueue.Enqueue(vo); break;
            case ShowItemViewType.MIDDLE: showItemWallHpVoQueue.Enqueue(vo); break;
            case ShowItemViewType.RIGHT: showItemHelpArmyVoQueue.Enqueue(vo); break;
        }
    }

    /// <summary>A new battle begins without the last one's gains.</summary>
    void ClearNotices()
    {
        foreach (var shown in ShownItems) shown.ForEach(HubMgr.g_Ins.SetShowItemView);
        ForgetNotices();
    }

    List<Release_ComponentShowItemView>[] ShownItems => [showItemViewList, showItemWallHpViewList, showItemHelpArmyViewList];

    void ForgetNotices()
    {
        foreach (var queue in (ReadOnlySpan<Queue<Release_ShowItemMessageVo>>)[showItemVoQueue, showItemWallHpVoQueue, showItemHelpArmyVoQueue]) queue.Clear();
        foreach (var shown in ShownItems) shown.Clear();
        lastShowItemStartTime = -SHOW_ITEM_LIFE_TIME;
        noticeTime = 0;
    }

    // ---- columns ----------------------------------------------------------------------------------------------

    void UpdateShowItem(float deltaTime)
    {
        noticeTime += deltaTime;
        if (Next(showItemVoQueue) is { itemId: Release_Const.ITEM_EXPERIENCE or Release_Const.ITEM_EXPLOIT } vo)
        {
            var inCountryWar = Battle.curCityWarType == ECityWarType.CountryWar;
            Begin(vo, inCountryWar ? countryWarBattleView.AddShowItem() : HubMgr.g_Ins.GetShowItemView(go_wall_show_item), showItemViewList);
        }
        Age(showItemViewList, deltaTime);
    }

    void UpdateWallHpShowItem(float deltaTime)
    {
        if (Next(showItemWallHpVoQueue) is { itemId: Release_Const.ITEM_WALL_HP, hpSign: >= 0 and <= 2 } vo)
        {
            var view = vo.hpSign == 0 ? HubMgr.g_Ins.GetShowItemView(go_wall_hp_show_item) : countryWarBattleView.AddWallHpShowItem(vo.hpSign == 1);
            Begin(vo, view, showItemWallHpViewList);
        }
        Age(showItemWallHpViewList, deltaTime);
    }

    void UpdateHelpArmyShowItem(float deltaTime)
    {
        if (Next(showItemHelpArmyVoQueue) is { itemId: Release_Const.ITEM_YUAN_JUN or Release_Const.ITEM_EXPLOIT or Release_Const.ITEM_EXPERIENCE } vo)
            Begin(vo, HubMgr.g_Ins.GetShowItemView(go_wall_help_show_item), showItemHelpArmyViewList);
        Age(showItemHelpArmyViewList, deltaTime);
    }

    /// <summary>What his troops do elsewhere isn't told over a battle that he looks on at.</summary>
    static bool IsOwnBattle => Battle.battleSceneId != 0 && Battle.curSceneId == Battle.battleSceneId;

    /// <summary>What a column has to show, when it is time for another notice.</summary>
    Release_ShowItemMessageVo? Next(Queue<Release_ShowItemMessageVo> queue) =>
        noticeTime - lastShowItemStartTime >= SHOW_ITEM_INTERVAL_TIME && queue.TryDequeue(out var vo) && IsOwnBattle ? vo : null;

    void Begin(Release_ShowItemMessageVo vo, Release_ComponentShowItemView? view, List<Release_ComponentShowItemView> shown)
    {
        if (view == null) return;
        lastShowItemStartTime = noticeTime;
        (view.lbl_show_item.FontSize, view.lbl_show_item_num.FontSize) = (show_item_font_size, show_item_num_font_size);
        var (name, sign) = vo.itemId switch
        {
            Release_Const.ITEM_EXPERIENCE => (258, '+'), Release_Const.ITEM_EXPLOIT => (336, '+'), Release_Const.ITEM_WALL_HP => (337, '-'), _ => (338, '-'),
        };
        view.lbl_show_item.Text = Text(name);
        view.lbl_show_item_num.Text = $"{sign}{vo.itemNum}";
        if (vo.itemId != Release_Const.ITEM_EXPERIENCE)
        {
            var (top, bottom) = vo.itemId == Release_Const.ITEM_WALL_HP ? (Release_Const.redTextColorStr, Release_Const.redTextColorStr) : ("fffde1", "cf8300");
            SetShowItemLabelColor(view, top, bottom, top, bottom);
        }
        else if (Role is { } role)
        {
            var (top, bottom) = CreatureInfo.ExperienceColors(role.expRate);
            SetShowItemLabelColor(view, top, bottom, top, bottom);
        }
        view.Init(vo.hpSign);
        shown.Add(view);
    }

    static void Age(List<Release_ComponentShowItemView> shown, float deltaTime)
    {
        for (var i = shown.Count - 1; i >= 0; i--)
        {
            shown[i].Update(deltaTime);
            if (shown[i].lifeTime <= SHOW_ITEM_LIFE_TIME) continue;
            HubMgr.g_Ins.SetShowItemView(shown[i]);
            shown.RemoveAt(i);
        }
    }

    /// <summary>Upper and lower colour of the name, then of the number.</summary>
    static void SetShowItemLabelColor(Release_ComponentShowItemView view, string c1, string c2, string c3, string c4)
    {
        view.lbl_show_item.uiLabel.SetGradient(Release_Const.GetColor(c1), Release_Const.GetColor(c2));
        view.lbl_show_item_num.uiLabel.SetGradient(Release_Const.GetColor(c3), Release_Const.GetColor(c4));
    }
}
