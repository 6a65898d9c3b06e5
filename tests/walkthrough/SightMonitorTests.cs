/// <summary>What the walk-through's eyes must notice, for the day when it happens.</summary>
public sealed class SightMonitorTests
{
    /// <summary>
    /// The first case is the counter-check: the same scene with nothing changed must not raise the
    /// error. The other four each hide the speaker in a different way.
    /// </summary>
    [Theory]
    [InlineData("stands there", false)]
    [InlineData("is faded out", true)]
    [InlineData("isn't drawn", true)]
    [InlineData("is scaled to nothing", true)]
    [InlineData("stands a floor below", true)]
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
            case "stands a floor below":
                walk.Boss.Transform.Position -= new Vector3(0, 4, 0);
                break;
        }

        // The speaker is hidden before the button is pressed, so he is out of sight from his first
        // word on, and for the three seconds after it.
        walk.Player.Click("popcorn_button");
        walk.Visit.UntilSaid("OfficeCEO_Popcorn_Line");
        walk.Visit.Wait(3);
        // Only errors with this beginning are counted, so another complaint caused by the odd
        // state can't stand in for the expected one.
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
        // Nothing may be wrong while the speaker is in view. That ties the error below to the turn
        // of the head.
        Assert.Empty(walk.Visit.Errors);

        // The window doesn't know whose words these are, and leaves them there.
        Visit.Bubbles[0]._caption.Speaker = null;
        // Looking straight at the bubble keeps it in the picture while its speaker drops out of
        // it.
        walk.Player.LookAt(Visit.Bubbles[0].Transform.Position);
        walk.Visit.Wait(3);
        // Single also demands that the monitor reports the lasting fault once, not again in every
        // tick of the three seconds.
        Assert.Contains("its speaker is out of it", Assert.Single(walk.Visit.Errors), StringComparison.Ordinal);
    }

    /// <summary>
    /// Both cases show the short tail for 1.2 s, then 0.6 s, then 1.2 s; the middle part differs.
    /// In one go that makes 3 s and an error. With a break there are two stretches of 1.2 s, which
    /// must not be added up to 2.4 s.
    /// </summary>
    [Theory]
    [InlineData("in one go", true)]
    [InlineData("with a break", false)]
    public void A_tail_that_ends_short_of_its_speaker_for_long_is_an_error(string when, bool isError)
    {
        using var walk = Walkthrough.StartIn<Office>("CEOOffice_Popcorn");
        walk.Player.Click("popcorn_button");
        walk.Visit.UntilSaid("OfficeCEO_Popcorn_Line");
        // The middle between head and bubble, so that both are in the picture and the tail between
        // them can be judged.
        walk.Player.LookAt(Vector3.Lerp(walk.Boss.BodyRefs._Head!.Position, Visit.Bubbles[0].Transform.Position, 0.5f));
        var (monitor, isSeen) = (new BubbleMonitor(walk.Visit), true);
        walk.Visit.Ticked += () =>
        {
            // During the break neither the tail is bent nor the monitor called. The pattern also
            // waits until there is exactly one bubble.
            if (!isSeen || Visit.Bubbles is not [var bubble])
                return;

            var (root, aside) = (bubble.Transform.Position, 0.1f * bubble.Transform.Up);
            // All four points lie within 0.1 of the bubble's own position, so the tail ends there
            // and not at the speaker. It is set right before the monitor looks, whatever was drawn
            // earlier in the tick.
            bubble._textBoxLine._line.SetBezierPoints(root + aside, root + aside, root, root);
            monitor.Look();
        };
        walk.Visit.Wait(1.2f);
        isSeen = when == "in one go";
        walk.Visit.Wait(0.6f);
        isSeen = true;
        walk.Visit.Wait(1.2f);
        Assert.Equal(isError, walk.Visit.Errors is [var error] && error.Contains("doesn't lead to its speaker", StringComparison.Ordinal));
    }

    [Fact]
    public void A_bubble_on_the_face_of_somebody_else_is_an_error()
    {
        using var walk = Walkthrough.StartIn<Office>("CEOOffice_Popcorn");
        // The post is inactive while the listener is built under it, and wakes him only when he is
        // complete.
        var post = new SceneObject("Post") { ActiveSelf = false };
        var listener = CharacterBuilder.Place(Cast.Trainer, post.Transform, new Listener());
        post.ActiveSelf = true;
        var face = listener.Object.Part("face").Transform;
        walk.Player.Click("popcorn_button");
        walk.Visit.UntilSaid("OfficeCEO_Popcorn_Line");
        walk.Player.LookAt(walk.Boss.BodyRefs._Head!.Position);
        var (monitor, eyes) = (new BubbleMonitor(walk.Visit), VXCameraRig.instance.GetCenter());
        // Turned first and moved afterwards, since turning the body also shifts the face. Y = 0
        // keeps him upright.
        listener.Transform.Rotation = Rotations.Look(-eyes.Forward with { Y = 0 });
        // Moves the whole character by what the face lacks, so that the face itself, not the feet,
        // ends up 0.4 aside and 1.9 ahead of the eyes.
        listener.Transform.Position += eyes.PointToWorld(new Vector3(0.4f, 0, 1.9f)) - face.Position;
        walk.Visit.Ticked += () =>
        {
            // It would go elsewhere.
            Visit.Bubbles.ForEach(bubble =>
            {
                var seen = eyes.PointToLocal(face.Position);
                // Puts the bubble on the line from the eyes through the face and keeps its depth.
                // A face at (0.4, 0, 1.9) and a bubble at depth 1.5 give (0.32, 0, 1.5), which
                // covers the face in the picture.
                bubble.Transform.Position = eyes.PointToWorld(seen / seen.Z * eyes.PointToLocal(bubble.Transform.Position).Z);
            });
            monitor.Look();
        };
        walk.Visit.Wait(3);
        Assert.Contains(walk.Visit.Errors, static error => error.Contains("covers the face", StringComparison.Ordinal));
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
        // Far larger than the bubble, so wherever the bubble moves with its child, it stays over
        // the sign.
        sign.Add(new MeshRenderer { Mesh = Mesh.Box(new Vector3(20, 10, 1)) });
        sign.Add(new KeepClear());
        walk.Visit.Wait(3);
        Assert.Contains("covers", Assert.Single(walk.Visit.Errors), StringComparison.Ordinal);
    }

    /// <summary>
    /// Adds nothing of its own: it is there to be a character with a face who isn't the one
    /// speaking.
    /// </summary>
    sealed class Listener : TalkingCharacter;
}
