/*
 * Plays the office ending as a player would and checks what Tammy says, holds and gives up. Most
 * tests open a walk through StartCleaning, which starts the ending and sits out the briefing
 * through Brief, so that Tammy is already cleaning her table when the test acts. From there a test
 * clicks, throws or carries things, lets game time pass, and waits for a remark by its key. State
 * lives in the running game, so the helpers look the hat, the balloons and Tammy up again instead
 * of keeping them. A walk must be disposed by the test that opened it.
 */
using static CEOOfficeTrainerCharacter;

/// <summary>How the player gets hat and sponge from Tammy, and lunch from the balloon. She also comments on whoever is stuck.</summary>
public sealed class TammyTests
{
    /// <summary>
    /// The hat is tried with an empty hand, with honey and from another place before a stinger
    /// frees it, so each way of asking is refused while the balloons still hold it.
    /// </summary>
    [Fact]
    public void Tammy_keeps_her_hat_until_the_last_balloon_is_popped_and_throws_it_to_the_players_feet()
    {
        using var walk = StartCleaning("Sideboard");
        walk.Picture("cleaning");
        walk.Player.Click(Hat.Transform.Position + new Vector3(0, 0.1f, 0));
        walk.Visit.UntilSaid("Tammy_TryTakeHat_Line");
        walk.Picture("guarding");
        Assert.Null(DeskPlayer.HeldBy());
        // The first refusal was already heard above. The loop expects that same line once more and
        // the advice only on the third try, so the order of the keys matters. The eight seconds
        // before each click keep an old bubble from passing for the new answer.
        foreach (var answer in (string[])["Tammy_TryTakeHat_Line", "Tammy_TryTakeHatAdvice_Line"])
        {
            walk.Visit.Wait(8);
            walk.Player.Click(Hat.Transform.Position + new Vector3(0, 0.1f, 0));
            walk.Visit.UntilSaid(answer);
        }

        // Also to whoever tries it with a thing, or from farther away.
        walk.Visit.Wait(8);
        walk.Player.Receive("honey");
        walk.Player.BringTo("Balloon1", seconds: 1);
        walk.Visit.UntilSaid("Tammy_Balloons_Line");
        walk.Player.Pocket();
        walk.Player.TeleportTo("CEOOffice_Popcorn");
        // The same line is expected twice running. Without this pause the wait below could end on
        // the bubble that the honey brought up.
        walk.Visit.Wait(12);
        walk.Player.Click("Balloon1");
        walk.Visit.UntilSaid("Tammy_Balloons_Line");
        walk.Player.TeleportTo("CEOOffice_Sideboard");

        ReceiveStinger(walk);
        var tammy = walk.Visit.Find<CEOOfficeTrainerCharacter>();
        // The hat is checked before each pop, so the third round proves that two popped balloons
        // aren't enough. Balloon0 to Balloon2 are the ones that hold it; Balloon3 is the high one
        // with the lunch.
        for (var i = 0; i < 3; i++)
        {
            Assert.True(tammy.Head.HasMaxObjectsAttached);
            PopBalloon(walk, i);
        }

        // Three sounds for three balloons: none pops twice, even if the stinger grazed one before
        // its turn came.
        Assert.Equal(3, walk.Visit.PlayedSounds.Count(static sound => sound == "Balloon_Pop"));
        walk.Visit.UntilSaid("Tammy_ThrowHat_Line");
        walk.Picture("throwing");
        UntilThrown(walk);
        walk.Player.Click();
        walk.Player.Take("straw_hat");
        walk.Picture("taken");
        // Once thrown, the hat is the player's, and taking it draws no protest.
        Assert.False(walk.Visit.Find<RemarkSpeaker>("Tammy").IsTalking);
        walk.EndStep();
    }

