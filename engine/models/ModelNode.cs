using System.Text.Json;

namespace Engine;

/// <summary>A named place in a model, with what stands there.</summary>
public sealed class ModelNode
{
    internal ModelNode(string name) => Name = name;

    public string Name { get; }
    public Vector3 Position { get; internal init; }
    public Quaternion Rotation { get; internal init; } = Quaternion.Identity;
    public Vector3 Scale { get; internal init; } = Vector3.One;

    /// <summary>What is drawn here, if anything.</summary>
    public Mesh? Mesh { get; internal init; }

    /// <summary>What is touched here, if anything.</summary>
    public ModelCollider? Collider { get; internal init; }

    public IReadOnlyList<ModelNode> Children { get; internal set; } = [];

    /// <summary>Whatever else the modeller wrote down: the width of a text, the number of a button.</summary>
    public IReadOnlyDictionary<string, JsonElement> Facts { get; internal init; } = new Dictionary<string, JsonElement>();

    /// <summary>For every part of the mesh, whether one sees through it.</summary>
    internal IReadOnlyList<bool> IsClear { get; init; } = [];

    /// <summary>The nodes that bend the mesh, in the order of its bind poses.</summary>
    internal IReadOnlyList<ModelNode> Bones { get; set; } = [];

    public float Number(string fact, float otherwise = 0) =>
        Facts.TryGetValue(fact, out var value) && value.ValueKind == JsonValueKind.Number ? value.GetSingle() : otherwise;

    public string Text(string fact, string otherwise = "") =>
        Facts.TryGetValue(fact, out var value) && value.ValueKind == JsonValueKind.String ? value.GetString()! : otherwise;

    public override string ToString() => Name;
}

public enum ColliderShape { Box, Sphere, Capsule, Convex, Mesh }

/// <param name="Points">The corners of the shape in the node's own space; boxes, spheres and capsules fill their bounds.</param>
/// <param name="Triangles">Three places in the points for each.</param>
/// <param name="Surface">What it sounds like.</param>
public sealed record ModelCollider(ColliderShape Shape, Bounds Bounds, Vector3[] Points, int[] Triangles, string Surface)
{
    readonly Lazy<ConvexHull> _hull = new(() => new ConvexHull(Points));

    internal Collider Make()
    {
        var collider = MakeShape();
        collider.Surface = Surface;
        if (Shape is ColliderShape.Box or ColliderShape.Sphere or ColliderShape.Capsule)
            collider.Centre = Bounds.Centre;

        return collider;
    }

    Collider MakeShape()
    {
        var size = Bounds.Size;
        switch (Shape)
        {
            case ColliderShape.Box:
                return new BoxCollider { Size = size };

            case ColliderShape.Sphere:
                return new SphereCollider { Radius = Math.Max(size.X, Math.Max(size.Y, size.Z)) / 2 };

            case ColliderShape.Capsule:
                var along = size.X > size.Y && size.X > size.Z ? Vector3.UnitX : size.Y > size.Z ? Vector3.UnitY : Vector3.UnitZ;
                var across = size * (Vector3.One - along);
                return new CapsuleCollider { Axis = along, Height = Vector3.Dot(size, along), Radius = Math.Max(across.X, Math.Max(across.Y, across.Z)) / 2 };

            case ColliderShape.Convex:
                return new ConvexCollider(_hull.Value);

            default:
                return new MeshCollider(Points, Triangles);
        }
    }
}
