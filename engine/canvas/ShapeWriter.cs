namespace Engine;

/// <summary>
/// Writes flat shapes into a mesh: letters, rounded boxes, sprites, whole canvases. Everything that comes from the sheet of
/// shapes ends in one part of the mesh and so in one draw; a picture of its own begins another part.
/// </summary>
internal sealed class ShapeWriter(string name)
{
    readonly List<MeshPart> _parts = [];
    readonly List<Texture?> _textures = [];
    Vertex[] _vertices = new Vertex[64];
    int _count, _partStart, _trianglesFor;
    Vertex _corner;
    Vector2 _pixelAtZero, _pixelsPerUnit;
    Texture? _texture;

    public Mesh Mesh { get; } = new(name) { IsDynamic = true };

    /// <summary>From the shapes' plane to the mesh's space.</summary>
    public Matrix4x4 Place { get; set; } = Matrix4x4.Identity;

    /// <summary>The picture that each part of the mesh shows, or null for the sheet of shapes.</summary>
    public IReadOnlyList<Texture?> Textures => _textures;

    public void Begin()
    {
        _count = _partStart = 0;
        _parts.Clear();
        _textures.Clear();
        _texture = null;
        Place = Matrix4x4.Identity;
    }

    public void End()
    {
        EndPart();
        _vertices.AsSpan(0, _count).CopyTo(Mesh.WriteVertices(_count));
        if (_trianglesFor != _count)
            WriteTriangles();

        Mesh.Parts = _parts;
    }

    /// <summary>How the next shapes look.</summary>
    public void Use(Color color, Look look) => _corner = new Vertex(default, -Vector3.UnitZ, color) { Look = look, Shade = _corner.Shade };

    /// <summary>The next shapes show this field: its pixels between the first two points lie between the other two.</summary>
    public void Show(DistanceField field, Vector2 fromPixel, Vector2 toPixel, Vector2 from, Vector2 to)
    {
        Turn(null);
        var place = ShapeSheet.Current.Find(field);
        _corner.Shade = place.Mask;

        // The sheet counts its rows from the top.
        var zero = new Vector2(place.X - field.Left, place.Y + field.Height + field.Bottom);
        Lay(zero + new Vector2(fromPixel.X, -fromPixel.Y), zero + new Vector2(toPixel.X, -toPixel.Y), from, to);
    }

    /// <summary>The next shapes show a picture of its own, in the same way; its pixels count from the lower left.</summary>
    public void Show(Texture texture, Vector2 fromPixel, Vector2 toPixel, Vector2 from, Vector2 to)
    {
        Turn(texture);
        Lay(new Vector2(fromPixel.X, texture.Height - fromPixel.Y), new Vector2(toPixel.X, texture.Height - toPixel.Y), from, to);
    }

    /// <summary>The next shapes show a sprite, filling a box. Returns the box with room for the sprite's soft edge.</summary>
    public (Vector2 Low, Vector2 High) Show(Sprite sprite, Vector2 low, Vector2 high)
    {
        if (sprite.Texture is { } texture)
        {
            Show(texture, Vector2.Zero, new Vector2(texture.Width, texture.Height), low, high);
            return (low, high);
        }

        var shape = sprite.Shape!;
        var (middle, scale) = ((low + high) / 2, (high - low) / shape.Scale);
        var box = (Low: middle + shape.LowPixel * scale, High: middle + shape.HighPixel * scale);
        Show(shape, shape.LowPixel, shape.HighPixel, box.Low, box.High);
        return box;
    }

    public void Box(Vector2 low, Vector2 high) => Polygon([low, new Vector2(low.X, high.Y), high, new Vector2(high.X, low.Y)]);

    /// <summary>A convex shape, its corners clockwise as the reader sees them.</summary>
    public void Polygon(ReadOnlySpan<Vector2> corners)
    {
        for (var i = 1; i + 1 < corners.Length; i += 2)
        {
            var quad = NextQuad();
            Set(ref quad[0], corners[0]);
            Set(ref quad[1], corners[i]);
            Set(ref quad[2], corners[i + 1]);
            Set(ref quad[3], corners[Math.Min(i + 2, corners.Length - 1)]);
        }
    }

    /// <summary>Four corners to fill in by hand, clockwise. They have to show something from the sheet.</summary>
    public Span<Vertex> NextQuad()
    {
        if (_count + 4 > _vertices.Length)
            Array.Resize(ref _vertices, _vertices.Length * 2);

        _count += 4;
        return _vertices.AsSpan(_count - 4, 4);
    }

    void Set(ref Vertex vertex, Vector2 point)
    {
        vertex = _corner;
        vertex.Position = Vector3.Transform(new Vector3(point, 0), Place);
        vertex.Uv = _pixelAtZero + _pixelsPerUnit * point;
    }

    void Lay(Vector2 fromPixel, Vector2 toPixel, Vector2 from, Vector2 to)
    {
        _pixelsPerUnit = (toPixel - fromPixel) / (to - from);
        _pixelAtZero = fromPixel - from * _pixelsPerUnit;
    }

    void Turn(Texture? texture)
    {
        if (texture == _texture)
            return;

        if (_count > _partStart)
            EndPart();

        _texture = texture;
    }

    void EndPart()
    {
        // Six indices for the four corners of each shape.
        _parts.Add(new MeshPart(_partStart / 4 * 6, (_count - _partStart) / 4 * 6));
        _textures.Add(_texture);
        _partStart = _count;
    }

    void WriteTriangles()
    {
        _trianglesFor = _count;
        var triangles = Mesh.WriteTriangles(_count / 4 * 6);
        for (int corner = 0, i = 0; corner < _count; corner += 4, i += 6)
        {
            triangles[i] = triangles[i + 3] = corner;
            triangles[i + 1] = corner + 1;
            triangles[i + 2] = triangles[i + 4] = corner + 2;
            triangles[i + 5] = corner + 3;
        }
    }
}
