/// <summary>The shared clips in cast/clips, played on every character of the cast.</summary>
public sealed class CastTests : IDisposable
{
    readonly Run _run = new();
    readonly ModelClips _shared = Model.Load("cast/clips").Clips;

    /// <summary>
    /// Read from the folder, so a new character is tested without being listed here. The file of
    /// shared clips is left out, and sorting keeps the order of the cases stable.
    /// </summary>
    public static TheoryData<string> Characters =>
        [
            .. Directory
                .GetFiles(Path.Combine(AppContext.BaseDirectory, "assets/models/cast"), "*.glb")
                .Select(file => $"cast/{Path.GetFileNameWithoutExtension(file)}")
                .Where(name => name != "cast/clips")
                .Order(),
        ];

    public void Dispose() => _run.Dispose();

    [Theory]
    [MemberData(nameof(Characters))]
    public void A_character_is_pieces_on_one_skeleton_with_the_face_first(string name)
    {
        var model = Model.Load(name);
        // The order of the pieces matters: the first must be the face, which carries the blend
        // shapes.
        var pieces = Pieces(model.Place());

        Assert.Equal(["blink", "talk", "glad", "cross"], pieces[0].Mesh!.BlendShapes.Select(shape => shape.Name));
        // Only the first six bones are fixed, by name and order. A character may have more after
        // them.
        Assert.Equal(["root", "body", "head", "hand.L", "hand.R", "hat"], pieces[0].Bones.Take(6).Select(bone => bone.Object.Name));
        // The pieces must list the very same bones in the same order, so that one skeleton moves
        // them all.
        Assert.All(pieces, piece => Assert.Equal(pieces[0].Bones, piece.Bones));
        Assert.Contains("habit", model.Clips.Names);

        // At rest the skin is where it was modelled, give or take the resting lean.
        Assert.All(pieces, piece => Assert.Near(piece.Mesh!.Vertices[0].Position, piece.Bake().Vertices[0].Position, 0.08f));
    }

    [Theory]
    [MemberData(nameof(Characters))]
    public void Shared_clips_fit_the_proportions(string name)
    {
        var character = Model.Load(name).Place();
        var (head, left, right) = (
            character.Part("head").Transform,
            character.Part("hand.L").Transform,
            character.Part("hand.R").Transform
        );
        // Taken before any clip is shown. These are plain values and keep the rest pose while the
        // transforms move on.
        var (restHead, restRight, restSpan) = (head.Position, right.Position, Vector3.Distance(left.Position, right.Position));

        Show(character, "clap", 0.5f);
        // Measured against the character's own span at rest, so broad and narrow characters share
        // one range: hands 1 m apart at rest must come within 12 to 20 cm.
        Assert.InRange(Vector3.Distance(left.Position, right.Position) / restSpan, 0.12f, 0.2f);

        Show(character, "wave", 1);
        Assert.True(right.Position.Y > head.Position.Y + 0.2f && right.Position.X > restRight.X, $"{right.Position}");

        Show(character, "hit_left", 0.2f);
        Assert.True(head.Position.X > 0.05f, $"{head.Position}");

        string[] clips =
        [
            "fidget_1",
            "fidget_2",
            "fidget_3",
            "explain",
            "point",
            "shrug",
            "nod",
            "shake",
            "wave",
            "hit_front",
            "clap",
            "cheer",
        ];
        foreach (var clip in clips)
        {
            // Shows the last moment of the clip. Head and right hand together may be off by less
            // than a millimetre, or the change to the next clip would be visible.
            Show(character, clip, _shared[clip].Length);
            Assert.True(
                Vector3.Distance(restHead, head.Position) + Vector3.Distance(restRight, right.Position) < 0.001f,
                $"{clip} doesn't end at rest"
            );
        }
    }

    [Fact]
    public void Shapes_are_bound_by_name_on_any_mesh_and_a_mouth_clip_leaves_the_others_alone()
    {
        // Like a merged mesh: on an object of another name, and here with its shapes in another order.
        var character = Model.Load("cast/trainer").Place();
        // A copy, so that reordering the shapes leaves the model's own mesh as it is.
        var mesh = Pieces(character)[0].Mesh!.Copy();
        mesh.BlendShapes = [.. mesh.BlendShapes.Reverse()];
        var merged = new SceneObject("merged", character.Transform).Add(new SkinnedRenderer { Mesh = mesh });
        var graph = new AnimatorGraph();
        graph.Layer("Body").State("Doze", _shared["doze"].Looped());
        graph.Layer("Mouth").State("Open", _shared["mouth_open"]);
        character.Add(new Animator(graph));

        _run.Tick();
        _run.Tick();

        // Read by name, since the indices are reversed here. "talk" is opened by the upper layer,
        // and "blink" must still be at 100 beneath it.
        Assert.Equal([100, 100, 0, 0], ((string[])["blink", "talk", "glad", "cross"]).Select(merged.GetBlendShape));
    }

