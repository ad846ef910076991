using System.Numerics;
using Engine;
using Engine.Assets;
using SkiaSharp;
using Theatre;
using Xunit;

public sealed class EffectTests
{
    readonly Stage _stage = Stage.Current = new Stage();
    readonly UiRoot _root;
    readonly Widget _button;
    readonly EffectView _effect;

    public EffectTests()
    {
        _root = new Node("root").AddComponent<UiRoot>();
        _root.Node.AddComponent<Panel>();
        _button = new Node("button", _root.Node).AddComponent<Widget>();
        _button.SetSize(300, 80);
        _effect = new Node("effect", _button.Node).AddComponent(new EffectView { EffectName = "gongnengtishi" }) as EffectView ?? throw new InvalidOperationException();
        _effect.Node.AddComponent(new Attachment { Target = _button });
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
        Run(1);
        Assert.True(_effect.Ended);
        Assert.Equal(0, Seen(new SKRectI(300, 200, 980, 520)));
        _effect.Node.SetActive(false);
        _effect.Node.SetActive(true);
        Assert.Equal(0, _effect.Time);
        Run(0.2f);
        _effect.Paused = true;
        Run(0.2f);
        Assert.Equal(0.2f, _effect.Time, 0.001f);
    }

    [Fact]
    public void The_loader_makes_an_effect_from_its_name()
    {
        Playbill.Announce();
        var kind = AssetKinds.Of(typeof(Node)).Single(k => k.Extension == ".effect");
        var node = Assert.IsType<Node>(kind.Read("lanqi", default));
        Assert.Equal("lanqi", node.GetComponent<EffectView>()!.EffectName);
    }
}
