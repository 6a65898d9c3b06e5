/// <summary>Places the museum's tickets. The booth keeps either for good.</summary>
internal static class MuseumTicket
{
    /// <summary>Opens the dinosaurs' wing.</summary>
    public static Item PlaceForDinosaurs(Transform locator) => Place(AnnexItems.DinoTicket, locator);

    /// <summary>Opens Egypt.</summary>
    public static Item PlaceForEgypt(Transform locator) => Place(AnnexItems.EgyptTicket, locator);

    static Item Place(ItemData kind, Transform locator)
    {
        var ticket = LooseItems.Place(Entrance.THINGS, kind.Name, locator, mass: 0.03f);
        ticket.Object.Add(new MuseumTicketAttachReaction());
        ticket.Fits(new AttachSettings { _AttachPoint = AnnexItems.TicketSlot, _finalAttachPoint = true });
        return ticket;
    }
}
