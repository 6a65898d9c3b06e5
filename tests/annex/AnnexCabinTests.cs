/// <summary>The Annex's cabin by itself: crank, gear, and the model that the bathroom obeys.</summary>
public sealed class AnnexCabinTests
{
    [Fact]
    public void The_crank_turns_the_model_and_a_ride_turns_the_bathroom()
    {
        using var walk = Walkthrough.StartIn<Annex>("Elevator");
        walk.ArriveInAnnex();
        walk.EnterCabin();
        walk.Player.Receive(AnnexItems.Crank.Name);
        walk.FitCrank();
        walk.ChooseDeck(Bathroom.Deck.Tub);
        walk.Picture("tub");
        walk.ChooseDeck(Bathroom.Deck.Toilet);
        walk.ChooseDeck(Bathroom.Deck.Window);
        walk.Picture("window");
        walk.ChooseDeck(Bathroom.Deck.Sink);
        walk.Player.Click("crank_handle");
        walk.Visit.Wait(0.3f);
        // The slot holds the crank by now and must not ask for one any more.
        Assert.False(walk.Player.Desk.Hints.Contains("Attach_Empty"));

        // The wheel alone does it, too.
        walk.Player.LookAtKnob(Visit.FindObject("crank_handle"));
        Assert.Contains("Desk_MoveFinely", WheelHints(walk));
        walk.Player.Scroll(12);
        // Starts from Sink, where the last choice left the model, so that reaching Tub is the work
        // of the wheel.
        walk.Visit.Until(() => Walkthrough.ShownDeck == (int)Bathroom.Deck.Tub, seconds: 3);
        // The model must still be in view, within 35 degrees of where the eyes point, while the
        // hand works the crank.
        Assert.InRange(DegreesToModel(), 0, 35);
    }

    [Fact]
    public void The_operator_tells_what_the_model_does_while_the_hand_is_still_at_the_crank()
    {
        using var walk = Walkthrough.StartIn<Annex>("Elevator");
        walk.ArriveInAnnex();
        walk.EnterCabin();
        walk.Player.Receive(AnnexItems.Crank.Name);
        walk.FitCrank();
        walk.Player.LookAtKnob(Visit.FindObject("crank_handle"));
        walk.Player.Scroll(12);
        walk.Visit.UntilSaid("Annex_RideToTurn_Line");
        // Checked the moment the line is said: the operator must not wait until the crank is let
        // go.
        Assert.True(walk.Visit.Find<AnchoredLever>("crank_handle").HasInteractor());
    }

    [Fact]
    public void A_quick_turn_takes_a_long_pipe_past_the_open_hatch()
    {
        using var walk = Walkthrough.StartIn<Annex>("Elevator");
        walk.ArriveInAnnex();
        walk.EnterCabin();
        walk.Player.Receive(AnnexItems.Crank.Name);
        walk.FitCrank();
        // Comes after the crank is fitted, because the crank has to be out of the hand first.
        walk.Player.Receive("teal_pipe");
        walk.Player.LookAtKnob(Visit.FindObject("crank_handle"));
        // Full sweeps to one side, back and over again. The pipe is checked after each, so that a
        // failure shows which sweep knocked it out of the hand.
        foreach (var way in (float[])[-960, 960, -960])
        {
            walk.Player.MoveMouse(way, 0);
            walk.Visit.Wait(1);
            Assert.Equal("teal_pipe", DeskPlayer.HeldBy());
        }
    }

    /// <summary>A short pull, too, opens the hatch a little, and a click all the way.</summary>
    [Fact]
    public void The_hatch_goes_where_the_hand_moves_it()
    {
        using var walk = Walkthrough.StartIn<Annex>("Elevator");
        var hatch = walk.Visit.Find<AnchoredInteractiveObject>("hatch_door");
        walk.Player.Drag("hatch_door", 80, 0);
        walk.Visit.Wait(1);
        // Opening counts downwards from 0, when shut, to -150, when wide open. The short pull has
        // to end somewhere between, neither shut nor all the way.
        Assert.InRange(hatch.CurrentMovementAmount, -90, -20);
        walk.Player.Drag("hatch_door", -200, 0);
        walk.Visit.Wait(1);
        // The pull back is longer than the one that opened it, so the hatch must stop at 0 and not
        // swing through.
        Assert.Equal(0, hatch.CurrentMovementAmount, tolerance: 1);
        walk.Player.Click("hatch_door");
        walk.Visit.Wait(1);
        Assert.Equal(-150, hatch.CurrentMovementAmount, tolerance: 1);
    }

