namespace Engine;

/// <summary>A canvas button, clicked by a pointer or a touch.</summary>
public sealed class Button : CanvasControl, IPointerClick, ISubmit
{
    public VXCallback Clicked { get; } = new();

    /// <summary>Raises <see cref="Clicked"/>, unless a group of the button blocks its input.</summary>
    public void Click()
    {
        if (IsInteractive)
            Clicked.Run();
    }

    void IPointerClick.OnPointerClick(PointerEvent pointer) => Click();

    void ISubmit.OnSubmit(CanvasEvent submit) => Click();
}
