/// <summary>Has the spell book go on to its next step when the CEO's state begins.</summary>
internal sealed class CEOSpellBookInteractionSMB : OwnedSMB<CEOCharacter>
{
    protected override void OnAdvancedStateEnter(StateInfo state) => Owner?.PlayNextSpellBookAnim();
}
