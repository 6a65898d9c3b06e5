using Vorlix;
using static BeamChannels;
using static NamedAssets;

// The sunlight's way over three mirrors to the solar panel, and the small beam that teaches it.
internal sealed partial class SpaceStation
{
    const string BEAMS = "space-station/beams";

    const float WHEEL_RATIO = 0.1f;         // the wheel turns ten times as far as the mirror

    const float GLASS_HEIGHT = 0.2f;        // metres from the end of the hand mirror's handle

    // Degrees, clockwise from where a mirror passes the light on. The first two stop before they could throw it straight on the panel, which
    // only takes it from the third.
    static readonly (float Start, float Min, float Max)[] _mirrorTurns = [(-20, -35, 5), (-18, -20, 35), (15, -35, 35)];

    AnchoredInteractiveObject[] _mirrorControls = [];

    static ColorPaletteData MirrorColors => Asset(new ColorPaletteData
    {
        Name = "MirrorColors",
        _colors = [Color.Hex("#FF7FC0"), Color.Hex("#FFD34F"), Color.Hex("#5FD0FF")],
        _hdrColors = [Color.Hex("#FF7FC0").WithIntensity(1.3f), Color.Hex("#FFD34F").WithIntensity(1.3f), Color.Hex("#5FD0FF").WithIntensity(1.3f)],
    });

    void PlaceBeams()
    {
        var fittings = Model.Load(BEAMS).Place("beam_fittings", Root);
        HideFrom(TRACTOR, fittings);
        PlaceMirrors(fittings);
        PlacePracticeBeam(fittings);
    }

    void PlaceMirrors(SceneObject fittings)
    {
        var sun = PlaceLight("Sunlight_Lab", fittings.Part("sun_place").Transform, "sunbeam", beamScale: 1);
        var mirrors = Enumerable.Range(0, _mirrorTurns.Length).Select(i => PlaceMirror(fittings.Part($"mirror_{i}_place").Transform, i)).ToList();
        var panel = Model.Load(BEAMS).Place("solar_panel", fittings.Part("panel_place").Transform);
        panel.Add(new Body { IsKinematic = true });
        var last = panel.Add(new BeamReflector());
        panel.Add(new SolarPanel { _BeamReflector = last, _Delegates = { OnSunlightReceivedUpdated = PowerChannels.SunlightReceived } });
        Chain([sun, .. mirrors, last]);
        mirrors[^1]._Delegates.OnRaycastHitUpdated = LastRayHit;

        var source = sun.Object.Add(new BeamSource { _Listeners = { OnReflectorMoved = [MirrorTurned] } });
        var selector = PlaceSelector(fittings.Part("selector_place").Transform);
        var wheel = PlaceWheel(fittings.Part("wheel_place").Transform, [.. mirrors.Skip(1).Append(last).Select(static next => next.Transform)]);
        _mirrorControls = [selector._InteractiveObject, wheel];
        // While a level is restored, the mirrors are turned after the beam has looked for them.
        ChannelRelay.On(LevelRestorer.Restored).Call(selector.Repeat).Call(source.UpdateBeams);
    }

    BeamReflector PlaceMirror(Transform place, int index)
    {
        var (start, min, max) = _mirrorTurns[index];
        var mirror = Model.Load(BEAMS).Place("mirror", place);
        mirror.Transform.LocalRotation = Rotations.Euler(0, start, 0);
        mirror.Add(new Body { IsKinematic = true });
        var turning = mirror.Add(new RotatorConnectedObject
        {
            _TrackedObjectMovementData = Controls.DialRotation,
            _ConnectedData = new() { _axis = MovementData.MovementAxis.Y, _hasLimits = true, _Limits = new(min - start, max - start) },
            _speedModifier = WHEEL_RATIO,
            _startCanMove = index == 0,
            _Listeners = { _incomingValuesAreDelta = true, OnTrackedObjectMove = WheelTurned },
            _Delegates = { OnMovementUpdated = MirrorTurned },
        });
        SaveObject.Persist(mirror, $"SpaceStation_Mirror{index}", new SavableConnectedObject { _ConnectedObject = turning });
        AnnounceEnd(turning);

        var link = AddLink(mirror, "sunbeam");
        (link._reflectorIndex, link._ReflectorControlsColorPalette, link._ConnectedObjects) = (index, MirrorColors, [turning]);
        (link._GlowRenderers, link._Listeners.OnReflectorSelectorSettle) = ([mirror.Part("mirror_rim").Get<MeshRenderer>()!], MirrorChosen);
        return link;
    }

