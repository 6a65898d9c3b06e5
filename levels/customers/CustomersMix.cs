internal sealed class CustomersMix() : MixTable("customers")
{
    protected override SoundPreset[] Presets =>
        [
            // The trap turns its own volume to a fraction, even when it is stretched most.
            Loop("Storefront_FingerTrap_Stretch_Loop") with
            {
                Decibels = 0,
            },
            Tuned("Toaster_Pop"),
            Tuned("Jigsaw_Complete"),
        ];
}
