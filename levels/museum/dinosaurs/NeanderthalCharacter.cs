/// <summary>The caveman's body, which flinches when it is hit. What he does is up to his diorama.</summary>
internal sealed class NeanderthalCharacter : CharacterBase
{
    protected override void InitAnimReferences() { }
}
