/// <summary>The wall of comb that the construction bee fills. Some of its cells are always empty, others after each harvest.</summary>
internal sealed class HoneycombWall : Component
{
    const int MAX_REDRAWS = 20;

    /// <summary>
    /// Order matters: the cells that must never be emptied stand last, as _hiddenHexesCount counts
    /// from the end.
    /// </summary>
    internal required HoneycombHex[] _PotentialEmptyHexes;
    internal int _maxEmptyHexesCount = 1;

    /// <summary>So many of the last cells are never emptied, since the player may not see them.</summary>
    internal int _hiddenHexesCount;

    internal readonly Delegates _Delegates = new();

    /// <summary>
    /// Indices into _PotentialEmptyHexes, drawn anew each time the wall stops being full. The
    /// searches for empty cells look only at these.
    /// </summary>
    int[] _emptyHexIndices = [];
    HoneycombHex[] _nearbyHexesBuffer = [];
    bool _isFull = true;
    Vector3 _defaultPosition;
    Quaternion _defaultRotation;

    public VXCallback OnFilled { get; } = new();

    public bool IsFull => _isFull;

    /// <summary>Reaching full reports it. Leaving it empties other cells.</summary>
    public void SetIsFull(bool value)
    {
        // Repeated values do nothing, so cells are drawn and a full wall is reported only on a
        // change.
        if (value == _isFull)
            return;

        // Set before any cell is emptied. Each emptied cell calls back into SetIsFull(false)
        // through OnHexFillUpdated, and would start another draw if the wall still counted as
        // full.
        _isFull = value;
        if (!value)
        {
            EmptyRandomHexes();
            return;
        }

        _Delegates.OnWallFilled?.Invoke();
        OnFilled.Run();
    }

    /// <summary>The nearest empty cell within a radius. The distance from the wall doesn't count.</summary>
    public HoneycombHex? FindNearestEmptyHexWithinRadius(Vector3 position, float radius)
    {
        // The first match may lie exactly on the radius. After that only a strictly nearer cell
        // replaces it, so the earlier of two equals wins.
        var (nearest, minSqrDistance) = ((HoneycombHex?)null, radius * radius);
        foreach (var index in _emptyHexIndices)
        {
            var hex = _PotentialEmptyHexes[index];
            var sqrDistance = GetSqrDistance(position, hex.Center);
            if (!hex.IsFull && (nearest is null ? sqrDistance <= minSqrDistance : sqrDistance < minSqrDistance))
                (nearest, minSqrDistance) = (hex, sqrDistance);
        }

        return nearest;
    }

    /// <summary>The nearest cell, full or empty.</summary>
    public HoneycombHex FindNearestHex(Vector3 position)
    {
        // Needs at least one cell in the list, and so never returns null.
        var nearest = _PotentialEmptyHexes[0];
        foreach (var hex in _PotentialEmptyHexes)
        {
            if (GetSqrDistance(position, hex.Center) < GetSqrDistance(position, nearest.Center))
                nearest = hex;
        }

        return nearest;
    }

    /// <summary>Returns a shared buffer, of which only the first <paramref name="hexCount"/> entries count.</summary>
    public HoneycombHex[] GetEmptyHexesWithinRadius(Vector3 position, float radius, out int hexCount)
    {
        // Entries past the count may be left from an earlier call, and the next call overwrites
        // the buffer. It is as long as _emptyHexIndices, so it cannot overflow.
        hexCount = 0;
        foreach (var index in _emptyHexIndices)
        {
            var hex = _PotentialEmptyHexes[index];
            if (!hex.IsFull && GetSqrDistance(position, hex.Transform) < radius * radius)
                _nearbyHexesBuffer[hexCount++] = hex;
        }

        return _nearbyHexesBuffer;
    }

    public void ReturnToDefaultLocation()
    {
        // Detached from whatever carried it, then put back at the world pose taken in OnCreate.
        Transform.SetParent(null);
        Transform.SetPose(_defaultPosition, _defaultRotation);
    }

    protected override void OnCreate()
    {
        (_defaultPosition, _defaultRotation) = (Transform.Position, Transform.Rotation);
        // Capped by the number of cells: 5 wanted from a list of 3 gives 3.
        _emptyHexIndices = new int[Math.Min(_maxEmptyHexesCount, _PotentialEmptyHexes.Length)];
        _nearbyHexesBuffer = new HoneycombHex[_emptyHexIndices.Length];
    }

    protected override void OnEnable()
    {
        Hear(BeeKeeperCharacter.OnHarvestComplete, OnHarvestComplete);
        Hear(BeeKeeperCharacter.OnHarvestCanceled, OnHarvestCanceled);
        foreach (var hex in _PotentialEmptyHexes)
            Hear(hex.OnFillUpdated, OnHexFillUpdated);
    }

    /// <summary>
    /// _isFull starts out true, so this counts as a change and empties the first cells. It relies
    /// on the array made in OnCreate.
    /// </summary>
    protected override void OnStart() => SetIsFull(false);

    void EmptyRandomHexes()
    {
        // Writes the draw into _emptyHexIndices, without repeats. With 20 cells and 3 hidden, the
        // upper bound is 17.
        SequenceGenerator.GenerateRandomNonalloc(
            0,
            _PotentialEmptyHexes.Length - _hiddenHexesCount,
            _emptyHexIndices,
            allowRepeatValues: false,
            MAX_REDRAWS
        );
        foreach (var index in _emptyHexIndices)
            _PotentialEmptyHexes[index].SetFillAmount(0);
    }

    /// <summary>
    /// A cell that stops being full settles it without a search. Only when one fills are all the
    /// cells checked, including those that were not drawn.
    /// </summary>
    void OnHexFillUpdated(bool isFull) => SetIsFull(isFull && Array.TrueForAll(_PotentialEmptyHexes, static hex => hex.IsFull));

    void OnHarvestComplete() => SetIsFull(false);

    void OnHarvestCanceled()
    {
        // If the wall is already short of full, this changes nothing and the same cells stay
        // empty.
        SetIsFull(false);
        ReturnToDefaultLocation();
    }

    /// <summary>
    /// Drops the x part, as the wall faces along x. An offset of (3, 0.3, 0.4) gives 0.09 + 0.16 =
    /// 0.25, so callers compare with a squared radius.
    /// </summary>
    static float GetSqrDistance(Vector3 position, Transform hex) =>
        Vectors.ProjectOnPlane(hex.Position - position, Vector3.UnitX).LengthSquared();

    internal sealed class Delegates
    {
        public BasicEventData? OnWallFilled;
    }
}
