/*
 * Holds the tests of gaze, clapping, raising a hand, dancing and answering, which HandActionTests
 * merges with other tables and plays through a HandTrial. The gauge lists are empty, so the
 * verdict lies in the asserts and waits here. Two entries build their own detector on test
 * channels: they subscribe first, then invoke the channel that starts it, then press keys. The
 * others use what stands at the station.
 */
using static HandTrial;

/// <summary>What is done with the head, and with the signs that hands make.</summary>
internal static class SignActions
{
    public static Dictionary<string, HandAction> All { get; } =
        new()
        {
            ["look at a thing"] = new("Gym_Throwing", [], static t =>
            {
                var isSeen = Script.When("Apple is seen", Script.LookingAt(Visit.FindObject("far_apple").Transform, degrees: 10));
                // A look at the target beside it comes first, to show that the condition isn't met
                // by just any direction.
                t.LookOver("far_target");
                Assert.False(isSeen.AllConditionsMet);
                t.LookOver("far_apple");
                Assert.True(isSeen.AllConditionsMet);
            }),
            ["clap twice"] = new("Workshop_Centre", [], static t =>
            {
                var (darkened, clapped, claps) = (Channel("Test_Darkened"), Channel("Test_Clapped"), 0);
                new SceneObject("Clap switch").Add(
                    new ClapTracker
                    {
                        _requiredClapCount = 2,
                        _maxTimeBetweenClaps = 2.5f,
                        _startActive = true,
                        _Listeners = { OnTrainerClapTwice = darkened },
                        _Delegates = { OnPlayerClap = clapped },
                    }
                );
                // The tracker reports a finished pair, so the counter goes up once for two claps:
                // 0 after the first press, 1 after the second.
                clapped.Subscribe(() => claps++);
                darkened.Invoke();
                t.Player.Click(DesktopAction.Clap);
                Assert.Equal(0, claps);
                t.Player.Click(DesktopAction.Clap);
                t.Until(() => claps == 1, seconds: 1);

                // Whoever is in a hurry presses the key again before the hands have met.
                t.Visit.Wait(2);
                darkened.Invoke();
                // The presses begin about 0.16 s apart. Both must count, since a pair needs two
                // claps, and a swallowed press would leave the counter at 1.
                for (var press = 0; press < 2; press++)
                {
                    t.Player.Desk.Press(DesktopAction.Clap);
                    t.Visit.Wait(0.08f);
                    t.Player.Desk.Release(DesktopAction.Clap);
                    t.Visit.Wait(0.08f);
                }

                // The counter runs on from the first round, so 2 means one more pair.
                t.Until(() => claps == 2, seconds: 1);
            }),
            ["raise the hand that is empty"] = new("Workshop_Kitchen", [], static t =>
            {
                var (asked, raised, isRaised) = (Channel("Test_Asked"), Channel("Test_Raised"), false);
                new SceneObject("Teacher").Add(
                    new HandRaiseDetector
                    {
                        _distanceAboveHead = 0.1f,
                        _holdDuration = 0.5f,
                        _Listeners = { OnDetectionStart = asked },
                        _Delegates = { OnHandRaiseDetected = raised },
                    }
                );
                raised.Subscribe(() => isRaised = true);
                asked.Invoke();
                t.LookOver("title_3");
                // Filling the other hand leaves the leading one as the empty hand that must go up.
                t.Take("fork", t.OtherHand);
                // Looking up may carry the hands along. The view stays there for 1 s, twice the
                // hold that the detector asks for, so a false raise would have time to show.
                t.Player.MoveMouse(0, -1000);
                t.Visit.Wait(1);
                t.Player.MoveMouse(0, 1000);
                Assert.False(isRaised);
                var pitch = Headset.HeadCamera!.Transform.Euler.X;
                t.Player.Click(DesktopAction.RaiseHand);
                t.Until(() => isRaised, seconds: 1);
                // The hand must point upwards, at most 41 degrees from the vertical, and with its
                // trigger loose.
                Assert.InRange(Vectors.Angle(Interactor(t.Hand).Transform.Forward, Vector3.UnitY), 0, 41);
                Assert.Equal(0, (t.Hand == DesktopAction.RightHand ? Headset.Right : Headset.Left).Trigger);
                t.Visit.Wait(2.5f);
                // After the gesture the view must be back within 2 degrees of its earlier pitch.
                Assert.Equal(pitch, Headset.HeadCamera!.Transform.Euler.X, tolerance: 2);
            }),
            ["dance the five signs"] = new("Gym_Dance", [], static t =>
            {
                var hasSucceeded = false;
                // Subscribed before the start button is clicked, so that the success can't be
                // missed.
                Channel("Dance_Succeeded").Subscribe(() => hasSucceeded = true);
                t.Click("Dance_Start");
                t.Player.LookAt("right");
                foreach (var sign in DanceStation.Signs)
                {
                    // A sign is turned into a key by its name. One without a DesktopAction of the
                    // same name would make Enum.Parse throw.
                    t.Player.Hold(Enum.Parse<DesktopAction>($"{sign}"));
                    t.Visit.Wait(1.1f);
                    t.Player.Release(Enum.Parse<DesktopAction>($"{sign}"));
                }

                Assert.True(hasSucceeded);
            }),
            ["answer no, then yes, with the hand that is empty"] = new("Workshop_Kitchen", [], static t =>
            {
                t.Take("fork", t.OtherHand);
                t.Player.TeleportTo("Workshop_Dialogue");
                t.Click("survey_button");
                t.Visit.UntilSaid("Dialogue_Survey_Hello");
                t.Player.Continue();
                t.Visit.UntilSaid("Dialogue_Survey_Hear");
                t.Player.Answer(yes: false);
                t.Visit.UntilSaid("Dialogue_Survey_How");
                // A no leads through another line back to the same question, which must be heard
                // again before the yes is given.
                t.Visit.UntilSaid("Dialogue_Survey_Hear");
                t.Player.Answer(yes: true);
                t.Visit.UntilSaid("Dialogue_Survey_Clap");
            }),
        };
}
