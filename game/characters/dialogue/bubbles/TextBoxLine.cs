/// <summary>A bubble's tail: a tube that curves from the speaker to behind the bubble, and grows before the bubble opens.</summary>
internal sealed class TextBoxLine : Component
{
    const float MIN_PLAYER_DIST = 1; // metres
    const float MAX_PLAYER_DIST = 10; // metres
    const float MIN_BEND_RADII = 5;

    /// <summary>Metres from a giant's mouth down to the bubble. On a longer way, a curved tail would first rise over both.</summary>
    const float MAX_DROP = 1.5f;

    /// <summary>The cosine of the widest angle between speaker and bubble, as the player sees them, that a tail spans.</summary>
    const float MIN_NEARNESS = 0.87f;

    /// <summary>
    /// Times the bubble's distance from the player. The tail of a speaker farther away ends here, where the player sees the mouth: on the
    /// whole way it would first dip below the speaker.
    /// </summary>
    const float MAX_DEPTH = 1.5f;

    // Metres to the side from the mouth to the tip: a tail comes down beside the face, not across the eyes. On a short way, a third of that.
    const float MOUTH_GAP = 0.16f;

    /// <summary>Of the way to the mouth, as the player sees it: a bubble this much above it keeps its side, or the tail would flicker.</summary>
    const float MIN_ASIDE = 0.03f;

    // Metres. Whoever is farther from the speaker may be behind a wall.
    const float HEAD_RADIUS = 0.13f,
        MAX_NEIGHBOUR_DISTANCE = 1.5f;

    const float LEAVING = 1.5f; // times the radius: a head that sways at the tail's edge must not make it long and short in turn

    // Of a short tail that only points to the speaker, in layout units: how far its root lies inside the bubble, and its tip outside.
    const float ROOT_DEPTH = 6,
        TIP_LENGTH = 10;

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
    float _scale = 1;
    bool _showing;

    // Of the speaker's face, as the player sees it: -1 for the left, 1 for the right.
    int _side = -1;

    // Whether somebody else's head is between speaker and bubble.
    bool _isInWay;

    public enum AnchorPosition
    {
        BottomLeft = 0,
        BottomCenter = 10,
        TopLeft = 20,
        TopRight = 30,
    }

    /// <summary>The speaker's mouth.</summary>
    public Transform? Source => _sourceTransform.Live();

    public bool IsValid() => Source is not null;

    public bool LineIsShowing() => _showing;

    /// <param name="scale">The skin's.</param>
    public void SetLineTransform(Transform source, Color color, float scale)
    {
        (_sourceTransform, _scale) = (source, scale);
        _line.SetColor(color);
    }

    /// <summary>Also hides the tail at once.</summary>
    public void ClearSourceReference()
    {
        (_sourceTransform, _showing) = (null, false);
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

        var (start, end, anchor) = (source.Position, _anchor.Transform.Position, _anchor.Transform);
        var toPlayer = VXCameraRig.instance.Transform.Position - end;
        var normalizedDistance = Math.Clamp(Scalars.InverseLerp(MIN_PLAYER_DIST, MAX_PLAYER_DIST, toPlayer.Length()), 0, 1);
        _line.SetStartEndRadius(_scale * Vector2.Lerp(_minStartEndRadius, _maxStartEndRadius, normalizedDistance));

        // A tail that passes the player's eyes, or leads to a bubble out of sight, would be a bar across the whole view. One that is seen
        // end-on, or is too short for its width, couldn't bend.
        var eyes = VXCameraRig.instance.GetCenter();
        var (toSpeaker, toBubble) = (start - eyes.Position, end - eyes.Position);
        var nearness = Vector3.Dot(toSpeaker, eyes.Forward) < 0 ? -1 : Vector3.Dot(toSpeaker.Normalized(), toBubble.Normalized());
        var share = Math.Min(1, MAX_DEPTH * toBubble.Length() / toSpeaker.Length());
        var tip = eyes.Position + share * toSpeaker;
        _isInWay = nearness >= MIN_NEARNESS && CrossesSomebody(source, start, end, eyes, HEAD_RADIUS * (_isInWay ? LEAVING : 1));
        if (
            nearness < MIN_NEARNESS
            || _isInWay
            || start.Y - end.Y > MAX_DROP
            || Vectors.ProjectOnPlane(end - tip, toPlayer with { Y = 0 }).Length() < MIN_BEND_RADII * _line.MaxRadius
        )
        {
            PointTo(start, eyes, reaches: nearness >= MIN_NEARNESS && !_isInWay);
            return;
        }

        start = tip + share * AsideFrom(start, end, eyes);
        end += anchor.Forward * _maxStartEndRadius.Y * _scale;
        // Along the bubble, which leans towards the player: upright, the tail would come out before its lower words.
        _line.SetBezierPoints(start, start + ((end - start) with { Y = 0 }) / 2, end - anchor.Up * (end.Y - start.Y), end);
    }

