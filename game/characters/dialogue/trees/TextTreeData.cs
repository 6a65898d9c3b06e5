/// <summary>One speaker's lines and the links between them. The cursor lives here too, so a tree plays in one place at a time.</summary>
internal sealed partial class TextTreeData : DataAsset, IContentCheck
{
    /// <summary>Passes the index of a line.</summary>
    public sealed class LineEvent : VXEvent<int>;

    public const string END_TOKEN = "END";

    internal TalkingCharacterAnimData? _TalkingCharacter;
    internal List<TextLine> textLinesList = [];

    /// <summary>Replaces the lines' own animations if it has one entry for each line.</summary>
    internal Animations[] _anims = [];
    internal readonly Delegates _Delegates = new();

    int _lastIndex,
        _cachedTextLinesCount;
    bool _reachedEndOverride;
    TextTreeLineOverride? _nextLineOverride;

    /// <summary>Runs with the line's index.</summary>
    public LineEvent OnLineStart { get; } = new();

    public VXCallback<TextTreeData> OnTreeStarted { get; } = new();
    public VXCallback<TextTreeData> OnTreeComplete { get; } = new();
    public VXCallback<TextTreeData> OnTreeCanceled { get; } = new();

    /// <summary>Runs only for a tree with a talking character, and not for the first line.</summary>
    public VXCallback<Animations> OnTreeAdvanced { get; } = new();

    public IReadOnlyList<TextLine> TextLines => textLinesList;
    public Animations[] Anims => _anims;
    public TalkingCharacterAnimData? TalkingCharacter => _TalkingCharacter;
    public int CurrentLineIndex { get; private set; }

    public void StartTree(int startingIndex)
    {
        ResetInstanceVariables();
        Log.Info("Tree started!");
        CurrentLineIndex = _lastIndex = startingIndex;
        _cachedTextLinesCount = textLinesList.Count;
        OnTreeStarted.Run(this);
        _Delegates.OnTreeStarted?.Invoke();
        BeginLine();
    }

    public void AdvanceTree(TextBox.MessageType messageType, bool yes)
    {
        // A dynamic controller marks the end while its last line is still showing.
        var line = ReachedEnd() ? default : GetActiveMessage();
        var isQuestion = messageType == TextBox.MessageType.YesOrNo;
        FollowLink(
            !isQuestion ? line.GetNextID
            : yes ? line.GetYesID
            : line.GetNoID
        );
        if (isQuestion)
            line.YesOrNoEvent?.Invoke(yes);

        AdvanceTreeInternal();
    }

    public bool JumpToLine(string token)
    {
        if (!ContainsToken(token, out var index))
        {
            Log.Error($"Attempted to advance to line with token {token}, but could not find token in the text tree!");
            return false;
        }

        SetIndex(index);
        Log.Info($"Advancing tree to {token}");
        AdvanceTreeInternal();
        return true;
    }

    public void CancelTree() => OnTreeCanceled.Run(this);

    public TextLine GetActiveMessage()
    {
        if (!ReachedEnd())
            return textLinesList[CurrentLineIndex];

        Log.Error($"Failed to get TextLine! {Name}");
        return default;
    }

    public TextLine GetLastMessage() => textLinesList.ElementAtOrDefault(_lastIndex);

    public bool ReachedEnd() => CurrentLineIndex < 0 || CurrentLineIndex >= _cachedTextLinesCount || _reachedEndOverride;

    /// <summary>Where a link leads: an empty one to the following line, one to nowhere to -1.</summary>
    public int GetIndexOfToken(string? token) =>
        token switch
        {
            null or "" => CurrentLineIndex + 1,
            END_TOKEN => textLinesList.Count,
            _ => textLinesList.FindIndex(line => line.MessageToken == token),
        };

    public bool ContainsToken(string? token, out int tokenIndex)
    {
        tokenIndex = string.IsNullOrEmpty(token) ? -1 : textLinesList.FindIndex(line => line.MessageToken == token);
        return tokenIndex >= 0;
    }

    public void SetIndex(int index)
    {
        _lastIndex = CurrentLineIndex;
        CurrentLineIndex = index;
    }

