/// <summary>
/// Tunes the snack bar's sounds by name, where a trailing asterisk takes in a whole family:
/// SimonSays_* also covers the SimonSays_Beep of the memory game's buttons.
/// </summary>
internal sealed class SnackBarMix() : MixTable("snackbar")
{
    protected override SoundPreset[] Presets =>
        [
            Tuned("SimonSays_*") with
            {
                Decibels = -9,
            },
            Tuned("Storefront_ShopBell") with
            {
                Decibels = -6,
                MinDistance = 2.5f,
            },
            Tuned("Storefront_Cashier_*") with
            {
                Decibels = -8,
                MinDistance = 1.5f,
            },
            Jingle("Storefront_ShiftOver"),
        ];
}
