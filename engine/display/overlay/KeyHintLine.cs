using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// What the line of keys says, and where it stands: in the middle of the window's lower edge, or near that as long as it would cover a label, a
/// bubble or a face there.
/// </summary>
public sealed class KeyHintLine
{
    // Sizes in layout units.
    internal const float HEIGHT = 41,
        MARGIN = 10,
        PADDING = 8,
        HINT_GAP = 22;
    const float FONT_SIZE = 19;
    const float LABEL_GAP = 8;

    /// <summary>Little more than its height. Farther up are the levers and dials, of which the labels stand at the edge.</summary>
    const float MAX_RISE = 50;

    const float WEIGHT_OF_FOCUS = 8; // of faces and bubbles, against 3 of a label

    readonly SteadyHints _hints = new();
    readonly List<Entry> _entries = [];
    readonly List<Renderer> _parts = [];
    readonly Collider[] _near = new Collider[128];

    // A sweeping gaze moves nothing. The line slides along the edge rather than rise into the picture.
    readonly ViewLayout _layout = new()
    {
        SettleTime = 0.45f,
        EffortAside = 0.25f,
        Tolerance = 0.15f,
        MovesOnlyToClearPlaces = true,
    };

    SystemLanguage _language;

    /// <summary>Whether there is anything to say.</summary>
    public bool IsShown => _entries.Count > 0;

    /// <summary>What it covers of the view, and what it would cover in its own place in the middle of the lower edge.</summary>
    public ViewArea Area { get; private set; }

    /// <inheritdoc cref="Area"/>
    public ViewArea OwnArea { get; private set; }

    /// <summary>The upper left corner in pixels.</summary>
    internal Vector2 Corner { get; private set; }

    /// <summary>In layout units.</summary>
    internal Vector2 Size { get; private set; }

    /// <summary>Where the first entry begins: words need more room from the rounded ends than a keycap does.</summary>
    internal float Start => _entries[0].Keys.Length > 0 ? PADDING : 2 * PADDING;

    internal ReadOnlySpan<Entry> Entries => CollectionsMarshal.AsSpan(_entries);

    /// <param name="window">Its size in pixels.</param>
    /// <param name="seconds">Since the last update.</param>
    /// <returns>Whether it says something else.</returns>
    public bool Update(ReadOnlySpan<KeyHint> hints, Vector2 window, float seconds)
    {
        var hasChanged = _hints.Update(hints, seconds) || _language != Localisation.Language;
        if (hasChanged)
            Write();

        if (IsShown)
            Place(new OverlayFrame(window, seconds));

        return hasChanged;
    }

    internal float ScaleIn(in OverlayFrame frame) => Math.Min(frame.Scale, frame.Size.X / (Size.X + 2 * MARGIN));

    void Write()
    {
        _language = Localisation.Language;
        _entries.Clear();
        foreach (var hint in _hints.Shown)
            _entries.AddRange(Entry.AllOf(hint));
        if (!IsShown)
            return;

        Size = new Vector2(Start + _entries.Sum(static entry => entry.Width + HINT_GAP) - HINT_GAP + 2 * PADDING, HEIGHT);
    }

    void Place(in OverlayFrame frame)
    {
        var size = Vector2.Round(Size * ScaleIn(frame), MidpointRounding.ToPositiveInfinity);
        Corner = new Vector2((frame.Size.X - size.X) / 2, frame.Size.Y - MARGIN * frame.Scale - size.Y);
        if (Headset.HeadCamera is not { } camera)
            return;

        var (eyes, picture) = (camera.Transform, frame.Unproject(Vector2.Zero, frame.Size, camera));
        _layout.Clear();
        KeepClear.AddAllTo(_layout, eyes, picture);
        Caption.AddAllTo(_layout, eyes, WEIGHT_OF_FOCUS, picture);
        Face.AddAllTo(_layout, eyes, WEIGHT_OF_FOCUS, picture);
        KeepOffWorkOf(AvatarHands.On(isRight: true), eyes);
        KeepOffWorkOf(AvatarHands.On(isRight: false), eyes);
        OwnArea = frame.Unproject(Corner, Corner + size, camera);
        if (_layout.MayMove(OwnArea))
            KeepOffHandTargets(eyes);

        var room = frame.Unproject(
            new Vector2(MARGIN * frame.Scale, Corner.Y - MAX_RISE * frame.Scale),
            new Vector2(frame.Size.X - MARGIN * frame.Scale, Corner.Y + size.Y),
            camera
        );
        var shift = _layout.UpdateShift(OwnArea, room, frame.Seconds);
        (Area, Corner) = (OwnArea.Moved(shift), frame.Shift(Corner, shift, camera));
    }

    /// <summary>Doesn't move over what a hand holds or is about to take.</summary>
    void KeepOffWorkOf(IAvatarHand? hand, Transform eyes)
    {
        if ((hand?.Held ?? hand?.Hovered) is { } thing && ViewArea.Of(thing, eyes, _parts) is { } seen)
            _layout.KeepOff(seen);
    }

    /// <summary>Doesn't move over levers, buttons and loose things within reach, or over the way of a slider.</summary>
    void KeepOffHandTargets(Transform eyes)
    {
        const float REACH = 1.4f; // metres from the eyes
        var toEyes = eyes.ToLocal;
        var count = Space.FindInSphere(eyes.Position, REACH, _near, triggers: TriggerMode.Ignore);
        foreach (var collider in _near.AsSpan(0, count))
        {
            var target = SpatialQueries.HandTargetOf(collider.Object);
            if ((target is null && !SpatialQueries.IsDynamic(collider)) || SpatialQueries.MovesWithPlayer(collider))
                continue;

            var bounds = collider.Bounds;
            if (target is IFixture { Motion: FixtureMotion.Slide, Axis: var axis, RemainingTravel: var (back, on) })
                bounds = bounds.Including(bounds.Centre - back * axis).Including(bounds.Centre + on * axis);
            if (ViewArea.EMPTY.Including(bounds, toEyes) is { Size.X: < float.PositiveInfinity } seen)
                _layout.KeepOff(seen);
        }

        // One that stayed there would keep its whole scene in memory.
        Array.Clear(_near, 0, count);
    }

    /// <summary>Some keys, and the words for what they do.</summary>
    /// <param name="IsOff">The keys do nothing as things are, and the words tell why.</param>
    internal readonly record struct Entry(Keycap[] Keys, TextBlock Words, bool IsOff = false)
    {
        public float Width => Words.Extent.X + (Keys.Length > 0 ? Keycap.Measure(Keys) + LABEL_GAP : 0);

        /// <summary>One entry, or for the hand signs the hint's words and then each key with its sign.</summary>
        public static IEnumerable<Entry> AllOf(KeyHint hint) =>
            hint.Icon == HintIcon.Signs
                ? [Of([], hint.Term), .. Keycap.Signs.Select(static sign => Of([Keycap.Of(sign.Key)], sign.Term))]
                : [Of(Keycap.Row(hint.Icon, hint.Action), hint.Term, hint.LacksHand)];

        static Entry Of(Keycap[] keys, string term, bool lacksHand = false)
        {
            var words = Localisation.Translate(term);
            return new(
                keys,
                Painter.Line(lacksHand ? string.Format(null, Localisation.Translate("Desk_LacksHand"), words) : words, FONT_SIZE),
                lacksHand
            );
        }
    }
}
