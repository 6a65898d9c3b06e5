/*
 * Builds the staff door, the alarm's lever and the console with its dimmer, then sets the lights
 * for the places inside and outside the door. The parts know each other mainly through event
 * channels. The cap's channel opens the door, while the lever's settling becomes the enabling or
 * disabling of security, which the camera and the console hear. The slider's move event drives the
 * lamps, the photo's light and the colours together. The builders must have run before the
 * lighting is set up, because the console adds a light that is fetched there.
 */
using static MovementData;
using static Vorlix.Locomotion.VXTeleportPoint;

/// <summary>The staff door and the dark office behind it, with the alarm's switch and a photo of the artifact as it should be.</summary>
internal sealed class SecurityOffice(Museum museum) : MuseumWing(museum)
{
    /// <summary>
    /// The set must have parts lamp_1 to lamp_5, and the thresholds in LampOf are spread by this
    /// number, so change it together with the model.
    /// </summary>
    const int LAMPS = 5;

    static readonly Color _lampOn = Color.Hex("#FFC247");

    protected override string SetModel => "museum/office";

    protected override void Populate()
    {
        // Has to come first: PlaceConsole adds the Light to photo_light, and the Get below would
        // find none before that.
        SceneBuilder.BuildEach(PlaceStaffDoor, PlaceSwitch, PlaceConsole);

        var lamp = new Light
        {
            Color = Color.Hex("#FFB866"),
            Intensity = 3,
            Range = 1.9f,
        };
        Locator("office_lamp").Object.Add(lamp);
        var photoLight = Locator("photo_light").Object.Get<Light>()!;
        var screenLight = PlaceComponent(
            "Screens' light",
            new Light
            {
                Color = Color.Hex("#6FE8DC"),
                Intensity = 1.7f,
                Range = 2.4f,
            }
        );
        screenLight.Transform.LocalPosition = new Vector3(5.45f, 1.35f, 8.5f);
        // The photo's light belongs in the list although it starts at intensity 0, since the
        // slider raises it while the player stands here.
        Museum.LightPoints(
            [MuseumPlaces.Office],
            [lamp, photoLight, screenLight],
            new LightingConfig()
                .WithAmbient("#8C9CEC", "#6674CC", "#46489A", 0.7f)
                .WithKey("#8FA2E6", 0.16f, bounce: 0.2f)
                .WithLinearFog("#1C2148", 3, 14)
        );

        // From outside, the screens invite through the open door. Behind the shut one, nobody sees their light.
        var spilledLight = PlaceComponent(
            "Light through the door",
            new Light
            {
                Color = Color.Hex("#4A86FF"),
                Intensity = 1.5f,
                Range = 2.4f,
            }
        );
        spilledLight.Transform.LocalPosition = new Vector3(3.5f, 1.1f, 8.6f);
        // The screens' light serves both places, so a change to it shows in the office and in
        // front of the door.
        Museum.LightPoints([MuseumPlaces.Staff], [Museum.Pendant(1), screenLight, spilledLight]);
    }

    /// <summary>The staff door, which opens for good to a player in the guard's cap.</summary>
    void PlaceStaffDoor()
    {
        SecurityCameras.Place(Locator("camera_place"), MuseumPlaces.Staff, Color.WHITE);
        // Turns the cap's place on the head into two events. The camera above listens to them, and
        // so does the welcome that opens the door.
        PlaceComponent(
            "Cap on the head",
            new CheckForItemAttach
            {
                _AttachPointData = PlayerHead.HatPoint,
                _ItemToAttachData = AnnexItems.Cap,
                _Delegates = { OnItemAttached = AnnexChannels.CapOn, OnItemDetached = AnnexChannels.CapOff },
            }
        );

        var door = Locator("staff_door").Object;
        // Kinematic, so that only the slider movement shifts the door and no collision pushes it.
        door.Add(new Body { IsKinematic = true });
        // Opening runs the door's movement, makes the office a place to teleport to and raises
        // StaffDoorOpen. That event also ends the refusal in RefuseBareHeads.
        var unlock = PlaceComponent(
                "Museum_StaffDoor",
                new UnlockMuseumExhibit
                {
                    _DoorTriggeredObject = AddDoorMovement(),
                    _teleportPointsToUpdate = [new(MuseumPlaces.Office, Accessibility.Available)],
                    _Delegates = { OnPuzzleComplete = AnnexChannels.StaffDoorOpen },
                }
            )
            .Saved();
        unlock.Object.Add(new BasicEventSaveRequester { _Events = [AnnexChannels.StaffDoorOpen] });
        AnnexGoals.Office.CompletedBy(unlock, PuzzleCompleteResultBase.State.Complete);
        var welcome = Channel("Museum_StaffDoorWelcome");
        // Both must hold at once, in whichever order they came about. A cap put on elsewhere still
        // counts on arrival, but one taken off on the way doesn't. The welcome then goes through
        // the relay to OpenExhibit, and as both links are destroyed in overtime, the cap opens
        // nothing then.
        When("Museum_StaffWelcome", Heard(AnnexChannels.CapOn, until: AnnexChannels.CapOff), PlayerAt(MuseumPlaces.Staff))
            .Raises(welcome)
            .DestroyedInOvertime();
        ChannelRelay.On(welcome).Call(unlock.OpenExhibit).DestroyedInOvertime();
        RefuseBareHeads(door);
        PlaceCurtain();

        SliderTriggeredObject AddDoorMovement() =>
            door.Add(
                new SliderTriggeredObject
                {
                    _Movement = Along(MovementAxis.NegZ, 1.3f),
                    _ForwardMoveSettings =
                    {
                        _moveTime = 1.2f,
                        _easeType = Ease.InOutQuad,
                        _triggerSound = "Museum_Gate_Open",
                    },
                }
            );
    }

