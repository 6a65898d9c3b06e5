/// <summary>Rides the elevator through the hub, the way an uninstructed player would.</summary>
public sealed class HubTests
{
    [Fact]
    public void The_button_brings_player_and_cup_upstairs()
    {
        using var visit = Visit.To<Hub>("Elevator");
        var elevator = visit.Find<Elevator>();
        // The mug is moved only once the doors stand fully open, so that the doors' opening plays
        // no part in the comparison.
        visit.Until(() => elevator.Doors.CurrentOpenAmount == 1, seconds: 4);

        var mug = Scenes.FindObject("mug")!.Transform;
        mug.Position = elevator.Transform.PointToWorld(new Vector3(0.3f, 0.02f, -0.7f));
        visit.Wait(1);
        // The place is noted after a second of settling and in cabin coordinates. World
        // coordinates would differ after the ride even for a mug that had not slipped at all.
        var place = elevator.Transform.PointToLocal(mug.Position);

        GoUpstairs(visit);
        Assert.Near(place, elevator.Transform.PointToLocal(mug.Position), 0.03f);
        // The mug must be an ordinary moving body again upstairs. Left kinematic, it would hang in
        // the air when pushed off an edge.
        Assert.False(mug.Object.Get<Body>()!.IsKinematic);
        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void Each_floor_has_its_music_which_is_muffled_on_a_ride()
    {
        using var visit = Visit.To<Hub>("Elevator");
        var elevator = visit.Find<Elevator>();
        AssertMusic(isMuffled: false);
        elevator.MoveToNextFloor(1);
        // Two seconds into the trip the cabin is still under way, so the song must be that of the
        // current floor, only quieter.
        visit.Wait(2);
        AssertMusic(isMuffled: true);
        visit.Until(() => elevator.Doors.CurrentOpenAmount == 1, seconds: 5);
        AssertMusic(isMuffled: false);

        // Whoever stays behind closed doors is entertained.
        elevator.StartRoutine(elevator.Doors.Close(instantly: false));
        // The elevator's own song does not start the moment the doors close, hence the long wait.
        // Once they open, the floor's song has to be back within a second.
        visit.Wait(9);
        Assert.Equal("Music_Elevator", Music.Song?.Name);
        elevator.StartRoutine(elevator.Doors.Open(instantly: false));
        visit.Wait(1);
        AssertMusic(isMuffled: false);

        // Checks song and loudness together: the song must belong to the floor the elevator now
        // counts as its current one, and a loudness below 0.4 counts as muffled.
        void AssertMusic(bool isMuffled)
        {
            Assert.Equal(elevator.CurrentFloor!.Data.MusicTrack!.Name, Music.Song?.Name);
            Assert.Equal(isMuffled, Music.Loudness < 0.4f);
        }
    }

    /// <summary>
    /// The directions are local to the cabin: its back wall and both side walls. The front is left
    /// out because the doors are there.
    /// </summary>
    [Theory]
    [InlineData(0, -1)]
    [InlineData(1, 0)]
    [InlineData(-1, 0)]
    public void What_has_rolled_to_a_wall_of_the_cabin_comes_along(float right, float forward)
    {
        using var visit = Visit.To<Hub>("Elevator");
        var elevator = visit.Find<Elevator>();
        var way = elevator.Transform.DirectionToWorld(new Vector3(right, 0, forward));
        // The ray runs 3 cm above the floor, where a coin would roll, and ignores triggers so that
        // it ends at a solid wall and not at some invisible zone.
        Assert.True(Space.Raycast(elevator.Transform.Position + 0.03f * Vector3.UnitY, way, 3, out var wall, triggers: TriggerMode.Ignore));
        var coin = Scenes.FindObject("coin")!.Transform;
        // The coin is set 6 cm back from the wall along the ray, close to the wall without being
        // inside it.
        coin.SetPose(wall.Point - 0.06f * way, Quaternion.Identity);
        visit.Wait(1);
        // This is a precondition of the ride: if the elevator did not count the coin as inside,
        // the failure would say so here and give its place.
        Assert.True(elevator.IsInsideElevator(coin.Position), $"The coin lies at {elevator.Transform.PointToLocal(coin.Position)}");

        GoUpstairs(visit);
        // Only the height is compared. The coin may slide about, but it must neither sink through
        // the floor nor stay behind.
        Assert.Equal(0, elevator.Transform.PointToLocal(coin.Position).Y, 0.05f);
    }

    /// <summary>
    /// The second value is the distance from the cabin's middle towards the landing, so the two
    /// things lie on either side of the closing doors.
    /// </summary>
    [Theory]
    [InlineData("coin", 1.25f)]
    [InlineData("mug", 1.57f)]
    public void Nothing_that_lies_on_the_sill_is_caught_between_the_doors(string thing, float way)
    {
        using var visit = Visit.To<Hub>("Elevator");
        var elevator = visit.Find<Elevator>();
        visit.Until(() => elevator.Doors.CurrentOpenAmount == 1, seconds: 4);
        Scenes.FindObject(thing)!.Transform.SetPose(elevator.Transform.PointToWorld(new Vector3(0.3f, 0.02f, way)), Quaternion.Identity);
        visit.Wait(0.5f);
        var isCanceled = false;
        // The handler is subscribed before the trip is asked for, so that a cancellation at the
        // very start is not missed.
        Elevator.OnTravelCanceled.Subscribe(() => isCanceled = true);
        elevator.MoveToNextFloor(1);
        visit.Wait(1);
        Assert.True(isCanceled);
    }

    [Fact]
    public void A_hand_can_hang_on_to_the_lever_during_a_ride_without_pulling_it()
    {
        using var visit = Visit.To<Hub>("Elevator");
        var elevator = visit.Find<Elevator>();
        var lever = visit.Find<AnchoredLever>("lever_big_arm");
        visit.Wait(2);
        Take(visit, lever, new Vector3(0, 0.43f, 0));

        // The left hand presses the button because the right one holds the lever and must keep it
        // for the whole ride.
        PushFloorButton(visit, 1);
        visit.Until(() => elevator is { IsMoving: false, CurrentFloor.Data.FloorNumber: 1 }, seconds: 7);

        Assert.True(lever.HasInteractor());
        // 0.5 is the middle of the lever's travel. The tolerance lets it give a little as the
        // cabin moves, but a pulled lever would end near 0 or 1.
        Assert.Equal(0.5f, lever.NormalizedCurrentMovementAmount, 0.2f);
        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void A_player_who_leaves_the_cabin_lets_go_of_its_lever()
    {
        using var visit = Visit.To<Hub>("Elevator");
        var lever = visit.Find<AnchoredLever>("lever_big_arm");
        visit.Wait(2);
        Take(visit, lever, new Vector3(0, 0.43f, 0));
        visit.TeleportTo("Lobby_Elevator");
        // The hand lets go through the teleport alone, as the test never releases it. Nor may that
        // release count as a pull that starts a ride.
        Assert.False(lever.HasInteractor());
        Assert.False(visit.Find<Elevator>().IsMoving);
    }

    /// <summary>Rides to the upper floor. The player must be in the cabin.</summary>
    static void GoUpstairs(Visit visit)
    {
        var elevator = visit.Find<Elevator>();
        PushFloorButton(visit, 1);
        // Arrival and open doors are awaited separately, because the elevator stops moving before
        // its doors stand fully open.
        visit.Until(() => elevator is { IsMoving: false, CurrentFloor.Data.FloorNumber: 1 }, seconds: 7);
        visit.Until(() => elevator.Doors.CurrentOpenAmount == 1, seconds: 4);
    }

    static void PushFloorButton(Visit visit, int floor)
    {
        // The floor must have a button: Find gives null for an unknown one, and CapOf would then
        // throw.
        Touch(visit.LeftHand, visit, CapOf(Scenes.FindAll<ElevatorButton>().Find(button => button._FloorData.FloorNumber == floor)!));
        visit.LeftHand.Rest();
    }

    static Transform CapOf(PushButton button) => button._ButtonMoveParams.MovableParent!;

    static void Touch(ScriptedHand hand, Visit visit, Transform cap)
    {
        visit.Player.LookAt(cap.Position);
        // The target lies 2 cm off the cap along its own up axis, so this works for a button at
        // any angle.
        hand.Touch(cap.Position + 0.02f * cap.Up);
    }

    /// <summary>
    /// The grip is given in the lever's own coordinates. The check at the end makes a missed grab
    /// fail here, and not later as a lever that seems to have been let go.
    /// </summary>
    static void Take(Visit visit, AnchoredLever lever, Vector3 grip)
    {
        var place = lever.Transform.PointToWorld(grip);
        visit.Player.LookAt(place);
        visit.RightHand.ReachFor(place);
        visit.RightHand.Grab();
        Assert.True(lever.HasInteractor(), $"The hand took no hold of {lever}");
    }
}
