using Vorlix.InteractionSystem;

/// <summary>Visits to the training room.</summary>
public sealed class TrainingTests
{
    [Fact]
    public void Everything_lies_still_and_quiet_until_somebody_takes_it()
    {
        using var visit = Visit.To<Training>();
        visit.Wait(4);
        var things = Scenes.FindAll<LooseObjectSFX>().FindAll(static thing => !thing.Object.Get<Body>()!.IsKinematic);
        Assert.True(things.Count > 10);
        Assert.All(things, thing => Assert.True(thing.Object.Get<Body>()!.IsAsleep, $"{thing} moves"));
        Assert.DoesNotContain(visit.PlayedSounds, sound => sound.StartsWith("Collide", StringComparison.Ordinal) || sound.StartsWith("Drag", StringComparison.Ordinal));
        Assert.DoesNotContain("Item_Retrieval_Start", visit.PlayedSounds);
        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void No_sign_and_no_hint_is_without_its_text()
    {
        using var visit = Visit.To<Training>();
        var signs = Scenes.FindAll<Text>().Select(static sign => sign.Content).Concat(Scenes.FindAll<Label>().Select(static label => label.Content));
        var hints = GoalManager.Goals.SelectMany(static goal => (string[])[goal.HintData._vagueToken, goal.HintData._specificToken]).Select(Localisation.Translate);
        Assert.All(signs.Concat(hints), static words => Assert.DoesNotContain('_', words));
    }

    [Fact]
    public void A_mug_thrown_with_the_left_hand_knocks_over_what_was_stacked()
    {
        using var visit = Visit.To<Training>();
        var player = new DeskPlayer(visit);
        var (top, mug) = (Part("block_3"), visit.Find<VXPhysicsInteractiveObject>("mug_1"));
        var stacked = top.Position.Y;
        player.TeleportTo("Training_Counter");
        player.Grab("mug_1", DesktopAction.LeftHand);
        Assert.Equal("Left hand", mug.GetInteractor()?.Object.Name);

        player.LookAt("block_2");
        player.Click(DesktopAction.Throw);
        visit.Until(() => top.Position.Y < stacked - 0.05f, seconds: 3);

        // The hand that threw it is free again.
        player.Grab("mug_4", DesktopAction.LeftHand);
        Assert.Equal("mug_4", DeskPlayer.HeldBy(DesktopAction.LeftHand));
    }

    [Theory]
    [InlineData("jar")]
    [InlineData("hat")]
    [InlineData("key")]
    public void However_a_thing_is_held_it_is_carried_and_put_where_the_player_looks(string name)
    {
        using var visit = Visit.To<Training>();
        var player = new DeskPlayer(visit);
        var place = new Vector3(-0.1f, 0.96f, -0.9f);
        visit.StandAt("Training_Shelves");
        player.Grab(name);
        Assert.Equal(name, DeskPlayer.HeldBy());

        player.TeleportTo("Training_Counter");
        player.LookAt(place);
        player.Put();
        visit.Wait(2);
        Assert.True(Vector3.Distance(place, Place(name)) < 0.2f, $"It lies at {Place(name)}");
    }

    [Fact]
    public void What_is_put_on_the_blocks_stays_there()
    {
        using var visit = Visit.To<Training>();
        var player = new DeskPlayer(visit);
        var top = Place("block_3") + new Vector3(0, 0.1f, 0);
        player.TeleportTo("Training_Counter");
        player.Grab("mug_1");
        player.LookAt(top);
        player.Put();
        visit.Wait(3);
        Assert.True(Vector3.Distance(top, Place("mug_1")) < 0.04f, $"The mug is at {Place("mug_1")}, not at {top}");
    }

    [Theory]
    [InlineData("ball", "Training_Machine")]
    [InlineData("mug_1", "Training_Counter")]
    public void What_is_thrown_at_the_bin_lands_in_the_bin(string name, string from)
    {
        using var visit = Visit.To<Training>();
        visit.TeleportTo(from);
        var thing = Scenes.FindObject(name)!;
        var bin = Scenes.FindObject("bin")!.Transform.Position;
        visit.Player.LookAt(thing.Transform.Position);
        visit.RightHand.ReachFor(thing.GetInChildren<Collider>()!);
        visit.RightHand.Grab();
        visit.RightHand.Move(0, 0.2f, 0);
        visit.RightHand.ThrowAt(bin + new Vector3(0, 0.45f, 0));
        visit.Until(LiesInTheBin, seconds: 6);

        bool LiesInTheBin()
        {
            var offset = thing.Transform.Position - bin;
            return new Vector2(offset.X, offset.Z).Length() < 0.33f && offset.Y < 0.45f && thing.Get<Body>()!.Velocity.Length() < 0.2f;
        }
    }

    [Fact]
    public void The_lever_darkens_the_room_and_the_button_shows_the_next_slide()
    {
        using var visit = Visit.To<Training>();
        visit.TeleportTo("Training_Desk");
        var bright = SceneLighting.AmbientIntensity;
        visit.Player.LookAt(Place("control_2"));
        visit.LeftHand.ReachFor(Part("lever_arm").PointToWorld(new Vector3(0, 0.2f, 0)));
        visit.LeftHand.Grab();
        visit.LeftHand.Move(0, 0, -0.25f);
        visit.LeftHand.Release();
        visit.Until(() => SceneLighting.AmbientIntensity < 0.6f * bright, seconds: 2);

        var picture = Scenes.FindObject("slide_1")!;
        visit.RightHand.Touch(Place("control_3") + new Vector3(0, 0.04f, 0));
        Assert.False(picture.ActiveSelf);
    }

    [Fact]
    public void A_ball_hovers_on_the_steam_as_long_as_a_hand_holds_the_valve()
    {
        using var visit = Visit.To<Training>();
        var player = new DeskPlayer(visit);
        var (ball, nozzle) = (Part("ball"), Place("nozzle"));
        player.TeleportTo("Training_Desk");
        player.LookAt("control_4");
        player.Hold();
        visit.Wait(2);
        Assert.InRange(ball.Position.Y, nozzle.Y + 0.2f, nozzle.Y + 0.5f);

        player.Release();
        visit.Wait(2);
        Assert.True(Vector3.Distance(ball.Position, nozzle) < 0.03f, $"It came down at {ball.Position}");
    }

    [Fact]
    public void One_click_switches_the_projector_off_and_the_next_one_on()
    {
        using var visit = Visit.To<Training>();
        var player = new DeskPlayer(visit);
        var beam = Part("projector_beam").Object;
        player.TeleportTo("Training_Desk");
        player.LookAt("projector_button");
        foreach (var isOn in (bool[])[false, true, false])
        {
            player.Click();
            visit.Wait(0.7f);
            Assert.Equal(isOn, beam.ActiveSelf);
        }
    }

    [Fact]
    public void A_key_points_ahead_in_the_hand_and_the_critter_purrs_under_the_other()
    {
        using var visit = Visit.To<Training>();
        var key = Part("key");
        visit.StandAt("Training_Screen");
        key.SetPose(new Vector3(-2.3f, 1.06f, 1.9f), Rotations.Euler(90, 0, 0));
        visit.Wait(0.5f);
        visit.Player.LookAt(key.Position);
        visit.RightHand.ReachFor(key.Object.GetInChildren<Collider>()!);
        visit.RightHand.Grab();
        visit.Wait(0.3f);
        Assert.True(Vectors.Angle(-key.Up, Part("Right hand").Forward) < 5);

        var critter = visit.Find<TameCritter>().Transform.Position;
        visit.Player.LookAt(critter);
        visit.LeftHand.Touch(critter + new Vector3(0, 0.1f, 0));
        Assert.Contains("zedAveve_purr", visit.PlayedSounds);
        Assert.Equal(0.25f, Headset.Left.Rumble);
    }

    [Fact]
    public void What_lands_on_the_lockers_comes_back_to_the_entrance()
    {
        using var visit = Visit.To<Training>();
        visit.TeleportTo("Training_Counter");
        var mug = Part("mug_1");
        mug.Position = new Vector3(-0.2f, 2.02f, -3.24f);
        visit.Until(() => Vector3.Distance(mug.Position, Part("Training_Entrance").Position) < 1, seconds: 10);
        Assert.Contains("Item_Retrieval_Start", visit.PlayedSounds);
    }

    [Fact]
    public void What_has_fallen_at_his_feet_the_player_picks_up()
    {
        using var visit = Visit.To<Training>();
        var ball = Part("ball");
        ball.Position = new Vector3(-0.5f, 0, -2.2f);
        visit.Player.LookAt(ball.Position);
        visit.RightHand.ReachFor(ball.Object.GetInChildren<Collider>()!);
        Assert.InRange(Headset.HeadCamera!.Transform.Position.Y, 0.8f, 1.5f);
        visit.RightHand.Grab();
        visit.RightHand.Move(0, 1, 0);
        visit.Wait(1);
        Assert.True(ball.Position.Y > 0.9f && Headset.HeadCamera.Transform.Position.Y > 1.55f);
    }

    static Transform Part(string name) => Visit.FindObject(name).Transform;

    static Vector3 Place(string spot) => Part(spot).Position;
}
