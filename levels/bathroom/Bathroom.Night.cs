// The night: a dim room, and a warm lamp over what there is to do.
internal sealed partial class Bathroom
{
    /// <summary>Shines over the player's shoulder on whichever deck is down.</summary>
    readonly Light _nightLamp = new()
    {
        Color = Color.Hex("#FFE0B4"),
        Intensity = 3.6f,
        Range = 7,
        Angle = 52,
        InnerAngle = 16,
    };

    // Almost white: each deck has tiles of another colour, and a deeper blue would turn the warm ones grey.
    LightingConfig NightLighting =>
        new LightingConfig { _MainLights = [new(_nightLamp)] }
            .WithAmbient("#D4DEFF", "#A9B8F2", "#8C9CE0", 0.46f)
            .WithKey("#D6E2FF", 0.3f, bounce: 0.1f)
            .WithLinearFog("#2C3F8C", 4, 30);

    void PlaceNightLamp()
    {
        if (!Shifts.IsOvertime)
            return;

        var (from, to) = (new Vector3(-0.5f, 1.5f, 0.4f), new Vector3(0.1f, -1.6f, 3));
        Place("Night lamp", Locator("end_wall"), _nightLamp).Transform.SetLocalPose(from, Rotations.Look(to - from, Vector3.UnitY));
    }
}
