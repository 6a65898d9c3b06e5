/// <summary>Knows the elevators of the present scene, and the one that everybody means.</summary>
internal static class ElevatorManager
{
    static State Own => Run.Get<State>();

    public static Elevator? ActiveElevator => Own.Active.Live();

    public static bool HasActiveElevator => ActiveElevator is not null;

    public static void SetActiveElevator(Elevator e) => Own.Active = e;

    /// <summary>The first of its data stays the one.</summary>
    public static void Register(Elevator e) => Own.Elevators.TryAdd(e.Data, e);

    public static void Unregister(Elevator e)
    {
        if (Own.Elevators.GetValueOrDefault(e.Data) == e)
            Own.Elevators.Remove(e.Data);
    }

    public static Elevator GetElevator(ElevatorData data) => Own.Elevators[data];

    public static Elevator? GetElevator(string name)
    {
        foreach (var (data, elevator) in Own.Elevators)
        {
            if (data.Name == name)
                return elevator;
        }

        return null;
    }

    sealed class State
    {
        public Elevator? Active { get; set; }

        /// <summary>In the order in which they came.</summary>
        public OrderedDictionary<ElevatorData, Elevator> Elevators { get; } = [];
    }
}
