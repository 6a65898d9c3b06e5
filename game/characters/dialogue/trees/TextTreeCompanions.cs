/// <summary>Makes a running tree jump to one of some lines when a channel is raised.</summary>
internal sealed class TextTreeControllerLineJump : Component, IContentCheck
{
    internal required TextTreeController _TextTreeController;
    internal Type _chooseLineType;
    internal required string[] _lineTokens;

    /// <summary>The most jumps. No limit unless above 0.</summary>
    internal int _triggerLimit = -1;

    [Hears]
    internal BasicEventData? _listener;

    [Hears]
    internal BoolEventData? _boolListener;
    internal BoolValue _requiredBoolValue;

    int _lineIndex,
        _triggeredCount;

    /// <summary>Random never takes the same line twice in a row.</summary>
    public enum Type
    {
        Sequential = 0,
        Randomize = 1,
    }

    public enum BoolValue
    {
        False = 0,
        True = 1,
        Either = 2,
    }

    public void JumpToLine(bool value)
    {
        if (_requiredBoolValue == BoolValue.Either || value == (_requiredBoolValue == BoolValue.True))
            JumpToLine();
    }

    public void JumpToLine()
    {
        if (!_TextTreeController.IsActive || _lineTokens.Length == 0 || (_triggerLimit > 0 && _triggeredCount++ >= _triggerLimit))
            return;

        var token = GetNextLine();
        Log.Info($"Jump to line {token}");
        _TextTreeController.JumpToLine(token);
    }

    public void IncrementLineIndex() => _lineIndex = Wrap(_lineIndex + 1);

    public int GetRandomizedLineIndex()
    {
        var index = RandomSource.Gameplay.Range(0, _lineTokens.Length);
        return index == _lineIndex ? Wrap(index + 1) : index;
    }

    public IEnumerable<string> FindContentProblems() =>
        _lineTokens
            .Where(token => !_TextTreeController.TextTree.ContainsToken(token, out _))
            .Select(static token => $"jumps to \"{token}\", which is none of its tree's lines");

    protected override void OnEnable()
    {
        Hear(_listener, JumpToLine);
        Hear(_boolListener, JumpToLine);
    }

    int Wrap(int index) => index < _lineTokens.Length ? index : 0;

    string GetNextLine()
    {
        if (_chooseLineType == Type.Randomize)
            return _lineTokens[_lineIndex = GetRandomizedLineIndex()];

        var token = _lineTokens[_lineIndex];
        IncrementLineIndex();
        return token;
    }
}

/// <summary>
/// Answers what the player does in the middle of a talk with a line of its tree that nothing links to, and that doesn't end the tree. The
/// line that this broke off comes again afterwards. While a task stands, its twins answer.
/// </summary>
internal sealed class TextTreeAside : Component, IContentCheck
{
    internal required TextTreeData _tree;
    internal required string _lineToken;

    [Hears]
    internal required BasicEventData _listener;

    TextTreeController? _controller;

    public IEnumerable<string> FindContentProblems() =>
        _tree.GetIndexOfToken(_lineToken) < 0 ? [$"says \"{_lineToken}\", which is none of its tree's lines"] : [];

    protected override void OnCreate() => _controller = TextTreeManager.GetController(_tree);

    protected override void OnEnable() => Hear(_listener, Answer);

    void Answer()
    {
        if (_controller is not { IsActive: true } || _tree.ReachedEnd() || _tree.IsTaskPending)
            return;

        var brokenOff = _tree.GetActiveMessage().MessageToken;
        if (brokenOff == _lineToken)
            return;

        _controller.JumpToLine(_lineToken);
        _tree.SetOverrideForNextLine(new TextTreeLineOverride(brokenOff));
    }
}

/// <summary>Redirects the next advance of a running tree.</summary>
internal sealed class TextTreeControllerOverrideNextLine : Component, IContentCheck
{
    internal required TextTreeController _TextTreeController;
    internal List<TextTreeLineOverride> _lineOverrides = [];

    public void OverrideNextLine(TextTreeLineOverride lineOverride)
    {
        if (_TextTreeController.IsActive)
            _TextTreeController.TextTree.SetOverrideForNextLine(lineOverride);
    }

    /// <summary>Does nothing unless a listed override has this term.</summary>
    public void OverrideNextLine(string lineToken)
    {
        if (_lineOverrides.FindIndex(listed => listed.lineToken == lineToken) is >= 0 and var index)
            OverrideNextLine(index);
    }

    /// <summary>The index is clamped to the list.</summary>
    public void OverrideNextLine(int overrideIndex)
    {
        if (_lineOverrides.Count > 0)
            OverrideNextLine(_lineOverrides[Math.Clamp(overrideIndex, 0, _lineOverrides.Count - 1)]);
    }

    public IEnumerable<string> FindContentProblems() =>
        _lineOverrides
            .Where(listed => _TextTreeController.TextTree.GetIndexOfToken(listed.lineToken) < 0)
            .Select(static listed => $"leads to \"{listed.lineToken}\", which is none of its tree's lines");
}

/// <summary>Gives a running tree the translations of some terms as the arguments of its next lines.</summary>
internal sealed class TextTreeControllerParamInjector : Component
{
    internal required TextTreeController _TextTreeController;

    [Term]
    internal string[] _paramTokens = [];
    internal bool _overrideColor;
    internal Color _color;
    internal readonly Listeners _Listeners = new();

    public void InjectParams()
    {
        if (_TextTreeController.IsActive)
            _TextTreeController.InjectParams([.. _paramTokens.DefaultIfEmpty("").Select(term => Colour(Localisation.Translate(term)))]);
    }

    public void OverrideParams(string[] tokens) => _paramTokens = tokens;

    /// <summary>Replaces the first term.</summary>
    public void OverrideParam(string token) => _paramTokens = [token, .. _paramTokens.Skip(1)];

    protected override void OnEnable() => Hear(_Listeners.OnInjectParams, InjectParams);

    string Colour(string text) => _overrideColor ? $"<color=#{_color.ToHex()}>{text}</color>" : text;

    internal sealed class Listeners
    {
        public BasicEventData? OnInjectParams;
    }
}
