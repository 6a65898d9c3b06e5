namespace Engine;

/// <summary>
/// Blends clips by one or two float parameters: slow and fast walks, or steps in all directions.
/// The clips are synchronized by normalized time.
/// </summary>
public sealed class BlendTree
{
    BlendTree(string x, string y, (Vector2 Place, Clip Clip)[] clips)
    {
        if (clips.Length == 0)
            throw new ArgumentException("A blend needs at least one clip", nameof(clips));

        X = x;
        Y = y;
        Clips = clips;
    }

    internal NameHash X { get; }
    internal NameHash Y { get; }
    internal (Vector2 Place, Clip Clip)[] Clips { get; }

    /// <summary>Wraps a single clip as a blend tree.</summary>
    public static implicit operator BlendTree(Clip clip) => new("", "", [(Vector2.Zero, clip)]);

    /// <summary>Each clip has full weight at its parameter value and blends into its neighbours on both sides.</summary>
    public static BlendTree Blend1D(string parameter, params ReadOnlySpan<(float Value, Clip Clip)> clips)
    {
        var positions = new (Vector2, Clip)[clips.Length];
        for (var i = 0; i < clips.Length; i++)
            positions[i] = (new Vector2(clips[i].Value, 0), clips[i].Clip);

        return new BlendTree(parameter, "", positions);
    }

    /// <summary>Each clip has full weight at its position in the plane of the two parameters.</summary>
    public static BlendTree Blend2D(string x, string y, params ReadOnlySpan<(Vector2 Place, Clip Clip)> clips) =>
        new(x, y, clips.ToArray());

    /// <summary>Computes each clip's weight at a position in blend space. The weights sum to 1.</summary>
    internal void ComputeWeights(Vector2 position, Span<float> weights)
    {
        var sum = 0f;
        for (var i = 0; i < Clips.Length; i++)
        {
            // Gradient band interpolation: the weight falls off towards every other clip, and the smallest value wins.
            weights[i] = 1;
            for (var j = 0; j < Clips.Length; j++)
            {
                var offset = Clips[j].Place - Clips[i].Place;
                if (j != i && offset != Vector2.Zero)
                    weights[i] = Math.Min(
                        weights[i],
                        Math.Clamp(1 - Vector2.Dot(position - Clips[i].Place, offset) / offset.LengthSquared(), 0, 1)
                    );
            }

            sum += weights[i];
        }

        foreach (ref var weight in weights[..Clips.Length])
            weight /= sum;
    }
}
