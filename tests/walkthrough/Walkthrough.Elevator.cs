// Ways through a level: from point to point, and by elevator from floor to floor.
internal sealed partial class Walkthrough
{
    static Elevator Cabin => ElevatorManager.ActiveElevator!;

    /// <summary>The right hand, unless it carries something.</summary>
    static DesktopAction FreeHand => DeskPlayer.HeldBy() is null ? DesktopAction.RightHand : DesktopAction.LeftHand;

    /// <summary>Goes to any place that is open now: from point to point, and by elevator if it is on another floor.</summary>
    internal void GoTo(string pointName)
    {
        if (pointName == FloorBuilder.CabinPoint.Name)
        {
            EnterCabin();
            return;
        }

        var floor = Visit.Find<VXTeleportPoint>(pointName).Object.GetInParents<Floor>()!;
        if (VXTeleportManager.GetCurrentPoint()!.Object.GetInParents<Floor>() != floor)
        {
            if (Here != FloorBuilder.CabinPoint.Name || Cabin.CurrentFloor != floor)
                RideTo(floor.Data.FloorNumber);
            else
                Player.TeleportTo(floor.ActiveLocation!.EntryTeleportPoint!.Data.Name);
        }

        WalkTo(pointName);
    }

    /// <summary>Goes to the open place that is nearest to a thing.</summary>
    internal void GoNear(string item)
    {
        var thing = Visit.FindObject(item).Transform.Position;
        GoTo(
            VXTeleportManager
                .Points.Where(static point =>
                    point.GetAccessibility() == VXTeleportPoint.Accessibility.Available || point.Data.Name == Here
                )
                .MinBy(point => Vector3.Distance(point.Transform.Position, thing))!
                .Data.Name
        );
    }

    /// <summary>Rides to a floor from anywhere in the room at the elevator, and steps out there.</summary>
    internal void RideTo(int floorNumber)
    {
        EnterCabin();
        PushFloorButton(floorNumber);
        Visit.Until(
            () => Cabin.CurrentFloor!.Data.FloorNumber == floorNumber && Cabin.Doors.CurrentOpenAmount == 1,
            seconds: 10,
            $"the doors are open on floor {floorNumber}"
        );
        Player.TeleportTo(Cabin.CurrentFloor!.ActiveLocation!.EntryTeleportPoint!.Data.Name);
    }

    /// <summary>Asks the operator for the way home, and confirms it.</summary>
    internal void LeaveByLobby()
    {
        EnterCabin();
        Player.Click(Visit.FindObject("lobby_button_place").Transform.Position);
        Visit.Until(
            () => Visit.Bubbles.Exists(static bubble => bubble is { Type: TextBox.MessageType.YesOrNo } && !bubble.IsTyping()),
            seconds: 15,
            "the operator asks whether to leave"
        );
        Player.Answer(yes: true);
        UntilIn(Levels.Hub);
        EndStep();
    }

    /// <summary>Goes by the point in front of the doors, from which the cabin is always in view.</summary>
    internal void EnterCabin()
    {
        if (Here == FloorBuilder.CabinPoint.Name)
            return;

        var landing = Cabin.CurrentFloor!.ActiveLocation!.EntryTeleportPoint!.Data.Name;
        WalkTo(landing);

        Player.TeleportTo(FloorBuilder.CabinPoint.Name);
    }

    /// <summary>
    /// Goes over the open points of this floor. Of two points that are linked, one may be out of the other's sight;
    /// then there is another way.
    /// </summary>
    void WalkTo(string pointName)
    {
        var unseen = new HashSet<(VXTeleportPoint From, VXTeleportPoint To)>();
        while (Here != pointName)
        {
            var start = VXTeleportManager.GetCurrentPoint()!;
            if (FindNextPoint(pointName, unseen) is not { } next)
            {
                Player.TeleportTo(pointName);
                return;
            }

            Player.AimTeleport(next.Data.Name);
            Visit.Wait(0.7f);
            if (VXTeleportManager.GetCurrentPoint() == start)
                unseen.Add((start, next));
        }
    }

    /// <summary>The first hop of the shortest way, or null if there is none.</summary>
    static VXTeleportPoint? FindNextPoint(string target, HashSet<(VXTeleportPoint From, VXTeleportPoint To)> unseen)
    {
        var start = VXTeleportManager.GetCurrentPoint()!;
        var firstHops = new Dictionary<VXTeleportPoint, VXTeleportPoint?> { [start] = null };
        var queue = new Queue<VXTeleportPoint>(firstHops.Keys);
        while (queue.TryDequeue(out var point))
        {
            if (point.Data.Name == target)
                return firstHops[point];

            foreach (var next in VXTeleportManager.Points)
            {
                var isOpen =
                    next.GetAccessibility() == VXTeleportPoint.Accessibility.Available
                    && next.IsLinkedToPoint(point.Data)
                    && !unseen.Contains((point, next));
                if (isOpen && next.Data != FloorBuilder.CabinPoint && firstHops.TryAdd(next, firstHops[point] ?? next))
                    queue.Enqueue(next);
            }
        }

        return null;
    }

    /// <summary>Pushes a button of the cabin with a hand that is free.</summary>
    internal void PushFloorButton(int floorNumber)
    {
        var button = Scenes.FindAll<ElevatorButton>().Single(button => button._FloorData.FloorNumber == floorNumber);
        Player.Click(button._ButtonMoveParams.MovableParent!.Position, FreeHand);
    }
}
