/*
 * Keeps one array across refills: clearing only resets the count, and growing swaps in a larger
 * array, so a span handed out earlier may then point at the old one.
 */
namespace Engine;

/// <summary>A growable array that is refilled every frame and hands out spans to write into.</summary>
internal struct ScratchBuffer<T>
{
    T[] _items;

    public int Count { get; private set; }

    public readonly ReadOnlySpan<T> Items => _items.AsSpan(0, Count);

    public void Clear() => Count = 0;

    public Span<T> Append(int count)
    {
        Reserve(count);
        Count += count;
        return _items.AsSpan(Count - count, count);
    }

    /// <summary>
    /// With 5 items and an alignment of 4 this appends 3; the outer remainder turns a full 4 into
    /// 0.
    /// </summary>
    public void Align(int alignment) => Append((alignment - Count % alignment) % alignment);

    public void Reserve(int extra)
    {
        _items ??= new T[1024];
        if (Count + extra > _items.Length)
            Array.Resize(ref _items, Math.Max(Count + extra, _items.Length * 2));
    }

    public readonly ReadOnlySpan<T> WithPadding(int extra) => _items.AsSpan(0, Count + extra);
}
