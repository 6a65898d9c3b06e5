/// <summary>
/// Bud, of the snack bar, who asks for the next level and gets it: he vanishes into a video game. Once that is won he comes out of the
/// television, with his hair alight and a bee's stingers in his hem.
/// </summary>
internal sealed class BudTestSubjectCharacter : TestSubjectCharacter
{
    /// <summary>Seconds from the won game until Bud begins to take shape.</summary>
    public const float TIME_TO_ARRIVAL = ARRIVAL_DELAY + TUBE_FADE_IN;

    const float ARRIVAL_DELAY = 0.5f; // seconds, as all below
    const float TUBE_FADE_IN = 1;
    const float PHASE_IN = 2;
    const float FADE_OUT = 0.5f;
    const float ZAP_VOLUME = 0.5f; // while Bud takes shape
    /// <summary>
    /// How far the tube goes back from full visibility while Bud takes shape.
    /// </summary>
    const float TUBE_VISIBILITY = 0.658f;

    [SoundName]
    const string ZAP_START = "TV_Zap_Start",
        ZAP_LOOP = "TV_Zap_Loop",
        PHASE_IN_SOUND = "Bud_Phase_In",
        PHASE_FINISH = "Bud_Phase_Finish",
        MISERY = "VO_ButterGuy_Misery";

    internal required ButterGuyHairFlames _HairFlames;
    internal required ItemData _ButterData;

    /// <summary>Where Bud lands when he comes out of the game.</summary>
    internal required VXInstanceIDData _EscapedFromGameLocationID;

    internal required ItemData _BeeStingerItemData;
    internal required ItemAttachPoint[] _BeeStingerAttachPoints;

    /// <summary>The butter in Bud's hand, until the spell.</summary>
    internal required SceneObject _HeldButterObj;

    internal required VXInstanceIDData _WarpTubeData;
    internal required RendererGroup[] _WarpRendererGroups;
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// These three are looked up in OnCreate and may be missing, so each use allows for null.
    /// </summary>
    CEOOfficeButter? _ButterItem;
    Transform? _EscapedFromGameLocation;
    TVWarpTube? _WarpTube;
    AttachableItem[] _beeStingers = [];

    public BudTestSubjectAnim Anim { get; private set; } = null!;

    /// <summary>
    /// The base goes first, as everything after it reads CurrentState. Butter is in his hand only
    /// in Waiting and TalkedToPlayer. Trapped hides him, and Released puts him at his landing
    /// place.
    /// </summary>
    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        _HeldButterObj.ActiveSelf = CurrentState is State.Waiting or State.TalkedToPlayer;
        if (CurrentState == State.Trapped)
            ToggleVisibility(false);

        if (CurrentState != State.Released)
            return;

        // Moved before he is shown, so that he isn't seen in the old place. With no such place he
        // stays where he is.
        if (_EscapedFromGameLocation is { } place)
            Transform.SetPose(place.Position, place.Rotation);

