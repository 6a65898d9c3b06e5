/// <summary>Sets up the television for tests of what it decides on other floors.</summary>
internal static class TelevisionExtensions
{
    /// <summary>
    /// Puts the antenna on the television, unless it is there already, and turns the dial to a channel, wherever the player is: 0 for off,
    /// 1 for the keeper, 2 for the fisherman, 3 for the astronaut.
    /// </summary>
    public static void TuneTelevision(this Visit visit, int channel)
    {
        var television = visit.Find<LivingRoomTV>();
        if (!television.HasAntennae)
        {
            var antenna = ItemManager.GetItem(DozewellItems.Antenna) ?? RabbitEars.Place(locator: null);
            visit.Wait(0.1f);
            antenna.AttachableItem!.ForceAttach(AttachPointManager.GetAttachPoint(DozewellItems.TelevisionSocket)!, forceDetachFirst: true);
            visit.Until(() => television.HasAntennae, seconds: 3, "the television has its antenna");
        }

        visit.Find<AnchoredInteractiveObject>(LivingRoom.DIAL).SettleIntoLockLocation(channel, instantly: true, speedMultiplier: 1);
        visit.Wait(0.1f);
    }
}
