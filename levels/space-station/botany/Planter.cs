/*
 * Furnishes the lab's planter: a pool of sunflowers, a two-sided sign, a grow lamp and the bed
 * with a creature buried in it. PlaceBed ties it together, giving the attach place and the
 * creature's revealer to a SpaceStationPlanterBox, which does the growing and digging. The two
 * sides talk through channels: the box hears Sprinkle and raises SeedPlanted and SunflowerGrown.
 * Picking a flower and reaching for the creature both raise CreatureLeftInSoil, which in time
 * brings up the stinger's ghost as a hint. Shifts.IsOvertime turns off the hint and the failures
 * that lead to it, and changes the sign.
 */
using static BotanyChannels;
using static SpaceStation;

/// <summary>The lab's bed of soil. By day a watered seed becomes a sunflower there, and a creature is buried in it.</summary>
/// <param name="garden">The lab's furniture.</param>
internal sealed class Planter(SpaceStation station, SceneObject garden) : RoomPart(station)
{
    /// <summary>
    /// The index also goes into each flower's save name, here 0 to 2. The planter box won't start a
    /// flower while the pool has none available.
    /// </summary>
    const int SUNFLOWER_COUNT = 3;

    public override void Build()
    {
        // The pool goes first because the planter box, made in PlaceBed, looks it up by its ID
        // once, at its own creation.
        PlaceSunflowers();
        PlaceSign();
        PlaceBed(garden.Part("planting_place").Transform);
        var lamp = garden.Part("grow_lamp");
        var light = Place(
            "Grow light",
            lamp.Transform,
            new Light
            {
                Color = Color.Hex("#FFB0A4"),
                Intensity = 6,
                Range = 4,
                Angle = 62,
                InnerAngle = 10,
            },
            new VXLightTeleportCulling { _visiblePoints = [StationPlaces.Lab, StationPlaces.Mirrors] }
        );
        // Points the lamp straight down. The up vector is Z because Y would be parallel to the
        // direction of view and leave the roll undefined.
        light.Transform.Rotation = Rotations.Look(-Vector3.UnitY, Vector3.UnitZ);
    }

    /// <summary>The board has the same picture on both sides.</summary>
    void PlaceSign()
    {
        const float THICKNESS = 0.042f; // metres
        var front = garden.Part("planter_text").Transform;
        // A child of the front, moved by the board's thickness and turned half round, so that its
        // text faces the other way.
        var back = Place("Back", front).Transform;
        (back.LocalPosition, back.LocalRotation) = (THICKNESS * Vector3.UnitZ, Rotations.Euler(0, 180, 0));
        foreach (var side in (ReadOnlySpan<Transform>)[front, back])
            LocalisedText.Place(
                side,
                Shifts.IsOvertime ? "Station_Carrots" : "Station_Sunflowers",
                Palette.Ink,
                size: 0.054f,
                maxWidth: 0.28f
            );
    }

    void PlaceSunflowers()
    {
        // The object comes first, with its ID, so that the flowers can be its children. The pool
        // component follows once they exist.
        var pool = Place("Sunflowers", new VXInstanceID { _Data = SunflowerPool.InstanceID });
        // The flowers have to be created before the pool, which switches them off at its own creation.
        var sunflowers = Enumerable.Range(0, SUNFLOWER_COUNT).Select(PlaceSunflower).ToArray();
        pool.Add(new SunflowerPool { _SunflowerInstances = sunflowers });

        Sunflower PlaceSunflower(int index)
        {
            var item = LooseItems.Place(BOTANY, "sunflower", pool.Transform, mass: 0.1f, kind: DozewellItems.Sunflower.Name);
            item.Transform.SetParent(pool.Transform);
            item.Fits(
                // It looks at whoever stands between planter and jar.
                new AttachSettings
                {
                    _AttachPoint = DozewellItems.Planter,
                    _TransformData = new() { _rotation = new Vector3(0, 90, 0) },
                },
                new AttachSettings { _AttachPoint = DozewellItems.MerchantHand },
                new AttachSettings { _AttachPoint = DozewellItems.GrowerPad }
            );
            // The flowers share one kind, so the index is what keeps their saved states apart.
            SaveObject.Persist(item.Object, $"SpaceStation_Sunflower{index}", new SavableAttachable());
            return item.Object.Add(new Sunflower { _Renderer = item.Object.Get<MeshRenderer>()! });
        }
    }

