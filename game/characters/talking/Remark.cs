/// <summary>On a channel, has a character say the next of some trees, each in turn. It never talks over the character.</summary>
internal sealed class Remark : Component
{
    internal required TalkingCharacter _Character;

    /// <summary>Trees that the character speaks, and that end by themselves.</summary>
    internal required IReadOnlyList<TextTreeData> _Trees;

    /// <summary>Whether a tree fits the moment. Others are skipped, so at least one has to fit.</summary>
    internal Func<TextTreeData, bool> _IsApt = static _ => true;

    internal readonly Listeners _Listeners = new();

    int _next;

    protected override void OnEnable() => Hear(_Listeners.OnRemark, Say);

    void Say()
    {
        for (var tries = 1; tries < _Trees.Count && !_IsApt(_Trees[_next]); tries++)
            _next = (_next + 1) % _Trees.Count;

        if (_Character.PlayTextTree(_Trees[_next]) is not null)
            _next = (_next + 1) % _Trees.Count;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnRemark;
    }
}
