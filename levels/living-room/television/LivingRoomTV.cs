/// <summary>
/// The television. Without its antenna it shows snow; with it, the dial chooses a show, and the show decides which grown kid exists. Its
/// state is that show. Sound and light follow the picture, and all of it rests while the player is on another floor.
/// </summary>
internal sealed class LivingRoomTV : StateMachine, ITelevision
{
    const float TIME_FOR_CHANNEL_LOAD = 0.05f; // seconds
    const float POWER_FADE = 0.5f; // seconds

    [SoundName]
    const string TV_STATIC_SOUND = "TV_Static",
        TURN_ON_SOUND = "TV_TurnOn",
        DIAL_SOUND = "TV_Dial_Change";

    internal required FloorData _LivingRoomFloorData;
    internal required TVTuningDial _TuningDial;
    internal required ItemAttachPoint _AntennaeAttachPoint;
    internal required Renderer _ScreenRenderer;
    internal required LightDef _Light;

    /// <summary>What snow throws into the room. It flickers towards white.</summary>
    internal static readonly Color SnowLight = Color.Hex("#90B6FF");

    /// <summary>The tube while it is off.</summary>
    static readonly Color _darkGlass = Color.Hex("#3B545C");

    /// <summary>One for each place of the dial. The first is "off", and has no video.</summary>
    internal required TVChannel[] _channelVideos;

    /// <summary>Where one stands to watch. Elsewhere on the floor only the chosen channel's player works.</summary>
    internal VXTeleportPointData? _teleportPoint;

    /// <summary>What characters look at when they watch.</summary>
    internal required Transform _LookTarget;

    internal PowerState[] _startingPowerStates = [];

    Floor? _LivingRoomFloor;
    VideoPlayer? _activeVideoPlayer;
    int _currentChannelVideoIndex,
        _currentChannel;
    bool _powerOn = true,
        _isPlayerOnLivingRoomFloor;
    float _screenPower;
    Voice? _staticSound,
        _channelAudio;
    Routine? _syncAudioRoutine,
        _clipStarterRoutine,
        _lightRoutine;

    public enum State
    {
        Off = 0,
        Bee = 1,
        Fishing = 2,
        Astronaut = 3,
        NoSignal = 4,
    }

    /// <summary>Raised when the dial has changed the channel, and once when the antenna is attached.</summary>
    public VXCallback<int> OnChannelUpdated { get; } = new();

    public VXCallback OnAntennaeAttachedToTV { get; } = new();

    public VXCallback<int> OnTVDialSettled { get; } = new();

    public bool HasAntennae { get; private set; }

    public bool IsPowerOn => _powerOn;

    public Transform LookTarget => _LookTarget;

    /// <summary>The set is on, and without its antenna.</summary>
    public bool IsSnowing => _powerOn && !HasAntennae;

    /// <summary>The snow is on while the player is on this floor.</summary>
    public bool IsSnowWatched => IsSnowing && _isPlayerOnLivingRoomFloor;

    int ChannelCount => _channelVideos.Length;

    VXTeleportPoint? ViewingSpot => VXTeleportManager.GetPoint(_teleportPoint);

    // ---- power

    public void SetPowerOn(bool on, bool immediately)
    {
        if (_powerOn == on)
            return;

        _powerOn = on;
        Tween.Kill(_ScreenRenderer);
        if (immediately)
        {
            _Light.Toggle(on);
            SetScreenPower(on ? 1 : 0);
            return;
        }

        _Light.Fade(on, POWER_FADE, on ? Ease.InSine : Ease.OutSine);
        Tween.Value(_screenPower, on ? 1 : 0, POWER_FADE, SetScreenPower).Ease(Ease.InSine).Target(_ScreenRenderer);
        if (on)
        {
            PlayUnlessRestoring(TURN_ON_SOUND, Transform);
            return;
        }

        PauseVideo();
        StopChannelAudio();
        _staticSound?.Stop();
    }

    public void SetScreenPower(float power)
    {
        _screenPower = power;
        _ScreenRenderer.SetInstancedProperty(ShaderProps.COLOR, Color.Lerp(_darkGlass, Color.WHITE, power));
    }

    // ---- channels

    public void SetHasAntennae(bool hasAntennae)
    {
        if (HasAntennae == hasAntennae)
            return;

        HasAntennae = hasAntennae;
        if (!hasAntennae)
            return;

        SetCurrentChannel(_TuningDial.CurrentChannel);
        OnChannelUpdated.Run(CurrentStateIndex);
        OnAntennaeAttachedToTV.Run();
    }

