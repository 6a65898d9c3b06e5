/// <summary>A character from the builder: its registry, walks, gaze, hits, pocket and stock actions.</summary>
public sealed class CharacterTests : IDisposable
{
    // Upstairs and turned, so that world and body space can't be confused.
    static readonly Vector3 _home = new(3, 8, 3);

    readonly Playroom _room;
    /// <summary>
    /// Filled by the body's OnHit callback, one entry for each hit that counted.
    /// </summary>
    readonly List<BodyCollisionPayload> _hits = [];
    /// <summary>
    /// This field and the two below are set while the Playroom builds its scene in the constructor,
    /// so tests may use them without a null check.
    /// </summary>
    Walker _walker = null!;
    ItemAttachPoint _hand = null!;
    CharacterWaypoint[] _path = [];

    public CharacterTests() =>
        _room = new Playroom(() =>
        {
            Playroom.AddPlayer();
            _walker = CharacterBuilder.Place(Cast.Trainer, at: null, new Walker());
            _walker.Transform.SetPose(_home, Rotations.Euler(0, 180, 0));
            _walker.Object.Get<BodyCollision>()!.OnHit.AddCallback(_hits.Add);
            _hand = _walker.AddAttachPoint(CharacterBase.BodyPart.HandRight, new ItemAttachPoint { _Data = new AttachPointData() });
            _path = CharacterWaypoint.PlacePath(
                new SceneObject("Path") { Transform = { Position = _home } }.Transform,
                finalYaw: 90,
                new(0, 0, 1),
                new(1, 0, 1),
                new(1, 0, 3)
            );
        });

    /// <summary>
    /// Looked up at each use, because the walker exists only once the room has been built.
    /// </summary>
    Animator Animator => _walker.CharacterAnim.GetAnimator()!;

    Transform Head => _walker.BodyRefs._Head!;

    public void Dispose() => _room.Dispose();

    /// <summary>
    /// The twin has the same data as the walker. Its registration must fail with one logged error,
    /// and its destruction must not remove the walker's entry.
    /// </summary>
    [Fact]
    public void A_duplicate_is_refused_and_leaves_the_first_registered()
    {
        var duplicate = new SceneObject("Twin").Add(new Walker { _Data = _walker.Data, _Anim = _walker._Anim });
        duplicate.Object.Add(new CharacterRegistrator { _Character = duplicate });
        duplicate.Object.Destroy();
        _room.Tick(2);

        Assert.Single(_room.Errors);
        Assert.Same(_walker, CharacterManager.GetCharacter(Cast.Trainer));
        // Asking for a type that the registered character doesn't have gives null and not a failed
        // cast.
        Assert.Null(CharacterManager.GetCharacter<AdultKidCharacter>(Cast.Trainer));

        _walker.Object.Destroy();
        _room.Tick(2);
        Assert.Null(CharacterManager.GetCharacter(Cast.Trainer));
    }

    /// <summary>
    /// The path leads 1 along Z, then 1 along X, then 2 along Z. At 2.1 seconds X lies between the
    /// two corners, so the walker is on the second leg, where it must not be hittable.
    /// </summary>
    [Fact]
    public void A_character_walks_a_path_to_its_last_waypoint()
    {
        Play(Sequence("Walk", Walk(_walker, _path)));
        _room.Play(2.1f);
        Assert.Equal("Walk", Animator.Current().Name);
        Assert.False(_walker.CharacterAnim.BodyCollision!.CanBeHit);
        Assert.InRange(_walker.Transform.Position.X - _home.X, 0.2f, 0.8f);

        _room.Play(4);
        AssertStandsAt(_path[^1].Transform);
    }

    [Fact]
    public void A_cancelled_path_ends_on_its_last_waypoint_and_a_stopped_one_where_it_is()
    {
        // Ends after about 2.1 seconds, when the walk is still on its second leg. Together runs
        // both at once, and the end of this action cuts the walk short.
        var interruption = WaitSeconds(0.1f).Delayed(2);
        var walk = Walk(_walker, _path);
        walk._InterruptActions = [interruption];
        Play(Sequence("Cancelled", Together(walk, interruption)));
        _room.Play(2.7f);
        // The full path takes longer than 2.7 seconds, so the walker must have been set on the
        // last waypoint and turned as it demands.
        AssertStandsAt(_path[^1].Transform);

        var stopped = Walk(_walker, _path);
        Play(Sequence("Stopped", stopped));
        _room.Play(1.5f);
        stopped.StopAction();
        // Created as the walker's child, the mark takes over its pose, and detaching leaves it
        // there. A second later the walker must still stand on it.
        var halt = new SceneObject("Halt", _walker.Transform).Transform;
        halt.SetParent(null);
        _room.Play(1);
        AssertStandsAt(halt);
    }

