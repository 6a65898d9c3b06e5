/// <summary>
/// The round bee that rides in the lift, and fills a cell of the comb when the mallet hits its head. Stopping an upward ride in overdrive
/// tosses it out of its seat. Tossed into the keeper's smoker, it is stuck there for good.
/// </summary>
internal sealed class ConstructionBeeCharacter : BeeCharacter<ConstructionBeeAnim>
{
    /// <summary>
    /// The average over these frames decides how hard a launch is, so one uneven frame shifts it by
    /// a fifth at most.
    /// </summary>
    const int VELOCITY_BUFFER_SIZE = 5;
    /// <summary>
    /// The launch limit is compared with a squared length, so 0.1 stands for about 0.32 metres a
    /// second.
    /// </summary>
    const float SPRING_FREQUENCY = 10,
        MIN_SQR_LAUNCH_SPEED = 0.1f;
    const float RETURN_SPEED = 7; // metres a second
    const float DRY_VOMIT_TIME = 0.5f; // seconds
    const float BARF_FADE_TIME = 0.1f; // seconds
    const float STUCK_HEAD_SCALE = 0.763f;
    const float MOUTH_HEIGHT = 0.37f; // metres above the seat

    [SoundName]
    const string LAUNCH_SOUND = "BeeLift_Launch",
        HIT_SOUND = "Bee_Hit",
        LANDING_SOUND = "FS_Walk_Metal",
        BARF_LOOP = "Bee_Barf_Loop",
        PLUG_SOUND = "Smoker_Plug";

    internal required VXInstanceIDData _ScaffoldingIDData,
        _HoneycombWallIDData,
        _SmokerIDData;
    internal required ParticleSystem _honeyVomitParticles;
    internal readonly Listeners _Listeners = new();
    internal readonly Delegates _Delegates = new();

    /// <summary>
    /// The two launch maxima below are reached at full power; Launch scales both by the speed at
    /// which the ride ended.
    /// </summary>
    internal float _honeycombSearchRadius = 1; // metres
    internal float _honeycombFillSpeed = 1; // cells a second
    internal float _maxLaunchHeight = 10; // metres
    internal float _maxLaunchHangTime = 1; // seconds

    /// <summary>
    /// A ring of the latest frame velocities, with _velocityBufferIndex at the slot to overwrite
    /// next. Slots not yet written are zero and pull the average down.
    /// </summary>
    readonly Vector3[] _velocityBuffer = new Vector3[VELOCITY_BUFFER_SIZE];
    MechanicalScaffolding _Scaffolding = null!;
    HoneycombWall _HoneycombWall = null!;
    BeeSmoker _Smoker = null!;
    Transform _ScaffoldingReferenceLocation = null!;
    HarmonicMotion.DampenedSpringMotionParams _launchMotionParams;
    /// <summary>
    /// The position at the last tracked frame, and the speed Launch starts from.
    /// SetMovingVertically and Toss both write the latter before they call SetLaunching(true).
    /// </summary>
    Vector3 _lastPos,
        _lastAvgVelocity;
    int _velocityBufferIndex;
    /// <summary>
    /// _isMoving is true while either of the two directions is. A launch freezes both directions,
    /// so the flight through the air does not count as a ride.
    /// </summary>
    bool _isMoving,
        _isMovingLaterally,
        _isMovingVertically,
        _isLaunching;
    Voice? _vomitLoop;
    Routine? _fillRoutine;

    /// <summary>
    /// The values are the state indices handed to SetState and LoadIntoState, so renumbering them
    /// changes what a stored index means.
    /// </summary>
    public enum State
    {
        Normal = 0,
        StuckInSmoker = 1,
    }

    public VXCallback OnStuckInSmoker { get; } = new();

    /// <summary>In overdrive, the end of a ride up has tossed the bee.</summary>
    public VXCallback OnLaunched { get; } = new();

    public State CurrentState => (State)CurrentStateIndex;

    public bool IsStuckInSmoker => CurrentState == State.StuckInSmoker;

