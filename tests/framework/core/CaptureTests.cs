/*
 * Takes a picture with VXCaptureCamera and checks the saved file, the view position given to the
 * shaders, the image shown on screen and the camera's end. The steps build on one another: without
 * a render system the camera saves nothing, so a hidden window has to draw once before the second
 * attempt.
 */
using Vorlix.Marketing;

/// <summary>
/// xUnit does not run classes of the same collection in parallel.
/// </summary>
[Collection("Pictures")]
public sealed class CaptureTests : IDisposable
{
    readonly Run _run = new();

    public CaptureTests() => Log.IsSilent = true;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void The_capture_camera_saves_the_players_view_and_destroys_itself_during_play()
    {
        TestScene.Enter("One", static () =>
            new SceneObject("Wall").Add(new MeshRenderer { Mesh = Mesh.Quad() }).Transform.Position = new Vector3(0, 1.6f, 1)
        );
        _run.Tick();
        var capture = new SceneObject("Photographer").Add(
            new VXCaptureCamera
            {
                Enabled = false,
                savePath = Application.DataFolder,
                prefix = "Poster",
                resWidth = 64,
                resHeight = 36,
            }
        );
        capture.OnNewScene();
        capture.TakeScreenshot();
        Assert.Empty(Directory.GetFiles(Application.DataFolder, "*.png"));

        using var window = new Window("Poster", 16, 16, isHidden: true);
        // Hands the render system to the capture camera as a camera begins to draw.
        RenderSystem.CameraBegins.AddCallback(camera => capture.UpdateCamera(Run.Get<RenderSystem>(), camera));
        window.Draw();
        capture.TakeScreenshot();
        var picture = Bitmap.Load(Assert.Single(Directory.GetFiles(Application.DataFolder, "Poster_64x36_*.png")));
        Assert.Equal((64, 36), (picture.Width, picture.Height));
        Assert.NotEqual(picture[0, 0], picture[32, 18]);

        Assert.Equal(capture.Transform.Position, Shader.Globals.GetVector(ShaderProps.G_PLAYER_VIEW_POSITION).AsVector3());

        Assert.Same(Run.Get<RenderSystem>(), capture.context);

        capture.StartRoutine(capture.Update60hzRoutine());
        _run.Tick();
        _run.Tick();
        Assert.Equal("Screenshot", Assert.Single(Scenes.FindAll<Image>()).Sprite!.Name);

        capture.Enabled = true;
        _run.Tick();
        Assert.True(capture.IsDestroyed);
        Assert.Empty(Scenes.FindAll<Image>());
    }
}