    /// <summary>
    /// At 180 the hat starts upside down on its crown, at 90 it stands on its rim.
    /// </summary>
    [Theory]
    [InlineData(180)]
    [InlineData(90)]
    public void A_burning_hat_that_lands_on_crown_or_rim_turns_upright(float tilt)
    {
        using var walk = OfficeEndingVisit.StartAt("Carpet");
        var hat = Hat;
        // The hat has to leave its attach point before it is posed, or the attachment could go on
        // deciding where it is.
        hat.AttachableItem.ForceDetach();
        hat.Object.ActiveSelf = true;
        hat.Transform.SetPose(new Vector3(0.3f, 0.6f, 3.2f), Rotations.Euler(tilt, 0, 0));
        hat.Transform.MarkTeleport();
        walk.Visit.Wait(0.1f);
        // The fire is lit before the settling is queued, because settling while alight is the case
        // under test.
        hat._FlamableProp.ToggleFire(true);
        hat._InteractiveObject.QueueSettleRoutine();
        // The Y of the up vector is the cosine of the lean: it starts at -1 for a tilt of 180 and
        // at 0 for 90, and 0.95 allows about 18 degrees.
        walk.Visit.Until(() => hat.Transform.Up.Y > 0.95f, seconds: 6, "the hat stands on its brim");
        walk.Visit.Wait(2);
        walk.Player.LookAt(hat.Transform.Position);
        walk.Picture($"hat{tilt}");
        // Checked again two seconds later, so a hat that only swings through upright fails. The
        // upper bound leaves room for rounding in a vector of length 1.
        Assert.InRange(hat.Transform.Up.Y, 0.95f, 1.001f);
    }

    [Fact]
    public void A_screech_nearby_costs_Tammy_her_sponge_which_turns_into_water_in_Karens_dish()
    {
        using var walk = StartCleaning("Sideboard");
        var tammy = walk.Visit.Find<CEOOfficeTrainerCharacter>();
        walk.Player.Click("sponge");
        walk.Visit.UntilSaid("Tammy_KeepSponge_Line");
        Assert.Null(DeskPlayer.HeldBy());
        // The bubble must still be there after five seconds and gone after eight, which brackets
        // how long it may stay.
        walk.Visit.Wait(5);
        Assert.True(Visit.IsSaid("Tammy_KeepSponge_Line"), "A slow reader is still reading");
        walk.Visit.Wait(3);
        Assert.Empty(Visit.Bubbles);

        // Out of earshot nobody minds.
        walk.Player.TeleportTo("CEOOffice_Ice");
        // This spot is 4.7 m along z from the one used beside Tammy below (6.1 - 1.4). The same
        // scratch is made at both, so only the distance can explain the different outcome.
        PlaceBoard(walk, new Vector3(3.9f, 1.2f, 1.4f));
        ReceiveStinger(walk);
        Scratch(walk);
        Assert.True(tammy.LeftHand.HasMaxObjectsAttached);

        walk.Player.TeleportTo("CEOOffice_Sideboard");
        PlaceBoard(walk, new Vector3(4.1f, 1, 6.1f));
        Scratch(walk);
        walk.Picture("covering");
        Assert.False(tammy.LeftHand.HasMaxObjectsAttached);

        // Each scrape restarts the time until Tammy takes the sponge back.
        walk.Visit.Wait(15);
        // About 31 seconds (15 + 16) then lie between the first scrape and the check, yet only 16
        // since the latest. As Tammy has to recover within the next eight, she takes 16 to 24
        // seconds, and a timer that wasn't restarted would have run out already.
        Scratch(walk);
        walk.Visit.Wait(16);
        Assert.False(tammy.LeftHand.HasMaxObjectsAttached);
        walk.Visit.Until(() => tammy.LeftHand.HasMaxObjectsAttached, seconds: 8);
        walk.Picture("cleaning again");

        // Tammy has the sponge again, so she must be made to let go once more before the player
        // can take it. Losing it for good is what puts her into NoSponge.
        Scratch(walk);
        walk.Player.Click();
        walk.Player.Take("sponge");
        Assert.Equal(State.NoSponge, tammy.CurrentState);

        walk.Player.TeleportTo("CEOOffice_Ice");
        // There is water in the dish because PlaceBoard has melted the ice block. Before that, a
        // sponge held there stays dry.
        walk.Player.BringTo("dish", seconds: 1);
        walk.Picture("wet");
        Assert.Equal(SummoningIngredient.Type.Water, ItemManager.GetComponentOnItem<SummoningIngredient>(OfficeItems.Sponge)!.Tag);
        // The tag must survive saving and loading. The component is looked up anew, as the one
        // from before the load may be gone.
        walk.Visit.Reload("CEOOffice_Ice");
        Assert.Equal(SummoningIngredient.Type.Water, ItemManager.GetComponentOnItem<SummoningIngredient>(OfficeItems.Sponge)!.Tag);
        walk.EndStep();
    }

