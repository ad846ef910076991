using Engine;
using Game.Login;
using Xunit;

/// <summary>The screen on which a new lord gets his name, with nobody on the other side.</summary>
public sealed class RoleCreateTests : IDisposable
{
    readonly Rehearsal _rehearsal = new();

    public void Dispose()
    {
        _rehearsal.Dispose();
    }

    [Fact]
    public void Only_a_drawn_name_makes_way_for_another_when_somebody_has_it()
    {
        var screen = MediatorMgr.g_Ins.GetBaseMediator<Release_RoleCreateMediator>()!;
        screen.Open();
        var input = (BCInput)screen.GetCom("(Input)input_name")!;
        HashSet<string> drawn = [input.Text];
        for (var i = 0; i < 5; i++)
        {
            screen.NameTaken();
            drawn.Add(input.Text);
        }
        Assert.True(drawn.Count > 1 && !drawn.Contains(""));
        input.Text = "常山赵子龙";
        screen.NameTaken();
        Assert.Equal("常山赵子龙", input.Text);
    }
}
