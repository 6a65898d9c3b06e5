/// <summary>Tammy's straw hat. Balloons tug at it; it burns well, and can be lit again once it has gone out.</summary>
internal sealed class StrawHat : StateMachine
{
    const int VELOCITY_BUFFER_SIZE = 10;
    const float LAUNCH_ANGLE = 60; // degrees
    const float LANDING_SPEED = 0.2f; // share of the flight's
    const float UPRIGHT = 0.8f; // cosine of the tilt
    const float HOP_SPEED = 2; // metres per second

    [SoundName]
    const string IGNITE_SOUND = "Hat_Ignite",
        FIRE_SOUND = "Hat_Fire_Loop";

    internal required AttachableItem _AttachableItem;
    internal required FlamableProperty _FlamableProp;

    /// <summary>Sways with the hat and fades by its visibility.</summary>
    internal required MeshRenderer _FlameRenderer;

    internal required VXPhysicsInteractiveObject _InteractiveObject;
    internal required Balloon[] _Balloons;

    /// <summary>Metres by which the flame trails, for each metre a second.</summary>
    internal float _velocityScale = 1;

    internal HarmonicMotion.SpringSettings _flameMoveSettings = new();
    internal float _igniteTime = 0.5f; // seconds
    internal float _extinguishTime = 0.25f; // seconds

    readonly Vector3[] _velocityBuffer = new Vector3[VELOCITY_BUFFER_SIZE];
    int _velocityBufferIndex;
    Vector3 _currentFlameVelocity,
        _springVelocity;
    float _currentFlameVisibility;
    bool _isFireEnabled = true,
        _isInitialized;
    Voice? _loopingFireCrackle;
    Routine? _flameRoutine;

    public enum State
    {
        Normal = 0,
        NoBalloons = 1,
        OnFire = 2,
    }

    /// <summary>Raised by the last balloon, unless the hat burns or has burnt before.</summary>
    public VXCallback OnAllBalloonsPopped { get; } = new();

    public AttachableItem AttachableItem => _AttachableItem;

    public bool IsOnFire => CurrentStateIndex == (int)State.OnFire;

