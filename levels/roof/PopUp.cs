/// <summary>Lies flat on its back each time it is enabled, and then springs upright like a page of a pop-up book.</summary>
internal sealed class PopUp : Component
{
    [SoundName]
    const string SOUND = "CutOut_PopUp";

    internal float _delay; // seconds

    Tween _rise;

    protected override void OnEnable()
    {
        Transform.LocalEuler = new Vector3(-88, 0, 0);
        _rise = Tween
            .LocalRotation(Transform, Quaternion.Identity, 0.5f)
            .Ease(Ease.OutBack)
            .Delay(_delay)
            .OnStart(() => VXAudioManager.PlaySound3DAtTransform(SOUND, Transform));
    }

    protected override void OnDisable() => _rise.Kill();
}
