// How builders write a tree. A line's term is the tree's name, an underscore and the line's key:
//   new TextTreeData { Name = "Cook_Soup" }.Say("Hello").Ask("Taste", no: "Pity").Say("Good", next: END_TOKEN).Say("Pity")
internal sealed partial class TextTreeData
{
    /// <summary>Adds a line that the player continues.</summary>
    public TextTreeData Say(string key, string? next = null, BasicEventData? raises = null) =>
        Add(key, TextBox.MessageType.Default, next, raises);

    /// <summary>Adds a line that the player continues for each of these whole terms, for a dynamic controller to choose from.</summary>
    public TextTreeData SayTerms(IEnumerable<string> terms)
    {
        textLinesList.AddRange(terms.Select(static term => new TextLine(term)));
        return this;
    }

    /// <summary>Adds a line that moves on by itself.</summary>
    public TextTreeData Remark(string key, string? next = null, BasicEventData? raises = null) =>
        Add(key, TextBox.MessageType.AutoAdvance, next, raises);

    /// <summary>Adds a line that stays until a channel is raised.</summary>
    public TextTreeData Hold(string key, BasicEventData? until, string? next = null, BasicEventData? raises = null) =>
        Add(new TextLine(TermOf(key), TextBox.MessageType.Unskippable, LinkTo(next), AdvanceLineEvent: until, LineEvent: raises));

    /// <summary>Adds a question. An answer without a link leads to the following line.</summary>
    public TextTreeData Ask(
        string key,
        string? yes = null,
        string? no = null,
        BoolEventData? answered = null,
        BasicEventData? raises = null
    ) =>
        Add(
            new TextLine(
                TermOf(key),
                TextBox.MessageType.YesOrNo,
                GetYesID: LinkTo(yes),
                GetNoID: LinkTo(no),
                LineEvent: raises,
                YesOrNoEvent: answered
            )
        );

    /// <summary>Adds a break that closes the bubble. It needs no text.</summary>
    public TextTreeData Break(string key, BasicEventData? raises = null) => Add(key, TextBox.MessageType.AnimationBreak, null, raises);

    /// <summary>Has the speaker make a gesture with the line that was added last.</summary>
    /// <param name="row">For a gesture that only this character has.</param>
    public TextTreeData Gesturing(string gesture, CharacterRow? row = null)
    {
        var index = CastGraph.GESTURES.Concat(row?.Gestures ?? []).ToList().IndexOf(gesture);
        textLinesList[^1] = textLinesList[^1] with { Animations = new(hasActionAnim: true, index, idleAnimIndex: 0) };
        return this;
    }

    /// <summary>Puts the line that was added last on a list, for what goes on during some lines only.</summary>
    public TextTreeData ListedIn(ICollection<int> lines)
    {
        lines.Add(textLinesList.Count - 1);
        return this;
    }

    public string TermOf(string key) => $"{Name}_{key}";

    string? LinkTo(string? key) => key is null or END_TOKEN ? key : TermOf(key);

    TextTreeData Add(string key, TextBox.MessageType type, string? next, BasicEventData? raises) =>
        Add(new TextLine(TermOf(key), type, LinkTo(next), LineEvent: raises));

    TextTreeData Add(TextLine line)
    {
        textLinesList.Add(line);
        return this;
    }
}
