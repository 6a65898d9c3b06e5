namespace Engine;

/// <summary>The position and orientation that spatial sounds are heard from. With several, the one enabled last is used.</summary>
public sealed class SoundListener : Component
{
    protected internal override void OnEnable() => Run.Get<SoundSystem>().Listeners.Add(this);

    protected internal override void OnDisable() => Run.Get<SoundSystem>().Listeners.Remove(this);
}
