/*
 * Builds the botany part of the station level: it loads models, hangs components on their named
 * parts and wires these together through channels. PlaceBotany is the entry, and the order in it
 * counts, since the garden model supplies the places for much of the rest and the jar needs the
 * finished plant. Afterwards the parts act on each other through events: the button raises
 * Sprinkle, which the timer, the sprinklers and the planter hear, and the last burst boil raises
 * PlantShrinks, which shrinks the plant and sends the jar's lever shut. Shifts.IsOvertime and the
 * _initialStateOverrides choose between the day's setup and the one for overtime.
 */
using Vorlix;
using static BotanyChannels;
using static NamedAssets;
using static Script;

// The planter, the plant that has left its jar, and the window that it has covered with goo.
internal sealed partial class SpaceStation
{
    const string BOTANY = "space-station/botany";
    /// <summary>
    /// Both counts must match what is built from them: the save names of the flowers run from 0 to
    /// 2, and the plant model has to have the parts stem_0 to stem_8.
    /// </summary>
    const int SUNFLOWER_COUNT = 3, STEM_POINTS = 9;
    /// <summary>
    /// Shared by ClapLid and by the lever's return in PlaceJar, so that the lever starts back just
    /// as the clapping ends.
    /// </summary>
    const float CLAP_TIME = 0.9f;           // seconds
    [SoundName] const string SIGH = "AlienPlant_Sigh";

    /// <summary>The object with the <see cref="AlienPlant"/>.</summary>
    public static VXInstanceIDData PlantID => Asset<VXInstanceIDData>("SpaceStation_Plant");

    void PlaceBotany()
    {
        var garden = Model.Load(BOTANY).Place("garden", Root);
        // Called before anything is placed in the garden, so the detail level holds just the bare
        // model. What later steps add beneath it isn't part of that level.
        HideFrom(TRACTOR, garden);
        PlaceSprinklers(garden);
        PlaceSunflowers();
        PlacePlanter(garden);
        // The plant comes before the jar, because the lid, the lever and the container all work
        // with its state.
        var plant = PlacePlant();
        PlaceJar(garden, plant);
        PlaceWindow(garden);
        PlaceGrower();
    }

    /// <summary>Doesn't draw a thing, as it now is, while the player is at a point from where it is a few pixels at most.</summary>
    void HideFrom(string point, SceneObject thing)
    {
        var lod = thing.Add(new VXLODObject { _highDetail = VXLODObject.VXLODLevelDef.Of(thing) });
        // The group is enabled at the cabin and at each teleport point but the given one. With
        // TRACTOR as the point, the garden is left out of the view from there only.
        thing.Add(new VXLODCullingGroup { _enabledPoints = [CabinPoint, .. TeleportPoints.Where(other => other != PointData(point))], _targetLODControllers = [lod] });
    }

    // ---- water

    void PlaceSprinklers(SceneObject garden)
    {
        var button = Model.Load(BOTANY).Place("rain_button", garden.Part("button_place").Transform).Part("rain_button_cap");
        button.Name = "sprinkler_button";
        // The button stays down after a push and comes up when SprinklersOver is raised, so a
        // second push can't come in the middle of a shower.
        var press = Controls.ConfigurePowered(button, Sprinkle, isPowered: false, staysDown: true);
        press._Listeners.DeactivateButton = SprinklersOver;
        // The touch zone sits on the button's place and not on the cap, and it shares one
        // indicator with the button's power connection.
        AskForPowerAtTouch(garden.Part("button_place").Transform, new SphereCollider { Radius = 0.08f },
            PowerIndicators.Connect(button, SpaceStationPowerController.Power.Low, garden.Part("button_power").Transform));
        // Repeated at every arrival of the elevator, so that a load can't leave the button dead.
        ChannelRelay.On(PowerChannels.LevelUpdated).Call(level => press.SetPowered(level > 0));
        // Sprinkle starts the wait and its end raises SprinklersOver. The extra half second keeps
        // the button down until the sprinklers' own duration has passed.
        Place("Sprinkler timer", Root, new ToggleTimer { _waitTime = SpaceStationSprinkler.SPRINKLERS_DURATION + 0.5f, _listeners = { timerStartEvent = Sprinkle }, _timerCompleteDelegate = SprinklersOver });
        PlaceButtonLight(button.Transform);

        // The model must have the parts sprinkler_0 and sprinkler_1. Both heads listen to the same
        // Sprinkle channel and so run together.
        for (var i = 0; i < 2; i++)
            PlaceSprinkler(garden.Part($"sprinkler_{i}").Transform);

        // One emitter serves both heads. It sits at the first, with a channel one unit to each
        // side along its own X axis.
        var emitter = Place("Sprinklers' sound", garden.Part("sprinkler_0").Transform);
        var (left, right) = (Place("Left", emitter.Transform).Transform, Place("Right", emitter.Transform).Transform);
        (left.LocalPosition, right.LocalPosition) = (-Vector3.UnitX, Vector3.UnitX);
        emitter.Add(new SpaceStationSprinklerAudio { _sprinklerStartEvent = Sprinkle, _points = [PointData(LAB), PointData(MIRRORS), PointData(KEYPAD)], _leftChannel = left, _rightChannel = right });
    }

    /// <summary>Has a device without power show that it needs some when the player touches it.</summary>
    static void AskForPowerAtTouch(Transform device, Collider zone, SpaceStationPowerIndicator indicator)
    {
        // The trigger works at power level 0 alone. As soon as there is any power the button
        // itself answers, and a touch no longer announces the lack of it.
        var touch = new PlayerTouchTrigger();
        Place("Without power", device, zone, touch);
        ChannelRelay.On(touch.OnTouchedByPlayer).Call(indicator.Announce);
        ChannelRelay.On(PowerChannels.LevelUpdated).Call(level => touch.SetActive(level == 0));
    }

