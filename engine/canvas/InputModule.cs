namespace Engine;

/// <summary>
/// Turns what the player does into events on canvases. One module has the say at a time: the one enabled last.
/// </summary>
public abstract class InputModule : Component
{
    readonly CanvasEvent _update = new();

    /// <summary>Runs every frame while this module has the say.</summary>
    public abstract void Process();

    protected internal override void OnEnable() => Run.Get<CanvasEvents>().Add(this);

    protected internal override void OnDisable() => Run.Get<CanvasEvents>().Remove(this);

    protected internal override void OnTick()
    {
        if (Run.Get<CanvasEvents>().IsInCharge(this))
            Process();
    }

    /// <summary>False if no selected object made use of it.</summary>
    protected bool SendUpdateEventToSelectedObject()
    {
        _update.IsUsed = false;
        _update.Selected = CanvasEvents.Selected;
        CanvasEvents.Send(_update.Selected, _update, EventKinds.SELECTED_UPDATE);
        return _update.IsUsed;
    }

    /// <summary>
    /// Brings the pointer onto this object, or onto nothing. All that it leaves hear of it from the inside out, then all
    /// that it comes to; what lies above both hears nothing.
    /// </summary>
    protected static void MoveTo(PointerEvent pointer, SceneObject? target)
    {
        if (pointer.Entered == target && (target is not null || pointer.Trail.Count == 0))
            return;

        for (var i = 0; i < pointer.Trail.Count;)
        {
            var left = pointer.Trail[i];
            if (target is not null && left.Live() is not null && target.Transform.IsBelow(left.Transform))
            {
                i++;
                continue;
            }

            pointer.Trail.RemoveAt(i);
            CanvasEvents.Send(left, pointer, EventKinds.EXIT);
        }

        pointer.Entered = target;
        var depth = 0;
        for (var place = target?.Transform; place is not null && !pointer.Trail.Contains(place.Object); place = place.Parent)
        {
            pointer.Trail.Insert(depth++, place.Object);
            CanvasEvents.Send(place.Object, pointer, EventKinds.ENTER);
        }
    }
}
