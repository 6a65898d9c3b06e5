/*
 * Waits for two conditions that may come in either order: the door and room events each store a
 * flag and call TryEnter, which asks for activation when both hold. BehaviorRoutine then blocks
 * saving and teleporting, takes the waypoints of the path one after another and ends with the
 * offer of the cube. For each waypoint Perform runs before MoveTo, and the waypoint's own event
 * after it. Deactivate gives back saving and teleporting. The look at the player is a separate
 * routine, started by an event and not bound to the flight.
 */
using static AstronautCharacter;

/// <summary>
/// The astronaut flies round the station and in through the airlock, and offers the player the puzzle cube. He sets off once the door is
/// open and the player is in the room behind it. Until he has arrived or is called off,
/// the player can't leave, and nothing of the level is saved.
/// </summary>
internal sealed class EnterAirlockAstronautBehavior : AstronautBehaviorBase
{
    const float LOOK_DELAY = 1; // seconds

    /// <summary>The object with the <see cref="AstronautAirlockPath"/>.</summary>
    internal required VXInstanceIDData _AirlockPathID;

    internal required VXTeleportPointData _TractorBeamControlRoomTPData;
    /// <summary>
    /// OnEnable reads the event held in here, so it has to be set before then to be heard.
    /// </summary>
    internal readonly Listeners _Listeners = new();

    AstronautAirlockPath? _AirlockPath;
    VXTeleportPoint? _TractorBeamControlRoomTP;
    bool _airlockDoorOpen,
        _playerInTractorBeamControlRoom;

    /// <summary>
    /// What a waypoint can trigger as he sets out for it, not as he reaches it: Land on the third
    /// waypoint begins when he leaves the second.
    /// </summary>
    public enum Action
    {
        None = 0,
        DisableSmush = 1,
        Land = 2,
        GrabPuzzleCube = 3,
    }

    // Nobody enters the point at which a level begins.
    bool IsPlayerInRoom =>
        _playerInTractorBeamControlRoom
        || (_TractorBeamControlRoomTP is not null && VXTeleportManager.GetCurrentPoint() == _TractorBeamControlRoomTP);

    /// <summary>
    /// Releases under the same key, this object, what BehaviorRoutine took. It has to happen here,
    /// because a flight that is called off doesn't reach the end of that routine.
    /// </summary>
    public override void Deactivate()
    {
        base.Deactivate();
        SessionManager.SetSavingEnabled(true, this);
        VXTeleportManager.RemoveLock(this);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _AirlockPath = VXInstanceIDManager.GetComponentOnObject<AstronautAirlockPath>(_AirlockPathID);
        _TractorBeamControlRoomTP = VXTeleportManager.GetPoint(_TractorBeamControlRoomTPData);
    }

    protected override void OnEnable()
    {
        Hear(AirlockDoor.OnOpenStatusUpdated, OnAirlockDoorUpdated);
        Hear(_TractorBeamControlRoomTP?.OnPointEntered, OnRoomEntered);
        Hear(_TractorBeamControlRoomTP?.OnPointExited, OnRoomExited);
        Hear(_Listeners.LookAtPlayerAsSpaceStationEntered, OnSpaceStationEntered);
    }

    protected override IEnumerator BehaviorRoutine()
    {
        SessionManager.SetSavingEnabled(false, this);
        VXTeleportManager.AddLock(this);
        // Without a path the count is null, the comparison is false, and he offers the cube at
        // once.
        for (var i = 0; i < _AirlockPath?.WaypointsCount; i++)
        {
            var waypoint = _AirlockPath.GetWaypoint(i);
            Perform(waypoint._actionWhenTravellingToThis);
            yield return MoveTo(waypoint);
            waypoint._onArrivedAtWaypoint?.Invoke();
        }

        _Astronaut.SetUsingJetpack(false);
        _Astronaut.OfferPuzzleCube();
    }

    void Perform(Action action)
    {
        switch (action)
        {
            case Action.DisableSmush:
                _Astronaut.SmushController.ToggleSmush(enabled: false, instantly: false);
                break;
            case Action.Land:
                _Astronaut.Anim.LandInSpaceStation();
                _Astronaut.SetState(State.HoldingPuzzleCube);
                break;
            case Action.GrabPuzzleCube:
                _Astronaut.Anim.GrabPuzzleCube();
                break;
        }
    }

    IEnumerator MoveTo(AstronautAirlockPath.Waypoint waypoint)
    {
        _Astronaut.SetUsingJetpack(waypoint._movementType == MovementType.Jetpack);
        if (waypoint._movementType == MovementType.Window)
        {
            // Only the position counts here; the waypoint's facing and easing are not used.
            yield return _Astronaut.FloatToPosition(waypoint._transform.Position);
            yield break;
        }

        yield return _Astronaut.MoveToPositionRoutine(
            waypoint._transform.Position,
            Rotations.Look(waypoint._transform.Forward),
            waypoint._facePointWhenMovingToIt,
            waypoint._movementEasing,
            waypoint._orientToPointBeforeArriving,
            waypoint._normalizedOrientationStartTime,
            isFinalDestination: true,
            _Astronaut.GetMovementSettingsForType(waypoint._movementType)
        );
    }

    void OnAirlockDoorUpdated(bool isOpen)
    {
        _airlockDoorOpen = isOpen;
        TryEnter();
    }

    void OnRoomEntered()
    {
        _playerInTractorBeamControlRoom = true;
        TryEnter();
    }

    /// <summary>
    /// Clears only the flag; a flight already begun is not stopped from here.
    /// </summary>
    void OnRoomExited() => _playerInTractorBeamControlRoom = false;

    /// <summary>
    /// If the door opens while the player is elsewhere, nothing happens until he enters; if he is
    /// there first, the door sets it off.
    /// </summary>
    void TryEnter()
    {
        if (_airlockDoorOpen && IsPlayerInRoom)
            TryActivateBehavior();
    }

    void OnSpaceStationEntered() => StartRoutine(LookAtPlayer());

    IEnumerator LookAtPlayer()
    {
        yield return VXYielders.WaitForSeconds(LOOK_DELAY);
        _Astronaut.LookAt?.SetLookingAtPlayer(true, playerInPosition: true);
    }

    internal sealed class Listeners
    {
        public BasicEventData? LookAtPlayerAsSpaceStationEntered;
    }
}
