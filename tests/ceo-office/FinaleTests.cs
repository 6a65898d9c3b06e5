/// <summary>The giants outside the window, and the last scene.</summary>
public sealed class FinaleTests
{
    [Fact]
    public void The_giant_rises_with_an_earthquake_once_the_white_screen_has_faded()
    {
        using var walk = OfficeEndingVisit.StartAt("Desk");
        var giant = walk.Visit.Find<GiantCEOCharacter>();
        Assert.False(giant.IsVisible);

        VXFade.FadeOut(1.5f, CEOCharacter.FADE_COLOR, ignoreTimestep: true);
        CEOCharacter.OnEndingScenarioStart.Run();
        OfficeChannels.StormStart.Invoke();
        // At 1.3 of the 1.5 seconds the screen is not yet fully white. The earthquake may already
        // be heard, but the giant must not be seen.
        walk.Visit.Wait(1.3f);
        Assert.False(giant.IsVisible);
        Assert.Contains("Spell_Earthquake", walk.Visit.PlayedSounds);

        VXFade.FadeIn(2);
        // The giant is caught on his way: 6.5 seconds after the view starts to clear he is still
        // below his place, and 4 seconds later he has to stand at 0.
        walk.Visit.Wait(6.5f);
        walk.Picture("rising");
        Assert.InRange(Height(), -12, -0.1f);
        walk.Visit.Wait(4);
        Assert.Equal(0, Height(), 0.001f);
        walk.EndStep();

        walk.Visit.Reload("CEOOffice_Carpet");
        // The giant is looked up again because `giant` belongs to the scene before the load. He
        // has to stand at full height at once, without rising a second time.
        Assert.Equal(
            (true, 0f),
            (walk.Visit.Find<GiantCEOCharacter>().IsVisible, walk.Visit.Find<GiantCEOCharacter>()._ArtContainer!.Transform.LocalPosition.Y)
        );
        walk.EndStep();

        float Height() => giant._ArtContainer!.Transform.LocalPosition.Y;
    }

    [Fact]
    public void The_CEOs_outline_is_seen_in_the_whiteout_and_not_on_the_way_to_the_options_room_and_back()
    {
        using var walk = OfficeEndingVisit.StartAt("Desk");
        var rays = Visit.FindObject("Silhouette").GetInChildren<MeshRenderer>()!;
        CEOCharacter.OnTransformationBegin.Run();
        // The check runs on every tick of the trip, so that even a single frame with the rays on
        // is caught. It is assigned and not added, which lets null remove it later.
        walk.Visit.Ticked = () => Assert.False(rays.Enabled);
        OptionsLoader.instance!.ToggleOptions();
        walk.Visit.Until(static () => OptionsLoader.instance.IsPlayerInRoom, seconds: 3);
        walk.Visit.Wait(1);
        OptionsLoader.instance.ToggleOptions();
        walk.Visit.Wait(3);

        // The check has to go before the whiteout, in which the rays are meant to be seen.
        walk.Visit.Ticked = null;
        VXFade.FadeOut(1.5f, CEOCharacter.FADE_COLOR, ignoreTimestep: true);
        walk.Visit.Wait(1);
        Assert.True(rays.Enabled);
        walk.Picture("Whiteout");
        walk.Visit.Wait(1);
        // The view takes 2 seconds to clear. The rays must still be on after 1 second and off
        // after 2.5.
        VXFade.FadeIn(2);
        walk.Visit.Wait(1);
        Assert.True(rays.Enabled);
        walk.Visit.Wait(1.5f);
        Assert.False(rays.Enabled);
    }

    [Theory]
    [InlineData("popcorn")]
    [InlineData("power")]
    [InlineData("screen")]
    public void Perk_jumps_at_the_window_once_whichever_of_popcorn_power_and_screen_comes_last(string last)
    {
        using var walk = StartInStorm();
        var (jumps, falls) = (0, 0);
        OfficeChannels.PreJumpAtWindow.Subscribe(() => jumps++);
        OfficeChannels.SlideDownWindowComplete.Subscribe(() => falls++);
        // The projector is switched on before anything is ready, so that the jump is set off by
        // the last of the three things and not by the button.
        walk.Player.Click("projector_button_cap");
        walk.Visit.Wait(3);

        // False sorts before true and the sort is stable, so the chosen step goes last and the
        // others keep their order: "popcorn" gives power, screen, popcorn.
        foreach (var step in new[] { "popcorn", "power", "screen" }.OrderBy(step => step == last))
        {
            // This is checked before each step, the last one included, so two things out of three
            // must not make Perk jump.
            Assert.Equal(0, jumps);
            Prepare(walk, step);
            walk.Visit.Wait(1);
        }

        walk.Visit.Wait(3);
        walk.Picture($"splat-{last}");
        // Four seconds after the last step Perk has jumped but not yet slid down. After another
        // 4.7 + 3.3 = 8 seconds he has, and there was still just one jump.
        Assert.Equal((1, 0), (jumps, falls));
        // The player may still look at the projector.
        var arrow = OffscreenIndicator.FindNearestToView(VXCameraRig.instance.GetCenter(), last: null);
        Assert.Equal(new Vector3(0, 2.85f, 10.4f), arrow?.Transform.Position);
        walk.Visit.Wait(4.7f);
        walk.Picture($"slide-{last}");
        walk.Visit.Wait(3.3f);
        Assert.Equal((1, 1), (jumps, falls));
        walk.EndStep();
    }

