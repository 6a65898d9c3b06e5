/// <summary>
/// The run's one asset of each kind and name. Scene builders say <c>using static NamedAssets;</c>, and then the same name
/// means the same channel, item or place everywhere.
/// </summary>
internal static class NamedAssets
{
    static Dictionary<(Type Kind, string Name), DataAsset> Registry => Run.Get<State>().Registry;

    /// <summary>A channel that only says that something happened.</summary>
    public static BasicEventData Channel(string name) => Asset<BasicEventData>(name);

    /// <summary>A channel of another kind: <c>Channel&lt;BoolEventData&gt;("Lamp_Switched")</c>.</summary>
    public static T Channel<T>(string name) where T : DataAsset, new() => Asset<T>(name);

    public static ItemData ItemKind(string name) => Asset<ItemData>(name);

    public static AttachPointData AttachPointKind(string name) => Asset<AttachPointData>(name);

    /// <summary>For assets that are nothing but a name.</summary>
    public static T Asset<T>(string name) where T : DataAsset, new()
    {
        if (!Registry.TryGetValue((typeof(T), name), out var asset))
            Registry[(typeof(T), name)] = asset = new T { Name = name };

        return (T)asset;
    }

    /// <summary>For assets that say more. The first of its name stays, so write down each in one place only and refer to that.</summary>
    public static T Asset<T>(T authored) where T : DataAsset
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
