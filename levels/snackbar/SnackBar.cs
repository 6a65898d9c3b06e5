/// <summary>
/// The snack bar behind the classroom's arch, where the player has lunch and works a first shift. Only having passed is saved.
/// </summary>
/// <param name="classroom">Already built. The snack bar shares its floor and its teleport region.</param>
internal sealed class SnackBar(Classroom classroom) : SceneBuilder
{
    /// <summary>
    /// Set first in Build. The placing methods and their callbacks read it, so none of them may run
    /// before that.
    /// </summary>
    Storefront _store = null!;

    public override void Build()
    {
        _store = new Storefront(classroom);
        // The openers made with the teleport points go into the controller that PlacePassed
        // returns, and the shift gets that controller. That is why the points come before it and
        // the shift last.
        var passed = PlacePassed(PlaceTeleportPoints());
        PlaceSurroundings();
        PlaceHelpLever();
        PlaceSlushieMachine();

        var lunch = new Lunch(_store);
        lunch.Build();
        // The order matters, because Storefront hands things on from one customer to a later one.
        // The third brings the butter with which the fourth is freed, and the fourth's lighter
        // serves the fifth and the last.
        CustomerVisit[] visits =
        [
            new MemoryVisit(),
            new LostPetVisit(),
            new ButterVisit(),
            new ArsonistVisit(),
            new JigsawVisit(),
            new CopVisit(),
        ];
        new Shift(_store, passed, visits).Build(lunch.Opened);
    }

    /// <summary>Returns the props that open the points: those of the snack bar when the class is over, and the way out.</summary>
    List<TriggeredObjectBase> PlaceTeleportPoints()
    {
        // A copy, taken before the snack bar's points are placed, so none of those can slip into
        // the classroom's group linked below.
        VXTeleportPointData[] classPoints = [.. classroom.TeleportPoints];
        var snacks = classroom.PlaceTeleportPoint(TrainingPlaces.Snacks, new Vector3(2.1f, 0, 3.1f), new Outlook { Yaw = 42, Pitch = 2 });
        var till = classroom.PlaceTeleportPoint(TrainingPlaces.Till, new Vector3(3.05f, 0, 5.4f), new Outlook { Yaw = 178, Pitch = 13 });
        var slushie = classroom.PlaceTeleportPoint(
            TrainingPlaces.Slushie,
            new Vector3(1.6f, 0, 5.6f),
            new Outlook { Yaw = -90, Pitch = 14 }
        );
        var wayOut = new LevelEntryTeleportPoint { _Data = TrainingPlaces.WayOut, _startingChosenLevel = Levels.Hub };
        // This point is made here and not by the classroom, so it borrows the till's footsteps.
        wayOut.Data._footstepSubstance = till.Data.GetFootstepSubstance();
        Place(wayOut.Data.Name, classroom.Root, wayOut).Transform.LocalPosition = new Vector3(4.2f, 0, 6.7f);

        // Snacks is the one point in both this group and the next, so the way from the classroom
        // to the till or the slushie machine leads through it.
        VXTeleportPointData.LinkAll([.. classPoints, snacks.Data]);
        VXTeleportPointData.LinkAll(snacks.Data, till.Data, slushie.Data);
        // Not from the arch: there the way out is in line with the till, and would be marked in its place.
        VXTeleportPointData.LinkAll(till.Data, slushie.Data, wayOut.Data);
        till._retrievalPoints = [HomeAt(3.3f, 4.6f), HomeAt(2.75f, 4.92f), HomeAt(3.36f, 4.92f)];

        // While a customer's thing stands on the desk, lost items come home in front of it.
        var (usual, inFront) = (
            till._retrievalPoints,
            (VXTeleportPoint.ItemRetrievalPoint[])[HomeAt(2.69f, 4.93f), HomeAt(3.42f, 4.98f), HomeAt(3.34f, 4.68f)]
        );
        // Items recalled from now on and those already lying loose go to the same three places.
        // MakeRoomOnDesk fills them in order and then stacks: the widest goes to the first at 0.06
        // m, a fourth item to the first again at 0.18 m.
        ChannelRelay
            .On(_store.DeskPoint.OnItemAttached)
            .Call(() => till._retrievalPoints = inFront)
            .Call(() => _store.MakeRoomOnDesk(inFront));
        // Changes only where later recalls go. Items that were moved to the front stay there.
        ChannelRelay.On(_store.DeskPoint.OnItemDetached).Call(() => till._retrievalPoints = usual);

        // The same trainer is still in the classroom, until the player is here.
        var entered = TrainingChannels.SnackBarEntered;
        // Any of the three points counts as being here. The way out doesn't, as it is reached only
        // from the till or the slushie machine.
        When("SnackBar_Entered", AnyOf(PlayerAt(snacks.Data), PlayerAt(till.Data), PlayerAt(slushie.Data))).Raises(entered);
        Sequence("SnackBar_TrainerAppears", Hide(_store.Trainer).Delayed(0.05f), WaitFor(Happened(entered)), Show(_store.Trainer))
            .StartedWithScene();
        Place(
            "Fridge",
            classroom.Root,
            new AmbianceSource { _audioClipName = "SnackBar_Ambience_Loop", _activePoints = [snacks.Data, till.Data, slushie.Data] }
        );

        // The first three open when the class is over. The way out hears no channel, so it is left
        // to the controller in PlacePassed, which holds all four.
        return
        [
            Opener(snacks, TrainingChannels.ClassOver),
            Opener(till, TrainingChannels.ClassOver),
            Opener(slushie, TrainingChannels.ClassOver),
            Opener(wayOut, null),
        ];

        // Beside the desk point, which a customer's thing may fill.
        VXTeleportPoint.ItemRetrievalPoint HomeAt(float x, float z) =>
            new(_store.PlaceLocator("Lost and found", _store.DeskPoint.Transform.Position with { X = x, Z = z }));

        static TeleportPointTriggeredObject Opener(VXTeleportPoint point, BasicEventData? opened)
        {
            // Blocked from the start, so the point can't be used until its opener plays forward.
            point.Data._accessibility = VXTeleportPoint.Accessibility.Blocked;
            return new SceneObject($"{point.Data.Name}_Opener").Add(
                new TeleportPointTriggeredObject { _TeleportPoint = point, _Listeners = { PlayForward = opened } }
            );
        }
    }

