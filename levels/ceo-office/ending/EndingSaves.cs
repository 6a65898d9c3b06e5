/// <summary>Saves the ending at each of its milestones.</summary>
internal sealed class EndingSaves(CEOOffice office) : RoomPart(office)
{
    /// <summary>
    /// The balloons' ids run from 0 up to and including LunchBalloon.NUMBER, hence the + 1: if
    /// NUMBER were 3, four ids would be asked for. Each id must belong to a placed balloon, or the
    /// save requester reports a content problem. Both components get the same Bud, whose release
    /// matters to each.
    /// </summary>
    public override void Build() =>
        Place(
            "Saving",
            new CEOOfficeEndingSaveRequester
            {
                _BudCharacterData = OfficeCast.Bud,
                _KarenCharacterData = OfficeCast.Karen,
                _TammyCharacterData = OfficeCast.Tammy,
                _BalloonIDs = [.. Enumerable.Range(0, LunchBalloon.NUMBER + 1).Select(OfficeIds.Balloon)],
                _PopcornMachineID = OfficeIds.PopcornMachine,
                _SummoningTableID = OfficeIds.SummoningTable,
                _ProjectorScreenID = OfficeIds.ProjectorScreen,
                _Listeners = { OnGameConsolePowerUpdated = OfficeChannels.ConsolePowerUpdated },
            },
            new CEOOfficeSecondBatteryFix
            {
                _SecondBatteryID = OfficeIds.SecondBattery,
                _CheeseID = OfficeIds.Cheese,
                _BudCharacterData = OfficeCast.Bud,
            }
        );
}
