/*
 * Builds the rain over the planter: a powered button, two sprinkler heads, one sound for both, a
 * timer and a lamp. The button knows none of the others, since its press goes out on the Sprinkle
 * channel, which the heads, the sound and the timer each hear for themselves. When the timer runs
 * out, SprinklersOver tells the button to come up again. Power reaches the button separately
 * through LevelUpdated, and SeedPlanted sets off the lamp.
 */
using static BotanyChannels;
using static SpaceStation;

/// <summary>Two sprinklers over the planter, and the button that turns them on.</summary>
/// <param name="garden">The lab's furniture.</param>
internal sealed class Sprinklers(SpaceStation station, SceneObject garden) : RoomPart(station)
{
    public override void Build()
    {
        PlaceButton(garden.Part("button_place").Transform);
        // The garden model must have parts named sprinkler_0 and sprinkler_1.
        for (var i = 0; i < 2; i++)
            PlaceSprinkler(garden.Part($"sprinkler_{i}").Transform);

        // One emitter serves both heads. The first head is only where it starts, as the component
        // moves it when the player teleports.
        PlaceSound(garden.Part("sprinkler_0").Transform);
    }

    void PlaceButton(Transform place)
    {
        var button = Model.Load(BOTANY).Place("rain_button", place).Part("rain_button_cap");
        button.Name = "sprinkler_button";
        // It starts without power and waits for the LevelUpdated handler below. Once pressed it
        // stays down until SprinklersOver.
        var press = Controls.ConfigurePowered(button, Sprinkle, isPowered: false, staysDown: true);
        press._Listeners.DeactivateButton = SprinklersOver;
        // The sign behind it shows rain.
        button.Add(new ReadableHandle());
        // The touch zone is active only at level 0, which is just when the handler below leaves
        // the button without power.
        PowerIndicators
            .Connect(button, SpaceStationPowerController.Power.Low, garden.Part("button_power").Transform)
            .AnnounceAtTouch(place, new SphereCollider { Radius = 0.08f });
        // Repeated at every arrival of the elevator, so that a load can't leave the button dead.
        ChannelRelay.On(PowerChannels.LevelUpdated).Call(level => press.SetPowered(level > 0));
        // It runs for 3 + 0.5 = 3.5 seconds. The spray stops at about 3 and has faded by about
        // 3.25, so the button comes up only after the water is gone.
        Place(
            "Sprinkler timer",
            new ToggleTimer
            {
                _waitTime = SpaceStationSprinkler.SPRINKLERS_DURATION + 0.5f,
                _listeners = { timerStartEvent = Sprinkle },
                _timerCompleteDelegate = SprinklersOver,
            }
        );
        PlaceLamp(button.Transform);
    }

    /// <summary>The player hears the water to the left and right.</summary>
    void PlaceSound(Transform sprinkler)
    {
        var emitter = Place("Sprinklers' sound", sprinkler);
        var (left, right) = (Place("Left", emitter.Transform).Transform, Place("Right", emitter.Transform).Transform);
        (left.LocalPosition, right.LocalPosition) = (-Vector3.UnitX, Vector3.UnitX);
        emitter.Add(
            new SpaceStationSprinklerAudio
            {
                _sprinklerStartEvent = Sprinkle,
                _points = [StationPlaces.Lab, StationPlaces.Mirrors, StationPlaces.Keypad],
                _leftChannel = left,
                _rightChannel = right,
            }
        );
    }

    static void PlaceSprinkler(Transform head)
    {
        // These drops are only for show. What gets wet is decided by the sprinkler's sphere cast.
        var drops = new ParticleSystem
        {
            Rate = 70,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.08f,
                Angle = 12,
            },
            Lifetime = new(0.45f, 0.6f),
            Speed = new(2.2f, 3),
            Gravity = 0.4f,
            Size = new(0.006f, 0.011f),
            Stretch = 0.012f,
            Palette = [Color.Hex("#BFE9FF"), Color.Hex("#E8F8FF")],
        };
        // It emits along its parent's up, and rain falls.
        var down = new SceneObject("Down", head) { Transform = { LocalRotation = Rotations.Euler(180, 0, 0) } };
        // Made first because the sprinkler needs it. It renders no liquid of its own, as the spray
        // mesh and the drops show the water.
        var wet = head.Object.Add(
            new WetAction { _StartingLiquidType = LiquidData.Type.Water, _liquidRenderType = WetAction.LiquidRenderType.None }
        );
        // The cast moves a sphere of radius 0.3 down by 2.4, so it reaches 2.7 below the head. It
        // goes along the world's down, however the head is turned.
        head.Object.Add(
            new SpaceStationSprinkler
            {
                _WetAction = wet,
                _WaterMesh = Model.Load(BOTANY).Place("spray", head).Get<MeshRenderer>()!,
                _ParticleController = down.Add(
                    new ParticleSystemController { _ParticleSystem = drops.PlaceUnder(down.Transform), _startEnabled = false }
                ),
                _raycastSettings = new()
                {
                    _Origin = head,
                    _radius = 0.3f,
                    _distance = 2.4f,
                    _LayerMask = Layers.ALL,
                    _QueryTriggers = TriggerMode.Ignore,
                },
                _Listeners = { OnActivateSprinklers = Sprinkle },
            }
        );
    }

    /// <summary>Blinks three times when something waits to be watered.</summary>
    void PlaceLamp(Transform button)
    {
        const int BLINKS = 3;
        const float PAUSE = 0.9f; // seconds

        // Joins the two halves of this method: the relay at the end raises it, and the pulser
        // answers with one pulse each time.
        var blink = Channel("SpaceStation_SprinklerBlink");
        var lamp = Place(
            "Lamp",
            button,
            new Light
            {
                Color = Palette.Amber,
                Intensity = 0,
                Range = 0.7f,
            },
            new LightPulser
            {
                _maxIntensity = 1.6f,
                _minIntensity = 0,
                _intensityFadeTime = 0.8f,
                _intensityEvent = blink,
            }
        );
        lamp.Transform.LocalPosition = 0.12f * Vector3.UnitY;
        // The blinks are all scheduled at once, at 0.05, 0.95 and 1.85 seconds after planting. The
        // pause of 0.9 is a little longer than the pulser's fade time of 0.8.
        for (var i = 0; i < BLINKS; i++)
            ChannelRelay.On(SeedPlanted).After(0.05f + i * PAUSE).Raise(blink);
    }
}
