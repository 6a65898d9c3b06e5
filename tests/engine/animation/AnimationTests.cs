/// <summary>
/// Plays clips on a real model and checks the resulting bone poses: single clips, queues,
/// crossfades, masked layers, gaze and constraints. The figure is placed anew for each test, and
/// most tests add a ClipPlayer, an Animator or a solver to it, advance the run by some seconds and
/// read bone transforms. Expected heights and angles belong to the loaded model and its clips, so a
/// change to those assets can fail tests whose code is untouched.
/// </summary>
public sealed class AnimationTests : IDisposable
{
    readonly Run _run = new();
    readonly Model _receptionist = Model.Load("cast/receptionist");
    readonly ModelClips _shared = Model.Load("cast/clips").Clips;
    readonly SceneObject _placed;

    public AnimationTests() => _placed = _receptionist.Place();

    public void Dispose() => _run.Dispose();

    // The model faces +Z, with the right hand at +X.
    [Fact]
    public void A_model_moves_as_its_clips_say_with_all_axes_right()
    {
        // A quarter turn makes the model's forward the world's +X and its right the world's -Z.
        // The resting hand, 0.26 m ahead and 0.43 m to the right, is therefore expected at 5.26
        // and -0.43; a swapped or flipped axis would miss that.
        _placed.Transform.SetPose(new Vector3(5, 0, 0), Rotations.Euler(0, 90, 0));
        var hand = _placed.Find("hand.R")!.Transform;
        var rest = hand.Position;
        Assert.Near(new Vector3(5.26f, 0.94f, -0.43f), rest, 0.05f);

        _placed.Add(new ClipPlayer(_shared["wave"])).Play("wave");
        _run.Play(0.48f);

        // The hand is up and out to the model's right, and leans outward.
        Assert.True(hand.Position.Y > rest.Y + 0.35f && hand.Position.Z < rest.Z - 0.1f, $"{hand.Position}");
        Assert.True(hand.Up.Z < -0.1f, $"{hand.Forward} {hand.Up}");

        // By now the wave has ended, and the hand must be back where it rested.
        _run.Play(3);
        Assert.Near(rest, hand.Position);
    }

    [Fact]
    public void Hands_placed_alone_take_their_own_side_of_a_pose()
    {
        var gloves = Model.Load("common/gloves");
        var right = Fist("rig_right");
        var left = Fist("rig_left");

        // Makes sure that the fist bends the fingers at all; two unbent hands would pass the
        // mirror check below.
        Assert.True(Rotations.Angle(Quaternion.Identity, right) > 30);
        // Mirroring left and right negates a rotation's Y and Z parts. The left hand must match
        // the right one mirrored in this way.
        Assert.Equal(0, Rotations.Angle(new Quaternion(right.X, -right.Y, -right.Z, right.W), left), 0.1f);

        Quaternion Fist(string hand)
        {
            var placed = gloves.Place(hand);
            placed.Add(new ClipPlayer(gloves.Clips["fist"])).Play("fist");
            _run.Play(0.1f);
            // Two joints are combined in one rotation, so that a wrong side in either of them
            // shows.
            return placed.Find("thumb_2")!.Transform.LocalRotation * placed.Find("index_1")!.Transform.LocalRotation;
        }
    }

