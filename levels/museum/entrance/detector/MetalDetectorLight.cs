/// <summary>The row of lamps over the detector. All of them light up for metal, the first few for a pass, one after the other.</summary>
internal sealed class MetalDetectorLight : Component
{
    static readonly Color _unlit = Color.Hex("#808080");

    /// <summary>In the order in which they light up.</summary>
    internal required Renderer[] _lightRenderers;

    /// <summary>One for each lamp.</summary>
    internal required Color[] _colors;

    internal int _passLights = 2;
    internal float _timePerLight = 0.025f; // seconds
    internal required Listeners _listeners;

    Routine? _activeLightRoutine;

    protected override void OnCreate()
    {
        for (var i = 0; i < _lightRenderers.Length; i++)
            SetColor(i, _unlit);
    }

    protected override void OnEnable()
    {
        Hear(_listeners.OnMetalDetected, OnMetalDetected);
        Hear(_listeners.OnNoMetalDetected, OnNoMetalDetected);
        Hear(_listeners.OnNeutral, OnNeutral);
    }

    void OnMetalDetected() => Play(LightUp(_lightRenderers.Length));

    void OnNoMetalDetected() => Play(LightUp(_passLights));

    void OnNeutral() => Play(GoOut());

    void Play(IEnumerator routine) => Restart(ref _activeLightRoutine, routine);

    IEnumerator LightUp(int count)
    {
        for (var i = 0; i < _lightRenderers.Length; i++)
        {
            SetColor(i, i < count ? _colors[i] : _unlit);
            yield return VXYielders.WaitForSeconds(_timePerLight);
        }
    }

    IEnumerator GoOut()
    {
        for (var i = _lightRenderers.Length - 1; i >= 0; i--)
        {
            SetColor(i, _unlit);
            yield return VXYielders.WaitForSeconds(_timePerLight);
        }
    }

    void SetColor(int lamp, Color color) => _lightRenderers[lamp].SetInstancedProperty(ShaderProps.COLOR, color);

    internal sealed class Listeners
    {
        public required BasicEventData OnMetalDetected,
            OnNoMetalDetected,
            OnNeutral;
    }
}