    /// <summary>A player who has passed finds all points open, the pack in place and saving on.</summary>
    TriggeredObjectController PlacePassed(List<TriggeredObjectBase> openers)
    {
        // Shared by the shutter and the light on the floor, with the same easing, so that the
        // light grows in step with the opening.
        const float RISE_TIME = 1.4f; // seconds
        var shutter = new SliderTriggeredObject
        {
            _Movement = MovementData.Along(MovementData.MovementAxis.Y, 2.36f),
            _ForwardMoveSettings =
            {
                _moveTime = RISE_TIME,
                _easeType = Ease.InOutSine,
                _triggerSound = "Storefront_Shutter",
            },
        };
        _store.Locator("way_out_shutter").Object.Add(shutter);
        var lightOnFloor = _store.Locator("way_out_light");
        // Almost nothing along Z, the axis on which the scaler below stretches it, so hardly any
        // light shows while the shutter is down.
        lightOnFloor.LocalScale = new Vector3(1, 1, 0.01f);
        var sunrise = new ScalerTriggeredObject
        {
            _Movement = MovementData.Along(MovementData.MovementAxis.Z, 1),
            _ForwardMoveSettings = { _moveTime = RISE_TIME, _easeType = Ease.InOutSine },
        };
        lightOnFloor.Object.Add(sunrise);
        var lamp = _store.Locator("way_out_lamp").Object;
        lamp.Add(
            new Light
            {
                Color = Color.Hex("#FFD08A"),
                Intensity = 3,
                Range = 2.8f,
            }
        );
        // Two copies of the same text stand at one locator. Forward turns the grey one off and the
        // amber one on, together with the daylight and the lamp.
        var sign = new SceneObject("WayOut_Sign").Add(
            new ToggleTriggeredObject
            {
                _ObjectsToToggle =
                [
                    new(Letter(Color.Hex("#6F6A80")), _forwardIsOn: false),
                    new(Letter(Palette.Amber)),
                    new(_store.Locator("way_out_daylight").Object),
                    new(lamp),
                ],
            }
        );
        // Without this both copies of the text would show at once until the sign is first played.
        sign.ToggleAllObjects(forward: false);

        // One saved state stands for the whole pass. Whatever must look different for a player who
        // has passed belongs in this list, or it would be missing after a restore.
        var passed = new SceneObject("Training_Passed")
            .Add(new TriggeredObjectController { _TriggeredObjects = [.. openers, shutter, sunrise, sign] })
            .Saved();
        // The goal follows the controller's state, so whoever brings the controller to Forward
        // completes the goal too.
        passed.Object.Add(
            new StateMachineGoalCompleter { _goalStateSet = new(TrainingGoals.Passed, [(int)TriggeredObjectBase.State.Forward]) }
        );

        var hasPassed = When("Training_HasPassed", InState(passed, TriggeredObjectBase.State.Forward));
        // Asked only once the saved state is back. Before that, a player who has passed would look
        // like a new one and lose the pack.
        ChannelRelay.On(LevelRestorer.Restored).Unless(hasPassed).Call(static () => Player.instance!.ToggleFannyPack(false));

        // The toggler is deaf for the scene's first half second.
        new SceneObject("Training_Saving").Add(
            new BoolEventSavingToggler { _Events = [TrainingChannels.Busy], _invertIncomingBool = true }
        );
        // One second is past that half second. The toggler inverts what it hears, so true turns
        // saving off until the player has passed.
        ChannelRelay.On(LevelRestorer.Restored).Unless(hasPassed).After(1).Raise(TrainingChannels.Busy, true);
        return passed;

        SceneObject Letter(Color color) =>
            LocalisedText.Place(_store.Locator("way_out_text"), "SnackBar_WayOut", color, 0.17f, maxWidth: 0.9f).Object;
    }