    protected override void OnCreate() => _bubble.AlphaChanged.AddCallback(_line.SetScale);

    protected override void OnLate() => UpdateLine();

    /// <summary>From the mouth to the tip, on the side of the face where the bubble is.</summary>
    Vector3 AsideFrom(Vector3 mouth, Vector3 bubble, Transform eyes)
    {
        var (from, to) = (eyes.PointToLocal(bubble), eyes.PointToLocal(mouth));
        var aside = from.X / from.Z - to.X / to.Z;
        if (MathF.Abs(aside) > MIN_ASIDE)
            _side = MathF.Sign(aside);

        return _side * Math.Min(MOUTH_GAP, Vector3.Distance(mouth, bubble) / 3) * eyes.Right;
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

    /// <summary>Draws a straight tail that sticks out of the bubble on the speaker's side.</summary>
    /// <param name="speaker">The mouth.</param>
    /// <param name="eyes">The player's.</param>
    /// <param name="reaches">It ends beside the mouth. Otherwise it is short and only points there.</param>
    void PointTo(Vector3 speaker, Transform eyes, bool reaches)
    {
        const float MIN_DEPTH = 0.01f; // metres
        var centre = (_background.MinCorner + _background.MaxCorner) / 2;
        var (from, to) = (eyes.PointToLocal(_background.Transform.PointToWorld(new Vector3(centre, 0))), eyes.PointToLocal(speaker));
        // Whoever is behind the player is out of the picture on either side.
        // Across it, the tail would point to what stands before the player.
        if (to.Z < MIN_DEPTH)
            to = new Vector3(MathF.CopySign(1, from.X), 0, 0);

        var seen = to / Math.Max(to.Z, MIN_DEPTH) - from / Math.Max(from.Z, MIN_DEPTH);
        var way = seen is { X: 0, Y: 0 } ? -Vector2.UnitY : Vector2.Normalize(new Vector2(seen.X, seen.Y));

        // A slanting tail starts at a corner: it would hardly show along a side.
        var root = centre + (_background.Size / 2 - new Vector2(ROOT_DEPTH)) * Vector2.Clamp(2.5f * way, -Vector2.One, Vector2.One);
        var (start, end) = (Place(root + (ROOT_DEPTH + TIP_LENGTH) * way), Place(root));
        if (reaches)
        {
            // In the bubble's plane, where the player sees the mouth.
            var share = from.Z / to.Z;
            var tip = eyes.PointToWorld(share * to) + share * AsideFrom(speaker, end, eyes);
            if (Vector3.Distance(tip, end) > Vector3.Distance(start, end))
                start = tip;
        }

        _line.SetBezierPoints(start, Vector3.Lerp(start, end, 1 / 3f), Vector3.Lerp(start, end, 2 / 3f), end);

        // Behind the bubble, or its root would cover words.
        Vector3 Place(Vector2 point) =>
            _background.Transform.PointToWorld(new Vector3(point, 0)) + _background.Transform.Forward * _line.MaxRadius;
    }
}
