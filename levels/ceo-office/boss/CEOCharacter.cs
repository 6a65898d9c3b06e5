/// <summary>
/// The CEO at his desk. He takes the key and the cube into his right hand, and his wish for growth ends the peace of the house: shackles of
/// light bind him, the cube leaves his hand, and he rises until all is white.
/// </summary>
internal sealed class CEOCharacter : TalkingCharacter
{
    /// <summary>The whiteout of the spell.</summary>
    public static readonly Color FADE_COLOR = new(0.9899095f, 0.6603774f, 1, 1);

    const int DEFAULT_MATERIALS = 0,
        TRANSFORMATION_MATERIALS = 1,
        SOOTY_MATERIALS = 2;

    internal required ConditionChecker _PlayerAtDeskCondition;
    internal required MacGuffinRoster _MacGuffinRoster;
    internal required CharacterData _CEOZedAveveData;
    internal required VXInstanceIDData _SpellBookID;

    /// <summary>The CEO isn't ready for the errand before the player has talked to all of them.</summary>
    internal CharacterData[] _TestSubjectsData = [];

    // These belong to the CEO's model, and are set once it is placed.
    internal MaterialSwapper _MaterialSwapper = null!;
    internal ParticleSystemController _MagicParticlesController = null!;
    internal Renderer[] _BodyRenderers = [];

    /// <summary>The top of the CEO's hat, where Perk sits.</summary>
    [RequiredField]
    internal Transform _ZedAveveAttachLocation = null!;

    /// <summary>A child of the CEO's object, to whose place the cube rises.</summary>
    internal Transform _PuzzleCubeFloatLocation = null!;

    internal readonly Listeners _Listeners = new();
    internal readonly Delegates _Delegates = new();

    TestSubjectCharacter?[] _TestSubjects = [];
    AttachableItem? _PuzzleCube,
        _MagicKey;
    CEOZedAveveCharacter? _CEOZedAveve;
    SpellBook? _SpellBook;
    CharacterAnimEventsAudio? _animEventsAudio;
    bool _isPlayerAtDesk;

    public enum State
    {
        Normal = 0,
        Possessed = 1,
        Giant = 2,
        Cured = 3,
    }

    /// <summary>The spell has taken hold of the CEO.</summary>
    public static VXCallback OnTransformationBegin => Run.Get<Callbacks>().TransformationBegin;

    /// <summary>Behind the whiteout: everybody present gets what they asked for.</summary>
    public static VXCallback OnEndingScenarioStart => Run.Get<Callbacks>().EndingScenarioStart;

    public State CurrentState => (State)CurrentStateIndex;

    public CEOAnim Anim { get; private set; } = null!;

    public Transform ZedAveveAttachLocation => _ZedAveveAttachLocation;

    ItemAttachPoint? RightHandPoint => GetBodyAttachPoint(BodyPart.HandRight);

    Transform RightHand => BodyRefs.GetBodyPart(BodyReferences.Part.HandRight) ?? Transform;

    public void PickUpZedAveve()
    {
        if (_CEOZedAveve is not { } pet)
            return;

        VXAudioManager.PlaySound3DFollowTransform("zedAveve_surprise", pet.Transform);
        pet.Transform.SetParent(BodyRefs.GetBodyPart(BodyReferences.Part.HandLeft));
    }

    public void PutAwayZedAveve()
    {
        _CEOZedAveve?.Transform.SetParent(null);
        _CEOZedAveve?.ToggleVisibility(false);
    }

    /// <summary>Hops from the desk to the visitors' side. The clip hops on the spot.</summary>
    public IEnumerator HopDown()
    {
        const float START = 0.4f; // seconds
        const float TIME = 0.4f; // seconds
        Anim.SetTrigger(TextHash.Of(CEOGraph.HOP));
        var (desk, landing) = (Transform.Position, new Vector3(-1.15f, 0, 6.1f));
        Tween.Path(Transform, [Vector3.Lerp(desk, landing, 0.4f) with { Y = desk.Y + 0.4f }, landing], TIME).Delay(START);
        yield return VXYielders.WaitForSeconds(CEOGraph.HOP_TIME);
    }

