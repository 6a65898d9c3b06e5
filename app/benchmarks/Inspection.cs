/// <summary>
/// Looks for what no play may leave behind: things out of reach, locks on teleporting and saving, hands that can't be freed, a pack that
/// doesn't open and a player outside every room. The player must have let go of everything and heard everybody out.
/// </summary>
/// <param name="press">Taps a key, and then waits for the given seconds.</param>
public sealed class Inspection(Action<DesktopAction, float> press)
{
    // As play begins: some levels start with teleporting or saving locked, and many things are out of reach until a puzzle is solved.
    string? _level;
    HashSet<string> _outOfReach = [];
    bool _startsLocked,
        _startsAtElevator;

    public static bool IsPackOpen => Player.instance?._FannyPack is { IsOpen: true };

    /// <summary>Something keeps the player in place or the game from being saved, which it didn't as play began.</summary>
    public bool IsLocked => !_startsLocked && IsAnyLocked;

    static bool IsAnyLocked => !VXTeleportManager.CanTeleport() || !SessionManager.IsSavingEnabled;

    /// <summary>Takes the present state as that in which nothing is lost or locked.</summary>
    public void Begin()
    {
        _level = LevelManager.instance!.ActiveLevel?.Name;
        var places = FindOpenPlaces();
        _outOfReach = [.. FindLost(places).Select(static item => item.Object.Name)];
        (_startsLocked, _startsAtElevator) = (IsAnyLocked, IsElevatorAmong(places));
    }

    /// <summary>Finds nothing in another level: the player has found a way out, or the level has ended by itself.</summary>
    public List<Finding> Find()
    {
        List<Finding> findings = [];
        if (LevelManager.instance!.ActiveLevel?.Name != _level)
            return findings;

        Add(!_startsLocked && !VXTeleportManager.CanTeleport(), FindingKind.Lock, "Teleporting is locked");
        Add(!_startsLocked && !SessionManager.IsSavingEnabled, FindingKind.Lock, "Saving is locked");
        Add(Monkey.HasFullHand, FindingKind.Lock, "A hand can't be freed");

        const float MAX_DISTANCE = 2; // metres from the teleport point
        var feet = VXCameraRig.instance.Transform.Position;
        var isInRoom = VXTeleportManager.GetCurrentPoint() is { } place && Vector3.Distance(place.Transform.Position, feet) < MAX_DISTANCE;
        Add(!isInRoom, FindingKind.Error, $"The player stands outside every room, at {feet}");
        Add(Time.Scale != 1 || OptionsLoader.InsideOptionsRoutine, FindingKind.Error, "The game stands still");
        Add(!CanOpenPack(), FindingKind.Error, "The pack can't be opened");
        var places = FindOpenPlaces();
        Add(_startsAtElevator && !IsElevatorAmong(places), FindingKind.Error, "The elevator can't be reached");
        foreach (var item in FindLost(places).Where(item => !_outOfReach.Contains(item.Object.Name)))
            Add(true, FindingKind.LostThing, $"{item.Object.Name} is lost, at {item.Transform.Position}");

        return findings;

        void Add(bool isFound, FindingKind kind, string what)
        {
            if (isFound)
                findings.Add(new Finding(kind, what));
        }
    }

    bool CanOpenPack()
    {
        if (Player.instance?._FannyPack is not { Object.ActiveInHierarchy: true } pack)
            return true;

        press(DesktopAction.Pack, 1.5f);
        var isOpen = pack.IsOpen;
        press(DesktopAction.Pack, 1);
        return isOpen;
    }

    /// <summary>All places that the player could go to from here, on foot and by elevator.</summary>
    static List<VXTeleportPoint> FindOpenPlaces()
    {
        List<VXTeleportPoint> found = [.. VXTeleportManager.GetCurrentPoint() is { } here ? [here] : Array.Empty<VXTeleportPoint>()];
        for (var i = 0; i < found.Count; i++)
            found.AddRange(VXTeleportManager.Points.Where(next => IsNew(next) && IsLinked(found[i], next)).ToList());

        return found;

        bool IsNew(VXTeleportPoint point) => point.GetAccessibility() == VXTeleportPoint.Accessibility.Available && !found.Contains(point);

        static bool IsLinked(VXTeleportPoint from, VXTeleportPoint to) =>
            to.IsLinkedToPoint(from.Data) || (IsCabin(from) && to.Object.GetInParents<Floor>()?.ActiveLocation?.EntryTeleportPoint == to);
    }

    static bool IsCabin(VXTeleportPoint place) => ElevatorManager.ActiveElevator?.TeleportPoint == place;

    static bool IsElevatorAmong(List<VXTeleportPoint> places) => places.Exists(IsCabin);

    /// <summary>The loose things that can't be reached from any of the places.</summary>
    static List<Item> FindLost(List<VXTeleportPoint> places) =>
        Scenes
            .FindAll<Item>()
            .FindAll(item =>
                !item.InteractiveObject.HasInteractor()
                && !item.InteractiveObject.Rigidbody.isKinematic
                && item.AttachableItem is not { IsAttached: true }
                && !places.Exists(item.InteractiveObject.IsWithinReachFrom)
            );
}

public enum FindingKind
{
    Error,
    LostThing,
    Lock,
}

public readonly record struct Finding(FindingKind Kind, string What);