    /// <summary>
    /// No distance, or a speed of 0: neither gives a usable duration, so the character must be at
    /// its goal after a single tick. The turn is done at once too, although the turning speed is 0.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(2, 0)]
    public void A_walk_without_distance_or_speed_arrives_at_once(float distance, float speed)
    {
        var goal = new SceneObject("Goal") { Transform = { Position = _home + new Vector3(distance, 0, 0) } }.Transform;
        _walker.MoveToPosition(goal.Position, goal.Rotation, movementSettingsOverride: new(speed, maxTurnSpeed: 0));
        _room.Tick();
        AssertStandsAt(goal);
    }

    [Fact]
    public void A_character_looks_at_its_target_only_while_awake_and_allowed_to()
    {
        var look = _walker.LookAt!;
        // Keeps fidgets from moving the head while its direction is measured.
        _walker.CharacterAnim.SetBool(AnimHashIDs.CAN_IDLE_BREAK_BOOL, false);
        // Lies 2 along X and -2 along Z from the walker, which is a yaw of 135. The body faces 180
        // and the player stands at 225, so each of the three answers can be told apart.
        var toy = new SceneObject("Toy") { Transform = { Position = _home + new Vector3(2, 1.3f, -2) } };
        AssertYaw(225);

        look.OverrideTarget(toy.Transform);
        AssertYaw(135);

        look.SetCanLookAtPlayer(false);
        // With looking forbidden the head returns to the body's own 180, and the solver is
        // switched off once it has nothing to do.
        AssertYaw(180);
        Assert.False(look._lookSolver.Enabled);

        // The toy goes while it is still the target. The look must survive this and find the
        // player again after ResetTarget.
        toy.Destroy();
        _room.Tick();
        look.SetCanLookAtPlayer(true);
        look.ResetTarget();
        AssertYaw(225);

        // Woken before the doze has faded in, and after.
        foreach (var seconds in (float[])[0.2f, 2])
        {
            _walker.CharacterAnim.SetBool(AnimHashIDs.IS_AWAKE_BOOL, false);
            _room.Play(seconds);
            Assert.False(look.IsLookingAtPlayer);
            _walker.CharacterAnim.SetBool(AnimHashIDs.IS_AWAKE_BOOL, true);
            AssertYaw(225);
        }

        // Plays 1.5 seconds first, to give the head time to turn, so each call also moves the
        // clock on. The tolerance is 9 degrees.
        void AssertYaw(float yaw)
        {
            _room.Play(1.5f);
            Assert.Equal(yaw, Head.Euler.Y, 9f);
        }
    }

    /// <summary>
    /// Compares two heights in the space of the body bone: the lowest point of the face with the
    /// head bent down, and the upper edge of the collar.
    /// </summary>
    [Theory]
    [InlineData(nameof(Cast.Trainer))]
    [InlineData(nameof(DozewellCast.ConstructionBee))]
    public void Whoever_looks_down_keeps_the_mouth_above_the_collar(string name)
    {
        var row = name == nameof(Cast.Trainer) ? Cast.Trainer : ConstructionBeeGraph.Row;
        _walker.Object.Destroy();
        _room.Tick();
        var character = CharacterBuilder.Place(row, at: null, new Walker());
        // Two below the floor and two ahead, so that the head must bend far down.
        character.LookAt!.OverrideTarget(new SceneObject("Toy") { Transform = { Position = new Vector3(0, -2, 2) } }.Transform);
        _room.Play(2);

        var (body, head) = (character.Object.Part("body").Transform, character.BodyRefs._Head!);
        // A second copy of the model supplies the vertices relative to their bones, while the
        // character supplies the bent pose.
        var model = row.Model.Place();
        // Each vertex goes from the head bone into the world and from there into the body bone, so
        // the bending of the head is included.
        var lip = VerticesOf("piece_face", "head").Min(vertex => body.PointToLocal(head.PointToWorld(vertex)).Y);
        // Takes only vertices within 0.05 of the middle and more than 0.1 to the front, so that
        // shoulders and nape don't count as collar.
        var collar = VerticesOf("piece_body", "body")
            .Where(static vertex => Math.Abs(vertex.X) < 0.05f && vertex.Z > 0.1f)
            .Max(static vertex => vertex.Y);
        Assert.True(lip > collar, $"the mouth is {collar - lip:0.00} m below the collar's edge");

        // Gives the vertices of one piece that belong to one bone, in that bone's space.
        List<Vector3> VerticesOf(string piece, string bone)
        {
            var vertices = new List<Vector3>();
            model.Part(piece).Get<SkinnedRenderer>()!.CollectBoneVertices(model.Part(bone).Transform, vertices);
            return vertices;
        }
    }

