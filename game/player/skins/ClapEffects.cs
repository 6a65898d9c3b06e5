/// <summary>The pooled effects of a clap. Each bursts evenly to all sides, and is small enough for half an arm's length.</summary>
internal sealed class ClapEffects
{
    /// <summary>
    /// Names that a skin can put in its _clapVFX, which PlayClapVFX hands to the pool. Each needs a
    /// template of the same name in Templates. The plain burst has its name in HandSkinData, since
    /// a skin with an empty _clapVFX falls back to it.
    /// </summary>
    public const string CRUMBS = "VFX-Clap-Crumbs",
        DROPS = "VFX-Clap-Drops",
        LEAVES = "VFX-Clap-Leaves",
        PUFFS = "VFX-Clap-Puffs";
    public const string SPARKS = "VFX-Clap-Sparks",
        COINS = "VFX-Clap-Coins",
        NOTES = "VFX-Clap-Notes";

    /// <summary>
    /// Drawn in a square of about 100 units, with the stem ending at 98. As an instance field it is
    /// captured by the look of LEAVES, so that lambda can't be static; the same goes for the note
    /// and NOTES.
    /// </summary>
    readonly Sprite _leaf = Sprite.FromPath(
        "Oak leaf",
        "M50 2Q66 6 62 22Q84 18 70 42Q94 44 68 66Q78 78 53 84L53 98L47 98L47 84Q22 78 32 66Q6 44 30 42Q16 18 38 22Q34 6 50 2Z"
    );

    readonly Sprite _note = Sprite.FromPath(
        "Note",
        "M46 2L56 2Q60 18 74 26Q90 38 80 58Q78 40 56 34L56 78Q54 98 32 98Q14 98 14 83Q16 64 46 66Z"
    );

    /// <summary>The templates to register with the pool.</summary>
    public IEnumerable<Template> Templates => [Burst(HandSkinData.DEFAULT_CLAP_VFX, count: 12, static () => new()
                {
                    Size = new(0.018f, 0.034f),
                    Sprites = [Sprite.STAR],
                    Palette = Colors("#FFB52E", "#FFF07A", "#FFF9EC"),
                }), Burst(CRUMBS, count: 22, static () => new()
                {
                    Size = new(0.007f, 0.016f),
                    Gravity = 0.3f,
                    Sprites = [Sprite.SLIP, Sprite.DISC],
                    Palette = Colors("#F7C566", "#D98A38", "#FFF6E4"),
                }), Burst(DROPS, count: 18, static () => new()
                {
                    Size = new(0.008f, 0.018f),
                    Gravity = 0.3f,
                    Stretch = 0.015f,
                    Palette = Colors("#8FDDE0", "#D4F5F0", "#A5DB6E"),
                }), Burst(LEAVES, count: 9, () => new()
                {
                    Size = new(0.03f, 0.045f),
                    Gravity = 0.1f,
                    Tumbles = true,
                    Sprites = [_leaf],
                    Palette = Colors("#6BA84F", "#A5C455", "#E0A83E"),
                }), Burst(PUFFS, count: 10, static () => new()
                {
                    Size = new(0.03f, 0.06f),
                    Gravity = -0.04f,
                    IsLit = true,
                    Glow = 0.6f,
                    Palette = Colors("#FFE1D2", "#E6EFC2"),
                }), Burst(SPARKS, count: 16, static () => new()
                {
                    Size = new(0.016f, 0.034f),
                    Sprites = [Sprite.SPARKLE],
                    Palette = Colors("#FFF9EC", "#FFD166", "#9FE3FF"),
                }), Burst(COINS, count: 10, static () => new()
                {
                    Size = new(0.018f, 0.024f),
                    Gravity = 0.25f,
                    Tumbles = true,
                    Palette = Colors("#F2BC4E", "#FFDD7A", "#D9A441"),
                }), Burst(NOTES, count: 7, () => new()
                {
                    Size = new(0.032f, 0.046f),
                    Gravity = -0.05f,
                    Sprites = [_note],
                    Palette = Colors("#FFFBF2", "#E8566E", "#3C5A9C"),
                })];

    /// <summary>
    /// Keeps the order of the arguments.
    /// </summary>
    static Color[] Colors(params string[] hex) => Array.ConvertAll(hex, static color => Color.Hex(color));

    /// <param name="look">Makes a system with the particles' appearance and weight. The burst's motion is added to it.</param>
    static Template Burst(string name, int count, Func<ParticleSystem> look) => Asset(name, name => new Template(name, () =>
        {
            // Each run of the factory calls look afresh, so the settings below change a system of
            // its own. They come after look and overwrite whatever it sets for the same
            // properties; Tumbles has to be set by look, as the spin is chosen from it.
            var system = look();
            // PlayClapVFX turns the effect by where the clap and the head happen to be, so the
            // shape must have no front. A sphere looks the same under any rotation.
            system.Emitter.Shape = EmitterShape.Sphere;
            system.Emitter.Radius = 0.05f;
            system.Emitter.IsHollow = true;
            // The whole count leaves at time 0, for example 22 crumbs at once. Here Burst is the
            // type, not this method.
            system.Bursts = [new Burst(0, count)];
            system.Duration = 0.1f;
            // Outlasts the 0.1 of Duration: with all particles born at time 0, the last is gone
            // after at most 0.75.
            system.Lifetime = new(0.45f, 0.75f);
            (system.Speed, system.Drag) = (new(0.6f, 1), 6);
            (system.StartRotation, system.AngularVelocity) = (new(-30, 30), system.Tumbles ? new(250, 500) : new(-60, 60));
            // Pairs of life fraction and size factor. A crumb of size 0.016 that lives 0.6 seconds
            // starts at 0.0064, is full size after 0.09 seconds, and still has 0.0144 at 0.36
            // seconds. Ending at 0 lets it shrink away instead of vanishing at a visible size.
            system.SizeOverLife = Curve.Smooth((0, 0.4f), (0.15f, 1), (0.6f, 0.9f), (1, 0));
            return system;
        }));
}
