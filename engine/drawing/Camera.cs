namespace Engine;

public enum ClearMode { Sky, Color, Depth, Nothing }

/// <summary>An eye. All that are enabled draw into the window, by <see cref="Depth"/>, unless they have a target.</summary>
public sealed class Camera : Component
{
    /// <summary>Degrees from the lower to the upper edge.</summary>
    public float FieldOfView { get; set; } = 60;
    public float Near { get; set; } = 0.05f;
    public float Far { get; set; } = 100;

    public ClearMode ClearMode { get; set; } = ClearMode.Color;
    public Color Background { get; set; } = Color.Hex("#F3DEC6");

    /// <summary>Cameras with a higher number draw later, over the others.</summary>
    public float Depth { get; set; }

    /// <summary>The eyes of the headset: it moves them to the player's head, in the space of their parent. The others stay where they are put.</summary>
    public bool IsHeadTracked { get; set; }

    /// <summary>The layers it sees.</summary>
    public uint CullingMask { get; set; } = uint.MaxValue;

    /// <summary>The texture that it draws into, instead of the window.</summary>
    public Texture? Target { get; set; }

    /// <summary>Leaves out what lies behind an <see cref="Occluder"/>.</summary>
    public bool UsesOcclusionCulling { get; set; } = true;

    // The camera keeps these wishes for whoever asks. They are for two lenses and a headset's graphics; one window has no use for them.
    public float StereoConvergence { get; set; } = 10;
    public float StereoSeparation { get; set; } = 0.064f;
    public int OpaqueSortMode { get; set; }
    public int DepthTextureMode { get; set; }
    public bool AllowsHdr { get; set; } = true;

    internal bool IsRenderRequested { get; set; }

    /// <summary>Has it draw once into its <see cref="Target"/> before the next picture, also while it is switched off.</summary>
    public void RequestRender()
    {
        if (!IsRenderRequested)
            Run.Get<RenderSystem>().RenderRequests.Add(this);

        IsRenderRequested = true;
    }

    protected internal override void OnEnable() => Run.Get<RenderSystem>().Cameras.Add(this);

    protected internal override void OnDisable() => Run.Get<RenderSystem>().Cameras.Remove(this);
}
