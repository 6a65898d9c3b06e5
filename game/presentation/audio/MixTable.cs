/// <summary>
/// The mix settings for one folder of assets/sounds. A sound takes the first row that matches its name, from its own folder's tables
/// or else from <see cref="CommonMix"/>. Subclasses are found by reflection, and a folder may have several.
/// </summary>
/// <param name="folder">Null for the table that applies to all folders.</param>
internal abstract class MixTable(string? folder)
{
    // So that repeats of a sound differ.
    const float PITCH_SPREAD = 0.03f;

    protected abstract SoundPreset[] Presets { get; }

    public static void RegisterAll()
    {
        foreach (var type in typeof(MixTable).Assembly.GetTypes().Where(static type => type.BaseType == typeof(MixTable)))
            ((MixTable)Activator.CreateInstance(type)!).Register();
    }

    /// <summary>
    /// A positional sound that plays once. Adjust a row like any record: <c>OneShot("Gong") with { MaxDistance = 40 }</c>.
    /// </summary>
    protected static SoundPreset OneShot(string pattern) =>
        new(pattern)
        {
            Decibels = -10,
            MinDistance = 1,
            MaxDistance = 20,
            PitchSpread = PITCH_SPREAD,
        };

    /// <summary>A one-shot that is in tune with the music, so its pitch never varies.</summary>
    protected static SoundPreset Tuned(string pattern) => OneShot(pattern) with { PitchSpread = 0 };

    protected static SoundPreset Control(string pattern) => OneShot(pattern) with { Decibels = -9, MinDistance = 0.8f, MaxDistance = 14 };

    protected static SoundPreset Impact(string pattern) => OneShot(pattern) with { MinDistance = 0.7f, MaxDistance = 14 };

    /// <summary>A positional loop: water, fire, steam, a motor.</summary>
    protected static SoundPreset Loop(string pattern) =>
        new(pattern)
        {
            Loops = true,
            MinDistance = 1,
            MaxDistance = 12,
            FadeOutSeconds = 0.3f,
        };

    /// <summary>A babbling voice. The music steps back for it.</summary>
    protected static SoundPreset Speech(string pattern) =>
        new(pattern)
        {
            Loops = true,
            MinDistance = 1.6f,
            MaxDistance = 14,
            MusicDucking = 7,
            FadeOutSeconds = 0.12f,
        };

    protected static SoundPreset Ambience(string pattern) =>
        new(pattern)
        {
            Decibels = -14,
            IsNonSpatial = true,
            Loops = true,
            FadeOutSeconds = 1.5f,
            Bus = AreaAudioBase.AMBIANCE_BUS,
        };

    protected static SoundPreset Jingle(string pattern) =>
        new(pattern)
        {
            Decibels = -6,
            IsNonSpatial = true,
            StepsBack = true,
        };

    void Register() => Sound.AddPresets([.. Presets.Select(preset => preset with { Folder = folder })]);
}
