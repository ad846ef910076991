using Game.Item;
using Game.Login;

namespace Game.Fight;

/// <summary>The small map, and the gains that float over the fight.</summary>
public sealed partial class Release_BattleMediator
{
    const int SMALL_MAP_WIDTH = 250;
    const float SHOW_ITEM_LIFE_TIME = 0.8f, Pace = 0.3f;
    const int HelpLoss = 9000001, WallLoss = 9000002;

    sealed class Column
    {
        public readonly Queue<Release_ShowItemMessageVo> Waiting = [];
        public readonly List<Release_ComponentShowItemView> Shown = [];
    }

    readonly Column m_Left = new(), m_Middle = new(), m_Right = new();
    float m_SinceNotice;

    Release_Texture tx_small_map = null!;
    Release_Sprite sp_small_map_center = null!;
    Release_GameObject go_wall_show_item = null!, go_wall_hp_show_item = null!, go_wall_help_show_item = null!;

    public void SetSmallMapScale(int battleFieldId)
    {
        if (Release_ConfigManager.g_Ins.Get<Release_BattlefieldConfigVo>(battleFieldId) is { } row) Release_MapManager.g_Ins.smallMapScale = SMALL_MAP_WIDTH / (float)row.width;
    }

    public void ChangeSmallMapTexture()
    {
        if (!isInit || Release_MapManager.g_Ins.currentBattlefieldConfigVo is not { } row) return;
        SetSmallMapScale(row.id);
        var scale = Release_MapManager.g_Ins.smallMapScale;
        tx_small_map.Size = new(row.width * scale, row.height * scale);
        if (MediatorMgr.g_Ins.GetBaseMediator<Release_AdapterScreenMediator>() is { } screen) sp_small_map_center.Size = screen.GetAspectRatios() * scale;
        SyncSceneMap();
        AssetMgr.g_Ins.LoadTexture2D(PathHelper.GetResPath(EM_ResPathType.MapSmall, row.resId), asset =>
        {
            if (asset is LazyImage image && tx_small_map.Go) tx_small_map.uiTexture.Show(new ImagePart(image));
        }, false, false);
    }

    public void SyncSceneMap()
    {
        if (!IsOpen || MediatorMgr.g_Ins.GetBaseMediator<Release_SceneMapMediator>() is not { } map) return;
        var scale = Release_MapManager.g_Ins.smallMapScale;
        sp_small_map_center.Position = new(map.mapCenter.X * scale, -map.mapCenter.Y * scale);
    }

    // ---- gains and losses -------------------------------------------------------------------------------------

    /// <summary>By the route that the server names: 1 own gains, 3 those of the helpers, 4 and 5 the wall.</summary>
    public void EnqueueShowItem(Release_ShowItemMessageVo vo, int route) =>
        (vo.itemId == WallLoss ? m_Middle : route == 3 ? m_Right : m_Left).Waiting.Enqueue(vo);

    void UpdateNotices(float deltaTime)
    {
        m_SinceNotice += deltaTime;
        Step(m_Left, go_wall_show_item, deltaTime);
        Step(m_Middle, go_wall_hp_show_item, deltaTime);
        Step(m_Right, go_wall_help_show_item, deltaTime);
    }

    void Step(Column column, Release_GameObject place, float deltaTime)
    {
        if (m_SinceNotice >= Pace && column.Waiting.TryDequeue(out var vo) && Look(vo.itemId) is var (text, sign, top, bottom) && HubMgr.g_Ins.GetShowItemView(place) is { } view)
        {
            m_SinceNotice = 0;
            view.lbl_show_item.Text = Text(text);
            view.lbl_show_item_num.Text = sign + vo.itemNum;
            view.SetGradient(top, bottom);
            view.Init(0);
            column.Shown.Add(view);
        }
        for (var i = column.Shown.Count - 1; i >= 0; i--)
        {
            column.Shown[i].Update(deltaTime);
            if (column.Shown[i].lifeTime <= SHOW_ITEM_LIFE_TIME) continue;
            HubMgr.g_Ins.SetShowItemView(column.Shown[i]);
            column.Shown.RemoveAt(i);
        }
    }

    static (int Text, string Sign, string Top, string Bottom)? Look(int item) => item switch
    {
        Release_Const.ITEM_EXPERIENCE => Release_RoleData.Ins.curRoleMessageVo?.expRate switch
        {
            >= 1 => (258, "+", "f4ffe1", "32991a"), > 0.1f => (258, "+", "fffde1", "cf8300"), _ => (258, "+", "e4e4e4", "626059"),
        },
        Release_Const.ITEM_EXPLOIT => (336, "+", "fffde1", "cf8300"),
        HelpLoss => (338, "-", "fffde1", "cf8300"),
        WallLoss => (337, "-", "ff6a5a", "d02020"),
        _ => null,
    };
}
