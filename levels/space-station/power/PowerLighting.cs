/// <summary>Blends the floor's light to that of the power level, or has it ready for when the elevator arrives.</summary>
internal sealed class PowerLighting : Component
{
    const float BLEND_TIME = 1.2f; // seconds

    internal required FloorData _SpaceStationFloorData;

    /// <summary>With a configuration for each level.</summary>
    internal required MultiConfigLightingApplicator _Applicator;

    int _shownLevel;

    protected override void OnEnable() => Hear(SpaceStationPowerController.OnPowerLevelUpdated, OnPowerLevelUpdated);

    void OnPowerLevelUpdated(int level)
    {
        if (level == _shownLevel)
            return;

        _shownLevel = level;
        if (ElevatorManager.ActiveElevator?.CurrentFloor?.Data == _SpaceStationFloorData)
            _Applicator.TweenToConfig(level, BLEND_TIME, durationIsSpeed: false, Ease.InOutSine);
        else
            _Applicator.SetLightingConfig(level);
    }
}
