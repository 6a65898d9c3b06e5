/// <summary>
/// Plays the elevator's sounds. Through closed doors the floor's music is muffled. Its own music takes over on a long ride, or if there is
/// no other.
/// </summary>
internal sealed class ElevatorAudio : Component
{
    // Mutes the initial arrival, which is only the cabin being placed at level start.
    const float STARTUP_MUTE_TIME = 1; // seconds

    // Seconds behind closed doors until the cabin's own music begins.
    const float PATIENCE = 8;

    Elevator _elevator = null!;
    ElevatorDoors _doors = null!;
    FloorReadoutBase _readout = null!;
    Voice? _doorsLoop;

    ElevatorAudioProfile Profile => _elevator.Data.AudioProfile;

    protected override void OnCreate()
    {
        _elevator = Object.Get<Elevator>()!;
        _doors = Object.GetInChildren<ElevatorDoors>()!;
        _readout = Object.GetInChildren<FloorReadoutBase>()!;
        if (_elevator.Data.SoundGroupData is { } sounds)
            VXAudioManager.LoadSoundGroupsFromData(sounds);
    }

    protected override void OnEnable()
    {
        Hear(ElevatorDoors.OnDoorsOpenStart, OnDoorsOpenStart);
        Hear(ElevatorDoors.OnDoorsOpenComplete, StopDoorsLoop);
        Hear(ElevatorDoors.OnDoorsCloseStart, OnDoorsCloseStart);
        Hear(ElevatorDoors.OnDoorsCloseComplete, OnDoorsCloseComplete);
        Hear(Elevator.OnDeparted, OnDeparted);
        Hear(Elevator.OnArrived, OnArrived);
        Hear(FloorReadoutBase.OnReadoutFloorChanged, OnReadoutFloorChanged);
        Hear(_elevator.TeleportPoint.OnPointEntered, PlayAreaMusic);
    }

    void OnDoorsOpenStart()
    {
        Play(Profile.doorOpenGroup, _doors.CenterTransform);
        StartDoorsLoop();
        CancelCalls(PlayCabinMusic);
        VXMusicManager.MufflePrimaryMusic(false);
        PlayAreaMusic();
        VXMusicManager.EndInterruption(this);
    }

    void OnDoorsCloseStart()
    {
        Play(Profile.readoutDepartGroup, _readout.Transform);
        StartDoorsLoop();
        VXMusicManager.MufflePrimaryMusic(true);
        // A level begins with the operator's word.
        if (VXMusicManager.ActiveMusicData is null && Time.SinceLoad >= STARTUP_MUTE_TIME)
            PlayCabinMusic();
        else
            CallLater(PlayCabinMusic, PATIENCE);
    }

    void PlayCabinMusic() => VXMusicManager.Interrupt(this, Profile.music);

    void OnDoorsCloseComplete()
    {
        Play(Profile.doorOpenGroup, _doors.CenterTransform);
        StopDoorsLoop();
    }

    void OnDeparted(Floor floor) => Play(Profile.movementStartGroup, _elevator.Transform);

    void OnArrived(Floor floor)
    {
        if (Time.SinceLoad > STARTUP_MUTE_TIME)
            Play(Profile.readoutArriveGroup, _readout.Transform);
    }

    void OnReadoutFloorChanged(int floorNumber)
    {
        if (Time.SinceLoad > STARTUP_MUTE_TIME)
            Play(Profile.readoutFloorChangeGroup, _readout.Transform);
    }

    /// <summary>Plays the current floor's music, if it has any.</summary>
    void PlayAreaMusic()
    {
        if (Time.SinceLoad < STARTUP_MUTE_TIME)
            return;

        if (ElevatorManager.ActiveElevator?.Intro is { HasPlayedIntro: false })
        {
            Log.Info("First time load. Skipping area music until elevator intro completes.");
            return;
        }

        Log.Info("Playing floor audio from elevator!");
        ElevatorManager.ActiveElevator?.CurrentFloor?.Object.Get<FloorAudio>()?.PlayAreaMusic();
    }

    void StartDoorsLoop()
    {
        StopDoorsLoop();
        _doorsLoop = Play(Profile.doorLoopGroup, _doors.CenterTransform);
    }

    void StopDoorsLoop()
    {
        if (_doorsLoop is { IsPlaying: true } loop)
            loop.FadeOut();
    }

    static Voice? Play(string group, Transform source) =>
        group.Length > 0 ? VXAudioManager.PlaySound3DFollowTransform(group, source) : null;
}
