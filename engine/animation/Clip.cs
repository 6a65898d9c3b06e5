namespace Engine;

/// <summary>
/// An animation clip: keyframe tracks for nodes and blend shapes, animation events, and curves that drive parameters.
/// Clips are shared and immutable; the methods that add something return a copy.
/// </summary>
public sealed class Clip
{
    internal Clip(string name, float length, NodeTrack[] nodes, ShapeTrack[] shapes)
    {
        Name = name;
        Length = length;
        NodeTracks = nodes;
        ShapeTracks = shapes;
    }

    /// <summary>Creates a clip without tracks, to carry only events and parameter curves.</summary>
    public Clip(string name, float length)
        : this(name, length, [], []) { }

    public string Name { get; }

    /// <summary>Duration in seconds.</summary>
    public float Length { get; }

    /// <summary>Whether the clip loops or holds its last frame.</summary>
    public bool Loops { get; private set; }

    /// <summary>True for the empty clip that stands in for a missing one.</summary>
    public bool IsPlaceholder { get; internal init; }

    /// <summary>The animation events, sorted by time.</summary>
    public IReadOnlyList<ClipEvent> Events => EventList;

    internal NodeTrack[] NodeTracks { get; private set; }
    internal ShapeTrack[] ShapeTracks { get; private set; }
    internal ClipEvent[] EventList { get; private set; } = [];
    internal ParameterTrack[] ParameterTracks { get; private set; } = [];

    public Clip Looped()
    {
        var copy = Copy();
        copy.Loops = true;
        return copy;
    }

    /// <summary>A copy whose movements are larger or smaller by a factor. For bones that rest without offset or rotation.</summary>
    public Clip Scaled(float factor)
    {
        var copy = Copy();
        copy.NodeTracks = factor == 1 ? NodeTracks : Array.ConvertAll(NodeTracks, ScaledTrack);
        return copy;

        NodeTrack ScaledTrack(NodeTrack track) =>
            track with
            {
                Positions = track.Positions.Convert(position => position * factor),
                Rotations = track.Rotations.Convert(ScaledRotation),
            };

        Quaternion ScaledRotation(Quaternion rotation) => Quaternion.Normalize(Quaternion.Lerp(Quaternion.Identity, rotation, factor));
    }

    /// <summary>A copy with an event that calls the named method on the playing object's components. Time is in seconds.</summary>
    public Clip WithEvent(float time, string method, int number = 0, float amount = 0, string text = "")
    {
        var copy = Copy();
        var added = new ClipEvent(Math.Clamp(time, 0, Length), method, number, amount, text);
        copy.EventList = [.. EventList.Append(added).OrderBy(clipEvent => clipEvent.Time)];
        return copy;
    }

    /// <summary>A copy that drives a float parameter of the animator with a curve over the clip's time in seconds.</summary>
    public Clip WithCurve(string parameter, Curve curve)
    {
        var copy = Copy();
        copy.ParameterTracks = [.. ParameterTracks, new ParameterTrack(parameter, curve)];
        return copy;
    }

    /// <summary>A copy that keeps a blend shape at a share of its full weight, from 0 to 1.</summary>
    public Clip WithShape(string shape, float share)
    {
        var copy = Copy();
        copy.ShapeTracks = [.. ShapeTracks, new ShapeTrack(shape, new([0], [100 * share]))];
        return copy;
    }

    /// <summary>A copy that moves the named node to a local position times a curve over the clip's time in seconds.</summary>
    public Clip WithPosition(string node, Vector3 position, Curve factor) =>
        With(new NodeTrack([node]) { Positions = Sample(time => position * factor.Evaluate(time)) });

    /// <summary>A copy that turns the named node to Euler angles, in degrees, times a curve over the clip's time in seconds.</summary>
    public Clip WithRotation(string node, Vector3 degrees, Curve factor) =>
        With(new NodeTrack([node]) { Rotations = Sample(time => Rotations.Euler(degrees * factor.Evaluate(time))) });

    /// <summary>A copy that scales the named node evenly, by a curve over the clip's time in seconds.</summary>
    public Clip WithScale(string node, Curve scale) =>
        With(new NodeTrack([node]) { Scales = Sample(time => new Vector3(scale.Evaluate(time))) });

    Clip With(NodeTrack track)
    {
        var copy = Copy();
        copy.NodeTracks = [.. NodeTracks, track];
        return copy;
    }

    Keyframes<T> Sample<T>(Converter<float, T> valueAt)
    {
        const float KEYS_PER_SECOND = 30;
        var steps = Math.Max(1, (int)MathF.Ceiling(Length * KEYS_PER_SECOND));
        float[] times = [.. Enumerable.Range(0, steps + 1).Select(step => Length * step / steps)];
        return new(times, Array.ConvertAll(times, valueAt));
    }

    Clip Copy() => (Clip)MemberwiseClone();

    public override string ToString() => $"Clip \"{Name}\"";
}

/// <param name="Path">Node names from the model's root down to the animated node.</param>
internal sealed record NodeTrack(string[] Path)
{
    public Keyframes<Vector3> Positions { get; init; } = Keyframes<Vector3>.Empty;
    public Keyframes<Quaternion> Rotations { get; init; } = Keyframes<Quaternion>.Empty;
    public Keyframes<Vector3> Scales { get; init; } = Keyframes<Vector3>.Empty;
}

/// <summary>The weight, 0 to 100, of the blend shape with this name.</summary>
internal sealed record ShapeTrack(string Shape, Keyframes<float> Weights);

internal sealed record ParameterTrack(NameHash Parameter, Curve Curve);
