public sealed class AstronautAtNightTests
{
    [Fact]
    public void At_night_the_astronaut_is_inside_the_station()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Tractor", level: static () => Levels.DozewellOvertime);
        walk.Visit.Wait(2);
        var astronaut = walk.Visit.Find<AstronautCharacter>();
        walk.Player.LookAt(astronaut.AlignmentReferencePoint.Position);
        walk.Picture("night");
        Assert.Equal(
            (AstronautCharacter.State.InStationTimeTravel, AstronautCharacter.BehaviorState.InsideStation, true),
            (astronaut.CurrentState, astronaut.CurrentBehavior!._state, astronaut.IsVisible)
        );
        Assert.InRange(Vector3.Distance(astronaut.Transform.Position, Player.instance!.Head.Transform.Position), 1, 2.6f);
        Assert.Empty(walk.Visit.Errors);

        // What the boy could have kept comes too late.
        walk.Player.Receive(DozewellItems.Carrot.Name);
        walk.Player.Hold(astronaut.AlignmentReferencePoint.Position);
        walk.Visit.UntilSaid("Astronaut_Late_Line");
        walk.Picture("late");
    }
}
