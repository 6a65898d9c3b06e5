/// <summary>
/// Sets the loudness, in decibels, of the desk bell and of the sounds that start and end the
/// receptionist's game.
/// </summary>
internal sealed class LobbyMix() : MixTable("lobby")
{
    protected override SoundPreset[] Presets =>
        [
            Tuned("Bell_Desk") with
            {
                Decibels = -5,
            },
            Tuned("Reception_Game_Start") with
            {
                Decibels = -14,
            },
            Tuned("Reception_Game_End") with
            {
                Decibels = -8,
            },
        ];
}
