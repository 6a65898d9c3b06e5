/// <summary>Builds the template of the <see cref="MacGuffinCollectionEffect"/>.</summary>
internal static class TrophyEffectTemplate
{
    // The most meshes that a trophy may have.
    const int OVERLAY_COUNT = 4;

    // The wipe is several closely nested spheres, so that geometry crossing it fades out instead of being cut off.
    const int SPHERE_SEGMENTS = 24;
    /// <summary>
    /// The radii step down by 0.01 from 0.5 to 0.46. Scaled by 1.15 times the distance from head to
    /// trophy, even the innermost has a radius of 0.529 of that distance, more than the half it
    /// needs to enclose both. More spheres or wider steps would use up this margin.
    /// </summary>
    const int SPHERE_COUNT = 5;

    /// <summary>The template to register with the pool.</summary>
    public static Template Template => Asset("VFX-TrophyLight", static name => new Template(name, Build));

    /// <summary>Materials like the effect's own, for warming their shaders.</summary>
    public static Material[] Materials => [CreateOverlayMaterial(), CreateWipeMaterial()];

    static SceneObject Build()
    {
        var root = new SceneObject("Light");
        // One material serves all the overlays. What differs while the effect plays is set per
        // renderer as an instanced property. The overlays have no mesh yet: the effect gives them
        // the trophy's meshes when it attaches them.
        var overlayMaterial = CreateOverlayMaterial();
        var overlays = Enumerable
            .Range(0, OVERLAY_COUNT)
            .Select(_ => new SceneObject("Skin", root.Transform).Add(new MeshRenderer { Material = overlayMaterial }))
            .ToArray();

        var wipe = new SceneObject("Wipe", root.Transform).Add(
            new MeshRenderer { Mesh = CreateWipeMesh(), Material = CreateWipeMaterial() }
        );
        wipe.SetInstancedProperty(ShaderProps.VISIBILITY, 0);

        // Halo, beams and stars hang on one transform, because the effect moves that transform
        // each frame to just behind the trophy. A particle system placed elsewhere under the root
        // would stay at the trophy's centre.
        var rays = new SceneObject("Halo", root.Transform);
        var halo = rays.Add(CreateHalo());
        new SceneObject("Beams", rays.Transform).Add(CreateBeams());
        new SceneObject("Stars", rays.Transform).Add(CreateStars());
        // The inner Add runs first, so the particle controller is already on the root when the
        // effect is added. Neither it nor the particle systems start by themselves;
        // CollectionRoutine plays them.
        root.Add(
            new MacGuffinCollectionEffect
            {
                _ObjectRenderers = overlays,
                _SphereWipeRenderer = wipe,
                _RaysParticles = rays.Transform,
                _ParticleController = root.Add(new ParticleSystemController { _ParticleSystem = halo, _startEnabled = false }),
            }
        );
        return root;
    }

    /// <summary>A golden shell, brightest at its rim, that stands 6 mm off the trophy at a scale of 1.</summary>
    static Material CreateWipeMaterial() =>
        new("Trophy Wipe")
        {
            Queue = Material.TRANSPARENT_QUEUE,
            BlendMode = BlendMode.Alpha,
            CullMode = CullMode.Front,
            WritesDepth = false,
        };

    /// <summary>
    /// Used for the glow overlays, not for the wipe. It starts invisible, and SetGlow then raises
    /// its scale and visibility together from 0 to 1.
    /// </summary>
    static Material CreateOverlayMaterial()
    {
        // An overlay has the same mesh and pose as the part it covers, so at a scale of 0 their
        // surfaces coincide. The depth bias keeps the two from competing for the same depth.
        var material = Material.Opaque.With(Surface.SWELL, Surface.BEAM);
        (material.Color, material.DepthBias) = (Color.Hex("#FFDD89"), 1);
        material.Properties.Set(ShaderProperty.Id("_SwellHeight"), 0.006f);
        material.Properties.Set(ShaderProperty.Id("_BeamHollowness"), 1);
        material.Properties.Set(ShaderProps.VISIBILITY, 0);
        return material;
    }

