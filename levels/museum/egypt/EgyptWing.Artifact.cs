/*
 * Builds the artifact's place in the wing and wires its pieces together through channels.
 * PlaceArtifact makes the turning table with its two layers, the plunger and the power button that
 * takes its place, then adds the alarm, its lamp and a debug solver. When the plunger settles at
 * the bottom, the artifact judges the figure, and a frame later Refuse answers a wrong one. The
 * alarm's Triggered and Reset channels drive the artifact, the lamp, the shaking table and the
 * siren, which falls silent through SirenOver.
 */
using static MovementData;

// The figure on its turning table, the plunger that asks whether it is right, and the alarm that guards it.
internal sealed partial class EgyptWing
{
    const float LAYER_SETTLE_SPEED = 260; // degrees a second
    /// <summary>
    /// Serves both as the plunger's upper limit and as its raised settle location, so the two can't
    /// drift apart.
    /// </summary>
    const float PLUNGER_TRAVEL = 0.045f; // metres
    const float SUNK = 0.14f; // metres under the table top
    const float QUACK_DELAY = 0.6f; // seconds
    const float SIREN_TIME = 2; // seconds that it goes on after an alarm

    /// <summary>
    /// The order counts: PlaceArtifact takes the first as the middle layer and the second as the
    /// top one.
    /// </summary>
    static readonly string[] _layers = ["artifact_body", "artifact_head"];

    /// <summary>The siren has fallen silent, some time after the alarm.</summary>
    static BasicEventData SirenOver => Channel("Egypt_SirenOver");

    EgyptianArtifact PlaceArtifact()
    {
        var figure = Thing("artifact_table", Locator("artifact_place"));
        var layers = Array.ConvertAll(_layers, part => PlaceLayer(figure.Part(part)));
        var table = PlaceLayer(figure);

        // Plunger and power button share one hole, and a lid hides their change.
        var hole = Locator("plunger_place");
        // The plunger's well starts level and sinks by 0.14. The button's well is set 0.14 down on
        // the line after next and rises by the same amount, so it ends level.
        var plungerWell = PlaceWell("Plunger well", hole, -SUNK, seconds: 0.7f);
        var buttonWell = PlaceWell("Button well", hole, SUNK, seconds: 0.9f);
        buttonWell.Transform.LocalPosition = new Vector3(0, -SUNK, 0);
        var lid = Thing("plunger_lid", hole);
        // The lid starts at a hundredth of its width and depth, which leaves the hole open.
        lid.Transform.LocalScale = new Vector3(0.01f, 1, 0.01f);
        // Hangs under its well, so that it goes down with it.
        var plunger = PlacePlunger(Thing("plunger", plungerWell.Transform));

        var artifact = new SceneObject("Egypt_Artifact", Locator("artifact_place")).Add(
            new EgyptianArtifact
            {
                _Plunger = plunger,
                _MiddleLayer = layers[0],
                _TopLayer = layers[1],
                _Table = table,
                _PlungerSlider = plungerWell,
                _PowerButton = PlacePowerButton(Thing("power_button", buttonWell.Transform)),
                _PowerButtonMover = buttonWell,
                _Door = lid.Add(
                    new ScalerTriggeredObject
                    {
                        _Movement = Along(MovementAxis.Y, 1),
                        _ForwardMoveSettings = { _moveTime = 0.3f },
                        _ReverseMoveSettings = { _moveTime = 0.3f },
                    }
                ),
                _closedLOD = figure.Part("artifact_closed"),
                _openLOD = figure.Part("artifact_open"),
                _Delegates = { OnArtifactComplete = AnnexChannels.ArtifactComplete },
            }
        );
        artifact.Object.Add(new StingerEventTrigger { _stinger = StingerEventTrigger.Stinger.Mystical_01 });
        // Completion is read from the artifact's saved state, so the goal is tied to Complete and
        // not to a single event.
        AnnexGoals.Artifact.CompletedBy(artifact.Saved(), EgyptianArtifact.State.Complete);

        // The artifact hears the plunger first.
        ChannelRelay.On(plunger._Delegates.OnSettle!).Is(0).AfterFrames(1).Call(() => Refuse(artifact, hole, layers));
        // Only the body and the head are watched, not the table.
        PlaceAlarm(artifact, layers);
        PlaceAlarmLamp(hole);
        Place(
            "Debug objects",
            new DebugManager { _debugObjects = [new Template("Solve artifact", () => PlaceSolver(Locator("artifact_place"), hole))] }
        );
        // Other rooms see the figure itself, since it turns. Only its flower is too small for them.
        ShowOnlyInside(artifact._closedLOD);
        ShowOnlyInside(artifact._openLOD);
        return artifact;
    }

    /// <summary>Halfway between the plunger and the alarm lamp.</summary>
    static SceneObject PlaceSolver(Transform table, Transform hole)
    {
        var button = Controls.PlaceButton("button_small", table, pushed: null);
        // The lamp stands at the hole's mirrored Z, so Z = 0 is the middle: with the hole at 0.3
        // and the lamp at -0.3, the button lies between them.
        button.Transform.LocalPosition = table.PointToLocal(hole.Position) with { Z = 0 };
        button.Object.Add(new DebugSolveArtifact { _Button = button });
        return button.Object;
    }

