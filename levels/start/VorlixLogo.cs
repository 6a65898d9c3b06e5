/// <summary>
/// The studio's logo: two words and a burst of rays, each with a clip of its own. A clip's events on this object play them.
/// </summary>
internal sealed class VorlixLogo : Component
{
    internal required AudioTriggeredObject source;
    internal required Transform firstWord,
        secondWord,
        rays;

    public void PlayLogo() => Play(firstWord);

    public void FinishLogo()
    {
        Play(secondWord);
        Play(rays);
    }

    public void PlaySound() => source.PlayForward();

    protected override void OnCreate() => firstWord.LocalScale = secondWord.LocalScale = Vector3.Zero;

    static void Play(Transform part) => part.Object.Get<ClipPlayer>()!.Play(0);
}

/// <summary>Puts the logo before the player's eyes, once the headset has reported where they are.</summary>
internal sealed class LogoFollowContainer : Component
{
    const float DISTANCE = 7; // metres

    protected override void OnStart() => StartRoutine(Place());

    IEnumerator Place()
    {
        yield return null;
        yield return null;
        Transform.Position = VXCameraRig.instance.GetCenter().Position + DISTANCE * Vector3.UnitZ;
    }
}