    /// <summary>Redirects the next advance that doesn't complete the tree, even if that is in a later run.</summary>
    public void SetOverrideForNextLine(TextTreeLineOverride lineOverride) => _nextLineOverride = lineOverride;

    public void SetReachedEndOverride(bool reachedEnd) => _reachedEndOverride = reachedEnd;

    public void ResetInstanceVariables()
    {
        _cachedTextLinesCount = 0;
        CurrentLineIndex = 0;
        _lastIndex = 0;
        _reachedEndOverride = false;
    }

    public IEnumerable<string> FindContentProblems()
    {
        foreach (var line in textLinesList)
        {
            if (line.MessageType != TextBox.MessageType.AnimationBreak && !Localisation.HasTerm(line.MessageToken))
                yield return $"the tree {Name} has the line \"{line.MessageToken}\", which is no term";

            var text = Localisation.HasTerm(line.MessageToken) ? Localisation.Translate(line.MessageToken) : "";
            foreach (var term in LineFormatter.InlineTerms(text).Where(static term => !Localisation.HasTerm(term)))
                yield return $"the line {line.MessageToken} fills in \"{term}\", which is no term";

            foreach (var link in new[] { line.GetNextID, line.GetYesID, line.GetNoID }.Where(link => GetIndexOfToken(link) < 0))
                yield return $"the tree {Name} links {line.MessageToken} to {link}, which is none of its lines";
        }
    }

    void FollowLink(string? token)
    {
        SetIndex(GetIndexOfToken(token));
        if (CurrentLineIndex < 0)
            Log.Error($"The tree {Name} has no line {token}, so it ends.");
    }

    void AdvanceTreeInternal()
    {
        Animations? overridden = null;
        if (!ReachedEnd() && _nextLineOverride is { } lineOverride)
        {
            _nextLineOverride = null;
            FollowLink(lineOverride.lineToken);
            overridden = lineOverride.overrideAnimations ? new Animations(lineOverride) : null;
        }

        if (TryLeaveOut(CurrentLineIndex))
            CurrentLineIndex = textLinesList.Count;

        if (ReachedEnd())
        {
            OnTreeComplete.Run(this);
            _Delegates.OnTreeComplete?.Invoke();
            Log.Info("That's the last line!");
            return;
        }

        if (_TalkingCharacter is not null)
            OnTreeAdvanced.Run(
                overridden ?? (_anims.Length == textLinesList.Count ? _anims[CurrentLineIndex] : GetActiveMessage().Animations)
            );

        BeginLine();
    }

    void BeginLine()
    {
        if (ReachedEnd())
            return;

        GetActiveMessage().LineEvent?.Invoke();
        OnLineStart.Raise(CurrentLineIndex);
    }

    /// <summary>A line's gesture and talking idle, as indices into the lists of <see cref="TalkingCharacterAnimData"/>.</summary>
    internal readonly record struct Animations(bool hasActionAnim, int actionAnimIndex, int idleAnimIndex)
    {
        public Animations(TextTreeLineOverride source)
            : this(source.hasActionAnim, source.actionAnimIndex, source.idleAnimIndex) { }
    }

    /// <summary>A line. Its term is also its name in links; an empty link leads to the following line.</summary>
    internal readonly record struct TextLine(
        string MessageToken,
        TextBox.MessageType MessageType = TextBox.MessageType.Default,
        string? GetNextID = null,
        string? GetYesID = null,
        string? GetNoID = null,
        [property: Hears] BasicEventData? AdvanceLineEvent = null,
        [property: Raises] BasicEventData? LineEvent = null,
        [property: Raises] BoolEventData? YesOrNoEvent = null,
        Animations Animations = default
    );

    internal sealed class Delegates
    {
        public BasicEventData? OnTreeStarted,
            OnTreeComplete;
    }
}

/// <summary>A line to go to in place of the linked one, optionally with other animations than its own.</summary>
internal readonly record struct TextTreeLineOverride(
    string lineToken,
    bool overrideAnimations = false,
    bool hasActionAnim = false,
    int actionAnimIndex = 0,
    int idleAnimIndex = 0
);