    /// <summary>
    /// Builds one head out of three things that the SpaceStationSprinkler drives: the wetting
    /// action, the spray mesh and the falling drops.
    /// </summary>
    static void PlaceSprinkler(Transform head)
    {
        // Before gravity adds to it, a drop travels between 2.2 * 0.45 = 0.99 and 3 * 0.6 = 1.8,
        // so a change of speed or lifetime changes how far down the rain is seen.
        var drops = new ParticleSystem
        {
            Rate = 70,
            Emitter = { Shape = EmitterShape.Cone, Radius = 0.08f, Angle = 12 },
            Lifetime = new(0.45f, 0.6f),
            Speed = new(2.2f, 3),
            Gravity = 0.4f,
            Size = new(0.006f, 0.011f),
            Stretch = 0.012f,
            Palette = [Color.Hex("#BFE9FF"), Color.Hex("#E8F8FF")],
        };
        // It emits along its parent's up, and rain falls.
        var down = new SceneObject("Down", head) { Transform = { LocalRotation = Rotations.Euler(180, 0, 0) } };
        // The wetting draws no liquid of its own, since the spray mesh and the drops already show
        // the water.
        var wet = head.Object.Add(new WetAction { _StartingLiquidType = LiquidData.Type.Water, _liquidRenderType = WetAction.LiquidRenderType.None });
        // The cast is a thick one, 0.3 in radius and 2.4 long, and it passes through triggers, so
        // touch zones and reach zones don't stop the water. The drops start switched off and wait
        // for Sprinkle.
        head.Object.Add(new SpaceStationSprinkler
        {
            _WetAction = wet,
            _WaterMesh = Model.Load(BOTANY).Place("spray", head).Get<MeshRenderer>()!,
            _ParticleController = down.Add(new ParticleSystemController { _ParticleSystem = drops.PlaceUnder(down.Transform), _startEnabled = false }),
            _raycastSettings = new() { _Origin = head, _radius = 0.3f, _distance = 2.4f, _LayerMask = Layers.ALL, _QueryTriggers = TriggerMode.Ignore },
            _Listeners = { OnActivateSprinklers = Sprinkle },
        });
    }

    /// <summary>Blinks three times when something waits to be watered.</summary>
    void PlaceButtonLight(Transform button)
    {
        const int BLINKS = 3;
        const float PAUSE = 0.9f;       // seconds

        var blink = Channel("SpaceStation_SprinklerBlink");
        // Dark at rest, as intensity and minimum are both 0. The pulser lights it when the blink
        // channel is raised, and its fade time of 0.8 s is kept shorter than PAUSE.
        var lamp = Place("Lamp", button, new Light { Color = Palette.Amber, Intensity = 0, Range = 0.7f }, new LightPulser { _maxIntensity = 1.6f, _minIntensity = 0, _intensityFadeTime = 0.8f, _intensityEvent = blink });
        lamp.Transform.LocalPosition = 0.12f * Vector3.UnitY;
        // The pulses come 0.05, 0.95 and 1.85 seconds after a seed has been planted.
        for (var i = 0; i < BLINKS; i++)
            ChannelRelay.On(SeedPlanted).After(0.05f + i * PAUSE).Raise(blink);
    }

    // ---- the planter

    void PlaceSunflowers()
    {
        // The pool carries an instance ID, because the planter box and SpawnSunflower look it up
        // by that ID and hold no reference to it.
        var pool = Place("Sunflowers", Root, new VXInstanceID { _Data = SunflowerPool.InstanceID });
        // The flowers have to be created before the pool, which switches them off at its own creation.
        var sunflowers = Enumerable.Range(0, SUNFLOWER_COUNT).Select(PlaceSunflower).ToArray();
        // ToArray matters above: without it the query would be lazy, and the flowers would be
        // created only when something read the sequence.
        pool.Add(new SunflowerPool { _SunflowerInstances = sunflowers });

        Sunflower PlaceSunflower(int index)
        {
            var item = LooseItems.Place(BOTANY, "sunflower", pool.Transform, mass: 0.1f, kind: DozewellItems.Sunflower.Name);
            item.Transform.SetParent(pool.Transform);
            // A flower can be put in three places: the planter, the merchant's hand and the
            // grower's pad. Any new place for it has to be added here too.
            item.Fits([.. new[] { DozewellItems.Planter, DozewellItems.MerchantHand, DozewellItems.GrowerPad }.Select(static point => new AttachSettings { _AttachPoint = point })]);
            // The index is part of the save name, so each flower finds its own state again only as
            // long as the numbering stays the same.
            SaveObject.Persist(item.Object, $"SpaceStation_Sunflower{index}", new SavableAttachable());
            return item.Object.Add(new Sunflower { _Renderer = item.Object.Get<MeshRenderer>()! });
        }
    }

