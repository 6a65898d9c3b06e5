// The station's power: a battery from the charger, the way into the reactor, and its tuning.
internal sealed partial class Walkthrough
{
    /// <summary>
    /// At the charger, with a battery in hand: pushes the plungers of the colours that the player has seen in the lift's hatch,
    /// then the button.
    /// </summary>
    internal void ChargeSmallBattery(IEnumerable<Color> recipe)
    {
        Player.PutOn("charger_ring");
        Color[] plungers =
        [
            .. Enumerable
                .Range(0, 2 * BatteryCharger.PLUNGERS_PER_ROW)
                .Select(static index => Visit.FindObject($"plunger_{index}_goo").Get<Renderer>()!.Properties.GetColor(ShaderProps.COLOR)),
        ];
        PushPlungers(recipe.Select(colour => Array.IndexOf(plungers, colour)));
        Player.Grab("small_battery");
        EndStep();
    }

    /// <summary>At the keypad: enters the code that the player has seen.</summary>
    internal void EnterReactorRoom(IEnumerable<int> code)
    {
        foreach (var key in code)
            PushKey(key);

        Visit.Wait(2.2f);
        Player.TeleportTo("SpaceStation_Reactor");
        EndStep();
    }

    /// <summary>In the reactor's room, with the big battery in hand.</summary>
    internal void StartReactor()
    {
        Player.PutOn("compartment_ring");
        EndStep();
    }

    /// <summary>Puts the bulb in its socket and slides the handle until it is green.</summary>
    internal void TuneReactor()
    {
        Player.PutOn("socket_ring");
        var bulb = Visit.Find<Lightbulb>();
        Player.Hold("reactor_handle");
        // Pulls first, then pushes: somebody may have moved the handle before.
        for (var way = 0; way < 180 && !IsGreen(bulb); way++)
        {
            Player.Desk.MoveMouse(0, way < 60 ? -12 : 12);
            Visit.Wait(0.25f);
        }

        Player.Release();
        Assert.True(IsGreen(bulb), "The bulb is green when the handle is let go");
        EndStep();
    }

    static bool IsGreen(Lightbulb bulb) => bulb._PointLight is { Enabled: true, Color: { G: > 0.8f, R: < 0.6f } };

    internal void PushKey(int index)
    {
        Player.Click($"key_{index}");
        Visit.Wait(0.4f);
    }

    internal void PushPlungers(IEnumerable<int> plungers)
    {
        foreach (var index in plungers)
            Player.Click($"plunger_{index}");

        Player.Click("charger_button");
        Visit.Wait(2.6f);
    }
}
