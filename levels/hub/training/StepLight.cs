using Vorlix;

/// <summary>The light beside one step of the machine: mint once that is done, and blinking red when the machine misses it.</summary>
internal sealed class StepLight : Component
{
    const int BLINKS = 4;
    const float BLINK = 0.18f;                // seconds on, and as many off

    // Seconds after the level's start: what is done by then was done another day.
    const float RESTORED_WITHIN = 1;

    static readonly Color _done = Color.Hex("#5FF0CF");
    static readonly Color _missed = Color.Hex("#FF4F6D");

    internal readonly Listeners _Listeners = new();

    Routine? _blinking;

    /// <summary>Of its note.</summary>
    public required float Pitch { get; init; }

    public bool IsDone { get; private set; }

    protected override void OnEnable()
    {
        _Listeners.OnDone?.Subscribe(SetDone);
        _Listeners.OnCough?.Subscribe(Complain);
    }

    protected override void OnDisable()
    {
        _Listeners.OnDone?.Unsubscribe(SetDone);
        _Listeners.OnCough?.Unsubscribe(Complain);
    }

    void SetDone(bool isDone)
    {
        IsDone = isDone;
        StopRoutine(_blinking);
        Shine(isDone ? _done : Color.CLEAR);
        if (!isDone || Time.SinceLoad < RESTORED_WITHIN)
            return;

        VXAudioManager.PlaySound3DAtTransform("Button_Press_Ding", Transform, pitch: Pitch);
        Effects.Show(Effects.Sparkle, Transform.Position + new Vector3(0, 0.05f, 0));
    }

    void Complain()
    {
        StopRoutine(_blinking);
        if (!IsDone)
            _blinking = StartRoutine(Blink());
    }

    IEnumerator Blink()
    {
        for (var i = 0; i < 2 * BLINKS; i++)
        {
            Shine(i % 2 == 0 ? _missed : Color.CLEAR);
            yield return Wait.Seconds(BLINK);
        }
    }

    void Shine(Color color) => Object.Get<MeshRenderer>()?.SetInstancedProperty(ShaderProps.EMISSION_COLOR, color);

    internal sealed class Listeners
    {
        public BoolEventData? OnDone;
        public BasicEventData? OnCough;
    }
}
