namespace Engine;

/// <summary>Builds camera-facing quads for particles. Colour and size over lifetime are baked into lookup tables.</summary>
internal sealed class ParticleMeshBuilder
{
    const int STEPS = 32;

    /// <summary>Metres from the eye. Nearer particles and trails shrink, or one would fill the view.</summary>
    internal const float NEAR = 0.5f;

    // A luminous particle's core and halo, in diameters of the particle.
    const float CORE_SIZE = 0.5f,
        HALO_SIZE = 2.2f,
        HALO_OPACITY = 0.4f,
        CORE_GLOW = 2.2f;

    /// <summary>From 0 for the colour of the underside to 1 for the particle's own, at its centre.</summary>
    const float MIDDLE_SHADE = 0.65f;

    // A cloud's edge fades inwards this far. All of it appears and goes by fading, at these shares of its life.
    const float CLOUD_SOFTNESS = 0.5f,
        CLOUD_APPEARED = 0.1f,
        CLOUD_FADES = 0.45f;

    // How much a whole cloud is shaded downwards, and how much each of its puffs, which would be seen as single balls.
    const float CLOUD_SHADE = 0.55f,
        PUFF_SHADE = 0.4f;

    // A billow's puffs keep their outlines: the edge is short, each puff has a dark underside, and fades only at its end.
    const float BILLOW_SOFTNESS = 0.45f,
        BILLOW_FADES = 0.93f,
        BILLOW_SHADE = 0.8f;

    /// <summary>The underside of clouds that have no other, beside their own colour.</summary>
    static readonly Color _cloudShade = Color.Hex("#B9A2CC");

    readonly ShapeBatcher _writer = new("Particles");
    readonly float[] _sizes = new float[STEPS + 1];
    Vertex[] _vertexTable = [],
        _haloTable = [];
    AtlasCell _haloCell,
        _markCell;
    Vertex _markVertex;
    AtlasCell[] _cells = [];
    float _maxSizeFactor;

    // The written puff's height in its cloud, from about -1 to 1, and how much that rises per metre.
    float _cloudHeight,
        _cloudSlope;
    bool _areTablesValid;

    public Mesh Mesh => _writer.Mesh;

    public Curve? SizeOverLife
    {
        get;
        set => Change(ref field, value);
    }
    public float SizeMultiplier { get; set; } = 1;
    public Color StartColor
    {
        get;
        set => Change(ref field, value);
    } = Color.WHITE;
    public IReadOnlyList<Color> Palette
    {
        get;
        set => Change(ref field, value);
    } = [Color.WHITE];
    public Gradient? ColorOverLife
    {
        get;
        set => Change(ref field, value);
    }
    public ParticleLook Look
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Whether the puffs are shaded as one.</summary>
    public bool IsCloud => Look is ParticleLook.Cloud or ParticleLook.Billow;

    public IReadOnlyList<Sprite> Sprites
    {
        get =>
            field ??= [
                Look switch
                {
                    ParticleLook.Cloud => Sprite.PUFF,
                    ParticleLook.Billow => Sprite.BILLOW,
                    ParticleLook.Luminous => Sprite.DOT,
                    _ => Sprite.DISC,
                },
            ];
        set => Change(ref field, value);
    }
    public Sprite? Mark
    {
        get;
        set => Change(ref field, value);
    }
    public Color MarkColor
    {
        get;
        set => Change(ref field, value);
    } = Color.BLACK;
    public Color? Underside { get; set; }
    public bool IsLit
    {
        get;
        set => Change(ref field, value);
    }
    public float Glow
    {
        get;
        set => Change(ref field, value);
    }
    public float Softness
    {
        get;
        set => Change(ref field, value);
    }
    public float Stretch { get; set; }
    public bool Tumbles { get; set; }

    /// <summary>Sets the mesh's bounds, which culling needs before the quads are built.</summary>
    public void UpdateBounds(ParticleBuffer particles)
    {
        if (particles.Count == 0)
            return;

        BuildTables();
        Mesh.Bounds = particles.Bounds.Expanded(
            particles.MaxSize * _maxSizeFactor * SizeMultiplier * (Look == ParticleLook.Luminous ? HALO_SIZE : 1)
                + particles.MaxSpeed * Stretch
        );
    }

