/// <summary>The hive's particle effects: honey, stars, dust and smoke.</summary>
internal static class HiveEffects
{
    static readonly Color _honey = Color.Hex("#F39A1E"), _paleHoney = Color.Hex("#FFC34A");

    static Curve SwellAndShrink => Curve.Smooth((0, 0.3f), (0.25f, 1), (0.6f, 0.8f), (1, 0));

    /// <summary>Stars from a head that the mallet has met.</summary>
    public static Template Bonk => new("Hive_Bonk", static () => new SceneObject("Bonk").Add(new ParticleSystem
    {
        Bursts = [new Burst(0, 9)],
        Emitter = { Shape = EmitterShape.Sphere, Radius = 0.08f },
        Duration = 0.2f,
        Lifetime = new(0.35f, 0.6f),
        Speed = new(0.7f, 1.3f),
        Drag = 2,
        Gravity = 0.2f,
        Size = new(0.03f, 0.055f),
        SizeOverLife = SwellAndShrink,
        Palette = [Color.Hex("#FFF3B0"), Palette.Amber, Color.WHITE],
        Glow = 0.7f,
    }).Object);

    public static ParticleSystem HoneyStream() => new()
    {
        Rate = 75,
        Emitter = { Shape = EmitterShape.Cone, Radius = 0.025f, Angle = 5 },
        Lifetime = new(0.22f, 0.3f),
        Speed = new(1.9f, 2.4f),
        Gravity = 0.35f,
        Size = new(0.05f, 0.095f),
        SizeOverLife = SwellAndShrink,
        Palette = [_honey, _paleHoney],
        IsLit = true,
        Glow = 0.35f,
    };
}