    void PlaceBed(Transform bed)
    {
        var ring = Model.Load("common/controls").Place("attach_ring", bed);
        var place = AttachRing.Place(bed, DozewellItems.Planter.Name, ring.Transform, radius: 0.13f);
        // It is switched off while something grows.
        (place._mustBeActivated, place._startActivated) = (true, true);

        // Made before the box, since the ghosts, the stinger's refusal and the box itself all ask
        // this revealer whether the creature is out.
        var revealer = PlaceCreature();
        Flag.Place(Flowered, when: SunflowerGrown);
        // What may be put here shows as long as there is room: a seed,
        // and a stinger for whoever has tried in vain to get out what is buried.
        var isStingerWanted = false;
        // The flag is set before the ghosts are refreshed, because ShowGhosts reads it. The
        // refresh is needed here as the bed may already be empty, and then no detaching would
        // bring the hint up.
        ChannelRelay
            .On(CreatureLeftInSoil)
            .FromThirdFailure()
            .Call(() => isStingerWanted = true)
            .Call(() => ShowGhosts(place.AttachedItem is null));
        ChannelRelay.On(place.OnItemAttached).Call(_ => ShowGhosts(false));
        ChannelRelay.On(place.OnItemDetached).Call(_ => ShowGhosts(true));
        // After a restore the place itself is asked what it holds, rather than relying on attach
        // and detach events.
        ChannelRelay.On(LevelRestorer.Restored).Call(() => ShowGhosts(place.AttachedItem is null));
        // A flower picked by day while the creature is still buried counts as one more failure to
        // get it out.
        ChannelRelay
            .On(place.OnItemDetached)
            .Where(item => item.Item.Data == DozewellItems.Sunflower && !revealer.IsComplete && !Shifts.IsOvertime)
            .Raise(CreatureLeftInSoil);
        Place(
                "Planter",
                bed,
                new SpaceStationPlanterBox
                {
                    _SunflowerSeedData = DozewellItems.Seed,
                    _CarrotData = DozewellItems.Carrot,
                    _StingerItemData = DozewellItems.Stinger,
                    _AttachPoint = place,
                    _Colliders = [.. garden.GetAllInChildren<Collider>()],
                    _SunflowerPoolID = SunflowerPool.InstanceID,
                    _DuvuvRevealer = revealer,
                    _DirtParticles = PlaceDirt(bed),
                    _initialStateOverrides =
                    [
                        new(Levels.Dozewell, (int)SpaceStationPlanterBox.State.Sunflowers),
                        new(Levels.DozewellOvertime, (int)SpaceStationPlanterBox.State.Carrot),
                    ],
                    _Listeners = { OnSprinklersWater = Sprinkle },
                    _Delegates = { OnSunflowerSeedAttached = SeedPlanted, OnSunflowerGrown = SunflowerGrown },
                }
            )
            .Get<SpaceStationPlanterBox>()!
            .Saved("SpaceStation_Planter");

        AttachRing.LetGhostAnswer(garden.Part("seed_ghost"));
        RefuseIdleStinger(place, revealer);

        // The seed's ghost needs only an empty bed. The stinger's also needs the hint to be due,
        // the creature still buried and the day shift. With an empty bed by day, the seed shows
        // alone at first, and both show once the hint is due.
        void ShowGhosts(bool isEmpty)
        {
            RendererOf(garden, "seed_ghost").Enabled = isEmpty;
            RendererOf(garden, "stinger_ghost").Enabled = isEmpty && isStingerWanted && !revealer.IsComplete && !Shifts.IsOvertime;
        }
    }

