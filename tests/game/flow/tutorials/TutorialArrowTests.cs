/// <summary>
/// Checks that a speech bubble hides a tutorial arrow placed behind it, by drawing the same view
/// with and without the arrow and comparing pixels. The player must face the bubble before the
/// first drawing, since only the centre of the picture is compared.
/// </summary>
[Collection("Pictures")]
public sealed class TutorialArrowTests
{
    const int WIDTH = 320,
        HEIGHT = 180;

    [Fact]
    public void An_arrow_behind_a_speech_bubble_does_not_show_through_it()
    {
        using var visit = Visit.To<Workshop>("Workshop_Centre");
        using var window = new Window("Arrow", WIDTH, HEIGHT, isHidden: true);
        var eyes = VXCameraRig.instance.GetCenter();
        var speaker = new Speaker(
            new SceneObject("Bubble") { Transform = { Position = eyes.PointToWorld(new Vector3(0, 0, 1)) } }.Transform
        );
        speaker.Place(new TextTreeData { Name = "Class_Fetch" }.Say("Shelf")).StartTextBox();
        visit.UntilSaid("Class_Fetch_Shelf");
        var bubble = Visit.Bubbles[0].Transform.Position;
        visit.Player.LookAt(bubble);
        visit.Wait(0.5f);

        var arrow = TutorialArrow.Place(null);
        // Continues along the line of sight, so the bubble lies between the eyes and the arrow.
        arrow.Transform.Position = bubble + eyes.Forward;
        visit.Wait(0.1f);
        var picture = Draw();
        arrow.ActiveSelf = false;
        Assert.Equal(Draw(), picture);

        // The middle of the view.
        List<Color> Draw()
        {
            window.Draw();
            var view = Bitmap.ReadBackBuffer(window.Gl, WIDTH, HEIGHT);
            // Takes rows 70 to 109 and columns 150 to 169, 800 pixels in all.
            return [.. from y in Enumerable.Range(HEIGHT / 2 - 20, 40) from x in Enumerable.Range(WIDTH / 2 - 10, 20) select view[x, y]];
        }
    }
}
