using static FishingLocations;

/// <summary>
/// The fisherman's motor boat. Its state is the index of the fishing location at which it lies, or to which it is on its way. It waits for
/// the fisherman to drive, and follows the tide down to the bottom.
/// </summary>
internal sealed class FishingBoat : StateMachine, IContentCheck
{
    const float STOPPING_DIST = 0.5f; // metres
    const float SLOWING_DIST = 2.5f; // metres
    const float MAX_TURN_ANGLE = 5; // degrees a tick
    const float MAX_SETTLE_TIME = 3; // seconds
    const float STRAIGHT_AHEAD = 0.5f;
    const int PATH_ITERATIONS = 10;

    [SoundName]
    const string MOVE_LOOP = "MotorBoat_Move_Loop",
        IDLE_LOOP = "MotorBoat_Idle_Loop";

    internal required VXInstanceIDData _FishingLocationsID,
        _SwampWaterID;
    internal required CharacterData _FishermanCharacterData,
        _GatorData;

    /// <summary>Holds the boat's art and the fisherman. It tilts, and the boat moves.</summary>
    internal required Transform _ArtContainer;

    /// <summary>What the fisherman holds, and where the motor sounds.</summary>
    internal required Transform _MotorHandle;

    internal MovementSettings _Movement = new();

    /// <summary>The fisherman's pose in the art container.</summary>
    internal TransformSettings _fishermanTransformSettings = new();

    FishermanCharacter _Fisherman = null!;
    FishingLocations _FishingLocations = null!;
    GatorCharacter? _Gator;
    SwampWater _SwampWater = null!;

    float _startingHeight;
    Routine? _travelRoutine,
        _settleRoutine;
    Quaternion _maxLocalPitchRot,
        _minLocalRollRot,
        _maxLocalRollRot,
        _currentRoll = Quaternion.Identity;
    Voice? _movementSound,
        _engineSound;

    /// <summary>
    /// Runs in each tick in which a boat moves or settles, with its normalized speed and turn amount, and the tick's seconds. A turn
    /// amount of 0.5 is straight ahead.
    /// </summary>
    public static VXEvent<float, float, float> OnMovementUpdated => Shared.Movement;

    /// <summary>Runs when a boat is called to another place, before it sets off, with that and the place of the fish.</summary>
    public static VXEvent<BoatLocation, Vector3> OnBoatTargetUpdated => Shared.Target;

    /// <summary>Runs at the end of each trip.</summary>
    public static VXCallback OnArrivedAtDestination => Shared.Arrived;

    public Transform ArtContainer => _ArtContainer;

    public Transform MotorHandle => _MotorHandle;

    public BoatLocation? TargetBoatLocation { get; set; }

