/// <summary>Plays a sound here when one channel is raised, and stops it on another.</summary>
internal sealed class SimpleAudioEventTrigger : Component
{
    const float FADE_TIME = 0.05f; // seconds

    [SoundName]
    internal required string _sfxGroupName;

    [Hears]
    internal BasicEventData? _event,
        _stopEvent;

    Voice? _sound;

    public void PlaySound() => _sound = VXAudioManager.PlaySound3DAtTransform(_sfxGroupName, Transform);

    public void StopSound() => _sound?.FadeOut(FADE_TIME);

    protected override void OnEnable()
    {
        Hear(_event, PlaySound);
        Hear(_stopEvent, StopSound);
    }
}
