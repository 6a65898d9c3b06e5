/// <summary>
/// Plays the props station from a desk: one test pushes a button twice and compares the sun and the
/// train with where they stood before, the other turns a dial and throws a ball. Each test opens a
/// visit of its own and closes it at the end, so no state passes between them. The props move over
/// time, so most steps wait for a condition with a time limit before values are compared.
/// </summary>
public sealed class PropsStationTests
{
    [Fact]
    public void The_button_plays_the_morning_and_takes_it_back()
    {
        using var visit = Visit.To<Workshop>("Workshop_Props");
        var player = new DeskPlayer(visit);
        var (morning, sun, train) = (
            visit.Find<TriggeredObjectController>("Morning"),
            visit.Find<SliderTriggeredObject>("sun").Transform,
            visit.Find<SplineFollowerTriggeredObject>("train")
        );
        // Both positions must be read before the first push, because the later checks measure the
        // sun's rise and the train's way against them.
        var (night, platform) = (sun.Position, train.Transform.Position);

        PushButton();
        visit.Until(() => train.CurrentAlpha > 0.5f, seconds: 4);
        Assert.Equal(0.4f, Vector3.Distance(platform, train.Transform.Position), 0.03f);
        visit.Until(() => !morning.IsPlaying, seconds: 6);
        Assert.Equal(0.26f, sun.Position.Y - night.Y, 0.001f);
        // Counted before the second push, so that sounds of the way back cannot enter the totals.
        Assert.Equal(
            (3, 2),
            (
                visit.PlayedSounds.Count(static sound => sound == "Bell_Desk"),
                visit.PlayedSounds.Count(static sound => sound == "Duck_Squeak")
            )
        );

        PushButton();
        visit.Until(() => !morning.IsPlaying, seconds: 8);
        Assert.Equal(night.Y, sun.Position.Y, 0.001f);
        Assert.Empty(visit.Errors);

        void PushButton()
        {
            // The button is reached through the cuckoo: it is a part of the object that is the
            // parent of cuckoo_home.
            player.Click(visit.Find<ClipPlayer>("cuckoo_home").Transform.Parent!.Object.Part("button_place"));
        }
    }

    [Fact]
    public void The_dial_turns_the_sails_and_the_ball_rattles_the_sign()
    {
        using var visit = Visit.To<Workshop>("Workshop_Props");
        var player = new DeskPlayer(visit);
        var (sails, sign) = (visit.Find<RotatorConnectedObject>("sails"), visit.Find<ShakeOnHit>("sign").Transform);
        var village = sails.Transform.Parent!.Object;

        player.Hold(village.Part("dial_place"));
        player.MoveMouse(300, 0);
        player.Release();
        visit.Until(() => sails.CurrentMoveAmount > 0.1f, seconds: 2);

        player.Hold(village.Part("ball"));
        player.LookAt(sign.Position + new Vector3(0, 0.08f, 0));
        player.Desk.Press(DesktopAction.Throw);
        visit.Until(() => Tween.IsTweening(sign), seconds: 2);
    }
}