    /// <param name="space">The transform that the particles are simulated in, or null for world space.</param>
    public void Write(ParticleBuffer particles, Camera camera, Transform? space)
    {
        BuildTables();
        var (right, up, eye) = (camera.Transform.Right, camera.Transform.Up, camera.Transform.Position);
        if (space is not null)
        {
            right = space.DirectionToLocal(right);
            up = space.DirectionToLocal(up);
            eye = space.PointToLocal(eye);
        }

        var (middle, reach) = IsCloud ? MeasureHeight(particles) : default;
        // An interpolated frame lies a little before the last tick.
        var renderLag = (1 - Run.Get<RenderSystem>().Interpolation) * Time.Delta;
        _writer.Begin();
        for (var i = 0; i < particles.Count; i++)
        {
            // The old, wide puffs of a cloud veil the young ones, which would be dots on them.
            ref readonly var particle = ref particles.Particles[IsCloud ? particles.Count - 1 - i : i];
            var offset = eye - particle.Position;
            var toEye = offset.Normalized();
            var step = (int)(particle.Age * STEPS);
            var size = particle.Size * _sizes[step] * SizeMultiplier * Math.Min(1, offset.Length() / NEAR);
            var (sine, cosine) = MathF.SinCos(particle.Rotation);
            var across = (right * cosine + up * sine) * size;
            var along = (up * cosine - right * sine) * size;
            if (Tumbles)
                across *= MathF.Cos(particle.Rotation * 2.3f + particle.Size * 1000);

            if (Stretch > 0)
            {
                var viewVelocity = Vectors.ProjectOnPlane(particle.Velocity, toEye);
                along = viewVelocity.Normalized() * (size + viewVelocity.Length() * Stretch);
                across = Vector3.Cross(toEye, viewVelocity.Normalized()) * size;
            }

            var centre = particle.Position - particle.Velocity * renderLag;
            // In front of the wall that it drifts along, which would cut it off in a straight line.
            if (Look != ParticleLook.Solid)
                centre += offset * Math.Min(0.2f, size / Math.Max(0.01f, offset.Length()));

            // The palette or the sprite list may have shrunk since the particle was emitted.
            var shade = particle.PaletteIndex % Palette.Count * (STEPS + 1) + step;
            if (Look == ParticleLook.Luminous)
            {
                // A streak's halo is as wide as that of a dot, but hardly longer than the streak.
                Write(
                    _haloTable[shade],
                    _haloCell,
                    centre,
                    across * HALO_SIZE,
                    along + along.Normalized() * ((HALO_SIZE - 1) * size),
                    toEye
                );
                across *= CORE_SIZE;
                along -= along.Normalized() * ((1 - CORE_SIZE) * size);
            }

            _cloudHeight = IsCloud ? (particle.Position.Y - middle) / reach : 0;
            _cloudSlope = IsCloud ? 1 / reach : 0;
            Write(_vertexTable[shade], _cells[particle.SpriteIndex % _cells.Length], centre, across, along, toEye);
            if (Mark is not null)
                Write(_markVertex, _markCell, centre, across, along, toEye);
        }

        _writer.End();
    }

    /// <summary>The middle of the cloud, and how far it goes up from there. Puffs that appear or go don't change it at once.</summary>
    (float Middle, float Reach) MeasureHeight(ParticleBuffer particles)
    {
        float total = 0,
            heights = 0,
            squares = 0,
            sizes = 0;
        var first = particles.Particles[0].Position.Y;
        foreach (ref readonly var particle in particles.Particles)
        {
            var (weight, height) = (particle.Age * (1 - particle.Age) + 1e-4f, particle.Position.Y - first);
            total += weight;
            heights += weight * height;
            squares += weight * height * height;
            sizes += weight * particle.Size;
        }

        var middle = heights / total;
        var spread = MathF.Sqrt(Math.Max(0, squares / total - middle * middle));
        return (first + middle, 1.5f * spread + sizes / total * SizeMultiplier / 2 + 1e-4f);
    }

