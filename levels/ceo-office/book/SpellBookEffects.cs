/// <summary>The particles of the spell book and of the shackles that come with it.</summary>
internal static class SpellBookEffects
{
    /// <summary>Sparkles that rise from the open book.</summary>
    public static ParticleSystem Runes() =>
        new()
        {
            Look = ParticleLook.Luminous,
            Emitter =
            {
                Shape = EmitterShape.Sphere,
                Radius = 0.12f,
                IsHollow = true,
            },
            Rate = 70,
            Duration = 1,
            IsLooping = true,
            PlaysOnEnable = false,
            Lifetime = new(0.5f, 1.1f),
            Speed = new(0.3f, 1.1f),
            Drag = 2,
            Gravity = -0.05f,
            Size = new(0.03f, 0.08f),
            SizeOverLife = Curve.Smooth((0, 0.4f), (0.2f, 1), (1, 0)),
            StartRotation = new(0, 90),
            AngularVelocity = new(-160, 160),
            Sprites = [Sprite.SPARKLE, Sprite.DOT],
            Palette = [Color.Hex("#F2C6FF"), Color.Hex("#C58CFF"), Color.Hex("#FFF1D6")],
        };

    /// <summary>A ring of sparkles round a knob of the desk.</summary>
    public static ParticleSystem Shackle() =>
        new()
        {
            Look = ParticleLook.Luminous,
            Emitter =
            {
                Shape = EmitterShape.Disc,
                Radius = 0.13f,
                IsHollow = true,
            },
            Rate = 60,
            IsLooping = true,
            IsLocal = true,
            Lifetime = new(0.3f, 0.6f),
            Speed = new(0, 0.08f),
            Size = new(0.035f, 0.07f),
            SizeOverLife = Curve.Smooth((0, 0.3f), (0.3f, 1), (1, 0)),
            Sprites = [Sprite.SPARKLE, Sprite.DOT],
            Palette = [Color.Hex("#F2C6FF"), Color.Hex("#C58CFF")],
        };
}
