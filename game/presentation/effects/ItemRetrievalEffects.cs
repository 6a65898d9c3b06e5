/*
 * Builds the particle objects for retrieving an item and the manager that uses them. The aura and
 * the puff are offered as named templates, while the trail template goes straight into the
 * manager's own pool. Each template holds a function, so a particle system comes into being only
 * when that function is called. The names come from the manager class, so both sides use the same
 * constants.
 */
using static ItemRetrievalEffectManager;

/// <summary>The effects for retrieving a lost item: an aura around it, a trail along its path and a puff where it reappears.</summary>
internal static class ItemRetrievalEffects
{
    /// <summary>
    /// Read once, when the class is initialised. The puff uses only the pale one; aura and trail
    /// use both.
    /// </summary>
    static readonly Color _mint = Palette.Snap,
        _pale = Color.Hex("#DDFFF5");

    /// <summary>The aura and puff templates, which the pool looks up by name.</summary>
    public static IReadOnlyList<Template> Templates => [new(ITEM_RETRIEVAL_AURA_NAME, static () => new ParticleSystem
                {
                    Look = ParticleLook.Luminous,
                    Rate = 70,
                    Emitter =
                    {
                        Shape = EmitterShape.Sphere,
                        Radius = 0.17f,
                        IsHollow = true,
                    },
                    Duration = 0.75f,
                    Lifetime = new(0.4f, 0.8f),
                    Speed = new(-0.12f, -0.02f),
                    Gravity = -0.03f,
                    Size = new(0.035f, 0.09f),
                    SizeOverLife = Curve.Smooth((0, 0), (0.3f, 1), (1, 0)),
                    Sprites = [Sprite.SPARKLE, Sprite.DOT],
                    Palette = [_mint, _pale],
                }), new(ITEM_RETRIEVAL_VFX_NAME, static () => new ParticleSystem
                {
                    Look = ParticleLook.Cloud,
                    Bursts = [new Burst(0, 16)],
                    Emitter = { Shape = EmitterShape.Sphere, Radius = 0.07f },
                    Duration = 0.1f,
                    Lifetime = new(0.4f, 0.75f),
                    Speed = new(0.3f, 0.9f),
                    Drag = 4,
                    Gravity = -0.03f,
                    Size = new(0.08f, 0.17f),
                    SizeOverLife = Curve.Smooth((0, 0.3f), (0.18f, 1), (0.55f, 0.8f), (1, 0)),
                    Palette = [Color.WHITE, _pale],
                    Underside = Color.Hex("#6CC9BE"),
                    IsLit = true,
                    Glow = 0.5f,
                })];

    /// <summary>
    /// Each call makes a new manager with a new trail pool, and fetches the ghost material at that
    /// moment.
    /// </summary>
    public static ItemRetrievalEffectManager MakeManager() =>
        new()
        {
            _TrailPool = new ItemRetrievalTrailPool { _PooledTemplate = new Template("Item retrieval trail", MakeTrail) },
            _HighlightMaterial = Run.Get<HighlightMaterials>().Ghost,
        };

    /// <summary>
    /// Builds one trail for the pool: a root with the controlling components, and a child that
    /// carries what is seen.
    /// </summary>
    static SceneObject MakeTrail()
    {
        var trail = new SceneObject("Trail");
        // A child, because the controller deactivates this object and its own routines must go on.
        // At 130 particles a second, living 0.3 to 0.7 seconds, between 39 and 91 are alive in
        // steady emission.
        var comet = new SceneObject("Comet", trail.Transform).Add(
            new ParticleSystem
            {
                Look = ParticleLook.Luminous,
                Rate = 130,
                Emitter = { Shape = EmitterShape.Sphere, Radius = 0.025f },
                IsLooping = true,
                Lifetime = new(0.3f, 0.7f),
                Speed = new(0.02f, 0.15f),
                Gravity = 0.02f,
                Size = new(0.03f, 0.11f),
                SizeOverLife = Curve.Smooth((0, 1), (1, 0)),
                Sprites = [Sprite.DOT, Sprite.DOT, Sprite.SPARKLE],
                Palette = [_mint, _pale, Color.Hex("#FFF07A")],
            }
        );
        // On the comet's object, so the ribbon follows its path and is deactivated together with
        // the particles.
        comet.Object.Add(
            new Trail
            {
                Width = 0.025f,
                Lifetime = 0.35f,
                ColorGradient = new Gradient(_pale.WithAlpha(0.6f), _mint.WithAlpha(0)),
            }
        );
        // With _startEnabled cleared, the controller deactivates the comet when created, so
        // nothing is emitted before the first Play.
        var controller = trail.Add(new ParticleSystemController { _ParticleSystem = comet, _startEnabled = false });
        trail.Add(new ItemRetrievalTrail { _ParticleController = controller });
        return trail;
    }
}
