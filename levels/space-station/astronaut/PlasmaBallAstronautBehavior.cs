/// <summary>
/// The astronaut touches a plasma ball from his side of the glass, as soon as the player touches it from the other. He holds on for a while
/// after the player has let go, which is time enough for the player to get to the other ball.
/// </summary>
internal sealed class PlasmaBallAstronautBehavior : AstronautBehaviorBase
{
    const float DISTANCE_FROM_GLASS = 0.1f; // metres behind the face of the astronaut's region
    const float REACH = 0.2f; // metres
    const float ARM_BLEND_TIME = 0.25f; // seconds
    const int STIFF_BONE = 1;
    const float PATIENCE = 2.5f; // seconds at a ball, before the astronaut shows the way to the other one

    internal required CCDIKController _ArmIK;
    internal float _maxHoldDuration = 10; // seconds

    /// <summary>Whether both balls still have to be touched at a time.</summary>
    internal required Func<bool> _isOtherWanted;

    /// <summary>
    /// Left hand, then right. Both are null until InitInteractors has run, and stay so for a hand
    /// without an interactor.
    /// </summary>
    readonly PlasmaBallInteractor?[] _PlayerInteractors = new PlasmaBallInteractor?[2];
    IReadOnlyList<PlasmaBall> _PlasmaBalls = [];
    PlasmaBall? _currentPlasmaBall;
    /// <summary>
    /// The hold in BehaviorRoutine ends _maxHoldDuration seconds after this time.
    /// </summary>
    float _lastPlayerPlasmaBallTouchTime;
    int _playerHandsOnPlasmaBallCount;
    bool _initialized,
        _subscribedToInteractors;

    bool _playerHasHandOnPlasmaBall => _playerHandsOnPlasmaBallCount > 0;

    public override void Deactivate()
    {
        base.Deactivate();
        // OnPlasmaBallInteractionStart takes up a new ball just while this is null.
        _currentPlasmaBall = null;
        _ArmIK.BlendPositionWeight(0, ARM_BLEND_TIME);
        _ArmIK.ResetAllBoneWeights();
        _Astronaut.Anim.SetTouchingPlasmaBall(false);
        _Astronaut.Anim.SetIndicationDirection(Vector2.Zero, immediately: true);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _PlasmaBalls = Scenes.FindAll<PlasmaBall>();
    }

    protected override void OnEnable()
    {
        // Has no effect before InitInteractors has found the hands, which then subscribes by
        // itself. This call serves for later times the component is enabled.
        SubscribeToInteractors(true);
        Hear(_Astronaut.OnVisibilityUpdated, OnVisibilityUpdated);
    }

    protected override void OnStart() => StartRoutine(InitInteractors());

    protected override void OnDisable()
    {
        SubscribeToInteractors(false);
    }

