using static CharacterAnimScriptedAction;

// Directions for characters. A character or its row converts to the CharacterData that these take.
internal static partial class Script
{
    /// <summary>Walks to a place, and turns to its forward direction.</summary>
    public static CharacterMoveScriptedAction Walk(CharacterData who, Transform to) => new() { _CharacterData = who, _destination = to };

    /// <param name="path">See <see cref="CharacterWaypoint.PlacePath"/>.</param>
    public static CharacterPathScriptedAction Walk(CharacterData who, CharacterWaypoint[] path, bool waits = true) =>
        new()
        {
            _CharacterData = who,
            _Waypoints = path,
            _waitForCharacterToReachPathEnd = waits,
        };

    public static CharacterTurnToFaceScriptedAction TurnTo(CharacterData who, Transform target) =>
        new() { _CharacterData = who, _target = target };

    public static CharacterTeleportScriptedAction Teleport(CharacterData who, Transform to) =>
        new() { _CharacterData = who, _Location = to };

    public static CharacterSetLookTargetScriptedAction LookAt(CharacterData who, Transform target) =>
        new() { _CharacterData = who, _targetTransform = target };

    public static CharacterSetLookTargetScriptedAction LookAt(CharacterData who, CharacterData whom) =>
        new() { _CharacterData = who, _lookAtCharacterData = whom };

    public static CharacterSetLookTargetScriptedAction LookAtPlayer(CharacterData who) => new() { _CharacterData = who, _isPlayer = true };

    /// <summary>Switches the look-at on or off, whatever its target.</summary>
    public static CharacterToggleLookAtScriptedAction SetLooking(CharacterData who, bool isLooking) =>
        new()
        {
            _CharacterData = who,
            _lookAtEnabled = isLooking,
            _playerInPositionForLookAt = true,
        };

    /// <summary>Sets a trigger of the animator, such as a gesture's name, and ends at once.</summary>
    public static CharacterAnimScriptedAction Animate(CharacterData who, string trigger) =>
        new() { _CharacterData = who, _animActions = [new() { _paramName = trigger }] };

    public static CharacterAnimScriptedAction Animate(CharacterData who, string parameter, bool value) =>
        new()
        {
            _CharacterData = who,
            _animActions =
            [
                new()
                {
                    _paramName = parameter,
                    _paramType = AnimAction.ParamType.Bool,
                    _boolValue = value,
                },
            ],
        };

    /// <summary>Runs a routine of the character's class, to its end.</summary>
    public static CharacterPlayRoutineScriptedAction Perform(CharacterData who, string routine) =>
        new() { _CharacterData = who, _routineName = routine };

    public static CharacterToggleVisibilityScriptedAction Show(CharacterData who) => new() { _CharacterData = who, _isVisible = true };

    public static CharacterToggleVisibilityScriptedAction Hide(CharacterData who) => new() { _CharacterData = who };
}
