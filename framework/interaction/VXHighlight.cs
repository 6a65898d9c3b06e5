namespace Vorlix.InteractionSystem;

/// <summary>Lights an object up, and shows its ghost where it will be or was.</summary>
internal class VXHighlight : Component
{
    /// <summary>Null if there is nothing to show, or it is shown already.</summary>
    public virtual VXObjectGhost? ShowGhostWithTransformSettings(Vector3 pos, Quaternion rot, Vector3 scale, Material? materialOverride = null) => null;

    public void HideGhost() { }
}

/// <summary>Lights an object up while a hand could take it.</summary>
internal sealed class VXHighlightInteractiveObject : VXHighlight;

/// <summary>A see-through copy of an object.</summary>
internal class VXObjectGhost : Component
{
    public virtual Tween Fade(bool fadeIn, float duration, Ease ease = Ease.Linear, float delay = 0) => default;
}

internal sealed class VXHighlightManager : VXGameManagerBase
{
    public static VXHighlightManager? instance => null;
}
