using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Debounces the line of keys: new hints are shown once they have stood for a moment, so a sweeping gaze changes nothing.
/// </summary>
public sealed class SteadyHints
{
    const float SETTLE_TIME = 0.2f; // seconds

    readonly List<KeyHint> _shown = new(KeyHints.CAPACITY),
        _pending = new(KeyHints.CAPACITY);
    float _pendingSeconds;

    public ReadOnlySpan<KeyHint> Shown => CollectionsMarshal.AsSpan(_shown);

    ReadOnlySpan<KeyHint> Pending => CollectionsMarshal.AsSpan(_pending);

    /// <returns>Whether <see cref="Shown"/> has changed.</returns>
    public bool Update(ReadOnlySpan<KeyHint> hints, float seconds)
    {
        if (!hints.SequenceEqual(Pending))
        {
            _pending.Clear();
            _pending.AddRange(hints);
            _pendingSeconds = 0;
        }

        _pendingSeconds += seconds;
        if (_pendingSeconds < SETTLE_TIME || hints.SequenceEqual(Shown))
            return false;

        _shown.Clear();
        _shown.AddRange(hints);
        return true;
    }
}
