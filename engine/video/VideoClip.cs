namespace Engine;

/// <summary>A short show that is filmed while it plays: a set of flat puppets, and how they move.</summary>
public sealed class VideoClip : DataAsset
{
    public const int FRAME_RATE = 12,
        WIDTH = 768,
        HEIGHT = 576;

    /// <summary>Seconds.</summary>
    public required float Length { get; init; }

    public Color Background { get; init; } = Color.BLACK;

    /// <summary>
    /// Builds the set under the given stage, and returns what poses it for a time in seconds; times come in any order. The camera looks
    /// along +Z and sees x from -2 to 2 and y from -1.5 to 1.5. Use flat shading, or the room's light and fog fall on the puppets.
    /// </summary>
    public required Func<Transform, Action<float>> BuildSet { get; init; }

    public int FrameCount => Math.Max(1, (int)MathF.Round(Length * FRAME_RATE));
}
