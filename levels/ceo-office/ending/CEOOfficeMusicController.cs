using Vorlix;
using Vorlix.Audio;
using Vorlix.Locomotion;

/// <summary>Chooses the music with which the level begins, by what has become of the CEO. The sequences change it from then on.</summary>
internal sealed class CEOOfficeMusicController : Component
{
    internal required VXMusicTrackData _regularOfficeMusic, _fastOfficeMusic, _bossOfficeMusic;
    internal required VXTeleportRegionData _ceoRegionData;
    internal required VXInstanceIDData _CEOIDData;

    protected override void OnStart() => StartRoutine(SetMusic());

    IEnumerator SetMusic()
    {
        // By then, the CEO has his state.
        yield return null;
        var ceo = VXInstanceIDManager.GetComponentOnObject<CEOCharacter>(_CEOIDData);
        var isInTrance = ceo?.CurrentStateIndex is (int)CEOCharacter.State.Possessed or (int)CEOCharacter.State.Giant;
        VXMusicManager.SetPrimaryMusic(isInTrance ? _bossOfficeMusic : _regularOfficeMusic);
    }
}
