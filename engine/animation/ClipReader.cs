using SharpGLTF.Schema2;

namespace Engine;

/// <summary>
/// Reads the animations of a glTF model. Its space is right-handed and looks along -Z: what stands at (x, y, z) there
/// stands at (x, y, -z) here, and every turn is mirrored with it.
/// </summary>
public static class ClipReader
{
    // Curves are laid out in steps this fine; whatever Blender writes consists of straight pieces already.
    const float CURVE_STEP = 1 / 60f;

    public static IReadOnlyDictionary<string, Clip> Read(ModelRoot model)
    {
        var clips = new Dictionary<string, Clip>();
        foreach (var animation in model.LogicalAnimations)
        {
            var name = animation.Name ?? $"{animation.LogicalIndex}";
            clips[name] = Read(name, animation);
        }

        return clips;
    }

    static Clip Read(string name, Animation animation)
    {
        var nodes = new List<NodeTrack>();
        var shapes = new List<ShapeTrack>();
        foreach (var node in animation.Channels.Select(channel => channel.TargetNode).OfType<Node>().Distinct())
        {
            var path = PathOf(node);
            var positions = Read(animation.FindTranslationChannel(node)?.GetTranslationSampler(), static at => at with { Z = -at.Z });
            var rotations = Read(animation.FindRotationChannel(node)?.GetRotationSampler(), Mirror);
            var scales = Read(animation.FindScaleChannel(node)?.GetScaleSampler(), static size => size);
            if (!positions.IsEmpty || !rotations.IsEmpty || !scales.IsEmpty)
                nodes.Add(new NodeTrack(path, positions, rotations, scales));

            var weights = Read(animation.FindMorphChannel(node)?.GetMorphSampler(), ToPercent);
            if (!weights.IsEmpty)
                shapes.Add(new ShapeTrack(path, weights));
        }

        return new Clip(name, animation.Duration, [.. nodes], [.. shapes]);
    }

    static Keys<T> Read<T>(IAnimationSampler<T>? sampler, Func<T, T> convert)
    {
        if (sampler is null)
            return new Keys<T>([], []);

        var keys = Lay(sampler).ToList();
        // Most parts of a body keep their size all the time: one key says as much as a hundred equal ones.
        if (keys.Count > 1 && keys.TrueForAll(key => EqualityComparer<T>.Default.Equals(key.Value, keys[0].Value)))
            keys.RemoveRange(1, keys.Count - 1);

        return new Keys<T>([.. keys.Select(key => key.Time)], [.. keys.Select(key => convert(key.Value))]);
    }

    static IEnumerable<(float Time, T Value)> Lay<T>(IAnimationSampler<T> sampler)
    {
        if (sampler.InterpolationMode == AnimationInterpolationMode.LINEAR)
            return sampler.GetLinearKeys();

        var curve = sampler.CreateCurveSampler(true);
        var times = sampler.InterpolationMode == AnimationInterpolationMode.CUBICSPLINE
            ? sampler.GetCubicKeys().Select(key => key.Item1).ToList()
            : sampler.GetLinearKeys().Select(key => key.Item1).ToList();
        var steps = (int)MathF.Ceiling((times[^1] - times[0]) / CURVE_STEP);
        return Enumerable.Range(0, steps + 1)
            .Select(step => Math.Min(times[0] + step * CURVE_STEP, times[^1]))
            .Select(time => (time, curve.GetPoint(time)));
    }

    static Quaternion Mirror(Quaternion turn) => new(-turn.X, -turn.Y, turn.Z, turn.W);

    static float[] ToPercent(float[] weights) => Array.ConvertAll(weights, static weight => weight * 100);

    static string[] PathOf(Node node)
    {
        var names = new List<string>();
        for (var place = node; place is not null; place = place.VisualParent)
            names.Insert(0, place.Name ?? "");

        return [.. names];
    }
}
