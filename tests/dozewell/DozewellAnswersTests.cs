/// <summary>What players try early and in vain, and who answers.</summary>
public sealed class DozewellAnswersTests
{
    /// <summary>
    /// Each row gives the place to stand, the item in hand or null for an empty hand, the target
    /// and the expected line. The item can decide the answer: hen_3 says MainsHen_OffDuty_Line to
    /// an empty hand but MainsHen_Socket_Line to a small_battery. So can the target: from
    /// LivingRoom_Set, Otto's place and small_knob give different lines.
    /// </summary>
    [Theory]
    [InlineData("LivingRoom_Rug", "pepper 1", "Otto's face", "Otto_Busy_Line")]
    [InlineData("LivingRoom_Set", null, "Otto's place", "Otto_Busy_Line")]
    [InlineData("LivingRoom_Set", null, "small_knob", "Otto_Dud_Line")]
    [InlineData("Swamp_Porch", "pepper 1", "Frog's face", "Frog_NotAFly_Line")]
    [InlineData("Swamp_Porch", "pepper 1", "SwampLamp", "Frog_NoBulb_Line")]
    [InlineData("Swamp_Coop", null, "hen_2", "FreeHen_OffDuty_Line")]
    [InlineData("Swamp_Coop", null, "hen_3", "MainsHen_OffDuty_Line")]
    [InlineData("Swamp_Coop", "small_battery", "Hen's socket", "MainsHen_Socket_Line")]
    [InlineData("Swamp_Coop", "small_battery", "hen_3", "MainsHen_Socket_Line")]
    [InlineData("Swamp_Door", null, "seed_packet", "Frog_Packet_Line")]
    [InlineData("LivingRoom_Rug", null, "toy_boat", "Otto_Toys_Line")]
    [InlineData("LivingRoom_Set", null, "bear", "Otto_Bear_Line")]
    [InlineData("LivingRoom_Set", null, "Giraffe", "Otto_Giraffe_Line")]
    [InlineData("LivingRoom_Set", null, "drawings_place", "Otto_Drawings_Line")]
    [InlineData("Hive_Panel", "sunflower_seed", "Construction bee's face", "ConstructionBee_Offered_Line")]
    [InlineData("Hive_Panel", null, "honey_button", "ConstructionBee_NoPower_Line")]
    [InlineData("Hive_Stall", null, "game_button", "Merchant_Candle_Line")]
    [InlineData("Hive_Stall", "small_battery", "Merchant's face", "Merchant_NotOnMenu_Line")]
    [InlineData("Hive_Stall", null, "drip_place", "Merchant_Tap_Line")]
    [InlineData("Hive_Stall", null, "bowl_place", "Merchant_Tap_Line")]
    [InlineData("Hive_Hall", "sunflower_seed", "Knight's head", "Knight2_NoVisits_Line")]
    [InlineData("Hive_Throne", "pepper 1", "QueenFoot", "Queen_NotAShoe_Line")]
    [InlineData("SpaceStation_Entry", null, "Entry ball", "Station_BallAsleep_Line")]
    [InlineData("SpaceStation_Lab", "small_battery", "boil_1", "Station_PlantNoBee_Line")]
    [InlineData("SpaceStation_Lab", "sunflower_seed", "Jar's middle", "Station_PlantFed_Line")]
    [InlineData("SpaceStation_Lab", null, "plant_head", "Station_PlantTouched_Line")]
    [InlineData("SpaceStation_Lab", null, "lid_lever", "Station_LidBlocked_Line")]
    [InlineData("SpaceStation_Tractor", null, "aim_lever", "Station_MoonRefused_Line")]
    [InlineData("Swamp_Door", null, "lock_seat", "Frog_Locked_Line")]
    public void Whoever_tries_something_gets_an_answer(string place, string? item, string target, string answer)
    {
        using var walk = Walkthrough.StartIn<Dozewell>(place);
        // The greetings are over by then.
        walk.Visit.Wait(14);
        // Without an item the player reaches out with an empty hand, which is a case of its own
        // and not a skipped step.
        if (item is not null)
            walk.Player.Receive(item);

        // For hen_2 and hen_3 the hand goes a quarter of a unit above the object's position. The
        // other targets are reached for at their own position.
        walk.Player.BringTo(Visit.FindObject(target).Transform.Position + (target is "hen_2" or "hen_3" ? 0.25f * Vector3.UnitY : default));
        walk.Visit.UntilSaid(answer);
    }

