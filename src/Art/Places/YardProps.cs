using SkiaSharp;

namespace Art;

/// <summary>The small things that tell one building from another.</summary>
static class YardProps
{
    static readonly SKColor Bronze = Palette.Mix(Palette.Wood, Palette.Jade, 0.35f);
    static readonly SKColor Timber = Palette.Mix(Palette.Wood, Palette.Gold, 0.3f);
    static readonly SKColor Iron = Palette.Mix(Palette.InkSoft, Palette.Night, 0.4f);

    public static Piece Tree(float height, TreeKind kind) => (canvas, view) =>
    {
        var foot = view.At(0, 0);
        ShadowSpot(canvas, view, height * 0.3f);
        Grove.Tree(canvas, foot, height * view.Scale, kind, (int)(height * 10) + (int)kind);
    };

    /// <summary>The soft dark spot that makes a thing stand on the ground.</summary>
    static void ShadowSpot(SKCanvas canvas, Oblique view, float radius)
    {
        var at = view.At(radius * 0.35f, -radius * 0.1f);
        using var paint = new SKPaint { Color = Palette.Ink.WithAlpha(70), IsAntialias = true };
        canvas.DrawOval(at.X, at.Y, radius * view.Scale, radius * 0.5f * view.Scale, paint);
    }

    // ---- Cloth ----

    /// <summary>A tall war banner with one large character.</summary>
    public static Piece Banner(string text, SKColor cloth, float height) => (canvas, view) =>
    {
        ShadowSpot(canvas, view, 0.35f);
        Carpentry.Post(canvas, view, height, Timber, 0.14f);
        var top = view.At(0, 0, height);
        canvas.Dot(top.X, top.Y, view.Scale * 0.16f, Palette.Gold);
        canvas.On(view.Front(0, 0, height - 0.2f), () => BannerCloth(canvas, text, cloth, 1.35f, height * 0.6f));
    };

