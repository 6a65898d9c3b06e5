using Vorlix.InteractionSystem;

/// <summary>A cap over a pipe's socket. The pipe fits once the cap has been moved aside, and keeps it there.</summary>
internal sealed class PipeCap : Component
{
    const int CLOSED_LOCATION = 0;
    const float OPEN = 0.8f;                // share of the cap's travel from which a hand may hold it aside

    /// <summary>The cap's hinge. Its first settle location covers the socket.</summary>
    internal required AnchoredInteractiveObject _InteractiveObject;

    internal required ItemAttachPoint _PipeAttachPoint;

    protected override void OnEnable()
    {
        _InteractiveObject.OnSettle += OnSettle;
        _InteractiveObject.OnMove += OnMove;
        _InteractiveObject.OnSelectByInteractor.AddCallback(OnGrabbed);
        _PipeAttachPoint.OnFinalItemAttached.AddCallback(OnPipeAttached);
    }

    protected override void OnDisable()
    {
        _InteractiveObject.OnSettle -= OnSettle;
        _InteractiveObject.OnMove -= OnMove;
        _InteractiveObject.OnSelectByInteractor.RemoveCallback(OnGrabbed);
        _PipeAttachPoint.OnFinalItemAttached.RemoveCallback(OnPipeAttached);
    }

    // A pipe that has been fitted must not be switched off with its point.
    void OnSettle(int locationIndex) => _PipeAttachPoint.Object.ActiveSelf = locationIndex != CLOSED_LOCATION || _PipeAttachPoint.AttachedItem is not null;

    void OnMove(float amount, float normalized)
    {
        if (_InteractiveObject.GetInteractor() is not null)
            _PipeAttachPoint.Object.ActiveSelf = normalized > OPEN || _PipeAttachPoint.AttachedItem is not null;
    }

    void OnGrabbed(VXInteractiveObjectBase obj, VXInteractorBase interactor) => _PipeAttachPoint.Object.ActiveSelf = _PipeAttachPoint.AttachedItem is not null;

    void OnPipeAttached(AttachableItem pipe) => _InteractiveObject.SetCanBeSelected(false);
}
