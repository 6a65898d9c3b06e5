/// <summary>The hive's particle effects: honey, stars and dust.</summary>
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
