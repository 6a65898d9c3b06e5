/// <summary>Identifies a type of attach point. Its name selects an item's reaction routine, unless the item overrides that.</summary>
internal sealed class AttachPointData : DataAsset;
