/// <summary>
/// Clicks through the two talks of the dialogue station: the survey, which branches on an answer,
/// and the tester, which steps through the game's terms. A DeskPlayer presses the keys, and
/// UntilSaid waits for each line before the next key.
/// </summary>
public sealed class DialogueStationTests : IDisposable
{
    readonly Visit _visit = Visit.To<Workshop>("Workshop_Dialogue");
    readonly DeskPlayer _player;

    public DialogueStationTests() => _player = new DeskPlayer(_visit);

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void The_survey_is_continued_answered_and_applauded()
    {
        _player.Click("survey_button");
        _visit.UntilSaid("Dialogue_Survey_Hello");
        var graphic = _visit.Find<TextTreeController>("Dialogue_Survey").GetTutorialGraphic()!;
        Assert.True(graphic.Object.ActiveInHierarchy);

        _player.Continue();
        _visit.UntilSaid("Dialogue_Survey_Hear");
        Assert.False(graphic.Object.ActiveInHierarchy);
        // "No" leads to an explanation and back to the same question, so the question is awaited a
        // second time before "yes".
        _player.Answer(yes: false);
        _visit.UntilSaid("Dialogue_Survey_How");
        _visit.UntilSaid("Dialogue_Survey_Hear");
        _player.Answer(yes: true);
        _visit.UntilSaid("Dialogue_Survey_Clap");
        _player.Click(DesktopAction.Clap);
        _visit.UntilSaid("Dialogue_Survey_Thanks");
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void The_tester_goes_through_the_terms_and_stops_after_the_last()
    {
        var (tester, terms) = (_visit.Find<TextTester>(), Localisation.GetTerms());
        _player.Click("texts_button");
        _visit.UntilSaid(terms[0]);
        _player.Continue();
        // With no seconds to wait, the line must already be there when Continue returns.
        _visit.UntilSaid(terms[1], seconds: 0);

        // An unknown term gives -1. The last one gives its index, 4 among 5 terms, and its line is
        // then shown.
        Assert.Equal((-1, terms.Length - 1), (tester.ChooseLine("Nothing"), tester.ChooseLine(terms[^1])));
        _visit.UntilSaid(terms[^1], seconds: 0);
        _player.Continue();
        _visit.Until(() => !tester.IsActive, seconds: 1);
    }
}
