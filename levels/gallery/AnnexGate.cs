/// <summary>Floor 1, in the museum's colours. Under the dome is the patch where the key used to lie.</summary>
internal sealed class AnnexGate() : ErrandGate(1, Levels.Annex)
{
    protected override LevelData Prerequisite => Levels.Training;
    protected override LevelData Overtime => Levels.AnnexOvertime;
    protected override BasicEventData Won => HubChannels.KeyWon;
    protected override BasicEventData HandedIn => HubChannels.KeyHandedIn;
    /// <summary>
    /// The second floor's gate leaves this member as ErrandGate has it; here the list is replaced
    /// with a single channel.
    /// </summary>
    protected override BasicEventData[] Unlockers => [HubChannels.AnnexOpen];
    protected override (string, Quaternion, float) Trophy => ("trophy_key", Rotations.Euler(0, 200, 0), 0.35f);
    protected override string Sitters => "sitters_annex";
    /// <summary>
    /// The colours are told apart by position alone, so their order matters: #3F7568 is fifth here
    /// but second in Dozewell's palette.
    /// </summary>
    protected override ColorPaletteData ColorScheme => Colors("#7B4A66", "#8F5B72", "#D9C2A0", "#C4566A", "#3F7568", "#A8605C");

    /// <summary>
    /// The fog is linear: none nearer than 5, half at 15.5 and full from 26 on.
    /// </summary>
    protected override LightingConfig Lighting =>
        new LightingConfig()
            .WithAmbient("#F4DCDC", "#C6A6B8", "#6E5068", 0.82f)
            .WithKey("#FFE2B0", 0.36f, bounce: 0.3f)
            .WithLinearFog("#9A6B80", 5, 26);

    protected override SceneObject PlaceStandIn() => PlaceExhibit("key_patch", "AnnexGate_Exhibit");
}
