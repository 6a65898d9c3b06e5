using static Vorlix.VXInput.Controller;

/// <summary>
/// A camera on an arm of hinges that keeps an eye on the player: on the nearest of head and hands, or on whatever has tripped the alarm.
/// The mummy's dance borrows it as a spotlight.
/// </summary>
internal sealed class SecurityCamera : Component
{
    const float CAMERA_TURN_LERP_SPEED = 5; // shares of the angle per second
    const float EYE_LERP_SPEED = 10; // shares of the angle per second
    const float MIN_TARGET_CHANGE_TIME = 2.5f; // seconds
    const float MAX_TARGET_CHANGE_TIME = 5; // seconds
    const int WAITS_COUNT = 15;
    const float RETURN_TIME = 1; // seconds
    const float MUMMY_TURN_TIME = 0.5f; // seconds
    const float INSIDE_BEAM = 14; // degrees between its axis and the player's head
    const float OUTSIDE_BEAM = 28; // degrees between its axis and the player's head
    const float DAZZLE = 0.08f; // what a player sees of a beam from within
    const float EXCLAMATION_HEIGHT = 0.2f; // metres

    internal required Transform _CameraBody,
        _Eye,
        _ExclamationLocation;
    internal required SimpleIKArm _RobotArm;

    /// <summary>The middle of the box in which the arm wanders; its local scale is half the box's size.</summary>
    internal required Transform _ArmTargetCenter;

    /// <summary>Metres between one target of the arm and the next, at most.</summary>
    internal float _maxDistanceToNextArmTarget = 0.3f;

    internal required VXTeleportPointData _TeleportPointToTrack;

    /// <summary>The cone of light, shown while it follows the mummy or a dancing player.</summary>
    internal SceneObject? _spotlight;

    internal readonly Listeners _Listeners = new();

    readonly float[] _waitTimes = new float[WAITS_COUNT];
    VXTeleportPoint? _TeleportPoint;
    Transform? _Head,
        _HandLeft,
        _HandRight;
    Transform? _securityTriggeredTransform;
    Routine? _mummyRoutine;
    Quaternion _defaultRotation,
        _defaultEyeRotation;
    Vector3 _armTargetCenterPos,
        _armTargetScale,
        _currentTarget;
    bool _playerOnTrackedPoint,
        _trackingPlayer,
        _securityEnabled,
        _securityTriggered;

    public enum Mode
    {
        Tracking = 0,
        Off = 1,
        Dance = 2,
    }

    public Mode CurrentMode { get; private set; } = Mode.Off;

    public bool IsSpotlightOn => _spotlight is { ActiveSelf: true };

    /// <summary>The hand or head that has tripped the alarm, for as long as it lasts.</summary>
    Transform? Offender => _securityTriggered ? _securityTriggeredTransform.Live() : null;

    /// <param name="isDancing">Leaves the spotlight and the arm as they are.</param>
    public void TrackPlayer(bool val, bool isDancing)
    {
        if (val == _trackingPlayer)
            return;

        if (!isDancing)
            HideSpotlight();

        StopFollowingMummy();
        _trackingPlayer = val;
        CurrentMode = val ? Mode.Tracking : Mode.Off;
        if (val)
        {
            Tween.Kill(_CameraBody);
            Tween.Kill(_Eye);
            StopRoutines();
            StartRoutine(LookRoutine());
            if (!isDancing)
                StartRoutine(ArmRoutine());
        }
        else if (!isDancing)
        {
            MoveToDefaultPosition();
        }
    }

    public void UpdateTrackPlayer()
    {
        if (_securityEnabled)
            TrackPlayer(_playerOnTrackedPoint, isDancing: false);
    }

