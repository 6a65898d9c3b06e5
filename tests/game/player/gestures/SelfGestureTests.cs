/// <summary>
/// Checks the gestures a player makes with the hands alone, and the components that wait for them.
/// The thumb test holds a desktop key and counts callbacks, while the other two perform a gesture
/// on the visit's right hand. For those, a component is wired to fresh events: the test raises the
/// event it listens to, then counts how often its own event fires.
/// </summary>
public sealed class SelfGestureTests
{
    [Theory]
    [InlineData(DesktopAction.ThumbsUp, true)]
    [InlineData(DesktopAction.ThumbsDown, false)]
    public void A_held_thumb_key_reports_its_gesture_repeatedly(DesktopAction key, bool isUp)
    {
        using var visit = Visit.To<Hub>("Elevator");
        var player = new DeskPlayer(visit);
        var (up, down) = (0, 0);
        PlayerHandSelfActions.OnThumbsUp.AddCallback(_ => up++);
        PlayerHandSelfActions.OnThumbsDown.AddCallback(_ => down++);

        player.Hold(key);
        visit.Wait(0.5f);
        (up, down) = (0, 0);
        // The counters are set back after half a second, so the start of the hold does not count.
        // In the second that follows, about 36 reports on every other tick mean 72 ticks.
        visit.Wait(1);

        // A pause of 0.025 s lets every second tick report.
        Assert.InRange(isUp ? up : down, 35, 37);
        Assert.Equal(0, isUp ? down : up);
    }

    [Fact]
    public void Claps_switch_the_lights_on_only_in_quick_succession()
    {
        using var visit = Visit.To<Hub>("Elevator");
        var (trainerClapped, switchedOn, count, claps) = (new BasicEventData(), new BasicEventData(), 0, 0);
        switchedOn.Subscribe(() => count++);
        PlayerHandSelfActions.OnClap.AddCallback(() => claps++);
        new SceneObject("Switch").Add(
            new ClapTracker
            {
                _requiredClapCount = 2,
                _maxTimeBetweenClaps = 3,
                _startActive = true,
                _Listeners = { OnTrainerClapTwice = trainerClapped },
                _Delegates = { OnPlayerClap = switchedOn },
            }
        );
        visit.Wait(1);
        // The trainer's event comes first, and only then do the player's claps follow.
        trainerClapped.Invoke();

        visit.RightHand.Perform(Gesture.Clap);
        // Four seconds are more than the three allowed between claps, so the next clap begins a
        // new pair. Both claps are reported, but the lights stay off until a third follows at
        // once.
        visit.Wait(4);
        visit.RightHand.Perform(Gesture.Clap);
        Assert.Equal((2, 0), (claps, count));

        visit.RightHand.Perform(Gesture.Clap);
        Assert.Equal(1, count);
    }

    [Fact]
    public void A_raised_hand_is_detected_once()
    {
        using var visit = Visit.To<Hub>("Elevator");
        var (start, detected, count) = (new BasicEventData(), new BasicEventData(), 0);
        detected.Subscribe(() => count++);
        new SceneObject("Detector").Add(
            new HandRaiseDetector
            {
                _holdDuration = 0.3f,
                _Listeners = { OnDetectionStart = start },
                _Delegates = { OnHandRaiseDetected = detected },
            }
        );
        visit.Wait(0.5f);
        start.Invoke();
        // Detection has started but no hand is up, so a full second must pass without a report.
        visit.Wait(1);
        Assert.Equal(0, count);

        visit.RightHand.Perform(Gesture.RaiseHand);
        // One second is more than three times the hold of 0.3, so a detector that went on
        // reporting would be counted more than once.
        visit.Wait(1);
        Assert.Equal(1, count);
    }
}
