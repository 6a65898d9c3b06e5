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
        Nodes = nodes;
        Shapes = shapes;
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

    internal NodeTrack[] Nodes { get; }
    internal ShapeTrack[] Shapes { get; }
    internal ClipEvent[] EventList { get; private set; } = [];
    internal ValueTrack[] Values { get; private set; } = [];

    public Clip Looped()
    {
        var copy = Copy();
        copy.Loops = true;
        return copy;
    }

    /// <summary>Calls an operation of the components beside the player at this second.</summary>
    public Clip Call(float second, string operation, int number = 0, float amount = 0, string text = "")
    {
        var copy = Copy();
        var added = new ClipEvent(Math.Clamp(second, 0, Length), operation, number, amount, text);
        copy.EventList = [.. EventList.Append(added).OrderBy(call => call.Time)];
        return copy;
    }

    /// <summary>Lets a float of the animator follow a curve over the clip's seconds.</summary>
    public Clip Drive(string parameter, Curve curve)
    {
        var copy = Copy();
        copy.Values = [.. Values, new ValueTrack(TextHash.Of(parameter), curve)];
        return copy;
    }

    Clip Copy() => (Clip)MemberwiseClone();

    public override string ToString() => $"Clip \"{Name}\"";
}

/// <param name="Path">Names from the top of the model down to the node.</param>
internal sealed record NodeTrack(string[] Path)
{
    public Keys<Vector3> Positions { get; init; } = Keys<Vector3>.None;
    public Keys<Quaternion> Rotations { get; init; } = Keys<Quaternion>.None;
    public Keys<Vector3> Scales { get; init; } = Keys<Vector3>.None;
}

/// <summary>Weights, 0 to 100, of all blend shapes of the mesh at a node.</summary>
internal sealed record ShapeTrack(string[] Path, Keys<float[]> Weights);

internal sealed record ValueTrack(int Parameter, Curve Curve);
