/// <summary>Follows what one of the player's hands holds.</summary>
/// <param name="onChanged">Called with what the hand has grabbed, or with null when it lets go.</param>
internal sealed class HandWatcher(VXInput.Controller controller, Action<VXInteractiveObjectBase?> onChanged)
{
    /// <summary>One of the player's hands. Null until it has registered, and in a scene without hands.</summary>
    public static VXInteractorBase? FindHand(VXInput.Controller controller) =>
        VXInteractorManager.Exists ? VXInteractorManager.instance.GetInteractor(VXInteractorType.Hand, controller) : null;

    /// <summary>Null while the hand isn't being watched.</summary>
    public VXInteractorBase? Interactor { get; private set; }

    public bool IsHoldingObject { get; private set; }

    public VXInteractiveObjectBase? HeldObject => Interactor?.GetSelectedInteractiveObject();

    /// <summary>Does nothing for a hand that is being watched, or that isn't there yet. By a component's OnStart the hands are.</summary>
    public void Start()
    {
        if (Interactor is not null || FindHand(controller) is not { } hand)
            return;

        (Interactor, IsHoldingObject) = (hand, hand.HasSelectedInteractiveObject());
        hand.Events.OnInteractiveObjectSelect.Subscribe(OnSelect);
        hand.Events.OnInteractiveObjectDeselect.Subscribe(OnDeselect);
    }

    public void Stop()
    {
        Interactor?.Events.OnInteractiveObjectSelect.Unsubscribe(OnSelect);
        Interactor?.Events.OnInteractiveObjectDeselect.Unsubscribe(OnDeselect);
        Interactor = null;
    }

    void OnSelect(VXInteractiveObjectBase? obj)
    {
        IsHoldingObject = obj is not null;
        onChanged(obj);
    }

    void OnDeselect(VXInteractiveObjectBase? obj) => OnSelect(null);
}