    void PlacePlanter(SceneObject garden)
    {
        LocalisedText.Place(garden.Part("planter_text").Transform, Shifts.IsOvertime ? "Station_Carrots" : "Station_Sunflowers", Palette.Ink, size: 0.045f, maxWidth: 0.23f);
        var bed = garden.Part("planting_place").Transform;
        var ring = Model.Load("common/controls").Place("attach_ring", bed);
        // The planter's single place, shared by everything that can be put into the soil. Whether
        // the ghosts show depends on whether an item is attached here.
        var place = AttachRing.Place(bed, DozewellItems.Planter.Name, ring.Transform, radius: 0.13f);
        // It is switched off while something grows.
        (place._mustBeActivated, place._startActivated) = (true, true);

        var tuber = CreatureBuilder.Place(Creatures.Tuber, garden.Part("tuber_place").Transform, new SpaceStationPlanterZedAveve());
        // Kinematic, so that gravity and collisions don't move the creature out of the soil.
        tuber.Object.Get<Body>()!.IsKinematic = true;
        tuber.OnlyByDay();
        var revealer = tuber.RevealedBy(null);
        LetBuriedCreatureAnswer(tuber, revealer);
        // Turns the event of a grown flower into the lasting flag Flowered.
        Flag.Place(Flowered, when: SunflowerGrown);
        // What may be put here shows as long as there is room: a seed, and a stinger for whoever has tried in vain to get out what is buried.
        var isStingerWanted = false;
        // Failures come from two sources: a hand that reaches for the creature, and a sunflower
        // pulled out while the creature is still buried. From the third on, the flag is set first
        // and the ghosts are refreshed after it, as ShowGhosts reads the flag.
        ChannelRelay.On(CreatureLeftInSoil).FromThirdFailure().Call(() => isStingerWanted = true).Call(() => ShowGhosts(place.AttachedItem is null));
        ChannelRelay.On(place.OnItemAttached).Call(_ => ShowGhosts(false));
        ChannelRelay.On(place.OnItemDetached).Call(_ => ShowGhosts(true));
        // A restored state may fill or empty the place, so the ghosts are worked out afresh from
        // what is attached now.
        ChannelRelay.On(LevelRestorer.Restored).Call(() => ShowGhosts(place.AttachedItem is null));
        // Taking the flower out counts as a failure only by day and only while the creature isn't
        // fully revealed. Other items, such as the stinger, don't count.
        ChannelRelay.On(place.OnItemDetached).Where(item => item.Item.Data == DozewellItems.Sunflower && !revealer.IsComplete && !Shifts.IsOvertime).Raise(CreatureLeftInSoil);
        // Ties the place, the pool, the revealer and the dirt together. It starts with sunflowers
        // by day and with the carrot in overtime, and it tells the rest of the level of its
        // progress through SeedPlanted and SunflowerGrown.
        Place("Planter", bed, new SpaceStationPlanterBox
        {
            _SunflowerSeedData = DozewellItems.Seed,
            _CarrotData = DozewellItems.Carrot,
            _StingerItemData = DozewellItems.Stinger,
            _AttachPoint = place,
            _Colliders = [.. garden.GetAllInChildren<Collider>()],
            _SunflowerPoolID = SunflowerPool.InstanceID,
            _DuvuvRevealer = revealer,
            _DirtParticles = PlaceDirt(bed),
            _initialStateOverrides = [new(Levels.Dozewell, (int)SpaceStationPlanterBox.State.Sunflowers), new(Levels.DozewellOvertime, (int)SpaceStationPlanterBox.State.Carrot)],
            _Listeners = { OnSprinklersWater = Sprinkle },
            _Delegates = { OnSunflowerSeedAttached = SeedPlanted, OnSunflowerGrown = SunflowerGrown },
        }).Get<SpaceStationPlanterBox>()!.Saved("SpaceStation_Planter");

        AttachRing.LetGhostAnswer(garden.Part("seed_ghost"));

        // Both ghosts need an empty place, and the stinger's needs three things more: enough
        // failures, a creature still buried, and daytime. After two failures an empty planter
        // shows the seed alone; after the third it shows both.
        void ShowGhosts(bool isEmpty)
        {
            RendererOf(garden, "seed_ghost").Enabled = isEmpty;
            RendererOf(garden, "stinger_ghost").Enabled = isEmpty && isStingerWanted && !revealer.IsComplete && !Shifts.IsOvertime;
        }
    }

    /// <summary>A hand can't get the creature out, nor stroke it: it only wriggles deeper.</summary>
    void LetBuriedCreatureAnswer(SpaceStationPlanterZedAveve creature, ZedAveveRevealer revealer)
    {
        const float SIZE = 0.07f;           // metres
        // Stroking is switched off until the creature reports the Revealed state, else a hand
        // could stroke it through the soil.
        var stroking = creature.Object.Get<Usable>()!;
        stroking.Enabled = false;
        ChannelRelay.On(creature.OnStateUpdated).Is((int)ZedAveveBase.State.Revealed).Call(_ => stroking.Enabled = true);
        // Answers only an empty hand, by day, while the creature is buried. Each such try shakes
        // it and also raises CreatureLeftInSoil, which brings the stinger's ghost closer.
        ReachWatcher.Place("Buried creature tried", Mark("Buried creature", Vector3.Zero, parent: creature.Transform), SIZE)
            .Where(item => !revealer.IsComplete && item is null && !Shifts.IsOvertime)
            .Call(_ =>
            {
                VXAudioManager.PlaySound3DAtTransform("DirtBox_Shake", creature.Transform);
                Tween.ShakeRotation(creature.Transform, new Vector3(9), 0.6f);
            })
            .Raise(CreatureLeftInSoil);
    }

    ParticleSystemController PlaceDirt(Transform bed)
    {
        var soil = Place("Dirt", bed);
        var crumbs = new ParticleSystem
        {
            Rate = 40,
            Emitter = { Shape = EmitterShape.Cone, Radius = 0.05f, Angle = 40 },
            Lifetime = new(0.4f, 0.7f),
            Speed = new(0.6f, 1.2f),
            Gravity = 0.4f,
            Size = new(0.01f, 0.025f),
            Palette = [Color.Hex("#6B4436"), Color.Hex("#8A5C48")],
            IsLit = true,
        };
        // The crumbs wait switched off until the planter box, which is handed this controller,
        // sets them going.
        return soil.Add(new ParticleSystemController { _ParticleSystem = crumbs.PlaceUnder(soil.Transform), _startEnabled = false });
    }