    /// <summary>
    /// Throws from each of the four sides, so that a swapped axis or sign in the hit's direction
    /// shows up.
    /// </summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(-1, 0)]
    [InlineData(0, 1)]
    [InlineData(0, -1)]
    public void A_thrown_thing_makes_one_hit_and_the_body_flinches_away_from_it(float x, float z)
    {
        // The second ball arrives during the flinch, and doesn't count.
        var (from, rest) = (new Vector3(x, 0, z), Head.Position);
        // The balls start 0.6 and 0.9 away and fly at 3.5, so the second is due less than 0.1
        // seconds after the first. Both have arrived within the 0.3 seconds played.
        for (var i = 0; i < 2; i++)
            Playroom
                .Box("Ball", _home + from * (0.6f + 0.3f * i) + new Vector3(0, 0.5f + 0.15f * i, 0), new Vector3(0.05f))
                .Add(new Body { UsesGravity = false })
                .Velocity = -3.5f * from;

        _room.Play(0.3f);

        var hit = Assert.Single(_hits);
        // The ball flies along minus from in the world. Seen from a body turned by 180 degrees,
        // that is (x, z) again.
        Assert.Equal(0, Vector2.Distance(new Vector2(x, z), hit.normalizedPlanarHitDirection), 0.15f);
        Assert.Equal(0.5f, hit.normalizedHitSpeed, 0.05f);
        Assert.Equal(0.32f, hit.normalizedHitHeight, 0.05f);
        // A negative product means that the head has moved away from the side the ball came from,
        // here by more than 0.08.
        Assert.True(Vector3.Dot(Head.Position - rest, from) < -0.08f, $"The head moved by {Head.Position - rest}");

        // After the flinch the character must be idle and open to hits again.
        _room.Play(2);
        Assert.Equal("Idle", Animator.Current().Name);
        Assert.True(_walker.CharacterAnim.BodyCollision!.CanBeHit);
    }

    [Fact]
    public void Nobody_can_be_hit_while_walking_even_just_after_a_hit()
    {
        // Keeps throwing balls at the walker, the first of which hits within 0.3 seconds.
        BallThrower.Place(_walker);
        _room.Play(0.3f);
        // The walk begins while the flinch may still be running. Its end must not make the body
        // hittable again on the way.
        _walker.MoveToPosition(_home - 2 * Vector3.UnitZ, _walker.Transform.Rotation);
        _room.Play(1.9f);
        Assert.Single(_hits);

        _room.Play(1);
        // At least two hits: once the walker has arrived, the balls count again.
        Assert.NotInRange(_hits.Count, 0, 1);
    }

    /// <summary>
    /// A touch at 0.6 is too slow to count and one at 1.8 counts, so the limit lies in between.
    /// Whoever feels every touch takes the slow one as well.
    /// </summary>
    [Theory]
    [InlineData(0.6f, false, 0)]
    [InlineData(1.8f, false, 1)]
    [InlineData(0.6f, true, 1)]
    public void A_nudge_is_a_hit_only_to_whoever_feels_every_touch(float speed, bool feelsEveryTouch, int hits)
    {
        _walker.CharacterAnim.BodyCollision!._feelsEveryTouch = feelsEveryTouch;
        Playroom.Box("Ball", _home + new Vector3(0, 0.5f, -0.6f), new Vector3(0.05f)).Add(new Body { UsesGravity = false }).Velocity =
            speed * Vector3.UnitZ;
        _room.Play(1);
        Assert.Equal(hits, _hits.Count);
    }

