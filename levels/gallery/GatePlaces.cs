/// <summary>The teleport points of a floor with a gate.</summary>
/// <param name="Floor">Begins their names.</param>
internal sealed record GatePlaces(string Floor)
{
    public static GatePlaces Annex => new(nameof(AnnexGate));
    public static GatePlaces Dozewell => new(nameof(DozewellGate));

    public VXTeleportPointData Elevator => TeleportPoint($"{Floor}_Elevator");

    /// <summary>In front of the scanners.</summary>
    public VXTeleportPointData Gate => TeleportPoint($"{Floor}_Gate");

    public VXTeleportPointData Settee => TeleportPoint($"{Floor}_Settee");
    public VXTeleportPointData Dome => TeleportPoint($"{Floor}_Dome");

    /// <summary>Behind the gate: whoever goes there enters the level.</summary>
    public VXTeleportPointData Entry => TeleportPoint($"{Floor}_Entry");
}
