/// <summary>
/// A gearbox for channels: sums a spinner's angle over several turns, scales it down, and snaps it to locations of its own.
/// </summary>
internal class RotationDataInterface : Component
{
    // Degrees. A jump of more than WRAP_THRESHOLD between two reports is the source passing 0.
    const float FULL_TURN = 360,
        WRAP_THRESHOLD = 300,
        SNAP_DISTANCE = 10;

    internal readonly Listeners _Listeners = new();
    internal readonly Delegates _Delegates = new();

    /// <summary>Output degrees for each degree of the source.</summary>
    internal float _scalingFactor = 0.25f;

    /// <summary>Output degrees. If none is within ten degrees when the source settles, the first is taken.</summary>
    internal IReadOnlyList<int> settleLocations = [];

    /// <summary>Source degrees, within one turn of the output.</summary>
    protected float _currentAmount;

    protected float _lastSourceAmount;
    protected int _lastSettleIndex;

    float Max => FULL_TURN / _scalingFactor;

    public void ResetRotation()
    {
        _currentAmount = _lastSourceAmount = 0;
        _Delegates.OnChange?.Invoke(0, 0);
        Settle();
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnSourceChange, OnSourceChange);
        Hear(_Listeners.OnSourceSettle, OnSourceSettle);
    }

    protected override void OnStart() => Log.Info($"Max = {Max}");

    void OnSourceChange(float amount, float normalized)
    {
        var delta = amount - _lastSourceAmount;
        if (Math.Abs(delta) > WRAP_THRESHOLD)
            delta -= MathF.CopySign(FULL_TURN, delta);

        _lastSourceAmount = amount;
        _currentAmount += delta;
        if (_currentAmount > Max)
            _currentAmount -= Max;
        else if (_currentAmount < 0)
            _currentAmount += Max;

        _Delegates.OnChange?.Invoke(_currentAmount * _scalingFactor, normalized);
    }

    void OnSourceSettle(int sourceIndex) => Settle();

    void Settle()
    {
        if (settleLocations.Count == 0)
            return;

        var position = _currentAmount * _scalingFactor;
        if (position > FULL_TURN - SNAP_DISTANCE)
            position = 0;

        var (nearest, minDistance) = (0, SNAP_DISTANCE);
        for (var i = 0; i < settleLocations.Count; i++)
        {
            var distance = Math.Abs(settleLocations[i] - position);
            if (distance < minDistance)
                (nearest, minDistance) = (i, distance);
        }

        _lastSettleIndex = nearest;
        _currentAmount = settleLocations[nearest] / _scalingFactor;
        _Delegates.OnSettle?.Invoke(nearest);
    }

    internal sealed class Listeners
    {
        public TwoFloatEventData? OnSourceChange;
        public IntEventData? OnSourceSettle;
    }

    internal sealed class Delegates
    {
        /// <summary>Output degrees, and the source's normalized amount.</summary>
        public TwoFloatEventData? OnChange;

        public IntEventData? OnSettle;
    }
}
