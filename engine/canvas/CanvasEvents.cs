namespace Engine;

/// <summary>Brings what pointers and hands do to the objects on canvases, and knows which object is selected.</summary>
public sealed class CanvasEvents
{
    readonly List<Canvas> _canvases = [];
    readonly List<InputModule> _modules = [];
    readonly CanvasEvent _selection = new();
    SceneObject? _selected;
    bool _isSelecting;

    static CanvasEvents All => Run.Get<CanvasEvents>();

    public static SceneObject? Selected => All._selected.Live();

    /// <summary>All canvases that are on.</summary>
    public static IReadOnlyList<Canvas> Canvases => All._canvases;

    /// <summary>Makes this the selected object, or none. The old one hears of it first.</summary>
    public static void Select(SceneObject? target)
    {
        var all = All;
        // Who is told of a selection can't change it at once: there would be no end to it.
        if (all._isSelecting || Selected == target)
            return;

        all._isSelecting = true;
        all._selection.Selected = Selected;
        Send(Selected, all._selection, EventKinds.DESELECT);
        all._selected = target;
        all._selection.Selected = target;
        Send(target, all._selection, EventKinds.SELECT);
        all._isSelecting = false;
    }

    /// <summary>Tells this one object. False if nothing on it wants to know.</summary>
    public static bool Send<THandler, TEvent>(SceneObject? target, TEvent happened, EventKind<THandler, TEvent> kind)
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
                kind.Tell(handler, happened);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, component);
            }
        }

        return isHandled;
    }

    /// <summary>Tells the object, or else the nearest one above it that wants to know. Returns who that was.</summary>
    public static SceneObject? SendUp<THandler, TEvent>(SceneObject? target, TEvent happened, EventKind<THandler, TEvent> kind)
        where THandler : class
        where TEvent : CanvasEvent
    {
        var handler = FindHandler(target, kind);
        return Send(handler, happened, kind) ? handler : null;
    }

    /// <summary>Who would take this kind of event: the object itself or the nearest one above it.</summary>
    public static SceneObject? FindHandler<THandler, TEvent>(SceneObject? target, EventKind<THandler, TEvent> _)
        where THandler : class
        where TEvent : CanvasEvent
    {
        for (var place = target.Live()?.Transform; place is not null; place = place.Parent)
        {
            if (place.Object.ActiveInHierarchy && place.Object.Get<THandler>() is Component { IsActive: true })
                return place.Object;
        }

        return null;
    }

    /// <summary>Adds all that the pointer meets on all canvases, what lies on top first.</summary>
    public static void RayCast(PointerEvent pointer, List<CanvasHit> into)
    {
        var first = into.Count;
        foreach (var canvas in All._canvases)
        {
            if (canvas.EventCamera is { } camera)
                RayCast(canvas, camera, pointer.Position, into);
        }

        into.Sort(first, into.Count - first, HitOrder.INSTANCE);
    }

    internal void Add(Canvas canvas) => _canvases.Add(canvas);

    internal void Remove(Canvas canvas) => _canvases.Remove(canvas);

    /// <summary>The module enabled last has the say.</summary>
    internal bool IsInCharge(InputModule module) => _modules.Count > 0 && _modules[^1] == module;

    internal void Add(InputModule module) => _modules.Add(module);

    internal void Remove(InputModule module) => _modules.Remove(module);

    static void RayCast(Canvas canvas, Camera camera, Vector2 position, List<CanvasHit> into)
    {
        var (origin, direction) = camera.Ray(position);
        // From behind it can't be read, so it can't be used either.
        if (Vector3.Dot(direction, canvas.Transform.Forward) <= 0)
            return;

        var graphics = canvas.Graphics;
        for (var i = 0; i < graphics.Count; i++)
        {
            var graphic = graphics[i];
            if (!graphic.CatchesPointers || !graphic.TryMeet(origin, direction, out var point, out var distance))
                continue;

            var local = graphic.Transform.PointToLocal(point);
            if (graphic.Contains(new Vector2(local.X, local.Y)) && !IsLetThrough(graphic))
                into.Add(new CanvasHit(graphic, camera, point, distance) { Order = canvas.SortingOrder, Place = i });
        }
    }

    static bool IsLetThrough(Graphic graphic)
    {
        for (var place = graphic.Transform; place is not null; place = place.Object.Get<Canvas>() is null ? place.Parent : null)
        {
            if (place.Object.Get<CanvasGroup>() is { IsActive: true, CatchesPointers: false })
                return true;
        }

        return false;
    }

    sealed class HitOrder : IComparer<CanvasHit>
    {
        public static readonly HitOrder INSTANCE = new();

        public int Compare(CanvasHit a, CanvasHit b)
        {
            if (a.Order != b.Order)
                return b.Order.CompareTo(a.Order);

            // On one canvas the distances differ by rounding only, and what was drawn last lies on top.
            return MathF.Abs(a.Distance - b.Distance) > 1e-4f ? a.Distance.CompareTo(b.Distance) : b.Place.CompareTo(a.Place);
        }
    }
}
