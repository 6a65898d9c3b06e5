/// <summary>
/// Starts a hub visit at a named point and checks that the rig's centre is one to two units from
/// it, that the active elevator stands on the matching floor, and that its cabin can be reached by
/// teleport.
/// </summary>
public sealed class DirectStartTests
{
    [Theory]
    [InlineData("Lobby_Counter", "Lobby")]
    [InlineData("AnnexGate_Dome", "AnnexGate")]
    public void A_run_starts_at_the_chosen_point_with_the_cabin_waiting_on_that_floor(string place, string floor)
    {
        using var visit = HubVisit.At(place);

        Assert.InRange((VXCameraRig.instance.GetCenter().Position - visit.Find<VXTeleportPoint>(place).Transform.Position).Length(), 1, 2);
        Assert.Equal(floor, ElevatorManager.ActiveElevator!.CurrentFloor!.Data.Name);
        visit.TeleportTo("Elevator");
    }
}