    public void SetCurrentChannel(int channel)
    {
        if (channel < 0 || channel >= ChannelCount)
            return;

        _currentChannel = channel;
        SetPowerOn(channel != 0, immediately: false);
        if (channel != 0 && HasAntennae)
        {
            SetVideoPlayerClip(channel);
            SetState(channel);
            return;
        }

        SetVideoPlayerClip(0);
        if (!HasAntennae)
            SetState((int)(channel == 0 ? State.Off : State.NoSignal));
    }

    /// <summary>Shows a channel's clip a moment later. Index 0 shows none.</summary>
    public void SetVideoPlayerClip(int clipIndex)
    {
        if (!_powerOn)
            return;

        _currentChannelVideoIndex = clipIndex;
        StopChannelAudio();
        if (_activeVideoPlayer is { IsPlaying: true } player)
            player.Stop();

        Restart(ref _clipStarterRoutine, StartClip(clipIndex));
    }

    /// <summary>Shows another film on a channel from now on.</summary>
    public void ReplaceVideo(int channel, VideoClip clip, VideoColorData colors)
    {
        if (_channelVideos[channel]._videoPlayer is not { } player)
            return;

        _channelVideos[channel] = _channelVideos[channel] with { videoClip = clip, colorData = colors };
        var wasPlaying = player.IsPlaying;
        player.Clip = clip;
        if (!wasPlaying)
            return;

        StopChannelAudio();
        PlayAnywhere(player);
    }

    // ---- playback

    public void PauseVideo()
    {
        if (_activeVideoPlayer is not { IsPlaying: true } player)
            return;

        player.Stop();
        StopChannelAudio();
    }

    /// <summary>Nobody has been watching, so the show is somewhere else by now.</summary>
    public void ResumeVideo()
    {
        if (_powerOn && _activeVideoPlayer is { Clip: { } } player)
            PlayAnywhere(player);
    }

    /// <summary>Hisses until the picture has moved, then plays the channel's sound from the picture's time.</summary>
    public void PlayChannelAudio()
    {
        if (_powerOn)
            Restart(ref _syncAudioRoutine, SyncAudio(_TuningDial.CurrentChannel));
    }

    public void PlayStaticSound()
    {
        if (_staticSound is { IsOver: false })
            _staticSound.Resume();
        else
            _staticSound = VXAudioManager.PlaySound3DAtTransform(TV_STATIC_SOUND, Transform);
    }

    public void StopChannelAudio()
    {
        // It waits for the picture to change, and a picture that stops changes too.
        _syncAudioRoutine?.Stop();
        _channelAudio?.Stop();
        _channelAudio = null;
    }

