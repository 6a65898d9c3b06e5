/// <summary>Shows on a lamp's bulb, and on what it shines at, how brightly its light shines and in which colour.</summary>
internal sealed class LampGlow : Component
{
    internal required Light _Light;
    internal Renderer? _BulbRenderer;

    /// <summary>A pool of light on floor or ceiling.</summary>
    internal Renderer? _HaloRenderer;

    /// <summary>Of the light, at which the bulb is fully lit.</summary>
    internal float _fullIntensity = 0.5f;

    Color _shownColor = Color.CLEAR;

    protected override void OnLate()
    {
        var brightness = _Light.Enabled ? Math.Min(1, _Light.Intensity / _fullIntensity) : 0;
        var color = Color.Lerp(Palette.Ink, _Light.Color, brightness).WithAlpha(brightness);
        if (color == _shownColor)
            return;

        _shownColor = color;
        _BulbRenderer?.SetInstancedProperty(ShaderProps.EMISSION_COLOR, color.WithAlpha(1));
        _HaloRenderer?.SetInstancedProperty(ShaderProps.COLOR, color);
    }
}
