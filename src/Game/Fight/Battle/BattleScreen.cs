using System.Numerics;

namespace Game.Fight;

/// <summary>The screen over every battle.</summary>
public sealed partial class Release_BattleMediator : Release_BaseMediator
{
    readonly BBattleItemView itemBar = new();
    readonly BHitCityWallRank rank = new();
    readonly Listeners listeners;
    bool isPressed;
    Vector2 mousePosition;

    public Release_BattleMediator() => listeners = new((EventID.E_UPDATE_ITEM, _ => itemBar.UpdateItem(Game.Item.Release_ItemData.g_Ins.GetTempItemID())));

    static Vector2 Pointer => UiRootMgr.g_Ins.v_UiRoot?.CurrentTouch?.Position ?? default;

    protected override void Init()
    {
        base.Init();
        maskView!.tx_mask.SetActive(false);
        maskView.btn_mask.SetPressDownDeleate(_ => (isPressed, mousePosition) = (true, Pointer));
        maskView.btn_mask.SetPressUpDeleate(_ => isPressed = false);
        maskView.btn_mask.SetDragDeleate(_ => Drag());
        maskView.btn_mask.SetClickDelegate(_ => MaskClicked());
        InitCommands();
        InitLeaving();
        itemBar.Init(mRelease_Panel!);
        rank.Init(mRelease_Panel!);
    }

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void FirstOpen()
    {
        lastDispatchTime = DateTime.MinValue;
        itemBar.FirstOpen();
        rank.FirstOpen();
    }

    public override void Open()
    {
        base.Open();
        (v_FightOver, monsterRefreshLastTime, monsterTacticsLastTime, leaveLastTime, waitLastTime) = (false, Closed, Closed, Closed, Closed);
        UpdateBattleTeam();
        ShowUIByBattleType();
        UpdateAutoDispatch();
        rank.UpdateAtkCityInfoView(false);
        listeners.Listen(true);
    }

    public override void Close(Release_Button? source)
    {
        listeners.Listen(false);
        isPressed = false;
        base.Close(source);
    }

    public override void Update(float deltaTime)
    {
        if (!isInit || !IsOpen) return;
        UpdateArmyNum();
        UpdateAnger(deltaTime);
        UpdateCountdowns(deltaTime);
        itemBar.Update(deltaTime);
        UpdateNotices(deltaTime);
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

    public void InitCountryWarWall(bool defends) { }
    public void UpdateCountryWarWallHp(EGroupCamp camp, int oldHp, int newHp) { }

    // ---- what the scene asks of it ----------------------------------------------------------------------------

    public Release_ComponentHudView? AddHudView(int hpSign) => isInit && hpSign == 0 ? HubMgr.g_Ins.GetCityWallHub(go_hud) : null;
    public void RemoveHudView(Release_ComponentHudView view) => HubMgr.g_Ins.SetCityWallHub(view);
    public Release_ComponentCreatureSpriteView? CreateCreatureSprite() => isInit ? HubMgr.g_Ins.GetRedView(tx_small_map) : null;
    public Release_ComponentFlagSpriteView? CreateFlagSprite() => isInit ? tx_small_map.AddItem<Release_ComponentFlagSpriteView>() : null;
}
