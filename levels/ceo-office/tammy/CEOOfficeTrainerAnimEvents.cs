/// <summary>Called by Tammy's clips.</summary>
internal sealed class CEOOfficeTrainerAnimEvents : CharacterAnimEventsBase<CEOOfficeTrainerCharacter>
{
    public void TakeOffHat_AE() => _Character.TakeOffHat();

    /// <summary>
    /// The hat leaves her hand when the clip reaches this event, not when the clip starts.
    /// </summary>
    public void ThrowHat_AE() => _Character.ThrowHat();

    public void TryGrabSponge_AE() => _Character.TryGrabSponge();
}
