/// <summary>A component that needs to know whether its state was restored from a saved game.</summary>
internal interface ILoadable
{
    /// <summary>True if the component has an <see cref="ISavable"/> of its own.</summary>
    bool IsSavable { get; set; }

    bool LoadedFromSave { get; set; }
}
