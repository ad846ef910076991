using System.Numerics;

namespace Game.Fight;

/// <summary>A city wall on the ground. Its picture shows how much it has suffered: 1 whole, 2 damaged, 3 breached.</summary>
public sealed class Release_WallEntity
{
    const int Breached = 3, UnderTroops = -9, OverTroops = 1; // one of the two in a country war is seen from behind, and hides who storms its gate

    Node? wall;
    WorldPicture? wallMaterial;
    Vector3 localPosition, localScale;
    string resName = "", shown = "";
    int curWallResIndex = 1, lastResIndex = Breached;
    bool isCountryWarAtkWall, replayEff, isKnown;
    int camp; // whose banners hang there, 0 for nobody's

    public void Hide()
    {
        if (wall) wall!.SetActive(false);
    }

    public void CreateWall(bool isCountryWarAtkWall)
    {
        if (Release_MapManager.g_Ins.currentBattlefieldConfigVo is not { resId_wall: not "" } row)
        {
            Hide();
            return;
        }
        this.isCountryWarAtkWall = isCountryWarAtkWall;
        lastResIndex = Breached;
        camp = BattleMgr.g_Ins.CampOf(isCountryWarAtkWall ? EGroupCamp.attack : EGroupCamp.def);
        if (!wall)
        {
            wall = new Node("wall") { Layer = 15 };
            wallMaterial = wall.AddComponent<WorldPicture>();
            (wallMaterial.Flat, wallMaterial.Size, wallMaterial.Radius) = (true, new(10, 10), 40);
            shown = "";
        }
        wall!.SetActive(true);
        wallMaterial!.Order = isCountryWarAtkWall ? OverTroops : UnderTroops;
        wallMaterial.Color = Release_Const.GetColor(row.color_wall == "" ? "FFFFFF" : row.color_wall);
        (localPosition, localScale, resName) = isCountryWarAtkWall
            ? (new(19.15f, 0, -41.37f), new(3.84f, 1, 2.75f), "cq_left_01")
            : (row.pointWall, row.pointScale, row.resId_wall);
        wall.LocalEulerAngles = new(0, 180, 0);
        (wall.LocalPosition, wall.LocalScale) = (localPosition, localScale);
        (replayEff, isKnown) = (true, false);
        ChangeWallTexture(BattleMgr.g_Ins.v_CurSceneType == ESceneType.CountryArena ? 1 : curWallResIndex);
    }

    public void RefreshWallView(float hpRate)
    {
        var steps = CurConfigManager.g_Ins.WallDamagedHpArr ?? [];
        var index = Array.FindIndex(steps, p => hpRate > p / 100f);
        var stage = index < 0 ? steps.Length + 1 : index + 1;
        if (!isKnown) lastResIndex = stage; // who comes later finds it so: it was breached before
        isKnown = true;
        ChangeWallTexture(stage);
    }

    public void ChangeWallTexture(int index)
    {
        curWallResIndex = index;
        if (!wallMaterial || resName == "") return;
        var name = $"{resName[..^2]}{camp}{index}";
        if (shown == name)
        {
            if (replayEff) ShowDamagedEffect();
            replayEff = false;
            return;
        }
        var picture = resName.Contains("guojialeitai") ? resName[..^1] + 1 : name;
        var entry = Battlefield.Ins.Entry;
        AssetMgr.g_Ins.LoadTexture2D(PathHelper.GetResPath(EM_ResPathType.MapWall, picture), asset =>
        {
            if (entry != Battlefield.Ins.Entry || !wallMaterial || curWallResIndex != index) return;
            wallMaterial!.Picture = asset is LazyImage image ? new ImagePart(image) : null;
            shown = name;
            ShowDamagedEffect();
        }, true, true);
    }

    public void ShowDamagedEffect()
    {
        Release_MapManager.g_Ins.DestoryWallEffect(isCountryWarAtkWall);
        var field = Release_MapManager.g_Ins.currentBattlefieldConfigVo;
        var row = curWallResIndex switch
        {
            Breached => isCountryWarAtkWall ? 6 : field?.effect_serious ?? 0,
            2 => isCountryWarAtkWall ? 5 : field?.effect_little ?? 0,
            _ => 0,
        };
        if (row != 0 && Row<Release_DamageEffectConfigVo>(row) is { } damage)
        {
            Play("chengqiang_fire01", damage.fire01_arr);
            Play("chengqiang_fire02", damage.fire02_arr);
            Play("chengqiang_fire03", damage.fire03_arr);
            Play("chengqiang_luoshi", damage.rockfall_arr);
            if (curWallResIndex == Breached && lastResIndex != Breached)
                foreach (var (position, delay) in damage.boom_arr ?? []) Battlefield.Ins.After(delay, () => Play("chengqiang_baozha", position));
        }
        lastResIndex = curWallResIndex;
    }

    void Play(string effect, Vector3[]? places)
    {
        foreach (var place in places ?? []) Play(effect, place);
    }

    void Play(string name, Vector3 place)
    {
        if (Release_EffectManager.g_Ins.LoadResourcesEffect(name, false, null) is not { } effect) return;
        Release_MapManager.g_Ins.AddWallEffect(effect, isCountryWarAtkWall);
        UITool.ShowFightEffect(effect);
        effect.Position = place;
        foreach (var part in effect.GetComponentsBelow<WorldEffect>()) part.Order = OverTroops + 1;
    }
}
