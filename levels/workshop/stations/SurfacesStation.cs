/// <summary>
/// A sample of each feature of the surface shader; their materials are in art/models/workshop/surfaces.py. The lever drives the
/// lower step, time the upper. The pebble casts a blob shadow on the mat, and ripples the basin.
/// </summary>
internal sealed class SurfacesStation : WorkshopStation
{
    /// <summary>
    /// The wet row of the lever table starts from this colour at alpha 0, so only the alpha changes
    /// along the way and the hue stays put.
    /// </summary>
    static readonly Color _honey = Color.Hex("#E8920E");

    /// <summary>
    /// Part, Sample and Add look everything up in this model, so Build has to set it before it
    /// calls any Place method.
    /// </summary>
    SceneObject _samples = null!;

    public override void Build()
    {
        _samples = Model.Load("workshop/surfaces").Place(Bench);
        PlaceLever();
        PlacePictures();
        PlaceCabin();
        PlaceBend();
        PlaceLights();
        PlaceBasin();
        PlaceShadows();

        // Gives the reeds the offsets 0, 0.6 and 1.2, so that no two of them share a value.
        for (var i = 0; i < 3; i++)
            Add(
                $"reed_{i}",
                new GPUInstancedFloat
                {
                    _Renderers = [Sample($"reed_{i}")],
                    _instancedProperties = ["_Offset"],
                    _values = [0.6f * i],
                }
            );
    }

    void PlaceLever()
    {
        // Each row holds a renderer, a property and its values at lever amounts 0 and 1. Float
        // spreads a single number over all four components, so numbers and colours go through the
        // same Lerp and Set. A new sample needs only a new row.
        var moved = Channel<TwoFloatEventData>("Surfaces_LeverMoved");
        (Renderer Renderer, int Property, Vector4 From, Vector4 To)[] driven =
        [
            Float("fade", "_Visibility", 1, 0.15f),
            (Sample("wet"), ShaderProps.WETNESS_COLOR, _honey.WithAlpha(0).ToVector(), _honey.ToVector()),
            Float("frozen", "_FrozenAmount", 0, 1),
            Float("hot", "_HeatAmount", 0, 1),
            Float("slush", "_FillAmount", 0, 1),
            Float("gauge", "_Progress", 0, 1),
            Float("dissolve", "_Visibility", 0.85f, 0.25f),
            Float("swell", "_Scale", 0.55f, 1.35f),
            Float("slide", "_SlideVerticalOffset", -0.13f, 0),
            Float("picture", "_Visibility", 0, 2),
        ];
        // The resting position is read before Show first moves the plate. Show offsets from it
        // each time, so repeated lever events don't add up.
        var (plate, pressed) = (Part("press_plate"), Sample("press").Properties);
        var raised = plate.Position;
        // The plane faces straight down for good, so it is set once; Show moves only the point
        // that it passes through.
        pressed.Set(ShaderProps.PLANE_NORMAL, -Vector3.UnitY);

        Controls.Place(
            "lever",
            Part("lever_place"),
            new AnchoredLever { _Movement = Controls.LeverSwing, _Delegates = { OnMove = moved } }
        );
        // The second number of the event is taken as the amount, 0 to 1. The call to Show after
        // this puts the samples halfway, without waiting for a first pull.
        ChannelRelay.On(moved).Call(move => Show(move.Item2));
        Show(0.5f);

        void Show(float amount)
        {
            // At 0.5 the fade sample gets 0.575 and the slide -0.065. Lerp does not clamp, so an
            // amount outside 0 to 1 would overshoot both ends of a row.
            foreach (var (renderer, property, from, to) in driven)
                renderer.Properties.Set(property, Vector4.Lerp(from, to, amount));

            // The plate sinks 0.042 at full pull. It has to move before the next line, which hands
            // its new position to the shader as the point on the plane.
            plate.Position = raised - Vector3.UnitY * (0.042f * amount);
            pressed.Set(ShaderProps.POINT_ON_PLANE, plate.Position);
        }

        (Renderer, int, Vector4, Vector4) Float(string sample, string property, float from, float to) =>
            (Sample(sample), ShaderProperty.Id(property), new(from), new(to));
    }

