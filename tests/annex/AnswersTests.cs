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