    /// <summary>By night the planter is given over to carrots, and this makes the flowers.</summary>
    void PlaceGrower()
    {
        const float RAY_LENGTH = 0.45f;       // metres

        var machine = Model.Load(BOTANY).Place("grower", Root);
        machine.Transform.SetLocalPose(new Vector3(-3.6f, 0, 2.05f), Rotations.Euler(0, 180, 0));
        LocalisedText.Place(machine.Part("grower_text").Transform, "Station_Grower", Palette.Ink, size: 0.04f, maxWidth: 0.26f);
        // The pad is a place of its own with its own ring, apart from the planter's, so flowers
        // and carrots don't compete for room.
        var pad = machine.Part("grower_pad").Transform;
        var seat = AttachRing.Place(pad, DozewellItems.GrowerPad.Name, Model.Load("common/controls").Place("attach_ring", pad).Transform, radius: 0.13f);
        (seat._mustBeActivated, seat._startActivated) = (true, true);
        var ray = machine.Part("grower_ray");
        var line = new Line { Width = 0.02f, ColorGradient = new(Color.Hex("#9BFF6A"), Color.Hex("#E8FFD0")), Shading = Shading.FLAT };
        // The ray runs from the part's origin straight down its own Y axis, so moving or turning
        // the part in the model moves the ray with it.
        line.SetPoints(Vector3.Zero, -RAY_LENGTH * Vector3.UnitY);
        ray.Add(line);
        // The button raises no channel (pushed is null); the grower holds the button itself. It
        // gets its flower by calling SpawnSunflower and so depends on the pool that
        // PlaceSunflowers makes.
        machine.Add(new PlantGrower
        {
            _Button = Controls.PlaceButton("button_small", machine.Part("grower_button").Transform, pushed: null),
            _SeedAttachPoint = seat,
            _LineRenderer = line,
            _Light = ray.Add(new Light { Color = Color.Hex("#9BFF6A"), Intensity = 1, Range = 1.2f }),
            _SpawnSunflower = SpawnSunflower,
        });
        machine.OnlyInOvertime();
    }

    /// <summary>A full-grown flower. If all are in use, the first one is taken back.</summary>
    static AttachableItem? SpawnSunflower()
    {
        // Without a pool there is no flower, and the caller gets null. It has to allow for that,
        // as the return type says.
        if (VXInstanceIDManager.GetComponentOnObject<SunflowerPool>(SunflowerPool.InstanceID) is not { } pool)
            return null;

        if (!pool.HasAvailableInstances())
        {
            // Taken off first: an item that is switched off where it is attached can't be attached again at once.
            pool._SunflowerInstances[0].AttachableItem.ForceDetach();
            // Despawned at once, so that the Spawn below finds a free flower in the same call. It
            // is the one at index 0 and not the oldest: if all three stay in use, the next call
            // takes back the same flower again.
            pool.Despawn(pool._SunflowerInstances[0], immediately: true);
        }

        // Spawn may give null, which then passes through both steps below to the caller.
        var sunflower = pool.Spawn();
        sunflower?.Grow(instantly: true);
        return sunflower?.AttachableItem;
    }

    // ---- the plant

