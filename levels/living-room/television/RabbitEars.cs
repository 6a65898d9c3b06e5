/// <summary>The television's antenna. By day it is in space, and at night it is back on the set.</summary>
internal static class RabbitEars
{
    /// <param name="locator">Gives the starting pose. Whoever holds the antenna there adds a <c>StartsOn</c>.</param>
    public static Item Place(Transform? locator)
    {
        var antenna = LooseItems.Place(LivingRoom.THINGS, DozewellItems.Antenna.Name, locator, mass: 0.3f).OfMetal();
        antenna
            .Fits(new AttachSettings { _AttachPoint = DozewellItems.TelevisionSocket, _finalAttachPoint = true })
            ._StartingAttachPointLevelOverride = [new(Levels.DozewellOvertime, new(DozewellItems.TelevisionSocket))];
        return antenna;
    }
}
