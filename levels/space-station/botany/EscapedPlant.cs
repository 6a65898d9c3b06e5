using static BotanyChannels;
using static SpaceStation;

/// <summary>The plant that has left its jar and stands in the sunlight's way. It shrinks once its boils are pricked.</summary>
/// <param name="mirrors">Whose light the plant catches.</param>
internal sealed class EscapedPlant(SpaceStation station, BeamReflector[] mirrors) : RoomPart(station)
{
    const int STEM_POINTS = 9,
        LEAVES = 6,
        DULL_BOILS = 5;

    // Seconds. A hand covers what it tries, so the plant still trembles when the hand is drawn back.
    const float HAND_TIME = 0.35f,
        FLINCH_TIME = 1.8f;

    [SoundName]
    const string SIGH = "AlienPlant_Sigh",
        SQUEAK = "AlienPlant_Squeak";

    readonly List<Transform> _boils = [];
    MeshRenderer[] _leaves = [];
    float _flinchedAt = float.NegativeInfinity;

    public AlienPlant Plant { get; private set; } = null!;

    /// <summary>Run with what a hand has held to the plant or its jar in vain, if anything.</summary>
    public VXCallback<Item?> OnTried { get; } = new();

    /// <summary>Run when the player breathes fire at the plant.</summary>
    public VXCallback OnHeated { get; } = new();

    /// <summary>The last leaf.</summary>
    Transform Head => _leaves[^1].Transform;

    public override void Build()
    {
        var plant = Model.Load(BOTANY).Place("plant", Root);
        _leaves =
        [
            .. Enumerable.Range(0, LEAVES).Select(i => PlaceLeaf("plant_leaf", plant.Part($"leaf_{i}").Transform)),
            PlaceLeaf("plant_head", plant.Part("head").Transform),
        ];
        PlaceStem(plant);
        for (var i = 0; i < BOIL_COUNT; i++)
            PlaceBoil(plant.Part($"boil_{i}"), BoilBurst(i));

        for (var i = 0; i < DULL_BOILS; i++)
        {
            var place = plant.Part($"dull_{i}");
            var boil = Model.Load(BOTANY).Place("dull_boil", place.Transform).Transform;
            place.Add(new AlienPlantDummyBoil { _ArtContainer = boil });
            _boils.Add(boil);
        }

        When("SpaceStation_BoilsGone", [.. Enumerable.Range(0, BOIL_COUNT).Select(static i => Heard(BoilBurst(i)).Latched())])
            .Raises(PlantShrinks)
            .ResetBy(PlantGrows);
        PlaceGlow();
        PlaceLamp();
        PlaceSunLeaf();
        AnswerHands();
        AnswerFire();
    }

    static MeshRenderer PlaceLeaf(string node, Transform place)
    {
        var leaf = Model.Load(BOTANY).Place(node, place);
        var renderer = leaf.Get<MeshRenderer>()!;
        leaf.Add(new AlienPlantLeaf { _LeafRenderers = [renderer] });
        return renderer;
    }

    void PlaceStem(SceneObject plant)
    {
        var points = Enumerable.Range(0, STEM_POINTS).Select(i => plant.Part($"stem_{i}").Transform.LocalPosition).ToList();
        // A stretch beyond the stem, over which its head grows.
        points.Add(2 * points[^1] - points[^2]);
        // As broad as the lab allows, so that no aim gets round it. Scenery of this height would count as a wall.
        var blocker = Place(
            "In the light",
            plant.Part("head").Transform,
            new BoxCollider { Size = new Vector3(1.6f, 0.9f, 0.12f), Surface = "Goop" }
        );
        blocker.Layer = Layers.Find(GameLayers.INTERACTABLE);
        var stem = plant.Transform.Children.Where(static child => child.Object.Name.StartsWith("col_", StringComparison.Ordinal));
        Plant = new AlienPlant
        {
            _SolarPanelBlocker = blocker.Get<BoxCollider>()!,
            _Splines = [Spline.Through(plant, [.. points])],
            _Renderers = [plant.Get<MeshRenderer>()!],
            _PlantColliders = [.. stem.Select(static piece => piece.Object.Get<Collider>()).OfType<Collider>()],
            _growthAmountToEnableBlocker = 0.6f,
            _initialStateOverrides =
            [
                new(Levels.Dozewell, (int)AlienPlant.State.Grown),
                new(Levels.DozewellOvertime, (int)AlienPlant.State.NotGrown),
            ],
            _Listeners = { OnShrink = PlantShrinks, OnLightBeamHitUpdated = BeamChannels.LastRayHit },
            _Delegates =
            {
                OnGrow = PlantGrows,
                OnLightBeamHit = PlantSunlit,
                OnLightBeamNotHit = PlantShaded,
            },
        };
        plant.Add(Plant).Saved(AlienPlant.InstanceID.Name);
        PlaceBud();

        blocker.Add(new Body { IsKinematic = true });
        blocker.Add(new BurnableProperty()).OnBurned.Subscribe(Flinch);
        // Pricked anywhere but in a boil, it only squeaks. From fire it flinches.
        foreach (var piece in Plant._PlantColliders.Select(static collider => collider.Object))
        {
            piece.Add(new Body { IsKinematic = true });
            ChannelRelay
                .On(piece.Add(new StabbableProperty()).OnStabbed)
                .Call(() => VXAudioManager.PlaySound3DAtTransform(SQUEAK, piece.Transform));
            piece.Add(new BurnableProperty()).OnBurned.Subscribe(Flinch);
        }
    }

