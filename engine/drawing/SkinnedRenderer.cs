namespace Engine;

/// <summary>Shows a mesh that bends with its bones and leans towards its blend shapes.</summary>
public sealed class SkinnedRenderer : Renderer
{
    float[] _shapes = [];

    public Mesh? Mesh { get; set; }

    /// <summary>In the order of the mesh's bind poses.</summary>
    public IReadOnlyList<Transform> Bones { get; set; } = [];

    protected internal override Mesh? Shown => Mesh;

    /// <summary>0 to 100. Names that the mesh doesn't have are ignored.</summary>
    public void SetShape(string name, float weight) => SetShape(FindShape(name), weight);

    public void SetShape(int shape, float weight)
    {
        if (shape < 0)
            return;

        if (shape >= _shapes.Length)
            Array.Resize(ref _shapes, shape + 1);

        _shapes[shape] = weight;
    }

    public float GetShape(string name) => GetShape(FindShape(name));

    public float GetShape(int shape) => shape >= 0 && shape < _shapes.Length ? _shapes[shape] : 0;

    /// <summary>The place of the shape in the mesh, or -1.</summary>
    public int FindShape(string name)
    {
        var shapes = Mesh?.BlendShapes ?? [];
        for (var i = 0; i < shapes.Count; i++)
        {
            if (shapes[i].Name == name)
                return i;
        }

        return -1;
    }
}
