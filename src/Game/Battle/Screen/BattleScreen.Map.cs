namespace Game.Fight;

/// <summary>The whole field in a corner, with the part that is seen and everybody on it.</summary>
public sealed partial class Release_BattleMediator
{
    const int SMALL_MAP_WIDTH = 250, MapFrame = 6;

    Release_Texture tx_small_map = null!;
    Release_Sprite sp_small_map_border = null!, sp_small_map_center = null!;
    Release_GameObject go_small_map_bottom_anchor = null!;
    Release_Label lbl_city_name = null!;

    public void SetSmallMapScale(int battleFieldId)
    {
        if (Row<Release_BattlefieldConfigVo>(battleFieldId) is { } row) Release_MapManager.g_Ins.smallMapScale = (float)SMALL_MAP_WIDTH / row.width;
    }

    public void ChangeSmallMapTexture()
    {
        if (!isInit) return;
        lbl_city_name.Text = Battle.curSceneName;
        go_small_map_bottom_anchor.SetActive(Battle.curSceneName != ""); // duels have no name
        if (Release_MapManager.g_Ins.currentBattlefieldConfigVo is not { } row) return;
        SetSmallMapScale(row.id);
        var scale = Release_MapManager.g_Ins.smallMapScale;
        tx_small_map.Size = new(SMALL_MAP_WIDTH, row.height * scale);
        sp_small_map_border.Size = tx_small_map.Size + new System.Numerics.Vector2(2 * MapFrame);
        go_small_map_bottom_anchor.Position = go_small_map_bottom_anchor.Position with { Y = -sp_small_map_border.Size.Y };
        if (Screen<Release_AdapterScreenMediator>() is { } screen) sp_small_map_center.Size = screen.GetAspectRatios() * scale;
        SyncSceneMap();
        AssetMgr.g_Ins.LoadTexture2D(PathHelper.GetResPath(EM_ResPathType.MapSmall, row.resId), LoadDelegateTexture, false, false);
    }

    void LoadDelegateTexture(object? asset)
    {
        if (asset is LazyImage image && tx_small_map.Go) tx_small_map.uiTexture.Show(new ImagePart(image));
    }

    public void SyncSceneMap()
    {
        if (!IsOpen || Screen<Release_SceneMapMediator>() is not { } map) return;
        var scale = Release_MapManager.g_Ins.smallMapScale;
        sp_small_map_center.Position = new(map.mapCenter.X * scale, -map.mapCenter.Y * scale);
    }

    public Release_ComponentCreatureSpriteView? CreateCreatureSprite() => isInit ? HubMgr.g_Ins.GetRedView(tx_small_map) : null;
    public Release_ComponentFlagSpriteView? CreateFlagSprite() => isInit ? tx_small_map.AddItem<Release_ComponentFlagSpriteView>() : null;
}
