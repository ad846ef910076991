using System.Globalization;
using System.Numerics;

namespace Engine;

sealed partial class LayoutMaker
{
    /// <summary>Gives a new node the components of its tag; false when there is no such tag.</summary>
    bool Equip(Element e, LayoutBox box, LayoutBox parent)
    {
        var node = box.Node;
        switch (e.Tag)
        {
            case "Node" or "GameObject" or "Row" or "Column" or "Tiles" or "Stack":
                box.Group = true;
                return true;
            case "Widget":
                box.Group = true;
                node.AddComponent<Widget>();
                return true;
            case "Sprite":
                AddImage(e, box, new Sprite { SpriteName = Sample(e, "sprite") ?? "" });
                return true;
            case "Texture": AddImage(e, box, new Picture { Source = Sample(e, "src") ?? "" }); return true;
            case "Label": AddLabel(e, box, parent); return true;
            case "Button": AddButton(e, box); return true;
            case "Checkbox": AddCheckbox(e, box); return true;
            case "Input": AddInput(e, box); return true;
            case "ProgressBar" or "Slider" or "ScrollBar": AddSlider(e, box); return true;
            case "ScrollPanel": AddScrollPanel(e, box); return true;
            case "Grid" or "Table" or "MultiWarp":
                box.Group = true;
                AddList(e, box, node, e.Tag);
                return true;
            case "Anchor":
                box.Group = true;
                var anchor = node.AddComponent<Anchor>();
                anchor.Side = e.Choice("side", Side.Center);
                anchor.Offset = e.Pair("offset");
                if (e.Flag("notch")) anchor.Notch = EM_AdapterNotch.Notch;
                return true;
            case "Effect":
                box.Group = true;
                node.AddComponent<UiEffect>().Effect = e.Take("effect") ?? "";
                return true;
            case "Drop":
                box.Group = true;
                node.AddComponent<Widget>().Touchable = true;
                node.AddComponent<DropArea>();
                return true;
            default: return false;
        }
    }

    // ---- pictures ---------------------------------------------------------------------------------------------

    static void AddImage(Element e, LayoutBox box, Image image)
    {
        box.Node.AddComponent(image);
        var sliced = image is Sprite { Part.Sliced: true }; // a picture of its own isn't opened before it is seen
        image.Mode = e.Choice("mode", sliced ? SpriteMode.Sliced : SpriteMode.Simple);
        image.Fill = e.Choice("fill", FillDirection.Horizontal);
        if (e.Attributes.ContainsKey("amount")) (image.Mode, image.Amount) = (SpriteMode.Filled, e.Number("amount"));
        image.Inverted = e.Flag("inverted");
        image.Grey = e.Flag("grey");
        image.Hollow = e.Flag("hollow");
        image.Additive = e.Flag("additive");
        if (e.Take("mirror") is { } mirror) (image.MirrorX, image.MirrorY) = (mirror.Contains('x'), mirror.Contains('y'));
        if (Gradient(e) is var (top, bottom)) image.SetGradient(top, bottom);
        if (image is Picture) box.Group = true; // how large it is painted says nothing
        else box.Natural = _ => image.Part?.Size ?? new(100);
        box.Frames = sliced;
    }

    static (Color, Color)? Gradient(Element e)
    {
        if (e.Take("gradient") is not { } text) return null;
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return (e.Paint("gradient", parts.FirstOrDefault() ?? "", Color.White), e.Paint("gradient", parts.LastOrDefault() ?? "", Color.White));
    }

    /// <summary>An attribute, or what stands in for it in a picture of the layout.</summary>
    string? Sample(Element e, string attribute)
    {
        var own = attribute == "text" ? Text(e, attribute) : e.Take(attribute);
        return book.Samples ? (attribute == "text" ? Text(e, "sample") : e.Take("sample")) ?? own : own;
    }

    /// <summary>A text as it stands there or, as "#502", one of the game's by its id.</summary>
    static string? Text(Element e, string attribute)
    {
        if (e.Take(attribute) is not { } own) return null;
        if (!own.StartsWith('#') || !int.TryParse(own.AsSpan(1), NumberStyles.None, CultureInfo.InvariantCulture, out var id)) return own;
        if (LayoutBook.Texts(id) is { } text) return text;
        e.Report($"there is no text {id}");
        return "";
    }

