/// <summary>The receptionist's talks, and what the lobby shows of the player's progress.</summary>
public sealed class ReceptionTests
{
    /// <summary>
    /// Asked for at each use, so the helpers below change the data of the session that is current
    /// at that moment.
    /// </summary>
    static SaveSlotData Slot => SessionManager.instance!.GetSessionData();

    [Fact]
    public void A_new_employee_is_welcomed_once_and_sent_to_the_Annex()
    {
        using var walk = Walkthrough.StartIn<Hub>("Lobby_Elevator");
        var annexOpened = 0;
        HubChannels.AnnexOpen.Subscribe(() => annexOpened++);
        // The training has to be in the slot before the hub loads. It is entered as not handed in,
        // and hearing the message out must change that.
        Complete(Levels.Training, isTurnedIn: false);
        Reenter(walk.Visit);
        Assert.True(Visit.FindObject("game_pad").ActiveInHierarchy);

        walk.HearMessage();

        Assert.Equal((1, true), (annexOpened, LevelManager.instance!.HasMacGuffinBeenTurnedIn(Levels.Training)));
        // The CEO's camera may only run while the message is shown.
        Assert.False(walk.Visit.Find<VideoMessageCEOCharacter>()._RecordingCamera.Enabled);
        foreach (var point in (string[])["Elevator", "Lounge", "Music", "Lift"])
        {
            walk.Player.TeleportTo($"Lobby_{point}");
            walk.Picture(point);
        }

        // Coming back from another floor must bring no second welcome: the count stays at 1,
        // nobody speaks for five seconds and the player is free to teleport.
        walk.RideTo(1);
        Reenter(walk.Visit);
        walk.Visit.Wait(5);
        Assert.Equal((1, 0, true), (annexOpened, Visit.Bubbles.Count, VXTeleportManager.CanTeleport()));
    }

    /// <summary>
    /// Each case walks off at a different line, both before and during the CEO's message.
    /// </summary>
    [Theory]
    [InlineData("Receptionist_Welcome_Hired")]
    [InlineData("Receptionist_Ranking_Order")]
    [InlineData("CEO_Message_Where")]
    public void Whoever_walks_off_during_the_welcome_may_begin_the_errand_and_hears_the_rest_on_the_return(string line)
    {
        using var walk = Walkthrough.StartIn<Hub>();
        var annexOpened = 0;
        HubChannels.AnnexOpen.Subscribe(() => annexOpened++);
        walk.ListenUntil(line);
        walk.Player.TeleportTo("Lobby_Lounge");
        walk.Visit.Wait(4);
        walk.Picture(line);
        // Leaving opens the Annex once, allows saving and silences the talk, although the welcome
        // has not been heard to its end.
        Assert.Equal((1, true, 0), (annexOpened, SessionManager.IsSavingEnabled, Visit.Bubbles.Count));
        // W is the cosine of half the turn. For positive values, less than 0.7 means turned by
        // more than about 91 degrees, and more than 0.9 further down means less than about 52.
        Assert.True(Visit.FindObject("monitor").Transform.LocalRotation.W < 0.7f, "The monitor faces the receptionist");
        Assert.False(walk.Visit.Find<VideoMessageCEOCharacter>()._RecordingCamera.Enabled);

        walk.Player.TeleportTo("Lobby_Counter");
        // The message's greeting is awaited in all three cases, also where the player left at a
        // later line of the message.
        walk.ListenUntil("CEO_Message_Hello");
        walk.Visit.Wait(1);
        walk.Picture("return");
        // Camera, face and screen are checked together, because a lit screen alone could be empty.
        Assert.True(
            walk.Visit.Find<VideoMessageCEOCharacter>() is { _RecordingCamera.Enabled: true } ceo
                && ceo.Object.GetInChildren<SkinnedRenderer>()!.Enabled
                && Visit.FindObject("message_screen").ActiveSelf,
            "The CEO is on the screen"
        );
        Assert.True(Visit.FindObject("monitor").Transform.LocalRotation.W > 0.9f, "The monitor faces the player");
        walk.ListenUntil("Receptionist_Directions_Floors");
        walk.HearOut();
        walk.Visit.Wait(2);
        // The bell gives the errand only once the welcome is over, so this shows that nothing of
        // it is still pending.
        walk.Player.Push("bell");
        walk.Visit.UntilSaid("Receptionist_WinKey_Line");
        Assert.Empty(walk.Visit.Errors);
    }

