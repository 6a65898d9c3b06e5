using static NamedAssets;

/// <summary>The frog in the rocking chair.</summary>
internal sealed class FrogCharacter : CharacterBase
{
    public enum State { Asleep = 0, Awake = 1, InWater = 2, HoldingDuvuv = 3, DuvuvEaten = 4, DuvuvReleased = 5 }

    /// <summary>For those on other floors who ask for him.</summary>
    public static CharacterData Identity => Asset(new CharacterData { Name = "Frog", _firstNameToken = "Frog_Name" });

    public State CurrentState => (State)CurrentStateIndex;

    protected override void InitAnimReferences() { }
}