    static void Refuse(EgyptianArtifact artifact, Transform hole, AnchoredSpinner[] layers)
    {
        const float QUACK_TIME = 0.2f; // seconds
        // A solved artifact keeps its plunger down, and nothing quacks.
        if (artifact.IsComplete)
            return;

        VXAudioManager.PlaySound3DAtTransform("ArtifactTable_Quack", hole, delay: QUACK_TIME);
        // Waits as long as the sound does, so the layers squash as the quack is heard.
        artifact.CallLater(() => Array.ForEach(layers, static layer => ReachAnswer.Squash(layer.Transform)), QUACK_TIME);
        // Location 1 is the raised end, and the player can push again from there.
        artifact.CallLater(() => artifact._Plunger.SettleIntoLockLocation(1, instantly: false, speedMultiplier: 1), QUACK_DELAY);
    }

    /// <summary>Four faces, and two turns either way. Locations 1 and 6 are the same face, and so are 2 and 5.</summary>
    static AnchoredSpinner PlaceLayer(SceneObject part)
    {
        // The part's name keeps the channels and the saves of body, head and table apart, so no
        // two layers may share a name.
        var settled = Channel<IntEventData>($"Egypt_{part.Name}_Settled");
        // Indexes follow the list of angles: 0 is none, 1 to 3 are 90, 180 and 270, 4 to 6 are the
        // same turns backwards, and 7 and 8 are 360 and -360. Code that reads a settled index
        // depends on this order.
        var layer = Controls.Configure(
            part,
            new AnchoredSpinner
            {
                _Movement = Controls.DialRotation,
                _SettleOptions = Controls.SettleAt(speed: LAYER_SETTLE_SPEED, Ease.OutQuad, 0, 90, 180, 270, -90, -180, -270, 360, -360),
                _Delegates = { OnSettle = settled },
            }
        );
        // A whole turn counts as none, or the layer would soon have no location ahead.
        ChannelRelay
            .On(settled)
            .Where(static index => index > 6)
            .Call(() => layer.SettleIntoLockLocation(0, instantly: true, speedMultiplier: 1));
        var save = SaveObject.Persist(part, $"Egypt_{part.Name}", new SavableAnchoredObject { _AnchoredObject = layer });
        // The table contains the layers, which have saves of their own.
        save._lookForLoadablesInChildren = false;
        return layer;
    }

    /// <summary>
    /// The sign of the travel picks the axis and its size the distance: -0.14 becomes 0.14 along
    /// NegY.
    /// </summary>
    static SliderTriggeredObject PlaceWell(string name, Transform hole, float travel, float seconds) =>
        new SceneObject(name, hole).Add(
            new SliderTriggeredObject
            {
                _Movement = Along(travel < 0 ? MovementAxis.NegY : MovementAxis.Y, Math.Abs(travel)),
                _ForwardMoveSettings = { _moveTime = seconds, _easeType = Ease.InOutQuad },
            }
        );

    /// <summary>
    /// Two locations, down at 0 and up at PLUNGER_TRAVEL. The offset starts it at index 1, raised.
    /// </summary>
    static AnchoredSlider PlacePlunger(SceneObject part) =>
        Controls.Configure(
            part,
            new AnchoredSlider
            {
                _Movement = Asset("Plunger", static name => new MovementData
                {
                    Name = name,
                    _axis = MovementAxis.Y,
                    _hasLimits = true,
                    _Limits = new(0, PLUNGER_TRAVEL),
                }),
                _SettleOptions = Controls.SettleAt(speed: 0.3f, Ease.OutQuad, 0, PLUNGER_TRAVEL),
                _StartOffset = new(true, true, 1),
                _Delegates = { OnSettle = Channel<IntEventData>("Egypt_PlungerSettled") },
            }
        );

    static PushButtonAdvanced PlacePowerButton(SceneObject cap)
    {
        cap.Add(new Body { IsKinematic = true });
        cap.Add(new PushButtonEmissiveRenderer());
        cap.SetLayer(GameLayers.INTERACTABLE);
        var button = cap.Add(
            new PushButtonAdvanced
            {
                _buttonBehavior = Controls.PoweredButton(ButtonBehaviorData.PressType.Single, sinksBy: 0.014f),
                _TouchOverrideLocation = cap.Part("power_sign").Transform,
                _distanceToActivate = 0.08f,
                _touchIsToggle = true,
                _EventDelegates = { OnActivate = PowerOn, OnDeactivate = PowerOff },
                _Listeners = { DeactivateButton = ReleasePower },
            }
        );
        // Locking or freeing the button elsewhere repaints it through this relay.
        ChannelRelay.On(button.OnCanBeSelectedUpdated).Call(() => button.UpdateColor(instantly: false));
        return button;
    }

