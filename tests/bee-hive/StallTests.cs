/// <summary>The merchant's stall, played with mouse and keys. What comes from other floors is put into the player's hand.</summary>
public sealed class StallTests
{
    /// <summary>
    /// The bubble check is hooked to Ticked before the seed is handed over, so it also looks at the
    /// ticks in which the trade starts. Hooked up later, it would miss them.
    /// </summary>
    [Fact]
    public void A_seed_buys_the_stinger_and_comes_back_as_change()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        // The bubble's tail doesn't cross what the merchant holds out.
        walk.Visit.Ticked += new BubbleMonitor(walk.Visit).Look;
        walk.Player.Receive("sunflower_seed");
        walk.BuyStinger();
        // A trade that ended with teleporting still locked would keep the player at the stall.
        Assert.False(VXTeleportManager.GetLocked());
    }

    /// <summary>
    /// The thrower is placed once the seed is in the hand and before the trade, so that the whole
    /// purchase runs with it there.
    /// </summary>
    [Fact]
    public void Whatever_is_thrown_at_the_merchant_he_trades()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        walk.Player.Receive("sunflower_seed");
        BallThrower.Place(walk.Visit.Find<MerchantBeeCharacter>());
        walk.BuyStinger();
    }

    [Fact]
    public void A_seed_that_is_held_out_beside_the_waiting_hand_is_taken()
    {
        const float MISS = 0.22f; // metres towards the merchant's middle
        using var walk = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        walk.Player.Receive("sunflower_seed");
        walk.Visit.Wait(3);
        var hand = AttachPointManager.GetAttachPoint(DozewellItems.MerchantHand)!;
        // The merchant's middle is brought to the height of his hand, so the miss is purely
        // sideways. With the hand at (1, 1.2, 0) and the merchant at (0, 0.9, 0), the aim is at
        // (0, 1.2, 0) and the seed is put at (0.78, 1.2, 0).
        var merchant = walk.Visit.Find<MerchantBeeCharacter>().Transform.Position with { Y = hand.Transform.Position.Y };
        walk.Player.PutOn(Vectors.Towards(hand.Transform.Position, merchant, MISS));
        // An empty hand gives null here, which fails as a wrong name instead of throwing.
        Assert.Equal("sunflower_seed", hand.AttachedItem?.Object.Name);
    }

    /// <summary>
    /// Covers the middle of the saucer, the middle of the bowl and 12 cm to either side of the bowl
    /// along the world's X axis: a bowl at x = 2 is clicked at 2, 2.12 and 1.88.
    /// </summary>
    [Theory]
    [InlineData("saucer_place", 0)]
    [InlineData("bowl_honey", 0)]
    [InlineData("bowl_honey", 0.12f)]
    [InlineData("bowl_honey", -0.12f)]
    public void A_click_on_a_dish_hands_the_seed_over(string dish, float metresFromMiddle)
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        walk.Player.Receive("sunflower_seed");
        walk.Visit.Wait(1);
        // Only the position of the dish is used, so bowl_honey can be aimed at although it is
        // inactive until there is honey in it.
        walk.Player.PutOn(Visit.FindObject(dish).Transform.Position + metresFromMiddle * Vector3.UnitX);
        // The sale is the proof that the seed was accepted: the stinger leaves the merchant only
        // if the click reached him as an offer.
        walk.Visit.Until(() => !walk.Visit.Find<MerchantBeeCharacter>().HasStinger, seconds: 8, "the merchant sells the stinger");
    }

    [Fact]
    public void Whoever_takes_the_change_offers_nothing_with_the_other_hand()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        walk.Player.Receive("sunflower_seed");
        walk.Player.PutOn("Merchant_HandRight");
        walk.Visit.UntilSaid("Merchant_Stinger_Line", seconds: 10);
        walk.Visit.Wait(2);
        walk.Player.Take("bee_stinger");
        walk.Player.Pocket();
        // The battery is what he could wrongly take for an offer while the other hand reaches for
        // the change. The stinger is pocketed before it arrives.
        walk.Player.Receive("small_battery");
        walk.Player.Take("sunflower_seed", DesktopAction.LeftHand);
        // Gives the merchant time to speak. Without the wait, the check below would pass before he
        // could have said the line.
        walk.Visit.Wait(2);
        Assert.False(Visit.IsSaid("Merchant_NotOnMenu_Line"));
    }

    [Fact]
    public void A_seed_that_is_thrown_on_the_counter_is_asked_for_by_hand()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        walk.Player.Receive("sunflower_seed");
        walk.Player.ThrowAt(Visit.FindObject("bowl_honey").Transform.Position);
        walk.Visit.UntilSaid("Merchant_ByHand_Line", seconds: 6);
        // The thrown seed itself is picked up again, with no second Receive, so the purchase also
        // shows that the throw didn't use it up.
        walk.Player.Take("sunflower_seed");
        walk.BuyStinger();
    }

    [Fact]
    public void What_the_merchant_holds_out_can_still_be_taken_on_the_next_visit()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        walk.Player.Receive("sunflower_seed");
        walk.Player.PutOn("Merchant_HandRight");
        walk.Visit.UntilSaid("Merchant_Stinger_Line");
        walk.Visit.Wait(2);
        // The reload falls between the two halves of the trade: the stinger is held out and the
        // change is not yet taken. Both must be there afterwards.
        walk.Visit.Reload("Hive_Stall");
        walk.Picture("Reloaded");
        AssertOffered(walk, "bee_stinger");
        walk.Player.Take("bee_stinger");
        walk.Player.Pocket();
        walk.Player.Take("sunflower_seed");
        walk.EndStep();
    }

    [Fact]
    public void A_seed_that_was_saved_in_the_merchants_hand_can_be_given_again()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        walk.Player.Receive("sunflower_seed");
        walk.Player.Click("Merchant_HandRight");
        var hand = AttachPointManager.GetAttachPoint(DozewellItems.MerchantHand)!;
        walk.Visit.Until(() => hand.AttachedItem is not null, seconds: 2);
        walk.Visit.Wait(0.5f);
        // Half a second on, the seed must still be in his hand, or the reload below would not
        // catch the state this test is about.
        Assert.NotNull(hand.AttachedItem);
        walk.Visit.Reload("Hive_Stall");
        walk.Picture("Reloaded");
        walk.Player.Take("sunflower_seed");
        walk.BuyStinger();
    }

    [Fact]
    public void A_sunflower_turns_into_honey_for_the_hands()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        var flower = walk.Visit.Find<SunflowerPool>().Spawn()!;
        flower.Grow(instantly: true);
        // Receive looks things up by name, so the spawned flower gets one that no other flower
        // shares.
        flower.Object.Name = "picked sunflower";
        walk.Player.Receive("picked sunflower");
        Assert.False(Visit.FindObject("bowl_honey").ActiveInHierarchy, "the bowl is empty");
        walk.GetHoney();
        Assert.True(Visit.FindObject("bowl_honey").ActiveInHierarchy, "there is honey in the bowl");
        walk.Visit.UntilSaid("Merchant_Honeyed_Line", seconds: 3);
        Assert.Equal((int)MerchantBeeCharacter.State.HasSunflower, walk.Visit.Find<MerchantBeeCharacter>().CurrentStateIndex);
    }

    [Fact]
    public void Two_flowers_at_once_leave_no_sound_behind()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        var merchant = walk.Visit.Find<MerchantBeeCharacter>();
        merchant.Vomit();
        walk.Visit.Wait(0.5f);
        // The second call comes half a second after the first, to overlap with it. A loop that the
        // second call lost track of would still be among the voices after the player has left.
        merchant.Vomit();
        walk.Visit.Wait(0.5f);
        walk.GoTo("Hive_Gate");
        walk.Visit.Wait(1);
        Assert.DoesNotContain(Sound.Voices, static voice => voice.Group.Name is "Bee_Barf_Loop" or "Honey_Splash_Loop");
    }

    [Fact]
    public void Whoever_melts_the_candle_can_play_for_the_prize()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        walk.Player.Receive("sunflower_seed");
        walk.BuyStinger();
        walk.Player.PutOn("saucer_place");
        EatPepper(walk);
        walk.MeltCandle();
        // The way to the game stays open on the next visit, and a game that was won is over for good.
        walk.Visit.Reload("Hive_Stall");
        Assert.False(Visit.FindObject("candle").ActiveInHierarchy);
        walk.FindRinger();
        Assert.False(VXTeleportManager.GetLocked());
        // The game is looked up anew after this reload, so its being complete must come from what
        // was saved.
        walk.Visit.Reload("Hive_Stall");
        Assert.True(walk.Visit.Find<HoneycombMiniGame>().IsComplete);
        Assert.False(Visit.FindObject("game_button").Get<PushButtonAdvanced>()!.CanBeSelected());
        // The button can no longer be selected, yet a click on it must still be answered.
        walk.Player.Click("game_button");
        walk.Visit.UntilSaid("Merchant_GameWon_Line", seconds: 5);
    }

    [Fact]
    public void The_game_under_the_candle_is_for_customers()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        // Nothing has been bought at this point, so the open way to the game alone must not be
        // enough to play.
        EatPepper(walk);
        walk.MeltCandle();
        walk.Visit.Wait(3);
        walk.Player.Hold("game_button");
        walk.Visit.UntilSaid("Merchant_Customers_Line", seconds: 5);
        walk.Picture("Refused");
        walk.Player.Receive("sunflower_seed");
        walk.BuyStinger();
        Assert.True(Visit.FindObject("game_button").Get<PushButtonAdvanced>()!.CanBeSelected());
        walk.EndStep();
    }

    [Fact]
    public void Whoever_leaves_with_a_ball_in_hand_is_offered_no_other()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        var merchant = walk.Visit.Find<MerchantBeeCharacter>();
        // Starts the game directly, without the candle or a purchase, since only the ball matters
        // here.
        walk.Visit.Find<HoneycombMiniGame>().StartGame();
        walk.Visit.Until(() => merchant.IsOffering, seconds: 5, "the merchant holds out a ball");
        walk.Player.Click("Merchant_HandRight");
        walk.Visit.Wait(0.7f);
        Assert.NotNull(DeskPlayer.HeldBy());

        walk.Visit.StandAt("Hive_Hall");
        // Long enough for a new ball to be held out, so that a late offer is caught too.
        walk.Visit.Wait(4);
        Assert.Null(DeskPlayer.HeldBy());
        Assert.False(merchant.IsOffering);
    }

    [Fact]
    public void Smoke_drives_the_bees_from_the_chips()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Swamp_Porch", level: () => Levels.DozewellOvertime);
        walk.Player.Grab("chip_bag");
        Assert.Null(DeskPlayer.HeldBy());
        walk.Visit.UntilSaid("Frog_Chips_Line");

        walk.Player.Receive("smoke_canister");
        walk.SmokeBees();
        walk.Player.Pocket();
        // Noted while the bag still hangs in its place, because taking it moves it.
        var hook = Visit.FindObject("chip_bag").Transform.Position;
        walk.Player.Take("chip_bag");
        walk.Player.PutOn(hook);
        Assert.Near(hook, Visit.FindObject("chip_bag").Transform.Position, 0.01f);
        // Taking it a second time shows that a bag that was hung back is not stuck there.
        walk.Player.Take("chip_bag");
    }

    [Fact]
    public void In_the_smoke_the_merchant_gives_a_creature_for_a_chip()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Hive_Stall", level: () => Levels.DozewellOvertime);
        walk.Player.Receive("chip");
        walk.Visit.Wait(1);
        Assert.False(walk.Visit.Find<MerchantBeeCharacter>().GetBodyAttachPoint(CharacterBase.BodyPart.HandRight)!.IsActivated());

        // The merchant is told again of what is in the hand.
        var smoker = walk.Visit.Find<BeeSmoker>();
        smoker.Object.ActiveSelf = true;
        smoker.SetSmoking(true);
        walk.Visit.Wait(1.5f);
        walk.OfferChip();
        // Up.Y is the cosine of the tilt, so 0.9 lets the creature lean by about 26 degrees at
        // most.
        Assert.InRange(Visit.FindObject("Munchie").Transform.Up.Y, 0.9f, 1);
        walk.Visit.Wait(1);
        var eyes = Headset.HeadCamera!.Transform;
        var creature = ViewArea.Of(Visit.FindObject("Munchie"), eyes, [])!.Value;
        // In the head's own space, so that dividing by the depth Z gives the place in the view:
        // (0.1, -0.3, 0.5) is seen at (0.2, -0.6). The bubbles' areas are measured from the same
        // eyes.
        var palm = eyes.PointToLocal(walk.Visit.Find<MerchantBeeCharacter>().BodyRefs._HandRight!.Position);
        Assert.All(Visit.Bubbles.Select(bubble => BubbleMonitor.AreaOf(bubble, eyes)!.Value), bubble =>
        {
            // A bubble may cover up to a twentieth of the creature.
            Assert.InRange(creature.ShareCoveredBy(bubble), 0, 0.05f);
            Assert.False(bubble.Contains(palm.AsVector2() / palm.Z), "the merchant's hand is seen below the creature");
        });
        walk.Visit.Reload("Hive_Stall");
        AssertOffered(walk, "Munchie");
        walk.Player.Take("Munchie");
        Assert.False(VXTeleportManager.GetLocked());

        // Whoever quits with it in hand finds it lying there, and not in mid-air as on its shelf.
        walk.Visit.Reload("Hive_Stall");
        Assert.False(Visit.FindObject("Munchie").Get<Body>()!.IsKinematic);
    }

    /// <summary>
    /// Looks the merchant up on each call, because callers come here right after a reload. The flag
    /// and the item are checked separately: he could be offering with the wrong thing in his hand.
    /// </summary>
    static void AssertOffered(Walkthrough walk, string item)
    {
        var merchant = walk.Visit.Find<MerchantBeeCharacter>();
        Assert.True(merchant.IsOffering, $"the merchant holds out {item}");
        Assert.Equal(item, merchant.GetBodyAttachPoint(CharacterBase.BodyPart.HandRight)!.AttachedItem?.Object.Name);
    }

    [Fact]
    public void Wings_are_slow_until_the_smoke_clears()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        var (smoker, bee) = (walk.Visit.Find<BeeSmoker>(), walk.Visit.Find<MerchantBeeCharacter>().Anim.GetAnimator()!);
        smoker.SetSmoking(true);
        AssertWings("Slow Flutter");
        smoker.SetSmoking(false);
        AssertWings("Flutter");

        void AssertWings(string state)
        {
            // The animator needs time to change over to the new state before its name is read.
            walk.Visit.Wait(1);
            Assert.Equal(state, bee.Current(bee.FindLayer("Wings")).Name);
        }
    }

    /// <summary>
    /// Leaves the spicy pepper in the player's hand; callers go on with MeltCandle. It is made
    /// edible before Receive fetches it by the name given to Place.
    /// </summary>
    static void EatPepper(Walkthrough walk)
    {
        var pepper = LooseItems.Place("dance-club/things", "pepper", locator: null, mass: 0.05f, fitsPocket: false);
        pepper.MakeEdible(Color.Hex("#E0352F"), EdibleProperty.Type.Spicy);
        walk.Player.Receive("pepper");
    }
}
