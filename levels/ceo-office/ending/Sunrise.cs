/// <summary>
/// Morning comes: the sun climbs from behind the city into the window, and the light in the room with it. Played forward, it begins with
/// the night.
/// </summary>
internal sealed class Sunrise : BlenderTriggeredObject
{
    static readonly int _lightDirection = ShaderProperty.Id("_LightDirection");

    /// <summary>Blends the room from the light of the night to that of the day. The sky keeps its pace.</summary>
    internal required LightingBlenderTriggeredObject _Light;

    /// <summary>A dome with the sun on it.</summary>
    internal required Renderer _SkyRenderer;

    /// <summary>What stands before the sky, and what the sun paints in the room.</summary>
    internal required Renderer[] _SilhouetteRenderers,
        _SunlightRenderers;

    /// <summary>The directions in which the sun shines, behind the city and up in the window.</summary>
    internal Vector3 _nightDirection = new(-0.165f, 0.1f, -0.98f),
        _dayDirection = new(-0.165f, -0.165f, -0.972f);

    /// <summary>By which the day's colours are multiplied.</summary>
    internal Color _nightSkyColor = new(0.3f, 0.36f, 1.3f),
        _nightSilhouetteColor = Color.Hex("#5A4F9A");

    protected override IEnumerator PlayForwardRoutine()
    {
        SetProgress(0);
        _Light.LoadIntoReverseState();
        _Light._MultiConfigLightingApplicator.ApplyLightingConfig();
        _Light.PlayForward();
        return BlendSky(1);
    }

    protected override IEnumerator PlayReverseRoutine() => BlendSky(0);

    protected override void ApplyProgress(float progress)
    {
        _SkyRenderer.SetInstancedProperty(_lightDirection, Vector3.Normalize(Vector3.Lerp(_nightDirection, _dayDirection, progress)));
        _SkyRenderer.SetInstancedProperty(ShaderProps.COLOR, Color.Lerp(_nightSkyColor, Color.WHITE, progress));
        _SilhouetteRenderers.SetInstancedProperty(ShaderProps.COLOR, Color.Lerp(_nightSilhouetteColor, Color.WHITE, progress));
        _SunlightRenderers.SetInstancedProperty(ShaderProps.VISIBILITY, progress * progress);
    }

    IEnumerator BlendSky(float progress) =>
        BlendTo(progress, _Light._forwardSettings.Duration, isSpeed: false, _Light._forwardSettings.EaseType);
}
