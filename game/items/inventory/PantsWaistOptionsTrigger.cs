/// <summary>Asks for the options room, which is the inside of the pack, when the held waistband is drawn up to the eyes.</summary>
internal sealed class PantsWaistOptionsTrigger : Component
{
    /// <summary>The kind of the attach point whose trigger stands for the eyes.</summary>
    internal required AttachPointData _GlassesAttachPoint;

    Collider? _GlassesAttachPointCollider;
    VXInteractiveObjectBase? _InteractiveObject;
    VXPhysicsSFX? _PhysicsSFX;

    protected override void OnCreate() =>
        (_InteractiveObject, _PhysicsSFX) = (Object.Get<VXInteractiveObjectBase>(), Object.Get<VXPhysicsSFX>());

    protected override void OnStart() =>
        _GlassesAttachPointCollider = AttachPointManager.GetAttachPoint(_GlassesAttachPoint)?.GetAttachTrigger;

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (touch.Other != _GlassesAttachPointCollider || _InteractiveObject?.HasInteractor() != true)
            return;

        Log.Info("Going inside the fanny pack world!", this);
        _PhysicsSFX?.ForceRelease();
        OptionsLoader.instance?.ToggleOptions();
    }
}
