using System.Numerics;
using Game.General;

namespace Game.Arena;

/// <summary>The ground of a chapter with its six stages. Two buttons turn the chapters, or a pull at the ground.</summary>
public abstract class ChapterMapMediator : Release_BaseMediator
{
    const float Pull = 50;

    /// <summary>Where the stages stand on each ground, from its lower left corner.</summary>
    public static readonly (int X, int Y)[][] Places =
    [
        [(150, 374), (367, 332), (581, 376), (656, 180), (432, 131), (148, 105)],
        [(112, 336), (361, 330), (627, 391), (683, 164), (366, 104), (120, 105)],
        [(100, 342), (369, 349), (615, 400), (452, 226), (220, 133), (500, 100)],
        [(96, 342), (172, 124), (361, 300), (590, 413), (505, 209), (623, 100)],
        [(104, 400), (348, 365), (611, 386), (628, 125), (367, 121), (101, 155)],
        [(75, 370), (288, 269), (163, 96), (417, 98), (638, 208), (581, 409)],
        [(120, 395), (318, 302), (546, 425), (673, 199), (433, 112), (164, 105)],
        [(120, 395), (318, 302), (546, 425), (673, 199), (433, 112), (164, 105)],
        [(96, 375), (325, 252), (559, 413), (669, 193), (488, 103), (239, 105)],
        [(96, 375), (219, 183), (377, 334), (452, 172), (548, 425), (672, 210)],
        [(72, 367), (367, 372), (158, 140), (430, 103), (697, 160), (589, 393)],
        [(72, 367), (124, 153), (376, 181), (397, 391), (638, 182), (688, 404)],
    ];

    protected Release_Button btn_chapter_up = null!, btn_chapter_down = null!, btn_chapter_bg = null!;
    protected Release_Label lbl_title_name = null!, lbl_chapter_name = null!;
    Release_GameObject go_general_supply = null!;

    protected readonly Release_GameObject[] go_chapterArray = new Release_GameObject[StageProgress.StagesOfAChapter];
    Vector2 mouseDownPosition;
    Release_ComponentGeneralSupplyView? generalSupplyView;

    protected ChapterMapMediator() => Hear((EventID.E_UPDATE_ROLE_LEVEL, _ => RefreshUIByChapterID()));

    protected abstract int Chapter { get; set; }
    /// <summary>The chapters among which the player can turn; 0 while that isn't known.</summary>
    protected abstract int Chapters { get; }
    /// <summary>The ground on which the chapter lies.</summary>
    protected virtual int Ground => Chapter;
    protected abstract void RefreshUIByChapterID();

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        for (var i = 0; i < go_chapterArray.Length; i++) go_chapterArray[i] = Com<Release_GameObject>($"go_chapter{i + 1}");
        generalSupplyView = go_general_supply.AddItem<Release_ComponentGeneralSupplyView>();
        btn_chapter_up.SetClickDelegate(_ => Turn(-1), repeats: true);
        btn_chapter_down.SetClickDelegate(_ => Turn(1), repeats: true);
        btn_chapter_bg.SetPressDownDeleate(_ => mouseDownPosition = Pointer);
        btn_chapter_bg.SetPressUpDeleate(_ => DragBtnPressUp());
        btn_chapter_bg.StateColor(false);
        btn_chapter_bg.MuteClick();
    }

    protected override void FirstOpen() => BTimerMgr.Ins.AddTimerRepeat(_ => { if (IsOpen) generalSupplyView?.UpdateData(); }, 1);

    public override void UpdateWin() => generalSupplyView?.OpenView();

    protected override void RemoveListen()
    {
        base.RemoveListen();
        generalSupplyView?.CloseView();
    }

    protected override void Destory() => generalSupplyView = null;

    // ---- turning ----------------------------------------------------------------------------------------------

    static Vector2 Pointer => UiRootMgr.g_Ins.v_UiRoot!.Pointer;

    void DragBtnPressUp()
    {
        var pulled = Pointer.Y - mouseDownPosition.Y;
        Turn(pulled > Pull ? 1 : pulled < -Pull ? -1 : 0);
    }

    /// <summary>After the last chapter comes the first.</summary>
    void Turn(int by)
    {
        if (Chapters == 0) return;
        Chapter = (Chapter - 1 + by + Chapters) % Chapters + 1;
        RefreshUIByChapterID();
    }

    /// <summary>Shows the ground, and moves the stages to their places on it.</summary>
    protected void ShowGround()
    {
        btn_chapter_bg.SetSpriteName("Ins_" + Ground);
        if (Places.ElementAtOrDefault(Ground - 1) is not { } places) return;
        foreach (var (holder, place) in go_chapterArray.Zip(places)) holder.Position = new(place.X, place.Y);
    }
}
