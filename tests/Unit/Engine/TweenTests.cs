using System.Numerics;
using Engine;
using Xunit;

public sealed class TweenTests
{
    readonly Tweens _tweens = new();

    [Fact]
    public void A_tween_runs_out_and_back_and_then_tells()
    {
        var values = new List<float>();
        var ends = 0;
        var tween = _tweens.Start(10, 20, 1, values.Add).Repeat(2).Then(() => ends++);
        _tweens.Update(0.5f);
        tween.Pause();
        _tweens.Update(9);
        tween.Resume();
        for (var i = 0; i < 4; i++) _tweens.Update(0.5f);
        Assert.Equal([15, 20, 15, 10], values);
        Assert.True(tween.Finished);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void A_value_has_one_tween_at_a_time_and_none_without_its_node()
    {
        var node = new Node("n", null);
        var moved = Vector3.Zero;
        var first = _tweens.Start(Vector3.Zero, Vector3.One, 1, v => Assert.Fail("replaced")).On(node, "position");
        var other = _tweens.Start(0, 1, 1, _ => { }).On(node, "alpha");
        var second = _tweens.Start(Vector3.Zero, Vector3.One, 1, v => moved = v).On(node, "position");
        _tweens.Update(0.5f);
        Assert.Equal((true, false, false), (first.Finished, second.Finished, other.Finished));
        Assert.Equal(new(0.5f), moved);
        node.Destroy();
        _tweens.Update(0.5f);
        Assert.True(second.Finished && other.Finished);
        Assert.Equal(new(0.5f), moved);
    }

    [Fact]
    public void Every_ease_begins_at_0_ends_at_1_and_has_no_jump()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal((0, 1), (ease.At(0), ease.At(1)));
            for (var t = 0f; t < 1; t += 0.001f)
                Assert.True(MathF.Abs(ease.At(t + 0.001f) - ease.At(t)) < 0.05f, $"{ease} jumps at {t}");
        }
        Assert.Equal(0.5f, Ease.SineInOut.At(0.5f), 5);
        Assert.True(Ease.SineInOut.At(0.1f) < 0.1f && Ease.SineOut.At(0.1f) > 0.1f && Ease.BackOut.At(0.8f) > 1);
    }
}
