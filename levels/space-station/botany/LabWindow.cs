/// <summary>The lab's window, which the plant has covered with goo. The astronaut draws in that.</summary>
/// <param name="frame">The window's middle.</param>
/// <param name="plant">Stands before the window while it is out. Then the goo is paler.</param>
internal sealed class LabWindow(SpaceStation station, Transform frame, AlienPlant plant) : RoomPart(station)
{
    const float WIDTH = 3.5f; // metres
    const float HEIGHT = 1.75f; // metres

    public GooWindow Window { get; private set; } = null!;

    public override void Build()
    {
        var (inner, outer) = (PlacePane(0), PlacePane(180));
        var camera = PlaceCamera();
        var atControls = When("SpaceStation_PlayerInControlWing", AnyOf(PlayerAt(StationPlaces.Control), PlayerAt(StationPlaces.Tractor)));
        var place = Place("Goo window", frame);
        Window = new GooWindow
        {
            _Camera = camera,
            _WindowInner = inner,
            _WindowOutter = outer,
            _GooParticles = PlaceSplats(),
            _RunGoo = PlaceRunGoo(),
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
            new MeshRenderer { Mesh = MakePane(isMirrored: yaw != 0), Material = Material.Transparent.With(Surface.PICTURE_GOO) }
        );
        plant.OnVisibilityUpdated.AddCallback(Shade);
        Shade(plant.CurrentVisibility);
        return renderer;

        void Shade(float plantSize)
        {
            renderer.Color = Color.Lerp(Color.Hex("#8CB848"), Color.Hex("#A0D8B0"), plantSize);
            // Else it would look brown in the red of the emergency lights.
            renderer.Properties.Set(ShaderProps.EMISSION_COLOR, Color.Lerp(Color.Hex("#4C6C1E"), Color.Hex("#6EA878"), plantSize));
        }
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

    SpriteRenderer PlaceRunGoo()
    {
        // Nearer to the camera than the splats, and so drawn over them.
        var place = Place("Run goo", frame);
        place.Transform.LocalPosition = -0.1f * Vector3.UnitZ;
        return Goo.AddBrush(
            place,
            new SpriteRenderer
            {
                Sprite = Sprite.FromTexture(Texture.Load("space-station/goo_brush")),
                Size = new Vector2(WIDTH, HEIGHT),
                Shading = Shading.FLAT,
            }
        );
    }

    ParticleSystem PlaceSplats() =>
        Goo.AddBrush(
            Place("Splats", frame),
            new ParticleSystem
            {
                Emitter = { Shape = EmitterShape.Box, BoxSize = new Vector3(WIDTH, HEIGHT, 0.02f) },
                PlaysOnEnable = false,
                Bursts = [new Burst(0, 16), new Burst(0.15f, 14), new Burst(0.3f, 12), new Burst(0.45f, 8)],
                Duration = 0.7f,
                Lifetime = new(0.3f, 0.5f),
                Speed = 0,
                Gravity = 0.1f,
                Size = new(0.7f, 1.1f),
                SizeOverLife = Curve.Smooth((0, 0.4f), (0.3f, 1), (0.7f, 0.35f), (1, 0.3f)),
                // How thick the goo is: each splat leaves a film, and a drop in its middle.
                ColorOverLife = new((0, Color.Hex("#CCCCCC")), (0.6f, Color.Hex("#CCCCCC")), (0.8f, Color.Hex("#EEEEEE"))),
            }
        );
}
