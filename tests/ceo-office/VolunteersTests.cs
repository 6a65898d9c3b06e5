using Vorlix.Locomotion;

/// <summary>Karen and Bud, who get what they asked for, and are rescued from it.</summary>
public sealed class VolunteersTests
{
    [Fact]
    public void Volunteers_explain_their_problem_once_and_hold_the_player_meanwhile()
    {
        using var game = Start("Carpet");
        foreach (var volunteer in Scenes.FindAll<TestSubjectCharacter>())
        {
            game.Player.LookAt(volunteer.BodyRefs._Head!.Position);
            game.Visit.Until(() => volunteer.BodyRefs._HandRight!.Position.Y > volunteer.Transform.Position.Y + 1.1f, seconds: 7, $"{volunteer.Object.Name} waves");
            game.Picture("waving");
        }

        Meet(game, "Ice", "Karen_Problem_Growth", "Karen_Problem_Wish");
        Meet(game, "Console", "Bud_Problem_Butter", "Bud_Problem_Level");
        game.Player.TeleportTo("CEOOffice_Ice");
        game.Visit.Wait(2);
        Assert.Empty(Visit.Bubbles);
        game.EndStep();
    }

    [Fact]
    public void Fire_from_Buds_hair_melts_the_ice_and_frees_Karen_with_her_board()
    {
        using var game = Start("Carpet");
        GrantWishes(game);
        game.Player.TeleportTo("CEOOffice_Ice");
        game.Picture("frozen");
        Assert.Equal(Chalkboard.State.StuckInIce, game.Visit.Find<Chalkboard>().CurrentState);
        game.Player.TeleportTo("CEOOffice_Console");
        ReturnBud(game);

        game.Player.LookAt("Quiff");
        game.Player.Hold();
        game.Visit.UntilSaid("Bud_Flame_Line");
        game.Picture("hand");
        game.Player.Release();
        game.Visit.Until(() => !game.Visit.Find<RemarkSpeaker>("Bud").IsTalking, seconds: 12);
        // Nobody repeats a remark at once.
        game.Visit.Wait(2);
        game.Player.Receive("honey");
        game.Player.LookAt("Quiff");
        game.Player.Hold();
        game.Visit.UntilSaid("Bud_Flame_Line");
        game.Picture("honey");
        game.Player.Release();
        game.Player.Pocket();

        game.Player.TeleportTo("CEOOffice_Ice");
        game.Visit.UntilSaid("Bud_Thaw_Line");
        game.Picture("straw");
        // One of the papers that the storm has left on the floor, a step away.
        OfficeChannels.StormStart.Invoke();
        game.Player.LookAt(new Vector3(3, 0.05f, 3.1f));
        game.Player.Desk.Press(DesktopAction.Forward);
        game.Visit.Wait(0.5f);
        game.Player.Desk.Release(DesktopAction.Forward);
        game.Player.LookAt(new Vector3(3, 0.05f, 3.1f));
        game.Player.Click();
        game.Visit.UntilSaid("Tammy_Paper_Line");
        game.Picture("paper");

        game.Player.TeleportTo("CEOOffice_Table");
        ReceiveHat(game);
        game.Player.TeleportTo("CEOOffice_Console");
        Assert.False(IsHatBurning);
        game.Player.BringTo("Quiff");
        game.Picture("lit");
        Assert.True(IsHatBurning);

        game.Player.TeleportTo("CEOOffice_Ice");
        var (ice, puddle, karen) = (game.Visit.Find<IceBlock>(), game.Visit.Find<Puddle>(), game.Visit.Find<KarenTestSubjectCharacter>());
        game.Player.LookAt("ice");
        game.Player.Hold();
        game.Visit.Wait(1.5f);
        game.Picture("melting");
        Assert.InRange(ice.Transform.LocalScale.Y, 0.3f, 0.95f);
        Assert.Equal((IceBlock.State.Frozen, Puddle.State.None), (ice.CurrentState, puddle.CurrentState));

        // The ice has sunk below the board.
        game.Player.LookAt("chalkboard");
        game.Picture("board");
        game.Visit.Until(() => karen.CurrentState == TestSubjectCharacter.State.Released, seconds: 5);
        Assert.Equal((IceBlock.State.Melted, Puddle.State.Full, Chalkboard.State.Free), (ice.CurrentState, puddle.CurrentState, game.Visit.Find<Chalkboard>().CurrentState));
        game.Player.Release();
        game.Player.LookAt(new Vector3(2.6f, 0, 3));
        game.Player.Put();
        game.Visit.UntilSaid("Karen_TakeBoard_Line");
        game.Picture("free");
        game.Player.Take("chalkboard");
        game.EndStep();
    }

