/// <summary>Registry of the scene's floors.</summary>
internal static class FloorManager
{
    /// <summary>Floors from this number on are no part of the building.</summary>
    public const int FLOOR_NUMBER_LIMIT = 1000;

    /// <summary>In registration order.</summary>
    static OrderedDictionary<FloorData, Floor> Floors => Run.Get<State>()._Floors;

    public static int FloorCount => Floors.Count;

    /// <summary>If two floors share a data asset, the first one registered wins.</summary>
    public static void Register(Floor f) => Floors.TryAdd(f.Data, f);

    public static void Unregister(Floor f)
    {
        // Register ignores a second floor with the same data, so that floor must not remove the
        // first one's entry when it is destroyed.
        if (GetFloor(f.Data) == f)
            Floors.Remove(f.Data);
    }

    public static Floor? GetFloor(FloorData data) => Floors.GetValueOrDefault(data);

    /// <summary>
    /// Compares the data's Name, not the label shown to players.
    /// </summary>
    public static Floor? GetFloor(string name)
    {
        foreach (var (data, floor) in Floors)
        {
            if (data.Name == name)
                return floor;
        }

        return null;
    }

    /// <summary>
    /// Scans in registration order, so the first floor with this number wins. Callers must handle
    /// null for a number that no floor has.
    /// </summary>
    public static Floor? GetFloor(int floorNumber)
    {
        foreach (var (data, floor) in Floors)
        {
            if (data.FloorNumber == floorNumber)
                return floor;
        }

        return null;
    }

    /// <summary>
    /// Relies on each floor's stored world bounds, which are stale after a move until UpdateBounds
    /// runs. Where bounds overlap, the floor registered first wins.
    /// </summary>
    public static Floor? GetContainingFloor(Vector3 worldPos)
    {
        foreach (var floor in Floors.Values)
        {
            if (floor.Contains(worldPos))
                return floor;
        }

        return null;
    }

    public static Floor? GetLowestFloor()
    {
        // Starting at the limit leaves out floors numbered 1000 or more: 2, 0 and 1000 give floor
        // 0, while 1000 alone gives null.
        var (lowest, number) = (default(Floor), FLOOR_NUMBER_LIMIT);
        foreach (var (data, floor) in Floors)
        {
            if (data.FloorNumber < number)
                (lowest, number) = (floor, data.FloorNumber);
        }

        return lowest;
    }

    sealed class State
    {
        public readonly OrderedDictionary<FloorData, Floor> _Floors = [];
    }
}
