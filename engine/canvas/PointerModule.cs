/*
 * Polls a position and a button state and turns them into hover, press, drag, click and drop
 * events. Each pass casts a ray first, since hover, press and release work on the hit it stores.
 * Comparing the button with its state in the previous pass finds the moment of press or release,
 * so a change undone between two passes goes unnoticed.
 */
namespace Engine;

/// <summary>
/// An input module with one pointer driven from outside: by the mouse on a menu, or by a test. A click needs press and release
/// on the same object.
/// </summary>
public sealed class PointerModule : InputModule
{
    readonly List<CanvasHit> _hits = [];
    bool _wasPressed;

    public PointerEvent Pointer { get; } = new();

    /// <summary>Pointer position in <see cref="Screen"/> pixels.</summary>
    public Vector2 Position { get; set; }

    public bool IsPressed { get; set; }

    public override void Process()
    {
        SendUpdateEventToSelectedObject();
        Pointer.Position = Position;
        CanvasEvents.RayCast(Pointer, _hits);
        Pointer.CurrentHit = _hits.Count > 0 ? _hits[0] : default;
        _hits.Clear();

        UpdateHover(Pointer, Pointer.CurrentHit.Object);
        if (IsPressed && !_wasPressed)
            Press();

        // Runs between press and release, so a drag gets its last movement before it ends.
        CanvasEvents.Send(Pointer.Dragged, Pointer, EventKinds.DRAG);
        if (!IsPressed && _wasPressed)
            Release();

        _wasPressed = IsPressed;
    }

    void Press()
    {
        var target = Pointer.CurrentHit.Object;
        Pointer.PressPosition = Position;
        Pointer.PressHit = Pointer.CurrentHit;
        Pointer.RawPressed = target;
        // Without a taker for the press, the click handler is remembered, so that release can
        // still match it.
        Pointer.Pressed = CanvasEvents.SendUp(target, Pointer, EventKinds.DOWN) ?? CanvasEvents.FindHandler(target, EventKinds.CLICK);
        CanvasEvents.Select(CanvasEvents.FindHandler(target, EventKinds.SELECT));
        Pointer.Dragged = CanvasEvents.FindHandler(target, EventKinds.DRAG);
        CanvasEvents.Send(Pointer.Dragged, Pointer, EventKinds.DRAG_BEGIN);
    }

    void Release()
    {
        var target = Pointer.CurrentHit.Object;
        CanvasEvents.Send(Pointer.Pressed, Pointer, EventKinds.UP);
        // Sliding off before release gives no click, though the pressed object still gets its
        // release event.
        if (Pointer.Pressed is { } pressed && pressed == CanvasEvents.FindHandler(target, EventKinds.CLICK))
            CanvasEvents.Send(pressed, Pointer, EventKinds.CLICK);

        if (Pointer.Dragged is { } dragged)
        {
            // The drop goes out while the dragged object is still set in the event.
            CanvasEvents.SendUp(target, Pointer, EventKinds.DROP);
            CanvasEvents.Send(dragged, Pointer, EventKinds.DRAG_END);
        }

        Pointer.Pressed = Pointer.RawPressed = Pointer.Dragged = null;
    }
}
