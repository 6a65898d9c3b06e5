namespace Engine;

/// <summary>A flat picture in the world, seen by who looks along the object's forward.</summary>
public sealed class SpriteRenderer : Renderer
{
    readonly ShapeWriter _writer = new("Sprite");
    Texture? _texture;
    bool _isWritten;

    public SpriteRenderer() => Material = ShapeSheet.Current.Material;

    /// <summary>One with a texture of its own brings its own material.</summary>
    public required Sprite Sprite
    {
        get;
        set
        {
            if (_texture != value.Texture)
                Material = ShapeSheet.Current.MaterialFor(_texture = value.Texture);

            Change(ref field, value);
        }
    }

    /// <summary>Metres.</summary>
    public Vector2 Size { get; set => Change(ref field, value); } = Vector2.One;

    /// <summary>Matt under the light of the room; <see cref="Look.FLAT"/> shows the colours as they are.</summary>
    public Look Look { get; set => Change(ref field, value); }

    protected internal override Mesh? Shown
    {
        get
        {
            if (!_isWritten)
                Write();

            return _writer.Mesh;
        }
    }

    void Write()
    {
        _isWritten = true;
        _writer.Begin();
        _writer.Use(Color.WHITE, Look);
        var (low, high) = _writer.Show(Sprite, -Size / 2, Size / 2);
        _writer.Box(low, high);
        _writer.End();
    }

    void Change<T>(ref T field, T value)
    {
        field = value;
        _isWritten = false;
    }
}
