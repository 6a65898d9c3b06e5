namespace Vorlix;

/// <summary>Deactivates its object when the scene starts, unless the object's state was loaded from a save.</summary>
internal sealed class StartDisabled : Component, ILoadable
{
    internal StartupTime _WhenToDisable;

    public enum StartupTime
    {
        AtCreation = 0,
        BeforeFirstFrame = 1,
    }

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
