/// <summary>One-shot effects of the frog and his radio.</summary>
internal static class PorchEffects
{
    /// <summary>On a hand that has been licked.</summary>
    public static Template Spittle => new("frog-spittle", static () => new ParticleSystem
            {
                Bursts = [new Burst(0, 7)],
                Emitter = { Shape = EmitterShape.Sphere, Radius = 0.03f },
                Duration = 0.1f,
                Lifetime = new(0.3f, 0.5f),
                Speed = new(0.4f, 0.9f),
                Gravity = 0.5f,
                Size = new(0.008f, 0.018f),
                SizeOverLife = Curve.Linear((0, 1), (0.7f, 1), (1, 0)),
                IsLit = true,
                Glow = 0.6f,
                Palette = [Color.Hex("#D8F0F2"), Color.Hex("#F4FFFF")],
            });

    /// <summary>Shards, screws and a puff of dust.</summary>
    public static Template RadioBreak => new("radio-break", static () =>
        {
            // All 34 pieces come in one burst from within 8 cm of the centre. They keep their full
            // size for 80 % of their life and then shrink to nothing, so that none pops out of
            // sight: a piece that lives 1 s shrinks during its last 0.2 s, one that lives 0.7 s
            // during its last 0.14 s. The start rotation covers a full turn and the spin runs both
            // ways, so that the pieces don't look like copies of one another.
            var shards = new SceneObject("radio-break").Add(
                new ParticleSystem
                {
                    Bursts = [new Burst(0, 34)],
                    Emitter = { Shape = EmitterShape.Sphere, Radius = 0.08f },
                    Duration = 0.1f,
                    Lifetime = new(0.7f, 1.2f),
                    Speed = new(1, 2.6f),
                    Gravity = 0.9f,
                    Size = new(0.018f, 0.05f),
                    Sprites = [Sprite.ARROW],
                    StartRotation = new(0, 360),
                    AngularVelocity = new(-600, 600),
                    Tumbles = true,
                    SizeOverLife = Curve.Linear((0, 1), (0.8f, 1), (1, 0)),
                    Palette = [Color.Hex("#E0634E"), Color.Hex("#F6EAD2"), Color.Hex("#D9A441"), Color.Hex("#7A3540")],
                    IsLit = true,
                    Glow = 0.2f,
                }
            );
            // Add gives back the particle system and not the object that holds it, so the object
            // made above is reached through the system here. Whatever is added to the effect later
            // must hang on this same object to be spawned with it.
            return shards.Object;
        });

    /// <summary>What comes up with an old carrot.</summary>
    public static ParticleSystem Sickness =>
        new()
        {
            Rate = 90,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.03f,
                Angle = 12,
            },
            Lifetime = new(0.5f, 0.8f),
            Speed = new(1.2f, 1.9f),
            Gravity = 0.7f,
            Size = new(0.03f, 0.06f),
            SizeOverLife = Curve.Smooth((0, 0.4f), (0.3f, 1), (1, 0)),
            Palette = [Color.Hex("#A9C24A"), Color.Hex("#8FAE3E"), Color.Hex("#D9A441")],
            IsLit = true,
            Glow = 0.3f,
        };
}
