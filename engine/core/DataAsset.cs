namespace Engine;

/// <summary>
/// Shared authored data. Assets are compared by reference, so keep the one instance in a state object of the run and pass it
/// around. The name is the asset's key in saved data.
/// </summary>
public abstract class DataAsset : Entity
{
    public string Name { get; init; } = "";

    public override string ToString() => $"{GetType().Name} \"{Name}\"";
}
