namespace Engine;

/// <summary>The player's ears: sounds are heard from where its object is. Of several, the one enabled last counts.</summary>
public sealed class Listener : Component
{
    protected internal override void OnEnable() => Run.Get<Sounds>().Listeners.Add(this);

    protected internal override void OnDisable() => Run.Get<Sounds>().Listeners.Remove(this);
}
