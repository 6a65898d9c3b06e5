namespace Engine;

/// <summary>
/// Decides when a <see cref="Caption"/> shows the words of a bubble, and where: over a speaker in view, or else at the window's edge on the
/// speaker's side.
/// </summary>
public sealed class CaptionLayout
{
    // Shares of the label in view. The gap between them keeps a caption from blinking at the limit.
    const float SHOW_BELOW = 0.97f;
    const float HIDE_ABOVE = 0.999f;

    // Letter sizes in layout units, with a gap for the same reason. Smaller letters are unreadable.
    const float SHOW_BELOW_LETTERS = 14,
        HIDE_ABOVE_LETTERS = 15;

    /// <summary>Layout units by which a speaker is out of the window, also with a gap: a head sways.</summary>
    const float SPEAKER_OUTSIDE = 40;

    /// <summary>Seconds for which letters may be too small. A bubble that grows or shrinks takes less.</summary>
    const float MAX_TIME_TOO_SMALL = 0.3f;

    const float SWAP_TIME = 0.2f; // seconds in which first the bubble fades out, then the caption in

    // Sizes in layout units.
    const float FONT_SIZE = 20;
    const float MAX_TEXT_WIDTH = 290;
    const float CLEARANCE = 34; // around the pixel that is kept clear
    const float FACE = 60; // around the speaker's mouth
    const float HAND = 0.1f; // metres around the player's palm
    const float BESIDE_HAND = 0.35f; // metres at a distance of one metre
    const float WEIGHT_OF_AIDS = 8, // above that of signs
        WEIGHT_BESIDE_HAND = 1;

    internal const float PADDING = 14,
        TAIL_LENGTH = 21,
        MARGIN = TAIL_LENGTH + 5;

    // Along the edge, the tail still leads to the speaker.
    readonly ViewLayout _layout = new() { EffortAside = 0.5f };
    readonly List<Renderer> _heldParts = [];
    bool _isWanted;
    float _secondsTooSmall;

    /// <summary>From the bubble, 0, to the caption, 1. Halfway neither shows, or the words would be read twice.</summary>
    float _swap;

    /// <summary>Whose words are shown, or would be if their bubble couldn't be read.</summary>
    public Caption? Caption { get; private set; }

    public bool IsShown => _swap > 0.5f;

    /// <summary>What the caption covers of the view, without its tail.</summary>
    public ViewArea Area { get; private set; }

    internal float Opacity => Math.Max(0, 2 * _swap - 1);

    internal TextBlock Text { get; } = new() { Size = FONT_SIZE };

    /// <summary>The size of the bubble with the margin that its tail needs, in layout units.</summary>
    internal Vector2 Size => Text.Extent + new Vector2(2 * PADDING, 1.4f * PADDING) + new Vector2(2 * MARGIN);

    /// <summary>Pixels per layout unit.</summary>
    internal float Scale { get; private set; }

    /// <summary>The upper left corner in pixels.</summary>
    internal Vector2 Corner { get; private set; }

    /// <summary>A unit vector, right and down.</summary>
    internal Vector2 TailDirection { get; private set; }

    /// <param name="window">Its size in pixels.</param>
    /// <param name="seconds">Since the last update.</param>
    public void Update(Vector2 window, float seconds) => Update(new OverlayFrame(window, seconds), keepClear: null);

    /// <param name="keepClear">A pixel that the caption must not cover, if any.</param>
    internal void Update(in OverlayFrame frame, Vector2? keepClear)
    {
        if (Headset.HeadCamera is not { } camera)
        {
            Choose(null);
            return;
        }

        Choose(Caption.FindLatest(camera.Transform.Position));
        if (Caption is not { } caption)
            return;

        _isWanted = IsWanted(caption, camera, frame);
        _swap = Math.Clamp(_swap + (_isWanted ? 1 : -1) * frame.Seconds / SWAP_TIME, 0, 1);
        caption.Bubble?.Opacity = Math.Max(0, 1 - 2 * _swap);
        if (IsShown)
            Place(caption, camera, frame, keepClear);
    }

    void Choose(Caption? caption)
    {
        if (caption == Caption)
            return;

        // The bubble of a line that is over closes unseen.
        if (Caption is { Enabled: true })
            Caption.Bubble?.Opacity = 1;

        Caption = caption;
        _isWanted = false;
        _secondsTooSmall = 0;
        _swap = 0;
        _layout.Reset();
    }

    bool IsWanted(Caption caption, Camera camera, in OverlayFrame frame)
    {
        if (caption.IsClosing)
            return _isWanted;

        var isTooSmall = caption.LetterSize(camera, frame) < (_isWanted ? HIDE_ABOVE_LETTERS : SHOW_BELOW_LETTERS);
        _secondsTooSmall = isTooSmall ? _secondsTooSmall + frame.Seconds : 0;
        return _secondsTooSmall > MAX_TIME_TOO_SMALL
            || caption.VisibleShare(camera, frame) < (_isWanted ? HIDE_ABOVE : SHOW_BELOW)
            || caption.IsSpeakerOutside(_isWanted ? 0 : SPEAKER_OUTSIDE * frame.Scale, camera, frame);
    }