    [Fact]
    public void A_quit_during_the_message_brings_the_welcome_again()
    {
        using var walk = Walkthrough.StartIn<Hub>();
        walk.ListenUntil("CEO_Message_Errand");
        // Unlike walking off to the lounge, loading the hub in mid-message counts as not having
        // heard it, so HearMessage must find the whole of it again.
        Reenter(walk.Visit);
        walk.HearMessage();
    }

    /// <summary>
    /// In the first case the Annex is completed but not handed in, so its key is due. In the second
    /// the Annex is handed in and Dozewell is not, so the cube is due and the lift leads to the
    /// ending.
    /// </summary>
    [Theory]
    [InlineData(false, "trophy_key", "Receptionist_Key_Lift", "Office", "Hub_HandInKey")]
    [InlineData(true, "trophy_cube", "Receptionist_Cube_Desk", "OfficeEnding", "Hub_HandInCube")]
    public void A_trophy_arrives_in_the_pack_and_the_receptionists_talk_opens_the_gold_lift_on_every_visit(
        bool isCube,
        string trophy,
        string lastLine,
        string office,
        string nextGoal
    )
    {
        using var walk = PastWelcome();
        Complete(Levels.Annex, isTurnedIn: isCube);
        if (isCube)
            Complete(Levels.Dozewell, isTurnedIn: false);

        // The trophy is not handed in during the first round, so the second visit must bring the
        // same talk and open the lift again.
        for (var visit = 0; visit < 2; visit++)
        {
            Reenter(walk.Visit);
            var entry = walk.Visit.Find<LevelEntryTeleportPoint>("Lobby_Office");
            // The whole pack is compared, so the second visit may not add another copy of the
            // trophy.
            Assert.Equal([trophy], Inventory.GetAllItems_EDITOR().Select(static item => item.Object.Name));
            Assert.Equal(nextGoal, GoalManager.GetNextGoal()!.Name);
            walk.ListenUntil(lastLine);
            Assert.True(
                Visit.FindObject("gold_lift_lamps").Get<Renderer>()!.GetValue(ShaderProps.EMISSION_COLOR).X > 0.5f,
                "The lift's lamps are dark"
            );
            walk.Picture("talk");
            // At the last line the lamps are already lit, but the lift gets its destination only
            // when the talk has been heard out.
            Assert.Null(entry.ChosenLevel);
            walk.HearOut();
            walk.Player.TeleportTo("Lobby_Lift");
            walk.Visit.Wait(2);
            Assert.Equal((office, 1), (entry.ChosenLevel?.Name, walk.Visit.Find<ElevatorDoors>("gold_lift").CurrentOpenAmount));
        }

        walk.Picture("lift");
        walk.Player.TogglePack();
        walk.Picture("pack");
        walk.Player.TogglePack();
        walk.Player.TeleportTo("Elevator");
        walk.Picture("cabin");
        // Whichever way the player looks, the way out of the cabin leads towards the receptionist.
        walk.Player.LookAt("gold_lift_lamps");
        walk.Player.Click(DesktopAction.Teleport);
        walk.Visit.Until(static () => Walkthrough.Here == "Lobby_Elevator", seconds: 1);
        walk.Visit.Wait(0.5f);
        walk.Player.Click(DesktopAction.Teleport);
        walk.Visit.Until(static () => Walkthrough.Here == "Lobby_Counter", seconds: 1);
        walk.Player.TeleportTo("Lobby_Lift");
        walk.Player.AimTeleport("Lobby_Office");
        walk.Visit.Wait(5);
        Assert.Equal(office, LevelManager.instance!.ActiveLevel!.Name);
        // An alpha of 0 means that the view is clear again after the change of level.
        Assert.Equal(0, VXFade.screenFade!.Color.A);
        Assert.Empty(walk.Visit.Errors);
    }

    [Fact]
    public void With_the_key_handed_in_the_receptionist_announces_Dozewell_once_for_all_visits()
    {
        using var walk = PastWelcome();
        Complete(Levels.Annex, isTurnedIn: true);
        Reenter(walk.Visit);
        walk.ListenUntil("Receptionist_Dozewell_Doormat");
        walk.Picture("ranking");
        Assert.Equal(1, Ranking(walk).PlacesClimbed);
        walk.HearOut();
        // The talk is heard out before the player leaves, so it is done with and the next visit
        // stays silent.
        walk.Player.TeleportTo("Lobby_Lounge");

        Reenter(walk.Visit);
        walk.Visit.Wait(3);
        Assert.Empty(Visit.Bubbles);
    }