    /// <summary>Tells beside the figure why it won't turn: the siren itself hangs too high to be seen from there.</summary>
    /// <param name="hole">Of the plunger. The lamp stands on the other side of the frame.</param>
    void PlaceAlarmLamp(Transform hole)
    {
        var table = Locator("artifact_place");
        var fromTable = table.PointToLocal(hole.Position);
        // Mirrors the hole across the table's middle: a hole at Z = 0.3 puts the lamp at -0.3.
        var lamp = Thing(
            "alarm_lamp",
            new SceneObject("Alarm lamp", table) { Transform = { LocalPosition = fromTable with { Z = -fromTable.Z } } }.Transform
        );
        var cover = lamp.Part("alarm_lamp_cover");
        var bulb = cover.Get<MeshRenderer>()!;
        bulb.Color = Color.Hex("#8E3A4E");
        // Forward is the unguarded state and reverse the guarded one, in red. Whoever swaps the
        // listeners has to swap the tweens as well.
        var alarmColor = new InstancedColorTriggeredObject
        {
            _Renderers = [bulb],
            _ForwardTween = { _changeTime = 0.3f },
            _ReverseTween = { _Color = Color.Hex("#FF4F6D"), _changeTime = 0.3f },
            _Listeners = { PlayForward = AnnexChannels.SecurityDisabled, PlayReverse = AnnexChannels.SecurityEnabled },
        };
        // The lamp begins as guarded, without waiting for the first SecurityEnabled.
        cover.Add(alarmColor).LoadIntoReverseState();

        // Each grip rattles the table, and the lamp jumps.
        cover.Add(
            new PunchTriggeredObject
            {
                _motionType = PunchTriggeredObject.Motion.Scale,
                _punchAmount = new Vector3(0.9f),
                _duration = 1.2f,
                _vibrato = 8,
                _canBeInterrupted = true,
                _Listeners = { PlayForward = SecurityChannels.Triggered },
            }
        );
        ChannelRelay.On(SecurityChannels.Triggered).Call(ReachAnswer.PlaceWords(lamp.Transform, "Egypt_Alarmed"));
        // Sits on the place to which the figure and the lamp are attached, so both shake with it,
        // five degrees about the upright axis.
        table.Object.Add(
            new PunchTriggeredObject
            {
                _motionType = PunchTriggeredObject.Motion.Rotation,
                _punchAmount = new Vector3(0, 5, 0),
                _duration = 0.5f,
                _vibrato = 12,
                _canBeInterrupted = true,
                _Listeners = { PlayForward = SecurityChannels.Triggered },
            }
        );
    }

    /// <summary>
    /// Joins three parts: the security system watches the area around alarm_place, ArtifactSecurity
    /// ties the layers to it, and the relays pass its trigger and reset on to the artifact.
    /// </summary>
    void PlaceAlarm(EgyptianArtifact artifact, AnchoredInteractiveObject[] pieces)
    {
        var system = PlaceComponent(
            "Artifact alarm",
            new SecuritySystem
            {
                _TeleportPointToTrackData = MuseumPlaces.Dance,
                _SecurityAreas = [new(Locator("alarm_place"), Bounds.FromCentre(Vector3.Zero, new Vector3(0.9f, 0.6f, 0.9f)))],
                _Listeners = { OnSecurityEnabled = AnnexChannels.SecurityEnabled, OnSecurityDisabled = AnnexChannels.SecurityDisabled },
                _Delegates =
                {
                    OnSecurityTriggered = SecurityChannels.Triggered,
                    OnSecurityReset = SecurityChannels.Reset,
                    OnSecurityTriggeredByTransform = SecurityChannels.TriggeredBy,
                },
            }
        );
        system.Object.Add(new ArtifactSecurity { _monitoredObjects = pieces, _securitySystem = system });
        ChannelRelay.On(SecurityChannels.Triggered).Call(artifact.OnSecurityTriggered);
        ChannelRelay.On(SecurityChannels.Reset).Call(artifact.OnSecurityReset);

        // A hand soon lets go of a piece that won't move, and the player is to see where the siren's cable leads.
        system.Object.Add(
            new ToggleTimer
            {
                _waitTime = SIREN_TIME,
                _listeners = { timerStartEvent = SecurityChannels.Reset, timerCancelEvent = SecurityChannels.Triggered },
                _timerCompleteDelegate = SirenOver,
            }
        );
        var siren = Thing("siren", Locator("siren_place"));
        var light = new Light
        {
            Color = Color.Hex("#FF4F6D"),
            Intensity = 0.9f,
            Range = 5,
            Angle = 110,
        };
        // Starts on the trigger but ends on SirenOver rather than on Reset, which is what gives it
        // the extra SIREN_TIME.
        siren.Add(
            new SecuritySiren
            {
                _spinnerTransform = siren.Part("siren_spinner").Transform,
                _spinnerCover = siren.Part("siren_cover").Get<MeshRenderer>()!,
                _spinnerLightMesh = siren.Part("siren_bulb").Get<MeshRenderer>()!,
                _spinnerLight = siren.Part("siren_light").Add(light),
                _inactiveColor = Color.Hex("#8E3A4E"),
                _activeColor = Color.Hex("#FF4F6D"),
                _alarmLoopSound = "Security_Alarm_Loop",
                _startAlarmEvent = SecurityChannels.Triggered,
                _endAlarmEvent = SirenOver,
            }
        );
    }
}
