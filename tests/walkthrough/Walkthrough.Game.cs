using Vorlix.Locomotion;

// The whole game, in the order of its steps.
public sealed partial class Walkthrough
{
    /// <summary>From the splash screen to the last pair of hands.</summary>
    /// <inheritdoc cref="DeskPlayer(Visit, Func{IHeadsetSource, IHeadsetSource}?)"/>
    internal void PlayWholeGame(Func<IHeadsetSource, IHeadsetSource>? wrap = null)
    {
        Begin(Visit.FromTheStart(), wrap);
        ClockIn();
        TakeTheRide();
        AttendClass();
        WorkFirstShift();
        ClockOut();
        HearMessage();
        PostSleet();
        RideTo(3);
        RingForDaycare();
        GetFirstPresent();

        EnterAnnex();
        foreach (var play in (Action[])[.. FirstSteps, .. FireSteps, .. WindowSteps, .. PipeSteps, .. LastSteps])
            play();

        TakeGoldLift(Levels.Office);
        BringKey();
        HearOutHub();
        EnterDozewell();
        foreach (var play in DaySteps)
            play();

        TakeGoldLift(Levels.OfficeEnding);
        PlayEnding([.. RescueSteps, .. LastBranches.SelectMany(static branch => branch)]);
        WalkOverRoof();

        HearOutHub();
        EnterAnnexOvertime();
        ArriveInOvertime();
        foreach (var play in OvertimeSteps)
            play();

        ReturnFromOvertime("Annex_OvertimeOutro_Back");
        EnterDozewellOvertime();
        SeeNightsDrawings();
        foreach (var play in NightSteps)
            play();

        ReturnFromOvertime("Dozewell_OvertimeOutro_Moon");
        RideTo(3);
        Player.TeleportTo("Daycare_Bell");
        GetLastHands();

        Assert.True(VXTeleportManager.CanTeleport(), "A teleport lock is left");
        Assert.True(SessionManager.IsSavingEnabled);
    }

    /// <summary>Takes the class's elevator once more, for the slushie machine, and comes back.</summary>
    void PostSleet()
    {
        VisitTrainingAgain();
        FreeSleet();
        Player.AimTeleport("Training_WayOut");
        UntilIn(Levels.Hub);
    }

    internal void AttendClass()
    {
        LearnThumbs();
        LearnToTeleport();
        LearnToGrab();
        SetUpProjector();
        WatchSlides();
        LearnToClap();
        TakeBreak();
        CallOperator();
    }

    internal void WorkFirstShift()
    {
        TakeOath();
        EatLunch();
        PlayMemoryGame();
        PocketSpectacles();
        PostBobbin();
        RepairToaster();
        BreakFingerTrap();
        DisguiseArsonist();
        SolveJigsaw();
        HandOverEvidence();
    }
}
