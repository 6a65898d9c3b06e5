/// <summary>How loud the stall and the court are.</summary>
internal sealed class StallMix() : MixTable("bee-hive")
{
    protected override SoundPreset[] Presets =>
        [
            // It never stops, right in front of the player.
            Loop("Honey_Drip_Loop") with
            {
                Decibels = -8,
                MinDistance = 0.4f,
                MaxDistance = 4,
            },
            OneShot("Bee_Reach") with
            {
                Decibels = -12,
            },
            OneShot("Bee_Give") with
            {
                Decibels = -12,
            },
        ];
}