    /// <summary>The wheel has no stops of its own, so the mirror is heard when it reaches one of its ends.</summary>
    static void AnnounceEnd(RotatorConnectedObject mirror)
    {
        var wasAtEnd = false;
        ChannelRelay.On(MirrorTurned).Where(_ => HasJustStopped()).UnlessRestoring().Call(_ => VXAudioManager.PlaySound3DAtTransform("Lever_Stop", mirror.Transform)).Raise(MirrorStopped);

        bool HasJustStopped()
        {
            var (limits, wasBefore) = (mirror._ConnectedData.Limits, wasAtEnd);
            wasAtEnd = mirror.CurrentMoveAmount <= limits.Min || mirror.CurrentMoveAmount >= limits.Max;
            return wasAtEnd && !wasBefore;
        }
    }

    static ReflectorSelector PlaceSelector(Transform place)
    {
        const float STEP = 45;      // degrees

        var dial = Controls.Place("dial", place, new AnchoredSpinner
        {
            _Movement = new() { _axis = MovementData.MovementAxis.Y, _hasLimits = true, _Limits = new(-STEP, STEP) },
            _StartOffset = new(true, false, -STEP),
            _SettleOptions = new() { _useSettle = true, _speed = 220, _easeType = Ease.OutQuad, _locations = [-STEP, 0, STEP] },
        });
        dial.Object.Name = "mirror_selector";
        SaveObject.Persist(dial.Object, "SpaceStation_MirrorSelector", new SavableAnchoredObject { _AnchoredObject = dial });
        for (var i = 0; i < _mirrorTurns.Length; i++)
        {
            // On the dial's rim, where its pointer then is.
            var lamp = Model.Load(BEAMS).Place("color_lamp", place);
            var (x, z) = MathF.SinCos(float.DegreesToRadians((i - 1) * STEP));
            lamp.Transform.LocalPosition = new Vector3(x * 0.134f, 0.002f, z * 0.134f);
            lamp.Get<MeshRenderer>()!.Color = MirrorColors.GetColorAtIndex(i);
        }

        var ring = Model.Load(BEAMS).Place("selector_ring", place).Get<MeshRenderer>()!;
        return dial.Object.Add(new ReflectorSelector { _InteractiveObject = dial, _ColorPalette = MirrorColors, _GlowRenderers = [ring], _Delegates = { OnSettle = MirrorChosen } });
    }

    /// <param name="targets">What each mirror is to be aimed at.</param>
    AnchoredInteractiveObject PlaceWheel(Transform place, Transform[] targets)
    {
        var model = Model.Load(BEAMS).Place("wheel", place);
        var wheel = Controls.Configure(model, new AnchoredSpinner { _Movement = Controls.DialRotation, _moveValuesAreDelta = true, _Delegates = { OnMove = WheelTurned } });
        model.Name = "mirror_wheel";
        model.Add(new ReflectorAdjustmentController { _ColorPalette = MirrorColors, _GlowRenderers = [model.Part("wheel_glow").Get<MeshRenderer>()!], _Listeners = { OnSelectorSettle = MirrorChosen } });

        // The player watches the spot of light, not the wheel.
        var view = Place("Aim", Root).Transform;
        ChannelRelay.On(MirrorChosen).Call(index => view.Position = targets[Math.Clamp(index, 0, targets.Length - 1)].Position);
        wheel.Object.Add(new HandleView(view));
        return wheel;
    }

