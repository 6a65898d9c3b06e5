/// <summary>Visits to the training room.</summary>
public sealed class TrainingTests
{
    [Fact]
    public void Everything_lies_still_and_quiet_until_somebody_takes_it()
    {
        using var visit = Visit.To<Training>();
        var things = Scenes.FindAll<Clatter>();
        // Assert.All passes on an empty list, so without this count a room with nothing in it
        // would pass.
        Assert.True(things.Count > 10);
        Assert.All(things, thing => Assert.True(thing.Object.Get<Body>()!.IsAsleep, $"{thing} moves"));
        Assert.DoesNotContain(visit.Heard, sound => sound.StartsWith("Collide", StringComparison.Ordinal) || sound.StartsWith("Drag", StringComparison.Ordinal));
        Assert.Empty(visit.Errors);
    }

    [Theory]
    [InlineData("ball")]
    [InlineData("mug_1")]
    public void What_is_thrown_at_the_bin_lands_in_the_bin(string name)
    {
        using var visit = Visit.To<Training>();
        var thing = Scenes.FindObject(name)!;
        // A copy of the position, so the target and the check stay put even if the throw knocks
        // the bin.
        var bin = Scenes.FindObject("bin")!.Transform.Position;
        visit.Player.LookAt(thing.Transform.Position);
        visit.RightHand.ReachFor(thing.GetInChildren<Collider>()!);
        visit.RightHand.Grab();
        visit.RightHand.Move(0, 0.2f, 0);
        visit.RightHand.ThrowAt(bin + new Vector3(0, 0.45f, 0));
        visit.Until(LiesInTheBin, seconds: 6);

        // Near the bin's axis, below 0.45 m and almost at rest, all at once, so a thing that
        // merely flies through doesn't count. An offset of (0.2, 0.1, 0.2) is 0.28 m from the axis
        // and passes; (0.3, 0.1, 0.2) is 0.36 m away and does not.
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
        // Read before the lever moves, because the room is judged against its own brightness: from
        // 1.0 it would have to fall below 0.6.
        var bright = Surroundings.Ambient;
        visit.Player.LookAt(Place("control_2"));
        // The point is given in the arm's own axes, so the hand finds the arm however it is
        // tilted.
        visit.LeftHand.ReachFor(Part("lever_arm").PointToWorld(new Vector3(0, 0.2f, 0)));
        visit.LeftHand.Grab();
        visit.LeftHand.Move(0, 0, -0.25f);
        visit.LeftHand.Release();
        visit.Until(() => Surroundings.Ambient < 0.6f * bright, seconds: 2);

        var picture = Scenes.FindObject("slide_1")!;
        visit.RightHand.Touch(Place("control_3") + new Vector3(0, 0.04f, 0));
        // That the first slide has gone off stands for the change of slides.
        Assert.False(picture.ActiveSelf);
    }

    [Fact]
    public void A_ball_hovers_on_the_steam_as_long_as_a_hand_holds_the_valve()
    {
        using var visit = Visit.To<Training>();
        var ball = Part("ball");
        visit.Player.LookAt(Place("control_4"));
        visit.RightHand.ReachFor(ball.Object.GetInChildren<Collider>()!);
        visit.RightHand.Grab();
        visit.RightHand.MoveTo(Place("control_5") + new Vector3(0, 0.25f, 0));
        // The valve must be held before the ball is let go. The other way round, the ball would
        // drop before there is steam to carry it.
        visit.LeftHand.ReachFor(Place("control_4") + new Vector3(0, 0.05f, 0));
        visit.LeftHand.Grab();
        visit.RightHand.Release();
        visit.RightHand.Rest();
        visit.Wait(2);
        // Let go at 0.25 m, the ball must still be between 0.2 and 0.5 m up after two seconds.
        // Once the valve is free it has to sink below 0.1 m, which shows that the steam held it
        // and nothing else.
        Assert.InRange(ball.Position.Y, Place("control_5").Y + 0.2f, Place("control_5").Y + 0.5f);

        visit.LeftHand.Release();
        visit.Until(() => ball.Position.Y < Place("control_5").Y + 0.1f, seconds: 2);
    }

    [Fact]
    public void A_key_points_ahead_in_the_hand_and_the_critter_purrs_under_the_other()
    {
        using var visit = Visit.To<Training>();
        var key = Part("key");
        // Laid down turned by 90 degrees, then given half a second to come to rest before the hand
        // reaches for it.
        key.SetPose(new Vector3(-1.25f, 1.02f, -1), Rotations.Euler(90, 0, 0));
        visit.Wait(0.5f);
        visit.Player.LookAt(key.Position);
        visit.RightHand.ReachFor(key.Object.GetInChildren<Collider>()!);
        visit.RightHand.Grab();
        visit.Wait(0.3f);
        // The key's tip lies along its negative up axis, so that is what must agree with the
        // hand's forward, to within 5 degrees.
        Assert.True(Vectors.Angle(-key.Up, Part("Right hand").Forward) < 5);

        var critter = visit.Find<TameCritter>().Transform.Position;
        visit.Player.LookAt(critter);
        visit.LeftHand.Touch(critter + new Vector3(0, 0.1f, 0));
        Assert.Contains("zedAveve_purr", visit.Heard);
        Assert.Equal(0.25f, Headset.Left.Rumble);
    }

    [Fact]
    public void What_lands_on_the_lockers_comes_back_to_the_counter()
    {
        using var visit = Visit.To<Training>();
        var mug = Part("mug_1");
        mug.Position = new Vector3(-0.2f, 2.02f, -3.24f);
        // Both conditions are needed. On the lockers the mug is high enough already, at 2.02, but
        // its z is -3.24; on the floor before the counter z could pass, but not the height.
        visit.Until(() => mug.Position.Z > -1 && mug.Position.Y > 0.95f, seconds: 10);
        Assert.Contains("Item_Retrieval_Start", visit.Heard);
    }

    [Fact]
    public void What_has_fallen_at_his_feet_the_player_picks_up()
    {
        using var visit = Visit.To<Training>();
        var ball = Part("ball");
        ball.Position = new Vector3(-0.9f, 0, -1.7f);
        visit.Player.LookAt(ball.Position);
        visit.RightHand.ReachFor(ball.Object.GetInChildren<Collider>()!);
        // Nothing but the reach comes before this, so reaching for something on the floor must
        // itself bring the eyes down. At the end they have to be above 1.55, outside this range,
        // which shows that he stood up again.
        Assert.InRange(Headset.Eyes!.Transform.Position.Y, 0.8f, 1.5f);
        visit.RightHand.Grab();
        visit.RightHand.Move(0, 1, 0);
        visit.Wait(1);
        Assert.True(ball.Position.Y > 0.9f && Headset.Eyes.Transform.Position.Y > 1.55f);
    }

    /// <summary>
    /// A name that isn't in the scene ends the test here with a NullReferenceException.
    /// </summary>
    static Transform Part(string name) => Scenes.FindObject(name)!.Transform;

    static Vector3 Place(string spot) => Part(spot).Position;
}
