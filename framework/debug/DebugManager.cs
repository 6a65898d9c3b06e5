/// <summary>Places debug objects, in development builds only.</summary>
internal sealed class DebugManager : VXGameManagerBase
{
    internal IReadOnlyList<Template?> _debugObjects = [];

    SceneObject?[]? _debugObjectReferences;

    protected override void Initialize()
    {
        if (!Application.IsDevelopmentBuild)
            return;

        _debugObjectReferences ??= new SceneObject?[_debugObjects.Count];
        for (var i = 0; i < _debugObjects.Count; i++)
        {
            _debugObjectReferences[i].Live()?.Destroy();
            _debugObjectReferences[i] = _debugObjects[i]?.Instantiate();
        }
    }
}

/// <summary>Holds what a developer has put into a scene while building it, and takes it out of play.</summary>
internal sealed class DebugContainer : Component
{
    protected override void OnCreate() => Object.Destroy();
}
