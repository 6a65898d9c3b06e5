namespace Vorlix;

/// <summary>Reparents its object when the scene starts, keeping the world pose.</summary>
internal sealed class SetParentOnStartup : Component
{
    internal required Transform _Parent;
    internal Timing _startupTiming;

    public enum Timing
    {
        AtCreation = 0,
        BeforeFirstFrame = 1,
    }

    protected override void OnCreate() => Attach(Timing.AtCreation);

    protected override void OnStart() => Attach(Timing.BeforeFirstFrame);

    void Attach(Timing timing)
    {
        if (_startupTiming == timing)
            Transform.SetParent(_Parent);
    }
}
