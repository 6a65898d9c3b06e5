/// <summary>
/// Makes an object slappable: all its colliders become triggers, and a hand that enters one plays its slap and raises a channel.
/// </summary>
internal sealed class PlayerTouchTrigger : Component, ITouchZone
{
    const float RETRIGGER_TIMEOUT = 0.25f; // seconds

    internal bool _startActive = true;
    internal bool _canBeTriggeredWhileHoldingObject;

    /// <summary>What a touch does, for the line of keys. By default that says "touch".</summary>
    [Term]
    internal string? _term;

    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    readonly List<Collider> _Colliders = [];
    bool _active = true;
    bool _canBeTriggered = true;

    public VXCallback OnTouchedByPlayer { get; } = new();

    public string? HoldTerm => _active ? _term : null;

    /// <summary>Switches the colliders. Switching on also ends the pause after a touch.</summary>
    public void SetActive(bool on)
    {
        if (on == _active)
            return;

        _active = on;
        if (on)
        {
            CancelCalls(SetCanBeTriggeredTrue);
            SetCanBeTriggeredTrue();
        }

        foreach (var collider in _Colliders)
            collider.Enabled = on;
    }

    public void SetCanBeTriggeredTrue() => _canBeTriggered = true;

    protected override void OnCreate()
    {
        Object.CollectInChildren(_Colliders);
        foreach (var collider in _Colliders)
            collider.IsTrigger = true;

        // The engine reports a child's trigger only to that child and to its body's object.
        if (Object.Get<Body>() is null && _Colliders.Exists(collider => collider.Object != Object))
            Object.Add(new Body { IsKinematic = true });

        SetActive(_startActive);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.Activate, Activate);
        Hear(_Listeners.Deactivate, Deactivate);
        Hear(_Listeners.ToggleActivation, SetActive);
    }

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (
            !_canBeTriggered
            || touch.Body is not { } body
            || !VXInteractorManager.instance.IsChildOfInteractor(body.Transform, out var hand)
        )
            return;

        if (!_canBeTriggeredWhileHoldingObject && hand.HasSelectedInteractiveObject())
            return;

        _canBeTriggered = false;
        CallLater(SetCanBeTriggeredTrue, RETRIGGER_TIMEOUT);
        PlayerHandSelfActions.Smack(hand.controller, Transform.Position);
        VXInput.StartRumblePulse(hand.controller, VXInput.RumblePulseStrength.Medium, VXInput.RumblePusleLength.Short);
        _Delegates.OnTouchedByPlayer?.Invoke();
        OnTouchedByPlayer.Run();
    }

    void Activate() => SetActive(true);

    void Deactivate() => SetActive(false);

    internal sealed class Delegates
    {
        public BasicEventData? OnTouchedByPlayer;
    }

    internal sealed class Listeners
    {
        public BasicEventData? Activate,
            Deactivate;
        public BoolEventData? ToggleActivation;
    }
}
