/// <summary>Says which thing of the world something is: an item, a mechanism, a floor, an elevator. Saved games know nothing of it.</summary>
internal abstract class ObjectDataBase : DataAsset;
