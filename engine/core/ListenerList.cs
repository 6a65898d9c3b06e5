namespace Engine;

/// <summary>The listeners of a callback, with the additions and removals that are deferred while it runs.</summary>
internal sealed class ListenerList<T>
    where T : Delegate
{
    // Preallocated to avoid garbage during play. The lists still grow beyond it.
    const int PENDING_CAPACITY = 20;

    readonly List<T> _functions = [];
    readonly List<T> _pendingAdds = new(PENDING_CAPACITY),
        _pendingRemoves = new(PENDING_CAPACITY);

    // A flag, not a depth counter: after a nested run, changes apply at once and the outer run sees them.
    bool _running;

    public int Count => _functions.Count;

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

    /// <param name="call">Calls one listener. A <c>static</c> lambda avoids allocation.</param>
    public void Run<TValues>(TValues values, Action<T, TValues> call)
    {
        _running = true;
        for (var i = 0; i < _functions.Count; i++)
        {
            var listener = _functions[i];
            try
            {
                call(listener, values);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, listener.Target);
            }
        }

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
