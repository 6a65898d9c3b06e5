/// <summary>
/// A name plate with a bar and a lamp. It measures one threshold that a floor's puzzle has: the bar shows how near the player is, and
/// the lamp lights when the threshold is met, and stays lit.
/// </summary>
internal sealed class Gauge : Component
{
    const float AFTERGLOW = 2; // seconds

    [SoundName]
    const string PASS_SOUND = "Button_Press_Ding";

    static readonly Color _litColor = Palette.Amber;

    internal required Transform _Bar;
    internal required Renderer _Lamp;

    Func<float>? _measure;
    float _progress,
        _fullUntil;
    bool _isFull;

    /// <summary>How often the threshold has been reached from below.</summary>
    public int Passes { get; private set; }

    public bool IsMet => _progress >= 1;

    /// <param name="locator">The reader looks along its forward.</param>
    /// <param name="label">One short word. The gauge's object is called after it: "Crank gauge".</param>
    public static Gauge Place(Transform locator, string label)
    {
        var plate = Model.Load("workshop/gauge").Place("gauge", locator);
        plate.Name = $"{label} gauge";
        plate
            .Part("gauge_text")
            .Add(
                new Text
                {
                    Content = label.ToUpperInvariant(),
                    Size = 0.028f,
                    TextColor = Palette.Ink,
                    Shading = Shading.FLAT,
                }
            );
        return plate.Add(new Gauge { _Bar = plate.Part("gauge_bar").Transform, _Lamp = plate.Part("gauge_lamp").Get<Renderer>()! });
    }

    /// <param name="measure">Asked every tick. The threshold is 1.</param>
    public void Reads(Func<float> measure) => _measure = measure;

    /// <summary>Met once the condition has held for this long without a break.</summary>
    public void Times(float seconds, Func<bool> condition) => Reads(() => condition() ? _progress + Time.Delta / seconds : 0);

    /// <summary>Met once the condition has held for this many ticks in all. Then it counts anew.</summary>
    public void Counts(int ticks, Func<bool> condition)
    {
        var count = 0;
        Reads(() => (count = count % ticks + (condition() ? 1 : 0)) / (float)ticks);
    }

    /// <summary>Lights the lamp, for a threshold that is an event.</summary>
    public void Pass()
    {
        Passes++;
        _fullUntil = Time.Now + AFTERGLOW;
        VXAudioManager.PlaySound3DAtTransform(PASS_SOUND, Transform);
    }

    protected override void OnCreate() => Show();

    protected override void OnTick()
    {
        var (wasMet, progress) = (IsMet, Math.Clamp(_measure?.Invoke() ?? 0, 0, 1));
        var hasChanged = progress != _progress;
        _progress = progress;
        if (IsMet && !wasMet)
            Pass();

        if (hasChanged || _isFull != (IsMet || Time.Now < _fullUntil))
            Show();
    }

    void Show()
    {
        _isFull = IsMet || Time.Now < _fullUntil;
        _Lamp.SetInstancedProperty(ShaderProps.EMISSION_COLOR, Passes > 0 ? _litColor : Color.CLEAR);
        _Bar.Object.ActiveSelf = _isFull || _progress > 0;
        _Bar.LocalScale = new Vector3(_isFull ? 1 : Math.Max(_progress, 0.01f), 1, 1);
    }
}
