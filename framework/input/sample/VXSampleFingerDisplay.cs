/*
 * Charts three finger curls on gauges and derives a gesture sprite from the same readings. OnStart
 * checks that the controller has a model and switches off the gauges of unsupported fingers.
 * OnTick relies on those Enabled flags to choose between reading a finger and using zero, then
 * passes the values to GetGestureIcon.
 */
using static Vorlix.VXInput;

namespace Vorlix.Sample;

/// <summary>Shows one hand's finger curls and the gesture they form.</summary>
internal sealed class VXSampleFingerDisplay : Component
{
    internal Controller controller;
    internal required Sprite closedFist,
        fingerGun,
        pointing,
        open,
        thumbDown,
        pinch,
        thumbsUp;
    internal required Image _icon,
        _thumb,
        _index,
        _grip;

    protected override void OnStart()
    {
        if (GetControllerModel(controller) == VRController.None)
        {
            Object.ActiveSelf = false;
            Log.Warning(
                "Finger chart was disabled because no controller was found for "
                    + controller
                    + ". Is that input type enabled in Input Settings?"
            );
            return;
        }

        ReadOnlySpan<(Image, Finger)> fingers = [(_thumb, Finger.Thumb), (_index, Finger.Index), (_grip, Finger.Grip)];
        foreach (var (image, finger) in fingers)
        {
            image.Enabled = SupportsFinger(finger, controller);
            image.Transform.Parent!.Object.ActiveSelf = image.Enabled;
        }

        // The icons show a left hand, so mirror them.
        if (controller == Controller.RHandController)
            _icon.Transform.LocalScale = new Vector3(-1, 1, 1);
    }

    protected override void OnTick()
    {
        var thumb = UpdateGauge(_thumb, Finger.Thumb);
        var index = UpdateGauge(_index, Finger.Index);
        // Without a grip gauge the index curl stands in for the grip, so an index of 0.8 shows
        // closedFist or thumbsUp, not pinch.
        var grip = _grip.Enabled ? UpdateGauge(_grip, Finger.Grip) : index;
        // A null gesture keeps the last sprite, so the icon doesn't blank between poses.
        _icon.Sprite = GetGestureIcon(thumb, index, grip) ?? _icon.Sprite;
    }

    float UpdateGauge(Image gauge, Finger finger) => gauge.FillAmount = gauge.Enabled ? GetFinger(finger, controller) : 0;

    /// <summary>Returns null while the hand is between two gestures.</summary>
    Sprite? GetGestureIcon(float thumb, float index, float grip)
    {
        if (grip > 0.5f && index > 0)
            return thumb > 0 ? closedFist : thumbsUp;

        if (grip > 0.5f)
            return thumb > 0 ? pointing : fingerGun;

        // Reached only with grip at 0.5 or less. Index 0.3 with thumb 0.05 gives null, while index
        // 0.05 falls through to thumbDown or open.
        if (index > 0.1f)
            return thumb > 0.1f ? pinch : null;

        return thumb > 0 ? thumbDown : open;
    }
}