    // ---- texts ------------------------------------------------------------------------------------------------

    void AddLabel(Element e, LayoutBox box, LayoutBox parent)
    {
        if (e.Take("under") is { } under) AddImage(e.Blank(), box, new Sprite { SpriteName = under });
        var label = box.Node.AddComponent<Label>();
        label.Text = (Sample(e, "text") ?? "").Replace("\\n", "\n");
        label.FontSize = (int)e.Number("font", 20);
        switch (e.Take("face"))
        {
            case null or "text": break;
            case "bold": label.Bold = true; break;
            case "title": (label.Font, label.Bold) = (Fonts.Title, true); break;
            case var face: label.Font = face; break;
        }
        if (e.Take("outline") is { } outline)
        {
            var parts = outline.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            label.Outline = e.Numbers("outline", parts[0], 1)[0];
            if (parts.Length > 1) label.OutlineColor = e.Paint("outline", parts[1]);
        }
        if (e.Take("shadow") is { } shadow)
        {
            var parts = shadow.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var n = e.Numbers("shadow", string.Join(' ', parts.Take(2)), 2);
            label.Shadow = new(n[0], n[1]);
            if (parts.Length > 2) label.ShadowColor = e.Paint("shadow", parts[2]);
        }
        if (Gradient(e) is var (top, bottom)) label.SetGradient(top, bottom);
        label.Spacing = e.Pair("spacing");
        label.MaxLines = (int)e.Number("lines");
        label.Alignment = e.Choice("align", Alignment.Automatic);
        var fit = e.Take("fit");
        label.Overflow = fit switch
        {
            null => TextOverflow.Shrink,
            "shrink" => TextOverflow.Shrink,
            "cut" => TextOverflow.Cut,
            "grow" => TextOverflow.Grow,
            "wrap" => TextOverflow.GrowHeight,
            var odd => Odd(odd),
        };
        box.Natural = width => label.Measure(label.Overflow == TextOverflow.GrowHeight ? width : 0);
        _labels.Add((label, box, parent, fit != null));

        TextOverflow Odd(string text)
        {
            e.Report($"fit=\"{text}\" is none of shrink, cut, grow, wrap");
            return TextOverflow.Shrink;
        }
    }

    /// <summary>Words, a picture or a price near a widget or on it are touched like the widget itself.</summary>
    void Join(Element e, Widget part)
    {
        if (e.Take("for") is not { } name) return;
        _done.Add(() =>
        {
            var near = part.Node.Parent;
            var whole = name == "button" && near?.GetComponent<Button>() != null ? near : null;
            for (; whole == null && near != null; near = near == _root ? null : near.Parent)
                whole = near.FindDeep($"(Checkbox){name}") ?? near.FindDeep($"(Button){name}");
            if (whole?.GetComponent<Widget>() is { } widget) widget.TakeTouches(part);
            else e.Report($"there is nothing to touch named \"{name}\" near it");
        });
    }

    readonly List<(Label Label, LayoutBox Box, LayoutBox Parent, bool Fit)> _labels = [];

    /// <summary>A label that was given no width grows with its text, away from the side it stands at.</summary>
    void SettleLabels()
    {
        foreach (var (label, box, parent, fit) in _labels)
        {
            label.KeepLegible();
            if (box.Width.IsNatural && box.Grow == 0 && !fit) label.Overflow = TextOverflow.Grow;
            // Lines that have only so much height shrink into it, as all texts do.
            if (label.Overflow == TextOverflow.GrowHeight && !box.Height.IsNatural) label.Overflow = TextOverflow.Shrink;
            if (box.Pivot != null) continue;
            var across = label.Alignment != Alignment.Automatic ? (Align)(int)label.Alignment
                : box.SideX != Align.None ? box.SideX
                : parent.Flow == Flow.Column ? parent.Cross == Align.None ? Align.Start : parent.Cross
                : parent.Flow == Flow.Row || box.X != null ? Align.Start : Align.Center;
            var down = label.Overflow == TextOverflow.GrowHeight ? 0 : 1;
            box.Pivot = (Pivot)(down * 3 + (int)across - 1);
        }
    }

