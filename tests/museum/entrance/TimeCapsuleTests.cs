/// <summary>
/// Tries out the time capsule of the overtime level: burying it and digging it up, its button, its
/// speed dial, the creature inside, and what a load keeps. Each test starts its own visit and
/// shares nothing with the others. Tests that need a capsule ready to open put it straight into
/// state 0 and skip the burying. In a capsule left as the level starts it, the same button only
/// gives an error sound. HeldBy without an argument asks about the hand that Receive fills by
/// default, and LeftHand about the other.
/// </summary>
public sealed class TimeCapsuleTests
{
    [Fact]
    public void Buried_twice_the_capsule_gives_up_its_creature()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Hall", level: static () => Levels.AnnexOvertime);
        // BuryCapsule has to come before FindEon, and the test passes if both return without
        // throwing.
        walk.BuryCapsule();
        walk.FindEon();
    }

    [Fact]
    public void Burying_the_capsule_is_answered_by_earth_a_chime_and_directions()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Caveman", level: static () => Levels.AnnexOvertime);
        var (capsule, pit) = (
            walk.Visit.Find<TimeCapsule>().Object.Get<AttachableItem>()!,
            AttachPointManager.GetAttachPoint(AnnexItems.TimePit)!
        );
        // The two signs take turns: this one shows while the hole is empty, and Dinosaurs_Buried
        // once the capsule is in it.
        Assert.True(Scenes.FindObject("Dinosaurs_Bury")!.ActiveInHierarchy);
        capsule.ForceAttach(pit, forceDetachFirst: true);
        walk.Visit.Wait(1);

        Assert.True(Scenes.FindObject("Dinosaurs_Buried")!.ActiveInHierarchy);
        Assert.True(Visit.FindObject("mound").Transform.Scale.X > 0.9f);
        Assert.Contains("Magic_Reveal", walk.Visit.PlayedSounds);

        // Whoever waits may turn the hourglass.
        var glass = Visit.FindObject("hourglass_glass").Transform;
        walk.Visit.Wait(2);
        // Read after the pause and just before the click, so that the 30 degrees are measured from
        // where the glass stands then.
        var rest = glass.LocalRotation;
        walk.Player.Click(glass.Position);
        walk.Visit.Until(() => Rotations.Angle(rest, glass.LocalRotation) > 30, seconds: 1, "the hourglass turns");
        walk.Visit.Until(() => walk.Player.Desk.Hints.Contains("Annex_TimePasses"), seconds: 1, "the line of keys tells where to look");

        // It can be dug up again.
        walk.Player.Click(Visit.FindObject("mound").Transform.Position + 0.08f * Vector3.UnitY);
        walk.Visit.Wait(1);
        // Digging up puts the capsule straight into the hand and brings the first sign back.
        Assert.Equal("capsule", DeskPlayer.HeldBy());
        Assert.True(Scenes.FindObject("Dinosaurs_Bury")!.ActiveInHierarchy);
    }

    /// <summary>A point takes nothing back at once, and the capsule stayed on the hole without being buried.</summary>
    [Fact]
    public void Dropped_on_the_hole_right_after_it_was_dug_up_the_capsule_is_buried_again()
    {
        using var visit = Visit.To<Annex>("Museum_Caveman", level: static () => Levels.AnnexOvertime);
        var (capsule, pit) = (
            visit.Find<TimeCapsule>().Object.Get<AttachableItem>()!,
            AttachPointManager.GetAttachPoint(AnnexItems.TimePit)!
        );
        capsule.ForceAttach(pit, forceDetachFirst: true);
        visit.Wait(1);
        // The timeout makes the pit refuse the capsule for a while. Half a second later it must
        // still be empty, and 4 seconds after that it must have taken the capsule by itself, with
        // no second drop.
        capsule.ForceDetach(useAttachTimeout: true);
        visit.Wait(0.5f);
        Assert.Null(pit.AttachedItem);
        visit.Wait(4);
        Assert.Equal(capsule, pit.AttachedItem);
    }

    /// <summary>The hole beside the fire used to take it.</summary>
    [Fact]
    public void Put_into_the_fire_the_capsule_is_not_buried()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Caveman", level: static () => Levels.AnnexOvertime);
        walk.Player.Receive("capsule");
        walk.Player.PutOn("campfire");
        walk.Visit.UntilSaid("Caveman_Early_Line");
        walk.Picture("In the fire");
        Assert.Null(AttachPointManager.GetAttachPoint(AnnexItems.TimePit)!.AttachedItem);
        // Grabbing at the fire has to bring the capsule back, so it isn't lost by being put in the
        // wrong place.
        walk.Player.Grab("campfire");
        Assert.Equal("capsule", DeskPlayer.HeldBy());
    }

    [Fact]
    public void Pushed_too_early_the_button_points_out_the_years()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Hall", level: static () => Levels.AnnexOvertime);
        var years = Visit.FindObject("capsule").Part("readout").Transform;
        walk.Player.Click("cap_button");
        // The readout swells for a moment as the hint, so the test waits for a scale above 1.1 and
        // doesn't look at one fixed time.
        walk.Visit.Until(() => years.Scale.X > 1.1f, seconds: 1);
        walk.Picture("Years");
        Assert.Contains("TimeCapsule_Error", walk.Visit.PlayedSounds);
    }

    [Fact]
    public void A_click_on_the_button_of_the_capsule_that_is_held_out_pushes_it()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Hall", level: static () => Levels.AnnexOvertime);
        walk.Player.Receive("capsule");
        // The point lies 5 ahead at a height of 1.6, relative to the teleport point the player
        // stands on. The capsule is thus held straight out in front, wherever that point is in the
        // room.
        walk.Player.Hold(VXTeleportManager.GetCurrentPoint()!.Transform.PointToWorld(new Vector3(0, 1.6f, 5)));
        walk.Player.Click(DesktopAction.LeftHand);
        walk.Visit.Wait(0.7f);
        Assert.Contains("TimeCapsule_Error", walk.Visit.PlayedSounds);
        // The push may neither move the capsule to the left hand nor leave anything in it.
        Assert.Equal(("capsule", null), (DeskPlayer.HeldBy(), DeskPlayer.HeldBy(DesktopAction.LeftHand)));
    }

    /// <summary>Also with something else in that hand.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData("nappy_pin")]
    public void The_other_hand_pushes_the_button_of_the_carried_capsule(string? inOtherHand)
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Hall", level: static () => Levels.AnnexOvertime);
        walk.Visit.Find<TimeCapsule>().SetState(0);
        // With null the left hand stays empty, which is the plain case.
        if (inOtherHand is not null)
            walk.Player.Receive(inOtherHand, DesktopAction.LeftHand);

        walk.Player.Receive("capsule");
        walk.Player.Use();
        walk.Picture("Opened");
        Assert.True(walk.Visit.Find<TimeCapsuleCap>().IsOpened);
        // Whatever the left hand held before must still be there after the push.
        Assert.Equal(("capsule", inOtherHand), (DeskPlayer.HeldBy(), DeskPlayer.HeldBy(DesktopAction.LeftHand)));
    }

    [Fact]
    public void The_capsule_stands_firm_while_its_knob_is_dragged()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Hall", level: static () => Levels.AnnexOvertime);
        var knob = walk.Visit.Find<TimeCapsuleSpeedDial>();
        knob.SetState(TimeCapsuleSpeedDial.State.Visible);
        var capsule = Visit.FindObject("capsule").Transform;
        var place = capsule.Position;
        Assert.Equal((true, false), (IsLit("tortoise"), IsLit("hare")));
        // Dragging 500 to the right is enough to reach the end stop, which gives the normalized
        // amount of exactly 1 below. Meanwhile the capsule may shift by no more than 0.005.
        walk.Player.Drag("speed_dial", 500, 0);
        Assert.Near(place, capsule.Position, 0.005f);
        Assert.Equal(1, knob.AnchoredObject.NormalizedCurrentMovementAmount);
        Assert.Equal((false, true), (IsLit("tortoise"), IsLit("hare")));
        Assert.Contains("Button_Press_Ding", walk.Visit.PlayedSounds);
        Assert.True(walk.Player.Desk.Hints.Contains("Museum_CapsuleFaster"));
        walk.Picture("At the hare");

        // An animal counts as lit as soon as its emission colour is anything but black.
        static bool IsLit(string animal) =>
            Visit.FindObject(animal).Get<Renderer>()!.Properties.GetColor(ShaderProps.EMISSION_COLOR) != Color.BLACK;
    }

    [Theory]
    [InlineData(DesktopAction.LeftHand)]
    [InlineData(DesktopAction.RightHand)]
    public void The_capsule_isn_t_pulled_over_by_its_knob_where_it_stands_free(DesktopAction hand)
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Caveman", level: static () => Levels.AnnexOvertime);
        var knob = walk.Visit.Find<TimeCapsuleSpeedDial>();
        knob.SetState(TimeCapsuleSpeedDial.State.Visible);
        walk.Player.Receive("capsule");
        walk.Player.PutOn("cave_dish");
        walk.Visit.Wait(1);
        var capsule = Visit.FindObject("capsule").Transform;
        // Taken after a second of settling on the dish, so that the landing doesn't count as
        // movement.
        var place = capsule.Position;
        walk.Player.Hold("speed_dial", hand);
        walk.Player.MoveMouse(120, 0);
        walk.Player.Release(hand);
        Assert.Near(place, capsule.Position, 0.02f);
        // An upward component of 0.98 allows a tilt of about 11 degrees.
        Assert.True(capsule.Up.Y > 0.98f, "It stands upright");
    }

    /// <summary>From above, the other hand meets the capsule as soon as its dial, and used to take it away.</summary>
    [Fact]
    public void The_knob_turns_on_the_carried_capsule_also_before_the_players_feet()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Hall", level: static () => Levels.AnnexOvertime);
        var knob = walk.Visit.Find<TimeCapsuleSpeedDial>();
        knob.SetState(TimeCapsuleSpeedDial.State.Visible);
        walk.Player.Receive("capsule");
        // A floor point only 0.3 ahead and 0.35 to the side makes the player look steeply down,
        // which brings the capsule and its dial close together in view.
        walk.Player.LookAt(VXTeleportManager.GetCurrentPoint()!.Transform.PointToWorld(new Vector3(0.35f, 0, 0.3f)));
        walk.Player.Use();
        // The capsule must stay in its hand while the dial goes all the way to its end.
        Assert.Equal(("capsule", 1), (DeskPlayer.HeldBy(), knob.AnchoredObject.NormalizedCurrentMovementAmount));
    }

    [Fact]
    public void The_creature_also_thaws_in_a_hand_that_takes_it_at_once()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Hall", level: static () => Levels.AnnexOvertime);
        var eon = walk.Visit.Find<TimeCapsuleZedAveve>();
        walk.Visit.Find<TimeCapsule>().SetState(0);
        walk.Player.Click("cap_button");
        // Follows the click without a pause, so the creature is taken before its thawing can be
        // over. The 3 seconds afterwards are for the thaw to finish in the hand.
        walk.Player.Take("Eon");
        walk.Visit.Wait(3);
        Assert.Equal(0, eon._Renderer.Properties.GetFloat(ShaderProperty.Id("_FrozenAmount")));
    }

    [Fact]
    public void A_capsule_that_was_opened_stands_open_after_a_load()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Hall", level: static () => Levels.AnnexOvertime);
        var cap = Visit.FindObject("capsule").Part("cap").Transform;
        // The closed angle has to be read before the click, as the test has no other measure of
        // how far the cap opens.
        var shut = cap.LocalRotation;
        walk.Visit.Find<TimeCapsule>().SetState(0);
        walk.Player.Click("cap_button");
        walk.Visit.Wait(2);
        var open = cap.LocalRotation;
        Assert.True(Rotations.Angle(shut, open) > 90);

        walk.Visit.Reload("Museum_Hall");
        walk.Picture("Open");
        // The cap is looked up again, because the transform held above belongs to the scene before
        // the reload.
        Assert.True(Rotations.Angle(open, Visit.FindObject("capsule").Part("cap").Transform.LocalRotation) < 1);
        walk.Player.Take("Eon");
    }

    [Fact]
    public void A_capsule_that_is_due_still_shows_it_after_a_load()
    {
        using var visit = Visit.To<Annex>("Museum_Hall", level: static () => Levels.AnnexOvertime);
        visit.Find<TimeCapsule>().SetState(0);
        var green = Glow();
        visit.Reload("Museum_Hall", seconds: 2);
        Assert.Equal((0, green), (visit.Find<TimeCapsule>().CurrentStateIndex, Glow()));

        // Searches for the cap on each call, so the second call reads the light of the reloaded
        // scene.
        Color Glow() => visit.Find<TimeCapsuleCap>()._UnlockedLight.Properties.GetColor(ShaderProps.EMISSION_COLOR);
    }
}