    [Theory]
    [InlineData("Receptionist_Dozewell_Doormat")]
    [InlineData("Receptionist_Memo_Friday")]
    [InlineData("Receptionist_AllFound_Quiet")]
    public void A_talk_keeps_the_player_at_the_counter_and_comes_again_after_a_quit(string firstLine)
    {
        using var walk = PastWelcome();
        Complete(Levels.Annex, isTurnedIn: true);
        // The first line selects the slot. For Dozewell the Annex alone is handed in, for the memo
        // the ending is completed but not handed in, and for the last case all creatures are home.
        if (firstLine.Contains("Memo"))
            Complete(Levels.OfficeEnding, isTurnedIn: false);
        if (firstLine.Contains("AllFound"))
            BringAllCreaturesHome();
        // Dozewell is already behind the player in the other two cases, so its announcement is not
        // what is expected there.
        if (!firstLine.Contains("Dozewell"))
            Complete(Levels.Dozewell, isTurnedIn: true);

        for (var visit = 0; visit < 2; visit++)
        {
            // The second round reloads a talk that was broken off at its first line, so it must
            // count as unheard and start over.
            SessionManager.instance!.SaveSessionData();
            Reenter(walk.Visit);
            // The teleport is attempted before the line is awaited. The player still being at the
            // counter afterwards shows that it was refused.
            walk.Player.AimTeleport("Lobby_Lounge");
            walk.ListenUntil(firstLine);
            Assert.Equal("Lobby_Counter", Walkthrough.Here);
        }
    }

    [Fact]
    public void Of_two_talks_that_are_due_the_second_waits_for_the_next_approach()
    {
        using var walk = PastWelcome();
        Complete(Levels.Annex, isTurnedIn: true);
        Complete(Levels.Dozewell, isTurnedIn: true);
        Complete(Levels.OfficeEnding, isTurnedIn: false);
        BringAllCreaturesHome();
        Reenter(walk.Visit);

        walk.ListenUntil("Receptionist_Memo_Friday");
        walk.HearOut();
        // The memo hands in the ending, but the hub is not completed yet, because the talk about
        // the creatures is still to come.
        Assert.Equal(
            (true, false, 2),
            (
                Slot.GetSaveDataByLevel(Levels.OfficeEnding)!.macGuffinTurnedIn,
                LevelManager.instance!.IsLevelCompleted(Levels.Hub),
                Ranking(walk).PlacesClimbed
            )
        );

        // Staying at the counter does not start the second talk. The player has to leave and
        // approach again.
        walk.Player.TeleportTo("Lobby_Lounge");
        walk.Player.TeleportTo("Lobby_Counter");
        walk.ListenUntil("Receptionist_AllFound_Fern");
        walk.Picture("top");
        walk.HearOut();

        Reenter(walk.Visit);
        walk.Visit.Wait(3);
        // With both talks heard nothing is left to say, and the ranking has risen from two places
        // to three.
        Assert.Equal((0, 3), (Visit.Bubbles.Count, Ranking(walk).PlacesClimbed));
    }

    [Fact]
    public void After_the_ending_the_gold_lift_is_locked_and_sends_nobody_to_reception()
    {
        using var walk = PastWelcome();
        foreach (var level in (LevelData[])[Levels.Annex, Levels.Dozewell, Levels.OfficeEnding])
            Complete(level, isTurnedIn: true);

        Reenter(walk.Visit);
        // The second round runs after a reload, so the lock has to hold on later visits too.
        for (var visit = 0; visit < 2; visit++)
        {
            walk.Player.TeleportTo("Lobby_Lift");
            walk.Visit.Wait(2);
            Assert.Empty(Visit.Bubbles);
            walk.Player.Click("Gold lift's doors");
            // The click is answered by a hint for the player and not by a line, as the empty
            // bubbles confirm.
            walk.Visit.Until(() => walk.Player.Desk.Hints.Contains(ReachAnswer.LOCKED), seconds: 1);
            walk.Picture("locked");
            Assert.Empty(Visit.Bubbles);
            walk.Visit.Reload("Lobby_Elevator");
        }
    }

