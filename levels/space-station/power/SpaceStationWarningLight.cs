/// <summary>A beacon whose reflector turns while it is on.</summary>
internal sealed class SpaceStationWarningLight : Component
{
    internal required Transform _Spinner;
    internal required Light _Light;
    internal required Renderer _LensRenderer;
    internal float _spinSpeed = 1; // degrees a second
    internal Color _lensColor = Color.WHITE;

    /// <summary>Seconds until it switches itself off. Never unless above 0.</summary>
    internal float _duration = -1;

    /// <summary>A loop, if any.</summary>
    internal string _sound = "";

    internal readonly Listeners _Listeners = new();

    Routine? _timeout;
    Voice? _soundLoop;
    bool _isActive;

    /// <summary>
    /// Calls while it is on are ignored, so they neither restart the sound nor prolong the timeout.
    /// </summary>
    public void Activate()
    {
        if (_isActive)
            return;

        _isActive = true;
        _Light.Object.ActiveSelf = true;
        _LensRenderer.SetInstancedProperty(ShaderProps.EMISSION_COLOR, _lensColor);
        // Replaces a timeout that an early Deactivate left running, which would otherwise switch
        // this run off too soon.
        if (_duration > 0)
            Restart(ref _timeout, DeactivateLater());

        _soundLoop?.Stop();
        if (_sound != "")
            _soundLoop = VXAudioManager.PlaySound3DAtTransform(_sound, _Light.Transform);
    }

    public void Deactivate()
    {
        // Comes before the check, so a loop is told to stop even when the beacon is already off.
        _soundLoop?.Stop();
        if (!_isActive)
            return;

        _isActive = false;
        _Light.Object.ActiveSelf = false;
        _LensRenderer.SetInstancedProperty(ShaderProps.EMISSION_COLOR, Color.BLACK);
    }

    /// <summary>
    /// Matches _isActive, which starts as false: Deactivate would return before it reached the
    /// light.
    /// </summary>
    protected override void OnCreate() => _Light.Object.ActiveSelf = false;

    protected override void OnEnable()
    {
        Hear(_Listeners.OnActivate, Activate);
        Hear(_Listeners.OnDeactivate, Deactivate);
    }

    protected override void OnTick()
    {
        // Scaled by the time since the last tick, so the speed doesn't depend on the frame rate:
        // 150 degrees a second make 3 degrees in 0.02 seconds.
        if (_isActive)
            _Spinner.LocalRotation *= Rotations.Euler(0, _spinSpeed * Time.Delta, 0);
    }

    IEnumerator DeactivateLater()
    {
        yield return VXYielders.WaitForSeconds(_duration);
        Deactivate();
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnActivate,
            OnDeactivate;
    }
}
