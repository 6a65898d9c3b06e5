/// <summary>A pendant lamp, simulated as a damped pendulum. Collisions and <see cref="Push"/> set it swinging.</summary>
internal sealed class SwingingLamp : Component
{
    const string CLANG = "Collide_Lamp";
    const float DAMPING = 0.35f; // fraction of velocity lost per second
    const float MAX_SWING = 0.6f; // radians
    const float REST_THRESHOLD = 0.0005f;

    // The bulb's displacement along X and Z as a fraction of Length, and its rate of change.
    Vector2 _swing,
        _swingVelocity;

    /// <summary>Metres from the ceiling to the bulb.</summary>
    public required float Length { get; init; }

    /// <summary>Adds the swing component and a light to a pendant.</summary>
    /// <param name="pendant">The lamp's model, with its pivot at the ceiling.</param>
    /// <param name="intensity">The light's intensity.</param>
    public static (SwingingLamp Lamp, Light Light) AddTo(Transform pendant, float intensity)
    {
        var lamp = pendant.Object.Add(new SwingingLamp { Length = 0.6f });
        var bulb = new SceneObject("Light", pendant);
        bulb.Transform.LocalPosition = new Vector3(0, -0.8f, 0);
        return (lamp, bulb.Add(new Light { Intensity = intensity, Range = 3.4f }));
    }

    /// <summary>Adds velocity at the bulb, in metres per second.</summary>
    public void Push(Vector3 velocity) => _swingVelocity += new Vector2(velocity.X, velocity.Z) / Length;

    protected override void OnCreate()
    {
        // A kinematic body lets the shade receive contacts and push objects as it swings.
        Object.Add(new Body { IsKinematic = true });
        Sound.Preload(CLANG);
    }

    protected override void OnContactEnter(in Contact contact)
    {
        // The lamp outweighs most thrown items, so it takes only a fraction of their speed.
        Push(-0.12f * contact.RelativeVelocity);
        VXAudioManager.PlaySound3DAtVector3(CLANG, contact.Point, Math.Min(1, contact.RelativeVelocity.Length() / 3))?.Release();
    }

    protected override void OnTick()
    {
        if (_swing.LengthSquared() + _swingVelocity.LengthSquared() < REST_THRESHOLD * REST_THRESHOLD)
            return;

        _swingVelocity -= _swing * (Space.GRAVITY / Length * Time.Delta);
        _swingVelocity *= 1 - DAMPING * Time.Delta;
        _swing += _swingVelocity * Time.Delta;
        if (_swing.Length() > MAX_SWING)
        {
            _swing *= MAX_SWING / _swing.Length();
            _swingVelocity = -0.4f * _swingVelocity;
        }

        Transform.LocalRotation = Rotations.FromTo(-Vector3.UnitY, new Vector3(_swing.X, -1, _swing.Y));
    }
}
