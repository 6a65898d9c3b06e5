/*
 * Waits until popcorn can really be seen on the window, then runs a single timed jump from the hat
 * to the glass. Slide, power, activation and burn events all lead to the same check, which starts
 * the routine and announces it. The routine fades the music, plays the sounds, lets go of the
 * parent, and leaves the pose to the animator while tweens carry the body. Visibility and saved
 * state mirror each other, so a load brings back the one from the other.
 */
using static CEOOfficeProjectorSlidesData;

/// <summary>
/// Perk as a giant, which steers the giant CEO by the brim of the hat. Popcorn of its own size, shown on the whole window, makes it jump at
/// the glass.
/// </summary>
internal sealed class GiantCEOZedAveveCharacter : CharacterBase
{
    [SoundName]
    const string PURR = "ZedAveve_Window_Purr";

    [SoundName]
    const string JUMP = "ZedAveve_Window_Jump";

    [SoundName]
    const string FALL = "ZedAveve_Window_Fall";

    const float MUSIC_FADE_TIME = 1.33f; // seconds
    /// <summary>
    /// Seconds from the trigger, leap included: the glass is reached at 1.05, which leaves 6.95
    /// before the slide down counts as complete.
    /// </summary>
    const float JUMP_TIME = 8;

    // When the clip leaves the hat, and when it meets the glass.
    const float LEAP_START = 0.6f;
    internal const float LEAP_END = 1.05f;
    const float LEAP_HEIGHT = 1.1f; // metres above the straight way

    [RequiredField]
    internal Renderer _Renderer = null!;
    internal required VXInstanceIDData _CEOOfficeWindowID,
        _CEOOfficeProjectorID,
        _CEOOfficeProjectorScreenID;
    internal required CEOOfficeProjectorSlidesData _ProjectorSlides;
    internal readonly Delegates _Delegates = new();

    CEOOfficeWindow _Window = null!;
    CEOOfficeProjector _Projector = null!;
    CEOOfficeProjectorScreen _ProjectorScreen = null!;
    int _popcornSlideIndex;
    /// <summary>
    /// Shared by both ways to start the jump, so that one can't run beside the other.
    /// </summary>
    Routine? _jump;

    public enum State
    {
        Visible = 0,
        Hidden = 1,
    }

    public GiantCEOZedAveveAnim Anim { get; private set; } = null!;

    /// <summary>
    /// Any of the four may be the last to come true, which is why each has its event in OnEnable.
    /// </summary>
    bool IsPopcornOnWindow =>
        _Projector.CurrentSlideIndex == _popcornSlideIndex && _Projector.IsActive && _Projector.IsPowered && _ProjectorScreen.IsBurned;

    /// <summary>Jumps without being shown anything.</summary>
    public void JumpAtWindow() => StartOnce(ref _jump, Jump());

    public override void ToggleVisibility(bool visible)
    {
        base.ToggleVisibility(visible);
        SetState((int)(visible ? State.Visible : State.Hidden));
    }

    /// <summary>
    /// The way back from state to visibility: 0 shows it, any other index hides it and ends as
    /// Hidden.
    /// </summary>
    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        ToggleVisibility((State)stateIndex == State.Visible);
    }

    protected override void InitAnimReferences() => Anim = (GiantCEOZedAveveAnim)_Anim;

    protected override void OnCreate()
    {
        base.OnCreate();
        // These must be found here, before OnEnable subscribes to their events.
        _Window = VXInstanceIDManager.GetComponentOnObject<CEOOfficeWindow>(_CEOOfficeWindowID)!;
        _Projector = VXInstanceIDManager.GetComponentOnObject<CEOOfficeProjector>(_CEOOfficeProjectorID)!;
        _ProjectorScreen = VXInstanceIDManager.GetComponentOnObject<CEOOfficeProjectorScreen>(_CEOOfficeProjectorScreenID)!;
        // Just the first popcorn slide counts; a later one of that type would not set off the
        // jump.
        _popcornSlideIndex = _ProjectorSlides.GetFirstSlideIndexOfType(SlideType.Popcorn);
        _Renderer.SetInstancedProperty(ShaderProps.POINT_ON_PLANE, _Window.OutterWindowLocation.Position);
        _Renderer.SetInstancedProperty(ShaderProps.PLANE_NORMAL, _Window.OutterWindowLocation.Forward);
    }

    protected override void OnEnable()
    {
        Hear(_Projector.OnSlideUpdated, OnSlideUpdated);
        Hear(_Projector.OnPowerUpdated, OnProjectorUpdated);
        Hear(_Projector.OnActivationUpdated, OnProjectorUpdated);
        Hear(_ProjectorScreen.OnBurn, TryJumpAtWindow);
    }

    void OnSlideUpdated(int index) => TryJumpAtWindow();

    void OnProjectorUpdated(bool isOn) => TryJumpAtWindow();

    void TryJumpAtWindow()
    {
        // The projector reports its slide and its power in a row, and both mean the same jump.
        if (IsVisible && IsPopcornOnWindow && StartOnce(ref _jump, Jump()))
            _Delegates.OnPreJumpAtWindow?.Invoke();
    }

    IEnumerator Jump()
    {
        AreaAudioBase.FadeMusicOutHere(MUSIC_FADE_TIME);
        // About half of the 1.33 seconds of the fade, so the purr starts while the music is still
        // going down.
        yield return VXYielders.WaitForSeconds(0.66f);

        VXAudioManager.PlaySound3DAtTransform(PURR, Transform);
        yield return VXYielders.WaitForSeconds(1);

        VXAudioManager.PlaySound3DAtTransform(JUMP, Transform);
        _Delegates.OnJumpAtWindow?.Invoke();
        // Freed before the leap, or movements of the parent would still carry it along.
        Transform.SetParent(null);
        Anim.Jump();
        // Returns at once; the tweens run during the wait below.
        LeapTo(_Window.ZedAveveJumpDestination);
        yield return VXYielders.WaitForSeconds(JUMP_TIME);

        VXAudioManager.PlaySound3DAtVector3(FALL, Renderer.BoundsOf(Object).Centre);
        _Delegates.OnSlideDownWindowComplete?.Invoke();
    }

    /// <summary>The clip poses the body, and expects to be carried to the glass meanwhile.</summary>
    void LeapTo(Transform destination)
    {
        const float TIME = LEAP_END - LEAP_START;
        // Halfway and then up: between heights 2 and 4, the top is at 3 + 1.1 = 4.1.
        var top = Vector3.Lerp(Transform.Position, destination.Position, 0.5f) + LEAP_HEIGHT * Vector3.UnitY;
        Tween.Path(Transform, [top, destination.Position], TIME).Delay(LEAP_START);
        // Same delay and the same 0.45 seconds as the path, so it has finished turning just as it
        // lands.
        Tween.Rotation(Transform, destination.Rotation, TIME).Delay(LEAP_START);
    }

    internal sealed class Delegates
    {
        /// <summary>Perk has seen the popcorn.</summary>
        public BasicEventData? OnPreJumpAtWindow;

        /// <summary>
        /// The first comes 1.66 seconds into the routine, the second 8 seconds later.
        /// </summary>
        public BasicEventData? OnJumpAtWindow,
            OnSlideDownWindowComplete;
    }
}

internal sealed class GiantCEOZedAveveAnim : CharacterAnim
{
    protected override IEnumerable<int> RequiredParameters => [.. base.RequiredParameters, AnimHashIDs.JUMP_TRIGGER];

    public void Jump() => SetTrigger(AnimHashIDs.JUMP_TRIGGER);
}
