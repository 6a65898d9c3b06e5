/// <summary>
/// Brings the second battery back to a game that was saved without it: once Bud is out of the video game and the cheese is used up, there
/// would be no other way to get one.
/// </summary>
internal sealed class CEOOfficeSecondBatteryFix : Component
{
    const float RESTORING_TIME = 0.25f; // seconds

    internal required VXInstanceIDData _SecondBatteryID,
        _CheeseID;
    internal required CharacterData _BudCharacterData;

    protected override void OnStart() => StartRoutine(RestoreBattery());

    IEnumerator RestoreBattery()
    {
        yield return VXYielders.WaitForSeconds(RESTORING_TIME);
        // The cheese's own flag counts: one in the player's pack may be inactive too, but isn't used up.
        var isCheeseUsed = VXInstanceIDManager.GetObject(_CheeseID) is { Object.ActiveSelf: false };
        var isBudBack = CharacterManager.GetCharacter(_BudCharacterData)?.CurrentStateIndex == (int)TestSubjectCharacter.State.Released;
        if (isCheeseUsed && isBudBack)
            VXInstanceIDManager.GetObject(_SecondBatteryID)?.Object.ActiveSelf = true;
    }
}
