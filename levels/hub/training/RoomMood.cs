/// <summary>Dims the room, and lets the music go faster or slower.</summary>
internal sealed class RoomMood : Component
{
    const float SECONDS = 0.6f;
    const float DARK = 0.45f;                 // of the light of the place

    float _ambient, _brightness = 1;
    readonly List<float> _intensities = [];

    public required IReadOnlyList<Light> Lamps { get; init; }

    /// <summary>What hangs around the lamps as long as they shine.</summary>
    public required SceneObject Glow { get; init; }

    internal readonly Listeners _Listeners = new();

    protected override void OnCreate()
    {
        _ambient = Surroundings.Ambient;
        _intensities.AddRange(Lamps.Select(static lamp => lamp.Intensity));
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

    /// <param name="end">Of the lever: 0 pulled and dark, 1 bright.</param>
    void SetLight(int end)
    {
        Tween.Kill(Id);
        Tween.Of(this, static room => room._brightness, static (room, value) => room.Shine(value), end, SECONDS).Ease(Ease.InOutSine).Id(Id);
    }

    static void SetTempo(float angle, float share) => Music.Voice?.Pitch = MathF.Pow(2, share - 0.5f);

    void Shine(float brightness)
    {
        _brightness = brightness;
        Surroundings.Ambient = _ambient * float.Lerp(DARK, 1, brightness);
        for (var i = 0; i < Lamps.Count; i++)
            Lamps[i].Intensity = _intensities[i] * brightness;

        Glow.ActiveSelf = brightness > 0.5f;
    }

    internal sealed class Listeners
    {
        public IntEventData? OnLightSet;
        public TwoFloatEventData? OnTempoSet;
    }
}
