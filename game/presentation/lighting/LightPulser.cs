/// <summary>Flashes a light, and steps it and its glowing parts through colours, on channels such as the beats of a tune.</summary>
internal sealed class LightPulser : Component
{
    internal IReadOnlyList<Color> _colors = [];
    internal Renderer[] _renderers = [];

    /// <summary>Defaults to the light on this object.</summary>
    internal Light? _light;

    internal string _colorProperty = "_EmissionColor";
    internal float _intensityFadeTime = 0.5f; // seconds
    internal float _maxIntensity = 10,
        _minIntensity = 5;

    [Hears]
    internal BasicEventData? _intensityEvent,
        _colorEvent;

    [Hears]
    internal IntEventData? _intensityIntEvent,
        _colorIntEvent;

    int _index,
        _propID;
    Tween _pulse;

    /// <summary>Jumps to the maximum, and falls to the minimum.</summary>
    public void OnIntensity()
    {
        if (_light is null)
            return;

        _pulse.Kill();
        _light.Intensity = _maxIntensity;
        _pulse = Tween.Intensity(_light, _minIntensity, _intensityFadeTime);
    }

    public void OnIntensity(int _) => OnIntensity();

    /// <summary>Shows the next colour.</summary>
    public void OnColor()
    {
        if (_colors.Count == 0)
            return;

        _light?.Color = _colors[_index];
        _renderers.SetInstancedProperty(_propID, _colors[_index]);
        _index = (_index + 1) % _colors.Count;
    }

    public void OnColor(int _) => OnColor();

    protected override void OnCreate()
    {
        _light = _light ?? Object.Get<Light>();
        _propID = ShaderProperty.Id(_colorProperty);
    }

    protected override void OnEnable()
    {
        Hear(_intensityEvent, OnIntensity);
        Hear(_intensityIntEvent, OnIntensity);
        Hear(_colorEvent, OnColor);
        Hear(_colorIntEvent, OnColor);
    }
}
