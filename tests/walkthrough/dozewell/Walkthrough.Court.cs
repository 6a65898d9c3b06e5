// The queen's court and the merchant's stall in the hive. The player is in the hall already.
internal sealed partial class Walkthrough
{
    /// <summary>
    /// Gives the seed that the hand carries to the merchant. Takes the stinger into the pocket, and the seed that comes back as change.
    /// </summary>
    internal void BuyStinger()
    {
        Player.PutOn("Merchant_HandRight");
        Picture("Paid");
        Visit.Until(
            () => Visit.Find<MerchantBeeCharacter>() is { HasStinger: false },
            seconds: 4,
            "the merchant has pulled out his stinger"
        );
        Visit.UntilSaid("Merchant_Stinger_Line");
        Visit.Wait(2);
        Picture("Offered");
        Player.Take("bee_stinger");
        Player.Pocket();
        Player.Take("sunflower_seed");
        EndStep();
    }

    /// <summary>Gives the sunflower that the hand carries to the merchant, and holds a hand into the honey that it turns into.</summary>
    internal void GetHoney()
    {
        Player.PutOn("Merchant_HandRight");
        Visit.UntilSaid("Merchant_Honey_Line", seconds: 12);
        Picture("Honey");
        Player.BringTo("bowl_place", seconds: 1.5f);
        Visit.Expect(IsHoneyed(), "the hand is full of honey");
        EndStep();
    }

    /// <summary>Eats the pepper that the hand carries, facing the candle on the game's button, and waits until it has melted.</summary>
    internal void MeltCandle()
    {
        Player.LookAt("candle");
        Player.Use();
        Picture("Flame");
        Visit.Until(() => !Visit.FindObject("candle").ActiveInHierarchy, seconds: 8, "the candle has melted");
        EndStep();
    }

    /// <summary>Starts the game, throws until the comb is full, and posts the prize.</summary>
    internal void FindRinger()
    {
        const int MAX_THROWS = 8;

        Player.Click("game_button");
        Visit.Wait(2.5f);
        Picture("Ball");
        var game = Visit.Find<HoneycombMiniGame>();
        for (var i = 0; i < MAX_THROWS && !game.IsComplete; i++)
        {
            Visit.Until(() => Visit.Find<MerchantBeeCharacter>().IsOffering, seconds: 5, "the merchant holds out a ball");
            Player.Click("Merchant_HandRight");
            Visit.Wait(0.7f);
            Visit.Expect(DeskPlayer.HeldBy() is not null);
            var target = Array.Find(game._Hexes, static hex => !hex.IsFull)!;
            // The first ball misses, below the comb, and the merchant has another.
            Player.LookAt(target.Center.Position + new Vector3(0, i == 0 ? -1.9f : 0.1f, 0));
            if (i == 1)
                Picture("Aim");

            Player.Click(DesktopAction.Throw);
            Visit.Wait(1.2f);
        }

        Assert.True(game.IsComplete, $"the game is won within {MAX_THROWS} throws");
        Visit.Until(() => Visit.Find<MerchantBeeCharacter>().IsOffering, seconds: 5, "the merchant holds out the prize");
        Picture("Prize");
        Player.Take("Ringer");
        EndStep();
    }

    /// <summary>Puts the shoe that the hand carries on the queen's foot, pushes it on, and takes the medal.</summary>
    internal void FitShoe()
    {
        Player.PutOn("QueenFoot");
        Picture("OnToes");
        SlideShoeHome();
        EndStep();
    }

    /// <summary>Pushes the shoe from the queen's toes to her heel, and takes the medal.</summary>
    internal void SlideShoeHome()
    {
        Player.Hold("worn_shoe");
        Player.MoveMouse(0, -150);
        Picture("Halfway");
        Player.MoveMouse(0, -250);
        Player.Release();
        Visit.UntilSaid("Queen_Medal_Line");
        Visit.Wait(2.5f);
        Picture("Medal");
        Player.Take("queen_medal");
    }

    /// <summary>
    /// At night: opens the can that the hand carries, and smokes the bees round the chip bag on the porch until they have gone.
    /// </summary>
    internal void SmokeBees()
    {
        Player.LookAt("chip_bag");
        Picture("Bees");
        Player.Use();
        Visit.Until(() => Visit.Find<SmokeCanister>().IsSpraying, seconds: 2, "the can sprays");
        Player.Hold();
        Picture("Spraying");
        Visit.Until(() => Visit.Find<BeeSwarm>() is null or { Object.ActiveInHierarchy: false }, seconds: 10, "the bees have gone");
        Player.Release();
        EndStep();
    }

    /// <summary>At night, in smoke: gives the chip that a hand carries to the merchant, who then holds out a creature.</summary>
    internal void OfferChip(DesktopAction hand = DesktopAction.RightHand)
    {
        Player.PutOn("Merchant_HandRight", hand);
        Visit.UntilSaid("Merchant_Soft_Line");
        Visit.Until(() => Visit.Find<MerchantBeeCharacter>().IsOffering, seconds: 6, "the merchant holds out a creature");
        Visit.Wait(0.5f);
        Picture("Offered");
    }

    /// <summary>At night, in smoke: gives the chip that a hand carries to the merchant, and takes the creature that it buys.</summary>
    internal void FindMunchie(DesktopAction hand = DesktopAction.RightHand)
    {
        OfferChip(hand);
        Player.Take("Munchie");
        EndStep();
    }

    static bool IsHoneyed() =>
        AvatarHandWetness().Any(static wetness => wetness is { lastLiquidType: LiquidData.Type.Honey, amount: > 0.5f });

    static IEnumerable<WetnessInfo> AvatarHandWetness() =>
        Scenes.FindAll<HavrelHand>().Select(static hand => hand.Object.Get<WettableProperty>()!.WetnessInfo);
}