    void Write(Vertex template, in AtlasCell cell, Vector3 centre, Vector3 across, Vector3 along, Vector3 toEye)
    {
        template.BakedLight = cell.Mask;
        var quad = _writer.NextQuad();
        var color = template.Color;
        var puffShade = Look == ParticleLook.Billow ? BILLOW_SHADE : PUFF_SHADE;
        var shade = Underside ?? (IsCloud ? Color.FromVector(color.ToVector() * _cloudShade.ToVector()) : null);
        for (var i = 0; i < 4; i++)
        {
            var (isRight, isUpper) = (i >= 2, i is 1 or 2);
            var side = across * (isRight ? cell.High.X : cell.Low.X) + along * (isUpper ? cell.High.Y : cell.Low.Y);
            quad[i] = template;
            quad[i].Position = centre + side;
            quad[i].Uv = new Vector2(isRight ? cell.HighPixel.X : cell.LowPixel.X, isUpper ? cell.HighPixel.Y : cell.LowPixel.Y);
            quad[i].Normal = IsLit ? Vector3.Normalize(side.Normalized() + toEye * 0.8f) : toEye;
            if (shade is { } underside)
            {
                var height = side.Y / across.Length();
                if (IsCloud)
                    height = puffShade * height + CLOUD_SHADE * (_cloudHeight + side.Y * _cloudSlope);
                quad[i].Color = Color.Lerp(underside.WithAlpha(color.A), color, MIDDLE_SHADE + height);
            }
        }
    }

    /// <summary>Rebuilds the lookup tables if a setting has changed.</summary>
    public void BuildTables()
    {
        if (_areTablesValid)
            return;

        _areTablesValid = true;
        _maxSizeFactor = 0;
        for (var step = 0; step <= STEPS; step++)
        {
            _sizes[step] = SizeOverLife?.Evaluate((float)step / STEPS) ?? 1;
            _maxSizeFactor = Math.Max(_maxSizeFactor, _sizes[step]);
        }

        var isLuminous = Look == ParticleLook.Luminous;
        var fades = Look == ParticleLook.Billow ? BILLOW_FADES : CLOUD_FADES;
        var shading = new Shading(
            Gloss: Look switch
            {
                ParticleLook.Luminous => 0.5f,
                ParticleLook.Cloud => CLOUD_SOFTNESS,
                ParticleLook.Billow => BILLOW_SOFTNESS,
                _ => Softness,
            },
            Emit: isLuminous ? CORE_GLOW : Glow,
            IsFlat: !IsLit
        );
        Array.Resize(ref _vertexTable, Palette.Count * (STEPS + 1));
        Array.Resize(ref _haloTable, isLuminous ? _vertexTable.Length : 0);
        for (var i = 0; i < _vertexTable.Length; i++)
        {
            var age = i % (STEPS + 1) / (float)STEPS;
            var color = StartColor.ToVector() * Palette[i / (STEPS + 1)].ToVector();
            if (ColorOverLife is { } gradient)
                color *= gradient.Evaluate(age).ToVector();
            if (IsCloud)
                color.W *= Math.Min(1, Math.Min(age / CLOUD_APPEARED, (1 - age) / (1 - fades)));

            _vertexTable[i] = new Vertex(default, default, Color.FromVector(color)) { Shading = shading };
            if (isLuminous)
                _haloTable[i] = new Vertex(default, default, Color.FromVector(color with { W = HALO_OPACITY * color.W }))
                {
                    Shading = new Shading(Gloss: 1, IsFlat: true),
                };
        }

        Array.Resize(ref _cells, Sprites.Count);
        for (var i = 0; i < _cells.Length; i++)
            _cells[i] = new AtlasCell(Sprites[i].Shape ?? Sprite.DISC.Shape!);

        if (Mark is not null)
            (_markCell, _markVertex) = (new AtlasCell(Mark.Shape!), new Vertex(default, default, MarkColor) { Shading = shading });

        if (isLuminous)
            _haloCell = new AtlasCell(Sprite.DOT.Shape!);
    }

    void Change<T>(ref T field, T value)
    {
        _areTablesValid &= EqualityComparer<T>.Default.Equals(field, value);
        field = value;
    }

    /// <summary>A shape's quad around its centre at size 1, and its pixel rectangle in the atlas.</summary>
    readonly struct AtlasCell
    {
        public readonly Vector2 Low,
            High,
            LowPixel,
            HighPixel;
        public readonly Vector4 Mask;

        public AtlasCell(DistanceField shape)
        {
            var region = ShapeAtlas.Current.GetOrAdd(shape);
            (Low, High) = (shape.MinPixel / shape.Scale, shape.MaxPixel / shape.Scale);
            (LowPixel, HighPixel) = (new Vector2(region.X, region.Y + shape.Height), new Vector2(region.X + shape.Width, region.Y));
            Mask = region.ChannelMask;
        }
    }
}
