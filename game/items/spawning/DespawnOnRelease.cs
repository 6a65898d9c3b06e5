/// <summary>
/// Returns a pooled object to the pool a while after the player lets go of it, unless it is grabbed again or has been attached. It goes in
/// a puff, so that nobody who has laid it down has to wonder where it is.
/// </summary>
internal sealed class DespawnOnRelease : VXObjectBase
{
    const float PUFF_SIZE = 0.4f;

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
        {
            CallLater(DespawnIfLoose, _delay);
            return;
        }

        ItemEffects.Spawn(Effects.Puff, Transform.Position, scale: PUFF_SIZE);
        VXAudioManager.PlaySound3DAtVector3("Pop", Transform.Position);
        Despawn();
    }
}
