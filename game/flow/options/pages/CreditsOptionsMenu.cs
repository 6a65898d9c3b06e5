/// <summary>The options page with the credits and the game's version. The credits run only while the page is in front.</summary>
internal sealed class CreditsOptionsMenu : Component
{
    internal required Label _versionText;
    internal required SceneObject _creditsObject;

    OptionsMenuSection _section = null!;

    protected override void OnCreate() => _section = Object.Get<OptionsMenuSection>()!;

    protected override void OnEnable()
    {
        // Without the source revision, which follows a plus sign.
        _versionText.Content = $"v{Application.Version.Split('+')[0]}";
        Hear(_section.OnSettleActiveCallback, Show);
        Hear(_section.OnSettleInactiveCallback, Hide);
    }

    void Show() => _creditsObject.ActiveSelf = true;

    void Hide() => _creditsObject.ActiveSelf = false;
}
