using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>Looks after all things that the player could lose, one in every physics step.</summary>
internal sealed class RecallManager : VXGameManagerBase
{
    const float START_DELAY = 0.5f;           // seconds

    int _index;
    bool _isChecking;

    public static RecallManager? Instance => Own.Instance.Live();

    static State Own => Run.Get<State>();

    /// <summary>Things are known whether there is a manager or not: it changes with the scene, and some come before it.</summary>
    public static void RegisterItemPhysicsObject(VXPhysicsInteractiveObject itemPhysicsObject)
    {
        if (!Own.ItemPhysicsObjects.Contains(itemPhysicsObject))
            Own.ItemPhysicsObjects.Add(itemPhysicsObject);
    }

    public static void DeregisterItemPhysicsObject(VXPhysicsInteractiveObject itemPhysicsObject) => Own.ItemPhysicsObjects.Remove(itemPhysicsObject);

    protected override void Initialize() => Own.Instance = this;

    protected override void OnEnable() => StartRoutine(StartChecking());

    protected override void OnDisable() => _isChecking = false;

    protected override void OnStep()
    {
        if (!_isChecking)
            return;

        var things = Own.ItemPhysicsObjects;
        while (_index < things.Count && !things[_index].IsActive)
            _index++;

        if (_index < things.Count)
            things[_index++].CheckPlayspaceReentry();
        else
            _index = 0;
    }

    /// <summary>Things that were put a little high come down first.</summary>
    IEnumerator StartChecking()
    {
        yield return null;
        yield return null;
        yield return VXYielders.WaitForSeconds(START_DELAY);
        _isChecking = Enabled;
    }

    sealed class State
    {
        public RecallManager? Instance { get; set; }
        public List<VXPhysicsInteractiveObject> ItemPhysicsObjects { get; } = [];
    }
}
