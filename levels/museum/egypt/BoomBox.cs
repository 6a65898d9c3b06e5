/*
 * Turns events from the power button, the record's attach point, the artifact, the dance and the
 * player's teleport point into one power state, and derives music and spin from it. SetPowerOn is
 * where they meet: it stores the state, starts or stops whatever the record calls for, then
 * updates the spinner. SetPowerOnInternal does the same and also moves the button, for changes
 * that the player didn't make by hand. The dance itself runs elsewhere: this code only raises
 * OnPlayDanceMusic and OnDanceMusicOff, and locks the record and the button around it.
 */
using static DanceClubRecordPlayer;

/// <summary>
/// Plays the record that lies in it while its power is on. The artifact has to be solved before the record comes out. The dance record
/// starts the mummy's dance, and only for a player who stands in front of it.
/// </summary>
internal sealed class BoomBox : Component
{
    internal required EgyptianArtifact _Artifact;
    internal required VXTeleportPointData _MonitoredTeleportPointData;

    /// <summary>Played forward for as long as the record turns.</summary>
    internal required TriggeredObjectBase _RecordSpinner;

    internal required ItemAttachPoint _RecordAttachPoint;
    internal required ItemData _DanceMusicRecord,
        _SleepyMusicRecord;
    internal required PushButtonAdvanced _powerButton;
    internal required VXMusicTrackData _sleepyMusicTrack;
    internal readonly Delegates _Delegates = new();
    internal float _musicTransitionTime = 1; // seconds
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// Looked up in OnCreate, because OnEnable subscribes to its events. Without a point the player
    /// never counts as being here.
    /// </summary>
    VXTeleportPoint? _MonitoredPoint;
    Item? _currentRecord;
    /// <summary>
    /// On from the start, yet attaching a record starts nothing by itself. The next power change or
    /// arrival does.
    /// </summary>
    bool _powerOn = true;

    // A point reports its arrival before it is the current one.
    bool _isPlayerArriving;
    Routine? _powerButtonUpdateRoutine;

    public bool HasRecord => _currentRecord is not null;

    bool IsPlayerHere => _isPlayerArriving || (_MonitoredPoint is not null && VXTeleportManager.GetCurrentPoint() == _MonitoredPoint);

    /// <summary>
    /// An empty player or any other record gives None, which neither starts music nor raises the
    /// dance events.
    /// </summary>
    MusicType RecordType
    {
        get
        {
            if (_currentRecord?.Data == _DanceMusicRecord)
                return MusicType.Dance;

            return _currentRecord?.Data == _SleepyMusicRecord ? MusicType.Sleepy : MusicType.None;
        }
    }

    public void PowerButtonTurnOn() => SetPowerOn(true);

    public void PowerButtonTurnOff() => SetPowerOn(false);

    public void OnRecordAttached(AttachableItem record)
    {
        _currentRecord = record.Item;
        // Until the artifact is solved the record can't be taken out again. OnArtifactComplete
        // lifts this.
        if (!_Artifact.IsComplete)
            _RecordAttachPoint.SetAttachedObjectsSelectable(false);
    }

    public void OnRecordDetached(AttachableItem record)
    {
        // The power goes off while the record is still known. With _currentRecord cleared first,
        // SetPowerOn would skip TurnRecordOff, and the music and the dance would not be told to
        // stop.
        SetPowerOnInternal(false);
        _currentRecord = null;
    }

    public void OnArtifactComplete()
    {
        _RecordAttachPoint.SetAttachedObjectsSelectable(true);
        SetPowerOnInternal(true);
    }

    public void OnDanceGameStarted() => _powerButton.SetCanBeSelected(true);

    /// <summary>
    /// Frees the record but locks the button, which stays locked until the dance reports its reset
    /// or a new start.
    /// </summary>
    public void OnDanceGameStopping()
    {
        _RecordAttachPoint.SetBusy(false);
        _powerButton.SetCanBeSelected(false);
    }

    public void OnDanceGameReset()
    {
        SetPowerOn(false);
        _powerButton.SetCanBeSelected(true);
    }

    protected override void OnCreate() => _MonitoredPoint = VXTeleportManager.GetPoint(_MonitoredTeleportPointData);

    protected override void OnEnable()
    {
        Hear(_Listeners.OnPowerButtonToggleOn, PowerButtonTurnOn);
        Hear(_Listeners.OnPowerButtonToggleOff, PowerButtonTurnOff);
        Hear(_Listeners.OnArtifactComplete, OnArtifactComplete);
        Hear(_Listeners.OnDanceGameStopping, OnDanceGameStopping);
        Hear(_Listeners.OnDanceGameReset, OnDanceGameReset);
        Hear(_Listeners.OnDanceGameStarted, OnDanceGameStarted);
        Hear(_MonitoredPoint?.OnPointEntered, OnTeleportPointEntered);
        Hear(_MonitoredPoint?.OnPointExited, OnTeleportPointExited);
        Hear(_RecordAttachPoint.OnItemAttached, OnRecordAttached);
        Hear(_RecordAttachPoint.OnItemDetached, OnRecordDetached);
    }

