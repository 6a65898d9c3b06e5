namespace Engine;

/// <summary>
/// Base class of canvas controls. A control scales up on hover, scales down while pressed, and fades while it is not interactive.
/// </summary>
public abstract class CanvasControl : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, ISelect, IDeselect
{
    const float HOVER_SCALE = 1.04f;
    const float PRESS_SCALE = 0.97f;
    const float TRANSITION_SECONDS = 0.1f;
    const float DISABLED_ALPHA = 0.4f;

    bool _isInteractive = true;
    Vector3 _baseScale;
    float _baseAlpha;

    /// <summary>Whether the control takes input. A <see cref="CanvasGroup"/> above it can still block it.</summary>
    public bool IsInteractive
    {
        get => _isInteractive;
        set
        {
            _isInteractive = value;
            if (HasFlag(LifecycleFlags.Created))
                UpdateVisuals();
        }
    }

    /// <summary>The graphic that fades while the control is not interactive. Defaults to the graphic on the same object.</summary>
    public Graphic? TargetGraphic { get => field.Live(); set; }

    public bool IsHovered { get; private set; }
    public bool IsPressed { get; private set; }
    public bool IsSelected { get; private set; }

    /// <summary>The transform that is scaled on hover and press, or null for none.</summary>
    protected virtual Transform? ScaleTarget => Transform;

    protected bool IsInteractiveInHierarchy
    {
        get
        {
            for (var ancestor = Transform; ancestor is not null; ancestor = ancestor.Parent)
            {
                if (ancestor.Object.Get<CanvasGroup>() is { IsActive: true, IsInteractive: false })
                    return false;
            }

            return _isInteractive;
        }
    }

    protected internal override void OnCreate()
    {
        TargetGraphic ??= Object.Get<Graphic>();
        _baseScale = ScaleTarget?.LocalScale ?? Vector3.One;
        _baseAlpha = TargetGraphic?.Color.A ?? 1;
        UpdateVisuals();
    }

    protected internal override void OnDisable()
    {
        IsHovered = IsPressed = IsSelected = false;
        Tween.Kill(this);
        if (ScaleTarget is { } target)
            target.LocalScale = _baseScale;
    }

    void IPointerEnter.OnPointerEnter(PointerEvent pointer) => UpdateVisuals(IsHovered = true);

    void IPointerExit.OnPointerExit(PointerEvent pointer) => UpdateVisuals(IsHovered = false);

    void IPointerDown.OnPointerDown(PointerEvent pointer)
    {
        if (!IsInteractiveInHierarchy)
            return;

        UpdateVisuals(IsPressed = true);
        OnPress(pointer);
    }

    void IPointerUp.OnPointerUp(PointerEvent pointer) => UpdateVisuals(IsPressed = false);

    void ISelect.OnSelect(CanvasEvent select) => IsSelected = true;

    void IDeselect.OnDeselect(CanvasEvent deselect) => IsSelected = false;

    protected virtual void OnPress(PointerEvent pointer) { }

    void UpdateVisuals(bool _) => UpdateVisuals();

    void UpdateVisuals()
    {
        if (TargetGraphic is { } graphic)
            graphic.Color = graphic.Color.WithAlpha(_isInteractive ? _baseAlpha : _baseAlpha * DISABLED_ALPHA);

        var scale = !IsInteractiveInHierarchy ? 1 : IsPressed ? PRESS_SCALE : IsHovered ? HOVER_SCALE : 1;
        Tween.Kill(this);
        if (ScaleTarget is { } target && target.LocalScale != _baseScale * scale)
            Tween.Scale(target, _baseScale * scale, TRANSITION_SECONDS).Target(this).Unscaled();
    }
}
