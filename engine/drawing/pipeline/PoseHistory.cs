namespace Engine;

/// <summary>
/// A renderer's matrices at the last two ticks, for interpolation. New and teleported objects aren't interpolated.
/// Objects that the player carries are stored relative to the head, so that they follow a view that is newer than the last tick.
/// </summary>
internal sealed class PoseHistory
{
    Matrix4x4[] _previous = [],
        _current = [];
    long _versions = -1;
    int _teleports;
    long _movedAtTick = -1;
    bool _isHeadRelative;

    public void Record(Renderer renderer, in PlayerSnapshot player)
    {
        var transforms = renderer.PoseTransforms;
        var (versions, teleports) = (0L, 0);
        for (var i = 0; i < transforms.Count; i++)
        {
            versions += transforms[i].Version;
            teleports += transforms[i].TeleportCount;
        }

        if (versions == _versions && !_isHeadRelative)
            return;

        var isHeadRelative = player.Carries(renderer.Transform);
        var canInterpolate =
            _versions >= 0 && isHeadRelative == _isHeadRelative && teleports == _teleports && _current.Length == transforms.Count;
        _versions = versions;
        _teleports = teleports;
        _isHeadRelative = isHeadRelative;
        _movedAtTick = player.Tick;
        if (_current.Length != transforms.Count)
            (_previous, _current) = (new Matrix4x4[transforms.Count], new Matrix4x4[transforms.Count]);

        (_previous, _current) = (_current, _previous);
        for (var i = 0; i < _current.Length; i++)
            _current[i] = isHeadRelative ? renderer.GetPoseMatrix(i) * player.WorldToHead : renderer.GetPoseMatrix(i);

        if (!canInterpolate)
            _current.CopyTo(_previous, 0);
    }

    public Matrix4x4 GetMatrix(Renderer renderer, int index, in FrameInfo frame)
    {
        if (_movedAtTick != frame.Tick || index >= _current.Length)
            return renderer.GetPoseMatrix(index);

        var matrix = Matrix4x4.Lerp(_previous[index], _current[index], frame.Interpolation);
        return _isHeadRelative ? matrix * frame.Head : matrix;
    }
}

/// <summary>The player's tracking space, head and held items at the end of a tick.</summary>
internal readonly record struct PlayerSnapshot(long Tick, Transform? TrackingSpace, Matrix4x4 WorldToHead, HashSet<Transform> Held)
{
    /// <summary>Whether the transform is below the tracking space or part of a held item.</summary>
    public bool Carries(Transform transform)
    {
        if (TrackingSpace is null)
            return false;

        for (var ancestor = transform; ancestor is not null; ancestor = ancestor.Parent)
        {
            if (ancestor == TrackingSpace || Held.Contains(ancestor))
                return true;
        }

        return false;
    }
}

/// <summary>
/// The frame being rendered: the last tick (-1 for no interpolation), the interpolation factor and the head's world matrix.
/// </summary>
internal readonly record struct FrameInfo(long Tick, float Interpolation, Matrix4x4 Head);
