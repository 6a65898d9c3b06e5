/// <summary>Turns the player continuously, at a speed proportional to the stick's sideways deflection.</summary>
internal sealed class PlayerSmoothTurnController : PlayerTurnControllerBase
{
    const float MAX_TURN = 40; // degrees
    const float TURN_RATE = 5; // fraction of MAX_TURN per second

    float _turnAmount;

    protected override void OnStart() => Enabled = OptionsManager.TurningMode == OptionsManager.VXTurningMode.Smooth;

    protected override void OnTick()
    {
        var input = Math.Clamp(_RightStick.GetPressFloat() + _LeftStick.GetPressFloat(), -1, 1);
        _turnAmount = input * MAX_TURN * Math.Min(1, TURN_RATE * Time.Step);
        if (MathF.Abs(_turnAmount) > 1e-5f)
            TurnPlayer(_turnAmount);
    }

    static void TurnPlayer(float degrees) => Turn(degrees * OptionsManager.SmoothSensitivity);
}
