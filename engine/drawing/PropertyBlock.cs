namespace Engine;

/// <summary>
/// Shader values by property id. A value is looked up in the renderer's block, then the material's, then
/// <see cref="Shader.Globals"/>, and last in the shader's defaults.
/// Colours are always given as authored, in sRGB; the shader declares which of its properties are colours, and gets those in linear
/// space. Components above 1 glow: see <see cref="Color.WithIntensity"/>.
/// </summary>
public sealed class PropertyBlock
{
    Entry[] _entries = [];
    int _count;

    public bool IsEmpty => _count == 0;

    internal bool HasTextures { get; private set; }

    /// <summary>Incremented by every change.</summary>
    internal int Version { get; private set; }

    public void Set(int id, float value) => Set(id, new Vector4(value, 0, 0, 0));

    public void Set(int id, Vector3 value) => Set(id, new Vector4(value, 0));

    public void Set(int id, Color value) => Set(id, value.ToVector());

    public void Set(int id, Vector4 value)
    {
        ref var entry = ref GetOrAdd(id);
        if (entry.Value == value)
            return;

        entry.Value = value;
        Version++;
    }

    public void Set(int id, Texture? value)
    {
        ref var entry = ref GetOrAdd(id);
        if (entry.Texture == value)
            return;

        entry.Texture = value;
        HasTextures = true;
        Version++;
    }

    public bool Has(int id) => IndexOf(id) >= 0;

    public bool TryGet(int id, out Vector4 value)
    {
        var index = IndexOf(id);
        value = index < 0 ? default : _entries[index].Value;
        return index >= 0;
    }

    /// <summary>The value, or zero if this block doesn't have it.</summary>
    public Vector4 GetVector(int id) => TryGet(id, out var value) ? value : default;

    public float GetFloat(int id) => GetVector(id).X;

    public Color GetColor(int id) => Color.FromVector(GetVector(id));

    public Texture? GetTexture(int id) => IndexOf(id) is >= 0 and var index ? _entries[index].Texture : null;

    public void Remove(int id)
    {
        var index = IndexOf(id);
        if (index < 0)
            return;

        _entries[index] = _entries[--_count];
        _entries[_count] = default;
        Version++;
    }

    public void Clear()
    {
        if (_count == 0)
            return;

        Array.Clear(_entries);
        _count = 0;
        HasTextures = false;
        Version++;
    }

    /// <summary>Replaces all values with those of the other block.</summary>
    public void CopyFrom(PropertyBlock other)
    {
        if (_entries.Length < other._count)
            Array.Resize(ref _entries, other._entries.Length);

        Array.Clear(_entries);
        Array.Copy(other._entries, _entries, other._count);
        _count = other._count;
        HasTextures = other.HasTextures;
        Version++;
    }

    /// <summary>
    /// Sets all values of two blocks to their blend. A value that only one has is taken as it is; textures change halfway.
    /// </summary>
    public void Lerp(PropertyBlock from, PropertyBlock to, float t)
    {
        Blend(from, to, t, isNearer: t < 0.5f);
        Blend(to, from, 1 - t, isNearer: t >= 0.5f);

        void Blend(PropertyBlock own, PropertyBlock other, float towardsOther, bool isNearer)
        {
            foreach (var entry in own._entries.AsSpan(0, own._count))
            {
                var isShared = other.TryGet(entry.Id, out var otherValue);
                if (isShared && !isNearer)
                    continue;

                Set(entry.Id, isShared ? Vector4.Lerp(entry.Value, otherValue, towardsOther) : entry.Value);
                Set(entry.Id, entry.Texture);
            }
        }
    }

    int IndexOf(int id)
    {
        for (var i = 0; i < _count; i++)
        {
            if (_entries[i].Id == id)
                return i;
        }

        return -1;
    }

    ref Entry GetOrAdd(int id)
    {
        var index = IndexOf(id);
        if (index < 0)
        {
            if (_count == _entries.Length)
                Array.Resize(ref _entries, Math.Max(4, _count * 2));

            index = _count++;
            _entries[index].Id = id;
            Version++;
        }

        return ref _entries[index];
    }

    struct Entry
    {
        public int Id;
        public Vector4 Value;
        public Texture? Texture;
    }
}
