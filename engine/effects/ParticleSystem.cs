namespace Engine;

public enum ParticleLook
{
    /// <summary>A crisp disc: crumbs, drops, confetti.</summary>
    Solid,

    /// <summary>Soft, uneven puffs, shaded as one cloud, which fade away: smoke, steam, dust.</summary>
    Cloud,

    /// <summary>A cloud of lumpy puffs with clear outlines, as in a cartoon: stage fog.</summary>
    Billow,

    /// <summary>A bright core in a soft halo: sparks, fireflies, magic.</summary>
    Luminous,
}

/// <summary>
/// Emits and renders camera-facing particles in one draw call: steam, sparks, confetti. Their randomness comes from
/// <see cref="RandomSource.Cosmetic"/>, so game logic must never depend on them.
/// </summary>
public sealed class ParticleSystem : Renderer
{
    readonly ParticleBuffer _particles = new();
    readonly ParticleMeshBuilder _meshBuilder = new();
    float _elapsed,
        _pendingEmission;
    bool _isPaused;

    public ParticleSystem() => Material = ShapeAtlas.Current.Material;

    // ---- emission

    public Emitter Emitter { get; init; } = new();

    /// <summary>Particles per second.</summary>
    public float Rate { get; set; }

    public float RateMultiplier { get; set; } = 1;

    public IReadOnlyList<Burst> Bursts { get; set; } = [];

    /// <summary>Length of one emission cycle in seconds.</summary>
    public float Duration { get; set; } = 1;

    public bool IsLooping { get; set; }

    public bool PlaysOnEnable { get; set; } = true;

    /// <summary>Runs in unscaled time, so it goes on during a pause.</summary>
    public bool IsUnscaled { get; set; }

    public int MaxParticles { get; set; } = 1000;

    /// <summary>Simulates in local space, so that the particles move with the object.</summary>
    public bool IsLocal { get; set; }

    /// <summary>Destroys the object once this system and its children have finished. For one-shot effects.</summary>
    public bool DestroysWhenDone { get; set; }

    // ---- motion

    /// <summary>Lifetime in seconds.</summary>
    public FloatRange Lifetime { get; set; } = 1;

    /// <summary>Start speed in metres per second.</summary>
    public FloatRange Speed { get; set; } = 1;

    /// <summary>Multiplier on the world's gravity; negative values make particles rise.</summary>
    public float Gravity { get; set; }

    /// <summary>Exponential damping: at 1, a particle loses about two thirds of its speed in a second.</summary>
    public float Drag { get; set; }

    // ---- appearance

    public ParticleLook Look
    {
        get => _meshBuilder.Look;
        init => _meshBuilder.Look = value;
    }

    /// <summary>Start diameter in metres.</summary>
    public FloatRange Size { get; set; } = 0.1f;

    /// <summary>Size multiplier over the normalized lifetime.</summary>
    public Curve? SizeOverLife
    {
        get => _meshBuilder.SizeOverLife;
        set => _meshBuilder.SizeOverLife = value;
    }

    /// <summary>Scales all particles, including those already alive.</summary>
    public float SizeMultiplier
    {
        get => _meshBuilder.SizeMultiplier;
        set => _meshBuilder.SizeMultiplier = value;
    }

    public Color StartColor
    {
        get => _meshBuilder.StartColor;
        set => _meshBuilder.StartColor = value;
    }

    /// <summary>Each particle picks one of these colours, multiplied by <see cref="StartColor"/>.</summary>
    public IReadOnlyList<Color> Palette
    {
        get => _meshBuilder.Palette;
        set => _meshBuilder.Palette = value;
    }

    /// <summary>Colour multiplier over the normalized lifetime.</summary>
    public Gradient? ColorOverLife
    {
        get => _meshBuilder.ColorOverLife;
        set => _meshBuilder.ColorOverLife = value;
    }

    /// <summary>Each particle shows one of these sprites. Those of the <see cref="Look"/>, if nothing else is set.</summary>
    public IReadOnlyList<Sprite> Sprites
    {
        get => _meshBuilder.Sprites;
        set => _meshBuilder.Sprites = value;
    }

