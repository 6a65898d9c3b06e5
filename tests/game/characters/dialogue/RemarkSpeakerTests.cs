public sealed class RemarkSpeakerTests
{
    [Fact]
    public void A_remark_that_is_due_while_a_long_one_is_typed_comes_after_it()
    {
        using var visit = Visit.To<Workshop>("Workshop_Centre");
        Localisation.AddSource(
            new LanguageSource("Test").Set("T_Long_Line", string.Join(' ', Enumerable.Repeat("and so on", 20))).Set("T_Short_Line", "Oh.")
        );
        Localisation.RefreshSources();
        var owner = new SceneObject("Loudspeaker");
        var speaker = RemarkSpeaker.Place(owner, "T", new Speaker(owner.Transform));
        var (talkAtLength, answer) = (speaker.Remarks("Long"), speaker.Remarks("Short"));

        talkAtLength();
        visit.Until(() => speaker.IsTalking, seconds: 1);
        answer();
        visit.UntilSaid("T_Short_Line", seconds: 15);
    }
}
