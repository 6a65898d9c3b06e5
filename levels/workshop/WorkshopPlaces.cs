/// <summary>The teleport points of one of the workshop's floors.</summary>
/// <param name="Floor">Begins their names.</param>
internal sealed record WorkshopPlaces(string Floor)
{
    public static WorkshopPlaces FirstFloor => new(nameof(Workshop));

    public VXTeleportPointData Elevator => TeleportPoint($"{Floor}_Elevator");
    public VXTeleportPointData Centre => TeleportPoint($"{Floor}_Centre");

    public VXTeleportPointData Before(WorkshopStation station) => TeleportPoint($"{Floor}_{station.Title}");
}