    [Fact]
    public void A_stinger_thrown_at_the_high_balloon_brings_the_CEOs_lunch_down()
    {
        using var walk = StartCleaning("Carpet");
        // The cheese can't be picked up while the balloon carries it. The same check is turned
        // round after the load at the end.
        Assert.False(ItemManager.GetItem(OfficeItems.Cheese)!.InteractiveObject.CanBeSelected());
        ReceiveStinger(walk);
        walk.Player.BringTo("Balloon3", seconds: 1);
        walk.Picture("aiming");
        // The hint proves that an outstretched hand doesn't get to this balloon, which leaves
        // throwing.
        Assert.True(walk.Player.Desk.Hints.Contains("Desk_OutOfReach"));
        walk.Player.Click(DesktopAction.Throw);
        walk.Visit.Wait(2);
        walk.Picture("popped");
        Assert.True(walk.Visit.Find<Balloon>("Balloon3").IsPopped);
        walk.Visit.Wait(2);
        // The lunch fell out of reach, and was brought back.
        Assert.Single(walk.Visit.PlayedSounds, "Office_Lunch_Fall");
        // The pattern also passes when no such object is found, so the loop may be either missing
        // or switched off.
        Assert.False(Scenes.FindObject("cheese_loop") is { ActiveInHierarchy: true });
        walk.Player.TeleportTo("CEOOffice_Desk");
        walk.Player.Take("cheese");
        walk.Visit.Reload("CEOOffice_Desk");
        Assert.True(ItemManager.GetItem(OfficeItems.Cheese)!.InteractiveObject.CanBeSelected());
        // The popped balloon stays hidden after the load. Its renderer sits on an inactive object,
        // so the search has to include those.
        Assert.False(Visit.FindObject("Balloon3").GetInChildren<MeshRenderer>(includeInactive: true)!.Object.ActiveInHierarchy);
        walk.EndStep();
    }

    /// <summary>
    /// The error pushes the aim to the right, by a different amount for each place, so that the
    /// stinger misses. The balloon is checked at the end, since a hit would make the remark
    /// meaningless.
    /// </summary>
    [Theory]
    [InlineData("Carpet", 12)]
    [InlineData("Popcorn", 7)]
    public void Bud_encourages_whoever_throws_a_stinger_past_the_high_balloon(string place, float error)
    {
        using var walk = OfficeEndingVisit.StartAt(place);
        walk.BeginStorm();
        ReceiveStinger(walk);
        walk.Player.AimError = new(error, 0);
        walk.Player.ThrowAt("Balloon3");
        walk.Visit.UntilSaid("Bud_DartsAdvice_Line", seconds: 8);
        walk.Picture("missed");
        Assert.False(walk.Visit.Find<Balloon>("Balloon3").IsPopped);
        walk.EndStep();
    }

    [Fact]
    public void What_bounces_off_a_balloon_is_remarked_on()
    {
        // The first visit, before the ending, where the CEO answers for his lunch himself. In the
        // second walk Tammy answers for the same balloon. Each block disposes its walk before the
        // next one starts.
        using (var walk = Walkthrough.StartIn<Office>("CEOOffice_Carpet"))
        {
            ThrowHoney(walk, "Balloon3", "OfficeCEO_Lunch_Line");
        }

        using (var walk = StartCleaning("Carpet"))
        {
            ThrowHoney(walk, "Balloon3", "Tammy_Lunch_Line");
            walk.Player.TeleportTo("CEOOffice_Popcorn");
            ThrowHoney(walk, "Balloon1", "Tammy_Balloons_Line");
        }

        // Honey bounces off where a stinger would pop, so the balloon must be whole after the
        // remark.
        static void ThrowHoney(Walkthrough walk, string balloon, string answer)
        {
            walk.Player.Receive("honey");
            walk.Player.ThrowAt(balloon);
            walk.Visit.UntilSaid(answer, seconds: 8);
            walk.Picture(answer);
            Assert.False(walk.Visit.Find<Balloon>(balloon).IsPopped);
            walk.EndStep();
        }
    }

