/*
 * Builds particle effect templates on first use and spawns copies of them. Each static property
 * passes its own name and a factory lambda to GetOrCreate, which looks the name up in the
 * dictionary of the Effects instance that Run.Get returns, and adds a new Template if there is
 * none. Later reads through the same instance get that same template object, so callers share it.
 * Spawn takes any template, places a copy in the world and hands back its ParticleSystem. The
 * static members hold no state of their own, so Run.Get must be able to supply an Effects before a
 * property is read.
 */
namespace Engine;

/// <summary>
/// Stock particle effects in the game's style: round shapes in clear colours. Each is a template; <see cref="Spawn"/> spawns
/// a copy that destroys itself.
/// </summary>
public sealed class Effects
{
    /// <summary>
    /// Keyed by property name through nameof, so renaming a property also renames its key and its
    /// template. This is an instance field although its reader is static: the templates belong to
    /// one Effects instance, and a new instance starts empty and creates each again when it is next
    /// asked for.
    /// </summary>
    readonly Dictionary<string, Template> _templates = [];

    /// <summary>A small cloud, for an object that appears or vanishes.</summary>
    public static Template Puff => GetOrCreate(nameof(Puff), () => new ParticleSystem
            {
                Look = ParticleLook.Cloud,
                Bursts = [new Burst(0, 14)],
                Emitter = { Shape = EmitterShape.Sphere, Radius = 0.06f },
                Duration = 0.1f,
                Lifetime = new(0.45f, 0.75f),
                Speed = new(0.3f, 0.9f),
                Drag = 4,
                Gravity = -0.03f,
                Size = new(0.09f, 0.2f),
                SizeOverLife = Curve.Smooth((0, 0.3f), (0.18f, 1), (0.55f, 0.8f), (1, 0)),
                Palette = [Color.WHITE, Color.Hex("#FFFCF4")],
                IsLit = true,
                Glow = 0.6f,
            });

    /// <summary>A few glints, for a precious or newly made item.</summary>
    public static Template Sparkle => GetOrCreate(nameof(Sparkle), () => new ParticleSystem
            {
                Bursts = [new Burst(0, 3), new Burst(0.12f, 3), new Burst(0.25f, 3)],
                Emitter = { Shape = EmitterShape.Sphere, Radius = 0.14f },
                Duration = 0.4f,
                Lifetime = new(0.35f, 0.6f),
                Speed = new(0.02f, 0.1f),
                Size = new(0.05f, 0.11f),
                SizeOverLife = Curve.Smooth((0, 0), (0.35f, 1), (1, 0)),
                AngularVelocity = new(-60, 60),
                Sprites = [Sprite.SPARKLE],
                Palette = [Color.Hex("#FFF07A"), Color.Hex("#FFF9EC")],
            });

    /// <summary>A burst of stars, for a success.</summary>
    public static Template StarBurst => GetOrCreate(nameof(StarBurst), () => new ParticleSystem
            {
                Bursts = [new Burst(0, 14)],
                Emitter =
                {
                    Shape = EmitterShape.Sphere,
                    Radius = 0.03f,
                    IsHollow = true,
                },
                Duration = 0.1f,
                Lifetime = new(0.6f, 0.95f),
                Speed = new(0.9f, 1.7f),
                Drag = 3,
                Gravity = 0.12f,
                Size = new(0.05f, 0.12f),
                SizeOverLife = Curve.Smooth((0, 0.4f), (0.15f, 1), (0.6f, 0.9f), (1, 0)),
                StartRotation = new(0, 72),
                AngularVelocity = new(-220, 220),
                Sprites = [Sprite.STAR],
                Palette = [Color.Hex("#FFB52E"), Color.Hex("#FFF07A"), Color.Hex("#FF6A2B"), Color.Hex("#5FF0CF")],
            });

    /// <summary>Rising steam, as from a kettle or a pipe. Loops until stopped.</summary>
    public static Template Steam => GetOrCreate(nameof(Steam), () => new ParticleSystem
            {
                Look = ParticleLook.Cloud,
                Rate = 14,
                Emitter =
                {
                    Shape = EmitterShape.Cone,
                    Radius = 0.025f,
                    Angle = 9,
                },
                IsLooping = true,
                Lifetime = new(1.1f, 1.7f),
                Speed = new(0.25f, 0.4f),
                Drag = 0.5f,
                Gravity = -0.01f,
                Size = new(0.11f, 0.2f),
                SizeOverLife = Curve.Smooth((0, 0.1f), (0.5f, 1), (1, 0)),
                Palette = [Color.Hex("#FFFDF6")],
            });

