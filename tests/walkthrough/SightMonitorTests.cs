/// <summary>What the walk-through's eyes must notice, for the day when it happens.</summary>
public sealed class SightMonitorTests
{
    [Theory]
    [InlineData("stands there", false)]
    [InlineData("is faded out", true)]
    [InlineData("isn't drawn", true)]
    [InlineData("is scaled to nothing", true)]
    [InlineData("stands in the next room", true)]
    public void A_speaker_whom_nobody_can_see_is_an_error(string state, bool isError)
    {
        using var walk = Walkthrough.StartIn<Office>("CEOOffice_Popcorn");
        var body = walk.Boss._Renderers[0];
        switch (state)
        {
            case "is faded out":
                body.Properties.Set(ShaderProps.VISIBILITY, 0);
                break;
            case "isn't drawn":
                body.Enabled = false;
                break;
            case "is scaled to nothing":
                walk.Boss.Transform.LocalScale = new Vector3(0.001f);
                break;
            case "stands in the next room":
                walk.Boss.Transform.Position += new Vector3(0, 0, 4);
                break;
        }

        walk.Player.Click("popcorn_button");
        walk.Visit.UntilSaid("OfficeCEO_Popcorn_Line");
        walk.Visit.Wait(3);
        Assert.Equal(
            isError,
            walk.Visit.Errors.Exists(static error => error.StartsWith("Who speaks can't be seen", StringComparison.Ordinal))
        );
    }

    [Fact]
    public void A_bubble_in_the_picture_whose_speaker_is_out_of_it_is_an_error()
    {
        using var walk = Walkthrough.StartIn<Office>("CEOOffice_Popcorn");
        walk.Visit.Ticked += new BubbleMonitor(walk.Visit).Look;
        walk.Player.Click("popcorn_button");
        walk.Visit.UntilSaid("OfficeCEO_Popcorn_Line");
        Assert.Empty(walk.Visit.Errors);

        // The window doesn't know whose words these are, and leaves them there.
        Visit.Bubbles[0]._caption.Speaker = null;
        walk.Player.LookAt(Visit.Bubbles[0].Transform.Position);
        walk.Visit.Wait(3);
        Assert.Contains("its speaker is out of it", Assert.Single(walk.Visit.Errors), StringComparison.Ordinal);
    }

    [Fact]
    public void A_bubble_over_a_sign_is_an_error()
    {
        using var walk = Walkthrough.StartIn<Office>("CEOOffice_Popcorn");
        walk.Visit.Ticked += new BubbleMonitor(walk.Visit).Look;
        walk.Player.Click("popcorn_button");
        walk.Visit.UntilSaid("OfficeCEO_Popcorn_Line");
        Assert.Empty(walk.Visit.Errors);

        walk.Player.LookAt(walk.Boss.BodyRefs._Head!.Position);
        // It goes along with the bubble, which can't make way for it.
        var sign = new SceneObject("Sign", Visit.Bubbles[0].Transform);
        sign.Add(new MeshRenderer { Mesh = Mesh.Box(new Vector3(20, 10, 1)) });
        sign.Add(new KeepClear());
        walk.Visit.Wait(3);
        Assert.Contains("covers", Assert.Single(walk.Visit.Errors), StringComparison.Ordinal);
    }
}
