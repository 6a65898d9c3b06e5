// The light at night: a beam of the moon across the tiles, and few warm lamps.
internal sealed partial class Bathroom
{
    readonly Light _moonbeam = new()
    {
        Color = Color.Hex("#A8CCFF"),
        Intensity = 3.8f,
        Range = 7,
        Angle = 54,
        InnerAngle = 30,
    };

    // Of a deep blue: a paler one turns the green and the sand-coloured tiles grey.
    LightingConfig NightLighting =>
        new LightingConfig { _MainLights = [new(_moonbeam)] }
            .WithAmbient("#8CB0FF", "#5C78F4", "#4A60D8", 0.54f)
            .WithKey("#B4CCFF", 0.3f, bounce: 0.1f)
            .WithLinearFog("#3E56B0", 4, 30);

    /// <summary>The beam comes from beside the doors, over the player's shoulder, and falls on whichever deck is down.</summary>
    void PlaceMoonbeam()
    {
        if (!Shifts.IsOvertime)
            return;

        var (from, to) = (new Vector3(-1.3f, 1.5f, 0.4f), new Vector3(0.2f, -1.6f, 3));
        Place("Moonbeam", Locator("end_wall"), _moonbeam).Transform.SetLocalPose(from, Rotations.Look(to - from, Vector3.UnitY));
    }
}
