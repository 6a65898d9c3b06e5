namespace Vorlix.InteractionSystem;

/// <summary>
/// Highlights an object and shows its ghost, a translucent copy at a destination or former position. A skinned mesh is tinted
/// directly; any other object gets a pooled overlay renderer for each of its meshes.
/// </summary>
internal class VXHighlight : Component
{
    const string GHOST_NAME_FORMAT = "{0}_Ghost";

    /// <summary>Replaces the manager's highlight material for this object.</summary>
    internal Material? _OptionalOverrideMaterial;

    internal MeshType _meshType;

    /// <summary>The meshes of the highlight and the ghost. Defaults to all active meshes of the object.</summary>
    internal MeshRenderer[] _MeshFilters = [];

    internal SkinnedRenderer? _SkinnedMeshRenderer;

    /// <summary>The ghost mesh of a skinned object. Defaults to its mesh in the rest pose.</summary>
    internal Mesh? _SkinnedMeshGhost;

    VXHighlightRenderer?[] _ActiveHighlightRenderers = [];
    VXObjectGhost? _ObjectGhost;
    Color _highlightColor;
    float _currentHighlightAmt;
    bool _initialized,
        _highlighted,
        _showingGhost;
    bool _canBeHighlighted = true;

    public enum MeshType
    {
        Regular = 0,
        Skinned = 1,
    }

    public bool HasOverrideMaterial => _OptionalOverrideMaterial is not null;

    public bool IsShowingGhost => _showingGhost;

    public IReadOnlyList<MeshRenderer> MeshFilters => _MeshFilters;

    /// <summary>One slot per mesh; null where the mesh has no overlay now.</summary>
    public IReadOnlyList<VXHighlightRenderer?> ActiveHighlightRenderers => _ActiveHighlightRenderers;

    // ---- highlight

    /// <param name="materialOverride">Takes priority over the object's and the manager's material.</param>
    public virtual void Highlight(bool on, Material? materialOverride = null)
    {
        if (on == _highlighted || (on && !_canBeHighlighted))
            return;

        SetUpMeshes();
        _highlighted = on;
        if (_meshType == MeshType.Skinned)
            FadeSkinnedHighlight(on);
        else if (on)
            VXHighlightManager.instance?.Highlight(this, materialOverride);
        else
            VXHighlightManager.RemoveHighlight(this);
    }

    /// <summary>For tutorials, which highlight objects that are not hovered.</summary>
    public void ForceHighlight(bool on, Material? materialOverride = null) => Highlight(on, materialOverride);

    /// <summary>False doesn't remove a highlight that is already showing.</summary>
    public void SetCanBeHighlighted(bool val) => _canBeHighlighted = val;

    /// <summary>Collects the meshes again. Call after the object gains or loses parts.</summary>
    public void GatherAllMeshFilters()
    {
        var found = Object.GetAllInChildren<MeshRenderer>();
        found.RemoveAll(static mesh => mesh.Object.Get<VXHighlightRenderer>() is not null);
        _MeshFilters = [.. found];
        // The ghost is rebuilt from the new meshes when next shown.
        _ObjectGhost.Live()?.Object.Destroy();
        _ObjectGhost = null;
    }

    public void AddActiveHighlightRenderer(int index, VXHighlightRenderer highlightRenderer, Material? overrideMaterial)
    {
        if (_ActiveHighlightRenderers.Length < _MeshFilters.Length)
            Array.Resize(ref _ActiveHighlightRenderers, _MeshFilters.Length);

        _ActiveHighlightRenderers[index] = highlightRenderer;
        if ((overrideMaterial ?? _OptionalOverrideMaterial) is { } material)
            highlightRenderer.OverrideMaterial(material);

        highlightRenderer.KeepGlassClear(_MeshFilters[index].Materials);
        highlightRenderer.SetInUse(true);
    }

    /// <summary>Returns all overlay renderers to the pool.</summary>
    public void DropHighlightRenderers()
    {
        for (var i = 0; i < _ActiveHighlightRenderers.Length; i++)
        {
            _ActiveHighlightRenderers[i].Live()?.SetInUse(false);
            _ActiveHighlightRenderers[i] = null;
        }
    }

    public void SetSkinnedInstancedHighlightColor(float highlightAmt)
    {
        _currentHighlightAmt = highlightAmt;
        _SkinnedMeshRenderer!.SetInstancedProperty(ShaderProps.HIGHLIGHT_COLOR, Color.Lerp(Color.CLEAR, _highlightColor, highlightAmt));
    }

    // ---- ghost

