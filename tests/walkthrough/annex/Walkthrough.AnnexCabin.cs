// The Annex's cabin.
internal sealed partial class Walkthrough
{
    /// <summary>Listens to the operator, and steps out into the museum.</summary>
    internal void ArriveInAnnex()
    {
        ListenUntil("Annex_Intro_Help");
        Player.Continue();
        Visit.Until(() => Cabin.Doors.CurrentOpenAmount == 1, seconds: 15, "the doors have opened after the intro");
        Player.TeleportTo("Museum_Lobby");
        EndStep();
    }

    /// <summary>Reads the cards, and steps out into the museum at night.</summary>
    internal void ArriveInOvertime()
    {
        ListenUntil("Annex_OvertimeIntro_Cards");
        Player.Continue();
        Visit.Until(() => Cabin.Doors.CurrentOpenAmount == 1, seconds: 15, "the doors have opened after the intro");
        Player.LookAt("card_Jammies");
        Picture("cards");
        Player.TeleportTo("Museum_Lobby");
        EndStep();
    }

    /// <summary>
    /// Opens the hatch, puts the museum's crank from the right hand into its slot, and turns the bathroom for the first time.
    /// </summary>
    internal void FitCrank()
    {
        EnterCabin();
        Player.Drag("hatch_door", 500, 0, DesktopAction.LeftHand);
        Picture("hatch-open");
        Player.PutOn("ElevatorCrankSlot");
        Visit.Until(
            () => Visit.Find<ElevatorCrank>() is { IsActive: true, CurrentStateIndex: (int)ElevatorCrank.State.Whole },
            seconds: 2,
            "the crank is in its slot"
        );
        EndStep();
    }

    /// <summary>Puts the gear from the right hand onto the axle behind the lid that has sprung open.</summary>
    internal void FitGear()
    {
        EnterCabin();
        Player.PutOn("ElevatorGearSlot");
        Visit.Until(
            () => AnchoredObjectManager.GetAnchoredObject(AnnexItems.AnchoredGear) is { IsActive: true },
            seconds: 2,
            "the gear is on its axle"
        );
        EndStep();
    }

    /// <summary>Turns the model in the cabin, by crank or by gear, until this deck is its floor.</summary>
    internal void ChooseDeck(Bathroom.Deck deck)
    {
        EnterCabin();
        var shown = ShownDeck;
        var quarters = ((int)deck - shown + 4) % 4;
        if (quarters == 0)
            return;

        if (Visit.Find<ElevatorCrank>().CurrentStateIndex == (int)ElevatorCrank.State.Whole)
            TurnCrank(quarters == 3 ? -1 : quarters);
        else
            TurnGear((int)deck - shown);

        Assert.Equal((int)deck, ShownDeck);
    }

    /// <summary>Turns the bathroom and rides there, from there too.</summary>
    internal void VisitDeck(Bathroom.Deck deck)
    {
        ChooseDeck(deck);
        RideToDeck(deck);
    }

    /// <summary>Rides from the cabin to the bathroom, which turns to the chosen deck, also if the cabin is there already.</summary>
    internal void RideToDeck(Bathroom.Deck deck)
    {
        PushFloorButton(2);
        Visit.Until(() => Cabin.IsMoving, seconds: 2, "the cabin sets off");
        Visit.Until(() => !Cabin.IsMoving && Cabin.Doors.CurrentOpenAmount == 1, seconds: 10, "the doors are open on floor 2");
        Player.TeleportTo($"Bathroom_{deck}");
    }

    internal static int ShownDeck =>
        ((int)MathF.Round(Visit.FindObject("bathroom_model").Get<RotatorConnectedObject>()!.CurrentMoveAmount / 90) + 4) % 4;

    void TurnCrank(int turns)
    {
        Player.LookAtKnob(Visit.FindObject("crank_handle"));
        var hand = FreeHand;
        Player.Hold(hand);
        Player.CircleMouse(turns);
        Player.Release(hand);
        Visit.Wait(0.5f);
    }

    internal void TurnGear(int quarters)
    {
        const float PIXELS_PER_QUARTER = 225;
        Player.LookAt(Visit.FindObject("ElevatorGearSlot").Transform.Position);
        var hand = FreeHand;
        Player.Hold(hand);
        Player.MoveMouse(PIXELS_PER_QUARTER * quarters, 0);
        Player.Release(hand);
        Visit.Wait(0.5f);
    }
}