    /// <summary>A label that a tag brings along, with what the tag says about it behind a prefix such as "text-".</summary>
    static Element? Caption(Element e, string prefix, string node, string? text)
    {
        var label = e.Blank("Label");
        foreach (var (name, value) in e.Attributes.ToArray())
            if (name.StartsWith(prefix))
            {
                label.Attributes[name[prefix.Length..]] = value;
                e.Attributes.Remove(name);
            }
        if (text == null) return null;
        label.Attributes["node"] = node;
        label.Attributes["text"] = text;
        label.Attributes.TryAdd("width", "88%");
        label.Attributes.TryAdd("align", "center");
        Raise(label, e);
        return label;
    }

    // ---- buttons ----------------------------------------------------------------------------------------------

    void AddButton(Element e, LayoutBox box)
    {
        AddFace(e, box);
        var button = box.Node.AddComponent<Button>();
        button.Give = e.Number("give", box.Node.GetComponent<Sprite>() != null ? 0.05f : 0);
        button.PressedSprite = e.Take("press") ?? "";
        button.HoverSprite = e.Take("hover") ?? "";
        button.DisabledSprite = e.Take("disabled") ?? "";
        AddIcon(e);
        if (Caption(e, "text-", "Label", Sample(e, "text")) is { } label) e.Children.Add(label);
    }

    static bool AddIcon(Element e, params ReadOnlySpan<(string, string)> defaults)
    {
        if (e.Take("icon") is not { } icon) return false;
        var picture = e.Blank("Sprite");
        picture.Attributes["sprite"] = icon;
        foreach (var (name, value) in defaults) picture.Attributes[name] = value;
        foreach (var name in (string[])["size", "at", "x", "y"]) if (e.Take("icon-" + name) is { } value) picture.Attributes[name] = value;
        Raise(picture, e);
        e.Children.Insert(0, picture);
        return true;
    }

    /// <summary>What a tag brings along lies on it.</summary>
    static void Raise(Element part, Element on)
    {
        if (on.Attributes.TryGetValue("depth", out var depth)) part.Attributes.TryAdd("depth", depth);
    }

    /// <summary>The sprite of what can be touched, or an unseen rectangle.</summary>
    void AddFace(Element e, LayoutBox box)
    {
        if (e.Take("sprite") is { } sprite) AddImage(e, box, new Sprite { SpriteName = sprite });
        else
        {
            box.Group = true;
            box.Node.AddComponent<Widget>();
        }
        box.Node.GetComponent<Widget>()!.Touchable = true;
    }

    void AddCheckbox(Element e, LayoutBox box)
    {
        var text = Sample(e, "text");
        var off = e.Take("off");
        AddFace(e, box);
        if (off != null) box.Natural = _ => Sprite.Book.Find(off).Size;
        var button = box.Node.AddComponent<Button>();
        var picked = e.Flag("checked") && book.Samples;
        var mark = e.Blank("Sprite");
        mark.Attributes["node"] = "checkmark";
        mark.Attributes["sprite"] = e.Take("mark") ?? "";
        mark.Attributes["size"] = e.Take("mark-size") ?? "100%";
        if (!picked) mark.Attributes["hidden"] = "true";
        // Those for the checked look take over what the others say.
        var on = e.Blank();
        foreach (var (name, value) in e.Attributes) if (name.StartsWith("text-")) on.Attributes["on-" + name[5..]] = value;
        foreach (var (name, value) in e.Attributes.ToArray()) if (name.StartsWith("on-") && e.Attributes.Remove(name)) on.Attributes[name] = value;
        var plain = Caption(e, "text-", "uncheck", text ?? (off == null ? null : ""));
        var chosen = Caption(on, "on-", "selected", text);
        e.Children.Insert(0, mark);
        if (chosen != null) e.Children.Insert(1, chosen);
        if (plain != null) e.Children.Insert(1, plain);
        (picked ? plain : chosen)?.Attributes["hidden"] = "true";
        if (off == null) return;
        // A look of its own while unchecked lies under that label and goes with it.
        (plain!.Attributes["under"], plain.Attributes["width"], plain.Attributes["height"]) = (off, "100%", "100%");
        _done.Add(() => button.Target = box.Node.Find("uncheck")?.GetComponent<Sprite>());
    }