    public void PlayNextSpellBookAnim() => _SpellBook?.MoveToNextState();

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        if (CurrentState is State.Giant or State.Cured)
            ToggleVisibility(CurrentState == State.Cured);
    }

    protected override void InitAnimReferences() => Anim = (CEOAnim)_Anim;

    protected override void OnCreate()
    {
        base.OnCreate();
        OwnedSMB<CEOCharacter>.Initialise(Anim.GetAnimator()!, this);
        _PuzzleCube = FindTrophy(MacGuffinData.MacGuffinType.PuzzleCube);
        _MagicKey = FindTrophy(MacGuffinData.MacGuffinType.Key);
        _CEOZedAveve = CharacterManager.GetCharacter<CEOZedAveveCharacter>(_CEOZedAveveData);
        _SpellBook = VXInstanceIDManager.GetComponentOnObject<SpellBook>(_SpellBookID);
        _TestSubjects = [.. _TestSubjectsData.Select(CharacterManager.GetCharacter<TestSubjectCharacter>)];
        _animEventsAudio = Anim.GetAnimator()!.Object.Get<CharacterAnimEventsAudio>();
    }

    protected override void OnEnable()
    {
        Hear(RightHandPoint?.OnItemAttached, OnItemPutInHand);
        Hear(RightHandPoint?.OnItemDetached, OnItemTakenFromHand);
        Hear(_PlayerAtDeskCondition.OnConditionsUpdated, OnPlayerAtDeskUpdated);
        Hear(_Listeners.OnEnableHandAttachPoint, EnableHandAttachPoint);
        Hear(_Listeners.OnEnableSelectionForItemInHand, EnableSelectionForItemInHand);
        Hear(_Listeners.OnFallThroughPortal, OnFallThroughPortal);
        Hear(_Listeners.OnResetToDefaultMaterials, OnResetToDefaultMaterials);
    }

    AttachableItem? FindTrophy(MacGuffinData.MacGuffinType type) =>
        _MacGuffinRoster.GetMacGuffinOfType(type)._ceoOfficeItemData is { } kind
            ? ItemManager.GetComponentOnItem<AttachableItem>(kind)
            : null;

    // ---- the errands

    void OnPlayerAtDeskUpdated(bool isAtDesk)
    {
        _isPlayerAtDesk = isAtDesk;
        if (_isPlayerAtDesk && CurrentState == State.Normal && HasEveryTestSubjectTalked())
            _Delegates.OnTestReady?.Invoke();
    }

    bool HasEveryTestSubjectTalked() =>
        Array.TrueForAll(_TestSubjects, static subject => subject?.CurrentState == TestSubjectCharacter.State.TalkedToPlayer);

    void OnItemPutInHand(AttachableItem item)
    {
        if (item == _PuzzleCube)
            _Delegates.OnReceivePuzzleCube?.Invoke();
        else if (item == _MagicKey)
            _Delegates.OnReceiveKey?.Invoke();

        RightHandPoint?.Deactivate();
    }

    void OnItemTakenFromHand(AttachableItem item)
    {
        if (item == _MagicKey)
            _Delegates.OnKeyTakenFromHand?.Invoke();
    }

    void EnableHandAttachPoint() => RightHandPoint?.Activate();

    void EnableSelectionForItemInHand() => RightHandPoint?.SetAttachedObjectsSelectable(true);

    void OnFallThroughPortal() => _MaterialSwapper.SwapToMaterialSet(SOOTY_MATERIALS);

    void OnResetToDefaultMaterials() => _MaterialSwapper.SwapToMaterialSet(DEFAULT_MATERIALS);

    // ---- the possession

    /// <summary>Called once by the clip that casts the spell.</summary>
    internal void OnSpellCastingStart() => StartRoutine(BecomePossessed().WithoutSaving().WithoutTeleporting());

    /// <summary>A hop out of the room would leave the spell half cast, and nothing would finish it.</summary>
    IEnumerator BecomePossessed()
    {
        _Delegates.OnActivateShackleRight?.Invoke();
        VXAudioManager.PlaySound3DAtTransform("Spell_Shackle", RightHand);
        yield return VXYielders.WaitForSeconds(0.5f);

        Anim.ActivateSpell();
        yield return VXYielders.WaitForSeconds(3.25f);

        LetCubeFloat();
        OnTransformationBegin.Run();
        SetState((int)State.Possessed);
        _MagicParticlesController.Play();
        SetTransformationMaterialVisibility(0);
        _MaterialSwapper.SwapToMaterialSet(TRANSFORMATION_MATERIALS);
        Tween.Value(0, 1, 3, SetTransformationMaterialVisibility).Ease(Ease.Linear).Target(this);
        var rise = Tween.Position(Transform, Transform.Position + Vector3.UnitY, 5).Ease(Ease.InOutSine).Delay(3);
        VXAudioManager.PlaySound3DAtTransform("Spell_Explode", Transform, delay: 1.7f);
        yield return VXYielders.WaitForSeconds(3);

        var whiteout = VXAudioManager.PlaySound3DAtTransform("Spell_Whiteout", Transform);
        _animEventsAudio?.PlayImportantVO("CEO_SurgePower_Chant");
        yield return rise;

        // The spell's last word is in another voice, and cuts into the CEO's chant.
        _animEventsAudio?.PlayImportantVO("CEO_SurgePower_Chant_Evil");
        VXFade.FadeOut(1.5f, FADE_COLOR, ignoreTimestep: true);
        while (VXFade.IsFading())
            yield return null;

        whiteout?.FadeOut(1.5f);
        _MaterialSwapper.SwapToMaterialSet(DEFAULT_MATERIALS);
        // The spell's material rises with it, but all others fade: the CEO comes back without a load in between.
        SetTransformationMaterialVisibility(1);
        _MagicParticlesController.Stop(waitForAllParticlesToDieBeforeDisabling: false);
        _PuzzleCube?.Object.ActiveSelf = false;
        OnEndingScenarioStart.Run();
        _Delegates.OnEndingScenarioStart?.Invoke();
        SetState((int)State.Giant);
    }

    void LetCubeFloat()
    {
        if (_PuzzleCube is not { } cube)
            return;

        cube.ForceDetach(useAttachTimeout: true);
        cube.SetActive(false);
        cube.InteractiveObject.SetKinematic(true, applyChachedVelocities: false);
        cube.Transform.SetParent(Transform);
        Tween.LocalPosition(cube.Transform, _PuzzleCubeFloatLocation.LocalPosition, 2).Ease(Ease.InOutSine);
    }

    void SetTransformationMaterialVisibility(float visibility)
    {
        foreach (var renderer in _BodyRenderers)
            renderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);
    }

    sealed class Callbacks
    {
        public VXCallback TransformationBegin { get; } = new();
        public VXCallback EndingScenarioStart { get; } = new();
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnEnableHandAttachPoint,
            OnEnableSelectionForItemInHand,
            OnFallThroughPortal,
            OnResetToDefaultMaterials;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnReceiveKey,
            OnReceivePuzzleCube,
            OnTestReady,
            OnEndingScenarioStart,
            OnKeyTakenFromHand,
            OnActivateShackleRight;
    }
}
