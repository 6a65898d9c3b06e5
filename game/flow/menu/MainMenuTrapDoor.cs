/// <summary>The trap door in the menu's floor, through which the scanner, the slots and the options panel come and go.</summary>
internal sealed class MainMenuTrapDoor : Component
{
    /// <summary>Its clips are, in this order: open, close, snap open, snap closed.</summary>
    internal required LegacyAnimBase _legacyAnim;

    Routine? _openCloseRoutine;

    public void OpenDoor(bool instantly) => Play(instantly ? 2 : 0, instantly ? null : MenuAudioAnimEvents.DOOR_OPEN);

    public void CloseDoor(bool instantly) => Play(instantly ? 3 : 1, instantly ? null : MenuAudioAnimEvents.DOOR_CLOSE);

    /// <param name="time">Seconds to stay open, in unscaled time.</param>
    public void OpenAndCloseDoor(float time) => Restart(ref _openCloseRoutine, OpenAndClose(time));

    IEnumerator OpenAndClose(float time)
    {
        OpenDoor(instantly: false);
        yield return Wait.RealSeconds(time);
        CloseDoor(instantly: false);
    }

    void Play(int clip, string? sound)
    {
        _legacyAnim.PlayAnimation(clip);
        if (sound is not null)
            VXAudioManager.PlaySound3DFollowTransform(sound, Transform);
    }
}

/// <summary>Plays the trap door's sounds for a clip's events.</summary>
internal sealed class MenuAudioAnimEvents : Component
{
    [SoundName]
    public const string DOOR_OPEN = "Trapdoor_Open",
        DOOR_CLOSE = "Trapdoor_Close";

    public void OnDoorOpen() => VXAudioManager.PlaySound3DAtTransform(DOOR_OPEN, Transform);

    public void OnDoorClose() => VXAudioManager.PlaySound3DAtTransform(DOOR_CLOSE, Transform);
}
