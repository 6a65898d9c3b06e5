using Vorlix;

/// <summary>The indicator for one step of the machine: mint once the step is done, blinking red on a misfire while it is not.</summary>
internal sealed class StepLight : Component
{
    const int BLINK_COUNT = 4;
    const float BLINK_SECONDS = 0.18f;                // seconds on, and as many off

    // Seconds. A step completed this soon after the load was restored from a save, and gets no chime.
    const float MUTE_AFTER_LOAD = 1;

    static readonly Color _doneColor = Color.Hex("#5FF0CF");
    static readonly Color _errorColor = Color.Hex("#FF4F6D");

    internal readonly Listeners _Listeners = new();

    Routine? _blinking;

    /// <summary>Pitch of the chime that plays when the step is done.</summary>
    public required float Pitch { get; init; }

    public bool IsDone { get; private set; }

    protected override void OnEnable()
    {
        _Listeners.OnDone?.Subscribe(SetDone);
        _Listeners.OnMisfire?.Subscribe(BlinkIfNotDone);
    }

    protected override void OnDisable()
    {
        _Listeners.OnDone?.Unsubscribe(SetDone);
        _Listeners.OnMisfire?.Unsubscribe(BlinkIfNotDone);
    }

    void SetDone(bool isDone)
    {
        IsDone = isDone;
        StopRoutine(_blinking);
        SetEmission(isDone ? _doneColor : Color.CLEAR);
        if (!isDone || Time.SinceLoad < MUTE_AFTER_LOAD)
            return;

        VXAudioManager.PlaySound3DAtTransform("Button_Press_Ding", Transform, pitch: Pitch);
        Effects.Spawn(Effects.Sparkle, Transform.Position + new Vector3(0, 0.05f, 0));
    }

    void BlinkIfNotDone()
    {
        StopRoutine(_blinking);
        if (!IsDone)
            _blinking = StartRoutine(Blink());
    }

    IEnumerator Blink()
    {
        for (var i = 0; i < 2 * BLINK_COUNT; i++)
        {
            SetEmission(i % 2 == 0 ? _errorColor : Color.CLEAR);
            yield return Wait.Seconds(BLINK_SECONDS);
        }
    }

    void SetEmission(Color color) => Object.Get<MeshRenderer>()?.SetInstancedProperty(ShaderProps.EMISSION_COLOR, color);

    internal sealed class Listeners
    {
        public BoolEventData? OnDone;
        public BasicEventData? OnMisfire;
    }
}
