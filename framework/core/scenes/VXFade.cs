namespace Vorlix;

/// <summary>
/// Full-screen fades, used to hide scene changes and teleports. A fade starts from the current colour, so one may interrupt another. It
/// ends with its scene, and a scene without a camera has none, so code that waits for it never hangs.
/// </summary>
internal static class VXFade
{
    /// <summary>What is to be seen in front of a fade comes later in the queue, and has a higher sorting order.</summary>
    public const int QUEUE = Material.TRANSPARENT_QUEUE + 1000;

    const string TWEEN_ID = "ScreenFade";
    const string SCREEN_FADE_SHADER = "Vorlix/UI/Unlit Transparent Color";

    /// <summary>The fade-out colour when none is given.</summary>
    public static Color defaultColor
    {
        get => RunState.DefaultColor;
        set => RunState.DefaultColor = value;
    }

    /// <summary>The colour that a new scene fades in from.</summary>
    public static Color sceneChangeColor
    {
        get => RunState.SceneChangeColor;
        set => RunState.SceneChangeColor = value;
    }

    static State RunState => Run.Get<State>();

    /// <summary>The current scene's fade overlay, or null until one is needed.</summary>
    public static VXScreenFade? screenFade => RunState.ScreenFade.Live();

    public static bool IsFading() => screenFade is not null && RunState.Tween.IsPlaying;

    /// <param name="time">Duration in seconds.</param>
    /// <param name="color">Defaults to <see cref="defaultColor"/>.</param>
    /// <param name="ignoreTimestep">Uses unscaled time, so the fade also runs while paused.</param>
    public static void FadeOut(float time, Color? color = null, bool ignoreTimestep = false, Ease easeType = Ease.Linear)
    {
        InterruptFade();
        var target = color ?? defaultColor;
        var isClear = screenFade is not { Enabled: true };
        if ((screenFade ?? AddScreenFade()) is not { } fade)
            return;

        if (isClear)
            fade.Color = target.WithAlpha(0);

        TweenColor(fade, target, time, ignoreTimestep, easeType);
    }

    /// <param name="time">Duration in seconds.</param>
    /// <param name="ignoreTimestep">Uses unscaled time, so the fade also runs while paused.</param>
    /// <param name="delay">Seconds before the fade starts.</param>
    public static void FadeIn(float time, bool ignoreTimestep = false, Ease easeType = Ease.Linear, float delay = 0)
    {
        InterruptFade();
        if (screenFade is not { } fade)
        {
            Log.Info("Fade in started!");
            if (AddScreenFade() is not { } added)
                return;

            fade = added;
            fade.Color = sceneChangeColor;
        }

        if (!fade.Enabled)
            fade.Color = fade.Color.WithAlpha(0);

        TweenColor(fade, fade.Color.WithAlpha(0), time, ignoreTimestep, easeType, delay).OnComplete(() => fade.Enabled = false);
    }

    /// <summary>Stops the running fade at its current colour.</summary>
    public static void InterruptFade() => Tween.Kill(TWEEN_ID);

    /// <summary>Sets the overlay's opacity immediately, from 0 (clear) to 1. Does nothing if the scene has no overlay yet.</summary>
    public static void SetFadeAmount(Color color, float fadeAmount)
    {
        if (screenFade is not { } fade)
            return;

        fade.Color = color.WithAlpha(fadeAmount);
        fade.Enabled = fadeAmount > 0;
    }

    /// <summary>Adds an opaque fade overlay to the current scene's camera. Returns null if it has none.</summary>
    public static VXScreenFade? AddScreenFade() =>
        RunState.ScreenFade = VXCameraRig
            .instance?.GetCenterEyeCamera()
            ?.Object.Add(
                new VXScreenFade
                {
                    fadeMaterial = new Material(SCREEN_FADE_SHADER)
                    {
                        Color = Color.BLACK,
                        Queue = QUEUE,
                        BlendMode = BlendMode.Alpha,
                        WritesDepth = false,
                        TestsDepth = false,
                    },
                }
            );

    static Tween TweenColor(VXScreenFade fade, Color target, float time, bool ignoreTimestep, Ease easeType, float delay = 0)
    {
        fade.Enabled = true;
        return RunState.Tween = Tween
            .Of(fade, static fade => fade.Color, static (fade, color) => fade.Color = color, target, time)
            .Ease(easeType)
            .Unscaled(ignoreTimestep)
            .Delay(delay)
            .Id(TWEEN_ID);
    }

    sealed class State
    {
        public VXScreenFade? ScreenFade { get; set; }
        public Tween Tween { get; set; }
        public Color DefaultColor { get; set; } = Color.BLACK;
        public Color SceneChangeColor { get; set; } = Color.BLACK;
    }
}