    AlienPlant PlacePlant()
    {
        // The model must have the parts dull_0 to dull_4 and leaf_0 to leaf_5.
        const int DULL_BOILS = 5, LEAVES = 6;

        var plant = Model.Load(BOTANY).Place("plant", Root);
        // Local positions, so the stem parts have to be direct children of the plant. The step
        // below goes on as far again as the last two points are apart: with heights of 1.8 and 2.0
        // at the end, it adds a tenth point at 2.2.
        var points = Enumerable.Range(0, STEM_POINTS).Select(i => plant.Part($"stem_{i}").Transform.LocalPosition).ToList();
        // A stretch beyond the stem, over which its head grows.
        points.Add(2 * points[^1] - points[^2]);
        // The head has to stay last in the list, because the sigh, the squeak and LetPlantAnswer
        // all find it as leaves[^1].
        var leaves = Enumerable.Range(0, LEAVES).Select(i => PlaceLeaf("plant_leaf", $"leaf_{i}")).Append(PlaceLeaf("plant_head", "head")).ToList();

        // As broad as the lab allows, so that no aim gets round it. Scenery of this height would count as a wall.
        var blocker = Place("In the light", plant.Part("head").Transform, new BoxCollider { Size = new Vector3(1.6f, 0.9f, 0.12f), Surface = "Goop" });
        blocker.Layer = Layers.Find(GameLayers.INTERACTABLE);
        // The plant shrinks on PlantShrinks and turns each report of the beam's last hit into
        // PlantSunlit or PlantShaded. Its colliders are its direct children whose names start with
        // "col_", and a child without a collider is skipped. By day it starts grown, in overtime
        // not grown.
        var alien = plant.Add(new AlienPlant
        {
            _SolarPanelBlocker = blocker.Get<BoxCollider>()!,
            _Splines = [Spline.Through(plant, [.. points])],
            _Renderers = [plant.Get<MeshRenderer>()!],
            _PlantColliders = [.. plant.Transform.Children.Select(static child => child.Object).Where(static child => child.Name.StartsWith("col_", StringComparison.Ordinal)).Select(static child => child.Get<Collider>()).OfType<Collider>()],
            _growthAmountToEnableBlocker = 0.6f,
            _initialStateOverrides = [new(Levels.Dozewell, (int)AlienPlant.State.Grown), new(Levels.DozewellOvertime, (int)AlienPlant.State.NotGrown)],
            _Listeners = { OnShrink = PlantShrinks, OnLightBeamHitUpdated = BeamChannels.LastRayHit },
            _Delegates = { OnGrow = PlantGrows, OnLightBeamHit = PlantSunlit, OnLightBeamNotHit = PlantShaded },
        }).Saved(PlantID.Name);

        // Minus infinity lets the very first flinch through, as no time lies before it. The
        // variable is shared by all parts of the plant, so one flinch quiets the others too.
        var flinchedAt = float.NegativeInfinity;
        blocker.Add(new Body { IsKinematic = true });
        blocker.Add(new BurnableProperty()).OnBurned += Flinch;
        // Pricked anywhere but in a boil, it only squeaks. From fire it flinches.
        foreach (var stem in alien._PlantColliders.Select(static collider => collider.Object))
        {
            stem.Add(new Body { IsKinematic = true });
            ChannelRelay.On(stem.Add(new StabbableProperty()).OnStabbed).Call(() => VXAudioManager.PlaySound3DAtTransform("AlienPlant_Squeak", stem.Transform));
            stem.Add(new BurnableProperty()).OnBurned += Flinch;
        }

        for (var i = 0; i < BOIL_COUNT; i++)
        {
            var boil = plant.Part($"boil_{i}");
            // Each boil gets its own burst channel, so that the condition below can tell them
            // apart.
            PlaceBoil(boil.Transform, BoilBurst(i), Flinch);
            boil.Add(new BurnableProperty()).OnBurned += Flinch;
        }

        for (var i = 0; i < DULL_BOILS; i++)
        {
            var place = plant.Part($"dull_{i}");
            place.Add(new AlienPlantDummyBoil { _ArtContainer = Model.Load(BOTANY).Place("dull_boil", place.Transform).Transform });
        }

        // Each burst is latched, so the boils may be burst in any order and with any time between
        // them. Once all have burst the plant shrinks, and PlantGrows clears the latches, so that
        // a plant grown anew needs all of them burst again.
        When("SpaceStation_BoilsGone", [.. Enumerable.Range(0, BOIL_COUNT).Select(static i => Heard(BoilBurst(i)).Latched())]).Raises(PlantShrinks).ResetBy(PlantGrows);
        PlacePlantGlow(leaves);
        LetPlantAnswer(alien, leaves[^1].Transform, Flinch);
        return alien;

        // A flame reports each tick.
        void Flinch()
        {
            const float SECONDS = 0.9f;
            // Calls within 0.9 seconds of the last accepted one are dropped: a flame that starts
            // at 10.0 makes the plant flinch then and next at 10.9. Without this, the shakes and
            // squeaks would pile up.
            if (Time.Now < flinchedAt + SECONDS)
                return;

            flinchedAt = Time.Now;
            VXAudioManager.PlaySound3DAtTransform("AlienPlant_Squeak", leaves[^1].Transform);
            foreach (var leaf in leaves)
                Tween.ShakeRotation(leaf.Transform, new Vector3(16), SECONDS);
        }

        MeshRenderer PlaceLeaf(string node, string spot)
        {
            var leaf = Model.Load(BOTANY).Place(node, plant.Part(spot).Transform);
            var renderer = leaf.Get<MeshRenderer>()!;
            leaf.Add(new AlienPlantLeaf { _LeafRenderers = [renderer] });
            return renderer;
        }
    }

    /// <summary>The plant winces at a hand, and at whatever is carried close. Its head turns away from a hand, and snaps at what is held out to it.</summary>
    void LetPlantAnswer(AlienPlant plant, Transform head, Action flinch)
    {
        const float HEAD_SIZE = 0.4f, STEM_SIZE = 0.12f, RANGE = 4.5f;          // metres
        const float SHYNESS = 55, BITE = 35, SECONDS = 1.6f;                    // degrees
        // A bare hand gives a null item, which makes the plant squeak and turn its head sideways
        // by 55 degrees. Anything held out makes it snap, with a nod of 35.
        ReachWatcher.Place("Plant's head tried", head, HEAD_SIZE, RANGE).Where(_ => IsOut()).Call(item =>
        {
            VXAudioManager.PlaySound3DAtTransform(item is null ? "AlienPlant_Squeak" : "Gator_Snap", head);
            Tween.PunchRotation(head, item is null ? new Vector3(0, SHYNESS, 0) : new Vector3(BITE, 0, 0), SECONDS, vibrato: 2, elasticity: 0.3f);
        });
        // Starts at 1, so the foot of the stem, stem_0, doesn't react.
        for (var i = 1; i < STEM_POINTS; i++)
            ReachWatcher.Place("Plant's stem tried", plant.Object.Part($"stem_{i}").Transform, STEM_SIZE).Where(_ => IsOut()).Call(_ => flinch());

        // With nine points this is stem_3, a third of the way up, as the spot the player has to
        // look at.
        var middle = plant.Object.Part($"stem_{STEM_POINTS / 3}").Transform;
        // All three must hold at once: the player stands in the lab, holds something and looks
        // within 25 degrees of that spot. The plant reacts only as this becomes true, not for as
        // long as it lasts.
        ChannelRelay.On(When("SpaceStation_PlantShownItem", PlayerAt(PointData(LAB)), Holding(), LookingAt(middle, 25)).OnConditionsUpdated).Is(true).Where(_ => IsOut()).After(0.5f).Call(flinch);

        // Read afresh at each event, so the watchers can stay in place while the plant is in its
        // jar and just do nothing.
        bool IsOut() => plant.CurrentState == AlienPlant.State.Grown;
    }

