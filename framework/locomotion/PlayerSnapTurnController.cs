/// <summary>Turns the player by a fixed angle for each sideways push of a stick.</summary>
internal sealed class PlayerSnapTurnController : PlayerTurnControllerBase
{
    protected override void OnStart() => Enabled = OptionsManager.TurningMode == OptionsManager.VXTurningMode.Snap;

    protected override void TurnPlayer(PressDirection direction)
    {
        if (direction == PressDirection.None)
            return;

        var step = (int)OptionsManager.SnapMode;
        Turn(direction == PressDirection.Right ? step : -step);
        CameraContainer.MarkTeleport();
    }
}
