// The skeleton on its wires, with the ticket in its jaw.
internal sealed partial class DinosaurWing
{
    const string SKELETON = "museum/skeleton";

    /// <summary>
    /// Builds in order of dependence: the outlines come before the attach points, whose triggers
    /// are measured from them, and both come before the diorama that holds them. What asks for the
    /// diorama's state, such as the jaw, the nose and the bones, follows last.
    /// </summary>
    void PlaceSkeleton()
    {
        // The button and the diorama share this pair. A push raises the first and starts the
        // diorama's routine, which raises the second when the sequence ends, and only that lets
        // the button out again.
        var (pushed, over) = (Channel("Dinosaurs_WalkPushed"), Channel("Dinosaurs_WalkOver"));

        var model = Model.Load(SKELETON).Place(Locator("skeleton_place"));
        // From the hall, the gate shows a bone or two of it.
        foreach (var part in model.GetAllInChildren<SkinnedRenderer>())
            part.MinApparentDetail = 0.006f;

        // What hangs from these bones moves with the animation, so outlines, thighs, attach points
        // and sounds need no code to follow the skeleton.
        var (leftHip, rightHip, skull) = (model.Part("leg.L").Transform, model.Part("leg.R").Transform, model.Part("skull").Transform);
        var (leftOutline, rightOutline) = (PlaceThing("left_outline", leftHip), PlaceThing("right_outline", rightHip));
        var (leftLeg, rightLeg) = (
            PlaceAttachPoint(leftHip, LeftLeg, Around(leftOutline)),
            PlaceAttachPoint(rightHip, RightLeg, Around(rightOutline))
        );
        (leftLeg._Delegates.OnFinalItemAttached, rightLeg._Delegates.OnFinalItemAttached) = (
            AnnexChannels.LeftLegFitted,
            AnnexChannels.RightLegFitted
        );
        // A fitted thigh hides its outline.
        ReachAnswer.PlaceAt(leftLeg, size: 0.25f, AddMiddle(leftOutline));
        ReachAnswer.PlaceAt(rightLeg, size: 0.25f, AddMiddle(rightOutline));
        // Kept in a local because fitting a leg fades straight to "Admire", past the parameters
        // through which the diorama drives the graph.
        var animator = model.Add(new Animator(SkeletonGraph()));

        var ticket = MuseumTicket
            .PlaceForEgypt(model.Part("ticket").Transform)
            .StartsOn(model.Part("ticket").Transform, "Museum_GoldTicket", isSelectable: false);
        // In the overtime level the diorama starts with both legs, so CannotWalk is false there
        // from the start and the first push leads to the roar.
        var diorama = new DinoMuseumDiorama
        {
            _Anim = model.Add(new AnimBase()),
            _BodyRefs = new BodyReferences { _Head = skull },
            _LeftLegAttachPoint = leftLeg,
            _RightLegAttachPoint = rightLeg,
            _LeftLegBone = PlaceThing("left_leg", leftHip),
            _RightLegBone = PlaceThing("right_leg", rightHip),
            _LeftLegBoneHighlight = leftOutline,
            _RightLegBoneHighlight = rightOutline,
            _headTransform = skull,
            _EgyptTicketData = ticket.Data,
            _initialStateOverrides = [new(Levels.AnnexOvertime, (int)DinoMuseumDiorama.State.BothLegs)],
            _Listeners = { OnButtonPushed = pushed },
            _Delegates = { OnAnimationComplete = over },
        };
        model.Add(diorama).Saved("Skeleton");
        // The clips name their events by method. SetSequenceComplete and PlaySoundAtBodyPart are
        // found here, the shaking, crash, poof and rebuilding on the component added next, so the
        // model needs both.
        model.Add(new MuseumDioramaAnimEvents { _Diorama = diorama });
        model.Add(
            new DinoMuseumDioramaAnimEvents
            {
                _voiceSource = skull,
                _groundPoof = PlaceEffect(DinosaurEffects.GroundPoof(), Locator("skeleton_place"), height: 0.1f),
                _boneDust = PlaceEffect(DinosaurEffects.BoneDust(), Locator("skeleton_place"), height: 1.9f),
            }
        );

        // Whoever fits a leg looks down, where the skull would be out of sight.
        foreach (var fitted in (BasicEventData[])[AnnexChannels.LeftLegFitted, AnnexChannels.RightLegFitted])
            ChannelRelay.On(fitted).Where(_ => !diorama.IsSequencePlaying).Call(() => animator.CrossFade("Admire", seconds: 0.15f));

        PlaceButton("walk", "Dinosaurs_Walk", pushed, over);
        // From the third try on, the outlines of the missing legs flash, too.
        var jaw = model.Part("ticket").Transform;
        // The condition is a callback that reads the diorama's current state, so the answer
        // changes as soon as the second leg is in, with nothing to unregister.
        ReachAnswer.Place(
            "Dinosaurs_TicketTried",
            jaw,
            size: 0.22f,
            "Dinosaurs_TicketHeld",
            _ => CannotWalk(),
            advice: "Dinosaurs_TicketHeldUntil"
        );
        // Uses the same place, size and condition as the answer above, but counts the failures and
        // flashes the outlines instead of giving words.
        ReachWatcher
            .Place("Dinosaurs_TicketTriedOften", jaw, size: 0.22f)
            .Where(_ => CannotWalk())
            .FromThirdFailure()
            .Call(diorama.PointOutMissingLegs);
        PlaceNose(skull, diorama);
        PlaceBones(model, diorama);
        ticket.OnlyByDay();
        // Hangs from the same bone as the ticket. The ticket is there only by day and the ring
        // only in overtime, so the two don't share the jaw.
        PlaceCodeRing(model.Part("ticket").Transform, over).OnlyInOvertime();
        // Both states count, since the legs can be fitted in either order: with the left one in
        // first, the right one leads to BothLegs, and a goal that waited for RightLeg alone would
        // stay open.
        AnnexGoals.RightLeg.CompletedBy(diorama, DinoMuseumDiorama.State.RightLeg, DinoMuseumDiorama.State.BothLegs);
        AnnexGoals.LeftLeg.CompletedBy(diorama, DinoMuseumDiorama.State.LeftLeg, DinoMuseumDiorama.State.BothLegs);

        bool CannotWalk() => diorama.CurrentStateIndex != (int)DinoMuseumDiorama.State.BothLegs;
    }

