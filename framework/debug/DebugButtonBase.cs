/// <summary>Base class of developer-only actions that are triggered by a push button in the scene.</summary>
internal abstract class DebugButtonBase : Component
{
    internal required VXTouchInteractiveObject _Button;

    protected override void OnEnable() => Hear(_Button.OnActivate, OnButtonPushed);

    protected abstract void OnButtonPushed();
}
