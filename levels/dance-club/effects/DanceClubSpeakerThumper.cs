/// <summary>Makes the cones of the speakers jump on every beat.</summary>
internal sealed class DanceClubSpeakerThumper : Component
{
    const float OUT_TIME = 0.05f; // seconds
    const float BACK_TIME = 0.1f; // seconds

    internal required Renderer[] _Renderers;
    internal readonly Listeners _Listeners = new();

    readonly Action<float> _setScale;

    Tween _thumpSequence;

    public DanceClubSpeakerThumper() => _setScale = SetScale;

    protected override void OnEnable()
    {
        Hear(_Listeners.OnMusicBeat, OnMusicBeat);
        Hear(_Listeners.OnMusicStopped, OnMusicStopped);
    }

    /// <summary>A beat during a thump doesn't restart it.</summary>
    void OnMusicBeat(int beat)
    {
        if (!_thumpSequence.IsPlaying)
            _thumpSequence = Tween
                .Value(0, 1, OUT_TIME, _setScale)
                .Ease(Ease.OutBack)
                .Then(Tween.Value(1, 0, BACK_TIME, _setScale).Ease(Ease.OutBack))
                .Target(this);
    }

    /// <summary>The cones come to rest at once, ready for the next record.</summary>
    void OnMusicStopped()
    {
        _thumpSequence.Kill();
        SetScale(0);
    }

    void SetScale(float scale)
    {
        foreach (var renderer in _Renderers)
            renderer.SetInstancedProperty(ShaderProps.SCALE, scale);
    }

    internal sealed class Listeners
    {
        /// <summary>Raised with the beat's number.</summary>
        public IntEventData? OnMusicBeat;

        public BasicEventData? OnMusicStopped;
    }
}
