/// <summary>The teleport points of the bathroom, one on each deck.</summary>
internal static class BathroomPlaces
{
    public static VXTeleportPointData Sink => On(Bathroom.Deck.Sink);
    public static VXTeleportPointData Tub => On(Bathroom.Deck.Tub);
    public static VXTeleportPointData Window => On(Bathroom.Deck.Window);
    public static VXTeleportPointData Toilet => On(Bathroom.Deck.Toilet);

    public static VXTeleportPointData On(Bathroom.Deck deck) => TeleportPoint($"Bathroom_{deck}");
}
