/// <summary>Small things around the player's feet, and somebody who aims a little beside them.</summary>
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
        using var visit = Visit.To<Workshop>("Gym_Centre");
        var player = new DeskPlayer(visit);
        var floor = Headset.HeadCamera!.Transform.Parent!;
        var item = visit.Find<Item>(thing);
        // The offsets are local to the parent of the head camera, so they turn with it: (-0.6,
        // 0.2) is 0.6 to the left and 0.2 ahead, at a height of 0.05.
        item.Transform.Position = floor.PointToWorld(new Vector3(right, 0.05f, ahead));
        item.Transform.MarkTeleport();
        visit.Wait(1);

        // One number fills both axes. It must be set before LookAt, or the look would have no
        // error in it.
        player.AimError = new Vector2(1.5f);
        player.LookAt(thing);
        player.Click();
        visit.Until(() => DeskPlayer.HeldBy() == thing, seconds: 1.5f);
    }
}
