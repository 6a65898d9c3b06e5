/// <summary>
/// On what a teleport point is known for, such as a long desk or a window: a look there marks that point, though others may be nearer to
/// the view's centre.
/// </summary>
internal sealed class TeleportLandmark(VXTeleportPointData point) : Component
{
    public VXTeleportPointData Point => point;

    /// <summary>Only for a player at this place: who looks at a room that can't be reached from there means the point on the way to it.</summary>
    public VXTeleportPointData? SeenFrom { get; init; }
}