    public void CreateGhost()
    {
        if (_ObjectGhost.Live() is not null || VXHighlightManager.instance is not { } manager)
            return;

        SetUpMeshes();
        var ghostObject = new SceneObject(string.Format(null, GHOST_NAME_FORMAT, Object.Name), Transform);
        _ObjectGhost = ghostObject.Add(new VXObjectGhost());
        if (_meshType == MeshType.Skinned)
        {
            _ObjectGhost.Init(1);
            _ObjectGhost.AddRenderer(
                CreateGhostRenderer(_SkinnedMeshRenderer!.Transform, _SkinnedMeshGhost ?? _SkinnedMeshRenderer.Mesh, ghostObject.Transform),
                0
            );
        }
        else
        {
            _ObjectGhost.Init(_MeshFilters.Length);
            for (var i = 0; i < _MeshFilters.Length; i++)
                _ObjectGhost.AddRenderer(CreateGhostRenderer(_MeshFilters[i].Transform, _MeshFilters[i].Mesh, ghostObject.Transform), i);
        }

        ghostObject.ActiveSelf = false;
        ghostObject.Transform.SetParent(manager.Transform);
    }

    /// <summary>Shows the ghost at a local pose under a parent.</summary>
    public void ShowGhost(Transform parent, TransformSettings transformSettings, Material? materialOverride = null)
    {
        if (PrepareGhost(materialOverride) is not { } ghost)
            return;

        ghost.Transform.SetParent(parent);
        ghost.Transform.SetLocalPose(transformSettings.Position, transformSettings.Rotation);
        ghost.Transform.LocalScale = transformSettings.Scale;
        ghost.Object.ActiveSelf = true;
    }

    /// <summary>Shows the ghost at a world pose. Null if it is already showing or can't be created.</summary>
    public VXObjectGhost? ShowGhostWithTransformSettings(Vector3 pos, Quaternion rot, Vector3 scale, Material? materialOverride = null)
    {
        if (PrepareGhost(materialOverride) is not { } ghost)
            return null;

        ghost.Transform.SetParent(null);
        ghost.Transform.SetPose(pos, rot);
        ghost.Transform.LocalScale = scale;
        ghost.Object.ActiveSelf = true;
        return ghost;
    }

    public void HideGhost()
    {
        if (!_showingGhost)
            return;

        _showingGhost = false;
        if (_ObjectGhost.Live() is not { } ghost)
            return;

        ghost.Object.ActiveSelf = false;
        ghost.Transform.SetParent(VXHighlightManager.instance?.Transform);
    }

    // ---- lifecycle

    protected override void OnCreate()
    {
        SetUpMeshes();
        _ActiveHighlightRenderers = new VXHighlightRenderer?[_MeshFilters.Length];
    }

    protected override void OnDisable() => Highlight(false);

    protected override void OnDestroy() => _ObjectGhost.Live()?.Object.Destroy();

    void SetUpMeshes()
    {
        if (_initialized)
            return;

        _initialized = true;
        _SkinnedMeshRenderer ??= Object.GetInChildren<SkinnedRenderer>();
        if (_SkinnedMeshRenderer is not null)
        {
            _meshType = MeshType.Skinned;
            _highlightColor = VXHighlightManager.instance?.HighlightMaterial.Properties.GetColor(ShaderProps.HIGHLIGHT_COLOR)
                ?? Color.WHITE;
        }
        else if (_MeshFilters.Length == 0)
        {
            GatherAllMeshFilters();
        }
    }

    /// <summary>Fades from the current amount; the duration scales with what is left to fade.</summary>
    void FadeSkinnedHighlight(bool on)
    {
        var (target, remaining) = on ? (1, 1 - _currentHighlightAmt) : (0, _currentHighlightAmt);
        Tween.Kill(Id);
        Tween
            .Of(
                this,
                static highlight => highlight._currentHighlightAmt,
                static (highlight, amount) => highlight.SetSkinnedInstancedHighlightColor(amount),
                target,
                VXHighlightManager.HIGHLIGHT_FADE_TIME * remaining
            )
            .Ease(Ease.InSine)
            .Unscaled()
            .Id(Id);
    }

    VXObjectGhost? PrepareGhost(Material? material)
    {
        // The ghost may have been destroyed with the parent it was shown under.
        if (_showingGhost && _ObjectGhost.Live() is not null)
            return null;

        CreateGhost();
        if (_ObjectGhost.Live() is not { } ghost || VXHighlightManager.instance is not { } manager)
            return null;

        _showingGhost = true;
        ghost.SetMaterial(material ?? manager.GhostMaterial);
        if (_meshType == MeshType.Regular)
        {
            ghost.UpdateRendererVisibilityBasedOnSourceMeshes(_MeshFilters);
            ghost.CopyPoses(Transform, _MeshFilters);
        }

        return ghost;
    }

    static MeshRenderer CreateGhostRenderer(Transform source, Mesh? mesh, Transform ghost)
    {
        var part = new SceneObject(source.Object.Name);
        part.Transform.SetPose(source.Position, source.Rotation);
        part.Transform.LocalScale = source.Scale;
        part.Transform.SetParent(ghost);
        return part.Add(new MeshRenderer { Mesh = mesh });
    }
}
