/// <summary>Visits to the training room.</summary>
public sealed class TrainingTests
{
    /// <summary>
    /// The opposite of the tests that throw things about: nobody touches the room here, so what
    /// stirs or sounds has been placed badly at the start, for instance a little above its shelf or
    /// inside its neighbour.
    /// </summary>
    [Fact]
    public void Everything_lies_still_and_quiet_until_somebody_takes_it()
    {
        using var visit = Visit.To<Training>();
        visit.Wait(4);
        // Kinematic bodies are left out, since physics doesn't move them and their sleep would say
        // nothing about how they were placed.
        var things = Scenes.FindAll<LooseObjectSFX>().FindAll(static thing => !thing.Object.Get<Body>()!.IsKinematic);
        // Assert.All passes on an empty list, so this count makes sure that there is something to
        // look at.
        Assert.True(things.Count > 10);
        Assert.All(things, thing => Assert.True(thing.Object.Get<Body>()!.IsAsleep, $"{thing} moves"));
        Assert.DoesNotContain(visit.PlayedSounds, sound =>
            sound.StartsWith("Collide", StringComparison.Ordinal) || sound.StartsWith("Drag", StringComparison.Ordinal)
        );
        Assert.DoesNotContain("Item_Retrieval_Start", visit.PlayedSounds);
        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void No_sign_and_no_hint_is_without_its_text()
    {
        using var visit = Visit.To<Training>();
        var signs = Scenes
            .FindAll<Text>()
            .Select(static sign => sign.Content)
            .Concat(Scenes.FindAll<Label>().Select(static label => label.Content));
        // Both tokens of a goal's hint go through translation and then through the formatter,
        // which gets the translation too, for terms inside the text.
        var hints = GoalManager
            .Goals.SelectMany(static goal => (string[])[goal.HintData._vagueToken, goal.HintData._specificToken])
            .Select(static term => LineFormatter.Format(Localisation.Translate(term), Localisation.Translate, injected: null));
        // Terms are written with underscores, as in Class_Again_FromTheTop, so an underscore on a
        // sign or in a hint shows a term where its text should be.
        Assert.All(signs.Concat(hints), static words => Assert.DoesNotContain('_', words));
    }

    [Fact]
    public void A_mug_thrown_with_the_left_hand_knocks_over_what_was_stacked()
    {
        using var visit = Visit.To<Training>();
        var player = new DeskPlayer(visit);
        var (top, mug) = (Part("block_3"), visit.Find<VXPhysicsInteractiveObject>("mug_1"));
        // Read before the throw, as the wait below compares the falling block with the height at
        // which it was stacked.
        var stacked = top.Position.Y;
        player.TeleportTo("Training_Bench");
        player.Grab("mug_1", DesktopAction.LeftHand);
        Assert.Equal("Left hand", mug.GetInteractor()?.Object.Name);

        player.ThrowAt("block_3");
        // A drop of more than 5 cm counts as knocked over; a block that is only nudged sideways on
        // its stack doesn't.
        visit.Until(() => top.Position.Y < stacked - 0.05f, seconds: 3);

        // The hand that threw it is free again.
        player.Grab("ball", DesktopAction.LeftHand);
        Assert.Equal("ball", DeskPlayer.HeldBy(DesktopAction.LeftHand));
    }

    [Fact]
    public void What_is_put_where_the_slides_belong_comes_home()
    {
        using var visit = Visit.To<Training>();
        var player = new DeskPlayer(visit);
        visit.StandAt("Training_Shelves");
        player.Take("battery");
        visit.StandAt("Training_Desk");
        player.PutOn("carousel_place");
        var battery = Part("battery");
        // The battery must be seen at the place first. Without this, a battery that never got
        // there would pass the next wait at once, being far away already.
        Assert.Near(Part("carousel_place").Position, battery.Position, 0.1f);
        // Coming home is judged by the distance from the place, more than 0.25 within six seconds,
        // and by the sound of the retrieval, not by where the battery ends up.
        visit.Until(() => Vector3.Distance(Part("carousel_place").Position, battery.Position) > 0.25f, seconds: 6);
        Assert.Contains("Item_Retrieval_Start", visit.PlayedSounds);
    }

    /// <summary>
    /// Needs both hands full: the mug goes down first and takes up the place, then the carousel
    /// follows from the left hand while the mug is still there.
    /// </summary>
    [Fact]
    public void What_has_just_been_put_where_the_slides_belong_is_out_of_their_way()
    {
        using var visit = Visit.To<Training>();
        var player = new DeskPlayer(visit);
        visit.StandAt("Training_Bench");
        player.Take("mug_1");
        visit.StandAt("Training_Shelves");
        player.Take("carousel", DesktopAction.LeftHand);
        visit.StandAt("Training_Desk");
        player.PutOn("carousel_place");
        Assert.Near(Part("carousel_place").Position, Part("mug_1").Position, 0.1f);

        player.Tap(DesktopAction.LeftHand);
        visit.Until(static () => Part("carousel").Object.Get<AttachableItem>()!.IsAttached, seconds: 2);
        // Checked at the moment when the carousel is attached, without a further wait: the mug has
        // to be gone by then, not some seconds later.
        Assert.True(Vector3.Distance(Part("carousel_place").Position, Part("mug_1").Position) > 0.25f);
    }

    [Theory]
    [InlineData("battery")]
    [InlineData("carousel")]
    public void However_a_thing_is_held_it_is_carried_and_put_where_the_player_looks(string name)
    {
        using var visit = Visit.To<Training>();
        var player = new DeskPlayer(visit);
        // A fixed point in the room, not the position of an object, so the thing has to go where
        // the player looks without a place that attracts it.
        var place = new Vector3(-0.1f, 0.96f, -0.9f);
        visit.StandAt("Training_Shelves");
        player.Grab(name);
        Assert.Equal(name, DeskPlayer.HeldBy());

        player.TeleportTo("Training_Bench");
        player.PutOn(place);
        // Two seconds give the thing time to roll or fall off, so that the check sees where it
        // stays and not where it was let go.
        visit.Wait(2);
        Assert.Near(place, PositionOf(name), 0.2f);
    }

    [Fact]
    public void What_is_put_on_the_blocks_stays_there()
    {
        using var visit = Visit.To<Training>();
        var player = new DeskPlayer(visit);
        // Worked out before the mug is moved, from the block's position and 0.1 above it. The
        // narrow tolerance of 0.04 below then also fails if the mug sinks, slides or takes the
        // stack down with it.
        var top = PositionOf("block_3") + new Vector3(0, 0.1f, 0);
        player.TeleportTo("Training_Bench");
        player.Grab("mug_1");
        player.PutOn(top);
        visit.Wait(3);
        Assert.Near(top, PositionOf("mug_1"), 0.04f);
    }

    /// <summary>
    /// Works the right hand directly instead of going through DeskPlayer: look, reach, grab, lift
    /// by 0.2 to get clear of the bench, then throw at a point 0.45 above the bin's position.
    /// </summary>
    [Theory]
    [InlineData("block_3")]
    [InlineData("mug_1")]
    public void What_is_thrown_at_the_bin_lands_in_the_bin(string name)
    {
        using var visit = Visit.To<Training>();
        visit.TeleportTo("Training_Bench");
        var thing = Scenes.FindObject(name)!;
        var bin = Scenes.FindObject("bin")!.Transform.Position;
        visit.Player.LookAt(thing.Transform.Position);
        visit.RightHand.ReachFor(thing.GetInChildren<Collider>()!);
        visit.RightHand.Grab();
        visit.RightHand.Move(0, 0.2f, 0);
        visit.RightHand.ThrowAt(bin + new Vector3(0, 0.45f, 0));
        visit.Until(LiesInTheBin, seconds: 6);

        // Inside means less than 0.33 from the bin's axis and less than 0.45 above its position.
        // An offset of (0.2, 0.1, 0.2) is 0.28 from the axis and counts. The limit on the speed
        // keeps a thing that is only flying through from passing.
        bool LiesInTheBin()
        {
            var offset = thing.Transform.Position - bin;
            return new Vector2(offset.X, offset.Z).Length() < 0.33f && offset.Y < 0.45f && thing.Get<Body>()!.Velocity.Length() < 0.2f;
        }
    }

    [Theory]
    [InlineData(0, 0.4f)]
    [InlineData(0, 0.15f)]
    [InlineData(-0.2f, 0.4f)]
    [InlineData(0.2f, 0.35f)]
    public void A_throw_at_the_near_side_of_the_bin_goes_in(float aside, float height)
    {
        using var visit = Visit.To<Training>();
        var player = new DeskPlayer(visit);
        player.TeleportTo("Training_Bench");
        player.Grab("block_3");
        // The level direction from the player's head to the bin. Without Y = 0 the downward slope
        // would get into it, and the offsets below would shift the target's height as well.
        var way = ((PositionOf("bin") - Player.instance!.Head.Transform.Position) with { Y = 0 }).Normalized();
        // The target is 0.25 nearer to the player than the bin's middle, then moved sideways and
        // up. With way = (0, 0, -1) the cross product is (-1, 0, 0), so aside = -0.2 and height =
        // 0.4 aim at bin + (0.2, 0.4, 0.25).
        player.ThrowAt(PositionOf("bin") - 0.25f * way + aside * Vector3.Cross(Vector3.UnitY, way) + height * Vector3.UnitY);
        visit.Until(() => visit.PlayedSounds.Contains("zedAveve_surprise"), seconds: 4);
    }

    /// <summary>
    /// The block is launched by its velocity instead of a hand, so that it meets the chosen point
    /// near the rim after exactly the given time. A negative value for beyond lies on the side from
    /// which the block comes.
    /// </summary>
    [Theory]
    [InlineData(0.45f, 0.3f, -0.35f)]
    [InlineData(0.6f, 0.2f, -0.35f)]
    [InlineData(0.8f, -0.2f, -0.35f)]
    public void What_bounces_off_the_rim_and_lands_beside_the_bin_scores_nothing(float seconds, float aside, float beyond)
    {
        using var visit = Visit.To<Training>();
        var (bin, block, start) = (PositionOf("bin"), Part("block_3"), new Vector3(0.4f, 1.4f, -1));
        var way = ((bin - start) with { Y = 0 }).Normalized();
        var target = bin + 0.47f * Vector3.UnitY + beyond * way + aside * Vector3.Cross(Vector3.UnitY, way);
        block.SetPose(start, Quaternion.Identity);
        // The throw that reaches the target after the given seconds: the straight way divided by
        // the time, plus half of what gravity takes away meanwhile. For 0.6 s that is 9.81 * 0.6 /
        // 2 = 2.94 upwards; without it the block would arrive 1.77 too low.
        block.Object.Get<Body>()!.Velocity = (target - start) / seconds + 9.81f * seconds / 2 * Vector3.UnitY;
        visit.Wait(seconds + 1.2f);
        // The block must have come down to the floor, or the missing sound would prove nothing: it
        // might still be in the air or hang on the rim.
        Assert.True(block.Position.Y < 0.1f, $"The block lies at {block.Position}");
        Assert.DoesNotContain("zedAveve_surprise", visit.PlayedSounds);
    }

    [Fact]
    public void The_ball_clicks_home_in_its_ring_and_on_no_other_attach_point()
    {
        using var visit = Visit.To<Training>("Training_Bench");
        var player = new DeskPlayer(visit);
        // The ball's home is read while it still lies in its ring, because the last step has to
        // bring it back to this very point.
        var (ball, home) = (visit.Find<RingBall>(), PositionOf("ball"));
        Assert.True(ball.IsAttached);
        player.Grab("ball");
        Assert.False(ball.IsAttached);

        // Switches on the projector's attach point, so that the ball is refused by a point that is
        // ready and not by one that is off.
        visit.Find<TrainingRoomProjector>().OnEnableCartridgeAttachPoint();
        player.TeleportTo("Training_Desk");
        player.BringTo("carousel_place");
        Assert.Equal(("ball", false), (DeskPlayer.HeldBy(), ball.IsAttached));

        player.TeleportTo("Training_Bench");
        player.PutOn(home);
        // Within a millimetre, which tells a ball that has snapped into its ring from one that was
        // merely put down near it.
        visit.Until(() => ball.IsAttached && Vector3.Distance(home, PositionOf("ball")) < 0.001f, seconds: 2);
    }

    [Fact]
    public void What_lands_on_the_lockers_comes_back()
    {
        using var visit = Visit.To<Training>();
        visit.TeleportTo("Training_Bench");
        var mug = Part("mug_1");
        mug.Position = new Vector3(-0.2f, 2.02f, -3.24f);
        visit.Until(() => mug.Position.Y < 1.5f, seconds: 10);
        // A mug that rolled off the lockers would get below 1.5 as well; the sound shows that it
        // was fetched.
        Assert.Contains("Item_Retrieval_Start", visit.PlayedSounds);
    }

    [Theory]
    [InlineData("ball", "body_volume")]
    [InlineData("block_2", "eyes")]
    public void What_is_thrown_at_the_trainer_comes_back_to_the_thrower(string name, string aim)
    {
        using var walk = Walkthrough.StartIn<Training>("Training_Bench");
        walk.Player.Receive(name);
        walk.Player.ThrowAt(walk.Visit.Find<TrainerCharacter>().Object.Part(aim).Transform.Position);
        walk.Visit.Wait(10);
        // This is the check: the player hasn't left the bench, so the thing can be taken only if
        // it has come back there.
        walk.Player.Take(name);
    }

    [Fact]
    public void The_player_can_pick_up_what_has_fallen_to_the_floor()
    {
        using var visit = Visit.To<Training>();
        var ball = Playthings.Create("ball").Transform;
        ball.Position = new Vector3(-0.5f, 0, -2.2f);
        visit.Player.LookAt(ball.Position);
        visit.RightHand.ReachFor(ball.Object.GetInChildren<Collider>()!);
        // Measured while the hand is at the floor: the head must have come down to reach the ball,
        // but not lower than 0.8. The last line checks that the player has straightened up again
        // with the ball in hand.
        Assert.InRange(Headset.HeadCamera!.Transform.Position.Y, 0.8f, 1.5f);
        visit.RightHand.Grab();
        visit.RightHand.Move(0, 1, 0);
        visit.Wait(1);
        Assert.True(ball.Position.Y > 0.9f && Headset.HeadCamera.Transform.Position.Y > 1.55f);
    }

    /// <summary>
    /// Gives the transform itself, so a test that keeps it can follow the thing as it moves.
    /// </summary>
    static Transform Part(string name) => Visit.FindObject(name).Transform;

    /// <summary>
    /// Gives the position at the moment of the call. Ask again after a move, or keep the result to
    /// remember where something was.
    /// </summary>
    static Vector3 PositionOf(string name) => Part(name).Position;
}
