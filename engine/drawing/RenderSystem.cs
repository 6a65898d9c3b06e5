using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Renders the run's cameras. Never changes game state, and does nothing without a window.</summary>
public sealed partial class RenderSystem
{
    readonly List<Camera> _sortedCameras = [];
    readonly HashSet<Transform> _held = [];
    GL? _gl;
    FrameTarget _frameTarget = null!;
    ForwardPass _pass = null!;
    GpuTextures _textures = null!;
    Matrix4x4 _previousTrackingSpace,
        _trackingSpace;
    (Transform? Space, int Teleports)? _trackedFrom;
    bool _isInterpolating,
        _isUnloadDue;
    readonly VXCallback<Camera> _cameraBegins = new();

    /// <summary>Draw calls of the last frame.</summary>
    public int DrawCalls { get; private set; }
    public int Triangles { get; private set; }

    /// <summary>The shader programs compiled so far. A frame in which this grows is a slow one: see <see cref="ShaderWarmup"/>.</summary>
    public int CompiledVariants => _gl is null ? 0 : _pass.CompiledVariants;

    /// <summary>The current frame's position between the last two ticks, 0 to 1. For renderers that interpolate by themselves.</summary>
    internal float Interpolation { get; private set; } = 1;

    internal List<Renderer> Renderers { get; } = [];
    internal List<Camera> Cameras { get; } = [];
    internal List<Camera> RenderRequests { get; } = [];
    internal List<Light> Lights { get; } = [];
    internal List<ReflectionProbe> Probes { get; } = [];
    internal List<Occluder> Occluders { get; } = [];

    /// <summary>For setting per-camera shader values. Handlers must not change game state: not every tick is rendered.</summary>
    public static VXCallback<Camera> CameraBegins => Run.Get<RenderSystem>()._cameraBegins;

    /// <summary>
    /// Interpolates a held item relative to the head, like the hands, so that it stays steady while the view moves between ticks.
    /// </summary>
    public static void MarkHeld(Transform item) => Run.Get<RenderSystem>()._held.Add(item);

    public static void UnmarkHeld(Transform item) => Run.Get<RenderSystem>()._held.Remove(item);

    /// <summary>Renders one frame.</summary>
    /// <param name="interpolation">Blend between the poses of the last two ticks: 0 the older, 1 the newer.</param>
    /// <param name="isScreenshot">Uses multisampling even on a software rasterizer, however slow that is.</param>
    public void Draw(GL gl, int width, int height, float interpolation = 1, bool isScreenshot = false)
    {
        if (_gl != gl)
            Initialize(gl);

        _isInterpolating |= interpolation < 1;
        Interpolation = interpolation;
        var frame = new FrameInfo(interpolation < 1 ? Time.Tick : -1, interpolation, GetHeadMatrix(interpolation));
        // Only the head is interpolated, so whatever another camera follows would tremble in its picture.
        var tick = new FrameInfo(-1, 1, GetHeadMatrix(1));
        _pass.BeginFrame();
        gl.Enable(EnableCap.FramebufferSrgb);
        SortCameras();
        foreach (var camera in _sortedCameras)
        {
            if (camera.Target is { } target)
                Draw(camera, target, tick);
        }

        _frameTarget.Begin(width, height, isScreenshot);
        // A screenshot needs only the variants that it shows.
        if (!isScreenshot)
            _pass.WarmUp();

        Clear(ClearMode.Color, Color.BLACK);
        foreach (var camera in _sortedCameras)
        {
            if (camera.Target is null)
                Draw(camera, frame, width / (float)height, flipY: false);
        }

        _frameTarget.Present(framebuffer: 0);
        (DrawCalls, Triangles) = (_pass.DrawCalls, _pass.Triangles);
        if (_isUnloadDue)
            UnloadUnused();
    }

    /// <summary>Copies the last frame into the window once more, without rendering it.</summary>
    public void DrawLastFrame() => _frameTarget.Present(framebuffer: 0);

    /// <summary>
    /// Renders a camera into its target now and reads the pixels back. Null without a target, or if this run has never rendered.
    /// </summary>
    public static Bitmap? Capture(Camera camera)
    {
        var system = Run.Get<RenderSystem>();
        if (system._gl is not { } gl || camera.Target is not { } target)
            return null;

        system._pass.BeginFrame();
        gl.Enable(EnableCap.FramebufferSrgb);
        system.Draw(camera, target, new FrameInfo(-1, 1, system.GetHeadMatrix(1)));
        return Bitmap.ReadTarget(gl, target);
    }

    /// <summary>Saves the back buffer as PNG. Call before the buffers are swapped.</summary>
    public static void SaveScreenshot(GL gl, int width, int height, string path) => Bitmap.ReadBackBuffer(gl, width, height).Save(path);

    /// <summary>Has the next frame free whatever it doesn't draw itself.</summary>
    internal void RequestUnload() => _isUnloadDue = true;

