/// <summary>Hides a renderer while the headset's menu is open, as the hands are: a sleeve would end in nothing.</summary>
internal sealed class HiddenWithHands(Renderer renderer) : Component
{
    protected override void OnEnable() => FocusManager.OnSystemPause.AddCallback(Hide);

    protected override void OnDisable() => FocusManager.OnSystemPause.RemoveCallback(Hide);

    void Hide(bool isPaused) => renderer.Enabled = !isPaused;
}
