/// <summary>A wavy band of light that grows from its own place in the room to one of the CEO's hands, and holds on to it.</summary>
internal sealed class MagicShackle : Component
{
    const float GROW_TIME = 0.5f; // seconds

    internal required Line _LineRenderer;

    /// <summary>Shown on the hand. Must be on an object of its own.</summary>
    internal required ParticleSystem _Particles;

    internal required CharacterData _CEOData;
    internal required BodyReferences.Part _attachedBodyPart;
    internal TransformSettings _particlesAttachSettings = new();
    internal int _lineResolution = 10; // points

    /// <summary>Half-waves on each axis, both ends included.</summary>
    internal int _minCurves = 2,
        _maxCurves = 4;

    /// <summary>Metres that the waves reach to either side.</summary>
    internal float _minBend = 0.1f,
        _maxBend = 0.25f;

    internal readonly Listeners _Listeners = new();

    CEOCharacter? _CEO;
    Transform _particlesTransform = null!;
    Vector3 _bendFactor,
        _curves;
    float _visibility;

    public bool IsActivated { get; private set; }

    public void Activate() => SetActive(true);

    public void Deactivate() => SetActive(false);

    public void SetActive(bool active)
    {
        // The band may be called off while it still grows.
        Tween.Kill(this);
        StopRoutines();
        IsActivated = active;
        if (!active)
        {
            _LineRenderer.Enabled = false;
            _particlesTransform.Object.ActiveSelf = false;
            _particlesTransform.SetParent(Transform);
            return;
        }

        _visibility = 0;
        _particlesTransform.SetParent(_CEO?.BodyRefs.GetBodyPart(_attachedBodyPart) ?? Transform);
        _particlesTransform.SetLocalPose(_particlesAttachSettings.Position, _particlesAttachSettings.Rotation);
        Tween
            .Of(this, static shackle => shackle._visibility, static (shackle, value) => shackle._visibility = value, 1, GROW_TIME)
            .OnComplete(ShowParticles);
        StartRoutine(UpdateLine());
        _LineRenderer.Enabled = true;
    }

    protected override void OnCreate()
    {
        _LineRenderer.IsLocal = false;
        _LineRenderer.SetPoints(new Vector3[_lineResolution]);
        _particlesTransform = _Particles.Transform;
        _Particles.Object.ActiveSelf = false;
        _LineRenderer.Enabled = false;

        var random = RandomSource.Cosmetic;
        _bendFactor = new Vector3(random.Range(_minBend, _maxBend), random.Range(_minBend, _maxBend), random.Range(_minBend, _maxBend));
        _curves = new Vector3(
            random.Range(_minCurves, _maxCurves + 1),
            random.Range(_minCurves, _maxCurves + 1),
            random.Range(_minCurves, _maxCurves + 1)
        );
        _CEO = CharacterManager.GetCharacter<CEOCharacter>(_CEOData);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnActivate, Activate);
        Hear(_Listeners.OnDeactivate, Deactivate);
    }

    void ShowParticles() => _particlesTransform.Object.ActiveSelf = true;

    IEnumerator UpdateLine()
    {
        while (IsActivated)
        {
            DrawLine(Transform.Position, _particlesTransform.Position);
            yield return null;
        }
    }

    /// <summary>
    /// The last point stays at the shackle, the first is the growing end. Whole half-waves let both ends meet their places.
    /// </summary>
    void DrawLine(Vector3 start, Vector3 end)
    {
        var points = _LineRenderer.Points;
        var way = (end - start).Normalized();
        for (var i = 0; i < points.Length; i++)
        {
            var amount = _visibility * i / (points.Length - 1);
            var wave = new Vector3(
                MathF.Sin(amount * _curves.X * MathF.PI),
                MathF.Sin(amount * _curves.Y * MathF.PI),
                MathF.Sin(amount * _curves.Z * MathF.PI)
            );
            var bend = _bendFactor * wave;
            // Only across its way: a band that runs back on itself kinks.
            points[^(i + 1)] = Vector3.Lerp(start, end, amount) + bend - way * Vector3.Dot(bend, way);
        }
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnActivate,
            OnDeactivate;
    }
}