    /// <summary>Beside the hair, and at Bud's chest.</summary>
    [Theory]
    [InlineData(7, 0)]
    [InlineData(0, 18)]
    public void The_hat_catches_fire_near_Buds_hair(float right, float down)
    {
        using var game = Start("Table");
        GrantWishes(game);
        ReceiveHat(game);
        game.Player.TeleportTo("CEOOffice_Console");
        ReturnBud(game);
        game.Player.AimError = new(right, down);
        game.Player.LookAt("Quiff");
        Assert.False(IsHatBurning);
        game.Player.Hold();
        Assert.True(IsHatBurning);
        game.EndStep();
    }

    [Fact]
    public void A_stinger_screeches_on_the_board_until_it_leaves_or_is_put_away()
    {
        using var game = Start("Console");
        GrantWishes(game);
        ReturnBud(game);
        game.Player.Take("Office_Stinger1");
        game.Picture("plucked");
        game.Player.TeleportTo("CEOOffice_Sideboard");
        var isScraping = false;
        Chalkboard.OnScrapeStart.AddCallback(_ => isScraping = true);
        Chalkboard.OnScrapeEnd.AddCallback(() => isScraping = false);
        game.Visit.Find<IceBlock>().MeltCompletely();
        game.Visit.Wait(0.5f);
        var board = game.Visit.Find<Chalkboard>();
        board.Transform.SetPose(new Vector3(4.05f, 0.95f, 6.12f), Rotations.Euler(-90, -90, 0));
        board.Transform.MarkTeleport();
        game.Visit.Wait(1);

        game.Player.LookAt("chalkboard");
        game.Picture("board");
        game.Player.Hold();
        Assert.True(isScraping);
        game.Player.MoveMouse(60, 0);
        game.Picture("scratching");
        Assert.Contains("Chalkboard_Scratch_Loop", game.Visit.PlayedSounds);
        game.Player.Release();
        Assert.False(isScraping);

        // Whoever is switched off or attached in mid-stroke can't go on screeching.
        game.Player.Hold();
        Assert.True(isScraping);
        ItemManager.GetAllItemsOfType(OfficeItems.Stinger)!.First(static item => item.InteractiveObject.HasInteractor()).Object.ActiveSelf = false;
        game.Visit.Wait(0.1f);
        Assert.False(isScraping);
        game.EndStep();
    }

    [Fact]
    public void On_its_easel_the_board_is_scratched_beside_Tammy_and_can_be_taken_back()
    {
        using var game = Start("Ice");
        GrantWishes(game);
        game.Visit.Find<IceBlock>().MeltCompletely();
        game.Visit.Wait(1);
        game.Player.Take("chalkboard");
        game.Player.TeleportTo("CEOOffice_Sideboard");
        game.Picture("arrived");
        game.Player.LookAt("Easel");
        game.Picture("offered");
        game.Player.Put();
        AssertStands();

        game.Visit.Reload("CEOOffice_Sideboard", seconds: 1);
        AssertStands();
        game.Player.Receive("Office_Stinger1");
        game.Player.LookAt("chalkboard");
        game.Player.Hold();
        game.Player.MoveMouse(60, 0);
        game.Picture("scratching");
        Assert.Contains("Chalkboard_Scratch_Loop", game.Visit.PlayedSounds);
        game.Player.Release();
        AssertStands();

        game.Player.Pocket();
        game.Player.Grab("sponge", DesktopAction.LeftHand);
        game.Picture("sponge");
        Assert.Equal("sponge", DeskPlayer.HeldBy(DesktopAction.LeftHand));
        game.Player.Take("chalkboard");
        game.Picture("taken");
        game.EndStep();

        static void AssertStands() => Assert.Equal("Easel", ItemManager.GetItem(OfficeItems.Chalkboard)!.AttachableItem!.AttachPoint?.Object.Name);
    }