    void PlaceSurroundings()
    {
        LocalisedText.Place(_store.Locator("register_text"), "SnackBar_Takings", Palette.Amber, 0.08f, maxWidth: 0.24f);
        PlaceKitchenware();
        _store.Locator("customer_lamp").Object.Add(new Light { Intensity = 1.9f, Range = 4 });
        SwingingLamp.AddTo(_store.Locator("kitchen_lamp"), intensity: 0.9f);

        // Items that land on the fridge, or under the counter's far edge, would be hard to get back.
        Place("On the fridge", _store.Locator("no_things_fridge"), new VXInvalidSettleVolume { _size = new Vector3(1.2f, 1, 1) });
        Place(
            "On the rail",
            _store.PlaceLocator("no_things_rail", new Vector3(3.4f, 0, 4.15f)),
            new VXInvalidSettleVolume { _size = new Vector3(6.6f, 0.8f, 1) }
        );
        // A customer's thing on the desk would hide them there from the till.
        Place(
            "Behind the desk",
            _store.PlaceLocator("no_things_behind_desk", new Vector3(3.05f, 1, 4.45f)),
            new VXInvalidSettleVolume { _size = new Vector3(0.7f, 0.3f, 0.12f) }
        );
    }

    /// <summary>None of it can be taken, though it looks so.</summary>
    void PlaceKitchenware()
    {
        // The middles are in the room's own space, since PlaceLocator makes each locator a child
        // of the room.
        ReadOnlySpan<(string Name, Vector3 Middle, float Size, string Sound)> things =
        [
            ("Plates", new(1.65f, 1.06f, 6.64f), 0.14f, "Collide_Glass_Light"),
            ("Urn", new(3.1f, 1.27f, 6.64f), 0.22f, "Collide_Metal_Light"),
            ("Western jars", new(1.93f, 1.9f, 6.87f), 0.42f, "Collide_Glass_Light"),
            ("Eastern jars", new(2.77f, 1.9f, 6.87f), 0.42f, "Collide_Glass_Light"),
            ("Pans", new(6.35f, 2.02f, 5.72f), 0.5f, "Collide_Metal_Light"),
        ];
        foreach (var (name, middle, size, sound) in things)
            ReachAnswer.PlaceDust(_store.PlaceLocator(name, middle), size, sound);

        // Not in the table above, because a reach for this door is answered with a term of its
        // own.
        ReachAnswer.PlaceDust(
            _store.PlaceLocator("Fridge door", new(5.7f, 1.1f, 6.2f)),
            size: 0.5f,
            "Collide_Metal_Light",
            term: ReachAnswer.LOCKED
        );
    }

    void PlaceSlushieMachine()
    {
        // Shares its Z with the slushie teleport point and lies 1 m from it: the player stands at
        // X 1.6 with a yaw of -90, and the machine at 0.6 is turned the opposite way, by 90.
        var place = _store.PlaceLocator("slushie_place", new Vector3(0.6f, 0, 5.6f));
        place.LocalRotation = Rotations.Euler(0, 90, 0);
        // The machine gets MegaphoneSays as a method, so its remarks come from the storefront's
        // megaphone, whose small horn hangs near it.
        SlushieBuilder.Place(place, Asset<VXTeleportRegionData>(classroom.Data.Name), _store.MegaphoneSays);
    }

    void PlaceHelpLever()
    {
        // Links the two halves of the help: the pulled lever raises it and the hint operator
        // listens to it.
        var called = Channel("SnackBar_HelpCalled");
        // The only share to settle at is 0, so a released lever swings back to its start and can
        // be pulled for another hint.
        var lever = Controls.Place(
            "lever",
            _store.Locator("help_lever_place"),
            new AnchoredLever
            {
                _Movement = Controls.LeverSwing,
                _StartOffset = new(true, true, 0),
                _SettleOptions = Controls.SettleAtShares(speed: 200, Ease.OutQuad, 0),
            }
        );
        lever.Object.Name = "SnackBar_HelpLever";
        lever.Object.Add(new KeepClear());
        When("SnackBar_HelpPulled", MovedPast(lever, 0.8f)).Raises(called);
        HintOperator.Place("SnackBar", _store.Locator("grille_place"), _store.Locator("operator_bubble"), called);
        LocalisedText.Place(_store.Locator("help_text"), "SnackBar_Help", Palette.Ink, 0.062f, maxWidth: 0.19f);
    }
}
