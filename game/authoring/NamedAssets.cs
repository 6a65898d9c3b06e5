/// <summary>
/// The run's registry of assets by type and name. Scene builders import it with <c>using static NamedAssets;</c>, so that one
/// name means the same channel, item or teleport point everywhere.
/// </summary>
internal static class NamedAssets
{
    static Dictionary<(Type Kind, string Name), DataAsset> Registry => Run.Get<State>().Registry;

    /// <summary>Gets or creates an event channel without a payload.</summary>
    public static BasicEventData Channel(string name) => Asset<BasicEventData>(name);

    /// <summary>Gets or creates an event channel with a payload: <c>Channel&lt;BoolEventData&gt;("Lamp_Switched")</c>.</summary>
    public static T Channel<T>(string name)
        where T : DataAsset, new() => Asset<T>(name);

    public static ItemData ItemKind(string name) => Asset<ItemData>(name);

    public static AttachPointData AttachPointKind(string name) => Asset<AttachPointData>(name);

    /// <summary>Gets or creates an asset that needs only a name.</summary>
    public static T Asset<T>(string name)
        where T : DataAsset, new()
    {
        if (!Registry.TryGetValue((typeof(T), name), out var asset))
            Registry[(typeof(T), name)] = asset = new T { Name = name };

        return (T)asset;
    }

    /// <summary>
    /// Registers an authored asset. The first of its type and name wins and is returned, so define each in one place only.
    /// </summary>
    public static T Asset<T>(T authored)
        where T : DataAsset
    {
        if (!Registry.TryGetValue((typeof(T), authored.Name), out var asset))
            Registry[(typeof(T), authored.Name)] = asset = authored;

        return (T)asset;
    }

    sealed class State
    {
        public Dictionary<(Type Kind, string Name), DataAsset> Registry { get; } = [];
    }
}
