/// <summary>What Karen says at her place, once she has thawed.</summary>
internal sealed class KarensAdvice(CEOOffice office, Karen karen, CEOOfficeTrainerCharacter tammy, PopcornMachine popcorn)
    : OfficeAdvice(office)
{
    bool HasSponge => tammy.CurrentState == CEOOfficeTrainerCharacter.State.NoSponge;

    public override void Build()
    {
        var speaker = RemarkSpeaker.Place(karen.Character, VolunteerGraphs.Karen, karen.Speaker);
        HintAt(CEOOffice.ICE, VolunteerGraphs.Karen, speaker, "TakeBoard", () => karen.Character.IsReleased && !HasSponge, patience: 1.5f);
        HintAt(CEOOffice.ICE, VolunteerGraphs.Karen, speaker, "WaterChart", () =>
            karen.Character.IsReleased && HasSponge && !popcorn.HasCorn
        );
    }
}