    void OnTeleportPointEntered()
    {
        // Both calls ask IsPlayerHere, so the flag is up just for them. Afterwards the teleport
        // manager's current point gives the answer.
        _isPlayerArriving = true;
        UpdateRecordSpinState();
        StartNormalMusicIfNeeded();
        _isPlayerArriving = false;
    }

    /// <summary>
    /// The dance record loses its power here, but a sleepy record keeps it, so its music and spin
    /// resume through OnTeleportPointEntered when the player comes back.
    /// </summary>
    void OnTeleportPointExited()
    {
        _RecordSpinner.ForceStop();
        VXMusicManager.EndInterruption(this);
        // The button's channel turns the power off.
        if (_powerOn && RecordType == MusicType.Dance)
            _powerButton.ForceDeactivate();
    }

    // ---- power

    /// <summary>Sets the power and moves the button to match, as soon as the artifact has raised it.</summary>
    void SetPowerOnInternal(bool on)
    {
        // The power changes at once, while the button may have to wait. Restarting drops an
        // earlier wait, so that an outdated position isn't applied later.
        Restart(ref _powerButtonUpdateRoutine, UpdatePowerButton(on));
        SetPowerOn(on);
    }

    IEnumerator UpdatePowerButton(bool on)
    {
        while (!_powerButton.Object.ActiveInHierarchy)
            yield return null;

        // A locked button is opened just long enough to refresh its colour and is then locked
        // again, so the routine leaves its selectability as it found it.
        if (!_powerButton.CanBeSelected())
        {
            _powerButton.SetCanBeSelected(true);
            _powerButton.UpdateColor(instantly: true);
            _powerButton.SetCanBeSelected(false);
        }

        if (on)
            _powerButton.ForceActivate(instantly: false, sendActivationEvent: true);
        else
            _powerButton.ForceDeactivate();
    }

    void SetPowerOn(bool on)
    {
        // Stored first, because the music and spin code below reads it. The dance branch can call
        // back into this method with false, and the update at the end then sees that newer value.
        _powerOn = on;
        if (HasRecord)
        {
            if (on)
                TurnRecordOn();
            else
                TurnRecordOff();
        }

        UpdateRecordSpinState();
    }

    void TurnRecordOn()
    {
        switch (RecordType)
        {
            case MusicType.Sleepy:
                StartNormalMusicIfNeeded();
                break;

            // Record and button are locked before the event goes out, so neither can be changed
            // while the dance gets under way. OnDanceGameStarted frees the button again.
            case MusicType.Dance when IsPlayerHere:
                _RecordAttachPoint.SetBusy(true);
                _powerButton.SetCanBeSelected(false);
                _Delegates.OnPlayDanceMusic?.Invoke();
                break;

            // Nobody is in front, so the power goes straight off. The nested call takes the
            // TurnRecordOff branch and can't loop.
            case MusicType.Dance:
                SetPowerOnInternal(false);
                break;
        }
    }

    void TurnRecordOff()
    {
        _RecordAttachPoint.SetBusy(false);
        if (RecordType == MusicType.Dance)
            _Delegates.OnDanceMusicOff?.Invoke();

        StopMusic();
    }

    void UpdateRecordSpinState()
    {
        // The record turns only with power, a record and the player here. One that already spins
        // is left alone, so its animation doesn't start over.
        if (!_powerOn || !IsPlayerHere || !HasRecord)
            _RecordSpinner.ForceStop();
        else if (!_RecordSpinner.IsPlaying)
            _RecordSpinner.PlayForward();
    }

    // ---- music, which belongs to the boom box only while the player is here

    void StartNormalMusicIfNeeded()
    {
        if (!IsPlayerHere)
            return;

        // With the power off, the interruption carries no track. A powered dance record starts
        // nothing here, because its music belongs to the dance.
        if (!_powerOn)
            VXMusicManager.Interrupt(this, data: null);
        else if (RecordType == MusicType.Sleepy)
            StartMusic();
    }

    void StartMusic()
    {
        Log.Info("Starting egypt music!");
        VXMusicManager.Interrupt(this, _sleepyMusicTrack);
    }

    void StopMusic()
    {
        Log.Info($"New egypt music type is: {MusicType.None}");
        // Once the player has left, OnTeleportPointExited has already ended the interruption, and
        // there is nothing to wind down.
        if (IsPlayerHere)
            VXMusicManager.InterruptByWindingDown(this, _musicTransitionTime);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnPowerButtonToggleOn,
            OnPowerButtonToggleOff,
            OnArtifactComplete,
            OnDanceGameStarted,
            OnDanceGameStopping,
            OnDanceGameReset;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnPlayDanceMusic,
            OnDanceMusicOff;
    }
}
