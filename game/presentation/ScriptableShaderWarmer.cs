using Vorlix;

/// <summary>
/// Draws a small box once with each material before play begins, so that the driver compiles the shaders ahead of their
/// first real use.
/// </summary>
internal sealed class ScriptableShaderWarmer : Component
{
    internal IReadOnlyList<Material> _materials = [];

    Routine? _loadShadersRoutine;

    public bool ShadersLoaded { get; private set; }

    /// <summary>The fraction of materials warmed, from 0 to 1.</summary>
    public float Progress { get; private set; }

    /// <summary>Starts the warm-up. Later calls do nothing.</summary>
    public void LoadShaders() => _loadShadersRoutine ??= StartRoutine(Warm());

    IEnumerator Warm()
    {
        var renderer = new MeshRenderer { Mesh = Mesh.Box(new Vector3(0.1f)) };
        var probe = new SceneObject("Shader Warmer", VXCameraRig.instance.GetCenter());
        probe.Transform.LocalPosition = new Vector3(0, 0, 10);
        probe.Add(renderer);
        for (var done = 0; done < _materials.Count; done++)
        {
            Progress = (float)done / _materials.Count;
            renderer.Material = _materials[done];
            yield return VXYielders.EndOfFrame;
        }

        probe.Destroy();
        (Progress, ShadersLoaded) = (1, true);
    }
}
