namespace Engine;

/// <summary>A list that is filled anew for every picture and hands out room to write into.</summary>
internal struct Store<T>
{
    T[] _room;

    public int Count { get; private set; }

    public readonly ReadOnlySpan<T> All => _room.AsSpan(0, Count);

    public void Clear() => Count = 0;

    public Span<T> Take(int count)
    {
        Reserve(count);
        Count += count;
        return _room.AsSpan(Count - count, count);
    }

    public void Align(int step) => Take((step - Count % step) % step);

    public void Reserve(int more)
    {
        _room ??= new T[1024];
        if (Count + more > _room.Length)
            Array.Resize(ref _room, Math.Max(Count + more, _room.Length * 2));
    }

    public readonly ReadOnlySpan<T> WithRoom(int more) => _room.AsSpan(0, Count + more);
}
