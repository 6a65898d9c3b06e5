/// <summary>
/// Attaches its object to an <see cref="AttachAction"/> whose trigger it enters, until a hand grabs it. After detaching, a short
/// cooldown prevents it from reattaching.
/// </summary>
internal class AttachableProperty : ActionablePropertyBase
{
    const float CAN_ATTACH_TIMEOUT_DURATION = 0.2f; // seconds

    /// <summary>Defaults to the interactive object on this object.</summary>
    internal VXInteractiveObjectBase? _InteractiveObject;

    AttachAction? _attachPoint;
    Vector3 _defaultScale;

    public VXCallback OnAttached { get; } = new();
    public VXCallback OnDetached { get; } = new();

    public bool IsAttached { get; private set; }

    public bool CanAttach { get; private set; } = true;

    /// <summary>The current attach point, or null.</summary>
    public AttachAction? AttachPoint => _attachPoint.Live();

    public VXInteractiveObjectBase InteractiveObject =>
        _InteractiveObject ??= Object.Get<VXInteractiveObjectBase>()
            ?? throw new InvalidOperationException($"{Object.Name} is attachable but has no VXInteractiveObjectBase");

    /// <param name="detachBecauseDisable">The object is being deactivated and must keep its parent.</param>
    /// <param name="useAttachTimeout">Starts the cooldown before the object can attach again.</param>
    public virtual void Detach(bool detachBecauseDisable = false, bool useAttachTimeout = true)
    {
        if (!IsAttached)
            return;

        if (useAttachTimeout)
            CanAttach = false;

        IsAttached = false;
        AttachPoint?.DetachObject(this);
        // Here and below: a listener may have attached the object elsewhere.
        if (IsAttached)
            return;

        if (Object.ActiveSelf)
            Transform.SetParent(null);

        RestoreScale();
        OnDetached.Run();
        if (IsAttached)
            return;

        _attachPoint = null;
        InteractiveObject.SetChildInteractionAttachBlocker(false);
        if (!useAttachTimeout)
            return;

        CancelCalls(SetCanAttachTrue);
        CallLater(SetCanAttachTrue, CAN_ATTACH_TIMEOUT_DURATION);
    }

    public void ForceDetach(bool useAttachTimeout = false) => Detach(detachBecauseDisable: false, useAttachTimeout);

    /// <summary>For debug buttons: detaches the object as if it had been grabbed.</summary>
    public void Detach_EDITOR() => Detach();

    public virtual void SetCanAttach(bool canAttach) => CanAttach = canAttach;

    public void SetCanAttachTrue() => SetCanAttach(true);

    public virtual void SetCanBeSelected(bool canBeSelected) => InteractiveObject.SetCanBeSelected(canBeSelected);

    /// <summary>
    /// Restores the object's original size ahead of detaching, with one point kept in place: the one that a hand has taken.
    /// </summary>
    public void RestoreScaleAround(Vector3 point)
    {
        var local = Transform.PointToLocal(point);
        Transform.LocalScale *= _defaultScale / Transform.Scale;
        Transform.Position += point - Transform.PointToWorld(local);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _defaultScale = Transform.LocalScale;
    }

    protected override void SubscribeToActions()
    {
        InteractiveObject.OnSelectByInteractor.AddCallback(OnSelected);
        AttachAction.OnAttach.Subscribe(OnActionTriggered);
    }

    protected override void UnsubscribeFromActions()
    {
        InteractiveObject.OnSelectByInteractor.RemoveCallback(OnSelected);
        AttachAction.OnAttach.Unsubscribe(OnActionTriggered);
    }

    protected override void TriggerReaction(ActionPayload payload, Contact? contact)
    {
        if (IsAttached || !CanAttach || payload.action is not AttachAction point)
            return;

        IsAttached = true;
        _attachPoint = point;
        point.AttachObject(this);
        OnAttached.Run();
        // A listener may have detached the object again.
        if (_attachPoint != point)
            return;

        InteractiveObject.SetChildInteractionAttachBlocker(true);
        InteractiveObject.SetKinematic(true, applyChachedVelocities: false);
        Transform.SetParent(point.AttachLocation);
    }

    /// <summary>Restores the object's original scale, which the attach pose may have changed.</summary>
    protected void RestoreScale() => Transform.LocalScale = _defaultScale;

    void OnSelected(VXInteractiveObjectBase obj, VXInteractorBase interactor) => Detach();
}
