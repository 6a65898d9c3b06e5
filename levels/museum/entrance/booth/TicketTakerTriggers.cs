/// <summary>The clerk's raised mitten, which an empty hand can slap. Each offer is good for one high five.</summary>
internal sealed class TicketTakerHighFiveTrigger : Component, ITouchZone
{
    internal required Collider _Collider;

    [RequiredField]
    internal TicketTakerCharacter _TicketTaker = null!;

    public void Toggle(bool on) => _Collider.Enabled = on;

    /// <summary>
    /// Off until the event in "eat_green" raises the mitten.
    /// </summary>
    protected override void OnCreate() => Toggle(false);

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        // A touch without a body, by something other than a hand, or by a hand that holds an item
        // is ignored, and the offer stands.
        if (touch.Body?.Object.GetInParents<VXInteractorBase>() is not { } hand || hand.HasSelectedInteractiveObject())
            return;

        PlayerHandSelfActions.Smack(hand.controller, Transform.Position);
        _TicketTaker.Anim.HighFive();
        // Spends the offer, so that a second touch of the same hand doesn't count again.
        Toggle(false);
    }
}

/// <summary>Tells the clerk that a hand is in her booth, until it has left.</summary>
internal sealed class TicketTakerProximityTrigger : Component
{
    const float RADIUS = 0.5f; // metres

    internal required TicketTakerCharacter _TicketTaker;
    internal required BodyCollision _BodyCollision;
    internal uint _handLayer = Layers.Mask(GameLayers.PLAYER_HAND);

    /// <summary>
    /// One place is enough, since the search need only tell none from some.
    /// </summary>
    readonly Collider[] _found = new Collider[1];
    Routine? _handCheckRoutine;

    /// <summary>
    /// While her body can't be hit this reports no hand, so a running HandCheck ends even if one is
    /// still inside.
    /// </summary>
    public bool CheckForHands() =>
        _BodyCollision.CanBeHit && Space.FindInSphere(Transform.Position, RADIUS, _found, _handLayer, TriggerMode.Include) > 0;

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (
            !_BodyCollision.CanBeHit
            || touch.Body is not { } body
            || !VXInteractorManager.instance.IsChildOfInteractor(body.Transform, out _)
        )
            return;

        // Further touches during a running check start nothing, so she reacts once per visit
        // rather than once per collider.
        if (StartOnce(ref _handCheckRoutine, HandCheck()))
            _TicketTaker.Anim.PlayerInProximity(true);
    }

    /// <summary>
    /// The hand is looked for after 1.5 s and then every second. One that leaves after 1.6 s is
    /// noticed at 2.5 s.
    /// </summary>
    IEnumerator HandCheck()
    {
        yield return HandPresence.UntilGone(CheckForHands);
        _TicketTaker.Anim.PlayerInProximity(false);
    }
}
