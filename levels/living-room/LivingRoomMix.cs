internal sealed class LivingRoomMix() : MixTable("living-room")
{
    protected override SoundPreset[] Presets =>
    [
        Loop("TV_Static") with { Decibels = -4, MinDistance = 0.8f, MaxDistance = 9, FadeOutSeconds = 0.06f },
    ];
}
