using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Draws what the run shows. It never changes the game's state, and without a window it does nothing at all.</summary>
public sealed partial class Drawing
{
    readonly List<Camera> _inOrder = [];
    readonly HashSet<Transform> _held = [];
    GL? _gl;
    Stage _stage = null!;
    Painter _painter = null!;
    CardTextures _textures = null!;
    Matrix4x4 _spaceBefore, _space;
    bool _isBlending;
    Action<Camera>? _cameraBegins, _cameraEnded;

    /// <summary>Draws and triangles of the last picture.</summary>
    public int Calls { get; private set; }
    public int Triangles { get; private set; }

    /// <summary>How far the present picture is on its way from the tick before the last one to the last, for what moves by itself.</summary>
    internal float Share { get; private set; } = 1;

    internal List<Renderer> Renderers { get; } = [];
    internal List<Camera> Cameras { get; } = [];
    internal List<Camera> Requests { get; } = [];
    internal List<Light> Lights { get; } = [];
    internal List<ReflectionProbe> Probes { get; } = [];
    internal List<Occluder> Occluders { get; } = [];

    /// <summary>For values that shaders need to know about the coming camera. The game itself must not change here: it isn't always drawn.</summary>
    public static event Action<Camera> CameraBegins
    {
        add => Run.Get<Drawing>()._cameraBegins += value;
        remove => Run.Get<Drawing>()._cameraBegins -= value;
    }

    public static event Action<Camera> CameraEnded
    {
        add => Run.Get<Drawing>()._cameraEnded += value;
        remove => Run.Get<Drawing>()._cameraEnded -= value;
    }

    /// <summary>
    /// What the player holds is drawn as part of his view, like his hands: steady before eyes that move between the ticks.
    /// </summary>
    public static void Hold(Transform thing) => Run.Get<Drawing>()._held.Add(thing);

    public static void Release(Transform thing) => Run.Get<Drawing>()._held.Remove(thing);

    /// <summary>One picture of the present state.</summary>
    /// <param name="share">How much of the time from the last tick to the next has passed: things are drawn between their last two places.</param>
    /// <param name="isStill">To be kept: it is drawn as finely as a graphics card does, however long that takes.</param>
    public void Draw(GL gl, int width, int height, float share = 1, bool isStill = false)
    {
        if (_gl != gl)
            Begin(gl);

        _isBlending |= share < 1;
        Share = share;
        var moment = new Moment(share < 1 ? Time.Tick : -1, share, FindHead(share));
        _painter.BeginPicture();
        gl.Enable(EnableCap.FramebufferSrgb);
        Sort();
        foreach (var camera in _inOrder)
        {
            if (camera.Target is { } target)
                Draw(camera, target, moment);
        }

        _stage.Begin(width, height, isStill);
        Clear(ClearMode.Color, Color.BLACK);
        foreach (var camera in _inOrder)
        {
            if (camera.Target is null)
                Draw(camera, moment, width / (float)height, isUpsideDown: false);
        }

        _stage.End(window: 0);
        (Calls, Triangles) = (_painter.Calls, _painter.Triangles);
    }

    /// <summary>What a camera sees right now, as large as its target. Null where nobody draws this run.</summary>
    public static Picture? Photograph(Camera camera)
    {
        var drawing = Run.Get<Drawing>();
        if (drawing._gl is not { } gl || camera.Target is not { } target)
            return null;

        drawing._painter.BeginPicture();
        gl.Enable(EnableCap.FramebufferSrgb);
        drawing.Draw(camera, target, new Moment(-1, 1, drawing.FindHead(1)));
        return Picture.ReadTarget(gl, target);
    }

    /// <summary>Saves what was drawn last, and is not yet shown, as PNG.</summary>
    public static void Save(GL gl, int width, int height, string path) => Picture.Read(gl, width, height).Save(path);

