namespace Vorlix;

/// <summary>Switches its object off when the scene begins, unless a saved game says how it was left.</summary>
internal sealed class StartDisabled : Component, ILoadable
{
    internal StartupTime _WhenToDisable;

    public enum StartupTime { AtCreation = 0, BeforeFirstFrame = 1 }

    public bool IsSavable { get; set; }

    public bool LoadedFromSave { get; set; }

    protected override void OnCreate() => DeactivateAt(StartupTime.AtCreation);

    protected override void OnStart() => DeactivateAt(StartupTime.BeforeFirstFrame);

    void DeactivateAt(StartupTime timing)
    {
        if (_WhenToDisable == timing && !LoadedFromSave)
            Object.ActiveSelf = false;
    }
}
