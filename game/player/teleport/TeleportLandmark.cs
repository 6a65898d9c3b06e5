/// <summary>
/// On what a teleport point is known for, such as a long desk or a window: a look there marks that point, though others may be nearer to
/// the view's centre.
/// </summary>
internal sealed class TeleportLandmark(VXTeleportPointData point) : Component
{
    public VXTeleportPointData Point => point;
}