    /// <summary>Records every renderer's pose at the end of a tick. Skipped until a frame has asked for interpolation.</summary>
    internal void RecordPoses()
    {
        if (!_isInterpolating)
            return;

        var eyes = Headset.HeadCamera?.Transform;
        var toHead = eyes?.ToLocal ?? Matrix4x4.Identity;

        // A player who was moved elsewhere mustn't see what lies between.
        var space = eyes?.Parent?.ToWorld ?? Matrix4x4.Identity;
        _previousTrackingSpace = TrackedFrom(eyes) == _trackedFrom ? _trackingSpace : space;
        _trackingSpace = space;
        _trackedFrom = TrackedFrom(eyes);
        var view = new PlayerSnapshot(Time.Tick, eyes?.Parent, toHead, _held);
        foreach (var renderer in Renderers)
            renderer.Poses.Record(renderer, view);
    }

    void Initialize(GL gl)
    {
        DisableHeapTrimming();
        _gl = gl;
        _frameTarget = new FrameTarget(gl);
        _textures = new GpuTextures(gl);
        _pass = new ForwardPass(gl, _textures);
    }

    void UnloadUnused()
    {
        _isUnloadDue = false;
        _pass.EvictMeshes(unusedFrames: 1);
        _textures.DeleteUnreferenced();
        TrimHeap();
    }

    /// <summary>The head's world matrix at render time, which may be newer than the last tick.</summary>
    Matrix4x4 GetHeadMatrix(float interpolation)
    {
        // What was recorded may be of another place: scenes are loaded after it, at the very end of a tick.
        var eyes = Headset.HeadCamera?.Transform;
        if (eyes is null || interpolation >= 1 || TrackedFrom(eyes) != _trackedFrom)
            return eyes?.ToWorld ?? Matrix4x4.Identity;

        var head = Headset.InterpolatedHead(interpolation);
        var local = Matrix4x4.CreateFromQuaternion(head.Rotation);
        local.Translation = head.Position;
        return local * Matrix4x4.Lerp(_previousTrackingSpace, _trackingSpace, interpolation);
    }

    /// <summary>The tracking space, and which of its places. Between two of them nothing is interpolated.</summary>
    static (Transform? Space, int Teleports) TrackedFrom(Transform? eyes) => (eyes?.Parent, eyes?.Parent?.TeleportCount ?? 0);

    void SortCameras()
    {
        _sortedCameras.Clear();
        _sortedCameras.AddRange(Cameras);
        foreach (var camera in RenderRequests)
        {
            camera.IsRenderRequested = false;
            if (!camera.IsDestroyed && camera.Target is not null && !_sortedCameras.Contains(camera))
                _sortedCameras.Add(camera);
        }

        RenderRequests.Clear();
        _sortedCameras.Sort(static (a, b) => a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.Id.CompareTo(b.Id));
    }

    void Draw(Camera camera, Texture target, in FrameInfo frame)
    {
        _textures.BindRenderTarget(target);
        _gl!.Viewport(0, 0, (uint)target.Width, (uint)target.Height);
        Draw(camera, frame, target.Width / (float)target.Height, flipY: true);
        _textures.UpdateMipmaps(target);
    }

    void Draw(Camera camera, in FrameInfo frame, float aspect, bool flipY)
    {
        _cameraBegins.Run(camera);
        Clear(camera.ClearMode, camera.Background);
        var toWorld = camera.IsHeadTracked ? frame.Head : camera.Transform.ToWorld;
        _pass.Render(
            camera,
            new CameraView(camera, toWorld, aspect, flipY),
            frame,
            this,
            camera.Target is null ? _frameTarget.Culler : null
        );
    }

    void Clear(ClearMode mode, Color background)
    {
        if (mode == ClearMode.Nothing)
            return;

        var linear = background.ToLinear();
        _gl!.ClearColor(linear.X, linear.Y, linear.Z, linear.W);
        _gl.ClearStencil(0);
        _gl.StencilMask(uint.MaxValue);
        _gl.Clear(
            ClearBufferMask.DepthBufferBit
                | ClearBufferMask.StencilBufferBit
                | (mode == ClearMode.Depth ? 0 : ClearBufferMask.ColorBufferBit)
        );
    }

    /// <summary>
    /// A software rasterizer allocates and frees many megabytes per frame. Returning them to the operating system each time
    /// can double the frame time, so malloc is told to keep them. <see cref="TrimHeap"/> returns them now and then.
    /// </summary>
    static void DisableHeapTrimming()
    {
        const int TRIM_THRESHOLD = -1,
            TOP_PAD = -2,
            MMAP_THRESHOLD = -3;
        TuneHeap(static () =>
        {
            SetMemoryOption(TRIM_THRESHOLD, 1 << 30);
            SetMemoryOption(MMAP_THRESHOLD, 1 << 30);
            SetMemoryOption(TOP_PAD, 1 << 26);
        });
    }

    static void TrimHeap() => TuneHeap(static () => TrimMemory(padding: 0));

    /// <summary>Runs calls that only some C libraries have.</summary>
    static void TuneHeap(Action calls)
    {
        if (!OperatingSystem.IsLinux())
            return;

        try
        {
            calls();
        }
        catch (EntryPointNotFoundException)
        {
            // This C library leaves its heap to itself.
        }
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int TrimMemory(nuint padding);

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetMemoryOption(int option, int value);
}
