/// <summary>Chooses the hive's music, which slows down while the hall is full of smoke.</summary>
internal sealed class BeeMusicController : Component
{
    internal required FloorData _beeFloorData;
    internal required VXMusicTrackData _normalTrack,
        _dizzyTrack;
    internal readonly Listeners _listeners = new();

    FloorAudio? Audio => FloorManager.GetFloor(_beeFloorData)?.Object.Get<FloorAudio>();

    public void SetDizzyMusic() => Audio?.ChangeMusic(_dizzyTrack);

    public void SetNormalMusic() => Audio?.ChangeMusic(_normalTrack);

    protected override void OnEnable()
    {
        Hear(_listeners.SmokeStartEvent, SetDizzyMusic);
        Hear(_listeners.SmokeStopEvent, SetNormalMusic);
    }

    internal sealed class Listeners
    {
        public BasicEventData? SmokeStartEvent,
            SmokeStopEvent;
    }
}

/// <summary>Marks the object of the hive.</summary>
internal sealed class BeeHive : Component;
