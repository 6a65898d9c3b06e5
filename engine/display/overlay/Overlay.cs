using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Everything that the window draws over the game's picture. Game code can't see it, and it changes no game state.</summary>
internal sealed class Overlay : IDisposable
{
    const float MAX_SECONDS_COVERED = 1;

    readonly QuadRenderer _quads;
    readonly Crosshair _crosshair;
    readonly PlacementRing _ring;
    readonly RumbleIndicator _rumble;
    readonly KeyHintBar _keyHints;
    readonly CaptionView _caption;
    readonly OffscreenIndicatorView _indicator;
    readonly NoticeView _notice;
    readonly WelcomeSign _welcome;
    readonly MenuView _menuView;
    readonly HeadsetMenu _menu;
    readonly DesktopInput _input;
    long? _lastTick;
    float _secondsCovered;

    // From the end of a level's fade-out to the beginning of the next one's fade-in.
    bool _isBetweenLevels;

    public Overlay(GL gl, HeadsetMenu menu, DesktopInput input)
    {
        (_menu, _input) = (menu, input);
        _quads = new QuadRenderer(gl);
        _crosshair = new Crosshair(_quads);
        _ring = new PlacementRing(_quads);
        _rumble = new RumbleIndicator(_quads);
        _keyHints = new KeyHintBar(_quads);
        _caption = new CaptionView(_quads);
        _indicator = new OffscreenIndicatorView(_quads);
        _notice = new NoticeView(_quads);
        _welcome = new WelcomeSign(_quads);
        _menuView = new MenuView(_quads, menu);
    }

    /// <param name="size">The window's size in pixels.</param>
    public void Draw(Vector2 size)
    {
        var frame = new OverlayFrame(size, _lastTick is { } last ? (Time.Tick - last) * Time.UnscaledDelta : float.PositiveInfinity);
        _lastTick = Time.Tick;
        _isBetweenLevels = (Screen.IsCovered || Scenes.IsStarting) && (_isBetweenLevels || Application.IsLoading());
        _quads.Begin(size);
        DrawControls(frame);
        _notice.Draw(frame);
    }

    public void Dispose() => _quads.Dispose();

    void DrawControls(in OverlayFrame frame)
    {
        if (_menu.State == MenuState.Open)
        {
            _menuView.Draw(frame);
            return;
        }

        if (_isBetweenLevels && _menu.State == MenuState.Playing)
        {
            // At once: the window keeps this picture while a level is built.
            _keyHints.Draw([], frame with { Seconds = float.PositiveInfinity });
            return;
        }

        _rumble.Draw(Headset.Left, frame);
        _rumble.Draw(Headset.Right, frame);
        // Between two places nobody speaks. A short fade mustn't make the words blink.
        _secondsCovered = Screen.IsCovered ? _secondsCovered + frame.Seconds : 0;
        if (_secondsCovered < MAX_SECONDS_COVERED)
            _caption.Draw(frame, keepClear: Screen.IsCovered ? null : _indicator.Draw(frame));
        if (Headset.Source is Replay)
            return;

        if (_menu.State == MenuState.Welcome)
        {
            _welcome.Draw(frame);
            return;
        }

        if (_input.Placement is { } placement)
            _ring.Draw(placement, frame);

        // A mere dot would lie among the letters of whatever is read there.
        var isOnWords = Headset.HeadCamera is { } camera && Caption.IsAtCentre(camera.Transform);
        if (_input.Aim != AimState.Nothing || !isOnWords)
            _crosshair.Draw(_input.Aim, frame);

        if (_menu.Settings.showsKeyHints)
            _keyHints.Draw(Screen.IsCovered ? [] : _input.Hints.All, frame);
    }
}

/// <summary>What the pieces of the overlay know about a frame.</summary>
/// <param name="Size">The window's size in pixels.</param>
/// <param name="Seconds">
/// Unscaled game time since the overlay was last drawn. Infinite the first time, so a screenshot catches no fade.
/// </param>
internal readonly record struct OverlayFrame(Vector2 Size, float Seconds)
{
    // Below this, text is hard to read.
    const float MIN_SCALE = 0.7f;

    /// <summary>Pixels per layout unit: 1 in a window of 1280 by 720.</summary>
    public float Scale => Math.Max(MIN_SCALE, Math.Min(Size.Y / 720, Size.X / 960));

    public Vector2 Centre => Size / 2;

    /// <summary>Where a point in front of the camera appears, in pixels from the upper left corner.</summary>
    /// <param name="point">In the camera's space.</param>
    public Vector2 Project(Vector3 point, Camera camera) => Centre + new Vector2(point.X, -point.Y) * PixelsPerMetre(point.Z, camera);

    /// <summary>What a rectangle of the window covers of the view.</summary>
    /// <param name="corner">Its upper left corner in pixels.</param>
    public ViewArea Unproject(Vector2 corner, Vector2 lowerRight, Camera camera)
    {
        var pixels = PixelsPerMetre(1, camera);
        return new ViewArea(
            new Vector2(corner.X - Centre.X, Centre.Y - lowerRight.Y) / pixels,
            new Vector2(lowerRight.X - Centre.X, Centre.Y - corner.Y) / pixels
        );
    }

    /// <param name="way">On the pane of <see cref="ViewArea"/>.</param>
    public Vector2 Shift(Vector2 pixel, Vector2 way, Camera camera) =>
        Vector2.Round(pixel + PixelsPerMetre(1, camera) * new Vector2(way.X, -way.Y));

    public bool Contains(Vector2 pixel) => pixel is { X: >= 0, Y: >= 0 } && pixel.X < Size.X && pixel.Y < Size.Y;

    /// <summary>
    /// The upper left corner of a picture that is pushed from the centre to the window's edge, or down to the line of keys.
    /// </summary>
    public Vector2 PushToEdge(Vector2 pixels, Vector2 direction)
    {
        var travel = (Size - pixels) / 2;
        if (direction.Y > 0)
            travel.Y -= KeyHintBar.TOP * Scale;

        var distance = travel / Vector2.Abs(direction);
        return Centre + direction * Math.Min(distance.X, distance.Y) - pixels / 2;
    }

    public float PixelsPerMetre(float distance, Camera camera) =>
        Size.Y / 2 / (distance * MathF.Tan(float.DegreesToRadians(camera.DrawnFieldOfView / 2)));
}
