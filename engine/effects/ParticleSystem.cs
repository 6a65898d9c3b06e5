namespace Engine;

/// <summary>
/// A crowd of small flat shapes that fly out, change and vanish: steam, sparks, confetti. They face the eye and are drawn all at
/// once. What they do is drawn from <see cref="RandomSource.Cosmetic"/>: the game must never depend on them.
/// </summary>
public sealed class ParticleSystem : Renderer
{
    readonly ParticleBuffer _particles = new();
    readonly ParticleMeshBuilder _meshBuilder = new();
    float _elapsed, _pendingEmission;
    bool _isPaused;

    public ParticleSystem() => Material = ShapeAtlas.Current.Material;

    // ---- how they come

    public Emitter Emitter { get; init; } = new();

    /// <summary>A second.</summary>
    public float Rate { get; set; }

    /// <summary>More or fewer than <see cref="Rate"/> says.</summary>
    public float RateMultiplier { get; set; } = 1;

    public IReadOnlyList<Burst> Bursts { get; set; } = [];

    /// <summary>Seconds of one round.</summary>
    public float Duration { get; set; } = 1;

    /// <summary>Begins the next round when one is over.</summary>
    public bool IsLooping { get; set; }

    /// <summary>Plays whenever it is enabled.</summary>
    public bool PlaysOnEnable { get; set; } = true;

    /// <summary>No more than this many live at once.</summary>
    public int MaxParticles { get; set; } = 1000;

    /// <summary>They move along with the object, instead of staying in the world where it left them.</summary>
    public bool IsLocal { get; set; }

    /// <summary>Destroys its object when all is over: for effects that are made for one moment.</summary>
    public bool DestroysWhenDone { get; set; }

    // ---- how they live

    /// <summary>Seconds.</summary>
    public FloatRange Lifetime { get; set; } = 1;

    /// <summary>Metres a second.</summary>
    public FloatRange Speed { get; set; } = 1;

    /// <summary>Times that of the world; negative to rise.</summary>
    public float Gravity { get; set; }

    /// <summary>How quickly they lose their speed; at 1, two thirds of it in a second.</summary>
    public float Drag { get; set; }

    // ---- how they look

    /// <summary>Metres across.</summary>
    public FloatRange Size { get; set; } = 0.1f;

    /// <summary>Times their size, over a life from 0 to 1.</summary>
    public Curve? SizeOverLife { get => _meshBuilder.SizeOverLife; set => _meshBuilder.SizeOverLife = value; }

    /// <summary>Of all at once, also of those that live already.</summary>
    public float SizeMultiplier { get => _meshBuilder.SizeMultiplier; set => _meshBuilder.SizeMultiplier = value; }

    public Color StartColor { get => _meshBuilder.StartColor; set => _meshBuilder.StartColor = value; }

    /// <summary>Each takes one of these, on top of <see cref="StartColor"/>.</summary>
    public IReadOnlyList<Color> Palette { get => _meshBuilder.Palette; set => _meshBuilder.Palette = value; }

    /// <summary>On top of both, over a life from 0 to 1.</summary>
    public Gradient? ColorOverLife { get => _meshBuilder.ColorOverLife; set => _meshBuilder.ColorOverLife = value; }

    /// <summary>Each shows one of these shapes.</summary>
    public IReadOnlyList<Sprite> Sprites { get => _meshBuilder.Sprites; set => _meshBuilder.Sprites = value; }

    /// <summary>Which of the sprites new ones show; null for any.</summary>
    public int? SpriteIndex { get; set; }

    /// <summary>Degrees at the start.</summary>
    public FloatRange StartRotation { get; set; }

    /// <summary>Degrees a second.</summary>
    public FloatRange AngularVelocity { get; set; }

    /// <summary>Shaded like little balls by the light of the place. Without it they show their colours as they are.</summary>
    public bool IsLit { get => _meshBuilder.IsLit; set => _meshBuilder.IsLit = value; }

