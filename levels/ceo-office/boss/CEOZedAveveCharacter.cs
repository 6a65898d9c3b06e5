/// <summary>
/// Perk, the CEO's pet. It sleeps on the spell book, sits under its master's hat when the spell is cast, and ends up in the popcorn. The
/// CEO's clips pick it up and put it away.
/// </summary>
internal sealed class CEOZedAveveCharacter : CharacterBase
{
    internal required CharacterData _CEOData;
    internal required ItemData _MagicCubeData;

    /// <summary>Belongs to Perk's model, and is set once that is placed.</summary>
    [RequiredField]
    internal ParticleSystemController _HeartParticles = null!;

    /// <summary>Perk's pose on the CEO's head, before it crawls out.</summary>
    internal TransformSettings _CEOHeadAttachSettings = new();

    internal readonly Listeners _Listeners = new();

    CEOCharacter? _CEO;
    Item? _MagicCube;

    public enum State
    {
        Normal = 0,
        Hidden = 1,
        TrappedInPopcornMachine = 2,
    }

    public State CurrentState => (State)CurrentStateIndex;

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        switch (CurrentState)
        {
            case State.TrappedInPopcornMachine:
                ToggleVisibility(true);
                break;
            case State.Hidden:
                Transform.SetParent(null);
                ToggleVisibility(false);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _CEO = CharacterManager.GetCharacter<CEOCharacter>(_CEOData);
        _MagicCube = ItemManager.GetItem(_MagicCubeData);
        ToggleVisibility(false);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnSpellCastAttempt, AttachToCEOHead);
        Hear(_Listeners.OnCrawlOutOfHair, CrawlOutOfCEOHair);
        Hear(_Listeners.OnHide, Hide);
        Hear(_Listeners.OnMoveToPopcornMachine, MoveToPopcornMachine);
        Hear(_Listeners.OnHeartParticlesToggled, ToggleHeartParticles);
    }

    void AttachToCEOHead()
    {
        if (_CEO is null)
            return;

        Transform.SetParent(_CEO.ZedAveveAttachLocation);
        Transform.SetLocalPose(_CEOHeadAttachSettings.Position, _CEOHeadAttachSettings.Rotation);
        ToggleVisibility(true);
    }

    void CrawlOutOfCEOHair()
    {
        Tween.LocalPosition(Transform, Vector3.Zero, 1).Ease(Ease.OutSine).Target(this);
        VXAudioManager.PlaySound3DAtTransform("zedAveve_huh", Transform);
        if (_MagicCube is not null)
            LookAt?.OverrideTarget(_MagicCube.Transform);

        LookAt?.SetLookingAtPlayer(true, playerInPosition: true);
    }

    void Hide()
    {
        LookAt?.SetLookingAtPlayer(false, playerInPosition: false);
        SetState((int)State.Hidden);
    }

    void MoveToPopcornMachine() => SetState((int)State.TrappedInPopcornMachine);

    void ToggleHeartParticles(bool isOn)
    {
        if (isOn)
            _HeartParticles.Play();
        else
            _HeartParticles.Stop();
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnSpellCastAttempt,
            OnCrawlOutOfHair,
            OnHide,
            OnMoveToPopcornMachine;
        public BoolEventData? OnHeartParticlesToggled;
    }
}

/// <summary>Drives Perk's animator.</summary>
internal sealed class CEOZedAveveAnim : CharacterAnim;
