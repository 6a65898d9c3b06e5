using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>
/// Sticks to an <see cref="AttachAction"/> that it comes to, until a hand takes it off. After that it needs a moment before it
/// sticks again.
/// </summary>
internal class AttachableProperty : ActionablePropertyBase
{
    const float CAN_ATTACH_TIMEOUT_DURATION = 0.2f;   // seconds

    /// <summary>The one on the same object, if not set.</summary>
    internal VXInteractiveObjectBase? _InteractiveObject;

    AttachAction? _attachPoint;
    Vector3 _defaultScale;

    public VXCallback OnAttached { get; } = new();
    public VXCallback OnDetached { get; } = new();

    public bool IsAttached { get; private set; }

    public bool CanAttach { get; private set; } = true;

    /// <summary>Where it is attached.</summary>
    public AttachAction? AttachPoint => _attachPoint.Live();

    public VXInteractiveObjectBase InteractiveObject => _InteractiveObject ??= Object.Get<VXInteractiveObjectBase>()
        ?? throw new InvalidOperationException($"{Object.Name} is attachable but has no VXInteractiveObjectBase");

    /// <param name="detachBecauseDisable">Its object is being switched off, and has to stay where it hangs.</param>
    /// <param name="useAttachTimeout">It won't attach again at once.</param>
    public virtual void Detach(bool detachBecauseDisable = false, bool useAttachTimeout = true)
    {
        if (!IsAttached)
            return;

        if (useAttachTimeout)
            CanAttach = false;

        IsAttached = false;
        AttachPoint?.DetachObject(this);
        // Here and below: who hears of it may send it to another place at once.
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

    /// <summary>For makers' buttons: comes off as if a hand had taken it.</summary>
    public void Detach_EDITOR() => Detach();

    public virtual void SetCanAttach(bool canAttach) => CanAttach = canAttach;

    public void SetCanAttachTrue() => SetCanAttach(true);

    public virtual void SetCanBeSelected(bool canBeSelected) => InteractiveObject.SetCanBeSelected(canBeSelected);

    protected override void OnCreate()
    {
        base.OnCreate();
        _defaultScale = Transform.LocalScale;
    }

    protected override void SubscribeToActions()
    {
        InteractiveObject.OnSelectByInteractor.AddCallback(OnSelected);
        AttachAction.OnAttach += OnActionTriggered;
    }

    protected override void UnsubscribeFromActions()
    {
        InteractiveObject.OnSelectByInteractor.RemoveCallback(OnSelected);
        AttachAction.OnAttach -= OnActionTriggered;
    }

    protected override void TriggerReaction(ActionPayload payload, Contact? contact)
    {
        if (IsAttached || !CanAttach || payload.action is not AttachAction point)
            return;

        IsAttached = true;
        _attachPoint = point;
        point.AttachObject(this);
        OnAttached.Run();
        // Somebody who heard of it may have thrown it out again.
        if (_attachPoint != point)
            return;

        InteractiveObject.SetChildInteractionAttachBlocker(true);
        InteractiveObject.SetKinematic(true, applyChachedVelocities: false);
        Transform.SetParent(point.AttachLocation);
    }

    /// <summary>Back to its own size, whatever that was on its seat.</summary>
    protected void RestoreScale() => Transform.LocalScale = _defaultScale;

    void OnSelected(VXInteractiveObjectBase obj, VXInteractorBase interactor) => Detach();
}
