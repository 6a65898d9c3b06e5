/*
 * Builds the object tree of a light effect that a pool can lend out. The template hands over
 * Build, which hangs skin renderers, a wipe mesh and three particle systems under one root and
 * then gives them to a MacGuffinCollectionEffect on that root. The wipe's mesh is computed here as
 * balls within each other, which share one vertex list and one index list. None of the particle
 * systems plays by itself; the controller gets the halo, and the beams and stars hang below the
 * halo's object.
 */
using Vorlix;
using static NamedAssets;

/// <summary>The make of the light that comes out of a trophy.</summary>
internal static class TrophyLight
{
    // As many parts as a trophy may have.
    const int SKINS = 4;

    // Of each ball around the player. Several lie closely in each other, so that what reaches through them fades away.
    const int RINGS = 24;
    const int BALLS = 5;

    /// <summary>For the pool to lend.</summary>
    public static Template Template => Asset(new Template("VFX-TrophyLight", Build));

    static SceneObject Build()
    {
        var top = new SceneObject("Light");
        // All skins share this material. Additive light sums up the same in any order, so
        // overlapping skins need no sorting.
        var skin = new Material("Trophy Skin") { Queue = Material.CLEAR_QUEUE, Blending = Blending.Add, WritesDepth = false, Lift = 1 };
        // The renderers get no mesh here, only their material and their place under the root.
        var skins = Enumerable.Range(0, SKINS).Select(_ => new SceneObject("Skin", top.Transform).Add(new MeshRenderer { Material = skin })).ToArray();

        // Without depth writes, the balls can't hide one another.
        var wipe = new SceneObject("Wipe", top.Transform).Add(new MeshRenderer
        {
            Mesh = Balls(),
            Material = new Material("Trophy Wipe") { Queue = Material.CLEAR_QUEUE, Blending = Blending.Alpha, Culling = Culling.Front, WritesDepth = false },
        });
        wipe.SetInstancedProperty(ShaderProps.VISIBILITY, 0);

        var rays = new SceneObject("Halo", top.Transform);
        var halo = rays.Add(Halo());
        new SceneObject("Beams", rays.Transform).Add(Beams());
        new SceneObject("Stars", rays.Transform).Add(Stars());
        // The initializer runs first, so the controller is on the root before the effect that
        // refers to it.
        top.Add(new MacGuffinCollectionEffect
        {
            _ObjectRenderers = skins,
            _SphereWipeRenderer = wipe,
            _RaysParticles = rays.Transform,
            _ParticleController = top.Add(new ParticleSystemController { _ParticleSystem = halo }),
        });
        return top;
    }

    /// <summary>One sees that something shines behind the hand that holds it.</summary>
    static Particles Halo() => new()
    {
        PlaysByItself = false,
        IsLooping = true,
        IsLocal = true,
        Rate = 5,
        Emission = { Radius = 0 },
        Lifetime = 1.4f,
        Speed = 0,
        Size = new(0.3f, 0.5f),
        SizeOverLife = Curve.Smooth((0, 0.5f), (1, 1)),
        Sprites = [Sprite.DOT],
        Softness = 1,
        Palette = [Color.Hex("#FFE9A8"), Color.Hex("#FFD97A")],
        ColorOverLife = new((0, Color.WHITE.WithAlpha(0)), (0.4f, Color.WHITE.WithAlpha(0.4f)), (1, Color.WHITE.WithAlpha(0))),
    };

    /// <summary>Long and soft, all around.</summary>
    static Particles Beams() => new()
    {
        PlaysByItself = false,
        IsLooping = true,
        IsLocal = true,
        Rate = 14,
        Emission = { Shape = EmissionShape.Sphere, Radius = 0.06f, IsHollow = true },
        Lifetime = new(0.7f, 1.2f),
        Speed = new(0.2f, 0.4f),
        Size = new(0.012f, 0.025f),
        SizeOverLife = Curve.Smooth((0, 0), (0.4f, 1), (1, 0)),
        Stretch = 0.5f,
        Sprites = [Sprite.DOT],
        Softness = 0.8f,
        Palette = [Color.Hex("#FFF9EC"), Color.Hex("#FFF07A")],
        ColorOverLife = new((0, Color.WHITE.WithAlpha(0)), (0.3f, Color.WHITE.WithAlpha(0.7f)), (1, Color.WHITE.WithAlpha(0))),
    };

    /// <summary>
    /// Unlike the halo and the beams, this one doesn't set IsLocal.
    /// </summary>
    static Particles Stars() => new()
    {
        PlaysByItself = false,
        IsLooping = true,
        Rate = 16,
        Emission = { Shape = EmissionShape.Sphere, Radius = 0.05f, IsHollow = true },
        Lifetime = new(0.8f, 1.5f),
        Speed = new(0.1f, 0.45f),
        Drag = 1.2f,
        Gravity = -0.02f,
        Size = new(0.015f, 0.045f),
        SizeOverLife = Curve.Smooth((0, 0), (0.2f, 1), (1, 0)),
        Spin = new(-120, 120),
        Sprites = [Sprite.SPARKLE, Sprite.STAR],
        Palette = [Color.Hex("#FFF07A"), Color.Hex("#FFF9EC"), Color.Hex("#FFB52E")],
    };

    /// <summary>The largest is one metre across. Their poles lie in front and behind.</summary>
    static Mesh Balls()
    {
        var vertices = new List<Vertex>();
        var triangles = new List<int>();
        // Radii run from 0.5 down to 0.46. Seen from inside, the farthest ball comes first in the
        // index order, as alpha blending needs.
        for (var ball = 0; ball < BALLS; ball++)
            AddBall(0.5f - 0.01f * ball, vertices, triangles);

        return Mesh.Of("Balls", [.. vertices], [.. triangles]);
    }

    /// <summary>
    /// Appends 25 × 25 vertices and 24 × 24 × 6 indices, so five balls make 3125 vertices.
    /// </summary>
    static void AddBall(float radius, List<Vertex> vertices, List<int> triangles)
    {
        for (var ring = 0; ring <= RINGS; ring++)
        {
            // Ring 0 gives width 0 and height 1, the pole at +Z; ring 12 is the equator, ring 24
            // the pole at -Z.
            var (width, height) = MathF.SinCos(MathF.PI * ring / RINGS);
            // The last side repeats the first one's position, so the seam closes without wrapping
            // indices.
            for (var side = 0; side <= RINGS; side++)
            {
                var (y, x) = MathF.SinCos(MathF.Tau * side / RINGS);
                var normal = new Vector3(x * width, y * width, height);
                // Taken before the vertex is added, this is its own index, counted across earlier
                // balls too.
                var corner = vertices.Count;
                vertices.Add(new Vertex(normal * radius, normal));
                // The last ring and side have no neighbour to join. The first corner yields 0, 25,
                // 1 and 1, 25, 26; another winding would change which faces the wipe's culling
                // drops.
                if (ring < RINGS && side < RINGS)
                    triangles.AddRange([corner, corner + RINGS + 1, corner + 1, corner + 1, corner + RINGS + 1, corner + RINGS + 2]);
            }
        }
    }
}
