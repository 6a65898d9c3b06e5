/// <summary>The colours of the charger's plungers, which are also those of its recipes.</summary>
internal sealed class BatteryChargerSettings : DataAsset
{
    internal required Color[] _plungerColors;

    /// <summary>The last colour serves all indices past the end.</summary>
    public Color GetColorAtIndex(int index) => _plungerColors[Math.Clamp(index, 0, _plungerColors.Length - 1)];
}
