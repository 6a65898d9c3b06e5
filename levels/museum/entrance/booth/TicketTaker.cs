/// <summary>The booth's two lamps, one for each kind of ticket. One glows green for a moment when its ticket is accepted.</summary>
internal sealed class TicketTaker : Component
{
    const float GLOW_TIME = 2; // seconds

    internal required IndicatorLight _DinoLight,
        _EgyptLight;

    public void AcceptTicket(ItemData ticket)
    {
        (ticket == _DinoLight.TicketData ? _DinoLight : _EgyptLight).ToggleLight(true);
        CallLater(TurnLightsOff, GLOW_TIME);
    }

    public void ToggleLights(bool on)
    {
        _DinoLight.ToggleLight(on);
        _EgyptLight.ToggleLight(on);
    }

    public void TurnLightsOff() => ToggleLights(false);

    internal sealed class IndicatorLight(Renderer mesh, ItemData ticket)
    {
        static readonly Color _green = new(0, 1, 0);

        readonly Color _defaultLightColor = mesh.Material.Properties.GetColor(ShaderProps.EMISSION_COLOR);

        public ItemData TicketData => ticket;

        public void ToggleLight(bool on) => mesh.SetInstancedProperty(ShaderProps.EMISSION_COLOR, on ? _green : _defaultLightColor);
    }
}
