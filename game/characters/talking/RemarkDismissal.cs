/// <summary>Lets a player who has read a remark send it on. Once it is typed, the line of keys names the key.</summary>
internal sealed class RemarkDismissal : Component
{
    KeyPrompt _prompt = null!;
    TextTreeController? _typed;
    float _typedAt;

    /// <summary>Run with a remark that the player sends on.</summary>
    public VXCallback<TextTreeController> OnDismissed { get; } = new();

    public void Watch(TextTreeController remark)
    {
        ChannelRelay.On(remark.OnTextBoxStarted).Call(() => _typed = null).Under(Object);
        ChannelRelay.On(remark.LineFinishedTyping).Call(() => (_typed, _typedAt) = (remark, Time.Now)).Under(Object);
    }

    protected override void OnCreate() =>
        _prompt = Object.Add(
            new KeyPrompt(KeyHint.Tap(DesktopAction.SecondaryButton, "Prompt_Next")) { Range = TextBoxTemplates.EARSHOT, Enabled = false }
        );

    protected override void OnTick()
    {
        // The press that has just shown the rest of the line doesn't count.
        _prompt.Enabled = _typed is { IsActive: true } && Time.Now > _typedAt && _typed.GetActiveTextBox() is { IsClosing: false };
        // In the options room the key is not for the level, which rests.
        if (!_prompt.Enabled || Time.Scale == 0 || !VXInput.GetButtonDown(VXInput.Button.Action2, VXInput.Controller.AnyHandController))
            return;

        OnDismissed.Run(_typed!);
        _typed!.TryAdvanceLine();
    }

    protected override void OnDisable() => _prompt.Enabled = false;
}