    [Fact]
    public void A_clip_player_plays_its_clips_in_turn_and_in_reverse_and_keeps_the_last_pose()
    {
        var body = _placed.Find("body")!.Transform;
        var head = _placed.Find("head")!.Transform;
        // AutoPlay starts the first clip, startled, without a call to Play.
        var player = _placed.Add(new ClipPlayer(_receptionist.Clips["startled"], _shared["wave"]) { AutoPlay = true });
        player.Add(_receptionist.Clips["look"], "search").Speed = 2;
        player.Queue("search", 0.2f);
        // An unknown name is refused with false and must not disturb what is playing or queued, as
        // the timings below still have to hold.
        Assert.False(player.Play("nothing of that name"));
        _run.Play(1.5f);
        Assert.True(player.Find("search")!.IsPlaying);

        // Startled for 1.4 seconds, then a look round of 5 at double speed.
        _run.Play(2.3f);
        // The search runs from 1.4 to 1.4 + 5 / 2 = 3.9 seconds, so it still plays at 3.8 and is
        // over at 4. Had it begun 0.2 seconds early, it would have ended at 3.7 and failed here.
        Assert.True(player.IsPlaying);
        _run.Play(0.2f);
        Assert.False(player.IsPlaying);

        // With a negative speed, Play has to begin at the clip's end: half a second in, the pose
        // is that of 4.5 seconds.
        player.Find("search")!.Speed = -1;
        player.Play("search");
        _run.Play(0.5f);
        Assert.True(head.Forward.Y < -0.25f, $"Played backwards, the look round begins at the desk, but the head faces {head.Forward}");

        player.Stop();
        var (left, bent) = (head.LocalRotation, Rotations.Euler(0, 40, 0));
        // A stopped player must write no more poses. The head keeps its last one, and a rotation
        // set by hand on the body is not overwritten.
        body.LocalRotation = bent;
        _run.Play(0.5f);
        Assert.Equal((left, bent), (head.LocalRotation, body.LocalRotation));
    }

    [Fact]
    public void Crossfades_stay_smooth_when_interrupted()
    {
        var graph = new AnimatorGraph();
        var layer = graph.Layer("Base Layer");
        List<string> names = ["idle", "wave", "talk_idle_1", "explain", "fidget_2"];
        foreach (var name in names)
            layer.State(name, _shared[name].Looped());

        var animator = _placed.Add(new Animator(graph));
        var hand = _placed.Find("hand.R")!.Transform;
        _run.Play(0.5f);
        // Every seventh tick fades to the next of the five states, returning to the first after 35
        // ticks, whether or not the last fade is done. The hand may move at most 5 cm per tick,
        // which a restart from an unblended pose would exceed.
        for (var i = 0; i < 300; i++)
        {
            if (i % 7 == 0)
                Assert.True(animator.CrossFade(names[i / 7 % names.Count], 0.3f));

            var before = hand.Position;
            _run.Tick();
            var moved = Vector3.Distance(before, hand.Position);
            Assert.True(moved < 0.05f, $"The hand leapt by {moved} m in tick {i}");
        }
    }

    [Fact]
    public void A_masked_layer_moves_its_part_of_the_body_only()
    {
        var graph = new AnimatorGraph();
        graph.Layer("Base Layer").State("Idle", _shared["idle"].Looped());
        // Weight 1 and the bone hand.R: the wave overrides the idle pose for that arm only, so the
        // left hand must stay at its idle height of 0.94 m.
        graph.Layer("Right arm", 1, "hand.R").State("Wave", _shared["wave"].Looped());
        var animator = _placed.Add(new Animator(graph));
        var (right, left) = (_placed.Find("hand.R")!.Transform, _placed.Find("hand.L")!.Transform);
        _run.Play(0.6f);
        Assert.Equal(1.5f, right.Position.Y, 0.04f);
        Assert.Equal(0.94f, left.Position.Y, 0.02f);

        animator.SetLayerWeight(animator.FindLayer("Right arm"), 0.5f);
        _run.Play(0.1f);
        // Half the weight puts the hand midway between waving and idle: (1.5 + 0.94) / 2 = 1.22.
        Assert.Equal(1.22f, right.Position.Y, 0.04f);
    }

