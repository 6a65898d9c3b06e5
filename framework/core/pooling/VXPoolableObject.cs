namespace Vorlix.Pooling;

/// <summary>One of the copies that a pool hands out. Subclasses say what happens when it comes and goes.</summary>
internal class VXPoolableObject : Component, ILoadable
{
    Transform _poolTransform = null!;

    /// <summary>Out of the pool. Whoever switches the object off sets it free.</summary>
    public bool IsSpawned { get; set; }

    /// <summary>By which its pool finds it.</summary>
    public int TransformInstanceID { get; set; }

    public virtual bool IsSavable { get; set; }

    public virtual bool LoadedFromSave { get; set; }

    public virtual void Init(Transform poolTransform)
    {
        _poolTransform = poolTransform;
        TransformInstanceID = Transform.Id;
        // What a saved game has put somewhere stays there.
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

    /// <param name="immediately">For subclasses that would otherwise fade out first.</param>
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
