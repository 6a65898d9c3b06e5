/*
 * Runs the dance as a state machine with a coroutine beside it. StartDance enters Intro, which
 * resets the song, schedules StartMummyDancing and starts the Dance routine; that routine plays
 * the introduction and waits for the state to become Playing. For each move it shows the pose,
 * opens judging and counts frames, while OnBeat, called from outside, judges those counts and
 * closes judging after four good beats. FinishMove then goes on to the next move or ends the song.
 * After a stop the state stays Stopping until OnMummySleep returns it to Stopped, and only then
 * can a new dance begin.
 */
using static DanceData;
using static Vorlix.VXInput.Controller;

/// <summary>
/// The dance with the mummy. He shows one move after another, and the player holds each for four beats of the music. A player who gets
/// through the song is given the key, the first time.
/// </summary>
internal sealed class DanceManager : Component
{
    const int BEATS_FOR_PROGRESS = 4;
    const int MIN_MATCHED_FRAMES = 2;
    const float START_DELAY = 5.5f; // seconds
    const float LIGHTS_DELAY = 0.5f; // seconds
    const float MIN_RUMBLE = 0.1f,
        RUMBLE_PER_BEAT = 0.15f;
    /// <summary>
    /// The first three good beats ring at 0.8, 0.9 and 1.0, and the finishing bell at 1.
    /// </summary>
    const float LOWEST_COWBELL = 0.7f,
        PITCH_PER_BEAT = 0.1f;
    const float TWIRL_VOLUME = 0.4f;
    const float TWIRL_FADE_TIME = 0.05f; // seconds

    [SoundName]
    const string LIGHTS_OFF = "Egypt_Lights_Off",
        SPOTLIGHT_ON = "Egypt_Spotlight_On",
        TWIRL = "Mummy_Twirl_Loop";

    [SoundName]
    const string COWBELL_BEAT = "Dance_Cowbell_Beat",
        COWBELL_COMPLETE = "Dance_Cowbell_Complete";

    /// <summary>The first is the one that is danced.</summary>
    internal required DanceData[] _songs;

    internal readonly Listeners _listeners = new();
    internal readonly Delegates _delegates = new();
    internal required BodyPoseDetector _BodyPoseDetector;

    /// <summary>The museum's cameras, which serve as spotlights.</summary>
    internal required IReadOnlyList<SecurityCamera> _securityCameras;

    internal required BPMTracker _bpmTracker;
    internal required VXInstanceIDData _KeyMacGuffinID;
    internal required StingerEventTrigger _introStinger,
        _outroStinger;
    internal required MummyAnim _anim;
    internal required IReadOnlyList<DanceMoveDef> _MoveDefs;

    DanceData _activeSong = null!;
    DanceState _activeState = DanceState.Stopped;
    MacGuffin? _KeyMacGuffin;
    Routine? _danceRoutine;
    /// <summary>
    /// _waitingForMatch is true while a move is being judged. Dance sets it, and OnBeat clears it
    /// on success, which is what lets Dance go on.
    /// </summary>
    bool _waitingForMatch,
        _isFinale;

    // Frames since the last beat in which the pose was held, and all frames since then.
    int matchBuffer,
        matchedFrames;

    /// <summary>
    /// Good beats in a row for the current move. A missed beat sets it back to zero.
    /// </summary>
    int successfulBeats;

    public enum DanceState
    {
        Stopped = 0,
        Stopping = 1,
        Intro = 2,
        Playing = 3,
        Completing = 4,
        Complete = 5,
        CompletingAlt = 6,
    }

    public enum SpotlightPosition
    {
        Mummy = 0,
        Player = 1,
        Default = 2,
        Fail = 3,
        Off = 4,
    }

    public DanceState ActiveState => _activeState;

    /// <summary>The move that the player is to copy now, if any.</summary>
    public DanceMove? CurrentMove => _waitingForMatch ? _activeSong.GetCurrentDanceMove() : null;

    /// <summary>
    /// Sounds come from the animator's transform, or from the animation component's own when there
    /// is no animator.
    /// </summary>
    Transform Mummy => _anim.GetAnimator()?.Transform ?? _anim.Transform;

