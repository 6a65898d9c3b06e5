/// <summary>
/// Returns a pooled object to the pool a while after the player lets go of it, unless it is grabbed again or has been attached.
/// </summary>
internal sealed class DespawnOnRelease : VXObjectBase
{
    internal required VXInteractiveObjectBase _InteractiveObject;
    internal float _delay = 1; // seconds

    public void Despawn() => PoolManager.Instance?.Despawn(Transform);

    protected override void OnEnable()
    {
        Hear(_InteractiveObject.OnSelectByInteractor, OnGrabbed);
        Hear(_InteractiveObject.OnDeselectByInteractor, OnReleased);
    }

    protected override void OnDisable()
    {
        CancelCalls();
    }

    void OnGrabbed(VXInteractiveObjectBase obj, VXInteractorBase interactor) => CancelCalls();

    void OnReleased(VXInteractiveObjectBase obj, VXInteractorBase interactor) => CallLater(DespawnIfLoose, _delay);

    /// <summary>A seat or somebody's hand may have taken the object, and may let it fall later.</summary>
    void DespawnIfLoose()
    {
        if (Object.Get<AttachableProperty>() is { IsAttached: true })
            CallLater(DespawnIfLoose, _delay);
        else
            Despawn();
    }
}
