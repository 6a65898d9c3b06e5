/// <summary>
/// Chooses the gesture or the talking idle that the current line asks for. States are named as by <see cref="StateName"/>.
/// </summary>
internal sealed class TalkAnimSMB : IndexedCrossFadeSMB
{
    public const string ACTIONS_PREFIX = "Base Layer.Talking.Talking Actions.";
    public const string IDLES_PREFIX = "Base Layer.Talking.Talking Idles.";
    public const string STATE_NAME_FORMAT = "{0}{1} - {2}";
    public const string NUMBER_FORMAT = "D2";

    internal Type _type;
    internal bool _overridePrefix;
    internal string _prefixOverride = "Base Layer.Talking.";

    public enum Type
    {
        TalkActions = 0,
        TalkIdles = 1,
    }

    protected override string IndexParameter => _type == Type.TalkActions ? "talkingActionIndex" : "talkingIdleIndex";

    /// <summary>The name of the state for a list entry, such as "shrug - 02".</summary>
    public static string StateName(string name, int index, string prefix = "") =>
        string.Format(STATE_NAME_FORMAT, prefix, name, index.ToString(NUMBER_FORMAT));

    protected override IEnumerable<string> StatePaths()
    {
        var prefix =
            _overridePrefix ? _prefixOverride
            : _type == Type.TalkActions ? ACTIONS_PREFIX
            : IDLES_PREFIX;
        return _stateNames.Select((name, index) => StateName(name, index, prefix));
    }
}
