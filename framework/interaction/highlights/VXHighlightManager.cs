namespace Vorlix.InteractionSystem;

/// <summary>Lends shining skins to the meshes of what is lit up.</summary>
internal sealed class VXHighlightManager : VXGameManagerBase
{
    public const float HIGHLIGHT_FADE_TIME = 0.1f;   // seconds
    const int HIGHLIGHT_COUNT = 100;
    const string HIGHLIGHT_OBJECT_NAME = "Highlight";

    internal required Material _HighlightMaterial;

    /// <summary>What see-through copies are made of; the highlight material, if not set.</summary>
    internal Material? _GhostMaterial;

    readonly VXHighlightRenderer[] _HighlightRenderers = new VXHighlightRenderer[HIGHLIGHT_COUNT];

    public static VXHighlightManager? instance => Run.Get<State>().Instance.Live();

    public Material HighlightMaterial => _HighlightMaterial;

    public Material GhostMaterial => _GhostMaterial ?? _HighlightMaterial;

    /// <summary>Also for those whose manager is gone: their skins go home, or with them.</summary>
    public static void RemoveHighlight(VXHighlight obj) => obj.DropHighlightRenderers();

    public void Highlight(VXHighlight obj, Material? materialOverride)
    {
        for (var i = 0; i < obj.MeshFilters.Count; i++)
        {
            if (obj.MeshFilters[i].Live() is not { Mesh: not null } source || GetUnusedHighlight() is not { } skin)
                continue;

            skin.Filter.Mesh = source.Mesh;
            skin.Transform.SetParent(source.Transform, keepWorldPose: false);
            skin.Transform.ResetLocalPositionAndRotation();
            skin.Transform.LocalScale = Vector3.One;
            obj.AddActiveHighlightRenderer(i, skin, materialOverride);
        }
    }

    /// <summary>Null, and a line in the log, if all are lent.</summary>
    public VXHighlightRenderer? GetUnusedHighlight()
    {
        foreach (ref var skin in _HighlightRenderers.AsSpan())
        {
            // It may have gone with what it lay on.
            if (skin.IsDestroyed)
                skin = MakeSkin();
            if (!skin.InUse)
                return skin;
        }

        Log.Error("There were not enough cached highlight objects available.", this);
        return null;
    }

    protected override void Initialize()
    {
        Run.Get<State>().Instance = this;
        for (var i = 0; i < HIGHLIGHT_COUNT; i++)
            _HighlightRenderers[i] = MakeSkin();
    }

    VXHighlightRenderer MakeSkin()
    {
        var place = new SceneObject(HIGHLIGHT_OBJECT_NAME, Transform) { ActiveSelf = false };
        var mesh = place.Add(new MeshRenderer { Material = _HighlightMaterial });
        var skin = place.Add(new VXHighlightRenderer());
        skin.Init(mesh);
        return skin;
    }

    sealed class State
    {
        public VXHighlightManager? Instance { get; set; }
    }
}