    /// <summary>Keeps where everything is at the end of a tick, if anybody draws between ticks.</summary>
    internal void Remember()
    {
        if (!_isBlending)
            return;

        var eyes = Headset.Eyes?.Transform;
        var toHead = Matrix4x4.Identity;
        if (eyes is not null)
            Matrix4x4.Invert(eyes.ToWorld, out toHead);

        var space = eyes?.Parent?.ToWorld ?? Matrix4x4.Identity;
        (_spaceBefore, _space) = (_space == default ? space : _space, space);
        var view = new TickView(Time.Tick, eyes?.Parent, toHead, _held);
        foreach (var renderer in Renderers)
            renderer.Poses.Remember(renderer, view);
    }

    void Begin(GL gl)
    {
        KeepMemory();
        _gl = gl;
        _stage = new Stage(gl);
        _textures = new CardTextures(gl);
        _painter = new Painter(gl, _textures);
    }

    /// <summary>Where the head is in the world at this very moment, which may be later than the last tick.</summary>
    Matrix4x4 FindHead(float share)
    {
        if (share >= 1 || !_isBlending || _space == default || Headset.Eyes is null)
            return Headset.Eyes?.Transform.ToWorld ?? Matrix4x4.Identity;

        var head = Headset.HeadBetween(share);
        var local = Matrix4x4.CreateFromQuaternion(head.Rotation);
        local.Translation = head.Position;
        return local * Matrix4x4.Lerp(_spaceBefore, _space, share);
    }

    void Sort()
    {
        _inOrder.Clear();
        _inOrder.AddRange(Cameras);
        foreach (var camera in Requests)
        {
            camera.IsRequested = false;
            if (!camera.IsDestroyed && camera.Target is not null && !_inOrder.Contains(camera))
                _inOrder.Add(camera);
        }

        Requests.Clear();
        _inOrder.Sort(static (a, b) => a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.Id.CompareTo(b.Id));
    }

    void Draw(Camera camera, Texture target, in Moment moment)
    {
        _textures.Aim(target);
        _gl!.Viewport(0, 0, (uint)target.Width, (uint)target.Height);
        Draw(camera, moment, target.Width / (float)target.Height, isUpsideDown: true);
        _textures.Finish(target);
    }

    void Draw(Camera camera, in Moment moment, float aspect, bool isUpsideDown)
    {
        _cameraBegins.Tell(camera);
        Clear(camera.ClearMode, camera.ClearMode == ClearMode.Sky ? Surroundings.Fog : camera.Background);
        var place = camera.IsWorn ? moment.Head : camera.Transform.ToWorld;
        _painter.Paint(camera, new View(camera, place, aspect, isUpsideDown), moment, this, camera.Target is null ? _stage.Sieve : null);
        _cameraEnded.Tell(camera);
    }

    void Clear(ClearMode mode, Color background)
    {
        if (mode == ClearMode.Nothing)
            return;

        var light = background.ToLinear();
        _gl!.ClearColor(light.X, light.Y, light.Z, light.W);
        _gl.ClearStencil(0);
        _gl.StencilMask(uint.MaxValue);
        _gl.Clear(ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit | (mode == ClearMode.Depth ? 0 : ClearBufferMask.ColorBufferBit));
    }

    /// <summary>
    /// A processor that draws takes and returns many megabytes for every picture. Where the system takes them back each time,
    /// that alone can double the time: so they stay with us.
    /// </summary>
    static void KeepMemory()
    {
        const int TRIM_THRESHOLD = -1, TOP_PAD = -2, MMAP_THRESHOLD = -3;
        if (!OperatingSystem.IsLinux())
            return;

        try
        {
            SetMemoryOption(TRIM_THRESHOLD, 1 << 30);
            SetMemoryOption(MMAP_THRESHOLD, 1 << 30);
            SetMemoryOption(TOP_PAD, 1 << 26);
        }
        catch (EntryPointNotFoundException)
        {
            // Another C library, which has its own ways.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetMemoryOption(int option, int value);
}
