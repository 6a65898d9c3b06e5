using Vorlix.InteractionSystem;

/// <summary>Does something for those who make the game when its button is pushed.</summary>
internal abstract class DebugButtonBase : Component
{
    internal required VXTouchInteractiveObject _Button;

    protected override void OnEnable() => _Button.OnActivate += OnButtonPushed;

    protected override void OnDisable() => _Button.OnActivate -= OnButtonPushed;

    protected abstract void OnButtonPushed();
}
