namespace Engine;

/// <summary>
/// The one picture that holds all letters and flat shapes seen so far, as distance fields, so that whatever is made of them
/// is drawn with one material. Each of the four colour parts of a pixel belongs to another shape.
/// </summary>
internal sealed class ShapeSheet
{
    const int WIDTH = 1024;
    const int FIRST_HEIGHT = 512;
    const int LAST_HEIGHT = 4096;
    const int PARTS = 4;

    static readonly int TEXTURE = ShaderProperty.Id("_Sheet");

    readonly Dictionary<DistanceField, SheetPlace> _places = [];
    readonly Dictionary<Texture, Material> _pictures = [];
    readonly Shelf[] _shelves = new Shelf[PARTS];
    Texture _texture = new("Shapes", WIDTH, FIRST_HEIGHT);
    bool _isFull;

    public ShapeSheet() => Material.Properties.Set(TEXTURE, _texture);

    public static ShapeSheet Current => Run.Get<ShapeSheet>();

    /// <summary>Draws whatever is made of shapes from the sheet.</summary>
    public Material Material { get; } = new("Flat Shapes")
    {
        Name = "Flat Shapes",
        Queue = Material.CLEAR_QUEUE,
        Blending = Blending.Alpha,
        Culling = Culling.None,
        WritesDepth = false,
    };

    /// <summary>One material for each part of a mesh, by the picture it shows; the list that was in use before, if it still serves.</summary>
    public IReadOnlyList<Material> MaterialsFor(IReadOnlyList<Texture?> textures, IReadOnlyList<Material> before)
    {
        var isSame = textures.Count == before.Count;
        for (var i = 0; isSame && i < textures.Count; i++)
            isSame = MaterialFor(textures[i]) == before[i];

        return isSame ? before : [.. textures.Select(MaterialFor)];
    }

    /// <summary>For a picture of its own, or null for shapes of the sheet.</summary>
    public Material MaterialFor(Texture? texture)
    {
        if (texture is null)
            return Material;

        if (!_pictures.TryGetValue(texture, out var material))
        {
            _pictures[texture] = material = Material.Copy(texture.Name);
            material.Shader = Shader.Find("Flat Pictures");
            material.Properties.Set(TEXTURE, texture);
        }

        return material;
    }

    public SheetPlace Find(DistanceField shape)
    {
        if (!_places.TryGetValue(shape, out var place))
            _places[shape] = place = Add(shape);

        return place;
    }

    SheetPlace Add(DistanceField shape)
    {
        while (!_isFull)
        {
            for (var part = 0; part < PARTS; part++)
            {
                if (_shelves[part].TryTake(shape.Width, shape.Height, _texture.Height, out var x, out var y))
                    return Copy(shape, new SheetPlace(x, y, part));
            }

            Grow();
        }

        return default;
    }

    SheetPlace Copy(DistanceField shape, SheetPlace place)
    {
        var pixels = _texture.WritePixels();
        for (var row = 0; row < shape.Height; row++)
        {
            var target = ((place.Y + row) * WIDTH + place.X) * PARTS + place.Part;
            for (var column = 0; column < shape.Width; column++)
                pixels[target + column * PARTS] = shape.Values[row * shape.Width + column];
        }

        return place;
    }

    void Grow()
    {
        if (_texture.Height >= LAST_HEIGHT)
        {
            _isFull = true;
            Log.Warning("There is no room left for more letters: new ones stay invisible");
            return;
        }

        // Places count in pixels, so what was set before stays right.
        var larger = new Texture(_texture.Name, WIDTH, _texture.Height * 2);
        _texture.Pixels.CopyTo(larger.WritePixels());
        Material.Properties.Set(TEXTURE, _texture = larger);
    }

    /// <summary>Fills a part row by row with shapes of about the same height.</summary>
    struct Shelf
    {
        int _x, _y, _height;

        public bool TryTake(int width, int height, int sheetHeight, out int x, out int y)
        {
            var (nextX, nextY, nextHeight) = _x + width <= WIDTH ? (_x, _y, Math.Max(_height, height)) : (0, _y + _height, height);
            (x, y) = (nextX, nextY);
            if (width > WIDTH || nextY + nextHeight > sheetHeight)
                return false;

            (_x, _y, _height) = (nextX + width, nextY, nextHeight);
            return true;
        }
    }
}

/// <summary>Where a shape lies in the sheet: its upper left pixel, and in which part of the colour.</summary>
internal readonly record struct SheetPlace(int X, int Y, int Part)
{
    /// <summary>Picks the part out of a pixel.</summary>
    public Vector4 Mask => Part switch
    {
        0 => Vector4.UnitX,
        1 => Vector4.UnitY,
        2 => Vector4.UnitZ,
        _ => Vector4.UnitW,
    };
}