    /// <summary>
    /// Answers a hand that reaches for the shut door with a sound. The condition is a lambda, so it
    /// is asked anew and not fixed while building: once StaffDoorOpen has happened, or in overtime,
    /// there is no refusal.
    /// </summary>
    static void RefuseBareHeads(SceneObject door)
    {
        var isOpen = Happened(AnnexChannels.StaffDoorOpen);
        // Measured from the door's bounds as it is built, then raised by 0.2. As a child of the
        // door it moves along when the door slides.
        var middle = new SceneObject("Middle of the staff door", door.Transform)
        {
            Transform = { Position = Renderer.BoundsOf(door).Centre + 0.2f * Vector3.UnitY },
        }.Transform;
        // Up to the cap over its signs.
        ReachAnswer
            .Place("Museum_StaffDoorTried", middle, size: 0.85f, "Museum_CapWanted", _ => !Shifts.IsOvertime && !isOpen.AllConditionsMet)
            .Call(() => VXAudioManager.PlaySound3DAtTransform("MetalDetector_Fail", middle, 0.25f));
    }

    /// <summary>At night a curtain hides the staff door, which stays shut.</summary>
    void PlaceCurtain()
    {
        // Parented to the museum's root and not to the door, so the pose below is in the museum's
        // space and has to be changed by hand if the doorway moves.
        var place = new SceneObject("Office curtain", Museum.Root);
        place.Transform.SetLocalPose(new Vector3(2.76f, 0, 8.6f), Rotations.Euler(0, 90, 0));
        place.Transform.LocalScale = new Vector3(0.62f, 0.85f, 0.8f);
        EgyptWing.HangCurtain(place);
    }

    void PlaceSwitch()
    {
        // Links the lever to the SecuritySwitch on the same object: the lever raises it with the
        // index of the limit where it settles.
        var settled = Channel<IntEventData>("Museum_SecuritySwitch");
        // The start offset of 1 agrees with SecuritySystem and the console, which both begin as
        // enabled without having heard an event.
        var lever = Controls.Place(
            "lever_big",
            Locator("switch_place"),
            new AnchoredLever
            {
                _Movement = Controls.LeverSwing,
                _SettleOptions = Controls.SettleAtLimits(),
                _StartOffset = new(true, true, 1),
                _Delegates = { OnSettle = settled },
            }
        );
        lever.Object.Name = "Museum_AlarmSwitch";
        SaveObject.Persist(lever.Object, "Museum_AlarmSwitch", new SavableAnchoredObject())._lookForLoadablesInChildren = false;
        lever.Object.Add(
            new SecuritySwitch
            {
                _Listeners = { OnSecuritySwitchSettled = settled },
                _Delegates = { OnSecurityEnabled = AnnexChannels.SecurityEnabled, OnSecurityDisabled = AnnexChannels.SecurityDisabled },
            }
        );
        // The goal hangs on the event and not on the lever, so it is reached when the switch
        // settles anywhere but at 1.
        AnnexGoals.Alarm.CompletedBy(Flag.Place(AnnexChannels.AlarmOff, when: AnnexChannels.SecurityDisabled));
    }

