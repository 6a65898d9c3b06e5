using Vorlix;

/// <summary>A lid in the floor. Whoever lives below looks out whenever it opens.</summary>
internal sealed class MainMenuTrapDoor : Component
{
    const float HEAD_START = 0.12f;           // seconds that the lid is ahead of who lives there
    const float HIDING_DEPTH = 0.45f;         // metres

    internal required Transform _inhabitant;

    // How it stands when the room is built.
    Quaternion _open;
    Vector3 _lookout;
    Routine? _openCloseRoutine;

    public void OpenDoor(bool instantly)
    {
        Turn(_open, instantly, Ease.OutBack, "Trapdoor_Open");
        Tween.Kill(_inhabitant);
        Tween.LocalPosition(_inhabitant, _lookout, instantly ? 0 : 0.3f).After(instantly ? 0 : HEAD_START).Ease(Ease.OutBack).Unscaled();
    }

    public void CloseDoor(bool instantly)
    {
        Turn(Quaternion.Identity, instantly, Ease.InQuad, "Trapdoor_Close");
        Tween.Kill(_inhabitant);
        Tween.LocalPosition(_inhabitant, _lookout - new Vector3(0, HIDING_DEPTH, 0), instantly ? 0 : 0.15f).Ease(Ease.InQuad).Unscaled();
    }

    /// <param name="time">Seconds, whatever the game's own time does.</param>
    public void OpenAndCloseDoor(float time)
    {
        _openCloseRoutine?.Stop();
        _openCloseRoutine = StartRoutine(OpenAndClose(time));
    }

    protected override void OnCreate()
    {
        (_open, _lookout) = (Transform.LocalRotation, _inhabitant.LocalPosition);
        CloseDoor(instantly: true);
    }

    IEnumerator OpenAndClose(float time)
    {
        OpenDoor(instantly: false);
        yield return Wait.RealSeconds(time);
        CloseDoor(instantly: false);
    }

    void Turn(Quaternion rotation, bool instantly, Ease ease, string sound)
    {
        Tween.Kill(Transform);
        Tween.LocalRotation(Transform, rotation, instantly ? 0 : 0.3f).Ease(ease).Unscaled();
        if (!instantly)
            VXAudioManager.PlaySound3DFollowTransform(sound, Transform);
    }
}