    /// <summary>Drawn over each particle, in <see cref="MarkColor"/>: the stripes of a bee.</summary>
    public Sprite? Mark
    {
        get => _meshBuilder.Mark;
        set => _meshBuilder.Mark = value;
    }

    public Color MarkColor
    {
        get => _meshBuilder.MarkColor;
        set => _meshBuilder.MarkColor = value;
    }

    /// <summary>Index into <see cref="Sprites"/> for new particles; null picks at random.</summary>
    public int? SpriteIndex { get; set; }

    /// <summary>Start rotation in degrees.</summary>
    public FloatRange StartRotation { get; set; }

    /// <summary>Angular velocity in degrees per second.</summary>
    public FloatRange AngularVelocity { get; set; }

    /// <summary>Shades each particle like a small sphere under the scene's lighting. Otherwise particles are unlit.</summary>
    public bool IsLit
    {
        get => _meshBuilder.IsLit;
        set => _meshBuilder.IsLit = value;
    }

    /// <summary>The colour into which each particle shades downwards, whatever the scene's lighting. A cloud has one of its own.</summary>
    public Color? Underside
    {
        get => _meshBuilder.Underside;
        set => _meshBuilder.Underside = value;
    }

    /// <summary>Emission strength from 0; above 1 a particle is brighter than its colour.</summary>
    public float Glow
    {
        get => _meshBuilder.Glow;
        set => _meshBuilder.Glow = value;
    }

    /// <summary>How far a particle's edge fades inwards, from 0 (crisp) to 1. That of a cloud or a luminous one is given.</summary>
    public float Softness
    {
        get => _meshBuilder.Softness;
        set => _meshBuilder.Softness = value;
    }

    /// <summary>Stretches each particle along its velocity, by the distance it travels in this many seconds.</summary>
    public float Stretch
    {
        get => _meshBuilder.Stretch;
        set => _meshBuilder.Stretch = value;
    }

    /// <summary>Particles flip like slips of paper while they rotate.</summary>
    public bool Tumbles
    {
        get => _meshBuilder.Tumbles;
        set => _meshBuilder.Tumbles = value;
    }

    // ---- playback

    /// <summary>Whether the system is emitting. Live particles may outlast that.</summary>
    public bool IsPlaying { get; private set; }

    public int Count => _particles.Count;

    protected internal override Mesh? CurrentMesh => _particles.Count > 0 ? _meshBuilder.Mesh : null;

    protected internal override Matrix4x4 LocalToWorld => IsLocal ? base.LocalToWorld : Matrix4x4.Identity;

    /// <summary>Starts emitting, or resumes after a pause.</summary>
    public void Play(bool withChildren = true) => ForEachSystem(withChildren, static system =>
        {
            system._isPaused = false;
            if (system.IsPlaying)
                return;

            system.IsPlaying = true;
            system._elapsed = system._pendingEmission = 0;
        });

    /// <summary>Stops emitting; live particles run out their lifetime.</summary>
    public void Stop(bool withChildren = true) => ForEachSystem(withChildren, static system => system.IsPlaying = false);

    /// <summary>Freezes emission and particles until <see cref="Play"/> is called.</summary>
    public void Pause() => ForEachSystem(withChildren: true, static system => system._isPaused = true);

    /// <summary>Removes all live particles.</summary>
    public void Clear() => ForEachSystem(withChildren: true, static system => system._particles.Clear());

    /// <summary>Whether the system is emitting or has live particles.</summary>
    public bool IsAlive(bool withChildren = true)
    {
        if (IsPlaying || _particles.Count > 0)
            return true;

        return withChildren && IsAnyDescendantAlive(Transform);
    }

