using static Script;
using static SpaceStation;

/// <summary>The lab's window, which the plant has covered with goo. The astronaut draws in that.</summary>
/// <param name="frame">The window's middle.</param>
internal sealed class LabWindow(SpaceStation station, Transform frame) : RoomPart(station)
{
    const float WIDTH = 3.5f; // metres
    const float HEIGHT = 1.75f; // metres

    public GooWindow Window { get; private set; } = null!;

    public override void Build()
    {
        var (inner, outer) = (PlacePane(0), PlacePane(180));
        var camera = PlaceCamera();
        var atControls = When("SpaceStation_PlayerInControlWing", AnyOf(PlayerAt(PointData(CONTROL)), PlayerAt(PointData(TRACTOR))));
        var place = Place("Goo window", frame);
        Window = new GooWindow
        {
            _Camera = camera,
            _WindowInner = inner,
            _WindowOutter = outer,
            _GooParticles = PlaceSplats(),
            _PlayerInControlRoomCondition = atControls,
            _gooStateTex = Texture.Load("space-station/goo"),
            _wipedStateTex = Texture.Load("space-station/goo_wiped"),
            _initialStateOverrides =
            [
                new(Levels.Dozewell, (int)GooWindow.State.Goo),
                new(Levels.DozewellOvertime, (int)GooWindow.State.Clean),
            ],
        };
        place.Add(Window).Saved(GooWindow.InstanceID.Name);
    }

    MeshRenderer PlacePane(float yaw)
    {
        var pane = Place("Goo", frame);
        pane.Transform.LocalRotation = Rotations.Euler(0, yaw, 0);
        pane.Transform.LocalScale = new Vector3(WIDTH, HEIGHT, 1);
        var renderer = pane.Add(
            new MeshRenderer
            {
                Mesh = MakePane(isMirrored: yaw != 0),
                Material = Material.Transparent.With(Surface.PICTURE_GOO),
                Color = Color.Hex("#B4DB5E"),
            }
        );
        // Else it would look brown in the red of the emergency lights.
        renderer.Properties.Set(ShaderProps.EMISSION_COLOR, Color.Hex("#5A7E22"));
        return renderer;
    }

    /// <summary>Films the strokes and splats on the window, for the texture of its goo.</summary>
    Camera PlaceCamera()
    {
        const float DISTANCE = 8; // metres

        var camera = Place("Window's camera", frame);
        camera.Transform.LocalPosition = -DISTANCE * Vector3.UnitZ;
        return camera.Add(
            new Camera
            {
                Enabled = false,
                FieldOfView = float.RadiansToDegrees(2 * MathF.Atan(HEIGHT / 2 / DISTANCE)),
                Near = DISTANCE - 1,
                Far = DISTANCE + 1,
                Depth = -2,
                UsesOcclusionCulling = false,
            }
        );
    }

    /// <summary>A pane of one metre that faces -Z. Seen from behind the window, the picture is the other way round.</summary>
    static Mesh MakePane(bool isMirrored)
    {
        var mesh = Mesh.Quad();
        if (isMirrored)
        {
            foreach (ref var vertex in mesh.WriteVertices(mesh.Vertices.Length))
                vertex.Uv = vertex.Uv with { X = 1 - vertex.Uv.X };
        }

        return mesh;
    }

    ParticleSystem PlaceSplats() =>
        Goo.AddBrush(
            Place("Splats", frame),
            new ParticleSystem
            {
                Emitter = { Shape = EmitterShape.Box, BoxSize = new Vector3(WIDTH, HEIGHT, 0.02f) },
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
            }
        );
}
