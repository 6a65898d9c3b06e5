namespace Engine;

/// <summary>
/// A point light, or a spot light if <see cref="Angle"/> is below 360. Each camera uses the four most important lights.
/// Lighting is per vertex, so it shows well only on finely divided meshes.
/// </summary>
public sealed class Light : Component
{
    public Color Color { get; set; } = Color.Hex("#FFCF8A");
    public float Intensity { get; set; } = 0.5f;

    /// <summary>Distance in metres at which the light fades to nothing.</summary>
    public float Range { get; set; } = 3;

    /// <summary>Full cone angle in degrees, around the object's forward; 360 is a point light.</summary>
    public float Angle { get; set; } = 360;

    /// <summary>Full angle in degrees of the cone's fully lit core.</summary>
    public float InnerAngle { get; set; }

    /// <summary>Shines along the object's forward on everything, whatever its position, range and angles.</summary>
    public bool IsDirectional { get; init; }

    public bool IsSpot => !IsDirectional && Angle < 360;

    /// <summary>Turns a spot from where it is towards a point, both in the parent's space.</summary>
    public void AimAt(Vector3 point) => Transform.LocalRotation = Rotations.Look(point - Transform.LocalPosition);

    protected internal override void OnEnable() => Run.Get<RenderSystem>().Lights.Add(this);

    protected internal override void OnDisable() => Run.Get<RenderSystem>().Lights.Remove(this);
}
