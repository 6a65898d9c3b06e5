/*
 * Uploads bitmaps as textures and draws them as blended rectangles given in window pixels. Begin
 * must run before a frame's Draw calls: it stores the window size that Draw divides by and sets
 * the blending, program and vertex array that Draw relies on. Upload changes only the texture
 * binding, and Draw binds its own texture, so pictures may be uploaded between draws.
 */
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Engine;

/// <summary>Draws textured screen-space quads over the finished frame.</summary>
internal sealed unsafe class QuadRenderer : IDisposable
{
    /// <summary>
    /// The corners come from the vertex number alone: 0 to 3 give (0,0), (1,0), (0,1) and (1,1),
    /// which a triangle strip joins into a quad.
    /// </summary>
    const string VERTEX_SHADER = """
        #version 410 core
        uniform vec4 rect;
        out vec2 uv;
        void main() {
            uv = vec2(gl_VertexID & 1, gl_VertexID >> 1);
            gl_Position = vec4(rect.xy + uv * rect.zw, 0, 1);
        }
        """;

    /// <summary>
    /// The bitmap's first row is its top, while uv.y grows upwards, hence the flip. The colours are
    /// premultiplied, so alpha scales all four channels.
    /// </summary>
    const string FRAGMENT_SHADER = """
        #version 410 core
        uniform sampler2D image;
        uniform float alpha;
        in vec2 uv;
        out vec4 color;
        void main() { color = texture(image, vec2(uv.x, 1 - uv.y)) * alpha; }
        """;

    readonly GL _gl;
    readonly uint _program,
        _vertexArray;
    readonly int _rectLocation,
        _alphaLocation;
    Vector2 _window;

    public QuadRenderer(GL gl)
    {
        _gl = gl;
        // It holds no attributes, but a core profile draws nothing without a bound vertex array.
        _vertexArray = gl.GenVertexArray();
        _program = ShaderProgram.Link(gl, "overlay", VERTEX_SHADER, FRAGMENT_SHADER);
        _rectLocation = gl.GetUniformLocation(_program, "rect");
        _alphaLocation = gl.GetUniformLocation(_program, "alpha");
    }

    /// <summary>Uploads the bitmap into the given texture, or into a new one if that is 0. Returns the texture.</summary>
    public uint Upload(SKBitmap bitmap, uint texture = 0)
    {
        if (texture == 0)
            texture = _gl.GenTexture();

        _gl.BindTexture(TextureTarget.Texture2D, texture);
        // This sets the storage anew, so a reused texture may change its size. The pixels are read
        // before the call returns, and the caller may then dispose of the bitmap.
        _gl.TexImage2D(
            TextureTarget.Texture2D,
            0,
            InternalFormat.Rgba8,
            (uint)bitmap.Width,
            (uint)bitmap.Height,
            0,
            PixelFormat.Rgba,
            PixelType.UnsignedByte,
            (void*)bitmap.GetPixels()
        );
        // The default filter expects mipmaps, and without them the texture would be incomplete.
        _gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Linear);
        _gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        _gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
        return texture;
    }

    /// <summary>Sets up the state for a frame's quads.</summary>
    /// <param name="window">The window's size in pixels.</param>
    public void Begin(Vector2 window)
    {
        _window = window;
        _gl.Disable(EnableCap.DepthTest);
        _gl.Disable(EnableCap.CullFace);
        // Skia's colours are already sRGB.
        _gl.Disable(EnableCap.FramebufferSrgb);
        _gl.Enable(EnableCap.Blend);
        // The source factor is One because the colours are already multiplied by their alpha.
        _gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        _gl.UseProgram(_program);
        _gl.ActiveTexture(TextureUnit.Texture0);
        _gl.BindVertexArray(_vertexArray);
    }

    /// <summary>Draws a quad. Its corner and size are in pixels, from the window's upper left corner.</summary>
    public void Draw(uint texture, Vector2 topLeft, Vector2 size, float alpha)
    {
        // Clip space is 2 wide and has Y up, so the lower left corner is passed. In a window of
        // 1280 by 720, a quad of 640 by 360 at (0, 0) becomes (-1, 0) with extent (1, 1), the
        // upper left quarter.
        var (corner, extent) = (2 * topLeft / _window, 2 * size / _window);
        _gl.BindTexture(TextureTarget.Texture2D, texture);
        _gl.Uniform4(_rectLocation, corner.X - 1, 1 - corner.Y - extent.Y, extent.X, extent.Y);
        _gl.Uniform1(_alphaLocation, alpha);
        _gl.DrawArrays(PrimitiveType.TriangleStrip, 0, 4);
    }

    public void Dispose()
    {
        _gl.DeleteProgram(_program);
        _gl.DeleteVertexArray(_vertexArray);
    }
}