    /// <summary>A glow large enough to show around the hand that holds the trophy.</summary>
    static ParticleSystem CreateHalo() =>
        new()
        {
            PlaysOnEnable = false,
            IsLooping = true,
            IsLocal = true,
            Rate = 5,
            Emitter = { Radius = 0 },
            Lifetime = 1.4f,
            Speed = 0,
            Size = new(0.3f, 0.5f),
            SizeOverLife = Curve.Smooth((0, 0.5f), (1, 1)),
            Sprites = [Sprite.DOT],
            Softness = 1,
            Palette = [Color.Hex("#FFE9A8"), Color.Hex("#FFD97A")],
            ColorOverLife = new((0, Color.WHITE.WithAlpha(0)), (0.4f, Color.WHITE.WithAlpha(0.4f)), (1, Color.WHITE.WithAlpha(0))),
        };

    /// <summary>Long, soft rays in all directions.</summary>
    static ParticleSystem CreateBeams() =>
        new()
        {
            PlaysOnEnable = false,
            IsLooping = true,
            IsLocal = true,
            Rate = 14,
            Emitter =
            {
                Shape = EmitterShape.Sphere,
                Radius = 0.06f,
                IsHollow = true,
            },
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
    /// Sizes grow from nothing within the first fifth of a star's life and shrink back to nothing,
    /// so stars don't pop in or out although no colour fade is set. Halo and beams set IsLocal; the
    /// stars leave it at its default.
    /// </summary>
    static ParticleSystem CreateStars() =>
        new()
        {
            PlaysOnEnable = false,
            IsLooping = true,
            Rate = 16,
            Emitter =
            {
                Shape = EmitterShape.Sphere,
                Radius = 0.05f,
                IsHollow = true,
            },
            Lifetime = new(0.8f, 1.5f),
            Speed = new(0.1f, 0.45f),
            Drag = 1.2f,
            Gravity = -0.02f,
            Size = new(0.015f, 0.045f),
            SizeOverLife = Curve.Smooth((0, 0), (0.2f, 1), (1, 0)),
            AngularVelocity = new(-120, 120),
            Sprites = [Sprite.SPARKLE, Sprite.STAR],
            Palette = [Color.Hex("#FFF07A"), Color.Hex("#FFF9EC"), Color.Hex("#FFB52E")],
        };

    /// <summary>Nested spheres with their poles on the Z axis. The largest is one metre in diameter.</summary>
    static Mesh CreateWipeMesh()
    {
        var vertices = new List<Vertex>();
        var triangles = new List<int>();
        // Largest first: seen from inside, the outer spheres are farther away, and triangles of
        // one mesh blend in index order, so the layers are drawn from far to near. Their material
        // writes no depth, so none hides another.
        for (var sphere = 0; sphere < SPHERE_COUNT; sphere++)
            AddSphere(0.5f - 0.01f * sphere, vertices, triangles);

        return Mesh.Of("Balls", [.. vertices], [.. triangles]);
    }

    /// <summary>
    /// Appends to the shared lists, and takes each index from the current vertex count, so the
    /// spheres can follow one another in one mesh. Each adds 25 × 25 = 625 vertices.
    /// </summary>
    static void AddSphere(float radius, List<Vertex> vertices, List<int> triangles)
    {
        // Both loops include their upper bound: 24 steps need 25 rows of vertices. The first and
        // last segment of a ring lie at the same place and close the seam.
        for (var ring = 0; ring <= SPHERE_SEGMENTS; ring++)
        {
            // SinCos returns the sine first. Ring 0 gives width 0 and height 1, the pole at +Z;
            // ring 12 gives width 1 and height 0, the equator; ring 24 is the pole at -Z.
            var (width, height) = MathF.SinCos(MathF.PI * ring / SPHERE_SEGMENTS);
            for (var segment = 0; segment <= SPHERE_SEGMENTS; segment++)
            {
                var (y, x) = MathF.SinCos(MathF.Tau * segment / SPHERE_SEGMENTS);
                var normal = new Vector3(x * width, y * width, height);
                var index = vertices.Count;
                vertices.Add(new Vertex(normal * radius, normal));
                // The last ring and the last segment have no neighbour to join. Without this
                // check, the last ring would be tied to the next sphere's vertices, or point past
                // the end of the list. Elsewhere, the vertex one ring on is 25 further: vertex 53
                // forms a square with 54, 78 and 79, split into the triangles 53, 78, 54 and 54,
                // 78, 79.
                if (ring < SPHERE_SEGMENTS && segment < SPHERE_SEGMENTS)
                    triangles.AddRange([
                        index,
                        index + SPHERE_SEGMENTS + 1,
                        index + 1,
                        index + 1,
                        index + SPHERE_SEGMENTS + 1,
                        index + SPHERE_SEGMENTS + 2,
                    ]);
            }
        }
    }
}
