namespace Vorlix.InteractionSystem;

/// <summary>Registry that maps colliders and scene objects to their interactive objects.</summary>
internal static class VXInteractiveObjectManager
{
    static State RunState => Run.Get<State>();

    /// <summary>Only the first interactive object of a scene object is registered.</summary>
    public static void Register(VXInteractiveObjectBase obj) => RunState._InteractiveObjects.TryAdd(obj.Object.Id, obj);

    /// <summary>Removes the scene object's entry, even if it is another interactive object.</summary>
    public static void Unregister(VXInteractiveObjectBase obj) => RunState._InteractiveObjects.Remove(obj.Object.Id);

    /// <summary>A collider that is already registered keeps its owner.</summary>
    public static void RegisterCollider(Collider collider, VXInteractiveObjectBase obj) => RunState._Colliders.TryAdd(collider, obj);

    public static void UnregisterCollider(Collider collider) => RunState._Colliders.Remove(collider);

    public static VXInteractiveObjectBase? GetInteractiveObjectFromSceneObject(SceneObject sceneObject) =>
        RunState._InteractiveObjects.GetValueOrDefault(sceneObject.Id);

    public static VXInteractiveObjectBase? GetInteractiveObjectFromCollider(Collider collider) =>
        RunState._Colliders.GetValueOrDefault(collider);

    sealed class State
    {
        public readonly Dictionary<int, VXInteractiveObjectBase> _InteractiveObjects = [];
        public readonly Dictionary<Collider, VXInteractiveObjectBase> _Colliders = [];
    }
}
