namespace Engine;

/// <summary>Brings what pointers and hands do to the objects on canvases, and knows which object is selected.</summary>
public sealed class CanvasEvents
{
    readonly List<Canvas> _canvases = [];
    readonly List<InputModule> _modules = [];
    readonly CanvasEvent _selection = new();
    SceneObject? _selected;
    bool _isSelecting;

    static CanvasEvents Instance => Run.Get<CanvasEvents>();

    public static SceneObject? Selected => Instance._selected.Live();

    /// <summary>All canvases that are on.</summary>
    public static IReadOnlyList<Canvas> Canvases => Instance._canvases;

    /// <summary>Makes this the selected object, or none. The old one hears of it first.</summary>
    public static void Select(SceneObject? target)
    {
        var events = Instance;
        // Who is told of a selection can't change it at once: there would be no end to it.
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

    /// <summary>Tells this one object. False if nothing on it wants to know.</summary>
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

    /// <summary>Tells the object, or else the nearest one above it that wants to know. Returns who that was.</summary>
    public static SceneObject? SendUp<THandler, TEvent>(SceneObject? target, TEvent eventData, EventKind<THandler, TEvent> kind)
        where THandler : class
        where TEvent : CanvasEvent
    {
        var handler = FindHandler(target, kind);
        return Send(handler, eventData, kind) ? handler : null;
    }

    /// <summary>Who would take this kind of event: the object itself or the nearest one above it.</summary>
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

    /// <summary>Adds all that the pointer meets on all canvases, what lies on top first.</summary>
    public static void RayCast(PointerEvent pointer, List<CanvasHit> results)
    {
        var first = results.Count;
        foreach (var canvas in Instance._canvases)
        {
            if (canvas.EventCamera is { } camera)
                RayCast(canvas, camera, pointer.Position, results);
        }

        results.Sort(first, results.Count - first, HitComparer.INSTANCE);
    }

    internal void Add(Canvas canvas) => _canvases.Add(canvas);

    internal void Remove(Canvas canvas) => _canvases.Remove(canvas);

    /// <summary>The module enabled last has the say.</summary>
    internal bool IsActiveModule(InputModule module) => _modules.Count > 0 && _modules[^1] == module;

    internal void Add(InputModule module) => _modules.Add(module);

    internal void Remove(InputModule module) => _modules.Remove(module);

    static void RayCast(Canvas canvas, Camera camera, Vector2 position, List<CanvasHit> results)
    {
        var (origin, direction) = camera.ScreenRay(position);
        // From behind it can't be read, so it can't be used either.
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
                results.Add(new CanvasHit(graphic, camera, point, distance) { SortingOrder = canvas.SortingOrder, DrawIndex = i });
        }
    }

    static bool IsIgnoredByGroup(Graphic graphic)
    {
        for (var ancestor = graphic.Transform; ancestor is not null; ancestor = ancestor.Object.Get<Canvas>() is null ? ancestor.Parent : null)
        {
            if (ancestor.Object.Get<CanvasGroup>() is { IsActive: true, BlocksRaycasts: false })
                return true;
        }

        return false;
    }

    sealed class HitComparer : IComparer<CanvasHit>
    {
        public static readonly HitComparer INSTANCE = new();

        public int Compare(CanvasHit a, CanvasHit b)
        {
            if (a.SortingOrder != b.SortingOrder)
                return b.SortingOrder.CompareTo(a.SortingOrder);

            // On one canvas the distances differ by rounding only, and what was drawn last lies on top.
            return MathF.Abs(a.Distance - b.Distance) > 1e-4f ? a.Distance.CompareTo(b.Distance) : b.DrawIndex.CompareTo(a.DrawIndex);
        }
    }
}