    /// <summary>
    /// Two objects make up a boil: the body takes the stabs, while the skin below it holds the
    /// model and the collider, and can vanish without taking the rest along.
    /// </summary>
    static void PlaceBoil(Transform place, BasicEventData burst, Action flinch)
    {
        const float SIZE = 0.125f;          // metres
        var skin = new SceneObject("Skin", place);
        var boil = Model.Load(BOTANY).Place("boil", skin.Transform).Get<MeshRenderer>()!;
        // On the boil itself, which stays when its skin has gone.
        var body = place.Object;
        body.Layer = Layers.Find(GameLayers.INTERACTABLE);
        body.Add(new Body { IsKinematic = true });
        body.Add(new AlienPlantBoil
        {
            _StabbableProp = body.Add(new StabbableProperty()),
            _ArtContainer = skin,
            _BurstVFX = BoilSplash,
            _Renderer = boil,
            _Collider = skin.Add(new SphereCollider { Radius = SIZE, Surface = "Goop" }),
            _DissolveMat = Material.Opaque.With(Surface.DISSOLVE),
            _dissolveTime = 0.5f,
            _Delegates = { OnBurst = burst },
        });

        // Taut skin wobbles, and gives way only to what is sharp.
        ReachWatcher.Place("Boil tried", place, SIZE).Where(item => item?.Data != DozewellItems.Stinger && skin.ActiveInHierarchy && boil.Transform.LocalScale.X > 0.5f).Call(_ =>
        {
            // A bare hand gets here too, since its missing item differs from the stinger. Nothing
            // happens once the skin is gone, or while the model is at half its size or less.
            flinch();
            Tween.PunchScale(skin.Transform, new Vector3(0.4f), 0.8f);
        });
    }

    static Template BoilSplash => new("Boil splash", static () => new ParticleSystem
    {
        Bursts = [new Burst(0, 26)],
        Emitter = { Shape = EmitterShape.Sphere, Radius = 0.05f },
        Duration = 0.2f,
        Lifetime = new(0.4f, 0.8f),
        Speed = new(0.7f, 1.8f),
        Gravity = 0.5f,
        Drag = 1,
        Size = new(0.02f, 0.055f),
        SizeOverLife = Curve.Linear((0, 1), (0.7f, 0.8f), (1, 0)),
        Palette = [Color.Hex("#FF9ED2"), Color.Hex("#FFF2B8"), Color.Hex("#B98AE6")],
        IsLit = true,
        Glow = 0.3f,
    });

    /// <summary>The plant glows while the beam is on it.</summary>
    void PlacePlantGlow(List<MeshRenderer> leaves)
    {
        const float FADE_TIME = 0.6f;       // seconds

        Renderer[] glowing = [.. leaves];
        // Interruptible, so a beam that leaves in the middle of the fade turns the colour back at
        // once.
        var glow = Place("Plant in the sun", Root, new InstancedColorTriggeredObject
        {
            _Renderers = glowing,
            _ForwardTween = { _Color = Color.Hex("#7A5A20"), _changeTime = FADE_TIME },
            _ReverseTween = { _Color = Color.BLACK, _changeTime = FADE_TIME },
            _canBeInterrupted = true,
            _Listeners = { PlayForward = PlantSunlit, PlayReverse = PlantShaded },
        });
        // A loaded game may raise PlantSunlit again, and the plant shouldn't sigh at that.
        ChannelRelay.On(PlantSunlit).UnlessRestoring().Call(() => VXAudioManager.PlaySound3DAtTransform(SIGH, leaves[^1].Transform)).Under(glow);
    }

    void PlaceJar(SceneObject garden, AlienPlant plant)
    {
        const float LID_SWING = 115;        // degrees
        // The lever's lock locations. They are also the values that LidLeverSettled carries, so
        // both directions must use the same numbers.
        const int SHUT = 0, OPEN = 1;

        LocalisedText.Place(garden.Part("jar_text").Transform, "Station_Jar", Palette.Ink, size: 0.045f, maxWidth: 0.2f);
        var jar = Model.Load(BOTANY).Place("jar", garden.Part("jar_place").Transform);
        // This turns the lid itself, while ClapLid turns the hinge above it. Kept apart, a clap
        // can't spoil the lid's open or shut position.
        var lid = Model.Load(BOTANY).Place("jar_lid", jar.Part("lid_hinge").Transform).Add(new RotatorTriggeredObject
        {
            _Movement = MovementData.Along(MovementData.MovementAxis.X, LID_SWING),
            _ForwardMoveSettings = { _moveTime = 0.7f, _easeType = Ease.OutBack, _triggerSound = "Jar_Open" },
            _ReverseMoveSettings = { _moveTime = 0.5f, _easeType = Ease.InQuad, _triggerSound = "Jar_Shut" },
            _canBeInterrupted = true,
        });
        // The container moves the lid when LidWanted is raised. It starts open by day and closed
        // in overtime, in step with the lever's start offset below.
        jar.Add(new AlienPlantContainer
        {
            _Lid = lid,
            _AlienPlant = plant,
            _initialStateOverrides = [new(Levels.Dozewell, (int)AlienPlantContainer.State.Opened), new(Levels.DozewellOvertime, (int)AlienPlantContainer.State.Closed)],
            _Listeners = { OnLidToggleOpen = LidWanted },
        }).Saved("SpaceStation_Jar");

        // The lever starts at OPEN by day and at SHUT in overtime. If this and the container's
        // initial state disagreed, the lever would show the wrong position of the lid.
        var lever = Controls.Place("lever", garden.Part("lever_place").Transform, new AnchoredLever
        {
            _Movement = Controls.LeverSwing,
            _StartOffset = new(true, true, Shifts.IsOvertime ? 0 : 1),
            _SettleOptions = Controls.SettleAtLimits(),
            _Delegates = { OnSettle = LidLeverSettled },
        });
        lever.Object.Name = "lid_lever";
        lever.Object.Add(new HandleView(lid.Transform.Parent!) { AbsorbsOvershoot = true });
        SaveObject.Persist(lever.Object, "SpaceStation_LidLever", new SavableAnchoredObject { _AnchoredObject = lever });
        // Loading a save can settle the lever as well; without UnlessRestoring that would be taken
        // for a pull by the player.
        ChannelRelay.On(LidLeverSettled).UnlessRestoring().Is(SHUT).Raise(LidWanted, false);
        ChannelRelay.On(LidLeverSettled).UnlessRestoring().Is(OPEN).Raise(LidWanted, true);
        // Moves the lever and not the lid: once settled at SHUT, the lever raises LidWanted with
        // false, and so the jar closes by the same path as after a pull by hand.
        ChannelRelay.On(PlantShrinks).Call(() => lever.SettleIntoLockLocation(SHUT, instantly: false, speedMultiplier: 1));

        // While the plant is out, the lid claps against it at each pull, however short, and the lever goes back.
        ChannelRelay.On(lever.OnDeselectByInteractor).Where(_ => plant.CurrentState == AlienPlant.State.Grown).Call(_ => ClapLid(lid.Transform.Parent!));
        // The plant's state is looked at after the wait, in ResetLever. A lever that was sent shut
        // because the plant shrank therefore stays shut.
        ChannelRelay.On(LidLeverSettled).UnlessRestoring().Is(SHUT).After(CLAP_TIME).Call(ResetLever);

        // By night the stinger hangs here.
        LooseItems.PlaceHolder(garden.Part("stinger_hook").Transform, DozewellItems.StingerHook);

        void ResetLever()
        {
            if (plant.CurrentState == AlienPlant.State.Grown)
                lever.SettleIntoLockLocation(OPEN, instantly: false, speedMultiplier: 1);
        }
    }

