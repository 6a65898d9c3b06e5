/// <summary>
/// The options drum: it turns one of its six faces to the player. It works in unscaled time, and starts on the first face.
/// </summary>
internal sealed class OptionsMenuController : Component
{
    /// <summary>The face that asks before a slot is deleted or the level is left. The lever doesn't reach it.</summary>
    public const int CONFIRMATION_SECTION = 5;

    const float FACE_ANGLE = 60; // degrees
    const float CLICK_ANGLE = 20; // degrees
    const float TURN_TIME = 0.5f; // seconds

    /// <summary>Turns about its local X axis.</summary>
    internal required Transform _drumTransform;

    internal required IReadOnlyList<OptionsMenuSection> _sections;

    /// <summary>Its first stop is at full travel.</summary>
    internal required AnchoredLever _sectionSlider;

    internal IReadOnlyList<ParticleSystem> _steamPuffs = [];
    internal readonly Listeners _listeners = new();

    Routine? _rotaryClickRoutine;

    /// <summary>The face that shows, or to which the drum is turning.</summary>
    public int CurrentSection { get; private set; }

    public bool IsTurning => Tween.IsTweening(_drumTransform);

    public void RotateDrum(int section, bool instantly)
    {
        Tween.Kill(_drumTransform);
        CurrentSection = section;
        foreach (var face in _sections)
            face.OnMove(instantly);

        var rotation = Rotations.Euler(section * FACE_ANGLE, 0, 0);
        if (instantly)
        {
            _drumTransform.LocalRotation = rotation;
            EnableCurrentSection(instantly: true);
            return;
        }

        Restart(ref _rotaryClickRoutine, PlayClicks());
        Tween
            .LocalRotation(_drumTransform, rotation, TURN_TIME)
            .Ease(Ease.OutQuad)
            .Unscaled()
            .OnComplete(() => EnableCurrentSection(instantly: false));
        foreach (var puff in _steamPuffs)
            puff.Play();

        VXAudioManager.PlaySound3DAtTransform("Options_Steam", Transform);
    }

    public void ShowDataDelete() => OnNavSectionChange(CONFIRMATION_SECTION);

    public void CancelDataDelete() => OnNavSectionChange(0);

    public void ResumeGame() => OptionsLoader.instance?.ResumeGame();

    protected override void OnEnable()
    {
        Hear(_listeners.navSettleData, OnNavSectionChange);
        Hear(_listeners.ShowDataDelete, ShowDataDelete);
        Hear(_listeners.CancelDataDelete, CancelDataDelete);
        Hear(_listeners.ResumeGame, ResumeGame);
        _sectionSlider.LoadedFromSave = true;
        _sectionSlider.SetCurrentMovementAmountFromSave(1, valueIsNormalized: true);
        RotateDrum(0, instantly: true);
    }

    protected override void OnDisable()
    {
        StopRoutine(_rotaryClickRoutine);
        Tween.Kill(_drumTransform);
    }

    void OnNavSectionChange(int section)
    {
        if (section != CurrentSection)
            RotateDrum(section, instantly: false);
    }

    void EnableCurrentSection(bool instantly)
    {
        foreach (var (index, face) in _sections.Index())
        {
            if (index == CurrentSection)
                face.OnSettleActive(instantly);
            else
                face.OnSettleInactive();
        }

        if (!instantly)
            VXAudioManager.PlaySound3DAtTransform("Options_ButtonPopUp", _drumTransform);
    }

    IEnumerator PlayClicks()
    {
        VXAudioManager.PlaySound3DAtTransform("Options_Spin_Start", _drumTransform);
        var lastClick = _drumTransform.Up;
        for (var end = Time.UnscaledNow + TURN_TIME; Time.UnscaledNow < end; )
        {
            if (Vectors.Angle(lastClick, _drumTransform.Up) > CLICK_ANGLE)
            {
                VXAudioManager.PlaySound3DAtTransform("Options_Spin", _drumTransform);
                lastClick = _drumTransform.Up;
            }

            yield return null;
        }
    }

    internal sealed class Listeners
    {
        /// <summary>The face that the lever has chosen.</summary>
        public IntEventData? navSettleData;

        public BasicEventData? ShowDataDelete,
            CancelDataDelete,
            ResumeGame;
    }
}
