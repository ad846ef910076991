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
    public void Only_a_drawn_name_makes_way_for_another_when_somebody_has_it_or_the_face_changes_to_a_woman_s()
    {
        var screen = MediatorMgr.g_Ins.GetBaseMediator<Release_RoleCreateMediator>()!;
        screen.Open();
        var input = (BCInput)screen.GetCom("(Input)input_name")!;
        HashSet<string> drawn = [input.Text];
        for (var i = 0; i < 5; i++)
        {
            screen.RedrawName();
            drawn.Add(input.Text);
        }
        Assert.True(drawn.Count > 1 && !drawn.Contains(""));
        void Choose(int face) => ((Release_Checkbox)screen.GetCom($"(Checkbox)cb_role_0{face}")!).IsChecked = true;
        Choose(1);
        var man = input.Text;
        Choose(3);
        Assert.Equal(man, input.Text);
        Choose(4);
        Assert.NotEqual(man, input.Text);
        input.Text = "常山赵子龙";
        Choose(1);
        screen.RedrawName();
        Assert.Equal("常山赵子龙", input.Text);
    }
}
