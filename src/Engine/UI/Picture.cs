using SkiaSharp;

namespace Engine;

/// <summary>Any picture that is not part of an atlas: a background, a portrait, what another camera sees.</summary>
public sealed class Picture : Image
{
    string _source = "";
    ImagePart? _part;

    /// <summary>Opens a picture by the name that a layout gives.</summary>
    public static Func<string, ImagePart?>? Open { get; set; }

    /// <summary>The name it was taken from, if it has one.</summary>
    public string Source
    {
        get => _source;
        set
        {
            if (_source == (value ?? "")) return;
            (_source, _part) = (value ?? "", null);
            Changed();
        }
    }

    /// <summary>Shows a picture, or none.</summary>
    public void Show(ImagePart? part, string source = "")
    {
        (_source, _part) = (source, part);
        Changed();
    }

    public override Steps Wants => Steps.Late;

    public override void LateUpdate(float seconds)
    {
        if (_part?.Image is RenderTexture { Stale: true } && !Rests) Changed();
    }

    public override ImagePart? Part => _part ??= _source == "" ? null : Open?.Invoke(_source);

    /// <summary>Seen until the picture has come. Without it a ground has holes at first.</summary>
    public Color? Meanwhile { get; set; }

    protected internal override void Draw(Canvas canvas, SKRect area)
    {
        if (Meanwhile is { } colour && (Part == null || canvas.Find(Part.Image) == null)) canvas.DrawRect(area, (SKColor)colour);
        else base.Draw(canvas, area);
    }
}
