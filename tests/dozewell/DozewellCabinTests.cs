/// <summary>
/// Checks what the elevator's cabin shows and how a player enters it. The portraits are read after
/// each change of channel and again after a reload, so both the live change and the loaded state
/// are covered. The display is followed through a real ride, from its lowest position to its
/// highest. The last test walks in through the chute's door with different things in hand and
/// compares the view with the cabin's direction.
/// </summary>
public sealed class DozewellCabinTests
{
    [Fact]
    public void Beside_the_buttons_only_the_portrait_of_the_Otto_who_exists_glows_also_after_a_load()
    {
        using var visit = Visit.To<Dozewell>("LivingRoom_Set");
        Assert.Equal("", FindGlowing());
        // Channel 0 comes last, so a portrait that was lit before must go dark again.
        foreach (var (channel, expected) in ((int, string)[])[(2, "fisherman"), (1, "keeper"), (3, "astronaut"), (0, "")])
        {
            visit.TuneTelevision(channel);
            visit.Wait(1);
            // The label and the channel are part of the comparison, so a failure tells which step
            // of the loop it belongs to.
            Assert.Equal(("tuned", channel, expected), ("tuned", channel, FindGlowing()));

            visit.Reload("LivingRoom_Set");
            Assert.Equal(("loaded", channel, expected), ("loaded", channel, FindGlowing()));
        }
    }

    [Fact]
    public void The_marker_of_the_display_travels_along_the_shaft_and_stops_at_the_cabins_floor()
    {
        using var visit = Visit.To<Dozewell>("LivingRoom_Set");
        var (elevator, readout) = (visit.Find<Elevator>(), visit.Find<DigitalAnimatedFloorReadout>());
        var (bottom, top) = (readout._positions[0], readout._positions[^1]);
        Assert.Equal(bottom, Height());

        elevator.MoveToFloor(FloorManager.GetFloor("SpaceStation")!.Data, instantly: false);
        // The marker has to be seen strictly between the two ends. One that jumped from bottom to
        // top would never meet this condition.
        visit.Until(() => Height() > bottom && Height() < top, seconds: 4);
        visit.Until(() => elevator.CurrentFloor!.Data.Name == "SpaceStation", seconds: 4);
        Assert.Equal(top, Height());

        float Height() => readout._readoutSprite.Position.Y;
    }

    /// <summary>The chute stands at the cabin's back, and a glance at it through the doors marks the cabin.</summary>
    [Theory]
    [InlineData(nameof(Creatures.Rerun), true)]
    [InlineData("small_battery", false)]
    [InlineData(null, false)]
    public void Only_a_player_who_brings_a_creature_enters_the_cabin_facing_the_chute(string? carried, bool facesChute)
    {
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Rug");
        if (carried is not null)
            walk.Player.Receive(carried);

        // The player teleports by clicking the door, and the next line waits until they stand at
        // the cabin's point.
        walk.Player.Click(walk.Visit.Find<ZedAveveChute>()._Door.Transform.Position, DesktopAction.Teleport);
        walk.Visit.Until(static () => Walkthrough.Here == FloorBuilder.CabinPoint.Name, seconds: 2);
        walk.Visit.Wait(1);
        walk.Picture($"cabin-{carried}");
        // The dot product is about 1 for a player who looks along the elevator's forward direction
        // and about -1 for one who faces its back, where the chute is.
        Assert.Equal(
            facesChute,
            Vector3.Dot(Vorlix.VXCameraRig.instance.GetCenter().Forward, walk.Visit.Find<Elevator>().Transform.Forward) < 0
        );
    }

    /// <summary>By the colour that is drawn: a portrait that was never told its colour is as bright as a lit one.</summary>
    static string FindGlowing() =>
        string.Join(
            ", ",
            ((string[])["fisherman", "keeper", "astronaut"]).Where(static name =>
                Visit.FindObject($"portrait_{name}").Get<Renderer>()!.GetValue(ShaderProps.COLOR, Vector4.One).X > 0.5f
            )
        );
}
