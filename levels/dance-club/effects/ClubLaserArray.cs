/// <summary>Beams that swing on the beat. They show only while there is music, and fog in the air.</summary>
internal sealed class ClubLaserArray : Component
{
    const float FADE_TIME = 3; // seconds
    const int MIN_ANGLE = -150; // degrees
    const int MAX_ANGLE = -30; // degrees
    const float LENGTH = 7; // metres of the model

    /// <summary>One for each beam. They turn about their own X axis.</summary>
    internal required IReadOnlyList<Renderer> _laserLineRenderers;

    [Hears]
    internal BasicEventData? _onFogMachineAttach,
        _onFogMachineDetach,
        _onBeatEvent;

    [Hears]
    internal BoolEventData? _onMusicPlaying;
    internal AttachPointData? _smokeMachineAttachPoint;

    /// <summary>The beams swing to their new direction instead of jumping there.</summary>
    internal bool _smoothChange = true;

    internal float _smoothTransitionTime = 0.3f; // seconds

    /// <summary>The player is where the beams can be seen, so it matters where they end.</summary>
    internal bool _isInView = true;

    ItemAttachPoint? _SmokeAttachPoint;
    bool _hasMusic;
    float _currentVisibility;

    bool HasSmoke => _SmokeAttachPoint is not { HasMaxObjectsAttached: false };

    public void SetVisibility(float visibility)
    {
        _currentVisibility = visibility;
        foreach (var beam in _laserLineRenderers)
            beam.SetInstancedProperty(ShaderProps.VISIBILITY, _currentVisibility);
    }

    protected override void OnCreate() =>
        _SmokeAttachPoint = _smokeMachineAttachPoint is null ? null : AttachPointManager.GetAttachPoint(_smokeMachineAttachPoint);

    protected override void OnEnable()
    {
        Hear(_onFogMachineAttach, FadeIn);
        Hear(_onFogMachineDetach, FadeOut);
        Hear(_onBeatEvent, OnBeat);
        Hear(_onMusicPlaying, OnMusicPlaying);
    }

    protected override void OnStart() => StartRoutine(HideWithoutSmoke());

    IEnumerator HideWithoutSmoke()
    {
        yield return null;
        if (!HasSmoke)
            FadeOut();
    }

    void OnBeat()
    {
        // A foreach over the interface would leave an enumerator behind at each beat.
        for (var i = 0; i < _laserLineRenderers.Count; i++)
        {
            var beam = _laserLineRenderers[i];
            var rotation = Rotations.Euler(RandomSource.Gameplay.Range(MIN_ANGLE, MAX_ANGLE + 1), 0, 0);
            if (_smoothChange)
                Tween.LocalRotation(beam.Transform, rotation, _smoothTransitionTime).Ease(Ease.InQuad);
            else
                beam.Transform.LocalRotation = rotation;
        }
    }

    /// <summary>Also while the beams swing and the dancers move, each beam ends at what it meets.</summary>
    protected override void OnLate()
    {
        for (var i = 0; _isInView && i < _laserLineRenderers.Count; i++)
        {
            if (_laserLineRenderers[i] is { Enabled: true } beam)
                EndAtObstacle(beam.Transform);
        }
    }

    static void EndAtObstacle(Transform beam)
    {
        var length = Space.Raycast(beam.Position, beam.Forward, LENGTH, out var hit, GameLayers.Scenery, TriggerMode.Ignore)
            ? hit.Distance
            : LENGTH;
        beam.LocalScale = new Vector3(1, 1, length / LENGTH);
    }

    void OnMusicPlaying(bool isPlaying)
    {
        if (_hasMusic == isPlaying)
            return;

        _hasMusic = isPlaying;
        if (isPlaying)
            FadeIn();
        else
            SetBeamsEnabled(false);
    }

    void FadeIn()
    {
        if (!_hasMusic || !HasSmoke)
            return;

        SetVisibility(0);
        SetBeamsEnabled(true);
        Fade(0, 1);
    }

    void FadeOut() => Fade(1, 0).OnComplete(() => SetBeamsEnabled(false));

    Tween Fade(float from, float to)
    {
        Tween.Kill(this);
        return Tween.Value(from, to, FADE_TIME, SetVisibility).Ease(Ease.Linear).Target(this);
    }

    void SetBeamsEnabled(bool areEnabled)
    {
        foreach (var beam in _laserLineRenderers)
            beam.Enabled = areEnabled;
    }
}
