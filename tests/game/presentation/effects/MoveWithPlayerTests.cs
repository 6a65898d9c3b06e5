/// <summary>
/// Rides the lift of a HubVisit to another floor and back, to check that an object bound to that
/// floor follows the player there and is reset and hidden once the cabin leaves.
/// </summary>
public sealed class MoveWithPlayerTests
{
    [Fact]
    public void An_object_that_moves_with_the_player_is_seen_and_keeps_its_offset_until_the_cabin_leaves()
    {
        using var visit = HubVisit.AtCounter();
        var stars = new SceneObject("Stars").Add(new MoveWithPlayer { _ActiveFloorData = FloorManager.GetFloor(1)!.Data }).Transform;
        var renderer = stars.Object.Add(new MeshRenderer());
        var elevator = ElevatorManager.ActiveElevator!;
        visit.StandAt("Elevator");
        Assert.Equal(Vector3.Zero, stars.Position);

        elevator.MoveToFloor(FloorManager.GetFloor(1)!.Data, instantly: false);
        visit.Wait(10);
        visit.StandAt("AnnexGate_Gate");
        // The stars began at zero, so this is how far they moved while the player went from the
        // lift to the gate.
        Assert.InRange(stars.Position.Length(), 3, 6);
        Assert.True(renderer.Enabled);

        // The departure finds them switched off.
        stars.Object.ActiveSelf = false;
        visit.StandAt("Elevator");
        elevator.MoveToFloor(FloorManager.GetFloor(0)!.Data, instantly: false);
        visit.Wait(10);
        stars.Object.ActiveSelf = true;
        Assert.Equal(Vector3.Zero, stars.Position);
        Assert.False(renderer.Enabled);
    }
}