    /// <summary>
    /// A held thing counts from somewhere between 2.4 and 2.6. At the desk even 3 is no blow while
    /// the thing is held, but once let go it hits as usual. Whoever feels every touch is hit even
    /// by a slow, held thing at the desk.
    /// </summary>
    [Theory]
    [InlineData(1, false, 0)]
    [InlineData(2.4f, false, 0)]
    [InlineData(2.6f, false, 1)]
    [InlineData(3, true, 0)]
    [InlineData(3, false, 1, true)]
    [InlineData(3, true, 1, true)]
    [InlineData(1, true, 1, false, true)]
    public void A_thing_in_a_hand_hits_with_a_blow_but_the_desk_s_hand_only_offers_it(
        float speed,
        bool isAtDesk,
        int hits,
        bool isThrown = false,
        bool feelsEveryTouch = false
    )
    {
        _room.Device.IsAtDesk = isAtDesk;
        _walker.CharacterAnim.BodyCollision!._feelsEveryTouch = feelsEveryTouch;
        var place = _home + new Vector3(0, 0.5f, -0.8f);
        var thing = Playroom.AddItem(new VXPhysicsInteractiveObject(), place);
        _room.MoveRight(place);
        // Gives the hand time to reach the thing before it closes.
        _room.Play(0.2f);
        _room.SqueezeRight();
        // Makes sure of the grip; without it the rows that expect no hit would pass for the wrong
        // reason.
        Assert.True(thing.HasInteractor());

        // Moves the hand on by speed times the tick's length, so it travels at the wanted speed
        // from 0.8 in front of the walker to about 0.1.
        for (var way = 0f; way < 0.7f; way += speed * Time.UnscaledDelta)
        {
            // A thrown thing is let go after 0.3 of the way and flies on by itself.
            _room.Device.Right.Trigger = isThrown && way > 0.3f ? 0 : 1;
            _room.MoveRight(place + way * Vector3.UnitZ);
            _room.Tick();
        }

        Assert.Equal(!isThrown, thing.HasInteractor());
        Assert.Equal(hits, _hits.Count);
    }

    /// <summary>
    /// Looks at the animation every half second for 300 seconds, enough for each random fidget to
    /// turn up. Choose is only passed through and is left out. Ordinal order puts the capital of
    /// Idle before the small letters.
    /// </summary>
    [Fact]
    public void Left_alone_a_character_shows_all_its_fidgets()
    {
        var seen = new HashSet<string>();
        for (var i = 0; i < 600; i++)
        {
            _room.Play(0.5f);
            seen.Add(Animator.Current().Name);
        }

        Assert.Equal(["Idle", "fidget_1", "fidget_2", "fidget_3", "habit"], seen.Except(["Choose"]).Order(StringComparer.Ordinal));
    }

    [Fact]
    public void Giving_swaps_the_hand_s_item_for_the_pocket_s_and_keeps_one_that_does_not_fit()
    {
        // The first two items fit the hand's attach point. The third gets a new point of its own
        // and so fits nowhere on this character.
        var (first, second, misfit) = (MakeItem(_hand.Data), MakeItem(_hand.Data), MakeItem(new AttachPointData()));
        var inventory = _walker.Inventory!;

        Give(first);
        Assert.Same(first, _hand.AttachedItem);
        // The item must be back at its full size once it has come out of the pocket.
        Assert.Near(Vector3.One, first.Transform.Scale, 0.01f);

        Give(second);
        // The item that was in the hand before isn't dropped but switched off.
        Assert.Equal((second, true, false), (_hand.AttachedItem, second.Object.ActiveSelf, first.Object.ActiveSelf));

        Give(misfit);
        // The hand keeps its item, and the misfit stays in the pocket for whoever asks for it.
        Assert.Equal((second, misfit.Item), (_hand.AttachedItem, inventory.PeekPocketItem()));
        // True only if the first item was still in the inventory after it had left the hand.
        Assert.True(inventory.RemoveItemFromInventory(first.Item));

        // The trigger starts the giving animation, and the swap happens in the course of it, hence
        // the two seconds.
        void Give(AttachableItem item)
        {
            inventory.AddItemToInventory(item, putInPocket: true);
            _walker.CharacterAnim.SetTrigger(AnimHashIDs.GIVE_PLAYER_GENERIC_ITEM_TRIGGER);
            _room.Play(2);
        }
    }

