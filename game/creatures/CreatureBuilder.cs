/// <summary>
/// Places a whole creature: an item that fits the pack and the chute, watches the player, talks and can be petted.
/// <code>CreatureBuilder.Place(Creatures.Alto, Locator("cloud"), new PlaceholderZedAveve());</code>
/// </summary>
internal static class CreatureBuilder
{
    const float MASS = 0.3f; // kilograms

    [ProcessWide("an outline never changes")]
    static readonly Sprite _heart = Sprite.FromPath(
        "Heart",
        "M50 92C20 68 3 52 3 32C3 17 14 8 27 8C37 8 45 13 50 23C55 13 63 8 73 8C86 8 97 17 97 32C97 52 80 68 50 92Z"
    );

    /// <param name="locator">
    /// Gives the starting pose: the creature stands on it and faces along its Z axis. It doesn't become the parent.
    /// </param>
    /// <param name="kind">Only the kinds that are revealed by a grab start selectable.</param>
    /// <param name="isSaved">Saves the creature's state and place in its level's record. The slot's list counts it either way.</param>
    /// <param name="events">The kind's own receiver of clip events, if it has one.</param>
    public static T Place<T>(ZedAveveData data, Transform? locator, T kind, bool isSaved = true, ZedAveveAnimEventsBase? events = null)
        where T : ZedAveveBase
    {
        var root = new SceneObject(data.Name);
        if (locator is not null)
            root.Transform.SetPose(locator.Position, locator.Rotation);

        kind._Data = data;
        kind._ChuteAttachPointData = ChuteBuilder.Seat;
        var model = CreatureModel.PlaceWithCollider(data, root.Transform);
        AddBody(kind, root, model);
        AddAnimation(kind, root, model, events ?? new ZedAveveAnimEventsBase());
        PlaceHearts(kind._BodyCenter);

        root.Add(new ZedAveveRegistrator { _ZedAveve = kind });
        root.Add(kind);
        if (isSaved)
        {
            // The shifts of a level share a scene, and each counts its own creatures.
            SaveObject
                .Persist(root, data.VXID.ID, new SavableAttachable(), new SavableStateMachine { _StateMachine = kind })
                ._excludedLevels =
            [
                .. Creatures.Roster.AllZedAveves.Select(static other => other.LevelData).Distinct().Where(level => level != data.LevelData),
            ];
        }

        return kind;
    }

    /// <summary>Seats a creature on an attach point from the start: in its hiding place, or in a character's hand.</summary>
    public static T StartingOn<T>(this T creature, ItemAttachPoint point)
        where T : ZedAveveBase
    {
        creature.Item.Fits(new AttachSettings { _AttachPoint = point.Data, _noReactionRoutine = true })._OptionalStartingAttachPoint = new(
            point.Data,
            point.UniqueID
        );
        // A creature that has to be revealed first can't be pulled out of its hiding place.
        point._startAttachedObjectSelectable &= creature.Item.InteractiveObject.startCanBeSelected;
        // Otherwise a saved creature that nobody has found yet would be restored loose, and fall out of its hiding place.
        if (creature.Object.Get<SaveObject>() is not null && point.VXID is null)
        {
            point.Object.Add(new VXInstanceID { _Data = NamedAssets.Asset<VXInstanceIDData>($"{point.Data.Name}_Seat") });
            point._canAttachedObjectsSaveAttachState = true;
        }

        return creature;
    }

    /// <summary>Places a revealer for the creature. Set its other fields on the result.</summary>
    /// <param name="channel">Null for a revealer that a puzzle calls.</param>
    public static ZedAveveRevealer RevealedBy(this ZedAveveBase creature, BasicEventData? channel) =>
        new SceneObject($"{creature.Data.Name} revealer").Add(
            new ZedAveveRevealer { _ZedAveveData = creature.Data, _Listeners = { OnRevealZedAveve = channel } }
        );

