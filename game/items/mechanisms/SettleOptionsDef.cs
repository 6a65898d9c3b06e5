/// <summary>Where and how a mechanism comes to rest when it is released.</summary>
internal sealed class SettleOptionsDef
{
    internal bool _useSettle;

    /// <summary>Movement units per second.</summary>
    internal float _speed = 1;

    internal Ease _easeType = Ease.Linear;
    internal bool _onlySettleWithinDistanceThreshold;

    /// <summary>The threshold is a fraction (0 to 1) of the range between the limits.</summary>
    internal bool _thresholdIsPercentageOfLimits;

    internal float _settleDistanceThreshold = 1;

    /// <summary>The locations are fractions (0 to 1) of the range between the limits.</summary>
    internal bool _locationsArePercentageOfLimits;

    internal float[] _locations = [];

    public bool UseSettle => _useSettle;
    public float Speed => _speed;
    public Ease EaseType => _easeType;
    public bool OnlySettleWithinDistanceThreshold => _onlySettleWithinDistanceThreshold;
    public float[] Locations => _locations;

    /// <summary>The mean distance between neighbouring settle locations, or 0 if there is only one.</summary>
    public float LocationSpacing => _locations.Length < 2 ? 0 : (_locations.Max() - _locations.Min()) / (_locations.Length - 1);

    /// <summary>Index of the settle location last reached.</summary>
    public int CurrentSettleLocationIndex { get; private set; }

    /// <summary>Converts fractions to absolute amounts, in place. Call it only once per locations array.</summary>
    public void Init(MovementData movement)
    {
        if (!movement.HasLimits)
            return;

        for (var i = 0; i < _locations.Length; i++)
            _locations[i] = _locationsArePercentageOfLimits ? movement.GetAbsoluteMovement(_locations[i]) : movement.Clamp(_locations[i]);

        if (_thresholdIsPercentageOfLimits)
            _settleDistanceThreshold = Math.Clamp(_settleDistanceThreshold, 0, 1) * movement.Limits.Distance;
    }

    /// <returns>
    /// Index of the settle location nearest to a movement amount (the first, on a tie), or -1 if none is within the threshold.
    /// </returns>
    public int FindNearestLocation(float amount)
    {
        var (nearest, minDistance) = (-1, _onlySettleWithinDistanceThreshold ? _settleDistanceThreshold : float.PositiveInfinity);
        for (var i = 0; i < _locations.Length; i++)
        {
            var distance = MathF.Abs(_locations[i] - amount);
            if (distance < minDistance)
                (nearest, minDistance) = (i, distance);
        }

        return nearest;
    }

    public void SetCurrentSettleLocationIndex(int index) => CurrentSettleLocationIndex = index;

    /// <summary>Shallow copy: both instances then share one locations array.</summary>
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
