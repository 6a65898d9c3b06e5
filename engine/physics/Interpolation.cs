namespace Engine;

/// <summary>How a body is rendered between two physics steps.</summary>
public enum Interpolation
{
    None,
    Interpolate,
    Extrapolate,
}
