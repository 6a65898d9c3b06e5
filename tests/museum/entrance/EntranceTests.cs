/// <summary>
/// Walks the museum's entrance as a player would: past the guard and his metal detector, through
/// the ticket booth with its clerk, and on to the wings they open. Each test starts its own
/// Walkthrough or Visit and disposes it, so the tests share no state and set up what they need
/// themselves. Many steps, such as feeding a ticket or soaking the guard, are Walkthrough helpers,
/// and some tests pass simply because such a helper returns without throwing. PourOnMat is the one
/// helper kept here, and it has to run before the guard can be soaked.
/// </summary>
public sealed class EntranceTests
{
    [Fact]
    public void The_arch_stops_metal_and_nothing_else()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        walk.TryArchWithMetal();
        walk.Player.TeleportTo("Museum_Hall");
    }

    [Theory]
    [InlineData("tray_text")]
    [InlineData("spoon_place")]
    public void A_key_that_is_clicked_onto_the_tray_or_its_sign_lies_on_the_tray(string target)
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        var key = walk.Player.Receive(AnnexItems.RestroomKey.Name).Transform;
        walk.Player.PutOn(Visit.FindObject(target).Transform.Position);
        walk.Visit.Wait(2);
        walk.Picture($"key on {target}");
        // Both cases measure against the tray, so a key clicked onto the sign has to end up on the
        // tray and not where the click went.
        Assert.Near(Visit.FindObject("spoon_place").Transform.Position, key.Position, 0.2f);
    }

    [Fact]
    public void Metal_that_is_packed_while_aiming_back_at_the_arch_shuts_nobody_in()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        walk.Player.Grab("spoon");
        walk.Visit.StandAt("Museum_Booth");
        var hall = walk.Visit.Find<VXTeleportPoint>("Museum_Hall");
        // The teleport key stays down while the spoon goes into the pocket. The hall still counts
        // as blocked at that moment, so the release happens against a blocked point, and the two
        // teleports afterwards show that neither direction stays shut.
        walk.Player.Hold(TeleportTargeting.PinPosition(hall, hall.AimTrigger!), DesktopAction.Teleport);
        walk.Player.Pocket();
        Assert.True(hall.IsBlocked());
        walk.Player.Release(DesktopAction.Teleport);

        walk.Player.TeleportTo("Museum_Hall");
        walk.Player.TeleportTo("Museum_Lobby");
    }

    [Fact]
    public void Slush_on_the_mat_drives_the_guard_away_and_the_arch_lets_metal_pass()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        PourOnMat(walk);
        walk.SoakGuard();

        Assert.False(VXTeleportManager.GetLocked());
    }

    [Fact]
    public void From_beside_the_mat_a_hand_reaches_the_back_of_the_guard()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        // The callback raises the captured counter, which the wait at the end reads.
        var (guard, pokes) = (walk.Visit.Find<SecurityGuardCharacter>(), 0);
        walk.Visit.Find<SecurityGuardButtTrigger>().OnPoked.AddCallback(() => pokes++);
        var mat = guard._BlockMetalDetectorLocation.Position;
        walk.Player.LookAt(mat + 1.3f * Vector3.UnitY);
        foreach (var step in (DesktopAction[])[DesktopAction.Forward, DesktopAction.Right])
            walk.Player.Step(step, seconds: 1);

        // As if the player held metal, and kept trying the arch.
        NamedAssets.Channel("Detector_Metal").Invoke();
        // The click is aimed by an offset from the mat, 0.4 above it, and not at the trigger
        // itself. The poke therefore counts only if the guard's back really is where the hand
        // arrives.
        walk.Player.Click(mat + new Vector3(0.3f, 0.4f, 0.08f));
        walk.Visit.Until(() => pokes > 0, seconds: 1, "the guard is poked");
    }

    [Fact]
    public void A_ticket_from_the_floor_opens_the_dinosaurs_wing()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        walk.FeedGreenTicket();

        walk.Player.TeleportTo("Museum_Dinosaur");
    }

    [Fact]
    public void Whatever_is_thrown_at_the_clerk_during_her_meal_the_gate_opens()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Booth");
        BallThrower.Place(walk.Visit.Find<TicketTakerCharacter>());
        // Nothing is asserted here, so the test passes if the ticket can be fed to its end while
        // the clerk is a target.
        walk.FeedGreenTicket();
    }

    [Fact]
    public void The_booth_gives_back_a_cloakroom_stub_and_then_takes_a_ticket()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Booth");
        walk.Player.Receive(AnnexItems.Stub.Name);
        walk.Player.PutOn("Ticket slot");
        walk.Visit.UntilSaid("Clerk_Stub_Line");
        Assert.Contains("TicketMachine_Feed_Loop", walk.Visit.PlayedSounds);

        // The stub has to leave both the slot and the hand before the green ticket can be fed.
        walk.Player.Take(AnnexItems.Stub.Name);
        walk.Player.Pocket();
        walk.FeedGreenTicket();
    }

    [Fact]
    public void For_the_gold_ticket_the_clerk_opens_Egypt_shuts_shop_and_leaves_a_key()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Booth");
        walk.Player.Receive(AnnexItems.EgyptTicket.Name);
        walk.FeedGoldTicket();
    }

    [Fact]
    public void The_clerks_last_words_leave_the_sign_on_the_shutter_free()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Booth");
        walk.Player.Receive(AnnexItems.EgyptTicket.Name);
        // NaN sorts below every number, so the range check at the end fails if no bubble with a
        // tail was ever measured.
        var tail = float.NaN;
        walk.Visit.Ticked += () =>
        {
            var eyes = Headset.HeadCamera!.Transform;
            // Each tick overwrites the last gap between the bubble's area and the tip of its tail,
            // as seen from the player's eyes. Ticks without a bubble, or with no tail found, keep
            // the old value, so what remains is the gap of the last bubble shown.
            if (Visit.Bubbles.FirstOrDefault() is { } bubble && BubbleMonitor.FindTail(bubble, eyes) is var (tip, _))
                tail = BubbleMonitor.AreaOf(bubble, eyes)!.Value.GapTo(new ViewArea(tip, tip));
        };
        walk.FeedGoldTicket();
        // At the last moment, when the shutter is down.
        Assert.InRange(tail, 0, 0.1f);
    }

    [Fact]
    public void Metal_thrown_through_the_arch_is_shot_down_and_comes_back_to_the_lobby()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        walk.Player.Grab("spoon");
        // The target lies 1.2 beyond the detector along Z, so that the spoon flies through the
        // arch and not at it.
        walk.Player.ThrowAt(Visit.FindObject("detector").Transform.Position + new Vector3(0, 0.1f, 1.2f));
        walk.Visit.Until(() => walk.Visit.PlayedSounds.Contains("MetalDetector_Laser"), seconds: 2, "the turret fires");
        walk.Picture("Zapped");
        walk.Visit.UntilSaid("Guard_Zapped_Line");
        var spoon = Visit.FindObject("spoon").Transform;
        walk.Visit.Until(
            () => Vector3.Distance(spoon.Position, walk.Visit.Find<VXTeleportPoint>("Museum_Lobby").Transform.Position) < 1.5f,
            seconds: 12,
            "the spoon is back in the lobby"
        );
    }

    [Fact]
    public void The_turret_stays_out_for_a_second_shot()
    {
        using var visit = Visit.To<Annex>("Museum_Lobby");
        var (turret, spoon) = (visit.Find<ItemZapper>(), visit.Find<Item>("spoon"));
        turret.ZapItem(spoon);
        visit.Wait(1.2f);
        // The second shot comes 1.2 seconds after the first, and the check follows 0.8 seconds
        // later. At 2.0 seconds the laser must still be on, so the end of the first shot may not
        // switch it off. It then has one more second to go out.
        turret.ZapItem(spoon);
        visit.Wait(0.8f);
        Assert.True(turret._LaserContainer.ActiveSelf);
        visit.Until(() => !turret._LaserContainer.ActiveSelf, seconds: 1);
    }

    [Fact]
    public void The_clerk_offers_a_high_five_after_a_meal()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        walk.FeedGreenTicket();
        // The trigger's collider is on only while the mitten is offered, so it serves as the sign
        // for the offer here and for the slap further down.
        walk.Visit.Until(() => walk.Visit.Find<TicketTakerHighFiveTrigger>()._Collider.Enabled, seconds: 3, "the clerk raises her mitten");
        walk.Visit.Wait(0.3f);
        walk.Player.LookAt(walk.Visit.Find<TicketTakerHighFiveTrigger>().Transform.Position);
        walk.Picture("High five offered");
        walk.Player.Click();
        walk.Visit.Until(
            () => !walk.Visit.Find<TicketTakerHighFiveTrigger>()._Collider.Enabled,
            seconds: 0.5f,
            "the hand slaps the mitten"
        );
        walk.Picture("High five");
        Assert.Empty(walk.Visit.Errors);
    }

    [Fact]
    public void The_lamp_in_the_booth_keeps_shining_on_the_clerks_mitten()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        var lamp = walk.Visit.Find<SimpleIKFollowTarget>();
        var (shade, focus, mitten) = (lamp.Object.Part("lamp_shade").Transform, lamp.Object.Part("lamp_focus").Transform, lamp._Target);
        walk.GoTo("Museum_Booth");
        // Both are taken before the ticket goes in, as the resting state that the later positions
        // are compared with.
        var (rest, beam) = (mitten.Position, Beam());
        walk.Player.Grab("green_ticket");
        walk.Player.PutOn("Ticket slot");
        walk.Visit.Until(() => Vector3.Distance(rest, mitten.Position) > 0.25f, seconds: 5, "the clerk lifts her mitten");
        // Gives the lamp time to catch up with the mitten, which has just moved.
        walk.Visit.Wait(0.5f);

        Assert.InRange(Vectors.Angle(Beam(), mitten.Position - shade.Position), 0, 8);
        // The first check allows 8 degrees between beam and mitten. This one demands that the beam
        // has turned by at least 4, so a lamp that never moves can't pass by luck.
        Assert.InRange(Vectors.Angle(Beam(), beam), 4, 90);

        Vector3 Beam() => focus.Position - shade.Position;
    }

    [Fact]
    public void Guard_and_clerk_are_still_gone_after_a_load_and_the_key_hangs_on_its_nail()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        PourOnMat(walk);
        walk.SoakGuard();
        walk.GoTo("Museum_Booth");
        walk.FeedGreenTicket();
        walk.Player.Receive(AnnexItems.EgyptTicket.Name);
        walk.Player.PutOn("Ticket slot");
        // The reload has to wait until the clerk is inactive, because this test is about a save
        // made after she has left. The next test saves earlier.
        walk.Visit.Until(() => !walk.Visit.Find<TicketTakerCharacter>().Object.ActiveSelf, seconds: 14, "the clerk has gone home");
        walk.Visit.Reload("Museum_Lobby");

        Assert.False(walk.Visit.Find<SecurityGuardCharacter>().Object.ActiveSelf);
        Assert.False(walk.Visit.Find<TicketTakerCharacter>().Object.ActiveSelf);
        Assert.False(VXTeleportManager.GetLocked());
        // Carrying metal through and visiting the other rooms shows that the loaded state really
        // opens the way, beyond what the flags above say.
        walk.TakeMetalThroughArch();
        walk.GoTo("Museum_Booth");
        walk.Player.Take("cabinet_key", DesktopAction.LeftHand);
        walk.Picture("After a load");
        walk.GoTo("Museum_Dinosaur");
        walk.GoTo("Museum_Dance");
        Assert.Empty(walk.Visit.Errors);
    }

    [Fact]
    public void A_clerk_who_was_saved_as_she_shut_the_booth_has_gone_home()
    {
        using var visit = Visit.To<Annex>("Museum_Booth");
        visit
            .Find<AttachableItem>(AnnexItems.EgyptTicket.Name)
            .ForceAttach(AttachPointManager.GetAttachPoint(AnnexItems.TicketSlot)!, forceDetachFirst: true);
        // The ticket is attached without a hand, and the reload follows as soon as the gate counts
        // as open. There is no wait for the clerk to leave, so the load itself has to put her
        // away.
        visit.Until(() => visit.Find<UnlockMuseumExhibit>("Museum_EgyptGate").IsComplete, seconds: 10);
        visit.Reload("Museum_Booth");
        Assert.False(visit.Find<TicketTakerCharacter>().Object.ActiveSelf);
    }

    [Fact]
    public void A_guard_who_was_saved_wet_leaves_once_he_is_seen()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        PourOnMat(walk);
        walk.Player.Grab("spoon");
        walk.Player.AimTeleport("Museum_Hall");
        // Waits for the Wet state and reloads at once, so that the save holds a guard who is wet
        // but hasn't left yet.
        walk.Visit.Until(
            () => walk.Visit.Find<SecurityGuardCharacter>().CurrentStateIndex == (int)SecurityGuardCharacter.State.Wet,
            seconds: 1,
            "the guard is wet"
        );
        walk.Visit.Reload("Museum_Lobby");

        // After the load he has to be looked at before he goes, so without this line the wait
        // below would run out.
        walk.Player.LookAt("Guard");
        walk.Visit.Until(() => walk.Visit.Find<GuardGoesToBathroom>().IsComplete, seconds: 14, "the guard is gone");
        walk.Visit.Wait(0.2f);
        Assert.False(VXTeleportManager.GetLocked());
    }

    [Fact]
    public void At_night_what_is_shut_answers_from_the_hall_and_nobody_is_led_to_it()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Hall", level: static () => Levels.AnnexOvertime);
        walk.Player.Click(Visit.FindObject("Egypt curtain").Transform.Position + 1.6f * Vector3.UnitY);
        walk.Visit.Wait(0.6f);
        walk.Picture("Curtain");
        Assert.Contains("Collide_Clothing", walk.Visit.PlayedSounds);
        walk.Player.Click("shutter_text");
        walk.Visit.Wait(0.1f);
        walk.Picture("Shutter");
        Assert.Contains("Bathroom_Lock_Rattle", walk.Visit.PlayedSounds);
        // The closed rooms are checked by the absence of their teleport points, so a point that
        // exists but is locked would fail too.
        Assert.DoesNotContain(Scenes.FindAll<VXTeleportPoint>(), static point =>
            point.Data.Name is "Museum_Staff" or "Museum_Booth" or "Museum_Dance"
        );
    }

    /// <summary>Stands in for the bathroom's sink, which pours through the ceiling.</summary>
    static void PourOnMat(Walkthrough walk)
    {
        // Builds a spout 3 above the mat and returns at once, without waiting for the guard to get
        // wet. The WetAction is added to the same object first, because the Spout needs it in its
        // initialiser. The channel then announces the slush, which the flow alone doesn't do.
        var spout = new SceneObject("Slush");
        spout.Transform.Position = walk.Visit.Find<SecurityGuardCharacter>()._BlockMetalDetectorLocation.Position + 3 * Vector3.UnitY;
        spout
            .Add(new Spout { _WetAction = spout.Add(new WetAction { _StartingLiquidType = LiquidData.Type.Slushie }), _castRadius = 0.1f })
            .SetFlow(1);
        AnnexChannels.SlushFalls.Invoke(true);
    }
}
