using Vorlix.Locomotion;

// The whole game, as far as it is built, in the order of its steps.
public sealed partial class Walkthrough
{
    [Fact]
    public void From_the_splash_screen_to_new_hands()
    {
        Begin(Visit.FromTheStart());
        ClockIn();
        TakeTheRide();
        AttendClass();
        WorkFirstShift();
        ClockOut();

        Message();
        AnnexGate();
        ArriveInAnnex();
        LeaveByLobby();
        TrainingAgain();
        Sleet();
        Player.AimTeleport("Training_WayOut");
        UntilIn(Levels.Hub);
        RideTo(3);
        RingForDaycare();
        GetFirstPresent();

        Assert.True(VXTeleportManager.CanTeleport(), "A teleport lock is left");
        Assert.True(SessionManager.IsSavingEnabled);
    }

    internal void AttendClass()
    {
        Listen();
        Walk();
        Handle();
        SetUp();
        WatchSlides();
        Clap();
        TakeBreak();
        Call();
    }

    internal void WorkFirstShift()
    {
        Oath();
        Lunch();
        Memory();
        Pocket();
        Bobbin();
        Toaster();
        Trap();
        Disguise();
        Jigsaw();
        Evidence();
    }
}
