/// <summary>Knows every lighting configuration by its key, and which one is current. It restores that one after the options room.</summary>
internal sealed class LightingManager : VXGameManagerBase
{
    LightingConfig? _preOptionsLightingConfig;

    static State Shared => Run.Get<State>();

    /// <summary>The first configuration of a key wins. One without a key can only be reached through its profile.</summary>
    public static void Register(LightingConfig config)
    {
        if (config.Data is { } key)
            Shared.Configs.TryAdd(key, config);
    }

    public static void Unregister(LightingConfig config)
    {
        if (config.Data is { } key)
            Shared.Configs.Remove(key);

        if (Shared.Current == config)
            Shared.Current = null;

        if (Shared.Previous == config)
            Shared.Previous = null;
    }

    /// <summary>Logs a key that no profile has registered, and returns null.</summary>
    public static LightingConfig? GetLightingConfig(LightingConfigData data)
    {
        if (!Shared.Configs.TryGetValue(data, out var config))
            Log.Warning($"No lighting profile has the key {data}");

        return config;
    }

    /// <summary>For content checks: a problem for each of the keys that no profile has registered.</summary>
    public static IEnumerable<string> FindUnknownKeys(params LightingConfigData?[] keys) =>
        keys.Where(static key => key is not null && !Shared.Configs.ContainsKey(key))
            .Select(static key => $"asks for {key}, which no lighting profile has");

    public static LightingConfig? GetCurrentConfig() => Shared.Current;

    public static LightingConfig? GetPreviousConfig() => Shared.Previous;

    /// <summary>Applies nothing and switches nothing off.</summary>
    public static void SetCurrentConfig(LightingConfig config)
    {
        Shared.Previous = Shared.Current ?? Shared.Previous;
        Shared.Current = config;
    }

    /// <inheritdoc cref="SetCurrentConfig(LightingConfig)"/>
    public static LightingConfig? SetCurrentConfig(LightingConfigData data)
    {
        var config = GetLightingConfig(data);
        if (config is not null)
            SetCurrentConfig(config);

        return config;
    }

    /// <summary>Switches the current configuration's main lights off, and applies the new one.</summary>
    public static void SetCurrentConfigAndApply(LightingConfig? config)
    {
        if (config is null)
        {
            Log.Warning("There is no lighting configuration to apply");
            return;
        }

        Shared.Current?.Unapply();
        Shared.Previous = Shared.Current;
        Shared.Current = config;
        config.Apply();
    }

    public static void SetCurrentConfigAndApply(LightingConfigData data) => SetCurrentConfigAndApply(GetLightingConfig(data));

    public void OnPlayerGoToOptions() => _preOptionsLightingConfig = Shared.Current;

    public void OnPlayerReturnToGame() => SetCurrentConfigAndApply(_preOptionsLightingConfig);

    protected override void OnEnable()
    {
        Hear(OptionsLoader.OnGoToOptions, OnPlayerGoToOptions);
        Hear(OptionsLoader.OnReturnToGame, OnPlayerReturnToGame);
    }

    sealed class State
    {
        public Dictionary<LightingConfigData, LightingConfig> Configs { get; } = [];
        public LightingConfig? Current { get; set; }
        public LightingConfig? Previous { get; set; }
    }
}