    void PlaceConsole()
    {
        // One channel for all that follows the slider: the blends, the pool of light under the
        // photo, and the console with its lamps and light.
        var moved = Channel<TwoFloatEventData>("Museum_Dimmer");
        var slider = Controls.Place(
            "slider",
            Locator("slider_place"),
            new AnchoredSlider
            {
                _Movement = Controls.SliderTravel,
                _StartOffset = new(true, true, 0),
                _Delegates = { OnMove = moved },
            }
        );
        slider.Object.Name = "dimmer_slider";

        ReachAnswer.PlaceWobble(Set.Part("doughnut"), size: 0.09f, "Collide_Cushion", new Vector3(0, 25, 9));
        ReachAnswer.PlaceWobble(Set.Part("keypad"), size: 0.15f, "Button_Press_Small", new Vector3(3, 0, 2));
        var photo = EgyptWing.Thing("photo", Locator("photo_place"));
        photo.Transform.LocalScale = new Vector3(1.13f);
        // Made into a list because the screens are used three times below, for the blend, the
        // pictures and the bands, and Blend takes its first element by index.
        var screens = Enumerable.Range(1, 3).Select(i => Set.Part($"screen_{i}")).ToList();
        // The lamp alone would hardly show beside the screens, so they fade as it grows. The photo's label is read in the dark, too.
        Blend([photo], "#727CAC", "#FFFFFF");
        Blend([Set.Part("photo_bulb")], "#4A4F78", "#FFFFFF");
        Blend(screens, "#FFFFFF", "#A09A96");
        var pool = Set.Part("photo_pool");
        // Matches the slider's start at 0. Later values come from the component below, which hears
        // the slider move.
        pool.Get<Renderer>()!.SetInstancedProperty(ShaderProps.VISIBILITY, 0);
        pool.Add(
            new InstancedValueConnectedObject
            {
                _PropertyName = "_Visibility",
                _Renderers = [pool.Get<Renderer>()!],
                _TrackedObjectMovementData = slider.Movement,
                _Listeners = { OnTrackedObjectMove = moved },
            }
        );
        // The console sets the intensity to the slider's normalized amount, so half way gives 0.5
        // and the end gives 1.
        var light = new Light
        {
            Color = Color.Hex("#FFE3A8"),
            Intensity = 0,
            // So far that it counts for more than the caveman's fire: a picture has room for four lights.
            Range = 3.2f,
        };
        // Both pictures are made once, and _recording only picks between them. A missing seat
        // counts like an empty one and gives the robbed picture. The choice is made when the
        // player comes in or security is switched, so taking the bone doesn't change a picture
        // already showing.
        var (full, robbed) = (ScreenPictures.Recording(hasBone: true), ScreenPictures.Recording(hasBone: false));
        var boneSeat = new AttachPointReference(AttachPointKind(DinosaurWing.CASE_BONE_SEAT));
        slider.Object.Add(
            new SecurityConsoleLights
            {
                _lightRenderers = [.. Enumerable.Range(1, LAMPS).Select(LampOf)],
                _onColor = _lampOn,
                _offColor = Color.BLACK,
                _light = Locator("photo_light").Object.Add(light),
                _movementEvent = moved,
                _onSecurityEnabled = AnnexChannels.SecurityEnabled,
                _onSecurityDisabled = AnnexChannels.SecurityDisabled,
                _audioLoop = "Security_Console_Loop",
                _staticLoop = "Security_Static_Loop",
                _dingSound = "Security_Ding",
                _point = MuseumPlaces.Office,
                _tvs = [.. screens.Select(static screen => screen.Get<MeshRenderer>())],
                _bands = [.. screens.SkipLast(1).Select(PlaceBand)],
                _recording = () => boneSeat.Component?.AttachedItem is null ? robbed : full,
                _noSignalMaterial = ScreenPictures.NoSignal(PlaceComponent("No signal", ScreenPictures.Slides)),
            }
        );

        // With the slider, from dark to full light.
        void Blend(IReadOnlyList<SceneObject> things, string dark, string lit) =>
            things[0]
                .Add(
                    new InstancedColorConnectedObject
                    {
                        _PropertyName = "_Color",
                        _Renderers = [.. things.Select(static thing => thing.Get<Renderer>()!)],
                        _MinColor = Color.Hex(dark),
                        _MaxColor = Color.Hex(lit),
                        _TrackedObjectMovementData = slider.Movement,
                        _Listeners = { OnTrackedObjectMove = moved },
                    }
                );

        // Drifts slowly down the screen and up again.
        static SceneObject PlaceBand(SceneObject screen)
        {
            // The band starts at the top and covers 0.22 in 7 seconds. Yoyo sends it back the same
            // way, so a round takes 14. The small Z offset keeps it out of the screen's own plane,
            // where the two surfaces would flicker.
            const float TRAVEL = 0.11f, // metres from the screen's middle
                TIME = 7; // seconds
            var band = EgyptWing.Thing("signal_band", screen.Transform);
            band.Transform.LocalPosition = new Vector3(0, TRAVEL, -0.003f);
            Tween
                .LocalPosition(band.Transform, new Vector3(0, -TRAVEL, -0.003f), TIME)
                .Ease(Ease.InOutSine)
                .Loops(Tween.INFINITE, LoopKind.Yoyo);
            // Hidden at first, as the cameras start active. ToggleCameras shows the bands when
            // security goes off.
            band.ActiveSelf = false;
            return band;
        }

        // The extra half keeps the thresholds off both ends: 1 / 5.5 is about 0.18 and 5 / 5.5
        // about 0.91. So no lamp is lit at 0, and the last lights shortly before the slider's end.
        SecurityConsoleLights.RendererPairs LampOf(int i) =>
            new() { meshRenderer = Set.Part($"lamp_{i}").Get<MeshRenderer>()!, threshold = i / (LAMPS + 0.5f) };
    }
}
