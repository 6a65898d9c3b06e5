using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A voice's spatializer settings. While they are off, the voice is a point source that is attenuated by its preset. Parameters go by
/// index; the mixer reads the four that are named here and ignores the others.
/// </summary>
public struct Spatializer
{
    /// <summary>Non-zero for inverse-distance attenuation, zero for a linear one.</summary>
    public const int INVERSE_SQUARE = 1;

    /// <summary>The distances in metres at which the attenuation begins and ends.</summary>
    public const int NEAR = 2,
        FAR = 3;

    /// <summary>The radius of the source in centimetres. Within it the sound surrounds the listener.</summary>
    public const int RADIUS = 4;

    public bool IsOn;
    public ParameterArray Parameters;

    internal readonly float Radius => IsOn ? Parameters[RADIUS] / 100 : 0;

    /// <summary>The inverse-distance curve is about half at twice the near distance, and falls smoothly to zero at the far one.</summary>
    internal readonly float AttenuationAt(float distance, SoundPreset preset)
    {
        var hasRange = IsOn && Parameters[FAR] > Parameters[NEAR];
        var (near, far) = hasRange ? (Parameters[NEAR], Parameters[FAR]) : (preset.MinDistance, preset.MaxDistance);
        if (distance >= far)
            return 0;

        if (hasRange && Parameters[INVERSE_SQUARE] == 0)
            return Math.Min(1, (far - distance) / (far - near));

        var normalizedDistance = distance / far;
        var window = 1 - normalizedDistance * normalizedDistance * normalizedDistance * normalizedDistance;
        return near / Math.Max(distance, near) * window * window;
    }

    [InlineArray(12)]
    public struct ParameterArray
    {
        float _first;
    }
}
