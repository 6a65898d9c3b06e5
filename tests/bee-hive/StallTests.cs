using Vorlix.Locomotion;

/// <summary>The merchant's stall, played with mouse and keys. What comes from other floors is put into the player's hand.</summary>
public sealed class StallTests
{
    [Fact]
    public void A_seed_buys_the_stinger_and_comes_back_as_change()
    {
        using var game = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        game.Player.Receive("sunflower_seed");
        game.BuyStinger();
        Assert.False(VXTeleportManager.GetLocked());
    }

    [Fact]
    public void What_the_merchant_holds_out_can_still_be_taken_on_the_next_visit()
    {
        using var game = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        game.Player.Receive("sunflower_seed");
        game.Player.PutOn("Merchant_HandRight");
        game.Visit.UntilSaid("Merchant_Stinger_Line");
        game.Visit.Wait(2);
        game.Visit.Reload("Hive_Stall");
        game.Picture("Reloaded");
        game.Player.Take("bee_stinger");
        game.Player.Pocket();
        game.Player.Take("sunflower_seed");
        game.EndStep();
    }

    [Fact]
    public void A_sunflower_turns_into_honey_for_the_hands()
    {
        using var game = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        var flower = game.Visit.Find<SunflowerPool>().Spawn()!;
        flower.Grow(instantly: true);
        flower.Object.Name = "picked sunflower";
        game.Player.Receive("picked sunflower");
        Assert.False(Visit.FindObject("bowl_honey").ActiveInHierarchy, "the bowl is empty");
        game.GetHoney();
        Assert.True(Visit.FindObject("bowl_honey").ActiveInHierarchy, "there is honey in the bowl");
        game.Visit.UntilSaid("Merchant_Flies_Line", seconds: 3);
        Assert.Equal((int)MerchantBeeCharacter.State.HasSunflower, game.Visit.Find<MerchantBeeCharacter>().CurrentStateIndex);
    }

    [Fact]
    public void Whoever_melts_the_candle_can_play_for_the_prize()
    {
        using var game = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        game.Player.Receive("sunflower_seed");
        game.BuyStinger();
        game.Player.PutOn("saucer_place");
        EatPepper(game);
        game.MeltCandle();
        // The way to the game stays open on the next visit, and a game that was won is over for good.
        game.Visit.Reload("Hive_Stall");
        Assert.False(Visit.FindObject("candle").ActiveInHierarchy);
        game.FindRinger();
        Assert.False(VXTeleportManager.GetLocked());
        game.Visit.Reload("Hive_Stall");
        Assert.True(game.Visit.Find<HoneycombMiniGame>().IsComplete);
        Assert.False(Visit.FindObject("game_button").Get<PushButtonAdvanced>()!.CanBeSelected());
    }

    [Fact]
    public void The_game_under_the_candle_is_for_customers()
    {
        using var game = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        EatPepper(game);
        game.MeltCandle();
        game.Visit.Wait(3);
        game.Player.LookAt("game_button");
        game.Player.Hold();
        game.Visit.UntilSaid("Merchant_Customers_Line", seconds: 5);
        game.Picture("Refused");
        game.Player.Receive("sunflower_seed");
        game.BuyStinger();
        Assert.True(Visit.FindObject("game_button").Get<PushButtonAdvanced>()!.CanBeSelected());
        game.EndStep();
    }

    [Fact]
    public void Whoever_leaves_with_a_ball_in_hand_is_offered_no_other()
    {
        using var game = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        var merchant = game.Visit.Find<MerchantBeeCharacter>();
        game.Visit.Find<HoneycombMiniGame>().StartGame();
        game.Visit.Until(() => merchant.IsOffering, seconds: 5, "the merchant holds out a ball");
        game.Player.LookAt("Merchant_HandRight");
        game.Player.Click();
        game.Visit.Wait(0.7f);
        Assert.NotNull(DeskPlayer.HeldBy());

        game.Visit.StandAt("Hive_Hall");
        game.Visit.Wait(4);
        Assert.Null(DeskPlayer.HeldBy());
        Assert.False(merchant.IsOffering);
    }

    [Fact]
    public void Smoke_drives_the_bees_from_the_chips()
    {
        using var game = Walkthrough.StartIn<Dozewell>("Swamp_Porch", level: () => Levels.DozewellOvertime);
        game.Player.Grab("chip_bag");
        Assert.Null(DeskPlayer.HeldBy());
        game.Visit.UntilSaid("Frog_Chips_Line");

        game.Player.Receive("smoke_canister");
        game.SmokeBees();
    }

    [Fact]
    public void A_soft_merchant_has_something_for_a_chip()
    {
        using var game = Walkthrough.StartIn<Dozewell>("Hive_Stall", level: () => Levels.DozewellOvertime);
        game.Player.Receive("chip");
        game.Visit.Wait(1);
        Assert.False(game.Visit.Find<MerchantBeeCharacter>().GetBodyAttachPoint(CharacterBase.BodyPart.HandRight)!.IsActivated());

        // The merchant is told again of what is in the hand.
        game.Visit.Find<BeeSmoker>().SetSmoking(true);
        game.Visit.Wait(1.5f);
        game.FindMunchie();
        Assert.False(VXTeleportManager.GetLocked());
    }

    [Fact]
    public void Wings_are_slow_until_the_smoke_clears()
    {
        using var game = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        var (smoker, bee) = (game.Visit.Find<BeeSmoker>(), game.Visit.Find<MerchantBeeCharacter>().Anim.GetAnimator()!);
        smoker.SetSmoking(true);
        AssertWings("Slow Flutter");
        smoker.SetSmoking(false);
        AssertWings("Flutter");

        void AssertWings(string state)
        {
            game.Visit.Wait(1);
            Assert.Equal(state, bee.Current(bee.FindLayer("Wings")).Name);
        }
    }

    static void EatPepper(Walkthrough game)
    {
        var pepper = LooseItems.Place("dance-club/things", "pepper", locator: null, mass: 0.05f, fitsPocket: false);
        pepper.MakeEdible(Color.Hex("#E0352F"), EdibleProperty.Type.Spicy);
        game.Player.Receive("pepper");
    }
}
