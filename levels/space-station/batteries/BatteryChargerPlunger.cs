/// <summary>One of the charger's coloured plungers, which stays where the player leaves it: out or in.</summary>
internal sealed class BatteryChargerPlunger : Component
{
    // Settle locations.
    public const int OUT = 0,
        IN = 1;

    // Shares of the plunger's colour: in its glow, where more would burn them all to white, and in the goo without power.
    const float GLOW = 0.3f,
        DEAD_COLOR = 0.4f;

    static readonly Color _dead = Color.Hex("#3A3C50");

    internal required AnchoredInteractiveObject _InteractiveObject;
    internal SpriteRenderer? _ColorSprite;
    internal Renderer? _gooRenderer;

    Color _color;
    bool _isLit;

    public bool IsGrabbed { get; private set; }

    public void SetColor(Color color)
    {
        _color = color;
        _ColorSprite?.Color = color;
        ShowColor();
    }

    /// <summary>Lights the goo while the charger has power.</summary>
    public void SetLit(bool isLit)
    {
        _isLit = isLit;
        ShowColor();
    }

    protected override void OnEnable()
    {
        Hear(_InteractiveObject.OnSelectByInteractor, OnPlayerSelect);
        Hear(_InteractiveObject.OnDeselectByInteractor, OnPlayerDeselect);
    }

    void ShowColor()
    {
        _gooRenderer?.SetInstancedProperty(ShaderProps.COLOR, _isLit ? _color : Color.Lerp(_dead, _color, DEAD_COLOR));
        _gooRenderer?.SetInstancedProperty(ShaderProps.EMISSION_COLOR, _isLit ? Color.FromVector(_color.ToVector() * GLOW) : Color.BLACK);
    }

    void OnPlayerSelect(VXInteractiveObjectBase plunger, VXInteractorBase hand) => IsGrabbed = true;

    void OnPlayerDeselect(VXInteractiveObjectBase plunger, VXInteractorBase hand) => IsGrabbed = false;
}