    [Fact]
    public void The_last_scene_leads_over_the_credits_back_to_the_hub()
    {
        using var walk = StartInStorm();
        // The visit starts in the middle of the game without a save, so the two earlier levels are
        // entered as finished by hand.
        foreach (var level in (LevelData[])[Levels.Annex, Levels.Dozewell])
            SessionManager
                .instance!.GetSessionData()
                .levelSaveData.Add(new LevelSaveData(level.Name, levelCompleted: true, macGuffinTurnedIn: true));

        var hat = walk.Visit.Find<StrawHat>();
        // The hat is set alight to see that the scene clears it away, and that Bud does not remark
        // on it in the middle of the CEO's lines.
        hat._FlamableProp.ToggleFire(true);
        ShowPopcorn(walk);
        walk.Player.LookAt(new Vector3(0, 3, 10.4f));
        walk.Visit.Wait(5);
        Assert.False(hat.Object.ActiveInHierarchy);
        Assert.False(Visit.IsSaid("Bud_HatOut_Line"));
        walk.ListenUntil("OfficeCEO_Small_Office");
        walk.Picture("small");
        // Through the window, the tail reaches the giant's head.
        var tail = Visit.Bubbles[0]._textBoxLine._line._Renderer.Properties;
        var (eyes, tip) = (VXCameraRig.instance.GetCenter(), tail.GetVector(ShaderProps.BEZIER_START_POINT).AsVector3());
        // Seen from the player's eyes, the tip of the tail must point towards the mouth to within
        // 15 degrees. The lower limit of 1 degree rules out a tip that covers the mouth itself.
        Assert.InRange(Vectors.Angle(tip - eyes.Position, Visit.Bubbles[0].Mouth!.Position - eyes.Position), 1, 15);
        // A save that is asked for now must not keep a cured CEO and a raging storm.
        Assert.False(SessionManager.IsSavingEnabled);
        walk.ListenUntil("OfficeCEO_Again_Shut");
        walk.Picture("again");
        Assert.Equal(CEOCharacter.State.Cured, walk.Visit.Find<CEOCharacter>().CurrentState);
        Assert.Equal(CEOZedAveveCharacter.State.TrappedInPopcornMachine, walk.Visit.Find<CEOZedAveveCharacter>().CurrentState);

        walk.Player.LookAt("Open book");
        // At the edge of the cover, and not at the pages.
        walk.Player.MoveMouse(-60, 0);
        // The hint shows that the pointer is on the part of the book that a click will shut.
        Assert.True(walk.Player.Desk.Hints.Contains("Desk_Shut"));
        walk.Player.Click();
        walk.ListenUntil("OfficeCEO_Thanks_Review");
        Assert.Equal((int)SpellBook.State.Closed, walk.Visit.Find<SpellBook>().CurrentStateIndex);
        walk.Player.Continue();
        var window = walk.Visit.Find<CEOOfficeWindow>()._WindowRenderer;
        // `Index` pairs each name with its position, so "Wall" belongs to the first review slide
        // and "Big" to the fourth after it. Line and slide have to change together.
        foreach (var (slide, line) in new[] { "Wall", "Customers", "Senior", "Stock", "Big" }.Index())
        {
            walk.ListenUntil($"OfficeCEO_Review_{line}");
            Assert.Equal(OfficeSlides.FIRST_REVIEW_SLIDE + slide, walk.Visit.Find<CEOOfficeProjector>().CurrentSlideIndex);
            walk.Picture(line);
            // An offset of 0 means that the slide has stopped moving by the time its line is
            // spoken.
            Assert.Equal(0, window.Material.Properties.GetFloat(ShaderProps.SLIDE_VERTICAL_OFFSET));
        }

        walk.ListenUntil("OfficeCEO_Review_Monday");
        walk.Player.Answer(yes: false);
        walk.ListenUntil("OfficeCEO_Review_Tuesday");
        walk.ListenUntil("OfficeCEO_Review_Lights");
        walk.Visit.Wait(0.5f);
        walk.Picture("lights");
        Assert.True(walk.Player.Desk.Hints.Contains("Finale_Prompt_Clap"));
        walk.Player.Click(DesktopAction.Clap);
        // The two claps are kept 0.8 seconds apart so that they count as two.
        walk.Visit.Wait(0.8f);
        walk.Player.Click(DesktopAction.Clap);
        for (var i = 0; i < 4; i++)
        {
            walk.Visit.Wait(1.8f);
            walk.Picture($"morning{i}");
        }

        walk.ListenUntil("Tammy_Stairs_Down");
        walk.Picture("stairs");
        // The level must not count as completed while the last line can still be interrupted; it
        // does so on the way to the credits, where saving is allowed again as well.
        Assert.False(LevelManager.instance!.IsLevelCompleted(Levels.OfficeEnding));
        walk.Player.Continue();
        walk.UntilIn(Levels.Credits);
        Assert.True(LevelManager.instance!.IsLevelCompleted(Levels.OfficeEnding));
        Assert.True(SessionManager.IsSavingEnabled);
        Assert.Empty(walk.Visit.Errors);
        walk.WalkOverRoof();

        walk.ListenUntil("Receptionist_Memo_Overtime");
        walk.HearOut();
        Assert.True(walk.Visit.Find<LevelEntryHandScanner>("DozewellGate_OvertimeScanner").IsActive);
        walk.Player.TeleportTo("Lobby_Lift");
        walk.Visit.Wait(2);
        walk.Picture("lift");
        // At the end of the game the lift offers no level and its doors are fully shut.
        Assert.Equal(
            (null, 0f),
            (
                walk.Visit.Find<LevelEntryTeleportPoint>("Lobby_Office").ChosenLevel,
                walk.Visit.Find<ElevatorDoors>("gold_lift").CurrentOpenAmount
            )
        );
        walk.EndStep();
    }

