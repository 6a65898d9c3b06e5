/// <summary>
/// Dances at the Gym's dance station with keys and counts what the game reports. The constructor
/// hooks counters to the pose detector and to the two verdict channels, before a test calls Start
/// to press the button and look at the right glove. The tests then hold keys, wait or walk away,
/// and compare the counters and the hint on the desk. xUnit makes a new instance for each test, so
/// the counters begin at zero.
/// </summary>
public sealed class DanceStationTests : IDisposable
{
    readonly Visit _visit = Visit.To<Workshop>("Gym_Dance");
    readonly DeskPlayer _player;
    readonly BodyPoseDetector _detector;
    int _signsDone,
        _successes,
        _failures;

    public DanceStationTests()
    {
        (_player, _detector) = (new DeskPlayer(_visit), _visit.Find<BodyPoseDetector>("dance"));
        // The detector passes the number of signs done, so this is overwritten, while the verdicts
        // below are counted one by one.
        _detector.OnPoseMatched.AddCallback((done, _) => _signsDone = done);
        Channel("Dance_Succeeded").Subscribe(() => _successes++);
        Channel("Dance_Failed").Subscribe(() => _failures++);
    }

    bool NamesTheSigns => _player.Desk.Hints.Contains("Desk_CopyTheSign");

    public void Dispose() => _visit.Dispose();

    [Theory]
    [InlineData(DesktopAction.RightHand)]
    [InlineData(DesktopAction.LeftHand)]
    public void The_dance_takes_five_keys_and_no_sign_is_passed_at_rest(DesktopAction handThatStarts)
    {
        var glove = _visit.Find<BodyPoseDebugObject>("right").Transform;
        Start(handThatStarts);

        foreach (var (i, sign) in DanceStation.Signs.Index())
        {
            // Two seconds without a key must pass no sign: before the third, i is 2 and _signsDone
            // must still be 2.
            _visit.Wait(2);
            Assert.Equal(i, _signsDone);
            Assert.True(NamesTheSigns);
            // The glove must show the sign that is due, seen in the detector's frame; 0.1 is the
            // tolerance of the angle.
            Assert.Equal(
                0,
                Rotations.Angle(_detector.Transform.Rotation * HandSigns.RotationOf(sign, isRight: true), glove.Rotation),
                0.1f
            );

            // Works because signs and keys share their names; Parse throws for a sign without a
            // key of that name.
            var key = Enum.Parse<DesktopAction>($"{sign}");
            _player.Hold(key);
            _visit.Until(() => _signsDone > i, seconds: 1, $"{sign} is matched");
            _player.Release(key);
        }

        _visit.Wait(0.1f);
        Assert.Equal((1, 0, false), (_successes, _failures, NamesTheSigns));
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void Standing_still_fails_and_leaving_ends_the_dance_without_a_verdict()
    {
        Start();
        _visit.Until(() => _failures == 1, seconds: 7);

        Start();
        Assert.True(NamesTheSigns);
        _visit.StandAt("Gym_Centre");
        // As long as the first dance was given to fail, so one that still ran would have raised
        // _failures to 2.
        _visit.Wait(7);

        Assert.Equal((0, 1, false), (_successes, _failures, NamesTheSigns));
    }

    [Fact]
    public void Whoever_has_a_full_hand_reads_why_a_sign_for_both_can_t_be_made()
    {
        Start();
        Toys.Give(DesktopAction.LeftHand);
        _visit.Wait(0.5f);
        Assert.True(NamesTheSigns);
        _player.Click(DesktopAction.HandsOut);
        // Single also proves that the reason has replaced the request to copy the sign, which
        // comes back below.
        Assert.Equal("Desk_NeedEmptyHand", Assert.Single(_player.Desk.Hints.All.ToArray()).Term);
        _visit.Until(() => NamesTheSigns, seconds: 3);
    }

    void Start(DesktopAction hand = DesktopAction.RightHand)
    {
        _player.Click("Dance_Start", hand);
        _player.LookAt(_visit.Find<BodyPoseDebugObject>("right").Transform.Position);
    }
}
