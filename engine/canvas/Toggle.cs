/*
 * Routes clicks and submits through one guarded flip to the IsChecked setter, which stores the
 * state, syncs the mark and then tells listeners.
 */
namespace Engine;

/// <summary>A checkbox: each click flips its state.</summary>
public sealed class Toggle : CanvasControl, IPointerClick, ISubmit
{
    bool _isChecked;

    public VXCallback<bool> Changed { get; } = new();

    public bool IsChecked
    {
        get => _isChecked;
        set
        {
            // Assigning the current value notifies nobody, so a listener may write the same value
            // back without starting a loop.
            if (_isChecked == value)
                return;

            _isChecked = value;
            UpdateCheckmark();
            Changed.Run(value);
        }
    }

    /// <summary>The graphic that is visible only while the toggle is checked.</summary>
    public Graphic? Checkmark
    {
        get => field.Live();
        set;
    }

    protected internal override void OnCreate()
    {
        base.OnCreate();
        // The setter skips equal values, so the initial state has to reach the mark here.
        UpdateCheckmark();
    }

    void IPointerClick.OnPointerClick(PointerEvent pointer) => Flip();

    void ISubmit.OnSubmit(CanvasEvent submit) => Flip();

    void Flip()
    {
        if (IsInteractive)
            IsChecked = !IsChecked;
    }

    void UpdateCheckmark()
    {
        if (Checkmark is { } mark)
            mark.Enabled = _isChecked;
    }
}
