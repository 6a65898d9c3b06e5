/// <summary>The reactor's console. A full battery starts it; with a bulb in its socket, a handle tunes it for the airlock.</summary>
internal sealed class ReactorConsole(SpaceStation station, SceneObject machines) : RoomPart(station)
{
    const float HANDLE_TRAVEL = 0.6f; // metres
    const float GOO_HEIGHT = 0.69f; // metres, of a full tube
    const int WINDOW_SEED = 77;

    ToggleTriggeredObject _tunedFlag = null!;

    /// <summary>Where the battery goes.</summary>
    public ItemAttachPoint Compartment { get; private set; } = null!;

    public ReactorRoomPowerAdjuster Adjuster { get; private set; } = null!;

    public AnchoredSlider Handle { get; private set; } = null!;

    public bool IsTuned => _tunedFlag.CurrentStateIndex == (int)TriggeredObjectBase.State.Forward;

    public override void Build()
    {
        PlaceCompartment();
        PlaceAdjuster();
        PlaceCable();
    }

    void PlaceCompartment()
    {
        Compartment = AttachRing.Place(
            machines.Part("compartment_battery").Transform,
            DozewellItems.Compartment.Name,
            machines.Part("compartment_ring").Transform,
            radius: 0.14f
        );
        HideWhileFilled(Compartment, "compartment_ghost");
        ReachAnswer.PlaceAt(Compartment, size: 0.1f);
        Compartment._isForFittingOnly = true;
        var compartment = new SpaceStationBatteryCompartment
        {
            _ClampsTriggeredObject = AddClamp(),
            _BatteryAttachPoint = Compartment,
            _BatteryItemData = DozewellItems.BigBattery,
            _Delegates = { OnBatteryAttachedAndAtFullCharge = BatteryChannels.ReactorFed },
        };
        machines.Part("reactor_console").Add(compartment);

        // The bail lies back, and swings over the battery.
        RotatorTriggeredObject AddClamp()
        {
            var clamp = new RotatorTriggeredObject
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.NegZ, 62),
                _canBeInterrupted = true,
                _ForwardMoveSettings = { _moveTime = 0.3f, _easeType = Ease.OutBounce },
                _ReverseMoveSettings = { _moveTime = 0.3f, _easeType = Ease.OutQuad },
            };
            return machines.Part("compartment_clamp").Add(clamp);
        }
    }

    void PlaceAdjuster()
    {
        var inRange = Channel<BoolEventData>("SpaceStation_HandleInRange");
        var tuned = Channel("SpaceStation_HandleLetGo");
        var socket = AttachRing.Place(
            machines.Part("socket_bulb").Transform,
            DozewellItems.ReactorSocket.Name,
            machines.Part("socket_ring").Transform,
            radius: 0.1f
        );
        HideWhileFilled(socket, "socket_ghost");
        ReachAnswer.PlaceAt(socket, size: 0.1f);
        socket._isForFittingOnly = true;
        Handle = Controls
            .Configure(
                machines.Part("reactor_handle"),
                new AnchoredSlider { _Movement = MovementData.Along(MovementData.MovementAxis.Y, HANDLE_TRAVEL), _startCanMove = false }
            )
            .Scraping(VXPhysicsSFXManager.Substance.Metal);
        // The bulb, which tells where to stop, is out of view for whoever looks at the handle. The view also keeps the handle in the hand
        // between two turns of the wheel, by which time it has slid away from under the crosshair.
        Handle.Object.Add(new HandleView(socket.Transform));
        ChannelRelay.On(Handle.OnSelectByInteractor).Where(_ => !Handle.CanMove).Call(_ => RattleHandle()).Call(PlacePowerPlate().Announce);
        SaveObject.Persist(Handle.Object, "SpaceStation_ReactorHandle", new SavableAnchoredObject())._lookForLoadablesInChildren = false;
        var scraping = Asset("LiveReactorHandle", static name => new PhysicsSFXData
        {
            Name = name,
            _substanceSoundGroup = new()
            {
                movementLoop = "Drag_Reactor_Loop",
                minPitch = 0.8f,
                maxPitch = 1.2f,
            },
        });
        Adjuster = new ReactorRoomPowerAdjuster
        {
            _Handle = Handle,
            _BulbAttachPoint = socket,
            _LightbulbData = DozewellItems.Bulb,
            _GooRenderer = RendererOf(machines, "reactor_goo"),
            _ReactorRoomTPData = StationPlaces.Reactor,
            _DozewellBonusLevelData = Levels.DozewellOvertime,
            _randomSeedOffset = WINDOW_SEED,
            _correctLightColor = Color.Hex("#4CFF6A"),
            _incorrectLightColor = Color.Hex("#FF3B3B"),
            _lightIntensity = 0.6f,
            _lightRange = 1.4f,
            _poweredSFXData = scraping,
            _activeGooColor = Color.Hex("#FF9A0A").WithAlpha(0.85f),
            _Delegates = { OnHandleInProperRange = inRange },
            _Listeners = { OnBatteryAttachedAndAtFullCharge = BatteryChannels.ReactorFed },
        };
        machines.Part("reactor_tube").Add(Adjuster);
        When(
                "Reactor tuned",
                IsTrue(inRange),
                Attached(socket, DozewellItems.Bulb),
                IsTrue(BatteryChannels.ReactorFed),
                Not(Holding(Handle))
            )
            .Raises(tuned);
        _tunedFlag = Flag.Place(DozewellChannels.Tuned, when: tuned, Levels.DozewellOvertime);
        PlaceTuningMarks(socket);
        ChannelRelay
            .On(inRange)
            .Is(true)
            .UnlessRestoring()
            .Where(_ => IsReady())
            .Call(() => VXAudioManager.PlaySound3DAtTransform("Reactor_InTune", socket.Transform));
    }

    /// <summary>Without a full battery in the reactor, the handle is dead. The plate before it says so at each try.</summary>
    SpaceStationPowerIndicator PlacePowerPlate()
    {
        var place = Mark("Handle's power", new Vector3(-12.27f, 0.91f, 3.42f));
        place.LocalRotation = Rotations.Euler(35, -90, 0);
        var plate = PowerIndicators.Connect(place.Object, SpaceStationPowerController.Power.Full, place);
        plate._OnOwnPowerUpdated = BatteryChannels.ReactorFed;
        return plate;
    }

    /// <summary>Without power, the handle only has some play.</summary>
    void RattleHandle()
    {
        const float PLAY = 0.02f; // metres
        const float SECONDS = 1,
            SWINGS = 5; // a second
        VXAudioManager.PlaySound3DAtTransform("Bathroom_Lock_Rattle", Handle.Transform);
        Tween.PunchPosition(Handle.Transform, PLAY * Vector3.UnitY, SECONDS, SWINGS);
    }

    /// <summary>The bulb's colour tells enough. The marks are for whoever misses it again and again.</summary>
    void PlaceTuningMarks(ItemAttachPoint socket)
    {
        var areShown = Channel<BoolEventData>("SpaceStation_TuningMarks");
        var missed = Channel("SpaceStation_TuningMissed");
        ChannelRelay.On(Handle.OnDeselectByInteractor).Where(_ => IsReady() && !Adjuster.IsHandleInWindow).FromThirdFailure().Raise(missed);
        When("Reactor's marks are shown", Attached(socket, DozewellItems.Bulb), IsTrue(BatteryChannels.ReactorFed), Heard(missed).Latched())
            .Raises(areShown);
        PlaceTuningMark("tube_mark", GOO_HEIGHT, areShown);
        PlaceTuningMark("rail_mark", HANDLE_TRAVEL, areShown);
    }

    /// <summary>A green mark shows how high the goo or the handle has to stand.</summary>
    void PlaceTuningMark(string node, float height, BoolEventData shown)
    {
        var mark = machines.Part(node).Transform;
        var bottom = mark.LocalPosition;
        mark.Object.ActiveSelf = false;
        ChannelRelay
            .On(shown)
            .Call(isShown =>
            {
                mark.LocalPosition = bottom + height * Adjuster.TargetHandleLocation * Vector3.UnitY;
                mark.Object.ActiveSelf = isShown;
            });
    }

    bool IsReady() => Adjuster is { IsPowered: true, HasBulb: true };

    /// <summary>Once the reactor is tuned, its cable lights up all the way to the airlock.</summary>
    void PlaceCable()
    {
        var cable = Locator("tuned_cable").Object;
        cable.Add(
            new InstancedFloatTriggeredObject
            {
                _Renderers = [cable.Get<Renderer>()!],
                _InstancedProperty = "_Progress",
                _ForwardTween = { _value = 1, _changeTime = 3.5f },
                _Listeners = { PlayForward = DozewellChannels.Tuned },
            }
        );
    }

    /// <summary>The ghost of what an attach point waits for shows even from outside the room.</summary>
    void HideWhileFilled(ItemAttachPoint point, string ghost)
    {
        var renderer = RendererOf(machines, ghost);
        AttachRing.LetGhostAnswer(renderer.Object);
        ChannelRelay.On(point.OnItemAttached).Call(_ => renderer.Enabled = false);
        ChannelRelay.On(point.OnItemDetached).Call(_ => renderer.Enabled = true);
    }
}
