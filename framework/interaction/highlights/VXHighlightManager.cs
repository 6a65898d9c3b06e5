namespace Vorlix.InteractionSystem;

/// <summary>Owns the pool of overlay renderers that are drawn over highlighted meshes.</summary>
internal sealed class VXHighlightManager : VXGameManagerBase
{
    public const float HIGHLIGHT_FADE_TIME = 0.1f; // seconds
    const int HIGHLIGHT_COUNT = 100;
    const string HIGHLIGHT_OBJECT_NAME = "Highlight";

    internal required Material _HighlightMaterial;

    /// <summary>The material of ghosts. Defaults to the highlight material.</summary>
    internal Material? _GhostMaterial;

    readonly VXHighlightRenderer[] _HighlightRenderers = new VXHighlightRenderer[HIGHLIGHT_COUNT];

    public static VXHighlightManager? instance => Run.Get<State>().Instance.Live();

    public Material HighlightMaterial => _HighlightMaterial;

    public Material GhostMaterial => _GhostMaterial ?? _HighlightMaterial;

    /// <summary>Works without a manager too: overlays whose pool is gone are destroyed.</summary>
    public static void RemoveHighlight(VXHighlight obj) => obj.DropHighlightRenderers();

    public void Highlight(VXHighlight obj, Material? materialOverride)
    {
        for (var i = 0; i < obj.MeshFilters.Count; i++)
        {
            if (obj.MeshFilters[i].Live() is not { Mesh: not null, Enabled: true } source || GetUnusedHighlight() is not { } overlay)
                continue;

            overlay.Filter.Mesh = source.Mesh;
            overlay.Transform.SetParent(source.Transform, keepWorldPose: false);
            overlay.Transform.ResetLocalPositionAndRotation();
            overlay.Transform.LocalScale = Vector3.One;
            obj.AddActiveHighlightRenderer(i, overlay, materialOverride);
        }
    }

    /// <summary>Logs an error and returns null if the pool is exhausted.</summary>
    public VXHighlightRenderer? GetUnusedHighlight()
    {
        foreach (ref var overlay in _HighlightRenderers.AsSpan())
        {
            // An overlay may have been destroyed with the mesh it was parented to.
            if (overlay.IsDestroyed)
                overlay = CreateOverlay();
            if (!overlay.InUse)
                return overlay;
        }

        Log.Error("There were not enough cached highlight objects available.", this);
        return null;
    }

    protected override void Initialize()
    {
        Run.Get<State>().Instance = this;
        for (var i = 0; i < HIGHLIGHT_COUNT; i++)
            _HighlightRenderers[i] = CreateOverlay();
    }

    VXHighlightRenderer CreateOverlay()
    {
        var overlayObject = new SceneObject(HIGHLIGHT_OBJECT_NAME, Transform) { ActiveSelf = false };
        var mesh = overlayObject.Add(new MeshRenderer { Material = _HighlightMaterial });
        var overlay = overlayObject.Add(new VXHighlightRenderer());
        overlay.Init(mesh);
        return overlay;
    }

    sealed class State
    {
        public VXHighlightManager? Instance { get; set; }
    }
}