    public bool AreAllBalloonsPopped => Array.TrueForAll(_Balloons, static balloon => balloon.IsPopped);

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        if (IsOnFire && Object.ActiveInHierarchy)
            SetFireEnabled(true, instantly: false);
        else if (stateIndex == (int)State.NoBalloons)
            SetFireEnabled(false, instantly: false);
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        if (IsOnFire && Object.ActiveInHierarchy)
            _FlamableProp.ToggleFire(true);
    }

    /// <summary>Throws the hat in a high arc. It can be taken where it lands.</summary>
    public void Launch(Transform destination) => StartRoutine(Fly(destination.Position));

    protected override void SetType() => StateMachineType = Type.Item;

    protected override void OnCreate()
    {
        base.OnCreate();
        SetFireEnabled(false, instantly: true);
    }

    protected override void OnEnable()
    {
        if (_isInitialized)
            CalculateSpring();

        // Before listening, or the flame's own start would count as news.
        SetFireEnabled(IsOnFire, instantly: true);
        _FlamableProp.ToggleFire(IsOnFire);
        Hear(_FlamableProp.OnFireToggled, OnFireToggled);
        Hear(_InteractiveObject.OnSettleComplete, TurnUpright);
        foreach (var balloon in _Balloons)
            Hear(balloon.OnPopped, OnBalloonPopped);
    }

    protected override void OnStart()
    {
        base.OnStart();
        StartRoutine(Initialise());
    }

    protected override void OnDisable()
    {
        _isInitialized = true;
        _loopingFireCrackle?.Stop();
        SetFireEnabled(false, instantly: true);
    }

    IEnumerator Initialise()
    {
        yield return null;
        CalculateSpring();
        _isInitialized = true;
        // Some saved games have it in the air.
        if (LoadedFromSave && !_AttachableItem.IsAttached)
            _InteractiveObject.SetCanBeSelected(true);
    }

    IEnumerator Fly(Vector3 destination)
    {
        yield return _InteractiveObject.Rigidbody.Fly(ProjectileMotion.CalculateMotion(Transform.Position, destination, LAUNCH_ANGLE));
        // It would slide on, and out of reach.
        _InteractiveObject.Rigidbody.velocity *= LANDING_SPEED;
        _InteractiveObject.QueueSettleRoutine();
        _InteractiveObject.SetCanBeSelected(true);
    }

    /// <summary>
    /// A hat that has come to rest on its crown or on its rim hops onto its brim. Flames that point down would look wrong.
    /// </summary>
    void TurnUpright()
    {
        var up = Transform.Up;
        if (up.Y > UPRIGHT || !_InteractiveObject.HasRigidbody || _InteractiveObject.Rigidbody.isKinematic)
            return;

        var hopTime = 2 * HOP_SPEED / Space.Gravity.Length();
        var axis = Vector3.Cross(up, Vector3.UnitY);
        _InteractiveObject.Rigidbody.velocity = HOP_SPEED * Vector3.UnitY;
        _InteractiveObject.Rigidbody.angularVelocity =
            MathF.Acos(Math.Clamp(up.Y, -1, 1)) / hopTime * (axis.Length() > 0.01f ? Vector3.Normalize(axis) : Transform.Right);
        _InteractiveObject.QueueSettleRoutine();
    }

    void OnBalloonPopped()
    {
        if (CurrentStateIndex <= (int)State.Normal && AreAllBalloonsPopped)
            OnAllBalloonsPopped.Run();
    }

    // ---- the fire

    /// <summary>A hat that is put away goes out without forgetting that it burns.</summary>
    void OnFireToggled(bool on)
    {
        if (Object.ActiveInHierarchy)
            SetState((int)(on ? State.OnFire : State.NoBalloons));
    }

    void SetFireEnabled(bool enabled, bool instantly)
    {
        if (_isFireEnabled == enabled)
            return;

        _isFireEnabled = enabled;
        Tween.Kill(this);
        if (enabled)
            Ignite(instantly);
        else
            GoOut(instantly);
    }

    void Ignite(bool instantly)
    {
        if (instantly)
        {
            SetFlameVisibility(1);
        }
        else
        {
            VXAudioManager.PlaySound3DAtTransform(IGNITE_SOUND, Transform);
            Tween.Value(_currentFlameVisibility, 1, _igniteTime, SetFlameVisibility).Ease(Ease.OutBack).Id(this);
        }

        _loopingFireCrackle = VXAudioManager.PlaySound3DFollowTransform(FIRE_SOUND, Transform);
        _FlameRenderer.Object.ActiveSelf = true;
        Restart(ref _flameRoutine, SwayFlame());
    }

    void GoOut(bool instantly)
    {
        _loopingFireCrackle?.FadeOutAndRelease();
        _loopingFireCrackle = null;
        if (!instantly)
        {
            Tween.Value(_currentFlameVisibility, 0, _extinguishTime, SetFlameVisibility).Ease(Ease.Linear).Id(this).OnComplete(HideFlame);
            return;
        }

        SetFlameVisibility(0);
        HideFlame();
    }

    void HideFlame()
    {
        _FlameRenderer.Object.ActiveSelf = false;
        (_currentFlameVelocity, _springVelocity) = (Vector3.Zero, Vector3.Zero);
        Array.Clear(_velocityBuffer);
    }

    void SetFlameVisibility(float visibility)
    {
        _currentFlameVisibility = visibility;
        _FlameRenderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);
    }

    IEnumerator SwayFlame()
    {
        while (_isFireEnabled)
        {
            CalculateSpring();
            HarmonicMotion.Calculate(ref _currentFlameVelocity, ref _springVelocity, GetMeanVelocity(), _flameMoveSettings.MotionParams);
            _FlameRenderer.SetInstancedProperty(ShaderProps.VELOCITY, _currentFlameVelocity);
            yield return null;
        }
    }

    Vector3 GetMeanVelocity()
    {
        _velocityBuffer[_velocityBufferIndex] = _InteractiveObject.HasRigidbody
            ? _velocityScale * _InteractiveObject.Rigidbody.velocity
            : Vector3.Zero;
        _velocityBufferIndex = (_velocityBufferIndex + 1) % VELOCITY_BUFFER_SIZE;
        var sum = Vector3.Zero;
        foreach (var velocity in _velocityBuffer)
            sum += velocity;

        return sum / VELOCITY_BUFFER_SIZE;
    }

    void CalculateSpring()
    {
        if (!_flameMoveSettings.IsInitialized)
            _flameMoveSettings.Calculate();
    }
}
