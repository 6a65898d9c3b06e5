using Vorlix.InteractionSystem;

/// <summary>A cap over a pipe's socket. The pipe fits once the cap has been moved aside, and keeps it there.</summary>
internal sealed class PipeCap : Component
{
    const int CLOSED_LOCATION = 0;

    /// <summary>The cap's hinge. Its first settle location covers the socket.</summary>
    internal required AnchoredInteractiveObject _InteractiveObject;

    internal required ItemAttachPoint _PipeAttachPoint;

    protected override void OnEnable()
    {
        _InteractiveObject.OnSettle += OnSettle;
        _InteractiveObject.OnSelectByInteractor.AddCallback(OnGrabbed);
        _PipeAttachPoint.OnFinalItemAttached.AddCallback(OnPipeAttached);
    }

    protected override void OnDisable()
    {
        _InteractiveObject.OnSettle -= OnSettle;
        _InteractiveObject.OnSelectByInteractor.RemoveCallback(OnGrabbed);
        _PipeAttachPoint.OnFinalItemAttached.RemoveCallback(OnPipeAttached);
    }

    // A pipe that has been fitted must not be switched off with its point.
    void OnSettle(int locationIndex) => _PipeAttachPoint.Object.ActiveSelf = locationIndex != CLOSED_LOCATION || _PipeAttachPoint.AttachedItem is not null;

    void OnGrabbed(VXInteractiveObjectBase obj, VXInteractorBase interactor) => _PipeAttachPoint.Object.ActiveSelf = _PipeAttachPoint.AttachedItem is not null;

    void OnPipeAttached(AttachableItem pipe) => _InteractiveObject.SetCanBeSelected(false);
}
