namespace Engine;

/// <summary>
/// One instance of the running game, owning all mutable global state. What would be a static lives in a state object of the
/// run, so that a new run starts clean and several can run in parallel, each on its own thread.
/// </summary>
public sealed partial class Run : IDisposable
{
    [ThreadStatic, ProcessWide("names the run of each thread")]
    static Run? _current;

    object?[] _states = new object?[64];
    readonly List<object> _creationOrder = [];
    int _lastId;

    public Run()
    {
        _current = this;
        _scenes = State<Scenes>();
    }

    /// <summary>The calling thread's run.</summary>
    public static Run Current => _current ?? throw new InvalidOperationException("No run on this thread: create a Run first");

    /// <summary>Whether the calling thread has a run.</summary>
    public static bool HasCurrent => _current is not null;

    /// <summary>The current run's state object of this type, created on first use.</summary>
    public static T Get<T>()
        where T : class, new() => Current.State<T>();

    public T State<T>()
        where T : class, new()
    {
        var slot = Slot<T>.INDEX;
        if (slot < _states.Length && _states[slot] is { } state)
            return System.Runtime.CompilerServices.Unsafe.As<T>(state);

        return Create<T>(slot);
    }

    T Create<T>(int slot)
        where T : class, new()
    {
        if (slot >= _states.Length)
            Array.Resize(ref _states, Math.Max(slot + 1, _states.Length * 2));

        var state = new T();
        // The constructor may have requested its own type indirectly: keep the instance stored first.
        if (_states[slot] is T existing)
            return existing;

        _states[slot] = state;
        _creationOrder.Add(state);
        return state;
    }

    /// <summary>Makes this the calling thread's run.</summary>
    public void MakeCurrent() => _current = this;

    internal int NextId() => ++_lastId;

    public void Dispose()
    {
        MakeCurrent();
        _scenes.Clear();
        for (var i = _creationOrder.Count - 1; i >= 0; i--)
            (_creationOrder[i] as IDisposable)?.Dispose();

        _current = null;
    }

    static class Slot<T>
    {
        public static readonly int INDEX = Interlocked.Increment(ref _slots);
    }

    [ProcessWide("numbers the kinds of state, the same for every run")]
    static int _slots = -1;
}

/// <summary>Marks a mutable static that no run owns, with the reason why that is safe.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ProcessWideAttribute(string reason) : Attribute
{
    public string Reason { get; } = reason;
}