    static void BannerCloth(SKCanvas canvas, string text, SKColor cloth, float width, float drop)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(0, 0);
        outline.CubicTo(width * 0.4f, 0.16f, width * 0.6f, -0.12f, width, 0.05f);
        outline.CubicTo(width * 1.12f, drop * 0.35f, width * 0.9f, drop * 0.7f, width * 1.06f, drop);
        outline.LineTo(width * 0.55f, drop * 0.86f);
        outline.LineTo(width * 0.02f, drop * 0.98f);
        outline.Close();
        using var shape = outline.Detach();
        canvas.Wash(shape, new(0, 0), new(width, 0),
            Palette.Dark(cloth, 0.25f), Palette.Light(cloth, 0.1f), Palette.Dark(cloth, 0.08f), Palette.Light(cloth, 0.12f));
        canvas.Line(shape, Palette.Gold, 0.12f);
        canvas.Line(shape, Carpentry.Outline, 0.04f);
        Ink.Write(canvas, text, new SKPoint(width * 0.52f, drop * 0.42f), width * 0.86f, Palette.GoldLight);
    }

    public static Piece Pennant(SKColor cloth) => (canvas, view) =>
    {
        Carpentry.Post(canvas, view, 3.8f, Timber, 0.1f);
        using var shape = Brush.Polygon(new(0, 0), new(1.7f, 0.5f), new(0, 1));
        canvas.On(view.Front(0, 0, 3.7f), () =>
        {
            canvas.Wash(shape, new(0, 0), new(1.7f, 0), Palette.Light(cloth, 0.1f), Palette.Dark(cloth, 0.2f));
            canvas.Line(shape, Palette.Gold, 0.1f);
            canvas.Line(shape, Carpentry.Outline, 0.03f);
        });
    };

    public static Piece Carpet(float width, float length) => (canvas, view) => canvas.On(view.Ground(-width / 2, -length / 2), () =>
    {
        canvas.Box(0, 0, width, length, Palette.Gold);
        canvas.Box(0.14f, 0, width - 0.28f, length - 0.14f, Palette.Cinnabar);
    });

    public static void Parasol(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 0.7f);
        Carpentry.Post(canvas, view, 4, Timber, 0.12f);
        Carpentry.Cylinder(canvas, view.Move(0, 0, 2.6f), 1.05f, 0.5f, Palette.Gold);
        Carpentry.Cone(canvas, view.Move(0, 0, 3.1f), 1.15f, 0, 0.7f, new RoofCoat(Palette.Cinnabar, Palette.GoldLight, Palette.Gold));
    }

    public static void Cloths(SKCanvas canvas, Oblique view)
    {
        SKColor[] silk = [Palette.Cinnabar, Palette.Gold, Pigment.Azurite, Palette.Jade];
        Carpentry.Post(canvas, view.Move(-1.1f, 0), 2.6f, Timber, 0.14f);
        Carpentry.Post(canvas, view.Move(1.3f, 0), 2.6f, Timber, 0.14f);
        canvas.On(view.Front(-1.1f, 0), () =>
        {
            for (var i = 0; i < silk.Length; i++)
            {
                canvas.Box(0.06f + i * 0.58f, -2.55f, 0.54f, 1.9f, Carpentry.Outline);
                canvas.Box(0.09f + i * 0.58f, -2.52f, 0.48f, 1.84f, silk[i]);
                canvas.Box(0.16f + i * 0.58f, -2.52f, 0.1f, 1.84f, Palette.Light(silk[i], 0.3f));
            }
            canvas.Box(0, -2.66f, 2.4f, 0.14f, Palette.Wood);
        });
    }

    // ---- Light ----

    public static void Lamp(SKCanvas canvas, Oblique view)
    {
        Carpentry.Post(canvas, view, 2.2f, Palette.Lacquer, 0.14f);
        Lantern(canvas, view.At(0, 0, 2.2f), view.Scale * 0.4f);
    }

    public static Piece LanternRow(float width, float height, int count) => (canvas, view) =>
    {
        for (var i = 0; i < count; i++) Lantern(canvas, view.At((i / (count - 1f) - 0.5f) * width, 0, height), view.Scale * 0.3f);
    };

    static void Lantern(SKCanvas canvas, SKPoint at, float size)
    {
        PlaceBrush.Glow(canvas, at, size * 3, Palette.Rarity[5].WithAlpha(120), SKBlendMode.Plus);
        using var edge = new SKPaint { Color = Palette.Lacquer, IsAntialias = true };
        using var paper = new SKPaint { Color = Palette.Mix(Palette.Cinnabar, Palette.Rarity[5], 0.25f), IsAntialias = true };
        using var light = new SKPaint { Color = Palette.GoldLight, IsAntialias = true };
        canvas.DrawOval(at.X, at.Y, size * 0.98f, size * 0.9f, edge);
        canvas.DrawOval(at.X, at.Y, size * 0.84f, size * 0.78f, paper);
        canvas.DrawOval(at.X - size * 0.12f, at.Y, size * 0.32f, size * 0.6f, light);
        canvas.Box(at.X - size * 0.4f, at.Y - size * 1.05f, size * 0.8f, size * 0.24f, Palette.Gold);
        canvas.Box(at.X - size * 0.4f, at.Y + size * 0.8f, size * 0.8f, size * 0.24f, Palette.Gold);
    }

    /// <summary>Smoke that rises from a point.</summary>
    public static void Smoke(SKCanvas canvas, SKPoint from, float size, SKColor colour)
    {
        for (var i = 0; i < 6; i++)
        {
            var drift = MathF.Sin(i * 1.3f) * size * 0.25f + i * size * 0.22f;
            PlaceBrush.Glow(canvas, from + new SKPoint(drift, -i * size * 0.62f), size * (0.5f + i * 0.2f),
                colour.WithAlpha((byte)(colour.Alpha * (1 - i / 7f))));
        }
    }

    // ---- Wood and iron ----

    public static void Stake(SKCanvas canvas, Oblique view) => Carpentry.Post(canvas, view, 0.9f, Timber, 0.18f);

    public static Piece Rope(float length, bool alongX) => (canvas, view) =>
    {
        var (from, to) = alongX ? (view.At(-length / 2, 0, 0.7f), view.At(length / 2, 0, 0.7f)) : (view.At(0, -length / 2, 0.7f), view.At(0, length / 2, 0.7f));
        using var outline = new SKPathBuilder();
        outline.MoveTo(from);
        outline.QuadTo(new SKPoint((from.X + to.X) / 2, (from.Y + to.Y) / 2 + view.Scale * 0.5f), to);
        using var rope = outline.Detach();
        canvas.Line(rope, Palette.Mix(Palette.Cinnabar, Palette.Wood, 0.3f), view.Scale * 0.08f);
    };

    public static Piece Board(string text) => (canvas, view) =>
    {
        ShadowSpot(canvas, view, 0.8f);
        Carpentry.Post(canvas, view.Move(-0.7f, 0), 2.4f, Timber, 0.16f);
        Carpentry.Post(canvas, view.Move(0.7f, 0), 2.4f, Timber, 0.16f);
        canvas.On(view.Front(0, 0, 2.3f), () =>
        {
            canvas.Box(-1.05f, -0.05f, 2.1f, 1.5f, Carpentry.Outline);
            canvas.Box(-0.98f, 0.02f, 1.96f, 1.36f, Timber);
            Ink.Write(canvas, text, new SKPoint(0, 0.7f), 1.1f, Palette.Ink);
        });
    };

    public static Piece Fence(float length, bool alongX) => (canvas, view) => Posts(canvas, view, length, alongX, 1.3f, 0.9f, 0.14f, true);

    public static Piece Palisade(float length, bool alongX) => (canvas, view) => Posts(canvas, view, length, alongX, 0.42f, 2.1f, 0.34f, false);

    static void Posts(SKCanvas canvas, Oblique view, float length, bool alongX, float gap, float height, float width, bool rails)
    {
        var count = (int)(length / gap);
        for (var i = 0; i <= count; i++)
        {
            var at = length * (i / (float)count - 0.5f);
            var post = alongX ? view.Move(at, 0) : view.Move(0, at);
            Carpentry.Post(canvas, post, height * (1 + 0.1f * (i % 2)), Timber, width);
        }
        if (!rails) return;
        foreach (var z in new[] { height * 0.45f, height * 0.85f })
        {
            var (from, to) = alongX ? (view.At(-length / 2, 0, z), view.At(length / 2, 0, z)) : (view.At(0, -length / 2, z), view.At(0, length / 2, z));
            canvas.Line(from, to, Carpentry.Outline, view.Scale * 0.15f);
            canvas.Line(from, to, Timber, view.Scale * 0.09f);
        }
    }

    public static void Rack(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 1.1f);
        canvas.On(view.Front(-1.3f, 0), () =>
        {
            for (var i = 0; i < 6; i++)
            {
                var x = 0.2f + i * 0.44f;
                canvas.Box(x - 0.04f, -2.6f, 0.1f, 2.6f, Palette.Wood);
                using var blade = Brush.Polygon(new(x - 0.13f, -2.55f), new(x, -3.2f), new(x + 0.13f, -2.55f));
                canvas.Line(blade, Carpentry.Outline, 0.08f);
                canvas.Fill(blade, Palette.Light(Iron, 0.6f));
                canvas.Dot(x, -2.45f, 0.13f, Palette.Cinnabar);
            }
            canvas.Box(0, -1.5f, 2.6f, 0.2f, Palette.Lacquer);
            canvas.Box(0, -0.5f, 2.6f, 0.2f, Palette.Lacquer);
        });
    }

    public static void Bows(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 1.1f);
        canvas.On(view.Front(-1.3f, 0), () =>
        {
            canvas.Box(0, -1.9f, 0.16f, 1.9f, Palette.Lacquer);
            canvas.Box(2.5f, -1.9f, 0.16f, 1.9f, Palette.Lacquer);
            canvas.Box(0, -1.7f, 2.6f, 0.16f, Palette.Lacquer);
            for (var i = 0; i < 3; i++)
            {
                using var outline = new SKPathBuilder();
                outline.MoveTo(0.4f + i * 0.75f, -2.5f);
                outline.CubicTo(1.2f + i * 0.75f, -2f, 1.2f + i * 0.75f, -0.9f, 0.4f + i * 0.75f, -0.4f);
                using var bow = outline.Detach();
                canvas.Line(bow, Carpentry.Outline, 0.2f);
                canvas.Line(bow, Palette.Rarity[5], 0.12f);
                canvas.Line(new(0.4f + i * 0.75f, -2.5f), new(0.4f + i * 0.75f, -0.4f), Palette.Paper, 0.04f);
            }
        });
    }

    public static void Target(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 1);
        Carpentry.Post(canvas, view.Move(-0.6f, 0.1f), 1.6f, Timber, 0.16f);
        Carpentry.Post(canvas, view.Move(0.6f, 0.1f), 1.6f, Timber, 0.16f);
        canvas.On(view.Front(0, 0.2f, 1.9f), () =>
        {
            SKColor[] rings = [Carpentry.Outline, Pigment.Thatch, Palette.Paper, Palette.Cinnabar, Palette.Paper, Palette.Cinnabar];
            for (var i = 0; i < rings.Length; i++) canvas.Dot(0, 0, i == 0 ? 1.2f : 1.32f - i * 0.22f, rings[i]);
            canvas.Line(new(0.12f, 0.05f), new(-0.7f, 0.75f), Palette.Wood, 0.09f);
            canvas.Line(new(-0.3f, -0.3f), new(-1.05f, 0.3f), Palette.Wood, 0.09f);
        });
    }

    public static void Dummy(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 0.5f);
        Carpentry.Post(canvas, view, 2.3f, Timber, 0.18f);
        canvas.Line(view.At(-0.8f, 0, 1.6f), view.At(0.8f, 0, 1.6f), Carpentry.Outline, view.Scale * 0.3f);
        canvas.Line(view.At(-0.8f, 0, 1.6f), view.At(0.8f, 0, 1.6f), Pigment.Thatch, view.Scale * 0.2f);
        Carpentry.Cylinder(canvas, view.Move(0, 0, 0.9f), 0.36f, 0.9f, Pigment.Thatch);
        var head = view.At(0, 0, 2.3f);
        canvas.Dot(head.X, head.Y, view.Scale * 0.34f, Carpentry.Outline);
        canvas.Dot(head.X, head.Y, view.Scale * 0.28f, Palette.Light(Pigment.Thatch, 0.2f));
    }

    public static void Logs(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 1.2f);
        foreach (var (x, z) in new[] { (-0.6f, 0.3f), (0f, 0.3f), (0.6f, 0.3f), (-0.3f, 0.8f), (0.3f, 0.8f), (0f, 1.3f) })
        {
            canvas.Line(view.At(x, -1.4f, z), view.At(x, 1, z), Carpentry.Outline, view.Scale * 0.62f);
            canvas.Line(view.At(x, -1.4f, z), view.At(x, 1, z), Palette.Wood, view.Scale * 0.52f);
            var end = view.At(x, 1, z);
            canvas.Dot(end.X, end.Y, view.Scale * 0.25f, Palette.Light(Timber, 0.35f));
            canvas.Dot(end.X, end.Y, view.Scale * 0.12f, Timber);
        }
    }

    public static void Catapult(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 2.4f);
        void Bar(float x0, float y0, float z0, float x1, float y1, float z1, float width)
        {
            canvas.Line(view.At(x0, y0, z0), view.At(x1, y1, z1), Carpentry.Outline, view.Scale * width * 1.4f);
            canvas.Line(view.At(x0, y0, z0), view.At(x1, y1, z1), Timber, view.Scale * width);
        }
        foreach (var y in new[] { -0.9f, 0.9f })
        {
            Bar(-2.2f, y, 0.5f, 2.2f, y, 0.5f, 0.3f);
            Bar(-1.2f, y, 0.5f, 0, y, 3, 0.24f);
            Bar(1.2f, y, 0.5f, 0, y, 3, 0.24f);
            if (y < 0) Bar(0, -0.9f, 3, 0, 0.9f, 3, 0.24f);
            if (y < 0) Bar(2.1f, 0, 1.7f, -2.5f, 0, 5.2f, 0.26f);
            foreach (var x in new[] { -1.8f, 1.8f }) Wheel(canvas, view.Move(x, y + 0.15f), 0.62f);
        }
        Carpentry.Block(canvas, view, 1.5f, -0.5f, 0.9f, 1.1f, 1, 0.95f, Palette.InkSoft);
        var sling = view.At(-2.5f, 0, 5.2f);
        canvas.Dot(sling.X, sling.Y + view.Scale * 0.3f, view.Scale * 0.42f, Carpentry.Outline);
        canvas.Dot(sling.X, sling.Y + view.Scale * 0.3f, view.Scale * 0.34f, Pigment.Stone);
    }

    static void Wheel(SKCanvas canvas, Oblique view, float radius) => canvas.On(view.Front(0, 0, radius), () =>
    {
        canvas.Dot(0, 0, radius * 1.08f, Carpentry.Outline);
        canvas.Dot(0, 0, radius, Timber);
        canvas.Dot(0, 0, radius * 0.72f, Palette.LacquerDeep);
        for (var i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 4 + 0.2f);
            canvas.Line(new(-cos * radius * 0.8f, -sin * radius * 0.8f), new(cos * radius * 0.8f, sin * radius * 0.8f), Timber, radius * 0.16f);
        }
        canvas.Dot(0, 0, radius * 0.22f, Palette.Gold);
    });

    public static void Cart(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 1.4f);
        Wheel(canvas, view.Move(0, -0.8f), 0.6f);
        Carpentry.Block(canvas, view, -1.2f, -0.7f, 0.6f, 2.4f, 1.4f, 0.5f, Timber);
        foreach (var x in new[] { -0.6f, 0.1f, 0.7f }) Sack(canvas, view.At(x, 0, 1.3f), view.Scale * 0.42f);
        canvas.Line(view.At(1.2f, 0.6f, 0.7f), view.At(2.5f, 0.6f, 0.5f), Palette.Wood, view.Scale * 0.14f);
        Wheel(canvas, view.Move(0, 0.85f), 0.66f);
    }

    public static Piece SiegeTower(int level) => (canvas, view) =>
    {
        ShadowSpot(canvas, view, 1.4f);
        for (var i = 0; i < level; i++)
        {
            Carpentry.Block(canvas, view, -0.9f + i * 0.1f, -0.9f + i * 0.1f, 0.5f + i * 1.5f,
                1.8f - i * 0.2f, 1.8f - i * 0.2f, 1.5f, i % 2 == 0 ? Timber : Palette.Mix(Timber, Palette.Cinnabar, 0.4f));
            canvas.On(view.Front(0, 0.9f - i * 0.1f, 0.5f + i * 1.5f), () => canvas.Box(-0.35f, -1.1f, 0.7f, 0.5f, Palette.Ink));
        }
        Wheel(canvas, view.Move(-0.6f, 1), 0.5f);
        Wheel(canvas, view.Move(0.6f, 1), 0.5f);
    };

    /// <summary>A timber tower on its stone foot, with room for archers between parapet and roof.</summary>
    public static void ArrowTower(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 2);
        Carpentry.Masonry(canvas, view, 3.4f, 3.4f, 0.7f, Pigment.Stone);
        var deck = view.Move(0, 0, 0.7f);
        foreach (var (x, y) in new[] { (-1.2f, -1.2f), (1.2f, -1.2f), (-1.2f, 1.2f), (1.2f, 1.2f) })
            Carpentry.Post(canvas, deck.Move(x, y), 3.2f, Timber, 0.26f);
        foreach (var (from, to) in new[] { (-1.2f, 1.2f), (1.2f, -1.2f) })
        {
            canvas.Line(deck.At(from, 1.2f, 0.2f), deck.At(to, 1.2f, 2.8f), Carpentry.Outline, view.Scale * 0.2f);
            canvas.Line(deck.At(from, 1.2f, 0.2f), deck.At(to, 1.2f, 2.8f), Palette.Wood, view.Scale * 0.13f);
        }
        Carpentry.Block(canvas, deck, -1.6f, -1.6f, 3, 3.2f, 3.2f, 0.35f, Timber);
        foreach (var x in new[] { -1.3f, 1.3f }) Carpentry.Post(canvas, deck.Move(x, 1.3f, 3.35f), 1.8f, Timber, 0.2f);
        Carpentry.Roof(canvas, deck, new RoofForm(1.8f, 1.8f, 4.9f, 0.8f) { Gable = 0, Ridge = 0, Lift = 0.2f }, RoofCoat.Green);
        canvas.On(deck.Front(-1.6f, 1.6f, 3.35f), () =>
        {
            for (var x = 0f; x < 3.1f; x += 0.8f)
            {
                canvas.Box(x - 0.05f, -0.95f, 0.82f, 0.95f, Carpentry.Outline);
                canvas.Box(x, -0.9f, 0.72f, 0.85f, Palette.Mix(Palette.Cinnabar, Palette.Wood, 0.25f));
                canvas.Dot(x + 0.36f, -0.48f, 0.2f, Palette.Gold);
            }
        });
    }

    /// <summary>Where a tower can be built: a stone foot, staked out, with timber at hand.</summary>
    public static void TowerSite(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 2.4f);
        Carpentry.Masonry(canvas, view, 4, 4, 0.5f, Pigment.Stone);
        var top = view.Move(0, 0, 0.5f);
        foreach (var (x, y) in new[] { (-1.8f, -1.8f), (1.8f, -1.8f), (-1.8f, 1.8f) }) Stake(canvas, top.Move(x, y));
        Rope(3.6f, true)(canvas, top.Move(0, -1.8f));
        Rope(3.6f, false)(canvas, top.Move(-1.8f, 0));
        Logs(canvas, top.Move(-0.5f, -0.3f).Grow(0.8f));
        Rope(3.6f, true)(canvas, top.Move(0, 1.8f));
        Stake(canvas, top.Move(1.8f, 1.8f));
    }

    // ---- Goods ----

    public static void Crates(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 1.1f);
        Carpentry.Block(canvas, view, -0.9f, -0.9f, 0, 1, 1, 0.95f, Timber);
        Carpentry.Block(canvas, view, 0.15f, -0.5f, 0, 0.95f, 0.95f, 0.85f, Palette.Mix(Timber, Palette.Cinnabar, 0.25f));
        Carpentry.Block(canvas, view, -0.75f, -0.7f, 0.95f, 0.8f, 0.8f, 0.75f, Palette.Mix(Timber, Palette.Paper, 0.3f));
        Sack(canvas, view.At(-0.7f, 0.9f, 0.3f), view.Scale * 0.45f);
    }

    public static void Sacks(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 1.1f);
        foreach (var (x, z) in new[] { (-0.8f, 0.35f), (0f, 0.35f), (0.8f, 0.35f), (-0.4f, 0.95f), (0.4f, 0.95f), (0f, 1.5f) })
            Sack(canvas, view.At(x, 0, z), view.Scale * 0.48f);
    }

    /// <summary>Shoes of silver on a low chest.</summary>
    public static void Ingots(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 1.2f);
        Carpentry.Block(canvas, view, -1.1f, -0.6f, 0, 2.2f, 1.2f, 0.55f, Palette.Mix(Timber, Palette.Cinnabar, 0.35f));
        foreach (var (x, z) in new[] { (-0.72f, 0.75f), (0f, 0.75f), (0.72f, 0.75f), (-0.36f, 1.12f), (0.36f, 1.12f), (0f, 1.49f) })
            Ingot(canvas, view.At(x, 0, z), view.Scale * 0.4f);
    }

    static void Ingot(SKCanvas canvas, SKPoint at, float size)
    {
        var silver = Palette.Mix(Palette.Paper, Pigment.Slate, 0.3f);
        using var outline = new SKPathBuilder();
        outline.MoveTo(at.X - size, at.Y - size * 0.55f);
        outline.QuadTo(at.X, at.Y + size * 0.1f, at.X + size, at.Y - size * 0.55f);
        outline.QuadTo(at.X + size * 0.85f, at.Y + size * 0.42f, at.X + size * 0.5f, at.Y + size * 0.5f);
        outline.LineTo(at.X - size * 0.5f, at.Y + size * 0.5f);
        outline.QuadTo(at.X - size * 0.85f, at.Y + size * 0.42f, at.X - size, at.Y - size * 0.55f);
        outline.Close();
        using var shape = outline.Detach();
        canvas.Wash(shape, at - new SKPoint(0, size * 0.6f), at + new SKPoint(0, size * 0.5f), Palette.Light(silver, 0.6f), silver, Palette.Dark(silver, 0.3f));
        canvas.Line(shape, Carpentry.Outline, size * 0.14f);
        using var belly = new SKPaint { Color = Palette.Light(silver, 0.35f), IsAntialias = true };
        canvas.DrawOval(at.X, at.Y - size * 0.2f, size * 0.46f, size * 0.3f, belly);
    }

    static void Sack(SKCanvas canvas, SKPoint at, float size)
    {
        var cloth = Palette.Mix(Palette.PaperDark, Palette.Gold, 0.2f);
        using var edge = new SKPaint { Color = Carpentry.Outline, IsAntialias = true };
        using var body = new SKPaint { Color = cloth, IsAntialias = true };
        using var light = new SKPaint { Color = Palette.Light(cloth, 0.45f), IsAntialias = true };
        canvas.DrawOval(at.X, at.Y, size * 1.1f, size * 0.86f, edge);
        canvas.DrawOval(at.X, at.Y, size, size * 0.76f, body);
        canvas.DrawOval(at.X - size * 0.25f, at.Y - size * 0.25f, size * 0.5f, size * 0.3f, light);
        canvas.Box(at.X - size * 0.1f, at.Y - size * 0.75f, size * 0.16f, size * 1.5f, Palette.Cinnabar.WithAlpha(150));
    }

    public static void Jars(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 1.1f);
        Jar(canvas, view.At(-0.7f, -0.4f), view.Scale * 1.5f);
        Jar(canvas, view.At(0.6f, -0.5f), view.Scale * 1.4f);
        Jar(canvas, view.At(0, 0.6f), view.Scale * 1.6f);
    }

    static void Jar(SKCanvas canvas, SKPoint foot, float height)
    {
        var glaze = Palette.Mix(Palette.Wood, Palette.Cinnabar, 0.3f);
        using var outline = new SKPathBuilder();
        outline.MoveTo(foot.X - height * 0.22f, foot.Y);
        outline.CubicTo(foot.X - height * 0.52f, foot.Y - height * 0.35f,
            foot.X - height * 0.46f, foot.Y - height * 0.75f, foot.X - height * 0.2f, foot.Y - height * 0.84f);
        outline.LineTo(foot.X + height * 0.2f, foot.Y - height * 0.84f);
        outline.CubicTo(foot.X + height * 0.46f, foot.Y - height * 0.75f, foot.X + height * 0.52f, foot.Y - height * 0.35f, foot.X + height * 0.22f, foot.Y);
        outline.Close();
        using var shape = outline.Detach();
        canvas.Wash(shape, foot - new SKPoint(height * 0.4f, 0), foot + new SKPoint(height * 0.4f, 0),
            Palette.Light(glaze, 0.1f), Palette.Light(glaze, 0.3f), glaze, Palette.Dark(glaze, 0.5f));
        canvas.Line(shape, Carpentry.Outline, height * 0.04f);
        canvas.Box(foot.X - height * 0.24f, foot.Y - height * 0.96f, height * 0.48f, height * 0.16f, Palette.Cinnabar);
        using var label = Brush.Polygon(foot + new SKPoint(0, -height * 0.68f), foot + new SKPoint(height * 0.2f, -height * 0.46f),
            foot + new SKPoint(0, -height * 0.24f), foot + new SKPoint(-height * 0.2f, -height * 0.46f));
        canvas.Fill(label, Palette.Cinnabar);
        canvas.Line(label, Palette.Gold, height * 0.03f);
    }

    public static Piece Stall(SKColor cloth) => (canvas, view) =>
    {
        ShadowSpot(canvas, view, 1.3f);
        foreach (var (x, y) in new[] { (-1f, -0.8f), (1f, -0.8f) }) Carpentry.Post(canvas, view.Move(x, y), 2.3f, Timber, 0.12f);
        Carpentry.Block(canvas, view, -1, -0.5f, 0, 2, 1.1f, 0.8f, Timber);
        SKColor[] goods = [Palette.Rarity[5], Palette.Cinnabar, Palette.Jade, Palette.GoldLight];
        for (var i = 0; i < 12; i++)
        {
            var at = view.At(-0.8f + i % 6 * 0.32f, i / 6 * 0.4f - 0.1f, 0.95f);
            canvas.Dot(at.X, at.Y, view.Scale * 0.17f, Carpentry.Outline);
            canvas.Dot(at.X, at.Y, view.Scale * 0.14f, goods[i / 3 % goods.Length]);
        }
        foreach (var x in new[] { -1f, 1f }) Carpentry.Post(canvas, view.Move(x, 0.9f), 1.8f, Timber, 0.12f);
        for (var i = 0; i < 6; i++)
        {
            var (x0, x1) = (-1.3f + i * 2.6f / 6, -1.3f + (i + 1) * 2.6f / 6);
            using var stripe = Brush.Polygon(view.At(x0, -1, 2.5f), view.At(x1, -1, 2.5f),
                view.At(x1, 1.2f, 1.75f), view.At((x0 + x1) / 2, 1.25f, 1.45f), view.At(x0, 1.2f, 1.75f));
            var colour = i % 2 == 0 ? cloth : Palette.Paper;
            canvas.Wash(stripe, view.At(0, -1, 2.5f), view.At(0, 1.2f, 1.7f), Palette.Dark(colour, 0.14f), Palette.Light(colour, 0.08f));
            canvas.Line(stripe, Carpentry.Outline, view.Scale * 0.04f);
        }
    };

    // ---- Country ----

    public static Piece Grass(int seed) => (canvas, view) =>
    {
        using var outline = new SKPathBuilder();
        for (var i = 0; i < 9; i++)
        {
            var foot = view.At((Chance.At(i, 1, seed) - 0.5f) * 1.3f, (Chance.At(i, 2, seed) - 0.5f) * 0.8f);
            outline.MoveTo(foot);
            outline.QuadTo(foot - new SKPoint(0, view.Scale * 0.25f),
                foot + new SKPoint((Chance.At(i, 3, seed) - 0.5f) * view.Scale * 0.5f, -view.Scale * 0.45f));
        }
        using var blades = outline.Detach();
        canvas.Line(blades, Palette.Mix(Palette.Mix(Palette.Jade, Palette.Wood, 0.5f), Palette.Ink, 0.2f), view.Scale * 0.07f);
        canvas.Translate(-view.Scale * 0.04f, 0);
        canvas.Line(blades, Palette.Mix(Palette.Jade, Palette.Gold, 0.55f), view.Scale * 0.04f);
        canvas.Translate(view.Scale * 0.04f, 0);
    };

    public static void Rocks(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 0.9f);
        Rock(canvas, view.At(-0.3f, -0.3f), view.Scale * 1.5f, 3);
        Rock(canvas, view.At(0.6f, 0.2f), view.Scale * 0.8f, 5);
    }

    public static void Rock(SKCanvas canvas, SKPoint foot, float size, int seed)
    {
        Span<SKPoint> rim = stackalloc SKPoint[7];
        for (var i = 0; i < rim.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI + i * MathF.PI / (rim.Length - 1));
            rim[i] = foot + new SKPoint(cos * size * 0.5f, sin * size * (0.45f + 0.4f * Chance.At(i, 2, seed)));
        }
        using var shape = Brush.Polygon(rim);
        canvas.Wash(shape, foot - new SKPoint(size * 0.5f, size * 0.5f), foot + new SKPoint(size * 0.5f, 0),
            Palette.Light(Pigment.Stone, 0.3f), Pigment.Stone, Palette.InkSoft);
        canvas.Line(shape, Carpentry.Outline, size * 0.05f);
        canvas.Line(rim[3], foot + new SKPoint(size * 0.05f, -size * 0.15f), Palette.InkSoft.WithAlpha(160), size * 0.05f);
    }

    public static void Stones(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 1);
        foreach (var (x, z) in new[] { (-0.7f, 0.3f), (0f, 0.3f), (0.7f, 0.3f), (-0.35f, 0.8f), (0.35f, 0.8f), (0f, 1.3f) })
        {
            var at = view.At(x, 0, z);
            canvas.Dot(at.X, at.Y, view.Scale * 0.42f, Carpentry.Outline);
            canvas.Dot(at.X, at.Y, view.Scale * 0.36f, Palette.Dark(Pigment.Stone, 0.15f));
            canvas.Dot(at.X - view.Scale * 0.1f, at.Y - view.Scale * 0.12f, view.Scale * 0.16f, Palette.Light(Pigment.Stone, 0.35f));
        }
    }

    public static void Bricks(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 1.1f);
        for (var z = 0; z < 3; z++)
            for (var x = 0; x < 3 - z; x++)
                Carpentry.Block(canvas, view, -1.1f + x * 0.75f + z * 0.35f, -0.4f, z * 0.38f,
                    0.7f, 0.8f, 0.36f, Palette.Mix(Palette.Cinnabar, Pigment.Stone, 0.55f));
    }

    public static Piece Hay(float size) => (canvas, view) =>
    {
        ShadowSpot(canvas, view, size);
        Carpentry.Cone(canvas, view, size, 0.25f, size * 1.6f,
            new RoofCoat(Palette.Mix(Palette.Gold, Pigment.Thatch, 0.3f), Pigment.Thatch, Pigment.Thatch, true));
    };

    public static Piece Field(float width, float depth, SKColor crop) => (canvas, view) =>
    {
        Carpentry.Block(canvas, view, -width / 2, -depth / 2, 0, width, depth, 0.12f,
            Palette.Mix(Palette.Wood, Pigment.Earth, 0.4f), Palette.Mix(Palette.Wood, Pigment.Earth, 0.3f));
        using var outline = new SKPathBuilder();
        var rows = (int)(depth / 0.5f);
        for (var row = 0; row < rows; row++)
            for (var i = 0; i < width / 0.34f - 1; i++)
            {
                var foot = view.At(-width / 2 + 0.3f + i * 0.34f, -depth / 2 + depth * (row + 0.7f) / rows, 0.1f);
                outline.AddOval(SKRect.Create(foot.X - view.Scale * 0.19f, foot.Y - view.Scale * 0.42f, view.Scale * 0.38f, view.Scale * 0.44f));
            }
        using var plants = outline.Detach();
        canvas.Fill(plants, Palette.Mix(crop, Palette.Ink, 0.42f));
        canvas.Save();
        canvas.Translate(-view.Scale * 0.04f, -view.Scale * 0.1f);
        canvas.Fill(plants, crop);
        canvas.Translate(-view.Scale * 0.03f, -view.Scale * 0.07f);
        using var shine = Brush.Nib(Palette.Light(crop, 0.35f).WithAlpha(130), view.Scale * 0.04f);
        canvas.DrawPath(plants, shine);
        canvas.Restore();
    };

    public static void Scarecrow(SKCanvas canvas, Oblique view)
    {
        Carpentry.Post(canvas, view, 2.2f, Timber, 0.12f);
        canvas.On(view.Front(0, 0, 1.9f), () =>
        {
            using var robe = Brush.Polygon(
                new(-1, 0.05f), new(1, 0.05f), new(0.95f, 0.45f), new(0.36f, 0.45f), new(0.5f, 1.3f), new(-0.5f, 1.3f), new(-0.36f, 0.45f), new(-0.95f, 0.45f));
            canvas.Line(robe, Carpentry.Outline, 0.12f);
            canvas.Fill(robe, Palette.Mix(Palette.Cinnabar, Palette.Wood, 0.25f));
        });
        Carpentry.Cone(canvas, view, 0.7f, 2.05f, 0.6f, RoofCoat.Thatch);
    }

    public static void WaterWheel(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 1.2f);
        Carpentry.Post(canvas, view.Move(0, -0.4f), 1.9f, Timber, 0.2f);
        canvas.On(view.Front(0, 0, 1.7f), () =>
        {
            using var ring = Brush.Nib(Carpentry.Outline, 0.34f);
            canvas.DrawCircle(0, 0, 1.55f, ring);
            (ring.Color, ring.StrokeWidth) = (Timber, 0.22f);
            canvas.DrawCircle(0, 0, 1.55f, ring);
            for (var i = 0; i < 10; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10);
                canvas.Line(new(0, 0), new(cos * 1.85f, sin * 1.85f), Palette.Wood, 0.12f);
                canvas.Line(new(cos * 1.8f - sin * 0.3f, sin * 1.8f + cos * 0.3f), new(cos * 1.8f + sin * 0.3f, sin * 1.8f - cos * 0.3f), Timber, 0.16f);
            }
            canvas.Dot(0, 0, 0.26f, Palette.Gold);
        });
        Carpentry.Post(canvas, view.Move(0, 0.4f), 1.9f, Timber, 0.2f);
    }

    /// <summary>A standing horse, cut like a leather puppet.</summary>
    public static Piece Horse(SKColor coat) => (canvas, view) =>
    {
        ShadowSpot(canvas, view, 1.2f);
        canvas.On(view.Front(-1.5f, 0), () =>
        {
            canvas.Scale(3);
            using var far = HorseLegs(0.06f);
            canvas.Fill(far, Palette.Mix(coat, Palette.Ink, 0.5f));
            using var near = HorseLegs(0);
            using var body = HorseBody();
            canvas.Line(near, Carpentry.Outline, 0.035f);
            canvas.Line(body, Carpentry.Outline, 0.035f);
            canvas.Fill(near, Palette.Dark(coat, 0.12f));
            canvas.Wash(body, new(0, -0.95f), new(0, -0.3f), Palette.Light(coat, 0.25f), Palette.Dark(coat, 0.12f));
            Ink.Stroke(canvas, [new(0.06f, -0.62f), new(-0.03f, -0.5f), new(-0.02f, -0.22f)], 0.09f, Palette.Ink);
            Ink.Stroke(canvas, [new(0.82f, -0.98f), new(0.7f, -0.85f), new(0.58f, -0.66f)], 0.1f, Palette.Ink);
            canvas.Box(0.34f, -0.69f, 0.18f, 0.2f, Palette.Cinnabar);
            canvas.Box(0.34f, -0.51f, 0.18f, 0.03f, Palette.Gold);
        });
    };

    static SKPath HorseBody() => PlaceBrush.Smooth(
    [
        new(0.98f, -0.78f), new(0.87f, -0.95f), new(0.83f, -1.05f), new(0.78f, -0.95f), new(0.66f, -0.78f), new(0.54f, -0.66f),
        new(0.35f, -0.63f), new(0.16f, -0.68f), new(0.05f, -0.6f), new(0.05f, -0.44f), new(0.18f, -0.34f), new(0.38f, -0.34f),
        new(0.56f, -0.33f), new(0.7f, -0.42f), new(0.76f, -0.6f), new(0.82f, -0.74f), new(0.93f, -0.7f),
    ], true);

    static SKPath HorseLegs(float shift)
    {
        using var outline = new SKPathBuilder();
        foreach (var x in new[] { 0.06f + shift * 1.6f, 0.56f + shift })
        {
            outline.MoveTo(x, -0.45f);
            outline.LineTo(x + 0.14f, -0.42f);
            outline.LineTo(x + 0.08f, -0.2f);
            outline.LineTo(x + 0.09f, 0);
            outline.LineTo(x + 0.01f, 0);
            outline.LineTo(x + 0.02f, -0.2f);
            outline.Close();
        }
        return outline.Detach();
    }

    // ---- Stone and fire ----

    public static Piece Furnace(float height) => (canvas, view) =>
    {
        ShadowSpot(canvas, view, 1.8f);
        Carpentry.Block(canvas, view, -1.3f, -1.3f, 0, 2.6f, 2.6f, 1.9f, Palette.Mix(Pigment.Stone, Palette.Cinnabar, 0.25f));
        Carpentry.Block(canvas, view, -0.6f, -0.8f, 1.9f, 1.2f, 1.2f, height - 1.9f, Palette.Mix(Pigment.Stone, Palette.Wood, 0.35f));
        Smoke(canvas, view.At(0, 0, height + 0.2f), view.Scale * 0.9f, Palette.InkSoft.WithAlpha(120));
        canvas.On(view.Front(0, 1.3f), () =>
        {
            Carpentry.Arch(canvas, 1.1f, 1.2f, false, Pigment.Stone);
            PlaceBrush.Glow(canvas, new(0, -0.4f), 0.75f, Palette.Rarity[5]);
            PlaceBrush.Glow(canvas, new(0, -0.3f), 0.42f, Palette.GoldLight);
        });
        PlaceBrush.Glow(canvas, view.At(0, 1.6f, 0.4f), view.Scale * 2.4f, Palette.Rarity[5].WithAlpha(120), SKBlendMode.Plus);
    };

    public static void Anvil(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 0.9f);
        Carpentry.Cylinder(canvas, view, 0.55f, 0.7f, Palette.Wood);
        Carpentry.Block(canvas, view, -0.8f, -0.3f, 0.7f, 1.6f, 0.6f, 0.45f, Iron);
        canvas.Line(view.At(-0.5f, 0, 1.2f), view.At(0.9f, 0, 1.2f), Palette.Rarity[5], view.Scale * 0.16f);
        PlaceBrush.Glow(canvas, view.At(0.4f, 0, 1.25f), view.Scale * 0.9f, Palette.Rarity[5].WithAlpha(170), SKBlendMode.Plus);
    }

    public static void Coal(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 0.9f);
        for (var i = 0; i < 9; i++) Rock(canvas, view.At(-0.8f + i % 5 * 0.4f, i / 5 * 0.4f, (i % 3) * 0.15f), view.Scale * 0.75f, i);
    }

    public static Piece Granary(float radius, float height, RoofCoat coat) => (canvas, view) =>
    {
        ShadowSpot(canvas, view, radius * 1.25f);
        Carpentry.Cylinder(canvas, view, radius * 1.1f, 0.3f, Pigment.Stone);
        Carpentry.Cylinder(canvas, view.Move(0, 0, 0.3f), radius, height, Pigment.Plaster);
        foreach (var z in new[] { 0.9f, 1.9f })
        {
            using var band = Brush.Nib(Palette.Mix(Palette.Wood, Palette.Cinnabar, 0.3f), view.Scale * 0.14f);
            var at = view.At(0, 0, z);
            var (rx, ry) = (radius * view.Scale, radius * view.Scale * MathF.Sin(view.Pitch));
            canvas.DrawArc(new SKRect(at.X - rx, at.Y - ry, at.X + rx, at.Y + ry), 0, 180, false, band);
        }
        var door = view.At(0, radius, 1.1f);
        canvas.Box(door.X - view.Scale * 0.36f, door.Y - view.Scale * 0.4f, view.Scale * 0.72f, view.Scale * 0.95f, Palette.LacquerDeep);
        Ink.Write(canvas, "米", door + new SKPoint(0, view.Scale * 0.05f), view.Scale * 0.66f, Palette.Gold);
        Carpentry.Cone(canvas, view.Move(0, 0, 0.3f), radius + 0.55f, height + 0.15f, radius * 1.1f, coat);
    };

    public static Piece Stele(float height) => (canvas, view) =>
    {
        ShadowSpot(canvas, view, 0.85f);
        Carpentry.Block(canvas, view, -0.8f, -0.45f, 0, 1.6f, 0.95f, 0.45f, Palette.Dark(Pigment.Stone, 0.1f));
        canvas.On(view.Front(0.16f, 0, 0.45f), () => SteleFace(canvas, height, Palette.InkSoft));
        canvas.On(view.Front(0, 0.25f, 0.45f), () =>
        {
            SteleFace(canvas, height, Palette.Light(Pigment.Stone, 0.15f));
            for (var i = 0; i < 3; i++) canvas.Box(-0.36f + i * 0.28f, -height * 0.72f, 0.09f, height * 0.56f, Palette.Ink.WithAlpha(170));
            canvas.Dot(0, -height * 0.86f, 0.14f, Palette.Cinnabar);
        });
    };

    static void SteleFace(SKCanvas canvas, float height, SKColor stone)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(-0.58f, 0);
        outline.LineTo(-0.58f, -height * 0.82f);
        outline.CubicTo(-0.55f, -height * 1.08f, 0.55f, -height * 1.08f, 0.58f, -height * 0.82f);
        outline.LineTo(0.58f, 0);
        outline.Close();
        using var shape = outline.Detach();
        canvas.Wash(shape, new(0, -height), new(0, 0), Palette.Light(stone, 0.15f), Palette.Dark(stone, 0.1f));
        canvas.Line(shape, Carpentry.Outline, 0.06f);
    }

    public static void Burner(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 0.8f);
        foreach (var x in new[] { -0.45f, 0.45f }) Carpentry.Post(canvas, view.Move(x, 0), 0.6f, Bronze, 0.2f);
        Carpentry.Cylinder(canvas, view.Move(0, 0, 0.5f), 0.75f, 0.75f, Bronze, Palette.Ink);
        foreach (var x in new[] { -0.7f, 0.7f }) Carpentry.Post(canvas, view.Move(x, 0, 1.2f), 0.5f, Palette.Gold, 0.14f);
        Smoke(canvas, view.At(0, 0, 1.6f), view.Scale * 0.6f, Palette.Paper.WithAlpha(170));
    }

    public static Piece Drum(float radius) => (canvas, view) =>
    {
        Carpentry.Post(canvas, view.Move(-radius * 0.8f, 0), radius * 1.4f, Palette.Lacquer, 0.16f);
        Carpentry.Post(canvas, view.Move(radius * 0.8f, 0), radius * 1.4f, Palette.Lacquer, 0.16f);
        canvas.On(view.Front(0.2f, -0.35f, radius * 1.4f), () => canvas.Dot(0, 0, radius, Palette.Dark(Palette.Cinnabar, 0.4f)));
        canvas.On(view.Front(0, 0.3f, radius * 1.4f), () =>
        {
            canvas.Dot(0, 0, radius * 1.06f, Carpentry.Outline);
            canvas.Dot(0, 0, radius, Palette.Cinnabar);
            for (var i = 0; i < 12; i++)
                canvas.Dot(MathF.Cos(i * MathF.Tau / 12) * radius * 0.9f, MathF.Sin(i * MathF.Tau / 12) * radius * 0.9f, radius * 0.06f, Palette.GoldLight);
            canvas.Dot(0, 0, radius * 0.78f, Palette.Paper);
            canvas.Dot(0, 0, radius * 0.3f, Palette.Cinnabar);
        });
    };

    // ---- Walls, gates, tents, water ----

    public static Piece Wall(float length, bool alongX) => (canvas, view) =>
    {
        var (width, depth) = alongX ? (length, 0.4f) : (0.4f, length);
        Carpentry.Block(canvas, view, -width / 2, -depth / 2, 0, width, depth, 1.2f, Pigment.Plaster);
        Carpentry.Block(canvas, view, -width / 2 - 0.12f, -depth / 2 - 0.12f, 1.2f, width + 0.24f, depth + 0.24f, 0.2f, Pigment.Slate);
    };

    public static Piece Archway(int level, string text) => (canvas, view) =>
    {
        ShadowSpot(canvas, view, 1.2f);
        foreach (var x in new[] { -1.5f, 1.5f }) Carpentry.Post(canvas, view.Move(x, 0), 2.9f, Palette.Cinnabar, 0.3f);
        canvas.On(view.Front(-1.7f, 0.1f, 2.9f), () =>
        {
            canvas.Box(0, 0, 3.4f, 0.3f, Pigment.Azurite);
            canvas.Box(0, 0.28f, 3.4f, 0.07f, Palette.Gold);
            canvas.Box(1.02f, 0.2f, 1.36f, 1.2f, Palette.Gold);
            canvas.Box(1.11f, 0.29f, 1.18f, 1.02f, Palette.Lacquer);
            Ink.Write(canvas, text, new SKPoint(1.7f, 0.8f), 0.94f, Palette.GoldLight);
        });
        var coat = level > 2 ? RoofCoat.Gold : level > 1 ? RoofCoat.Green : RoofCoat.Grey;
        Carpentry.Roof(canvas, view, new RoofForm(2.1f, 0.8f, 3.1f, 0.8f) { Gable = 0.4f, Ridge = 1.5f, Lift = 0.4f }, coat);
    };

    public static void MoonWall(SKCanvas canvas, Oblique view)
    {
        Wall(5, true)(canvas, view);
        Carpentry.Block(canvas, view, -1.5f, -0.25f, 0, 3, 0.5f, 2.7f, Pigment.Plaster);
        Carpentry.Roof(canvas, view, new RoofForm(1.9f, 0.6f, 2.7f, 0.5f) { Gable = 1, Ridge = 1.9f }, RoofCoat.Grey);
        canvas.On(view.Front(0, 0.26f, 1.25f), () =>
        {
            canvas.Dot(0, 0, 1.08f, Palette.InkSoft);
            canvas.Dot(0, 0, 0.95f, Palette.Mix(Palette.Jade, Palette.Ink, 0.35f));
            canvas.Dot(-0.2f, 0.25f, 0.5f, Palette.Mix(Palette.Jade, Palette.Gold, 0.3f));
        });
    }

    /// <summary>An open scroll of bamboo slips on a stand.</summary>
    public static void Scroll(SKCanvas canvas, Oblique view)
    {
        ShadowSpot(canvas, view, 1.4f);
        foreach (var x in new[] { -1.2f, 1.2f }) Carpentry.Post(canvas, view.Move(x, 0), 1.2f, Palette.Lacquer, 0.16f);
        canvas.On(view.Front(-1.5f, 0, 2.4f), () =>
        {
            canvas.Box(-0.1f, -0.1f, 3.2f, 1.8f, Carpentry.Outline);
            for (var i = 0; i < 10; i++) canvas.Box(i * 0.3f, 0, 0.27f, 1.6f, i % 2 == 0 ? Palette.Paper : Palette.Mix(Palette.Paper, Palette.Gold, 0.25f));
            for (var i = 0; i < 8; i++) canvas.Box(0.4f + i * 0.3f, 0.25f, 0.07f, 0.5f + 0.6f * Chance.At(i, 1, 4), Palette.Ink);
            foreach (var x in new[] { -0.2f, 2.95f }) canvas.Box(x, -0.2f, 0.26f, 2, Palette.Cinnabar);
        });
    }

    public static Piece QueTower(float height) => (canvas, view) =>
    {
        ShadowSpot(canvas, view, 1.2f);
        Carpentry.Masonry(canvas, view, 1.8f, 1.8f, height + 0.8f, Pigment.Stone);
        Carpentry.Hall(canvas, view.Move(0, 0, height + 0.8f),
            new Hall(1.9f, 1.9f, 1.1f, RoofCoat.Green) { Bays = 1, Gable = 0, Overhang = 0.5f, Rise = 1.1f });
    };

    public static Piece Watchtower(SKColor camp) => (canvas, view) =>
    {
        ShadowSpot(canvas, view, 1);
        foreach (var (x, y) in new[] { (-0.8f, -0.8f), (0.8f, -0.8f), (-0.8f, 0.8f), (0.8f, 0.8f) })
            Carpentry.Post(canvas, view.Move(x, y), 3.6f, Timber, 0.2f);
        canvas.Line(view.At(-0.8f, 0.8f, 0.4f), view.At(0.8f, 0.8f, 2.8f), Palette.Wood, view.Scale * 0.12f);
        canvas.Line(view.At(0.8f, 0.8f, 0.4f), view.At(-0.8f, 0.8f, 2.8f), Palette.Wood, view.Scale * 0.12f);
        Carpentry.Block(canvas, view, -1.1f, -1.1f, 3.4f, 2.2f, 2.2f, 0.7f, Timber);
        foreach (var x in new[] { -0.9f, 0.9f }) Carpentry.Post(canvas, view.Move(x, 0.9f, 4.1f), 0.9f, Timber, 0.14f);
        Carpentry.Roof(canvas, view, new RoofForm(1.5f, 1.5f, 5, 1.1f) { Gable = 0, Ridge = 0, Lift = 0.3f },
            new RoofCoat(camp, Palette.Gold, Palette.Lacquer));
    };

    public static Piece CommandTent(float size, SKColor camp) => (canvas, view) =>
    {
        ShadowSpot(canvas, view, size * 1.2f);
        var cloth = Palette.Mix(Palette.Paper, Palette.Gold, 0.18f);
        Carpentry.Cylinder(canvas, view, size, size * 0.62f, cloth);
        canvas.On(view.Front(0, size * 0.98f), () => Carpentry.Arch(canvas, size * 0.6f, size * 0.55f, false, Palette.Gold));
        Carpentry.Cone(canvas, view, size * 1.14f, size * 0.62f, size * 0.9f, new RoofCoat(camp, Palette.GoldLight, Palette.Gold));
        Pennant(Palette.Cinnabar)(canvas, view.Move(0, 0, size * 1.5f).Grow(0.6f));
    };

    public static Piece Basin(float width, float depth) => (canvas, view) =>
    {
        Carpentry.Block(canvas, view, -width / 2, -depth / 2, 0, width, depth, 0.14f, Pigment.Stone);
        using var water = Brush.Polygon(view.At(-width / 2 + 0.3f, -depth / 2 + 0.3f, 0.14f), view.At(width / 2 - 0.3f, -depth / 2 + 0.3f, 0.14f),
            view.At(width / 2 - 0.3f, depth / 2 - 0.3f, 0.14f), view.At(-width / 2 + 0.3f, depth / 2 - 0.3f, 0.14f));
        canvas.Wash(water, view.At(0, -depth / 2), view.At(0, depth / 2),
            Palette.Mix(Pigment.Azurite, Palette.Ink, 0.35f), Pigment.Azurite, Palette.Mix(Pigment.Azurite, Palette.Jade, 0.5f));
        canvas.Line(water, Carpentry.Outline, view.Scale * 0.05f);
        for (var i = 0; i < 7; i++)
        {
            var at = view.At((Chance.At(i, 1, 9) - 0.5f) * (width - 2), (Chance.At(i, 2, 9) - 0.5f) * (depth - 1), 0.14f);
            canvas.Line(at, at + new SKPoint(view.Scale * 0.8f, 0), Palette.Paper.WithAlpha(120), view.Scale * 0.05f);
        }
    };

    /// <summary>A river boat with ribbed sails.</summary>
    public static Piece Junk(int level) => (canvas, view) => canvas.On(view.Front(0, 0, 0.1f), () =>
    {
        using var hull = PlaceBrush.Smooth(
        [
            new(-2.7f, -1.2f), new(-2.2f, -0.1f), new(-1, 0.28f), new(1.2f, 0.28f), new(2.2f, -0.1f),
            new(2.9f, -1), new(1.6f, -0.6f), new(0, -0.5f), new(-1.6f, -0.6f),
        ], true);
        canvas.Wash(hull, new(0, -1), new(0, 0.3f), Timber, Palette.Dark(Palette.Wood, 0.3f));
        canvas.Line(hull, Carpentry.Outline, 0.08f);
        canvas.Box(-1.7f, -1.2f, 1.1f, 0.65f, Palette.Cinnabar);
        Sail(canvas, 0.1f, 4.2f, 1.9f);
        if (level > 1) Sail(canvas, 1.9f, 3, 1.2f);
        if (level > 2) Sail(canvas, -1.5f, 3.1f, 1.1f);
    });

    static void Sail(SKCanvas canvas, float x, float height, float width)
    {
        canvas.Line(new(x, -0.5f), new(x, -height), Palette.Wood, 0.14f);
        using var cloth = Brush.Polygon(new(x - width * 0.4f, -0.9f), new(x - width * 0.5f, -height * 0.86f),
            new(x + width * 0.35f, -height * 0.99f), new(x + width * 0.72f, -height * 0.6f), new(x + width * 0.66f, -1));
        canvas.Wash(cloth, new(x - width / 2, 0), new(x + width / 2, 0),
            Palette.Light(Palette.Rarity[5], 0.25f), Palette.Mix(Palette.Rarity[5], Palette.Cinnabar, 0.4f));
        canvas.Line(cloth, Carpentry.Outline, 0.07f);
        for (var i = 1; i < 5; i++)
        {
            var y = -0.9f - (height * 0.9f - 0.9f) * i / 5;
            canvas.Line(new(x - width * 0.46f, y), new(x + width * 0.66f, y - 0.12f), Palette.Lacquer, 0.07f);
        }
    }
}
