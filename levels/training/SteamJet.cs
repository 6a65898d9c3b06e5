using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>Blows steam while its valve is held, making items hover on the jet. The pressure fades out after release.</summary>
internal sealed class SteamJet : Component
{
    // Metres.
    const float HOVER_HEIGHT = 0.4f, REST_HEIGHT = 0.06f;
    const float WIDTH = 0.18f;

    // Metres per second for each metre between an item and the hover point.
    const float VERTICAL_GAIN = 5, CENTRING_GAIN = 4;

    const float BOB_AMPLITUDE = 0.03f;                  // metres up and down
    const float BOB_SPEED = 5;                  // radians per second

    const float FADE_SECONDS = 0.8f;            // without the fade, a falling ball would bounce out of the nozzle

    readonly Collider[] _overlaps = new Collider[16];
    ParticleSystem _steam = null!;
    Voice? _hiss;
    float _pressure;

    public required HoldButton Valve { get; init; }

    protected override void OnCreate()
    {
        _steam = Effects.Steam.Instantiate(Transform.Position, Quaternion.Identity, Transform).Get<ParticleSystem>()!;
        _steam.PlaysOnEnable = false;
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
        _pressure = _steam.IsPlaying ? 1 : Scalars.Towards(_pressure, 0, Time.Delta / FADE_SECONDS);
        if (_pressure == 0)
            return;

        var hoverPoint = Transform.Position + new Vector3(0, float.Lerp(REST_HEIGHT, HOVER_HEIGHT + BOB_AMPLITUDE * MathF.Sin(BOB_SPEED * Time.Now), _pressure), 0);
        var column = new Vector3(WIDTH, 2 * HOVER_HEIGHT, WIDTH);
        var count = Space.FindInBox(hoverPoint, column, Quaternion.Identity, _overlaps, Layers.Mask(GameLayers.INTERACTABLE));
        foreach (var collider in _overlaps.AsSpan(0, count))
        {
            if (collider.Body?.Object.Get<VXPhysicsInteractiveObject>() is not { } item || item.HasInteractor())
                continue;

            var offset = hoverPoint - item.Rigidbody.transform.PointToWorld(item.Rigidbody.centerOfMass);
            item.AddExternalVelocity(offset * new Vector3(CENTRING_GAIN, VERTICAL_GAIN, CENTRING_GAIN));
        }
    }

    void Open()
    {
        _steam.Play();
        VXAudioManager.PlaySound3DAtTransform("Steam_Burst", Transform, 0.5f);
        _hiss = VXAudioManager.PlaySound3DFollowTransform("Steam_Loop", Transform, 0.7f);
    }

    void Close()
    {
        _steam.Stop();
        _hiss?.FadeOut();
        _hiss = null;
    }
}
