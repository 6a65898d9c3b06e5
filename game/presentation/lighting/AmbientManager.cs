/// <summary>Sets and fades the scene's ambient light. A new fade replaces the running one; setting values doesn't stop it.</summary>
internal static class AmbientManager
{
    /// <summary>
    /// Differs from the fog's id of -1, so killing the ambient fades leaves a fog fade running, and
    /// the other way round.
    /// </summary>
    public const int TWEEN_ID = -2;

    /// <summary>
    /// Starts very slowly and does most of its work at the end. Progress is the fifth power of the
    /// time share: halfway through a fade the light has moved only 1/32 of the way, and at 80 % of
    /// the time about a third.
    /// </summary>
    const Ease FADE_EASE = Ease.InQuint;

    /// <summary>Also sets the key light.</summary>
    public static void SetLighting(VXEnvironmentSettings environmentSettings) => SetBlend(environmentSettings, environmentSettings, 0);

    /// <summary>
    /// Writes the five ambient values at once and leaves the key light as it is. A fade that is
    /// still running writes over them at its next step, so kill its id first if they are to stay.
    /// </summary>
    public static void SetLighting(Color skyColor, Color equatorColor, Color groundColor, float ambientIntensity, float reflectionIntensity)
    {
        SceneLighting.SkyColor = skyColor;
        SceneLighting.EquatorColor = equatorColor;
        SceneLighting.GroundColor = groundColor;
        UpdateAmbientIntensity(ambientIntensity);
        UpdateReflectionIntensity(reflectionIntensity);
    }

    /// <summary>Sets ambient and key light to a mix of two settings.</summary>
    public static void SetBlend(VXEnvironmentSettings from, VXEnvironmentSettings to, float amount)
    {
        // An amount outside 0 to 1 gives one of the two settings unmixed: 1.3 counts as 1 and
        // yields "to". SetLighting passes the same settings twice with 0, which makes the mix
        // those settings themselves.
        amount = Math.Clamp(amount, 0, 1);
        SetLighting(
            Color.Lerp(from.ambientSkyColor, to.ambientSkyColor, amount),
            Color.Lerp(from.ambientEquatorColor, to.ambientEquatorColor, amount),
            Color.Lerp(from.ambientGroundColor, to.ambientGroundColor, amount),
            float.Lerp(from.ambientIntensity, to.ambientIntensity, amount),
            float.Lerp(from.reflectionIntensity, to.reflectionIntensity, amount)
        );
        SceneLighting.KeyColor = Color.Lerp(from.keyColor, to.keyColor, amount);
        SceneLighting.KeyIntensity = float.Lerp(from.keyIntensity, to.keyIntensity, amount);
        SceneLighting.KeyBounce = float.Lerp(from.keyBounce, to.keyBounce, amount);
        SceneLighting.KeyDirection = Vector3.Lerp(from.keyDirection, to.keyDirection, amount);
    }

    /// <summary>Also fades the key light.</summary>
    public static void FadeLighting(float time, VXEnvironmentSettings to)
    {
        // Has to come before the key light's tweens. It kills everything under TWEEN_ID, which
        // clears the key light's part of an earlier fade, but would also end the four tweens below
        // if they had already been started.
        FadeLighting(time, to.ambientSkyColor, to.ambientEquatorColor, to.ambientGroundColor, to.ambientIntensity, to.reflectionIntensity);
        Tween.Value(SceneLighting.KeyColor, to.keyColor, time, static color => SceneLighting.KeyColor = color).Ease(FADE_EASE).Id(TWEEN_ID);
        Tween
            .Value(SceneLighting.KeyIntensity, to.keyIntensity, time, static value => SceneLighting.KeyIntensity = value)
            .Ease(FADE_EASE)
            .Id(TWEEN_ID);
        Tween
            .Value(SceneLighting.KeyBounce, to.keyBounce, time, static value => SceneLighting.KeyBounce = value)
            .Ease(FADE_EASE)
            .Id(TWEEN_ID);
        Tween
            .Value(SceneLighting.KeyDirection, to.keyDirection, time, static direction => SceneLighting.KeyDirection = direction)
            .Ease(FADE_EASE)
            .Id(TWEEN_ID);
    }

    /// <param name="tweenId">The fade replaces only the tweens with this id.</param>
    public static void FadeLighting(
        float time,
        Color skyColor,
        Color equatorColor,
        Color groundColor,
        float ambientIntensity,
        float reflectionIntensity,
        int tweenId = TWEEN_ID
    )
    {
        // With the default id this also ends key light tweens begun by the other overload, and
        // none replace them here, so the key light stays where it had got to. With another id, a
        // fade under TWEEN_ID goes on and writes to the same values.
        Tween.Kill(tweenId);
        // Each tween starts from the value that the scene has now, so a fade that cuts off another
        // carries on from there without a jump.
        ReadOnlySpan<Tween> fades =
        [
            Tween.Value(SceneLighting.SkyColor, skyColor, time, static color => SceneLighting.SkyColor = color),
            Tween.Value(SceneLighting.EquatorColor, equatorColor, time, static color => SceneLighting.EquatorColor = color),
            Tween.Value(SceneLighting.GroundColor, groundColor, time, static color => SceneLighting.GroundColor = color),
            Tween.Value(SceneLighting.AmbientIntensity, ambientIntensity, time, UpdateAmbientIntensity),
            Tween.Value(SceneLighting.ReflectionIntensity, reflectionIntensity, time, UpdateReflectionIntensity),
        ];
        // The id is what lets the next fade find and kill these; a tween without it would keep
        // writing against its successor.
        foreach (var fade in fades)
            fade.Ease(FADE_EASE).Id(tweenId);
    }

    public static void UpdateAmbientIntensity(float value) => SceneLighting.AmbientIntensity = value;

    public static void UpdateReflectionIntensity(float value) => SceneLighting.ReflectionIntensity = value;
}
