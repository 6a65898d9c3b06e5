using static BeamChannels;
using static SpaceStation;

/// <summary>The sunlight's way over three mirrors to the solar panel. A dial chooses a mirror, and a wheel turns it.</summary>
/// <param name="fittings">What holds mirrors, panel and controls.</param>
internal sealed class SunlightMirrors(SpaceStation station, SceneObject fittings) : RoomPart(station)
{
    const float WHEEL_RATIO = 0.1f; // the wheel turns ten times as far as the mirror

    // Degrees, clockwise from where a mirror passes the light on. The first two stop before they could throw it straight on the panel,
    // which only takes it from the third.
    static readonly (float Start, float Min, float Max)[] _turns = [(-20, -35, 5), (-18, -20, 35), (15, -35, 35)];

    /// <summary>The mirrors, in the order in which they pass the light on.</summary>
    public BeamReflector[] Links { get; private set; } = [];

    public SceneObject Panel { get; private set; } = null!;

    /// <summary>The dial and the wheel.</summary>
    public AnchoredInteractiveObject[] Handles { get; private set; } = [];

    static ColorPaletteData MirrorColors => Asset("MirrorColors", static name => new ColorPaletteData
        {
            Name = name,
            _colors = [Color.Hex("#FF7FC0"), Color.Hex("#FFD34F"), Color.Hex("#5FD0FF")],
            _hdrColors =
            [
                Color.Hex("#FF7FC0").WithIntensity(1.3f),
                Color.Hex("#FFD34F").WithIntensity(1.3f),
                Color.Hex("#5FD0FF").WithIntensity(1.3f),
            ],
        });

    public override void Build()
    {
        var beam = new BeamLinks(Root, "sunbeam");
        var sun = beam.PlaceSun("Sunlight_Lab", fittings.Part("sun_place").Transform);
        BeamReflector[] mirrors = Links = [.. Enumerable.Range(0, _turns.Length).Select(i => PlaceMirror(beam, i))];
        var panel = BeamLinks.AddPanel(
            Model.Load(BEAMS).Place("solar_panel", fittings.Part("panel_place").Transform),
            lit: PowerChannels.SunlightReceived
        );
        BeamLinks.Chain([sun, .. mirrors, panel]);
        // Whoever turns a mirror looks at it, and at what its light falls on.
        Panel = panel.Object;
        Panel.Add(new KeepClear());
        mirrors[^1]._Delegates.OnRaycastHitUpdated = LastRayHit;

        var source = sun.Object.Add(new BeamSource { _Listeners = { OnReflectorMoved = [MirrorTurned] } });
        var selector = PlaceSelector(fittings.Part("selector_place").Transform);
        var wheel = PlaceWheel(fittings.Part("wheel_place").Transform, mirrors);
        Handles = [selector._InteractiveObject, wheel];
        // While a level is restored, the mirrors are turned after the beam has looked for them.
        ChannelRelay.On(LevelRestorer.Restored).Call(selector.Repeat).Call(source.UpdateBeams);
    }

    BeamReflector PlaceMirror(BeamLinks beam, int index)
    {
        var (start, min, max) = _turns[index];
        var mirror = Model.Load(BEAMS).Place("mirror", fittings.Part($"mirror_{index}_place").Transform);
        mirror.Transform.LocalRotation = Rotations.Euler(0, start, 0);
        mirror.Add(new Body { IsKinematic = true });
        var turning = mirror.Add(
            new RotatorConnectedObject
            {
                _TrackedObjectMovementData = Controls.DialRotation,
                _ConnectedData = new()
                {
                    _axis = MovementData.MovementAxis.Y,
                    _hasLimits = true,
                    _Limits = new(min - start, max - start),
                },
                _speedModifier = WHEEL_RATIO,
                _startCanMove = index == 0,
                _Listeners = { _incomingValuesAreDelta = true, OnTrackedObjectMove = WheelTurned },
                _Delegates = { OnMovementUpdated = MirrorTurned },
            }
        );
        SaveObject.Persist(mirror, $"SpaceStation_Mirror{index}", new SavableConnectedObject { _ConnectedObject = turning });
        AnnounceEnd(turning);
        // The rim alone: the mirror itself would throw the light about.
        ReachAnswer.PlaceWobble(mirror.Part("mirror_rim"), size: 0.3f, "Collide_Glass_Light", swing: new Vector3(15, 0, 0), term: null);

        mirror.Part("mirror_rim").Add(new KeepClear());
        var link = beam.AddMirror(mirror);
        link._reflectorIndex = index;
        link._ReflectorControlsColorPalette = MirrorColors;
        link._ConnectedObjects = [turning];
        (link._GlowRenderers, link._Listeners.OnReflectorSelectorSettle) = ([mirror.Part("mirror_rim").Get<MeshRenderer>()!], MirrorChosen);
        return link;
    }