    [Fact]
    public void A_toy_hops_out_of_a_full_pack_for_the_trophy()
    {
        using var walk = PastWelcome();
        foreach (var toy in (string[])["duck", "ball", "mug", "pencil"])
            Player.instance!._FannyPack!.AddItem(Visit.FindObject(toy).Get<AttachableItem>()!);

        // The pack is saved with all four slots taken, so the key finds no free one when the hub
        // loads.
        SessionManager.instance!.SaveSessionData();
        Complete(Levels.Annex, isTurnedIn: false);
        Reenter(walk.Visit);
        walk.Visit.Wait(0.4f);
        walk.Picture("hop");
        walk.Visit.Wait(1);
        walk.Picture("toy");
        // The key takes the last slot, that of the pencil, and the other toys keep their places.
        Assert.Equal(
            ["duck", "ball", "mug", "trophy_key"],
            Player.instance!._FannyPack!.Slots.Select(static slot => slot.Item?.Object.Name)
        );
        Assert.True(HandTrial.IsInView(HandTrial.PositionOf("pencil")), "The toy lies before the player");
        Assert.Equal("Hub_HandInKey", GoalManager.GetNextGoal()!.Name);
        walk.ListenUntil("Receptionist_Key_Lift");
    }

    [Fact]
    public void A_receptionist_who_is_left_alone_plays_and_then_sleeps_until_the_player_is_back()
    {
        using var walk = PastWelcome();
        var (visit, animator, pad) = (
            walk.Visit,
            walk.Visit.Find<ReceptionistAnim>().GetAnimator()!,
            walk.Visit.Find<ReceptionistAnimEvents>()._GameController!
        );
        walk.Player.TeleportTo("Lobby_Counter");
        // The game pad must be put away first, so that its return below is caused by the player's
        // absence.
        visit.Until(() => !pad.ActiveSelf, seconds: 4);

        walk.Player.TeleportTo("Lobby_Lift");
        walk.Player.LookAt("Receptionist");
        visit.Until(() => pad.ActiveSelf, seconds: 7);
        visit.Wait(1);
        walk.Picture("playing");
        Assert.Contains("Reception_Game_Loop", visit.PlayedSounds);
        // Sleeping comes after playing: the flag is set and the pad is gone again.
        visit.Until(() => animator.GetBool("hasPlayerBeenGoneLong") && !pad.ActiveSelf, seconds: 9);
        // A voice that is fading out counts as ended.
        Assert.DoesNotContain(Sound.Voices, static voice => voice is { Group.Name: "Reception_Game_Loop", IsFadingOut: false });

        walk.Player.TeleportTo("Lobby_Counter");
        // A short absence must not leave its countdown running. Eleven seconds after the return
        // the receptionist must still be awake.
        walk.Player.TeleportTo("Lobby_Lift");
        walk.Player.TeleportTo("Lobby_Counter");
        visit.Wait(11);
        Assert.False(animator.GetBool("hasPlayerBeenGoneLong"));
    }

    /// <summary>
    /// The skipped welcome is saved at once, so that later loads of the hub start from a slot in
    /// which it is done.
    /// </summary>
    static Walkthrough PastWelcome()
    {
        var walk = Walkthrough.StartIn<Hub>("Lobby_Elevator");
        HubVisit.SkipWelcome(walk.Visit);
        SessionManager.instance!.SaveSessionData();
        return walk;
    }

    /// <summary>
    /// Adds an entry without looking for an older one, so a test should call it once per level, and
    /// before the hub is loaded.
    /// </summary>
    static void Complete(LevelData level, bool isTurnedIn) =>
        Slot.levelSaveData.Add(new LevelSaveData(level.Name, levelCompleted: true, isTurnedIn));

    /// <summary>
    /// Replaces the whole list of saved creatures with one entry for each in the roster, all in the
    /// daycare state.
    /// </summary>
    static void BringAllCreaturesHome() =>
        Slot.zedAveveSaveData = [
            .. Creatures.Roster.AllZedAveves.Select(static creature => new StateMachineSaveData(
                creature.VXID.ID,
                StateMachine.Type.ZedAveve
            )
            {
                stateIndex = (int)ZedAveveBase.State.InDaycare,
            }),
        ];

    /// <summary>Loads the hub anew from the slot as it is, and arrives at the counter.</summary>
    static void Reenter(Visit visit)
    {
        // A talk that was broken off may have locked teleporting, and that lock would otherwise
        // last into the new visit.
        VXTeleportManager.RemoveAllLocks();
        // The goals are set up again before the scene changes, so that they follow what the test
        // has written into the slot.
        Levels.Hub.GoalSet!.InitializeSet();
        VXSceneManager.instance.ChangeScene(nameof(Hub), fadeDuration: 0.1f);
        visit.Until(static () => !VXSceneManager.instance.IsChangingScene, seconds: 3);
        // The change being over is not yet the arrival, so the player gets a moment more before
        // the tests go on.
        visit.Wait(1.2f);
    }

    static StaffRanking Ranking(Walkthrough walk) => walk.Visit.Find<StaffRanking>("Ranking on the wall");
}
