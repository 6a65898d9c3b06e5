/*
 * Puts drifting props, shy plants and fireflies around the pond. The floaters and fireflies run
 * without watching the player, while the flowers, reeds and caps each get a proximity condition
 * from Nearby, which a ProximityFlora or ProximityFlower component turns into movement. The caps
 * answer with a pair of clips, and the reeds and blooms with a scale that goes forward and comes
 * back. Nearby reads the plant's world position when it is called, so a plant has to be in its
 * final place before its condition is made.
 */
using static Vorlix.VXSettings;

// What stirs around the pond by itself, or when somebody comes.
internal sealed partial class Swamp
{
    const string FLORA = "swamp/flora";
    const float SHYNESS = 3.4f; // metres from the eyes

    void PlaceFloaters()
    {
        // Each row names a node that already stands in the level. The different delays and sways
        // keep the three from moving in step.
        ReadOnlySpan<(string Node, float Distance, float Delay, Vector3 Sway)> floaters =
        [
            ("float_tyre", 0.05f, 0, new Vector3(7, 0, 5)),
            ("float_mug", 0.035f, 0.7f, new Vector3(14, 0, -12)),
            ("float_sign", 0.07f, 1.3f, new Vector3(5, 3, -8)),
        ];
        foreach (var (node, distance, delay, sway) in floaters)
        {
            var floater = new TarPitFloater
            {
                _distance = distance,
                _speed = distance / 1.9f,
                _startDelay = delay,
                _rotate = true,
                _rotateAmount = sway,
                _rotateSpeed = 0.4f,
            };
            Locator(node).Object.Add(floater);
        }
    }

    /// <summary>Flowers lean away, reeds duck, and toadstools pull their hats down.</summary>
    void PlaceShyPlants()
    {
        PlaceFlower(new Vector3(-1.25f, -0.12f, 4.62f), yaw: 125);
        PlaceFlower(new Vector3(1.9f, -0.12f, 4.6f), yaw: 235);
        PlaceReeds(new Vector3(2.75f, -0.2f, 4.85f), yaw: 200, wind: new Vector4(0.07f, 0, 0.03f, 0));
        PlaceReeds(new Vector3(-3.1f, -0.25f, 5.1f), yaw: 70, wind: new Vector4(0.05f, 0, 0.05f, 0));

        // A clip finds its nodes below its player.
        var caps = Place("Shy caps");
        caps.Transform.LocalPosition = new Vector3(-2.35f, -0.02f, 4.05f);
        Model.Load(FLORA).Place("shy_caps", caps.Transform);
        // Each pair is a time in seconds and a height. Duck stretches to 1.12, drops to 0.34 and
        // settles at 0.4, which is where rise begins, so the hats don't jump between the clips.
        // The last key's time equals the clip's length; change both together.
        var (duck, rise) = (
            Hats("duck", 0.35f, (0, 1), (0.12f, 1.12f), (0.3f, 0.34f), (0.35f, 0.4f)),
            Hats("rise", 1.6f, (0, 0.4f), (0.9f, 0.5f), (1.35f, 1.08f), (1.6f, 1))
        );
        // Names tie this together: the proximity groups must match the animation groups, and those
        // must match the clips' names "duck" and "rise".
        caps.Add(
            new ProximityFlora
            {
                _ProximityChecker = Nearby(caps),
                _PlayerInProximityGroup = "Duck",
                _PlayerOutOfProximityGroup = "Rise",
                _LegacyAnim = caps.Add(
                    new LegacyAnimBase
                    {
                        _AnimComponent = caps.Add(new ClipPlayer(duck, rise)),
                        _AnimationGroups = [new("Duck", "duck"), new("Rise", "rise")],
                    }
                ),
            }
        );

        Clip Hats(string name, float seconds, params (float, float)[] heights) =>
            new Clip(name, seconds).WithScale("shy_caps", Curve.Smooth(heights));
    }

    void PlaceReeds(Vector3 position, float yaw, Vector4 wind)
    {
        var reeds = PlacePlant("shy_reeds", position, yaw);
        Renderer[] renderers = [.. reeds.GetAllInChildren<Renderer>()];
        reeds.Add(
            new GPUInstancedVector
            {
                _Renderers = renderers,
                _instancedProperties = ["_Wind"],
                _values = [wind],
            }
        );
        // Wind and offset go to the same renderers. The offset is the clump's own X, so the clumps
        // at 2.75 and -3.1 get different values without another parameter.
        reeds.Add(
            new GPUInstancedFloat
            {
                _Renderers = renderers,
                _instancedProperties = ["_Offset"],
                _values = [position.X],
            }
        );
        // The clump sinks to 0.35 of its height in 0.35 seconds but takes 2.2 to stand up again.
        // Since the move can be interrupted, a player who comes back halfway doesn't have to wait
        // for it to end.
        reeds.Add(
            new ProximityFlora
            {
                _Type = ProximityFlora.Type.TriggeredObject,
                _ProximityChecker = Nearby(reeds),
                _TriggeredObject = reeds.Add(
                    new ScalerTriggeredObject
                    {
                        _Movement = MovementData.Along(MovementData.MovementAxis.Y, 1),
                        _forwardScale = new Vector3(1, 0.35f, 1),
                        _ForwardMoveSettings = { _moveTime = 0.35f, _easeType = Ease.OutBack },
                        _ReverseMoveSettings = { _moveTime = 2.2f, _easeType = Ease.InOutSine },
                        _canBeInterrupted = true,
                    }
                ),
            }
        );
    }