    /// <summary>Nobody has arms: a mitten that lies about far from its owner looks severed. It may touch something there.</summary>
    [Fact]
    public void No_mitten_lingers_far_from_its_body()
    {
        const float MAX_REACH = 1.35f, // metres from the body's axis
            GIANT = 2, // metres from root to head
            STEP = 0.2f; // seconds
        const int TOUCH = 3; // steps

        var models = Path.Combine(AppContext.BaseDirectory, "assets/models");
        var strays = new List<string>();
        foreach (var file in Directory.GetFiles(models, "*.glb", SearchOption.AllDirectories))
        {
            // Turns a path into a model name, for example cast\trainer.glb into cast/trainer, on
            // any platform.
            var name = Path.ChangeExtension(Path.GetRelativePath(models, file), null).Replace('\\', '/');
            var clips = Model.Load(name).Clips;
            if (!clips.Has("habit") && !clips.Has("idle"))
                continue;

            var character = Model.Load(name).Place();
            // Models that lack one of the four parts are skipped, and so are giants, whose reach
            // can't be measured by the same limit.
            if (
                character.Find("root")?.Transform is { } root
                && character.Find("head")?.Transform is { } head
                && Vector3.Distance(root.Position, head.Position) < GIANT
                && character.Find("hand.L")?.Transform is { } left
                && character.Find("hand.R")?.Transform is { } right
            )
            {
                var player = character.Add(new ClipPlayer([.. clips.Names.Select(clip => clips[clip])]));
                for (var i = 0; i < player.Clips.Count; i++)
                    if (Lingers(player, i, root, head, [left, right]))
                        strays.Add($"{name} {player.Clips[i].Name}");
            }

            // Removed before the next model is placed, so the characters don't pile up in the
            // scene.
            character.Destroy();
        }

        Assert.Empty(strays);

        // Counts samples in a row that are too far out. Three are allowed as a touch; the fourth,
        // 0.6 s after the first, makes it lingering and also ends the loop.
        static bool Lingers(ClipPlayer player, int clip, Transform root, Transform head, Transform[] mittens)
        {
            var steps = 0;
            for (var time = 0f; time < player.Clips[clip].Clip.Length && steps <= TOUCH; time += STEP)
            {
                player.ShowFrame(clip, time);
                var isFar = Array.Exists(mittens, mitten => DistanceFromAxis(mitten.Position, root.Position, head.Position) > MAX_REACH);
                // A single sample near the body starts the count again, so several short touches
                // don't add up.
                steps = isFar ? steps + 1 : 0;
            }

            return steps > TOUCH;
        }

        // Distance to the nearest point between foot and neck, not to an endless line. With the
        // foot at 0 and the neck 1 m above it, a point 1 m aside and 2 m up has its share clamped
        // from 2 to 1 and is 1.41 m away, not 1 m.
        static float DistanceFromAxis(Vector3 point, Vector3 foot, Vector3 neck)
        {
            var axis = neck - foot;
            var share = Math.Clamp(Vector3.Dot(point - foot, axis) / axis.LengthSquared(), 0, 1);
            return Vector3.Distance(point, foot + share * axis);
        }
    }

    /// <summary>
    /// The pieces are the children of the model's first child. Children without a skinned renderer
    /// are dropped.
    /// </summary>
    static List<SkinnedRenderer> Pieces(SceneObject character) =>
        [.. character.Transform.Children[0].Children.Select(child => child.Object.Get<SkinnedRenderer>()).OfType<SkinnedRenderer>()];

    /// <summary>
    /// Poses the character at an exact moment. The clip must be playing before its time is set, and
    /// at speed 0 the tick applies the pose without moving on. The player is added on the first
    /// call and used again later.
    /// </summary>
    void Show(SceneObject character, string clip, float second)
    {
        var player = character.Get<ClipPlayer>() ?? character.Add(new ClipPlayer([.. _shared.Names.Select(name => _shared[name])]));
        player.Play(clip);
        (player.Find(clip)!.Speed, player.Find(clip)!.Time) = (0, second);
        _run.Tick();
    }
}