    public void MoveToDefaultPosition()
    {
        StopFollowingMummy();
        Tween.Kill(_CameraBody);
        Tween.Kill(_Eye);
        Tween.Rotation(_CameraBody, _defaultRotation, RETURN_TIME).Ease(Ease.OutQuad);
        // Not to the world's axes, in which the lens would vanish into a camera that looks the other way.
        Tween.LocalRotation(_Eye, _defaultEyeRotation, RETURN_TIME).Ease(Ease.OutQuad);
        _RobotArm.ReturnToDefaultPose(RETURN_TIME, Ease.OutQuad);
    }

    /// <summary>Puts the mummy in the spotlight, and keeps him there as he walks.</summary>
    public void LookAtMummy()
    {
        if (Scenes.FindFirst<MummyCharacter>() is not { } mummy)
            return;

        CurrentMode = Mode.Dance;
        _spotlight?.ActiveSelf = true;
        _RobotArm.InverseKinematics(mummy.SpotlightTarget.Position);
        Tween.Kill(_CameraBody);
        Restart(ref _mummyRoutine, FollowRoutine(mummy.SpotlightTarget));
    }

    public void HideSpotlight() => _spotlight?.ActiveSelf = false;

    public void SetSecurityEnabled(bool on)
    {
        _securityEnabled = on;
        MoveToDefaultPosition();
        if (on)
            return;

        // Switched off, the camera droops and looks at the floor.
        Tween.Kill(_CameraBody);
        Tween.Kill(_RobotArm);
        Tween
            .Rotation(_CameraBody, Rotations.Look(-Vector3.UnitY, Vector3.Transform(Vector3.UnitZ, _defaultRotation)), RETURN_TIME)
            .Ease(Ease.OutQuad);
        foreach (var joint in _RobotArm.Joints)
            Tween.LocalRotation(joint.Transform, Quaternion.Identity, RETURN_TIME).Ease(Ease.OutQuad);
    }

    protected override void OnCreate()
    {
        _TeleportPoint = VXTeleportManager.GetPoint(_TeleportPointToTrack);
        (_defaultRotation, _defaultEyeRotation) = (_CameraBody.Rotation, _Eye.LocalRotation);
        (_armTargetCenterPos, _armTargetScale) = (_ArmTargetCenter.Position, _ArmTargetCenter.LocalScale);
        _currentTarget = _armTargetCenterPos;
        for (var i = 0; i < WAITS_COUNT; i++)
            _waitTimes[i] = RandomSource.Gameplay.Range(MIN_TARGET_CHANGE_TIME, MAX_TARGET_CHANGE_TIME);
    }

    protected override void OnEnable()
    {
        Hear(_TeleportPoint?.OnPointEntered, OnPointEntered);
        Hear(_TeleportPoint?.OnPointExited, OnPointExited);
        Hear(_Listeners.OnPlayerWearGuardHat, UpdateTrackPlayer);
        Hear(_Listeners.OnPlayerTakeOffGuardHat, UpdateTrackPlayer);
        Hear(_Listeners.OnSecurityEnabled, OnSecurityEnabled);
        Hear(_Listeners.OnSecurityDisabled, OnSecurityDisabled);
        Hear(_Listeners.OnSecurityTriggered, OnSecurityTriggered);
        Hear(_Listeners.OnSecurityReset, OnSecurityReset);
    }

    protected override void OnStart()
    {
        (_HandLeft, _HandRight) = (HandWatcher.FindHand(LHandController)?.Transform, HandWatcher.FindHand(RHandController)?.Transform);
        _Head = VXCameraRig.instance.GetCenter();
        HideSpotlight();
    }

    // ---- what it hears

    void OnPointEntered()
    {
        _playerOnTrackedPoint = true;
        UpdateTrackPlayer();
    }

    void OnPointExited()
    {
        _playerOnTrackedPoint = false;
        UpdateTrackPlayer();
    }

    void OnSecurityEnabled() => SetSecurityEnabled(true);

    void OnSecurityDisabled() => SetSecurityEnabled(false);

