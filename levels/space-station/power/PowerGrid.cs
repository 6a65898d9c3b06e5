/// <summary>The station's power: a unit from the solar panel and one from the reactor, and the grid that adds them up.</summary>
internal sealed class PowerGrid(SpaceStation station) : RoomPart(station)
{
    /// <summary>
    /// Null until Build has run, despite its type, so whatever reads it must be built after the
    /// grid.
    /// </summary>
    public SpaceStationPowerController Controller { get; private set; } = null!;

    public override void Build()
    {
        Place(
            "Solar power",
            new SpaceStationPowerContributor
            {
                _powerAmountToContribute = 1,
                _Listeners = { OnPowerToggled = PowerChannels.SunlightReceived },
            }
        );
        Place(
            "Reactor power",
            new SpaceStationPowerContributor { _powerAmountToContribute = 1, _Listeners = { OnPowerToggled = BatteryChannels.ReactorFed } }
        );
        // Each source adds one unit, so the level is 0, 1 or 2. Only the state without power also
        // reports its end, which is why PowerBack is raised whichever level follows.
        Controller = new SpaceStationPowerController
        {
            _SpaceStationFloorData = Data,
            _noPower = { _onActivated = PowerChannels.PowerOut, _onDeactivated = PowerChannels.PowerBack },
            _lowPower = { _onActivated = PowerChannels.PowerLow },
            _fullPower = { _onActivated = PowerChannels.PowerFull },
            _Delegates = { OnPowerLevelUpdated = PowerChannels.LevelUpdated, OnPowerLevelChanged = PowerChannels.LevelChanged },
        };
        // Place runs first and puts the controller and its values on one object, which is then
        // saved under this key. Changing the key would cut the grid off from what was saved
        // before.
        SaveObject.Persist(
            Place("Power grid", Controller, Controller._Values),
            "SpaceStation_Power",
            new SavableStateMachine(),
            new SavableValueTracker()
        );
    }
}
