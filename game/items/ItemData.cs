/// <summary>A kind of item. The asset itself is the kind, whatever it is called.</summary>
internal sealed class ItemData : ObjectDataBase
{
    internal Texture? _Icon;

    public Texture? Icon => _Icon;
}
