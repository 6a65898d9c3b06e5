namespace Engine;

/// <summary>One animator's parameter values. While a clip drives a float, its curve overrides the value set by code.</summary>
internal sealed class ParameterSet
{
    readonly AnimatorGraph _graph;

    // A double holds every int and every float exactly.
    readonly double[] _values;
    readonly (double Sum, float Weight)[] _driven;
    readonly bool[] _isConsumed;

    public ParameterSet(AnimatorGraph graph)
    {
        _graph = graph;
        _values = new double[graph.Parameters.Count];
        _driven = new (double, float)[_values.Length];
        _isConsumed = new bool[_values.Length];
        Reset();
    }

    public void Reset()
    {
        for (var i = 0; i < _values.Length; i++)
            _values[i] = _graph.Parameters[i].Initial;

        Array.Clear(_driven);
        Array.Clear(_isConsumed);
    }

    public bool IsTrigger(int index) => _graph.Parameters[index].Kind == ParameterKind.Trigger;

    public double Get(int index)
    {
        var (sum, weight) = _driven[index];
        return weight == 0 ? _values[index] : _values[index] * (1 - Math.Min(1, weight)) + sum / Math.Max(1, weight);
    }

    /// <summary>Unknown parameters read as 0.</summary>
    public double Get(NameHash parameter) => _graph.IndexOf(parameter) is >= 0 and var index ? Get(index) : 0;

    /// <summary>Does nothing if the parameter is unknown or of another kind.</summary>
    public void Set(NameHash parameter, ParameterKind kind, double value)
    {
        var index = _graph.IndexOf(parameter);
        if (index >= 0 && _graph.Parameters[index].Kind == kind)
            _values[index] = value;
    }

    public void ClearDriven() => Array.Clear(_driven);

    public void Drive(NameHash parameter, float value, float weight)
    {
        var index = _graph.IndexOf(parameter);
        if (index >= 0)
            _driven[index] = (_driven[index].Sum + value * weight, _driven[index].Weight + weight);
    }

    /// <summary>Marks a trigger as consumed. It is reset only after all layers have seen it.</summary>
    public void Consume(int index) => _isConsumed[index] = IsTrigger(index);

    public void ResetConsumedTriggers()
    {
        for (var i = 0; i < _isConsumed.Length; i++)
        {
            if (_isConsumed[i])
                _values[i] = 0;

            _isConsumed[i] = false;
        }
    }
}
