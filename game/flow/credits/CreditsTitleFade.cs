/// <summary>Fades texts in each time the player enters a teleport point, and hides them when the player leaves it.</summary>
internal sealed class CreditsTitleFade : CreditsPointListener
{
    const float DELAY = 0.25f; // seconds
    const float FADE_TIME = 1; // seconds

    internal IReadOnlyList<Text> _TextMeshes = [];
    internal bool _playOnStartup;

    Color[] _defaultColors = [];
    Tween _fade;

    protected override void OnCreate()
    {
        base.OnCreate();
        _defaultColors = [.. _TextMeshes.Select(static text => text.TextColor)];
        // Has to come after the colours are read: SetAlpha looks them up by index, and they would
        // otherwise be stored already transparent.
        SetAlpha(0);
    }

    protected override void OnStart()
    {
        if (_playOnStartup || IsPlayerOnPoint)
            Show();
        else
            Hide();
    }

    protected override void Show()
    {
        // Entering again in the middle of a fade starts over from nothing. During the delay the
        // texts are already active, but invisible.
        Reset(isActive: true);
        _fade = Tween.Value(0, 1, FADE_TIME, SetAlpha).Ease(Ease.Linear).Delay(DELAY).Target(this);
    }

    protected override void Hide() => Reset(isActive: false);

    void Reset(bool isActive)
    {
        _fade.Kill();
        SetAlpha(0);
        foreach (var text in _TextMeshes)
            text.Object.ActiveSelf = isActive;
    }

    void SetAlpha(float alpha)
    {
        // Replaces the alpha instead of scaling it, so a text whose own alpha was 0.5 still ends
        // at 1.
        for (var i = 0; i < _TextMeshes.Count; i++)
            _TextMeshes[i].TextColor = _defaultColors[i] with { A = alpha };
    }
}