    /// <summary>The stinger is only for digging. At night, and once the creature is out, the bed doesn't take it like something to grow.</summary>
    static void RefuseIdleStinger(ItemAttachPoint place, ZedAveveRevealer revealer)
    {
        // Refuse skips a stinger that is still in the bed, so it is tried at each restore and
        // again a frame after each detaching, when the stinger used for digging has left.
        ChannelRelay.On(LevelRestorer.Restored).Call(Refuse);
        ChannelRelay.On(place.OnItemDetached).AfterFrames(1).Call(_ => Refuse());
        // Answers a stinger held to the bed after Refuse has made it stop fitting. While it still
        // fits, this stays quiet.
        ReachAnswer.Place("Planter_Misfit", place.Transform, size: 0.13f, "Attach_Misfit", item =>
            item?.Data == DozewellItems.Stinger && !place.Fits(item.Object)
        );

        void Refuse()
        {
            // Acts at night or once the creature is out, and only on a stinger that exists and
            // isn't attached here. Until then the stinger must keep fitting, since attaching it is
            // what starts the digging.
            if (
                (Shifts.IsOvertime || revealer.IsComplete)
                && ItemManager.GetItem(DozewellItems.Stinger)?.AttachableItem is { } stinger
                && stinger.AttachPoint != place
            )
                stinger.StopFitting(place.Data);
        }
    }

    ZedAveveRevealer PlaceCreature()
    {
        var tuber = CreatureBuilder.Place(Creatures.Tuber, garden.Part("tuber_place").Transform, new SpaceStationPlanterZedAveve());
        // Keeps physics from moving the creature in the soil. Its RevealRoutine makes it
        // non-kinematic again after the rise.
        tuber.Object.Get<Body>()!.IsKinematic = true;
        tuber.OnlyByDay();
        var revealer = tuber.RevealedBy(null);
        LetBuriedCreatureAnswer(tuber, revealer);
        return revealer;
    }

    /// <summary>A hand can't get the creature out, nor stroke it: it only wriggles deeper.</summary>
    void LetBuriedCreatureAnswer(SpaceStationPlanterZedAveve creature, ZedAveveRevealer revealer)
    {
        const float SIZE = 0.07f; // metres
        var stroking = creature.Object.Get<Usable>()!;
        stroking.Enabled = false;
        // Stroking was switched off above and comes back only when the creature's state becomes
        // Revealed.
        ChannelRelay.On(creature.OnStateUpdated).Is((int)ZedAveveBase.State.Revealed).Call(_ => stroking.Enabled = true);
        // Answers an empty hand only, by day, while the creature is buried. It raises the same
        // channel as a picked flower, so two tries by hand and one picked flower make three
        // failures.
        ReachWatcher
            .Place("Buried creature tried", Mark("Buried creature", Vector3.Zero, parent: creature.Transform), SIZE)
            .Where(item => !revealer.IsComplete && item is null && !Shifts.IsOvertime)
            .Call(_ =>
            {
                VXAudioManager.PlaySound3DAtTransform("DirtBox_Shake", creature.Transform);
                Tween.ShakeRotation(creature.Transform, new Vector3(9), 0.6f);
            })
            .Raise(CreatureLeftInSoil);
    }

    static ParticleSystemController PlaceDirt(Transform bed)
    {
        var soil = Place("Dirt", bed);
        var crumbs = new ParticleSystem
        {
            Rate = 40,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.05f,
                Angle = 40,
            },
            Lifetime = new(0.4f, 0.7f),
            Speed = new(0.6f, 1.2f),
            Gravity = 0.4f,
            Size = new(0.01f, 0.025f),
            Palette = [Color.Hex("#6B4436"), Color.Hex("#8A5C48")],
            IsLit = true,
        };
        // Starts switched off. The planter box plays it when the stinger digs and stops it after
        // the creature's rise.
        return soil.Add(new ParticleSystemController { _ParticleSystem = crumbs.PlaceUnder(soil.Transform), _startEnabled = false });
    }
}
