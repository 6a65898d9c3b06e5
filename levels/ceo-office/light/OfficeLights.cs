/// <summary>The lights of the office's lamps, and how bright they and the window are at each time of the story.</summary>
internal sealed class OfficeLights
{
    const float FAR = 260; // metres, beyond the sky

    /// <summary>Towards the sun in the round window, by which the room's shadows are baked, too.</summary>
    public static Vector3 ToWindow => new(0.12f, 0.5f, 0.87f);

    public static LightingConfigData EveningKey => Asset<LightingConfigData>(nameof(CEOOffice));

    public static LightingConfigData StormKey => Asset<LightingConfigData>($"{nameof(CEOOffice)}_Storm");

    /// <summary>Before the sun rises.</summary>
    public static LightingConfigData NightKey => Asset<LightingConfigData>($"{nameof(CEOOffice)}_Night");

    /// <summary>While the lamps are clapped off.</summary>
    public static LightingConfigData DarkKey => Asset<LightingConfigData>($"{nameof(CEOOffice)}_Dark");

    public Light LeftPendant { get; } = new();

    public Light RightPendant { get; } = new();

    public Light Desk { get; } = new();

    /// <summary>The glow of the flying spell book.</summary>
    public Light Book { get; } = new();

    /// <summary>One for each place along the walls at which the player has something to do.</summary>
    public Light[] Stations { get; } = [new(), new(), new(), new()];

    /// <summary>The sun of a fine evening shines through the window.</summary>
    public LightingConfig Evening =>
        Lit(pendants: ("#FFE0B0", 0.8f, 4.5f), stations: ("#FFCC88", 2, 5), desk: ("#FFCC90", 3, 4.4f), sideboard: 0.8f)
            .WithAmbient("#D8C8E8", "#A09CC8", "#9C6468", 0.66f)
            .WithKey("#FFB070", 1.2f, bounce: 0.3f, ToWindow)
            .WithFog("#D98A6A", 0.012f);

    /// <summary>Each station is an island of warm light. Were it any more orange, it would turn the green walls brown.</summary>
    public LightingConfig Storm =>
        Lit(stations: ("#FFDCB4", 2.5f, 3.6f), desk: ("#FFC070", 2.4f, 3), book: ("#F0A8FF", 0.6f, 5))
            .WithAmbient("#A8A4EC", "#7C74B8", "#8C68AC", 0.55f)
            .WithKey("#DCC0FF", 0.75f, bounce: 0.9f, ToWindow)
            .WithFog("#5A3A8A", 0.012f);

    public LightingConfig Night =>
        Lit(pendants: ("#FFD9A0", 0.6f, 5), stations: ("#FFC070", 1.2f, 3.2f), desk: ("#FFC070", 1.2f, 2.2f))
            .WithAmbient("#A8A2DC", "#847098", "#4C3450", 0.58f)
            .WithKey("#A8B0F8", 0.25f, bounce: 0.3f, ToWindow)
            .WithFog("#4A3F7A", 0.012f);

    public LightingConfig Dark =>
        Lit()
            .WithAmbient("#9A94DC", "#74649C", "#4A3660", 0.62f)
            .WithKey("#C8B8FF", 0.3f, bounce: 0.3f, ToWindow)
            .WithFog("#2A1E50", 0.012f);

    /// <summary>A configuration that has its own settings for the same lamps: colour, intensity and range in metres, or off.</summary>
    /// <param name="sideboard">
    /// Share of the other stations' intensity. From the doors, one of the two far lamps is left out for the desk's: by a step to the side
    /// it shouldn't become the other one.
    /// </param>
    LightingConfig Lit(
        (string Color, float Intensity, float Range)? pendants = null,
        (string, float, float)? stations = null,
        (string, float, float)? desk = null,
        (string, float, float)? book = null,
        float sideboard = 1
    ) =>
        new()
        {
            _EnvironmentSettings = { farClip = FAR },
            _MainLights =
            [
                Set(LeftPendant, pendants),
                Set(RightPendant, pendants),
                Set(Desk, desk),
                Set(Book, book),
                .. Stations.SkipLast(1).Select(lamp => Set(lamp, stations)),
                Set(Stations[^1], stations is var (color, intensity, range) ? (color, sideboard * intensity, range) : null),
            ],
        };

    static LightDef Set(Light light, (string Color, float Intensity, float Range)? settings) =>
        new(light)
        {
            _overrideDefaultSettings = true,
            _settings = settings is { } on ? new(true, Color.Hex(on.Color), on.Intensity, on.Range) : new(false, Color.BLACK, 0, 1),
        };
}
