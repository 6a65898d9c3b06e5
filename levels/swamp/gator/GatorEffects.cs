/// <summary>What hovers over the gator, and over his chimney.</summary>
internal static class GatorEffects
{
    /// <summary>
    /// The outline is built once and shared, while Stars and Smoke make a new system at each read.
    /// Its ten corners alternate between tips and notches, giving five points. Such a star looks
    /// much the same after a turn of 72 degrees, so a start rotation of 0 to 72 covers all its
    /// looks. Rate times lifetime gives the number in the air: 5 × 1.1 is five or six stars, and
    /// 2.2 × 2.4 to 3.2 is about five to seven puffs of smoke.
    /// </summary>
    [ProcessWide("an outline never changes")]
    static readonly Sprite _star = Sprite.FromPath("Star", "M50 4L63 36L97 39L71 61L79 95L50 77L21 95L29 61L3 39L37 36Z");

    /// <summary>Stars that circle the gator's head while the boat lies on him.</summary>
    public static ParticleSystem Stars =>
        new()
        {
            IsLocal = true,
            Rate = 5,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.26f,
                Angle = 1,
                IsHollow = true,
            },
            Lifetime = 1.1f,
            Speed = 0.06f,
            Size = new(0.06f, 0.09f),
            SizeOverLife = Curve.Smooth((0, 0), (0.25f, 1), (0.7f, 1), (1, 0)),
            Sprites = [_star],
            StartRotation = new(0, 72),
            AngularVelocity = new(-90, 90),
            Palette = [Color.Hex("#FFE27A"), Color.Hex("#FFF6D0"), Color.Hex("#FFC94F")],
        };

    /// <summary>Smoke from the gator's chimney.</summary>
    public static ParticleSystem Smoke =>
        new()
        {
            Look = ParticleLook.Cloud,
            Rate = 2.2f,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.05f,
                Angle = 5,
            },
            Lifetime = new(2.4f, 3.2f),
            Speed = new(0.22f, 0.32f),
            Size = new(0.2f, 0.34f),
            SizeOverLife = Curve.Smooth((0, 0.3f), (0.5f, 1), (1, 0)),
            Palette = [Color.Hex("#F1EAF2"), Color.Hex("#DDE6DC")],
            IsLit = true,
            Glow = 0.5f,
        };
}
