namespace Vorlix;

/// <summary>Disables collisions between all the listed colliders.</summary>
internal sealed class ColliderIgnores : Component
{
    internal Collider[] _Colliders = [];

    /// <summary>For scene builders: fills the list with the colliders of the object and its children.</summary>
    public void GetAllCollidersInChildren() => _Colliders = [.. Object.GetAllInChildren<Collider>(includeInactive: true)];

    protected override void OnCreate()
    {
        for (var i = 0; i < _Colliders.Length; i++)
        {
            for (var j = i + 1; j < _Colliders.Length; j++)
                _Colliders[i].Ignore(_Colliders[j]);
        }
    }
}
