using Vorlix;

/// <summary>Something that follows a mechanism.</summary>
internal abstract class ConnectedObjectBase : VXObjectBase, ILoadable
{
    public bool IsSavable { get; set; }

    public bool LoadedFromSave { get; set; }

    public float CurrentMoveAmount { get; protected set; }

    public abstract void LoadCurrentMoveAmount(float moveAmount);
}
