/// <summary>
/// On entering its state, fades on to the state that an integer parameter picks from a list. It refuses while its last fade
/// is still running, so give its own state a clip and a way out.
/// </summary>
internal abstract class IndexedCrossFadeSMB : AdvancedSMB
{
    public const float TRANSITION_DURATION = 0.25f; // seconds

    internal required IReadOnlyList<string> _stateNames;

    NameHash[] _stateHashes = [];
    NameHash _indexParamHash;
    float _timeoutTime;

    protected abstract string IndexParameter { get; }

    public override IEnumerable<string> FindProblems() =>
        CheckParameter(IndexParameter, ParameterKind.Int)
            .Concat(
                from path in StatePaths()
                where !Animator.HasState(path, LayerIndex)
                select $"A {GetType().Name} chooses the state \"{path}\", which the animator doesn't have"
            );

    public bool HasEntry(int index) => index >= 0 && index < _stateNames.Count;

    protected abstract IEnumerable<string> StatePaths();

    protected override void OnCreate()
    {
        _indexParamHash = IndexParameter;
        _stateHashes = [.. StatePaths().Select(path => (NameHash)path)];
    }

    protected override void OnAdvancedStateEnter(StateInfo state)
    {
        if (Time.SinceLoad < _timeoutTime)
            return;

        var index = Animator.GetInt(_indexParamHash);
        if (!HasEntry(index))
        {
            Log.Warning($"\"{IndexParameter}\" is {index}, but {state.Name} chooses among {_stateHashes.Length} states", Animator);
            return;
        }

        _timeoutTime = Time.SinceLoad + TRANSITION_DURATION;
        Animator.CrossFade(_stateHashes[index], TRANSITION_DURATION, LayerIndex);
    }
}

/// <summary>Chooses among any states, by any integer parameter.</summary>
internal sealed class StateChooserSMB : IndexedCrossFadeSMB
{
    internal required string _intParamName;

    /// <summary>Put before each name to make its full path, such as "Base Layer.Fidgets.".</summary>
    internal string _statePrefix = "";

    protected override string IndexParameter => _intParamName;

    protected override IEnumerable<string> StatePaths() => _stateNames.Select(name => _statePrefix + name);
}
