/// <summary>Rides to every floor that an elevator serves.</summary>
static class FloorRide
{
    public static TheoryData<string> Levels => ["Hub", "Annex", "AnnexOvertime", "Dozewell", "DozewellOvertime", "Office", "OfficeEnding"];

    /// <summary>
    /// Hears the elevator's greeting out, then stops on each floor, the present one first, and waits until the doors are open.
    /// </summary>
    public static void Through(string level, Action<Walkthrough, Floor> onFloor)
    {
        var course = Walkthrough.Courses[level];
        using var walk = new Walkthrough();
        walk.Begin(course.Level, course.Save);
        var elevator = ElevatorManager.ActiveElevator!;
        for (var lines = 0; elevator.Intro is { HasPlayedIntro: false } && lines < 60; lines++)
            walk.Player.Press(DesktopAction.SecondaryButton, 0.7f);

        var floors = Scenes
            .FindAll<Floor>()
            .Where(static floor => floor.ActiveLocation is not null)
            .OrderBy(floor => floor != elevator.CurrentFloor);
        foreach (var floor in floors)
        {
            if (floor != elevator.CurrentFloor)
                elevator.MoveToFloor(floor.Data, instantly: false);

            walk.Visit.Until(
                () => elevator.CurrentFloor == floor && elevator.Doors.CurrentOpenAmount == 1,
                seconds: 20,
                $"the doors are open on {floor.Object.Name}"
            );
            onFloor(walk, floor);
        }

        Assert.Empty(walk.Visit.Errors);
    }
}
