using Vorlix;
using static NamedAssets;

// The power grid with its indicators, and the charger for batteries.
internal sealed partial class SpaceStation
{
    /// <summary>The object with the <see cref="BatteryCharger"/>, for those on other floors.</summary>
    public static VXInstanceIDData ChargerID => Asset<VXInstanceIDData>("SpaceStation_BatteryCharger");

    void PlacePower()
    {
        Place("Solar power", Root, new SpaceStationPowerContributor { _powerAmountToContribute = 1, _Listeners = { OnPowerToggled = PowerChannels.SunlightReceived } });
        Place("Reactor power", Root, new SpaceStationPowerContributor { _powerAmountToContribute = 1, _Listeners = { OnPowerToggled = BatteryChannels.ReactorFed } });
        Place("Power grid", Root, new SpaceStationPowerController
        {
            _SpaceStationFloorData = Data,
            _noPower = { _onActivated = PowerChannels.PowerOut, _onDeactivated = PowerChannels.PowerBack },
            _lowPower = { _onActivated = PowerChannels.PowerLow },
            _fullPower = { _onActivated = PowerChannels.PowerFull },
            _Delegates = { OnPowerLevelUpdated = PowerChannels.LevelUpdated, OnPowerLevelChanged = PowerChannels.LevelChanged },
        }).Get<SpaceStationPowerController>()!.Saved("SpaceStation_Power");
    }
}
