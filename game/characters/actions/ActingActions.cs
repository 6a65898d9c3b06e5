/*
 * Changes how a character acts from a script: its animator parameters, its own routines, its gaze
 * and its visibility. The base class looks the character up and calls Perform. Most of these
 * actions do their work there at once and return null, while the routine action returns an
 * enumerator that the base class waits for. Those that depend on a name or a target also override
 * FindProblems, which repeats the lookup of Perform and so reports a bad name or target without
 * playing the action.
 */
using System.Reflection;

/// <summary>Writes parameters of a character's animator.</summary>
internal sealed class CharacterAnimScriptedAction : CharacterScriptedAction
{
    internal required AnimAction[] _animActions;

    protected override IEnumerator? Perform(CharacterBase character)
    {
        // Entries run in array order, so if two write the same bool, float or int, the later value
        // stands.
        foreach (var action in _animActions)
            action.Run(character.CharacterAnim);

        return null;
    }

    /// <summary>
    /// Comparing with true also reports a character without an animator, for which the call gives
    /// null. The type is converted by name, so each ParamType needs a namesake in ParameterKind, or
    /// Enum.Parse throws.
    /// </summary>
    protected override IEnumerable<string> FindProblems(CharacterBase character) =>
        from action in _animActions
        where character.CharacterAnim.GetAnimator()?.Has(action._paramName, Enum.Parse<ParameterKind>($"{action._paramType}")) != true
        select $"The animator of {_CharacterData.Name} has no {action._paramType} parameter \"{action._paramName}\"";

    internal sealed class AnimAction
    {
        internal required string _paramName;
        /// <summary>
        /// Selects which of the values below Run reads. Left unset it is Trigger, which reads none
        /// of them.
        /// </summary>
        internal ParamType _paramType;
        internal bool _boolValue;
        internal float _floatValue;
        internal int _intValue;

        public enum ParamType
        {
            Trigger = 0,
            Bool = 1,
            Float = 2,
            Int = 3,
        }

        public void Run(CharacterAnim anim)
        {
            var hash = TextHash.Of(_paramName);
            switch (_paramType)
            {
                case ParamType.Trigger:
                    anim.SetTrigger(hash);
                    break;

                case ParamType.Bool:
                    anim.SetBool(hash, _boolValue);
                    break;

                case ParamType.Float:
                    anim.SetFloat(hash, _floatValue);
                    break;

                case ParamType.Int:
                    anim.SetInteger(hash, _intValue);
                    break;
            }
        }
    }
}

/// <summary>Runs one of the character's own routines, named by <c>nameof</c>, and waits for it.</summary>
internal sealed class CharacterPlayRoutineScriptedAction : CharacterScriptedAction
{
    internal required string _routineName;

    string MissingRoutine => $"{_CharacterData.Name} has no routine \"{_routineName}\"";

    protected override IEnumerator? Perform(CharacterBase character)
    {
        var method = FindRoutine(character);
        if (method is null)
            Log.Error(MissingRoutine, this);

        // Invoking an iterator method only creates its enumerator; the body runs once the base
        // class yields it. Without a method this gives null, so the action ends after the log.
        return (IEnumerator?)method?.Invoke(character, null);
    }

    protected override IEnumerable<string> FindProblems(CharacterBase character) => FindRoutine(character) is null ? [MissingRoutine] : [];

    /// <summary>
    /// Accepts only an instance method without parameters whose return type is exactly IEnumerator.
    /// Reflection doesn't return private methods of a base class, so a routine declared there must
    /// be at least protected.
    /// </summary>
    MethodInfo? FindRoutine(CharacterBase character) =>
        character.GetType().GetMethod(_routineName, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []) is { } method
        && method.ReturnType == typeof(IEnumerator)
            ? method
            : null;
}

/// <summary>Points a character's gaze at the first that is set: the player, an object by its id, a transform, another character.</summary>
internal sealed class CharacterSetLookTargetScriptedAction : CharacterScriptedAction
{
    const string MISSING_TARGET = "The look target doesn't exist";

    internal bool _isPlayer;
    internal VXInstanceIDData? _lookTargetID;
    internal Transform? _targetTransform;
    internal CharacterData? _lookAtCharacterData;
    internal BodyReferences.Part _targetBodyPart;

    /// <summary>
    /// Evaluated anew on each read. An id that is set decides alone: if its object isn't found, the
    /// result is null and the transform and the character aren't tried.
    /// </summary>
    Transform? LookTarget =>
        _lookTargetID is not null
            ? VXInstanceIDManager.GetObject(_lookTargetID)?.Transform
            : _targetTransform.Live() ?? CharacterManager.GetCharacter(_lookAtCharacterData)?.BodyRefs.GetBodyPart(_targetBodyPart);

    protected override IEnumerator? Perform(CharacterBase character)
    {
        if (_isPlayer)
            character.LookAt?.ResetTarget();
        else if (LookTarget is { } target)
            character.LookAt?.OverrideTarget(target);
        else
            Log.Error(MISSING_TARGET, this);

        return null;
    }

    protected override IEnumerable<string> FindProblems(CharacterBase character) =>
        _isPlayer || LookTarget is not null ? [] : [MISSING_TARGET];
}

/// <summary>Sets the three gates of a character's look-at.</summary>
internal sealed class CharacterToggleLookAtScriptedAction : CharacterScriptedAction
{
    /// <summary>
    /// The initializer belongs to the last field alone; the first two start as false. Each run
    /// writes all three.
    /// </summary>
    internal bool _lookAtEnabled,
        _playerInPositionForLookAt,
        _canLookAtPlayer = true;

    protected override IEnumerator? Perform(CharacterBase character)
    {
        character.LookAt?.SetLookingAtPlayer(_lookAtEnabled, _playerInPositionForLookAt);
        character.LookAt?.SetCanLookAtPlayer(_canLookAtPlayer);
        return null;
    }
}

/// <summary>
/// Shows or hides a character. The flag starts as false, so an action that leaves it unset hides,
/// as Script.Hide does.
/// </summary>
internal sealed class CharacterToggleVisibilityScriptedAction : CharacterScriptedAction
{
    internal bool _isVisible;

    protected override IEnumerator? Perform(CharacterBase character)
    {
        character.ToggleVisibility(_isVisible);
        return null;
    }
}
