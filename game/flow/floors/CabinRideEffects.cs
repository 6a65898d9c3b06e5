using Vorlix;
using Vorlix.Locomotion;

/// <summary>
/// Conveys the elevator's motion: the cabin jolts as it starts and stops, hums in between, and a light sweeps along the doors
/// for each floor that it passes.
/// </summary>
internal sealed class CabinRideEffects : Component
{
    // Metres.
    const float JOLT_DISTANCE = 0.012f;
    const float LIGHT_TOP = 2.9f, LIGHT_BOTTOM = 0.1f;

    const float LIGHT_INTENSITY = 1.1f;

    /// <summary>The cabin's model, which shakes while the player stays still.</summary>
    internal required Transform CabinModel;

    /// <summary>The light just inside the doors that stands for the passing floors.</summary>
    internal required Light PassingLight;

    Elevator _elevator = null!;
    Voice? _hum;
    float _lastMovement;

    protected override void OnCreate()
    {
        _elevator = Object.Get<Elevator>()!;
        PassingLight.Enabled = false;
    }

    protected override void OnEnable()
    {
        Elevator.OnDeparted += OnDeparted;
        Elevator.OnMoveStart += OnStopped;
        _elevator.OnMovementUpdated += UpdatePassingLight;
    }

    protected override void OnDisable()
    {
        Elevator.OnDeparted -= OnDeparted;
        Elevator.OnMoveStart -= OnStopped;
        _elevator.OnMovementUpdated -= UpdatePassingLight;
    }

    void OnDeparted(Floor floor)
    {
        Jolt();
        _hum = VXAudioManager.PlaySound3DFollowTransform("Elevator_Hum_Loop", CabinModel);
    }

    void OnStopped(FloorData? from, FloorData to)
    {
        PassingLight.Enabled = false;
        _hum?.FadeOut();
        if (from is not null)
            Jolt();
    }

    /// <summary>Sweeps the light once per floor: downwards while the cabin goes up.</summary>
    void UpdatePassingLight(float movementAmount)
    {
        var fraction = Scalars.Wrap(movementAmount, 1);
        PassingLight.Enabled = movementAmount != _lastMovement && fraction > 0;
        PassingLight.Transform.LocalPosition = PassingLight.Transform.LocalPosition with { Y = float.Lerp(LIGHT_TOP, LIGHT_BOTTOM, fraction) };
        PassingLight.Intensity = LIGHT_INTENSITY * MathF.Sin(MathF.PI * fraction);
        _lastMovement = movementAmount;
    }

    void Jolt()
    {
        Tween.PunchPosition(CabinModel, new Vector3(0, -JOLT_DISTANCE, 0), 0.7f, vibrato: 5, elasticity: 0.6f);
        if (VXTeleportManager.GetCurrentPoint() == _elevator.TeleportPoint)
            VXInput.StartRumblePulse(VXInput.Controller.AnyHandController, VXInput.RumblePulseStrength.Medium, VXInput.RumblePusleLength.Short);
    }
}
