namespace Vorlix;

/// <summary>Sets and fades ambient light and fog under one tween id, so that a fade of either replaces a fade of the other.</summary>
internal sealed class VXEnvironmentManager : FogManagerBase<VXEnvironmentManager>, IHasTweenId
{
    public const int TWEEN_ID = -3;

    static int IHasTweenId.TweenId => TWEEN_ID;

    static State Shared => Run.Get<State>();

    public static void SetAmbientLighting(VXEnvironmentSettings settings) => AmbientManager.SetLighting(settings);

    public static void SetAmbientLighting(
        Color skyColor,
        Color equatorColor,
        Color groundColor,
        float ambientIntensity,
        float reflectionIntensity
    ) => AmbientManager.SetLighting(skyColor, equatorColor, groundColor, ambientIntensity, reflectionIntensity);

    public static void FadeAmbientLighting(
        float time,
        Color skyColor,
        Color equatorColor,
        Color groundColor,
        float ambientIntensity,
        float reflectionIntensity
    ) => AmbientManager.FadeLighting(time, skyColor, equatorColor, groundColor, ambientIntensity, reflectionIntensity, TWEEN_ID);

    public static void UpdateAmbientIntensity(float value) => AmbientManager.UpdateAmbientIntensity(value);

    public static void UpdateReflectionIntensity(float value) => AmbientManager.UpdateReflectionIntensity(value);

    /// <summary>The old target becomes the start of <see cref="LerpToTargetSettings"/>.</summary>
    public static void SetTargetEnvironmentSettings(VXEnvironmentSettings settings)
    {
        Shared.Previous = Shared.Target;
        Shared.Target = settings;
    }

    /// <summary>Mixes the ambient light of the last two targets. Does nothing until there have been two.</summary>
    public static void LerpToTargetSettings(float lerpVal)
    {
        if (Shared is { Previous: { } previous, Target: { } target })
            AmbientManager.SetBlend(previous, target, lerpVal);
    }

    sealed class State
    {
        public VXEnvironmentSettings? Previous { get; set; }
        public VXEnvironmentSettings? Target { get; set; }
    }
}
