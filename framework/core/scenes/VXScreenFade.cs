namespace Vorlix;

/// <summary>A coloured quad that covers its camera's whole view while enabled.</summary>
internal sealed class VXScreenFade : Component
{
    /// <summary>Above all else.</summary>
    public const int SORTING_ORDER = 32000;

    // In multiples of the quad's distance: enough for any lens, even when the head turns between ticks.
    const float WIDTH = 20;

    readonly MeshRenderer _quadRenderer = new() { Mesh = Mesh.Quad(), SortingOrder = SORTING_ORDER };

    public required Material fadeMaterial
    {
        get => _quadRenderer.Material;
        set => _quadRenderer.Material = value;
    }

    public Color Color
    {
        get => fadeMaterial.Color;
        set => fadeMaterial.Color = value;
    }

    protected override void OnCreate() => new SceneObject("Screen Fade", Transform).Add(_quadRenderer);

    protected override void OnEnable()
    {
        _quadRenderer.Enabled = true;
        FitToNearPlane();
    }

    protected override void OnDisable() => _quadRenderer.Enabled = Screen.IsCovered = false;

    protected override void OnLate()
    {
        FitToNearPlane();
        Screen.IsCovered = Color.A >= 1;
    }

    // Keeps the quad just beyond the near plane at any rig scale.
    void FitToNearPlane()
    {
        var distance = (VXCameraRig.instance.nearClipPlane + 0.025f) / VXCameraRig.instance.Transform.LocalScale.Z;
        _quadRenderer.Transform.LocalPosition = new Vector3(0, 0, distance);
        _quadRenderer.Transform.LocalScale = new Vector3(WIDTH * distance);
    }
}
