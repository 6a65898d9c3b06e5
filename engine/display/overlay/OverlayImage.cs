using SkiaSharp;

namespace Engine;

/// <summary>A piece of the overlay. It is painted when its content changes, at the window's resolution, and drawn every frame.</summary>
internal sealed class OverlayImage(QuadRenderer quads)
{
    uint _texture;

    /// <summary>The size in pixels.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>Starts a new, transparent picture.</summary>
    /// <param name="size">In layout units.</param>
    /// <param name="scale">Pixels per layout unit.</param>
    public Painter Paint(Vector2 size, float scale)
    {
        Size = Vector2.Max(Vector2.One, Vector2.Round(size * scale, MidpointRounding.ToPositiveInfinity));
        return new Painter(new SKSizeI((int)Size.X, (int)Size.Y), scale, bitmap => _texture = quads.Upload(bitmap, _texture));
    }

    /// <summary>Draws the picture on whole pixels, which keeps its text sharp.</summary>
    public void Draw(Vector2 topLeft, float alpha = 1) => quads.Draw(_texture, Vector2.Round(topLeft), Size, alpha);

    public void DrawStretched(Vector2 centre, Vector2 size, float alpha) => quads.Draw(_texture, centre - size / 2, size, alpha);
}
