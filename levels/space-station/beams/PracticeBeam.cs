using static BeamChannels;
using static SpaceStation;

/// <summary>
/// The entry's toy, which teaches how mirrors pass on the sunlight: a small beam that ends on a post, a mirror to hold into it or to clip
/// to the post, and a panel that spins a windmill. It gives no power.
/// </summary>
/// <param name="fittings">What holds post, panel and windmill.</param>
internal sealed class PracticeBeam(SpaceStation station, SceneObject fittings) : RoomPart(station)
{
    public BeamReflector Mirror { get; private set; } = null!;

    // Metres: from the end of the hand mirror's handle, and from the middle of the post's top.
    const float GLASS_HEIGHT = 0.2f,
        POST_SIZE = 0.15f;

    const float WAY_TO_POST = 4.12f; // metres from the hole that lets the sun in

    public override void Build()
    {
        const float HAND_TOLERANCE = 28; // degrees of the beam, so half of them for the mirror

        var beam = new BeamLinks(Root, "small_sunbeam", scale: 0.4f);
        var sun = beam.PlaceSun("Sunlight_Entry", fittings.Part("small_sun_place").Transform);
        var panelPlace = fittings.Part("small_panel_place").Transform;
        var handMirror = PlaceHandMirror(fittings.Part("hand_mirror_place").Transform, sun.Transform, panelPlace);
        var mirror = Mirror = beam.AddMirror(handMirror);
        mirror._aimTolerance = HAND_TOLERANCE;
        mirror._Middle = Place("Glass", handMirror.Transform).Transform;
        mirror._Middle.LocalPosition = GLASS_HEIGHT * Vector3.UnitY;
        DrawToHand(sun, handMirror);
        GlowInLight(handMirror, mirror);

        var panel = Model.Load(BEAMS).Place("small_panel", panelPlace);
        SignLettering.Write(panel, BEAMS, "Station");
        BeamLinks.Chain(sun, mirror, BeamLinks.AddPanel(panel, lit: WindmillLit));
        var source = sun.Object.Add(new BeamSource { _Listeners = { OnReflectorMoved = [HandMirrorMoved] } });
        ChannelRelay.On(LevelRestorer.Restored).Call(source.UpdateBeams);
        PlaceWindmill();
    }

    /// <summary>The sunlight comes to meet a mirror that is held beside it: nobody sees in a window how far away the beam is.</summary>
    static void DrawToHand(BeamReflector sun, SceneObject handMirror)
    {
        const float TOLERANCE = 9; // degrees
        var hand = handMirror.Get<BeamReflectorInteractiveObject>()!;
        ChannelRelay.On(HandMirrorMoved).Call(_ => sun._aimTolerance = hand.HasInteractor() ? TOLERANCE : 0);
    }

    static void GlowInLight(SceneObject handMirror, BeamReflector mirror)
    {
        Renderer[] renderers = [.. handMirror.GetAllInChildren<MeshRenderer>()];
        ChannelRelay
            .On(mirror.OnHitByPreviousUpdated)
            .Call(isLit =>
            {
                renderers.SetInstancedProperty(ShaderProps.EMISSION_COLOR, isLit ? Color.Hex("#8A6A28") : Color.BLACK);
                if (isLit)
                    VXAudioManager.PlaySound3DAtTransform("Collide_Glass_Light", handMirror.Transform);
            });
    }

    SceneObject PlaceHandMirror(Transform rest, Transform sun, Transform panel)
    {
        var mirror = Model.Load(BEAMS).Place("hand_mirror");
        mirror.Transform.SetPose(rest.Position, rest.Rotation);
        mirror.SetLayer(GameLayers.INTERACTABLE);
        mirror.Add(new Body { Mass = 0.3f, AngularDrag = 0.6f });
        mirror.Add(new BeamReflectorInteractiveObject { _Delegates = { OnReflectorMoved = HandMirrorMoved } });
        mirror.Add(new LooseObjectSFX());
        mirror.Add(new BlobShadow());
        // It has a cup of its own on the sill, to which it goes back.
        var cup = Place("Cup", rest).AddAttachPoint(AttachPointKind("HandMirrorCup"), new SphereCollider { Radius = 0.1f });
        var (clip, ring) = PlaceClip(sun, panel);
        var item = mirror.MakeItem("hand_mirror", fitsPocket: false);
        item.Fits(
            new AttachSettings { _AttachPoint = cup.Data },
            new AttachSettings
            {
                _AttachPoint = clip.Data,
                _noReactionRoutine = true,
                _TransformData = new() { _position = new Vector3(0, -GLASS_HEIGHT, 0) },
            }
        )._OptionalStartingAttachPoint = new(cup.Data);
        SaveObject.PersistLocation(mirror, "SpaceStation_HandMirror");
        ReturnFromAfar(item, cup);
        // Whoever holds the mirror to the post sees where it may go, and so does whoever has tried the post a few times without it.
        ring.ActiveSelf = false;
        var failures = new FailureCount();
        ReachWatcher
            .Place("Mirror's post tried", clip.Transform, POST_SIZE)
            .Where(held => held?.Object == mirror || failures.Add())
            .Call(_ => ring.ActiveSelf = true);
        ReachAnswer.PlaceAt(clip, POST_SIZE);
        return mirror;
    }

    /// <summary>Laid down in another room, among mirrors that it doesn't belong to, the mirror goes back to its sill.</summary>
    void ReturnFromAfar(Item mirror, ItemAttachPoint cup)
    {
        const float FALL_TIME = 1.2f; // seconds
        ChannelRelay
            .On(mirror.InteractiveObject.OnDeselectByInteractor)
            .After(FALL_TIME)
            .Where(_ => !mirror.InteractiveObject.HasInteractor() && mirror.AttachableItem is { IsAttached: false })
            .Where(_ => StationVoice.IsPlayerHere && VXTeleportManager.GetCurrentPoint() != Point(StationPlaces.Entry))
            .Call(_ => mirror.AttachableItem!.ForceAttach(cup))
            .Raise(HandMirrorReturned);
    }

    /// <summary>Places a clip on the post, in which the mirror's glass sends the beam on to the panel.</summary>
    (ItemAttachPoint Clip, SceneObject Ring) PlaceClip(Transform sun, Transform panel)
    {
        var place = Place("Mirror clip").Transform;
        var position = sun.PointToWorld(WAY_TO_POST * Vector3.UnitZ);
        place.SetPose(position, Rotations.Look((panel.Position - position).Normalized() - sun.Forward));
        var ring = Model.Load("common/controls").Place("attach_ring", place);
        ring.Transform.LocalRotation = Rotations.Euler(90, 0, 0);
        var clip = AttachRing.Place(place, "HandMirrorClip", ring.Transform, radius: 0.12f);
        return (clip, ring);
    }

    void PlaceWindmill()
    {
        var windmill = Model.Load(BEAMS).Place("windmill", fittings.Part("windmill_place").Transform);
        var spinning = windmill.Add(
            new LoopingSpinner
            {
                _space = LoopingMoverBase.Space.Local,
                _movement = new Vector3(0, 0, -360),
                _loopTimeOrSpeed = 1.2f,
            }
        );
        spinning.Enabled = false;
        ChannelRelay.On(WindmillLit).Call(isLit => spinning.Enabled = isLit);
        ReachAnswer.PlaceWobble(windmill, size: 0.2f, "Collide_Plastic", swing: new Vector3(0, 0, 120), term: null);
    }
}