    /// <summary>Emits particles at once, whether or not the system is playing.</summary>
    public void Emit(int count)
    {
        var random = RandomSource.Cosmetic;
        for (var i = 0; i < count && _particles.Count < MaxParticles; i++)
        {
            var (position, direction) = Emitter.Sample(random);
            var velocity = direction * Speed.Sample(random);
            _particles.Add(
                new Particle
                {
                    Position = IsLocal ? position : Transform.PointToWorld(position),
                    Velocity = IsLocal ? velocity : Transform.DirectionToWorld(velocity),
                    AgeRate = 1 / Math.Max(0.001f, Lifetime.Sample(random)),
                    Size = Size.Sample(random),
                    // No two puffs of a cloud look the same.
                    Rotation = float.DegreesToRadians(_meshBuilder.IsCloud ? random.Range(0f, 360) : StartRotation.Sample(random)),
                    AngularVelocity = float.DegreesToRadians(AngularVelocity.Sample(random)),
                    SpriteIndex = SpriteIndex is { } frame ? Math.Clamp(frame, 0, Sprites.Count - 1) : random.Range(0, Sprites.Count),
                    PaletteIndex = random.Range(0, Palette.Count),
                }
            );
        }

        _meshBuilder.UpdateBounds(_particles);
    }

    protected internal override void PrepareToRender(Camera camera)
    {
        if (_particles.Count > 0)
            _meshBuilder.Write(_particles, camera, IsLocal ? Transform : null);
    }

    /// <summary>Preallocates, now that the settings are final, so that playing the effect allocates nothing.</summary>
    protected internal override void OnStart()
    {
        var peakCount = Bursts.Sum(static burst => burst.Count) + (int)(Rate * Lifetime.Max);
        // Twice the peak: the effect may be replayed while earlier particles are still alive.
        _particles.Reserve(Math.Min(MaxParticles, 2 * peakCount));
        _meshBuilder.BuildTables();
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        if (PlaysOnEnable)
            Play(withChildren: false);
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        IsPlaying = false;
        _particles.Clear();
    }

    protected internal override void OnLate()
    {
        if (!_isPaused && IsAlive(withChildren: false))
            Simulate();

        if (DestroysWhenDone && !IsAlive())
            Object.Destroy();
    }

    void Simulate()
    {
        var seconds = IsUnscaled ? Time.UnscaledDelta : Time.Delta;
        // Step before emitting, so that new particles are first drawn at their spawn point.
        _particles.Step(seconds, Gravity, Drag);
        if (IsPlaying)
            AdvanceEmission(seconds);

        _meshBuilder.UpdateBounds(_particles);
    }

    void AdvanceEmission(float seconds)
    {
        var before = _elapsed;
        _elapsed += seconds;
        _pendingEmission += Rate * RateMultiplier * seconds;
        Emit((int)_pendingEmission);
        _pendingEmission -= (int)_pendingEmission;

        EmitBursts(before, _elapsed);
        if (_elapsed < Duration)
            return;

        if (IsLooping && Duration > 0)
        {
            _elapsed -= Duration;
            EmitBursts(0, _elapsed);
        }
        else
        {
            IsPlaying = false;
        }
    }

    void EmitBursts(float from, float to)
    {
        for (var i = 0; i < Bursts.Count; i++)
        {
            if (Bursts[i].Time >= from && Bursts[i].Time < to)
                Emit(Bursts[i].Count);
        }
    }

    void ForEachSystem(bool withChildren, Action<ParticleSystem> action)
    {
        action(this);
        if (withChildren)
            ForEachDescendant(Transform, action);
    }

    static void ForEachDescendant(Transform parent, Action<ParticleSystem> action)
    {
        foreach (var child in parent.ChildList)
        {
            if (child.Object.Get<ParticleSystem>() is { } system)
                action(system);

            ForEachDescendant(child, action);
        }
    }

    static bool IsAnyDescendantAlive(Transform parent)
    {
        foreach (var child in parent.ChildList)
        {
            if (child.Object.Get<ParticleSystem>()?.IsAlive(withChildren: false) == true || IsAnyDescendantAlive(child))
                return true;
        }

        return false;
    }
}
