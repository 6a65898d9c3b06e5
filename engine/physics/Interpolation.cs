namespace Engine;

/// <summary>Where a body is shown between two steps.</summary>
public enum Interpolation
{
    None,
    Interpolate,
    Extrapolate,
}
