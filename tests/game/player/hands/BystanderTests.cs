/// <summary>What stands on the way of a thing that is taken and carried stays where it is.</summary>
public sealed class BystanderTests
{
    /// <summary>
    /// The jar stands at three places along the counter, since the hat's way to the hand may miss
    /// it at one and meet it at another.
    /// </summary>
    [Theory]
    [InlineData(2.6f)]
    [InlineData(2.7f)]
    [InlineData(2.85f)]
    public void A_hat_that_is_taken_off_a_customer_clears_nothing_off_the_counter(float x)
    {
        using var walk = LateShift.StartAt("LostPet");
        LateShift.PutOnCounter("jelly_jar", x);
        walk.ListenUntil("LostPet_Lost_Hat");
        var jar = Visit.FindObject("jelly_jar").Transform;
        // The place is noted only now, after the jar has had the whole conversation to come to
        // rest.
        var place = jar.Position;
        walk.Player.Take("bowler");
        walk.Visit.Wait(2);
        // Looking at the counter brings the held hat down to it, which is a second chance to push
        // the jar.
        walk.Player.LookAt(new Vector3(3.05f, 1.06f, 4.85f));
        Assert.Near(place, jar.Position, 0.01f);
    }

    [Theory]
    [InlineData(DesktopAction.RightHand)]
    [InlineData(DesktopAction.LeftHand)]
    public void A_crate_that_is_carried_along_the_counter_clears_nothing_off_it(DesktopAction hand)
    {
        using var walk = LateShift.StartAt("LostPet");
        walk.Player.Receive("crate", hand);
        // The look up and into the distance keeps the crate off the counter while the jar is put
        // there and settles.
        walk.Player.LookAt(new Vector3(3.05f, 2.6f, 7));
        LateShift.PutOnCounter("jelly_jar", 3.1f);
        walk.Visit.Wait(0.5f);
        var jar = Visit.FindObject("jelly_jar").Transform;
        var place = jar.Position;
        // With the jar at 3.1, the view goes from 3.6 to 2.2 and back to 3.05, so the crate passes
        // over the jar's place in both directions, with a step to each side at every stop.
        foreach (var x in (float[])[3.6f, 2.2f, 3.05f])
        {
            walk.Player.LookAt(new Vector3(x, 1.06f, 4.85f));
            foreach (var step in (DesktopAction[])[DesktopAction.Left, DesktopAction.Right])
                walk.Player.Step(step, seconds: 0.5f);
        }

        Assert.Near(place, jar.Position, 0.01f);
    }

    [Theory]
    [InlineData("bowler", 2.66f)]
    [InlineData("bowler", 2.8f)]
    [InlineData("crate", 2.7f)]
    public void A_large_thing_over_a_jar_neither_fills_the_view_nor_leaves_it(string name, float x)
    {
        using var walk = LateShift.StartAt("LostPet");
        walk.Player.Receive(name);
        LateShift.PutOnCounter("jelly_jar", x);
        walk.Player.LookAt(new Vector3(3.08f, 1.25f, 4.5f));
        walk.Visit.Wait(1);
        // In the camera's space Z is the distance ahead, and X and Y divided by Z are the tangents
        // of the angles off the centre of the view. The limits allow about 22 to 42 degrees to the
        // right, and from 27 degrees below to 6 above.
        var inView = Headset.HeadCamera!.Transform.PointToLocal(Visit.FindObject(name).GetInChildren<Collider>()!.Bounds.Centre);
        Assert.InRange(inView.Z, 0.5f, 0.8f);
        Assert.InRange(inView.X / inView.Z, 0.4f, 0.9f);
        Assert.InRange(inView.Y / inView.Z, -0.5f, 0.1f);
    }

    [Fact]
    public void What_is_taken_from_a_shelf_comes_out_to_the_front()
    {
        using var visit = Visit.To<Training>();
        var player = new DeskPlayer(visit);
        visit.StandAt("Training_Shelves");
        // The box is the witness: a carousel drawn sideways along the shelf could push it from its
        // place.
        var box = Visit.FindObject("box_small").Transform;
        var place = box.Position;
        player.Take("carousel", DesktopAction.LeftHand);
        Assert.Near(place, box.Position, 0.01f);
    }
}
