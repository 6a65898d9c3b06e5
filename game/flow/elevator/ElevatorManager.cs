/// <summary>Registry of the scene's elevators. Also tracks the active one.</summary>
internal static class ElevatorManager
{
    static State Shared => Run.Get<State>();

    public static Elevator? ActiveElevator => Shared._ActiveElevator.Live();

    public static bool HasActiveElevator => ActiveElevator is not null;

    /// <summary>Whether the active elevator stands at the floor.</summary>
    public static bool IsAt(Floor? floor) =>
        floor is not null && ActiveElevator is { IsMoving: false } elevator && elevator.CurrentFloor == floor;

    public static void SetActiveElevator(Elevator e) => Shared._ActiveElevator = e;

    /// <summary>If two elevators share a data asset, the first one registered wins.</summary>
    public static void Register(Elevator e) => Shared._Elevators.TryAdd(e.Data, e);

    public static void Unregister(Elevator e)
    {
        if (Shared._Elevators.GetValueOrDefault(e.Data) == e)
            Shared._Elevators.Remove(e.Data);
    }

    /// <summary>Forgets a destroyed elevator, which would keep its whole scene in memory.</summary>
    public static void ClearActiveElevator(Elevator e)
    {
        if (Shared._ActiveElevator == e)
            Shared._ActiveElevator = null;
    }

    public static Elevator GetElevator(ElevatorData data) => Shared._Elevators[data];

    public static Elevator? GetElevator(string name)
    {
        foreach (var (data, elevator) in Shared._Elevators)
        {
            if (data.Name == name)
                return elevator;
        }

        return null;
    }

    sealed class State
    {
        public Elevator? _ActiveElevator;

        /// <summary>In registration order.</summary>
        public readonly OrderedDictionary<ElevatorData, Elevator> _Elevators = [];
    }
}
