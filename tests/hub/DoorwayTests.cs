/// <summary>Nothing that lies in the cabin's doorway stops the elevator for good.</summary>
public sealed class DoorwayTests
{
    /// <summary>Positions are local to the cabin: its doors slide at z = 1.4, those of the landing at 1.55.</summary>
    public static TheoryData<string, string, float, float, float> Obstacles() =>
        new()
        {
            { "on the sill", "mug", 0, 0.03f, 1.2f },
            { "in the doors' track", "coin", 0.3f, 0.03f, 1.42f },
            { "between cabin and landing", "pencil", -0.5f, 0.03f, 1.5f },
            { "against the door frame", "ball", 0.74f, 0.03f, 1.15f },
            { "reaching in from the cabin", "book_1", 0, 0.03f, 0.95f },
            { "reaching in from the landing", "book_1", 0, 0.03f, 1.66f },
            { "inside an open door", "pencil", 0.9f, 1, 1.42f },
        };

    /// <summary>
    /// One cancelled trip is allowed, since the doors may need a first attempt to notice and clear
    /// the item. A second failure counts as being stuck.
    /// </summary>
    [Theory]
    [MemberData(nameof(Obstacles))]
    public void An_item_in_the_doorway_cancels_one_trip_at_most(string where, string name, float x, float y, float z)
    {
        using var visit = Visit.To<Hub>("Elevator");
        var elevator = visit.Find<Elevator>();
        Put(name, elevator, new Vector3(x, y, z));
        visit.Wait(0.2f);

        // The second ride takes place only if the first did not arrive, because || stops at the
        // first success.
        Assert.True(Rides(visit, elevator) || Rides(visit, elevator), $"The {name} {where} stops the elevator");
        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void An_item_wedged_between_the_closing_doors_is_cleared_even_if_it_is_frozen_and_never_recalled()
    {
        using var visit = Visit.To<Hub>("Elevator");
        var elevator = visit.Find<Elevator>();
        elevator.MoveToNextFloor(1);
        // The doors must be nearly shut before the mug appears in their track. Placed earlier, it
        // would be an ordinary obstacle like those in the cases above.
        visit.Until(() => elevator.Doors.CurrentOpenAmount < 0.1f, seconds: 2);
        var mug = Put("mug", elevator, new Vector3(0, 1, 1.42f));
        // With retrieval off and the body kinematic, neither a recall nor physics can take the mug
        // away. Only the elevator itself can clear it.
        mug.InteractiveObject._useItemRetrieval = false;
        mug.ToggleKinematic(true);
        // The trip under way gets 0.2 s to end before a new one is asked for.
        visit.Until(() => !elevator.IsMoving, seconds: 0.2f);

        Assert.True(Rides(visit, elevator));
    }

    [Fact]
    public void An_item_held_in_the_doorway_stays_in_the_hand_and_blocks_only_until_it_is_dropped()
    {
        using var visit = Visit.To<Hub>("Elevator");
        var elevator = visit.Find<Elevator>();
        // The mug starts in the middle of the cabin, where the hand can reach it, and is carried
        // to the doorway only once it is held.
        var mug = Put("mug", elevator, new Vector3(0, 0.03f, 0));
        visit.Wait(0.5f);
        visit.Player.LookAt(mug.Transform.Position);
        visit.RightHand.ReachFor(mug.Object.GetInChildren<Collider>()!);
        visit.RightHand.Grab();
        visit.Player.LookAt(elevator.Doors.CenterTransform.Position);
        visit.Player.StepTo(0, 0.5f);
        // At z = 1.15 the hand stops short of the cabin doors at 1.4.
        visit.RightHand.MoveTo(elevator.Transform.PointToWorld(new Vector3(0, 1.2f, 1.15f)));

        // Unlike a loose item, a held one must not be cleared away: the trip fails and the hand
        // still has the mug.
        Assert.False(Rides(visit, elevator));
        Assert.True(mug.InteractiveObject.HasInteractor());

        visit.RightHand.Release();
        visit.RightHand.Rest();
        // The dropped mug gets time to be dealt with, so this ride has to succeed at the first
        // attempt.
        visit.Wait(2.5f);
        Assert.True(Rides(visit, elevator));
    }

    [Fact]
    public void A_hand_that_reaches_in_from_the_landing_does_not_send_the_cabin_away()
    {
        using var visit = Visit.To<Hub>("AnnexGate_Elevator");
        var button = Scenes.FindAll<ElevatorButton>().Find(static button => button._FloorData.FloorNumber == 0)!;

        // The button is activated directly with a hand, without a touch, while the player stands
        // on the landing outside.
        button.Activate(Scenes.FindAll<HavrelHand>()[0], sendActivationEvent: true);

        Assert.False(visit.Find<Elevator>().IsMoving);
    }

    /// <summary>
    /// Takes cabin coordinates, so a case holds wherever the cabin stands in the world. Only the
    /// position is set, the item keeps its rotation.
    /// </summary>
    static Item Put(string name, Elevator elevator, Vector3 localPosition)
    {
        var item = Visit.FindObject(name);
        item.Transform.Position = elevator.Transform.PointToWorld(localPosition);
        return item.Get<Item>()!;
    }

    /// <summary>
    /// Tries one trip to floor 1 and tells whether it got there. A cancelled trip also ends with
    /// IsMoving false, so only the current floor tells arrival from failure.
    /// </summary>
    static bool Rides(Visit visit, Elevator elevator)
    {
        elevator.MoveToNextFloor(1);
        visit.Until(() => !elevator.IsMoving, seconds: 6);
        visit.Wait(0.5f);
        return elevator.CurrentFloor!.Data.FloorNumber == 1;
    }
}