    void OnSecurityTriggered(Transform? offender)
    {
        PoolManager.Instance?.Spawn(
            AlertSign.Template,
            _ExclamationLocation.Position + EXCLAMATION_HEIGHT * _CameraBody.Up,
            Quaternion.Identity,
            _ExclamationLocation
        );
        (_securityTriggeredTransform, _securityTriggered) = (offender, true);
    }

    void OnSecurityReset() => _securityTriggered = false;

    // ---- motion

    /// <summary>From within, a beam would fill the view.</summary>
    void UpdateBeam()
    {
        var angle = Vectors.Angle(_CameraBody.Forward, _Head!.Position - _CameraBody.Position);
        var visibility = float.Lerp(DAZZLE, 1, Scalars.InverseLerp(INSIDE_BEAM, OUTSIDE_BEAM, angle));
        _spotlight?.Get<MeshRenderer>()?.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);
    }

    void StopFollowingMummy()
    {
        _mummyRoutine?.Stop();
        _mummyRoutine = null;
    }

    IEnumerator FollowRoutine(Transform target)
    {
        var from = _CameraBody.Rotation;
        for (var time = 0f; ; time += Time.Delta)
        {
            var progress = Math.Min(1, time / MUMMY_TURN_TIME);
            _CameraBody.Rotation = Quaternion.Slerp(
                from,
                Rotations.Look(target.Position - _CameraBody.Position),
                progress * (2 - progress)
            );
            _Eye.LocalRotation = Quaternion.Slerp(_Eye.LocalRotation, _defaultEyeRotation, progress);
            UpdateBeam();
            yield return VXYielders.EndOfFrame;
        }
    }

    IEnumerator LookRoutine()
    {
        yield return VXYielders.EndOfFrame;
        while (_trackingPlayer)
        {
            var look = Rotations.Look((Offender?.Position ?? FindNearestBodyPart()) - _CameraBody.Position);
            _Eye.Rotation = Quaternion.Slerp(_Eye.Rotation, look, Math.Min(1, Time.Delta * EYE_LERP_SPEED));
            _CameraBody.Rotation = Quaternion.Slerp(_CameraBody.Rotation, look, Math.Min(1, Time.Delta * CAMERA_TURN_LERP_SPEED));
            UpdateBeam();
            yield return VXYielders.EndOfFrame;
        }
    }

    IEnumerator ArmRoutine()
    {
        while (true)
        {
            _currentTarget = PickArmTarget();
            if (!_trackingPlayer)
                yield break;

            var holdTime = _waitTimes[RandomSource.Gameplay.Range(0, WAITS_COUNT)];
            for (var time = 0f; time < holdTime && _trackingPlayer; time += Time.Delta)
            {
                _RobotArm.InverseKinematics(Offender?.Position ?? _currentTarget);
                yield return null;
            }
        }
    }

    Vector3 PickArmTarget()
    {
        var random = RandomSource.Gameplay;
        var target =
            _armTargetCenterPos + _armTargetScale * new Vector3(random.Range(-1f, 1f), random.Range(-1f, 1f), random.Range(-1f, 1f));
        var step = target - _currentTarget;
        return step.Length() > _maxDistanceToNextArmTarget ? _currentTarget + _maxDistanceToNextArmTarget * step.Normalized() : target;
    }

    /// <summary>Either hand goes before the head if it is nearer than that, and the right one before the left.</summary>
    Vector3 FindNearestBodyPart()
    {
        var from = _CameraBody.Position;
        var target = _Head!.Position;
        var headDistance = Vector3.DistanceSquared(from, target);
        foreach (var hand in (ReadOnlySpan<Transform?>)[_HandLeft, _HandRight])
        {
            if (hand is not null && Vector3.DistanceSquared(from, hand.Position) < headDistance)
                target = hand.Position;
        }

        return target;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnPlayerWearGuardHat,
            OnPlayerTakeOffGuardHat,
            OnSecurityEnabled,
            OnSecurityDisabled,
            OnSecurityReset;
        public TransformEventData? OnSecurityTriggered;
    }
}