    [Fact]
    public void Volunteers_stay_as_they_are_after_a_load()
    {
        using var game = Start("Carpet");
        var karen = () => game.Visit.Find<KarenTestSubjectCharacter>();
        var bud = () => game.Visit.Find<BudTestSubjectCharacter>();
        var board = () => game.Visit.Find<Chalkboard>();
        AssertKept(TestSubjectCharacter.State.Waiting, TestSubjectCharacter.State.Waiting, Chalkboard.State.Normal);
        Meet(game, "Ice", "Karen_Problem_Growth", "Karen_Problem_Wish");
        AssertKept(TestSubjectCharacter.State.TalkedToPlayer, TestSubjectCharacter.State.Waiting, Chalkboard.State.Normal);
        Assert.False(board().Object.ActiveInHierarchy);

        GrantWishes(game);
        AssertKept(TestSubjectCharacter.State.Trapped, TestSubjectCharacter.State.Trapped, Chalkboard.State.StuckInIce);
        game.Player.TeleportTo("CEOOffice_Ice");
        game.Picture("frozen");
        Assert.True(board().Object.ActiveInHierarchy);
        Assert.False(bud().IsVisible);

        // A half-melted block is whole again, with the board in it.
        game.Visit.Find<IceBlock>()._CookableProp.SetCookedAmount(0.7f);
        game.Visit.Reload("CEOOffice_Ice");
        Assert.Equal((1, IceBlock.State.Frozen), (game.Visit.Find<IceBlock>().Transform.LocalScale.Y, game.Visit.Find<IceBlock>().CurrentState));
        game.Visit.Find<IceBlock>()._CookableProp.SetCookedAmount(0.76f);
        AssertKept(TestSubjectCharacter.State.Released, TestSubjectCharacter.State.Trapped, Chalkboard.State.Free);
        Assert.Equal(Puddle.State.Full, game.Visit.Find<Puddle>().CurrentState);
        game.Player.TeleportTo("CEOOffice_Ice");
        game.Picture("thawed");

        game.Player.TeleportTo("CEOOffice_Console");
        ReturnBud(game);
        AssertKept(TestSubjectCharacter.State.Released, TestSubjectCharacter.State.Released, Chalkboard.State.Free);
        game.Player.TeleportTo("CEOOffice_Console");
        game.Picture("burning");
        Assert.True(bud()._HairFlames.IsBurning);
        game.Player.Take("Office_Stinger1");
        game.EndStep();

        void AssertKept(TestSubjectCharacter.State karenState, TestSubjectCharacter.State budState, Chalkboard.State boardState)
        {
            AssertStates();
            game.Visit.Reload("CEOOffice_Carpet");
            AssertStates();

            void AssertStates() => Assert.Equal((karenState, budState, boardState), (karen().CurrentState, bud().CurrentState, board().CurrentState));
        }
    }