    public bool IsLaunching => _isLaunching;

    /// <summary>
    /// Where the bee's mouth will be once the lift has come to rest in a column. That goes by the seat: the head bobs, and a tossed bee is in
    /// the air.
    /// </summary>
    public Vector3 MouthAtRest =>
        _ScaffoldingReferenceLocation.Position + MOUTH_HEIGHT * Vector3.UnitY + _Scaffolding.LateralMover.WayToRest;

    /// <summary>The nearest empty cell within reach of the mouth at rest, if there is one.</summary>
    public HoneycombHex? FindCellToFill() => _HoneycombWall.FindNearestEmptyHexWithinRadius(MouthAtRest, _honeycombSearchRadius);

    /// <summary>
    /// Puts a loaded bee back in the smoker without the sound, the trigger or the callback of
    /// GetStuckInSmoker. The test comes after the base call because it reads the current state
    /// index.
    /// </summary>
    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        if (IsStuckInSmoker)
            AlignWithSmoker(_Smoker);
    }

    /// <summary>
    /// The state is set first: Launch and Fill test IsStuckInSmoker to break off, and whoever hears
    /// OnStuckInSmoker must already find it true.
    /// </summary>
    public void GetStuckInSmoker(BeeSmoker smoker)
    {
        SetState((int)State.StuckInSmoker);
        AlignWithSmoker(smoker);
        Anim.GetStuckInSmoker();
        OnStuckInSmoker.Run();
        VXAudioManager.PlaySound3DAtTransform(PLUG_SOUND, Transform);
    }

    /// <summary>
    /// Activating the particle object also tells Fill that the wind-up is over. Stopping leaves the
    /// object active, so honey already in the air can finish; Fill switches it off afterwards.
    /// </summary>
    public void PlayVomitParticles(bool play)
    {
        if (!play)
        {
            _honeyVomitParticles.Stop();
            return;
        }

        _honeyVomitParticles.Object.ActiveSelf = true;
        _honeyVomitParticles.Play();
    }

    /// <summary>Tosses the bee as the end of a ride at full speed would.</summary>
    public void Toss()
    {
        // Full speed gives Launch a power of 1. It must be written before SetLaunching, which
        // starts the routine that reads it.
        _lastAvgVelocity = _Scaffolding.TopSpeed * Vector3.UnitY;
        SetLaunching(true);
    }

    /// <summary>
    /// A repeated value is ignored, so a second toss in mid-air starts no second routine. Launch
    /// itself sets the value back to false on landing, but not when the smoker has caught the bee.
    /// </summary>
    public void SetLaunching(bool value)
    {
        if (value == _isLaunching)
            return;

        _isLaunching = value;
        Anim.SetLaunching(value);
        if (!value)
            return;

        StartRoutine(Launch());
        OnLaunched.Run();
        VXAudioManager.PlaySound3DAtTransform(LAUNCH_SOUND, Transform);
        VXAudioManager.PlaySound3DFollowTransform(HIT_SOUND, Transform);
    }

    /// <summary>
    /// Fills the nearest empty cell within reach of the bee's mouth, if there is one. Does nothing while the bee is at it.
    /// </summary>
    public void OnVomit()
    {
        // A stuck bee can't fill anything, yet reports completion at once, so that a listener is
        // not left waiting.
        if (IsStuckInSmoker)
            _Delegates.OnVomitComplete.Invoke();
        else
            StartOnce(ref _fillRoutine, Fill());
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Makes this bee the Owner through which ConstructionBeeVomitSMB starts the honey.
        OwnedSMB<ConstructionBeeCharacter>.Initialise(Anim.GetAnimator()!, this);
        _Scaffolding = VXInstanceIDManager.GetComponentOnObject<MechanicalScaffolding>(_ScaffoldingIDData)!;
        _HoneycombWall = VXInstanceIDManager.GetComponentOnObject<HoneycombWall>(_HoneycombWallIDData)!;
        _Smoker = VXInstanceIDManager.GetComponentOnObject<BeeSmoker>(_SmokerIDData)!;
        // Must start inactive, because Fill waits for this object to become active.
        _honeyVomitParticles.Object.ActiveSelf = false;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_Scaffolding.OnOverdriveStatusUpdated, Anim.SetIsInOverdrive);
        Hear(_Listeners.OnVomit, OnVomit);
    }

    protected override void OnStart()
    {
        base.OnStart();
        // Marks the seat as a child of the carriage. It keeps travelling with the lift while the
        // bee itself is unparented and in the air.
        _ScaffoldingReferenceLocation = new SceneObject("Scaffolding Reference Location", _Scaffolding.CarriageAttachPoint).Transform;
        _ScaffoldingReferenceLocation.LocalPosition = _Scaffolding.BeeAttachSettings.Position;
        _launchMotionParams = HarmonicMotion.CalcDampedSpringMotionParams(1, SPRING_FREQUENCY);
        // Only now has the lift seated the bee. That jump would count as a ride, and in overdrive its end as a launch.
        _lastPos = Transform.Position;
    }

    // After the lift has moved the bee.
    protected override void OnLate()
    {
        // A paused frame has no speed.
        if (!IsStuckInSmoker && Time.Delta > 0)
            TrackMotion();
    }

    /// <summary>
    /// Derives the speed from the distance covered since the last frame: 0.01 metres up in 0.02
    /// seconds is 0.5 metres a second, which at a top speed of 1 sets the vertical parameter to
    /// 0.5. Lateral travel is along Z.
    /// </summary>
    void TrackMotion()
    {
        var velocity = (Transform.Position - _lastPos) / Time.Delta;
        Anim.SetLateralSpeed(Normalize(velocity.Z));
        Anim.SetVerticalSpeed(Normalize(velocity.Y));
        if (!_isLaunching && _isMovingLaterally != (velocity.Z != 0))
        {
            _isMovingLaterally = !_isMovingLaterally;
            UpdateIsMoving();
        }

        // Runs before this frame's velocity enters the buffer. On the frame where the ride ends,
        // the average therefore covers the last moving frames and not the zero of the stop.
        SetMovingVertically(velocity.Y != 0);
        _velocityBuffer[_velocityBufferIndex] = velocity;
        _velocityBufferIndex = (_velocityBufferIndex + 1) % VELOCITY_BUFFER_SIZE;
        _lastPos = Transform.Position;

        // Divides by TopSpeed and not by MaxSpeed, which is 0 without power and would turn a
        // resting bee's speed into 0 / 0.
        float Normalize(float speed) => Math.Clamp(speed / _Scaffolding.TopSpeed, -1, 1);
    }

    /// <summary>
    /// Merges both directions, so changing from sideways to upward travel without a stop does not
    /// restart the ride animation.
    /// </summary>
    void UpdateIsMoving()
    {
        var isMoving = _isMovingLaterally || _isMovingVertically;
        if (isMoving == _isMoving)
            return;

        _isMoving = isMoving;
        Anim.SetIsMoving(isMoving);
    }

    /// <summary>
    /// Detects the end of a vertical ride, which in overdrive may become a launch. Outside
    /// overdrive it just updates the animation.
    /// </summary>
    void SetMovingVertically(bool moving)
    {
        if (_isLaunching || moving == _isMovingVertically)
            return;

        _isMovingVertically = moving;
        UpdateIsMoving();
        if (moving || !_Scaffolding.IsInOverdrive)
            return;

        // With upward speeds of 2, 2, 2, 2 and 1 the average is 1.8. At a top speed of 2 that is a
        // power of 0.9, and 9 of the default 10 metres.
        _lastAvgVelocity = Vector3.Zero;
        foreach (var velocity in _velocityBuffer)
            _lastAvgVelocity += velocity / VELOCITY_BUFFER_SIZE;

        // A ride down averages below zero and ends without a toss.
        if (_lastAvgVelocity.Y > 0)
            SetLaunching(true);
    }

    /// <summary>
    /// Flies the bee up on a spring, lets it hang, then brings it back to the seat. The smoker can
    /// catch it during any of the waits, so the state is tested again after each of them.
    /// </summary>
    IEnumerator Launch()
    {
        // Off the carriage, or the lift's further travel would carry the bee along in flight.
        Transform.SetParent(null);
        var power = Math.Clamp(_lastAvgVelocity.Y / _Scaffolding.TopSpeed, 0, 1);
        var (position, velocity) = (Transform.Position, new Vector3(0, _lastAvgVelocity.Y, 0));
        var target = position + new Vector3(0, power * _maxLaunchHeight, 0);
        // The spring takes one step before the speed is tested. A launch at 0.2 metres a second
        // has a square of 0.04, below the limit, and would otherwise end before it moved.
        do
        {
            HarmonicMotion.Calculate(ref position, ref velocity, target, _launchMotionParams);
            Transform.Position = position;
            yield return null;
        } while (!IsStuckInSmoker && velocity.LengthSquared() > MIN_SQR_LAUNCH_SPEED);

        if (!IsStuckInSmoker)
            yield return VXYielders.WaitForSeconds(power * _maxLaunchHangTime);

        // The smoker may have caught the bee while it hung in the air.
        if (IsStuckInSmoker)
            yield break;

        // Back under the carriage before the tween, which runs in local space and so ends at the
        // seat even if the lift has moved meanwhile.
        Transform.SetParent(_Scaffolding.CarriageAttachPoint);
        yield return Tween
            .LocalPosition(Transform, _ScaffoldingReferenceLocation.LocalPosition, RETURN_SPEED)
            .SpeedBased()
            .Ease(Ease.InSine);
        // When caught on the way down, the bee already belongs to the smoker and must not play its
        // landing.
        if (IsStuckInSmoker)
            yield break;

        VXAudioManager.PlaySound3DFollowTransform(HIT_SOUND, Transform);
        VXAudioManager.PlaySound3DFollowTransform(LANDING_SOUND, Transform);
        SetLaunching(false);
    }

    /// <summary>
    /// Holds the lift still from the request until the last honey is gone. SetVomiting starts the
    /// wind-up clip, whose end activates the particles, and that in turn lets this routine go on.
    /// </summary>
    IEnumerator Fill()
    {
        _Scaffolding.SetCanMove(false);
        // Wait for the landing: the cell is filled from the seat.
        while (_isLaunching && !IsStuckInSmoker)
            yield return null;

        if (IsStuckInSmoker)
        {
            EndVomit();
            yield break;
        }

        // Chosen once, after the landing. Without a cell in reach the bee still vomits, for
        // DRY_VOMIT_TIME.
        var cell = FindCellToFill();
        Anim.SetVomiting(true);
        while (!_honeyVomitParticles.Object.ActiveSelf)
            yield return null;

        _vomitLoop = VXAudioManager.PlaySound3DAtTransform(BARF_LOOP, BodyRefs._Head);
        if (cell is null)
            yield return VXYielders.WaitForSeconds(DRY_VOMIT_TIME);

        while (cell is { IsFull: false })
        {
            cell.IncrementFillAmount(_honeycombFillSpeed * Time.Delta);
            yield return null;
        }

        PlayVomitParticles(false);
        Anim.SetVomiting(false);
        _vomitLoop?.FadeOut(BARF_FADE_TIME);
        // Deactivating the object at once would make the honey still in the air vanish.
        while (_honeyVomitParticles.IsAlive())
            yield return null;

        _honeyVomitParticles.Object.ActiveSelf = false;
        EndVomit();
    }

    /// <summary>
    /// Both ways out of Fill come through here, so the lift is released whether or not the bee got
    /// stuck. It can move again before listeners hear of the completion.
    /// </summary>
    void EndVomit()
    {
        _Scaffolding.SetCanMove(true);
        _Delegates.OnVomitComplete.Invoke();
    }

    /// <summary>
    /// Kills the return tween first, or it would go on moving the bee after it has changed parents.
    /// </summary>
    void AlignWithSmoker(BeeSmoker smoker)
    {
        Tween.Kill(Transform);
        Transform.SetParent(smoker.BeeAttachPoint);
        Transform.LocalPosition = Vector3.Zero;
        Transform.Rotation = Rotations.Look(-Vector3.UnitX);
        BodyRefs._Head!.LocalScale = new Vector3(STUCK_HEAD_SCALE);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnVomit;
    }

    internal sealed class Delegates
    {
        /// <summary>
        /// Invoked without a null check, so it must be assigned before the first OnVomit.
        /// </summary>
        public BasicEventData OnVomitComplete = null!;
    }
}

