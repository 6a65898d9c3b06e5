/// <summary>
/// The cabin's own light, for surfaces with <see cref="Surface.CABIN"/>. Open doors blend it towards the floor's ambient light.
/// </summary>
internal sealed class ElevatorLighting : Component
{
    /// <summary>The share of the floor's light with the doors fully open.</summary>
    const float DOOR_OPEN_AMT_MULTIPLIER = 0.5f;

    /// <summary>Gives the key light's direction and colour. It is switched off, so that it lights nothing outside the cabin.</summary>
    internal Light? _DirectionalLight;

    internal Color _AmbientSky = Color.WHITE,
        _AmbientEquator = Color.WHITE,
        _AmbientGround = Color.WHITE;

    /// <summary>Metres on either side of the doorway over which the two lights mix.</summary>
    internal float _elevatorLightingBlendDistance = 1;

    static readonly Color _festiveSky = Color.Hex("#FFE9BE"),
        _festiveEquator = Color.Hex("#FFC994"),
        _festiveGround = Color.Hex("#D98E7E");

    ElevatorDoors? _doors;
    float _currentDoorOpenAmt;

    /// <summary>From 0, the usual light, to 1, a warm glow for a moment of joy.</summary>
    public float Festivity
    {
        get;
        set
        {
            field = value;
            UpdateColors();
        }
    }

    protected override void OnCreate()
    {
        Shader.Globals.Set(ShaderProps.G_ELEVATOR_LIGHTING_BLEND_DISTANCE, _elevatorLightingBlendDistance);
        if (_DirectionalLight is not { } light)
            return;

        Shader.Globals.Set(ShaderProps.G_ELEVATOR_LIGHT_DIRECTION, light.Transform.Forward);
        Shader.Globals.Set(ShaderProps.G_ELEVATOR_LIGHT_COLOR, Color.FromVector(light.Color.ToVector() * light.Intensity));
        light.Enabled = false;
    }

    protected override void OnEnable()
    {
        _doors = ElevatorManager.ActiveElevator?.Doors;
        if (_doors is null)
            return;

        _doors.OnMove.Subscribe(OnDoorsMove);
        Hear(VXEnvironmentSettings.OnAmbientSettingsUpdated, UpdateColors);
    }

    protected override void OnStart() => UpdateColors();

    protected override void OnDisable()
    {
        _doors?.OnMove.Unsubscribe(OnDoorsMove);
    }

    void OnDoorsMove(float openAmount)
    {
        _currentDoorOpenAmt = DOOR_OPEN_AMT_MULTIPLIER * openAmount;
        UpdateColors();
    }

    void UpdateColors()
    {
        Set(ShaderProps.G_ELEVATOR_AMBIENT_SKY, _AmbientSky, _festiveSky, SceneLighting.SkyColor);
        Set(ShaderProps.G_ELEVATOR_AMBIENT_EQUATOR, _AmbientEquator, _festiveEquator, SceneLighting.EquatorColor);
        Set(ShaderProps.G_ELEVATOR_AMBIENT_GROUND, _AmbientGround, _festiveGround, SceneLighting.GroundColor);

        // Some floors have a cool light, which would turn the glow grey.
        void Set(int property, Color cabin, Color festive, Color floor) =>
            Shader.Globals.Set(property, Color.Lerp(Color.Lerp(cabin, floor, _currentDoorOpenAmt), festive, Festivity));
    }
}