    /// <summary>The snout, which sneezes old dust when it is stroked.</summary>
    static void PlaceNose(Transform skull, DinoMuseumDiorama skeleton)
    {
        const float TICKLE_TIME = 0.35f; // seconds
        const float PITCH = 0.55f; // of a creature's sneeze
        // The offset is in the skull's own space, so the spot stays on the snout while the head
        // moves.
        var nose = new SceneObject("Nose", skull) { Transform = { LocalPosition = new Vector3(0, 0.085f, 0.515f) } }.Transform;
        ReachWatcher
            .Place("Dinosaurs_NoseTried", nose, size: 0.1f)
            .After(TICKLE_TIME)
            .Where(_ => !skeleton.IsSequencePlaying)
            .Call(() =>
            {
                VXAudioManager.PlaySound3DAtTransform("zedAveve_sneeze", nose, pitch: PITCH);
                ItemEffects.Spawn(Effects.Puff, nose.Position, Color.Hex("#F6EAD2"), scale: 0.75f);
                ReachAnswer.Squash(skull);
            });
    }

    /// <summary>The bones sound like a marimba: the ribs, and the thighs that have been fitted, which rattle in their joints.</summary>
    static void PlaceBones(SceneObject model, DinoMuseumDiorama skeleton)
    {
        // Both use the same sample. A factor above 1 raises it for the short ribs, one below 1
        // lowers it for the heavy thighs.
        const float RIB_PITCH = 1.3f,
            THIGH_PITCH = 0.8f;
        var chest = model.Part("chest").Transform;
        ReachWatcher
            .Place("Dinosaurs_RibsTried", new SceneObject("Ribs", chest).Transform, size: 0.22f)
            .Where(_ => !skeleton.IsSequencePlaying)
            .Call(() =>
            {
                Sound(chest, RIB_PITCH);
                ReachAnswer.Squash(chest);
            });
        // These are the bones, not their outlines. Whether one is enabled is read at each touch,
        // so a thigh that is fitted later starts to sound without further wiring.
        foreach (var thigh in (Renderer[])[skeleton._LeftLegBone, skeleton._RightLegBone])
            ReachWatcher
                .Place($"Dinosaurs_{thigh.Object.Name}Tried", AddMiddle(thigh), size: 0.25f)
                .Where(_ => thigh.Enabled && !skeleton.IsSequencePlaying)
                .Call(() =>
                {
                    Sound(thigh.Transform, THIGH_PITCH);
                    Tween.PunchRotation(thigh.Transform, new Vector3(0, 0, 9), seconds: 1.6f, vibrato: 4);
                });

        static void Sound(Transform bone, float pitch) => VXAudioManager.PlaySound3DAtTransform("Dino_Marimba_Single", bone, pitch: pitch);
    }