    [Theory]
    [InlineData("LivingRoom_Rug", "Otto's face", "Otto_Hit_Line")]
    [InlineData("Swamp_Porch", "Frog's face", "Frog_NotAFly_Line")]
    public void Whoever_is_thrown_at_has_a_word(string place, string face, string answer)
    {
        using var walk = Walkthrough.StartIn<Dozewell>(place);
        // As in the test above, the wait keeps the lines spoken on arrival from mixing with the
        // answer to the throw.
        walk.Visit.Wait(12);
        walk.Player.Receive("pepper 1");
        walk.Player.ThrowAt(Visit.FindObject(face).Transform.Position);
        walk.Visit.UntilSaid(answer);
    }

    /// <summary>
    /// The target is only clicked here, with nothing received first, and the answer is a sound
    /// instead of a spoken line. Several targets share a sound, so a row proves that the target is
    /// heard but not that its sound is unique.
    /// </summary>
    [Theory]
    [InlineData("Swamp_Door", "lock_seat", "Bathroom_Lock_Rattle")]
    [InlineData("Swamp_Door", "Door's middle", "Bathroom_Lock_Rattle")]
    [InlineData("Swamp_Door", "packet_place", "Collide_Cardboard")]
    [InlineData("SpaceStation_Mirrors", "cupboard_2", "Bathroom_Lock_Rattle")]
    [InlineData("SpaceStation_Keypad", "hatch_lab", "Bathroom_Lock_Rattle")]
    [InlineData("SpaceStation_Lab", "Jar's middle", "AlienPlant_Squeak")]
    [InlineData("SpaceStation_Lab", "boil_1", "AlienPlant_Squeak")]
    [InlineData("SpaceStation_Lab", "stem_4", "AlienPlant_Squeak")]
    [InlineData("SpaceStation_Lab", "plant_head", "AlienPlant_Squeak")]
    [InlineData("SpaceStation_Lab", "lid_lever", "Jar_Shut")]
    [InlineData("SpaceStation_Control", "charger_cage", "Bathroom_Lock_Rattle")]
    [InlineData("LivingRoom_Set", "small_knob", "TV_Dial_Change")]
    [InlineData("Elevator", "portrait_astronaut", "TV_Dial_Change")]
    [InlineData("LivingRoom_Rug", "lamp_light", "TV_Dial_Change")]
    [InlineData("Swamp_Landing", "Stump", "Frog_Splash")]
    [InlineData("LivingRoom_Set", "Toy blocks", "Collide_Wood_Light")]
    [InlineData("Swamp_Pier", "Stump", "Frog_Splash")]
    [InlineData("Swamp_Bed", "den_lamp", "Collide_Metal_Light")]
    [InlineData("Swamp_Bed", "Hearth", "Fire_Catch")]
    [InlineData("Swamp_Bed", "Sofa", "Collide_Cushion")]
    [InlineData("Swamp_Coop", "hen_1", "Hen_Squawk")]
    [InlineData("Swamp_Coop", "hen_2", "Hen_Squawk")]
    [InlineData("Swamp_Coop", "hen_3", "Hen_Squawk")]
    [InlineData("Swamp_Coop", "mains_sign", "Collide_Wood_Light")]
    [InlineData("Swamp_Landing", "hen_3", "Hen_Squawk")]
    [InlineData("Swamp_Landing", "boat", "Water_Splash")]
    [InlineData("LivingRoom_Rug", "clock", "Collide_Wood_Light")]
    [InlineData("LivingRoom_Sideboard", "books", "Collide_Wood_Light")]
    [InlineData("LivingRoom_Sideboard", "speaker_1", "Collide_Wood_Light")]
    [InlineData("LivingRoom_Sideboard", "Mushroom", "TV_Dial_Change")]
    [InlineData("Hive_Panel", "Buffer", "Bee_Lift_Hammer_Close")]
    public void Whatever_does_not_give_way_is_heard_even_at_a_tap(string place, string target, string sound)
    {
        using var walk = Walkthrough.StartIn<Dozewell>(place);
        walk.Visit.Wait(4);
        // A sound that the place had already played by itself would let the last Contains pass
        // without the click having done anything.
        Assert.DoesNotContain(sound, walk.Visit.PlayedSounds);
        walk.Player.Click(Visit.FindObject(target).Transform.Position);
        walk.Visit.Wait(1);
        Assert.Contains(sound, walk.Visit.PlayedSounds);
        // The goo is behind the plant.
        Assert.False(Visit.IsSaid("Station_GooTouched_Line"));
    }

