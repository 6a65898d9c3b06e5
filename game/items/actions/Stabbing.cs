/// <summary>A sharp object: stabs the rigid bodies that it hits, or that enter its trigger.</summary>
internal sealed class StabAction : ActionBase
{
    internal EventType _eventType;

    public enum EventType
    {
        Collision = 0,
        Trigger = 1,
        Both = 2,
    }

    public static ActionEvent OnStab => EventOf<StabAction>();

    public VXCallback<StabbableProperty> OnObjectSuccessfullyStabbed { get; } = new();

    public void ObjectSuccessfullyStabbed(StabbableProperty stabbed) => OnObjectSuccessfullyStabbed.Run(stabbed);

    protected override void OnContactEnter(in Contact contact)
    {
        if (_eventType != EventType.Trigger && contact.Body is { } body)
            TriggerAction(body.Object, contact);
    }

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (_eventType != EventType.Collision && touch.Body is { } body)
            TriggerAction(body.Object, null);
    }

    protected override void SendActionEvents(ActionPayload payload, SceneObject? target, Contact? contact) =>
        OnStab.Raise(payload, target, contact);
}

/// <summary>
/// Lets an item stab from the moment that a hand takes it until it has come to rest. What lies about stabs nothing: neither what is put
/// down on it nor what grows over it.
/// </summary>
internal sealed class StabsFromHand : Component
{
    internal required VXPhysicsInteractiveObject _InteractiveObject;
    internal required StabAction _StabAction;

    protected override void OnCreate() => _StabAction._mustBeActivated = true;

    protected override void OnEnable()
    {
        Hear(_InteractiveObject.OnSelectByInteractor, OnTaken);
        Hear(_InteractiveObject.OnSettleComplete, _StabAction.Deactivate);
        if (!_InteractiveObject.HasInteractor())
            _StabAction.Deactivate();
    }

    void OnTaken(VXInteractiveObjectBase item, VXInteractorBase hand) => _StabAction.Activate();
}

/// <summary>Reports stabs to its listeners, then to the <see cref="StabAction"/>. Its object needs a rigid body.</summary>
internal sealed class StabbableProperty : ActionablePropertyBase
{
    /// <summary>The contact is null for a stab by a trigger.</summary>
    public VXCallback<ActionPayload, Contact?> OnStabbed { get; } = new();

    protected override void SubscribeToActions() => StabAction.OnStab.Subscribe(OnActionTriggered);

    protected override void UnsubscribeFromActions() => StabAction.OnStab.Unsubscribe(OnActionTriggered);

    protected override void TriggerReaction(ActionPayload payload, Contact? contact)
    {
        OnStabbed.Run(payload, contact);
        (payload.action as StabAction)?.ObjectSuccessfullyStabbed(this);
    }
}
