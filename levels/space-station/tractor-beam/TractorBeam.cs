/// <summary>
/// A beam on a turning head, which pulls the satellite or the moon close, or pushes it away. It is one stronger than the station's power
/// level. Its camera feeds the monitor, and draws only when something has changed.
/// </summary>
internal sealed class TractorBeam : StateMachine
{
    const float FADE_TIME = 0.5f; // seconds
    const float RENDER_DELAY = 0.1f; // seconds
    const float PITCH_TIME = 0.3f; // seconds
    const float PULL_PITCH = 1.15f,
        PUSH_PITCH = 0.85f,
        LOW_PITCH = 0.3f;

    [SoundName]
    const string MOVE_START = "TractorBeam_Move_Start",
        MOVE_LOOP = "TractorBeam_Move_Loop",
        ROTATE_START = "TractorBeam_Rotate_Start",
        ROTATE_LOOP = "TractorBeam_Rotate_Loop",
        ROTATE_STOP = "TractorBeam_Rotate_Stop";

    internal required Transform _Head;

    /// <summary>Turns along with the head; forward faces the moon.</summary>
    internal required TriggeredObjectBase _HeadRotator;

    internal required MeshRenderer _BeamRenderer;

    /// <summary>By <see cref="Orientation"/>.</summary>
    internal required VXInstanceIDData[] _TargetsData;

    /// <summary>The beam leaves along its forward axis.</summary>
    internal required Transform _BeamOrigin;

    internal required Camera _Camera;
    internal required Renderer _LensRenderer;
    internal required VXTeleportPointData _TractorBeamControlTPData;
    internal required SpriteRenderer _ReticleRenderer;
    internal float _rotationSpeed = 100; // degrees a second
    internal HarmonicMotion.SpringSettings _BeamSpringSettings = new();
    internal Color _pullColor,
        _pullColorHDR,
        _pushColor,
        _pushColorHDR;
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    VXTeleportPoint? _TractorBeamControlTP;
    TractorBeamTarget[] _Targets = [];
    Quaternion _startingRot,
        _moonRot;
    /// <summary>
    /// Starts as Satellite, the enum's 0, which matches the head's starting rotation. It also picks
    /// the target of the next shot.
    /// </summary>
    Orientation _currentOrientation;
    float _currentBeamDist,
        _beamDistVelocity;
    /// <summary>
    /// _movingObject holds from ShootBeam until the target calls MoveObjectComplete, and keeps the
    /// shot's loop running. _initialized is set a frame after the start; turning orders heard
    /// before that are dropped, not kept for later.
    /// </summary>
    bool _movingObject,
        _initialized;
    int _spaceStationPowerLevel;
    Voice? _moveSound;

    public enum Orientation
    {
        Satellite = 0,
        Moon = 1,
    }

    /// <summary>
    /// The numbers must equal those of Orientation, because SetOrientation and FaceAtOnce cast one
    /// into the other.
    /// </summary>
    public enum State
    {
        FacingSatellite = 0,
        FacingMoon = 1,
    }

    /// <summary>The name of the object, for whoever looks it up.</summary>
    public static VXInstanceIDData InstanceID => NamedAssets.Asset<VXInstanceIDData>(nameof(TractorBeam));

    /// <summary>Strength of the current shot: negative pulls, positive pushes.</summary>
    public float Power { get; private set; }

    public State CurrentState => (State)CurrentStateIndex;

    public Transform BeamOrigin => _BeamOrigin;

    public Vector3 BeamDirection => _BeamOrigin.Forward;

    public Color BeamColor => Power < 0 ? _pullColor : _pushColor;

    public void OnPullButtonActivated()
    {
        // Level 0 gives -1 and level 2 gives -3, which in size passes the moon's required 2.5,
        // while level 1 with -2 falls short. Power is set before ShootBeam, whose routine reads
        // its sign.
        Power = -1 - _spaceStationPowerLevel;
        ShootBeam();
    }

    public void OnPushButtonActivated()
    {
        Power = _spaceStationPowerLevel + 1;
        ShootBeam();
    }

    /// <summary>Called by the target when its part of the shot is over.</summary>
    public void MoveObjectComplete() => (Power, _movingObject) = (0, false);

    public void SetOrientation(Orientation orientation, bool instantly)
    {
        // A repeated order ends here, even while the head is still on its way, since
        // _currentOrientation changes at the start of a turn and not at its end.
        if (orientation == _currentOrientation)
            return;

        SetState((int)orientation);
        _currentOrientation = orientation;
        if (instantly)
            _Head.Rotation = RotationTowards(orientation);
        else
            StartRoutine(Reorient(orientation));
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        FaceAtOnce(stateIndex);
    }