    void PlacePictures()
    {
        var sunrise = Paint("Sunrise", static at =>
        {
            // The centre of the sun lies at (0, -0.15), below the middle of the picture.
            var fromSun = at - new Vector2(0, -0.15f);
            // The sine is positive on 14 stretches of a full turn, which makes 14 rays with equal
            // gaps. The factor must stay a whole number, or a seam shows where Atan2 jumps from pi
            // to -pi.
            var isRay = MathF.Sin(MathF.Atan2(fromSun.X, fromSun.Y) * 14) > 0;
            // The first match wins: the wavy hill hides the foot of the sun, and the sun hides the
            // roots of the rays. At (0, 0) the hill ends at -0.17 and the sun is 0.15 away, so the
            // pixel is sun.
            return Color.Hex(
                at.Y < -0.17f + 0.03f * MathF.Sin(at.X * 9) ? "#2F6B6B"
                : fromSun.Length() < 0.22f ? "#FFD166"
                : isRay ? "#E8826E"
                : "#F6B88A"
            );
        });
        // X and Y are the centre of a splat, Z is its radius.
        Vector3[] splats =
        [
            new(-0.2f, 0.1f, 0.17f),
            new(0.02f, 0.14f, 0.1f),
            new(-0.22f, -0.13f, 0.05f),
            new(-0.22f, -0.24f, 0.05f),
            new(0.3f, -0.12f, 0.11f),
            new(0.36f, 0.22f, 0.05f),
        ];
        // Each splat adds its radius squared over the distance squared, so near ones melt
        // together. At the rim of a lone splat the sum is 1 and red is Tanh(0.35), about 0.34.
        // Sums below 0.3 turn negative, which Paint clamps to 0; on a centre the quotient is
        // infinite and Tanh still gives 1.
        var goo = Paint("Goo", at => new Color(
            MathF.Tanh(0.5f * splats.Sum(splat => splat.Z * splat.Z / Vector2.DistanceSquared(at, new(splat.X, splat.Y))) - 0.15f),
            0,
            0
        ));

        Sample("picture").Properties.Set(ShaderProps.MAIN_TEX, sunrise);
        Sample("slide").Properties.Set(ShaderProps.PROJECTOR_SLIDE, sunrise);
        Sample("goo").Properties.Set(ShaderProperty.Id("_RenderTexture"), goo);
    }

    /// <summary>A cabin of its own: the values that are global in the game are set on this one renderer.</summary>
    void PlaceCabin()
    {
        var (toy, values) = (Part("cabin"), Sample("cabin").Properties);
        // Serves both as the door centre for the shader and as the middle of the sway. The
        // shader's copy is set once, so the toy slides 0.04 to either side of a door that stays
        // where it is.
        var door = toy.Position;
        Sample("cabin").EnableFeature(ShaderProps.Keywords.ELEVATOR_IN_SCENE);
        values.Set(ShaderProps.G_ELEVATOR_AMBIENT_SKY, Color.Hex("#B4C4FF"));
        values.Set(ShaderProps.G_ELEVATOR_AMBIENT_EQUATOR, Color.Hex("#7C8CF0"));
        values.Set(ShaderProps.G_ELEVATOR_AMBIENT_GROUND, Color.Hex("#4F4FA8"));
        values.Set(ShaderProps.G_ELEVATOR_DOOR_CENTER, door);
        values.Set(ShaderProps.G_ELEVATOR_DOOR_TO_CABIN, Bench.Right * 0.1f);
        values.Set(ShaderProps.G_ELEVATOR_LIGHTING_BLEND_DISTANCE, 0.025f);
        Add("cabin", new Metronome(seconds: 6, phase => toy.Position = door + Bench.Right * (0.04f * MathF.Sin(phase * MathF.Tau))));
    }

    void PlaceBend()
    {
        BezierMeshFlame.Create(Part("wick"), height: 0.075f, isLit: true);

        var stream = BezierLiquidStream.Create(Part("spout"), radius: 0.008f);
        // The stream ends 0.155 below the spout. This is worked out once, so the spout is expected
        // to stay in place.
        var bowl = Part("spout").Position - Vector3.UnitY * 0.155f;
        stream.SetColor(Color.Hex("#6FC3D6"));
        stream.SetVisible(true);
        Add("spout", new Metronome(seconds: 4, phase =>
            {
                stream.SetBezierPoints(bowl);
                // The pressure swings between 0.7 and 1.1.
                stream.SetPressure(0.9f + 0.2f * MathF.Sin(phase * MathF.Tau));
            }));
    }

    void PlaceLights()
    {
        var (planet, beam, beamMiddle) = (Sample("planet"), Sample("beam"), Part("beam").Position + Vector3.UnitY * 0.11f);
        beam.Properties.Set(ShaderProps.SMOKED_VISIBILITY, 1);
        beam.Properties.Set(ShaderProps.VISIBILITY, 0.5f);
        Sample("sky")
            .Properties.Set(ShaderProperty.Id("_LightDirection"), Bench.DirectionToWorld(Vector3.Normalize(new(-0.115f, 0.135f, -1))));
        Add("planet", new Metronome(seconds: 12, phase =>
            {
                var (sine, cosine) = MathF.SinCos(phase * MathF.Tau);
                // The fixed 0.3 upwards keeps the vector from ever being zero, which Normalize
                // could not handle. At phase 0 it is (-0.5, 0.3, -0.7) before it is normalized.
                planet.Properties.Set(
                    ShaderProps.G_SIMPLE_LIGHT_DIR,
                    Bench.DirectionToWorld(Vector3.Normalize(new(sine - 0.5f, 0.3f, -0.4f - 0.3f * cosine)))
                );
                // The first three components are the spot, which swings 0.06 to either side of the
                // middle of the beam; the last is the radius.
                beam.Properties.Set(ShaderProps.HIT_POSITION_AND_RADIUS, new Vector4(beamMiddle + Bench.Right * (0.06f * sine), 0.04f));
            }));
    }