    [Fact]
    public void The_dish_wets_what_is_dipped_in_it()
    {
        using var game = Start("Ice");
        GrantWishes(game);
        var sponge = game.Player.Receive("sponge").Object.Get<Sponge>()!;
        game.Player.BringTo("dish");
        Assert.Equal((int)Sponge.State.Dry, sponge.CurrentStateIndex);

        var puddle = game.Visit.Find<Puddle>();
        game.Visit.Find<IceBlock>().MeltCompletely();
        game.Visit.Wait(1);
        // Beside the board, which has dropped into the water.
        game.Player.LookAt(puddle.Transform.Position + new Vector3(-0.36f, 0.03f, 0.1f));
        game.Picture("puddle");
        game.Player.Hold();
        game.Visit.Wait(0.6f);
        game.Picture("dipped");
        game.Player.Release();
        Assert.Equal((int)Sponge.State.Wet, sponge.CurrentStateIndex);
        game.Player.BringTo("chalkboard");
        game.Visit.UntilSaid("Tammy_DampChart_Line");
        game.Picture("watered");
        game.EndStep();
    }

    [Fact]
    public void On_the_first_visit_the_volunteers_only_wait()
    {
        using var game = Walkthrough.StartIn<Office>("CEOOffice_Carpet");
        Assert.All(Scenes.FindAll<TestSubjectCharacter>(), static volunteer => Assert.Equal(TestSubjectCharacter.State.TalkedToPlayer, volunteer.CurrentState));
        Assert.All((string[])["Ice", "Console"], point => Assert.Equal(VXTeleportPoint.Accessibility.Hidden, game.Visit.Find<VXTeleportPoint>($"CEOOffice_{point}").GetAccessibility()));
        game.EndStep();
    }

    /// <summary>Tammy has lost her balloons, and thrown the hat away.</summary>
    static void ReceiveHat(Walkthrough game)
    {
        foreach (var balloon in Scenes.FindAll<StrawHat>(includeInactive: true).Single()._Balloons)
            balloon.LoadIntoState((int)Balloon.State.Popped);

        game.Visit.Until(static () => ItemManager.GetItem(OfficeItems.StrawHat)!.InteractiveObject.CanBeSelected(), seconds: 10);
        game.Visit.Wait(1);
        game.Player.Receive("straw_hat");
    }

    static bool IsHatBurning => ItemManager.GetComponentOnItem<FlamableProperty>(OfficeItems.StrawHat)!.IsOnFire;

    /// <summary>The spell does this behind the white.</summary>
    static void GrantWishes(Walkthrough game)
    {
        foreach (var volunteer in Scenes.FindAll<TestSubjectCharacter>())
            volunteer.SetState(TestSubjectCharacter.State.TalkedToPlayer);

        CEOCharacter.OnEndingScenarioStart.Run();
        // Her briefing is over.
        game.Visit.Find<CEOOfficeTrainerCharacter>().SetState((int)CEOOfficeTrainerCharacter.State.CleaningTable);
        game.Visit.Wait(0.5f);
    }

    /// <summary>Wins the video game for the player, and hears Bud out.</summary>
    static void ReturnBud(Walkthrough game)
    {
        OfficeChannels.GameWon.Invoke();
        foreach (var time in (float[])[1.3f, 1, 1])
        {
            game.Visit.Wait(time);
            game.Picture("warp");
        }

        game.Visit.UntilSaid("Bud_Back_Bees");
        game.Picture("back");
        game.ListenUntil("Bud_Back_Warm");
        game.Player.Continue();
        game.Visit.Wait(1);
    }

    static void Meet(Walkthrough game, string point, string firstLine, string lastLine)
    {
        game.Player.TeleportTo($"CEOOffice_{point}");
        game.Visit.UntilSaid(firstLine);
        Assert.True(VXTeleportManager.GetLocked());
        game.Picture(firstLine);
        game.ListenUntil(lastLine);
        game.Picture(lastLine);
        game.Player.Continue();
        game.Visit.Until(() => !VXTeleportManager.GetLocked(), seconds: 2, "the player may go");
    }

    static Walkthrough Start(string point) => Walkthrough.StartIn<Office>($"CEOOffice_{point}", level: static () => Levels.OfficeEnding);
}