    public override void OverrideInitialState(int stateIndex)
    {
        base.OverrideInitialState(stateIndex);
        FaceAtOnce(stateIndex);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnCreate()
    {
        base.OnCreate();
        _TractorBeamControlTP = VXTeleportManager.GetPoint(_TractorBeamControlTPData);
        // The order must follow Orientation, whose number is the index: satellite first, then
        // moon. Each ID must lead to an object with a TractorBeamTarget; the moon's is used just
        // below.
        _Targets = [.. _TargetsData.Select(static id => VXInstanceIDManager.GetComponentOnObject<TractorBeamTarget>(id)!)];
        // The head must be placed facing the satellite, because turning back to it restores this
        // rotation.
        _startingRot = _Head.Rotation;
        // Measured once, from where the moon is at creation; later moves of the moon don't change
        // the aim.
        _moonRot = Rotations.Look(_Targets[(int)Orientation.Moon].BeamContactCenter.Position - _Head.Position);
        _BeamRenderer.Enabled = false;
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnPullButtonActivated, OnPullButtonActivated);
        Hear(_Listeners.OnPushButtonActivated, OnPushButtonActivated);
        Hear(_Listeners.OnOrientTowardMoon, OnOrientTowardMoon);
        Hear(_Listeners.OnOrientTowardSatellite, OnOrientTowardSatellite);
        Hear(SpaceStationPowerController.OnPowerLevelUpdated, OnSpaceStationPowerLevelUpdated);
        Hear(_TractorBeamControlTP?.OnPointEntered, RenderCameraSoon);
    }

    protected override void OnStart()
    {
        base.OnStart();
        StartRoutine(LateStart());
    }

    protected override void OnDisable()
    {
        // FadeLoop is reached only at the end of a shot or a turn, so a loop still running is cut
        // off here.
        StopLoop();
    }

    IEnumerator LateStart()
    {
        yield return null;
        _initialized = true;
        RenderCamera();
        _BeamSpringSettings.Calculate();
    }

    void OnSpaceStationPowerLevelUpdated(int powerLevel)
    {
        // Kept for the next button press; a shot under way retains the Power it began with.
        _spaceStationPowerLevel = powerLevel;
        RenderCameraSoon();
    }

    void OnOrientTowardMoon() => OrientOnceInitialized(Orientation.Moon);

    void OnOrientTowardSatellite() => OrientOnceInitialized(Orientation.Satellite);

    void OrientOnceInitialized(Orientation orientation)
    {
        if (_initialized)
            SetOrientation(orientation, instantly: false);
    }

    void FaceAtOnce(int stateIndex)
    {
        // Other indices would be cast to an Orientation that has no target, so they leave the head
        // alone.
        if (stateIndex is not ((int)State.FacingSatellite or (int)State.FacingMoon))
            return;

        _HeadRotator.GoToState(stateIndex == (int)State.FacingMoon ? TriggeredObjectBase.State.Forward : TriggeredObjectBase.State.Reverse);
        SetOrientation((Orientation)stateIndex, instantly: true);
    }

    Quaternion RotationTowards(Orientation orientation) => orientation == Orientation.Moon ? _moonRot : _startingRot;

    void RenderCamera() => _Camera.RequestRender();

    void RenderCameraSoon() => CallLater(RenderCamera, RENDER_DELAY);

    // ---- a shot

    void ShootBeam()
    {
        var target = _Targets[(int)_currentOrientation];
        // Set before MoveWithBeam, so that if the target calls MoveObjectComplete within that
        // call, the flag stays false and the shot's loop doesn't wait for an end that has already
        // come.
        _movingObject = true;
        target.MoveWithBeam();
        _Delegates.OnMoveObjectStart?.Invoke();
        StartRoutine(AdjustBeamEndPosition(target).WithoutSaving());
    }

