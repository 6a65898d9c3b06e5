// Over the deck that is down hangs a lamp, warm by day and like moonlight at night: it shows where up is, and where there is something to do.
internal sealed partial class Bathroom
{
    readonly Light _workLamp = new()
    {
        Color = Color.Hex(Shifts.IsOvertime ? "#C4D2FF" : "#FFDC9C"),
        Intensity = 3,
        Range = 9,
        Angle = 56,
        InnerAngle = 16,
    };

    protected override LightingConfig Lighting => Shifts.IsOvertime ? NightLighting : DayLighting;

    // What faces down is overhead.
    LightingConfig DayLighting =>
        new LightingConfig { _MainLights = [new(_workLamp)] }
            .WithAmbient("#DCE4FA", "#93A9DE", "#776ECB", 0.56f)
            .WithKey("#FFEED0", 0.36f, bounce: 0.2f)
            .WithLinearFog("#8FB4DC", 3.5f, 30);

    LightingConfig NightLighting =>
        new LightingConfig { _MainLights = [new(_workLamp)] }
            .WithAmbient("#CFCBEA", "#A9A6D6", "#8A88C4", 0.36f)
            .WithKey("#D8D4F4", 0.08f, bounce: 0.1f)
            .WithLinearFog("#2A2850", 4, 30);

    void PlaceWorkLamp()
    {
        var (from, to) = (new Vector3(0, 1.7f, 1.5f), new Vector3(0, -2.2f, 2.4f));
        Place("Work lamp", Locator("end_wall"), _workLamp).Transform.SetLocalPose(from, Rotations.Look(to - from, Vector3.UnitY));
    }

    /// <summary>The walls are more saturated at night: each deck has its colour, which tells where up is, and dim light dulls it.</summary>
    void ChooseWalls()
    {
        Locator("walls_day").Object.OnlyByDay();
        Locator("walls_night").Object.OnlyInOvertime();
    }
}
