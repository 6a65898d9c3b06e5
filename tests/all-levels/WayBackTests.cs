using Vorlix.Locomotion;

/// <summary>Whoever holds the teleport key sees the elevator from everywhere, and is there in one step.</summary>
public sealed class WayBackTests
{
    [Theory]
    [InlineData("Hub")]
    [InlineData("Annex")]
    [InlineData("AnnexOvertime")]
    [InlineData("Dozewell")]
    [InlineData("DozewellOvertime")]
    [InlineData("Office")]
    [InlineData("OfficeEnding")]
    public void One_step_leads_back_to_the_elevator_from_every_point_of_a_floor(string level)
    {
        var course = Walkthrough.Courses[level];
        using var walk = new Walkthrough();
        walk.Begin(course.Level, course.Save);
        var (visit, elevator, lost) = (walk.Visit, ElevatorManager.ActiveElevator!, new List<string>());
        for (var lines = 0; elevator.Intro is { HasPlayedIntro: false } && lines < 60; lines++)
            walk.Player.Press(DesktopAction.SecondaryButton, 0.7f);

        foreach (var floor in Scenes.FindAll<Floor>().Where(static floor => floor.ActiveLocation is not null).OrderBy(floor => floor != elevator.CurrentFloor))
        {
            if (floor != elevator.CurrentFloor)
                elevator.MoveToFloor(floor.Data, instantly: false);

            visit.Until(() => elevator.CurrentFloor == floor && elevator.Doors.CurrentOpenAmount == 1, seconds: 20, $"the doors are open on {floor.Object.Name}");
            foreach (var point in floor.Object.GetAllInChildren<VXTeleportPoint>().Where(static point => point is not LevelEntryTeleportPoint && point.GetAccessibility() != VXTeleportPoint.Accessibility.Hidden))
            {
                visit.StandAt(point.Data.Name);
                visit.Wait(0.5f);
                for (var lines = 0; !VXTeleportManager.CanTeleport() && lines < 60; lines++)
                    walk.Player.Press(DesktopAction.SecondaryButton, 0.7f);

                walk.Player.Hold(DesktopAction.Teleport);
                walk.Player.LookAt(elevator.TeleportPoint.Transform.Position + TeleportTargeting.PIN_HEIGHT * Vector3.UnitY);
                walk.Player.Release(DesktopAction.Teleport);
                // For as long as two rooms may be heard at once.
                visit.Wait(3);
                if (VXTeleportManager.GetCurrentPoint() != elevator.TeleportPoint)
                {
                    lost.Add(point.Data.Name);
                    visit.StandAt(elevator.TeleportPoint.Data.Name);
                }
            }
        }

        Assert.Equal([], lost);
        Assert.Empty(visit.Errors);
    }
}
