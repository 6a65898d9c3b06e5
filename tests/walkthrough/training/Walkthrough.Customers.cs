// The last four customers of the first shift.
internal sealed partial class Walkthrough
{
    internal void RepairToaster()
    {
        LookAtCustomer();
        ListenUntil("Butter_Toaster_Ticks");
        Picture("ButterCustomer");
        ListenUntil("Butter_Toaster_Orange");
        // The crank turns only while it is held, so the circles lie between Hold and Release. The
        // hand must be free again before the other controls are dragged.
        Player.Hold(ToasterKnob("crank_handle"));
        Player.CircleMouse(turns: 2);
        Picture("ToasterCranked");
        Player.Release();
        (string, float, float)[] controls = [("slider_knob", 0, -250), ("toggle_arm", 0, -200), ("dial_knob", 400, 0)];
        // Each control is moved along one axis only. Negative numbers go up: the slider by 250 and
        // the toggle by 200, while the dial goes 400 to the right.
        foreach (var (control, right, down) in controls)
            Player.Drag(ToasterKnob(control), right, down);

        LookAtCustomer();
        Picture("ToasterTried");
        ListenUntil("Butter_Goodbye_Morning");
        Picture("Toast");
        ListenUntil("Butter_Goodbye_Trouble");
        // This has to be checked before the Continue below, which ends the line during which the
        // butter must already be within reach. BreakFingerTrap grabs the same butter later.
        Visit.Until(
            static () => Visit.FindObject("butter").Get<AttachableItem>()!.CanBeSelected,
            seconds: 2,
            "the butter is on the counter while its giver still speaks"
        );
        Picture("ButterTossed");
        Player.Continue();
        Visit.Wait(3);
        EndStep();
    }

    internal void BreakFingerTrap()
    {
        ListenUntil("Arsonist_Trap_Stuck");
        Picture("TrapShown");
        // RubTrap expects the butter in the right hand, so it is grabbed before the trap is
        // touched.
        Player.Grab("butter");
        RubTrap();
        EndStep();
    }

    internal void DisguiseArsonist()
    {
        ListenUntil("Arsonist_Disguise_Party");
        Picture("DisguiseAsked");
        Player.Grab("bowler");
        Player.PutOn("Arsonist_Head");
        // This works only if PocketSpectacles has left them in the pocket.
        Player.TakeFromPocket("spectacles");
        Player.PutOn("Arsonist_Face");
        LookAtCustomer();
        ListenUntil("Arsonist_Lighter_Have");
        Picture("LighterOffered");
        // The lighter is needed beyond this step: SolveJigsaw melts the butter with it, and
        // HandOverEvidence gives it away.
        Player.Take("lighter");
        LookAtCustomer();
        ListenUntil("Arsonist_Goodbye_Lovely");
        EndStep();
        // WatchExit continues the last line itself, so it must not be continued before, or the
        // exit could begin unwatched.
        WatchExit("Arsonist");
    }

    internal void SolveJigsaw()
    {
        ListenUntil("Jigsaw_Puzzle_Sunset");
        Picture("JigsawCustomer");
        Player.Answer(yes: false);
        ListenUntil("Jigsaw_Puzzle_Duck");
        Picture("JigsawDuck");
        Player.Answer(yes: true);
        ListenUntil("Jigsaw_Puzzle_Butter");
        Picture("JigsawOnDesk");
        TakeOut("lighter");
        MeltButter();
        // The left hand fits the pieces because the right one still holds the lighter, which
        // MeltButter doesn't lay down.
        FitPieces(DesktopAction.LeftHand);
        ListenUntil("Jigsaw_Goodbye_Never");
        EndStep();
        WatchExit("JigsawCustomer");
    }

    internal void HandOverEvidence()
    {
        ListenUntil("Cop_Photo_Seen");
        Picture("Photo");
        Player.Answer(yes: true);
        ListenUntil("Cop_Evidence_Hand");
        Picture("EvidenceAsked");
        TakeOut("lighter");
        Player.PutOn("Cop_HandLeft");
        LookAtCustomer();
        ListenUntil("Cop_Goodbye_Closed");
        EndStep();
    }