internal sealed class ConstructionBeeAnim : BeeAnim
{
    const float SPEED_DAMP_TIME = 0.25f; // seconds

    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.MOVING_BOOL,
            AnimHashIDs.MOVE_TRIGGER,
            AnimHashIDs.LATERAL_SPEED_FLOAT,
            AnimHashIDs.VERTICAL_SPEED_FLOAT,
            AnimHashIDs.IS_IN_OVERDRIVE_FLOAT,
            AnimHashIDs.IS_LAUNCHING_BOOL,
            AnimHashIDs.LAUNCH_TRIGGER,
            AnimHashIDs.IS_VOMITING_BOOL,
            AnimHashIDs.VOMIT_TRIGGER,
            AnimHashIDs.IS_STUCK_IN_SMOKER_BOOL,
            AnimHashIDs.GET_STUCK_IN_SMOKER_TRIGGER,
        ];

    /// <summary>
    /// Sets the bool without the trigger, so the graph reaches the stuck pose from Standing and not
    /// through the transition for being caught.
    /// </summary>
    public override void LoadIntoState(int stateIndex)
    {
        if (stateIndex == (int)ConstructionBeeCharacter.State.StuckInSmoker)
            SetBool(AnimHashIDs.IS_STUCK_IN_SMOKER_BOOL, true);

        base.LoadIntoState(stateIndex);
    }

    public void SetIsMoving(bool isMoving)
    {
        SetBool(AnimHashIDs.MOVING_BOOL, isMoving);
        if (isMoving)
            SetTriggerThenReset(AnimHashIDs.MOVE_TRIGGER);
    }

    public void SetLateralSpeed(float speed) =>
        GetAnimator()?.SetFloat(AnimHashIDs.LATERAL_SPEED_FLOAT, speed, SPEED_DAMP_TIME, Time.Delta);

    public void SetVerticalSpeed(float speed) =>
        GetAnimator()?.SetFloat(AnimHashIDs.VERTICAL_SPEED_FLOAT, speed, SPEED_DAMP_TIME, Time.Delta);

    /// <summary>
    /// A float because the graph compares it with a threshold of 0.5.
    /// </summary>
    public void SetIsInOverdrive(bool isInOverdrive) => SetFloat(AnimHashIDs.IS_IN_OVERDRIVE_FLOAT, isInOverdrive ? 1 : 0);

    public void SetLaunching(bool isLaunching) => SetBoolAndTrigger(AnimHashIDs.IS_LAUNCHING_BOOL, AnimHashIDs.LAUNCH_TRIGGER, isLaunching);

    public void GetStuckInSmoker()
    {
        SetBool(AnimHashIDs.IS_STUCK_IN_SMOKER_BOOL, true);
        SetTrigger(AnimHashIDs.GET_STUCK_IN_SMOKER_TRIGGER);
    }
}

/// <summary>Lets the honey flow when the wind-up is over.</summary>
internal sealed class ConstructionBeeVomitSMB : OwnedSMB<ConstructionBeeCharacter>
{
    /// <summary>
    /// Leaving the wind-up state activates the particle object, for which Fill is waiting.
    /// </summary>
    protected override void OnAdvancedStateExit(StateInfo state) => Owner?.PlayVomitParticles(true);
}
