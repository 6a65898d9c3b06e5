/// <summary>The picture of a television without an antenna: round flakes that fall and flicker.</summary>
internal sealed class TVSnow : Component
{
    const int WIDTH = 160, // pixels, like all lengths here
        HEIGHT = 120,
        FLAKES = 230;
    const float FRAME_TIME = 1f / VideoClip.FRAME_RATE; // seconds
    const float FALL = 2, // per frame
        JUMPING = 0.15f; // share of the flakes that are somewhere else in the next frame

    static readonly Color _ground = Color.Hex("#5650B0"),
        _white = Color.Hex("#EEF0FF");

    internal required LivingRoomTV _Television;
    internal required Renderer _Screen;

    readonly Texture _picture = new("Snow", WIDTH, HEIGHT);
    /// <summary>
    /// Brightness from 0 to 1, row by row: the pixel in column 5 of row 2 is at 2 * 160 + 5 = 325.
    /// </summary>
    readonly float[] _light = new float[WIDTH * HEIGHT];
    /// <summary>
    /// All start with radius 0, which Move takes as not yet placed.
    /// </summary>
    readonly (float X, float Y, float Radius)[] _flakes = new (float, float, float)[FLAKES];
    float _nextFrame;

    protected override void OnTick()
    {
        if (!_Television.IsSnowWatched || Time.Now < _nextFrame)
            return;

        // Counted from now and not from the last due time, so a long pause leaves no frames to
        // catch up on.
        _nextFrame = Time.Now + FRAME_TIME;
        // Must come first: it overwrites the whole buffer, which also wipes the flakes of the
        // frame before.
        DrawLines();
        foreach (ref var flake in _flakes.AsSpan())
        {
            Move(ref flake);
            Draw(flake);
        }

        Paint();
        _Screen.Properties.Set(ShaderProps.MAIN_TEX, _picture);
    }

    /// <summary>Lines of uneven brightness, with a bright bar that drifts down.</summary>
    void DrawLines()
    {
        var bar = Time.Now * 36 % HEIGHT;
        for (var y = 0; y < HEIGHT; y++)
        {
            // The bar adds 0.3 at its centre, 0.15 seven rows away and nothing from 14 rows on.
            var light = RandomSource.Cosmetic.Range(0, 0.12f) + 0.3f * Math.Max(0, 1 - Math.Abs(y - bar) / 14);
            _light.AsSpan(y * WIDTH, WIDTH).Fill(light);
        }
    }

    static void Move(ref (float X, float Y, float Radius) flake)
    {
        var random = RandomSource.Cosmetic;
        flake.Y += FALL;
        // A flake that leaves at the bottom reappears anywhere, not just at the top.
        if (flake.Radius == 0 || flake.Y > HEIGHT || random.Value < JUMPING)
            flake = (random.Range(0f, WIDTH), random.Range(0f, HEIGHT), random.Range(1.4f, 3.6f));
    }

    void Draw((float X, float Y, float Radius) flake)
    {
        var (x, y, radius) = flake;
        for (var row = Math.Max(0, (int)(y - radius)); row < Math.Min(HEIGHT, y + radius + 1); row++)
        {
            for (var column = Math.Max(0, (int)(x - radius)); column < Math.Min(WIDTH, x + radius + 1); column++)
            {
                // Softens the rim over one pixel: with radius 3, a pixel 2.4 from the centre gets
                // 0.6, and one within 2 gets the full 1.
                var cover = Math.Clamp(radius - MathF.Sqrt((column - x) * (column - x) + (row - y) * (row - y)), 0, 1);
                ref var light = ref _light[row * WIDTH + column];
                // The brighter value wins instead of the sum, so overlapping flakes stay at 0.9 at
                // most and Paint's bytes stay in range.
                light = Math.Max(light, 0.9f * cover);
            }
        }
    }

    void Paint()
    {
        var pixels = _picture.WritePixels();
        for (var i = 0; i < _light.Length; i++)
        {
            var color = Color.Lerp(_ground, _white, _light[i]);
            pixels[4 * i] = (byte)(255 * color.R);
            pixels[4 * i + 1] = (byte)(255 * color.G);
            pixels[4 * i + 2] = (byte)(255 * color.B);
            pixels[4 * i + 3] = 255;
        }
    }
}