    /// <summary>The stem is cut off at the length that it has grown to. Until its head is there, a bud covers the cut.</summary>
    void PlaceBud()
    {
        const float GROWN = 0.889f; // the visibility at which the stem has its length
        const float TAPER = 0.4f; // by which the stem is thinner at its end

        var bud = Model.Load(BOTANY).Place("plant_bud", Plant.Transform);
        Plant.OnVisibilityUpdated.AddCallback(visibility =>
        {
            bud.ActiveSelf = visibility is > 0 and < GROWN;
            var (end, beyond) = (Plant._Splines[0].GetPoint(visibility), Plant._Splines[0].GetPoint(visibility + 0.02f));
            bud.Transform.SetPose(end, Rotations.Look(beyond - end, Vector3.UnitY));
            bud.Transform.LocalScale = new Vector3(1 - TAPER * visibility);
        });
    }

    /// <summary>
    /// The plant winces at a hand, and at whatever is carried close. Its head turns away from a hand, and snaps at what is held out to it.
    /// </summary>
    void AnswerHands()
    {
        const float HEAD_SIZE = 0.4f; // metres
        const float STEM_SIZE = 0.12f; // metres
        const float RANGE = 4.5f; // metres
        const float SHYNESS = 55; // degrees
        const float BITE = 35; // degrees
        const float SECONDS = 1.6f;
        ReachWatcher
            .Place("Plant's head tried", Head, HEAD_SIZE, RANGE)
            .Where(_ => IsOut())
            .Call(item =>
            {
                OnTried.Run(item);
                VXAudioManager.PlaySound3DAtTransform(item is null ? SQUEAK : "Gator_Snap", Head);
                Tween.PunchRotation(
                    Head,
                    item is null ? new Vector3(0, SHYNESS, 0) : new Vector3(BITE, 0, 0),
                    SECONDS,
                    vibrato: 2,
                    elasticity: 0.3f
                );
            });
        for (var i = 1; i < STEM_POINTS; i++)
            ReachWatcher
                .Place("Plant's stem tried", Plant.Object.Part($"stem_{i}").Transform, STEM_SIZE)
                .Where(_ => IsOut())
                .After(HAND_TIME)
                .Call(Resist);

        var middle = Plant.Object.Part($"stem_{STEM_POINTS / 3}").Transform;
        ChannelRelay
            .On(When("SpaceStation_PlantShownItem", PlayerAt(StationPlaces.Lab), Holding(), LookingAt(middle, 25)).OnConditionsUpdated)
            .Is(true)
            .Where(_ => IsOut())
            .After(0.5f)
            .Call(Flinch);
    }

    void AnswerFire()
    {
        const float SIZE = 0.5f; // metres
        foreach (var part in (Transform[])[Head, Plant.Object.Part($"stem_{STEM_POINTS / 3}").Transform])
            FireWatcher
                .Place("Plant heated", part, SIZE)
                .Where(_ => IsOut())
                .Call(() =>
                {
                    Flinch();
                    OnHeated.Run();
                });
    }

    bool IsOut() => Plant.CurrentState == AlienPlant.State.Grown;

    /// <summary>The plant winces at what won't be rid of it.</summary>
    public void Resist(Item? tried)
    {
        Flinch();
        OnTried.Run(tried);
    }

