using Vorlix;
using Vorlix.Locomotion;

/// <summary>The giants outside the window, and the last scene.</summary>
public sealed class FinaleTests
{
    [Fact]
    public void The_giant_rises_with_an_earthquake_once_the_white_is_gone()
    {
        using var game = Walkthrough.StartIn<Office>("CEOOffice_Desk", level: static () => Levels.OfficeEnding);
        var giant = game.Visit.Find<GiantCEOCharacter>();
        Assert.False(giant.IsVisible);

        VXFade.FadeOut(1.5f, CEOCharacter.FADE_COLOR, ignoreTimestep: true);
        CEOCharacter.OnEndingScenarioStart.Run();
        OfficeChannels.StormStart.Invoke();
        game.Visit.Wait(1.3f);
        Assert.False(giant.IsVisible);
        Assert.Contains("Spell_Earthquake", game.Visit.PlayedSounds);

        VXFade.FadeIn(2);
        game.Visit.Wait(6.5f);
        game.Picture("rising");
        Assert.InRange(Height(), -12, -0.1f);
        game.Visit.Wait(4);
        Assert.Equal(0, Height(), 0.001f);
        game.EndStep();

        game.Visit.Reload("CEOOffice_Carpet");
        Assert.Equal((true, 0f), (game.Visit.Find<GiantCEOCharacter>().IsVisible, game.Visit.Find<GiantCEOCharacter>()._ArtContainer!.Transform.LocalPosition.Y));
        game.EndStep();

        float Height() => giant._ArtContainer!.Transform.LocalPosition.Y;
    }

    [Theory]
    [InlineData("popcorn")]
    [InlineData("power")]
    [InlineData("screen")]
    public void Perk_jumps_once_whichever_comes_last(string last)
    {
        using var game = StartInStorm();
        var (jumps, falls) = (0, 0);
        OfficeChannels.PreJumpAtWindow.Subscribe(() => jumps++);
        OfficeChannels.SlideDownWindowComplete.Subscribe(() => falls++);
        game.Player.LookAt("projector_button_cap");
        game.Player.Click();
        game.Visit.Wait(3);

        foreach (var step in new[] { "popcorn", "power", "screen" }.OrderBy(step => step == last))
        {
            Assert.Equal(0, jumps);
            Prepare(game, step);
            game.Visit.Wait(1);
        }

        game.Visit.Wait(3);
        game.Picture($"splat-{last}");
        Assert.Equal((1, 0), (jumps, falls));
        // The player has looked at the projector until now.
        var head = VXCameraRig.instance.GetCenter();
        Assert.InRange(Vectors.Angle(head.Forward, new Vector3(0, 2.85f, 10.4f) - head.Position), 0, 10);
        game.Visit.Wait(4.7f);
        game.Picture($"slide-{last}");
        game.Visit.Wait(3.3f);
        Assert.Equal((1, 1), (jumps, falls));
        game.EndStep();
    }

    [Fact]
    public void The_last_scene_leads_over_the_roof_to_Monday()
    {
        using var game = StartInStorm();
        foreach (var level in (LevelData[])[Levels.Annex, Levels.Dozewell])
            SessionManager.instance!.GetSessionData().levelSaveData.Add(new LevelSaveData(level.Name, levelCompleted: true, macGuffinTurnedIn: true));

        var hat = game.Visit.Find<StrawHat>();
        hat._FlamableProp.ToggleFire(true);
        ShowPopcorn(game);
        game.Player.LookAt(new Vector3(0, 3, 10.4f));
        game.Visit.Wait(5);
        Assert.False(hat.Object.ActiveInHierarchy);
        Assert.False(Visit.IsSaid("Bud_HatOut_Line"));
        game.ListenUntil("OfficeCEO_Small_Office");
        game.Picture("small");
        // A save that is asked for now must not keep a cured CEO and a raging storm.
        Assert.False(SessionManager.IsSavingEnabled);
        game.ListenUntil("OfficeCEO_Again_Shut");
        game.Picture("again");
        Assert.Equal(CEOCharacter.State.Cured, game.Visit.Find<CEOCharacter>().CurrentState);
        Assert.Equal(CEOZedAveveCharacter.State.TrappedInPopcornMachine, game.Visit.Find<CEOZedAveveCharacter>().CurrentState);

        game.Player.LookAt("Open book");
        Assert.True(game.Player.Desk.Hints.Contains("Desk_Shut"));
        game.Player.Click();
        game.ListenUntil("OfficeCEO_Thanks_Review");
        Assert.Equal((int)SpellBook.State.Closed, game.Visit.Find<SpellBook>().CurrentStateIndex);
        game.Player.Continue();
        foreach (var (slide, line) in new[] { "Wall", "Customers", "Senior", "Stock", "Big" }.Index())
        {
            game.ListenUntil($"OfficeCEO_Review_{line}");
            Assert.Equal(OfficeSlides.FIRST_REVIEW_SLIDE + slide, game.Visit.Find<CEOOfficeProjector>().CurrentSlideIndex);
            game.Picture(line);
        }

        game.ListenUntil("OfficeCEO_Review_Monday");
        game.Player.Answer(yes: false);
        game.ListenUntil("OfficeCEO_Review_Tuesday");
        game.ListenUntil("OfficeCEO_Review_Lights");
        game.Visit.Wait(0.5f);
        game.Picture("lights");
        Assert.True(game.Player.Desk.Hints.Contains("Finale_Prompt_Clap"));
        game.Player.Click(DesktopAction.Clap);
        game.Visit.Wait(0.8f);
        game.Player.Click(DesktopAction.Clap);
        for (var i = 0; i < 4; i++)
        {
            game.Visit.Wait(1.8f);
            game.Picture($"morning{i}");
        }

        game.ListenUntil("Tammy_Stairs_Down");
        game.Picture("stairs");
        Assert.False(LevelManager.instance!.IsLevelCompleted(Levels.OfficeEnding));
        game.Player.Continue();
        game.UntilIn(Levels.Credits);
        Assert.True(LevelManager.instance!.IsLevelCompleted(Levels.OfficeEnding));
        Assert.True(SessionManager.IsSavingEnabled);
        Assert.Empty(game.Visit.Errors);
        game.WalkOverRoof();

        game.ListenUntil("Receptionist_Memo_Overtime");
        game.HearOut();
        Assert.True(game.Visit.Find<LevelEntryHandScanner>("DozewellGate_OvertimeScanner").IsActive);
        game.Player.TeleportTo("Lobby_Lift");
        game.Visit.Wait(2);
        game.Picture("lift");
        Assert.Equal((null, 0f), (game.Visit.Find<LevelEntryTeleportPoint>("Lobby_Office").ChosenLevel, game.Visit.Find<ElevatorDoors>("gold_lift").CurrentOpenAmount));
        game.EndStep();
    }

