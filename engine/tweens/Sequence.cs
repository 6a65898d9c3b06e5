/*
 * Plays child tweens in list order on one time budget. Play hands the time to the present part
 * through Advance, and what that part leaves over flows into the next within the same call. After
 * the last part a loop ends, and Restore rewinds the parts for another.
 */
namespace Engine;

/// <summary>Tweens one after the other, as one tween.</summary>
internal sealed class Sequence : TweenWork
{
    /// <summary>
    /// Index of the present part; it equals the count once the last is done, hence the bounds
    /// checks.
    /// </summary>
    readonly List<TweenWork> _parts = [];
    int _part, _loop;

    public List<TweenWork> Parts => _parts;

    /// <summary>
    /// A later part that is lost doesn't count until its turn comes.
    /// </summary>
    public override bool IsLost => base.IsLost || (_part < _parts.Count && _parts[_part].IsLost);

    public override bool IsFoundBy(in TweenKey key)
    {
        if (base.IsFoundBy(key))
            return true;

        foreach (var part in _parts)
        {
            if (part.IsFoundBy(key))
                return true;
        }

        return false;
    }

    public override Quaternion TurnOf(Transform place) => _part < _parts.Count ? _parts[_part].TurnOf(place) : Quaternion.Identity;

    public void Add(TweenWork part)
    {
        part.Whole = this;
        _parts.Add(part);
    }

    public override void End()
    {
        base.End();
        foreach (var part in _parts)
            part.End();
    }

    public override void Clear()
    {
        base.Clear();
        _parts.Clear();
        _part = _loop = 0;
    }

    protected override void Begin() { }

    protected override bool Play(ref float time)
    {
        var before = time;
        while (true)
        {
            for (; _part < _parts.Count; _part++)
            {
                if (!_parts[_part].Advance(ref time))
                    return false;

                // This callback may end the whole sequence, so IsOver is checked before moving on.
                _parts[_part].Completed?.Invoke();
                if (IsOver)
                    return false;
            }

            LoopEnded?.Invoke();
            // What takes no time would go round for ever.
            if (IsOver || ++_loop == Loops || (Loops < 0 && time == before))
                return true;

            Restore();
        }
    }

    protected override void Restore()
    {
        // Backwards, so that the earliest start value is written last: after 0 to 1 and 1 to 3, it
        // writes 1, then 0.
        for (var i = _parts.Count - 1; i >= 0; i--)
            _parts[i].Rewind();

        _part = 0;
    }

    public override void TakeBack()
    {
        if (_part < _parts.Count)
            _parts[_part].TakeBack();
    }
}
