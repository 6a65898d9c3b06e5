/// <summary>A component that cares whether its state came from a saved game.</summary>
internal interface ILoadable
{
    /// <summary>Its object saves this component by itself.</summary>
    bool IsSavable { get; set; }

    bool LoadedFromSave { get; set; }
}