    /// <summary>A small beam that ends on a post, a mirror to hold into it or to clip to the post, and a panel that spins a toy windmill. It gives no power.</summary>
    void PlacePracticeBeam(SceneObject fittings)
    {
        const float HAND_TOLERANCE = 28;        // degrees of the beam, so half of them for the mirror

        var sun = PlaceLight("Sunlight_Entry", fittings.Part("small_sun_place").Transform, "small_sunbeam", beamScale: 0.4f);
        var item = Model.Load(BEAMS).Place("hand_mirror");
        var rest = fittings.Part("hand_mirror_place").Transform;
        item.Transform.SetPose(rest.Position, rest.Rotation);
        item.SetLayer(GameLayers.INTERACTABLE);
        item.Add(new Body { Mass = 0.3f, AngularDrag = 0.6f });
        item.Add(new BeamReflectorInteractiveObject { _Delegates = { OnReflectorMoved = HandMirrorMoved } });
        item.Add(new LooseObjectSFX());
        item.Add(new BlobShadow());
        // It has a cup of its own on the sill, to which it goes back.
        var cup = Place("Cup", rest, new SphereCollider { Radius = 0.1f, IsTrigger = true }, new ItemAttachPoint { _Data = AttachPointKind("HandMirrorCup"), _canAttachedObjectsSaveAttachState = false }).Get<ItemAttachPoint>()!;
        var (clip, ring) = PlaceMirrorClip(sun.Transform, fittings.Part("small_panel_place").Transform);
        var handle = item.MakeItem("hand_mirror", fitsPocket: false);
        handle.Fits(
            new AttachSettings { _AttachPoint = cup.Data },
            new AttachSettings { _AttachPoint = clip.Data, _noReactionRoutine = true, _TransformData = new() { _position = new Vector3(0, -GLASS_HEIGHT, 0) } })._OptionalStartingAttachPoint = new(cup.Data);
        // Whoever has had the mirror in hand, or has tried the post, sees where it may go.
        ring.ActiveSelf = false;
        ChannelRelay.On(handle.InteractiveObject.OnSelectByInteractor).Call(_ => ring.ActiveSelf = true);
        ReachWatcher.Place("Mirror's post tried", clip.Transform, size: 0.15f).Call(_ => ring.ActiveSelf = true);
        var mirror = AddLink(item, "small_sunbeam", beamScale: 0.4f);
        mirror._aimTolerance = HAND_TOLERANCE;

        var panel = Model.Load(BEAMS).Place("small_panel", fittings.Part("small_panel_place").Transform);
        SignLettering.Write(panel, BEAMS, "Station");
        panel.Add(new Body { IsKinematic = true });
        var last = panel.Add(new BeamReflector());
        panel.Add(new SolarPanel { _BeamReflector = last, _Delegates = { OnSunlightReceivedUpdated = WindmillLit } });
        Chain([sun, mirror, last]);
        sun.Object.Add(new BeamSource { _Listeners = { OnReflectorMoved = [HandMirrorMoved] } });

        var windmill = Model.Load(BEAMS).Place("windmill", fittings.Part("windmill_place").Transform);
        var spinning = windmill.Add(new LoopingSpinner { _space = LoopingMoverBase.Space.Local, _movement = new Vector3(0, 0, -360), _loopTimeOrSpeed = 1.2f });
        spinning.Enabled = false;
        ChannelRelay.On(WindmillLit).Call(isLit => spinning.Enabled = isLit);
    }

    /// <summary>Places a clip on the post, in which the mirror's glass sends the beam on to the panel.</summary>
    (ItemAttachPoint Clip, SceneObject Ring) PlaceMirrorClip(Transform sun, Transform panel)
    {
        const float WAY_TO_POST = 4.17f;        // metres

        var clip = Place("Mirror clip", Root).Transform;
        var position = sun.PointToWorld(WAY_TO_POST * Vector3.UnitZ);
        clip.SetPose(position, Rotations.Look((panel.Position - position).Normalized() - sun.Forward));
        var ring = Model.Load("common/controls").Place("attach_ring", clip);
        ring.Transform.LocalRotation = Rotations.Euler(90, 0, 0);
        var point = AttachRing.Place(clip, "HandMirrorClip", ring.Transform, radius: 0.12f);
        point._canAttachedObjectsSaveAttachState = false;
        return (point, ring);
    }

    BeamReflector PlaceLight(string name, Transform place, string beam, float beamScale)
    {
        // The ray leaves a little before the link, as it does from a mirror's glass.
        var link = Place(name, place);
        var origin = Place("Ray", link.Transform);
        origin.Transform.LocalPosition = 0.03f * Vector3.UnitZ;
        return AddLink(link, beam, beamScale, origin.Transform);
    }

    BeamReflector AddLink(SceneObject link, string beam, float beamScale = 1, Transform? origin = null)
    {
        const float RAY_LENGTH = 12;        // metres

        var ray = Model.Load(BEAMS).Place(beam, Root);
        var spot = Place("Spot", ray.Transform, new Light { Color = Color.Hex("#FFE9A8"), Intensity = 0.5f * beamScale, Range = 1 });
        var end = Model.Load(BEAMS).Place("beam_spot", spot.Transform).Transform;
        (end.LocalPosition, end.LocalScale) = (BeamReflector.POINT_LIGHT_OFFSET * Vector3.UnitZ, new Vector3(beamScale));
        return link.Add(new BeamReflector
        {
            _BeamRenderer = ray.Get<MeshRenderer>(),
            _PointLight = spot.Get<Light>(),
            _RaycastSettings = new() { _Origin = origin ?? link.Transform, _distance = RAY_LENGTH, _LayerMask = GameLayers.Scenery, _QueryTriggers = TriggerMode.Ignore },
        });
    }

    static void Chain(BeamReflector[] links)
    {
        for (var i = 1; i < links.Length; i++)
            (links[i - 1]._NextReflector, links[i]._PreviousReflector) = (links[i], links[i - 1]);
    }
}
