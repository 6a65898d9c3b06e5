namespace Vorlix.InteractionSystem;

/// <summary>Tells which interactive object a collider or a scene object belongs to.</summary>
internal static class VXInteractiveObjectManager
{
    static State RunState => Run.Get<State>();

    /// <summary>Of several on one scene object the first is known.</summary>
    public static void Register(VXInteractiveObjectBase obj) => RunState._InteractiveObjects.TryAdd(obj.Object.Id, obj);

    /// <summary>Forgets whichever is known for the same scene object.</summary>
    public static void Unregister(VXInteractiveObjectBase obj) => RunState._InteractiveObjects.Remove(obj.Object.Id);

    /// <summary>A collider that belongs to one already stays with it.</summary>
    public static void RegisterCollider(Collider collider, VXInteractiveObjectBase obj) => RunState._Colliders.TryAdd(collider, obj);

    public static void UnregisterCollider(Collider collider) => RunState._Colliders.Remove(collider);

    public static VXInteractiveObjectBase? GetInteractiveObjectFromSceneObject(SceneObject sceneObject) =>
        RunState._InteractiveObjects.GetValueOrDefault(sceneObject.Id);

    public static VXInteractiveObjectBase? GetInteractiveObjectFromCollider(Collider collider) => RunState._Colliders.GetValueOrDefault(collider);

    sealed class State
    {
        public readonly Dictionary<int, VXInteractiveObjectBase> _InteractiveObjects = [];
        public readonly Dictionary<Collider, VXInteractiveObjectBase> _Colliders = [];
    }
}
