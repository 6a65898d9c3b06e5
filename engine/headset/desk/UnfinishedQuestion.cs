namespace Engine;

/// <summary>
/// While it is enabled, somebody is still putting a question that a hand sign answers. A sign that a key makes meanwhile is held until the
/// question is out, or it would be over by then.
/// </summary>
public sealed class UnfinishedQuestion : Component
{
    internal static bool IsBeingPut => EnabledComponents<UnfinishedQuestion>.All.Count > 0;

    protected internal override void OnEnable() => EnabledComponents<UnfinishedQuestion>.All.Add(this);

    protected internal override void OnDisable() => EnabledComponents<UnfinishedQuestion>.All.Remove(this);
}
