using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>A thing that the player can take and that the game knows by its kind: a key, a light bulb, a trophy.</summary>
internal sealed class Item : VXObjectBase, ILoadable
{
    internal required ItemData _Data;

    SurfaceTag[] _SurfaceTags = [];
    Renderer[] _Renderers = [];

    public ItemData Data => _Data;

    public VXPhysicsInteractiveObject InteractiveObject => field ??= Object.Get<VXPhysicsInteractiveObject>()
        ?? throw new InvalidOperationException($"{Object.Name} is an item but has no VXPhysicsInteractiveObject to be taken by");

    /// <summary>Null for an item that fits nowhere.</summary>
    public AttachableItem? AttachableItem => field ??= Object.Get<AttachableItem>();

    public bool IsAttachable => AttachableItem is not null;

    /// <summary>The player has one of this kind in his pocket, this or another.</summary>
    public bool IsInInventory { get; set; }

    public bool IsSavable { get; set; }

    public bool LoadedFromSave { get; set; }

    public bool HasSurfaceType(SurfaceTag.Type type)
    {
        foreach (var tag in _SurfaceTags)
        {
            if (tag.IsType(type))
                return true;
        }

        return false;
    }

    /// <summary>Of the box around all that is seen of it.</summary>
    public Vector3 GetClosestPointOnBounds(Vector3 point)
    {
        var bounds = Bounds.EMPTY;
        foreach (var renderer in _Renderers)
            bounds = bounds.With(renderer.Bounds);

        return bounds.IsEmpty ? Transform.Position : bounds.Closest(point);
    }

    public void ToggleKinematic(bool kinematic) => InteractiveObject.SetKinematic(kinematic, applyChachedVelocities: true);

    protected override void OnRegister() => ItemManager.Register(this);

    protected override void OnCreate()
    {
        _SurfaceTags = [.. Object.GetAllInChildren<SurfaceTag>()];
        _Renderers = [.. Object.GetAllInChildren<Renderer>()];
    }

    protected override void OnDestroy() => ItemManager.Unregister(this);
}
