/// <summary>
/// Bud, as he runs through the <see cref="VideoGame"/>. He runs by himself, along his forward axis, and jumps when the console's button is
/// pushed. Lava and the swarm kill him, and the trampoline takes him to the next level.
/// </summary>
internal sealed class VideoGameCharacter : CharacterBase
{
    const int RAYCAST_COUNT = 3;
    const float EXIT_HEIGHT = 5; // metres

    [SoundName]
    const string START_SOUND = "ButterGame_Start",
        JUMP_SOUND = "ButterGame_Jump",
        HIT_SOUND = "ButterGame_Hit",
        FALL_SOUND = "ButterGame_Fall";

    internal required Body _Rigidbody;
    internal required VXInstanceIDData _TrampolineID;

    /// <summary>The television, from which all sounds of the game come.</summary>
    internal required VXInstanceIDData _gameTVID;

    /// <summary>The change of velocity by which a jump begins.</summary>
    internal Vector3 _jumpVector;

    /// <summary>
    /// Settings of the three rays that look for the ground. The outer two start three radii before and behind the origin.
    /// </summary>
    internal RaycastSettings _raycastSettings;

    internal readonly Listeners _Listeners = new();

    VideoGame _VideoGame = null!;
    VideoGameTrampoline _Trampoline = null!;
    SceneObject _television = null!;
    Vector3 _startingPoint;
    bool _jumpRequested;
    bool _isGrounded = true;

    public enum State
    {
        None = 0,
        Intro = 1,
        Play = 2,
        Dead = 3,
        Win = 4,
    }

    public VideoGameCharacterAnim Anim { get; private set; } = null!;

    public State CurrentState => (State)CurrentStateIndex;

    public bool IsPlaying => CurrentState == State.Play;

    public bool IsGrounded => _isGrounded;

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        switch (CurrentState)
        {
            case State.None:
                _Rigidbody.IsKinematic = true;
                Transform.Position = _startingPoint;
                Tween.Kill(_ArtContainer!.Transform);
                _ArtContainer.Transform.LocalPosition = Vector3.Zero;
                Anim.Restart();
                break;
            case State.Intro:
                PlaySound(START_SOUND);
                break;
            case State.Play:
                _Rigidbody.IsKinematic = false;
                StartRoutine(Play());
                break;
            case State.Dead:
                _Rigidbody.IsKinematic = true;
                Anim.Die();
                Drop();
                PlaySound(FALL_SOUND);
                break;
            case State.Win:
                _Rigidbody.IsKinematic = true;
                StartRoutine(Win());
                break;
        }
    }

    protected override void InitAnimReferences() => Anim = (VideoGameCharacterAnim)_Anim;

    protected override void OnCreate()
    {
        base.OnCreate();
        _VideoGame = Object.GetInParents<VideoGame>()!;
        _Trampoline = VXInstanceIDManager.GetComponentOnObject<VideoGameTrampoline>(_TrampolineID)!;
        _television = VXInstanceIDManager.GetObject(_gameTVID)!.Object;
        _startingPoint = Transform.Position;
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnButtonPressed, OnButtonPressed);
        Hear(VideoGameLava.OnCharacterHit, OnDeadlyHit);
        Hear(VideoGameBeeSwarm.OnHitPlayer, OnDeadlyHit);
        Hear(_Trampoline.OnCharacterHit, OnTrampolineHit);
        Hear(_VideoGame.OnStateUpdated, OnGameStateUpdated);
    }

    void OnGameStateUpdated(int stateIndex)
    {
        // The first three states are those of the game. Dying and winning begin here.
        if (stateIndex is (int)VideoGame.State.StartMenu or (int)VideoGame.State.Intro or (int)VideoGame.State.Gameplay)
            SetState(stateIndex);
    }

    void OnButtonPressed()
    {
        if (IsPlaying)
            _jumpRequested = true;
    }

    void OnDeadlyHit()
    {
        // Once the game is won, nothing kills the character any more.
        if (CurrentState == State.Win)
            return;

        SetState((int)State.Dead);
        PlaySound(HIT_SOUND);
    }

    void OnTrampolineHit()
    {
        if (CurrentState != State.Win)
            SetState((int)State.Win);
    }

    IEnumerator Play()
    {
        // The push that starts the run isn't a jump, nor is one from the instant of the last death.
        yield return VXYielders.FixedUpdate;
        _jumpRequested = false;
        while (IsPlaying)
        {
            Step();
            yield return VXYielders.FixedUpdate;
        }
    }

    void Step()
    {
        SetGrounded(FindGround());
        // A push in the air is dropped, and not kept for the landing.
        _jumpRequested &= _isGrounded;
        var change = Vector3.Zero;
        if (_jumpRequested)
        {
            _jumpRequested = false;
            change += _jumpVector;
            SetGrounded(false);
            Anim.Jump();
            PlaySound(JUMP_SOUND);
        }

        var (speed, maxSpeed) = ((_Rigidbody.Velocity with { Y = 0 }).Length(), MovementSettings.maxSpeed);
        Anim.SetNormalizedMoveSpeed(Scalars.InverseLerp(0, maxSpeed, speed), Time.Step);
        if (speed < maxSpeed)
            change += Time.Step * maxSpeed * Transform.Forward;

        _Rigidbody.AddForce(change, ForceMode.VelocityChange);
    }

    bool FindGround()
    {
        var (origin, spacing) = (_raycastSettings.Origin!.Position, _raycastSettings.Radius * RAYCAST_COUNT * Transform.Forward);
        for (var i = -1; i < RAYCAST_COUNT - 1; i++)
        {
            if (
                Space.Raycast(
                    origin + i * spacing,
                    -Vector3.UnitY,
                    _raycastSettings.Distance,
                    out _,
                    _raycastSettings.LayerMask,
                    _raycastSettings.QueryTriggers
                )
            )
                return true;
        }

        return false;
    }

    void SetGrounded(bool isGrounded)
    {
        if (_isGrounded == isGrounded)
            return;

        _isGrounded = isGrounded;
        Anim.SetGrounded(isGrounded);
    }

    /// <summary>Lets the pictures fall to the ground, or into a pit. The camera stays with the body.</summary>
    void Drop()
    {
        const float MAX_HEIGHT = 4,
            SINKS_BY = 0.9f; // metres
        var isOverGround = Space.Raycast(
            _raycastSettings.Origin!.Position,
            -Vector3.UnitY,
            MAX_HEIGHT,
            out var ground,
            _raycastSettings.LayerMask,
            _raycastSettings.QueryTriggers
        );
        var height = isOverGround ? Transform.Position.Y - ground.Point.Y : SINKS_BY;
        if (height > 0)
            Tween
                .LocalHeight(_ArtContainer!.Transform, -height, MathF.Sqrt(2 * height / Space.GRAVITY))
                .Ease(isOverGround ? Ease.InQuad : Ease.OutQuad);
    }

    IEnumerator Win()
    {
        var speed = MovementSettings.maxSpeed;
        SetGrounded(false);
        Anim.Jump();
        yield return Tween.Position(Transform, _Trampoline.Transform.Position, speed).SpeedBased();
        yield return Tween.Position(Transform, Transform.Position + EXIT_HEIGHT * Vector3.UnitY, 3 * speed).SpeedBased();
        ToggleVisibility(false);
    }

    void PlaySound([SoundName] string sound) => VXAudioManager.PlaySound3DAtVector3(sound, Renderer.BoundsOf(_television).Centre);

    internal sealed class Listeners
    {
        public BasicEventData? OnButtonPressed;
    }
}
