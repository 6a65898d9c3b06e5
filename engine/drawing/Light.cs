namespace Engine;

/// <summary>
/// A lamp: it lights what is around it, or with an <see cref="Angle"/> what lies before it. A picture shows the four that
/// matter most; only what has corners close enough together shows its light well.
/// </summary>
public sealed class Light : Component
{
    public Color Color { get; set; } = Color.Hex("#FFCF8A");
    public float Intensity { get; set; } = 0.5f;

    /// <summary>Metres to where its light ends.</summary>
    public float Range { get; set; } = 3;

    /// <summary>Degrees across its cone, along the object's forward; 360 shines all around.</summary>
    public float Angle { get; set; } = 360;

    /// <summary>Degrees across the part of the cone that is fully lit.</summary>
    public float InnerAngle { get; set; }

    protected internal override void OnEnable() => Run.Get<RenderSystem>().Lights.Add(this);

    protected internal override void OnDisable() => Run.Get<RenderSystem>().Lights.Remove(this);
}
