// The museum's entrance: the metal detector with its guard, the ticket booth, and in overtime the time capsule.
internal sealed partial class Walkthrough
{
    /// <summary>
    /// Tries to carry the spoon through the metal detector's arch, is stopped by the guard, and puts it back on its tray.
    /// </summary>
    internal void TryArchWithMetal()
    {
        var guard = Visit.Find<SecurityGuardCharacter>();
        var mat = guard._BlockMetalDetectorLocation;
        GoTo("Museum_Lobby");
        Player.Grab("spoon");
        Player.AimTeleport("Museum_Hall");
        Visit.Until(() => Vector3.Distance(guard.Transform.Position, mat.Position) < 0.05f, seconds: 1, "the guard is on his mat");
        Picture("Guard on the mat");
        Visit.UntilSaid("Guard_Metal1_Line");
        Visit.Expect(Here == "Museum_Lobby");

        Player.PutOn("spoon_place");
        EndStep();
    }

    /// <summary>
    /// While slush falls on the guard's mat, lures the guard there with metal. The guard runs off in the elevator, which comes back.
    /// </summary>
    internal void SoakGuard()
    {
        var exit = Visit.Find<GuardGoesToBathroom>();
        GoTo("Museum_Lobby");
        Player.Grab("spoon");
        Player.AimTeleport("Museum_Hall");
        Visit.Until(
            () => Visit.Find<SecurityGuardCharacter>().CurrentStateIndex == (int)SecurityGuardCharacter.State.Wet,
            seconds: 1,
            "the guard is wet"
        );
        Visit.Wait(1.2f);
        Picture("Guard soaked");
        Visit.Until(() => Visit.Find<SecurityGuardCharacter>().IsRunningAway(), seconds: 4, "the guard runs");
        Visit.Wait(0.5f);
        Picture("Guard runs");
        Visit.Until(() => exit.IsComplete, seconds: 10, "the guard is gone");
        Visit.Wait(1);

        Player.PutOn("spoon_place");
        TakeMetalThroughArch();
        EndStep();
    }

    /// <summary>Nobody minds the spoon once the guard is gone.</summary>
    internal void TakeMetalThroughArch()
    {
        GoTo("Museum_Lobby");
        Player.Take("spoon");
        Player.TeleportTo("Museum_Hall");
        Player.TeleportTo("Museum_Lobby");
        Player.PutOn("spoon_place");
    }

    /// <summary>Passes the arch without metal, picks up the green ticket, and feeds it to the clerk.</summary>
    internal void FeedGreenTicket()
    {
        GoTo("Museum_Booth");
        Player.Grab("green_ticket");
        Player.PutOn("Ticket slot");
        Visit.Until(() => Visit.Find<UnlockMuseumExhibit>("Museum_DinosaurGate").IsComplete, seconds: 10, "the dinosaurs' gate is open");
        Visit.Wait(2);
        EndStep();
    }

    /// <summary>Carries the gold ticket to the booth. The clerk eats it, opens Egypt, and leaves the cabinet's key on a nail.</summary>
    internal void FeedGoldTicket()
    {
        GoTo("Museum_Booth");
        Player.PutOn("Ticket slot");
        Visit.Until(() => Visit.Find<UnlockMuseumExhibit>("Museum_EgyptGate").IsComplete, seconds: 8, "Egypt's gate is open");
        Picture("Gold ticket eaten");
        Visit.Until(() => !Visit.Find<TicketTakerCharacter>().Object.ActiveSelf, seconds: 8, "the clerk has gone home");
        Picture("Booth shut");
        Player.Take("cabinet_key");
        EndStep();
    }

    /// <summary>Night shift: buries the time capsule in the caveman's floor, and finds it in the cloakroom, fifteen years older.</summary>
    internal void BuryCapsule()
    {
        GoTo("Museum_Hall");
        Player.LookAt("capsule");
        Picture("Capsule");
        Player.Grab("capsule");
        SendCapsuleThroughTime();
        Visit.Expect(Visit.Find<TimeCapsule>().CurrentStateIndex == TimeCapsuleBuilder.YEARS - TimeCapsule.SLOW_SPEED_AGE_AMOUNT);
        EndStep();
    }

    /// <summary>
    /// Takes the knob from the record player, fits it, turns it to the hare, and buries the capsule again.
    /// The capsule's button then frees Eon.
    /// </summary>
    internal void FindEon()
    {
        GoTo("DanceClub_Deck");
        Player.Grab("capsule_knob");
        Player.Pocket();
        GoTo("DanceClub_Door");
        Player.Grab("capsule");
        GoTo("Museum_Hall");
        Player.PutOn("capsule_place");
        Player.TakeFromPocket("capsule_knob");
        var capsule = Visit.Find<TimeCapsule>().Transform;
        var stand = capsule.Position;
        Player.PutOn("CapsuleSocket");
        Visit.Expect(Vector3.Distance(stand, capsule.Position) < 0.002f);
        Picture("Knob fitted");
        Player.Grab("capsule");
        Player.Use();
        Picture("Knob at the hare");
        SendCapsuleThroughTime();
        Visit.Expect(Visit.Find<TimeCapsule>().CurrentStateIndex == 0);

        // The button is a step away.
        Player.LookAt("cap_button");
        Player.Step(DesktopAction.Forward, seconds: 0.6f);
        Player.Click("cap_button");
        Visit.Wait(1.5f);
        Picture("Capsule open");
        PostFromClub(Creatures.Eon);
        EndStep();
    }

    /// <summary>Carries the capsule to the caveman's pit, and rides to the club, where it stands on the cloakroom's shelf.</summary>
    void SendCapsuleThroughTime()
    {
        Visit.Expect(DeskPlayer.HeldBy() == "capsule");
        GoTo("Museum_Caveman");
        // Over the edge of the stones, into the hole.
        Player.PutOn(Visit.FindObject("time_pit").Transform.Position + 0.32f * Vector3.UnitY);
        Picture("Buried");
        GoTo("DanceClub_Door");
        Player.LookAt("capsule");
        Picture("In the cloakroom");
    }
}