    /// <summary>
    /// The foot is a separate plant at the same pose and isn't hung under the arm's root, so it
    /// stays put while the stem bends.
    /// </summary>
    void PlaceFlower(Vector3 position, float yaw)
    {
        var flower = PlacePlant("flower", position, yaw);
        PlacePlant("flower_foot", position, yaw);
        var bloom = flower.Part("bloom");
        // Joints run from the base to the tip. The empty name stands for the flower object itself,
        // which is no part of its own model and so can't be looked up with Part.
        string[] joints = ["", "stem_2", "stem_3", "stem_tip"];
        // The arm's joints hang below its own object.
        var root = Place("Flower").Transform;
        // The root takes the flower's pose before the flower is hung below it and before Nearby
        // measures from it. Without this the condition would watch the wrong spot.
        root.SetPose(flower.Transform.Position, flower.Transform.Rotation);
        flower.Transform.SetParent(root);
        var stem = root.Object.Add(
            new SimpleIKArm
            {
                _LearningRate = 55,
                _Joints = [.. joints.Select(name => SimpleIKJoint.AddTo(name == "" ? flower : flower.Part(name), Vector3.UnitX, -40, 12))],
            }
        );
        root.Object.Add(
            new ProximityFlower
            {
                _Type = ProximityFlora.Type.TriggeredObject,
                _ProximityChecker = Nearby(root.Object),
                _Stem = stem,
                _Flower = bloom.Transform,
                _TriggeredObject = bloom.Add(
                    new ScalerTriggeredObject
                    {
                        _Movement = MovementData.Along(MovementData.MovementAxis.Y, 1),
                        _forwardScale = new Vector3(0.72f, 1.1f, 0.72f),
                        _ForwardMoveSettings = { _moveTime = 0.4f, _easeType = Ease.OutBack },
                        _ReverseMoveSettings = { _moveTime = 1.2f, _easeType = Ease.InOutSine },
                        _canBeInterrupted = true,
                    }
                ),
            }
        );
    }

    /// <summary>At night, fireflies glow and fade over the porch and the pond. The cabin's wall would cut their halos off.</summary>
    void PlaceFireflies()
    {
        var fireflies = Fireflies(rate: 15, new Vector3(14, 1.7f, 5.4f))
            .PlaceUnder(Root, new Vector3(0.5f, 1.25f, 9.9f), playsOnEnable: true)
            .Object.OnlyInOvertime();
        fireflies.Add(new VXCullObject { lowestAllowed = VXQualityLevel.Medium, highestAllowed = VXQualityLevel.Ultra });
    }

    /// <summary>
    /// With 15 a second and lives of 3.5 to 6 seconds, some 52 to 90 fireflies are alive at once.
    /// The size curve starts and ends at zero, so none pops in or out, and it peaks three times: a
    /// firefly that lives 5 seconds is brightest in size at 0.6, 2.25 and 4 seconds.
    /// </summary>
    static ParticleSystem Fireflies(float rate, Vector3 size) =>
        new()
        {
            Look = ParticleLook.Luminous,
            Rate = rate,
            Emitter = { Shape = EmitterShape.Box, BoxSize = size },
            Lifetime = new(3.5f, 6),
            Speed = new(0.04f, 0.14f),
            Size = new(0.11f, 0.19f),
            SizeOverLife = Curve.Smooth((0, 0), (0.12f, 1), (0.3f, 0.25f), (0.45f, 1), (0.62f, 0.2f), (0.8f, 0.9f), (1, 0)),
            Palette = [Color.Hex("#F4FF9A"), Color.Hex("#FFE98A"), Color.Hex("#C8FF9A")],
        };

    SceneObject PlacePlant(string node, Vector3 position, float yaw)
    {
        var plant = Model.Load(FLORA).Place(node, Root);
        plant.Transform.SetLocalPose(position, Rotations.Euler(0, yaw, 0));
        return plant;
    }

    /// <summary>
    /// The name is built from the plant's name and its X to one decimal, so plants that share a
    /// name need positions that round to different tenths.
    /// </summary>
    static ConditionChecker Nearby(SceneObject plant) =>
        When($"Swamp_Near_{plant.Name}_{plant.Transform.Position.X:0.0}", PlayerNear(plant.Transform, SHYNESS));
}
