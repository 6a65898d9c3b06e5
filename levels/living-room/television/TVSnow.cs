/// <summary>The picture of a television without an antenna.</summary>
internal sealed class TVSnow : Component
{
    const int WIDTH = 96,
        HEIGHT = 72;
    const float FRAME_TIME = 1f / VideoClip.FRAME_RATE; // seconds

    internal required LivingRoomTV _Television;
    internal required Renderer _Screen;

    readonly Texture _picture = new("Snow", WIDTH, HEIGHT) { IsPointFiltered = true };
    float _nextFrame;

    protected override void OnTick()
    {
        if (!_Television.IsSnowWatched || Time.Now < _nextFrame)
            return;

        _nextFrame = Time.Now + FRAME_TIME;
        Paint();
        _Screen.Properties.Set(ShaderProps.MAIN_TEX, _picture);
    }

    /// <summary>Grey noise, with a bright bar that drifts down.</summary>
    void Paint()
    {
        var pixels = _picture.WritePixels();
        var (random, bar) = (RandomSource.Cosmetic, (int)(Time.Now * 22) % HEIGHT);
        for (var y = 0; y < HEIGHT; y++)
        {
            var light = Math.Abs(y - bar) < 7 ? 70 : 30;
            for (var x = 0; x < WIDTH; x++)
            {
                var flake = light + random.Range(0, 150);
                var pixel = pixels.Slice(4 * (y * WIDTH + x), 4);
                pixel[0] = (byte)flake;
                pixel[1] = (byte)(flake + 4);
                pixel[2] = (byte)(flake + 16);
                pixel[3] = 255;
            }
        }
    }
}
