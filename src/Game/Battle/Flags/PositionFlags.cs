using System.Numerics;

namespace Game.Fight;

public sealed class Release_ComponentPositionNationFlagInfoView : Release_BaseComponentView
{
    public Release_Label lbl_general_count = null!, lbl_last_time = null!;

    public override void GetCom()
    {
        lbl_general_count = Com<Release_Label>("lbl_general_count");
        lbl_last_time = Com<Release_Label>("lbl_last_time");
    }
}

public sealed class Release_ComponentPositionPlayerFlagInfoView : Release_BaseComponentView
{
    public Release_GameObject go_role_info = null!;
    public Release_Label lbl_role_level = null!, lbl_role_name = null!, lbl_general_count = null!;

    public override void GetCom()
    {
        go_role_info = Com<Release_GameObject>("go_role_info");
        lbl_role_level = Com<Release_Label>("lbl_role_level");
        lbl_role_name = Com<Release_Label>("lbl_role_name");
        lbl_general_count = Com<Release_Label>("lbl_general_count");
    }
}

/// <summary>A flag on the small map.</summary>
public sealed class Release_ComponentFlagSpriteView : Release_BaseComponentView
{
    public Release_Sprite sp_flag_sprite = null!;
    public Release_GameObject go_monster_refresh = null!;
    public Release_Label lbl_monster_refresh_num = null!;

    public override void GetCom()
    {
        sp_flag_sprite = Com<Release_Sprite>("sp_flag_sprite");
        go_monster_refresh = Com<Release_GameObject>("go_monster_refresh");
        lbl_monster_refresh_num = Com<Release_Label>("lbl_monster_refresh_num");
    }
}

/// <summary>How long a tower is still being built.</summary>
public sealed class Release_ComponentSpeMonsterBuildView : Release_BaseComponentView
{
    public BCProgressBar pb_time = null!;
    public Release_Label lbl_time = null!;
    public float totalTime;

    public override void GetCom()
    {
        pb_time = Com<BCProgressBar>("pb_time");
        lbl_time = Com<Release_Label>("lbl_time");
    }

    public void SetTotalTime(float seconds) => totalTime = seconds;

    public void RefreshProgress(float leftTime)
    {
        if (leftTime <= 0) return;
        pb_time.SetValue(leftTime / totalTime);
        lbl_time.Text = GameUtil.GetTimeString((int)MathF.Ceiling(leftTime));
    }
}

/// <summary>Marks where reinforcements appear. Before they do, it counts the seconds and shows how many come.</summary>
public sealed class PositionNationFlag : AnimationEntity
{
    const float COUNT_DOWN_CLOSE_DELAY_TIME = -3;

    public int index { get; private set; }
    public float lastTime = COUNT_DOWN_CLOSE_DELAY_TIME;
    public int generalCount;

    Release_ComponentPositionNationFlagInfoView? flagInfoView;
    Release_ComponentFlagSpriteView? flagSpriteView;

    public void Init(Node go, int location)
    {
        InitAnim(go);
        index = location;
        flagInfoView = ComponentManager.g_Ins.GetComponentView<Release_ComponentPositionNationFlagInfoView>();
        if (flagInfoView == null) return;
        UITool.AddChild(flagInfoView.go, UiRootMgr.g_Ins.v_PanelHud);
        flagInfoView.go!.Name = "BPositionNationFlag:" + index;
        Show(false);
    }

    void Show(bool shown)
    {
        flagInfoView!.lbl_general_count.SetActive(shown);
        flagInfoView.lbl_last_time.SetActive(shown);
        flagSpriteView?.go_monster_refresh.SetActive(shown);
    }

    void SyncPosition()
    {
        Place(flagInfoView!.lbl_last_time, GetBindPointTransform(EBindPoint.head));
        Place(flagInfoView.lbl_general_count, GetBindPointTransform(EBindPoint.center));
    }

    internal static void Place(Release_GameObject shown, Node? anchor)
    {
        if (!anchor) return;
        var at = CameraMgr.g_Ins.WorldPointToHudPos(anchor!.Position);
        shown.Position = new(at.X, at.Y);
    }

    public void BindMonsterSprite(Release_ComponentFlagSpriteView view)
    {
        flagSpriteView = view;
        if (view.go is not { Alive: true } marker) return;
        var at = Release_MapManager.g_Ins.Change3DTo2D(Position) * Release_MapManager.g_Ins.smallMapScale;
        marker.LocalPosition = new(at.X, -at.Y, 0);
    }

    public override void Update(float deltaTime)
    {
        if (flagInfoView is not { } info || flagSpriteView is not { } marker) return;
        if (lastTime <= COUNT_DOWN_CLOSE_DELAY_TIME)
        {
            lastTime = COUNT_DOWN_CLOSE_DELAY_TIME;
            Show(false);
            return;
        }
        lastTime -= deltaTime;
        Show(true);
        SyncPosition();
        info.lbl_general_count.Text = marker.lbl_monster_refresh_num.Text = generalCount.ToString();
        info.lbl_last_time.Text = GameUtil.GetTimeStringFilterHour(Math.Max(0, (int)lastTime));
    }

