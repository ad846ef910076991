using System.Numerics;
using Client;
using Engine;
using SkiaSharp;
using Xunit;

public sealed class EffectTests
{
    readonly Stage _stage = Stage.Current = new Stage();
    readonly UiRoot _root;
    readonly UiEffect _effect;

    public EffectTests()
    {
        Painters.Install();
        _root = new Node("root").AddComponent<UiRoot>();
        _root.Node.AddComponent<Panel>();
        var button = new Node("button", _root.Node).AddComponent<Widget>();
        button.SetSize(300, 80);
        _effect = new Node("effect", button.Node).AddComponent<UiEffect>();
        _effect.Effect = "gongnengtishi"; // lasts a second
    }

    void Run(float seconds)
    {
        for (var left = seconds; left > 0.001f; left -= 0.05f)
        {
            _stage.Update(0.05f);
            _stage.LateUpdate(0.05f);
        }
    }

    /// <summary>How many pixels in a part of the picture aren't black.</summary>
    int Seen(SKRectI part)
    {
        using var window = Window.Headless();
        return Seen(window, part);
    }

    int Seen(Window window, SKRectI part)
    {
        var canvas = window.Begin();
        canvas.DrawRect(new SKRect(0, 0, 1280, 720), SKColors.Black);
        _root.Draw(canvas);
        using var picture = window.Capture();
        window.Present();
        using var pixels = picture.PeekPixels() ?? picture.ToRasterImage().PeekPixels();
        var count = 0;
        for (var y = part.Top; y < part.Bottom; y += 2)
            for (var x = part.Left; x < part.Right; x += 2)
                if (pixels.GetPixelColor(x, y) is { Red: > 8 } or { Green: > 8 } or { Blue: > 8 }) count++;
        return count;
    }

    [Fact]
    public void An_effect_surrounds_its_widget_ends_and_begins_anew_when_switched_on()
    {
        Run(0.3f);
        Assert.Equal(new Vector2(300, 80), _effect.Size);
        Assert.True(Seen(new SKRectI(480, 310, 800, 410)) > 50);
        _effect.Paused = true;
        Run(1);
        Assert.False(_effect.Finished);
        _effect.Paused = false;
        Run(1);
        Assert.True(_effect.Finished);
        Assert.Equal(0, Seen(new SKRectI(300, 200, 980, 520)));
        _effect.Node.SetActive(false);
        _effect.Node.SetActive(true);
        Assert.False(_effect.Finished);
    }

    [Fact]
    public void Who_wanders_leaves_no_trace_in_the_kept_picture()
    {
        _effect.Effect = "xingren";
        using var window = Window.Headless();
        var street = new SKRectI(400, 250, 880, 470);
        Run(0.4f);
        var first = Seen(window, street);
        Assert.True(first > 20);
        for (var i = 0; i < 30; i++)
        {
            Run(0.3f);
            Assert.InRange(Seen(window, street), first / 2, first * 2);
        }
    }
}
