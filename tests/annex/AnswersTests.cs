public sealed class AnswersTests
{
    [Theory]
    [InlineData("Museum_Lobby", "Guard", "spoon", "Guard_Offered_Line")]
    [InlineData("Museum_Booth", "Clerk", "green_ticket", "Clerk_Ticket_Line")]
    [InlineData("Museum_Booth", "Clerk", "spoon", "Clerk_Other_Line")]
    [InlineData("Museum_Caveman", "Caveman", null, "Caveman_Mine_Line")]
    [InlineData("Museum_Dance", "Mummy", "pink_record", "Mummy_Asleep_Line")]
    [InlineData("DanceClub_Door", "Bouncer", "sunglasses", "Bouncer_InHand_Line")]
    [InlineData("DanceClub_Door", "Bouncer", "cloakroom_stub", "Bouncer_Offered_Line")]
    [InlineData("DanceClub_Deck", "DJ", null, "DJ_Offered_Line")]
    public void Everybody_answers_a_hand_that_is_held_out_to_them(string place, string person, string? item, string answer)
    {
        using var walk = Walkthrough.StartIn<Annex>(place);
        if (item is not null)
            walk.Player.Receive(item);

        walk.Player.BringTo(walk.Visit.Find<CharacterBase>(person).BodyRefs._Head!.Position);
        walk.Visit.UntilSaid(answer);
    }

    [Theory]
    [InlineData("Bathroom_Toilet", "Dunk")]
    [InlineData("Museum_Caveman", "Burble")]
    [InlineData("DanceClub_Deck", "Fader")]
    public void A_creature_in_its_hiding_place_wriggles_when_a_hand_reaches_for_it(string place, string name)
    {
        using var walk = Walkthrough.StartIn<Annex>(place);
        var creature = walk.Visit.Find<ZedAveveBase>(name);
        walk.Player.LookAt(creature._BodyCenter.Position);
        var model = creature._Anim.GetAnimator()!.Transform;
        var rest = model.LocalRotation;
        walk.Player.Click();
        walk.Visit.Until(() => Rotations.Angle(rest, model.LocalRotation) > 8, seconds: 1.5f, $"{name} wriggles");
    }

    [Fact]
    public void The_bouncer_has_an_answer_to_fire_and_thumbs()
    {
        using var walk = Walkthrough.StartIn<Annex>("DanceClub_Door");
        walk.Player.LookAt(walk.Visit.Find<CharacterBase>("Bouncer").BodyRefs._Head!.Position);
        walk.Player.Click(DesktopAction.ThumbsDown);
        walk.Visit.UntilSaid("Bouncer_Thumb_Line");
        Scenes.FindAll<PlayerMouth>()[0].StartRoutine(Scenes.FindAll<PlayerMouth>()[0].FlameRoutine());
        walk.Visit.UntilSaid("Bouncer_Fire_Line");
    }

    /// <summary>A click puts it in, and so does a long press that ends there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_pipe_fits_while_the_other_hand_holds_the_cap_aside(bool isHeldThere)
    {
        using var walk = Walkthrough.StartIn<Annex>("DanceClub_Bar");
        walk.Player.Receive(AnnexItems.Pipe.Name);
        walk.Player.Hold("pipe_cap", DesktopAction.LeftHand);
        walk.Player.MoveMouse(0, -500);
        if (isHeldThere)
            walk.Player.Hold();
        else
            walk.Player.Put();

        walk.Player.Release();
        walk.Visit.Until(() => walk.Visit.Find<ItemAttachPoint>(AnnexItems.PipeBrackets.Name).AttachedItem is not null, seconds: 2, "the pipe is in its brackets");
    }

    [Theory]
    [InlineData("Elevator", "plan_b_lid", "Annex_PlanBShut")]
    [InlineData("Museum_Staff", "staff_door", "Museum_CapWanted")]
    [InlineData("Bathroom_Sink", "teal_pipe", "Desk_OutOfReach")]
    [InlineData("Museum_Dinosaur", "SkeletonLeftLeg", "Attach_Empty")]
    public void What_cannot_be_had_says_why(string place, string thing, string answer)
    {
        using var walk = Walkthrough.StartIn<Annex>(place);
        walk.Player.Click(thing);
        walk.Visit.Wait(0.5f);
        Assert.True(walk.Player.Desk.Hints.Contains(answer));
    }

    [Fact]
    public void A_wrong_key_does_not_fit_the_clerks_cabinet()
    {
        using var walk = Walkthrough.StartIn<Annex>("Bathroom_Sink");
        walk.Player.Receive(AnnexItems.RestroomKey.Name);
        walk.Player.BringTo("cabinet_lock");
        Assert.True(walk.Player.Desk.Hints.Contains("Attach_Misfit"));
    }

    [Fact]
    public void What_would_help_is_told_from_the_third_try_on()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Dinosaur");
        foreach (var answer in (string[])["Dinosaurs_TicketHeld", "Dinosaurs_TicketHeld", "Dinosaurs_TicketHeldUntil", "Dinosaurs_TicketHeldUntil"])
        {
            walk.Player.BringTo("gold_ticket");
            Assert.True(walk.Player.Desk.Hints.Contains(answer));
            walk.Visit.Wait(5);
        }
    }

    [Fact]
    public void A_key_that_is_too_far_from_its_lock_stays_in_the_hand()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        AnnexChannels.OrientationChosen.Invoke((int)Bathroom.Deck.Window);
        walk.Visit.Find<FloorRotator>().Rotate((int)Bathroom.Deck.Window);
        walk.Visit.Wait(1);
        walk.Player.Receive(AnnexItems.RestroomKey.Name);
        walk.Player.PutOn("padlock");
        Assert.True(walk.Player.Desk.Hints.Contains("Desk_TooFarToPut") && !walk.Player.Desk.Hints.Contains("Desk_StepCloser"));
        Assert.Equal(AnnexItems.RestroomKey.Name, DeskPlayer.HeldBy());
    }
}