    void PlaceBasin()
    {
        // The centre is lowered by half the thickness, so the top of the box is level with the
        // origin of the water. As a trigger it lets the pebble sink through.
        Add(
            "water",
            new BoxCollider
            {
                IsTrigger = true,
                Size = new(0.3f, 0.03f, 0.3f),
                Centre = new(0, -0.015f, 0),
            }
        );
        Add(
            "water",
            new InteractiveLiquidSurface
            {
                _Renderer = Sample("water"),
                _SplashVFXTemplate = InteractiveLiquidSurface.Droplets,
                _rippleFadeTime = 3,
            }
        );

        Add("pebble", new Body { Mass = 0.2f });
        Add("pebble", new VXPhysicsInteractiveObject());
        Add("pebble", new LooseObjectSFX());
        _samples.Part("pebble").MakeItem("Surfaces_Pebble").Object.SetLayer(GameLayers.INTERACTABLE);
    }

    void PlaceShadows()
    {
        // Each caster has a channel of its own, and the receiver listens to both, so the two
        // shadows don't overwrite each other.
        var (hopped, rolled) = (Channel<Vector3EventData>("Surfaces_HopperMoved"), Channel<Vector3EventData>("Surfaces_PebbleMoved"));
        var hopper = Part("hopper");

        // The hop is a parabola: 0.04 at phase 0, 0.19 at 0.5 and 0.04 again at 1, so it starts
        // over without a jump. X and Z are kept.
        Add(
            "hopper",
            new Metronome(seconds: 0.8f, phase =>
                hopper.LocalPosition = hopper.LocalPosition with { Y = 0.04f + 0.6f * phase * (1 - phase) }
            )
        );
        Add("hopper", new SmearEffect { _Renderer = Sample("hopper"), _frameLag = 2 });
        Add("hopper", new BlobShadowCaster { _Delegates = { OnMove = hopped } });
        Add("pebble", new BlobShadowCaster { _Delegates = { OnMove = rolled } });
        Add(
            "mat",
            new BlobShadowReceiver
            {
                _Renderers = [Sample("mat")],
                _onShadowCasterOneMove = hopped,
                _onShadowCasterTwoMove = rolled,
            }
        );
        // Names and values go by position: the radius is 0.07, the height 0.4.
        Add(
            "mat",
            new GPUInstancedFloat
            {
                _Renderers = [Sample("mat")],
                _instancedProperties = ["_BlobRadius", "_BlobHeight"],
                _values = [0.07f, 0.4f],
            }
        );
    }

    /// <summary>Paints a picture of 4 by 3, whose height spans -0.375 to 0.375.</summary>
    static Texture Paint(string name, Func<Vector2, Color> colorAt)
    {
        const int WIDTH = 160,
            HEIGHT = 120;
        var texture = new Texture(name, WIDTH, HEIGHT);
        var pixels = texture.WritePixels();
        for (var i = 0; i < WIDTH * HEIGHT; i++)
        {
            // The first pixel is the top left, (-0.5, 0.375), and the last is about (0.494,
            // -0.369). Both axes are divided by the width, so circles stay round. The division of
            // i by WIDTH has to be a whole-number one, as it gives the row.
            var color = colorAt(new Vector2(i % WIDTH - WIDTH / 2, HEIGHT / 2 - i / WIDTH) / WIDTH).ToVector();
            // Four bytes to a pixel. The clamp keeps the cast to byte in range, and the cast cuts
            // off fractions: 0.5 becomes 127.
            for (var channel = 0; channel < 4; channel++)
                pixels[4 * i + channel] = (byte)(255 * Math.Clamp(color[channel], 0, 1));
        }

        return texture;
    }

    Transform Part(string name) => _samples.Part(name).Transform;

    /// <summary>
    /// The part must carry a renderer itself; its children are not searched.
    /// </summary>
    Renderer Sample(string name) => _samples.Part(name).Get<Renderer>()!;

    T Add<T>(string part, T component)
        where T : Component => _samples.Part(part).Add(component);
}
