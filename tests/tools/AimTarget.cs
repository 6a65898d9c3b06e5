/// <summary>What a test player can aim at: an object, its name, or a position.</summary>
internal readonly struct AimTarget(Func<Vector3> follow, SceneObject? target = null)
{
    /// <summary>Null for a mere position.</summary>
    public SceneObject? Object => target;

    /// <summary>Where it is now.</summary>
    public Vector3 Position => follow();

    public static implicit operator AimTarget(Vector3 position) => new(() => position);

    public static implicit operator AimTarget(string name) => Visit.FindObject(name);

    /// <summary>Means the object's first solid collider that is no lid or handle of it, or its origin if it has none.</summary>
    public static implicit operator AimTarget(SceneObject target)
    {
        var solids = target.GetAllInChildren<Collider>().FindAll(static collider => !collider.IsTrigger);
        var solid = solids.Find(collider => collider.Object.GetInParents<IHandTarget>() == target.GetInParents<IHandTarget>())
            ?? solids.FirstOrDefault();
        return new AimTarget(() => solid?.Bounds.Centre ?? target.Transform.Position, target);
    }
}
