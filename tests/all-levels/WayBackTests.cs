/// <summary>Whoever holds the teleport key sees the elevator from everywhere, and is there in one step.</summary>
public sealed class WayBackTests
{
    [Theory]
    [MemberData(nameof(FloorRide.Levels), MemberType = typeof(FloorRide))]
    public void One_step_leads_back_to_the_elevator_from_every_point_of_a_floor(string level)
    {
        var lost = new List<string>();
        FloorRide.Through(level, (walk, floor) =>
        {
            // Asked for anew on each floor, as it is the goal of every step below.
            var lift = ElevatorManager.ActiveElevator!.TeleportPoint;
            var points = floor
                .Object.GetAllInChildren<VXTeleportPoint>()
                .Where(static point =>
                    point is not LevelEntryTeleportPoint && point.GetAccessibility() != VXTeleportPoint.Accessibility.Hidden
                );
            foreach (var point in points)
            {
                walk.Visit.StandAt(point.Data.Name);
                walk.Visit.Wait(0.5f);
                // Someone may still be talking, and teleporting is not possible until then. Each
                // press moves on by a line, and after 60 of them the step is tried regardless, so
                // that the test can't hang.
                for (var lines = 0; !VXTeleportManager.CanTeleport() && lines < 60; lines++)
                    walk.Player.Press(DesktopAction.SecondaryButton, 0.7f);

                // The key is held while the head turns and released only when the gaze is on the
                // elevator's pin, since the release is what starts the journey.
                walk.Player.Hold(DesktopAction.Teleport);
                walk.Player.LookAt(lift.Transform.Position + TeleportTargeting.PIN_HEIGHT * Vector3.UnitY);
                walk.Player.Release(DesktopAction.Teleport);
                // For as long as two rooms may be heard at once.
                walk.Visit.Wait(3);
                if (VXTeleportManager.GetCurrentPoint() == lift)
                    continue;

                lost.Add(point.Data.Name);
                // Takes the player to the elevator by force, so that the ride can go on after a
                // failure and one run lists all the lost points.
                walk.Visit.StandAt(lift.Data.Name);
            }
        });
        Assert.Equal([], lost);
    }
}
