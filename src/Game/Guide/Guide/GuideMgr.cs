using System.Numerics;
using Game.Channel;
using Game.Fight;

namespace Game.Guide;

/// <summary>
/// Leads a new player through the rows of the table "guide". A step ends when its overlay is clicked away, when a look at the game shows that it is
/// done, or when the realm confirms the request that did it.
/// </summary>
public sealed partial class Release_GuideMgr
{
    const int Complete = (int)EGuideSpecialStep.GuideComplete;
    const float LongestWait = 8, LookEvery = 0.2f;

    /// <summary>Windows that fly in or are still loading when their step begins.</summary>
    static readonly Dictionary<EGuideSpecialStep, float> s_delays = new()
    {
        [EGuideSpecialStep.GetTownWarReward_2002080] = 0.5f, [EGuideSpecialStep.OpenWorldTownInfo_9000006] = 0.5f,
        [EGuideSpecialStep.GetKSReward_2002130] = 0.3f, [EGuideSpecialStep.OpenWorldAtkTask_9000005] = 0.3f,
    };

    public static readonly Release_GuideMgr Ins = new();

    int curGuideStep, stamped;
    Release_BaseSendVo? asked;
    bool answered;

    Release_GuideMgr() => NetManager.Ins.Sending += Stamp;

    public int CurGuideStep
    {
        get => curGuideStep;
        set
        {
            (curGuideStep, stamped) = (value, 0);
            CurGuideConfigVo = Row<Release_GuideConfigVo>(value);
        }
    }

    public Release_GuideConfigVo? CurGuideConfigVo { get; private set; }
    public EGuideSpecialStep SpecialStep => (EGuideSpecialStep)curGuideStep;
    public bool isGuideStart { get; private set; }
    public bool isOpenMediator { get; private set; }
    /// <summary>The one test for the whole game: everything that isn't part of the tutorial waits for it.</summary>
    public bool isGuideComplete { get; private set; }

    static Release_GuideMediator? Overlay => Screen<Release_GuideMediator>();
    static Release_BattleMediator? BattleScreen => Screen<Release_BattleMediator>();

    /// <summary>The player has come to its end since he logged in.</summary>
    public bool HasJustEnded => isGuideComplete && isGuideStart;

    /// <summary>There is nothing to see but the loading screen until the realm has prepared the battle of this step.</summary>
    public bool AwaitsBattle => !isGuideComplete && CurGuideConfigVo is { eGuideStepType: EGuideStepType.Battle_AutoCreate };

    /// <summary>The battle that is shown isn't the tutorial's.</summary>
    public bool IsGuideBattleComplete => isGuideComplete || curGuideStep > 0 && BattleMgr.g_Ins.curInstanceType != EInstanceType.instanceGuide;

    /// <summary>The player is to use one thing, so grounds stay where they are.</summary>
    public bool IsPointing => !isGuideComplete && Overlay is { IsOpen: true, eGuideViewType: EGuideViewType.operationGuide };

    /// <summary>The first construction waits until it has been explained how to hurry it.</summary>
    public bool LetsBuildingsGrow => isGuideComplete || SpecialStep > EGuideSpecialStep.Build_Fram1_2004040;

    /// <summary>The team's window opens on the team.</summary>
    public bool FillsTeam => SpecialStep is EGuideSpecialStep.General_SelectTeamPage_2003400 or EGuideSpecialStep.General_SelectTeamPage_2003430;

    public bool ClaimsFirstShare => SpecialStep == EGuideSpecialStep.GetTownWarReward_2002080;

    // ---- beginning and end ------------------------------------------------------------------------------------

    /// <summary>Finds the step at which the player goes on.</summary>
    public void Init()
    {
        switch (Role?.step)
        {
            case null or Complete: GuideComplete(); break;
            case 0: CurGuideStep = (int)EGuideSpecialStep.GuideStart; break;
            case var saved:
                if (Row<Release_GuideConfigVo>(saved.Value) is not { } row) Log.Error("初始化新手引导错误 completeStep : " + saved);
                else CurGuideStep = NeedCheckComplete(row) ? row.id : row.restartStep != 0 ? row.restartStep : row.nextid;
                break;
        }
    }

    public void Start()
    {
        if (isGuideComplete) return;
        isGuideStart = true;
        ProcessStep(true);
    }

