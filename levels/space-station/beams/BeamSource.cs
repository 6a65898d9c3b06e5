/// <summary>Where sunlight enters. Keeps the chain of mirrors up to date: once a frame at most, however many of them have moved.</summary>
internal sealed class BeamSource : VXObjectBase
{
    /// <summary>The first link. Defaults to the one on this object.</summary>
    internal BeamReflector? _Reflector;

    internal readonly Listeners _Listeners = new();

    bool _anyReflectorsMoved;

    public BeamReflector Reflector =>
        _Reflector ??= Object.Get<BeamReflector>()
            ?? throw new InvalidOperationException($"{Object.Name} is a beam source but has no BeamReflector");

    /// <summary>Works out the whole chain at once.</summary>
    public void UpdateBeams() => Reflector.UpdateBeam(true, null);

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(AlienPlant.OnSolarPanelBlockerToggled, OnAlienPlantSolarPanelBlockerToggled);
        foreach (var moved in _Listeners.OnReflectorMoved)
            Hear(moved, OnReflectorMoved);
    }

    protected override void OnStart() => UpdateBeams();

    protected override void OnLate()
    {
        if (!_anyReflectorsMoved)
            return;

        UpdateBeams();
        _anyReflectorsMoved = false;
    }

    void OnReflectorMoved(float _) => _anyReflectorsMoved = true;

    void OnAlienPlantSolarPanelBlockerToggled(bool isBlocking) => UpdateBeams();

    internal sealed class Listeners
    {
        public FloatEventData[] OnReflectorMoved = [];
    }
}

/// <summary>A mirror that a hand can hold into a beam. It reports movement from the grab until it has come to rest.</summary>
internal sealed class BeamReflectorInteractiveObject : VXPhysicsInteractiveObject
{
    internal readonly Delegates _Delegates = new();

    Routine? _reportRoutine;

    protected override void OnHandSelect(VXInteractorBase interactor)
    {
        base.OnHandSelect(interactor);
        // A hand may take the mirror from the other one, or catch it before it has come to rest.
        Restart(ref _reportRoutine, ReportUntilAtRest());
    }

    IEnumerator ReportUntilAtRest()
    {
        const float SETTLE_TIME = 0.5f; // seconds, in which it may still fall, or be drawn to its place
        for (var restTime = 0f; restTime < SETTLE_TIME; )
        {
            var before = Transform.Position;
            yield return VXYielders.EndOfFrame;
            _Delegates.OnReflectorMoved?.Invoke(0);
            restTime = HasInteractor() || Transform.Position != before ? 0 : restTime + Time.Delta;
        }
    }

    internal sealed class Delegates
    {
        public FloatEventData? OnReflectorMoved;
    }
}
