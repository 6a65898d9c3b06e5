/// <summary>Provides the visual and sound effects of item retrieval.</summary>
internal sealed class ItemRetrievalEffectManager : VXGameManagerBase
{
    public const string ITEM_RETRIEVAL_VFX_NAME = "VFX-ItemRetrievalCloud-01";
    public const string ITEM_RETRIEVAL_AURA_NAME = "VFX-Item-Retrieval-Aura-01";
    public const string ITEM_RETRIEVAL_SFX_NAME = "Pop";
    public const string ITEM_RETRIEVAL_AURA_SFX_NAME = "Item_Retrieval_Start";

    /// <summary>Whether an item shows a warning aura before it is retrieved.</summary>
    public const bool USE_RETRIEVAL_WOBBLE = true;

    /// <summary>The trail pool, added to the manager's object on initialization.</summary>
    internal required ItemRetrievalTrailPool _TrailPool;

    internal required Material _HighlightMaterial;

    ReturnedItemIndicator _indicator = null!;

    public static ItemRetrievalEffectManager? instance => Run.Get<State>().Instance.Live();

    /// <summary>Material of the ghost that a retrieved item leaves behind.</summary>
    public Material HighlightMaterial => _HighlightMaterial;

    /// <summary>Has the player look at an item that was out of reach and is back, unless it is there only for a moment.</summary>
    /// <param name="isMissed">The player didn't mean to be rid of it.</param>
    public void PointOut(Transform item, bool isMissed)
    {
        if (item.Object.Get<DespawnOnRelease>() is null)
            _indicator.Show(item, isMissed);
    }

    /// <summary>Spawns a pooled effect by name. Does nothing without a pool manager.</summary>
    public static void SpawnEffect(string effect, Vector3 position, Quaternion rotation) =>
        PoolManager.Instance?.Spawn(effect, position, rotation);

    /// <summary>Null if the pool is exhausted.</summary>
    public ItemRetrievalTrail? SpawnTrail(Vector3 pos, Quaternion rot) =>
        _TrailPool.HasAvailableInstances() ? _TrailPool.SpawnInPool(pos, rot) : null;

    public void PlayItemRetrievalSound(Transform targetTransform) =>
        VXAudioManager.PlaySound3DAtTransform(ITEM_RETRIEVAL_SFX_NAME, targetTransform);

    public void PlayItemRetrievalAuraSound(Transform targetTransform) =>
        VXAudioManager.PlaySound3DAtTransform(ITEM_RETRIEVAL_AURA_SFX_NAME, targetTransform);

    protected override void Initialize()
    {
        Run.Get<State>().Instance = this;
        Object.Add(_TrailPool);
        _indicator = new SceneObject("Returned item", Transform).Add(new ReturnedItemIndicator());
    }

    sealed class State
    {
        public ItemRetrievalEffectManager? Instance { get; set; }
    }
}
