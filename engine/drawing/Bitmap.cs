/*
 * Holds pixels as four bytes each, without gaps between rows, and moves them between the card,
 * picture files and comparisons. The two Read methods and Load create bitmaps, all through the
 * private constructor, and Downscale makes a new one from an existing one. Nothing here changes
 * the pixels of a finished bitmap, so its methods can be called in any order.
 */
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Engine;

/// <summary>An RGBA image in CPU memory, top row first: for saving, downscaling and comparing rendered frames.</summary>
public sealed unsafe class Bitmap
{
    readonly byte[] _pixels;

    /// <summary>
    /// Keeps the array itself, so callers hand over one of width * height * 4 bytes and don't write
    /// to it afterwards.
    /// </summary>
    Bitmap(int width, int height, byte[] pixels)
    {
        Width = width;
        Height = height;
        _pixels = pixels;
    }

    public int Width { get; }
    public int Height { get; }

    internal ReadOnlySpan<byte> Pixels => _pixels;

    /// <summary>
    /// Leaves the alpha byte out. Keep x below Width: only the array's end is checked, so a larger
    /// x reads from the next row.
    /// </summary>
    public Color this[int x, int y]
    {
        get
        {
            var at = (y * Width + x) * 4;
            return new Color(_pixels[at] / 255f, _pixels[at + 1] / 255f, _pixels[at + 2] / 255f);
        }
    }

    /// <summary>Reads the window's back buffer. Call before the buffers are swapped.</summary>
    public static Bitmap ReadBackBuffer(GL gl, int width, int height)
    {
        var bottomUp = new byte[width * height * 4];
        // Framebuffer 0 is the window's own. It stays bound for reading afterwards.
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, 0);
        gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, bottomUp.AsSpan());
        var pixels = new byte[bottomUp.Length];
        var row = width * 4;
        // OpenGL returns the bottom row first, so the rows are turned round: of 3 rows, row 0
        // comes from row 2.
        for (var y = 0; y < height; y++)
            bottomUp.AsSpan((height - 1 - y) * row, row).CopyTo(pixels.AsSpan(y * row));

        return new Bitmap(width, height, pixels);
    }

    /// <summary>Reads the bound render target. Targets are rendered flipped, so the rows are already in order.</summary>
    internal static Bitmap ReadTarget(GL gl, Texture target)
    {
        var pixels = new byte[target.Width * target.Height * 4];
        // Reads whatever framebuffer is bound for reading. The target only tells the size, so it
        // must be the one bound.
        gl.ReadPixels(0, 0, (uint)target.Width, (uint)target.Height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels.AsSpan());
        return new Bitmap(target.Width, target.Height, pixels);
    }

    public static Bitmap Load(string path)
    {
        // An empty size means that the header couldn't be read. That and a failed decoding both
        // end in the exception below.
        var size = SKBitmap.DecodeBounds(path);
        using var bitmap = size.IsEmpty
            ? null
            : SKBitmap.Decode(path, size.WithColorType(SKColorType.Rgba8888).WithAlphaType(SKAlphaType.Premul));
        if (bitmap is null)
            throw new AssetException($"{path} holds no picture");

        return new Bitmap(bitmap.Width, bitmap.Height, bitmap.Bytes);
    }

    public void Save(string path)
    {
        fixed (byte* pixels = _pixels)
        {
            // Marked as opaque, so the alpha bytes don't make the saved picture translucent.
            using var image = SKImage.FromPixelCopy(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque), (nint)pixels);
            using var data = image.Encode(SKEncodedImageFormat.Png, 100);
            using var file = File.Create(path);
            data.SaveTo(file);
        }
    }

    /// <summary>Downscales with a box filter.</summary>
    public Bitmap Downscale(int width, int height)
    {
        var pixels = new byte[width * height * 4];
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
            {
                var sum = Vector4.Zero;
                // The box of source pixels behind one new pixel. From 5 columns to 2, the first
                // covers columns 0 and 1, the second 2 to 4. The maximum keeps at least one pixel
                // in it, so enlarging repeats pixels instead of dividing by zero.
                var (left, right) = (x * Width / width, Math.Max(x * Width / width + 1, (x + 1) * Width / width));
                var (top, bottom) = (y * Height / height, Math.Max(y * Height / height + 1, (y + 1) * Height / height));
                for (var row = top; row < bottom; row++)
                {
                    for (var column = left; column < right; column++)
                        sum += this[column, row].ToVector();
                }

                // Divides by the number of pixels in the box and goes back to bytes in one step.
                // The 0.5 added below rounds to the nearest.
                sum *= 255f / ((right - left) * (bottom - top));
                for (var channel = 0; channel < 4; channel++)
                    pixels[(y * width + x) * 4 + channel] = (byte)(sum[channel] + 0.5f);
            }
        }

        return new Bitmap(width, height, pixels);
    }

    /// <summary>Mean absolute RGB difference to a bitmap of the same size, 0 to 1.</summary>
    public float DifferenceTo(Bitmap other)
    {
        if ((Width, Height) != (other.Width, other.Height))
            throw new ArgumentException($"A picture of {Width}x{Height} can't be compared with one of {other.Width}x{other.Height}");

        var sum = 0L;
        // Every fourth byte is alpha and doesn't count. If one of two pixels is black here and
        // white there, the sum is 765 and the result 765 / (255 * 3 * 2) = 0.5.
        for (var i = 0; i < _pixels.Length; i++)
            sum += i % 4 == 3 ? 0 : Math.Abs(_pixels[i] - other._pixels[i]);

        return sum / (255f * 3 * Width * Height);
    }
}
