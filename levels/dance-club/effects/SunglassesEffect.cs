/// <summary>The dark rims that the wearer of sunglasses sees at the edge of the view.</summary>
internal sealed class SunglassesEffect : FakePostEffectBase
{
    protected override void OnStart()
    {
        if (AttachPointManager.GetAttachPoint(PlayerHead.GlassesPoint) is not { } point)
            return;

        foreach (var rim in _ToggleObjects)
            rim.Transform.SetParent(point.AttachLocation, keepWorldPose: false);
    }
}
