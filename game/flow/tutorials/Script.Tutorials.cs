// The hints of a task. A delay counts from the start of the task's line.
internal static partial class Script
{
    const float HINT_DELAY = 4; // seconds

    /// <summary>Lights an item or a control, for a player who hasn't found it.</summary>
    /// <param name="destination">Where the player is to bring the item, if an arrow should show that.</param>
    public static HighlightObjectTutorialAttribute Light(
        VXInteractiveObjectBase thing,
        float delay = HINT_DELAY,
        Transform? destination = null
    ) =>
        new()
        {
            _InteractiveObject = thing,
            _Destination = destination,
            _HighlightMaterial = Run.Get<HighlightMaterials>().Hint,
            _delay = delay,
        };

    public static HighlightTeleportPointTutorialAttribute Mark(VXTeleportPointData point, float delay = 0) =>
        new() { _PointData = point, _delay = delay };

    public static AttachGhostTutorialAttribute Ghost(AttachableItem item, AttachPointData on, float delay = 0) =>
        new()
        {
            _AttachableItem = item,
            _AttachPointData = on,
            _delay = delay,
        };
}
