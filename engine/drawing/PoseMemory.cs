namespace Engine;

/// <summary>
/// Where a renderer stood at the last two ticks, so that it can be drawn between them. What jumped, or is new, isn't blended.
/// What the player carries is remembered as seen from his head: it has to stay with a view that is fresher than any tick.
/// </summary>
internal sealed class PoseMemory
{
    Matrix4x4[] _before = [], _now = [];
    long _versions = -1;
    int _jumps;
    long _movedAt = -1;
    bool _isCarried;

    public void Remember(Renderer renderer, in TickView view)
    {
        var movers = renderer.Movers;
        var (versions, jumps) = (0L, 0);
        for (var i = 0; i < movers.Count; i++)
        {
            versions += movers[i].Version;
            jumps += movers[i].Jumps;
        }

        if (versions == _versions && !_isCarried)
            return;

        var isCarried = view.Carries(renderer.Transform);
        var isSmooth = _versions >= 0 && isCarried == _isCarried && jumps == _jumps && _now.Length == movers.Count;
        (_versions, _jumps, _isCarried, _movedAt) = (versions, jumps, isCarried, view.Tick);
        if (_now.Length != movers.Count)
            (_before, _now) = (new Matrix4x4[movers.Count], new Matrix4x4[movers.Count]);

        (_before, _now) = (_now, _before);
        for (var i = 0; i < _now.Length; i++)
            _now[i] = isCarried ? renderer.PlaceOf(i) * view.ToHead : renderer.PlaceOf(i);

        if (!isSmooth)
            _now.CopyTo(_before, 0);
    }

    public Matrix4x4 PlaceOf(Renderer renderer, int mover, in Moment moment)
    {
        if (_movedAt != moment.Tick || mover >= _now.Length)
            return renderer.PlaceOf(mover);

        var place = Matrix4x4.Lerp(_before[mover], _now[mover], moment.Share);
        return _isCarried ? place * moment.Head : place;
    }
}

/// <summary>How the player's head stood when a tick ended.</summary>
internal readonly record struct TickView(long Tick, Transform? Space, Matrix4x4 ToHead, HashSet<Transform> Held)
{
    /// <summary>Whether it hangs on the player, or in his hands.</summary>
    public bool Carries(Transform thing)
    {
        if (Space is null)
            return false;

        for (var place = thing; place is not null; place = place.Parent)
        {
            if (place == Space || Held.Contains(place))
                return true;
        }

        return false;
    }
}

/// <summary>When a picture is drawn: after this tick, by this share of the way to the next one, seen with this head.</summary>
internal readonly record struct Moment(long Tick, float Share, Matrix4x4 Head);
