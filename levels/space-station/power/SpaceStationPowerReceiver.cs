/// <summary>Switches the <see cref="IPowerable"/> on its object on while the station has enough power for it.</summary>
internal sealed class SpaceStationPowerReceiver : Component
{
    internal required SpaceStationPowerController.Power _minPowerLevelRequired;

    IPowerable? _powerable;
    bool _powered;

    public SpaceStationPowerController.Power MinPowerLevelRequired => _minPowerLevelRequired;

    protected override void OnCreate() => _powerable = Object.Get<IPowerable>();

    protected override void OnEnable() => Hear(SpaceStationPowerController.OnPowerLevelUpdated, OnPowerLevelUpdated);

    void OnPowerLevelUpdated(int powerLevel) => SetPowered(powerLevel >= (int)_minPowerLevelRequired);

    void SetPowered(bool powered)
    {
        if (powered == _powered)
            return;

        _powered = powered;
        _powerable?.SetPowered(powered);
    }
}
