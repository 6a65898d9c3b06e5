using static NamedAssets;

/// <summary>The pooled effects of a clap. Each bursts evenly to all sides, and is small enough for half an arm's length.</summary>
internal static class ClapEffects
{
    public static IEnumerable<Template> Templates => [Burst(HandSkinData.DEFAULT_CLAP_VFX, Stars)];

    static ParticleSystem Stars() => new()
    {
        Speed = new(0.7f, 1.1f),
        Size = new(0.018f, 0.034f),
        Sprites = [Sprite.STAR],
        Palette = [Color.Hex("#FFB52E"), Color.Hex("#FFF07A"), Color.Hex("#FFF9EC")],
    };

    static Template Burst(string name, Func<ParticleSystem> look) => Asset(new Template(name, () =>
    {
        var system = look();
        (system.Emitter.Shape, system.Emitter.Radius, system.Emitter.IsHollow) = (EmitterShape.Sphere, 0.05f, true);
        (system.Bursts, system.Duration, system.Lifetime, system.Drag) = ([new Burst(0, 12)], 0.1f, new(0.35f, 0.6f), 6);
        system.SizeOverLife = Curve.Smooth((0, 0.4f), (0.15f, 1), (0.6f, 0.9f), (1, 0));
        return new SceneObject(name).Add(system).Object;
    }));
}
