namespace Engine;

/// <summary>
/// A movement: how the parts of a model go over some seconds, what is called on the way, and values that run along with it.
/// Clips are shared by all who play them; the operations that add something to one return a copy that has it.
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

    /// <summary>A clip that moves nothing: only its events and values count.</summary>
    public Clip(string name, float length) : this(name, length, [], []) { }

    public string Name { get; }

    /// <summary>Seconds.</summary>
    public float Length { get; }

    /// <summary>Whether it starts over at its end, or stays there.</summary>
    public bool Loops { get; private set; }

    /// <summary>In the order of their times.</summary>
    public IReadOnlyList<ClipEvent> Events => EventList;

    internal NodeTrack[] NodeTracks { get; }
    internal ShapeTrack[] ShapeTracks { get; }
    internal ClipEvent[] EventList { get; private set; } = [];
    internal ParameterTrack[] ParameterTracks { get; private set; } = [];

    public Clip Looped()
    {
        var copy = Copy();
        copy.Loops = true;
        return copy;
    }

    /// <summary>Calls an operation of the components beside the player at this second.</summary>
    public Clip WithEvent(float time, string method, int number = 0, float amount = 0, string text = "")
    {
        var copy = Copy();
        var added = new ClipEvent(Math.Clamp(time, 0, Length), method, number, amount, text);
        copy.EventList = [.. EventList.Append(added).OrderBy(clipEvent => clipEvent.Time)];
        return copy;
    }

    /// <summary>Lets a float of the animator follow a curve over the clip's seconds.</summary>
    public Clip WithCurve(string parameter, Curve curve)
    {
        var copy = Copy();
        copy.ParameterTracks = [.. ParameterTracks, new ParameterTrack(TextHash.Of(parameter), curve)];
        return copy;
    }

    Clip Copy() => (Clip)MemberwiseClone();

    public override string ToString() => $"Clip \"{Name}\"";
}

/// <param name="Path">Names from the top of the model down to the node.</param>
internal sealed record NodeTrack(string[] Path)
{
    public Keyframes<Vector3> Positions { get; init; } = Keyframes<Vector3>.Empty;
    public Keyframes<Quaternion> Rotations { get; init; } = Keyframes<Quaternion>.Empty;
    public Keyframes<Vector3> Scales { get; init; } = Keyframes<Vector3>.Empty;
}

/// <summary>Weights, 0 to 100, of all blend shapes of the mesh at a node.</summary>
internal sealed record ShapeTrack(string[] Path, Keyframes<float[]> Weights);

internal sealed record ParameterTrack(int Parameter, Curve Curve);
