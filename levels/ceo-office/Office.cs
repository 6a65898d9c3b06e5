/// <summary>
/// The CEO's office. Two levels share it: the visit with the key, and the one with the cube, which ends the game.
/// </summary>
internal sealed class Office : ElevatorLevel
{
    protected override LevelData Level => Levels.Office;

    protected override string CabinModel => "ceo-office/elevator";

    // The hub must never meet an ending that is half done.
    protected override bool HasLobbyButton => !OfficeVisits.IsEnding;

    protected override CabinTalk[] CabinTalks =>
        [
            new(
                Levels.Office,
                Intro: new TextTreeData { Name = "Office_Intro" }
                    .Say("Top")
                    .Say("Key")
            ),
            new(
                Levels.OfficeEnding,
                Intro: new TextTreeData { Name = "Office_EndingIntro" }
                    .Say("OneWay")
                    .Say("Volunteers")
            ),
        ];

    protected override FloorBuilder[] CreateFloors() => [new CEOOffice()];

    protected override void PopulateLevel(FloorBuilder[] floors)
    {
        BuildEach(OfficeGoals.Place);
        if (OfficeVisits.IsEnding)
            Place("Goals", OfficeGoals.Branches);
    }
}
