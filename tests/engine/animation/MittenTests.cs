/// <summary>Where the clips of all characters lead their mittens.</summary>
public sealed class MittenTests : IDisposable
{
    const float LIMIT = 0.045f; // metres

    // Their graphs play none of the shared clips that are tested here.
    static readonly string[] _withOwnClipsOnly = ["bee-hive/keeper", "ceo-office/giant_perk", "ceo-office/giant_ceo", "swamp/porch_frog"];

    // In its poses, which are to be copied, the mummy touches the tall hat.
    static readonly string[] _danceWithHat = ["museum/mummy"];

    readonly Run _run = new();

    public void Dispose() => _run.Dispose();

    [Fact]
    public void No_mitten_sinks_into_the_head_or_the_hat()
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "assets/models");
        // Only models with a left hand and a body piece can be measured.
        var names = Directory
            .GetFiles(folder, "*.glb", SearchOption.AllDirectories)
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/'))
            .Where(static name => Model.Load(name).Find("hand.L") is not null && Model.Load(name).Find("piece_body") is not null)
            .Order()
            .ToList();

        // Guards against an empty search, which would let the check below pass without testing
        // anything.
        Assert.True(names.Count > 30, $"only {names.Count} characters");
        Assert.Empty(names.SelectMany(FindFaults));
    }

    /// <summary>
    /// Plays each clip in steps and returns one line for each that goes deeper than the limit, with
    /// its worst moment.
    /// </summary>
    List<string> FindFaults(string name)
    {
        const float STEP = 0.1f; // seconds
        var model = Model.Load(name);
        var character = model.Place();
        var (head, hat) = (character.Part("head").Transform, character.Part("hat").Transform);
        // Rings are measured in the head bone's units, and its scale turns depths into metres.
        // Below the bone's origin, mittens are not checked.
        var solids = new List<Solid> { new(head, FindRings(VerticesOf(head)), Bottom: 0, Size: head.Scale.X) };
        // In the model's own measure: a giant's hat is thicker, too.
        if (model.Find("piece_hat") is not null && !_danceWithHat.Contains(name))
            solids.Add(new(hat, FindRings(VerticesOf(hat, "piece_hat")), Bottom: float.MinValue, Size: 1));

        // The vertices are relative to their hand bone, so they are collected once and only moved
        // with the bone in each step.
        var mittens = ((string[])["hand.L", "hand.R"])
            .Select(hand => character.Part(hand).Transform)
            .Select(hand => (Bone: hand, Vertices: VerticesOf(hand)))
            .ToList();
        // Made into an array because both the player and the loop below go through it.
        var clips = ClipsOf(name, model).ToArray();
        var player = character.Add(new ClipPlayer(clips));
        var faults = new List<string>();
        foreach (var clip in clips)
        {
            player.Play(clip.Name);
            var state = player.Find(clip.Name)!;
            // Starting at 0 ignores negative depths, which mean that a point is outside.
            var (deepest, when) = (0f, 0f);
            for (var time = 0f; time <= clip.Length; time += STEP)
            {
                (state.Speed, state.Time) = (0, time);
                // The pose is applied by the tick, so the bones may be read only after it.
                _run.Tick();
                foreach (var (bone, vertices) in mittens)
                {
                    var depth = solids.Max(solid => vertices.Max(vertex => solid.FindDepth(bone.PointToWorld(vertex))));
                    if (depth > deepest)
                        (deepest, when) = (depth, time);
                }
            }

            if (deepest > LIMIT)
                faults.Add($"{name}, {clip.Name}: {100 * deepest:0} cm deep at {when:0.0} s");
        }

        character.Destroy();
        return faults;

        List<Vector3> VerticesOf(Transform bone, string piece = "piece_body")
        {
            var vertices = new List<Vector3>();
            character.Part(piece).Get<SkinnedRenderer>()!.CollectBoneVertices(bone, vertices);
            return vertices;
        }
    }

    /// <summary>
    /// The model's own clips come first. A shared clip is left out when the model has one of the
    /// same name, which also keeps names unique for the lookup by name.
    /// </summary>
    static IEnumerable<Clip> ClipsOf(string name, Model model)
    {
        var own = model.Clips.Names;
        IEnumerable<(string Model, string Clip)> shared =
        [
            .. _withOwnClipsOnly.Contains(name)
                ? []
                : ((string[])["idle", "fidget_1", "fidget_2", "fidget_3", .. CastGraph.GESTURES, .. CastGraph.TALK_IDLES]).Select(clip =>
                    ("cast/clips", clip)
                ),
            .. name.StartsWith("bee-hive/") ? [("bee-hive/bee_clips", "high")] : Array.Empty<(string, string)>(),
        ];
        return own.Select(clip => model.Clips[clip])
            .Concat(shared.Where(entry => !own.Contains(entry.Clip)).Select(entry => Model.Load(entry.Model).Clips[entry.Clip]));
    }

    /// <summary>The radii of a turned head or hat by height, without what is stuck on it.</summary>
    static List<(float Height, float Radius)> FindRings(List<Vector3> vertices)
    {
        const int CORNERS = 12;
        // A height counts as a ring only with at least 12 vertices at nearly the same distance
        // from the axis, so a nose or a brim ornament doesn't widen it. The smallest radius of the
        // ring is kept.
        var rings = vertices
            .GroupBy(static vertex => MathF.Round(vertex.Y, 3))
            .Select(static ring =>
                (Height: ring.Key, Radii: ring.Select(static vertex => new Vector2(vertex.X, vertex.Z).Length()).Order().ToList())
            )
            .Where(static ring => ring.Radii.Count >= CORNERS && ring.Radii[^1] - ring.Radii[0] < 0.005f)
            .Select(static ring => (ring.Height, ring.Radii[0]))
            .OrderBy(static ring => ring.Height);
        // Closes the shape with a point at the highest vertex, so the radius shrinks to 0 above
        // the last ring. Without vertices, this is a single point at height 0.
        return [.. rings, (vertices.Select(static vertex => vertex.Y).DefaultIfEmpty().Max(), 0)];
    }

    /// <param name="Bottom">The height below which mittens may be anywhere.</param>
    /// <param name="Size">Metres to a unit of the bone.</param>
    sealed record Solid(Transform Bone, List<(float Height, float Radius)> Rings, float Bottom, float Size)
    {
        public float FindDepth(Vector3 worldPoint)
        {
            var point = Bone.PointToLocal(worldPoint);
            // The first ring at or above the point. It is -1 above the top and 0 at or below the
            // lowest ring; neither has a pair of rings to measure between.
            var above = Rings.FindIndex(ring => ring.Height >= point.Y);
            if (above <= 0 || point.Y < Bottom)
                return 0;

            var (low, high) = (Rings[above - 1], Rings[above]);
            var radius = float.Lerp(low.Radius, high.Radius, (point.Y - low.Height) / (high.Height - low.Height));
            // Positive inside, negative outside. Between rings of radius 0.2 and 0.4, the radius
            // halfway up is 0.3; a point 0.25 from the axis is then 0.05 deep, which is 5 cm at
            // size 1 and over the limit.
            return Size * (radius - new Vector2(point.X, point.Z).Length());
        }
    }
}
