// The Annex's bathroom. Each step turns it to suit and rides there, unless the player is on the right deck already.
internal sealed partial class Walkthrough
{
    /// <summary>With an empty right hand.</summary>
    internal void TakeMatches()
    {
        StandOn(Bathroom.Deck.Sink);
        Player.Take("matchbox");
        EndStep();
    }

    /// <summary>
    /// Sees the bar through the window, rides straight there, and uses the restroom key, which is in the pocket or still at the bar.
    /// </summary>
    internal void UnlockWindow()
    {
        StandOn(Bathroom.Deck.Tub);
        Player.LookAt("padlock");
        Picture("window-from-inside");
        RideTo(3);
        Player.TeleportTo("DanceClub_Bar");
        TakeOut("restroom_key");
        Player.PutOn("padlock");
        Visit.Until(
            () => Visit.Find<BathroomLock>() is { CurrentStateIndex: (int)BathroomLock.State.Unlocked, Object.ActiveSelf: false },
            seconds: 3,
            "the padlock is gone"
        );
        EndStep();
    }

    /// <summary>Once the window is free.</summary>
    internal void DropGlasses()
    {
        StandOn(Bathroom.Deck.Window);
        OpenWindow();
        Visit.Until(
            () => Visit.FindObject("sunglasses").Transform.Position.Y < 0.1f,
            seconds: 3,
            "the sunglasses lie on the museum's floor"
        );
        EndStep();
    }

    /// <summary>Takes the teal pipe, which serves as a grab rail.</summary>
    internal void TakePipe()
    {
        StandOn(Bathroom.Deck.Toilet);
        Player.Take("teal_pipe");
        EndStep();
    }

    /// <summary>Once the sink is fed: leaves it running, as the sign forbids.</summary>
    internal void OpenTap()
    {
        StandOn(Bathroom.Deck.Sink);
        Player.Drag("tap_cold", -200, 0);
        Visit.Expect(Visit.Find<BathroomSink>().IsRunning);
        Picture("tap-running");
    }

    /// <summary>Once the window is free and the tap runs.</summary>
    internal void PourIntoMuseum()
    {
        StandOn(Bathroom.Deck.Window);
        var (pours, slushFalls) = (false, AnnexChannels.SlushFalls);
        slushFalls.Subscribe(isFalling => pours = isFalling);
        OpenWindow();
        Visit.Expect(pours);
        EndStep();
    }

    /// <summary>With the cabinet's key in the right hand or the pocket. The hand has the gear afterwards.</summary>
    internal void OpenCabinet()
    {
        StandOn(Bathroom.Deck.Sink);
        if (DeskPlayer.HeldBy() is null)
            TakeOut("cabinet_key");

        Player.PutOn("cabinet_lock");
        Visit.Until(() => !Visit.Find<ItemAttachPoint>("cabinet_lock").IsActive, seconds: 3, "the cabinet's lock is gone");
        Visit.Wait(1);
        Player.Take("elevator_gear");
        EndStep();
    }

    /// <summary>Once the guard showers. The right hand has the cap afterwards.</summary>
    internal void TakeCap()
    {
        StandOn(Bathroom.Deck.Tub);
        Player.Take("guard_cap");
        Visit.UntilSaid("ShowerGuard_Cap_Line");
        EndStep();
    }

    /// <summary>With a tap running and an empty right hand, which has the creature afterwards.</summary>
    internal void FindDunk()
    {
        StandOn(Bathroom.Deck.Toilet);
        Player.LookAt("Dunk");
        Picture("dunk-hidden");
        Player.Drag("cistern_lid", 0, -300);
        Visit.Wait(0.5f);
        Picture("cistern-filling");
        Player.Drag("toilet_handle", 0, 300);
        Visit.Wait(1.8f);
        Picture("flush");
        Visit.Wait(2);
        Player.Take("Dunk");
        EndStep();
    }

    /// <summary>In overtime.</summary>
    internal void TakeEgg()
    {
        StandOn(Bathroom.Deck.Toilet);
        Player.Take("egg");
        EndStep();
    }

    /// <summary>In overtime, with the nappy pin in the right hand.</summary>
    internal void PrickJacket()
    {
        StandOn(Bathroom.Deck.Tub);
        Player.BringTo("jacket");
        Visit.Wait(1.5f);
        Visit.Expect(Visit.Find<AnchoredLever>("heater_lever").CanBeSelected());
        EndStep();
    }

    /// <summary>
    /// In overtime, once the heater's lever is free: with honey the creature slides out of the shower, and into the right hand.
    /// </summary>
    internal void FindIcky()
    {
        StandOn(Bathroom.Deck.Tub);
        Player.LookAt("Icky");
        Picture("icky-hidden");
        Player.Drag("heater_lever", 0, -300);
        Visit.Wait(3.5f);
        Picture("honey");
        Player.Take("Icky");
        EndStep();
    }

    void StandOn(Bathroom.Deck deck)
    {
        if (Here != $"Bathroom_{deck}")
            VisitDeck(deck);
    }

    /// <summary>Has the thing in the right hand, from the pocket or from where it lies.</summary>
    void TakeOut(string item)
    {
        if (DeskPlayer.HeldBy() == item)
            return;

        if (IsInPack(item))
            Player.TakeFromPocket(item);
        else
            Player.Grab(item);
    }

    void OpenWindow()
    {
        Player.Drag("sash_handle", 600, 0);
        Visit.Wait(0.5f);
        Picture("window-open");
    }
}
