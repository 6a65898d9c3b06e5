/// <summary>
/// The trophy at the end of a level. Grabbing it completes the level, saves, plays the collection effect and loads the next level.
/// In a level that is already complete, it appears as a ghost.
/// </summary>
internal sealed class MacGuffin : StateMachine
{
    // Seconds.
    const float FADE_TIME = 0.5f;
    const float WAIT_BEFORE_LOAD = 0.25f;

    /// <summary>From the eyes to the remark's bubble: metres to the right, up and ahead.</summary>
    internal Vector3 _remarkPlace = new(0, 0.25f, 1.3f);

    /// <summary>Defaults to the item on this object.</summary>
    internal Item? _Item;

    /// <summary>The roster that lists this trophy.</summary>
    internal MacGuffinRoster? _Roster;

    /// <summary>The level loaded after the trophy is collected.</summary>
    internal required LevelData _LevelToLoad;

    /// <summary>The meshes that the collection effect overlays. Set either these or <see cref="_SkinnedRenderers"/>.</summary>
    internal IReadOnlyList<MeshRenderer> _MeshFilters = [];

    /// <summary>Tells the player, wherever they look, that the trophy takes them out of the level.</summary>
    internal TextTreeController? _Remark;

    internal IReadOnlyList<SkinnedRenderer> _SkinnedRenderers = [];
    internal IReadOnlyList<RendererGroup> _RendererGroups = [];
    internal Template? _collectionVFXPrefab;

    [Raises]
    internal BasicEventData? _OnCollectedDelegate;

    MacGuffinCollectionEffect? _collectionEffectInstance;

    public enum State
    {
        Undiscovered = 0,
        Collected = 1,
        Ghost = 2,
    }

    public Item Item =>
        _Item ??= Object.Get<Item>() ?? throw new InvalidOperationException($"{Object.Name} is a trophy but has no Item component");

    public IReadOnlyList<MeshRenderer> MeshFilters => _MeshFilters;

    public IReadOnlyList<SkinnedRenderer> SkinnedRenderers => _SkinnedRenderers;

    public bool UsesSkinnedRenderers => _SkinnedRenderers.Count > 0;

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        if (stateIndex != (int)State.Ghost)
            return;

        foreach (var group in _RendererGroups)
        {
            foreach (var renderer in group.Renderers)
                renderer.Material = group.GhostMat;
        }
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        if (stateIndex == (int)State.Collected)
            Object.ActiveSelf = false;
    }

    protected override void SetType() => StateMachineType = Type.MacGuffin;

    protected override void OnEnable()
    {
        Hear(Item.InteractiveObject.OnSelectByInteractor, OnSelected);
        Hear(VXSceneManager.OnLoadingFadedOut, ReturnEffect);
    }

    protected override void OnStart()
    {
        base.OnStart();
        StartRoutine(BecomeGhostIfLevelComplete());
    }

    IEnumerator BecomeGhostIfLevelComplete()
    {
        yield return null;
        var isLevelComplete = LevelManager.instance is { ActiveLevel: { } level } levelManager && levelManager.IsLevelCompleted(level);
        if (isLevelComplete && CurrentStateIndex != (int)State.Collected)
            SetState((int)State.Ghost);
    }

    void OnSelected(VXInteractiveObjectBase obj, VXInteractorBase interactor)
    {
        if (CurrentStateIndex != (int)State.Undiscovered)
            return;

        SetState((int)State.Collected);
        LevelManager.instance?.SetActiveLevelComplete(true);
        _OnCollectedDelegate?.Invoke();
        SessionManager.instance?.RequestSave();
        StartRoutine(GoToNextLevel().WithoutTeleporting());
    }

    IEnumerator GoToNextLevel()
    {
        SayRemark();
        if (SpawnEffect() is { } effect)
            yield return effect.CollectionRoutine(this);

        VXFade.FadeOut(FADE_TIME, ignoreTimestep: true);
        while (VXFade.IsFading())
            yield return null;

        yield return VXYielders.WaitForRealSeconds(WAIT_BEFORE_LOAD);
        LevelManager.instance?.LoadLevel(_LevelToLoad);
        if (LevelManager.instance is { } levelManager && levelManager.IsLoadingLevel())
            yield break;

        // The load didn't start: fade back in, or the screen would stay black.
        ReturnEffect();
        VXFade.FadeIn(FADE_TIME, ignoreTimestep: true);
    }

    void SayRemark()
    {
        var eyes = VXCameraRig.instance.GetCenter();
        _Remark?.Transform.Position = eyes.Position + Vector3.Transform(_remarkPlace, Rotations.Look(eyes.Forward with { Y = 0 }));
        _Remark?.StartTextBox();
    }

    MacGuffinCollectionEffect? SpawnEffect() =>
        _collectionEffectInstance = _collectionVFXPrefab is { } template
            ? PoolManager.Instance?.Spawn(template.Name, Transform.Position, Quaternion.Identity)?.Get<MacGuffinCollectionEffect>()
            : null;

    void ReturnEffect()
    {
        _collectionEffectInstance.Live()?.ReturnToPool();
        _collectionEffectInstance = null;
    }

    /// <summary>Renderers of a trophy that share their default and ghost materials.</summary>
    internal sealed record RendererGroup(Material? DefaultMat, Material GhostMat, IReadOnlyList<Renderer> Renderers);
}
