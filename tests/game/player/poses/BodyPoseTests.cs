/*
 * Tests the detector that compares tracked body parts with target transforms, alone and in timed
 * sequences. The tests share one target, which HeadPose ties to the player's head, so turning it
 * by some degrees makes a pose fit or miss. Detector puts a detector into the scene and records
 * its events as text in _reports, and ReportsOfNext lets time pass and hands over what has
 * gathered. A sequence moves on to its next pose only after SetTransitioning(false).
 */
using static Vorlix.VXInput.Controller;

public sealed class BodyPoseTests : IDisposable
{
    readonly Visit _visit = Visit.To<Workshop>("Gym_Dance");
    readonly Transform _target = new SceneObject("target").Transform;
    readonly List<string> _reports = [];

    static Transform Head => Vorlix.VXCameraRig.instance.GetCenter();

    public void Dispose() => _visit.Dispose();

    [Theory]
    [InlineData(25, 42, true)]
    [InlineData(25, 45, false)]
    [InlineData(0, 0, true)]
    [InlineData(0, 1, false)]
    [InlineData(90, 170, true)]
    // The margin is the share of 90 degrees by which the cosine may fall below 1.
    public void A_pose_matches_within_its_margin_of_error(float margin, float degreesOff, bool isMatched)
    {
        // With a margin of 25 the cosine may fall by 25 / 90 = 0.28 to 0.72, which is reached at
        // about 43.8 degrees, so 42 matches and 45 doesn't. With 0 it has to be 1, and a single
        // degree is too much.
        var detector = Detector(new() { _Poses = [HeadPose()], _angleMarginOfError = margin });
        TurnTarget(degreesOff);

        detector.StartInfiniteDetection();

        // Nothing waits between the start and this line, so the first comparison has to be done by
        // then.
        Assert.Equal(isMatched, detector.IsMatched);
    }

    [Fact]
    public void Either_tracked_hand_will_do_but_every_target_needs_one()
    {
        var either = new BodyPartTarget
        {
            _targetTransform = _target,
            _trackedBodyParts = [RHandController, LHandController],
            _y = true,
            _z = true,
        };
        var right = new BodyPartTarget
        {
            _targetTransform = _target,
            _trackedBodyParts = [RHandController],
            _y = true,
            _z = true,
        };
        var both = new BodyPose { _bodyTargets = [either, right] };
        // No detector runs this pose, so the test prepares the targets itself before it asks for a
        // body part.
        both.InitTargets(0.1f);
        // Turns the left hand away from the right one, so that a single target rotation can't suit
        // both.
        _visit.LeftHand.Turn(Head.Forward, 90);

        // Index 1 is the left hand in the list of the first target. That target is content with
        // it, but the second accepts only the right hand, so the pose as a whole fails.
        _target.Rotation = either.GetBodyPart(1)!.Rotation;

        Assert.True(either.CheckForMatch());
        Assert.False(both.CheckForMatch());
    }

    [Fact]
    public void Endless_detection_follows_the_pose_except_in_a_transition()
    {
        var detector = Detector(new() { _Poses = [HeadPose()], _angleMarginOfError = 25 });
        detector.StartInfiniteDetection();
        detector.SetTransitioning(true);
        TurnTarget(90);
        // The target is 90 degrees off by now, but during a transition the last result stands.
        Assert.True(detector.IsMatched);

        detector.SetTransitioning(false);
        // The target already has this rotation; the call is here for the short wait in it, in
        // which the detector compares again.
        TurnTarget(90);
        Assert.False(detector.IsMatched);

        TurnTarget(0);
        Assert.True(detector.IsMatched);
        detector.StopInfiniteDetection();
        // The target fits, so only the stop can explain that nothing is matched.
        TurnTarget(0);
        Assert.False(detector.IsMatched);
    }

    [Theory]
    [InlineData(true, "")]
    [InlineData(false, "matched 1/2")]
    public void A_sequence_waits_between_its_poses_and_a_completable_one_is_detected_once(bool isCompletable, string reportsOfRestart)
    {
        var detector = Detector(
            new()
            {
                _Poses = [HeadPose(), HeadPose()],
                _angleMarginOfError = 25,
                _completable = isCompletable,
            }
        );
        TurnTarget(90);
        detector.StartDetection();
        Assert.Equal("", ReportsOfNext(seconds: 3));

        TurnTarget(0);
        // The second pose is the same as the first and fits as well, yet a whole second brings
        // just one match, because the detector waits for the end of the transition.
        Assert.Equal("matched 1/2", ReportsOfNext(seconds: 1));

        detector.SetTransitioning(false);
        Assert.Equal("matched 2/2, success", ReportsOfNext(seconds: 0.2f));

        // The target still fits, so a sequence that may be repeated matches its first pose at
        // once, while a completed one keeps quiet.
        detector.StartDetection();
        Assert.Equal(reportsOfRestart, ReportsOfNext(seconds: 0.2f));
    }