    [Fact]
    public void Whoever_lays_something_down_beside_Tammys_sponge_isnt_after_it()
    {
        using var walk = StartCleaning("Sideboard");
        walk.Player.Receive("honey");
        walk.Player.PutOn(new Vector3(3.98f, 0.85f, 6.6f));
        walk.Visit.Wait(2);
        walk.Picture("laid down");
        Assert.Null(DeskPlayer.HeldBy());
        Assert.Empty(Visit.Bubbles);
        // Asking her afterwards shows that she was able to speak, so the silence before it was her
        // choice and not a walk in which nobody talks.
        walk.Player.Click(walk.Visit.Find<CEOOfficeTrainerCharacter>().BodyRefs._Head!.Position);
        walk.Visit.UntilSaid("Tammy_Asked1_Line");
        walk.Picture("asked");
    }

    [Fact]
    public void Tammy_minds_the_burning_hat_on_her_table()
    {
        using var walk = StartCleaning("Sideboard");
        // Popping the balloons by state spares the walk the stinger. Tammy still throws the hat by
        // herself, which UntilThrown waits for.
        foreach (var balloon in Hat._Balloons)
            balloon.LoadIntoState((int)Balloon.State.Popped);

        UntilThrown(walk);
        // Lit while still in the hand, so the hat is already burning when it touches the table.
        walk.Player.Receive("straw_hat").Object.Get<FlamableProperty>()!.ToggleFire(true);
        walk.Player.PutOn(new Vector3(3.98f, 0.85f, 6.5f));
        walk.Visit.UntilSaid("Tammy_HatBurns_Line");
        walk.Picture("laid down");
        // Long enough for the first remark to vanish, since the answer to the click has the same
        // key.
        walk.Visit.Wait(12);
        walk.Player.Click(walk.Visit.Find<CEOOfficeTrainerCharacter>().BodyRefs._Head!.Position);
        walk.Visit.UntilSaid("Tammy_HatBurns_Line");
        walk.Picture("asked");
    }

    [Fact]
    public void Whoever_quits_during_the_briefing_hears_it_at_the_desk()
    {
        using var walk = OfficeEndingVisit.StartAt("Desk");
        walk.Visit.Find<CEOCharacter>().SetState((int)CEOCharacter.State.Giant);
        CEOCharacter.OnEndingScenarioStart.Run();
        walk.Visit.Wait(1);
        walk.Visit.Reload("Elevator");
        walk.ListenUntil("Office_EndingIntro_Volunteers");
        walk.Player.Continue();
        walk.Visit.Wait(2);
        walk.Picture("cabin");
        walk.Player.TeleportTo("CEOOffice_Carpet");
        walk.Visit.UntilSaid("Tammy_Briefing_Growth");
        // The player asked for the carpet but is found at the desk: the unfinished briefing takes
        // him back there.
        Assert.Equal("CEOOffice_Desk", Walkthrough.Here);
        Brief(walk);
        Assert.True(walk.Visit.Find<CEOOfficeTrainerCharacter>().Head.HasMaxObjectsAttached);
        walk.EndStep();
    }

