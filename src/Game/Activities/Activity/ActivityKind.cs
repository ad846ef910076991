using System.Reflection;

namespace Game.Activity;

/// <summary>What brings task lists: the snapshot at the login, the answer to a question, or a change.</summary>
[Flags]
public enum Delivery { None = 0, Login = 1, Answer = 2, Push = 4, All = Login | Answer | Push }

/// <summary>
/// What is special about a kind of activities: where its tasks go, which windows it has, when the menu shows its button. A kind registers by
/// existing; one without a class of its own is an ordinary operating activity.
/// </summary>
public abstract class ActivityKind
{
    static readonly Dictionary<ActivityType, ActivityKind> s_kinds = Assembly.GetExecutingAssembly().GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(ActivityKind)) && type is { IsAbstract: false } && type != typeof(OperatingKind))
        .Select(static type => (ActivityKind)Activator.CreateInstance(type)!).ToDictionary(static kind => kind.Type);

    public static ActivityKind Of(ActivityType type) =>
        s_kinds.TryGetValue(type, out var kind) ? kind : s_kinds[type] = new OperatingKind(type);

    public abstract ActivityType Type { get; }

    /// <summary>Its picture greets also those for whom it isn't open yet.</summary>
    public virtual bool Admits(Release_RoleMessageVo role) => true;

    /// <summary>The window that its picture in the hub opens.</summary>
    public virtual void Open(int activityId) => MediatorMgr.g_Ins.OpenScreen(Windows[0]);

    /// <summary>What closes when it stops.</summary>
    protected internal virtual string[] Windows => [];

    internal abstract void Take(int activityId, List<Release_TaskMessageVo> tasks, string otherData, Delivery from);

    /// <summary>Shows what a claim or purchase brought, and what became of its task.</summary>
    internal abstract void Claimed(Release_ReceiveAwardMessageVo reply);

    /// <summary>A claim was refused. The answer doesn't say whose it was, so each kind sees whether one of its windows waits.</summary>
    internal virtual void Refused() { }
    internal static void ClaimRefused()
    {
        foreach (var kind in s_kinds.Values.ToList()) kind.Refused();
    }

    /// <summary>Whether the menu has a button for it; null leaves the button as it is.</summary>
    internal abstract bool? ShowsButton(Release_RoleMessageVo role);

    /// <summary>The name on that button where it isn't the layout's.</summary>
    internal virtual string? ButtonName => null;

    protected static void CloseWindows(IEnumerable<string> windows)
    {
        foreach (var window in windows)
            if (MediatorMgr.g_Ins.GetBaseMediator(window) is { IsOpen: true } open) open.Close();
    }

    /// <summary>A value of "curconfig" that opens a feature, null without its row.</summary>
    protected static int? Setting(int row) => Row<Release_CurConfigConfigVo>(row) is { } value ? GameUtil.IntParse(value.parameterChinese) : null;
}

/// <summary>Kinds that aren't run: whatever arrives for them is dropped.</summary>
public abstract class InertKind : ActivityKind
{
    public override void Open(int activityId) { }
    internal override void Take(int activityId, List<Release_TaskMessageVo> tasks, string otherData, Delivery from) { }
    internal override void Claimed(Release_ReceiveAwardMessageVo reply) { }
    internal override bool? ShowsButton(Release_RoleMessageVo role) => null;
}

public sealed class CaoChongWeighKind : InertKind { public override ActivityType Type => ActivityType.CaoChongWeigh; }
public sealed class GrassBoatKind : InertKind { public override ActivityType Type => ActivityType.GrassBoatBorrowArrow; }
public sealed class SevenCaptureKind : InertKind { public override ActivityType Type => ActivityType.SevenCaptureMH; }

/// <summary>
/// An operating activity: a record with a reward row for each task. Most show themselves on a panel of the activity window; those with a
/// window of their own override what concerns it.
/// </summary>
public class OperatingKind(ActivityType type) : ActivityKind
{
    static Release_DBOActivityData Activities => Release_DBOActivityData.Ins;

    public override ActivityType Type => type;

    public override void Open(int activityId)
    {
        if (Activities.GetActivity(activityId) == null) return;
        if (Windows.Length > 0) base.Open(activityId);
        else Screen<Release_ActivityMediator>()?.OpenUI(activityId);
    }

    /// <summary>The first tasks of an activity without a panel.</summary>
    protected internal virtual void Began(BDBOActVo activity, List<Release_TaskMessageVo> tasks) { }
    /// <summary>Changed tasks of an activity without a panel.</summary>
    protected internal virtual void Changed(BDBOActVo activity, List<Release_TaskMessageVo> tasks) { }
    protected internal virtual void Configured(BDBOActVo activity) { }
    protected internal virtual void Told(BDBOActVo activity, string otherData) { }

    /// <summary>Its windows have closed. The menu looks for its button anew where there is one.</summary>
    protected internal virtual void Stopped(BDBOActVo activity) { }
    protected internal virtual bool HasButton => Windows.Length > 0;

