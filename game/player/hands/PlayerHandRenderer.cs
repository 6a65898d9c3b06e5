/// <summary>The hand's skinned mesh. A hand skin swaps its mesh and material, and keeps its bones.</summary>
internal sealed class PlayerHandRenderer : Component
{
    /// <summary>How far hands, and creatures in them, keep their hue in coloured light.</summary>
    public const float KEEPS_HUE = 0.85f;

    internal required HavrelHand _HandInteractor;
    internal required SkinnedRenderer _Renderer;

    readonly List<HandSkinBehaviorBase> _skinBehaviors = [];
    HandSkinBehaviorBase? _currentSkinBehavior;
    Material _defaultMat = null!;
    Transform[] _defaultBones = [],
        _currentBones = [];

    public SkinnedRenderer Renderer => _Renderer;

    public VXInput.Controller Controller => _HandInteractor.controller;

    /// <summary>Notes the bones and the material that every skin starts from.</summary>
    public void Init()
    {
        _defaultBones = [.. _Renderer.Bones];
        _currentBones = [.. _Renderer.Bones];
        _defaultMat = _Renderer.Material;
        _Renderer.Properties.Set(ShaderProps.KEEPS_HUE, KEEPS_HUE);
    }

    public void UpdateSkin(HandSkinData data)
    {
        var newSkin = data.GetRenderer(Controller);
        (_Renderer.Mesh, _Renderer.Material) = (newSkin.Mesh, data.Material ?? _defaultMat);
        _Renderer.EnableFeature(Surface.COAT);
        _Renderer.EnableFeature(Surface.CABIN);
        RemapBones(newSkin);
        UpdateSkinBehavior(data);
    }

    /// <summary>
    /// Puts the hand's bones into the order of another mesh's, by name. A bone that the hand lacks keeps its last binding.
    /// </summary>
    public void RemapBones(ModelNode newSkin)
    {
        for (var i = 0; i < newSkin.Bones.Count; i++)
        {
            var name = newSkin.Bones[i].Name;
            _currentBones[i] = Array.Find(_defaultBones, bone => bone.Object.Name == name) ?? _currentBones[i];
        }

        _Renderer.Bones = _currentBones[..newSkin.Bones.Count];
    }

    /// <summary>Ends the last skin's behaviour, and starts the one on this object that belongs to the given skin.</summary>
    public void UpdateSkinBehavior(HandSkinData data)
    {
        _currentSkinBehavior?.Deactivate();
        _currentSkinBehavior = _skinBehaviors.Find(behavior => behavior.SkinData == data);
        _currentSkinBehavior?.Activate();
    }

    protected override void OnCreate() => Object.GetAll(_skinBehaviors);
}
