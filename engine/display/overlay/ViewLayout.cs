namespace Engine;

/// <summary>
/// Finds room for one thing that is laid over the view, such as a speech bubble or the line of keys: near its own place, but off what the
/// player should see.
/// </summary>
public sealed class ViewLayout
{
    // In halves of the room's height, by which a place may be farther away and still be as good.
    const float WEIGHT_OF_MIDDLE = 0.05f, // at the room's side, against the middle
        RELUCTANCE = 0.3f, // of the way from the last place
        MAX_RELUCTANCE = 0.15f;

    const float RIM = 0.05f; // the share of an area that may be covered in a clear place

    const float SLIDE_TIME = 0.08f; // seconds for most of the way to another place
    const float ARRIVAL = 0.001f; // less than a pixel

    readonly List<(ViewArea Area, float Weight, bool IsCrossed)> _kept = [];
    readonly List<ViewArea> _obstacles = [],
        _jumped = [];
    readonly List<float> _columns = [],
        _rows = [];

    (ViewArea Place, float Effort)? _other;
    (ViewArea Area, float Weight)? _near;
    (Vector2 Tip, float Weight)? _tail;

    // From its own place: where it goes, where it had better be by now, and where it is.
    Vector2? _target;
    Vector2 _better,
        _shift;
    float _steadySeconds;

    /// <summary>Seconds for which another place must be better before anything moves there.</summary>
    public float SettleTime { get; init; }

    /// <summary>What a way to the side costs, as a share of one upwards or downwards.</summary>
    public float EffortAside { get; init; } = 1;

    /// <summary>The share of an area that may be covered without harm.</summary>
    public float Tolerance { get; init; }

    /// <summary>Leaves the thing in its own place unless there is one in which it covers nothing that it doesn't cover anyway.</summary>
    public bool MovesOnlyToClearPlaces { get; init; }

    /// <summary>Forgets what to keep clear, what to stay near and the other place, before that is added anew.</summary>
    public void Clear()
    {
        _kept.Clear();
        _obstacles.Clear();
        _jumped.Clear();
        (_other, _near, _tail) = (null, null, null);
    }

    /// <summary>Forgets the last place too. The next one is taken at once.</summary>
    public void Reset() => _target = null;

    /// <param name="weight">How far the thing goes to leave the whole area clear, in halves of the room's height.</param>
    /// <param name="isCrossed">The thing's tail leads over the area anyway.</param>
    public void KeepClear(in ViewArea area, float weight, bool isCrossed = false) => _kept.Add((area, weight, isCrossed));

    /// <summary>For an area that the thing may cover in its own place, but not move over.</summary>
    public void KeepOff(in ViewArea area) => _obstacles.Add(area);

    /// <summary>For an area that the thing must not slide across on its way to another place: it is there at once.</summary>
    public void JumpOver(in ViewArea area) => _jumped.Add(area);

    /// <summary>Offers a second place of the thing's own, on the other side of what it belongs to.</summary>
    /// <param name="effort">What the way there costs, in halves of the room's height.</param>
    public void Offer(in ViewArea place, float effort) => _other = (place, effort);

    /// <summary>Keeps the thing at an area, such as a bubble around its speaker.</summary>
    /// <param name="weight">What the gap between them costs, as a share of a way of the same length.</param>
    public void StayNear(in ViewArea area, float weight) => _near = (area, weight);

    /// <summary>Gives the thing a tail, as a bubble has, that leads aside from its tip and then up or down to the thing.</summary>
    /// <param name="weight">How far the thing goes for a tail that crosses nothing, in halves of the room's height.</param>
    public void AddTail(Vector2 tip, float weight) => _tail = (tip, weight);

    /// <summary>Whether the thing is away from its own place, or covers in it what is to be clear. If not, no obstacle matters.</summary>
    public bool MayMove(in ViewArea own)
    {
        if (_target is { } target && target != Vector2.Zero)
            return true;

        foreach (var (area, _, _) in _kept)
        {
            if (area.ShareCoveredBy(own) > Tolerance)
                return true;
        }

        return false;
    }

    /// <param name="own">The thing in its own place.</param>
    /// <param name="room">What it must not leave.</param>
    /// <param name="seconds">Since the last update.</param>
    /// <returns>The way from its own place.</returns>
    public Vector2 UpdateShift(in ViewArea own, in ViewArea room, float seconds)
    {
        var better = FindShift(own, room);
        if (_target is null)
            _shift = better;

        var isSteady = Vector2.Distance(better, _better) < 0.01f * room.Size.X;
        _steadySeconds = (isSteady ? _steadySeconds : 0) + seconds;
        _better = better;
        if (_target is null || _steadySeconds >= SettleTime)
            _target = better;

        if (IsJump(own.Moved(_shift), _target.Value - _shift))
            _shift = _target.Value;

        _shift = Vector2.Lerp(_shift, _target.Value, 1 - MathF.Exp(-seconds / SLIDE_TIME));
        if (Vector2.Distance(_shift, _target.Value) < ARRIVAL)
            _shift = _target.Value;

        return _shift;
    }

