namespace Engine;

/// <summary>
/// Authored data that many share. It is known by its identity for the whole run, so keep the one instance in a state object
/// of the run and hand it around; its name serves as key where something is written down.
/// </summary>
public abstract class DataAsset : Entity
{
    public string Name { get; init; } = "";

    public override string ToString() => $"{GetType().Name} \"{Name}\"";
}