    /// <summary>
    /// Each action leaves a trace that is checked below. Hiding twice is heard once, and the walk
    /// of the unknown Nobody logs one error and lets the sequence go on.
    /// </summary>
    [Fact]
    public void Actions_run_in_order_and_one_without_its_character_logs_and_ends()
    {
        var seen = new List<bool>();
        _walker.OnVisibilityUpdated.AddCallback(seen.Add);
        var mark = _path[1].Transform;
        Play(
            Sequence(
                "Scene",
                Hide(_walker),
                Hide(_walker),
                Teleport(_walker, mark),
                Walk(new CharacterData { Name = "Nobody" }, mark),
                Show(_walker),
                TurnTo(_walker, _path[0].Transform),
                Perform(_walker, nameof(Walker.Bow)),
                Animate(_walker, "cheer")
            )
        );
        _room.Play(1.8f);

        Assert.Equal([false, true], seen);
        Assert.Equal(mark.Position, _walker.Transform.Position);
        // From the second waypoint the first lies along minus X, which is a yaw of 270.
        Assert.Equal(270, _walker.Transform.Euler.Y, 0.1f);
        // Only Bow sets state 1, and only after its wait, so the sequence has run the coroutine to
        // that point.
        Assert.Equal(1, _walker.CurrentStateIndex);
        Assert.StartsWith("cheer", Animator.Current().Name);
        Assert.Contains("Nobody", Assert.Single(_room.Errors));
    }

    /// <summary>
    /// Straight above there is no horizontal direction to turn to. 120 differs from the 180 of the
    /// setup, so a turn back to a default would be noticed.
    /// </summary>
    [Fact]
    public void A_character_that_turns_to_what_hangs_straight_above_stays_as_it_is()
    {
        _walker.Transform.Rotation = Rotations.Euler(0, 120, 0);
        Play(
            Sequence(
                "Look up",
                TurnTo(
                    _walker,
                    new SceneObject("Lamp") { Transform = { Position = _walker.Transform.Position + 2 * Vector3.UnitY } }.Transform
                )
            )
        );
        _room.Play(2);
        Assert.Equal(120, _walker.Transform.Euler.Y, 0.1f);
    }

    [Fact]
    public void The_content_check_names_a_missing_clip_event_sound_and_parameter()
    {
        // The sound character comes first: a check that complained about everything would
        // otherwise pass the rest.
        Assert.Empty(_walker.CharacterAnim.FindContentProblems());

        // Each entry brings in one fault: a gesture without a clip, an event without a method, a
        // sound that doesn't exist and a parameter the animator lacks.
        var row = new CharacterRow("Faulty", "cast/trainer")
        {
            Gestures = ["moonwalk"],
            Events =
            [
                ("wave", new ClipEvent(1, "Juggle_AE")),
                ("nod", new ClipEvent(1, nameof(CharacterAnimEvents.PlaySoundAtBodyPart), Text: "Kazoo")),
            ],
            Extend = cast => cast.Standing.State("Sulk").With(() => new BoolParamValueChanger { _paramName = "isSulking" }),
        };
        // Under an inactive parent the character is put together completely before it comes to
        // life.
        var faulty = new SceneObject("Backstage") { ActiveSelf = false };
        var character = CharacterBuilder.Place(row, faulty.Transform, new Walker(), new DancerAnim());
        faulty.ActiveSelf = true;
        var problems = string.Join(
            '\n',
            [
                .. character.CharacterAnim.FindContentProblems(),
                .. Animate(row, "tango").FindContentProblems(),
                .. Perform(row, "Dive").FindContentProblems(),
            ]
        );

        // Each fault must be named in the problems, so that whoever reads them can find the faulty
        // entry.
        Assert.All(
            (string[])["moonwalk", "Juggle_AE", "Kazoo", "isSulking", nameof(AnimHashIDs.START_DANCE_TRIGGER), "tango", "Dive"],
            fault => Assert.Contains(fault, problems)
        );
    }

