/// <summary>The hive's particle effects: honey, stars, dust and smoke.</summary>
internal static class HiveEffects
{
    static readonly Color _honey = Color.Hex("#F39A1E"),
        _paleHoney = Color.Hex("#FFC34A");

    /// <summary>Stars from a head that the mallet has met.</summary>
    public static Template Bonk => new("Hive_Bonk", static () => new ParticleSystem
            {
                Bursts = [new Burst(0, 9)],
                Emitter = { Shape = EmitterShape.Sphere, Radius = 0.08f },
                Duration = 0.2f,
                Lifetime = new(0.35f, 0.6f),
                Speed = new(0.7f, 1.3f),
                Drag = 2,
                Gravity = 0.2f,
                Size = new(0.03f, 0.055f),
                Sprites = [Sprite.STAR],
                StartRotation = new(0, 72),
                AngularVelocity = new(-200, 200),
                SizeOverLife = ItemEffects.SwellAndShrink,
                Palette = [Color.Hex("#FFF3B0"), Palette.Amber, Color.WHITE],
            });

    public static ParticleSystem HoneyStream() =>
        new()
        {
            Rate = 75,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.025f,
                Angle = 5,
            },
            Lifetime = new(0.22f, 0.3f),
            Speed = new(1.9f, 2.4f),
            Gravity = 0.35f,
            Size = new(0.05f, 0.095f),
            SizeOverLife = ItemEffects.SwellAndShrink,
            Palette = [_honey, _paleHoney],
            IsLit = true,
            Glow = 0.35f,
        };

    /// <summary>
    /// Smoke that sinks out of the smoker and thins out. It is gone before it reaches the bee,
    /// which would cut hard edges into its flat puffs.
    /// </summary>
    public static ParticleSystem Smoke() =>
        new()
        {
            Look = ParticleLook.Cloud,
            Rate = 15,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.28f,
                Angle = 12,
            },
            Lifetime = new(1.3f, 2),
            Speed = new(0.35f, 0.65f),
            Drag = 0.25f,
            Size = new(0.26f, 0.44f),
            SizeOverLife = Curve.Smooth((0, 0.6f), (0.5f, 1.05f), (1, 1.5f)),
            ColorOverLife = new(
                (0, Color.WHITE.WithAlpha(0)),
                (0.1f, Color.WHITE.WithAlpha(0.9f)),
                (0.5f, Color.WHITE.WithAlpha(0.55f)),
                (1, Color.WHITE.WithAlpha(0))
            ),
            Palette = [Color.Hex("#FFF0DA"), Color.Hex("#F6DFC6"), Color.Hex("#FFF7EA")],
            IsLit = true,
            Glow = 0.6f,
        };

    /// <summary>What has left the smoker and drifts along the wall, with daylight in it. Few puffs, for they are large.</summary>
    public static ParticleSystem SmokeAlongWall() =>
        new()
        {
            Look = ParticleLook.Cloud,
            Rate = 3.5f,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.25f,
                Angle = 9,
            },
            Lifetime = new(3.2f, 4.8f),
            Speed = new(0.4f, 0.75f),
            Drag = 0.15f,
            Size = new(0.5f, 0.8f),
            SizeOverLife = Curve.Smooth((0, 0.6f), (1, 1.5f)),
            ColorOverLife = new(
                (0, Color.WHITE.WithAlpha(0)),
                (0.2f, Color.WHITE.WithAlpha(0.55f)),
                (0.6f, Color.WHITE.WithAlpha(0.35f)),
                (1, Color.WHITE.WithAlpha(0))
            ),
            Palette = [Color.Hex("#FFF1DC"), Color.Hex("#F4E6EE"), Color.Hex("#FFE9CC")],
            IsLit = true,
            Glow = 0.65f,
        };

    /// <summary>Large puffs that sink as one heap. The last ones are its head, and the lightest.</summary>
    /// <param name="delay">Seconds until the first heap.</param>
    public static ParticleSystem SmokeBank(float delay) =>
        new()
        {
            Look = ParticleLook.Cloud,
            PlaysOnEnable = false,
            IsLooping = true,
            Duration = 5,
            Bursts = [.. Enumerable.Range(0, 5).Select(i => new Burst(delay + 0.35f * i, 2))],
            Emitter = { Shape = EmitterShape.Box, BoxSize = new Vector3(0.1f, 0.2f, 1.5f) },
            Lifetime = new(5, 6.5f),
            Speed = new(0.42f, 0.55f),
            Drag = 0.06f,
            Size = new(0.8f, 1.2f),
            AngularVelocity = new(-9, 9),
            SizeOverLife = Curve.Smooth((0, 0.6f), (1, 1.35f)),
            ColorOverLife = new(
                (0, Color.WHITE.WithAlpha(0)),
                (0.15f, Color.WHITE.WithAlpha(0.9f)),
                (0.6f, Color.Hex("#E6CDB8").WithAlpha(0.75f)),
                (1, Color.Hex("#D2AE98").WithAlpha(0))
            ),
            Palette = [Color.Hex("#FFF8EA"), Color.Hex("#FBEBDD")],
            IsLit = true,
            Glow = 0.55f,
        };

    /// <summary>Smoke that rolls over the open hive, above its walls, which would cut edges into the puffs.</summary>
    public static ParticleSystem Haze() =>
        new()
        {
            Look = ParticleLook.Cloud,
            PlaysOnEnable = false,
            IsLooping = true,
            Rate = 1.8f,
            Emitter = { Shape = EmitterShape.Box, BoxSize = new Vector3(6, 0.5f, 5) },
            Lifetime = new(6, 8),
            Speed = new(0.05f, 0.2f),
            Size = new(1.4f, 2.2f),
            SizeOverLife = Curve.Smooth((0, 0.8f), (1, 1.3f)),
            ColorOverLife = new(
                (0, Color.WHITE.WithAlpha(0)),
                (0.3f, Color.WHITE.WithAlpha(0.4f)),
                (0.7f, Color.WHITE.WithAlpha(0.4f)),
                (1, Color.WHITE.WithAlpha(0))
            ),
            Palette = [Color.Hex("#FFF1DC"), Color.Hex("#F4CC98"), Color.Hex("#E6B080")],
            IsLit = true,
            Glow = 0.65f,
        };

    /// <summary>Dust that falls from the edge of the lid as it opens.</summary>
    public static ParticleSystem Dust(float width) =>
        new()
        {
            Look = ParticleLook.Cloud,
            PlaysOnEnable = false,
            Rate = 46,
            Emitter = { Shape = EmitterShape.Box, BoxSize = new Vector3(width, 0.1f, 0.3f) },
            Duration = 1.6f,
            Lifetime = new(1.4f, 2.4f),
            Speed = 0,
            Gravity = 0.08f,
            Drag = 1,
            Size = new(0.03f, 0.12f),
            SizeOverLife = ItemEffects.SwellAndShrink,
            Palette = [Color.Hex("#F4DDB0"), Color.Hex("#D9B27A")],
            IsLit = true,
            Glow = 0.4f,
        };
}
