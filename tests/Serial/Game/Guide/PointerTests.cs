using Game.Assistant;
using Game.Bag;
using Game.Login;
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

    /// <summary>A walkthrough of one step, over a window.</summary>
    Release_AssistantGuideMediator PointAt(string place)
    {
        _player.Role = new Release_RoleMessageVo { level = 20 };
        _player.Table("guidestep", "id,uitype,id2,coordinate", "int,string,string,string", "1,2,116," + place);
        Screen<Release_BagMediator>().Open();
        Assert.True(Release_AssistantMgr.g_Ins.Start(0, 1, false));
        return Screen<Release_AssistantGuideMediator>();
    }

    [Fact]
    public void The_finger_outlasts_the_long_frame_in_which_a_window_was_built_up()
    {
        var pointer = PointAt("100_100");
        foreach (var seconds in (float[])[3, 0.03f])
        {
            pointer.Update(seconds);
            Assert.True(pointer.IsOpen && ((Release_GameObject)pointer.GetCom("(GameObject)go_function")!).GetActive());
        }
    }

    [Fact]
    public void The_finger_goes_when_what_it_is_about_does_not_appear()
    {
        var pointer = PointAt("1_1");
        for (var frame = 0; frame < 30; frame++) pointer.Update(0.05f);
        Assert.True(pointer.IsOpen);
        for (var frame = 0; frame < 60; frame++) pointer.Update(0.05f);
        Assert.False(pointer.IsOpen);
        Assert.Null(Release_AssistantMgr.g_Ins.curConfigVo);
    }
}
