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

    /// <summary>Smoke that wells out of the smoker's mouth, and billows as it sinks.</summary>
    public static ParticleSystem Smoke() =>
        Billows(
            new()
            {
                Look = ParticleLook.Billow,
                Rate = 7,
                Emitter =
                {
                    Shape = EmitterShape.Cone,
                    Radius = 0.12f,
                    Angle = 20,
                },
                Lifetime = new(2.2f, 3.8f),
                Speed = new(0.7f, 1.1f),
                Drag = 0.7f,
                Gravity = -0.025f,
                Size = new(0.26f, 0.5f),
            }
        );

    /// <summary>A cloud that hangs under the lid.</summary>
    public static ParticleSystem SmokeCloud() =>
        Billows(
            new()
            {
                Look = ParticleLook.Billow,
                Rate = 2.4f,
                Emitter = { Shape = EmitterShape.Box, BoxSize = new Vector3(0.5f, 0.25f, 1.5f) },
                Lifetime = new(5, 8),
                Speed = new(0.02f, 0.06f),
                Size = new(0.4f, 0.75f),
            }
        );

    /// <summary>Clouds that widen as they thin out. They have colours of their own, since the light from below is brown.</summary>
    static ParticleSystem Billows(ParticleSystem smoke)
    {
        smoke.PlaysOnEnable = false;
        smoke.IsLooping = true;
        smoke.SizeOverLife = Curve.Smooth((0, 0.3f), (0.5f, 1), (1, 1.25f));
        // Small and opaque, new ones would look like beads.
        smoke.ColorOverLife = new((0, Color.WHITE.WithAlpha(0)), (0.3f, Color.WHITE));
        smoke.Palette = Shifts.IsOvertime ? [Color.Hex("#ECE6FF")] : [Color.Hex("#FFFFFF")];
        smoke.Underside = Color.Hex(Shifts.IsOvertime ? "#5E4EB4" : "#D2B8C4");
        return smoke;
    }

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
