// The whole game, in the order of its steps.
internal sealed partial class Walkthrough
{
    /// <summary>By the names of the parts of scenes, since the game was last continued.</summary>
    readonly HashSet<string> _partsOver = [];

    /// <summary>The player's first errands in the hub, from the CEO's message on.</summary>
    Step[] HubSteps =>
        [
            new(HearMessage, () => Visit.Find<ScriptedSequence>("Welcome").IsComplete),
            new(PostSleet, static () => Creatures.Sleet.IsCollected && IsIn(Levels.Hub)),
            new(VisitDaycare, static () => PlayerHandSkinManager.GetActiveSkin() == HandSkins.All.Waffle),
        ];

    /// <summary>From the splash screen to the last pair of hands.</summary>
    /// <inheritdoc cref="DeskPlayer(Visit, Func{IHeadsetSource, IHeadsetSource}?)"/>
    internal void PlayWholeGame(Func<IHeadsetSource, IHeadsetSource>? wrap = null)
    {
        Begin(Visit.FromTheStart(), wrap);
        // Only here: whoever does things in another way may look at more signs at once than a bubble can keep off.
        var bubbles = new BubbleMonitor(Visit);
        Visit.Ticked += bubbles.Look;
        Visit.Ticked += new KeyLineMonitor(Visit, Player.Desk).Look;
        PlayFirstDay();

        EnterAnnex();
        Play(AnnexSteps);

        TakeGoldLift(Levels.Office);
        BringKey();
        HearOutHub();
        EnterDozewell();
        Play(DozewellSteps);

        TakeGoldLift(Levels.OfficeEnding);
        PlayEnding(EndingSteps);
        WalkOverRoof();

        HearOutHub();
        EnterAnnexOvertime();
        ArriveInOvertime();
        Play(AnnexOvertimeSteps);

        ReturnFromOvertime("Annex_OvertimeOutro_Back");
        EnterDozewellOvertime();
        SeeNightsDrawings();
        Play(DozewellOvertimeSteps);

        ReturnFromOvertime("Dozewell_OvertimeOutro_Moon");
        RideTo(3);
        Player.TeleportTo("Daycare_Bell");
        // By now the roll call is so full that a greeting still covers a name.
        Visit.Ticked -= bubbles.Look;
        GetLastHands();

        Assert.True(VXTeleportManager.CanTeleport(), "A teleport lock is left");
        Assert.True(SessionManager.IsSavingEnabled);
    }

    /// <summary>From the splash screen to the gates of the other levels.</summary>
    void PlayFirstDay()
    {
        ClockIn();
        TakeTheRide();
        AttendClass();
        WorkFirstShift();
        ClockOut();
        Play(HubSteps);
    }

    /// <summary>Takes the class's elevator once more, for the slushie machine, and comes back.</summary>
    void PostSleet()
    {
        VisitTrainingAgain();
        FreeSleet();
        Player.AimTeleport("Training_WayOut");
        UntilIn(Levels.Hub);
    }

    /// <summary>Takes the elevator to the creatures, and fetches the first present.</summary>
    void VisitDaycare()
    {
        if (Cabin.CurrentFloor?.Data.FloorNumber != 3)
            RideTo(3);

        PlayInTurn(RingForDaycare, GetFirstPresent);
    }

    internal void AttendClass() =>
        PlayInTurn(LearnThumbs, LearnToTeleport, LearnToGrab, SetUpProjector, WatchSlides, LearnToClap, TakeBreak, CallOperator);

    internal void WorkFirstShift() =>
        PlayInTurn(
            TakeOath,
            EatLunch,
            PlayMemoryGame,
            PocketSpectacles,
            PostBobbin,
            RepairToaster,
            BreakFingerTrap,
            DisguiseArsonist,
            SolveJigsaw,
            HandOverEvidence
        );

    /// <summary>
    /// Plays the parts of a scene that goes on by itself. Whoever starts it over leaves out the parts that went well, and tries all others:
    /// some may be over.
    /// </summary>
    void PlayInTurn(params ReadOnlySpan<Action> parts)
    {
        foreach (var part in parts)
        {
            if (_partsOver.Contains(part.Method.Name))
                continue;

            var missed = Visit.Missed?.Count ?? 0;
            try
            {
                part();
            }
            catch (Exception exception) when (Visit.Missed is not null && exception is not OperationCanceledException)
            {
                Visit.Miss(exception.Message);
            }

            if ((Visit.Missed?.Count ?? 0) == missed)
                _partsOver.Add(part.Method.Name);
        }
    }
}
