using System.Numerics;

namespace Game.Fight;

/// <summary>The screen over every battle.</summary>
public sealed class Release_BattleMediator : Release_BaseMediator
{
    bool isPressed;
    Vector2 mousePosition;

    static Vector2 Pointer => UiRootMgr.g_Ins.v_UiRoot?.CurrentTouch?.Position ?? default;

    protected override void Init()
    {
        base.Init();
        maskView!.tx_mask.SetActive(false);
        maskView.btn_mask.SetPressDownDeleate(_ => (isPressed, mousePosition) = (true, Pointer));
        maskView.btn_mask.SetPressUpDeleate(_ => isPressed = false);
        maskView.btn_mask.SetDragDeleate(_ => Drag());
    }

    /// <summary>The map goes along with the finger.</summary>
    void Drag()
    {
        if (!isPressed || MediatorMgr.g_Ins.GetBaseMediator<Release_SceneMapMediator>() is not { } map) return;
        var step = Pointer - mousePosition;
        mousePosition = Pointer;
        Release_MapManager.g_Ins.SetMapFocus(map.mapCenter.X - step.X, map.mapCenter.Y + step.Y, false, null);
    }

    // ---- what the scene tells the screen ----------------------------------------------------------------------

    public void EnterScene(int sceneId) { }
    public void ExitBattle() => Close();
    public void ShowUIByBattleType() { }
    public void InitMaxNum() { }
    public void UpdateAutoDispatch() { }
    public void UpdateItem(int itemId) { }
    public void SetLightEffectShow(int x, int y) { }

    public void InitCurGuardNum() { }
    public void RefreshWallHpUI() { }
    public void UpdateWallHp(int oldHp, int newHp) { }
    public void InitCountryWarWall(bool defends) { }
    public void UpdateCountryWarWallHp(EGroupCamp camp, int oldHp, int newHp) { }

    public void ChangeSmallMapTexture() { }
    public void SetSmallMapScale(int battleFieldId) { }
    public void SyncSceneMap() { }

    // ---- what the scene asks of it ----------------------------------------------------------------------------

    public int[] GetGeneralTeam() => [];
    public Release_ComponentHudView? AddHudView(int hpSign) => null;
    public void RemoveHudView(Release_ComponentHudView view) { }
    public Release_ComponentCreatureSpriteView? CreateCreatureSprite() => null;
    public Release_ComponentFlagSpriteView? CreateFlagSprite() => null;

    /// <summary>The guard marker that a rumour puts out, or 99.</summary>
    public int PlaySY() => 99;
    public int StopSY() => 99;
}