    /// <summary>Swings an open lid against the plant, twice.</summary>
    static void ClapLid(Transform hinge)
    {
        const float ANGLE = 70;             // degrees

        VXAudioManager.PlaySound3DAtTransform("Jar_Shut", hinge);
        VXAudioManager.PlaySound3DAtTransform("AlienPlant_Squeak", hinge);
        // Ends a clap that is still running, else two tweens would set the same rotation.
        Tween.Kill(hinge);
        // The absolute sine over a full turn gives two swings: 70 degrees at a quarter and at
        // three quarters of the time, about 0.23 and 0.68 seconds, and 0 at the start, the middle
        // and the end. The hinge thus ends where it began.
        Tween.Value(0, 1, CLAP_TIME, progress => hinge.LocalRotation = Rotations.Euler(-ANGLE * MathF.Abs(MathF.Sin(2 * MathF.PI * progress)), 0, 0)).Ease(Ease.Linear).Target(hinge);
    }

    // ---- the window

    void PlaceWindow(SceneObject garden)
    {
        const float WIDTH = 3.5f, HEIGHT = 1.75f, CAMERA_DISTANCE = 8;      // metres
        const float GAZE = 35;                                              // degrees

        var frame = garden.Part("window_place").Transform;
        var (inner, outer) = (PlacePane(0), PlacePane(180));
        // Frames the pane exactly in height: 2 * atan(0.875 / 8) is about 12.5 degrees. The planes
        // at 7 and 9 metres leave only what lies within a metre of the window in view. It is
        // disabled here, and the GooWindow holds it.
        var camera = Place("Window's camera", frame, new Camera
        {
            Enabled = false,
            FieldOfView = float.RadiansToDegrees(2 * MathF.Atan(HEIGHT / 2 / CAMERA_DISTANCE)),
            Near = CAMERA_DISTANCE - 1,
            Far = CAMERA_DISTANCE + 1,
            Depth = -2,
            UsesOcclusionCulling = false,
        });
        camera.Transform.LocalPosition = -CAMERA_DISTANCE * Vector3.UnitZ;

        // True in either of two places, the controls or the tractor. The GooWindow gets it as its
        // condition for the player being in the control room.
        var atControls = When("SpaceStation_PlayerInControlWing", AnyOf(PlayerAt(PointData(CONTROL)), PlayerAt(PointData(TRACTOR))));
        // Holds the two panes, the splats and the camera together. The wiper finds it by its
        // instance ID. By day it starts covered in goo, in overtime clean.
        Place("Goo window", frame, new GooWindow
        {
            _Camera = camera.Get<Camera>()!,
            _WindowInner = inner,
            _WindowOutter = outer,
            _GooParticles = PlaceSplats(frame, WIDTH, HEIGHT),
            _PlayerInControlRoomCondition = atControls,
            _gooStateTex = Texture.Load("space-station/goo"),
            _wipedStateTex = Texture.Load("space-station/goo_wiped"),
            _initialStateOverrides = [new(Levels.Dozewell, (int)GooWindow.State.Goo), new(Levels.DozewellOvertime, (int)GooWindow.State.Clean)],
        }).Get<GooWindow>()!.Saved(GooWindow.InstanceID.Name);

        When("SpaceStation_PlayerByWindow", AnyOf(PlayerAt(PointData(LAB)), PlayerAt(PointData(KEYPAD)))).Raises(PlayerFacesWindow);
        // The look is checked only while PlayerFacesWindow holds, that is in the lab or at the
        // keypad. From elsewhere, a glance towards the window doesn't count.
        var gaze = When("SpaceStation_LooksAtWindow", LookingAt(frame, GAZE)).ActiveWhile(PlayerFacesWindow);
        PlaceWiper(garden.Part("wiper_place").Transform, gaze);

        MeshRenderer PlacePane(float yaw)
        {
            // The pane turned by 180 degrees gets the mirrored mesh, so that goo and wiped stripes
            // lie at the same spots on both sides of the window.
            var pane = Place("Goo", frame, new MeshRenderer { Mesh = GooPane(isMirrored: yaw != 0), Material = Material.Transparent.With(Surface.PICTURE_GOO), Color = Color.Hex("#B4DB5E") });
            // Else it would look brown in the red of the emergency lights.
            pane.Get<MeshRenderer>()!.Properties.Set(ShaderProps.EMISSION_COLOR, Color.Hex("#5A7E22"));
            pane.Transform.LocalRotation = Rotations.Euler(0, yaw, 0);
            // The mesh measures one metre each way, so the scale is the window's size in metres.
            pane.Transform.LocalScale = new Vector3(WIDTH, HEIGHT, 1);
            return pane.Get<MeshRenderer>()!;
        }
    }

