/// <summary>
/// One of a pair of attach points, in the past and in the future. When the elevator arrives at the future point's floor, an item
/// left on the past point is found here, aged.
/// </summary>
internal sealed class TimeTravelAttachPoint : Component, IContentCheck
{
    internal required ItemAttachPoint _AttachPoint;

    /// <summary>The type of the paired point.</summary>
    internal required AttachPointData _ConnectedAttachPointData;

    internal required FloorData _ContainingFloorData;
    internal required Period _timePeriod;

    Floor? _ContainingFloor;

    public enum Period
    {
        Past = 0,
        Future = 1,
    }

    public TimeTravellingItem? CurrentTimeTravellingItem => _AttachPoint.AttachedItem?.Object.Get<TimeTravellingItem>();

    public bool HasTimeTravellingItem => CurrentTimeTravellingItem is not null;

    // Looked up at each use: the paired point may be created later than this one.
    TimeTravelAttachPoint? ConnectedAttachPoint =>
        AttachPointManager.GetAttachPoint(_ConnectedAttachPointData)?.Object.Get<TimeTravelAttachPoint>();

    string MissingPoint => $"There is no time travel point {_ConnectedAttachPointData.Name} to pair with";

    string MissingFloor => $"There is no floor {_ContainingFloorData.Name} for the elevator to arrive at";

    /// <summary>Brings the item of the past point here, if this is an empty future point.</summary>
    public void OnElevatorArrived()
    {
        if (HasTimeTravellingItem || _timePeriod != Period.Future)
            return;

        if (ConnectedAttachPoint is not { } past)
            Log.Error(MissingPoint, this);
        else if (past.CurrentTimeTravellingItem is { Age: TimeTravellingItem.ItemAge.Young } young)
            young.SwapWithConnectedItem(_AttachPoint);
        else
            past.CurrentTimeTravellingItem?.MoveToAttachPoint(_AttachPoint);
    }

    public IEnumerable<string> FindContentProblems()
    {
        if (ConnectedAttachPoint is null)
            yield return MissingPoint;

        if (FloorManager.GetFloor(_ContainingFloorData) is null)
            yield return MissingFloor;
    }

    protected override void OnCreate()
    {
        _ContainingFloor = FloorManager.GetFloor(_ContainingFloorData);
        if (_ContainingFloor is null)
            Log.Error(MissingFloor, this);
    }

    protected override void OnEnable() => Hear(_ContainingFloor?.OnElevatorArrived, OnElevatorArrived);
}