    void AddInput(Element e, LayoutBox box)
    {
        var sample = book.Samples ? e.Take("sample") : null;
        AddFace(e, box);
        var input = box.Node.AddComponent<InputField>();
        input.Placeholder = Text(e, "hint") ?? "";
        input.Limit = (int)e.Number("limit");
        input.Password = e.Flag("password");
        input.Multiline = e.Flag("multiline");
        input.Value = sample ?? Text(e, "text") ?? "";
        e.Attributes.TryAdd("text-align", "left");
        if (AddIcon(e, ("at", "left"), ("x", "12"), ("size", "32 32")))
        {
            e.Attributes.TryAdd("text-x", "54");
            e.Attributes.TryAdd("text-width", "80%");
        }
        var label = Caption(e, "text-", "text", input.Value)!;
        label.Attributes["fit"] = "cut";
        e.Children.Add(label);
    }

    void AddSlider(Element e, LayoutBox box)
    {
        AddFace(e, box);
        var slider = (Slider)box.Node.AddComponent(e.Tag switch { "Slider" => new Slider(), "ScrollBar" => new ScrollBar(), _ => new ProgressBar() });
        box.Node.GetComponent<Widget>()!.Touchable = e.Tag != "ProgressBar";
        slider.Vertical = e.Flag("vertical");
        slider.Inset = e.Number("inset");
        var value = e.Number("value", book.Samples ? 0.6f : 0);
        var barName = e.Take("bar-name");
        var parts = 0; // below what the author laid on it
        AddPart("bar", e.Take("bar"), barName);
        AddPart("thumb", e.Take("thumb"), null);
        if (Caption(e, "text-", "text", Sample(e, "text")) is { } label) e.Children.Add(label);
        _done.Add(() =>
        {
            slider.Fill = box.Node.Find(barName == null ? "bar" : $"(Sprite){barName}");
            slider.Thumb = box.Node.Find("thumb");
            if (e.Tag == "Slider" && slider.Thumb?.GetComponent<Widget>() is { } thumb)
                foreach (var end in (float[])[1, 0]) // where the handle reaches beyond the track
                {
                    slider.Value = end;
                    box.Node.GetComponent<Widget>()!.TakeTouches(thumb);
                }
            slider.Value = value;
        });

        void AddPart(string name, string? sprite, string? ownName)
        {
            if (sprite == null) return;
            var part = e.Blank("Sprite");
            (part.Attributes[ownName == null ? "node" : "name"], part.Attributes["sprite"]) = (ownName ?? name, sprite);
            if (e.Take(name + "-size") is { } size) part.Attributes["size"] = size;
            Raise(part, e);
            e.Children.Insert(parts++, part);
        }
    }

    /// <summary>What can only be done once everything is in its place.</summary>
    readonly List<Action> _done = [];

    void AddTween(Element e, Node node)
    {
        var motion = node.AddComponent<Motion>();
        motion.Of = e.Choice("of", MotionOf.Scale);
        var still = motion.Of == MotionOf.Scale || motion.Of == MotionOf.Alpha ? "1" : "0";
        motion.From = Value("from", e.Take("from") ?? still);
        motion.To = Value("to", e.Take("to") ?? still);
        motion.Seconds = e.Number("time", 0.3f);
        motion.Delay = e.Number("delay");
        motion.Ease = e.Choice("ease", Ease.Linear);
        motion.Loop = e.Choice("loop", Loop.Once);
        motion.PlayOnShow = e.Take("start") != "never";

        Vector3 Value(string attribute, string text)
        {
            var n = e.Numbers(attribute, text, 2);
            return motion.Of switch { MotionOf.Rotation => new(0, 0, -n[0]), MotionOf.Position => new(n[0], -n[1], 0), _ => new(n[0], n[1], 1) };
        }
    }
}