    public void StartDance()
    {
        Log.Info("OnStartDance was called!");
        if (_activeState == DanceState.Stopped)
            SetDanceState(DanceState.Intro);
    }

    public void StopDance()
    {
        Log.Info("OnStopDance was called!");
        // Completing is left out, so a dance whose key is being handed over can't be called off.
        if (_activeState is DanceState.Intro or DanceState.Playing or DanceState.CompletingAlt)
            SetDanceState(DanceState.Stopping);
    }

    public void OnMummySleep() => SetDanceState(DanceState.Stopped);

    /// <summary>Starts the music and the beats by which the player is judged.</summary>
    public void StartMummyDancing()
    {
        // The music, the beats and the state must start just once per dance, since a second call
        // would interrupt the song again and add another twirl sound.
        if (_activeState is DanceState.Playing or DanceState.Completing or DanceState.Complete)
        {
            Log.Info("Already dancing. Not starting dance again.");
            return;
        }

        VXMusicManager.Interrupt(this, _activeSong.CallTrack);
        _bpmTracker.Enabled = true;
        _bpmTracker.SetBPM(_activeSong.GetBPM());
        _delegates.OnMummyDanceStart?.Invoke();
        Log.Info("STARTING DANCE!!!");
        _anim.SetDancingActive(true);
        // Releases the Dance routine, which has been waiting for Intro to end.
        _activeState = DanceState.Playing;
        StartRoutine(PlayTwirlSound());
    }

    /// <summary>
    /// Judges the frames since the last beat; the beat's own number plays no part. A beat is good
    /// if the pose was held in at least two frames and in half of them all: of 60 frames 30 are
    /// enough, of 3 it still takes 2.
    /// </summary>
    public void OnBeat(int count)
    {
        if (!_waitingForMatch)
            return;

        Log.Info($"Buffer: {matchBuffer} , Frames: {matchedFrames}");
        // The last beat isn't judged: a move that was held for three beats has succeeded.
        var isMatched =
            successfulBeats >= BEATS_FOR_PROGRESS - 1 || (matchBuffer >= MIN_MATCHED_FRAMES && matchBuffer >= matchedFrames / 2);
        if (!isMatched && matchBuffer >= MIN_MATCHED_FRAMES && successfulBeats > 0)
            SetSpotlightPosition(SpotlightPosition.Mummy);

        // Each beat is judged on its own frames, so both counts start again whatever the result.
        matchedFrames = matchBuffer = 0;
        // A miss after two good beats gives 0, and the player has to build up the whole row again.
        successfulBeats = isMatched ? successfulBeats + 1 : 0;
        // Clearing _waitingForMatch ends the frame loop in Dance, which then calls FinishMove.
        if (successfulBeats == BEATS_FOR_PROGRESS)
        {
            VXAudioManager.PlaySound3DAtTransform(COWBELL_COMPLETE, Mummy, pitch: 1);
            successfulBeats = 0;
            _waitingForMatch = false;
        }
        else if (isMatched)
        {
            SetSpotlightPosition(SpotlightPosition.Player);
            VXAudioManager.PlaySound3DAtTransform(COWBELL_BEAT, Mummy, pitch: LOWEST_COWBELL + PITCH_PER_BEAT * successfulBeats);
        }
    }

    public void SetSpotlightPosition(SpotlightPosition position)
    {
        foreach (var camera in _securityCameras)
        {
            switch (position)
            {
                case SpotlightPosition.Mummy:
                    camera.TrackPlayer(false, isDancing: true);
                    camera.LookAtMummy();
                    break;

                case SpotlightPosition.Player:
                    camera.TrackPlayer(true, isDancing: true);
                    break;

                case SpotlightPosition.Default:
                    camera.TrackPlayer(false, isDancing: true);
                    camera.MoveToDefaultPosition();
                    break;

                case SpotlightPosition.Off:
                    camera.TrackPlayer(false, isDancing: false);
                    // A camera that was on the mummy isn't tracking, and would leave its light on.
                    camera.HideSpotlight();
                    camera.MoveToDefaultPosition();
                    break;
            }
        }
    }

