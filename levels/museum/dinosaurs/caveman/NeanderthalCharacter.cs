/// <summary>The caveman's body, which flinches when it is hit. <see cref="NeanderthalMuseumDiorama"/> chooses the animations.</summary>
internal sealed class NeanderthalCharacter : CharacterBase;