    /// <summary>
    /// Runs a shot in three stages: the beam fades in, follows the target until MoveObjectComplete
    /// clears _movingObject, then fades out. The target must make that call, or the beam stays on.
    /// </summary>
    IEnumerator AdjustBeamEndPosition(TractorBeamTarget target)
    {
        // Direction and colours are taken now, because MoveObjectComplete sets Power to 0 while
        // the fade-out still needs the glow.
        var isPulling = Power <= 0;
        var (color, glow) = isPulling ? (_pullColor, _pullColorHDR) : (_pushColor, _pushColorHDR);
        InitBeamSettings(Power, color);
        ToggleBeamRenderer(true);
        (_currentBeamDist, _beamDistVelocity) = (0, 0);
        Tween.Value(0, 1, FADE_TIME, SetBeamVisibility).Ease(Ease.Linear).Target(_BeamRenderer);
        Tween.Value(0, 1, FADE_TIME, blend => UpdateLenseColor(Color.BLACK, glow, blend)).Ease(Ease.Linear).Target(_LensRenderer);
        _ReticleRenderer.Color = color;
        StopLoop();
        VXAudioManager.PlaySound3DAtTransform(MOVE_START, _Head);
        _moveSound = VXAudioManager.PlaySound3DAtTransform(MOVE_LOOP, _Head);
        TweenPitch(isPulling ? PULL_PITCH : PUSH_PITCH, PITCH_TIME);

        while (_movingObject)
        {
            // Waiting for the end of the frame lets the target move first, so the beam isn't
            // measured to where it was before.
            yield return VXYielders.EndOfFrame;
            var centre = target.BeamContactCenter.Position;
            // The beam ends at the near side of the target, not at its centre: with the origin 90
            // m from the moon's centre and a radius of 8, the contact lies 82 m away.
            var contact = centre + (_BeamOrigin.Position - centre).Normalized() * target.BeamContactRadius;
            // Distance and velocity start each shot at 0, so the beam springs out from the head
            // and then trails the contact point.
            HarmonicMotion.Calculate(
                ref _currentBeamDist,
                ref _beamDistVelocity,
                Vector3.Distance(_BeamOrigin.Position, contact),
                _BeamSpringSettings.MotionParams
            );
            SetBeamDistance(_currentBeamDist);
            RenderCamera();
        }

        // The renderer goes off only when the fade is complete; switching it off here would make
        // the beam vanish at once.
        Tween.Value(1, 0, FADE_TIME, SetBeamVisibility).Ease(Ease.Linear).Target(_BeamRenderer).OnComplete(() => ToggleBeamRenderer(false));
        Tween.Value(0, 1, FADE_TIME, blend => UpdateLenseColor(glow, Color.BLACK, blend)).Ease(Ease.Linear).Target(_LensRenderer);
        _ReticleRenderer.Color = Color.WHITE;
        FadeLoop();
        // Keeps requesting pictures for as long as the two fades last, or the monitor would go on
        // showing a lit beam.
        for (var end = Time.Now + FADE_TIME; Time.Now < end; )
        {
            RenderCamera();
            yield return null;
        }

        // Listeners hear of the end FADE_TIME after the target has finished. The last picture is
        // requested after them, so it can show what they change.
        _Delegates.OnMoveObjectComplete?.Invoke();
        RenderCamera();
    }

    void InitBeamSettings(float direction, Color color)
    {
        _BeamRenderer.SetInstancedProperty(ShaderProps.COLOR, color);
        _BeamRenderer.SetInstancedProperty(ShaderProps.DIRECTION, direction);
        // Without this, the length left by the last shot would show until the first spring step.
        SetBeamDistance(0);
    }

    void SetBeamDistance(float distance) => _BeamRenderer.SetInstancedProperty(ShaderProps.DISTANCE, distance);

    void SetBeamVisibility(float visibility) => _BeamRenderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);

    void UpdateLenseColor(Color start, Color target, float blend) =>
        _LensRenderer.SetInstancedProperty(ShaderProps.EMISSION_COLOR, Color.Lerp(start, target, blend));

    void ToggleBeamRenderer(bool on) => _BeamRenderer.Enabled = on;

    // ---- turning

    IEnumerator Reorient(Orientation orientation)
    {
        // The speed is in degrees a second, so a quarter turn at 100 takes 0.9 seconds.
        var turn = Tween.Rotation(_Head, RotationTowards(orientation), _rotationSpeed).SpeedBased().Ease(Ease.InOutSine);
        StopLoop();
        VXAudioManager.PlaySound3DAtTransform(ROTATE_START, _Head);
        _moveSound = VXAudioManager.PlaySound3DFollowTransform(ROTATE_LOOP, _Head, pitch: LOW_PITCH);
        TweenPitch(1, PITCH_TIME);
        while (turn.IsPlaying)
        {
            yield return VXYielders.EndOfFrame;
            RenderCamera();
        }

        VXAudioManager.PlaySound3DAtTransform(ROTATE_STOP, _Head);
        FadeLoop();
    }

    // ---- the running loop

    void TweenPitch(float pitch, float seconds)
    {
        if (_moveSound is { } loop)
            Tween.Of(loop, static voice => voice.Pitch, static (voice, value) => voice.Pitch = value, pitch, seconds);
    }

    void FadeLoop()
    {
        // Must come before the field is cleared, or TweenPitch finds no loop. The pitch sinks for
        // as long as the preset's fade-out lasts.
        TweenPitch(LOW_PITCH, _moveSound?.Group.Preset.FadeOutSeconds ?? 0);
        _moveSound?.FadeOut();
        _moveSound = null;
    }

    /// <summary>
    /// Shots and turns share _moveSound, so each calls this before storing a new loop; overwriting
    /// the field would leave the old loop playing with nothing to stop it.
    /// </summary>
    void StopLoop()
    {
        _moveSound?.Stop();
        _moveSound = null;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnMoveObjectStart,
            OnMoveObjectComplete;
    }

    /// <summary>
    /// OnEnable reads these, so they have to be set before the component is enabled.
    /// </summary>
    internal sealed class Listeners
    {
        public BasicEventData? OnPullButtonActivated,
            OnPushButtonActivated,
            OnOrientTowardMoon,
            OnOrientTowardSatellite;
    }
}
