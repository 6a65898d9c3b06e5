/// <summary>
/// The dark rims that the wearer of sunglasses sees at the edge of the view. They slide out of it after some seconds, and come back for as
/// long when somebody looks at the glasses.
/// </summary>
internal sealed class SunglassesEffect : FakePostEffectBase
{
    const float SHOWN_TIME = 3; // seconds
    const float SLIDE_TIME = 0.4f; // seconds
    const float OUTSIDE_VIEW = 2; // the rims' scale at which none of them is seen

    [Hears]
    internal BasicEventData? _onGlassesNoticed;

    Routine? _showRoutine;

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_Listeners.OnEnableEffect, ShowForAWhile);
        Hear(_Listeners.OnDisableEffect, StopShowing);
        Hear(_onGlassesNoticed, ShowForAWhile);
    }

    protected override void OnStart()
    {
        if (AttachPointManager.GetAttachPoint(PlayerHead.GlassesPoint) is not { } point)
            return;

        foreach (var rim in _ToggleObjects)
            rim.Transform.SetParent(point.AttachLocation, keepWorldPose: false);
    }

    void ShowForAWhile() => Restart(ref _showRoutine, Show());

    void StopShowing() => StopRoutine(_showRoutine);

    IEnumerator Show()
    {
        EnableEffect();
        Slide(1, Ease.OutCubic);
        yield return VXYielders.WaitForSeconds(SLIDE_TIME + SHOWN_TIME);
        Slide(OUTSIDE_VIEW, Ease.InCubic);
        yield return VXYielders.WaitForSeconds(SLIDE_TIME);
        DisableEffect();
    }

    void Slide(float scale, Ease ease)
    {
        foreach (var rim in _ToggleObjects)
        {
            Tween.Kill(rim.Transform);
            Tween.Scale(rim.Transform, scale, SLIDE_TIME).Ease(ease);
        }
    }
}
