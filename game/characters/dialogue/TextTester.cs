/// <summary>A developers' tool that shows every term of the game in a bubble, one after another, in a chosen language.</summary>
internal sealed class TextTester : TextBoxControllerBase
{
    /// <summary>An index into <see cref="allLanguages"/>.</summary>
    internal int selectedLanguage;

    public SystemLanguage[] allLanguages { get; private set; } = [];

    public int lineIndex { get; private set; }

    public override void StartTextBox()
    {
        lineIndex = 0;
        base.StartTextBox();
    }

    /// <summary>Past the last term the bubble closes.</summary>
    public override void SetNewLine()
    {
        if (Localisation.GetTerms().ElementAtOrDefault(lineIndex) is not { } term)
        {
            StopTextBox();
            return;
        }

        ShowLine(term, TextBox.MessageType.Default);
        _textBox?._textPlayer.Skip();
    }

    public override void OnTextBoxAdvanced(TextBox.MessageType messageType, bool yes)
    {
        lineIndex++;
        base.OnTextBoxAdvanced(messageType, yes);
        SetNewLine();
    }

    public string TryFormatText(string s) => LineFormatter.Format(s, Translate, injected: null, warns: false);

    /// <summary>Shows a term, and returns its index. An unknown one gives -1 and changes nothing.</summary>
    public int ChooseLine(string token)
    {
        var index = Array.IndexOf(Localisation.GetTerms(), token);
        if (index >= 0)
        {
            lineIndex = index - 1;
            TryAdvanceLine();
        }

        return index;
    }

    protected override string TranslateLine(string term) => TryFormatText(Translate(term));

    protected override void OnCreate()
    {
        base.OnCreate();
        allLanguages = Localisation.GetLanguages();
    }

    string Translate(string term) => Localisation.Translate(term, allLanguages.ElementAtOrDefault(selectedLanguage));
}