    static State Shared => Run.Get<State>();

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        SnapToSavedLocation(stateIndex);
    }

    public override void OverrideInitialState(int stateIndex)
    {
        base.OverrideInitialState(stateIndex);
        SnapToSavedLocation(stateIndex);
    }

    public void MoveToBoatLocationImmediately(BoatLocation location, bool isWaterHigh)
    {
        SetState(location.Index);
        if (isWaterHigh)
        {
            Transform.SetPose(
                location.HighLocation.Position with
                {
                    Y = _startingHeight,
                },
                Rotations.Euler(0, location.HighLocation.Euler.Y, 0)
            );
            _Gator?.SetPinnedByBoat(false);
        }
        else
        {
            Transform.SetPose(
                location.LowLocation.Position,
                location.UseLowLocationRotation ? location.LowLocation.Rotation : Transform.Rotation
            );
            if (location.IsGatorLocation)
                _Gator?.SetPinnedByBoat(true);
        }

        Transform.MarkTeleport();
    }

    /// <summary>Sets off, unless the boat is on its way already: then it turns towards its new target.</summary>
    public void MoveToTargetLocation() => StartOnce(ref _travelRoutine, Travel());

    public void UpdateBoatTilt(float normalizedMoveSpeed, float normalizedTurnAmt, float deltaTime)
    {
        var pitch = Quaternion.Slerp(Quaternion.Identity, _maxLocalPitchRot, normalizedMoveSpeed);
        var roll = Quaternion.Slerp(_minLocalRollRot, _maxLocalRollRot, normalizedTurnAmt);
        _currentRoll = Quaternion.Slerp(_currentRoll, roll, Math.Clamp(_Movement.TurnSpeed * deltaTime, 0, 1));
        _ArtContainer.LocalRotation = _currentRoll * pitch;
        Shared.Movement.Raise(normalizedMoveSpeed, normalizedTurnAmt, deltaTime);
    }

    public void MovementComplete()
    {
        OnArrivedAtDestination.Run();
        _movementSound?.FadeOut(0.2f);
        _engineSound?.FadeOut(0.1f);
        (_movementSound, _engineSound) = (null, null);
    }

    public void OnFishingLocationDetermined(BoatLocation location, Vector3 fishPosition)
    {
        if (!_Fisherman.IsVisible)
            return;

        SetState(location.Index);
        TargetBoatLocation = location;
        Shared.Target.Raise(location, fishPosition);
        MoveToTargetLocation();
    }

    public void OnWaterHeightUpdated(bool isHigh)
    {
        if (TargetBoatLocation is { } location)
            MoveToBoatLocationImmediately(location, isHigh);
    }

    /// <summary>Moves the boat onto the location nearest to it. For authors.</summary>
    public void MoveToStartingPosition()
    {
        TargetBoatLocation = _FishingLocations.GetClosestLocationToPoint(Transform.Position, setAsLastClosestLocation: true);
        Transform.Position = TargetBoatLocation.HighLocation.Position with { Y = Transform.Position.Y };
    }

    public IEnumerable<string> FindContentProblems()
    {
        if (_Gator is null)
            yield return $"No character {_GatorData.Name} lies below the boat";
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _Fisherman = CharacterManager.GetCharacter<FishermanCharacter>(_FishermanCharacterData)
            ?? throw new InvalidOperationException($"{this} has no fisherman");
        _Fisherman.Transform.SetParent(_ArtContainer);
        _Fisherman.Transform.SetLocalPose(_fishermanTransformSettings.Position, _fishermanTransformSettings.Rotation);
        _Gator = CharacterManager.GetCharacter<GatorCharacter>(_GatorData);
        _FishingLocations = VXInstanceIDManager.GetComponentOnObject<FishingLocations>(_FishingLocationsID)!;
        _SwampWater = VXInstanceIDManager.GetComponentOnObject<SwampWater>(_SwampWaterID)!;

        _startingHeight = Transform.Position.Y;
        _maxLocalPitchRot = Rotations.AxisAngle(Vector3.UnitX, _Movement.MaxPitch);
        _minLocalRollRot = Rotations.AxisAngle(Vector3.UnitZ, -_Movement.MaxRoll);
        _maxLocalRollRot = Rotations.AxisAngle(Vector3.UnitZ, _Movement.MaxRoll);
    }

    protected override void OnEnable()
    {
        Hear(FishingLocations.OnFishingLocationDetermined, OnFishingLocationDetermined);
        Hear(SwampWater.OnWaterLevelChanged, OnWaterHeightUpdated);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    void SnapToSavedLocation(int index)
    {
        TargetBoatLocation = _FishingLocations.GetLocation(index, setAsLastClosestLocation: true);
        MoveToBoatLocationImmediately(TargetBoatLocation, _SwampWater.IsHigh);
    }

    IEnumerator Travel()
    {
        StopRoutine(_settleRoutine);
        while (!_Fisherman.IsDrivingBoat)
            yield return null;

        Tween.Kill(_ArtContainer);
        _movementSound?.Stop();
        _movementSound = VXAudioManager.PlaySound3DFollowTransform(MOVE_LOOP, _MotorHandle, volumePercentage: 0, pitch: 1);
        _engineSound = VXAudioManager.PlaySound3DFollowTransform(IDLE_LOOP, _MotorHandle, volumePercentage: 1, pitch: 0);

        var (position, rotation) = (Transform.Position, Transform.Rotation);
        var forward = Flat(Transform.Forward);
        var (speed, turn) = (0f, STRAIGHT_AHEAD);
        // The target may change on the way.
        while (FlatDistance(TargetBoatLocation!, position) is var distance && distance > STOPPING_DIST)
        {
            var seconds = Time.Delta;
            _FishingLocations.Spline.GetClosestPoint(position, PATH_ITERATIONS, out _, out var alpha);
            var ahead = float.Lerp(alpha, TargetBoatLocation!.SplineAlpha, Math.Clamp(seconds * _Movement.Acceleration, 0, 1));
            var look = Rotations.Look(Flat(_FishingLocations.Spline.GetPoint(ahead) - position));

            var heading = Scalars.Remap(Vector3.Dot(forward, Vector3.Transform(Vector3.UnitZ, look)), -1, 1, 0.1f, 1);
            speed = float.Lerp(
                speed,
                heading * Scalars.InverseLerp(0, SLOWING_DIST, distance),
                Math.Clamp(seconds * _Movement.Acceleration, 0, 1)
            );
            rotation = Quaternion.Slerp(rotation, look, Math.Clamp(seconds * speed * _Movement.TurnSpeed, 0, 1));
            var newForward = Vector3.Transform(Vector3.UnitZ, rotation);
            position += newForward * (seconds * _Movement.MoveSpeed * speed);
            Transform.SetPose(position, rotation);

            turn = Scalars.InverseLerp(MAX_TURN_ANGLE, -MAX_TURN_ANGLE, Vectors.SignedAngle(forward, newForward, Vector3.UnitY));
            UpdateBoatTilt(speed, turn, seconds);
            SoundMotor(speed, seconds);
            forward = newForward;
            yield return null;
        }

        _settleRoutine = StartRoutine(Settle(speed, turn));
        // The trip has carried on at the height at which it began.
        if (!_SwampWater.IsHigh)
            MoveToBoatLocationImmediately(TargetBoatLocation!, isWaterHigh: false);

        MovementComplete();
    }

    /// <summary>Comes to rest, the slower the faster the boat arrived.</summary>
    IEnumerator Settle(float speed, float turn)
    {
        var (start, duration) = (Time.Now, MAX_SETTLE_TIME * speed);
        for (var progress = 0f; progress < 1; )
        {
            progress = duration > 0 ? Math.Clamp((Time.Now - start) / duration, 0, 1) : 1;
            UpdateBoatTilt(float.Lerp(speed, 0, progress), float.Lerp(turn, STRAIGHT_AHEAD, progress), Time.Delta);
            yield return null;
        }
    }

    void SoundMotor(float speed, float seconds)
    {
        _movementSound?.Volume = speed;
        _engineSound?.Pitch = float.Lerp(_engineSound.Pitch, speed * 0.5f, Math.Clamp(seconds * 5, 0, 1));
    }

    static float FlatDistance(BoatLocation location, Vector3 from) => ((location.HighLocation.Position - from) with { Y = 0 }).Length();

    static Vector3 Flat(Vector3 vector) => (vector with { Y = 0 }).Normalized();

    /// <param name="MoveSpeed">Metres a second.</param>
    /// <param name="TurnSpeed">How quickly the boat turns and rolls.</param>
    /// <param name="Acceleration">How quickly it takes up speed, and how far ahead it looks along the spline.</param>
    /// <param name="MaxRoll">Degrees.</param>
    /// <param name="MaxPitch">Degrees.</param>
    internal sealed record MovementSettings(
        float MoveSpeed = 2,
        float TurnSpeed = 3,
        float Acceleration = 1.5f,
        float MaxRoll = 6,
        float MaxPitch = -4
    );

    sealed class State
    {
        public VXEvent<float, float, float> Movement { get; } = new();
        public VXEvent<BoatLocation, Vector3> Target { get; } = new();
        public VXCallback Arrived { get; } = new();
    }
}
