using static Vorlix.VXInput.Controller;

/// <summary>
/// The alarm of one exhibit. While it is on, a hand or the head inside one of its boxes trips it, and so does a guarded piece in a hand.
/// Tripped, it locks teleporting.
/// </summary>
internal sealed class SecuritySystem : Component
{
    const float RESET_DELAY = 0.5f; // seconds

    /// <summary>The boxes are watched only while the player stands here.</summary>
    internal required VXTeleportPointData _TeleportPointToTrackData;

    internal required SecurityArea[] _SecurityAreas;
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    VXTeleportPoint? _TeleportPointToTrack;
    bool _securityTriggered,
        _onTrackedTeleportPoint;

    // A guarded piece is held, so the boxes have no say.
    bool _isSelecting;
    Routine? _areaCheck;

    public bool SecurityEnabled { get; private set; } = true;

    public void SetSecurityEnabled(bool val)
    {
        SecurityEnabled = val;
        if (val)
            return;

        // Also for a held piece: its release no longer counts, and the player would stay locked in.
        _isSelecting = false;
        SetSecurityTriggered(false, null, hasSelection: false);
    }

    /// <param name="offendingTransform">The hand or head that tripped it.</param>
    /// <param name="hasSelection">The call is about a guarded piece in a hand, not about the boxes.</param>
    public void SetSecurityTriggered(bool val, Transform? offendingTransform, bool hasSelection)
    {
        // Also when a box has tripped it first: from now on only the hand that holds the piece can clear it.
        if (hasSelection)
            _isSelecting = val;
        else if (_isSelecting)
            return;

        if (val == _securityTriggered)
            return;

        _securityTriggered = val;
        if (!val)
        {
            VXTeleportManager.RemoveLock(this);
            CallLater(ResetSecurity, RESET_DELAY);
            return;
        }

        CancelCalls(ResetSecurity);
        VXTeleportManager.AddLock(this);
        _Delegates.OnSecurityTriggered?.Invoke();
        _Delegates.OnSecurityTriggeredByTransform?.Invoke(offendingTransform);
    }

    public void ResetSecurity() => _Delegates.OnSecurityReset?.Invoke();

    protected override void OnCreate()
    {
        _TeleportPointToTrack = VXTeleportManager.GetPoint(_TeleportPointToTrackData);
        foreach (var area in _SecurityAreas)
            area.Init();
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnSecurityEnabled, Enable);
        Hear(_Listeners.OnSecurityDisabled, Disable);
        Hear(_TeleportPointToTrack?.OnPointEntered, OnPointEntered);
        Hear(_TeleportPointToTrack?.OnPointExited, OnPointExited);
    }

    void Enable() => SetSecurityEnabled(true);

    void Disable() => SetSecurityEnabled(false);

    void OnPointEntered()
    {
        _onTrackedTeleportPoint = true;
        if (SecurityEnabled)
            StartOnce(ref _areaCheck, CheckAreas());
    }

    void OnPointExited() => _onTrackedTeleportPoint = false;

    /// <summary>Looks into one box a frame. The last part found in a pass is the one to blame.</summary>
    IEnumerator CheckAreas()
    {
        Transform?[] parts =
        [
            HandWatcher.FindHand(LHandController)?.Transform,
            HandWatcher.FindHand(RHandController)?.Transform,
            VXCameraRig.instance.GetCenter(),
        ];
        while (_onTrackedTeleportPoint)
        {
            Transform? offender = null;
            foreach (var area in _SecurityAreas)
            {
                foreach (var part in parts)
                {
                    if (part is not null && area.Contains(part.Position))
                        offender = part;
                }

                yield return null;
            }

            SetSecurityTriggered(offender is not null, offender, hasSelection: false);
        }

        SetSecurityTriggered(false, null, hasSelection: false);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnSecurityEnabled,
            OnSecurityDisabled;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnSecurityTriggered;

        /// <summary>Raised half a second after the alarm has cleared, if it stayed clear.</summary>
        public BasicEventData? OnSecurityReset;

        public TransformEventData? OnSecurityTriggeredByTransform;
    }
}

/// <summary>One box of a <see cref="SecuritySystem"/>. It stays where its location was when the level started.</summary>
/// <param name="_Bounds">The box around the location, in world axes.</param>
internal sealed record SecurityArea(Transform _Location, Bounds _Bounds)
{
    Bounds _runtimeBounds;

    public void Init() => _runtimeBounds = Bounds.FromCentre(_Location.Position + _Bounds.Centre, _Bounds.Size);

    public bool Contains(Vector3 position) => _runtimeBounds.Contains(position);
}
