/// <summary>
/// Particle effects of fire, liquids, smoke and food, which swell and shrink. Templates are one-shots for
/// <see cref="Spawn"/>; methods make a looping system for <see cref="PlaceUnder"/>, which waits to be played.
/// </summary>
internal static class ItemEffects
{
    /// <summary>The size of a puff over its life.</summary>
    public static Curve SwellAndShrink => Curve.Smooth((0, 0.3f), (0.25f, 1), (0.6f, 0.8f), (1, 0));

    static readonly Color _flameCoreColor = Color.Hex("#FFE98A");

    [ProcessWide("outlines, which never change")]
    static readonly Sprite _flame = Sprite.FromPath("Flame", "M50 0C54 24 86 42 86 66A36 34 0 0 1 14 66C14 42 46 24 50 0Z"),
        _flameCore = Sprite.FromPath("Flame core", "M50 42C52 54 68 62 68 76A18 17 0 0 1 32 76C32 62 48 54 50 42Z");

    static Gradient FlameColors =>
        new((0, Color.Hex("#FFF3B0")), (0.3f, Palette.Amber), (0.65f, Color.Hex("#FF7A3D")), (1, Color.Hex("#D8433F")));

    /// <summary>White, to be tinted by the food.</summary>
    public static Template Crumbs => new(nameof(Crumbs), static () => new ParticleSystem
            {
                Bursts = [new Burst(0, 8), new Burst(0.22f, 6), new Burst(0.44f, 4)],
                Emitter =
                {
                    Shape = EmitterShape.Cone,
                    Radius = 0.03f,
                    Angle = 55,
                },
                Duration = 0.5f,
                Lifetime = new(0.5f, 0.8f),
                Speed = new(0.35f, 0.8f),
                Gravity = 0.35f,
                Size = new(0.006f, 0.015f),
                SizeOverLife = Curve.Linear((0, 1), (0.8f, 1), (1, 0)),
                Palette = [Color.WHITE, Color.Hex("#E4D4C8")],
                IsLit = true,
                Glow = 0.3f,
            });

    /// <summary>The smoke of a flame that has just gone out, at the size of a campfire.</summary>
    public static Template Smoulder => new(nameof(Smoulder), static () => new ParticleSystem
            {
                Look = ParticleLook.Cloud,
                Rate = 14,
                Emitter =
                {
                    Shape = EmitterShape.Cone,
                    Radius = 0.04f,
                    Angle = 12,
                },
                Duration = 1.1f,
                Lifetime = new(0.9f, 1.4f),
                Speed = new(0.2f, 0.35f),
                Size = new(0.06f, 0.12f),
                SizeOverLife = SwellAndShrink,
                Palette = [Color.Hex("#D9CFE0"), Color.Hex("#F1EAF2")],
                IsLit = true,
                Glow = 0.55f,
            });

    /// <summary>A thick puff in which a thing disappears.</summary>
    public static Template Poof => new("vfx-poof-solid-01", static () => new ParticleSystem
            {
                Look = ParticleLook.Cloud,
                Bursts = [new Burst(0, 16)],
                Emitter = { Shape = EmitterShape.Sphere, Radius = 0.04f },
                Duration = 0.3f,
                Lifetime = new(0.35f, 0.6f),
                Speed = new(0.3f, 0.7f),
                Drag = 3,
                Size = new(0.05f, 0.1f),
                SizeOverLife = SwellAndShrink,
                Palette = [Color.Hex("#FFF8EA"), Color.Hex("#EFE3F0")],
                IsLit = true,
                Glow = 0.55f,
            });

    /// <summary>What a hand's pat raises from a wall or a table.</summary>
    public static Template Dust => new(nameof(Dust), static () => new ParticleSystem
            {
                Look = ParticleLook.Cloud,
                Bursts = [new Burst(0, 7)],
                Emitter = { Shape = EmitterShape.Sphere, Radius = 0.03f },
                Duration = 0.1f,
                Lifetime = new(0.3f, 0.5f),
                Speed = new(0.25f, 0.5f),
                Drag = 4,
                Size = new(0.02f, 0.045f),
                SizeOverLife = SwellAndShrink,
                Palette = [Color.Hex("#FFF8EA"), Color.Hex("#F3E6D6")],
                IsLit = true,
                Glow = 0.5f,
            });