    /// <summary>
    /// The pepper is used, not handed over or thrown, so the player only looks at the target and no
    /// hand has to reach it.
    /// </summary>
    [Theory]
    [InlineData("SpaceStation_Lab", "boil_1", "Station_PlantHeated_Line")]
    [InlineData("Hive_Stall", "Chili sign", "Merchant_Chili_Line")]
    [InlineData("Hive_Stall", "Honeycomb game", "Merchant_Wax_Line")]
    public void Whoever_breathes_fire_gets_an_answer(string place, string target, string answer)
    {
        using var walk = Walkthrough.StartIn<Dozewell>(place);
        walk.Visit.Wait(10);
        // The pepper comes after the wait, so it isn't in hand while the place settles.
        walk.Player.Receive("pepper 1");
        // Past the candle, which fire is meant for.
        walk.Player.LookAt(Visit.FindObject(target).Transform.Position + (place == "Hive_Stall" ? 0.15f * Vector3.UnitZ : default));
        walk.Player.Use();
        // The picture is taken only once the answer has been said, so it shows the scene during or
        // just after the reaction.
        walk.Visit.UntilSaid(answer);
        walk.Picture(answer);
    }

    /// <summary>A hand at each ball opens the cage, with honey or without.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Honeyed_hands_on_a_plasma_ball_are_told_what_it_wants_unless_they_open_the_cage(bool isOtherHeld)
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Entry");
        // The power is put into state 1 directly, which spares the test the work with the mirrors.
        walk.Visit.Find<SpaceStationPowerController>().SetState(1);
        walk.Visit.Wait(10);
        // The right hand is made fully wet with honey by overriding its wetness, so no honey has
        // to be fetched. The hand must be honeyed before it touches the ball.
        HandWatcher
            .FindHand(VXInput.Controller.RHandController)!
            .Object.Get<WettableProperty>()!
            .OverrideWetness(new WetnessInfo { amount = 1, lastLiquidType = LiquidData.Type.Honey });
        // The channel reports whether the other ball is touched, so one hand is enough for the
        // test. With true, the hand resting below is the second touch and the cage opens. With
        // false it is the only one, and the honey line is said instead.
        AstronautChannels.ControlBallTouched.Invoke(isOtherHeld);
        walk.RestHandOn(Walkthrough.ENTRY_BALL, seconds: 2);
        walk.Visit.Wait(3);
        // State 1 of the flag is the open cage and 0 the closed one. The next assert is its mirror
        // image: the line is said exactly when the cage stays shut.
        Assert.Equal(isOtherHeld ? 1 : 0, walk.Visit.FindFlag(DozewellChannels.CageOpen).CurrentStateIndex);
        Assert.Equal(!isOtherHeld, Visit.IsSaid("Station_HoneyedBall_Line"));
    }

    [Fact]
    public void The_third_try_on_the_plant_earns_advice_whatever_was_tried()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Lab");
        walk.Visit.Wait(4);
        // Three different parts are tried, so the count must be shared by the whole plant. A count
        // for each part would stand at one everywhere, and the advice would not come.
        foreach (var target in (string[])["plant_head", "boil_1", "stem_4"])
        {
            // This is checked before each try, so after none, one and two of them, which pins the
            // advice to the third.
            Assert.False(Visit.IsSaid("Station_PlantAdvice_Line"));
            walk.Player.BringTo(target);
            walk.Visit.Wait(4);
        }

        walk.Visit.UntilSaid("Station_PlantAdvice_Line");
    }

    /// <summary>
    /// These are three rows of the first test with the same lines expected, but the item is offered
    /// by a click and the test goes on to check the hand.
    /// </summary>
    [Theory]
    [InlineData("LivingRoom_Rug", "pepper 1", "Otto's face", "Otto_Busy_Line")]
    [InlineData("Swamp_Porch", "pepper 1", "Frog's face", "Frog_NotAFly_Line")]
    [InlineData("Hive_Stall", "small_battery", "Merchant's face", "Merchant_NotOnMenu_Line")]
    public void What_somebody_refuses_stays_in_the_hand(string place, string item, string face, string refusal)
    {
        using var walk = Walkthrough.StartIn<Dozewell>(place);
        walk.Visit.Wait(14);
        walk.Player.Receive(item);
        walk.Player.Click(Visit.FindObject(face).Transform.Position);
        walk.Visit.UntilSaid(refusal);
        // The check comes after the refusal has been said, so an item that was taken and dropped
        // by then would be noticed.
        Assert.Equal(item, DeskPlayer.HeldBy());
    }

    [Fact]
    public void The_boy_offers_no_talk_while_he_would_only_repeat_himself()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Rug");
        walk.Visit.Wait(14);
        walk.Player.LookAt("Otto's face");
        // The hint has to be there first. Otherwise its absence below could simply mean that the
        // player isn't looking at the face.
        Assert.True(walk.Player.Desk.Hints.Contains("Desk_Talk"));
        walk.Player.Click();
        walk.Visit.UntilSaid("Otto_Busy_Line");
        // Otto has just said his busy line, and another click would only bring it again, so the
        // hint is withdrawn while the view stays on him.
        Assert.False(walk.Player.Desk.Hints.Contains("Desk_Talk"));
        walk.Visit.Wait(11);
        // The view hasn't moved since, so after 11 seconds the hint comes back by the passing of
        // time alone.
        Assert.True(walk.Player.Desk.Hints.Contains("Desk_Talk"));
    }

    [Fact]
    public void The_goo_answers_beside_the_plant()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Lab");
        walk.Visit.Wait(4);
        // The aim is moved 0.4 sideways and 0.5 down from the window's position, to reach the goo
        // past the plant that stands before it. Aimed at the plant, the same gesture must not
        // bring this line, as the test of taps checks.
        walk.Player.BringTo(walk.Visit.Find<GooWindow>().Transform.Position + new Vector3(0.4f, -0.5f, 0));
        walk.Visit.UntilSaid("Station_GooTouched_Line");
    }

    /// <summary>
    /// Some targets appear from two places or beside others with the same sound. The snow heap, for
    /// example, must be heard both from the sideboard and from the rug.
    /// </summary>
    [Theory]
    [InlineData("SpaceStation_Lab", "boil_1", "AlienPlant_Squeak")]
    [InlineData("SpaceStation_Lab", "plant_head", "AlienPlant_Squeak")]
    [InlineData("LivingRoom_Sideboard", "Snow heap", "Fire_Douse")]
    [InlineData("LivingRoom_Rug", "Snow heap", "Fire_Douse")]
    [InlineData("LivingRoom_Sideboard", "Snowy crown", "Fire_Douse")]
    [InlineData("LivingRoom_Sideboard", "globe_place", "Fire_Douse")]
    [InlineData("LivingRoom_Set", "screen", "Fire_Douse")]
    public void Whatever_minds_fire_is_heard(string place, string target, string sound)
    {
        using var walk = Walkthrough.StartIn<Dozewell>(place);
        walk.Player.Receive("pepper 1");
        walk.Player.LookAt(Visit.FindObject(target).Transform.Position);
        walk.Visit.Wait(2);
        // The plant also minds what is held before it.
        walk.Visit.PlayedSounds.Clear();
        walk.Player.Use();
        // The list was emptied just before the pepper was used, so whatever is found in it now was
        // played within this second.
        walk.Visit.Wait(1);
        Assert.Contains(sound, walk.Visit.PlayedSounds);
    }

    [Theory]
    [InlineData(false, "Frog_OneSeed_Line")]
    [InlineData(true, "Frog_SeedPlanted_Line")]
    public void The_frog_gives_no_second_seed_and_says_where_a_planted_one_is(bool isPlanted, string line)
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Swamp_Porch");
        var seed = walk.Player.Receive("sunflower_seed");
        // The seed goes into the pocket to free the hand for the click on the pile. The player
        // still owns it, which is the case where isPlanted is false.
        walk.Player.Pocket();
        // The seed sits in the pocket at this point, so it has to be detached there before it can
        // be attached to the planter.
        if (isPlanted)
            seed.AttachableItem!.ForceAttach(AttachPointManager.GetAttachPoint(DozewellItems.Planter)!, forceDetachFirst: true);

        walk.Visit.Wait(8);
        // Both cases make the same click, so only the whereabouts of the first seed decide between
        // the two lines.
        walk.Player.Click(Visit.FindObject("seed_pile").Transform.Position);
        walk.Visit.UntilSaid(line);
    }

    [Fact]
    public void What_is_thrown_at_the_frogs_empty_chair_makes_no_gulp()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Swamp_Porch");
        var frog = walk.Visit.Find<FrogCharacter>();
        // The first throw is the control: with the frog in his chair the gulp must be heard, which
        // shows that the aim is good. The second throw repeats it exactly, with the frog gone.
        ThrowAtChair();
        Assert.Contains("Frog_Gulp", walk.Visit.PlayedSounds);

        // The frog is put into the water and his object is switched off as well, so the chair is
        // empty in both respects before the second throw.
        frog.SetState(FrogCharacter.State.InWater);
        frog.Object.ActiveSelf = false;
        ThrowAtChair();
        Assert.DoesNotContain("Frog_Gulp", walk.Visit.PlayedSounds);

        void ThrowAtChair()
        {
            walk.Player.Receive("pepper 1");
            // Clearing between receiving and throwing leaves only the sounds of this throw.
            // Without it the gulp of the first throw would still be listed at the second and fail
            // the last assert.
            walk.Visit.PlayedSounds.Clear();
            walk.Player.ThrowAt(Visit.FindObject("Thrown at the frog").Transform.Position);
            walk.Visit.Wait(2);
        }
    }

    /// <summary>
    /// The numbers are mouse movements to the right and down. The lamp door is pulled sideways by
    /// 500, and the hatch upwards by 500 or by only 220, so a lid that is held partly open must let
    /// the item in too.
    /// </summary>
    [Theory]
    [InlineData("Swamp_Porch", "lamp_door", -500, 0, "reactor_bulb", "SwampLamp")]
    [InlineData("Hive_Panel", "Hive_Hatch", 0, -500, "small_battery", "BeeLiftBattery")]
    [InlineData("Hive_Panel", "Hive_Hatch", 0, -220, "small_battery", "BeeLiftBattery")]
    public void While_one_hand_holds_a_lid_open_the_other_can_put_something_in(
        string place,
        string lid,
        float right,
        float down,
        string item,
        string seat
    )
    {
        using var walk = Walkthrough.StartIn<Dozewell>(place);
        walk.Player.Receive(item);
        // The item is already in the player's possession, so the left hand is the one that takes
        // the lid and keeps it until the release below.
        walk.Player.Hold(lid, DesktopAction.LeftHand);
        walk.Player.MoveMouse(right, down);
        // The mouse moves the lid now, not the view.
        walk.Player.Put();
        // The lid is let go only after the item has been put in. The assert follows the release,
        // so the item must also stay in its seat then.
        walk.Player.Release(DesktopAction.LeftHand);
        // An empty seat gives null here, so a failure shows as a plain difference between names.
        Assert.Equal(item, walk.Visit.Find<ItemAttachPoint>(seat).AttachedItem?.Object.Name);
    }

    /// <summary>Also right after the frog has said what is missing, which he doesn't repeat.</summary>
    [Fact]
    public void Whoever_puts_something_else_into_the_lamp_is_told_that_it_does_not_fit()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Swamp_Porch");
        walk.Visit.Wait(10);
        walk.Player.Drag("lamp_door", -500, 0);
        // The frog's line about the missing bulb has to be out of the way first, since the test is
        // about a refusal that follows it.
        walk.Visit.UntilSaid("Frog_NoBulb_Line");
        walk.Player.Receive("pepper 1");
        walk.Player.Click(Visit.FindObject("lamp_seat").Transform.Position);
        walk.Visit.Wait(0.5f);
        // The pepper doesn't fit the seat, and since the frog stays silent this time, the hint is
        // the only thing that tells the player.
        Assert.True(walk.Player.Desk.Hints.Contains("Attach_Misfit"));
    }

    [Fact]
    public void The_fisherman_says_where_a_worm_is_wasted_and_what_is_no_bait()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Swamp_Pier");
        // Channel 2 is the one that lights the fisherman's portrait in the cabin's test, so with
        // it he is the one to answer.
        walk.Visit.TuneTelevision(2);
        walk.Visit.Wait(10);
        var boat = walk.Visit.Find<FishingBoat>().Transform.Position;
        walk.Player.Grab("worm");
        walk.Player.ThrowAt(boat - 1.5f * Vector3.UnitZ);
        walk.Visit.UntilSaid("Fisherman_SamePlace_Line");
        walk.Player.Receive("sunflower_seed");
        // The seed lands at the same spot as the worm, 1.5 units from the boat. Only the thing
        // thrown differs, so the second line must be about the seed and not about the place.
        walk.Player.ThrowAt(boat - 1.5f * Vector3.UnitZ);
        walk.Visit.UntilSaid("Fisherman_NoBait_Line", seconds: 12);
    }
}
