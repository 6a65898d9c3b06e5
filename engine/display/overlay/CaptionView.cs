using SkiaSharp;

namespace Engine;

/// <summary>
/// Shows a <see cref="Caption"/> as a small bubble over a speaker in view, or else at the window's edge. Its tail points to the speaker.
/// </summary>
internal sealed class CaptionView(QuadRenderer quads)
{
    // Shares of the label in view. The gap between them keeps a caption from blinking at the limit.
    const float SHOW_BELOW = 0.97f;
    const float HIDE_ABOVE = 0.999f;

    // Letter sizes in layout units, with a gap for the same reason. Smaller letters are unreadable.
    const float SHOW_BELOW_LETTERS = 14,
        HIDE_ABOVE_LETTERS = 15;

    /// <summary>Seconds for which letters may be too small. A bubble that grows or shrinks takes less.</summary>
    const float MAX_TIME_TOO_SMALL = 0.3f;

    const float SWAP_TIME = 0.2f; // seconds in which first the bubble fades out, then the caption in
    const int TAIL_STEPS = 90; // directions in a full turn; each needs a new picture

    // Sizes in layout units.
    const float FONT_SIZE = 20;
    const float MAX_TEXT_WIDTH = 290;
    const float PADDING = 14;
    const float TAIL_LENGTH = 21;
    const float TAIL_HALF_WIDTH = 15;
    const float MARGIN = TAIL_LENGTH + 5;
    const float CLEARANCE = 34; // around the pixel that is kept clear
    const float FACE = 60; // around the speaker's mouth
    const float WEIGHT_OF_AIDS = 8; // above that of signs

    readonly OverlayImage _image = new(quads);
    readonly TextBlock _text = new() { Size = FONT_SIZE };
    readonly ViewLayout _layout = new();
    (string? Words, int Typed, int Tail, float Scale, Color Background) _painted;
    Caption? _caption;
    bool _isWanted;
    float _secondsTooSmall;

    /// <summary>From the bubble, 0, to the caption, 1. Halfway neither shows, or the words would be read twice.</summary>
    float _swap;

    /// <summary>The size of the bubble with the margin that its tail needs.</summary>
    Vector2 Size => _text.Extent + new Vector2(2 * PADDING, 1.4f * PADDING) + new Vector2(2 * MARGIN);

    /// <param name="keepClear">A pixel that the caption must not cover, if any.</param>
    public void Draw(in OverlayFrame frame, Vector2? keepClear)
    {
        if (Headset.HeadCamera is not { } camera)
            return;

        var caption = Caption.FindLatest(camera.Transform.Position);
        if (caption != _caption)
        {
            // The bubble of a line that is over closes unseen.
            if (_caption is { Enabled: true })
                _caption.Bubble?.Opacity = 1;

            _caption = caption;
            _isWanted = false;
            _secondsTooSmall = 0;
            _swap = 0;
            _layout.Reset();
        }

        if (caption is null)
            return;

        var share = caption.VisibleShare(camera, frame);
        var isTooSmall = caption.LetterSize(camera, frame) < (_isWanted ? HIDE_ABOVE_LETTERS : SHOW_BELOW_LETTERS);
        _secondsTooSmall = isTooSmall ? _secondsTooSmall + frame.Seconds : 0;
        _isWanted = _secondsTooSmall > MAX_TIME_TOO_SMALL || share < (_isWanted ? HIDE_ABOVE : SHOW_BELOW);
        _swap = Math.Clamp(_swap + (_isWanted ? 1 : -1) * frame.Seconds / SWAP_TIME, 0, 1);
        caption.Bubble?.Opacity = Math.Max(0, 1 - 2 * _swap);
        if (_swap <= 0.5f)
            return;

        RefreshText(caption.Label.Block);
        var scale = Fit(Size, frame);
        var pixels = Size * scale;
        var speaker = caption.SpeakerPixel(camera, frame);
        var corner = speaker is { } mouth
            ? StandAbove(mouth, caption.HeadPixels(camera, frame), pixels, frame)
            : frame.PushToEdge(pixels, caption.Direction(camera));
        _layout.Clear();
        KeepClear.AddAllTo(_layout, camera.Transform);
        Caption.AddAllTo(_layout, camera.Transform);
        KeepOff(frame.Centre, Crosshair.SIZE / 2, camera, frame);
        if (speaker is { } face)
            KeepOff(face, FACE, camera, frame);
        if (keepClear is { } spot)
            KeepOff(spot, CLEARANCE, camera, frame);

        var room = frame.Unproject(Vector2.Zero, frame.Size - new Vector2(0, KeyHintBar.TOP * frame.Scale), camera);
        var own = frame.Unproject(corner, corner + pixels, camera);
        corner = frame.Shift(corner, _layout.UpdateShift(own, room, frame.Seconds), camera);

        Refresh(caption, scale, caption.TailDirection(corner + pixels / 2, camera, frame));
        _image.Draw(corner, 2 * _swap - 1);
    }

