/// <summary>
/// The station's power grid. Its state is the number of units that the sources contribute, and its level is what everybody else sees: none,
/// low or full.
/// </summary>
internal sealed class SpaceStationPowerController : StateMachine
{
    public const int MAX_POWER_STATE_VALUE = 3;
    public const int MAX_POWER_LEVEL = (int)Power.Full;

    [SoundName]
    const string INCREASE_SOUND = "PowerLevel_Increase";

    const string OWN_UNITS = "OwnUnits";

    internal required FloorData _SpaceStationFloorData;

    /// <summary>Opens <see cref="OnPowerAddedOrRemoved"/>.</summary>
    internal bool _canPowerBeAdjusted;

    internal readonly PowerLevel _noPower = new(Power.None),
        _lowPower = new(Power.Low),
        _fullPower = new(Power.Full);
    internal readonly Delegates _Delegates = new();

    /// <summary>Saved beside the state, which can't tell what came from the sources.</summary>
    internal readonly ValueTracker _Values = new();

    PowerContributor[] _PowerContributors = [];
    Floor? _SpaceStationFloor;
    Voice? _powerLevelChangeSound;

    // Until the level is restored, sources only say whether they contribute. The saved sum has them already.
    bool _hasCountedContributions,
        _hasAnnounced;

    public enum Power
    {
        None = 0,
        Low = 1,
        Full = 2,
    }

    /// <summary>Runs with the level whenever the state is set, even to the same value.</summary>
    public static VXCallback<int> OnPowerLevelUpdated => Run.Get<State>().PowerLevelUpdated;

    public Power CurrentPowerLevel => (Power)Math.Min(CurrentStateIndex, MAX_POWER_LEVEL);

    /// <summary>The units that come from no source: the level's own, and what has been added since.</summary>
    ValueTracker.Value OwnUnits => _Values.GetValue(_Values.AddValue(OWN_UNITS, 0))!;

    public override void SetState(int stateIndex)
    {
        var state = Math.Clamp(stateIndex, 0, MAX_POWER_STATE_VALUE);
        PlayPowerLevelChangeSound(state);
        _hasAnnounced = true;
        base.SetState(state);
        var level = (int)CurrentPowerLevel;
        OnPowerLevelUpdated.Run(level);
        _Delegates.OnPowerLevelUpdated?.Invoke(level);
        _Delegates.OnPowerLevelChanged?.Invoke();
        _noPower.SetActivePowerLevel(level);
        _lowPower.SetActivePowerLevel(level);
        _fullPower.SetActivePowerLevel(level);
    }

    public void AddPower(int amount)
    {
        OwnUnits.intValue += amount;
        SetState(CurrentStateIndex + amount);
    }

    public void OnPowerAddedOrRemoved(int powerToAdd)
    {
        if (_canPowerBeAdjusted)
            AddPower(powerToAdd);
    }

    /// <summary>Sets the state to the sum of the grid's own units and what the sources contribute at the moment.</summary>
    public void CountContributions()
    {
        _hasCountedContributions = true;
        var sum = OwnUnits.intValue + _PowerContributors.Sum(static source => source.CurrentAmount);
        if (_hasAnnounced || sum != CurrentStateIndex)
            SetState(sum);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnCreate()
    {
        base.OnCreate();
        _SpaceStationFloor = FloorManager.GetFloor(_SpaceStationFloorData);
        _PowerContributors = [.. Scenes.FindAll<SpaceStationPowerContributor>().Select(source => new PowerContributor(source, this))];
    }

    protected override void OnEnable()
    {
        Hear(_SpaceStationFloor?.OnElevatorArrived, OnElevatorArrived);
        Hear(LevelRestorer.Restored, OnRestored);
        foreach (var source in _PowerContributors)
            source.SubscribeToEvents(true);
    }

    /// <summary>Without a saved state or one for this level, nothing is announced until something changes or the elevator comes.</summary>
    protected override void OnStart()
    {
        var level = LevelManager.instance?.ActiveLevel;
        if (LoadedFromSave || _initialStateOverrides.FirstOrDefault(stateOverride => stateOverride.levelData == level) is not { } initial)
            return;

        OwnUnits.intValue = initial.stateIndex;
        OverrideInitialState(initial.stateIndex);
    }

    protected override void OnDisable()
    {
        foreach (var source in _PowerContributors)
            source.SubscribeToEvents(false);
    }

    void OnElevatorArrived() => SetState(CurrentStateIndex);

    void OnRestored() => StartRoutine(CountContributionsLater());

    /// <summary>In the next frame, for sources look at themselves again when the level is restored.</summary>
    IEnumerator CountContributionsLater()
    {
        yield return null;
        CountContributions();
    }

    void OnContributionUpdated(int change)
    {
        if (_hasCountedContributions)
            SetState(CurrentStateIndex + change);
    }

    void PlayPowerLevelChangeSound(int stateIndex)
    {
        if (ElevatorManager.ActiveElevator?.CurrentFloor?.Data != _SpaceStationFloorData)
            return;

        _powerLevelChangeSound?.Stop();
        Log.Info("Checking to see if we should play a power change sound");
        if (CurrentStateIndex >= stateIndex)
            return;

        _powerLevelChangeSound = VXAudioManager.PlaySound3DAtTransform(INCREASE_SOUND);
        Log.Info("playing power change sound");
    }

    /// <summary>Tells when one power level begins and ends.</summary>
    internal sealed class PowerLevel(Power level)
    {
        [Raises]
        internal BasicEventData? _onActivated,
            _onDeactivated;

        bool _active;

        public void SetActivePowerLevel(int powerLevel)
        {
            if (powerLevel == (int)level)
                Activate();
            else
                Deactivate();
        }

        public void Activate()
        {
            if (_active)
                return;

            _active = true;
            _onActivated?.Invoke();
        }

        public void Deactivate()
        {
            if (!_active)
                return;

            _active = false;
            _onDeactivated?.Invoke();
        }
    }

    internal sealed class Delegates
    {
        /// <summary>The level, with every announcement.</summary>
        public IntEventData? OnPowerLevelUpdated;

        public BasicEventData? OnPowerLevelChanged;
    }

    /// <summary>Counts a source once, however often it reports.</summary>
    sealed class PowerContributor(SpaceStationPowerContributor source, SpaceStationPowerController controller)
    {
        bool _hasContributedPower,
            _isSubscribedToEvents;

        public int CurrentAmount => _hasContributedPower ? source.PowerAmountToContribute : 0;

        public void SubscribeToEvents(bool subscribe)
        {
            if (subscribe == _isSubscribedToEvents)
                return;

            _isSubscribedToEvents = subscribe;
            if (subscribe)
                source.OnPowerContributionUpdated.AddCallback(OnPowerContributionUpdated);
            else
                source.OnPowerContributionUpdated.RemoveCallback(OnPowerContributionUpdated);
        }

        void OnPowerContributionUpdated(bool isPowerContributed)
        {
            if (isPowerContributed == _hasContributedPower)
                return;

            _hasContributedPower = isPowerContributed;
            Log.Info($"POWER CONTRIBUTION UPDATED: {isPowerContributed}");
            var change = isPowerContributed ? source.PowerAmountToContribute : -source.PowerAmountToContribute;
            controller.OnContributionUpdated(change);
            Log.Info($"POWER ADDED: {change}");
        }
    }

    sealed class State
    {
        public VXCallback<int> PowerLevelUpdated { get; } = new();
    }
}
