/// <summary>Base of assets that identify a world object: an item, mechanism, floor or elevator. Not stored in saved games.</summary>
internal abstract class ObjectDataBase : DataAsset;
