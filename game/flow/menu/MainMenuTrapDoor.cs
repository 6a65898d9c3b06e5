using Vorlix;

/// <summary>A trap door in the menu's floor. Its inhabitant peeks out whenever it opens.</summary>
internal sealed class MainMenuTrapDoor : Component
{
    const float PEEK_DELAY = 0.12f;           // seconds from the door opening to the inhabitant rising
    const float HIDING_DEPTH = 0.45f;         // metres

    internal required Transform _inhabitant;

    // The open pose, as authored in the scene.
    Quaternion _openRotation;
    Vector3 _peekPosition;
    Routine? _openCloseRoutine;

    public void OpenDoor(bool instantly)
    {
        RotateDoor(_openRotation, instantly, Ease.OutBack, "Trapdoor_Open");
        Tween.Kill(_inhabitant);
        Tween.LocalPosition(_inhabitant, _peekPosition, instantly ? 0 : 0.3f).Delay(instantly ? 0 : PEEK_DELAY).Ease(Ease.OutBack).Unscaled();
    }

    public void CloseDoor(bool instantly)
    {
        RotateDoor(Quaternion.Identity, instantly, Ease.InQuad, "Trapdoor_Close");
        Tween.Kill(_inhabitant);
        Tween.LocalPosition(_inhabitant, _peekPosition - new Vector3(0, HIDING_DEPTH, 0), instantly ? 0 : 0.15f).Ease(Ease.InQuad).Unscaled();
    }

    /// <param name="time">Seconds to stay open, in unscaled time.</param>
    public void OpenAndCloseDoor(float time)
    {
        _openCloseRoutine?.Stop();
        _openCloseRoutine = StartRoutine(OpenAndClose(time));
    }

    protected override void OnCreate()
    {
        (_openRotation, _peekPosition) = (Transform.LocalRotation, _inhabitant.LocalPosition);
        CloseDoor(instantly: true);
    }

    IEnumerator OpenAndClose(float time)
    {
        OpenDoor(instantly: false);
        yield return Wait.RealSeconds(time);
        CloseDoor(instantly: false);
    }

    void RotateDoor(Quaternion rotation, bool instantly, Ease ease, string sound)
    {
        Tween.Kill(Transform);
        Tween.LocalRotation(Transform, rotation, instantly ? 0 : 0.3f).Ease(ease).Unscaled();
        if (!instantly)
            VXAudioManager.PlaySound3DFollowTransform(sound, Transform);
    }
}
