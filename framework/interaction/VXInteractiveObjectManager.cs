namespace Vorlix.InteractionSystem;

/// <summary>Tells which interactive object a collider or a scene object belongs to.</summary>
internal static class VXInteractiveObjectManager
{
    static State Own => Run.Get<State>();

    /// <summary>Of several on one scene object the first is known.</summary>
    public static void Register(VXInteractiveObjectBase obj) => Own.InteractiveObjects.TryAdd(obj.Object.Id, obj);

    /// <summary>Forgets whichever is known for the same scene object.</summary>
    public static void Unregister(VXInteractiveObjectBase obj) => Own.InteractiveObjects.Remove(obj.Object.Id);

    /// <summary>A collider that belongs to one already stays with it.</summary>
    public static void RegisterCollider(Collider collider, VXInteractiveObjectBase obj) => Own.Colliders.TryAdd(collider, obj);

    public static void UnregisterCollider(Collider collider) => Own.Colliders.Remove(collider);

    public static VXInteractiveObjectBase? GetInteractiveObjectFromSceneObject(SceneObject sceneObject) =>
        Own.InteractiveObjects.GetValueOrDefault(sceneObject.Id);

    public static VXInteractiveObjectBase? GetInteractiveObjectFromCollider(Collider collider) => Own.Colliders.GetValueOrDefault(collider);

    sealed class State
    {
        public Dictionary<int, VXInteractiveObjectBase> InteractiveObjects { get; } = [];
        public Dictionary<Collider, VXInteractiveObjectBase> Colliders { get; } = [];
    }
}
