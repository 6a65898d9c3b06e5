namespace Engine;

/// <summary>Goes on and off with every click.</summary>
public sealed class Toggle : CanvasControl, IPointerClick, ISubmit
{
    bool _isChecked;

    public event Action<bool>? Changed;

    public bool IsChecked
    {
        get => _isChecked;
        set
        {
            if (_isChecked == value)
                return;

            _isChecked = value;
            ShowMark();
            Changed.Tell(value);
        }
    }

    /// <summary>Shows only while it is checked.</summary>
    public Graphic? Mark { get => field.Live(); set; }

    protected internal override void OnCreate()
    {
        base.OnCreate();
        ShowMark();
    }

    void IPointerClick.OnPointerClick(PointerEvent pointer) => Turn();

    void ISubmit.OnSubmit(CanvasEvent submit) => Turn();

    void Turn()
    {
        if (CanBeUsed)
            IsChecked = !IsChecked;
    }

    void ShowMark()
    {
        if (Mark is { } mark)
            mark.Enabled = _isChecked;
    }
}
