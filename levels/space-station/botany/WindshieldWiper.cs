/// <summary>Wipes the goo off the window once it has power and the player looks at it.</summary>
internal sealed class WindshieldWiper : Component, IPowerable
{
    const float SWING = -150; // degrees

    [SoundName]
    const string WIPE = "WindshieldWiper";

    internal required VXInstanceIDData _GooWindowID;

    /// <summary>Turns about its forward axis.</summary>
    internal required Transform _Arm;

    /// <summary>
    /// The first is as wide as the blade is long, and black: it takes away the goo. The others draw the streaks that a blade leaves.
    /// </summary>
    internal required IReadOnlyList<Trail> _Trails;

    /// <summary>The player looks at the window.</summary>
    internal required ConditionChecker _GazeCondition;

    internal float _wipeTime = 5; // seconds, for all sweeps
    internal int _wipeCount = 4;
    internal readonly Delegates _Delegates = new();

    GooWindow? _GooWindow;
    Quaternion _armStartingRot,
        _armDestRot;
    Routine? _wiping;

    public static VXCallback OnWipingStart => Run.Get<State>().Start;

    public static VXCallback OnWipingComplete => Run.Get<State>().Complete;

    public bool IsPowered { get; set; }

    /// <summary>Nobody works the wiper by hand.</summary>
    public VXCallback? OnInteractionStart { get; set; }

    /// <inheritdoc cref="OnInteractionStart"/>
    public VXCallback? OnInteractionEnd { get; set; }

    public void SetPowered(bool powered)
    {
        if (powered == IsPowered)
            return;

        IsPowered = powered;
        CheckForWipe();
    }

    protected override void OnCreate()
    {
        _GooWindow = VXInstanceIDManager.GetComponentOnObject<GooWindow>(_GooWindowID);
        // An even number of sweeps ends where it began.
        _wipeCount += _wipeCount % 2;
        _armStartingRot = _Arm.Rotation;
        _armDestRot = _armStartingRot * Rotations.AxisAngle(Vector3.UnitZ, SWING);
        SetWiping(false);
    }

    protected override void OnEnable() => Hear(_GazeCondition.OnConditionsUpdated, OnGazeUpdated);

    void OnGazeUpdated(bool isLooking) => CheckForWipe();

    void CheckForWipe()
    {
        if (IsPowered && _GooWindow is { HasGoo: true } && _GazeCondition.AllConditionsMet)
            StartOnce(ref _wiping, Wipe());
    }

    IEnumerator Wipe()
    {
        OnWipingStart.Run();
        SetWiping(true);
        for (var sweep = 0; sweep < _wipeCount; sweep++)
        {
            VXAudioManager.PlaySound3DAtTransform(WIPE, Transform);
            // A trail that turns back on itself leaves lines far beyond the blade.
            foreach (var trail in _Trails)
                trail.Clear();

            var (from, to) = sweep % 2 == 0 ? (0, 1) : (1, 0);
            yield return Tween.Value(from, to, _wipeTime / _wipeCount, TurnArm).Ease(Ease.InOutSine).Target(this);
        }

        SetWiping(false);
        _Delegates.OnWindowWiped?.Invoke();
        OnWipingComplete.Run();
    }

    void SetWiping(bool isWiping)
    {
        foreach (var trail in _Trails)
            trail.IsEmitting = isWiping;
    }

    void TurnArm(float progress) => _Arm.Rotation = Quaternion.Slerp(_armStartingRot, _armDestRot, progress);

    internal sealed class Delegates
    {
        public BasicEventData? OnWindowWiped;
    }

    sealed class State
    {
        public VXCallback Start { get; } = new();
        public VXCallback Complete { get; } = new();
    }
}
