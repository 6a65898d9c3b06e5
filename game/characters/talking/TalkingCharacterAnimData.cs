/// <summary>The names of a character's gestures and talking idles. The lines of a dialogue tree refer to them by index.</summary>
internal sealed class TalkingCharacterAnimData : DataAsset
{
    internal IReadOnlyList<string> _actionAnims = [],
        _idleAnims = [];

    public IReadOnlyList<string> ActionAnims => _actionAnims;

    public IReadOnlyList<string> IdleAnims => _idleAnims;
}
