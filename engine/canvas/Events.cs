namespace Engine;

/// <summary>Something that happened to an object on a canvas.</summary>
public class CanvasEvent
{
    /// <summary>The object that was selected when it happened.</summary>
    public SceneObject? Selected { get => field.Live(); set; }

    /// <summary>For listeners to leave word that they have dealt with it.</summary>
    public bool IsUsed { get; set; }
}

/// <summary>A pointer: where it is, what it has found and what it holds. An input module keeps one for each pointer, from event to event.</summary>
public sealed class PointerEvent : CanvasEvent
{
    internal readonly List<SceneObject> HoverChain = [];

    /// <summary>On the <see cref="Screen"/>, as the canvas's event camera sees it.</summary>
    public Vector2 Position { get; set; }

    /// <summary>Since the last event.</summary>
    public Vector2 Delta { get; set; }

    public Vector2 Scroll { get; set; }
    public Vector2 PressPosition { get; set; }

    /// <summary>What the pointer rests on.</summary>
    public CanvasHit CurrentHit { get; set; }

    /// <summary>What it rested on when it was pressed.</summary>
    public CanvasHit PressHit { get; set; }

    /// <summary>The object that it entered last and has not left.</summary>
    public SceneObject? Entered { get => field.Live(); set; }

    /// <summary>The object that took the press.</summary>
    public SceneObject? Pressed { get => field.Live(); set; }

    /// <summary>The object that was pressed, whoever took it.</summary>
    public SceneObject? RawPressed { get => field.Live(); set; }

    public SceneObject? Dragged { get => field.Live(); set; }

    /// <summary>The eye that found what the pointer rests on.</summary>
    public Camera? EnterCamera => CurrentHit.Camera;

    /// <summary>The eye that found what was pressed.</summary>
    public Camera? PressCamera => PressHit.Camera;
}

/// <summary>A graphic that a ray has met.</summary>
public readonly record struct CanvasHit(Graphic? Graphic, Camera? Camera, Vector3 Point, float Distance)
{
    /// <summary>Null for nothing.</summary>
    public SceneObject? Object => Graphic.Live()?.Object;

    internal int SortingOrder { get; init; }
    internal int DrawIndex { get; init; }
}

public interface IPointerEnter { void OnPointerEnter(PointerEvent pointer); }

public interface IPointerExit { void OnPointerExit(PointerEvent pointer); }

public interface IPointerDown { void OnPointerDown(PointerEvent pointer); }

public interface IPointerUp { void OnPointerUp(PointerEvent pointer); }

public interface IPointerClick { void OnPointerClick(PointerEvent pointer); }

public interface IDragBegin { void OnDragBegin(PointerEvent pointer); }

public interface IDrag { void OnDrag(PointerEvent pointer); }

public interface IDragEnd { void OnDragEnd(PointerEvent pointer); }

/// <summary>Something was let go over this object.</summary>
public interface IDrop { void OnDrop(PointerEvent pointer); }

/// <summary>Confirmed without a pointer: by a touch or a key.</summary>
public interface ISubmit { void OnSubmit(CanvasEvent submit); }

/// <summary>Comes every frame to the selected object.</summary>
public interface ISelectedUpdate { void OnSelectedUpdate(CanvasEvent update); }

public interface ISelect { void OnSelect(CanvasEvent select); }

public interface IDeselect { void OnDeselect(CanvasEvent deselect); }

/// <summary>A kind of event: which components hear of it, and how.</summary>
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
    public static readonly EventKind<ISelectedUpdate, CanvasEvent> SELECTED_UPDATE = new(static (handler, update) => handler.OnSelectedUpdate(update));
    public static readonly EventKind<ISelect, CanvasEvent> SELECT = new(static (handler, select) => handler.OnSelect(select));
    public static readonly EventKind<IDeselect, CanvasEvent> DESELECT = new(static (handler, deselect) => handler.OnDeselect(deselect));
}
