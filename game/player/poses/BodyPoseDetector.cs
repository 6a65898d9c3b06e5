/// <summary>
/// Asks the player to copy poses with head and hands. <see cref="StartDetection"/> asks for them in turn, each within a time;
/// after every match it waits for <c>SetTransitioning(false)</c>, so that what shows the poses sets the pace.
/// <see cref="StartInfiniteDetection"/> only reports, in <see cref="IsMatched"/>, whether the current pose is held.
/// </summary>
internal sealed class BodyPoseDetector : Component
{
    const float MAX_MARGIN = 90;

    internal readonly Listeners _Listeners = new();
    internal readonly Delegates _Delegates = new();

    /// <summary>0 to 90. It scales the cosine, not the angle: 25 accepts axes up to 44 degrees apart, and 90 accepts anything.</summary>
    internal float _angleMarginOfError;

    /// <summary>Seconds for each pose; 0 or less for no limit.</summary>
    internal float _timeToMatchPose = -1;

    /// <summary>
    /// Asks for one pose again and again, the first unless <see cref="SetCurrentPose"/> chooses another, while an animation sets the pace.
    /// </summary>
    internal bool _posesDrivenByAnimation;

    internal required BodyPose[] _Poses;

    /// <summary>A sequence that has succeeded can't be started again.</summary>
    internal bool _completable = true;

    Routine? _DetectionRoutine;
    bool _detecting,
        _complete,
        _transitioning;
    int _currentPose;

    /// <summary>Runs when any detector begins to ask for a pose.</summary>
    public static VXCallback<BodyPose> OnPoseActive => Run.Get<State>().PoseActive;

    /// <summary>Reports how many poses of the sequence are done, and how many it has. Animated poses count as 0.</summary>
    public VXCallback<int, int> OnPoseMatched { get; } = new();

    /// <inheritdoc cref="OnPoseMatched"/>
    public VXCallback<int, int> OnPoseFailed { get; } = new();

    public bool IsMatched { get; private set; }

    protected override void OnCreate() => InitPoses(Math.Clamp(_angleMarginOfError / MAX_MARGIN, 0, 1));

    protected override void OnEnable()
    {
        Hear(_Listeners.OnSequenceStart, StartDetection);
        Hear(_Listeners.OnSequenceCancel, StopDetection);
    }

    protected override void OnDisable()
    {
        // The routine ends with the object's activity, and a detector that still counted as busy could never start again.
        if (!Object.ActiveInHierarchy)
            StopInfiniteDetection();
    }

    /// <inheritdoc cref="BodyPartTarget.Init"/>
    public void InitPoses(float errorMargin)
    {
        foreach (var pose in _Poses)
            pose.InitTargets(errorMargin);
    }

    /// <summary>Chooses what animated and endless detection ask for.</summary>
    public void SetCurrentPose(int index) => _currentPose = index;

    public void StartDetection()
    {
        if (!_detecting && !(_complete && _completable))
            Begin(_posesDrivenByAnimation ? AnimatedDetectionRoutine() : DetectionRoutine());
    }

    public void StopDetection()
    {
        StopRoutine(_DetectionRoutine);
        _detecting = _transitioning = false;
    }

    public void StartInfiniteDetection()
    {
        if (!_detecting)
            Begin(InfiniteDetectionRoutine());
    }

    public void StopInfiniteDetection()
    {
        StopDetection();
        IsMatched = false;
    }

    /// <summary>While transitioning, no new pose is asked for, and endless detection keeps its last answer.</summary>
    public void SetTransitioning(bool transitioning) => _transitioning = transitioning;

    void Begin(IEnumerator routine)
    {
        StopRoutine(_DetectionRoutine);
        (_detecting, IsMatched) = (true, false);
        _DetectionRoutine = StartRoutine(routine);
    }

    IEnumerator DetectionRoutine()
    {
        for (var i = 0; i < _Poses.Length; i++)
        {
            for (var asking = AskFor(_Poses[i]); asking.MoveNext(); )
                yield return null;

            if (!IsMatched)
            {
                Fail(posesDone: i);
                _detecting = false;
                yield break;
            }

            ReportMatch(posesDone: i + 1);
            yield return null;
        }

        (_complete, _transitioning) = (true, false);
        _Delegates.OnSequenceSuccess?.Invoke();
        _detecting = false;
    }

    /// <summary>After a miss the detector stays busy until it is stopped.</summary>
    IEnumerator AnimatedDetectionRoutine()
    {
        while (_detecting)
        {
            for (var asking = AskFor(_Poses[_currentPose]); asking.MoveNext(); )
                yield return null;

            if (!IsMatched)
            {
                Fail(posesDone: 0);
                yield break;
            }

            ReportMatch(posesDone: 0);
            IsMatched = false;
            yield return null;
        }
    }

    IEnumerator InfiniteDetectionRoutine()
    {
        while (_detecting)
        {
            if (!_transitioning)
                IsMatched = _Poses[_currentPose].CheckForMatch();

            yield return null;
        }
    }

    /// <summary>Ends when the pose is matched or its time is up. Step it by hand: as a child routine it would outlive a stop.</summary>
    IEnumerator AskFor(BodyPose pose)
    {
        while (_transitioning)
            yield return null;

        OnPoseActive.Run(pose);
        var endTime = _timeToMatchPose > 0 ? Time.Now + _timeToMatchPose : float.PositiveInfinity;
        do
        {
            IsMatched = pose.CheckForMatch();
            yield return null;
        } while (!IsMatched && Time.Now <= endTime);
    }

    void ReportMatch(int posesDone)
    {
        OnPoseMatched.Run(posesDone, _Poses.Length);
        // A listener may have stopped the detection, and the next one must not begin by waiting.
        _transitioning = _detecting;
    }

    void Fail(int posesDone)
    {
        OnPoseFailed.Run(posesDone, _Poses.Length);
        _Delegates.OnSequenceFail?.Invoke();
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnSequenceStart,
            OnSequenceCancel;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnSequenceSuccess,
            OnSequenceFail;
    }

    sealed class State
    {
        public VXCallback<BodyPose> PoseActive { get; } = new();
    }
}