    /// <summary>Whether a place on the way covers more of an area to jump over than both ends do.</summary>
    bool IsJump(in ViewArea from, Vector2 way)
    {
        const int STEPS = 4;
        foreach (var area in _jumped)
        {
            var atEnds = Math.Max(area.ShareCoveredBy(from), area.ShareCoveredBy(from.Moved(way)));
            for (var step = 1; step < STEPS; step++)
            {
                if (area.ShareCoveredBy(from.Moved(way * step / STEPS)) > atEnds + RIM)
                    return true;
            }
        }

        return false;
    }

    Vector2 FindShift(in ViewArea own, in ViewArea room)
    {
        _columns.Clear();
        _rows.Clear();
        var (min, max) = (room.Low, Vector2.Max(room.Low, room.High - own.Size));
        AddPlace(own.Low);
        if (_other is { Place.Low: var other })
            AddPlace(other);

        // Not beside the obstacles: along the edge of what a hand moves, it would move too.
        foreach (var (area, _, _) in _kept)
        {
            AddPlace(area.Low - own.Size);
            AddPlace(area.High);
        }

        // Most places, and most columns as a whole, are farther away than the best place is costly.
        var (best, lowestCost, unit) = (Vector2.Zero, float.PositiveInfinity, room.Size.Y / 2);
        foreach (var x in _columns)
        {
            if (EffortOf(own, new Vector2(x - own.Low.X, 0), unit) >= lowestCost)
                continue;

            foreach (var y in _rows)
            {
                var shift = new Vector2(x, y) - own.Low;
                if (EffortOf(own, shift, unit) >= lowestCost)
                    continue;

                var cost = CostOf(own, shift, room, lowestCost);
                if (cost < lowestCost)
                    (best, lowestCost) = (shift, cost);
            }
        }

        return best;

        void AddPlace(Vector2 low)
        {
            low = Vector2.Clamp(low, min, max);
            if (!_columns.Contains(low.X))
                _columns.Add(low.X);
            if (!_rows.Contains(low.Y))
                _rows.Add(low.Y);
        }
    }

    float EffortOf(in ViewArea own, Vector2 shift, float unit)
    {
        var effort = LengthOf(shift) / unit;
        return _other is var (place, toOther) ? Math.Min(effort, toOther + LengthOf(own.Low + shift - place.Low) / unit) : effort;
    }

    float LengthOf(Vector2 way) => (way * new Vector2(EffortAside, 1)).Length();

    /// <param name="limit">From here on, it doesn't matter how high the cost is.</param>
    float CostOf(ViewArea own, Vector2 shift, in ViewArea room, float limit)
    {
        var place = own.Moved(shift);
        var unit = room.Size.Y / 2;
        var cost = EffortOf(own, shift, unit) + WEIGHT_OF_MIDDLE * MathF.Abs(place.Centre.X - room.Centre.X) / room.Size.X;
        if (_target is { } target)
            cost += Math.Min(MAX_RELUCTANCE, RELUCTANCE * Vector2.Distance(shift, target) / unit);

        if (_near is var (near, weightOfGap))
            cost += weightOfGap * near.GapTo(place) / unit;

        // The root, because a word without its first letter is as good as covered.
        foreach (var (area, weight, _) in _kept)
        {
            if (cost >= limit)
                break;

            if (MovesOnlyToClearPlaces && IsMovedOver(area))
                return float.PositiveInfinity;

            cost += weight * MathF.Sqrt(Math.Max(0, area.ShareCoveredBy(place) - Tolerance));
        }

        foreach (var area in _obstacles)
        {
            if (cost >= limit || IsMovedOver(area))
                return float.PositiveInfinity;
        }

        return _tail is var (tip, weightOfTail) && cost < limit ? cost + weightOfTail * MathF.Sqrt(FindCrossedShare(place, tip)) : cost;

        bool IsMovedOver(in ViewArea area) => area.ShareCoveredBy(place) is > RIM and var share && share > area.ShareCoveredBy(own);
    }

    /// <summary>The share of a tail that lies over what is to be clear, 0 to 1.</summary>
    float FindCrossedShare(in ViewArea place, Vector2 tip)
    {
        const int STEPS = 8;
        const float ROOT = 0.3f; // of the width, from the middle
        var aside = ROOT * place.Size.X;
        var root = new Vector2(Math.Clamp(tip.X, place.Centre.X - aside, place.Centre.X + aside), place.Centre.Y);
        var (corner, crossed) = (new Vector2(root.X, tip.Y), 0);
        for (var step = 1; step < STEPS; step++)
        {
            var share = step / (float)STEPS;
            var point = Vector2.Lerp(Vector2.Lerp(tip, corner, share), Vector2.Lerp(corner, root, share), share);
            if (!place.Contains(point) && IsToBeClear(point))
                crossed++;
        }

        return crossed / (float)STEPS;
    }

    bool IsToBeClear(Vector2 point)
    {
        foreach (var (area, _, isCrossed) in _kept)
        {
            if (!isCrossed && area.Contains(point))
                return true;
        }

        return false;
    }
}
