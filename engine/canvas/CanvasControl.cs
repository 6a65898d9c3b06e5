namespace Engine;

/// <summary>
/// Something to operate on a canvas. It grows a little under a pointer, gives way to a press, and pales while it can't be used.
/// </summary>
public abstract class CanvasControl : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, ISelect, IDeselect
{
    const float HOVER_SCALE = 1.04f;
    const float PRESS_SCALE = 0.97f;
    const float SECONDS = 0.1f;
    const float PALE = 0.4f;

    bool _isInteractive = true;
    Vector3 _scale;
    float _strength;

    /// <summary>Whether it reacts, as far as the groups that it belongs to let it.</summary>
    public bool IsInteractive
    {
        get => _isInteractive;
        set
        {
            _isInteractive = value;
            if (Has(Stage.Created))
                ShowState();
        }
    }

    /// <summary>What pales; by itself whatever is shown on the same object.</summary>
    public Graphic? Face { get => field.Live(); set; }

    public bool IsHovered { get; private set; }
    public bool IsPressed { get; private set; }
    public bool IsSelected { get; private set; }

    /// <summary>What grows and gives way, if anything.</summary>
    protected virtual Transform? Springy => Transform;

    protected bool CanBeUsed
    {
        get
        {
            for (var place = Transform; place is not null; place = place.Parent)
            {
                if (place.Object.Get<CanvasGroup>() is { IsActive: true, IsInteractive: false })
                    return false;
            }

            return _isInteractive;
        }
    }

    protected internal override void OnCreate()
    {
        Face ??= Object.Get<Graphic>();
        _scale = Springy?.LocalScale ?? Vector3.One;
        _strength = Face?.Color.A ?? 1;
        ShowState();
    }

    protected internal override void OnDisable()
    {
        IsHovered = IsPressed = IsSelected = false;
        Tween.Kill(this);
        if (Springy is { } springy)
            springy.LocalScale = _scale;
    }

    void IPointerEnter.OnPointerEnter(PointerEvent pointer) => ShowState(IsHovered = true);

    void IPointerExit.OnPointerExit(PointerEvent pointer) => ShowState(IsHovered = false);

    void IPointerDown.OnPointerDown(PointerEvent pointer)
    {
        if (!CanBeUsed)
            return;

        ShowState(IsPressed = true);
        OnPress(pointer);
    }

    void IPointerUp.OnPointerUp(PointerEvent pointer) => ShowState(IsPressed = false);

    void ISelect.OnSelect(CanvasEvent select) => IsSelected = true;

    void IDeselect.OnDeselect(CanvasEvent deselect) => IsSelected = false;

    protected virtual void OnPress(PointerEvent pointer) { }

    void ShowState(bool _) => ShowState();

    void ShowState()
    {
        if (Face is { } face)
            face.Color = face.Color.WithAlpha(_isInteractive ? _strength : _strength * PALE);

        var scale = !CanBeUsed ? 1 : IsPressed ? PRESS_SCALE : IsHovered ? HOVER_SCALE : 1;
        Tween.Kill(this);
        if (Springy is { } springy && springy.LocalScale != _scale * scale)
            Tween.Scale(springy, _scale * scale, SECONDS).On(this).Unscaled();
    }
}
