namespace Engine;

/// <summary>Base class of the event data sent to canvas objects.</summary>
public class CanvasEvent
{
    /// <summary>The object that was selected when the event was sent.</summary>
    public SceneObject? Selected
    {
        get => field.Live();
        set;
    }

    /// <summary>Set by a handler to mark the event as consumed.</summary>
    public bool IsUsed { get; set; }
}

/// <summary>A pointer's position, hits and press state. An input module reuses one instance per pointer across events.</summary>
public sealed class PointerEvent : CanvasEvent
{
    internal readonly List<SceneObject> HoverChain = [];

    /// <summary>Position in <see cref="Screen"/> pixels, as seen by the canvas's event camera.</summary>
    public Vector2 Position { get; set; }

    public Vector2 PressPosition { get; set; }

    /// <summary>The topmost hit under the pointer.</summary>
    public CanvasHit CurrentHit { get; set; }

    /// <summary>The hit under the pointer when it was pressed.</summary>
    public CanvasHit PressHit { get; set; }

    /// <summary>The object that the pointer entered last and still hovers over.</summary>
    public SceneObject? Entered
    {
        get => field.Live();
        set;
    }

    /// <summary>The object that handled the press.</summary>
    public SceneObject? Pressed
    {
        get => field.Live();
        set;
    }

    /// <summary>The object hit by the press, even if an ancestor handled it.</summary>
    public SceneObject? RawPressed
    {
        get => field.Live();
        set;
    }

    public SceneObject? Dragged
    {
        get => field.Live();
        set;
    }

    /// <summary>The camera of <see cref="PressHit"/>.</summary>
    public Camera? PressCamera => PressHit.Camera;
}

/// <summary>A raycast hit on a graphic.</summary>
public readonly record struct CanvasHit(Graphic? Graphic, Camera? Camera, float Distance)
{
    /// <summary>The object hit, or null for a miss.</summary>
    public SceneObject? Object => Graphic.Live()?.Object;

    internal int SortingOrder { get; init; }
    internal int DrawIndex { get; init; }
}

public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent pointer);
}

public interface IPointerExit
{
    void OnPointerExit(PointerEvent pointer);
}

public interface IPointerDown
{
    void OnPointerDown(PointerEvent pointer);
}

public interface IPointerUp
{
    void OnPointerUp(PointerEvent pointer);
}

public interface IPointerClick
{
    void OnPointerClick(PointerEvent pointer);
}

public interface IDragBegin
{
    void OnDragBegin(PointerEvent pointer);
}

public interface IDrag
{
    void OnDrag(PointerEvent pointer);
}

public interface IDragEnd
{
    void OnDragEnd(PointerEvent pointer);
}

/// <summary>Handles a drag that ends over this object.</summary>
public interface IDrop
{
    void OnDrop(PointerEvent pointer);
}

/// <summary>Handles confirmation without a pointer: by a touch or a key.</summary>
public interface ISubmit
{
    void OnSubmit(CanvasEvent submit);
}

/// <summary>Called every frame on the selected object.</summary>
public interface ISelectedUpdate
{
    void OnSelectedUpdate(CanvasEvent update);
}

public interface ISelect
{
    void OnSelect(CanvasEvent select);
}

public interface IDeselect
{
    void OnDeselect(CanvasEvent deselect);
}

/// <summary>A kind of event: its handler interface and the method to call on it.</summary>
public sealed class EventKind<THandler, TEvent>(Action<THandler, TEvent> dispatch)
    where THandler : class
    where TEvent : CanvasEvent
{
    internal Action<THandler, TEvent> Dispatch { get; } = dispatch;
}

public static class EventKinds
{
    public static readonly EventKind<IPointerEnter, PointerEvent> ENTER = new(static (handler, pointer) => handler.OnPointerEnter(pointer));
    public static readonly EventKind<IPointerExit, PointerEvent> EXIT = new(static (handler, pointer) => handler.OnPointerExit(pointer));
    public static readonly EventKind<IPointerDown, PointerEvent> DOWN = new(static (handler, pointer) => handler.OnPointerDown(pointer));
    public static readonly EventKind<IPointerUp, PointerEvent> UP = new(static (handler, pointer) => handler.OnPointerUp(pointer));
    public static readonly EventKind<IPointerClick, PointerEvent> CLICK = new(static (handler, pointer) => handler.OnPointerClick(pointer));
    public static readonly EventKind<IDragBegin, PointerEvent> DRAG_BEGIN = new(static (handler, pointer) => handler.OnDragBegin(pointer));
    public static readonly EventKind<IDrag, PointerEvent> DRAG = new(static (handler, pointer) => handler.OnDrag(pointer));
    public static readonly EventKind<IDragEnd, PointerEvent> DRAG_END = new(static (handler, pointer) => handler.OnDragEnd(pointer));
    public static readonly EventKind<IDrop, PointerEvent> DROP = new(static (handler, pointer) => handler.OnDrop(pointer));
    public static readonly EventKind<ISubmit, CanvasEvent> SUBMIT = new(static (handler, submit) => handler.OnSubmit(submit));
    public static readonly EventKind<ISelectedUpdate, CanvasEvent> SELECTED_UPDATE = new(
        static (handler, update) => handler.OnSelectedUpdate(update)
    );
    public static readonly EventKind<ISelect, CanvasEvent> SELECT = new(static (handler, select) => handler.OnSelect(select));
    public static readonly EventKind<IDeselect, CanvasEvent> DESELECT = new(static (handler, deselect) => handler.OnDeselect(deselect));
}
