/// <summary>
/// The CEO after his wish for growth. He rises outside the window with an earthquake, and floats there until he drops the cube.
/// </summary>
internal sealed class GiantCEOCharacter : CharacterBase
{
    [SoundName]
    const string EARTHQUAKE = "Spell_Earthquake";
    const float EARTHQUAKE_FADE_TIME = 1; // seconds

    /// <summary>Hovers above the giant's mitten. Set after placing the giant.</summary>
    [RequiredField]
    internal Animator _Cube = null!;

    internal MoveSettings _appearSettings = new(delay: 3, moveDistance: 12, duration: 5, Ease.OutSine);
    internal readonly Listeners _Listeners = new();

    public enum State
    {
        Invisible = 0,
        FloatingOutsideWindow = 1,
    }

    public GiantCEOAnim Anim { get; private set; } = null!;

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        if (stateIndex == (int)State.Invisible)
            ToggleVisibility(false);
    }

    protected override void InitAnimReferences() => Anim = (GiantCEOAnim)_Anim;

    protected override void OnEnable()
    {
        Hear(CEOCharacter.OnEndingScenarioStart, OnEndingScenarioStart);
        Hear(_Listeners.OnDropCube, DropCube);
    }

    /// <summary>In the scene the giant has already risen, which is right after a load.</summary>
    protected override void DetermineStartingVisibility()
    {
        if (!LoadedFromSave)
            ToggleVisibility(false);
    }

    void OnEndingScenarioStart()
    {
        SetState((int)State.FloatingOutsideWindow);
        StartRoutine(Appear());
    }

    IEnumerator Appear()
    {
        yield return null;
        var earthquake = Sound.Play(EARTHQUAKE);
        while (VXFade.IsFading())
            yield return null;

        var art = _ArtContainer!.Transform;
        art.LocalPosition = -_appearSettings.moveDistance * Vector3.UnitY;
        ToggleVisibility(true);
        yield return Tween
            .LocalPosition(art, Vector3.Zero, _appearSettings.duration)
            .Ease(_appearSettings.ease)
            .Delay(_appearSettings.delay);
        earthquake?.FadeOut(EARTHQUAKE_FADE_TIME);
    }

    void DropCube()
    {
        Anim.DropCube();
        // From here on it falls straight, whatever the mitten does.
        _Cube.Transform.SetParent(_ArtContainer!.Transform);
        _Cube.SetTrigger(AnimHashIDs.DROP_CUBE_TRIGGER);
    }

    /// <param name="delay">Seconds.</param>
    /// <param name="moveDistance">Metres from below.</param>
    /// <param name="duration">Seconds.</param>
    internal sealed record MoveSettings(float delay, float moveDistance, float duration, Ease ease);

    internal sealed class Listeners
    {
        public BasicEventData? OnDropCube;
    }
}

internal sealed class GiantCEOAnim : CharacterAnim
{
    protected override IEnumerable<int> RequiredParameters => [.. base.RequiredParameters, AnimHashIDs.DROP_CUBE_TRIGGER];

    public void DropCube() => SetTrigger(AnimHashIDs.DROP_CUBE_TRIGGER);
}
