/// <summary>Sets and fades the scene's fog.</summary>
internal sealed class FogManager : FogManagerBase<FogManager>, IHasTweenId
{
    public const int TWEEN_ID = -1;
    public const string GRADIENT_FOG_KEYWORD = Surface.GRADIENT_FOG;

    static int IHasTweenId.TweenId => TWEEN_ID;
}

internal interface IHasTweenId
{
    static abstract int TweenId { get; }
}

/// <summary>The static fog operations of a manager. Its fades replace each other, but not those of another manager.</summary>
internal abstract class FogManagerBase<TManager>
    where TManager : IHasTweenId
{
    // Multiples of the far clip distance at which linear fog is out of sight.
    const float HIDDEN_START = 1.15f,
        HIDDEN_END = 1.2f;

    public static void ToggleFog(bool on) => SceneLighting.HasFog = on;

    /// <summary>Without <paramref name="useFog"/> the fog goes off and keeps its other values.</summary>
    public static void SetFog(bool useFog, FogKind fogMode, Color fogColor, float fogStartOrDensity, float fogEnd)
    {
        if (useFog)
        {
            SetFogMode(fogMode, fogStartOrDensity, fogEnd);
            SetFogColor(fogColor);
        }

        ToggleFog(useFog);
    }

    public static void SetFogColor(Color color) => SceneLighting.FogColor = color;

    /// <param name="fogStart">The density, unless the mode is linear.</param>
    public static void SetFogMode(FogKind fogMode, float fogStart, float fogEnd)
    {
        SceneLighting.FogKind = fogMode;
        if (fogMode == FogKind.Linear)
            (SceneLighting.FogStart, SceneLighting.FogEnd) = (fogStart, fogEnd);
        else
            SceneLighting.FogDensity = fogStart;
    }

    /// <summary>
    /// Fades from the present fog. To change its mode, the old fog clears in the first half and the new one gathers in the second.
    /// </summary>
    public static void FadeFog(
        float time,
        bool useFog,
        Ease ease,
        FogKind fogMode,
        Color fogColor,
        float fogStartOrDensity,
        float fogEnd,
        float cameraFarClip
    )
    {
        Tween.Kill(TManager.TweenId);
        var hidden = cameraFarClip * HIDDEN_START;
        if (!useFog)
        {
            if (SceneLighting.HasFog)
                Clear(time).OnComplete(static () => ToggleFog(false));

            return;
        }

        if (!SceneLighting.HasFog)
        {
            SceneLighting.FogStart = hidden;
            SceneLighting.FogEnd = hidden;
            SceneLighting.FogDensity = 0;
            SceneLighting.FogKind = fogMode;
            SceneLighting.FogColor = fogColor;
            SceneLighting.HasFog = true;
        }

        if (fogMode == SceneLighting.FogKind)
        {
            Tween.Value(SceneLighting.FogColor, fogColor, time, SetFogColor).Ease(ease).Id(TManager.TweenId);
            FadeDepth(fogStartOrDensity, fogEnd, time, ease);
            return;
        }

        if (fogMode == FogKind.Linear)
            (SceneLighting.FogStart, SceneLighting.FogEnd) = (hidden, cameraFarClip * HIDDEN_END);
        else
            SceneLighting.FogDensity = 0;

        Clear(time / 2)
            .OnComplete(() => SwapFogModeThenFadeFog(time / 2, useFog, ease, fogMode, fogColor, fogStartOrDensity, fogEnd, cameraFarClip));

        Tween Clear(float seconds) => FadeDepth(SceneLighting.FogKind == FogKind.Linear ? hidden : 0, hidden, seconds, ease);
    }

    public static void SwapFogModeThenFadeFog(
        float time,
        bool useFog,
        Ease ease,
        FogKind fogMode,
        Color fogColor,
        float fogStart,
        float fogEnd,
        float cameraFarClip
    )
    {
        SceneLighting.FogKind = fogMode;
        FadeFog(time, useFog, ease, fogMode, fogColor, fogStart, fogEnd, cameraFarClip);
    }

    public static void UpdateFogDensity(float density) => SceneLighting.FogDensity = density;

    public static void UpdateFogStartDistance(float distance) => SceneLighting.FogStart = distance;

    public static void UpdateFogEndDistance(float distance) => SceneLighting.FogEnd = distance;

    /// <summary>Fades the values that the present mode uses, and returns the tween that ends last.</summary>
    static Tween FadeDepth(float startOrDensity, float end, float time, Ease ease)
    {
        if (SceneLighting.FogKind != FogKind.Linear)
            return Fade(SceneLighting.FogDensity, startOrDensity, UpdateFogDensity);

        Fade(SceneLighting.FogStart, startOrDensity, UpdateFogStartDistance);
        return Fade(SceneLighting.FogEnd, end, UpdateFogEndDistance);

        Tween Fade(float from, float to, Action<float> set) => Tween.Value(from, to, time, set).Ease(ease).Id(TManager.TweenId);
    }
}