    /// <summary>A pane of one metre that faces -Z. Seen from behind the window, the picture is the other way round.</summary>
    static Mesh GooPane(bool isMirrored)
    {
        var mesh = Mesh.Quad();
        if (isMirrored)
        {
            // Taken by ref so that the change lands in the mesh's own vertices and not in a copy.
            // A U of 0.2 becomes 0.8, while V stays.
            foreach (ref var vertex in mesh.WriteVertices(mesh.Vertices.Length))
                vertex.Uv = vertex.Uv with { X = 1 - vertex.Uv.X };
        }

        return mesh;
    }

    /// <summary>
    /// In all 152 splats in four waves. The last wave starts at 0.6 seconds and lives 1.2 at most,
    /// which ends at 1.8, the system's duration. With no speed of their own they move by gravity
    /// alone, and they wait to be started, as PlaysOnEnable is off.
    /// </summary>
    ParticleSystem PlaceSplats(Transform frame, float width, float height) => Goo.AddBrush(Place("Splats", frame), new ParticleSystem
    {
        Emitter = { Shape = EmitterShape.Box, BoxSize = new Vector3(width, height, 0.02f) },
        PlaysOnEnable = false,
        Bursts = [new Burst(0, 50), new Burst(0.15f, 44), new Burst(0.35f, 34), new Burst(0.6f, 24)],
        Duration = 1.8f,
        Lifetime = new(0.5f, 1.2f),
        Speed = 0,
        Gravity = 0.05f,
        Size = new(0.3f, 0.62f),
        SizeOverLife = Curve.Smooth((0, 1), (0.6f, 0.4f), (1, 0.12f)),
        Softness = 0.8f,
        // How thick the goo is. Each splat leaves a dome, and then a drop that runs down.
        ColorOverLife = new((0, Color.Hex("#C6C6C6")), (0.6f, Color.Hex("#EEEEEE")), (1, Color.WHITE)),
    });

    void PlaceWiper(Transform place, ConditionChecker gaze)
    {
        const float REST = 75;          // degrees from upright, to the left

        // Along the blade, in metres from its middle.
        ReadOnlySpan<(float At, float Width)> streaks = [(-0.31f, 0.03f), (-0.12f, 0.015f), (0.37f, 0.02f), (0.6f, 0.05f)];
        var arm = Model.Load(BOTANY).Place("wiper_arm", place);
        arm.Transform.LocalRotation = Rotations.Euler(0, 0, REST);
        var blade = arm.Part("blade");
        // The broad black stroke wipes the goo, and the narrow dark grey ones are drawn over it,
        // because of their higher order, and leave thin streaks. The blade reaches 0.75 to each
        // side of its middle, so the streaks must stay within that.
        List<Trail> trails = [PlaceTrail(at: 0, width: 1.5f, Color.BLACK)];
        foreach (var (at, width) in streaks)
            trails.Add(PlaceTrail(at, width, Color.Hex("#333333"), order: 1));

        // The wiper moves the arm and uses the trails as its strokes. It gets the look at the
        // window as a condition and raises WindowWiped for the rest of the level.
        place.Object.Add(new WindshieldWiper { _GooWindowID = GooWindow.InstanceID, _Arm = arm.Transform, _Trails = trails, _GazeCondition = gaze, _Delegates = { OnWindowWiped = WindowWiped } });
        // With its knob, the arm looks like a lever.
        var indicator = PowerIndicators.Connect(place.Object, SpaceStationPowerController.Power.Low, Mark("Wiper's power", new Vector3(0.3f, -0.03f, -0.05f), parent: place));
        // The zone hangs on the arm and turns with it. It reaches along the arm from -0.06 to
        // 0.54, as its centre is at 0.24 and its height 0.6.
        AskForPowerAtTouch(arm.Transform, new BoxCollider { Centre = new Vector3(0, 0.24f, 0), Size = new Vector3(0.13f, 0.6f, 0.13f) }, indicator);
        // From the lab's middle it takes a step to touch it.
        ReachWatcher.Place("Wiper tried", Mark("Middle of the arm", new Vector3(0, 0.3f, 0), parent: arm.Transform), size: 0.3f).Call(_ => indicator.Announce());

        // Hung on the blade, so each stroke follows the arm's sweep. The width curve stays at 1,
        // as a stroke that tapered would wipe less at its tail.
        Trail PlaceTrail(float at, float width, Color color, int order = 0) => Goo.AddBrush(Mark("Trail", at * Vector3.UnitY, parent: blade.Transform).Object, new Trail
        {
            Width = width,
            Lifetime = 0.3f,
            Spacing = 0.01f,
            WidthCurve = Curve.Linear((0, 1), (1, 1)),
            ColorGradient = new(color, color),
            SortingOrder = order,
        });
    }
}
