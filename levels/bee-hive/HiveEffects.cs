/// <summary>The hive's particle effects: honey, stars, dust and smoke.</summary>
internal static class HiveEffects
{
    static readonly Color _honey = Color.Hex("#F39A1E"),
        _paleHoney = Color.Hex("#FFC34A");

    static readonly Color[] _smoke = [Color.Hex("#FFF8EC"), Color.Hex("#FFEFD8"), Color.Hex("#FBDFBC")];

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

    /// <summary>Smoke that wells out of the smoker's mouth, and thins out as it sinks.</summary>
    public static ParticleSystem Smoke() =>
        new()
        {
            Look = ParticleLook.Cloud,
            PlaysOnEnable = false,
            IsLooping = true,
            Rate = 11,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.22f,
                Angle = 16,
            },
            Lifetime = new(2.6f, 3.8f),
            Speed = new(0.4f, 0.6f),
            Drag = 0.25f,
            AngularVelocity = new(-14, 14),
            Size = new(0.34f, 0.52f),
            SizeOverLife = Curve.Smooth((0, 0.6f), (1, 2.4f)),
            ColorOverLife = FadeInAndOut(0.75f),
            Palette = _smoke,
            IsLit = true,
            Glow = 0.75f,
        };

    /// <summary>Large faint puffs, which sink along a wall of this width and melt into each other.</summary>
    public static ParticleSystem SmokeBank(float width) =>
        new()
        {
            Look = ParticleLook.Cloud,
            PlaysOnEnable = false,
            IsLooping = true,
            Rate = 5,
            Emitter = { Shape = EmitterShape.Box, BoxSize = new Vector3(0.3f, 3, width) },
            Lifetime = new(7, 10),
            Speed = new(0.05f, 0.15f),
            Gravity = 0.004f,
            AngularVelocity = new(-6, 6),
            Size = new(1.1f, 1.9f),
            SizeOverLife = Curve.Smooth((0, 0.7f), (1, 1.5f)),
            ColorOverLife = FadeInAndOut(0.3f),
            Palette = _smoke,
            IsLit = true,
            Glow = 0.75f,
        };

    static Gradient FadeInAndOut(float opacity) =>
        new(
            (0, Color.WHITE.WithAlpha(0)),
            (0.2f, Color.WHITE.WithAlpha(opacity)),
            (0.6f, Color.WHITE.WithAlpha(0.7f * opacity)),
            (1, Color.WHITE.WithAlpha(0))
        );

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