    [Fact]
    public void A_missed_animated_pose_fails_and_detection_starts_again_only_after_a_stop()
    {
        var detector = Detector(
            new()
            {
                _Poses = [HeadPose()],
                _angleMarginOfError = 25,
                _timeToMatchPose = 1,
                _posesDrivenByAnimation = true,
            }
        );
        detector.StartDetection();
        // With poses driven by animation a match doesn't raise the count of poses done, unlike the
        // 1/2 of an ordinary sequence.
        Assert.Equal("matched 0/1", ReportsOfNext(seconds: 2));
        Assert.False(detector.IsMatched);

        TurnTarget(90);
        // Starts the time allowed for the next match, which is 1 s: 0.9 s pass quietly, and the
        // failure falls in the 0.2 s after that.
        detector.SetTransitioning(false);
        Assert.Equal("", ReportsOfNext(seconds: 0.9f));
        Assert.Equal("missed 0/1, failure", ReportsOfNext(seconds: 0.2f));

        TurnTarget(0);
        // The pose fits again, but after a failure a start without a stop before it has no effect.
        detector.StartDetection();
        Assert.Equal("", ReportsOfNext(seconds: 0.2f));
        detector.StopDetection();
        detector.StartDetection();
        Assert.Equal("matched 0/1", ReportsOfNext(seconds: 0.2f));
    }

    [Fact]
    public void A_detector_that_is_stopped_while_it_waits_for_a_pose_matches_nothing_later()
    {
        var detector = Detector(new() { _Poses = [HeadPose()], _angleMarginOfError = 25 });
        TurnTarget(90);
        detector.StartDetection();
        _visit.Wait(0.1f);

        detector.StopDetection();
        // Would complete the match if the wait begun by StartDetection were still running.
        TurnTarget(0);
        _visit.Wait(0.1f);

        Assert.False(detector.IsMatched);
    }

    [Fact]
    public void A_detector_whose_object_was_switched_off_in_mid_sequence_starts_again()
    {
        var detector = Detector(new() { _Poses = [HeadPose()], _angleMarginOfError = 25 });
        detector.StartDetection();
        detector.Object.ActiveSelf = false;
        detector.Object.ActiveSelf = true;

        // Works without StopDetection, because switching the object off has ended the first run.
        // Reports aren't drained in between, so the expected text also shows that the first run
        // reported nothing.
        detector.StartDetection();

        Assert.Equal("matched 1/1, success", ReportsOfNext(seconds: 0.2f));
    }

    /// <summary>
    /// Every pose made here refers to the same _target, so the poses of one sequence fit or miss
    /// together.
    /// </summary>
    BodyPose HeadPose() =>
        new()
        {
            _bodyTargets =
            [
                new()
                {
                    _targetTransform = _target,
                    _trackedBodyParts = [BodyPartTarget.HEAD],
                    _z = true,
                },
            ],
        };

    /// <summary>
    /// Subscribes before the detector enters the scene, so no event is missed. It returns with the
    /// target aligned to the head; a test that needs a miss has to turn the target first.
    /// </summary>
    BodyPoseDetector Detector(BodyPoseDetector detector)
    {
        (detector._Delegates.OnSequenceSuccess = new()).Subscribe(() => _reports.Add("success"));
        (detector._Delegates.OnSequenceFail = new()).Subscribe(() => _reports.Add("failure"));
        detector.OnPoseMatched.AddCallback((done, count) => _reports.Add($"matched {done}/{count}"));
        detector.OnPoseFailed.AddCallback((done, count) => _reports.Add($"missed {done}/{count}"));
        new SceneObject("detector").Add(detector);
        TurnTarget(0);
        return detector;
    }

    /// <summary>
    /// The rotation is relative to the head at the time of the call. A turn about Y swings the Z
    /// axis, the one HeadPose compares, by just as many degrees.
    /// </summary>
    void TurnTarget(float degreesFromTheView)
    {
        _target.Rotation = Head.Rotation * Rotations.Euler(0, degreesFromTheView, 0);
        _visit.Wait(0.05f);
    }

    string ReportsOfNext(float seconds)
    {
        _visit.Wait(seconds);
        // Draining makes each call return only what came since the last one, in the order in which
        // it was raised.
        return string.Join(", ", _reports.Drain());
    }
}