    public void ToggleRoomLights(bool on)
    {
        VXAudioManager.PlaySound3DAtTransform(LIGHTS_OFF);
        _delegates.OnRoomLightsTurnedOff?.Invoke(on);
    }

    protected override void OnEnable()
    {
        Hear(_listeners.OnStartDance, StartDance);
        Hear(_listeners.OnStopDance, StopDance);
        Hear(_listeners.OnBeat, OnBeat);
        Hear(_listeners.OnMummySleep, OnMummySleep);
    }

    protected override void OnStart()
    {
        // If no key is found, FinishMove ends the song as if the key had already been given.
        _KeyMacGuffin = VXInstanceIDManager.GetComponentOnObject<MacGuffin>(_KeyMacGuffinID);
        // Beats run only from StartMummyDancing until the dance is stopped.
        _bpmTracker.Enabled = false;
    }

    void SetDanceState(DanceState state)
    {
        // Stored before the events below go out, so whoever hears them and reads ActiveState gets
        // the new state.
        _activeState = state;
        switch (state)
        {
            case DanceState.Stopped:
                VXMusicManager.EndInterruption(this);
                _delegates.OnDanceGameReset?.Invoke();
                break;

            case DanceState.Stopping:
                ToggleRoomLights(true);
                _bpmTracker.Enabled = false;
                SetSpotlightPosition(SpotlightPosition.Off);
                // Both the delayed start and the routine have to go. A start left pending would
                // bring the music back and set the state to Playing after the dance was called
                // off.
                CancelCalls(StartMummyDancing);
                _danceRoutine?.Stop();
                StopJudging();
                VXMusicManager.EndInterruption(this);
                _delegates.OnDanceGameCanceled?.Invoke();
                break;

            case DanceState.Intro:
                _activeSong = _songs[0];
                // The song is a shared asset that keeps its position, so a dance that broke off or
                // finished would otherwise leave it in the middle or past its last move.
                _activeSong.Reset();
                successfulBeats = 0;
                matchBuffer = 0;
                matchedFrames = 0;
                // The first beat counts, so the song doesn't fade in.
                VXMusicManager.Interrupt(this, data: null);
                VXMusicManager.StopPrimaryMusic();
                CancelCalls(StartMummyDancing);
                // Runs alongside the routine below. The introduction takes about 1.5 seconds of
                // waiting, and the routine then idles until this call comes at 5.5.
                CallLater(StartMummyDancing, START_DELAY);
                _danceRoutine = StartRoutine(Dance());
                break;

            case DanceState.Completing
            or DanceState.CompletingAlt:
                VXMusicManager.Interrupt(this, data: null);
                _outroStinger.PlayStinger();
                break;
        }
    }

    IEnumerator Intro()
    {
        _isFinale = false;
        yield return VXYielders.WaitForSeconds(LIGHTS_DELAY);
        // Sent directly and not through ToggleRoomLights, so it makes no sound. Listeners get
        // true, and false a frame later.
        _delegates.OnRoomLightsTurnedOff?.Invoke(true);
        yield return null;
        ToggleRoomLights(false);
        yield return VXYielders.WaitForSeconds(LIGHTS_DELAY);
        SetSpotlightPosition(SpotlightPosition.Mummy);
        VXAudioManager.PlaySound3DAtTransform(SPOTLIGHT_ON);
        yield return VXYielders.WaitForSeconds(LIGHTS_DELAY);
        _delegates.OnDanceMusicIntroStart?.Invoke();
        _introStinger.PlayStinger();
        yield return null;
    }

