namespace Engine;

/// <summary>
/// The hashed name of a parameter or state. Strings convert implicitly; cache the hash in code that runs every tick.
/// </summary>
public readonly record struct NameHash(int Value)
{
    public static implicit operator NameHash(string name) => new(TextHash.Of(name));

    public static implicit operator NameHash(int hash) => new(hash);

    public static implicit operator int(NameHash hash) => hash.Value;
}
