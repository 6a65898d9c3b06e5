/// <summary>Where a mechanism comes to rest when nobody holds it.</summary>
internal sealed class SettleOptionsDef
{
    internal bool _useSettle;

    /// <summary>Movement units a second.</summary>
    internal float _speed = 1;

    internal Ease _easeType = Ease.Linear;
    internal bool _onlySettleWithinDistanceThreshold;

    /// <summary>The threshold is a share of the way between the limits.</summary>
    internal bool _thresholdIsPercentageOfLimits;

    internal float _settleDistanceThreshold = 1;

    /// <summary>So are the locations.</summary>
    internal bool _locationsArePercentageOfLimits;

    internal float[] _locations = [];

    public bool UseSettle => _useSettle;
    public float Speed => _speed;
    public Ease EaseType => _easeType;
    public bool OnlySettleWithinDistanceThreshold => _onlySettleWithinDistanceThreshold;
    public bool ThresholdIsPercentageOfLimits => _thresholdIsPercentageOfLimits;
    public float SettleDistanceThreshold => _settleDistanceThreshold;
    public bool LocationsArePercentageOfLimits => _locationsArePercentageOfLimits;
    public float[] Locations => _locations;

    /// <summary>Of the location last reached.</summary>
    public int CurrentSettleLocationIndex { get; private set; }

    /// <summary>Turns shares into amounts, in place: once for each array.</summary>
    public void Init(MovementData movement)
    {
        if (!movement.HasLimits)
            return;

        var limits = movement.Limits;
        for (var i = 0; i < _locations.Length; i++)
        {
            _locations[i] = _locationsArePercentageOfLimits
                ? movement.GetAbsoluteMovement(_locations[i])
                : Math.Clamp(_locations[i], Math.Min(limits.Min, limits.Max), Math.Max(limits.Min, limits.Max));
        }

        if (_thresholdIsPercentageOfLimits)
            _settleDistanceThreshold = Math.Clamp(_settleDistanceThreshold, 0, 1) * limits.Distance;
    }

    public void SetCurrentSettleLocationIndex(int index) => CurrentSettleLocationIndex = index;

    /// <summary>The locations are shared with the other one from now on.</summary>
    public void CopyValuesFrom(SettleOptionsDef other)
    {
        _useSettle = other._useSettle;
        _speed = other._speed;
        _easeType = other._easeType;
        _onlySettleWithinDistanceThreshold = other._onlySettleWithinDistanceThreshold;
        _thresholdIsPercentageOfLimits = other._thresholdIsPercentageOfLimits;
        _settleDistanceThreshold = other._settleDistanceThreshold;
        _locationsArePercentageOfLimits = other._locationsArePercentageOfLimits;
        _locations = other._locations;
    }
}
