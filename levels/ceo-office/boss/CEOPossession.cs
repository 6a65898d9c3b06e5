/// <summary>
/// What the spell does to the CEO: it fills him with light from the hem up, while the room grows dark. The fall through the portal leaves
/// him sooty.
/// </summary>
internal sealed class CEOPossession(CEOOffice office, CEOCharacter ceo) : RoomPart(office)
{
    /// <summary>
    /// Shared by the fill of the body, the spell's light and the first colour of the sparks, so
    /// that they change together.
    /// </summary>
    static readonly Color _magic = Color.Hex("#B65CFF");

    static Color[] Sparks => [_magic, Color.Hex("#E7B5FF"), Color.Hex("#FFF3B0")];

    /// <summary>
    /// Needs a CEO whose model already stands, since the steps work on his meshes, renderers and
    /// parts.
    /// </summary>
    public override void Build()
    {
        SpreadLight();
        PlaceMaterials();
        PlaceCubeMotes();
        PlaceLight();
        Place("Silhouette", new WhiteoutSilhouette { _CEO = ceo });
    }

    /// <summary>
    /// Gives the CEO's meshes texture coordinates by height, for the light to rise along. Dark parts take less of it, so that the face
    /// stays readable.
    /// </summary>
    void SpreadLight()
    {
        var pieces = ceo._ArtContainer!.GetAllInChildren<SkinnedRenderer>();
        // One height for all pieces, that of the tallest, lets the light pass from piece to piece
        // without a jump; a height for each would fill them all at the same time. Without any
        // pieces, DefaultIfEmpty gives 0 where Max would throw, and the loop that divides by it
        // does not run.
        var height = pieces.Select(static piece => piece.Mesh!.Bounds.Max.Y).DefaultIfEmpty().Max();
        foreach (var piece in pieces)
        {
            // Written to a copy, so that the new coordinates stay out of a mesh that other objects
            // may use.
            var mesh = piece.Mesh!.Copy();
            foreach (ref var vertex in mesh.WriteVertices(mesh.Vertices.Length))
            {
                var color = vertex.Color;
                // U is the share of the full height: at a height of 1.6, a vertex at 0.8 gets 0.5.
                // V follows the strongest colour channel, from 0.05 for black to 0.85 for a full
                // one: (0.2, 0.5, 0.1) gives 0.05 + 0.8 * 0.5 = 0.45. Taking the strongest
                // channel, not the mean, keeps a saturated colour from counting as dark.
                vertex.Uv = new Vector2(vertex.Position.Y / height, 0.05f + 0.8f * Math.Max(color.R, Math.Max(color.G, color.B)));
            }

            piece.Mesh = mesh;
        }
    }

    void PlaceMaterials()
    {
        // A list of the renderers as they are now, shared by the three sets below. One that is
        // added to the CEO later is not swapped.
        ceo._BodyRenderers = [.. ceo._Renderers];
        // The first renderer's material stands for the whole body: the clean set puts it on every
        // piece, so the pieces have to share one material, and there must be at least one
        // renderer.
        var clean = ceo._Renderers[0].Material;
        var possessed = clean.With(Surface.FILL, Surface.FILL_BY_VISIBILITY);
        possessed.Properties.Set(ShaderProperty.Id("_FillColor"), _magic.WithIntensity(1.25f));
        possessed.Properties.Set(ShaderProperty.Id("_WaveHeight"), 0.03f);
        var sooty = clean.Copy("Sooty");
        sooty.Color = Color.Hex("#CDBFC1");
        ceo._MaterialSwapper = ceo.Object.Add(
            new MaterialSwapper { _materialSets = [Wear(clean, "clean"), Wear(possessed, "possessed"), Wear(sooty, "sooty")] }
        );

        MaterialSwapper.MaterialSet Wear(Material material, string description) =>
            new() { _description = description, _materialMaps = [new() { _material = material, _renderers = ceo._BodyRenderers }] };
    }

    /// <summary>Motes rise round the CEO while the cube floats before him.</summary>
    void PlaceCubeMotes()
    {
        // Takes the part's position once. As a child of the CEO's own transform, the place follows
        // him as a whole, but not a later movement of that part alone.
        var floating = Place("Cube's place", ceo.Transform).Transform;
        floating.Position = ceo.Object.Part("cube_float").Transform.Position;
        ceo._PuzzleCubeFloatLocation = floating;
        // Nothing rises until the controller is told to play, as both switches for starting are
        // off. At 40 motes a second that live 1.6 seconds on average, about 64 are in the air at
        // once.
        var motes = new ParticleSystem
        {
            PlaysOnEnable = false,
            IsLooping = true,
            Rate = 40,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.45f,
                Angle = 4,
                IsHollow = true,
            },
            Lifetime = new(1.2f, 2),
            Speed = new(0.5f, 1.1f),
            Size = new(0.02f, 0.05f),
            SizeOverLife = Curve.Smooth((0, 0), (0.2f, 1), (1, 0)),
            AngularVelocity = new(-160, 160),
            Sprites = [Sprite.SPARKLE, Sprite.STAR],
            Palette = Sparks,
        };
        ceo._MagicParticlesController = ceo.Object.Add(
            new ParticleSystemController { _ParticleSystem = motes.PlaceUnder(ceo.Transform, Vector3.Zero), _startEnabled = false }
        );
    }

    void PlaceLight()
    {
        var light = new Light { Color = _magic, Range = 6 };
        // All 140 sparks leave together at time 0. They live up to 1.6 seconds, well past the half
        // second of the system's duration, and drag slows them on the way.
        var burst = new ParticleSystem
        {
            PlaysOnEnable = false,
            Bursts = [new Burst(0, 140)],
            Duration = 0.5f,
            Emitter =
            {
                Shape = EmitterShape.Sphere,
                Radius = 0.3f,
                IsHollow = true,
            },
            Lifetime = new(0.8f, 1.6f),
            Speed = new(1.2f, 2.6f),
            Drag = 1.6f,
            Size = new(0.02f, 0.05f),
            SizeOverLife = Curve.Smooth((0, 0.4f), (0.2f, 1), (1, 0)),
            Stretch = 0.04f,
            Sprites = [Sprite.SPARKLE, Sprite.DOT],
            Palette = Sparks,
        };
        // Light and burst share this mark under the CEO, so both stay with him when he moves.
        var heart = Mark("Spell's light", new Vector3(0, 0.75f, 0.55f), parent: ceo.Transform);
        heart.Object.Add(light);
        // Gathers what the spell's lighting works on. The sunlight locator has to carry a mesh
        // renderer itself, as a missing one would go unnoticed here and leave the field null.
        heart.Object.Add(
            new PossessionLight
            {
                _Light = light,
                _Burst = heart.Object.Add(
                    new ParticleSystemController { _ParticleSystem = burst.PlaceUnder(heart, Vector3.Zero), _startEnabled = false }
                ),
                _Gloom = new LightingConfig()
                    .WithAmbient("#5A3A8C", "#46306E", "#2A1E44", 0.5f)
                    .WithKey("#8A6AD8", 0.15f)
                    ._EnvironmentSettings,
                _Lamps = [Locator("lamp_left"), Locator("lamp_right")],
                _SunlightRenderer = Locator("sunlight").Object.Get<MeshRenderer>()!,
            }
        );
    }
}
