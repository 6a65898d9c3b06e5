/// <summary>The club's record player. Its eject button lifts the record out, and whatever is laid on the turntable plays.</summary>
internal sealed class DanceClubRecordPlayer : StateMachine
{
    internal required ItemAttachPoint _RecordAttachPoint;
    internal required ItemData _DanceMusicRecord,
        _SleepyMusicRecord;

    /// <summary>Carries the record out when played forward, and in when played in reverse.</summary>
    internal required TriggeredObjectBase _RecordMover;

    internal required VXTeleportRegionData _regionData;
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    Routine? _motion;
    Item? _currentRecord;
    MusicType _currentMusicType;

    public enum MusicType
    {
        None = 0,
        Dance = 1,
        Sleepy = 2,
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnEjectButtonPushed, Eject);
        Hear(_RecordAttachPoint.OnItemAttached, Insert);
        Hear(VXTeleportManager.GetRegion(_regionData)?.OnRegionEntered, RepeatMusicType);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    // The latest motion counts: a record that is ejected while it sinks in must not play afterwards.
    void Insert(AttachableItem record) => Restart(ref _motion, InsertRoutine(record));

    void Eject() => Restart(ref _motion, EjectRoutine());

    IEnumerator InsertRoutine(AttachableItem record)
    {
        _currentRecord = record.Object.Get<Item>();
        _RecordMover.PlayReverse();
        while (_RecordMover.IsPlaying)
            yield return null;

        var kind = _currentRecord?.Data;
        if (kind == _SleepyMusicRecord)
            _Delegates.OnEgyptMusicInserted?.Invoke();

        _currentMusicType =
            kind == _DanceMusicRecord ? MusicType.Dance
            : kind == _SleepyMusicRecord ? MusicType.Sleepy
            : MusicType.None;
        if (VXTeleportManager.GetCurrentRegion()?.Data == _regionData)
            RepeatMusicType();

        _Delegates.OnDiscInserted?.Invoke();
        _Delegates.OnMusicPlaying?.Invoke(_currentMusicType != MusicType.None);
    }

    IEnumerator EjectRoutine()
    {
        _Delegates.OnMusicChanged?.Invoke((int)MusicType.None);
        _RecordMover.PlayForward();
        while (_RecordMover.IsPlaying)
            yield return null;

        _currentRecord?.InteractiveObject.SetCanBeSelected(true);
        (_currentRecord, _currentMusicType) = (null, MusicType.None);
        _Delegates.OnMusicPlaying?.Invoke(false);
    }

    /// <summary>Tells the whole club what is on the turntable.</summary>
    void RepeatMusicType() => _Delegates.OnMusicChanged?.Invoke((int)_currentMusicType);

    internal sealed class Delegates
    {
        /// <summary>Raised with the <see cref="MusicType"/>.</summary>
        public IntEventData? OnMusicChanged;

        public BoolEventData? OnMusicPlaying;

        /// <summary>Anything lies on the turntable, even if it plays no music.</summary>
        public BasicEventData? OnDiscInserted;

        /// <summary>The sleepy record, which came from the museum's Egyptian wing, is about to play.</summary>
        public BasicEventData? OnEgyptMusicInserted;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnEjectButtonPushed;
    }
}