    static void AnnounceEnd(RotatorConnectedObject mirror)
    {
        var wasAtEnd = false;
        ChannelRelay.On(MirrorTurned).Where(_ => HasJustStopped()).UnlessRestoring().Raise(MirrorStopped);

        bool HasJustStopped()
        {
            var (limits, wasBefore) = (mirror._ConnectedData.Limits, wasAtEnd);
            wasAtEnd = mirror.CurrentMoveAmount <= limits.Min || mirror.CurrentMoveAmount >= limits.Max;
            return wasAtEnd && !wasBefore;
        }
    }

    static ReflectorSelector PlaceSelector(Transform place)
    {
        const float STEP = 45; // degrees

        var dial = Controls.Place(
            "dial",
            place,
            new AnchoredSpinner
            {
                _Movement = new()
                {
                    _axis = MovementData.MovementAxis.Y,
                    _hasLimits = true,
                    _Limits = new(-STEP, STEP),
                },
                _StartOffset = new(true, false, -STEP),
                _SettleOptions = Controls.SettleAt(speed: 220, Ease.OutQuad, -STEP, 0, STEP),
            }
        );
        dial.Object.Name = "mirror_selector";
        SaveObject.Persist(dial.Object, "SpaceStation_MirrorSelector", new SavableAnchoredObject { _AnchoredObject = dial });
        for (var i = 0; i < _turns.Length; i++)
            PlaceLamp(i, (i - 1) * STEP);

        var ring = Model.Load(BEAMS).Place("selector_ring", place).Get<MeshRenderer>()!;
        return dial.Object.Add(
            new ReflectorSelector
            {
                _InteractiveObject = dial,
                _ColorPalette = MirrorColors,
                _GlowRenderers = [ring],
                _Delegates = { OnSettle = MirrorChosen },
            }
        );

        // On the dial's rim, where its pointer then is.
        void PlaceLamp(int mirror, float angle)
        {
            const float RIM = 0.134f; // metres
            const float HEIGHT = 0.002f; // metres
            var lamp = Model.Load(BEAMS).Place("color_lamp", place);
            var (x, z) = MathF.SinCos(float.DegreesToRadians(angle));
            lamp.Transform.LocalPosition = new Vector3(x * RIM, HEIGHT, z * RIM);
            lamp.Get<MeshRenderer>()!.Color = MirrorColors.GetColorAtIndex(mirror);
        }
    }

    AnchoredInteractiveObject PlaceWheel(Transform place, BeamReflector[] mirrors)
    {
        var model = Model.Load(BEAMS).Place("wheel", place);
        var wheel = Controls.Configure(
            model,
            new AnchoredSpinner
            {
                _Movement = new() { _axis = MovementData.MovementAxis.Y, _hasLimits = true },
                _moveValuesAreDelta = true,
                _Delegates = { OnMove = WheelTurned },
            }
        );
        model.Name = "mirror_wheel";
        model.Add(
            new ReflectorAdjustmentController
            {
                _ColorPalette = MirrorColors,
                _GlowRenderers = [model.Part("wheel_glow").Get<MeshRenderer>()!],
                _Listeners = { OnSelectorSettle = MirrorChosen },
            }
        );

        ShowBeam(wheel, mirrors);
        ChannelRelay.On(MirrorChosen).Call(index => StopWith((RotatorConnectedObject)mirrors[index]._ConnectedObjects[0], wheel));
        ChannelRelay.On(MirrorStopped).Call(ReachAnswer.PlaceWords(model.Transform, "Station_WheelStopped"));
        return wheel;
    }

    /// <summary>Has the wheel stop where the mirror that it turns does.</summary>
    static void StopWith(RotatorConnectedObject mirror, AnchoredSpinner wheel)
    {
        const float SLACK = 1; // degrees, so that the mirror is sure to reach its end
        var (ends, turned, amount) = (mirror._ConnectedData.Limits, mirror.CurrentMoveAmount, wheel.CurrentMovementAmount);
        wheel._Movement._Limits = new(
            amount + (ends.Min - turned) / WHEEL_RATIO - SLACK,
            amount + (ends.Max - turned) / WHEEL_RATIO + SLACK
        );
    }

    /// <summary>
    /// While the wheel turns, the player looks at the spot of light that moves with it, or at a mirror that has no light yet.
    /// </summary>
    void ShowBeam(AnchoredInteractiveObject wheel, BeamReflector[] mirrors)
    {
        var (view, chosen) = (Place("Aim").Transform, mirrors[0]);
        wheel.Object.Add(new HandleView(view));
        ChannelRelay.On(MirrorChosen).Call(index => chosen = mirrors[Math.Clamp(index, 0, mirrors.Length - 1)]);
        ChannelRelay.On(wheel.OnSelectByInteractor).Call(_ => Follow());
        ChannelRelay.On(MirrorTurned).Call(_ => Follow());

        void Follow() => view.Position = (chosen.IsLit ? chosen._PointLight!.Transform : chosen.Transform).Position;
    }
}