    /// <summary>The largest scale at which a picture of this size fits between the crosshair and every edge.</summary>
    static float Fit(Vector2 size, in OverlayFrame frame)
    {
        var room = frame.Centre - new Vector2(Crosshair.SIZE / 2, Crosshair.SIZE / 2 + KeyHintBar.TOP) * frame.Scale;
        return Math.Min(frame.Scale, Math.Min(room.X / size.X, room.Y / size.Y));
    }

    /// <summary>
    /// The place over the head of a speaker in view, or beside a face at the upper edge. It is clear of what the player looks at.
    /// </summary>
    /// <param name="speaker">The mouth.</param>
    /// <param name="head">From the mouth to above the hat.</param>
    static Vector2 StandAbove(Vector2 speaker, float head, Vector2 pixels, in OverlayFrame frame)
    {
        const float HIGH = 0.3f; // of the window's height
        const float FACE = 100; // half its width in layout units
        const float LOOKED_AT = 70; // layout units over the crosshair
        var x = speaker.X - pixels.X / 2;
        if (speaker.Y < HIGH * frame.Size.Y)
            x = speaker.X < frame.Centre.X ? speaker.X + FACE * frame.Scale : speaker.X - FACE * frame.Scale - pixels.X;

        var bottom = Math.Min(speaker.Y - head, frame.Centre.Y - LOOKED_AT * frame.Scale);
        return new Vector2(Math.Clamp(x, 0, frame.Size.X - pixels.X), Math.Max(0, bottom - pixels.Y));
    }

    void KeepOff(Vector2 pixel, float radius, Camera camera, in OverlayFrame frame)
    {
        var gap = new Vector2(radius * frame.Scale);
        _layout.KeepClear(frame.Unproject(pixel - gap, pixel + gap, camera), WEIGHT_OF_AIDS);
    }

    void RefreshText(TextBlock source)
    {
        if (_text.Content != source.Content || _text.Font != source.Font)
        {
            (_text.Content, _text.Font) = (source.Content, source.Font);
            _text.Width = _text.MeasureBalanced(MAX_TEXT_WIDTH).X + 0.01f;
        }

        _text.VisibleCharacters = source.VisibleCharacters;
    }

    void Refresh(Caption caption, float scale, Vector2 direction)
    {
        var tail = (int)MathF.Round(MathF.Atan2(direction.Y, direction.X) / MathF.Tau * TAIL_STEPS);
        var wanted = (_text.Content, _text.VisibleCharacters, tail, scale, caption.Background);
        if (wanted == _painted)
            return;

        _painted = wanted;
        Paint(caption, tail * MathF.Tau / TAIL_STEPS, scale);
    }

    void Paint(Caption caption, float tailAngle, float scale)
    {
        using var painter = _image.Paint(Size, scale);
        painter.Canvas.Translate(Size.X / 2, Size.Y / 2);
        using var bubble = BubbleShape(Size / 2 - new Vector2(MARGIN), new Vector2(MathF.Cos(tailAngle), MathF.Sin(tailAngle)));
        // A faint rim instead of an outline: it should look like the bubbles in the room.
        painter.Canvas.DrawPath(bubble, painter.Stroke(OverlayColors.Ink.WithAlpha(50), 6));
        painter.Canvas.DrawPath(bubble, painter.Stroke(caption.Background.ToSkia(), 3));
        painter.Canvas.DrawPath(bubble, painter.Fill(caption.Background.ToSkia()));
        painter.Text(_text, 0, 0, caption.Label.Color.ToSkia(), TextAlign.Center);
    }

    static SKPath BubbleShape(Vector2 halfSize, Vector2 direction)
    {
        const float RADIUS = 16;

        // A slanting tail starts at a corner, since it would hardly show along a side. Its base lies inside the bubble.
        var core = halfSize - new Vector2(TAIL_HALF_WIDTH + 2);
        var root = core * Vector2.Clamp(2.5f * direction, -Vector2.One, Vector2.One);
        var tip = root + direction * (TAIL_HALF_WIDTH + 2 + TAIL_LENGTH);
        var side = new Vector2(-direction.Y, direction.X) * TAIL_HALF_WIDTH;

        using var shape = new SKPathBuilder();
        shape.AddRoundRect(new SKRect(-halfSize.X, -halfSize.Y, halfSize.X, halfSize.Y), RADIUS, RADIUS);
        shape.AddPoly([Point(root - side), Point(tip), Point(root + side)]);
        return shape.Detach();

        static SKPoint Point(Vector2 point) => new(point.X, point.Y);
    }
}
