/// <summary>The look and behaviour of each liquid. A <see cref="WettableProperty"/> keeps one amount for each entry.</summary>
internal sealed class LiquidData : DataAsset
{
    /// <summary>
    /// The first entry is the fallback and never counts as the last liquid to hit, so it should be <see cref="Type.None"/>.
    /// </summary>
    internal LiquidSettings[] _Settings = [];

    public enum Type
    {
        None = 0,
        Water = 1,
        Honey = 2,
        Slushie = 3,
        Butter = 4,
    }

    /// <summary>The game's liquids. Honey and butter stay until they are washed off.</summary>
    public static LiquidData Standard =>
        NamedAssets.Asset("Liquids", static name => new LiquidData
        {
            Name = name,
            _Settings =
            [
                new(Type.None, Color.CLEAR, _driesOverTime: true),
                new(Type.Water, Color.Hex("#5DB9E3"), _driesOverTime: true),
                new(Type.Honey, Color.Hex("#F39A1E"), _driesOverTime: false),
                new(Type.Slushie, Color.Hex("#FF4FA0"), _driesOverTime: true),
                new(Type.Butter, Color.Hex("#FFE27A"), _driesOverTime: false),
            ],
        });

    public IReadOnlyList<LiquidSettings> Settings => _Settings;

    /// <summary>The type's entry, or the first entry if it has none.</summary>
    public LiquidSettings GetSettingsForType(Type type)
    {
        foreach (var settings in _Settings)
        {
            if (settings.Type == type)
                return settings;
        }

        return _Settings.FirstOrDefault();
    }
}

internal readonly record struct LiquidSettings(LiquidData.Type _Type, Color _Color, bool _driesOverTime)
{
    public LiquidData.Type Type => _Type;

    public Color Color => _Color;

    public bool DriesOverTime => _driesOverTime;
}
