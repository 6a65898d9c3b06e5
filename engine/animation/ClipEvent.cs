using System.Reflection;

namespace Engine;

/// <summary>
/// An animation event: calls a method by name on the components of the playing object. The method takes no argument, one of the
/// event's values, or the event itself. If it returns a routine, the routine is started.
/// </summary>
/// <param name="Time">Seconds from the clip's start.</param>
public sealed record ClipEvent(float Time, string Method, int Int = 0, float Float = 0, string Text = "")
{
    /// <summary>The methods that this event would call on an object's components.</summary>
    public IEnumerable<MethodInfo> FindReceivers(SceneObject player) =>
        player.Components.Select(component => ClipEventDispatcher.Find(component.GetType(), this, out _)).OfType<MethodInfo>();
}
