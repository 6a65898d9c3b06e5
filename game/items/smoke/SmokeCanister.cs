/// <summary>
/// Sprays smoke while its valve is open; the spray grows to its full reach and smokes every collider in it. Attaching the canister
/// closes the valve, and taking it off the fog machine opens it.
/// </summary>
internal sealed class SmokeCanister : Component
{
    const int HIT_DATA_BUFFER_SIZE = 20;
    const int VALVE_CLOSED = 0,
        VALVE_OPEN = 1;

    [SoundName]
    const string SPRAY_SOUND = "Fog_Machine_Spray_Loop";

    internal required SmokeAction _SmokeAction;

    /// <summary>The spray at full reach, along the origin's forward.</summary>
    internal required RaycastSettings _SpherecastSettings;

    /// <summary>Settle location 0 is closed, any other is open.</summary>
    internal required AnchoredInteractiveObject _Valve;

    internal float _timeToFullRaycastDist = 1; // seconds

    /// <summary>Defaults to the one on this object. Without any, the canister obeys only its valve.</summary>
    internal AttachableProperty? _OptionalAttachableProperty;

    internal AttachPointData? _fogMachineAttachPoint;
    internal readonly Listeners _Listeners = new();

    readonly RaycastHit[] _hits = new RaycastHit[HIT_DATA_BUFFER_SIZE];
    readonly Collider[] _overlaps = new Collider[HIT_DATA_BUFFER_SIZE];
    Voice? _spraySoundLoop;
    float _startTime;
    bool _wasAttachedToFogMachine;

    public VXCallback<bool> OnSmokeActivationUpdated { get; } = new();

    public bool IsSpraying { get; private set; }

    bool IsAttached => _OptionalAttachableProperty is { IsAttached: true };

    public void ToggleSmoker(bool on)
    {
        if (IsSpraying == on)
            return;

        (IsSpraying, _startTime) = (on, Time.Now);
        OnSmokeActivationUpdated.Run(on);
        if (on)
        {
            _spraySoundLoop?.Stop();
            _spraySoundLoop = VXAudioManager.PlaySound3DFollowTransform(SPRAY_SOUND, Transform);
        }
        else
        {
            _spraySoundLoop?.FadeOut();
        }
    }

    public void OnSwitchSettle(int settleIndex)
    {
        if (!IsAttached)
            ToggleSmoker(settleIndex > VALVE_CLOSED);
    }

    public void OnAttached()
    {
        _Valve.SettleIntoLockLocation(VALVE_CLOSED, instantly: true, speedMultiplier: 1);
        ToggleSmoker(false);
        if (IsAttached && _fogMachineAttachPoint is { } fogMachine)
            _wasAttachedToFogMachine = _OptionalAttachableProperty!.AttachPoint == AttachPointManager.GetAttachPoint(fogMachine);
    }

    public void OnDetached()
    {
        if (!_wasAttachedToFogMachine)
            return;

        _wasAttachedToFogMachine = false;
        _Valve.SettleIntoLockLocation(VALVE_OPEN, instantly: true, speedMultiplier: 1);
        ToggleSmoker(true);
    }

    protected override void OnCreate() => _OptionalAttachableProperty ??= Object.Get<AttachableProperty>();

    protected override void OnEnable()
    {
        Hear(_Listeners.OnSwitchSettle, OnSwitchSettle);
        Hear(_OptionalAttachableProperty?.OnAttached, OnAttached);
        Hear(_OptionalAttachableProperty?.OnDetached, OnDetached);
        _wasAttachedToFogMachine &= IsAttached;
        OnSwitchSettle(_Valve.SettleOptions.CurrentSettleLocationIndex);
    }

    protected override void OnTick()
    {
        if (!IsSpraying)
            return;

        var settings = _SpherecastSettings;
        var origin = settings.Origin ?? Transform;
        var reach = _timeToFullRaycastDist > 0 ? Math.Min(1, (Time.Now - _startTime) / _timeToFullRaycastDist) : 1;
        var radius = settings.Radius * reach;

        // A cast ignores what it starts in, which would leave everything close to the nozzle clear.
        var count = Space.FindInSphere(origin.Position, radius, _overlaps, settings.LayerMask, settings.QueryTriggers);
        for (var i = 0; i < count; i++)
            _hits[i] = new RaycastHit(_overlaps[i], origin.Position, -origin.Forward, 0);

        count += Space.SphereCastAll(
            origin.Position,
            radius,
            origin.Forward,
            settings.Distance * reach,
            _hits.AsSpan(count),
            settings.LayerMask,
            settings.QueryTriggers
        );
        foreach (var hit in _hits.AsSpan(0, count))
            _SmokeAction.TriggerAction(new ActionPayload(_SmokeAction, hit), hit.Collider.Object, null);
    }

    protected override void OnDisable()
    {
        // Otherwise the sound would outlast the canister.
        ToggleSmoker(false);
    }

    internal sealed class Listeners
    {
        /// <summary>The valve's settle channel.</summary>
        public IntEventData? OnSwitchSettle;
    }
}
