/// <summary>Dims the room's lights and changes the music's tempo, driven by the desk's lever and dial.</summary>
internal sealed class RoomControls : Component
{
    const float FADE_SECONDS = 0.6f;
    const float DIMMED_AMBIENT = 0.45f;                 // fraction of the room's ambient light

    float _baseAmbient, _brightness = 1;
    readonly List<float> _baseIntensities = [];

    public required IReadOnlyList<Light> Lamps { get; init; }

    /// <summary>The halos around the lamps, hidden while the room is dimmed.</summary>
    public required SceneObject Glow { get; init; }

    internal readonly Listeners _Listeners = new();

    protected override void OnCreate()
    {
        _baseAmbient = SceneLighting.AmbientIntensity;
        _baseIntensities.AddRange(Lamps.Select(static lamp => lamp.Intensity));
    }

    protected override void OnEnable()
    {
        _Listeners.OnLightSet?.Subscribe(SetLight);
        _Listeners.OnTempoSet?.Subscribe(SetTempo);
    }

    protected override void OnDisable()
    {
        _Listeners.OnLightSet?.Unsubscribe(SetLight);
        _Listeners.OnTempoSet?.Unsubscribe(SetTempo);
    }

    /// <param name="settleIndex">The lever's rest position: 0 pulled and dark, 1 bright.</param>
    void SetLight(int settleIndex)
    {
        Tween.Kill(Id);
        Tween.Of(this, static room => room._brightness, static (room, value) => room.SetBrightness(value), settleIndex, FADE_SECONDS).Ease(Ease.InOutSine).Id(Id);
    }

    static void SetTempo(float angle, float normalized) => Music.Voice?.Pitch = MathF.Pow(2, normalized - 0.5f);

    void SetBrightness(float brightness)
    {
        _brightness = brightness;
        SceneLighting.AmbientIntensity = _baseAmbient * float.Lerp(DIMMED_AMBIENT, 1, brightness);
        for (var i = 0; i < Lamps.Count; i++)
            Lamps[i].Intensity = _baseIntensities[i] * brightness;

        Glow.ActiveSelf = brightness > 0.5f;
    }

    internal sealed class Listeners
    {
        public IntEventData? OnLightSet;
        public TwoFloatEventData? OnTempoSet;
    }
}