    // ---- state machine

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        EnterState((State)stateIndex);
        // The dial was restored before, and has the last word: the set may have been left switched off.
        SetCurrentChannel(_TuningDial.CurrentChannel);
        SetPowerAtOnce();
    }

    public override void OverrideInitialState(int stateIndex)
    {
        base.OverrideInitialState(stateIndex);
        EnterState((State)stateIndex);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnCreate()
    {
        base.OnCreate();
        _LivingRoomFloor = FloorManager.GetFloor(_LivingRoomFloorData);
        foreach (var channel in _channelVideos)
            channel._videoPlayer?.Clip = channel.videoClip;

        _Light.Init();
        SetPowerOn(false, immediately: true);
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (!LoadedFromSave)
        {
            var level = LevelManager.instance?.ActiveLevel;
            if (Array.Find(_startingPowerStates, start => start.level == level) is { } start)
                SetPowerOn(start.isPowered, immediately: true);
        }

        OnViewingSpotLeft();
    }

    protected override void OnEnable()
    {
        Hear(_TuningDial.OnChannelChanged, OnDialChanged);
        Hear(_TuningDial._InteractiveObject.OnSettle, OnDialSettled);
        Hear(_AntennaeAttachPoint.OnFinalItemAttached, OnAntennaeAttached);
        Hear(_LivingRoomFloor?.OnElevatorArrived, OnElevatorArrived);
        Hear(_LivingRoomFloor?.OnElevatorDeparted, OnElevatorDeparted);
        Hear(FocusManager.OnSystemPause, OnSystemPause);
        Hear(ViewingSpot?.OnPointEntered, OnViewingSpotEntered);
        Hear(ViewingSpot?.OnPointExited, OnViewingSpotLeft);
    }

    void EnterState(State state)
    {
        switch (state)
        {
            case State.Bee or State.Fishing or State.Astronaut:
                SetHasAntennae(true);
                SetPowerOn(true, immediately: true);
                SetCurrentChannel((int)state);
                break;
            case State.NoSignal:
                SetPowerOn(true, immediately: true);
                SetVideoPlayerClip(0);
                break;
            case State.Off:
                SetPowerOn(false, immediately: true);
                SetCurrentChannel(0);
                break;
        }
    }

    /// <summary>Skips a fade that restoring has begun.</summary>
    void SetPowerAtOnce()
    {
        Tween.Kill(_ScreenRenderer);
        _Light.Toggle(_powerOn);
        SetScreenPower(_powerOn ? 1 : 0);
    }

    // ---- what it hears

    void OnDialChanged(int channel)
    {
        SetCurrentChannel(channel);
        PlayUnlessRestoring(DIAL_SOUND, _TuningDial.Transform);
        OnChannelUpdated.Run(channel);
    }

    void OnDialSettled(int index) => OnTVDialSettled.Run(index);

    void OnAntennaeAttached(AttachableItem antennae) => SetHasAntennae(true);

    void OnViewingSpotEntered() => SetPlayersActive(true);

    void OnViewingSpotLeft() => SetPlayersActive(false);

    void OnElevatorArrived()
    {
        _isPlayerOnLivingRoomFloor = true;
        Restart(ref _lightRoutine, FollowPictureColor());
        ResumeVideo();
        if (IsSnowing)
            PlayStaticSound();
    }

    void OnElevatorDeparted()
    {
        _isPlayerOnLivingRoomFloor = false;
        PauseVideo();
        _staticSound?.Pause();
    }

    void OnSystemPause(bool isPaused)
    {
        if (!_isPlayerOnLivingRoomFloor || !_powerOn || _activeVideoPlayer is not { } player)
            return;

        if (isPaused)
            player.Pause();
        else
            player.Play();
    }

    // ---- routines

    IEnumerator StartClip(int clipIndex)
    {
        yield return VXYielders.WaitForSeconds(TIME_FOR_CHANNEL_LOAD);
        _activeVideoPlayer = null;
        for (var i = 1; i < ChannelCount; i++)
        {
            if (_channelVideos[i]._videoPlayer is not { } player)
                continue;

            if (i == clipIndex)
            {
                _activeVideoPlayer = player;
                // The dial may turn while nobody stands in front of it.
                player.Object.ActiveSelf = true;
            }
            else
            {
                player.Pause();
            }

            player.TargetRenderer = i == clipIndex ? _ScreenRenderer : null;
        }

        if (!_isPlayerOnLivingRoomFloor || !_powerOn)
            yield break;

        if (_activeVideoPlayer is { } active)
            PlayAnywhere(active);
        else if (IsSnowing)
            PlayStaticSound();
    }

    IEnumerator SyncAudio(int channel)
    {
        PlayStaticSound();
        yield return null;

        var frame = _activeVideoPlayer?.Frame;
        while (_activeVideoPlayer?.Frame == frame)
            yield return null;

        yield return null;
        _staticSound?.Stop();
        if (
            _TuningDial.CurrentChannel != channel
            || _activeVideoPlayer is not { } player
            || _channelVideos[_currentChannelVideoIndex].audioClip is not { Length: > 0 } sound
        )
            yield break;

        _channelAudio = VXAudioManager.PlaySound3DAtTransform(sound, Transform);
        _channelAudio?.Seconds = player.Seconds;
    }

    IEnumerator FollowPictureColor()
    {
        while (_isPlayerOnLivingRoomFloor)
        {
            if (
                _activeVideoPlayer is { IsPlaying: true, Frame: >= 0 } player
                && _channelVideos[_currentChannelVideoIndex].colorData is { } colors
            )
                _Light.SetColor(colors.GetLightColorAtIndex(player.Frame));
            else if (IsSnowing)
                _Light.SetColor(Color.Lerp(SnowLight, Color.WHITE, 0.15f + 0.15f * MathF.Sin(9 * Time.Now) * MathF.Sin(3.7f * Time.Now)));

            yield return null;
        }
    }

    static void PlayUnlessRestoring(string sound, Transform at)
    {
        if (!LevelRestorer.IsRestoring)
            VXAudioManager.PlaySound3DAtTransform(sound, at);
    }

    void PlayAnywhere(VideoPlayer player)
    {
        player.Play();
        player.Seconds = RandomSource.Gameplay.Range(0, player.Clip?.Length ?? 0);
        PlayChannelAudio();
    }

    void SetPlayersActive(bool areActive)
    {
        for (var i = 1; i < ChannelCount; i++)
        {
            if (areActive || i != _currentChannel)
                _channelVideos[i]._videoPlayer?.Object.ActiveSelf = areActive;
        }
    }

    /// <param name="audioClip">The sound group that plays along.</param>
    /// <param name="colorData">The light that each frame throws into the room.</param>
    internal sealed record TVChannel(
        VideoClip? videoClip = null,
        VideoPlayer? _videoPlayer = null,
        string audioClip = "",
        VideoColorData? colorData = null
    )
    {
        public VideoPlayer? videoPlayer => _videoPlayer;
    }

    /// <summary>Whether the set starts switched on in a level.</summary>
    internal sealed record PowerState(LevelData level, bool isPowered);
}
