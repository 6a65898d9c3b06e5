namespace Vorlix;

/// <summary>
/// The curtain before the player's eyes: behind it scenes change and the player is put elsewhere. A fade begins with what he sees
/// at that moment, so one may interrupt another. It goes with its scene, and whoever waits for it goes on.
/// </summary>
internal static class VXFade
{
    const string TWEEN_ID = "ScreenFade";
    const string SCREEN_FADE_SHADER = "Vorlix/UI/Unlit Transparent Color";

    /// <summary>What a fade closes in, unless told otherwise.</summary>
    public static Color defaultColor { get => RunState.DefaultColor; set => RunState.DefaultColor = value; }

    /// <summary>What a new scene begins behind.</summary>
    public static Color sceneChangeColor { get => RunState.SceneChangeColor; set => RunState.SceneChangeColor = value; }

    static State RunState => Run.Get<State>();

    /// <summary>The curtain of the present scene, if anybody has needed one yet.</summary>
    public static VXScreenFade? screenFade => RunState.ScreenFade.Live();

    public static bool IsFading() => screenFade is not null && RunState.Tween.IsPlaying;

    /// <param name="time">Seconds.</param>
    /// <param name="color"><see cref="defaultColor"/>, if not given.</param>
    /// <param name="ignoreTimestep">Goes on while time stands still.</param>
    public static void FadeOut(float time, Color? color = null, bool ignoreTimestep = false, Ease easeType = Ease.Linear)
    {
        InterruptFade();
        var target = color ?? defaultColor;
        var isClear = screenFade is not { Enabled: true };
        var fade = screenFade ?? AddScreenFade();
        if (isClear)
            fade.Color = target.WithAlpha(0);

        TweenColor(fade, target, time, ignoreTimestep, easeType);
    }

    /// <param name="time">Seconds.</param>
    /// <param name="ignoreTimestep">Goes on while time stands still.</param>
    /// <param name="delay">Seconds before it begins.</param>
    public static void FadeIn(float time, bool ignoreTimestep = false, Ease easeType = Ease.Linear, float delay = 0)
    {
        InterruptFade();
        if (screenFade is not { } fade)
        {
            Log.Info("Fade in started!");
            fade = AddScreenFade();
            fade.Color = sceneChangeColor;
        }

        if (!fade.Enabled)
            fade.Color = fade.Color.WithAlpha(0);

        TweenColor(fade, fade.Color.WithAlpha(0), time, ignoreTimestep, easeType, delay).OnComplete(() => fade.Enabled = false);
    }

    /// <summary>Stops a fade where it is.</summary>
    public static void InterruptFade() => Tween.Kill(TWEEN_ID);

    /// <summary>Dims the view at once, from 0 for not at all. Without a curtain nothing happens.</summary>
    public static void SetFadeAmount(Color color, float fadeAmount)
    {
        if (screenFade is not { } fade)
            return;

        fade.Color = color.WithAlpha(fadeAmount);
        fade.Enabled = fadeAmount > 0;
    }

    /// <summary>Hangs a closed curtain before the eyes of the present scene.</summary>
    public static VXScreenFade AddScreenFade() =>
        RunState.ScreenFade = VXCameraRig.instance.GetCenterEyeCamera()!.Object.Add(new VXScreenFade
        {
            fadeMaterial = new Material(SCREEN_FADE_SHADER)
            {
                Color = Color.BLACK,
                Queue = Material.TRANSPARENT_QUEUE + 1000,
                BlendMode = BlendMode.Alpha,
                WritesDepth = false,
                TestsDepth = false,
            },
        });

    static Tween TweenColor(VXScreenFade fade, Color target, float time, bool ignoreTimestep, Ease easeType, float delay = 0)
    {
        fade.Enabled = true;
        return RunState.Tween = Tween.Of(fade, static fade => fade.Color, static (fade, color) => fade.Color = color, target, time)
            .Ease(easeType).Unscaled(ignoreTimestep).Delay(delay).Id(TWEEN_ID);
    }

    sealed class State
    {
        public VXScreenFade? ScreenFade { get; set; }
        public Tween Tween { get; set; }
        public Color DefaultColor { get; set; } = Color.BLACK;
        public Color SceneChangeColor { get; set; } = Color.BLACK;
    }
}
