/// <summary>
/// Sets loudness and distance limits for creature sounds: the muffled purr loops between 0.8 and 6,
/// while giggle and sneeze play once, 16 decibels down, with the same outer limit.
/// </summary>
internal sealed class CreatureMix() : MixTable("creatures")
{
    protected override SoundPreset[] Presets =>
        [
            Loop("zedAveve_purr_muffled") with
            {
                Decibels = 0,
                MinDistance = 0.8f,
                MaxDistance = 6,
            },
            Tuned("DuvuvChute_Ding"),
            OneShot("zedAveve_giggle") with
            {
                Decibels = -16,
                MaxDistance = 6,
            },
            OneShot("zedAveve_sneeze") with
            {
                Decibels = -16,
                MaxDistance = 6,
            },
        ];
}
