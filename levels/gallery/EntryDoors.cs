/*
 * Swings a pair of doors when the entry point reports that a level is chosen or no longer chosen.
 * Swing is the single way in: it switches the hall and the teleport point first, then tweens the
 * open amount, which SetOpen turns into both doors' rotations. The hall stays visible until a
 * closing swing has ended.
 */
using Vorlix;
using Vorlix.Locomotion;

/// <summary>A level entrance's double door: open while a level is chosen, shut otherwise.</summary>
internal sealed class EntryDoors : Component
{
    const float OPEN_ANGLE = 96;                    // degrees
    const float SWING_SECONDS = 1.1f;

    internal required LevelEntryTeleportPoint Entry;
    internal required Transform LeftDoor, RightDoor;

    /// <summary>The hall behind the doors, and the dark panel that replaces it while they are shut.</summary>
    internal required SceneObject Hall, Blackout;

    /// <summary>
    /// Taken in OnCreate as the zero of each swing, so the doors must stand shut by then.
    /// </summary>
    Quaternion _leftClosed, _rightClosed;
    /// <summary>
    /// From 0, shut, to 1, open. A new swing starts from this value, so doors that are reversed
    /// halfway don't jump.
    /// </summary>
    float _openAmount;
    bool _isOpen;

    protected override void OnCreate()
    {
        (_leftClosed, _rightClosed) = (LeftDoor.LocalRotation, RightDoor.LocalRotation);
        ShowHall(false);
    }

    protected override void OnEnable() => Entry.OnLevelChosenUpdated.AddCallback(Swing);

    protected override void OnDisable() => Entry.OnLevelChosenUpdated.RemoveCallback(Swing);

    void Swing(bool isOpening)
    {
        // A repeated report would otherwise replay the sound and restart the swing.
        if (isOpening == _isOpen)
            return;

        _isOpen = isOpening;
        // Needed for closing too, since the hall can be seen until the doors meet.
        ShowHall(true);
        Entry.SetPointAccessibility(isOpening ? VXTeleportPoint.Accessibility.Available : VXTeleportPoint.Accessibility.Inactive);
        VXAudioManager.PlaySound3DAtTransform("Entry_Door", LeftDoor);
        // Without this, an unfinished closing swing would pull against the new one and then black
        // out the hall behind open doors.
        Tween.Kill(this);
        var swing = Tween.Of(this, static doors => doors._openAmount, static (doors, amount) => doors.SetOpen(amount), isOpening ? 1 : 0, SWING_SECONDS).Ease(Ease.InOutSine);
        if (!isOpening)
            swing.OnComplete(() => ShowHall(false));
    }

    void ShowHall(bool isVisible) => (Hall.ActiveSelf, Blackout.ActiveSelf) = (isVisible, !isVisible);

    void SetOpen(float amount)
    {
        _openAmount = amount;
        // The doors turn opposite ways from their shut pose: at 0.5 the left is at -48 degrees and
        // the right at 48.
        LeftDoor.LocalRotation = _leftClosed * Rotations.Euler(0, -OPEN_ANGLE * amount, 0);
        RightDoor.LocalRotation = _rightClosed * Rotations.Euler(0, OPEN_ANGLE * amount, 0);
    }
}