    IEnumerator Dance()
    {
        yield return Intro();
        while (_activeState == DanceState.Intro)
            yield return null;

        _delegates.OnDanceMusicIntroStart?.Invoke();
        while (_activeState == DanceState.Playing)
        {
            StopJudging();
            _BodyPoseDetector.SetTransitioning(true);
            SetNextDanceMove();
            // Gives the animator a frame to take up the new move, or the check below could still
            // see the state before it.
            yield return null;
            while (_anim.IsTransitioningDanceMoves())
                yield return null;

            _BodyPoseDetector.SetTransitioning(false);
            yield return null;

            // Judging opens only when the mummy has reached the pose, so the player isn't marked
            // down during the change.
            _waitingForMatch = true;
            _BodyPoseDetector.StartInfiniteDetection();
            matchBuffer = 0;
            SetSpotlightPosition(SpotlightPosition.Mummy);
            while (_waitingForMatch)
            {
                if (_BodyPoseDetector.IsMatched)
                {
                    SetMatchRumble();
                    matchBuffer++;
                }

                // Counts every frame, matched or not, as the total against which OnBeat weighs
                // matchBuffer.
                matchedFrames++;
                yield return null;
            }

            FinishMove();
        }
    }

    void FinishMove()
    {
        // False from IncrementDanceMove means that the index now lies past the last move. The
        // current move must not be asked for again until Reset, so both final branches below leave
        // Playing and end the loop in Dance.
        _isFinale = !_activeSong.IncrementDanceMove();
        StopJudging();
        Log.Info("Match success!");
        if (!_isFinale)
        {
            _anim.PlayerMatchedDanceMove();
            StartRoutine(PlayTwirlSound());
        }
        else if (_KeyMacGuffin is { CurrentStateIndex: (int)MacGuffin.State.Undiscovered })
        {
            SetDanceState(DanceState.Completing);
            // The level ends when the player takes the key.
            VXTeleportManager.AddLock(this);
            _anim.SetGiveMacGuffinTrigger();
        }
        else
        {
            // Plays the closing stinger, then goes straight on to Stopping, which StopDance allows
            // from this state but not from Completing.
            SetDanceState(DanceState.CompletingAlt);
            StopDance();
        }
    }

    void StopJudging()
    {
        _waitingForMatch = false;
        _BodyPoseDetector.StopInfiniteDetection();
    }

    void SetNextDanceMove()
    {
        var move = _activeSong.GetCurrentDanceMove();
        Log.Info($"Moving to {move}");
        // A move without a definition leaves the mummy in its last pose, and the dance goes on.
        if (_MoveDefs.FirstOrDefault(def => def.move == move) is not { } shown)
            return;

        Log.Info($"Setting move: {shown.index} mirrored: {shown.isMirrored}");
        _anim.SetDanceMoveIndex(shown.index);
        _anim.SetDanceMoveMirrored(shown.isMirrored);
    }

    void SetMatchRumble()
    {
        // Rises with the row of good beats: 0.1 before the first, then 0.25, 0.4 and 0.55. Each
        // matched frame renews it for one beat's length.
        var strength = RUMBLE_PER_BEAT * successfulBeats + MIN_RUMBLE;
        VXInput.SetRumble(LHandController, strength, _bpmTracker.BeatDuration);
        VXInput.SetRumble(RHandController, strength, _bpmTracker.BeatDuration);
    }

    IEnumerator PlayTwirlSound()
    {
        var sound = VXAudioManager.PlaySound3DAtTransform(TWIRL, Mummy, TWIRL_VOLUME, pitch: 1);
        // As in Dance, the animator needs a frame before its transition can be seen. The loop then
        // sounds for as long as the mummy turns.
        yield return null;
        while (_anim.IsTransitioningDanceMoves())
            yield return null;

        sound?.FadeOut(TWIRL_FADE_TIME);
    }

    /// <param name="index">The move's number in the mummy's animator.</param>
    internal sealed record DanceMoveDef(DanceMove move, int index, bool isMirrored = false);

    internal sealed class Listeners
    {
        public BasicEventData? OnStartDance,
            OnStopDance,
            OnMummySleep;
        public IntEventData? OnBeat;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnMummyDanceStart,
            OnDanceMusicIntroStart,
            OnDanceGameCanceled,
            OnDanceGameReset;

        /// <summary>Carries whether the lights are on.</summary>
        public BoolEventData? OnRoomLightsTurnedOff;
    }
}
