using Vorlix;

/// <summary>What it looks and sounds like when a lost thing comes back.</summary>
internal sealed class ItemRetrievalEffectManager : VXGameManagerBase
{
    public const string ITEM_RETRIEVAL_VFX_NAME = "VFX-ItemRetrievalCloud-01";
    public const string ITEM_RETRIEVAL_AURA_NAME = "VFX-Item-Retrieval-Aura-01";
    public const string ITEM_RETRIEVAL_SFX_NAME = "Pop";
    public const string ITEM_RETRIEVAL_AURA_SFX_NAME = "Item_Retrieval_Start";

    /// <summary>A thing glimmers for a while before it goes.</summary>
    public const bool USE_RETRIEVAL_WOBBLE = true;

    /// <summary>It comes to stand on the manager's object.</summary>
    internal required ItemRetrievalTrailPool _TrailPool;

    internal required Material _HighlightMaterial;

    public static ItemRetrievalEffectManager? instance => Run.Get<State>().Instance.Live();

    /// <summary>For the ghost that a thing leaves where it was.</summary>
    public Material HighlightMaterial => _HighlightMaterial;

    /// <summary>Lends an effect by its name, where there are any to lend.</summary>
    public static void SpawnEffect(string effect, Vector3 position, Quaternion rotation) => PoolManager.Instance?.Spawn(effect, position, rotation);

    /// <summary>Null if all are on their way.</summary>
    public ItemRetrievalTrail? SpawnTrail(Vector3 pos, Quaternion rot) => _TrailPool.HasAvailableInstances() ? _TrailPool.SpawnInPool(pos, rot) : null;

    public void PlayItemRetrievalSound(Transform targetTransform) => VXAudioManager.PlaySound3DAtTransform(ITEM_RETRIEVAL_SFX_NAME, targetTransform);

    public void PlayItemRetrievalAuraSound(Transform targetTransform) => VXAudioManager.PlaySound3DAtTransform(ITEM_RETRIEVAL_AURA_SFX_NAME, targetTransform);

    protected override void Initialize()
    {
        Run.Get<State>().Instance = this;
        Object.Add(_TrailPool);
    }

    sealed class State
    {
        public ItemRetrievalEffectManager? Instance { get; set; }
    }
}
