/// <summary>What a hand carries leaves the picture to the rest.</summary>
public sealed class HeldThingsTests
{
    /// <summary>
    /// The upper bound for both tests, as a fraction: 0.12 is 12 percent.
    /// </summary>
    const float MOST = 0.12f; // of the picture

    [Theory]
    [InlineData(nameof(Training), "Training_Entrance", "toaster", "bowler", "memory_toy", "crate")]
    [InlineData(nameof(Hub), "Lobby_Elevator", "boater", "book_1", "trophy_cube")]
    [InlineData(nameof(Annex), "Museum_Hall", "drumstick", "guard_cap", "blue_record")]
    [InlineData(nameof(Dozewell), "SpaceStation_Mirrors", "trophy_cube", "hand_mirror")]
    public void Even_a_large_thing_fills_no_more_than_a_corner_of_the_picture(string scene, string place, params string[] things)
    {
        using var visit = Visit.To(scene, place);
        var player = new DeskPlayer(visit);
        foreach (var name in things)
        {
            var thing = player.Receive(name).Object;
            visit.Wait(1);
            var share = Eyesight.ShareOfPicture(thing);
            // The lower bound keeps a thing that is out of view from passing as a small one. A
            // share of 0.08 passes, while 0.15 fails with the thing's name and percentage.
            Assert.True(share is > 0.01f and < MOST, $"{name} fills {share:P0}");
            // Switched off so that the next thing is measured without this one in the picture.
            thing.ActiveSelf = false;
            visit.Wait(0.3f);
        }
    }

    [Fact]
    public void A_large_hat_that_is_held_out_leaves_most_of_the_picture()
    {
        using var walk = OfficeEndingVisit.StartAt("Desk");
        // The balloons are popped before the hat is taken, so that they play no part in its share.
        foreach (var balloon in walk.Visit.Find<StrawHat>()._Balloons)
            balloon.LoadIntoState((int)Balloon.State.Popped);

        var hat = walk.Player.Receive("straw_hat").Object;
        // The hand reaches for a point 5 units straight ahead of the eyes.
        walk.Player.Hold(Headset.HeadCamera!.Transform.PointToWorld(5 * Vector3.UnitZ));
        walk.Picture("Hat held out");
        Assert.InRange(Eyesight.ShareOfPicture(hat), 0.01f, MOST);
    }
}
