/// <summary>
/// The print that a hand leaves on a window, and its knock. So whoever reaches for something outside notices the glass between.
/// </summary>
internal sealed class GlassPrint : Component
{
    const float THICKNESS = 0.06f; // metres from the outer face of the glass to just before the inner one
    const float STAY = 0.8f,
        FADE = 2.2f; // seconds

    [SoundName]
    const string KNOCK = "Collide_Glass_Light";

    MeshRenderer _renderer = null!;

    /// <summary>Knocks where the player looks, on the window of the region in which the astronaut floats.</summary>
    /// <param name="isHandEmpty">What a hand holds out leaves no print.</param>
    public void Knock(bool isHandEmpty)
    {
        if (AstronautFloatRegionController.ActiveRegion?.GlassSurfaceLocation is not { } glass || Headset.HeadCamera is not { } eyes)
            return;

        var (start, gaze, outwards) = (eyes.Transform.Position, eyes.Transform.Forward, glass.Forward);
        var distance = Vector3.Dot(glass.Position - THICKNESS * outwards - start, outwards) / Vector3.Dot(gaze, outwards);
        Transform.SetPose(start + distance * gaze, glass.Rotation);
        VXAudioManager.PlaySound3DAtTransform(KNOCK, Transform);
        if (isHandEmpty)
            Show();
    }

    protected override void OnCreate()
    {
        _renderer = Object.Get<MeshRenderer>()!;
        _renderer.Enabled = false;
    }

    void Show()
    {
        Tween.Kill(this);
        SetAlpha(1);
        _renderer.Enabled = true;
        Tween.Value(1, 0, FADE, SetAlpha).Delay(STAY).Target(this).OnComplete(() => _renderer.Enabled = false);
    }

    void SetAlpha(float alpha) => _renderer.Color = Color.WHITE.WithAlpha(alpha);
}
