using Vorlix.InteractionSystem;

/// <summary>Blows steam as long as its valve is held, and whatever light thing comes into it hovers on top. It dies down gently.</summary>
internal sealed class SteamJet : Component
{
    // Metres.
    const float HEIGHT = 0.4f, SEAT = 0.06f;
    const float WIDTH = 0.18f;

    // Metres a second for each metre that a thing is too low, or beside the middle.
    const float LIFT = 5, PULL = 4;

    const float BOB = 0.03f;                  // metres up and down
    const float BOBBING = 5;                  // radians a second

    const float DYING_DOWN = 0.8f;            // seconds: dropped at once, a ball would jump out of the nozzle

    readonly Collider[] _found = new Collider[16];
    Particles _steam = null!;
    Voice? _hiss;
    float _pressure;

    public required HoldButton Valve { get; init; }

    protected override void OnCreate()
    {
        _steam = Effects.Steam.Copy(Transform.Position, Quaternion.Identity, Transform).Get<Particles>()!;
        _steam.PlaysByItself = false;
        _steam.Stop();
        (_steam.Rate, _steam.Speed) = (45, new FloatRange(0.9f, 1.3f));
    }

    protected override void OnEnable()
    {
        Valve.OnActivate += Open;
        Valve.OnDeactivate += Close;
    }

    protected override void OnDisable()
    {
        Valve.OnActivate -= Open;
        Valve.OnDeactivate -= Close;
        Close();
    }

    protected override void OnStep()
    {
        _pressure = _steam.IsPlaying ? 1 : Scalars.Towards(_pressure, 0, Time.Delta / DYING_DOWN);
        if (_pressure == 0)
            return;

        var top = Transform.Position + new Vector3(0, float.Lerp(SEAT, HEIGHT + BOB * MathF.Sin(BOBBING * Time.Now), _pressure), 0);
        var column = new Vector3(WIDTH, 2 * HEIGHT, WIDTH);
        var count = Space.FindInBox(top, column, Quaternion.Identity, _found, Layers.Mask(GameLayers.INTERACTABLE));
        foreach (var collider in _found.AsSpan(0, count))
        {
            if (collider.Body?.Object.Get<VXPhysicsInteractiveObject>() is not { } thing || thing.HasInteractor())
                continue;

            var way = top - thing.Rigidbody.transform.PointToWorld(thing.Rigidbody.centerOfMass);
            thing.AddExternalVelocity(way * new Vector3(PULL, LIFT, PULL));
        }
    }

    void Open()
    {
        _steam.Play();
        Sound.Play("Steam_Burst", Transform, 0.5f);
        _hiss = Sound.Follow("Steam_Loop", Transform, 0.7f);
    }

    void Close()
    {
        _steam.Stop();
        _hiss?.FadeOut();
        _hiss = null;
    }
}
