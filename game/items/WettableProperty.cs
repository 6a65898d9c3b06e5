/// <summary>Something that gets wet.</summary>
internal sealed class WettableProperty : Component, ILoadable
{
    public WetnessInfo _WetnessInfo { get; private set; }

    public bool IsSavable { get; set; }

    public bool LoadedFromSave { get; set; }

    /// <summary>
    /// Replaces the whole struct, so a field left unset in the argument resets to its default.
    /// </summary>
    public void OverrideWetness(WetnessInfo info) => _WetnessInfo = info;
}
