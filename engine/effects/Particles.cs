namespace Engine;

/// <summary>
/// A crowd of small flat shapes that fly out, change and vanish: steam, sparks, confetti. They face the eye and are drawn all at
/// once. What they do is drawn from <see cref="Dice.Show"/>: the game must never depend on them.
/// </summary>
public sealed class Particles : Renderer
{
    readonly ParticleCrowd _crowd = new();
    readonly ParticleWriter _writer = new();
    float _elapsed, _due;
    bool _isPaused;

    public Particles() => Material = ShapeSheet.Current.Material;

    // ---- how they come

    public Emission Emission { get; init; } = new();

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
    public bool PlaysByItself { get; set; } = true;

    /// <summary>No more than this many live at once.</summary>
    public int Limit { get; set; } = 1000;

    /// <summary>They move along with the object, instead of staying in the world where it left them.</summary>
    public bool IsLocal { get; set; }

    /// <summary>Destroys its object when all is over: for effects that are made for one moment.</summary>
    public bool RemovesItself { get; set; }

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
    public Curve? SizeOverLife { get => _writer.SizeOverLife; set => _writer.SizeOverLife = value; }

    /// <summary>Of all at once, also of those that live already.</summary>
    public float SizeMultiplier { get => _writer.SizeMultiplier; set => _writer.SizeMultiplier = value; }

    public Color StartColor { get => _writer.StartColor; set => _writer.StartColor = value; }

    /// <summary>Each takes one of these, on top of <see cref="StartColor"/>.</summary>
    public IReadOnlyList<Color> Palette { get => _writer.Palette; set => _writer.Palette = value; }

    /// <summary>On top of both, over a life from 0 to 1.</summary>
    public Gradient? ColorOverLife { get => _writer.ColorOverLife; set => _writer.ColorOverLife = value; }

    /// <summary>Each shows one of these shapes.</summary>
    public IReadOnlyList<Sprite> Sprites { get => _writer.Sprites; set => _writer.Sprites = value; }

    /// <summary>Which of the sprites new ones show; null for any.</summary>
    public int? Frame { get; set; }

    /// <summary>Degrees at the start.</summary>
    public FloatRange Turn { get; set; }

    /// <summary>Degrees a second.</summary>
    public FloatRange Spin { get; set; }

    /// <summary>Shaded like little balls by the light of the place. Without it they show their colours as they are.</summary>
    public bool IsRound { get => _writer.IsRound; set => _writer.IsRound = value; }

    /// <summary>How bright they are by themselves, from 0; above 1 brighter than their colour.</summary>
    public float Glow { get => _writer.Glow; set => _writer.Glow = value; }

    /// <summary>How far the edge fades inwards, from 0, crisp, to 1.</summary>
    public float Softness { get => _writer.Softness; set => _writer.Softness = value; }

    /// <summary>Drawn long by as far as they fly in this many seconds.</summary>
    public float Stretch { get => _writer.Stretch; set => _writer.Stretch = value; }

    /// <summary>They tumble like paper while they turn.</summary>
    public bool IsPaper { get => _writer.IsPaper; set => _writer.IsPaper = value; }

    // ---- what they do

    /// <summary>Whether new ones come; living ones may outlast it.</summary>
    public bool IsPlaying { get; private set; }

    public int Count => _crowd.Count;

    protected internal override Mesh? Shown => _crowd.Count > 0 ? _writer.Mesh : null;

    protected internal override Matrix4x4 Place => IsLocal ? base.Place : Matrix4x4.Identity;

    /// <summary>Begins, or goes on after a pause.</summary>
    public void Play(bool withChildren = true) => Each(withChildren, static particles =>
    {
        particles._isPaused = false;
        if (particles.IsPlaying)
            return;

        particles.IsPlaying = true;
        particles._elapsed = particles._due = 0;
    });

    /// <summary>No new ones come; the living go on to their end.</summary>
    public void Stop(bool withChildren = true) => Each(withChildren, static particles => particles.IsPlaying = false);

    /// <summary>All stand still until it plays again.</summary>
    public void Pause(bool withChildren = true) => Each(withChildren, static particles => particles._isPaused = true);

    /// <summary>The living vanish.</summary>
    public void Clear(bool withChildren = true) => Each(withChildren, static particles => particles._crowd.Clear());

    /// <summary>Whether any are to be seen or still to come.</summary>
    public bool IsAlive(bool withChildren = true)
    {
        if (IsPlaying || _crowd.Count > 0)
            return true;

        return withChildren && IsAnyAliveBelow(Transform);
    }

    /// <summary>These many at once, whether it plays or not.</summary>
    public void Emit(int count)
    {
        var dice = Dice.Show;
        for (var i = 0; i < count && _crowd.Count < Limit; i++)
        {
            var (position, direction) = Emission.Draw(dice);
            var velocity = direction * Speed.Draw(dice);
            _crowd.Add(new Particle
            {
                Position = IsLocal ? position : Transform.PointToWorld(position),
                Velocity = IsLocal ? velocity : Transform.DirectionToWorld(velocity),
                Pace = 1 / Math.Max(0.001f, Lifetime.Draw(dice)),
                Size = Size.Draw(dice),
                Turn = float.DegreesToRadians(Turn.Draw(dice)),
                Spin = float.DegreesToRadians(Spin.Draw(dice)),
                Sprite = Frame is { } frame ? Math.Clamp(frame, 0, Sprites.Count - 1) : dice.Range(0, Sprites.Count),
                Tint = dice.Range(0, Palette.Count),
            });
        }

        _writer.Surround(_crowd);
    }

    protected internal override void Prepare(Camera camera)
    {
        if (_crowd.Count > 0)
            _writer.Write(_crowd, camera, IsLocal ? Transform : null);
    }

    /// <summary>By now its maker has said all about it. What it will need is made here, and not at the moment when it goes off.</summary>
    protected internal override void OnStart()
    {
        var mostAtOnce = Bursts.Sum(static burst => burst.Count) + (int)(Rate * Lifetime.High);
        // It may be played again while the last ones are still in the air.
        _crowd.Reserve(Math.Min(Limit, 2 * mostAtOnce));
        _writer.MakeReady();
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        if (PlaysByItself)
            Play(withChildren: false);
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        IsPlaying = false;
        _crowd.Clear();
    }

    protected internal override void OnLate()
    {
        if (!_isPaused && IsAlive(withChildren: false))
            Live();

        if (RemovesItself && !IsAlive())
            Object.Destroy();
    }

    void Live()
    {
        // Those that live move first: new ones show where they begin.
        _crowd.Step(Time.Delta, Gravity, Drag);
        if (IsPlaying)
            Advance(Time.Delta);

        _writer.Surround(_crowd);
    }

    void Advance(float seconds)
    {
        var before = _elapsed;
        _elapsed += seconds;
        _due += Rate * RateMultiplier * seconds;
        Emit((int)_due);
        _due -= (int)_due;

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

    void Each(bool withChildren, Action<Particles> call)
    {
        call(this);
        if (withChildren)
            EachBelow(Transform, call);
    }

    static void EachBelow(Transform place, Action<Particles> call)
    {
        foreach (var child in place.ChildList)
        {
            if (child.Object.Get<Particles>() is { } particles)
                call(particles);

            EachBelow(child, call);
        }
    }

    static bool IsAnyAliveBelow(Transform place)
    {
        foreach (var child in place.ChildList)
        {
            if (child.Object.Get<Particles>()?.IsAlive(withChildren: false) == true || IsAnyAliveBelow(child))
                return true;
        }

        return false;
    }
}
