/// <summary>
/// Builds a small dialogue tree and walks it without a scene or a speaker. The tree branches at
/// Taste: yes goes on to Good, no to Pity, and both of these end the talk, one through END and one
/// through a link to a missing line. Play drives the walk and returns the tokens it met, while
/// _completed counts the completions that the tree reports.
/// </summary>
public sealed class TextTreeTests : IDisposable
{
    readonly Run _run = new();
    readonly TextTreeData _tree;
    int _completed;

    public TextTreeTests()
    {
        Log.IsSilent = true;
        _tree = new TextTreeData { Name = "Cook" }
            .Say("Hello")
            .Ask("Taste", no: "Pity")
            .Say("Good", next: "END")
            .Say("Pity", next: "Nowhere");
        _tree.OnTreeComplete.AddCallback(_ => _completed++);
    }

    public void Dispose() => _run.Dispose();

    [Theory]
    [InlineData(true, null, "Hello Taste Good")]
    [InlineData(false, null, "Hello Taste Pity")]
    [InlineData(true, "Cook_Good", "Hello Good")]
    [InlineData(true, "END", "Hello")]
    [InlineData(true, "Cook_Nowhere", "Hello")]
    public void A_tree_follows_answers_and_overrides_and_completes_once(bool yes, string? overrideToken, string expected)
    {
        if (overrideToken is not null)
            _tree.SetOverrideForNextLine(new(overrideToken));

        Assert.Equal(expected, Play(0, yes));
        Assert.Equal(1, _completed);
    }

    [Fact]
    public void An_override_set_on_the_last_line_waits_for_the_next_run()
    {
        // Starting at index 2 says Good itself, so starting does not use up the override. Good
        // then ends the tree, and the override replaces Taste as the line after Hello in the next
        // run.
        _tree.SetOverrideForNextLine(new("Cook_Pity"));
        Assert.Equal("Good", Play(2, true));
        Assert.Equal("Hello Pity", Play(0, true));
    }

    [Fact]
    public void The_content_check_names_missing_terms_and_links_to_nowhere()
    {
        // Good is left out on purpose, to give the check one missing term beside the bad link of
        // Pity.
        Localisation.AddSource(new LanguageSource("Cook").Set("Cook_Hello", "Hello").Set("Cook_Taste", "Taste?").Set("Cook_Pity", "Pity"));
        Localisation.RefreshSources();
        Assert.Collection(
            _tree.FindContentProblems(),
            static term => Assert.Contains("Cook_Good", term),
            static link => Assert.Contains("Cook_Nowhere", link)
        );
    }

    string Play(int start, bool yes)
    {
        List<string> keys = [];
        for (_tree.StartTree(start); !_tree.ReachedEnd(); _tree.AdvanceTree(_tree.GetActiveMessage().MessageType, yes))
            keys.Add(_tree.GetActiveMessage().MessageToken["Cook_".Length..]);

        return string.Join(' ', keys);
    }
}
