namespace Engine;

/// <summary>
/// One run of the game with everything that changes while it lasts. What would be a mutable static elsewhere lives
/// in a state object of the run, so that a new run starts pristine and several can go on side by side, each on its own thread.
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

    /// <summary>The run that this thread plays.</summary>
    public static Run Current => _current ?? throw new InvalidOperationException("No run on this thread: create a Run first");

    /// <summary>Whether this thread plays a run at all.</summary>
    public static bool HasCurrent => _current is not null;

    /// <summary>The state object of this kind, made when first asked for.</summary>
    public static T Get<T>() where T : class, new() => Current.State<T>();

    public T State<T>() where T : class, new()
    {
        var slot = Slot<T>.INDEX;
        if (slot < _states.Length && _states[slot] is { } state)
            return System.Runtime.CompilerServices.Unsafe.As<T>(state);

        return Create<T>(slot);
    }

    T Create<T>(int slot) where T : class, new()
    {
        if (slot >= _states.Length)
            Array.Resize(ref _states, Math.Max(slot + 1, _states.Length * 2));

        var state = new T();
        // The constructor may have asked for itself on a detour: the first one stays.
        if (_states[slot] is T existing)
            return existing;

        _states[slot] = state;
        _creationOrder.Add(state);
        return state;
    }

    /// <summary>Makes this run the one that the calling thread plays.</summary>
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

/// <summary>Marks a static that may change although no run owns it, and says why that is harmless.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ProcessWideAttribute(string reason) : Attribute
{
    public string Reason { get; } = reason;
}
