namespace Vorlix;

/// <summary>The light of a place apart from its lamps: ambient and key light, reflections, fog and the far clip distance.</summary>
internal sealed class VXEnvironmentSettings
{
    public sealed class EnvironmentEventGeneric : VXEvent;

    /// <summary>A blend counts as finished above this amount.</summary>
    public const float BLEND_END = 0.999f;

    /// <summary>Metres.</summary>
    public float farClip = 100;

    public Color ambientSkyColor = Color.WHITE,
        ambientEquatorColor = Color.WHITE,
        ambientGroundColor = Color.WHITE;
    public float ambientIntensity = 1,
        reflectionIntensity = 1;

    /// <summary>The key light is applied, blended and overridden together with the ambient light.</summary>
    public Color keyColor = Color.WHITE;

    public float keyIntensity,
        keyBounce = SceneLighting.DEFAULT_KEY_BOUNCE;

    /// <summary>Towards the key light. Shadows are thrown the other way.</summary>
    public Vector3 keyDirection = SceneLighting.DEFAULT_KEY_DIRECTION;

    public bool useFog;
    public Color fogColor = Color.WHITE;

    /// <summary>Colours from near to far. They replace <see cref="fogColor"/> in a scene that has a <see cref="GradientFog"/>.</summary>
    public Gradient? fogGradient;

    public FogKind fogMode = FogKind.Exponential;

    /// <summary>The start distance in metres of linear fog; the density of the other kinds.</summary>
    public float fogStartOrDensity;

    /// <summary>Metres. Linear fog only.</summary>
    public float fogEnd = 10;

    /// <summary>Raised after every apply or blend of the ambient light. The managers' fades don't raise it.</summary>
    public static EnvironmentEventGeneric OnAmbientSettingsUpdated => Run.Get<State>().AmbientUpdated;

    public float FogStartOrDensity => fogStartOrDensity;

    public void Apply()
    {
        ApplyFarClip();
        ApplyAmbient();
        ApplyFog();
    }

    public void ApplyFarClip()
    {
        VXCameraRig.instance?.farClipPlane = farClip;
    }

    public void ApplyAmbient()
    {
        AmbientManager.SetLighting(this);
        Run.Get<State>().AmbientUpdated.Raise();
    }

    public void ApplyFog()
    {
        FogManager.SetFog(useFog, fogMode, fogColor, fogStartOrDensity, fogEnd);
        SceneLighting.FogGradient = fogGradient;
    }

    /// <param name="blendAmount">0 shows the initial settings, 1 these.</param>
    public void BlendAmbient(VXEnvironmentSettings initialSettings, float blendAmount)
    {
        AmbientManager.SetBlend(initialSettings, this, blendAmount);
        Run.Get<State>().AmbientUpdated.Raise();
    }

    /// <summary>Blends colour and density. Mode and distances stay as they are, so linear fog can't be blended.</summary>
    /// <inheritdoc cref="BlendAmbient"/>
    public void BlendFog(VXEnvironmentSettings initialSettings, float blendAmount)
    {
        var hadFog = initialSettings.useFog;
        if (!useFog && !hadFog)
            return;

        SceneLighting.FogDensity = float.Lerp(
            hadFog ? initialSettings.fogStartOrDensity : 0,
            useFog ? fogStartOrDensity : 0,
            Math.Clamp(blendAmount, 0, 1)
        );
        if (useFog && hadFog)
            SceneLighting.FogColor = Color.Lerp(initialSettings.fogColor, fogColor, blendAmount);
        else if (useFog)
            (SceneLighting.FogColor, SceneLighting.HasFog) = (fogColor, true);
        else if (blendAmount > BLEND_END)
            SceneLighting.HasFog = false;
    }

    sealed class State
    {
        public EnvironmentEventGeneric AmbientUpdated { get; } = new();
    }
}

/// <summary>Sets and fades environment settings through the game's two managers.</summary>
internal static class VXEnvironmentSettingsExtensions
{
    public static void ApplyAmbientLighting(this VXEnvironmentSettings settings) => AmbientManager.SetLighting(settings);

    public static void FadeAmbientLighting(this VXEnvironmentSettings settings, float fadeTime) =>
        AmbientManager.FadeLighting(fadeTime, settings);

    public static void FadeFog(this VXEnvironmentSettings settings, float fadeTime) =>
        FogManager.FadeFog(
            fadeTime,
            settings.useFog,
            Ease.Linear,
            settings.fogMode,
            settings.fogColor,
            settings.fogStartOrDensity,
            settings.fogEnd,
            settings.farClip
        );
}
