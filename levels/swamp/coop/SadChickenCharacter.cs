/// <summary>The hen on the mains, who only sighs.</summary>
internal sealed class SadChickenCharacter : CharacterBase
{
    public SadChickenAnim Anim { get; private set; } = null!;

    protected override void InitAnimReferences() => Anim = (SadChickenAnim)_Anim;
}

/// <summary>The sad hen's animator needs no parameters of its own.</summary>
internal sealed class SadChickenAnim : CharacterAnim;