    public void DoClear()
    {
        if (flagInfoView != null) ComponentManager.g_Ins.RemoveComponentView(flagInfoView);
        if (flagSpriteView != null) ComponentManager.g_Ins.RemoveComponentView(flagSpriteView);
        (flagInfoView, flagSpriteView) = (null, null);
        isRemove = true;
    }

    public override void ForceRemove()
    {
        DoClear();
        Release();
    }
}

/// <summary>Stands where a player's generals enter the field, with his name and how many of them fight.</summary>
public sealed class PositionPlayerFlag : AnimationEntity
{
    static readonly List<PositionPlayerFlag> s_planted = [];

    public Release_FightRoleMessageVo? fightRoleMessageVo { get; private set; }
    public int generalCount;

    Release_ComponentPositionPlayerFlagInfoView? view;

    /// <summary>Whether something so wide would lie on an owner's plate or on the cloth below it.</summary>
    public static bool AnyCovered(Vector3 place, float half)
    {
        const float line = 26, plate = 75, cloth = 72, pole = 16, low = 108;
        foreach (var flag in s_planted)
        {
            if (flag.GetBindPointTransform(EBindPoint.head) is not { Alive: true } head) continue;
            var away = place - CameraMgr.g_Ins.WorldPointToHudPos(head.Position);
            var onCloth = away.Y is < 0 and > -low && away.X > -pole - half && away.X < cloth + half;
            if (MathF.Abs(away.Y) < line ? MathF.Abs(away.X) < plate + half : onCloth) return true;
        }
        return false;
    }

    public void Init(Node go, Release_FightRoleMessageVo? messageVo)
    {
        InitAnim(go);
        fightRoleMessageVo = messageVo;
        if (messageVo == null) return;
        view = ComponentManager.g_Ins.GetComponentView<Release_ComponentPositionPlayerFlagInfoView>();
        if (view == null) return;
        s_planted.Add(this);
        UITool.AddChild(view.go, UiRootMgr.g_Ins.v_PanelHud);
        view.go!.Name = "BPositionPlayerFlag:" + messageVo.rolename;
        view.lbl_role_level.Text = messageVo.level.ToString();
        view.lbl_role_name.Text = messageVo.rolename;
        view.lbl_general_count.Text = "";
    }

    public override void Update(float deltaTime)
    {
        if (view == null) return;
        PositionNationFlag.Place(view.go_role_info, GetBindPointTransform(EBindPoint.head));
        PositionNationFlag.Place(view.lbl_general_count, GetBindPointTransform(EBindPoint.center));
        view.lbl_general_count.Text = generalCount.ToString();
    }

    public void DoClear()
    {
        if (view != null) ComponentManager.g_Ins.RemoveComponentView(view);
        view = null;
        s_planted.Remove(this);
        isRemove = true;
    }

    public override void ForceRemove()
    {
        DoClear();
        Release();
    }
}

/// <summary>The foundation on which attackers can build a tower.</summary>
public sealed class SpeMonsterBase : AnimationEntity
{
    Release_ComponentSpeMonsterBuildView? view;
    Node? eff_go, bind_head, bind_center;
    float buildLeftTime;
    int location;

    public void Init(Node go)
    {
        tf = go;
        bind_head = go.Find("GameObject/bind_head") ?? go.FindDeep("bind_head");
        bind_center = go.Find("GameObject/bind_center") ?? go.FindDeep("bind_center");
    }

    public void StartBuild(int location)
    {
        this.location = location;
        Release_MapManager.g_Ins.BringIntoView(Release_MapManager.g_Ins.Change3DTo2D(Position));
        if (view == null)
        {
            view = ComponentManager.g_Ins.GetComponentView<Release_ComponentSpeMonsterBuildView>();
            UITool.AddChild(view?.go, UiRootMgr.g_Ins.v_PanelHud);
        }
        view?.SetActive(true);
        buildLeftTime = GameUtil.FloatParse(Row<Release_ItemConfigVo>(Release_Const.ITEM_TSPL)?.param2 ?? "0");
        view?.SetTotalTime(buildLeftTime);
        if (!eff_go) eff_go = Release_EffectManager.g_Ins.LoadResourcesEffect("toushita_shengji2", false, null);
        if (!eff_go) return;
        UITool.AddChild(eff_go, bind_center);
        eff_go!.SetActive(true);
    }

    public override void Update(float deltaTime)
    {
        if (view == null || buildLeftTime <= 0) return;
        PositionNationFlag.Place(view.pb_time, bind_head);
        buildLeftTime -= deltaTime;
        if (buildLeftTime > 0)
        {
            view.RefreshProgress(buildLeftTime);
            return;
        }
        HideBuildView();
        Screen<Release_BattleMediator>()?.TowerBuilt(location);
    }

    public void HideBuildView()
    {
        view?.SetActive(false);
        if (eff_go) eff_go!.SetActive(false);
    }

    public override void Release()
    {
        if (view != null) ComponentManager.g_Ins.RemoveComponentView(view);
        view = null;
        base.Release();
    }
}