    internal override void Take(int activityId, List<Release_TaskMessageVo> tasks, string otherData, Delivery from)
    {
        if (from != Delivery.Answer) Activities.UpdateOtherData(activityId, otherData);
        Activities.UpdateActivityTasks(activityId, tasks, from == Delivery.Login);
    }

    internal override void Claimed(Release_ReceiveAwardMessageVo reply)
    {
        Activities.UpdateActivityTask(reply.task, reply.activityId);
        Release_ActivityData.ShowGains(reply.items);
    }

    /// <summary>All activities with a panel share the button of the activity window.</summary>
    internal override bool? ShowsButton(Release_RoleMessageVo role) => Activities.GetOperationActivityList.Count > 0;

    internal void Stop(BDBOActVo activity)
    {
        var panel = activity.messageVo!.uiType != (int)ActivityUIType.NormalType;
        CloseWindows(panel ? ["Release_ActivityMediator"] : Windows);
        if (!panel) Stopped(activity);
        if (panel || HasButton) EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_MENU_ACTIVITY_ICON);
    }
}

/// <summary>An in-game activity: a record with rows of its own, and a model of its own that gets its tasks.</summary>
public abstract class InsideKind : ActivityKind
{
    static Release_InsideActivityData Activities => Release_InsideActivityData.Ins;

    /// <summary>All rows count, instead of one for the role's level.</summary>
    protected internal virtual bool KeepsAllRows => false;
    protected virtual Delivery TasksFrom => Delivery.All;
    protected virtual Delivery OtherDataFrom => Delivery.None;
    /// <summary>At the login its tasks come in their order, and before its other data.</summary>
    protected virtual bool Sorted => false;

    /// <summary>The row that a task belongs to, 0 for the one of the role's level.</summary>
    protected internal virtual int RowOf(int taskId) => 0;

    protected internal virtual void Tasks(List<Release_TaskMessageVo> tasks) { }
    protected internal virtual void Told(string otherData) { }
    /// <summary>Its rows have arrived; or another row holds, where there is one for each tier of levels.</summary>
    protected internal virtual void Configured(Release_InsActivityInfoMessageVo arrived) { }
    /// <summary>Its model forgets its tasks, so that the next one begins anew.</summary>
    protected internal virtual void Stopped() { }

    public override void Open(int activityId)
    {
        if (Activities.Holds(activityId)) base.Open(activityId);
    }

    internal void Stop()
    {
        Stopped();
        CloseWindows(Windows);
    }

    internal override void Take(int activityId, List<Release_TaskMessageVo> tasks, string otherData, Delivery from)
    {
        var tasksFirst = Sorted && from == Delivery.Login;
        if (tasksFirst)
        {
            SortUtil.Sort(tasks);
            Activities.UpdateActivityTasks(activityId, tasks, true);
        }
        if (OtherDataFrom.HasFlag(from)) Activities.UpdateOtherData(activityId, otherData);
        if (!tasksFirst && TasksFrom.HasFlag(from)) Activities.UpdateActivityTasks(activityId, tasks, from != Delivery.Push);
    }

    internal override void Claimed(Release_ReceiveAwardMessageVo reply)
    {
        Activities.UpdateActivityTask(reply.task, reply.activityId, true);
        Release_ActivityData.ShowGains(reply.items);
    }

    protected InsideActVo? Activity => Activities.GetActivityByActType(Type);

    internal override bool? ShowsButton(Release_RoleMessageVo role) => Activity != null;
    internal override string? ButtonName => Activity?.messageVo is { acts: [var only] } ? only.name : null;
}

/// <summary>An in-game activity whose row follows the role's level, and which opens at a level.</summary>
public abstract class TieredKind(int openLevelRow) : InsideKind
{
    public override bool Admits(Release_RoleMessageVo role) => ShowsButton(role) == true;

    /// <summary>Who has to wait reads for what.</summary>
    public override void Open(int activityId)
    {
        if (Role is not { } role) return;
        if (Admits(role)) base.Open(activityId);
        else MediatorMgr.g_Ins.OpenTipsMediator(Setting(openLevelRow) is { } level && Activity is { messageVo: var record }
            ? Text(77, Math.Max(level, record.openLevel)) : Text(13));
    }

    internal override bool? ShowsButton(Release_RoleMessageVo role) => Activity is not { messageVo: var record } || role.level < record.openLevel ? false
        : Setting(openLevelRow) is { } level ? role.level >= level : null;
}

/// <summary>The menu's button of a kind, which comes and goes as the kind says.</summary>
public abstract class ActivityButton(ActivityType type, string name, string screen, string? redPoint = null) : MenuButton(name, screen, redPoint)
{
    internal override void Refresh()
    {
        if (!AppSetting.v_IsCloseRecharge) Release_ActivityData.Ins.IsShowActivityBtn(type, Button);
    }
}

/// <summary>All operating activities with a panel share it.</summary>
public sealed class OperatingButton() : ActivityButton(ActivityType.None, "btn_005_activity", "Release_ActivityMediator", "sp_activity_redPoint")
{
    protected override bool HasNews => Release_DBOActivityData.Ins.IsShowActivityRedPoint;
}
