/// <summary>A hen who is on the mains, and has nothing to add.</summary>
internal sealed class SadChickenCharacter : CharacterBase
{
    public SadChickenAnim Anim { get; private set; } = null!;

    protected override void InitAnimReferences() => Anim = (SadChickenAnim)_Anim;
}

/// <summary>Her animator needs no parameters of its own.</summary>
internal sealed class SadChickenAnim : CharacterAnim;