        ToggleVisibility(true);
    }

    /// <summary>
    /// A restored game doesn't go through WarpOut, which otherwise lights the hair at its end, so
    /// the flames are lit here.
    /// </summary>
    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        if (CurrentState == State.Released)
            _HairFlames.Toggle(true);
    }

    /// <summary>
    /// The cast requires that Bud was built with a BudTestSubjectAnim; another type would throw.
    /// </summary>
    protected override void InitAnimReferences() => Anim = (BudTestSubjectAnim)_Anim;

    protected override void OnCreate()
    {
        base.OnCreate();
        _ButterItem = ItemManager.GetComponentOnItem<CEOOfficeButter>(_ButterData);
        _EscapedFromGameLocation = VXInstanceIDManager.GetObject(_EscapedFromGameLocationID)?.Transform;
        _WarpTube = VXInstanceIDManager.GetComponentOnObject<TVWarpTube>(_WarpTubeData);
        // No stingers at all gives an empty array, and items that can't be attached are left out.
        _beeStingers =
        [
            .. ItemManager.GetAllItemsOfType(_BeeStingerItemData)?.Select(static item => item.AttachableItem).OfType<AttachableItem>()
                ?? [],
        ];
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_Listeners.OnVideoGameWon, OnVideoGameWon);
    }

    protected override void OnEndingScenarioStart()
    {
        base.OnEndingScenarioStart();
        _ButterItem?.SetState(CEOOfficeButter.State.Enabled);
    }

    /// <summary>
    /// Released places and shows Bud at once, while WarpOut takes his materials to visibility 0 and
    /// then lets him take shape over time.
    /// </summary>
    void OnVideoGameWon()
    {
        AttachBeeStingers();
        StartRoutine(WarpOut().WithoutTeleporting());
        SetState(State.Released);
    }

    void AttachBeeStingers()
    {
        // Goes as far as the shorter array: three stingers and two points would attach two.
        for (var i = 0; i < Math.Min(_beeStingers.Length, _BeeStingerAttachPoints.Length); i++)
        {
            // The stingers start out disabled, so each is switched on before it is attached.
            _beeStingers[i].Object.ActiveSelf = true;
            _beeStingers[i].ForceAttach(_BeeStingerAttachPoints[i]);
            // Keeps the player from taking it while Bud takes shape. WarpOut releases the lock
            // with the same key, this.
            _beeStingers[i].InteractiveObject.LockSelection(this);
        }
    }

    /// <summary>
    /// With a tube, counted from the win: the tube fades in from 0.5 s to 1.5 s, Bud takes shape
    /// until 3.5 s, then the stingers are released and his hair burns. The first two waits add up
    /// to TIME_TO_ARRIVAL, which others use to time their own reaction, so keep them in step.
    /// </summary>
    IEnumerator WarpOut()
    {
        _HairFlames.Toggle(false);
        var renderers = Object.GetAllInChildren<Renderer>(includeInactive: true);
        // Done before the first wait, so that he is already at visibility 0 during the delay.
        foreach (var group in _WarpRendererGroups)
            group.Collect(renderers);

        yield return VXYielders.WaitForSeconds(ARRIVAL_DELAY);
        VXAudioManager.PlaySound3DAtTransform(ZAP_START, _WarpTube?.Transform);
        var zap = VXAudioManager.PlaySound3DAtTransform(ZAP_LOOP, _WarpTube?.Transform);
        yield return _WarpTube?.AnimateVisibility(1, TUBE_FADE_IN, Ease.Linear);

        VXAudioManager.PlaySound3DAtTransform(PHASE_IN_SOUND, _EscapedFromGameLocation);
        // Nothing waits for these fades. They run beside the tube's fade below, which has the same
        // length and easing and so times both.
        foreach (var group in _WarpRendererGroups)
            group.AnimateVisibility(1, PHASE_IN, Ease.InQuad);

        VXAudioManager.PlaySound3DAtTransform(PHASE_FINISH, _EscapedFromGameLocation);
        zap?.FadeTo(ZAP_VOLUME, PHASE_IN);
        yield return _WarpTube?.AnimateVisibility(TUBE_VISIBILITY, PHASE_IN, Ease.InQuad);

        zap?.FadeOut(FADE_OUT);
        _WarpTube?.AnimateVisibility(0, FADE_OUT, Ease.Linear);
        VXAudioManager.PlaySound3DAtTransform(MISERY, BodyRefs.GetBodyPart(BodyReferences.Part.Head));
        // The lock is lifted only now that he has taken shape.
        foreach (var stinger in _beeStingers)
            stinger.InteractiveObject.UnlockSelection(this);

        _HairFlames.Toggle(true);
    }

    /// <summary>The renderers with one material. A dissolving one takes its place while Bud takes shape.</summary>
    internal sealed class RendererGroup
    {
        internal required Material defaultMat,
            dissolveMat;

        readonly VisibilityFade _fade = new();

        /// <summary>
        /// Must run while the renderers still have defaultMat, as that is how they are found.
        /// Disabled ones are left out. The list is emptied first, so a repeated call doesn't gather
        /// a renderer twice.
        /// </summary>
        public void Collect(IEnumerable<Renderer> renderers)
        {
            _fade.Renderers.Clear();
            _fade.Renderers.AddRange(renderers.Where(renderer => renderer.Enabled && renderer.Material == defaultMat));
            SetMaterial(dissolveMat);
            _fade.SetVisibility(0);
        }

        /// <summary>Fades the group from its present visibility. At 0 it is no longer drawn.</summary>
        public void AnimateVisibility(float target, float duration, Ease ease)
        {
            // Fading in needs the dissolving material, even if the plain one had been put back.
            // Fading to 0 keeps whichever is there.
            if (target > 0)
                SetMaterial(dissolveMat);

            // Once fully shown, the group gets its plain material back.
            _fade.Animate(target, duration, ease, onShown: () => SetMaterial(defaultMat));
        }

        /// <summary>
        /// Reaches only what Collect has gathered; before that it does nothing.
        /// </summary>
        void SetMaterial(Material material)
        {
            foreach (var renderer in _fade.Renderers)
                renderer.Material = material;
        }
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnVideoGameWon;
    }
}

/// <summary>
/// Adds nothing to its base, but is the type that InitAnimReferences casts to.
/// </summary>
internal sealed class BudTestSubjectAnim : TalkingCharacterAnim;

/// <summary>
/// The type argument alone ties the base's events to Bud's character.
/// </summary>
internal sealed class BudTestSubjectAnimEvents : CharacterAnimEventsBase<BudTestSubjectCharacter>;
