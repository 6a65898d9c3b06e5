/// <summary>A pooled spark: its light flares up and dies down while the particles fly, and then it returns to the pool.</summary>
internal sealed class SparkFX : Component
{
    internal required Light _Light;
    internal required ParticleSystem _ParticleSystem;

    /// <summary>
    /// The peak of the flare, taken from the light as it was built: 0.9 for the template below.
    /// </summary>
    float _maxLightIntensity;

    /// <summary>A match's spark, which flies along +Z.</summary>
    public static Template Template => Asset(SparkableProperty.SPARK_FX, static name => new Template(name, Build));

    protected override void OnCreate()
    {
        // Must be read before the next line sets the light to 0, or the flare would have no
        // height.
        _maxLightIntensity = _Light.Intensity;
        _Light.Intensity = 0;
    }

    protected override void OnEnable()
    {
        _ParticleSystem.Play();
        // Each loop takes half the particles' duration, and Yoyo runs the second one backwards.
        // With 0.4 s the light rises to 0.9 in 0.2 s and falls to 0 in another 0.2 s. The burst
        // comes at time 0 and its particles live 0.38 s at most, so they are gone when the spark
        // is despawned.
        Tween
            .Value(0, _maxLightIntensity, _ParticleSystem.Duration / 2, SetLightIntensity)
            .Loops(2, LoopKind.Yoyo)
            .Target(this)
            .OnComplete(() => PoolManager.Instance?.Despawn(Transform));
    }

    /// <summary>
    /// Finds the tween by the target given in OnEnable. A spark that is disabled early would
    /// otherwise still be dimmed and despawned by its old tween.
    /// </summary>
    protected override void OnDisable() => Tween.Kill(this);

    public void SetLightIntensity(float intensity) => _Light.Intensity = intensity;

    static SceneObject Build()
    {
        var root = new SceneObject("Spark");
        // The quarter turn about X points the cone along the root's +Z. It is on a child, so the
        // root keeps its own orientation.
        var particles = new SceneObject("Sparks", root.Transform) { Transform = { LocalEuler = new Vector3(90, 0, 0) } }.Add(
            new ParticleSystem
            {
                Look = ParticleLook.Luminous,
                PlaysOnEnable = false,
                Duration = 0.4f,
                Bursts = [new(0, 14)],
                Emitter =
                {
                    Shape = EmitterShape.Cone,
                    Radius = 0.004f,
                    Angle = 65,
                },
                Lifetime = new(0.2f, 0.38f),
                Speed = new(0.4f, 1.1f),
                Gravity = 0.25f,
                Drag = 3,
                Size = new(0.004f, 0.008f),
                SizeOverLife = Curve.Smooth((0, 1), (1, 0)),
                Stretch = 0.03f,
                Palette = [Color.Hex("#FFF9EC"), Color.Hex("#FFD166"), Color.Hex("#FFA52E")],
            }
        );
        root.Add(new SparkFX { _Light = root.Add(new Light { Intensity = 0.9f, Range = 0.7f }), _ParticleSystem = particles });
        return root;
    }
}
