using Vorlix;

/// <summary>The hand's skinned mesh. A hand skin swaps its mesh and material, and keeps its bones.</summary>
internal sealed class PlayerHandRenderer : Component
{
    internal required HavrelHand _HandInteractor;
    internal required SkinnedRenderer _Renderer;

    Transform[] _defaultBones = [], _currentBones = [];

    public SkinnedRenderer Renderer => _Renderer;

    public VXInput.Controller Controller => _HandInteractor.controller;

    /// <summary>Notes the bones that every skin starts from.</summary>
    public void Init() => (_defaultBones, _currentBones) = ([.. _Renderer.Bones], [.. _Renderer.Bones]);

    /// <summary>Puts the hand's bones into the order of another mesh's, by name. A bone that the hand lacks keeps its last binding.</summary>
    public void RemapBones(SkinnedRenderer newSkin)
    {
        for (var i = 0; i < newSkin.Bones.Count; i++)
        {
            var name = newSkin.Bones[i].Object.Name;
            _currentBones[i] = Array.Find(_defaultBones, bone => bone.Object.Name == name) ?? _currentBones[i];
        }

        _Renderer.Bones = _currentBones[..newSkin.Bones.Count];
    }
}
