/// <summary>
/// The run's registry of assets by type and name. Scene builders import it with <c>using static NamedAssets;</c>, so that one
/// name means the same channel, item or teleport point everywhere.
/// </summary>
internal static class NamedAssets
{
    // Null while an asset is being made.
    static Dictionary<(Type Kind, string Name), DataAsset?> Registry => Run.Get<State>().Registry;

    /// <summary>Gets or creates an event channel without a payload.</summary>
    public static BasicEventData Channel(string name) => Asset<BasicEventData>(name);

    /// <summary>Gets or creates an event channel with a payload: <c>Channel&lt;BoolEventData&gt;("Lamp_Switched")</c>.</summary>
    public static T Channel<T>(string name)
        where T : DataAsset, new() => Asset<T>(name);

    public static ItemData ItemKind(string name) => Asset<ItemData>(name);

    public static AttachPointData AttachPointKind(string name) => Asset<AttachPointData>(name);

    public static VXTeleportPointData TeleportPoint(string name) => Asset<VXTeleportPointData>(name);

    /// <summary>Gets or creates an asset that needs only a name.</summary>
    public static T Asset<T>(string name)
        where T : DataAsset, new() => Asset(name, static name => new T { Name = name });

    /// <summary>Gets an authored asset, and makes it at the first call. Author each name in one place only.</summary>
    /// <param name="author">Gets the name.</param>
    public static T Asset<T>(string name, Func<string, T> author)
        where T : DataAsset
    {
        if (Registry.TryGetValue((typeof(T), name), out var known))
            return (T?)known ?? throw new InvalidOperationException($"{typeof(T).Name} \"{name}\" can't be made without itself");

        Registry[(typeof(T), name)] = null;
        try
        {
            var asset = author(name);
            Registry[(typeof(T), name)] = asset;
            return asset;
        }
        catch
        {
            Registry.Remove((typeof(T), name));
            throw;
        }
    }

    sealed class State
    {
        public Dictionary<(Type Kind, string Name), DataAsset?> Registry { get; } = [];
    }
}
