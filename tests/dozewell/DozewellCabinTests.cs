public sealed class DozewellCabinTests
{
    /// <summary>From the side, the place before the doors is nearer to the view's centre than the cabin behind them.</summary>
    [Theory]
    [InlineData("Swamp_Coop", 0.7f)]
    [InlineData("Swamp_Coop", 1.4f)]
    [InlineData("Swamp_Door", 0.7f)]
    [InlineData("Swamp_Door", 2.1f)]
    [InlineData("Hive_Panel", 1.4f)]
    public void A_look_at_the_elevators_doorway_means_the_elevator(string place, float height)
    {
        const float FRONT = 1.9f; // metres from the cabin's middle
        using var visit = Visit.To<Dozewell>(place);
        visit.Wait(1);
        var player = new DeskPlayer(visit);
        player.LookAt(Visit.FindObject("Elevator").Transform.Position + new Vector3(0, height, FRONT));
        visit.Wait(0.2f);
        Assert.Equal("Elevator", visit.Find<TeleportAim>().Marked?.Data.Name);
    }

    [Fact]
    public void Beside_the_buttons_only_the_portrait_of_the_Otto_who_exists_glows_also_after_a_load()
    {
        using var visit = Visit.To<Dozewell>("LivingRoom_Set");
        Assert.Equal("", FindGlowing());
        foreach (var (channel, expected) in ((int, string)[])[(2, "fisherman"), (1, "keeper"), (3, "astronaut"), (0, "")])
        {
            visit.TuneTelevision(channel);
            visit.Wait(1);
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

        walk.Player.Click(walk.Visit.Find<ZedAveveChute>()._Door.Transform.Position, DesktopAction.Teleport);
        walk.Visit.Until(static () => Walkthrough.Here == FloorBuilder.CabinPoint.Name, seconds: 2);
        walk.Visit.Wait(1);
        walk.Picture($"cabin-{carried}");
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