    protected override IEnumerator BehaviorRoutine()
    {
        // The ball is set by OnPlasmaBallInteractionStart before it activates the behavior. The
        // local copy stays valid even if the field is cleared on the way.
        if (_currentPlasmaBall is not { } ball || AstronautFloatRegionController.ActiveRegion is not { } region)
            yield break;

        var centre = ball.InteractionCenter.Position;
        // The point of the region nearest to the ball, moved 0.1 metres against the region's
        // forward axis.
        var target = region.GetClosestPointInRegion(centre) - DISTANCE_FROM_GLASS * region.Transform.Forward;
        var startTime = Time.Now;
        yield return _Astronaut.FloatToPosition(target);
        // Keeps the flight from using up the hold. After a touch at 100 seconds and a flight from
        // 100 to 104, the time becomes 104, and he holds on until 114 instead of 110.
        _lastPlayerPlasmaBallTouchTime += Time.Now - startTime;

        _Astronaut.Anim.SetIndicationDirection(Vector2.Zero, immediately: true);
        _Astronaut.Anim.SetTouchingPlasmaBall(true);
        _ArmIK.SetTargetPosition(target + REACH * (centre - target).Normalized());
        _ArmIK.SetBoneWeight(STIFF_BONE, 0);
        _ArmIK.BlendPositionWeight(1, ARM_BLEND_TIME);
        // Needs a second ball in the scene, as First throws when there is no other.
        var wayToOther = _Astronaut.WayTo(_PlasmaBalls.First(other => other != ball).Transform.Position);
        // While a hand stays on a ball, the body moves the touch time along, so the end keeps
        // receding. The 10 seconds run from the moment the last hand lets go.
        for (var start = Time.Now; Time.Now < _lastPlayerPlasmaBallTouchTime + _maxHoldDuration; )
        {
            // Evaluated each frame, so he stops pointing as soon as the other ball is no longer
            // wanted.
            var isShowingWay = Time.Now > start + PATIENCE && _isOtherWanted();
            _Astronaut.Anim.SetIndicationDirection(isShowingWay ? wayToOther : Vector2.Zero, immediately: false);
            if (_playerHasHandOnPlasmaBall)
                _lastPlayerPlasmaBallTouchTime = Time.Now;

            yield return null;
        }

        _currentPlasmaBall = null;
    }

    void OnPlasmaBallInteractionStart(PlasmaBall? ball)
    {
        // The ball is null when the hand has reached some other proximity object.
        if (ball is not { IsPowered: true } || !_Astronaut.IsVisible)
            return;

        // Counted before the check for a current ball, so a second hand, or a touch while he is
        // already holding on, prolongs the hold.
        _playerHandsOnPlasmaBallCount++;
        _lastPlayerPlasmaBallTouchTime = Time.Now;
        if (_currentPlasmaBall is not null)
            return;

        // Set before the activation, because BehaviorRoutine reads it, and taken back if the
        // activation is refused, or later touches would be ignored.
        _currentPlasmaBall = ball;
        if (!TryActivateBehavior())
            _currentPlasmaBall = null;
    }

    void OnPlasmaBallInteractionEnd(PlasmaBall? ball)
    {
        // An end also comes for a touch that the start handler passed over, such as one without
        // power. Stopping at 0 keeps the count from going negative.
        if (ball is not null)
            _playerHandsOnPlasmaBallCount = Math.Max(0, _playerHandsOnPlasmaBallCount - 1);
    }

    void OnVisibilityUpdated(bool isVisible)
    {
        if (!isVisible)
            _currentPlasmaBall = null;
    }

    IEnumerator InitInteractors()
    {
        yield return null;
        _PlayerInteractors[0] = FindInteractor(VXInput.Controller.LHandController);
        _PlayerInteractors[1] = FindInteractor(VXInput.Controller.RHandController);
        // Has to be set before the call below, which otherwise returns early. Passing Enabled
        // covers a component that was disabled during the frame of waiting.
        _initialized = true;
        SubscribeToInteractors(Enabled);
    }

    static PlasmaBallInteractor? FindInteractor(VXInput.Controller controller) =>
        HandWatcher.FindHand(controller)?.Object.Get<PlasmaBallInteractor>();

    void SubscribeToInteractors(bool subscribe)
    {
        // Subscribing twice would count each touch twice, so a repeated request is dropped.
        if (!_initialized || subscribe == _subscribedToInteractors)
            return;

        _subscribedToInteractors = subscribe;
        foreach (var interactor in _PlayerInteractors)
        {
            if (subscribe)
            {
                interactor?.OnPlasmaBallInteractionStart.Subscribe(OnPlasmaBallInteractionStart);
                interactor?.OnPlasmaBallInteractionEnd.Subscribe(OnPlasmaBallInteractionEnd);
            }
            else
            {
                interactor?.OnPlasmaBallInteractionStart.Unsubscribe(OnPlasmaBallInteractionStart);
                interactor?.OnPlasmaBallInteractionEnd.Unsubscribe(OnPlasmaBallInteractionEnd);
            }
        }
    }
}