    [Fact]
    public void A_game_that_was_saved_between_the_last_pop_and_the_throw_goes_on_with_the_throw()
    {
        using var walk = StartCleaning("Sideboard");
        ReceiveStinger(walk);
        PopBalloon(walk, 0);
        walk.Visit.UntilSaid("Tammy_Balloons_Line");
        walk.Picture("popped");
        // The stinger may pop another balloon on its way.
        bool[] popped = [.. Hat._Balloons.Select(static balloon => balloon.IsPopped)];
        // At least one balloon must be left, or the throw would be due already and the load would
        // have no half-popped hat to restore.
        Assert.Contains(false, popped);
        walk.Visit.Reload("CEOOffice_Sideboard");
        Assert.Equal(popped, Hat._Balloons.Select(static balloon => balloon.IsPopped));
        Assert.True(walk.Visit.Find<CEOOfficeTrainerCharacter>().Head.HasMaxObjectsAttached);

        // The reload follows with no game time in between, so what is saved is three popped
        // balloons and a hat that Tammy hasn't thrown yet.
        foreach (var balloon in Hat._Balloons)
            balloon.CurrentStateIndex = (int)Balloon.State.Popped;

        walk.Visit.Reload("CEOOffice_Sideboard", seconds: 1);
        UntilThrown(walk);
        walk.EndStep();
    }

    [Fact]
    public void Tammy_has_a_word_for_whoever_is_stuck()
    {
        using var walk = StartCleaning("Desk");
        walk.Player.Click(new Vector3(0, 2.8f, 10.3f));
        Hear("Giant");
        // Each place has its own hint, and at the table it is about the scroll. The bubbles must
        // be empty first, so that Hear waits for a hint that comes by itself while the player does
        // nothing.
        foreach (var (point, word) in ((string, string)[])[("Ice", "Ice"), ("Console", "Console"), ("Table", "Scroll")])
        {
            walk.Player.TeleportTo($"CEOOffice_{point}");
            walk.Visit.Wait(12);
            Assert.Empty(Visit.Bubbles);
            Hear(word);
        }

        Place("sponge", "SummoningIngredient_1");
        Place("butter", "SummoningIngredient_2");
        Hear("WrongIngredients");
        // The sponge has to leave its socket, and the neighbourhood, before honey can take its
        // place. Butter stays in the second socket, so one exchange turns the wrong pair into the
        // right one.
        walk.Player.Take("sponge");
        walk.Player.ThrowAt(new Vector3(0, 1, 5));
        Place("honey", "SummoningIngredient_1");
        Hear("CorrectIngredients");
        walk.Player.Click("ball");
        Hear("CorrectIngredientsAdvice");

        walk.Player.TeleportTo("CEOOffice_Popcorn");
        PushButton("popcorn_button", "NoCorn");

        walk.Player.TeleportTo("CEOOffice_Desk");
        OfficeChannels.EnableProjectorButton.Invoke();
        walk.Visit.Wait(0.5f);
        PushButton("projector_button_cap", "NoBatteries");
        walk.Player.Receive("Office_FirstBattery");
        walk.Player.PutOn("ProjectorBattery_1");
        Hear("OneBattery");
        // Without the drum, the screen shows no figures.
        walk.Player.Take("drum");
        // The first battery is attached by now, so the one that isn't is the second. It is
        // inactive at this point and must be switched on before it is attached.
        var second = ItemManager.GetAllItemsOfType(OfficeItems.Battery)!.First(static battery => !battery.AttachableItem!.IsAttached);
        second.Object.ActiveSelf = true;
        second.AttachableItem!.ForceAttach(walk.Visit.Find<ItemAttachPoint>("ProjectorBattery_2"));
        walk.Visit.Wait(3);
        // Both batteries are in but the drum is out, and the hint about popcorn must wait until
        // the drum is back.
        Assert.False(Visit.IsSaid("Tammy_NoPopcorn_Line"));
        walk.Player.PutOn("ProjectorDrum");
        Hear("NoPopcorn");
        walk.Visit.Wait(4);
        ItemManager.GetComponentOnItem<FillableProperty>(OfficeItems.Drum)!.SetCurrentFillAmount(8);
        // The first push has no remark to wait for. Only the second, with the drum filled, brings
        // the hint about the screen.
        PushButton("projector_button_cap");
        PushButton("projector_button_cap", "Screen");

        // Sets the butter as used, which skips the summoning and moves the story on to the bees.
        ItemManager.GetComponentOnItem<CEOOfficeButter>(OfficeItems.Butter)!.SetState((int)CEOOfficeButter.State.UsedForSummoning);
        // Bud brings the stingers along.
        OfficeChannels.GameWon.Invoke();
        walk.Visit.Wait(8);
        walk.Visit.Find<Balloon>("Balloon3").SetState((int)Balloon.State.Popped);
        walk.Player.TeleportTo("CEOOffice_Table");
        walk.Visit.Wait(12);
        Hear("Bees");
        walk.EndStep();

        void PushButton(string button, string? word = null)
        {
            walk.Player.Click(button);
            walk.Visit.Wait(3);
            if (word is not null)
                Hear(word);
        }

        void Place(string thing, string socket)
        {
            walk.Player.Receive(thing);
            walk.Player.PutOn(socket);
        }

        void Hear(string word)
        {
            walk.Visit.UntilSaid($"Tammy_{word}_Line");
            walk.Picture(word);
        }
    }

