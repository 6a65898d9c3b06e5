/// <summary>Plays a sound, waits, calls code or spawns a pooled object. Unlike other actions it waits its delay twice.</summary>
internal sealed class GenericScriptedAction : ScriptedActionBase, IContentCheck
{
    /// <summary>
    /// Script.Call relies on this default: it only adds its callback and leaves the type alone.
    /// </summary>
    internal ActionType actionType = ActionType.EventTrigger;
    /// <summary>
    /// The four settings objects exist whatever the type, so an object initializer can fill one in
    /// without assigning it. ActionRoutine uses only the one that matches actionType.
    /// </summary>
    internal readonly Wait wait = new();
    internal readonly PlaySound playSound = new();
    internal readonly EventTrigger eventTrigger = new();
    internal readonly SpawnObject spawnObject = new();

    public enum ActionType
    {
        PlaySound = 0,
        Wait = 1,
        EventTrigger = 2,
        SpawnObject = 3,
    }

    public override IEnumerator ActionRoutine()
    {
        // PlayAction has already waited _delay once. Script.Delayed halves its value to allow for
        // this: 0.2 seconds is stored as 0.1 and waited twice. This second wait comes after
        // IsRunningAction is set and counts towards _minDuration.
        if (_delay > 0)
            yield return VXYielders.WaitForSeconds(_delay);

        // The action lasts as long as the chosen routine. An undefined type yields null and does
        // nothing else.
        yield return actionType switch
        {
            ActionType.PlaySound => PlaySoundRoutine(),
            ActionType.Wait => WaitRoutine(),
            ActionType.EventTrigger => EventTriggerRoutine(),
            ActionType.SpawnObject => SpawnObjectRoutine(),
            _ => null,
        };
    }

    /// <summary>
    /// Only a spawning action is checked. If there is no pool manager, the comparison with true
    /// fails and the name is reported.
    /// </summary>
    public IEnumerable<string> FindContentProblems() =>
        actionType != ActionType.SpawnObject || PoolManager.Instance?.CanSpawn(spawnObject.GetObjectName()) is true
            ? []
            : [$"The pool has no \"{spawnObject.GetObjectName()}\""];

    IEnumerator PlaySoundRoutine()
    {
        var location = playSound.location ?? Transform;
        var offset = playSound.waitForSoundToFinish ? Vector3.Zero : playSound.localPositionOffset;
        var voice = playSound.followLocation
            ? VXAudioManager.PlaySound3DFollowTransform(playSound.soundName, location, playSound.volumePercentage, pitch: 1)
            : VXAudioManager.PlaySound3DAtVector3(playSound.soundName, OffsetFrom(location, offset), playSound.volumePercentage, pitch: 1);

        // Without a voice there is nothing to wait for, so the action ends at once even if it was
        // told to wait.
        if (playSound.waitForSoundToFinish && voice is not null)
            yield return voice;
    }

    IEnumerator WaitRoutine()
    {
        // The duration is read again each frame, so raising it to zero or more ends this loop and
        // starts the timed wait.
        while (wait.waitDuration < 0)
            yield return null;

        yield return VXYielders.WaitForSeconds(wait.waitDuration);
    }

    IEnumerator EventTriggerRoutine()
    {
        // The callbacks run before any wait, so the duration only holds the action open
        // afterwards.
        eventTrigger.OnActionPlayed.Run();
        if (!eventTrigger.eventHasDuration)
            yield return null;
        else if (eventTrigger.eventDuration >= 0)
            yield return VXYielders.WaitForSeconds(eventTrigger.eventDuration);
    }

    IEnumerator SpawnObjectRoutine()
    {
        var location = spawnObject.spawnLocation ?? Transform;
        // The local offset is the right-hand factor, so it turns the object about the location's
        // own axes. Swapping the factors would turn it about the world's.
        var rotation = spawnObject.matchSpawnLocationRotation
            ? location.Rotation * Rotations.Euler(spawnObject.localRotationOffset)
            : Rotations.Euler(spawnObject.worldRotation);

        // The position offset follows the location's rotation even when the object's rotation
        // doesn't. Without a pool manager nothing is spawned, but the duration is still waited.
        PoolManager.Instance?.Spawn(
            spawnObject.GetObjectName(),
            OffsetFrom(location, spawnObject.localPositionOffset),
            rotation,
            spawnObject.makeChildOfSpawnLocation ? location : null
        );
        yield return spawnObject.duration > 0 ? VXYielders.WaitForSeconds(spawnObject.duration) : null;
    }

    /// <summary>
    /// Turns the offset with the location but ignores its scale. At (5, 0, 0), turned 180 degrees
    /// about Y, an offset of (0, 0, 2) gives (5, 0, -2).
    /// </summary>
    static Vector3 OffsetFrom(Transform location, Vector3 offset) => location.Position + Vector3.Transform(offset, location.Rotation);

    internal sealed class Wait
    {
        /// <summary>Seconds. Negative waits until the group is stopped.</summary>
        public float waitDuration;
    }

    internal sealed class PlaySound
    {
        [SoundName]
        public string soundName = "";

        /// <summary>Defaults to the action's own transform.</summary>
        public Transform? location;

        public bool followLocation = true;

        /// <summary>Used only for a sound that is neither followed nor waited for.</summary>
        public Vector3 localPositionOffset;

        public float volumePercentage = 1;
        public bool waitForSoundToFinish;
    }

    internal sealed class EventTrigger
    {
        /// <summary>Without a duration the action lasts one frame.</summary>
        public bool eventHasDuration;

        /// <summary>Seconds. Negative ends the action at once.</summary>
        public float eventDuration = 1;

        public VXCallback OnActionPlayed { get; } = new();
    }

    internal sealed class SpawnObject
    {
        public float duration; // seconds
        public bool useObjectName = true;
        public string objectToSpawnName = "";
        public Template? objectToSpawn;

        /// <summary>Defaults to the action's own transform.</summary>
        public Transform? spawnLocation;

        public bool makeChildOfSpawnLocation;
        public Vector3 localPositionOffset;
        public bool matchSpawnLocationRotation = true;

        /// <summary>Euler angles in degrees: the first if the location's rotation is matched, else the second.</summary>
        public Vector3 localRotationOffset,
            worldRotation;

        /// <summary>
        /// The content check and the spawn both take the name from here, so they agree. While
        /// useObjectName is true, objectToSpawn is ignored; otherwise a missing template gives an
        /// empty name.
        /// </summary>
        public string GetObjectName() => useObjectName ? objectToSpawnName : objectToSpawn?.Name ?? "";
    }
}
