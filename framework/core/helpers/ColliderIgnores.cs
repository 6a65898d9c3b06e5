namespace Vorlix;

/// <summary>Disables collisions between all the listed colliders.</summary>
internal sealed class ColliderIgnores : Component
{
    internal IReadOnlyList<Collider> _Colliders = [];

    /// <summary>For scene builders: fills the list with the colliders of the object and its children.</summary>
    public void GetAllCollidersInChildren() => _Colliders = [.. Object.GetAllInChildren<Collider>(includeInactive: true)];

    public static void IgnoreEachOther(IReadOnlyList<Collider> colliders)
    {
        for (var i = 0; i < colliders.Count; i++)
        {
            for (var j = i + 1; j < colliders.Count; j++)
                colliders[i].Ignore(colliders[j]);
        }
    }

    protected override void OnCreate() => IgnoreEachOther(_Colliders);
}
