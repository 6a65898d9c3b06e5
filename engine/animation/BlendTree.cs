namespace Engine;

/// <summary>
/// Clips that are mixed after one or two floats of the animator: slow and fast walks, or steps in all directions.
/// They go in time with each other: half of one is half of all.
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

    /// <summary>One clip is a blend too, of itself.</summary>
    public static implicit operator BlendTree(Clip clip) => new("", "", [(Vector2.Zero, clip)]);

    /// <summary>Each clip counts fully at its value of the parameter, and passes over to its neighbours on both sides.</summary>
    public static BlendTree Blend1D(string parameter, params ReadOnlySpan<(float Value, Clip Clip)> clips)
    {
        var positions = new (Vector2, Clip)[clips.Length];
        for (var i = 0; i < clips.Length; i++)
            positions[i] = (new Vector2(clips[i].Value, 0), clips[i].Clip);

        return new BlendTree(parameter, "", positions);
    }

    /// <summary>Each clip counts fully at its place on the plane of two parameters.</summary>
    public static BlendTree Blend2D(string x, string y, params ReadOnlySpan<(Vector2 Place, Clip Clip)> clips) => new(x, y, clips.ToArray());

    /// <summary>How much each clip counts at a place; together they make 1.</summary>
    internal void ComputeWeights(Vector2 position, Span<float> weights)
    {
        var sum = 0f;
        for (var i = 0; i < Clips.Length; i++)
        {
            // A clip counts as far as no other one lies nearer in its own direction.
            weights[i] = 1;
            for (var j = 0; j < Clips.Length; j++)
            {
                var offset = Clips[j].Place - Clips[i].Place;
                if (j != i && offset != Vector2.Zero)
                    weights[i] = Math.Min(weights[i], Math.Clamp(1 - Vector2.Dot(position - Clips[i].Place, offset) / offset.LengthSquared(), 0, 1));
            }

            sum += weights[i];
        }

        foreach (ref var weight in weights[..Clips.Length])
            weight /= sum;
    }
}