    /// <summary>Small flames that rise from a fire of the given radius.</summary>
    public static ParticleSystem Embers(float radius) =>
        new()
        {
            Sprites = [_flame],
            Mark = _flameCore,
            MarkColor = _flameCoreColor,
            Rate = 26,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = radius,
                Angle = 4,
            },
            Lifetime = new(0.5f, 0.95f),
            Speed = new(1.6f * radius, 3.2f * radius),
            Gravity = -0.03f,
            Size = new(0.3f * radius, 0.8f * radius),
            Stretch = 0.15f,
            // Those of a thing that is thrown would hang in the air behind it.
            IsLocal = true,
            SizeOverLife = SwellAndShrink,
            ColorOverLife = FlameColors,
        };

    /// <summary>Flames on the rim of a hole that burns into cloth. Whoever burns it sets the radius.</summary>
    public static ParticleSystem BurningRim() =>
        new()
        {
            Sprites = [_flame],
            Mark = _flameCore,
            MarkColor = _flameCoreColor,
            Rate = 150,
            Emitter = { Shape = EmitterShape.Disc, IsHollow = true },
            Lifetime = new(0.25f, 0.45f),
            Speed = new(0.05f, 0.25f),
            Gravity = -0.12f,
            Size = new(0.22f, 0.5f),
            SizeOverLife = SwellAndShrink,
            ColorOverLife = FlameColors,
        };

    public static ParticleSystem FlameBreath() =>
        new()
        {
            Sprites = [_flame],
            Mark = _flameCore,
            MarkColor = _flameCoreColor,
            Rate = 70,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.01f,
                Angle = 6,
            },
            Lifetime = new(0.5f, 0.7f),
            Speed = new(2.4f, 3),
            Drag = 0.8f,
            Gravity = -0.04f,
            Size = new(0.1f, 0.18f),
            Stretch = 0.04f,
            // It catches fire at some distance. Near the mouth, pale streaks would pass for something that drips.
            SizeOverLife = Curve.Smooth((0, 0), (0.15f, 0), (0.7f, 1), (1, 0)),
            ColorOverLife = new((0.4f, Palette.Amber), (0.65f, Color.Hex("#FF7A3D")), (1, Color.Hex("#D8433F"))),
        };

    /// <summary>A canister's spray, which carries about 1.2 m.</summary>
    public static ParticleSystem Spray() =>
        new()
        {
            Look = ParticleLook.Cloud,
            Rate = 60,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.005f,
                Angle = 10,
            },
            Lifetime = new(0.8f, 1.2f),
            Speed = new(1.6f, 2.2f),
            Drag = 1.4f,
            Gravity = -0.01f,
            Size = new(0.08f, 0.17f),
            SizeOverLife = Curve.Smooth((0, 0.1f), (0.55f, 1), (1, 0)),
            Palette = [Color.Hex("#F6EEFA"), Color.Hex("#E3D3F0"), Color.Hex("#FBE3F0")],
            IsLit = true,
            Glow = 0.62f,
        };

    /// <summary>White, to be tinted by the liquid.</summary>
    public static ParticleSystem Splash() =>
        new()
        {
            Rate = 55,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.012f,
                Angle = 48,
            },
            Lifetime = new(0.2f, 0.34f),
            Speed = new(0.45f, 0.9f),
            Gravity = 0.55f,
            Size = new(0.009f, 0.022f),
            SizeOverLife = SwellAndShrink,
            IsLit = true,
            Glow = 0.5f,
        };

    /// <summary>Drips from a box of the given size, for a <see cref="WettableObject"/>.</summary>
    public static ParticleSystem Drips(Vector3 size) =>
        new()
        {
            Rate = 9,
            Emitter = { Shape = EmitterShape.Box, BoxSize = size },
            Lifetime = 0.5f,
            Speed = 0,
            Gravity = 0.4f,
            Size = new(0.008f, 0.014f),
            Stretch = 0.012f,
            IsLit = true,
            Glow = 0.5f,
        };

    /// <summary>A small swarm that moves with its object.</summary>
    public static ParticleSystem Gnats() =>
        new()
        {
            Rate = 16,
            Emitter = { Shape = EmitterShape.Point },
            IsLocal = true,
            Lifetime = new(0.5f, 0.8f),
            Speed = new(0.15f, 0.3f),
            Drag = 2,
            Size = new(0.008f, 0.012f),
            SizeOverLife = SwellAndShrink,
            Palette = [Palette.Ink],
        };

    /// <summary>Places a looping system as a child. It emits along the parent's up, or with a pitch of 90 along its forward.</summary>
    /// <param name="playsOnEnable">Whether it plays from the start, not only when something starts it.</param>
    public static ParticleSystem PlaceUnder(
        this ParticleSystem system,
        Transform parent,
        Vector3 position = default,
        float pitch = 0,
        bool playsOnEnable = false
    )
    {
        var effect = new SceneObject("Particles", parent);
        effect.Transform.SetLocalPose(position, Rotations.Euler(pitch, 0, 0));
        (system.IsLooping, system.PlaysOnEnable) = (true, playsOnEnable);
        return effect.Add(system);
    }

    /// <summary>Plays a one-shot from the pool.</summary>
    public static void Spawn(Template effect, Vector3 position, Color? tint = null, float scale = 1)
    {
        if (PoolManager.Instance?.Spawn(effect, position, Quaternion.Identity).Get<ParticleSystem>() is not { } system)
            return;

        (system.StartColor, system.SizeMultiplier) = (tint ?? Color.WHITE, scale);
        system.Transform.LocalScale = new Vector3(scale);
    }
}
