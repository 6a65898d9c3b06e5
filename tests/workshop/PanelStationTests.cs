/// <summary>What a desk player works without taking it, and a mirror that is held by its handle.</summary>
public sealed class PanelStationTests : IDisposable
{
    readonly Visit _visit = Visit.To<Workshop>("Nursery_Panel");
    readonly DeskPlayer _player;

    public PanelStationTests() => _player = new DeskPlayer(_visit);

    public void Dispose()
    {
        Assert.Empty(_visit.Errors);
        _visit.Dispose();
    }

    [Fact]
    public void The_lantern_shines_while_it_is_held_as_bright_as_the_panel_says()
    {
        var light = Visit.FindObject("grip_lantern").GetInChildren<Light>()!;
        var dimmer = _visit.Find<Slider>();
        _player.LookAt(dimmer.Transform.PointToWorld(new Vector3(-160, 0, 0)));
        // The brightness is read before the click on the slider, so the dimmed value is compared
        // with this run's own start and not with a fixed number.
        var wasBright = light.Intensity;
        _player.Click();
        Assert.InRange(light.Intensity, 0.1f, wasBright / 2);

        _player.Hold("grip_lantern");
        Assert.True(light.Enabled);
        _player.Release();
        Assert.False(light.Enabled);
    }

    [Fact]
    public void The_play_area_is_shown_around_the_player_wherever_they_go()
    {
        _player.Click("PLAY AREA");
        var area = _visit.Find<MoveToActiveTeleportPoint>().Transform;
        Assert.Equal(Visit.FindObject("Nursery_Panel").Transform.Position, area.Position);

        // Without the instant flag the teleport takes time, hence the wait before the positions
        // are compared for exact equality.
        VXTeleportManager.TeleportToPoint(NamedAssets.Asset<VXTeleportPointData>("Nursery_Centre"), instantly: false);
        _visit.Wait(1);
        Assert.Equal(Visit.FindObject("Nursery_Centre").Transform.Position, area.Position);
    }

    [Theory]
    [InlineData(DesktopAction.RightHand)]
    [InlineData(DesktopAction.LeftHand)]
    public void The_mirror_is_held_by_its_handle(DesktopAction hand)
    {
        _player.Grab("grip_mirror", hand);
        var mirror = _visit.Find<VXEquippableInteractiveObject>("grip_mirror");
        var palm = mirror.GetInteractor()!.interactionCenter;
        // The palm must lie within 0.02 of a point 0.07 up the mirror's own axis, whichever hand
        // took it.
        Assert.Near(palm.Position, mirror.Transform.PointToWorld(new Vector3(0, 0.07f, 0)), 0.02f);
        // An up component of 0.9 allows a tilt of about 26 degrees; 1.001 leaves room for
        // rounding.
        Assert.InRange(mirror.Transform.Up.Y, 0.9f, 1.001f);
    }
}
