/// <summary>Knows the elevators of the present scene, and the one that everybody means.</summary>
internal static class ElevatorManager
{
    static State Own => Run.Get<State>();

    public static Elevator? ActiveElevator => Own._ActiveElevator.Live();

    public static bool HasActiveElevator => ActiveElevator is not null;

    public static void SetActiveElevator(Elevator e) => Own._ActiveElevator = e;

    /// <summary>The first of its data stays the one.</summary>
    public static void Register(Elevator e) => Own._Elevators.TryAdd(e.Data, e);

    public static void Unregister(Elevator e)
    {
        if (Own._Elevators.GetValueOrDefault(e.Data) == e)
            Own._Elevators.Remove(e.Data);
    }

    public static Elevator GetElevator(ElevatorData data) => Own._Elevators[data];

    public static Elevator? GetElevator(string name)
    {
        foreach (var (data, elevator) in Own._Elevators)
        {
            if (data.Name == name)
                return elevator;
        }

        return null;
    }

    sealed class State
    {
        public Elevator? _ActiveElevator;

        /// <summary>In the order in which they came.</summary>
        public readonly OrderedDictionary<ElevatorData, Elevator> _Elevators = [];
    }
}