    /// <summary>A battle is loaded: who was led back to it goes on from there.</summary>
    public void StartInBattle()
    {
        if (!isGuideStart) Start();
    }

    /// <summary>The map has come near, after the player saw all of it from above.</summary>
    public void GoOnOnMap()
    {
        ShowGuidePanel();
        PointOnAtkRewardByCamp();
    }

    public void Reset()
    {
        CurGuideStep = 0;
        isGuideStart = isOpenMediator = isGuideComplete = false;
        Assistant.BSystemOpenMgr.Ins.Reset();
        Assistant.BTriggerGuideMgr.Ins.Reset();
        Assistant.Release_AssistantMgr.g_Ins.EndAssistant();
    }

    void GuideComplete()
    {
        CurGuideStep = Complete;
        isGuideComplete = true;
        Overlay?.Close();
        Screen<Game.Else.Release_MenuMediator>()?.CheckGuideComplete();
        Screen<Home.Release_MainMediator>()?.CheckGuideComplete();
    }

    // ---- from step to step ------------------------------------------------------------------------------------

    public void NextStep()
    {
        if (isGuideComplete || CurGuideConfigVo is not { } row) return;
        CurGuideStep = row.nextid;
        ProcessStep(false);
    }

    void ProcessStep(bool first)
    {
        Log.Info($"======> <color=green>ProcessStep : {curGuideStep}</color>");
        if (curGuideStep == Complete)
        {
            SendGuildOpt(EGuideOptType.OnlySave); // stamped, as long as the tutorial isn't over
            GuideComplete();
            Assistant.BSystemOpenMgr.Ins.CheckSystemOpen();
            BSdkMgr.Ins.U2I_ReportEvent(ReportEventType.TutorialCompletion);
            BattleScreen?.OnGuideComplete();
            return;
        }
        if (CurGuideConfigVo is not { } row)
        {
            Log.Error("guide: no step " + curGuideStep);
            return;
        }
        if (row.eGuideStepType == EGuideStepType.CheckReliefCount) holdsUntil = FrameClock.Current.GameTime + ReliefHold;
        if (CheckStepComplete())
        {
            NextStep();
            return;
        }
        if (!isOpenMediator)
        {
            isOpenMediator = true;
            Reopen(row);
        }
        Focus(row, first);
        if (BattleMgr.g_Ins.curInstanceType == EInstanceType.instanceGuide) BattleScreen?.EnableRank(false);
        Overlay?.TaskGuide(row.taskName, row.taskProgress);
        if (EnterStep(row, first)) ShowGuidePanel();
        BattleScreen?.GuideStepProcess();
    }

    /// <summary>What a player who comes back finds open.</summary>
    void Reopen(Release_GuideConfigVo row)
    {
        foreach (var name in row.restartMediator.Split(';', StringSplitOptions.RemoveEmptyEntries))
            switch (name)
            {
                case "BuildingMediator": MediatorMgr.g_Ins.OpenBuilding(); break;
                case "WorldMapMediator": MediatorMgr.g_Ins.OpenWorld(); break;
                case "RecruitSuccessMediator" or "GeneralInfoMediator" when row.details2 == "": Log.Error($"打开 B{name} 未配置武将 type（details2）：{row.id}"); break;
                case "RecruitSuccessMediator":
                    Introduce(GameUtil.IntParse(row.details2));
                    break;
                case "GeneralInfoMediator":
                    Screen<General.Release_GeneralInfoMediator>()
                        ?.ShowGeneral(GameUtil.IntParse(row.details2), General.EGeneralInfoTab.none);
                    break;
                default:
                    if (MediatorMgr.g_Ins.GetBaseMediator(name) is { } screen) screen.Open();
                    else Log.Error("重新登录打开界面名称配置错误：" + row.id);
                    break;
            }
    }

    internal static void Introduce(int generalType)
    {
        if (Screen<General.Release_RecruitSuccessMediator>() is not { } screen) return;
        screen.EnqueueNewGeneral(generalType);
        screen.Open();
    }

    void Focus(Release_GuideConfigVo row, bool first)
    {
        if (first && row.initFocusPoint != PosPoint.Zero) Look(row.initFocusPoint, false, null);
        if (!first && !ClaimsFirstShare && row.focusPoint != PosPoint.Zero) Look(row.focusPoint, true, null);
    }