    /// <summary>Has a creature start up and squeak in its hiding place, whenever a hand reaches for it there in vain.</summary>
    /// <param name="size">Metres within which a look means the creature.</param>
    /// <param name="hop">Metres, in the creature's own space.</param>
    /// <param name="body">What moves, where the model's own pose is set in each tick.</param>
    public static void WriggleWhenTried(this ZedAveveBase creature, float size, Vector3 hop = default, Transform? body = null)
    {
        // Seen once the hand that tried is drawn back.
        const float DELAY = 0.7f,
            SECONDS = 2,
            SWING = 34; // degrees
        var model = body ?? creature._Anim.GetAnimator()!.Transform;
        ReachWatcher
            .Place($"{creature.Data.Name} tried", creature._BodyCenter, size)
            .Where(_ => creature.CurrentStateIndex == (int)ZedAveveBase.State.Hidden)
            .After(DELAY)
            .Call(() =>
            {
                Tween.Kill(model);
                Tween.PunchRotation(model, new Vector3(0, 0, SWING), SECONDS, vibrato: 4);
                Tween.PunchPosition(model, hop, SECONDS, vibrato: 2, elasticity: 0);
                VXAudioManager.PlaySound3DAtTransform("zedAveve_giggle", model);
            })
            .Under(creature.Object);
    }

    static void AddBody(ZedAveveBase creature, SceneObject root, SceneObject model)
    {
        // The collider stays while the model is hidden or bobs about.
        var collider = model.Part("col_body");
        collider.Transform.SetParent(root.Transform);
        creature._BodyCenter = new SceneObject("Body centre", root.Transform).Transform;
        creature._BodyCenter.LocalPosition = 0.45f * root.Transform.PointToLocal(model.Part("curl").Transform.Position);

        root.SetLayer(GameLayers.INTERACTABLE);
        root.Add(new Body { Mass = MASS, AngularDrag = 4 });
        root.Add(new VXPhysicsInteractiveObject { startCanBeSelected = creature is GrabRevealedZedAveve });
        root.Add(new LooseObjectSFX());
        root.Add(new BlobShadow());
        root.Add(new Usable(UseVerb.Stroke));

        // In the hand and in the pack it faces the player.
        creature._Item = root.MakeItem(creature.Data.Name, fitsPocket: false);
        root.Add(new ItemGrip { _ahead = -Vector3.UnitZ });
        root.Add(new Pocketable { Angles = new Vector3(0, 180, 0) });
        root.Add(new ZedAveveAttachReaction { _ZedAveve = creature });
        creature._Item.Fits(new AttachSettings { _AttachPoint = ChuteBuilder.Seat });
    }

    static void AddAnimation(ZedAveveBase creature, SceneObject root, SceneObject model, ZedAveveAnimEventsBase events)
    {
        var anim = creature._Anim = creature.CreateAnim();
        creature._Renderer = model.GetInChildren<SkinnedRenderer>() ?? model.Add(new SkinnedRenderer());
        // The state is set while the model may be hidden.
        anim._Animator = model.Add(new Animator(new CreatureGraph(anim).Graph) { KeepsState = true });
        events._ZedAveve = creature;
        model.Add(events);
        model.Add(new CharacterAnimEventsAudio());

        creature._LookAt = root.Add(new LookAtPlayerIK { _lookSolver = CreatureModel.AddLookSolver(model), _Anim = anim });
        root.Add(anim);
    }

    /// <summary>Places hearts that rise from a creature that is happy. They wait for their cue.</summary>
    public static ParticleSystemController PlaceHearts(Transform centre)
    {
        var hearts = new SceneObject("Hearts", centre);
        var system = new ParticleSystem
        {
            Rate = 7,
            Bursts = [new Burst(0, 3)],
            Duration = 2,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.07f,
                Angle = 32,
                IsHollow = true,
            },
            Lifetime = new(1, 1.4f),
            Speed = new(0.14f, 0.22f),
            Gravity = -0.004f,
            Drag = 0.6f,
            Size = new(0.03f, 0.05f),
            SizeOverLife = Curve.Smooth((0, 0), (0.15f, 1.15f), (0.3f, 0.9f), (0.75f, 1), (1, 0)),
            StartRotation = new(-22, 22),
            Sprites = [_heart],
            Palette = [Color.Hex("#FF5C8A"), Color.Hex("#FF8FB1"), Color.Hex("#F2456F")],
        };
        return hearts.Add(
            new ParticleSystemController
            {
                _ParticleSystem = system.PlaceUnder(hearts.Transform, new Vector3(0, 0.04f, 0)),
                _startEnabled = false,
            }
        );
    }
}
