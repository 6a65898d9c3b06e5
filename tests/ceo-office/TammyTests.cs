using Vorlix;
using static CEOOfficeTrainerCharacter;

/// <summary>Tammy, who loses first her raise, then her hat and her sponge.</summary>
public sealed class TammyTests
{
    [Fact]
    public void Tammy_keeps_her_hat_until_the_last_balloon_is_popped_and_throws_it_to_the_players_feet()
    {
        using var game = StartCleaning("Sideboard");
        game.Picture("cleaning");
        game.Player.LookAt(Hat.Transform.Position + new Vector3(0, 0.1f, 0));
        game.Player.Click();
        game.Visit.UntilSaid("Tammy_TryTakeHat_Line");
        game.Picture("guarding");
        Assert.Null(DeskPlayer.HeldBy());

        ReceiveStinger(game);
        var tammy = game.Visit.Find<CEOOfficeTrainerCharacter>();
        for (var i = 0; i < 3; i++)
        {
            Assert.True(tammy.Head.HasMaxObjectsAttached);
            PopBalloon(game, i);
        }

        Assert.Equal(3, game.Visit.PlayedSounds.Count(static sound => sound == "Balloon_Pop"));
        game.Visit.UntilSaid("Tammy_ThrowHat_Line");
        game.Picture("throwing");
        UntilThrown(game);
        game.Player.Click();
        game.Player.Take("straw_hat");
        game.Picture("taken");
        Assert.False(game.Visit.Find<RemarkSpeaker>("Tammy").IsTalking);
        game.EndStep();
    }

    [Theory]
    [InlineData(180)]
    [InlineData(90)]
    public void A_burning_hat_that_lands_on_crown_or_rim_turns_upright(float tilt)
    {
        using var game = Start("Carpet");
        var hat = Hat;
        hat.AttachableItem.ForceDetach();
        hat.Object.ActiveSelf = true;
        hat.Transform.SetPose(new Vector3(0.3f, 0.6f, 3.2f), Rotations.Euler(tilt, 0, 0));
        hat.Transform.MarkTeleport();
        game.Visit.Wait(0.1f);
        hat._FlamableProp.ToggleFire(true);
        hat._InteractiveObject.QueueSettleRoutine();
        game.Visit.Until(() => hat.Transform.Up.Y > 0.95f, seconds: 6, "the hat stands on its brim");
        game.Visit.Wait(2);
        game.Player.LookAt(hat.Transform.Position);
        game.Picture($"hat{tilt}");
        Assert.InRange(hat.Transform.Up.Y, 0.95f, 1);
    }

    [Fact]
    public void A_screech_nearby_costs_Tammy_her_sponge_which_turns_into_water_in_Karens_dish()
    {
        using var game = StartCleaning("Sideboard");
        var tammy = game.Visit.Find<CEOOfficeTrainerCharacter>();
        game.Player.LookAt("sponge");
        game.Player.Click();
        game.Visit.UntilSaid("Tammy_KeepSponge_Line");
        Assert.Null(DeskPlayer.HeldBy());
        game.Visit.Wait(5);
        Assert.True(Visit.IsSaid("Tammy_KeepSponge_Line"), "A slow reader is still reading");
        game.Visit.Wait(3);
        Assert.Empty(Visit.Bubbles);

        // Out of earshot nobody minds.
        game.Player.TeleportTo("CEOOffice_Ice");
        PlaceBoard(game, new Vector3(3.9f, 1.2f, 1.4f));
        ReceiveStinger(game);
        Scratch(game);
        Assert.True(tammy.LeftHand.HasMaxObjectsAttached);

        game.Player.TeleportTo("CEOOffice_Sideboard");
        PlaceBoard(game, new Vector3(4.1f, 1, 6.1f));
        Scratch(game);
        game.Picture("covering");
        Assert.False(tammy.LeftHand.HasMaxObjectsAttached);

        // Each scrape has her wait anew. Then she takes the sponge back.
        game.Visit.Wait(6);
        Scratch(game);
        game.Visit.Wait(5);
        Assert.False(tammy.LeftHand.HasMaxObjectsAttached);
        game.Visit.Until(() => tammy.LeftHand.HasMaxObjectsAttached, seconds: 6);
        game.Picture("cleaning again");

        Scratch(game);
        game.Player.Click();
        game.Player.Take("sponge");
        Assert.Equal(State.NoSponge, tammy.CurrentState);

        game.Player.TeleportTo("CEOOffice_Ice");
        game.Player.BringTo("dish", seconds: 1);
        game.Picture("wet");
        Assert.Equal(SummoningIngredient.Type.Water, ItemManager.GetComponentOnItem<SummoningIngredient>(OfficeItems.Sponge)!.Tag);
        game.Visit.Reload("CEOOffice_Ice");
        Assert.Equal(SummoningIngredient.Type.Water, ItemManager.GetComponentOnItem<SummoningIngredient>(OfficeItems.Sponge)!.Tag);
        game.EndStep();
    }

