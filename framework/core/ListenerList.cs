namespace Vorlix;

/// <summary>The listeners of a callback list, and those who come and go while it runs.</summary>
internal sealed class ListenerList<T> where T : Delegate
{
    readonly List<T> _functions = [];
    List<T>? _pendingAdds, _pendingRemoves;

    // One mark, not a depth: after a run inside a run the list is free to change, and the outer run sees it.
    bool _running;

    public int Count => _functions.Count;

    public T this[int index] => _functions[index];

    public void Add(T listener)
    {
        if (_running)
            (_pendingAdds ??= []).Add(listener);
        else
            _functions.Add(listener);
    }

    public bool Remove(T listener)
    {
        if (!_running)
            return _functions.Remove(listener);

        (_pendingRemoves ??= []).Add(listener);
        return false;
    }

    public void BeginRun() => _running = true;

    public void EndRun()
    {
        _running = false;
        ResolveAllPending();
    }

    void ResolveAllPending()
    {
        if (_pendingAdds is { Count: > 0 })
        {
            _functions.AddRange(_pendingAdds);
            _pendingAdds.Clear();
        }

        if (_pendingRemoves is { Count: > 0 })
        {
            foreach (var listener in _pendingRemoves)
                _functions.Remove(listener);

            _pendingRemoves.Clear();
        }
    }
}
