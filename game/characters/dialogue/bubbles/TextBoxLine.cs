using static CharacterBase.BodyPart;

/// <summary>
/// A bubble's tail: a tube that curves from the edge of the speaker's head to behind the bubble, and grows before the bubble opens. It lies in
/// the bubble's plane, so it covers no words, and is drawn in front of all else, so nothing cuts it but what the speaker holds out.
/// </summary>
internal sealed class TextBoxLine : Component
{
    const float MIN_PLAYER_DIST = 1; // metres
    const float MAX_PLAYER_DIST = 10; // metres
    const float MIN_DEPTH = 0.01f; // metres before the eyes

    /// <summary>
    /// From mouth to bubble, in metres at a distance of one metre: any speaker in the picture is nearer, and a longer tail would be a bar across
    /// the whole view.
    /// </summary>
    const float MAX_SPAN = 1.7f;

    /// <summary>The share of its width that a tail has before its bubble opens: a whole one would hang in the air alone.</summary>
    const float CLOSED_WIDTH = 0.2f;

    /// <summary>Metres from the tip to a mouth that is in no head, such as a loudspeaker.</summary>
    public const float MOUTH_GAP = 0.12f;

    // Metres. Whoever is farther from the speaker may be behind a wall.
    const float HEAD_RADIUS = 0.13f,
        MAX_NEIGHBOUR_DISTANCE = 1.5f;

    const float MOUTH_DEPTH = 0.4f; // metres that a mouth may lie in its own loudspeaker

    /// <summary>
    /// Metres. Nearer speakers stand at booths and counters, whose colliders are larger than what is seen of them. Those of a shutter aren't.
    /// </summary>
    const float MIN_HIDDEN_DISTANCE = 4;

    const float LEAVING = 1.5f; // times the radius: a head that sways at the tail's edge must not make it long and short in turn

    // Of a short tail that only points to the speaker, in layout units: how far its root lies inside the bubble, and its tip outside. Beside a
    // bubble that touches the speaker's head, a longer one would reach the eyes.
    const float ROOT_DEPTH = 6,
        TIP_LENGTH = 10,
        MIN_TIP_LENGTH = 4;

    internal required LayoutRect _background;

    /// <summary>The end of a tail that reaches the speaker, on the background.</summary>
    internal required LayoutRect _anchor;

    internal required BezierMesh _line;

    /// <summary>Fades the bubble while a caption at the window's edge shows its words. The tail shrinks along with it.</summary>
    internal required CanvasGroup _bubble;

    /// <summary>Metres at the speaker and at the bubble, for a near and for a far player.</summary>
    internal Vector2 _minStartEndRadius = new(0.001f, 0.075f),
        _maxStartEndRadius = new(0.001f, 0.1f);

    /// <summary>Lengths of the tail a second.</summary>
    internal float _visibilitySpeed = 5;

    internal Ease _visibilityEase = Ease.Linear;

    Transform? _sourceTransform;
    HeadOutline? _head;
    CharacterBase? _speaker;
    bool _showing;

    // Whether somebody else's head is between speaker and bubble.
    bool _isInWay;

    // Whether the speaker is behind a wall, where the tail would end on somebody else.
    bool _isHidden;

    public enum AnchorPosition
    {
        BottomLeft = 0,
        BottomCenter = 10,
        TopLeft = 20,
        TopRight = 30,
    }

    /// <summary>The speaker's mouth.</summary>
    public Transform? Source => _sourceTransform.Live();

    /// <summary>The speaker's. Null for a loudspeaker, for example.</summary>
    public HeadOutline? Head => _head.Live();

    /// <summary>Null for a voice without a body.</summary>
    public CharacterBase? Speaker => _speaker.Live();

    /// <summary>The bubble's, which shrinks near the eyes.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>The bubble's, from 0, closed, to 1.</summary>
    public float Openness
    {
        get;
        set
        {
            field = value;
            RefreshWidth();
        }
    }

    /// <summary>The bubble's, in world space.</summary>
    Vector3 Centre => _background.Transform.PointToWorld(new Vector3((_background.MinCorner + _background.MaxCorner) / 2, 0));

    public bool IsValid() => Source is not null;

    public bool LineIsShowing() => _showing;

    public void SetLineTransform(Transform source, Color color)
    {
        (_sourceTransform, _head) = (source, source.Object.GetInParents<HeadOutline>());
        _speaker = source.Object.GetInParents<CharacterBase>();
        _line.SetColor(color);
    }

    /// <summary>Also hides the tail at once.</summary>
    public void ClearSourceReference()
    {
        _sourceTransform = null;
        _head = null;
        _speaker = null;
        _showing = false;
        _line.Live()?.SetVisibilityInstantly(0);
        _line.Live()?.ToggleRenderer(false);
    }

    public Tween ShowLine()
    {
        UpdateLine();
        _showing = true;
        return _line.TweenVisibility(true, _visibilitySpeed, _visibilityEase);
    }

    public Tween HideLine()
    {
        _showing = false;
        return _line.TweenVisibility(false, _visibilitySpeed, _visibilityEase);
    }

