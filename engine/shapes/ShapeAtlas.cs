using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// The distance field atlas of all glyphs and vector shapes used so far, so that they share one material. Each of the texture's
/// four channels is packed separately.
/// </summary>
internal sealed class ShapeAtlas
{
    const int WIDTH = 1024;
    const int INITIAL_HEIGHT = 512;
    const int MAX_HEIGHT = 4096;
    const int CHANNELS = 4;

    static readonly int TEXTURE = ShaderProperty.Id("_Sheet");

    readonly Dictionary<DistanceField, AtlasSlot> _slots = [];
    readonly ConditionalWeakTable<Texture, Material> _textureMaterials = [];
    readonly Shelf[] _shelves = new Shelf[CHANNELS];
    Texture _texture = new("Shapes", WIDTH, INITIAL_HEIGHT);
    bool _isFull;

    public ShapeAtlas()
    {
        Material.Properties.Set(TEXTURE, _texture);
        OnTopMaterial = Material.Copy("Flat Shapes on top");
        OnTopMaterial.TestsDepth = false;
    }

    public static ShapeAtlas Current => Run.Get<ShapeAtlas>();

    /// <summary>The material for all geometry that samples the atlas.</summary>
    public Material Material { get; } =
        new("Flat Shapes")
        {
            Name = "Flat Shapes",
            Queue = Material.TRANSPARENT_QUEUE,
            BlendMode = BlendMode.Alpha,
            CullMode = CullMode.None,
            WritesDepth = false,
        };

    /// <summary>The same material without a depth test.</summary>
    public Material OnTopMaterial { get; }

    /// <summary>One material per mesh part, chosen by the part's texture. Returns the previous list if it still matches.</summary>
    public IReadOnlyList<Material> MaterialsFor(IReadOnlyList<Texture?> textures, IReadOnlyList<Material> previous)
    {
        var isSame = textures.Count == previous.Count;
        for (var i = 0; isSame && i < textures.Count; i++)
            isSame = MaterialFor(textures[i]) == previous[i];

        return isSame ? previous : [.. textures.Select(MaterialFor)];
    }

    /// <summary>The material for a separate texture, or the atlas material for null.</summary>
    public Material MaterialFor(Texture? texture)
    {
        if (texture is null)
            return Material;

        if (!_textureMaterials.TryGetValue(texture, out var material))
        {
            _textureMaterials.Add(texture, material = Material.Copy(texture.Name));
            material.Shader = Shader.Find("Flat Pictures");
            material.Properties.Set(TEXTURE, texture);
        }

        return material;
    }

    public AtlasSlot GetOrAdd(DistanceField shape)
    {
        if (!_slots.TryGetValue(shape, out var slot))
            _slots[shape] = slot = Add(shape);

        return slot;
    }

    AtlasSlot Add(DistanceField shape)
    {
        while (!_isFull)
        {
            for (var channel = 0; channel < CHANNELS; channel++)
            {
                if (_shelves[channel].TryAllocate(shape.Width, shape.Height, _texture.Height, out var x, out var y))
                    return Blit(shape, new AtlasSlot(x, y, channel));
            }

            Grow();
        }

        return default;
    }

    AtlasSlot Blit(DistanceField shape, AtlasSlot slot)
    {
        var pixels = _texture.WritePixels();
        for (var row = 0; row < shape.Height; row++)
        {
            var target = ((slot.Y + row) * WIDTH + slot.X) * CHANNELS + slot.Channel;
            for (var column = 0; column < shape.Width; column++)
                pixels[target + column * CHANNELS] = shape.Values[row * shape.Width + column];
        }

        return slot;
    }

    void Grow()
    {
        if (_texture.Height >= MAX_HEIGHT)
        {
            _isFull = true;
            Log.Warning("The shape atlas is full: new glyphs and shapes stay invisible");
            return;
        }

        // Slots and UVs are in pixels, so existing ones stay valid.
        var larger = new Texture(_texture.Name, WIDTH, _texture.Height * 2);
        _texture.Pixels.CopyTo(larger.WritePixels());
        Material.Properties.Set(TEXTURE, _texture = larger);
        OnTopMaterial.Properties.Set(TEXTURE, larger);
    }

    /// <summary>Shelf packer for one channel: fills it row by row.</summary>
    struct Shelf
    {
        int _x,
            _y,
            _height;

        public bool TryAllocate(int width, int height, int atlasHeight, out int x, out int y)
        {
            var (nextX, nextY, nextHeight) = _x + width <= WIDTH ? (_x, _y, Math.Max(_height, height)) : (0, _y + _height, height);
            (x, y) = (nextX, nextY);
            if (width > WIDTH || nextY + nextHeight > atlasHeight)
                return false;

            _x = nextX + width;
            _y = nextY;
            _height = nextHeight;
            return true;
        }
    }
}

/// <summary>A shape's location in the atlas: its upper left pixel and its colour channel.</summary>
internal readonly record struct AtlasSlot(int X, int Y, int Channel)
{
    /// <summary>Selects the slot's channel from a texel.</summary>
    public Vector4 ChannelMask =>
        Channel switch
        {
            0 => Vector4.UnitX,
            1 => Vector4.UnitY,
            2 => Vector4.UnitZ,
            _ => Vector4.UnitW,
        };
}