    /// <summary>How bright they are by themselves, from 0; above 1 brighter than their colour.</summary>
    public float Glow { get => _meshBuilder.Glow; set => _meshBuilder.Glow = value; }

    /// <summary>How far the edge fades inwards, from 0, crisp, to 1.</summary>
    public float Softness { get => _meshBuilder.Softness; set => _meshBuilder.Softness = value; }

    /// <summary>Drawn long by as far as they fly in this many seconds.</summary>
    public float Stretch { get => _meshBuilder.Stretch; set => _meshBuilder.Stretch = value; }

    /// <summary>They tumble like paper while they turn.</summary>
    public bool Tumbles { get => _meshBuilder.Tumbles; set => _meshBuilder.Tumbles = value; }

    // ---- what they do

    /// <summary>Whether new ones come; living ones may outlast it.</summary>
    public bool IsPlaying { get; private set; }

    public int Count => _particles.Count;

    protected internal override Mesh? CurrentMesh => _particles.Count > 0 ? _meshBuilder.Mesh : null;

    protected internal override Matrix4x4 LocalToWorld => IsLocal ? base.LocalToWorld : Matrix4x4.Identity;

    /// <summary>Begins, or goes on after a pause.</summary>
    public void Play(bool withChildren = true) => ForEachSystem(withChildren, static system =>
    {
        system._isPaused = false;
        if (system.IsPlaying)
            return;

        system.IsPlaying = true;
        system._elapsed = system._pendingEmission = 0;
    });

    /// <summary>No new ones come; the living go on to their end.</summary>
    public void Stop(bool withChildren = true) => ForEachSystem(withChildren, static system => system.IsPlaying = false);

    /// <summary>All stand still until it plays again.</summary>
    public void Pause(bool withChildren = true) => ForEachSystem(withChildren, static system => system._isPaused = true);

    /// <summary>The living vanish.</summary>
    public void Clear(bool withChildren = true) => ForEachSystem(withChildren, static system => system._particles.Clear());

    /// <summary>Whether any are to be seen or still to come.</summary>
    public bool IsAlive(bool withChildren = true)
    {
        if (IsPlaying || _particles.Count > 0)
            return true;

        return withChildren && IsAnyDescendantAlive(Transform);
    }

    /// <summary>These many at once, whether it plays or not.</summary>
    public void Emit(int count)
    {
        var random = RandomSource.Cosmetic;
        for (var i = 0; i < count && _particles.Count < MaxParticles; i++)
        {
            var (position, direction) = Emitter.Sample(random);
            var velocity = direction * Speed.Sample(random);
            _particles.Add(new Particle
            {
                Position = IsLocal ? position : Transform.PointToWorld(position),
                Velocity = IsLocal ? velocity : Transform.DirectionToWorld(velocity),
                AgeRate = 1 / Math.Max(0.001f, Lifetime.Sample(random)),
                Size = Size.Sample(random),
                Rotation = float.DegreesToRadians(StartRotation.Sample(random)),
                AngularVelocity = float.DegreesToRadians(AngularVelocity.Sample(random)),
                SpriteIndex = SpriteIndex is { } frame ? Math.Clamp(frame, 0, Sprites.Count - 1) : random.Range(0, Sprites.Count),
                PaletteIndex = random.Range(0, Palette.Count),
            });
        }

        _meshBuilder.UpdateBounds(_particles);
    }

    protected internal override void PrepareToRender(Camera camera)
    {
        if (_particles.Count > 0)
            _meshBuilder.Write(_particles, camera, IsLocal ? Transform : null);
    }

    /// <summary>By now its maker has said all about it. What it will need is made here, and not at the moment when it goes off.</summary>
    protected internal override void OnStart()
    {
        var peakCount = Bursts.Sum(static burst => burst.Count) + (int)(Rate * Lifetime.Max);
        // It may be played again while the last ones are still in the air.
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
        // Those that live move first: new ones show where they begin.
        _particles.Step(Time.Delta, Gravity, Drag);
        if (IsPlaying)
            AdvanceEmission(Time.Delta);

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