    /// <summary>An upward burst of confetti, for prizes and trophies.</summary>
    public static Template Confetti => GetOrCreate(nameof(Confetti), () => new ParticleSystem
            {
                Bursts = [new Burst(0, 70)],
                Emitter =
                {
                    Shape = EmitterShape.Cone,
                    Radius = 0.05f,
                    Angle = 32,
                },
                Duration = 0.1f,
                Lifetime = new(1.8f, 3),
                Speed = new(2.2f, 4.6f),
                Drag = 2.4f,
                Gravity = 0.28f,
                Size = new(0.025f, 0.05f),
                SizeOverLife = Curve.Linear((0, 1), (0.85f, 1), (1, 0)),
                StartRotation = new(0, 360),
                AngularVelocity = new(-300, 300),
                Sprites = [Sprite.SLIP, Sprite.DISC],
                Palette =
                [
                    Color.Hex("#FF6A2B"),
                    Color.Hex("#5FF0CF"),
                    Color.Hex("#FFB52E"),
                    Color.Hex("#8792FF"),
                    Color.Hex("#F6EAD2"),
                    Color.Hex("#D98E7E"),
                ],
                Tumbles = true,
            });

    /// <summary>A spray of sparks, as from struck metal or a broken wire.</summary>
    public static Template Sparks => GetOrCreate(nameof(Sparks), () => new ParticleSystem
            {
                Look = ParticleLook.Luminous,
                Bursts = [new Burst(0, 26)],
                Emitter =
                {
                    Shape = EmitterShape.Cone,
                    Radius = 0.01f,
                    Angle = 60,
                },
                Duration = 0.1f,
                Lifetime = new(0.2f, 0.55f),
                Speed = new(1.2f, 3.4f),
                Drag = 1.5f,
                Gravity = 0.7f,
                Size = new(0.012f, 0.022f),
                SizeOverLife = Curve.Linear((0, 1), (0.6f, 0.8f), (1, 0)),
                ColorOverLife = new((0, Color.Hex("#FFF07A")), (0.3f, Color.Hex("#FFB52E")), (1, Color.Hex("#FF6A2B"))),
                Stretch = 0.03f,
            });

    /// <summary>
    /// Plays a copy of the effect, which destroys itself once it has ended or been stopped and its last particle has died.
    /// </summary>
    public static ParticleSystem Spawn(Template effect, Vector3 position, Quaternion? rotation = null)
    {
        // Without a rotation the copy keeps the template's upright axes, so a cone such as
        // Confetti's sprays around +Y; a quarter turn about Z would send it sideways. The
        // instantiated object must carry a ParticleSystem, as the null-forgiving operator only
        // silences the compiler and the next line dereferences the result.
        var particles = effect.Instantiate(position, rotation ?? Quaternion.Identity).Get<ParticleSystem>()!;
        // Set on the copy and not in the factories, so a template that is instantiated without
        // Spawn does not get the flag from here. Steam loops and does not end by itself, so its
        // copy stays until the caller stops it.
        particles.DestroysWhenDone = true;
        // The caller needs this reference to stop a looping effect, but should not rely on it
        // after the effect has ended, as the system destroys itself.
        return particles;
    }

    /// <summary>
    /// The name serves as both the key and the template's own name. Only the first call for a name
    /// uses its factory: a second effect under the same name would silently get the first one's
    /// template. The factories capture nothing, so reading a property again does not allocate a new
    /// delegate.
    /// </summary>
    static Template GetOrCreate(string name, Func<ParticleSystem> build)
    {
        // Looked up on each call and not kept in a static field, so the templates come from
        // whichever Effects instance is current.
        var templates = Run.Get<Effects>()._templates;
        // The first read of Puff misses and stores its template; the second finds it and skips the
        // constructor. The dictionary is not locked, so calls must not overlap on several threads.
        if (!templates.TryGetValue(name, out var template))
            templates[name] = template = new Template(name, build);

        return template;
    }
}
