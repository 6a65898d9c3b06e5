namespace Engine;

/// <summary>Draws a sprite in the world, read by looking along the object's forward axis.</summary>
public sealed class SpriteRenderer : Renderer
{
    readonly ShapeBatcher _batcher = new("Sprite");
    Texture? _texture;
    bool _isBuilt;

    public SpriteRenderer() => Material = ShapeAtlas.Current.Material;

    /// <summary>The sprite to draw. Setting one with a different texture also replaces the material.</summary>
    public required Sprite Sprite
    {
        get;
        set
        {
            if (_texture != value.Texture)
                Material = ShapeAtlas.Current.MaterialFor(_texture = value.Texture);

            SetAndMarkDirty(ref field, value);
        }
    }

    /// <summary>Width and height in metres.</summary>
    public Vector2 Size
    {
        get;
        set => SetAndMarkDirty(ref field, value);
    } = Vector2.One;

    /// <summary>How the sprite is shaded: lit and matt by default, unlit with <see cref="Shading.FLAT"/>.</summary>
    public Shading Shading
    {
        get;
        set => SetAndMarkDirty(ref field, value);
    }

    /// <summary>Draws the sprite over whatever stands in front of it. Only for sprites without a texture of their own.</summary>
    public bool IsOnTop
    {
        get;
        set
        {
            if (field != value)
                Material = value ? ShapeAtlas.Current.OnTopMaterial : ShapeAtlas.Current.Material;

            field = value;
        }
    }

    protected internal override Mesh? CurrentMesh
    {
        get
        {
            if (!_isBuilt)
                Rebuild();

            return _batcher.Mesh;
        }
    }

    void Rebuild()
    {
        _isBuilt = true;
        _batcher.Begin();
        _batcher.SetStyle(Color.WHITE, Shading);
        var (min, max) = _batcher.SetSource(Sprite, -Size / 2, Size / 2);
        _batcher.AddQuad(min, max);
        _batcher.End();
    }

    void SetAndMarkDirty<T>(ref T field, T value)
    {
        field = value;
        _isBuilt = false;
    }
}
