namespace Engine;

public enum ClearMode
{
    Sky,
    Color,
    Depth,
    Nothing,
}

/// <summary>Enabled cameras render in order of <see cref="Depth"/>, into the window or into their <see cref="Target"/>.</summary>
public sealed class Camera : Component
{
    /// <summary>Vertical field of view in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    /// <summary>The height of the view in metres, if near and far are to look equally large. Null for a perspective view.</summary>
    public float? OrthographicHeight { get; set; }

    public float Near { get; set; } = 0.05f;
    public float Far { get; set; } = 100;

    public ClearMode ClearMode { get; set; } = ClearMode.Color;
    public Color Background { get; set; } = Color.Hex("#F3DEC6");

    /// <summary>Cameras with a higher number draw later, over the others.</summary>
    public float Depth { get; set; }

    /// <summary>The headset writes the head pose into this camera's local transform.</summary>
    public bool IsHeadTracked { get; set; }

    /// <summary>Bit mask of the layers that the camera renders.</summary>
    public uint CullingMask { get; set; } = Layers.ALL;

    /// <summary>Render target; null renders into the window.</summary>
    public Texture? Target { get; set; }

    /// <summary>Culls renderers that are hidden behind an <see cref="Occluder"/>.</summary>
    public bool UsesOcclusionCulling { get; set; } = true;

    // Stereo and headset settings: stored for callers to read back, but without effect in a desktop window.
    public float StereoConvergence { get; set; } = 10;
    public float StereoSeparation { get; set; } = 0.064f;
    public int OpaqueSortMode { get; set; }
    public int DepthTextureMode { get; set; }
    public bool AllowsHdr { get; set; } = true;

    /// <summary>What the picture shows, in a window of any shape.</summary>
    internal float DrawnFieldOfView => IsHeadTracked && Target is null ? Screen.WidenToFit(Screen.FieldOfView ?? FieldOfView) : FieldOfView;

    /// <summary>A request has not been drawn yet.</summary>
    public bool IsRenderRequested { get; internal set; }

    /// <summary>Renders into <see cref="Target"/> once in the next frame, even while the camera is disabled.</summary>
    public void RequestRender()
    {
        if (!IsRenderRequested)
            Run.Get<RenderSystem>().RenderRequests.Add(this);

        IsRenderRequested = true;
    }

    protected internal override void OnEnable() => Run.Get<RenderSystem>().Cameras.Add(this);

    protected internal override void OnDisable() => Run.Get<RenderSystem>().Cameras.Remove(this);

    // Without a window no frame is drawn, and nothing else would clear the request.
    protected internal override void OnDestroy() => Run.Get<RenderSystem>().RenderRequests.Remove(this);
}