    [Fact]
    public void Look_at_keeps_its_limits_and_does_not_accumulate()
    {
        var head = _placed.Find("head")!.Transform;
        var friend = new SceneObject("friend").Transform;
        var gaze = _placed.Add(new LookAtSolver { Bones = [(_placed.Find("body")!.Transform, 0.1f), (head, 1)], Target = friend });

        // Without an animator, nothing else resets the head each tick.
        Follow(new Vector3(2, 2, 2));
        Assert.Equal(0, Vectors.Angle(friend.Position - head.Position, head.Forward), 1f);
        // About 86 degrees to the left, so the head stops at its yaw limit. The next target is
        // steep overhead and stops it at the pitch limit, which is negative because looking up is
        // negative pitch.
        Follow(new Vector3(-3, 1, 0.2f));
        Assert.Equal(-gaze.MaxYaw, Scalars.DeltaAngle(0, head.Euler.Y), 1f);
        Follow(new Vector3(0, 9, 1));
        Assert.Equal(-gaze.MaxPitch, Scalars.DeltaAngle(0, head.Euler.X), 1f);
        // A target behind the back is given up, and the head faces straight ahead instead of
        // straining at its limit.
        Follow(new Vector3(0.5f, 1, -3));
        Assert.Equal(0, Vectors.Angle(Vector3.UnitZ, head.Forward), 1f);

        Follow(new Vector3(2, 2, 2));
        // Switching off must restore the rest pose exactly, even after all the turns before it.
        gaze.Enabled = false;
        Assert.Equal(Quaternion.Identity, head.LocalRotation);

        // Two seconds give the gaze time to settle on its new target before it is measured.
        void Follow(Vector3 place)
        {
            friend.Position = place;
            _run.Play(2);
        }
    }

    [Fact]
    public void An_additive_look_at_turns_the_head_and_keeps_its_nod()
    {
        var head = _placed.Find("head")!.Transform;
        // Level with the head and as far to the side as ahead, so facing it takes a yaw of 45
        // degrees and no pitch.
        var friend = new SceneObject("friend") { Transform = { Position = head.Position + new Vector3(2, 0, 2) } }.Transform;
        _placed.Add(
            new LookAtSolver
            {
                Bones = [(_placed.Find("body")!.Transform, 0.2f), (head, 1)],
                Target = friend,
                IsAdditive = true,
            }
        );
        _run.Play(2);
        Assert.Equal(45, head.Euler.Y, 1f);

        _placed.Add(new ClipPlayer(_shared["nod"])).Play("nod");
        _run.Play(0.38f);
        Assert.Equal(45, head.Euler.Y, 2f);
        // The friend is at head height, so this pitch can only come from the nod; a gaze that
        // replaced the pose would have flattened it.
        Assert.InRange(head.Euler.X, 15, 30);
    }

    /// <summary>A palm that is held out in front of the face would otherwise come to hide it from whoever is looked at.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_hand_at_the_head_turns_along_with_it_and_one_that_is_lowered_or_held_out_stays(bool isHeldOut)
    {
        var (head, raised, other) = (_placed.Find("head")!.Transform, _placed.Find("hand.L")!.Transform, _placed.Find("hand.R")!.Transform);
        // The raised hand is 0.42 m from the head's origin, the held-out one 0.59 m and mostly in
        // front. No animator runs, so both stay where they are put unless the solver moves them.
        raised.Position = head.Position + new Vector3(-0.3f, 0.3f, 0);
        if (isHeldOut)
            other.Position = head.Position + new Vector3(0.06f, 0.2f, 0.55f);

        // Taken before the solver is added. The raised hand is kept in the head's space, where
        // turning along means no change, and the other one in world space, where staying put means
        // no change.
        var (atHead, resting) = (head.PointToLocal(raised.Position), other.Position);
        var gaze = _placed.Add(
            new LookAtSolver
            {
                Bones = [(head, 1)],
                Target = new SceneObject("friend") { Transform = { Position = head.Position + new Vector3(2, 0, 2) } }.Transform,
                Hands = [raised, other],
                HeadRadius = 0.25f,
            }
        );
        _run.Play(2);

        Assert.Equal(45, head.Euler.Y, 1f);
        Assert.Near(atHead, head.PointToLocal(raised.Position), 0.001f);
        Assert.Near(resting, other.Position, 0.001f);

        gaze.Enabled = false;
        // When the head goes back, the hand has to go back with it, or it would be left hanging in
        // the turned place.
        Assert.Near(atHead, head.PointToLocal(raised.Position), 0.001f);
    }

