/// <summary>
/// Hides a sleeve while its wrist is in the view. It would cross what the hand is working at, and one that ended in mid-air would look cut
/// off. So before the player's eyes every hand is a glove alone, like the mittens of everybody else.
/// </summary>
internal sealed class SleeveVisibility : Component
{
    const float MARGIN = 0.06f; // metres beyond the view's edge

    // Half the view's width and height at a distance of one metre.
    const float HALF_WIDTH = 1.24f,
        HALF_HEIGHT = 0.7f;

    internal required Renderer _Renderer;
    internal required BendyLimb _Limb;

    /// <summary>The headset's menu is open, and the hands are hidden.</summary>
    bool _isPaused;

    protected override void OnEnable() => Hear(FocusManager.OnSystemPause, SetPaused);

    protected override void OnLate()
    {
        var wrist = VXCameraRig.instance.GetCenter().PointToLocal(_Limb.Curve.GetPoint(1));
        var isInView =
            wrist.Z > 0 && MathF.Abs(wrist.X) < HALF_WIDTH * wrist.Z + MARGIN && MathF.Abs(wrist.Y) < HALF_HEIGHT * wrist.Z + MARGIN;
        _Renderer.Enabled = !_isPaused && !isInView;
    }

    void SetPaused(bool isPaused) => _isPaused = isPaused;
}
