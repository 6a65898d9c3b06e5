/// <summary>Met while one of the player's hands is inside a trigger volume and holds nothing.</summary>
internal sealed class PlayerHandTriggerCondition : TriggerCondition
{
    internal VibrationSettings _hapticSettings = new();

    readonly Hand[] _hands;

    /// <summary>
    /// Built here because a field initializer can't call the instance method CreateHand, whose
    /// callback needs this condition.
    /// </summary>
    public PlayerHandTriggerCondition() =>
        _hands = [CreateHand(VXInput.Controller.LHandController), CreateHand(VXInput.Controller.RHandController)];

    public enum VibrationType
    {
        Pulse = 0,
        Continuous = 1,
    }

    public VibrationSettings HapticSettings => _hapticSettings;

    protected override void OnEnable()
    {
        base.OnEnable();
        WatchHands();
    }

    protected override void OnStart() => WatchHands();

    protected override void OnTick()
    {
        if (_hapticSettings is not { vibrateOnEnter: true, type: VibrationType.Continuous })
            return;

        foreach (var hand in _hands)
        {
            // Holding something doesn't stop the rumble, though it keeps that hand from meeting
            // the condition.
            if (hand.IsInsideTrigger)
                VXInput.SetRumble(hand.Controller, _hapticSettings.continuousIntensity);
        }
    }

    protected override void OnDisable()
    {
        foreach (var hand in _hands)
        {
            // Bodies left in the list would make the hand count as inside after the next enabling.
            hand.BodiesInside.Clear();
            hand.Watcher.Stop();
        }

        base.OnDisable();
    }

    protected override void AddOrRemoveRigidbody(Body body, bool add)
    {
        // Done ahead of the base call, so that an evaluation made there already counts this
        // change.
        foreach (var hand in _hands)
        {
            // Removal skips IsPartOf, since the hand's interactor or the body's parent may have
            // changed since entry. Removing an unlisted body does nothing.
            if (!add)
                hand.BodiesInside.Remove(body);
            else if (IsPartOf(hand, body))
                Enter(hand, body);
        }

        base.AddOrRemoveRigidbody(body, add);
    }

    /// <summary>
    /// One and the same hand must be inside and empty: a left hand inside with an item and an empty
    /// right hand outside don't meet it.
    /// </summary>
    protected override void UpdateIsMet() =>
        IsMet =
            IntersectingRigidbodiesCount > 0 && Array.Exists(_hands, static hand => hand.IsInsideTrigger && !hand.Watcher.IsHoldingObject);

    /// <summary>An item that is parented to the hand is no part of it: it may be let go inside the volume.</summary>
    static bool IsPartOf(Hand hand, Body body) =>
        hand.Watcher.Interactor is { } interactor
        && body.Transform.IsSelfOrDescendantOf(interactor.Transform)
        && body.Object.Get<VXInteractiveObjectBase>() is null;

    /// <summary>
    /// Grabbing or letting go inside the volume moves no body across its border, so the watcher's
    /// callback has to trigger the evaluation.
    /// </summary>
    Hand CreateHand(VXInput.Controller controller) => new(controller, new HandWatcher(controller, _ => UpdateIsMet()));

    void WatchHands()
    {
        foreach (var hand in _hands)
            hand.Watcher.Start();
    }

    /// <summary>
    /// Pulses per body, so a hand with two bodies can pulse twice on one entry.
    /// </summary>
    void Enter(Hand hand, Body body)
    {
        hand.BodiesInside.Add(body);
        if (_hapticSettings is { vibrateOnEnter: true, type: VibrationType.Pulse })
            VXInput.StartRumblePulse(hand.Controller, _hapticSettings.pulseStrength, _hapticSettings.pulseLength);
    }

    internal sealed class VibrationSettings
    {
        public bool vibrateOnEnter;
        public VibrationType type;
        public VXInput.RumblePulseStrength pulseStrength;
        public VXInput.RumblePusleLength pulseLength;

        /// <summary>0 to 1.</summary>
        public float continuousIntensity;
    }

    sealed record Hand(VXInput.Controller Controller, HandWatcher Watcher)
    {
        /// <summary>
        /// A list, not a flag: if one of two bodies leaves, the count drops to 1 and the hand is
        /// still inside.
        /// </summary>
        public List<Body> BodiesInside { get; } = [];

        public bool IsInsideTrigger => BodiesInside.Count > 0;
    }
}