    void Place(Caption caption, Camera camera, in OverlayFrame frame, Vector2? keepClear)
    {
        RefreshText(caption.Label.Block);
        Scale = Fit(Size, frame);
        var pixels = Size * Scale;
        var speaker = caption.SpeakerPixel(camera, frame);
        var corner = speaker is { } mouth
            ? StandAbove(mouth, caption.HeadPixels(camera, frame), pixels, frame)
            : frame.PushToEdge(pixels, caption.Direction(camera));
        _layout.Clear();
        KeepClear.AddAllTo(_layout, camera.Transform);
        Caption.AddAllTo(_layout, camera.Transform);
        Face.AddAllTo(_layout, camera.Transform, KeepClear.WEIGHT);
        KeepOff(frame.Centre, Crosshair.SIZE / 2, camera, frame);
        KeepOffHand(isRight: true, camera.Transform);
        KeepOffHand(isRight: false, camera.Transform);
        if (speaker is { } face)
            KeepOff(face, FACE, camera, frame);
        else
            KeepOffCutHeads(caption, camera, frame);

        if (keepClear is { } spot)
            KeepOff(spot, CLEARANCE, camera, frame);

        // The margin is there for the tail, which may cover a sign.
        var margin = new Vector2(MARGIN * Scale);
        var room = frame.Unproject(margin, frame.Size - margin - new Vector2(0, KeyHintBar.TOP * frame.Scale), camera);
        var own = frame.Unproject(corner + margin, corner + pixels - margin, camera);
        var shift = _layout.UpdateShift(own, room, frame.Seconds);
        (Area, Corner) = (own.Moved(shift), frame.Shift(corner, shift, camera));
        TailDirection = caption.TailDirection(Corner + pixels / 2, camera, frame);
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
        const float FALL = 2.5f; // by which it may stand lower for each pixel between it and the middle
        var x = speaker.X - pixels.X / 2;
        if (speaker.Y < HIGH * frame.Size.Y)
            x = speaker.X < frame.Centre.X ? speaker.X + FACE * frame.Scale : speaker.X - FACE * frame.Scale - pixels.X;

        var aside = Math.Max(0, MathF.Abs(speaker.X - frame.Centre.X) - pixels.X / 2);
        var bottom = Math.Min(speaker.Y - head, frame.Centre.Y - LOOKED_AT * frame.Scale + FALL * aside);
        return new Vector2(Math.Clamp(x, 0, frame.Size.X - pixels.X), Math.Max(0, bottom - pixels.Y));
    }

    void KeepOff(Vector2 pixel, float radius, Camera camera, in OverlayFrame frame)
    {
        var gap = new Vector2(radius * frame.Scale);
        _layout.KeepClear(frame.Unproject(pixel - gap, pixel + gap, camera), WEIGHT_OF_AIDS);
    }

    /// <summary>Words at the edge would stand on whoever is cut off there.</summary>
    void KeepOffCutHeads(Caption caption, Camera camera, in OverlayFrame frame)
    {
        var speaker = caption.Speaker?.Object.GetInParents<HeadOutline>();
        var picture = frame.Unproject(Vector2.Zero, frame.Size, camera);
        var way = caption.Direction(camera) * new Vector2(1, -1);
        Face.AddCutHeadsTo(_layout, camera.Transform, KeepClear.WEIGHT, picture, speaker, way);
        if (speaker?.FindArea(camera.Transform) is { Size.X: > 0 } head)
            _layout.KeepClear(head, KeepClear.WEIGHT);
    }

    /// <summary>
    /// Leaves clear a hand of the player with what it holds, and the room beside it, from where a tail would make the hand the speaker.
    /// </summary>
    void KeepOffHand(bool isRight, Transform eyes)
    {
        if (AvatarHands.On(isRight) is { IsCarrying: true, Held: { } held } && ViewArea.Of(held, eyes, _heldParts) is { } thing)
            _layout.KeepClear(thing, KeepClear.WEIGHT);

        if (AvatarHands.FindPalm(isRight) is not { } seen)
            return;

        var (centre, size) = (seen.AsVector2() / seen.Z, new Vector2(2 * HAND / seen.Z));
        _layout.KeepClear(ViewArea.FromCentre(centre, size), KeepClear.WEIGHT);
        _layout.KeepClear(ViewArea.FromCentre(centre, size + new Vector2(2 * BESIDE_HAND, 0)), WEIGHT_BESIDE_HAND);
    }

    void RefreshText(TextBlock source)
    {
        if (Text.Content != source.Content || Text.Font != source.Font)
        {
            (Text.Content, Text.Font) = (source.Content, source.Font);
            Text.Width = Text.MeasureBalanced(MAX_TEXT_WIDTH).X + 0.01f;
        }

        Text.VisibleCharacters = source.VisibleCharacters;
    }
}
