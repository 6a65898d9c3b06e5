namespace Engine;

/// <summary>
/// Batches flat shapes into a mesh: glyphs, rounded boxes, sprites, whole canvases. Consecutive shapes from the atlas share one
/// mesh part and so one draw call; a change of texture starts a new part.
/// </summary>
internal sealed class ShapeBatcher(string name)
{
    readonly List<SubMesh> _parts = [];
    readonly List<Texture?> _textures = [];
    Vertex[] _vertices = new Vertex[64];
    int _vertexCount,
        _partStart,
        _indexedVertexCount;
    Vertex _vertexTemplate;
    Vector2 _uvOffset,
        _uvScale;
    Texture? _texture;

    public Mesh Mesh { get; } = new(name) { IsDynamic = true };

    /// <summary>Transforms from the shapes' plane to mesh space.</summary>
    public Matrix4x4 ToMesh { get; set; } = Matrix4x4.Identity;

    /// <summary>The texture of each mesh part, or null for the shape atlas.</summary>
    public IReadOnlyList<Texture?> Textures => _textures;

    public void Begin()
    {
        _vertexCount = _partStart = 0;
        _parts.Clear();
        _textures.Clear();
        _texture = null;
        ToMesh = Matrix4x4.Identity;
    }

    public void End()
    {
        EndPart();
        _vertices.AsSpan(0, _vertexCount).CopyTo(Mesh.WriteVertices(_vertexCount));
        if (_indexedVertexCount != _vertexCount)
            WriteTriangles();

        Mesh.SubMeshes = _parts;
    }

    /// <summary>Sets colour and shading for the shapes that follow.</summary>
    public void SetStyle(Color color, Shading shading) =>
        _vertexTemplate = new Vertex(default, -Vector3.UnitZ, color) { Shading = shading, BakedLight = _vertexTemplate.BakedLight };

    /// <summary>Textures the shapes that follow with a distance field, mapping its pixel range onto the range from..to.</summary>
    public void SetSource(DistanceField field, Vector2 fromPixel, Vector2 toPixel, Vector2 from, Vector2 to)
    {
        SwitchTexture(null);
        var slot = ShapeAtlas.Current.GetOrAdd(field);
        _vertexTemplate.BakedLight = slot.ChannelMask;

        // Atlas rows run from the top.
        var origin = new Vector2(slot.X - field.Left, slot.Y + field.Height + field.Bottom);
        SetUvMapping(origin + new Vector2(fromPixel.X, -fromPixel.Y), origin + new Vector2(toPixel.X, -toPixel.Y), from, to);
    }

    /// <summary>Textures the shapes that follow with a separate texture. Its pixel range counts from the lower left.</summary>
    public void SetSource(Texture texture, Vector2 fromPixel, Vector2 toPixel, Vector2 from, Vector2 to)
    {
        SwitchTexture(texture);
        SetUvMapping(new Vector2(fromPixel.X, texture.Height - fromPixel.Y), new Vector2(toPixel.X, texture.Height - toPixel.Y), from, to);
    }

    /// <summary>Textures the shapes that follow with a sprite fitted to a box. Returns the box, padded for the antialiased edge.</summary>
    public (Vector2 Min, Vector2 Max) SetSource(Sprite sprite, Vector2 min, Vector2 max)
    {
        if (sprite.Texture is { } texture)
        {
            SetSource(texture, Vector2.Zero, new Vector2(texture.Width, texture.Height), min, max);
            return (min, max);
        }

        var shape = sprite.Shape!;
        var (centre, scale) = ((min + max) / 2, (max - min) / shape.Scale);
        var box = (Min: centre + shape.MinPixel * scale, Max: centre + shape.MaxPixel * scale);
        SetSource(shape, shape.MinPixel, shape.MaxPixel, box.Min, box.Max);
        return box;
    }

    public void AddQuad(Vector2 min, Vector2 max) => AddPolygon([min, new Vector2(min.X, max.Y), max, new Vector2(max.X, min.Y)]);

    /// <summary>Adds a convex polygon. Its corners run clockwise, seen from the front.</summary>
    public void AddPolygon(ReadOnlySpan<Vector2> corners)
    {
        for (var i = 1; i + 1 < corners.Length; i += 2)
        {
            var quad = NextQuad();
            SetVertex(ref quad[0], corners[0]);
            SetVertex(ref quad[1], corners[i]);
            SetVertex(ref quad[2], corners[i + 1]);
            SetVertex(ref quad[3], corners[Math.Min(i + 2, corners.Length - 1)]);
        }
    }

    /// <summary>Reserves four vertices for the caller to fill in, clockwise. They must sample the atlas.</summary>
    public Span<Vertex> NextQuad()
    {
        if (_vertexCount + 4 > _vertices.Length)
            Array.Resize(ref _vertices, _vertices.Length * 2);

        _vertexCount += 4;
        return _vertices.AsSpan(_vertexCount - 4, 4);
    }

    void SetVertex(ref Vertex vertex, Vector2 point)
    {
        vertex = _vertexTemplate;
        vertex.Position = Vector3.Transform(new Vector3(point, 0), ToMesh);
        vertex.Uv = _uvOffset + _uvScale * point;
    }

    void SetUvMapping(Vector2 fromPixel, Vector2 toPixel, Vector2 from, Vector2 to)
    {
        _uvScale = (toPixel - fromPixel) / (to - from);
        _uvOffset = fromPixel - from * _uvScale;
    }

    void SwitchTexture(Texture? texture)
    {
        if (texture == _texture)
            return;

        if (_vertexCount > _partStart)
            EndPart();

        _texture = texture;
    }

    void EndPart()
    {
        // Six indices per quad.
        _parts.Add(new SubMesh(_partStart / 4 * 6, (_vertexCount - _partStart) / 4 * 6));
        _textures.Add(_texture);
        _partStart = _vertexCount;
    }

    void WriteTriangles()
    {
        _indexedVertexCount = _vertexCount;
        var triangles = Mesh.WriteTriangles(_vertexCount / 4 * 6);
        for (int corner = 0, i = 0; corner < _vertexCount; corner += 4, i += 6)
        {
            triangles[i] = triangles[i + 3] = corner;
            triangles[i + 1] = corner + 1;
            triangles[i + 2] = triangles[i + 4] = corner + 2;
            triangles[i + 5] = corner + 3;
        }
    }
}