    /// <summary>With the butter in the right hand.</summary>
    internal void RubTrap()
    {
        // The object is looked up once and kept, so that the loop can tell from it when the trap
        // has gone.
        var trap = Visit.FindObject("finger_trap");
        Player.Hold("finger_trap");
        Player.Wiggle(0.5f);
        Picture("Rubbing");
        for (var seconds = 0; trap.ActiveSelf; seconds++)
        {
            // After the first half second come up to four rubs of one second each. If the trap is
            // still there after 4.5 seconds, the play fails; if it breaks within the first half
            // second, the loop isn't entered at all.
            Assert.True(seconds < 4, "Rubbing doesn't break the trap");
            Player.Wiggle(1);
        }

        Player.Release();
        LookAtCustomer();
    }

    /// <summary>With the lighter in the right hand.</summary>
    internal void MeltButter()
    {
        var last = Visit.FindObject("piece_3").Get<AttachableItem>()!;
        Player.Hold("jigsaw_butter");
        Picture("Melting");
        // The lighter is held to the butter until piece_3 is no longer attached. Letting go
        // earlier could leave it stuck, and FitPieces could not pick it up.
        Visit.Until(() => !last.IsAttached, seconds: 3, "the butter has let go of both pieces");
        Player.Release();
        LookAtCustomer();
        Picture("Melted");
    }

    internal void FitPieces(DesktopAction hand)
    {
        // Pieces already in place are left out, so this can be called again after only some of
        // them have been fitted.
        var loose = Enumerable.Range(1, 3).Select(static number => $"piece_{number}").Where(static piece => !IsFitted(piece)).ToList();
        while (loose.Count > 0)
        {
            // One may lie on another.
            Player.Grab(loose[^1], hand);
            // The hand is asked what it really holds. If piece_3 is wanted but piece_2 lies on
            // top, piece_2 is fitted first and piece_3 is tried again in the next round.
            var taken = DeskPlayer.HeldBy(hand) ?? "nothing";
            // Removing fails for "nothing" and for whatever isn't a loose piece, so a bad grab
            // ends the play here and the loop can't go round forever.
            Assert.True(loose.Remove(taken), $"The hand has taken {taken}");
            Player.LookAt($"{taken}_slot");
            Picture("PieceAimed");
            Player.Put(hand);
            Assert.True(IsFitted(taken), $"{taken} is not in its hole");
        }

        LookAtCustomer();

        static bool IsFitted(string piece) => Visit.FindObject(piece).Get<AttachableItem>()!.IsAttachedToFinalAttachPoint;
    }

    /// <summary>
    /// The control is looked up within the toaster because its name need not be unique: LowerScreen
    /// drags a dial_knob too. The last collider below the part gives the point to grab, so a part
    /// must have at least one.
    /// </summary>
    internal static Vector3 ToasterKnob(string control) =>
        Visit.FindObject("toaster").Part(control).GetAllInChildren<Collider>()[^1].Bounds.Centre;

    /// <summary>Continues the last line, and follows the customer's double out of the door.</summary>
    void WatchExit(string customer)
    {
        // Inactive objects are included because the double is hidden until the customer leaves;
        // the wait below is for it to become active.
        var exit = Visit.FindObject($"{customer}_Exit").GetInChildren<Animator>(includeInactive: true)!.Object;
        Player.Continue();
        // The view is turned to the door before the double appears, so that the pictures don't
        // miss its first steps.
        Player.LookAt(exit.Transform.Position + 1.3f * Vector3.UnitY);
        Visit.Until(() => exit.ActiveInHierarchy, seconds: 5, $"{customer} is at the door");
        for (var i = 0; i < 4; i++)
        {
            Visit.Wait(0.7f);
            Picture($"{customer}Leaves");
        }

        LookAtCustomer();
    }
}
