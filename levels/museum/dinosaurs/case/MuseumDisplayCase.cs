/// <summary>
/// A display case guarded by beams. Tripping one makes the case take its piece away; it gives it back once beams and case are clear, or the
/// player leaves.
/// </summary>
internal sealed class MuseumDisplayCase : Component
{
    const float RESET_INTERVAL = 2; // seconds

    static readonly Vector3 _handBoxSize = new(0.45f, 0.5f, 1);

    /// <summary>The teleport point in front of the case.</summary>
    internal required VXTeleportPointData _MonitoredTeleportPoint;

    /// <summary>Solid only while security is engaged.</summary>
    internal required Collider _ItemCatcher;

    internal required ParticleSystem _SmokeParticles;

    /// <summary>Where hands are looked for.</summary>
    internal uint _layerMask = Layers.Mask(GameLayers.PLAYER_HAND);

    internal required Transform _boxcastCenter;
    internal readonly Delegates _Delegates = new();

    readonly Collider[] _colliderBuffer = new Collider[10];
    List<SecurityLaserArray> _SecurityLasers = [];
    bool _securityEngaged;

    /// <summary>Beams that something has entered and not left yet.</summary>
    int _tripped;

    public bool CheckForHands() =>
        Space.FindInBox(_boxcastCenter.Position, _handBoxSize, Quaternion.Identity, _colliderBuffer, _layerMask, TriggerMode.Include) > 0;

    public void SetSecurityEngaged(bool on)
    {
        if (on == _securityEngaged)
            return;

        _securityEngaged = _ItemCatcher.Enabled = on;
        if (on)
        {
            StartRoutine(ResetWhenClear());
            _Delegates.OnSecurityTriggered?.Invoke();
            return;
        }

        _tripped = 0;
        foreach (var array in _SecurityLasers)
            array.ResetLasers();

        _Delegates.OnSecurityReset?.Invoke();
    }

    protected override void OnCreate()
    {
        _SecurityLasers = Object.GetAllInChildren<SecurityLaserArray>(includeInactive: true);
        _SmokeParticles.Object.ActiveSelf = false;
        _ItemCatcher.Enabled = false;
    }

    protected override void OnEnable()
    {
        Hear(SecurityLaserArray.OnLaserTripped, OnLaserTripped);
        Hear(SecurityLaserArray.OnLaserExit, OnLaserExit);
        Hear(VXTeleportManager.OnTeleportStart, OnTeleportAway);
    }

    IEnumerator ResetWhenClear()
    {
        do yield return VXYielders.WaitForSeconds(RESET_INTERVAL);
        while (_tripped > 0 || CheckForHands());

        SetSecurityEngaged(false);
    }

    void OnLaserTripped()
    {
        _tripped++;
        SetSecurityEngaged(true);
    }

    void OnLaserExit() => _tripped = Math.Max(0, _tripped - 1);

    void OnTeleportAway(VXTeleportPoint? startPoint, VXTeleportPoint destinationPoint)
    {
        if (_securityEngaged && startPoint?.Data == _MonitoredTeleportPoint)
            SetSecurityEngaged(false);
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnSecurityTriggered,
            OnSecurityReset;
    }
}

/// <summary>The case's animator wrapper.</summary>
internal sealed class MuseumDisplayCaseAnim : AnimBase
{
    internal readonly Listeners _Listeners = new();

    bool _securityTriggered;

    protected override IEnumerable<int> RequiredParameters => [AnimHashIDs.SECURITY_ON_TRIGGER, AnimHashIDs.SECURITY_OFF_TRIGGER];

    public void SecurityTriggered()
    {
        if (_securityTriggered)
            return;

        _securityTriggered = true;
        SetTrigger(AnimHashIDs.SECURITY_ON_TRIGGER);
    }

    public void SecurityReset()
    {
        if (!_securityTriggered)
            return;

        _securityTriggered = false;
        SetTrigger(AnimHashIDs.SECURITY_OFF_TRIGGER);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnSecurityTriggered, SecurityTriggered);
        Hear(_Listeners.OnSecurityReset, SecurityReset);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnSecurityTriggered,
            OnSecurityReset;
    }
}

/// <summary>Receives the sounds of the case's clips. Add it beside the animator.</summary>
internal sealed class MuseumDisplayCaseAnimEvents : Component
{
    [SoundName]
    const string CLOSE_SOUND = "BoneCase_Close",
        OPEN_SOUND = "BoneCase_Open",
        ASCEND_SOUND = "BoneCase_Ascend",
        DESCEND_SOUND = "BoneCase_Descend";

    public void OnClose() => VXAudioManager.PlaySound3DAtTransform(CLOSE_SOUND, Transform);

    public void OnOpen() => VXAudioManager.PlaySound3DAtTransform(OPEN_SOUND, Transform);

    public void OnAscend() => VXAudioManager.PlaySound3DAtTransform(ASCEND_SOUND, Transform);

    public void OnDescend() => VXAudioManager.PlaySound3DAtTransform(DESCEND_SOUND, Transform);
}

/// <summary>
/// The piece in a guarded case: it falls out of the hand that trips a beam, and can't be taken before the case has reset.
/// </summary>
internal sealed class DisplayCaseItem : Component
{
    /// <summary>Defaults to the item on this object.</summary>
    internal Item? _Item;

    internal readonly Listeners _Listeners = new();

    Item Item => _Item ??= Object.Get<Item>() ?? throw new InvalidOperationException($"{Object.Name} is shown in a case but is no item");

    protected override void OnEnable()
    {
        Hear(_Listeners.OnSecurityTriggered, OnSecurityTriggered);
        Hear(_Listeners.OnSecurityReset, OnSecurityReset);
    }

    void OnSecurityTriggered() => Item.InteractiveObject.LockSelection(this);

    void OnSecurityReset() => Item.InteractiveObject.UnlockSelection(this);

    internal sealed class Listeners
    {
        public BasicEventData? OnSecurityTriggered,
            OnSecurityReset;
    }
}