    [Fact]
    public void Whoever_quits_the_last_scene_comes_back_to_the_moment_before()
    {
        using var walk = StartInStorm();
        ShowPopcorn(walk);
        walk.ListenUntil("OfficeCEO_Down_Perk");
        walk.Visit.Reload("CEOOffice_Desk");
        walk.Visit.Wait(1);
        walk.Picture("back");
        // Saving is off during the last scene, so the load leads back to the giant outside and not
        // to a cured CEO.
        Assert.Equal(CEOCharacter.State.Giant, walk.Visit.Find<CEOCharacter>().CurrentState);
        Assert.True(walk.Visit.Find<GiantCEOZedAveveCharacter>().IsVisible);
        Assert.True(VXTeleportManager.CanTeleport());

        // The popcorn, the batteries and the screen are not prepared again. They were kept over
        // the load, and the button alone has to start the scene once more.
        walk.Player.Click("projector_button_cap");
        walk.ListenUntil("OfficeCEO_Small_Office");
        walk.EndStep();
    }

    /// <summary>At the desk, with the storm raging and the giant outside.</summary>
    static Walkthrough StartInStorm()
    {
        var walk = OfficeEndingVisit.StartAt("Desk");
        walk.BeginStorm();
        return walk;
    }

    /// <summary>
    /// Here the button comes last, after all three things are ready, which is the other way round
    /// from the test of Perk's jump.
    /// </summary>
    static void ShowPopcorn(Walkthrough walk)
    {
        foreach (var step in new[] { "popcorn", "power", "screen" })
            Prepare(walk, step);

        walk.Player.Click("projector_button_cap");
    }

    /// <summary>Does one of the three things that Perk needs.</summary>
    static void Prepare(Walkthrough walk, string what)
    {
        var projector = walk.Visit.Find<CEOOfficeProjector>();
        switch (what)
        {
            case "popcorn":
                var drum = walk.Visit.Find<CEOProjectorCartridge>();
                // The cartridge is taken out, filled while loose and put in again, so that it is
                // already full when the projector receives it.
                drum._AttachableItem.ForceDetach();
                drum.SetState((int)CEOProjectorCartridge.State.Full);
                drum._AttachableItem.ForceAttach(projector._CartridgeAttachPoint);
                break;

            case "power":
                // Inactive batteries are included because the second one is switched off at first.
                // `Zip` gives each battery a socket of its own and stops at the shorter list.
                var sockets = Scenes.FindAll<CEOOfficeBattery>(includeInactive: true).Zip(projector._BatteryAttachPoints);
                foreach (var (battery, socket) in sockets)
                {
                    battery.Object.ActiveSelf = true;
                    // A battery that has just been switched on gets a moment to start up before it
                    // is attached.
                    walk.Visit.Wait(0.1f);
                    battery.AttachableItem.ForceAttach(socket, forceDetachFirst: true);
                }

                break;

            default:
                var screen = walk.Visit.Find<CEOOfficeProjectorScreen>();
                // A flame is made for one sphere of burning, centred on the screen's first
                // burnable collider, so nobody has to carry fire there.
                new SceneObject("Flame")
                    .Add(new BurnAction())
                    .BurnInSphere(screen._BurnableColliders[0].Bounds.Centre, radius: 0.5f, new Collider[8]);
                break;
        }
    }
}