    static void Look(PosPoint cell, bool smooth, Action? then)
    {
        var at = Release_MapManager.g_Ins.ChangePointTo2D(cell);
        Release_MapManager.g_Ins.SetMapFocus(at.X, at.Y, smooth, then);
    }

    /// <summary>Does something later, unless the tutorial has gone on by then.</summary>
    void After(float seconds, Action then)
    {
        var step = curGuideStep;
        BTimerMgr.Ins.AddTimer(_ => { if (step == curGuideStep && !isGuideComplete) then(); }, seconds);
    }

    // ---- what the realm is told, and confirms -----------------------------------------------------------------

    public void SendGuildOpt(EGuideOptType type, int sceneId = 0, int generalType = 0, int flag = 0) =>
        NetManager.Ins.SendSocket(new Release_GuideOptSendVo { type = (int)type, sceneId = sceneId, generalType = generalType, flag = flag });

    /// <summary>The request that completes the step carries its number. Until the realm has confirmed it, the player can do nothing.</summary>
    void Stamp(Release_BaseSendVo request)
    {
        if (!NeedSendStep(request)) return;
        Log.Info($"<color=green> 向服务器发送步骤 : {curGuideStep}</color>");
        request.step = stamped = curGuideStep;
        (asked, answered) = (request, false);
        if (curGuideStep == Complete) return;
        Overlay?.Wait(true);
        AskAgain(request);
    }

    /// <summary>
    /// A deed that was neither refused nor confirmed after so long has been done, as no request gets lost on a connection that lives:
    /// only its confirmation is missing, and without it the player could do nothing any more.
    /// </summary>
    void AskAgain(Release_BaseSendVo request) => After(LongestWait, () =>
    {
        if (stamped == 0 || asked != request) return;
        NetManager.Ins.SendSocket(new Release_GuideOptSendVo { type = (int)EGuideOptType.OnlySave, step = stamped });
        AskAgain(request);
    });

    /// <summary>The realm has refused the deed: the step shows again what is to be done.</summary>
    public void TryAgain(int answer)
    {
        if (!IsAsked(answer)) return;
        stamped = 0;
        ShowGuidePanel();
    }

    /// <summary>The realm has done the deed, and said what came of it.</summary>
    public void Answer(int answer, Release_BaseMessageVo message)
    {
        if (IsAsked(answer)) answered |= message is not Release_GuideOptMessageVo { type: var done } || done == (asked as Release_GuideOptSendVo)?.type;
    }

    bool IsAsked(int answer) =>
        stamped != 0 && !isGuideComplete && answer == ReceiveMgr.g_Ins.GetSendVoProtocol(asked!.GetType().FullName!) + 1;

    public void ReceiveStep(int step)
    {
        Log.Info($"<color=green>ReceiveStep : {step}</color>");
        if (step == 0 || step != curGuideStep || CurGuideConfigVo is not { } row || isGuideComplete) return;
        if (stamped != 0 && !answered)
        {
            // The scene or the reward that the next step speaks of has never arrived; it does with the next login.
            BSocketManager.Ins.socketGame.Lose("a confirmation without its answer");
            return;
        }
        stamped = 0;
        if (NeedCheckComplete(row))
        {
            if (row.eGuideStepType == EGuideStepType.NormalSave) Say(row);
            else if (row.eGuideViewType == EGuideViewType.wait) Overlay?.Wait(row.noMask == 0);
            else ShowGuidePanel();
        }
        else if (row.eGuideStepType == EGuideStepType.EnemyRetreat) After(row.details1 == "" ? 0 : GameUtil.FloatParse(row.details1), NextStep);
        else NextStep();
    }

    // ---- what the player sees ---------------------------------------------------------------------------------

    static void Say(Release_GuideConfigVo row) => Overlay?.DialogGuide(row.speakRoleName, row.icon, row.speakContent);

