// The class, from the arrival in the training until the trainer sends the player to the snack bar.
internal sealed partial class Walkthrough
{
    /// <summary>
    /// Read only waits and never dismisses a line, so each line here needs its own reply: the first
    /// is continued, the second gets a yes and the third a no, which puts both answers to use.
    /// </summary>
    internal void LearnThumbs()
    {
        Read("Class_Hello_Found");
        Player.Continue();
        Read("Class_Thumbs_Hear");
        Player.Answer(yes: true);
        Read("Class_Thumbs_Sue");
        Player.Answer(yes: false);
        EndStep();
    }

    internal void LearnToTeleport()
    {
        Read("Class_Walk_Bench");
        Player.TeleportTo("Training_Bench");
        Read("Class_Pins_Colours");
        Player.Continue();
        EndStep();
    }

    internal void LearnToGrab()
    {
        Read("Class_Take_Mug", thenWait: 3);
        GoTo("Training_Bench");
        Player.Grab("mug_1");
        Read("Class_Put_Tray");
        Player.PutOn("tray_ring");
        Read("Class_Throw_Bin");
        Player.Grab("block_3");
        // Throws what the right step before it has put in hand, here block_3; without the grab
        // there would be nothing to throw.
        ThrowAtBin();
        Read("Class_Lost_ComesHome");
        EndStep();
    }

    internal void SetUpProjector()
    {
        Read("Class_Desk_Go");
        // A rough look at the arrow is enough, although the phone's point lies in line with it.
        Player.LookAt(Visit.FindObject("Training_Desk").Transform.Position + new Vector3(1.1f, 0.6f, 0.12f));
        // This is checked before the teleport, while the view is still the rough one from above.
        // Afterwards it would no longer show that such a look is enough to mark the desk.
        Visit.Expect(Visit.Find<TeleportAim>().Marked?.Data.Name == "Training_Desk");
        Player.TeleportTo("Training_Desk");
        Read("Class_Dial_Handles");
        Player.Continue();
        Read("Class_Dial_Turn", thenWait: 3);
        LowerScreen();
        Read("Class_Fetch_Shelf");
        Player.TeleportTo("Training_Shelves");
        Picture("Shelves");
        Player.Grab("carousel");
        Read("Class_Load_Back");
        // The carousel was grabbed at the shelves and is carried along, because its place is at
        // the desk.
        Player.TeleportTo("Training_Desk");
        Picture("Ghost");
        Player.PutOn("carousel_place");
        Read("Class_Power_Push");
        PushPowerButton();
        Read("Class_Lights_Off");
        EndStep();
    }

    internal void WatchSlides()
    {
        GoTo("Training_Desk");
        // Each word completes the name of a line, so "Pull" waits for Class_Slides_Pull. Every
        // line is followed by one pull of the lever, three in all.
        foreach (var line in (string[])["Pull", "Orange", "Cabin"])
        {
            Player.LookAt(new Vector3(-2, 1.1f, 1));
            Read($"Class_Slides_{line}");
            // This lever is dragged 700 down instead of the usual 300.
            PullLeverAt("lever_place", down: 700);
            var screen = Headset.HeadCamera!.Transform.PointToLocal(Visit.FindObject("slide_place").Transform.Position);
            // In the space of the head, Y is up and Z is ahead, so this is how far the screen lies
            // above or below the line of sight. At 2 ahead and 0.5 up it is 14 degrees, which
            // passes; at 1 up it is about 27, which doesn't. A screen behind the head gives more
            // than 90. What lies to the side isn't measured.
            Visit.Expect(MathF.Abs(float.RadiansToDegrees(MathF.Atan2(screen.Y, screen.Z))) < 25, "the screen is in view");
            Picture("Pulled");
        }

        Read("Class_Slides_Done");
        PushPowerButton();
        EndStep();
    }

    internal void LearnToClap()
    {
        Read("Class_Clap_Dark");
        Player.Click(DesktopAction.Clap);
        Player.Click(DesktopAction.Clap);
        Read("Class_Fuse_Same");
        EndStep();
    }

    internal void TakeBreak()
    {
        Player.LookAt(new Vector3(-1.4f, 1.15f, 1));
        Read("Class_Break_Options");
        // The next line is awaited only after the return from the options, so the break must be
        // over before the class goes on.
        GoToOptions();
        ResumeFromOptions();
        Read("Class_Rested_ThisYear");
        EndStep();
    }

    internal void CallOperator()
    {
        Read("Class_Ask_Help");
        Player.TeleportTo("Training_Phone");
        Picture("Phone");
        PullLeverAt("help_place");
        Read("Operator_Hint_Intro_01");
        Player.Answer(yes: true);
        Read("Training_Hint_Question_Vague");
        Player.Continue();
        Read("Operator_Hint_More_02");
        Player.Answer(yes: true);
        Read("Training_Hint_Question_Specific");
        // The last question is answered with a raised hand, not with yes or no as the others are.
        Player.Click(DesktopAction.RaiseHand);
        Read("Class_Over_Snacks", thenWait: 1);
        // Once the hand is raised, no hint may still be on show. The second of waiting in the line
        // above gives the box time to close.
        Visit.Expect(Scenes.FindAll<TextHintController>().TrueForAll(static hints => hints.GetActiveTextBox() is null));
        Player.TeleportTo("Training_Snacks");
        EndStep();
    }

    internal void ThrowAtBin()
    {
        // Aims 0.35 above the position of the bin, not at the position itself. Something must be
        // in hand already.
        Player.ThrowAt(Visit.FindObject("bin").Transform.Position + new Vector3(0, 0.35f, 0));
    }

    internal void LowerScreen() => Player.Drag("dial_knob", right: 500, down: 0);

    internal void PushPowerButton()
    {
        Player.Click("button_place");
    }

    /// <param name="place">The name of the locator on which the lever stands.</param>
    internal void PullLeverAt(string place, int down = 300)
    {
        var lever = Visit.FindObject(place).GetInChildren<AnchoredLever>()!;
        // The place is only a locator, so the drag starts at the middle of the sphere collider of
        // the lever that stands on it. A positive number pulls down, and nothing moves sideways.
        Player.Drag(lever.Object.GetInChildren<SphereCollider>()!.Bounds.Centre, right: 0, down);
    }

    /// <summary>Waits for a line without continuing any, and takes a picture of it.</summary>
    void Read(string term, float thenWait = 0.3f)
    {
        // If the line doesn't come until an earlier one is continued, the caller has to do that
        // first, or the 12 seconds run out. The short wait afterwards comes before the picture,
        // and callers lengthen it where they need more time.
        Visit.UntilSaid(term, seconds: 12);
        Visit.Wait(thenWait);
        Picture(term);
    }
}
