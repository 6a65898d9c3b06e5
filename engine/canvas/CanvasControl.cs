/*
 * Pointer handlers record hover and press in flags, then call UpdateScale, which picks one factor
 * and tweens towards that multiple of the scale stored by OnCreate. Selection is only recorded and
 * doesn't affect the scale. Hover is tracked even while a group blocks input, but presses are
 * refused, so subclasses get OnPress only for accepted ones.
 */
namespace Engine;

/// <summary>
/// Base class of canvas controls. A control scales up on hover and down while pressed.
/// </summary>
public abstract class CanvasControl : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, ISelect, IDeselect
{
    const float HOVER_SCALE = 1.04f;
    const float PRESS_SCALE = 0.97f;
    const float TRANSITION_SECONDS = 0.1f;

    Vector3 _baseScale;

    public bool IsHovered { get; private set; }
    public bool IsPressed { get; private set; }
    public bool IsSelected { get; private set; }

    /// <summary>The transform that is scaled on hover and press, or null for none.</summary>
    protected virtual Transform? ScaleTarget => Transform;

    /// <summary>Whether the control takes input: a <see cref="CanvasGroup"/> above it may block that.</summary>
    protected bool IsInteractive
    {
        get
        {
            // Starts at the control's own object, so a group there counts too. One active blocking
            // group is enough, whatever the others say.
            for (var ancestor = Transform; ancestor is not null; ancestor = ancestor.Parent)
            {
                if (ancestor.Object.Get<CanvasGroup>() is { IsActive: true, IsInteractive: false })
                    return false;
            }

            return true;
        }
    }

    protected internal override void OnCreate()
    {
        // An override must call this base method: without it the base scale stays zero and the
        // target would shrink to nothing.
        _baseScale = ScaleTarget?.LocalScale ?? Vector3.One;
        UpdateScale();
    }

    protected internal override void OnDisable()
    {
        IsHovered = IsPressed = IsSelected = false;
        // Killed before the reset, or a running tween could overwrite the restored scale.
        Tween.Kill(this);
        if (ScaleTarget is { } target)
            target.LocalScale = _baseScale;
    }

    void IPointerEnter.OnPointerEnter(PointerEvent pointer)
    {
        IsHovered = true;
        UpdateScale();
    }

    void IPointerExit.OnPointerExit(PointerEvent pointer)
    {
        IsHovered = false;
        UpdateScale();
    }

    void IPointerDown.OnPointerDown(PointerEvent pointer)
    {
        if (!IsInteractive)
            return;

        IsPressed = true;
        UpdateScale();
        OnPress(pointer);
    }

    void IPointerUp.OnPointerUp(PointerEvent pointer)
    {
        // Not gated by IsInteractive, so a press still ends if a group began blocking meanwhile.
        IsPressed = false;
        UpdateScale();
    }

    void ISelect.OnSelect(CanvasEvent select) => IsSelected = true;

    void IDeselect.OnDeselect(CanvasEvent deselect) => IsSelected = false;

    protected virtual void OnPress(PointerEvent pointer) { }

    void UpdateScale()
    {
        // Press wins over hover: with a base scale of 2, a hovered and pressed control goes to
        // 1.94, not 2.08.
        var scale =
            !IsInteractive ? 1
            : IsPressed ? PRESS_SCALE
            : IsHovered ? HOVER_SCALE
            : 1;
        Tween.Kill(this);
        if (ScaleTarget is { } target && target.LocalScale != _baseScale * scale)
            Tween.Scale(target, _baseScale * scale, TRANSITION_SECONDS).Target(this).Unscaled();
    }
}
