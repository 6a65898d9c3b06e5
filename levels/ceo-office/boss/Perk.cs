using static OfficeChannels;

/// <summary>The CEO's pet. On the visit with the key it sleeps on the book. Later its place is in the popcorn machine.</summary>
/// <param name="popcornPlace">Where it sits among the popcorn.</param>
internal sealed class Perk(CEOOffice office, Transform popcornPlace) : RoomPart(office)
{
    public CEOZedAveveCharacter Character { get; private set; } = null!;

    public override void Build()
    {
        var place = OfficeVisits.IsEnding ? popcornPlace : Mark("Perk's place", new Vector3(-0.6f, 1.22f, 7.06f), yaw: 180);
        Character = CharacterBuilder.Place(
            PerkGraph.Row,
            place,
            new CEOZedAveveCharacter
            {
                _CEOData = OfficeCast.CEO,
                _MagicCubeData = OfficeItems.Cube,
                _CEOHeadAttachSettings = new() { _position = new Vector3(0, -0.28f, 0) },
                _Listeners =
                {
                    OnSpellCastAttempt = SpellCastAttempt.InEnding(),
                    OnCrawlOutOfHair = PerkCrawlsOutOfHair.InEnding(),
                    OnHide = PerkHides.InEnding(),
                    OnMoveToPopcornMachine = PerkMovesToPopcornMachine.InEnding(),
                    OnHeartParticlesToggled = PerkHearts.InEnding(),
                },
            },
            new CEOZedAveveAnim()
        );
        Character._HeartParticles = CreatureBuilder.PlaceHearts(Character.Object.Part("head").Transform);
        Character.SavedInEnding("Office_Perk");
        // A character is visible once placed, but on this visit Perk starts under the CEO's hat.
        if (OfficeVisits.IsEnding)
            Place(
                "Perk's hiding",
                new ToggleTimer
                {
                    _waitTime = 0.1f,
                    _startOnEnable = true,
                    _timerCompleteDelegate = PerkHides,
                }
            );
    }
}
