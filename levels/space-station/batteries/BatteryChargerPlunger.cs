using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>One of the charger's coloured plungers, which stays where the player leaves it: out or in.</summary>
internal sealed class BatteryChargerPlunger : Component
{
    public const int OUT = 0, IN = 1;                 // settle locations

    // Of the colour. More would burn them all to white.
    const float GLOW = 0.3f;

    internal required AnchoredInteractiveObject _InteractiveObject;
    internal SpriteRenderer? _ColorSprite;
    internal Renderer? _gooRenderer;

    public bool IsGrabbed { get; private set; }

    public void SetColor(Color color)
    {
        _ColorSprite?.Color = color;
        _gooRenderer?.SetInstancedProperty(ShaderProps.COLOR, color);
        _gooRenderer?.SetInstancedProperty(ShaderProps.EMISSION_COLOR, Color.FromVector(color.ToVector() * GLOW));
    }

    protected override void OnEnable()
    {
        _InteractiveObject.OnSelectByInteractor.AddCallback(OnPlayerSelect);
        _InteractiveObject.OnDeselectByInteractor.AddCallback(OnPlayerDeselect);
    }

    protected override void OnDisable()
    {
        _InteractiveObject.OnSelectByInteractor.RemoveCallback(OnPlayerSelect);
        _InteractiveObject.OnDeselectByInteractor.RemoveCallback(OnPlayerDeselect);
    }

    void OnPlayerSelect(VXInteractiveObjectBase plunger, VXInteractorBase hand) => IsGrabbed = true;

    void OnPlayerDeselect(VXInteractiveObjectBase plunger, VXInteractorBase hand) => IsGrabbed = false;
}
