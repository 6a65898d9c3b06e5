/// <summary>An action that a character performs. Without the character it logs that, and ends.</summary>
internal abstract class CharacterScriptedAction : ScriptedActionBase, IContentCheck
{
    internal required CharacterData _CharacterData;

    protected CharacterBase? Character => CharacterManager.GetCharacter(_CharacterData);

    string MissingCharacter => $"No character is registered as {_CharacterData.Name}";

    public sealed override IEnumerator ActionRoutine()
    {
        if (Character is not { } character)
            Log.Error(MissingCharacter, this);
        else if (Perform(character) is { } routine)
            yield return routine;
    }

    public IEnumerable<string> FindContentProblems() => Character is { } character ? FindProblems(character) : [MissingCharacter];

    /// <summary>Returns the routine to wait for, or null if the action is done.</summary>
    protected abstract IEnumerator? Perform(CharacterBase character);

    protected virtual IEnumerable<string> FindProblems(CharacterBase character) => [];
}