    public void UpdateAnchorPosition(AnchorPosition position) =>
        _anchor.Anchor = position switch
        {
            AnchorPosition.BottomCenter => new(0.5f, 0.2f),
            AnchorPosition.TopLeft => new(0.2f, 0.8f),
            AnchorPosition.TopRight => new(0.8f, 0.8f),
            _ => new(0.2f, 0.2f),
        };

    public void UpdateLine()
    {
        if (Source is not { } source)
            return;

        var eyes = VXCameraRig.instance.GetCenter();
        var (mouth, anchor) = (source.Position, _anchor.Transform);
        var end = FindRoot(mouth, eyes);
        var toPlayer = VXCameraRig.instance.Transform.Position - end;
        var normalizedDistance = Math.Clamp(Scalars.InverseLerp(MIN_PLAYER_DIST, MAX_PLAYER_DIST, toPlayer.Length()), 0, 1);
        _line.SetStartEndRadius(Scale * Vector2.Lerp(_minStartEndRadius, _maxStartEndRadius, normalizedDistance));

        // It would pierce what is held out between bubble and head.
        _line._Renderer.IsInFront = !HoldsOut(Speaker);
        var isNear = FindSpan(eyes.PointToLocal(mouth), eyes.PointToLocal(end)) <= MAX_SPAN;
        _isInWay = isNear && CrossesSomebody(source, mouth, end, eyes, HEAD_RADIUS * (_isInWay ? LEAVING : 1));
        _isHidden = isNear && IsHidden(mouth, eyes.Position);
        var reaches = isNear && !_isInWay && !_isHidden;
        var start = reaches ? FindTip(mouth, end, eyes) : end;
        var length = reaches ? LengthOutside(start) : TIP_LENGTH;
        if (length <= TIP_LENGTH)
        {
            PointTo(mouth, eyes, Math.Max(MIN_TIP_LENGTH, length));
            return;
        }

        // Behind the bubble, or the tail would cover words.
        (start, end) = (MoveBack(start, eyes), MoveBack(end, eyes));
        var rise = Vector3.Dot(end - start, anchor.Up) * anchor.Up;
        _line.SetBezierPoints(start, start + (end - start - rise) / 2, end - rise, end);
    }

    protected override void OnCreate() => _bubble.OpacityChanged.AddCallback(_ => RefreshWidth());

    protected override void OnLate() => UpdateLine();

    /// <summary>How far two points appear from each other. Infinite if one of them isn't before the eyes.</summary>
    static float FindSpan(Vector3 one, Vector3 other) =>
        Math.Min(one.Z, other.Z) > MIN_DEPTH
            ? Vector2.Distance(one.AsVector2() / one.Z, other.AsVector2() / other.Z)
            : float.PositiveInfinity;

    static bool HoldsOut(CharacterBase? speaker)
    {
        for (var i = 0; i < speaker?._BodyAttachPoints.Count; i++)
        {
            if (speaker._BodyAttachPoints[i] is { bodyPart: HandLeft or HandRight, AttachPoint.AttachedItem: not null })
                return true;
        }

        return false;
    }

    void RefreshWidth() => _line.SetScale(_bubble.Opacity * float.Lerp(CLOSED_WIDTH, 1, Openness));

    /// <summary>The tail's end on the bubble: at the anchor, or on the speaker's side if the speaker is beside the bubble.</summary>
    Vector3 FindRoot(Vector3 mouth, Transform eyes)
    {
        const float MAX_SHARE = 0.3f; // of the bubble's width, from its middle
        var (bubble, anchor) = (_background.Transform, _anchor.Transform.Position);
        var (centre, width) = (Centre, _background.Size.X * TextBox.CANVAS_SCALE * Scale);
        var depth = eyes.PointToLocal(mouth).Z;
        if (depth < MIN_DEPTH)
            return anchor;

        var seenMouth = eyes.Position + eyes.PointToLocal(centre).Z / depth * (mouth - eyes.Position);
        var aside = Vector3.Dot(seenMouth - centre, bubble.Right) / width;
        // Bit by bit, or the tail would jump when a head sways at the bubble's edge.
        var share = Math.Clamp(2 * MathF.Abs(aside) - 1, 0, 1);
        var atSide = centre + MathF.CopySign(MAX_SHARE, aside) * Openness * width * bubble.Right;
        return anchor + share * Vector3.Dot(atSide - anchor, bubble.Right) * bubble.Right;
    }

    /// <summary>Moves a point away by the tail's radius. The player sees it where it was.</summary>
    Vector3 MoveBack(Vector3 point, Transform eyes)
    {
        var way = point - eyes.Position;
        return point + _line.MaxRadius / Math.Max(Vector3.Dot(way, eyes.Forward), MIN_DEPTH) * way;
    }

    /// <summary>Whoever nods behind an edge is hidden as a whole, or not at all.</summary>
    bool IsHidden(Vector3 mouth, Vector3 eyes) =>
        Head is not { IsBehindWindow: true }
        && IsBehindWall(mouth, eyes)
        && (_isHidden || Head is not { } head || IsBehindWall(head.Top, eyes));

