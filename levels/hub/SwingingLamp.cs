/// <summary>A lamp that hangs from the ceiling. What hits it sets it swinging; heavy machinery nearby makes it tremble.</summary>
public sealed class SwingingLamp : Component
{
    const string CLANG = "Collide_Lamp";
    const float GRAVITY = 9.81f;
    const float DAMPING = 0.35f;             // part of its speed lost in a second
    const float MAX_SWING = 0.6f;                // radians
    const float REST_THRESHOLD = 0.0005f;

    // How far it leans to the right and forward, as parts of its length, and how fast that changes.
    Vector2 _swing, _swingVelocity;

    /// <summary>Metres from the ceiling to the bulb.</summary>
    public required float Length { get; init; }

    /// <summary>Makes one of the house's pendants swing, and lights it.</summary>
    /// <param name="pendant">Its model, which turns about its origin at the ceiling.</param>
    /// <param name="intensity">Of its light.</param>
    public static (SwingingLamp Lamp, Light Light) AddTo(Transform pendant, float intensity)
    {
        var lamp = pendant.Object.Add(new SwingingLamp { Length = 0.6f });
        var bulb = new SceneObject("Light", pendant);
        bulb.Transform.LocalPosition = new Vector3(0, -0.8f, 0);
        return (lamp, bulb.Add(new Light { Intensity = intensity, Range = 3.4f }));
    }

    /// <summary>Sets it moving, by metres a second at the bulb.</summary>
    public void Push(Vector3 velocity) => _swingVelocity += new Vector2(velocity.X, velocity.Z) / Length;

    protected override void OnCreate()
    {
        // With a body it hears what hits its shade, and pushes back while it swings.
        Object.Add(new Body { IsKinematic = true });
        Sound.Preload(CLANG);
    }

    protected override void OnContactEnter(in Contact contact)
    {
        // A lamp is heavier than most that is thrown at it.
        Push(-0.12f * contact.RelativeVelocity);
        Sound.PlayOneShot(CLANG, contact.Point, Math.Min(1, contact.RelativeVelocity.Length() / 3));
    }

    protected override void OnTick()
    {
        if (_swing.LengthSquared() + _swingVelocity.LengthSquared() < REST_THRESHOLD * REST_THRESHOLD)
            return;

        _swingVelocity -= _swing * (GRAVITY / Length * Time.Delta);
        _swingVelocity *= 1 - DAMPING * Time.Delta;
        _swing += _swingVelocity * Time.Delta;
        if (_swing.Length() > MAX_SWING)
            (_swing, _swingVelocity) = (_swing * (MAX_SWING / _swing.Length()), -0.4f * _swingVelocity);

        Transform.LocalRotation = Rotations.FromTo(-Vector3.UnitY, new Vector3(_swing.X, -1, _swing.Y));
    }
}
