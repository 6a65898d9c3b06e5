namespace Engine;

/// <summary>
/// The name of a parameter or state as a number. Names turn into it by themselves; who asks all the time keeps the number.
/// </summary>
public readonly record struct NameHash(int Value)
{
    public static implicit operator NameHash(string name) => new(TextHash.Of(name));

    public static implicit operator NameHash(int hash) => new(hash);

    public static implicit operator int(NameHash hash) => hash.Value;
}
