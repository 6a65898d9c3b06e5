using Vorlix;

/// <summary>The cabin that goes from floor to floor. It never glides: it is here, and then it is there, with all that lies in it.</summary>
internal sealed class Elevator : VXObjectBase
{
    /// <summary>The one that everybody means; a scene has only one of those.</summary>
    internal bool _startAsActiveElevator = true;

    /// <summary>Its inside, seen from where it stands. It doesn't turn with the cabin.</summary>
    internal Bounds _InteriorBounds;

    /// <summary>The cabin is about to leave this floor, or none, and to stand at that one.</summary>
    public static event Action<FloorData?, FloorData> OnMoveStart
    {
        add => Run.Get<State>().MoveStart += value;
        remove => Run.Get<State>().MoveStart -= value;
    }

    /// <summary>It stands there.</summary>
    public static event Action<FloorData?, FloorData> OnMoveComplete
    {
        add => Run.Get<State>().MoveComplete += value;
        remove => Run.Get<State>().MoveComplete -= value;
    }

    public Floor? CurrentFloor { get; private set; }

    public bool IsInsideElevator(Vector3 worldPos) => _InteriorBounds.Contains(worldPos - Transform.Position);

    /// <summary>Puts the cabin where the floor is.</summary>
    public void Place(Floor floor)
    {
        var from = CurrentFloor?.Data;
        Run.Get<State>().MoveStart.Tell(from, floor.Data);
        Transform.SetPose(floor.Transform.Position, floor.Transform.Rotation);
        Transform.MarkJump();
        Run.Get<State>().MoveComplete.Tell(from, floor.Data);
        CurrentFloor = floor;
    }

    protected override void OnCreate()
    {
        if (_startAsActiveElevator)
            ElevatorManager.SetActiveElevator(this);
    }

    sealed class State
    {
        public Action<FloorData?, FloorData>? MoveStart { get; set; }
        public Action<FloorData?, FloorData>? MoveComplete { get; set; }
    }
}

/// <summary>Knows the elevator of the present scene.</summary>
internal static class ElevatorManager
{
    public static Elevator? ActiveElevator => Run.Get<State>().Active.Live();

    public static bool HasActiveElevator => ActiveElevator is not null;

    public static void SetActiveElevator(Elevator e) => Run.Get<State>().Active = e;

    sealed class State
    {
        public Elevator? Active { get; set; }
    }
}
