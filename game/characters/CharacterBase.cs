/// <summary>
/// An animated character: a savable state machine whose state is passed to its animator, with a look-at, attach points,
/// an inventory and scripted walks. <see cref="CharacterBuilder"/> sets the references.
/// </summary>
internal abstract partial class CharacterBase : StateMachine, IContentCheck, IRecipient
{
    [RequiredField]
    internal CharacterData _Data = null!;

    [RequiredField]
    internal CharacterAnim _Anim = null!;

    /// <summary>Defaults to the first among the descendants.</summary>
    internal LookAtPlayerIK? _LookAt;

    internal BodyReferences _BodyRefs = new();
    internal IReadOnlyList<BodyAttachPoint> _BodyAttachPoints = [];

    /// <summary>The object that <see cref="ToggleVisibility"/> switches. Defaults to the character's own.</summary>
    internal SceneObject? _ArtContainer;

    /// <summary>The renderers whose objects <see cref="ToggleRenderers"/> switches.</summary>
    internal IReadOnlyList<Renderer> _Renderers = [];

    int[] _colliderIDs = [];

    public enum BodyPart
    {
        HandLeft = 0,
        HandRight = 1,
        Head = 2,
        Face = 3,
        Butt = 4,
    }

    public CharacterData Data => _Data;

    public BodyReferences BodyRefs => _BodyRefs;

    public LookAtPlayerIK? LookAt => _LookAt;

    public CharacterAnim CharacterAnim => _Anim;

    public CharacterInventory? Inventory { get; set; }

    public bool IsVisible { get; private set; } = true;

    public bool AreRenderersVisible { get; private set; } = true;

    public VXCallback<bool> OnVisibilityUpdated { get; } = new();

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        _Anim.SetState(stateIndex);
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        _Anim.LoadIntoState(stateIndex);
    }

    public virtual void ToggleVisibility(bool visible)
    {
        if (IsVisible == visible)
            return;

        IsVisible = visible;
        (_ArtContainer ?? Object).ActiveSelf = visible;
        // The animator may have lost its parameters while it was inactive.
        if (visible)
            _Anim.SetState(CurrentStateIndex);

        OnVisibilityUpdated.Run(visible);
    }

    public virtual void ToggleRenderers(bool visible)
    {
        if (AreRenderersVisible == visible)
            return;

        AreRenderersVisible = visible;
        foreach (var renderer in _Renderers)
            renderer.Object.ActiveSelf = visible;
    }

    public ItemAttachPoint? GetBodyAttachPoint(BodyPart bodyPart) =>
        _BodyAttachPoints.FirstOrDefault(point => point.bodyPart == bodyPart)?.AttachPoint;

    public ItemAttachPoint? GetBodyAttachPoint(int bodyPart) => GetBodyAttachPoint((BodyPart)bodyPart);

    public bool IsColliderOwner(Collider collider) => Array.IndexOf(_colliderIDs, collider.Id) >= 0;

    public virtual IEnumerable<string> FindContentProblems()
    {
        if (_Data is null)
            yield return "The character has no identity";
        if (_Anim is null)
            yield return "The character has no animator wrapper";
    }

    protected override void OnCreate()
    {
        InitAnimReferences();
        base.OnCreate();
        _colliderIDs = [.. Object.GetAllInChildren<Collider>(includeInactive: true).Select(collider => collider.Id)];
        Inventory = Object.GetInChildren<CharacterInventory>();
        _LookAt ??= Object.GetInChildren<LookAtPlayerIK>();
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (Object.ActiveInHierarchy)
            StartRoutine(LateStart());
    }

    protected override void SetType() => StateMachineType = Type.Character;

    /// <summary>Called a frame after the start. Override it for a character that starts hidden.</summary>
    protected virtual void DetermineStartingVisibility()
    {
        if (!LoadedFromSave)
            ToggleVisibility(true);
    }

    /// <summary>For a subclass that keeps <see cref="_Anim"/> as its own wrapper type.</summary>
    protected virtual void InitAnimReferences() { }

    IEnumerator LateStart()
    {
        yield return null;
        DetermineStartingVisibility();
    }

    public sealed record BodyAttachPoint(BodyPart bodyPart, ItemAttachPoint AttachPoint);
}
