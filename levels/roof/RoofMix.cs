/// <summary>
/// Gives the cut-outs' pop-up sound its one-shot preset.
/// </summary>
internal sealed class RoofMix() : MixTable("roof")
{
    protected override SoundPreset[] Presets => [OneShot("CutOut_PopUp") with { MinDistance = 3 }];
}
