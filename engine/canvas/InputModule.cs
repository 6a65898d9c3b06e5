namespace Engine;

/// <summary>
/// Turns player input into canvas events. Only one module is active at a time: the one enabled last.
/// </summary>
public abstract class InputModule : Component
{
    readonly CanvasEvent _update = new();

    /// <summary>Called every frame while this module is the active one.</summary>
    public abstract void Process();

    protected internal override void OnEnable() => Run.Get<CanvasEvents>().Add(this);

    protected internal override void OnDisable() => Run.Get<CanvasEvents>().Remove(this);

    protected internal override void OnTick()
    {
        if (Run.Get<CanvasEvents>().IsActiveModule(this))
            Process();
    }

    /// <summary>Returns whether the selected object consumed the update event.</summary>
    protected bool SendUpdateEventToSelectedObject()
    {
        _update.IsUsed = false;
        _update.Selected = CanvasEvents.Selected;
        CanvasEvents.Send(_update.Selected, _update, EventKinds.SELECTED_UPDATE);
        return _update.IsUsed;
    }

    /// <summary>
    /// Sets the hovered object, or none. Sends exit events from the innermost object outwards, then enter events in the same order.
    /// Common ancestors of the old and new object get neither.
    /// </summary>
    protected static void UpdateHover(PointerEvent pointer, SceneObject? target)
    {
        if (pointer.Entered == target && (target is not null || pointer.HoverChain.Count == 0))
            return;

        for (var i = 0; i < pointer.HoverChain.Count; )
        {
            var hovered = pointer.HoverChain[i];
            if (target is not null && hovered.Live() is not null && target.Transform.IsSelfOrDescendantOf(hovered.Transform))
            {
                i++;
                continue;
            }

            pointer.HoverChain.RemoveAt(i);
            CanvasEvents.Send(hovered, pointer, EventKinds.EXIT);
        }

        pointer.Entered = target;
        var depth = 0;
        for (
            var ancestor = target?.Transform;
            ancestor is not null && !pointer.HoverChain.Contains(ancestor.Object);
            ancestor = ancestor.Parent
        )
        {
            pointer.HoverChain.Insert(depth++, ancestor.Object);
            CanvasEvents.Send(ancestor.Object, pointer, EventKinds.ENTER);
        }
    }
}