    /// <summary>
    /// Looked up on every use, so it also finds the hat after a reload.
    /// </summary>
    static StrawHat Hat => ItemManager.GetComponentOnItem<StrawHat>(OfficeItems.StrawHat)!;

    /// <summary>Begins after the whiteout and the briefing.</summary>
    static Walkthrough StartCleaning(string point)
    {
        var walk = OfficeEndingVisit.StartAt("Desk");
        CEOCharacter.OnEndingScenarioStart.Run();
        walk.Visit.Wait(1);
        var tammy = walk.Visit.Find<CEOOfficeTrainerCharacter>();
        // Starts the briefing directly from its text tree. Brief then hears it out, and the
        // teleport comes last because an unfinished briefing keeps the player at the desk.
        tammy.PlayTextTree(tammy._GameplayIntroController.TextTree);
        Brief(walk);
        walk.Player.TeleportTo($"CEOOffice_{point}");
        return walk;
    }

    /// <summary>
    /// Expects a briefing that is already running. Continue closes its last line, and only then
    /// does Tammy go over to cleaning.
    /// </summary>
    static void Brief(Walkthrough walk)
    {
        walk.ListenUntil("Tammy_Briefing_Raise");
        walk.Player.Continue();
        walk.Visit.Until(() => walk.Visit.Find<CEOOfficeTrainerCharacter>().CurrentState == State.CleaningTable, seconds: 2);
        walk.Visit.Wait(1);
    }

    static void ReceiveStinger(Walkthrough walk) => walk.Player.Receive("Office_Stinger1");

    /// <summary>
    /// Needs a stinger in the player's hand. It also passes if that balloon was popped on the way
    /// to an earlier one.
    /// </summary>
    static void PopBalloon(Walkthrough walk, int index)
    {
        walk.Player.BringTo($"Balloon{index}");
        Assert.True(walk.Visit.Find<Balloon>($"Balloon{index}").IsPopped);
    }

    static void UntilThrown(Walkthrough walk)
    {
        // Being selectable is the sign that the hat has left Tammy. The distance is checked after
        // it has settled, with 0.6 m allowed for a hop or a roll.
        walk.Visit.Until(static () => Hat.AttachableItem.InteractiveObject.CanBeSelected(), seconds: 8, "the hat has been thrown");
        // It may hop onto its brim.
        walk.Visit.Wait(2);
        Assert.Near(VXInstanceIDManager.GetObject(OfficeIds.HatThrowDestination)!.Transform.Position, Hat.Transform.Position, 0.6f);
    }

    /// <summary>Puts Karen's board before the player, upright.</summary>
    static void PlaceBoard(Walkthrough walk, Vector3 position)
    {
        // The board is stuck until the ice has melted. It is then made kinematic, or it would fall
        // from the height where it is placed.
        walk.Visit.Find<IceBlock>().MeltCompletely();
        walk.Visit.Wait(0.3f);
        var board = ItemManager.GetItem(OfficeItems.Chalkboard)!;
        board.ToggleKinematic(true);
        board.Transform.SetPose(position, Rotations.Euler(0, -90, 0));
        board.Transform.MarkTeleport();
        walk.Visit.Wait(0.3f);
    }

    /// <summary>
    /// Needs a stinger in the hand and the board within reach, as the drag pulls the one across the
    /// other.
    /// </summary>
    static void Scratch(Walkthrough walk)
    {
        walk.Player.Drag("chalkboard", 40, 0);
    }
}
