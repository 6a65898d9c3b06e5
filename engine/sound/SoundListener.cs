namespace Engine;

/// <summary>The player's ears: sounds are heard from where its object is. Of several, the one enabled last counts.</summary>
public sealed class SoundListener : Component
{
    protected internal override void OnEnable() => Run.Get<SoundSystem>().Listeners.Add(this);

    protected internal override void OnDisable() => Run.Get<SoundSystem>().Listeners.Remove(this);
}