    /// <summary>
    /// The source starts at the origin and the follower one metre ahead of it, which becomes the
    /// kept offset. Moved to (3, 2) and turned by 90 degrees, the source swings that offset to +X,
    /// so the follower lands at (4, 2). Equal weights with the origin halve this to (2, 1) and 45
    /// degrees; an unbound axis, or no weight at all, leaves the follower's own value.
    /// </summary>
    [Theory]
    [InlineData(Axes.All, Axes.All, 1, 0, 4, 2, 90)]
    [InlineData(Axes.X, Axes.None, 1, 0, 4, 0, 0)]
    [InlineData(Axes.None, Axes.Y, 1, 0, 0, 0, 90)]
    [InlineData(Axes.All, Axes.All, 1, 1, 2, 1, 45)]
    [InlineData(Axes.All, Axes.All, 0, 0, 0, 0, 0)]
    public void A_constraint_follows_its_sources_by_weight_on_the_bound_axes(
        Axes moves,
        Axes turns,
        float first,
        float second,
        float x,
        float y,
        float yaw
    )
    {
        var source = new SceneObject("source").Transform;
        var follower = new SceneObject("follower") { Transform = { Position = Vector3.UnitZ } };
        var constraint = follower.Add(new ParentConstraint { PositionAxes = moves, RotationAxes = turns });
        constraint.AddSource(source, first, keepOffset: true);
        constraint.AddSource(new SceneObject("origin").Transform, second);

        // Moved only after AddSource, as the offset to keep is taken from the poses at that
        // moment.
        source.SetPose(new Vector3(3, 2, 0), Rotations.Euler(0, 90, 0));
        _run.Play(0.1f);

        Assert.Equal(0, Vector2.Distance(new Vector2(x, y), follower.Transform.Position.AsVector4().AsVector2()), 0.001f);
        Assert.Equal(0, Rotations.Angle(Rotations.Euler(0, yaw, 0), follower.Transform.Rotation), 0.1f);
    }

    [Fact]
    public void Posing_leaves_no_garbage()
    {
        var graph = new AnimatorGraph().Bool("isTalking");
        var layer = graph.Layer("Base Layer");
        layer.State("Idle", _shared["idle"].Looped().WithEvent(1, nameof(Listener.Hear), number: 3));
        // Flipping isTalking in each round sends the animator through both transitions, so fades,
        // the clip event and the gaze are all covered by the measurement.
        layer.State("Talk", _shared["talk_idle_1"].Looped());
        layer.From("Idle").To("Talk", 0.2f).If("isTalking");
        layer.From("Talk").To("Idle", 0.2f).IfNot("isTalking");
        var listener = _placed.Add(new Listener());
        var animator = _placed.Add(new Animator(graph));
        var head = _placed.Find("head")!.Transform;
        _placed.Add(new LookAtSolver { Bones = [(head, 1)], Target = new SceneObject("friend").Transform });

        Assert.Equal(
            0,
            Garbage.Of(() =>
            {
                animator.SetBool("isTalking", true);
                _run.Play(0.7f);
                animator.SetBool("isTalking", false);
                _run.Play(2.1f);
            })
        );
        // Each event adds 3, so more than 3 means that it was raised at least twice and the
        // measured rounds did call it.
        Assert.True(listener.Heard > 3);
    }

    sealed class Listener : Component
    {
        public int Heard { get; private set; }

        /// <summary>
        /// Called through its name in the clip's event, not from code here; it sums the numbers
        /// passed instead of counting calls.
        /// </summary>
        public void Hear(int number) => Heard += number;
    }
}
