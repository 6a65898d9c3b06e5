/// <summary>Chooses the music with which the level begins, by what has become of the CEO. The sequences change it from then on.</summary>
internal sealed class CEOOfficeMusicController : Component
{
    internal required VXMusicTrackData _regularOfficeMusic,
        _fastOfficeMusic,
        _bossOfficeMusic;
    internal required VXTeleportRegionData _ceoRegionData;
    internal required VXInstanceIDData _CEOIDData;

    protected override void OnStart() => StartRoutine(SetMusic());

    IEnumerator SetMusic()
    {
        // The CEO's saved state is restored by then.
        yield return null;
        var ceo = VXInstanceIDManager.GetComponentOnObject<CEOCharacter>(_CEOIDData);
        var isInTrance = ceo?.CurrentState is CEOCharacter.State.Possessed or CEOCharacter.State.Giant;
        Object.GetInParents<FloorAudio>()!.ChangeMusic(isInTrance ? _bossOfficeMusic : _regularOfficeMusic);
    }
}
