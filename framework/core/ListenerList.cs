namespace Vorlix;

/// <summary>The listeners of a callback list, and those who come and go while it runs.</summary>
internal sealed class ListenerList<T> where T : Delegate
{
    // So many can wait without making garbage in the middle of the game. For more there is room as well.
    const int PENDING_CAPACITY = 20;

    readonly List<T> _functions = [];
    readonly List<T> _pendingAdds = new(PENDING_CAPACITY), _pendingRemoves = new(PENDING_CAPACITY);

    // One mark, not a depth: after a run inside a run the list is free to change, and the outer run sees it.
    bool _running;

    public int Count => _functions.Count;

    public T this[int index] => _functions[index];

    public void Add(T listener)
    {
        if (_running)
            _pendingAdds.Add(listener);
        else
            _functions.Add(listener);
    }

    public bool Remove(T listener)
    {
        if (!_running)
            return _functions.Remove(listener);

        _pendingRemoves.Add(listener);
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
        if (_pendingAdds.Count + _pendingRemoves.Count == 0)
            return;

        _functions.AddRange(_pendingAdds);
        foreach (var listener in _pendingRemoves)
            _functions.Remove(listener);

        _pendingAdds.Clear();
        _pendingRemoves.Clear();
    }
}
