/// <summary>Tags an item, or a part of one, with its surface type.</summary>
internal sealed class SurfaceTag : Component
{
    internal required Type _type;

    public enum Type
    {
        Hard = 0,
        Soft = 1,
        Metallic = 2,
    }

    public bool IsType(Type type) => _type == type;
}
