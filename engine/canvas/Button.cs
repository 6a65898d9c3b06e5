namespace Engine;

/// <summary>Does something when it is clicked, by a pointer or a touch.</summary>
public sealed class Button : CanvasControl, IPointerClick, ISubmit
{
    public event Action? Clicked;

    /// <summary>As if the player had done it, if it can be used.</summary>
    public void Click()
    {
        if (IsInteractiveInHierarchy)
            Clicked.Raise();
    }

    void IPointerClick.OnPointerClick(PointerEvent pointer) => Click();

    void ISubmit.OnSubmit(CanvasEvent submit) => Click();
}
