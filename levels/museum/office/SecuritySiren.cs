/// <summary>A siren whose reflector turns under a glowing cover for as long as the alarm lasts.</summary>
internal sealed class SecuritySiren : Component
{
    const float HALF_TURN_TIME = 0.5f; // seconds

    internal required Transform _spinnerTransform;
    internal required Renderer _spinnerCover,
        _spinnerLightMesh;
    internal required Light _spinnerLight;
    internal Color _inactiveColor,
        _activeColor;

    [SoundName]
    internal string _alarmLoopSound = "";

    [Hears]
    internal required BasicEventData _startAlarmEvent,
        _endAlarmEvent;

    /// <summary>
    /// Null while no loop plays, which is how StartAlarm knows whether to start one.
    /// </summary>
    Voice? _alarmLoop;

    public void StartAlarm()
    {
        // A second start without an end would otherwise lay another endless turn over the first.
        Tween.Kill(_spinnerTransform);
        _spinnerLight.Enabled = true;
        SetColors(_activeColor, _activeColor);
        _alarmLoop ??= VXAudioManager.PlaySound3DAtTransform(_alarmLoopSound, _spinnerTransform);
        // Each loop adds 180 degrees to where the last one ended, which makes a full turn a
        // second. Linear easing keeps the speed even across the joins.
        Tween.RotateBy(_spinnerTransform, Vector3.UnitY, 180, HALF_TURN_TIME).Ease(Ease.Linear).Loops(Tween.INFINITE, LoopKind.Incremental);
    }

    public void EndAlarm()
    {
        // The turn has no end of its own, so it must be killed here. The reflector stays at the
        // angle it has reached.
        Tween.Kill(_spinnerTransform);
        _alarmLoop?.Stop();
        _alarmLoop = null;
        SetColors(_inactiveColor, Color.BLACK);
        _spinnerLight.Enabled = false;
    }

    protected override void OnCreate() => _spinnerLight.Enabled = false;

    protected override void OnEnable()
    {
        Hear(_startAlarmEvent, StartAlarm);
        Hear(_endAlarmEvent, EndAlarm);
    }

    void SetColors(Color cover, Color light)
    {
        _spinnerCover.SetInstancedProperty(ShaderProps.BASE_COLOR, cover);
        _spinnerLightMesh.SetInstancedProperty(ShaderProps.EMISSION_COLOR, light);
    }
}
