namespace Engine;

/// <summary>
/// While it is enabled and its speaker or its label is outside the view, or the label too far away to be read, or behind what the player holds
/// or the line of keys, the window repeats the label's words: over a speaker in view, or else at its edge on the speaker's side.
/// </summary>
public sealed class Caption : Component
{
    readonly List<Renderer> _heldParts = [];
    readonly WayToTurn _wayToTurn = new();

    public required Label Label { get; init; }

    /// <summary>
    /// The bubble around the label. It fades while the window repeats its words, or they would be read twice where half of it is in view.
    /// </summary>
    public CanvasGroup? Bubble { get; init; }

    /// <summary>Who speaks, which the caption's tail points to. Without it, or once it has gone, the tail points to the label.</summary>
    public Transform? Speaker
    {
        get => field.Live() is { Object.ActiveInHierarchy: true } speaker ? speaker : null;
        set;
    }

    /// <summary>Metres from the speaker's mouth to above the hat, which the caption leaves clear.</summary>
    public float HeadHeight { get; set; } = 0.55f;

    public Color Background { get; set; } = Color.Hex("#F6EAD2");

    /// <summary>Metres from the head beyond which the words aren't meant for the player.</summary>
    public float Range { get; set; } = float.PositiveInfinity;

    /// <summary>The words are about to go, so they stay where they are: in the bubble, or at the window's edge.</summary>
    public bool IsClosing { get; set; }

    /// <summary>Enables the caption, and gives it precedence: only one is shown at a time.</summary>
    public void BringToFront()
    {
        Enabled = false;
        Enabled = true;
    }

    /// <summary>The caption within range that was enabled last, or null.</summary>
    internal static Caption? FindLatest(Vector3 head)
    {
        var all = EnabledComponents<Caption>.All;
        for (var i = all.Count - 1; i >= 0; i--)
        {
            if (Vector3.Distance(all[i].Label.Transform.Position, head) <= all[i].Range)
                return all[i];
        }

        return null;
    }

    /// <summary>Adds all labels in the view whose bubbles show.</summary>
    /// <inheritdoc cref="KeepClear.AddAllTo"/>
    internal static void AddAllTo(ViewLayout layout, Transform eyes, float weight = KeepClear.WEIGHT, ViewArea? picture = null)
    {
        foreach (var caption in EnabledComponents<Caption>.All)
        {
            if (caption.FindArea(eyes)?.Grown(KeepClear.GAP) is { } area && KeepClear.IsInPicture(area, picture))
                layout.KeepClear(area, weight);
        }
    }

    /// <summary>Whether the words of a bubble are in the middle of the view.</summary>
    internal static bool IsAtCentre(Transform eyes)
    {
        foreach (var caption in EnabledComponents<Caption>.All)
        {
            if (caption.FindArea(eyes)?.Contains(Vector2.Zero) is true)
                return true;
        }

        return false;
    }

    /// <summary>The share of the label that is inside the window, over the line of keys and not behind a held thing, 0 to 1.</summary>
    internal float VisibleShare(Camera camera, in OverlayFrame frame)
    {
        var (low, high) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        for (var corner = 0; corner < 4; corner++)
        {
            var point = camera.Transform.PointToLocal(Label.PointAt(new Vector2(corner % 2, corner / 2)));
            if (point.Z <= 0)
                return 0;

            var pixel = frame.Project(point, camera);
            low = Vector2.Min(low, pixel);
            high = Vector2.Max(high, pixel);
        }

        // A bubble that is only beginning to grow has no area.
        high += Vector2.One;
        var room = frame.Size - new Vector2(0, KeyHintBar.TOP * frame.Scale);
        var share = (Vector2.Clamp(high, Vector2.Zero, room) - Vector2.Clamp(low, Vector2.Zero, room)) / (high - low);
        return share.X * share.Y * UncoveredShare(camera.Transform.Position);
    }

    /// <summary>What the label covers of the view. Null while its bubble is hidden, or behind the eyes.</summary>
    ViewArea? FindArea(Transform eyes)
    {
        var (low, high) = (eyes.PointToLocal(Label.PointAt(Vector2.Zero)), eyes.PointToLocal(Label.PointAt(Vector2.One)));
        return Bubble is { Alpha: > 0, Opacity: > 0 } && low.Z > 0 && high.Z > 0
            ? new ViewArea(low.AsVector2() / low.Z, high.AsVector2() / high.Z)
            : null;
    }

