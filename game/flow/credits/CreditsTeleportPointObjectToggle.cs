/// <summary>Activates objects when the player enters a teleport point, and deactivates them when the player leaves it.</summary>
internal sealed class CreditsTeleportPointObjectToggle : CreditsPointListener
{
    internal IReadOnlyList<SceneObject> _ObjectsToToggle = [];
    internal bool _startEnabled;

    protected override void OnCreate()
    {
        base.OnCreate();
        Toggle(_startEnabled);
    }

    protected override void OnStart()
    {
        if (IsPlayerOnPoint)
            Show();
    }

    protected override void Show() => Toggle(true);

    protected override void Hide() => Toggle(false);

    void Toggle(bool on)
    {
        foreach (var toggled in _ObjectsToToggle)
            toggled.ActiveSelf = on;
    }
}
