/// <summary>Holds the wetness of an object.</summary>
internal sealed class WettableProperty : Component, ILoadable
{
    WetnessInfo _WetnessInfo;

    public WetnessInfo WetnessInfo => _WetnessInfo;

    public bool IsSavable { get; set; }

    public bool LoadedFromSave { get; set; }

    public void OverrideWetness(WetnessInfo info) => _WetnessInfo = info;
}
