/// <summary>
/// Moves the flat puppets of a show by keys: times in seconds, and offsets from where the puppet was modelled.
/// <code>new PuppetShow(set).Move("boat", (2, 0, 0), (4, -2, 0)).Scale("splash", (2, 0), (2.2f, 1), (2.6f, 0))</code>
/// </summary>
internal sealed class PuppetShow(SceneObject set)
{
    // A scale of nothing would leave the puppet without a shape to light.
    const float SMALLEST = 0.001f;

    Action<float> _tracks = static _ => { };

    /// <summary>Metres to the right and up. The picture is 4 by 3 metres.</summary>
    public PuppetShow Move(string puppet, params ReadOnlySpan<(float Time, float X, float Y)> keys)
    {
        var (part, across, up) = (set.Part(puppet).Transform, new (float, float)[keys.Length], new (float, float)[keys.Length]);
        for (var i = 0; i < keys.Length; i++)
            (across[i], up[i]) = ((keys[i].Time, keys[i].X), (keys[i].Time, keys[i].Y));

        var (start, x, y) = (part.LocalPosition, Curve.Smooth(across), Curve.Smooth(up));
        return Add(seconds => part.LocalPosition = start + new Vector3(x.Evaluate(seconds), y.Evaluate(seconds), 0));
    }

    /// <summary>Degrees, counter-clockwise.</summary>
    public PuppetShow Turn(string puppet, params ReadOnlySpan<(float Time, float Degrees)> keys)
    {
        var (part, angle) = (set.Part(puppet).Transform, Curve.Smooth(keys));
        return Add(seconds => part.LocalRotation = Rotations.Euler(0, 0, angle.Evaluate(seconds)));
    }

    public PuppetShow Scale(string puppet, params ReadOnlySpan<(float Time, float Size)> keys)
    {
        var (part, size) = (set.Part(puppet).Transform, Curve.Smooth(keys));
        return Add(seconds => part.LocalScale = new Vector3(Math.Max(SMALLEST, size.Evaluate(seconds))));
    }

    public void Pose(float seconds) => _tracks(seconds);

    PuppetShow Add(Action<float> track)
    {
        _tracks += track;
        return this;
    }
}