    /// <summary>The plant ducks, and its leaves and boils tremble. So it shows wherever on the plant the player looks.</summary>
    public void Flinch()
    {
        const float SWINGS = 4; // a second
        // A flame reports each tick.
        if (Time.Now < _flinchedAt + FLINCH_TIME)
            return;

        _flinchedAt = Time.Now;
        VXAudioManager.PlaySound3DAtTransform(SQUEAK, Head);
        foreach (var leaf in _leaves)
            Tween.ShakeRotation(leaf.Transform, new Vector3(16), FLINCH_TIME);

        foreach (var boil in _boils)
            Tween.PunchScale(boil, new Vector3(0.3f, -0.3f, 0.3f), FLINCH_TIME, SWINGS);

        Tween.PunchPosition(Plant.Transform, -0.07f * Vector3.UnitY, FLINCH_TIME, SWINGS);
    }

    /// <param name="body">Stays when the boil's skin has gone.</param>
    void PlaceBoil(SceneObject body, BasicEventData burst)
    {
        const float SIZE = 0.125f; // metres
        var skin = new SceneObject("Skin", body.Transform);
        var boil = Model.Load(BOTANY).Place("boil", skin.Transform).Get<MeshRenderer>()!;
        _boils.Add(skin.Transform);
        body.Layer = Layers.Find(GameLayers.INTERACTABLE);
        body.Add(new Body { IsKinematic = true });
        body.Add(
            new AlienPlantBoil
            {
                _StabbableProp = body.Add(new StabbableProperty()),
                _ArtContainer = skin,
                _BurstVFX = BoilSplash,
                _Renderer = boil,
                _Collider = skin.Add(new SphereCollider { Radius = SIZE, Surface = "Goop" }),
                _DissolveMat = Material.Opaque.With(Surface.DISSOLVE),
                _dissolveTime = 0.5f,
                _Delegates = { OnBurst = burst },
            }
        );

        // Taut skin wobbles, and gives way only to what is sharp.
        ReachWatcher
            .Place("Boil tried", body.Transform, SIZE)
            .Where(item => item?.Data != DozewellItems.Stinger && skin.ActiveInHierarchy && boil.Transform.LocalScale.X > 0.5f)
            .After(HAND_TIME)
            .Call(item =>
            {
                Resist(item);
                Tween.PunchScale(skin.Transform, new Vector3(0.25f), FLINCH_TIME, vibrato: 3);
            });
        body.Add(new BurnableProperty()).OnBurned.Subscribe(Flinch);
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

    void PlaceSunLeaf()
    {
        var leaf = new SunLeaf
        {
            _Mirrors = mirrors,
            _Head = Head,
            _Plant = Plant,
            _Stalk = Model.Load(BOTANY).Place("sun_stalk", Root).Transform,
            _Leaf = Model.Load(BOTANY).Place("sun_leaf", Root).Transform,
        };
        Place("Leaf in the light", leaf);
    }

    /// <summary>While the plant is out, warm lamps lead the eye to the jar, the boils and the keypad.</summary>
    void PlaceLamp()
    {
        (Vector3 Place, string Color, float Range, float Intensity)[] lamps =
        [
            (new(-6.9f, 2.15f, 5.15f), "#FFC080", 2, 4), // along the stem's upper edge
            (new(-8.9f, 2.1f, 4.7f), "#CC9C60", 2.5f, 7), // at the keypad
        ];
        var lights = Array.ConvertAll(lamps, static lamp => new Light { Color = Color.Hex(lamp.Color), Range = lamp.Range });
        for (var i = 0; i < lamps.Length; i++)
            Place("Plant's lamp", lights[i]).Transform.LocalPosition = lamps[i].Place;

        Plant.OnVisibilityUpdated.AddCallback(Show);
        Show(Plant.CurrentVisibility);

        void Show(float visibility)
        {
            for (var i = 0; i < lamps.Length; i++)
                lights[i].Intensity = lamps[i].Intensity * visibility;
        }
    }

    /// <summary>The plant glows while the beam is on it.</summary>
    void PlaceGlow()
    {
        const float FADE_TIME = 0.6f; // seconds

        var glow = Place(
            "Plant in the sun",
            new InstancedColorTriggeredObject
            {
                _Renderers = [.. _leaves],
                _ForwardTween = { _Color = Color.Hex("#7A5A20"), _changeTime = FADE_TIME },
                _ReverseTween = { _Color = Color.BLACK, _changeTime = FADE_TIME },
                _canBeInterrupted = true,
                _Listeners = { PlayForward = PlantSunlit, PlayReverse = PlantShaded },
            }
        );
        ChannelRelay.On(PlantSunlit).UnlessRestoring().Call(() => VXAudioManager.PlaySound3DAtTransform(SIGH, Head)).Under(glow);
    }
}