    [Fact]
    public void The_gear_takes_over_once_the_guard_has_broken_the_crank()
    {
        using var walk = Walkthrough.StartIn<Annex>("Elevator");
        // Raises the event directly instead of playing the story up to it. The player never had
        // the crank in this visit.
        AnnexChannels.ElevatorStolen.Invoke();
        walk.Visit.Wait(1.5f);
        walk.Picture("plan-b");
        walk.Player.Receive(AnnexItems.Gear.Name);
        walk.FitGear();
        walk.ChooseDeck(Bathroom.Deck.Window);
        walk.Picture("window");
        walk.ChooseDeck(Bathroom.Deck.Toilet);
        walk.ChooseDeck(Bathroom.Deck.Sink);

        // It has no stop either way, and its slot doesn't ask for another gear.
        var chosen = -1;
        // Subscribed only after the choices above, with chosen at -1, so the first comparison
        // can't pass unless the gear itself reports a deck.
        AnnexChannels.OrientationChosen.Subscribe(index => chosen = index);
        // The decks lie a quarter apart, with Toilet just before Sink and Tub just after it. From
        // Sink, -1 gives Toilet, and each 2 then goes half way round, from Toilet to Tub and back.
        // The three half turns go the same way, past a full circle, which a stop would prevent.
        ReadOnlySpan<(int, Bathroom.Deck)> turns =
        [
            (-1, Bathroom.Deck.Toilet),
            (2, Bathroom.Deck.Tub),
            (2, Bathroom.Deck.Toilet),
            (2, Bathroom.Deck.Tub),
        ];
        foreach (var (quarters, deck) in turns)
        {
            walk.TurnGear(quarters);
            // Both the reported deck and the one that the model shows must be right, since one
            // could change without the other.
            Assert.Equal(((int)deck, (int)deck), (chosen, Walkthrough.ShownDeck));
        }

        Assert.False(walk.Player.Desk.Hints.Contains("Attach_Empty"));
        walk.Visit.Reload("Elevator");
        // One quarter back leads to Toilet only from Sink, so after the load the model stands at
        // Sink again, although it was left at Tub. The gear itself is still fitted.
        walk.TurnGear(-1);
        Assert.Equal((int)Bathroom.Deck.Toilet, Walkthrough.ShownDeck);
        Assert.False(walk.Player.Desk.Hints.Contains("Attach_Empty"));

        // Notch by notch, with the eyes on the model.
        walk.Player.LookAt("fitted_gear");
        Assert.Contains("Desk_Move", WheelHints(walk));
        // One notch of the wheel is one quarter: from Toilet to Sink, and from there to Tub.
        foreach (var deck in (Bathroom.Deck[])[Bathroom.Deck.Sink, Bathroom.Deck.Tub])
        {
            walk.Player.Scroll(1);
            walk.Visit.Wait(1.5f);
            Assert.Equal(((int)deck, (int)deck), (chosen, Walkthrough.ShownDeck));
            Assert.InRange(DegreesToModel(), 0, 35);
        }
    }

    static IEnumerable<string> WheelHints(Walkthrough walk) =>
        walk.Player.Desk.Hints.All.ToArray().Where(static hint => hint.Icon == HintIcon.Wheel).Select(static hint => hint.Term);

    /// <summary>
    /// The angle between the line of sight and the line from the eyes to the model: 0 when looking
    /// straight at it, 180 when it is behind.
    /// </summary>
    static float DegreesToModel()
    {
        var eyes = Headset.HeadCamera!.Transform;
        return Vectors.Angle(eyes.Forward, Visit.FindObject("bathroom_model").Transform.Position - eyes.Position);
    }

    /// <summary>It would hide the counter of the creatures, and the lid would open through it.</summary>
    [Fact]
    public void Nothing_comes_to_rest_between_the_chutes_lid_and_the_wall()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Caveman", level: static () => Levels.AnnexOvertime);
        walk.EnterCabin();
        walk.Player.Receive("capsule");
        walk.Player.Click("chute_door");
        walk.Visit.Wait(2);
        var capsule = Visit.FindObject("capsule").Transform.Position;
        // Half a metre below the lid the capsule has gone down the chute and isn't caught behind
        // the lid.
        Assert.True(capsule.Y < Visit.FindObject("chute_door").Transform.Position.Y - 0.5f);

        // A second thing after the first shows that the way is still free: the Kite only counts as
        // collected once it has gone through.
        walk.Player.Receive("Kite");
        walk.Player.Post();
        Assert.True(Creatures.Kite.IsCollected);
    }
}
