/// <summary>The reception's items come back from wherever they end up.</summary>
public sealed class LostItemTests
{
    /// <summary>Positions are local to the floor.</summary>
    [Theory]
    [InlineData("in the gallery's far corner", 1, -0.5f, 0.3f, -2)]
    [InlineData("in the gallery's shaft", 1, 1.9f, 0.3f, 3.8f)]
    [InlineData("outside the building", 0, -20, 1, 0)]
    [InlineData("in the reception's far corner", 0, -3, 0.3f, 0.8f)]
    [InlineData("hidden behind the counter", 0, -0.5f, 0.35f, -0.17f)]
    public void An_item_comes_back_into_sight_and_reach(string where, int floor, float x, float y, float z)
    {
        // Every case starts at the counter, while the coin is put on the floor given by number,
        // which may be another one than the player's.
        using var visit = HubVisit.AtCounter();
        var coin = Visit.FindObject("coin").Transform;
        // The offset is added along the world's axes and does not turn with the floor.
        coin.Position = FloorManager.GetFloor(floor)!.Transform.Position + new Vector3(x, y, z);

        visit.Wait(9);

        // The teleport point is looked up by where the coin ended, not by where it was lost. The
        // coin may therefore return to any point, provided it lies within 15 cm of one of that
        // point's retrieval spots, where a player can see and reach it.
        var point = VXTeleportManager.GetNearestActiveTeleportPointToPosition(coin.Position)!;
        Assert.True(
            point._retrievalPoints.Any(spot => Vector3.Distance(spot.transform.Position, coin.Position) < 0.15f),
            $"From {where} it came to {coin.Position}"
        );
    }
}
