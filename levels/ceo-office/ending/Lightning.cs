/// <summary>
/// Lightning over the city, for as long as the storm rages. Each stroke lights the whole room, up to its corners, and thunder follows.
/// </summary>
internal sealed class Lightning : Component
{
    const float MIN_PAUSE = 6; // seconds
    const float MAX_PAUSE = 14; // seconds
    const float FLASH_TIME = 1.3f; // seconds

    [SoundName]
    const string THUNDER = "CEO_Thunder_Event";

    /// <summary>Two soft swells: quicker or more of them would be unhealthy for some.</summary>
    [ProcessWide("a curve never changes")]
    static readonly Curve _brightness = Curve.Smooth((0, 0), (0.08f, 0.8f), (0.25f, 0.3f), (0.45f, 1), (1, 0));

    /// <summary>Dark between two strokes, so that the giant stands out.</summary>
    static readonly Color _calmSky = Color.Hex("#B9AEE0");

    static readonly Color _flashingSky = new(1.9f, 1.75f, 1.9f);

    /// <summary>The room's light at the height of a stroke.</summary>
    internal required VXEnvironmentSettings _Flash;

    /// <summary>The window's panes, which each stroke throws on the side walls. Between two strokes the walls are calm.</summary>
    internal required Renderer _PaintedRenderer;

    /// <summary>The clouds in the window.</summary>
    internal required Renderer _CloudRenderer;

    /// <summary>Thunder is heard from here.</summary>
    internal required Transform _Window;

    Tween _stroke;

    // The lamps may be clapped off meanwhile, or the player be in the options room.
    static bool IsStormLit => LightingManager.GetCurrentConfig()?.Data == OfficeLights.StormKey;

    /// <param name="time">From 0 to 1, the stroke's duration.</param>
    public void ShowStroke(float time)
    {
        var brightness = _brightness.Evaluate(time);
        _PaintedRenderer.SetInstancedProperty(ShaderProps.VISIBILITY, brightness);
        _CloudRenderer.SetInstancedProperty(ShaderProps.COLOR, Color.Lerp(_calmSky, _flashingSky, brightness));
        if (IsStormLit)
            AmbientManager.SetBlend(LightingManager.GetCurrentConfig()!.EnvironmentSettings, _Flash, brightness);
    }

    protected override void OnEnable()
    {
        ShowStroke(0);
        ScheduleStroke();
    }

    protected override void OnDisable()
    {
        CancelCalls(Strike);
        _stroke.Kill();
        ShowStroke(0);
    }

    void ScheduleStroke() => CallLater(Strike, RandomSource.Cosmetic.Range(MIN_PAUSE, MAX_PAUSE));

    void Strike()
    {
        ScheduleStroke();
        if (!IsStormLit)
            return;

        VXAudioManager.PlaySound3DAtTransform(THUNDER, _Window);
        _stroke = Tween.Value(0, 1, FLASH_TIME, ShowStroke).Target(this);
    }
}
