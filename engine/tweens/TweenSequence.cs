/*
 * Hands its time to one child at a time, and passes what a finished child leaves over to the next.
 * After the last child it counts a loop, then either finishes or rewinds the children and starts
 * again. A child that finishes is not marked as over until the sequence ends, so that it can
 * replay in later loops.
 */
namespace Engine;

/// <summary>Plays tweens one after the other, as one tween.</summary>
internal sealed class TweenSequence : TweenState
{
    readonly List<TweenState> _children = [];
    int _index,
        _loop;

    public List<TweenState> Children => _children;

    public override bool IsTargetDestroyed => base.IsTargetDestroyed || (_index < _children.Count && _children[_index].IsTargetDestroyed);

    public override bool Matches(in TweenKey key)
    {
        if (base.Matches(key))
            return true;

        foreach (var child in _children)
        {
            if (child.Matches(key))
                return true;
        }

        return false;
    }

    public override Quaternion AddedRotation(Transform transform) =>
        _index < _children.Count ? _children[_index].AddedRotation(transform) : Quaternion.Identity;

    public void Add(TweenState child)
    {
        child.Parent = this;
        _children.Add(child);
    }

    public override void End()
    {
        base.End();
        foreach (var child in _children)
            child.End();
    }

    public override void Reset()
    {
        base.Reset();
        _children.Clear();
        _index = _loop = 0;
    }

    protected override void Begin() { }

    protected override bool Play(ref float time)
    {
        var before = time;
        while (true)
        {
            for (; _index < _children.Count; _index++)
            {
                // With undelayed children of 1 s and 2 s and 1.5 s to spend, the first leaves 0.5
                // s, which the second uses in the same call.
                if (!_children[_index].Advance(ref time))
                    return false;

                // The manager skips children, so their Completed is raised here.
                _children[_index].Completed?.Invoke();
                if (IsOver)
                    return false;
            }

            LoopEnded?.Invoke();
            // An endless sequence of zero duration would loop for ever.
            if (IsOver || ++_loop == Loops || (Loops < 0 && time == before))
                return true;

            Restore();
        }
    }

    protected override void Restore()
    {
        // Goes backwards so that the earliest value is written last: after moves from 0 to 1 and 1
        // to 2, rewinding writes 1, then 0.
        for (var i = _children.Count - 1; i >= 0; i--)
            _children[i].Rewind();

        _index = 0;
    }

    public override void OnKilled()
    {
        if (_index < _children.Count)
            _children[_index].OnKilled();
    }
}
