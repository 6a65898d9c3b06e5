/// <summary>
/// Floor 4, in the training's colours: the way back into class and shift, a piece of the player's car, and the staff camera.
/// </summary>
internal sealed class TrainingGate() : GateFloor(4, Levels.Training)
{
    const float POSE_SECONDS = 12; // long enough to read how to pose
    const float FLASH_SECONDS = 0.15f;

    protected override string Sitters => "sitters_training";
    protected override ColorPaletteData ColorScheme => Colors("#F3E3C8", "#7FA396", "#CFA77E", "#D98E7E", "#2F6B6B", "#7FA396");

    protected override LightingConfig Lighting =>
        new LightingConfig()
            .WithAmbient("#F0E8E0", "#D8D2CC", "#8C7A86", 0.62f)
            .WithKey("#FFE6C0", 0.36f, bounce: 0.3f)
            .WithLinearFog("#F3DEC6", 7, 45);

    protected override Outlook DomeOutlook => new() { Yaw = 100, Pitch = 10 };

    protected override void Populate()
    {
        base.Populate();
        var scanner = PlaceScanner("Day", Level, Locator("day_scanner_place"), "TrainingGate_Again");
        // The override pairs the hub level with a scanner state that is passed as a plain number,
        // hence the cast.
        scanner._initialStateOverrides = [new(Levels.Hub, (int)LevelEntryHandScanner.State.Available)];
        PlaceExhibit("car_piece", "TrainingGate_Exhibit");
        PlaceStaffCamera();
    }

    protected override void FurnishHall(SceneObject hall)
    {
        var place = hall.Part("slushie_place").Transform;
        SlushieBuilder.PlaceScenery(place);
        var lamp = new Light
        {
            Color = Color.Hex("#FFC67A"),
            Intensity = 3.2f,
            Range = 3.5f,
        };
        // The lamp hangs 2.2 up and 0.6 forward, about 2.28 from the origin of the place, so its
        // range of 3.5 reaches past it.
        Place("Light over the counter", place, lamp).Transform.LocalPosition = new Vector3(0, 2.2f, 0.6f);
    }

    /// <summary>Rehearses the raised hand of the Annex's dance. The camera's aim is no better than the player's.</summary>
    void PlaceStaffCamera()
    {
        // Pushed and left drive the detector, posed and missed are its answers. A push on the
        // button starts the pose, and leaving the dome's teleport point calls it off.
        var (pushed, left) = (Channel("StaffCamera_Pushed"), Channel("StaffCamera_Left"));
        var (posed, missed) = (Channel("StaffCamera_Posed"), Channel("StaffCamera_Missed"));

        var camera = Model.Load("gallery/staff_camera").Place("camera", Locator("camera_place"));
        LocalisedText.Place(camera.Part("button_text").Transform, "StaffCamera_Sign", Palette.Ink, size: 0.042f, maxWidth: 0.2f);
        Controls.PlaceButton("button_small", camera.Part("button_place").Transform, pushed).Object.Name = "StaffCamera_Button";
        Place("StaffCamera_Away", new TeleportPointEvents { _TeleportPoint = Point(Places.Dome), _Delegates = { OnPointExit = left } });

        // The camera's forward axis is the way that its sitter looks.
        var pose = SignPoses.Of(Gesture.RaiseHand, camera.Transform);
        camera.Add(
            new BodyPoseDetector
            {
                _Poses = [pose],
                _angleMarginOfError = SignPoses.MARGIN,
                _timeToMatchPose = POSE_SECONDS,
                _completable = false,
                _Listeners = { OnSequenceStart = pushed, OnSequenceCancel = left },
                _Delegates = { OnSequenceSuccess = posed, OnSequenceFail = missed },
            }
        );

        var hand = camera.Part("cardboard_hand");
        // Read before the BodyPoseDebugObject is attached, so this is the model's own resting
        // rotation. It is written back whenever a try ends.
        var lowered = hand.Transform.LocalRotation;
        hand.Add(new BodyPoseDebugObject { _trackedBodyPart = VXInput.Controller.RHandController });
        var prompt = camera.Add(new KeyPrompt(KeyHint.Tap(DesktopAction.RaiseHand, "StaffCamera_Key")) { Enabled = false });
        // OnPoseActive is static and not tied to this detector, so the filter on this very pose
        // keeps other poses from turning on the key hint and the timer's sound here.
        ChannelRelay
            .On(BodyPoseDetector.OnPoseActive)
            .Is(pose)
            .Call(() => prompt.Enabled = true)
            .Call(() => VXAudioManager.PlaySound3DAtTransform("StaffCamera_Timer", hand.Transform));
        // A try can end in three ways, and each has to clear up: without left, a player who walks
        // off would leave the key hint on.
        foreach (var ended in (BasicEventData[])[posed, missed, left])
            ChannelRelay.On(ended).Call(() => (prompt.Enabled, hand.Transform.LocalRotation) = (false, lowered));

        var flash = camera.Part("flash");
        var (blank, glove, fern) = (PlacePhoto("photo_blank"), PlacePhoto("photo_glove"), PlacePhoto("photo_fern"));
        // Only the blank photo shows before the first try.
        flash.ActiveSelf = glove.ActiveSelf = fern.ActiveSelf = false;
        // Success shows the glove and failure the fern. Each pass has its own photo variable, so
        // each callback keeps the right one. The channel is heard twice: at once for the picture,
        // and 0.15 seconds later to end the flash.
        foreach (var (taken, photo) in (ReadOnlySpan<(BasicEventData, SceneObject)>)[(posed, glove), (missed, fern)])
        {
            ChannelRelay.On(taken).Call(() => TakePhoto(photo));
            ChannelRelay.On(taken).After(FLASH_SECONDS).Call(() => flash.ActiveSelf = false);
        }

        void TakePhoto(SceneObject photo)
        {
            // All three go off first, so a new photo replaces the last: after a success and then a
            // failure, the glove goes and the fern comes. The blank one doesn't return.
            blank.ActiveSelf = glove.ActiveSelf = fern.ActiveSelf = false;
            flash.ActiveSelf = photo.ActiveSelf = true;
            VXAudioManager.PlaySound3DAtTransform("StaffCamera_Flash", flash.Transform);
            Effects.Spawn(Effects.Puff, flash.Transform.Position);
            Effects.Spawn(Effects.StarBurst, photo.Transform.PointToWorld(new Vector3(0, 0.5f, -0.1f)));
        }
    }
}
