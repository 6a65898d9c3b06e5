/// <summary>A source of the station's power, such as a solar panel. The <see cref="SpaceStationPowerController"/> counts it.</summary>
internal sealed class SpaceStationPowerContributor : Component
{
    internal required int _powerAmountToContribute;
    internal readonly Listeners _Listeners = new();

    bool _hasContributedPower;

    /// <summary>Runs with true to add this source's power, and with false to remove it.</summary>
    public VXCallback<bool> OnPowerContributionUpdated { get; } = new();

    public int PowerAmountToContribute => _powerAmountToContribute;

    public void OnAddPower() => OnPowerContributionUpdated.Run(true);

    public void OnRemovePower() => OnPowerContributionUpdated.Run(false);

    public void OnPowerToggled(bool on)
    {
        if (on == _hasContributedPower)
            return;

        _hasContributedPower = on;
        OnPowerContributionUpdated.Run(on);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnAddPower, OnAddPower);
        Hear(_Listeners.OnRemovePower, OnRemovePower);
        Hear(_Listeners.OnPowerToggled, OnPowerToggled);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnAddPower,
            OnRemovePower;

        /// <summary>For a source that says whether it has power, in place of the other two.</summary>
        public BoolEventData? OnPowerToggled;
    }
}