    /// <summary>
    /// The skeleton hangs on its wires, admires each new leg, tries a step while one is missing, and roars and bows when it has both.
    /// </summary>
    static AnimatorGraph SkeletonGraph()
    {
        var clips = Model.Load(SKELETON).Clips;
        // MuseumDioramaBase sets these three: the index in SetState, the flag while a sequence
        // runs, and the trigger once BeforePlayRoutine is done.
        var graph = new AnimatorGraph().Int("dioramaStateIndex").Bool("sequencePlaying").Trigger("buttonPushed");
        var body = graph.Layer("Base Layer");
        body.State("Idle", clips["idle"].Looped());
        // The times are seconds into the clip. The last event, at 4.4, clears the playing flag for
        // which the diorama's routine waits; without it the button would stay in and further
        // pushes would be ignored.
        body.State(
            "Step",
            clips["step"]
                .WithEvent(0.3f, nameof(DinoMuseumDioramaAnimEvents.OnShake))
                .WithEvent(1.7f, nameof(DinoMuseumDioramaAnimEvents.OnCrash))
                .WithEvent(1.75f, nameof(DinoMuseumDioramaAnimEvents.OnGroundPoof))
                .WithEvent(3, nameof(DinoMuseumDioramaAnimEvents.OnRebuild))
                .WithEvent(4.4f, nameof(MuseumDioramaAnimEvents.SetSequenceComplete))
        );
        // The number and the text travel in one clip event: the head, which PlaceSkeleton has set
        // to the skull, and the sound to play there.
        body.State(
            "Roar",
            clips["roar"]
                .WithEvent(1.15f, nameof(MuseumDioramaAnimEvents.PlaySoundAtBodyPart), (int)BodyReferences.Part.Head, text: "Dino_Roar")
        );
        // Loops and has no exit of its own, so the skeleton goes on bowing until a push or a
        // fitted leg takes it elsewhere.
        body.State("Bow", clips["bow"].Looped());
        // No transition leads here. PlaceSkeleton fades to it by this name, so the two must be
        // renamed together.
        body.State("Admire", clips["admire"]);

        // With both legs this rule and the next both match a push, since the next asks for no
        // state. Keep this one first, or the complete skeleton could take the step that ends in a
        // crash.
        body.FromAny().To("Roar", 0.3f).If("buttonPushed").IfIs("dioramaStateIndex", (int)DinoMuseumDiorama.State.BothLegs);
        body.FromAny().To("Step", 0.2f).If("buttonPushed");
        body.From("Step").To("Idle", 0.3f).AtEnd();
        body.From("Roar").To("Bow", 0.2f).AtEnd();
        body.From("Admire").To("Idle", 0.3f).AtEnd();
        return graph;
    }

    /// <summary>Places a thigh that can be carried.</summary>
    static Item PlaceThigh(ItemData kind, Transform locator, AttachPointData hip)
    {
        var item = LooseItems.Place(THINGS, kind.Name, locator, mass: 0.5f);
        item.Object.Add(new DinoBoneAttachReaction());
        // The item names the kind of attach point that PlaceSkeleton puts on the hip, so the two
        // need no reference to each other.
        item.Fits(new AttachSettings { _AttachPoint = hip, _finalAttachPoint = true });
        return item;
    }

    /// <summary>A trigger around the outline of a missing thigh, so that the bone can be held to any part of it.</summary>
    static BoxCollider Around(Renderer outline)
    {
        // Added on both sides of each axis, hence the doubling below: an outline 0.5 long gets a
        // trigger 0.7 long.
        const float MARGIN = 0.1f; // metres
        var bounds = ((MeshRenderer)outline).Mesh!.Bounds;
        // The centre is in the mesh's own space, but the trigger hangs from the hip. They line up
        // only while the outline sits on the hip without an offset or a turn.
        return new BoxCollider { Centre = bounds.Centre, Size = bounds.Size + new Vector3(2 * MARGIN) };
    }

    /// <summary>
    /// A point to reach for at the centre of the mesh, as the renderer's own origin may lie at one
    /// end. It is a child of the renderer and moves with it. The cast demands a MeshRenderer, which
    /// PlaceThing returns.
    /// </summary>
    static Transform AddMiddle(Renderer outline) =>
        new SceneObject("Middle", outline.Transform)
        {
            Transform = { LocalPosition = ((MeshRenderer)outline).Mesh!.Bounds.Centre },
        }.Transform;

    /// <summary>
    /// Throws while the wing is being built if the node has no mesh, so a misspelt name shows at
    /// once and callers get no null.
    /// </summary>
    static Renderer PlaceThing(string node, Transform parent) =>
        Model.Load(THINGS).Place(node, parent).Get<MeshRenderer>() ?? throw new InvalidOperationException($"{node} has no mesh");

    /// <summary>
    /// The height is measured from the parent. Both effects of the skeleton use its place on the
    /// floor, the poof at 0.1 and the bone dust at 1.9.
    /// </summary>
    static ParticleSystem PlaceEffect(ParticleSystem system, Transform parent, float height)
    {
        var effect = new SceneObject("Effect", parent) { Transform = { LocalPosition = new Vector3(0, height, 0) } };
        return effect.Add(system);
    }
}
