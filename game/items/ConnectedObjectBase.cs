using Vorlix;

/// <summary>Base class of objects that are driven by a mechanism's movement.</summary>
internal abstract class ConnectedObjectBase : VXObjectBase, ILoadable
{
    public bool IsSavable { get; set; }

    public bool LoadedFromSave { get; set; }

    public float CurrentMoveAmount { get; protected set; }

    public abstract void LoadCurrentMoveAmount(float moveAmount);
}
