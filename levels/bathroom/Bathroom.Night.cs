// The night: a dim room, and a warm lamp over what there is to do.
internal sealed partial class Bathroom
{
    /// <summary>Shines over the player's shoulder on whichever deck is down.</summary>
    readonly Light _nightLamp = new()
    {
        Color = Color.Hex("#FFD49C"),
        Intensity = 7,
        Range = 6.5f,
        Angle = 44,
        InnerAngle = 4,
    };

    // A pale blue: each deck has tiles of another colour, and a deeper blue would turn the warm ones grey.
    LightingConfig NightLighting =>
        new LightingConfig { _MainLights = [new(_nightLamp)] }
            .WithAmbient("#B2C6FF", "#8FA8FA", "#7890EA", 0.34f)
            .WithKey("#C4D0FF", 0.1f, bounce: 0.1f)
            .WithLinearFog("#2C3F8C", 4, 30);

    void PlaceNightLamp()
    {
        if (!Shifts.IsOvertime)
            return;

        var (from, to) = (new Vector3(-0.5f, 1.5f, 0.4f), new Vector3(0.1f, -1.6f, 3));
        Place("Night lamp", Locator("end_wall"), _nightLamp).Transform.SetLocalPose(from, Rotations.Look(to - from, Vector3.UnitY));
    }
}
