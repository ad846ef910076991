using System.Numerics;
using Game.Chat;

namespace Game.Home;

public enum EMarqueeViewState { start = 0, complete = 1, disappear = 2 }

/// <summary>A line of the news ticker.</summary>
public sealed class Release_ComponentChatMarqueeView : Release_BaseComponentView
{
    public Release_Label lbl_chat_marquee = null!;
    public Release_ChatVo line = null!;
    public Vector3 position;
    public EMarqueeViewState eMarqueeViewState;

    public override void GetCom() => panel!.Fill(this);
}

/// <summary>News run from right to left across a strip, one behind the other.</summary>
public sealed class Release_MarqueeMediator : Release_BaseMediator
{
    const float SPEED = 50, INTERVAL_WIDTH = 200, PANEL_WIDTH = 420;

    Release_Sprite sp_chat_marquee_bg = null!;
    Release_ScrollPanel spl_chat_marquee = null!;

    /// <summary>The oldest first.</summary>
    readonly List<Release_ComponentChatMarqueeView> marqueeViewList = [];

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        SetMaskActive(false);
    }

    protected override void FirstOpen()
    {
        marqueeViewList.Clear();
        spl_chat_marquee.ClearItem();
    }

    protected override void Destory()
    {
        base.Destory();
        marqueeViewList.Clear();
    }

    public override void Update(float deltaTime)
    {
        var waits = MediatorMgr.g_Ins.IsCelebrating || MediatorMgr.g_Ins.IsScreenOpen("Release_InstanceBattleResultMediator")
            || MediatorMgr.g_Ins.isBattleMediator && !MediatorMgr.g_Ins.IsViewClear; // it would lie over what a window says
        if (!waits && !marqueeViewList.Exists(static view => view.eMarqueeViewState == EMarqueeViewState.start)) ShowNext();
        var shown = !waits && Screen<Release_ChatMediator>() is not { IsOpen: true }; // the chat tells the same, and the strip would hide how to close it
        mRelease_Panel!.uiPanel!.Alpha = shown ? 1 : 0;
        sp_chat_marquee_bg.SetActive(marqueeViewList.Count > 0);
        if (waits)
        {
            foreach (var view in marqueeViewList)
                if (!Release_ChatData.IsFresh(view.line)) view.eMarqueeViewState = EMarqueeViewState.disappear;
            return;
        }
        for (var i = marqueeViewList.Count - 1; i >= 0; i--)
        {
            var view = marqueeViewList[i];
            view.position.X -= deltaTime * SPEED;
            view.go!.LocalPosition = view.position;
            var width = view.lbl_chat_marquee.Size.X;
            switch (view.eMarqueeViewState)
            {
                case EMarqueeViewState.disappear:
                    spl_chat_marquee.RemoveItem(view);
                    marqueeViewList.RemoveAt(i);
                    break;
                case EMarqueeViewState.complete when view.position.X < -(width + PANEL_WIDTH):
                    view.eMarqueeViewState = EMarqueeViewState.disappear;
                    break;
                case EMarqueeViewState.start when view.position.X < -(width + INTERVAL_WIDTH):
                    view.eMarqueeViewState = EMarqueeViewState.complete;
                    ShowNext();
                    break;
            }
        }
    }

    void ShowNext()
    {
        if (Release_ChatData.Ins.MarqueeDequeue() is not { } line || spl_chat_marquee.AddItem<Release_ComponentChatMarqueeView>() is not { } view) return;
        view.lbl_chat_marquee.Text = line.messageVo.sendText;
        (view.line, view.position, view.eMarqueeViewState) = (line, default, EMarqueeViewState.start);
        view.go!.LocalPosition = default;
        marqueeViewList.Add(view);
    }
}
