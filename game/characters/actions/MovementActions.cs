/// <summary>
/// Walks, turns or places a character from a script. The single walk, the turn and the teleport
/// read their transforms when they are performed, not when they are built, so a target that has
/// moved in the meantime counts where it is then. Walks and turns are routines of the character
/// that the base class waits for, except for a path that is told not to wait; a teleport is done at
/// once.
/// </summary>
internal sealed class CharacterMoveScriptedAction : CharacterScriptedAction
{
    internal required Transform _destination;
    internal Orientation _finalOrientation;

    public enum Orientation
    {
        DestinationForward = 0,
        Player = 1,
    }

    protected override IEnumerator Perform(CharacterBase character)
    {
        // The player's position is read once, before the walk, and the direction is taken from the
        // destination, so it fits the place where the character will stand. A player who moves
        // during the walk isn't followed.
        var rotation =
            _finalOrientation == Orientation.Player
                ? Rotations.Look(Player.instance!.Transform.Position - _destination.Position)
                : _destination.Rotation;
        return character.MoveToPositionRoutine(_destination.Position, rotation);
    }
}

internal sealed class CharacterPathScriptedAction : CharacterScriptedAction
{
    internal bool _waitForCharacterToReachPathEnd;
    internal required CharacterWaypoint[] _Waypoints;

    /// <summary>The first of these to begin its run cancels the character's path, once.</summary>
    internal ScriptedActionBase[] _InterruptActions = [];

    /// <summary>
    /// Set by the first interrupt and not cleared again.
    /// </summary>
    bool _hasBeenInterrupted;

    protected override void OnEnable()
    {
        base.OnEnable();
        // Interrupts are heard from enabling on, not only while the path is walked.
        foreach (var action in _InterruptActions)
            Hear(action.OnPlayingUpdated, OnInterruptActionUpdated);
    }

    protected override IEnumerator? Perform(CharacterBase character)
    {
        var walk = character.MoveAlongPathRoutine(_Waypoints);
        if (_waitForCharacterToReachPathEnd)
            return walk;

        // Started here instead of returned, the walk goes on by itself while the action ends.
        StartRoutine(walk);
        return null;
    }

    void OnInterruptActionUpdated(bool isPlaying)
    {
        // The event also reports the end of a run, with false, which must not cancel anything.
        if (!isPlaying || _hasBeenInterrupted)
            return;

        _hasBeenInterrupted = true;
        Character?.CancelPathing();
    }
}

internal sealed class CharacterTurnToFaceScriptedAction : CharacterScriptedAction
{
    internal required Transform _target;
    internal Options _options;

    public enum Options
    {
        FaceTargetPosition = 0,
        OrientToTargetForward = 1,
    }

    protected override IEnumerator Perform(CharacterBase character)
    {
        const float MIN_DISTANCE = 0.001f;
        // Dropping Y keeps the character upright: an offset of (3, 2, 4) becomes (3, 0, 4). A
        // target's forward is used as it is, with any tilt.
        var direction =
            _options == Options.FaceTargetPosition ? (_target.Position - character.Transform.Position) with { Y = 0 } : _target.Forward;
        // Straight above or below, there is nothing to turn to.
        return character.TurnToFaceDirectionRoutine(
            direction.Length() < MIN_DISTANCE ? character.Transform.Rotation : Rotations.Look(direction)
        );
    }
}

internal sealed class CharacterTeleportScriptedAction : CharacterScriptedAction
{
    internal required Transform _Location;
    internal ParentType _parent = ParentType.Current;

    public enum ParentType
    {
        None = 0,
        Current = 1,
        Location = 2,
    }

    protected override IEnumerator? Perform(CharacterBase character)
    {
        // The parent changes before the pose is written, so the location's pose is what stands,
        // whatever the new parent does to it.
        if (_parent != ParentType.Current)
            character.Transform.SetParent(_parent == ParentType.Location ? _Location : null);

        character.Transform.SetPose(_Location.Position, _Location.Rotation);
        character.Transform.MarkTeleport();
        return null;
    }
}
