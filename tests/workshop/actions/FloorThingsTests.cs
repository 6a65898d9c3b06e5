/// <summary>Small things around the player's feet, and somebody who aims at them by what the picture shows.</summary>
public sealed class FloorThingsTests
{
    [Theory]
    [InlineData("door_key", 0, 0.25f)]
    [InlineData("door_key", 0, 0.5f)]
    [InlineData("door_key", 0.1f, 0.9f)]
    [InlineData("thimble", -0.3f, 0.3f)]
    [InlineData("thimble", 0.35f, 0.1f)]
    [InlineData("thimble", -0.6f, 0.2f)]
    [InlineData("thimble", 0.1f, 0.12f)]
    public void A_small_thing_at_the_feet_is_taken_with_one_click(string thing, float right, float ahead)
    {
        const float COUNTS_PER_DEGREE = 10;
        using var visit = Visit.To<Workshop>("Gym_Centre");
        var player = new DeskPlayer(visit);
        var floor = Headset.HeadCamera!.Transform.Parent!;
        var item = visit.Find<Item>(thing);
        item.Transform.Position = floor.PointToWorld(new Vector3(right, 0.05f, ahead));
        item.Transform.MarkTeleport();
        visit.Wait(1);

        // First down to where the thing must be, then twice a little beside it, as by hand.
        player.MoveMouse(0, 550);
        foreach (var precision in (ReadOnlySpan<float>)[0.8f, 0.9f, 0.95f])
        {
            var offset =
                precision * COUNTS_PER_DEGREE * DesktopInput.DegreesInPicture(Headset.HeadCamera.Transform, item.Transform.Position);
            player.MoveMouse(offset.X, offset.Y);
        }

        player.Click();
        visit.Until(() => DeskPlayer.HeldBy() == thing, seconds: 1.5f);
    }
}
