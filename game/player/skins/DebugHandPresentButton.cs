/// <summary>A debug button that puts a skin on the player's hands for good, unlocked or not.</summary>
internal sealed class DebugHandPresentButton : DebugButtonBase
{
    internal required HandSkinData _HandSkinData;

    protected override void OnButtonPushed() => PlayerHandSkinManager.instance?.SetSkin(_HandSkinData, isTemporary: false);
}
