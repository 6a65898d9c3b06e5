using System.Text.Json;

namespace Engine;

/// <summary>A node of a model's hierarchy: a local transform, and perhaps a mesh or a collider.</summary>
public sealed class ModelNode
{
    internal ModelNode(string name) => Name = name;

    public string Name { get; }
    public Vector3 Position { get; internal init; }
    public Quaternion Rotation { get; internal init; } = Quaternion.Identity;
    public Vector3 Scale { get; internal init; } = Vector3.One;

    public Mesh? Mesh { get; internal init; }

    public ModelCollider? Collider { get; internal init; }

    public IReadOnlyList<ModelNode> Children { get; internal set; } = [];

    /// <summary>The node's custom properties: the width of a text, the number of a button.</summary>
    public IReadOnlyDictionary<string, JsonElement> Extras { get; internal init; } = new Dictionary<string, JsonElement>();

    /// <summary>One for each sub-mesh.</summary>
    internal IReadOnlyList<ModelMaterial> Materials { get; init; } = [];

    /// <summary>The joints of the skin, in the order of the mesh's bind poses.</summary>
    public IReadOnlyList<ModelNode> Bones { get; internal set; } = [];

    public float Number(string key, float otherwise = 0) =>
        Extras.TryGetValue(key, out var value) && value.ValueKind == JsonValueKind.Number ? value.GetSingle() : otherwise;

    public string Text(string key) =>
        Extras.TryGetValue(key, out var value) && value.ValueKind == JsonValueKind.String ? value.GetString()! : "";

    public override string ToString() => Name;
}

public enum ColliderShape
{
    Box,
    Sphere,
    Capsule,
    Convex,
    Mesh,
}

/// <param name="Points">The shape's vertices in the node's own space; boxes, spheres and capsules fill their bounds.</param>
/// <param name="Triangles">Three indices into the points per triangle.</param>
/// <param name="Surface">The surface name, which selects impact sounds.</param>
public sealed record ModelCollider(ColliderShape Shape, Bounds Bounds, Vector3[] Points, int[] Triangles, string Surface)
{
    readonly Lazy<ConvexHull> _hull = new(() => new ConvexHull(Points));

    internal Collider Create()
    {
        var collider = CreateShape();
        collider.Surface = Surface;
        if (Shape is ColliderShape.Box or ColliderShape.Sphere or ColliderShape.Capsule)
            collider.Centre = Bounds.Centre;

        return collider;
    }

    Collider CreateShape()
    {
        var size = Bounds.Size;
        switch (Shape)
        {
            case ColliderShape.Box:
                return new BoxCollider { Size = size };

            case ColliderShape.Sphere:
                return new SphereCollider { Radius = Math.Max(size.X, Math.Max(size.Y, size.Z)) / 2 };

            case ColliderShape.Capsule:
                var axis =
                    size.X > size.Y && size.X > size.Z ? Vector3.UnitX
                    : size.Y > size.Z ? Vector3.UnitY
                    : Vector3.UnitZ;
                var across = size * (Vector3.One - axis);
                return new CapsuleCollider
                {
                    Axis = axis,
                    Height = Vector3.Dot(size, axis),
                    Radius = Math.Max(across.X, Math.Max(across.Y, across.Z)) / 2,
                };

            case ColliderShape.Convex:
                return new ConvexCollider(_hull.Value);

            default:
                return new MeshCollider(Points, Triangles);
        }
    }
}