    bool IsBehindWall(Vector3 point, Vector3 eyes)
    {
        var way = point - eyes;
        var isNear = way.Length() <= MIN_HIDDEN_DISTANCE;
        var depth = isNear && Head is not null ? 0 : MOUTH_DEPTH;
        return Space.Raycast(eyes, way, way.Length() - depth, out var hit, 1u << Layers.DEFAULT, TriggerMode.Ignore)
            && (!isNear || hit.Collider?.Body is not null)
            && (
                Source?.Object.GetInParents<CharacterBase>() is not { } speaker
                || hit.Collider?.Transform.IsSelfOrDescendantOf(speaker.Transform) is not true
            );
    }

    /// <summary>Where the speaker's head ends on the way to the bubble, as the player sees it. In the bubble's plane.</summary>
    Vector3 FindTip(Vector3 mouth, Vector3 root, Transform eyes)
    {
        var (from, to) = (eyes.PointToLocal(mouth), eyes.PointToLocal(root));
        var seenMouth = from.AsVector2() / from.Z;
        var way = to.AsVector2() / to.Z - seenMouth;
        var length = way.Length();
        if (length == 0)
            return root;

        var gap = Head?.FindDistance(seenMouth, way / length, eyes) ?? MOUTH_GAP / from.Z;
        return eyes.PointToWorld(to.Z * new Vector3(seenMouth + Math.Min(1, gap / length) * way, 1));
    }

    /// <summary>How far a tail with this tip sticks out of the bubble, in layout units. Negative if the bubble hides it.</summary>
    float LengthOutside(Vector3 tip)
    {
        // Not in the background's own space, which has no size until the tail has grown.
        var bubble = _background.Transform;
        var way = (tip - Centre) / (TextBox.CANVAS_SCALE * Scale);
        return Math.Max(
            MathF.Abs(Vector3.Dot(way, bubble.Right)) - _background.Size.X / 2,
            MathF.Abs(Vector3.Dot(way, bubble.Up)) - _background.Size.Y / 2
        );
    }

    /// <summary>Whether a tail would pass over the head of somebody else, as the player sees it.</summary>
    static bool CrossesSomebody(Transform speaker, Vector3 mouth, Vector3 bubble, Transform eyes, float radius)
    {
        foreach (var character in CharacterManager.All)
        {
            if (
                character.BodyRefs._Head is not { } head
                || !character.Object.ActiveInHierarchy
                || Vector3.Distance(head.Position, mouth) > MAX_NEIGHBOUR_DISTANCE
                || speaker.IsSelfOrDescendantOf(character.Transform)
            )
                continue;

            // Compared as directions: whoever stands behind the tail is crossed just as well.
            var toHead = head.Position - eyes.Position;
            var (toMouth, toBubble) = ((mouth - eyes.Position).Normalized(), (bubble - eyes.Position).Normalized());
            var way = toBubble - toMouth;
            var direction = toHead.Normalized();
            var share = Math.Clamp(Vector3.Dot(direction - toMouth, way) / Math.Max(way.LengthSquared(), 1e-6f), 0, 1);
            if (Vector3.Distance(direction, toMouth + share * way) < radius / toHead.Length())
                return true;
        }

        return false;
    }

    /// <summary>Draws a short straight tail that sticks out of the bubble on the speaker's side.</summary>
    /// <param name="speaker">The mouth.</param>
    /// <param name="eyes">The player's.</param>
    /// <param name="length">Of what can be seen, in layout units.</param>
    void PointTo(Vector3 speaker, Transform eyes, float length)
    {
        var centre = (_background.MinCorner + _background.MaxCorner) / 2;
        var (from, to) = (eyes.PointToLocal(Centre), eyes.PointToLocal(speaker));
        // Whoever is behind the player is out of the picture on either side.
        // Across it, the tail would point to what stands before the player.
        if (to.Z < MIN_DEPTH)
            to = new Vector3(MathF.CopySign(1, from.X), 0, 0);

        var seen = to / Math.Max(to.Z, MIN_DEPTH) - from / Math.Max(from.Z, MIN_DEPTH);
        var way = seen is { X: 0, Y: 0 } ? -Vector2.UnitY : Vector2.Normalize(new Vector2(seen.X, seen.Y));

        // A slanting tail starts at a corner: it would hardly show along a side.
        var root = centre + (_background.Size / 2 - new Vector2(ROOT_DEPTH)) * Vector2.Clamp(2.5f * way, -Vector2.One, Vector2.One);
        var (start, end) = (Place(root + (ROOT_DEPTH + length) * way), Place(root));
        _line.SetBezierPoints(start, Vector3.Lerp(start, end, 1 / 3f), Vector3.Lerp(start, end, 2 / 3f), end);

        // Behind the bubble, or its root would cover words.
        Vector3 Place(Vector2 point) => MoveBack(_background.Transform.PointToWorld(new Vector3(point, 0)), eyes);
    }
}
