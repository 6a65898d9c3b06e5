/// <summary>Checks whether physics items need a recall, round-robin, one item per physics step.</summary>
internal sealed class RecallManager : VXGameManagerBase
{
    const float START_DELAY = 0.5f; // seconds

    int _index;
    bool _subscribed;
    Routine? _starterRoutine;

    public static RecallManager? Instance => RunState.Instance.Live();

    static State RunState => Run.Get<State>();

    /// <summary>Works without a manager: the manager changes with the scene, and items may be enabled before it.</summary>
    public static void RegisterItemPhysicsObject(VXPhysicsInteractiveObject itemPhysicsObject)
    {
        if (!RunState._ItemPhysicsObjects.Contains(itemPhysicsObject))
            RunState._ItemPhysicsObjects.Add(itemPhysicsObject);
    }

    public static void DeregisterItemPhysicsObject(VXPhysicsInteractiveObject itemPhysicsObject) =>
        RunState._ItemPhysicsObjects.Remove(itemPhysicsObject);

    /// <summary>Whether an item is on its way to a place this near.</summary>
    public static bool IsItemExpected(Vector3 position, float radius)
    {
        foreach (var item in RunState._ItemPhysicsObjects)
        {
            if (item.ReturnTarget is { } target && Vector3.Distance(target, position) < radius)
                return true;
        }

        return false;
    }

    protected override void Initialize() => RunState.Instance = this;

    protected override void OnEnable() => _starterRoutine = StartRoutine(StartChecking());

    protected override void OnDisable()
    {
        StopRoutine(_starterRoutine);
        if (_subscribed)
            VXCore.OnFixedUpdate.Unsubscribe(CheckNext);

        _subscribed = false;
    }

    void CheckNext()
    {
        var items = RunState._ItemPhysicsObjects;
        while (_index < items.Count && !items[_index].IsActive)
            _index++;

        if (_index < items.Count)
            items[_index++].CheckPlayspaceReentry();
        else
            _index = 0;
    }

    /// <summary>Delays the checks so that items placed slightly above a surface can land first.</summary>
    IEnumerator StartChecking()
    {
        yield return null;
        yield return null;
        yield return VXYielders.WaitForSeconds(START_DELAY);
        VXCore.OnFixedUpdate.Subscribe(CheckNext);
        _subscribed = true;
    }

    sealed class State
    {
        public RecallManager? Instance { get; set; }
        public readonly List<VXPhysicsInteractiveObject> _ItemPhysicsObjects = [];
    }
}