    [Fact]
    public void A_stinger_thrown_at_the_high_balloon_brings_the_CEOs_lunch_down()
    {
        using var game = StartCleaning("Carpet");
        Assert.False(ItemManager.GetItem(OfficeItems.Cheese)!.InteractiveObject.CanBeSelected());
        ReceiveStinger(game);
        game.Player.LookAt("Balloon3");
        game.Picture("aiming");
        game.Player.Click(DesktopAction.Throw);
        game.Visit.Wait(2);
        game.Picture("popped");
        Assert.True(game.Visit.Find<Balloon>("Balloon3").IsPopped);
        game.Visit.Wait(2);
        // It fell out of reach, and was recalled.
        Assert.Single(game.Visit.PlayedSounds, "Office_Lunch_Fall");
        Assert.False(Scenes.FindObject("cheese_loop") is { ActiveInHierarchy: true });
        game.Player.TeleportTo("CEOOffice_Desk");
        game.Player.Take("cheese");
        game.Visit.Reload("CEOOffice_Desk");
        Assert.True(ItemManager.GetItem(OfficeItems.Cheese)!.InteractiveObject.CanBeSelected());
        Assert.False(Visit.FindObject("Balloon3").GetInChildren<MeshRenderer>(includeInactive: true)!.Object.ActiveInHierarchy);
        game.EndStep();
    }

    [Fact]
    public void Whoever_quits_during_the_briefing_hears_it_at_the_desk()
    {
        using var game = Start("Desk");
        game.Visit.Find<CEOCharacter>().SetState((int)CEOCharacter.State.Giant);
        CEOCharacter.OnEndingScenarioStart.Run();
        game.Visit.Wait(1);
        game.Visit.Reload("Elevator");
        game.ListenUntil("Office_EndingIntro_Volunteers");
        game.Player.Continue();
        game.Visit.Wait(2);
        game.Picture("cabin");
        game.Player.TeleportTo("CEOOffice_Carpet");
        game.Visit.UntilSaid("Tammy_Briefing_Growth");
        Assert.Equal("CEOOffice_Desk", Walkthrough.Here);
        Brief(game);
        Assert.True(game.Visit.Find<CEOOfficeTrainerCharacter>().Head.HasMaxObjectsAttached);
        game.EndStep();
    }

    [Fact]
    public void A_game_that_was_saved_between_the_last_pop_and_the_throw_goes_on_with_the_throw()
    {
        using var game = StartCleaning("Sideboard");
        ReceiveStinger(game);
        PopBalloon(game, 0);
        // A stinger may catch another one on its way.
        bool[] popped = [.. Hat._Balloons.Select(static balloon => balloon.IsPopped)];
        Assert.Contains(false, popped);
        game.Visit.Reload("CEOOffice_Sideboard");
        Assert.Equal(popped, Hat._Balloons.Select(static balloon => balloon.IsPopped));
        Assert.True(game.Visit.Find<CEOOfficeTrainerCharacter>().Head.HasMaxObjectsAttached);

        foreach (var balloon in Hat._Balloons)
            balloon.CurrentStateIndex = (int)Balloon.State.Popped;

        game.Visit.Reload("CEOOffice_Sideboard", seconds: 1);
        UntilThrown(game);
        game.EndStep();
    }

