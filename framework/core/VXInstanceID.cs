namespace Vorlix;

/// <summary>Identifies one scene object. The asset's name is both the id and the key of the object's saved data.</summary>
internal sealed class VXInstanceIDData : DataAsset
{
    public string ID => Name;

    public bool Equals(VXInstanceIDData? other) => other?.Name == Name;

    public bool Equals(string? other) => other == Name;
}

/// <summary>Registers its object under an id for the object's lifetime.</summary>
[Order(Order.REGISTRATION + 1)]
internal sealed class VXInstanceID : Component
{
    internal required VXInstanceIDData _Data;

    public VXInstanceIDData Data => _Data;

    protected override void OnRegister() => VXInstanceIDManager.Register(this);

    protected override void OnDestroy() => VXInstanceIDManager.Unregister(this);
}

/// <summary>Finds objects by their ids in all loaded scenes.</summary>
internal static class VXInstanceIDManager
{
    static Dictionary<string, VXInstanceID> Objects => Run.Get<State>()._objects;

    public static void Register(VXInstanceID instance)
    {
        if (!Objects.TryAdd(instance.Data.ID, instance))
            Log.Error($"An object with ID {instance.Data.ID} has already been registered with VXInstanceIDManager.", instance.Object);
    }

    /// <summary>Unregisters this exact component: a rejected duplicate doesn't remove the original.</summary>
    public static bool Unregister(VXInstanceID instance) => GetObject(instance.Data) == instance && Objects.Remove(instance.Data.ID);

    public static VXInstanceID? GetObject(VXInstanceIDData? data) => data is null ? null : GetObject(data.ID);

    public static VXInstanceID? GetObject(string id) => Objects.GetValueOrDefault(id);

    public static T? GetComponentOnObject<T>(VXInstanceIDData? data)
        where T : class => GetObject(data)?.Object.Get<T>();

    sealed class State
    {
        public readonly Dictionary<string, VXInstanceID> _objects = [];
    }
}
