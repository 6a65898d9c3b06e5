namespace Vorlix.Pooling;

/// <summary>An instance in a pool. Subclasses override what happens on spawn and despawn.</summary>
internal class VXPoolableObject : Component, ILoadable
{
    Transform _poolTransform = null!;

    /// <summary>Whether the instance is in use. Deactivating its object frees it.</summary>
    public bool IsSpawned { get; set; }

    /// <summary>The id by which the pool looks up this instance.</summary>
    public int TransformInstanceID { get; set; }

    public virtual bool IsSavable { get; set; }

    public virtual bool LoadedFromSave { get; set; }

    public virtual void Init(Transform poolTransform)
    {
        _poolTransform = poolTransform;
        TransformInstanceID = Transform.Id;
        // An instance restored from a save keeps its saved state.
        if (!LoadedFromSave)
            Object.ActiveSelf = false;
    }

    public virtual void Spawn()
    {
        if (IsSpawned)
            return;

        IsSpawned = true;
        Object.ActiveSelf = true;
    }

    public virtual void Spawn(Vector3 position, Quaternion rotation, bool applyInLocalSpace)
    {
        if (IsSpawned)
            return;

        if (applyInLocalSpace)
            Transform.SetLocalPose(position, rotation);
        else
            Transform.SetPose(position, rotation);

        Transform.MarkTeleport();
        IsSpawned = true;
        Object.ActiveSelf = true;
    }

    public virtual void SpawnOutsidePool(Vector3 position, Quaternion rotation, Transform parent, bool applyInLocalSpace)
    {
        if (IsSpawned)
            return;

        Transform.SetParent(parent);
        Spawn(position, rotation, applyInLocalSpace);
    }

    /// <param name="immediately">Skips any fade-out that a subclass plays.</param>
    public virtual void Despawn(bool immediately)
    {
        if (!IsSpawned)
            return;

        IsSpawned = false;
        Transform.SetParent(_poolTransform);
        Object.ActiveSelf = false;
    }

    protected override void OnEnable() => IsSpawned = Object.ActiveSelf;

    protected override void OnDisable() => IsSpawned = Object.ActiveSelf;
}
