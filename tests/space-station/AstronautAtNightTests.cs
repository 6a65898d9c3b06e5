public sealed class AstronautAtNightTests
{
    [Fact]
    public void At_night_he_is_inside()
    {
        using var night = Walkthrough.StartIn<Dozewell>("SpaceStation_Tractor", level: static () => Levels.DozewellOvertime);
        night.Visit.Wait(2);
        var astronaut = night.Visit.Find<AstronautCharacter>();
        night.Player.LookAt(astronaut.AlignmentReferencePoint.Position);
        night.Picture("night");
        Assert.Equal((AstronautCharacter.State.InStationTimeTravel, AstronautCharacter.BehaviorState.InsideStation, true), (astronaut.CurrentState, astronaut.CurrentBehavior!._state, astronaut.IsVisible));
        Assert.InRange(Vector3.Distance(astronaut.Transform.Position, Player.instance!.Head.Transform.Position), 1, 2.6f);
        Assert.Empty(night.Visit.Errors);
    }
}