    [Fact]
    public void Tammy_has_a_word_for_whoever_is_stuck()
    {
        using var game = StartCleaning("Desk");
        foreach (var (point, word) in ((string, string)[])[("Ice", "Ice"), ("Console", "Console"), ("Table", "Scroll")])
        {
            game.Player.TeleportTo($"CEOOffice_{point}");
            game.Visit.Wait(12);
            Assert.Empty(Visit.Bubbles);
            Hear(word);
        }

        Place("sponge", "SummoningIngredient_1");
        Place("butter", "SummoningIngredient_2");
        Hear("WrongIngredients");
        game.Player.Take("sponge");
        game.Player.LookAt(new Vector3(0, 1, 5));
        game.Player.Click(DesktopAction.Throw);
        Place("honey", "SummoningIngredient_1");
        Hear("CorrectIngredients");

        game.Player.TeleportTo("CEOOffice_Popcorn");
        PushButton("popcorn_button", "NoCorn");

        game.Player.TeleportTo("CEOOffice_Desk");
        OfficeChannels.EnableProjectorButton.Invoke();
        game.Visit.Wait(0.5f);
        PushButton("projector_button_cap", "NoBatteries");
        game.Player.Receive("Office_FirstBattery");
        game.Player.PutOn("ProjectorBattery_1");
        Hear("OneBattery");
        var second = ItemManager.GetAllItemsOfType(OfficeItems.Battery)!.First(static battery => !battery.AttachableItem!.IsAttached);
        second.Object.ActiveSelf = true;
        second.AttachableItem!.ForceAttach(game.Visit.Find<ItemAttachPoint>("ProjectorBattery_2"));
        Hear("NoPopcorn");
        game.Visit.Wait(4);
        ItemManager.GetComponentOnItem<FillableProperty>(OfficeItems.Drum)!.SetCurrentFillAmount(8);
        PushButton("projector_button_cap");
        PushButton("projector_button_cap", "Screen");

        ItemManager.GetComponentOnItem<CEOOfficeButter>(OfficeItems.Butter)!.SetState((int)CEOOfficeButter.State.UsedForSummoning);
        // Bud brings the stingers along.
        OfficeChannels.GameWon.Invoke();
        game.Visit.Wait(8);
        game.Visit.Find<Balloon>("Balloon3").SetState((int)Balloon.State.Popped);
        game.Player.TeleportTo("CEOOffice_Table");
        game.Visit.Wait(12);
        Hear("Bees");
        game.EndStep();

        void PushButton(string button, string? word = null)
        {
            game.Player.LookAt(button);
            game.Player.Click();
            game.Visit.Wait(3);
            if (word is not null)
                Hear(word);
        }

        void Place(string thing, string socket)
        {
            game.Player.Receive(thing);
            game.Player.PutOn(socket);
        }

        void Hear(string word)
        {
            game.Visit.UntilSaid($"Tammy_{word}_Line");
            game.Picture(word);
        }
    }

    static StrawHat Hat => ItemManager.GetComponentOnItem<StrawHat>(OfficeItems.StrawHat)!;

    static Walkthrough Start(string point) => Walkthrough.StartIn<Office>($"CEOOffice_{point}", level: static () => Levels.OfficeEnding);

    /// <summary>Begins after the whiteout and the briefing.</summary>
    static Walkthrough StartCleaning(string point)
    {
        var game = Start("Desk");
        CEOCharacter.OnEndingScenarioStart.Run();
        game.Visit.Wait(1);
        var tammy = game.Visit.Find<CEOOfficeTrainerCharacter>();
        tammy.PlayTextTree(tammy._GameplayIntroController.TextTree);
        Brief(game);
        game.Player.TeleportTo($"CEOOffice_{point}");
        return game;
    }

    static void Brief(Walkthrough game)
    {
        game.ListenUntil("Tammy_Briefing_Raise");
        game.Player.Continue();
        game.Visit.Until(() => game.Visit.Find<CEOOfficeTrainerCharacter>().CurrentState == State.CleaningTable, seconds: 2);
        game.Visit.Wait(1);
    }

    static void ReceiveStinger(Walkthrough game) => game.Player.Receive("Office_Stinger1");

    static void PopBalloon(Walkthrough game, int index)
    {
        game.Player.BringTo($"Balloon{index}");
        Assert.True(game.Visit.Find<Balloon>($"Balloon{index}").IsPopped);
    }

    static void UntilThrown(Walkthrough game)
    {
        game.Visit.Until(static () => Hat.AttachableItem.InteractiveObject.CanBeSelected(), seconds: 8, "the hat has been thrown");
        game.Visit.Wait(1);
        Assert.True(Vector3.Distance(Hat.Transform.Position, VXInstanceIDManager.GetObject(OfficeIds.HatThrowDestination)!.Transform.Position) < 0.6f);
    }

    /// <summary>Puts Karen's board before the player, upright.</summary>
    static void PlaceBoard(Walkthrough game, Vector3 position)
    {
        game.Visit.Find<IceBlock>().MeltCompletely();
        game.Visit.Wait(0.3f);
        var board = ItemManager.GetItem(OfficeItems.Chalkboard)!;
        board.ToggleKinematic(true);
        board.Transform.SetPose(position, Rotations.Euler(0, -90, 0));
        board.Transform.MarkTeleport();
        game.Visit.Wait(0.3f);
    }

    static void Scratch(Walkthrough game)
    {
        game.Player.LookAt("chalkboard");
        game.Player.Hold();
        game.Player.MoveMouse(40, 0);
        game.Player.Release();
    }
}
