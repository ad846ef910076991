namespace Engine;

/// <summary>What sprites and free pictures share.</summary>
public abstract class Image : Widget
{
    bool _mirrorX, _mirrorY, _grey, _additive;
    float _amount = 1;
    Color _top = Color.White, _bottom = Color.White;

    public bool MirrorX { get => _mirrorX; set => Set(ref _mirrorX, value); }
    public bool MirrorY { get => _mirrorY; set => Set(ref _mirrorY, value); }
    public bool Grey { get => _grey; set => Set(ref _grey, value); }
    /// <summary>Adds its light to what is below.</summary>
    public bool Additive { get => _additive; set => Set(ref _additive, value); }
    /// <summary>The share shown of a picture that is filled in part.</summary>
    public float Amount { get => _amount; set => Set(ref _amount, float.IsFinite(value) ? Math.Clamp(value, 0, 1) : 0); }

    /// <summary>Colours that the picture is multiplied with from top to bottom, besides its own colour.</summary>
    public Color GradientTop { get => _top; set => Set(ref _top, value); }
    public Color GradientBottom { get => _bottom; set => Set(ref _bottom, value); }
    public void SetGradient(Color top, Color bottom) => (GradientTop, GradientBottom) = (top, bottom);

    /// <summary>Takes the size of the picture.</summary>
    public abstract void Snap();
}
