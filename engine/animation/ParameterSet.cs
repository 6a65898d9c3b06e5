namespace Engine;

/// <summary>The parameters of one animator. A clip that drives a float covers, for as long as it plays, what code has set.</summary>
internal sealed class ParameterSet
{
    readonly AnimatorGraph _graph;
    // Holds every int and every float exactly.
    readonly double[] _values;
    readonly (double Sum, float Weight)[] _driven;
    readonly bool[] _isUsed;

    public ParameterSet(AnimatorGraph graph)
    {
        _graph = graph;
        _values = new double[graph.Parameters.Count];
        _driven = new (double, float)[_values.Length];
        _isUsed = new bool[_values.Length];
        Reset();
    }

    public void Reset()
    {
        for (var i = 0; i < _values.Length; i++)
            _values[i] = _graph.Parameters[i].Initial;

        Array.Clear(_driven);
        Array.Clear(_isUsed);
    }

    public bool IsTrigger(int place) => _graph.Parameters[place].Kind == ParameterKind.Trigger;

    public double Get(int place)
    {
        var (sum, weight) = _driven[place];
        return weight == 0 ? _values[place] : _values[place] * (1 - Math.Min(1, weight)) + sum / Math.Max(1, weight);
    }

    /// <summary>Those that the graph doesn't have read as 0.</summary>
    public double Get(NameHash parameter) => _graph.PlaceOf(parameter) is >= 0 and var place ? Get(place) : 0;

    /// <summary>Writing one that the graph doesn't have, or that is of another kind, does nothing.</summary>
    public void Set(NameHash parameter, ParameterKind kind, double value)
    {
        var place = _graph.PlaceOf(parameter);
        if (place >= 0 && _graph.Parameters[place].Kind == kind)
            _values[place] = value;
    }

    public void ForgetDriven() => Array.Clear(_driven);

    public void Drive(NameHash parameter, float value, float weight)
    {
        var place = _graph.PlaceOf(parameter);
        if (place >= 0)
            _driven[place] = (_driven[place].Sum + value * weight, _driven[place].Weight + weight);
    }

    /// <summary>A trigger that opened a way is spent, once all layers have had their look at it.</summary>
    public void UseUp(int place) => _isUsed[place] = IsTrigger(place);

    public void DropUsed()
    {
        for (var i = 0; i < _isUsed.Length; i++)
        {
            if (_isUsed[i])
                _values[i] = 0;

            _isUsed[i] = false;
        }
    }
}
