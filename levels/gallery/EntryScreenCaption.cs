/// <summary>
/// Repeats each answer of an entry screen at the window's edge for a moment. At a desk the hand follows the eyes, so a player who
/// works FORGET looks down, and would not see the countdown.
/// </summary>
internal sealed class EntryScreenCaption : Component
{
    const float SECONDS = 2.5f;

    internal required LevelEntryScreen Screen;

    /// <summary>A caption whose label lies unseen over the prompts.</summary>
    internal required Caption Caption;

    (CanvasGroup? Prompt, string Countdown) _repeated;
    float _endTime;

    protected override void OnTick()
    {
        var shown = (Screen.Prompt, Screen._countdownText.Content);
        if (shown != _repeated)
        {
            _repeated = shown;
            var answer = Screen.Prompt == Screen._scanPromptGroup ? null : Screen.Prompt;
            _endTime = answer is null ? 0 : Time.Now + SECONDS;
            Caption.Label.Content = string.Join(' ', answer?.Object.GetAllInChildren<Label>().Select(static label => label.Content) ?? []);
        }

        Caption.Enabled = Time.Now < _endTime;
    }
}
