using Vorlix;
using Vorlix.Locomotion;

/// <summary>
/// Lets the player feel a way that nobody sees: the cabin gives a jolt as it sets out and as it stops, hums in between, and the light
/// of every floor that it passes falls through the doors.
/// </summary>
internal sealed class CabinRide : Component
{
    // Metres.
    const float JOLT = 0.012f;
    const float TOP = 2.9f, BOTTOM = 0.1f;

    const float BRIGHTNESS = 1.1f;

    /// <summary>What shakes about the player.</summary>
    internal required Transform Shell;

    /// <summary>Before the doors.</summary>
    internal required Light Passing;

    Elevator _elevator = null!;
    Voice? _hum;
    float _last;

    protected override void OnCreate()
    {
        _elevator = Object.Get<Elevator>()!;
        Passing.Enabled = false;
    }

    protected override void OnEnable()
    {
        Elevator.OnDeparted += SetOut;
        Elevator.OnMoveStart += Stop;
        _elevator.OnMovementUpdated += Pass;
    }

    protected override void OnDisable()
    {
        Elevator.OnDeparted -= SetOut;
        Elevator.OnMoveStart -= Stop;
        _elevator.OnMovementUpdated -= Pass;
    }

    void SetOut(Floor floor)
    {
        Jolt();
        _hum = VXAudioManager.PlaySound3DFollowTransform("Elevator_Hum_Loop", Shell);
    }

    void Stop(FloorData? from, FloorData to)
    {
        Passing.Enabled = false;
        _hum?.FadeOut();
        if (from is not null)
            Jolt();
    }

    /// <summary>Going up, the floors come from above.</summary>
    void Pass(float movementAmount)
    {
        var share = Scalars.Wrap(movementAmount, 1);
        Passing.Enabled = movementAmount != _last && share > 0;
        Passing.Transform.LocalPosition = Passing.Transform.LocalPosition with { Y = float.Lerp(TOP, BOTTOM, share) };
        Passing.Intensity = BRIGHTNESS * MathF.Sin(MathF.PI * share);
        _last = movementAmount;
    }

    void Jolt()
    {
        Tween.PunchPosition(Shell, new Vector3(0, -JOLT, 0), 0.7f, vibrato: 5, elasticity: 0.6f);
        if (VXTeleportManager.GetCurrentPoint() == _elevator.TeleportPoint)
            VXInput.StartRumblePulse(VXInput.Controller.AnyHandController, VXInput.RumblePulseStrength.Medium, VXInput.RumblePusleLength.Short);
    }
}
