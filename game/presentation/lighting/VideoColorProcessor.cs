/// <summary>An author's tool that plays a clip once and fills its colour table. It needs a window; the game only reads the table.</summary>
internal sealed class VideoColorProcessor : Component
{
    internal required VideoPlayer _videoPlayer;
    internal required VideoClip _videoClip;
    internal required VideoColorData _videoColorData;

    public VideoPlayer VideoPlayer => _videoPlayer;
    public VideoColorData VideoColorData => _videoColorData;

    public static Color GetAverageColorOfTexture(Bitmap picture)
    {
        var sum = Vector4.Zero;
        for (var y = 0; y < picture.Height; y++)
        {
            for (var x = 0; x < picture.Width; x++)
                sum += picture[x, y].ToVector();
        }

        return Color.FromVector(sum / (picture.Width * picture.Height));
    }

    /// <summary>The table is complete when the player has stopped playing.</summary>
    public void ProcessVideo()
    {
        (_videoPlayer.IsLooping, _videoPlayer.Clip) = (false, _videoClip);
        _videoColorData.InitLightColors(_videoPlayer.FrameCount);
        _videoPlayer.Play();
    }

    public void OnFrameReady(VideoPlayer source, int frameIdx)
    {
        if (source.ReadFrame() is { } picture)
            _videoColorData.SetLightColorAtIndex(frameIdx, GetAverageColorOfTexture(picture));
    }

    protected override void OnCreate() => _videoPlayer.PlaysOnStart = false;

    protected override void OnEnable() => Hear(_videoPlayer.FrameReady, OnFrameReady);
}