    [Fact]
    public void A_grown_kid_shows_while_the_television_has_antennae_and_is_on_its_channel()
    {
        // The kid finds its television by this ID, so both are given the same object.
        var (id, tv) = (new VXInstanceIDData { Name = "TV" }, new Television());
        var set = new SceneObject("TV");
        set.Add(tv);
        set.Add(new VXInstanceID { _Data = id });
        var floor = new SceneObject("Floor") { ActiveSelf = false };
        var kid = CharacterBuilder.Place(
            Cast.Receptionist,
            floor.Transform,
            new Kid { _TVInstanceIDData = id, _tvChannelIndexToEnable = 2 }
        );
        // The kid wakes only now, when the television with its ID is already in the scene.
        floor.ActiveSelf = true;
        _room.Tick(3);
        Assert.False(kid.IsVisible);

        // The assignment sets the dial and passes the same value to the listeners, so the event
        // and the property agree. Channel 2 is right, but without antennae the kid stays hidden.
        tv.OnTVDialSettled.Run(tv.CurrentStateIndex = 2);
        Assert.False(kid.IsVisible);

        // Set before the callback runs, so that a listener that asks the television sees the
        // antennae.
        tv.HasAntennae = true;
        tv.OnAntennaeAttachedToTV.Run();
        Assert.True(kid.IsVisible);

        tv.OnTVDialSettled.Run(tv.CurrentStateIndex = 3);
        Assert.False(kid.IsVisible);
    }

    /// <summary>
    /// Three followers are allowed but there are only two locations, so the third is refused.
    /// </summary>
    [Fact]
    public void Followers_take_the_lowest_free_location_and_no_more_than_there_are()
    {
        var (followed, raised) = (new BasicEventData(), 0);
        followed.Subscribe(() => raised++);
        var target = new SceneObject("Honey").Add(
            new FollowTarget
            {
                _OptionalFollowTransforms = [_path[0].Transform, _path[1].Transform],
                _maxFollowers = 3,
                _Delegates = { OnFollowed = followed },
            }
        );
        var (a, b, c) = (new Follower(), new Follower(), new Follower());

        Assert.Equal((true, true, false), (target.AddFollower(a), target.AddFollower(b), target.AddFollower(c)));
        Assert.Same(a, target.RemoveFollower());
        // The first location became free when a left, so c gets it and not a place after b.
        Assert.True(target.AddFollower(c, out var location));
        Assert.Same(_path[0].Transform, location.transform);
        // The last is false because a has already been removed.
        Assert.Equal((true, true, false), (target.RemoveFollower(b), target.RemoveFollower(c), target.RemoveFollower(a)));
        // Three followers were accepted but the event was raised once: b and c joined a target
        // that was already followed.
        Assert.Equal((false, 1), (target.IsFollowed, raised));
    }

    /// <summary>
    /// Makes a small item that can be picked up and that fits only the given attach point.
    /// </summary>
    static AttachableItem MakeItem(AttachPointData fits) =>
        Playroom
            .AddItem(new VXPhysicsInteractiveObject(), Vector3.UnitY, size: 0.05f)
            .Object.Add(new Item { _Data = new ItemData() })
            .Fits(new AttachSettings { _AttachPoint = fits });

    static void Play(ScriptedSequence sequence) => sequence.StartedWithScene();

    /// <summary>
    /// More than the place: the walk must also have ended properly, with its animation left and the
    /// body hittable again.
    /// </summary>
    void AssertStandsAt(Transform place)
    {
        Assert.Near(place.Position, _walker.Transform.Position);
        Assert.Equal(0, Rotations.Angle(place.Rotation, _walker.Transform.Rotation), 0.1f);
        Assert.NotEqual("Walk", Animator.Current().Name);
        Assert.True(_walker.CharacterAnim.BodyCollision!.CanBeHit);
    }

    sealed class Walker : CharacterBase
    {
        /// <summary>
        /// Started by its name through Perform. The wait before the state changes shows whether the
        /// caller sees the coroutine through.
        /// </summary>
        public IEnumerator Bow()
        {
            yield return Wait.Seconds(0.2f);
            SetState(1);
        }
    }

    sealed class Kid : AdultKidCharacter;

    sealed class DancerAnim : CharacterAnim
    {
        /// <summary>
        /// Adds a parameter that the trainer's animator doesn't have, so that the content check has
        /// something to report.
        /// </summary>
        protected override IEnumerable<int> RequiredParameters => [.. base.RequiredParameters, AnimHashIDs.START_DANCE_TRIGGER];
    }

    /// <summary>
    /// Raises nothing by itself: a test sets the property first and then runs the matching
    /// callback.
    /// </summary>
    sealed class Television : Component, ITelevision
    {
        public bool HasAntennae { get; set; }
        public int CurrentStateIndex { get; set; }
        public VXCallback<int> OnTVDialSettled { get; } = new();
        public VXCallback OnAntennaeAttachedToTV { get; } = new();
    }
}
