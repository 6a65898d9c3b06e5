/// <summary>The mummy snores while he sleeps, and louder to his lullaby.</summary>
internal sealed class MummySnore : Component
{
    const float VOLUME = 0.35f,
        LULLABY_VOLUME = 0.9f;
    const float FADE_TIME = 0.4f; // seconds

    [SoundName]
    const string SNORE = "Mummy_Snore_Loop",
        WAKE = "Mummy_Wake";

    internal required MummyCharacter _Mummy;

    /// <summary>The snoring is heard only here.</summary>
    internal required VXTeleportPointData _Point;

    internal required VXMusicTrackData _Lullaby;

    /// <summary>
    /// Null while no snoring is heard, which lets OnTick start a single loop and no second one.
    /// </summary>
    Voice? _snore;
    /// <summary>
    /// The volume last asked for, so that a fade starts only when the track changes and not on
    /// every tick.
    /// </summary>
    float _volume;

    protected override void OnTick()
    {
        var isHeard = !_Mummy.IsAwake && VXTeleportManager.GetCurrentPoint()?.Data == _Point;
        if (!isHeard)
        {
            // Only a sleeper who was just being heard wakes audibly. When the player merely leaves
            // the point, the loop fades without this sound. Clearing _snore below keeps it from
            // repeating on the next tick.
            if (_snore is not null && _Mummy.IsAwake)
                VXAudioManager.PlaySound3DAtTransform(WAKE, _Mummy.SpotlightTarget);

            _snore?.FadeOut(FADE_TIME);
            _snore = null;
            return;
        }

        var volume = VXMusicManager.ActiveMusicData == _Lullaby ? LULLABY_VOLUME : VOLUME;
        if (_snore is null)
            _snore = VXAudioManager.PlaySound3DAtTransform(SNORE, _Mummy.SpotlightTarget, _volume = volume);
        else if (volume != _volume)
            _snore.FadeTo(_volume = volume, FADE_TIME);
    }

    protected override void OnDisable()
    {
        _snore?.Stop();
        _snore = null;
    }
}
