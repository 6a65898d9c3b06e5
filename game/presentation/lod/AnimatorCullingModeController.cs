/// <summary>Sets an animator's culling mode when the elevator arrives at a floor and when it leaves.</summary>
internal sealed class AnimatorCullingModeController : Component, IContentCheck
{
    internal required Animator _Animator;
    internal required FloorData _FloorData;
    internal AnimatorCullingMode _cullingModeOnPlayerArrive = AnimatorCullingMode.CullUpdateTransforms;
    internal AnimatorCullingMode _cullingModeOnPlayerDepart = AnimatorCullingMode.CullUpdateTransforms;

    Floor? _Floor;

    public void OnPlayerArriveOnFloor() => _Animator.CullingMode = _cullingModeOnPlayerArrive;

    public void OnPlayerDepartFromFloor() => _Animator.CullingMode = _cullingModeOnPlayerDepart;

    public IEnumerable<string> FindContentProblems() =>
        FloorManager.GetFloor(_FloorData) is null ? [$"There is no floor \"{_FloorData.Name}\"."] : [];

    /// <summary>
    /// Looked up here because OnEnable needs the floor to subscribe to its events. It stays null if
    /// the floor isn't found.
    /// </summary>
    protected override void OnCreate() => _Floor = FloorManager.GetFloor(_FloorData);

    protected override void OnEnable()
    {
        Hear(_Floor?.OnElevatorArrived, OnPlayerArriveOnFloor);
        Hear(_Floor?.OnElevatorDeparted, OnPlayerDepartFromFloor);
        // The events report only later arrivals and departures, so the present situation is
        // applied here. An elevator at another floor counts as departed; with no active elevator,
        // or one without a current floor, the animator keeps the mode it has.
        if (ElevatorManager.IsAt(_Floor))
            OnPlayerArriveOnFloor();
        else if (ElevatorManager.ActiveElevator?.CurrentFloor is not null)
            OnPlayerDepartFromFloor();
    }
}
