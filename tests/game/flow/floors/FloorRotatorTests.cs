/// <summary>A shaft whose second floor turns: by a quarter, or by a half in which it moves and stays.</summary>
public sealed class FloorRotatorTests : IDisposable
{
    /// <summary>
    /// The place the floor moves to in its half turn, far above the shaft so that it cannot be
    /// mistaken for a storey.
    /// </summary>
    static readonly Vector3 _elsewhere = new(0, 30, 0),
        _lampOffset = new(1, 0, 0);

    readonly Playroom _room;
    IntEventData _dial = null!;
    Shaft _shaft = null!;
    FloorRotator _rotator = null!;
    PushButton _button = null!;
    SceneObject _lamp = null!,
        _painting = null!;

    public FloorRotatorTests() =>
        _room = new Playroom(() =>
        {
            (_shaft, _dial) = (new Shaft(2), new IntEventData());
            // The rotator raises this event and the painting's toggle listens to it, so the toggle
            // needs no reference to the rotator.
            var turned = new IntEventData();
            var floor = _shaft.Floors[1];
            var side = new SceneObject("Side stop", floor.Transform).Transform;
            // The stop lies 5 to the side and is rolled by -90 degrees, so the floor's quarter
            // turn of +90 brings it upright, 5 above the floor.
            side.SetLocalPose(new Vector3(5, 0, 0), Rotations.Euler(0, 0, -90));
            // Appended as index 1, the index that the quarter turn names. It has no entry point.
            floor._ElevatorLocations = [.. floor._ElevatorLocations, new(side, null)];
            // A setting's index is the orientation's number: 0 is the rest position, 1 the quarter
            // turn with the other stop, 2 the half turn that also moves the floor and stays when
            // the cabin leaves.
            _rotator = floor.Object.Add(
                new FloorRotator
                {
                    _Floor = floor,
                    _OnOrientationChanged = turned,
                    _RotationSettings =
                    [
                        new(),
                        new() { _rotationAmount = 90, _elevatorLocationIndex = 1 },
                        new()
                        {
                            _rotationAmount = 180,
                            _moveFloorPosition = true,
                            _floorPosition = _elsewhere,
                            _stayInOrientationWhenLeaving = true,
                        },
                    ],
                }
            );
            _lamp = new SceneObject("Lamp", floor.Transform) { Transform = { LocalPosition = _lampOffset } };
            _lamp.Add(new FloorRotatorFollower { _RotatorToFollow = _rotator, _followPosition = true });
            _painting = new SceneObject("Painting");
            // The three flags belong to orientations 0, 1 and 2, so the painting is hidden only
            // during the quarter turn.
            new SceneObject("Toggle").Add(
                new FloorRotationObjectToggle
                {
                    _OnBathroomOrientationChanged = turned,
                    _ToggleObjects = [new(_painting, true, false, true)],
                }
            );
            GameLayers.Define();
            _button = Controls.Place(
                "button_small",
                new SceneObject("Panel") { Transform = { Position = new Vector3(9, 0, 0) } }.Transform,
                static press => new PushButton { _ButtonMoveParams = press, _deactivateAutomatically = true }
            );
            // Dial values 3 and 4 ask for orientation 1, and 5 asks for orientation 2. A value in
            // neither list asks for nothing.
            _button.Object.Add(
                new FloorRotatorButtonListener
                {
                    _PushButton = _button,
                    _FloorToRotateData = floor.Data,
                    _settleEventData = _dial,
                    _RotationSettings = [new([3, 4], 1), new([5], 2)],
                }
            );
        });

    public void Dispose() => _room.Dispose();

    /// <summary>
    /// The rows cover a turn that is undone on leaving, one that stays, a dial that was never
    /// confirmed, and a confirmed value that no setting lists.
    /// </summary>
    [Theory]
    [InlineData(4, true, 1, 0)]
    [InlineData(5, true, 2, 2)]
    [InlineData(4, false, 0, 0)]
    [InlineData(9, true, 0, 0)]
    public void The_floor_turns_for_a_confirmed_dial_and_back_when_the_cabin_leaves(
        int dial,
        bool isConfirmed,
        int onArrival,
        int afterLeaving
    )
    {
        // Turning the dial only picks a value. The floor turns on the next trip if the button has
        // confirmed it.
        _dial.Invoke(dial);
        if (isConfirmed)
            _button.Activate(interactor: null, sendActivationEvent: true);

        GoTo(1);
        Assert.Equal(
            (onArrival, onArrival, onArrival != 1),
            (_rotator.CurrentRotationIndex, _rotator.CurrentStateIndex, _painting.ActiveSelf)
        );
        GoTo(0);
        Assert.Equal(afterLeaving, _rotator.CurrentRotationIndex);

        // One push is good for one trip.
        _dial.Invoke(3);
        // The dial now shows a valid value, but without a new push the floor must keep the
        // orientation it had after the cabin left.
        GoTo(1);
        Assert.Equal(afterLeaving, _rotator.CurrentRotationIndex);
    }

    [Fact]
    public void The_cabin_stops_upright_at_the_turned_floors_other_stop_and_a_follower_keeps_upright_too()
    {
        _dial.Invoke(3);
        _button.Activate(interactor: null, sendActivationEvent: true);
        GoTo(1);

        // The quarter turn takes the stop from 5 along x to 5 along y, so the cabin stands at 4 +
        // 5 = 9.
        Assert.Near(Shaft.STOREY + 5 * Vector3.UnitY, _shaft.Cabin.Transform.Position, 0.01f);
        Assert.Near(Vector3.UnitY, _shaft.Cabin.Transform.Up, 0.01f);
        // The lamp's offset turns from (1, 0, 0) to (0, 1, 0), so it hangs at height 5. It follows
        // the position only and keeps its own upright rotation.
        Assert.Near(Shaft.STOREY + Vector3.UnitY, _lamp.Transform.Position, 0.01f);
        Assert.Near(Vector3.UnitY, _lamp.Transform.Up, 0.01f);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(7)]
    public void A_saved_orientation_is_restored_and_an_unknown_one_means_the_nearest(int saved)
    {
        // There are three orientations, so a saved 7 is brought down to 2, the last one.
        _rotator.LoadIntoState(saved);

        Assert.Equal(2, _rotator.CurrentStateIndex);
        // A half turn reverses the lamp's offset, which puts it at (-1, 30, 0).
        Assert.Near(_elsewhere - _lampOffset, _lamp.Transform.Position, 0.01f);
    }

    void GoTo(int index)
    {
        _shaft.Cabin.MoveToFloor(_shaft.Floors[index].Data, instantly: false);
        // Covers 2 s of closing, 1.5 s of travel and the opening, so each call ends with the cabin
        // at rest.
        _room.Play(8);
    }
}