    /// <summary>How large the label's letters look, in layout units. 0 behind the camera.</summary>
    internal float LetterSize(Camera camera, in OverlayFrame frame)
    {
        var distance = camera.Transform.PointToLocal(Label.PointAt(new Vector2(0.5f))).Z;
        if (distance <= 0)
            return 0;

        var metres = Vector3.Distance(Label.PointAt(Vector2.Zero), Label.PointAt(Vector2.UnitY)) * Label.FontSize / Label.Size.Y;
        return metres * frame.PixelsPerMetre(distance, camera) / frame.Scale;
    }

    /// <summary>The way to turn to see the speaker, or without one the label: a unit vector, right and down.</summary>
    internal Vector2 Direction(Camera camera) => _wayToTurn.To(Speaker?.Position ?? Label.PointAt(new Vector2(0.5f)), camera);

    /// <summary>Where the speaker appears. Null if out of view.</summary>
    internal Vector2? SpeakerPixel(Camera camera, in OverlayFrame frame)
    {
        if (Speaker is not { } speaker || camera.Transform.PointToLocal(speaker.Position) is not { Z: > 0 } point)
            return null;

        var pixel = frame.Project(point, camera);
        return frame.Contains(pixel) ? pixel : null;
    }

    /// <summary>Whether the speaker is out of the window: a bubble in it would seem to be somebody else's.</summary>
    /// <param name="margin">Pixels beyond the window's edge that still count as inside.</param>
    internal bool IsSpeakerOutside(float margin, Camera camera, in OverlayFrame frame)
    {
        if (Speaker is not { } speaker)
            return false;

        var point = camera.Transform.PointToLocal(speaker.Position);
        if (point.Z <= 0)
            return true;

        var away = Vector2.Abs(frame.Project(point, camera) - frame.Centre) - frame.Centre;
        return Math.Max(away.X, away.Y) > margin;
    }

    /// <summary>How high the speaker's head appears over the mouth. 0 if out of view.</summary>
    internal float HeadPixels(Camera camera, in OverlayFrame frame) =>
        Speaker is { } speaker && camera.Transform.PointToLocal(speaker.Position) is { Z: > 0 } point
            ? HeadHeight * frame.PixelsPerMetre(point.Z, camera)
            : 0;

    /// <summary>
    /// The way from a pixel to the speaker: a unit vector, right and down. For one behind the player it leads out of the picture.
    /// </summary>
    internal Vector2 TailDirection(Vector2 from, Camera camera, in OverlayFrame frame)
    {
        if (Speaker is not { } speaker)
            return Direction(camera);

        var point = camera.Transform.PointToLocal(speaker.Position);
        var way = point.Z > 0 ? frame.Project(point, camera) - from : Vector2.Zero;
        return way.LengthSquared() > 1 ? Vector2.Normalize(way) : Direction(camera);
    }

    /// <summary>A held thing covers what is behind the boxes around its parts. Glass, light and smoke don't count.</summary>
    float UncoveredShare(Vector3 eye)
    {
        const int COLUMNS = 6; // tested points
        const int ROWS = 2; // tested points
        _heldParts.Clear();
        CollectHeldParts(AvatarHands.On(isRight: true));
        CollectHeldParts(AvatarHands.On(isRight: false));
        if (_heldParts.Count == 0)
            return 1;

        var covered = 0;
        for (var i = 0; i < COLUMNS * ROWS; i++)
        {
            if (IsCovered(eye, Label.PointAt(new Vector2((i % COLUMNS + 0.5f) / COLUMNS, (i / COLUMNS + 0.5f) / ROWS))))
                covered++;
        }

        return 1 - covered / (float)(COLUMNS * ROWS);
    }

    void CollectHeldParts(IAvatarHand? hand)
    {
        if (hand is { IsCarrying: true, Held: { } held })
            held.CollectInChildren(_heldParts);
    }

    bool IsCovered(Vector3 eye, Vector3 point)
    {
        foreach (var part in _heldParts)
        {
            if (
                part is { Enabled: true, Material.IsOpaque: true }
                && part.Bounds.Raycast(eye, point - eye, out var distance)
                && distance < 1
            )
                return true;
        }

        return false;
    }

    protected internal override void OnEnable() => EnabledComponents<Caption>.All.Add(this);

    protected internal override void OnDisable() => EnabledComponents<Caption>.All.Remove(this);
}
