using Game.Assistant;
using Game.Bag;
using Xunit;

public sealed class PointerTests : IDisposable
{
    readonly Player _player = new();
    readonly Rehearsal _rehearsal = new();

    static T Screen<T>() where T : Release_BaseMediator => MediatorMgr.g_Ins.GetBaseMediator<T>()!;

    public void Dispose()
    {
        _rehearsal.Dispose();
        _player.Dispose();
    }

    [Fact]
    public void The_finger_outlasts_the_long_frame_in_which_a_window_was_built_up()
    {
        var pointer = Screen<Release_AssistantGuideMediator>();
        Screen<Release_BagMediator>().Open();
        pointer.Open();
        pointer.ShowArrow(new(100, 100), 2, "");
        foreach (var seconds in (float[])[3, 0.03f])
        {
            pointer.Update(seconds);
            Assert.True(((Release_GameObject)pointer.GetCom("(GameObject)go_function")!).GetActive());
        }
    }
}
