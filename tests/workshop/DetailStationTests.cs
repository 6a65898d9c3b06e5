/// <summary>
/// Checks that the Workshop saves detail with distance, and that the saving doesn't show. One test
/// moves the player and reads the readout's text, one draws the same view coarse and whole and
/// compares triangles and pixels, and one measures the views from the teleport points against
/// RenderBudget. Each opens its own visit, and the ones that draw also open a hidden window; using
/// closes them in reverse order.
/// </summary>
[Collection("Pictures")]
public sealed class DetailStationTests
{
    [Fact]
    public void The_readout_follows_the_player_around_the_room()
    {
        using var visit = Visit.To<Workshop>("Workshop_Detail");
        // The text object is fetched once, and its Content is read afresh after each move.
        var readout = visit.Find<DetailReadout>()._text;
        // (?s) lets the dot match line breaks, so one pattern spans the whole readout and also
        // fixes the order of its lines.
        Assert.Matches("(?s)distance: High.*point: High.*8 of 8 houses.*28 cells.*point: Visible.*removed at Medium", readout.Content);
        visit.StandAt("Workshop_Centre");
        Assert.Matches("(?s)distance: Medium.*point: Medium.*point: Visible", readout.Content);
        visit.TeleportTo("Workshop_Light");
        Assert.Matches("(?s)distance: High.*point: Low.*point: Culled", readout.Content);
        visit.TeleportTo("Workshop_Props");
        Assert.Matches("(?s)distance: Low.*point: Low", readout.Content);
        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void Far_stations_cost_less_and_look_the_same()
    {
        using var visit = Visit.To<Workshop>("Workshop_Detail");
        using var window = new Window("Picture", 320, 180, isHidden: true);
        visit.Player.LookAt(visit.Find<VXTeleportPoint>("Workshop_Props").Transform.Position + Vector3.UnitY);
        visit.Wait(0.5f);
        // Must be drawn before the two lines below force full detail on the whole scene.
        var coarse = Draw();
        Scenes.FindAll<ApparentSizeLOD>().ForEach(station => station.ToggleLODLevel(VXLODObject.LODLevel.High));
        Scenes.FindAll<Renderer>().ForEach(static renderer => renderer.MinApparentDetail = 0);
        var whole = Draw();

        // At least a quarter of the triangles must be saved: with 100,000 in the whole view,
        // 75,000 at most. The lower bound of 1 rules out an empty picture.
        Assert.InRange(coarse.Triangles, 1, whole.Triangles * 0.75);
        Assert.InRange(coarse.Picture.DifferenceTo(whole.Picture), 0, 0.005f);

        (Bitmap Picture, int Triangles) Draw()
        {
            // Draw has to come first, as both the back buffer and the triangle count are read for
            // that frame.
            window.Draw();
            return (Bitmap.ReadBackBuffer(window.Gl, 320, 180), Run.Get<RenderSystem>().Triangles);
        }
    }

    [Fact]
    public void No_view_from_any_teleport_point_is_too_much_for_a_headset()
    {
        using var visit = Visit.To<Workshop>();
        using var window = new Window("Picture", 160, 90, isHidden: true);
        Assert.All(VXTeleportManager.Points.ToList(), point =>
        {
            visit.StandAt(point.Data.Name);
            var (calls, triangles) = RenderBudget.MeasureFromHere(window, step: 45);
            // Zero calls would mean that nothing was drawn, so it fails as well.
            Assert.InRange(calls, 1, RenderBudget.MAX_DRAW_CALLS);
            Assert.InRange(triangles, 1, RenderBudget.MAX_TRIANGLES);
        });
    }
}
