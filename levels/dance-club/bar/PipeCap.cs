/// <summary>A cap over a pipe's socket. The pipe fits once the cap has been moved aside, and keeps it there.</summary>
internal sealed class PipeCap : Component
{
    const int CLOSED_LOCATION = 0;
    const float OPEN = 0.8f; // share of the cap's travel from which a hand may hold it aside

    /// <summary>The cap's hinge. Its first settle location covers the socket.</summary>
    internal required AnchoredInteractiveObject _InteractiveObject;

    internal required ItemAttachPoint _PipeAttachPoint;

    protected override void OnEnable()
    {
        Hear(_InteractiveObject.OnSettle, OnSettle);
        Hear(_InteractiveObject.OnMove, OnMove);
        Hear(_InteractiveObject.OnSelectByInteractor, OnGrabbed);
        Hear(_PipeAttachPoint.OnFinalItemAttached, OnPipeAttached);
    }

    // A pipe that has been fitted must not be switched off with its point.
    void OnSettle(int locationIndex) =>
        _PipeAttachPoint.Object.ActiveSelf = locationIndex != CLOSED_LOCATION || _PipeAttachPoint.AttachedItem is not null;

    void OnMove(float amount, float normalized)
    {
        if (_InteractiveObject.GetInteractor() is not null)
            _PipeAttachPoint.Object.ActiveSelf = normalized > OPEN || _PipeAttachPoint.AttachedItem is not null;
    }

    void OnGrabbed(VXInteractiveObjectBase obj, VXInteractorBase interactor) =>
        _PipeAttachPoint.Object.ActiveSelf = _PipeAttachPoint.AttachedItem is not null;

    void OnPipeAttached(AttachableItem pipe) => _InteractiveObject.SetCanBeSelected(false);
}
