using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Dispatches pointer and touch events to canvas objects, and tracks the selected object.</summary>
public sealed class CanvasEvents
{
    static readonly Comparison<CanvasHit> _frontToBack = CompareHits;

    readonly List<Canvas> _canvases = [];
    readonly List<InputModule> _modules = [];
    readonly CanvasEvent _selection = new();
    SceneObject? _selected;
    bool _isSelecting;

    static CanvasEvents Instance => Run.Get<CanvasEvents>();

    public static SceneObject? Selected => Instance._selected.Live();

    /// <summary>All enabled canvases.</summary>
    public static IReadOnlyList<Canvas> Canvases => Instance._canvases;

    /// <summary>Selects an object, or clears the selection with null. The old object is deselected first.</summary>
    public static void Select(SceneObject? target)
    {
        var events = Instance;
        // Select and deselect handlers may not change the selection: that could recurse forever.
        if (events._isSelecting || Selected == target)
            return;

        events._isSelecting = true;
        events._selection.Selected = Selected;
        Send(Selected, events._selection, EventKinds.DESELECT);
        events._selected = target;
        events._selection.Selected = target;
        Send(target, events._selection, EventKinds.SELECT);
        events._isSelecting = false;
    }

    /// <summary>Sends an event to the handlers on one object. Returns false if it has none.</summary>
    public static bool Send<THandler, TEvent>(SceneObject? target, TEvent eventData, EventKind<THandler, TEvent> kind)
        where THandler : class
        where TEvent : CanvasEvent
    {
        if (target is not { ActiveInHierarchy: true })
            return false;

        var isHandled = false;
        for (var i = 0; i < target.Components.Count; i++)
        {
            if (target.Components[i] is not { IsActive: true } component || component is not THandler handler)
                continue;

            isHandled = true;
            try
            {
                kind.Dispatch(handler, eventData);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, component);
            }
        }

        return isHandled;
    }

    /// <summary>Bubbles an event up to the nearest object with a handler, starting at the target. Returns that object, or null.</summary>
    public static SceneObject? SendUp<THandler, TEvent>(SceneObject? target, TEvent eventData, EventKind<THandler, TEvent> kind)
        where THandler : class
        where TEvent : CanvasEvent
    {
        var handler = FindHandler(target, kind);
        return Send(handler, eventData, kind) ? handler : null;
    }

    /// <summary>Finds the nearest object with a handler for this kind of event: the target or one of its ancestors.</summary>
    public static SceneObject? FindHandler<THandler, TEvent>(SceneObject? target, EventKind<THandler, TEvent> _)
        where THandler : class
        where TEvent : CanvasEvent
    {
        for (var ancestor = target.Live()?.Transform; ancestor is not null; ancestor = ancestor.Parent)
        {
            if (ancestor.Object.ActiveInHierarchy && ancestor.Object.Get<THandler>() is Component { IsActive: true })
                return ancestor.Object;
        }

        return null;
    }

    /// <summary>Appends the pointer's hits on all canvases, topmost first.</summary>
    public static void RayCast(PointerEvent pointer, List<CanvasHit> results)
    {
        var first = results.Count;
        foreach (var canvas in Instance._canvases)
        {
            if (canvas.EventCamera is { } camera)
                RayCast(canvas, camera, pointer.Position, results);
        }

        CollectionsMarshal.AsSpan(results)[first..].Sort(_frontToBack);
    }

    internal void Add(Canvas canvas) => _canvases.Add(canvas);

    internal void Remove(Canvas canvas) => _canvases.Remove(canvas);

    /// <summary>The active input module is the one enabled last.</summary>
    internal bool IsActiveModule(InputModule module) => _modules.Count > 0 && _modules[^1] == module;

    internal void Add(InputModule module) => _modules.Add(module);

    internal void Remove(InputModule module) => _modules.Remove(module);

    static void RayCast(Canvas canvas, Camera camera, Vector2 position, List<CanvasHit> results)
    {
        var (origin, direction) = camera.ScreenRay(position);
        // A canvas can't be read from behind, so it takes no hits from there.
        if (Vector3.Dot(direction, canvas.Transform.Forward) <= 0)
            return;

        var graphics = canvas.Graphics;
        for (var i = 0; i < graphics.Count; i++)
        {
            var graphic = graphics[i];
            if (!graphic.BlocksRaycasts || !graphic.TryIntersectPlane(origin, direction, out var point, out var distance))
                continue;

            var local = graphic.Transform.PointToLocal(point);
            if (graphic.Contains(new Vector2(local.X, local.Y)) && !IsIgnoredByGroup(graphic))
                results.Add(new CanvasHit(graphic, camera, distance) { SortingOrder = canvas.SortingOrder, DrawIndex = i });
        }
    }

    static bool IsIgnoredByGroup(Graphic graphic)
    {
        for (
            var ancestor = graphic.Transform;
            ancestor is not null;
            ancestor = ancestor.Object.Get<Canvas>() is null ? ancestor.Parent : null
        )
        {
            if (ancestor.Object.Get<CanvasGroup>() is { IsActive: true, BlocksRaycasts: false })
                return true;
        }

        return false;
    }

    static int CompareHits(CanvasHit a, CanvasHit b)
    {
        if (a.SortingOrder != b.SortingOrder)
            return b.SortingOrder.CompareTo(a.SortingOrder);

        // On one canvas the distances differ only by rounding, so draw order decides.
        return MathF.Abs(a.Distance - b.Distance) > 1e-4f ? a.Distance.CompareTo(b.Distance) : b.DrawIndex.CompareTo(a.DrawIndex);
    }
}
