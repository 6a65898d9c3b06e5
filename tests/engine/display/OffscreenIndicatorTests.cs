/// <summary>Where the arrow leads a player whose head turns a little from side to side.</summary>
public sealed class OffscreenIndicatorTests : IDisposable
{
    readonly Run _run = new();
    readonly Camera _camera = new SceneObject("Eyes").Add(new Camera());

    public void Dispose() => _run.Dispose();

    [Fact]
    public void What_is_behind_the_player_keeps_its_side()
    {
        var way = new WayToTurn();
        // One WayToTurn remembers the side over all the bearings. At 195 degrees the thing is
        // nearer by the left but the arrow stays right, and it changes only at 215. On the way
        // back it stays left at 170 and changes at 150.
        Assert.Equal([1, 1, 1, -1, -1, -1, 1], ((float[])[170, 178, 195, 215, 182, 170, 150]).Select(FindSide));

        int FindSide(float bearing)
        {
            _camera.Transform.Euler = new Vector3(0, -bearing, 0);
            return MathF.Sign(way.To(At(0), _camera).X);
        }
    }

    [Fact]
    public void Of_two_things_on_either_side_the_arrow_keeps_to_one()
    {
        var (left, right) = (Place(-100), Place(100));
        var shown = default(OffscreenIndicator);
        // The one shown last is passed in again. At a yaw of -5 the left target is 95 degrees away
        // and the right one 105, which isn't enough to change; at -15 it is 85 against 115, and
        // the arrow goes left.
        Assert.Equal([right, right, left, left, right], ((float[])[5, -5, -15, 5, 15]).Select(TurnTo));

        OffscreenIndicator? TurnTo(float yaw)
        {
            _camera.Transform.Euler = new Vector3(0, yaw, 0);
            return shown = OffscreenIndicator.FindNearestToView(_camera.Transform, shown);
        }

        static OffscreenIndicator Place(float bearing) =>
            new SceneObject("Target") { Transform = { Position = At(bearing) } }.Add(new OffscreenIndicator());
    }

    /// <param name="bearing">Degrees to the right of straight ahead.</param>
    static Vector3 At(float bearing) => Vector3.Transform(3 * Vector3.UnitZ, Rotations.Euler(0, bearing, 0));
}
