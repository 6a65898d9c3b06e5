/// <summary>
/// Checks the fade overlay: its colour over time, when a fade counts as running, and whether the
/// quad fills the view. A test starts a fade through VXFade, advances the game by some seconds with
/// Play, and reads the colour of VXFade.screenFade. Successive fades within a test build on each
/// other, since a new one starts from the alpha that the last one reached.
/// </summary>
public sealed class FadeTests : IDisposable
{
    readonly Run _run = new();

    public FadeTests()
    {
        Log.IsSilent = true;
        TestScene.Enter("One");
    }

    public void Dispose() => _run.Dispose();

    [Fact]
    public void A_fade_starts_from_the_current_colour_and_also_runs_while_paused()
    {
        Time.Pause(this);
        VXFade.FadeOut(0.5f, Color.Hex("#FF0000"), ignoreTimestep: true);
        // The overlay starts as transparent red, so the colour doesn't shift while the alpha
        // rises.
        Assert.Equal(Color.Hex("#FF000000"), VXFade.screenFade!.Color);
        _run.Play(0.5f);
        Assert.False(VXFade.IsFading());
        Assert.Equal(Color.Hex("#FF0000"), VXFade.screenFade.Color);
        _run.Play(0.1f);
        Assert.True(Screen.IsCovered);

        VXFade.FadeIn(0.5f, ignoreTimestep: true, delay: 0.25f);
        // A delay of 0.25 s leaves 0.25 s of the 0.5 s fade, so the alpha is halfway from 1 to 0.
        _run.Play(0.5f);
        Assert.False(Screen.IsCovered);
        Assert.Equal(0.5f, VXFade.screenFade.Color.A, 0.001f);

        // Starts from alpha 0.5; half of the way to 1 gives 0.75.
        VXFade.FadeOut(1, ignoreTimestep: true);
        _run.Play(0.5f);
        Assert.Equal(0.75f, VXFade.screenFade.Color.A, 0.001f);

        VXFade.FadeIn(0.5f, ignoreTimestep: true);
        _run.Play(0.5f);
        Assert.False(VXFade.IsFading());
        Assert.False(VXFade.screenFade.Enabled);

        // A fully transparent overlay has no colour to fade from.
        VXFade.FadeOut(1, Color.Hex("#00FF00"), ignoreTimestep: true);
        Assert.Equal(Color.Hex("#00FF0000"), VXFade.screenFade.Color);
    }

    [Fact]
    public void A_fade_ends_when_its_scene_unloads()
    {
        VXFade.FadeOut(100);
        Assert.True(VXFade.IsFading());

        TestScene.Enter("Two");
        Assert.False(VXFade.IsFading());

        // Reaching 0.5 after half a second shows that nothing of the 100-second fade is left.
        VXFade.FadeOut(1);
        _run.Play(0.5f);
        Assert.Equal(0.5f, VXFade.screenFade!.Color.A, 0.001f);
    }

    [Fact]
    public void A_scene_is_covered_from_its_first_frame_and_then_fades_in()
    {
        var duration = 0f;
        VXSceneManager.OnNewSceneFadeIn.AddCallback(seconds => duration = seconds);
        TestScene.Enter("Two", static () => new SceneObject("Curtain").Add(new VXFadeAtStart()));
        // Checked before any Play, so the new scene can't be seen uncovered for a frame.
        Assert.Equal(Color.BLACK, VXFade.screenFade!.Color);
        Assert.True(VXFade.screenFade.Enabled);

        // Half the alpha is gone after 0.5 s although the fade takes 0.5 s, so it starts about
        // 0.25 s into the scene and is over by 0.8 s.
        _run.Play(0.5f);
        Assert.Equal(0.5f, VXFade.screenFade.Color.A, 0.001f);
        _run.Play(0.3f);
        Assert.False(VXFade.screenFade.Enabled);
        Assert.Equal(0.5f, duration);
        Assert.Null(Scenes.FindFirst<VXFadeAtStart>());
    }

    [Theory]
    [InlineData(0.05f, 1)]
    [InlineData(0.02f, 0.25f)]
    [InlineData(1, 1.5f)]
    public void The_fade_overlay_covers_the_view_at_any_rig_scale(float near, float scale)
    {
        VXCameraRig.instance.nearClipPlane = near;
        VXCameraRig.instance.SetScale(scale);
        VXFade.FadeOut(0);
        _run.Play(0.1f);

        var camera = VXCameraRig.instance.GetCenterEyeCamera()!;
        var quad = Assert.Single(Scenes.FindAll<MeshRenderer>()).Transform;
        var distance = Vector3.Distance(camera.Transform.Position, quad.Position);
        // Nearer than the near plane, the quad would be clipped away; the margin keeps it just
        // behind.
        Assert.InRange(distance, near + 0.01f, near + 0.1f);
        // Half the quad's height must span 70 degrees from the view axis. At a distance of 1.05
        // that is more than 2.88, as tan 70° is about 2.75.
        Assert.True(
            quad.Scale.Y / 2 > distance * MathF.Tan(float.DegreesToRadians(70)),
            $"{quad.Scale} at {distance} leaves the corners free"
        );
    }
}
