/// <summary>The level of the key: a museum, a bathroom that a crank in the cabin turns, and a dance club. Both shifts share it.</summary>
internal sealed class Annex : ElevatorLevel
{
    protected override LevelData Level => Levels.Annex;

    // No outro by day: it would send the player home without the key.
    protected override CabinTalk[] CabinTalks =>
        [
            new(
                Levels.Annex,
                Intro: new TextTreeData { Name = "Annex_Intro" }
                    .Say("Lease")
                    .Say("Key")
                    .Say("Help")
            ),
            new(
                Levels.AnnexOvertime,
                Intro: new TextTreeData { Name = "Annex_OvertimeIntro" }
                    .Say("Unpaid")
                    .Say(Creatures.AnyCollectedIn(Levels.AnnexOvertime) ? "Ghosts" : "Cards"),
                Outro: new TextTreeData { Name = "Annex_OvertimeOutro" }
                    .Say("All")
                    .Say("Back"),
                Achievement: "HVL_DUVUV_ANNEX"
            ),
        ];

    protected override FloorBuilder[] CreateFloors() => [new Museum(), new Bathroom(), new DanceClub()];

    protected override void FitCabin(SceneObject cabin) => new AnnexCabin(cabin).Build();

    protected override void PopulateLevel(FloorBuilder[] floors)
    {
        PlaceSaving();
        Place("Goals", AnnexGoals.Branches).DestroyedInOvertime();
        foreach (var creature in Creatures.Roster.LivingIn(Levels.Annex))
            AnnexGoals.Stray(creature.Name).CompletedByCreatures(ZedAveveBase.State.Deposited, [creature]);

        Place("Night's goals", OvertimeGoals.Branches).OnlyInOvertime();
    }

    /// <summary>Saves after the great steps. Whatever has a <see cref="Flag"/> is saved without this.</summary>
    static void PlaceSaving() =>
        Place(
            "Saving",
            new PrototypeMainSaveRequester
            {
                _onElevatorCrankAttached = AnnexChannels.CrankFitted,
                _onSecurityGuardTakingShower = AnnexChannels.GuardGone,
                _onDinoExhibitUnlocked = AnnexChannels.DinosaursOpen,
                _onEgyptExhibitUnlocked = AnnexChannels.EgyptOpen,
                _onDinoLegAttachedLeft = AnnexChannels.LeftLegFitted,
                _onDinoLegAttachedRight = AnnexChannels.RightLegFitted,
                _onCampFireToggled = AnnexChannels.CampfireToggled,
                _onEgyptArtifactComplete = AnnexChannels.ArtifactComplete,
                _onSecurityEnabled = AnnexChannels.SecurityEnabled,
                _onSecurityDisabled = AnnexChannels.SecurityDisabled,
            }
        );
}
