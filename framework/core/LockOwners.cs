namespace Vorlix;

/// <summary>Those who hold a lock, each of them once. Whoever is destroyed holds nothing any more.</summary>
internal sealed class LockOwners
{
    readonly List<object> _owners = [];

    public bool IsLocked
    {
        get
        {
            for (var i = _owners.Count - 1; i >= 0; i--)
            {
                if (_owners[i].Live() is null)
                    _owners.RemoveAt(i);
            }

            return _owners.Count > 0;
        }
    }

    /// <returns>False if the owner holds the lock already.</returns>
    public bool Add(object owner)
    {
        if (_owners.Contains(owner))
            return false;

        _owners.Add(owner);
        return true;
    }

    /// <returns>False if the owner doesn't hold the lock.</returns>
    public bool Remove(object owner) => _owners.Remove(owner);

    public bool Contains(object owner) => _owners.Contains(owner);

    public void Clear() => _owners.Clear();

    /// <summary>The owners, for the log.</summary>
    public override string ToString() => string.Join(", ", _owners);
}