    [Fact]
    public void Whoever_quits_the_last_scene_comes_back_to_the_moment_before()
    {
        using var game = StartInStorm();
        ShowPopcorn(game);
        game.ListenUntil("OfficeCEO_Down_Perk");
        game.Visit.Reload("CEOOffice_Desk");
        game.Visit.Wait(1);
        game.Picture("back");
        Assert.Equal(CEOCharacter.State.Giant, game.Visit.Find<CEOCharacter>().CurrentState);
        Assert.True(game.Visit.Find<GiantCEOZedAveveCharacter>().IsVisible);
        Assert.True(VXTeleportManager.CanTeleport());

        game.Player.LookAt("projector_button_cap");
        game.Player.Click();
        game.ListenUntil("OfficeCEO_Small_Office");
        game.EndStep();
    }

    /// <summary>At the desk, with the storm raging and the giant outside.</summary>
    static Walkthrough StartInStorm()
    {
        var game = Walkthrough.StartIn<Office>("CEOOffice_Desk", level: static () => Levels.OfficeEnding);
        CEOCharacter.OnEndingScenarioStart.Run();
        game.Visit.Find<CEOCharacter>().SetState((int)CEOCharacter.State.Giant);
        game.Visit.Find<CEOOfficeTrainerCharacter>().SetState((int)CEOOfficeTrainerCharacter.State.NoSponge);
        foreach (var volunteer in Scenes.FindAll<TestSubjectCharacter>())
            volunteer.SetState((int)TestSubjectCharacter.State.Released);
        OfficeChannels.StormStart.Invoke();
        OfficeChannels.EnableProjectorButton.Invoke();
        game.Visit.Wait(9);
        return game;
    }

    static void ShowPopcorn(Walkthrough game)
    {
        foreach (var step in new[] { "popcorn", "power", "screen" })
            Prepare(game, step);

        SessionManager.instance!.SaveSessionData();
        game.Player.LookAt("projector_button_cap");
        game.Player.Click();
    }

    /// <summary>Does one of the three things that Perk needs.</summary>
    static void Prepare(Walkthrough game, string what)
    {
        var projector = game.Visit.Find<CEOOfficeProjector>();
        switch (what)
        {
            case "popcorn":
                var drum = game.Visit.Find<CEOProjectorCartridge>();
                drum._AttachableItem.ForceDetach();
                drum.SetState((int)CEOProjectorCartridge.State.Full);
                drum._AttachableItem.ForceAttach(projector._CartridgeAttachPoint);
                break;

            case "power":
                foreach (var (battery, socket) in Scenes.FindAll<CEOOfficeBattery>(includeInactive: true).Zip(projector._BatteryAttachPoints))
                {
                    battery.Object.ActiveSelf = true;
                    game.Visit.Wait(0.1f);
                    battery.AttachableItem.ForceAttach(socket, forceDetachFirst: true);
                }

                break;

            default:
                var screen = game.Visit.Find<CEOOfficeProjectorScreen>();
                new SceneObject("Flame").Add(new BurnAction()).BurnInSphere(screen._BurnableColliders[0].Bounds.Centre, radius: 0.5f, new Collider[8]);
                break;
        }
    }
}
