/// <summary>
/// Plays the station in DozewellOvertime, where the astronaut is inside with the player and no
/// longer at the windows. Each test starts its own walk and shares nothing with the other. One
/// meets the astronaut and offers a gift too late, while the other gives an egg away in the living
/// room and then looks for what came of it in the station.
/// </summary>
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

        walk.Player.Click(astronaut.AlignmentReferencePoint.Position);
        walk.Visit.UntilSaid("Astronaut_Greeting_Line");
        // What the boy could have kept comes too late.
        walk.Player.Receive(DozewellItems.Carrot.Name);
        walk.Player.Hold(astronaut.AlignmentReferencePoint.Position);
        walk.Visit.UntilSaid("Astronaut_Late_Line");
        walk.Picture("late");
    }

    [Fact]
    public void What_has_hatched_stands_upright_on_the_glove()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Rug", level: static () => Levels.DozewellOvertime);
        walk.Player.Receive("hen_egg");
        walk.Player.Pocket();
        walk.LeaveWithOtto("hen_egg", "Otto_Egg_Line");
        walk.GoTo("SpaceStation_Tractor");
        walk.Visit.Wait(2);
        // An upward Y of 0.95 allows a tilt of about 18 degrees.
        Assert.InRange(Visit.FindObject(Creatures.Yolk.Name).Transform.Up.Y, 0.95f, 1);
    }
}
