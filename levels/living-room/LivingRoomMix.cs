/// <summary>
/// Sets how loud and how far the looped sounds of the living room carry; of the three, only the
/// static has its own fade-out, 0.06 seconds, and the smallest reach, 9 against 16.
/// </summary>
internal sealed class LivingRoomMix() : MixTable("living-room")
{
    protected override SoundPreset[] Presets =>
        [
            // As long as the films, which go round.
            Loop("TV_Show_*") with
            {
                Decibels = -10,
                MaxDistance = 16,
            },
            Loop("LivingRoom_Mobile_Loop") with
            {
                Decibels = -13,
                MinDistance = 2,
                MaxDistance = 16,
            },
            Loop("TV_Static") with
            {
                Decibels = -4,
                MinDistance = 0.8f,
                MaxDistance = 9,
                FadeOutSeconds = 0.06f,
            },
        ];
}
