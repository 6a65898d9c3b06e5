/*
 * Turns the animations of a parsed glTF file into clips, keyed by name. The static Read makes one
 * reader for the file, which works out the node paths once, and then reads one animation after
 * another. Channels become keyframes in a track of their node, or one track for each blend shape.
 * ReadKeys also raises _duration, so that is reset before an animation and read after its last
 * channel.
 */
using System.Text.Json;

namespace Engine;

/// <summary>Reads the animations of a .glb file.</summary>
internal sealed class ClipReader
{
    readonly GlbFile _file;
    readonly string[][] _paths;
    float _duration;

    ClipReader(GlbFile file)
    {
        _file = file;
        _paths = ReadPaths([.. file.All("nodes")]);
    }

    /// <param name="skipsDamaged">Leaves out the clips that can't be read. Otherwise, one of them spoils the model.</param>
    public static IReadOnlyDictionary<string, Clip> Read(GlbFile file, bool skipsDamaged = false)
    {
        var clips = new Dictionary<string, Clip>();
        var animations = file.All("animations").ToList();
        if (animations.Count == 0)
            return clips;

        var reader = new ClipReader(file);
        foreach (var (i, animation) in animations.Index())
        {
            // The try is inside the loop, so that a damaged animation costs only itself. Add
            // throws on a second clip of the same name, which counts as damage too; where damage
            // is skipped, the first one stays.
            try
            {
                var clip = reader.Read(animation, $"{i}");
                clips.Add(clip.Name, clip);
            }
            catch (Exception exception) when (skipsDamaged && Model.IsDamage(exception)) { }
        }

        return clips;
    }

    Clip Read(JsonElement animation, string fallbackName)
    {
        _duration = 0;
        var samplers = animation.GetProperty("samplers");
        var nodes = new SortedDictionary<int, NodeTrack>();
        var shapes = new List<ShapeTrack>();
        foreach (var channel in animation.GetProperty("channels").EnumerateArray())
        {
            var target = channel.GetProperty("target");
            if (!target.TryGetProperty("node", out var nodeIndex))
                continue;

            var node = nodeIndex.GetInt32();
            var sampler = samplers[channel.GetProperty("sampler").GetInt32()];
            // The channels of a node end in one track, each copying what earlier ones have set. It
            // is stored only in the cases below, so weights alone give the node no track.
            var track = nodes.GetValueOrDefault(node) ?? new NodeTrack(_paths[node]);
            switch (target.GetProperty("path").GetString())
            {
                case "translation":
                    nodes[node] = track with { Positions = ReadKeys(sampler, 3, GlbFile.ToLeftHanded) };
                    break;

                case "rotation":
                    nodes[node] = track with { Rotations = ReadKeys(sampler, 4, GlbFile.ToLeftHandedRotation) };
                    break;

                case "scale":
                    // Mirroring Z changes no scale, so the numbers are taken as they are.
                    nodes[node] = track with { Scales = ReadKeys(sampler, 3, static size => new Vector3(size)) };
                    break;

                case "weights":
                    // AddRange runs the lazy query at once, before the clip is made. Its keys may
                    // still raise _duration.
                    shapes.AddRange(ReadShapeTracks(sampler, target, node));
                    break;
            }
        }

        return new Clip(GlbFile.NameOf(animation) is { Length: > 0 } name ? name : fallbackName, _duration, [.. nodes.Values], [.. shapes]);
    }

    /// <summary>A channel animates all blend shapes of its node's mesh, unless its target names some of its own.</summary>
    IEnumerable<ShapeTrack> ReadShapeTracks(JsonElement sampler, JsonElement target, int node)
    {
        var names = GlbFile.ShapeNames(target);
        if (names.Length == 0)
            names = GlbFile.ShapeNames(
                _file.Json.GetProperty("meshes")[_file.Json.GetProperty("nodes")[node].GetProperty("mesh").GetInt32()]
            );

        // The output lists the weights of all shapes, keyframe by keyframe. With 3 shapes,
        // keyframe 1 has the numbers 3 to 5, and shape i takes the i-th of them, as a percentage.
        return names.Select(
            (name, i) => new ShapeTrack(name, ReadKeys(sampler, names.Length, weights => weights[i] * 100, areScalars: true))
        );
    }

    /// <param name="width">Floats per keyframe value.</param>
    /// <param name="areScalars">Whether the accessor lists them one to a row, as it does blend shape weights.</param>
    Keyframes<T> ReadKeys<T>(JsonElement sampler, int width, ValueReader<T> read, bool areScalars = false)
    {
        var kind = sampler.TryGetProperty("interpolation", out var interpolation) ? interpolation.GetString() : "LINEAR";
        if (kind is not ("LINEAR" or "STEP"))
            throw new AssetException($"an animation in it runs along curves ({kind}); export it with sampled animations");

        var times = _file.ReadFloats(sampler.GetProperty("input").GetInt32(), 1);
        var numbers = _file.ReadFloats(sampler.GetProperty("output").GetInt32(), areScalars ? 1 : width);
        // Taken before the collapse below, so that a constant track counts with its full length.
        // An empty list of times throws here, so values[0] exists further down.
        _duration = Math.Max(_duration, times[^1]);

        var values = new T[times.Length];
        for (var i = 0; i < values.Length; i++)
            values[i] = read(numbers.AsSpan(i * width, width));

        // Collapse a constant track, as most scale tracks are, to one keyframe.
        var isConstant = Array.TrueForAll(values, value => EqualityComparer<T>.Default.Equals(value, values[0]));
        return isConstant ? new Keyframes<T>(times[..1], values[..1]) : new Keyframes<T>(times, values, isStepped: kind == "STEP");
    }

    /// <summary>For every node, the names from the model's root down to it.</summary>
    static string[][] ReadPaths(JsonElement[] nodes)
    {
        var parents = new int[nodes.Length];
        Array.Fill(parents, -1);
        for (var i = 0; i < nodes.Length; i++)
        {
            if (!nodes[i].TryGetProperty("children", out var children))
                continue;

            foreach (var child in children.EnumerateArray())
                parents[child.GetInt32()] = i;
        }

        return [.. nodes.Select((_, i) => PathOf(i).Reverse().ToArray())];

        // Climbs from a node to its root, hence the Reverse above. It would not end on a cycle,
        // but Model has ModelReader read the nodes first, which throws on one.
        IEnumerable<string> PathOf(int node)
        {
            for (; node >= 0; node = parents[node])
                yield return GlbFile.NameOf(nodes[node]);
        }
    }

    delegate T ValueReader<T>(ReadOnlySpan<float> numbers);
}
