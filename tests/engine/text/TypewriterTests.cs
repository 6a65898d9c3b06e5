/// <summary>
/// Types into a text block with short, known waits and measures in game time when the whole text
/// has appeared. The callback on TextShown counts into _shown, which ends the timing loop and shows
/// that skipping twice reports once.
/// </summary>
public sealed class TypewriterTests : IDisposable
{
    readonly Run _run = new();
    readonly TextBlock _block = new Text().Block;
    readonly Typewriter _typewriter;
    int _shown;

    public TypewriterTests()
    {
        _typewriter = new SceneObject("Text").Add(
            new Typewriter(_block)
            {
                WaitNormal = 0.1f,
                WaitMiddle = 0.5f,
                WaitLong = 1,
            }
        );
        _typewriter.TextShown.AddCallback(() => _shown++);
    }

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// Every shown letter costs 0.1 seconds, tags nothing. "a, c" takes 0.1 + 0.5 + 0.1 + 0.1 =
    /// 0.8, while the point in "0.05" has no space after it and counts as a normal letter.
    /// </summary>
    [Theory]
    [InlineData("a<b>b</b> c", 0.4f)]
    [InlineData("a, c", 0.8f)]
    [InlineData("a. c", 1.3f)]
    [InlineData("0.05", 0.4f)]
    public void Punctuation_pauses_only_at_the_end_of_a_word(string text, float seconds)
    {
        _typewriter.Type(text);
        while (_shown == 0 && Time.Now < 2)
            _run.Tick();

        Assert.InRange(Time.Now, seconds - 0.03f, seconds + 0.03f);
    }

    [Fact]
    public void Effects_move_only_their_characters_without_garbage_and_a_skip_reports_once()
    {
        _typewriter.Type("A <wave>long</wave> line that takes its time");
        _run.Tick(20);

        // Five ticks some nine times over, in which several letters appear.
        Assert.Equal(0, Garbage.Of(() => _run.Tick(5)));
        Assert.True(_typewriter.IsTyping);
        Assert.Equal(Vector2.Zero, _block.Offsets[0]);
        // Index 2 is the first letter inside the tag, after "A" and the space.
        Assert.NotEqual(Vector2.Zero, _block.Offsets[2]);

        _typewriter.Skip();
        _typewriter.Skip();
        Assert.Equal(1, _shown);
        Assert.True(_block.VisibleCharacters >= _block.Length);
    }
}
