/// <summary>Identifies a type of item. Compared by reference, not by name.</summary>
internal sealed class ItemData : ObjectDataBase
{
    internal Texture? _Icon;

    public Texture? Icon => _Icon;
}
