/// <summary>
/// Presets the intro's sounds by name; loops match both patterns, narrower first.
/// </summary>
internal sealed class RideMix() : MixTable("ride")
{
    protected override SoundPreset[] Presets => [Loop("Ambiance_Intro_*Loop*") with { IsNonSpatial = true }, Jingle("Ambiance_Intro_*")];
}