    public void ShowGuidePanel()
    {
        if (CurGuideConfigVo is not { } row || Overlay is not { } overlay) return;
        switch (row.eGuideViewType)
        {
            case EGuideViewType.wait: overlay.Wait(row.noMask == 0); break;
            case EGuideViewType.operationGuide when s_delays.TryGetValue(SpecialStep, out var delay):
                overlay.Wait(true);
                overlay.OnlyShowMask();
                After(delay, () => Point(row));
                break;
            case EGuideViewType.operationGuide: Point(row); break;
            case EGuideViewType.dialogGuide: Say(row); break;
            case EGuideViewType.introduceGuide: overlay.IntroduceGuide(row.textChinese, ""); break;
        }
    }

    void Point(Release_GuideConfigVo row)
    {
        (target, pointed) = (null, row);
        if (row.posTrans == "") Overlay?.OperationGuide(row.position, row.size, row.eGuideArrowDirection, row.textChinese, row.noMask == 0);
        else if (!Follow()) Overlay?.Wait(true);
    }

    Release_GuideConfigVo? pointed;
    Node? target;
    (Vector2 Centre, Vector2 Size) place;
    double looked;

    /// <summary>Keeps to the control that a step is about: it may still be loading, fly in or be moved. False while there is nothing to point at.</summary>
    public bool Follow()
    {
        if (pointed is not { posTrans: not "" } row || row != CurGuideConfigVo || stamped != 0 || UiRootMgr.g_Ins.v_GoAnchor is not { } anchor) return false;
        if (target is not { Alive: true, ActiveInHierarchy: true })
        {
            var now = FrameClock.Current.GameTime;
            if (target == null && now - looked < LookEvery) return false;
            (looked, place) = (now, default);
            target = Find(anchor, PathOf(row).Split('/'), 0);
        }
        if (target == null) return false;
        var found = PlaceOf(target, anchor) ?? (Flat(anchor.ToLocal(target.Position)), row.size);
        if (found == place) return true;
        place = found;
        Overlay?.OperationGuide(place.Centre, place.Size, row.eGuideArrowDirection, row.textChinese, row.noMask == 0);
        return true;
    }

    /// <summary>Where a widget can be touched, as large as the scene's own scale makes it.</summary>
    static (Vector2 Centre, Vector2 Size)? PlaceOf(Node node, Node anchor)
    {
        if (node.GetComponent<Widget>() is not { } widget) return null;
        var rect = widget.TouchRect ?? widget.LocalRect;
        var low = Flat(anchor.ToLocal(node.ToWorld(new(rect.X, rect.Y, 0))));
        var high = Flat(anchor.ToLocal(node.ToWorld(new(rect.X + rect.Width, rect.Y + rect.Height, 0))));
        return ((low + high) / 2, Vector2.Abs(high - low));
    }

    static Vector2 Flat(Vector3 at) => new(at.X, at.Y);

    /// <summary>Each camp's share of the siege waits in its own capital.</summary>
    static string PathOf(Release_GuideConfigVo row)
    {
        var capital = row.id == (int)EGuideSpecialStep.GetTownWarReward_2002080 ? TownOf(Camp) : 0;
        return capital == 0 ? row.posTrans : row.posTrans.Replace("101010", $"{capital}");
    }

    /// <summary>What is to be seen at a path below all screens.</summary>
    public static Node? Find(string path) => UiRootMgr.g_Ins.v_GoAnchor is { } anchor ? Find(anchor, path.Split('/'), 0) : null;

    /// <summary>A path names what matters on the way down; generations between may be left out.</summary>
    static Node? Find(Node below, ReadOnlySpan<string> path, int from)
    {
        if (from == path.Length) return below;
        foreach (var child in below.Children)
        {
            if (!child.ActiveSelf) continue;
            if (Find(child, path, Bare(child.Name) == Bare(path[from]) ? from + 1 : from) is { } found) return found;
        }
        return null;

        static string Bare(string name) => name.Replace("(Clone)", "");
    }

    static int TownOf(int camp) => camp is >= 1 and <= 3 ? camp * 100000 + 1010 : 0;

    /// <summary>The map shows the town whose siege has earned the player his first share.</summary>
    public void PointOnAtkRewardByCamp()
    {
        if (Role is not { } role || Screen<World.Release_WorldMapMediator>() is not { } map) return;
        var town = TownOf(role.camp);
        map.SetMapPos(town, World.DirectArrowState.AtkCityReward);
        map.dicTownId_View.GetValueOrDefault(town)?.RefreshRewardUI(GetInstanceGuideSceneID, 999999);
    }
}
