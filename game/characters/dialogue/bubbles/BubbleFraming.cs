/// <summary>
/// Finds the place of a bubble in the picture: near its own, off the speaker's head and all that the player should see. No edge of the
/// picture cuts it, as long as the speaker is in it.
/// </summary>
internal sealed class BubbleFraming
{
    // Shares of half the picture.
    const float MARGIN = 0.03f,
        LINE_OF_KEYS = 0.15f,
        SPEAKER_MARGIN = 0.15f;

    /// <summary>Metres from the mouth to above the hat, at scale 1.</summary>
    const float CROWN = 0.55f;

    const float FACE = 0.3f; // metres around the mouth, at scale 1

    // At a distance of one metre. In half of all talks letters are 0.037 metres high, and a third more is still no wall of words.
    const float MAX_LETTER_HEIGHT = 0.047f;

    // How far a bubble goes to leave them clear, in halves of the picture's height.
    const float WEIGHT_OF_FACE = 8,
        WEIGHT_OF_HAT = 1,
        WEIGHT_OF_BODY = 1; // with what the speaker holds

    const float WEIGHT_OF_WORK = 3; // what a hand of the player carries or answers, which they may be looking at closely, or the speaker holds out

    const float WEIGHT_OF_GESTURE = 1; // a hand that the speaker raises to show something

    const float WEIGHT_OF_OTHERS = 3; // whoever has a bubble on the face seems to speak

    const float WEIGHT_OF_TAIL = 2; // for each way by which it is too long

    const float WEIGHT_OF_CROSSING = 1.2f; // for a tail over what should be clear

    const float PALM = 0.13f; // metres around the middle of a hand

    const float EFFORT_TO_OTHER_SIDE = 0.7f; // of the speaker, in halves of the picture's height

    // From a bubble to the speaker's cheek and up from the mouth, in metres on a pane one metre before the eyes: a longer tail is hard to follow.
    const float MAX_ASIDE = 0.12f,
        MAX_RISE = 0.5f;

    readonly ViewLayout _layout = new();
    readonly List<Renderer> _parts = [];
    readonly RestingHand _rightHand = new(),
        _leftHand = new();

    // Where the speaker's hands were highest during the talk, in metres from the mouth: a bubble that followed each wave would never rest.
    Vector2? _leftGesture,
        _rightGesture;

    /// <summary>Forgets where the bubble stood, for another speaker.</summary>
    public void Reset()
    {
        _layout.Reset();
        (_leftGesture, _rightGesture) = (null, null);
    }

    /// <summary>The scale, 1 or less, at which the letters of a bubble close to the eyes are hardly larger than those of any other.</summary>
    /// <param name="letterHeight">In metres.</param>
    /// <param name="depth">Metres before the camera.</param>
    public static float FindScale(float letterHeight, float depth)
    {
        const float MIN_DEPTH = 0.1f; // nearer, or behind the player, nobody reads it
        return Math.Min(1, MAX_LETTER_HEIGHT * Math.Max(depth, MIN_DEPTH) / letterHeight);
    }

    /// <summary>Called once a tick.</summary>
    /// <param name="centre">Of the bubble in its own place, as the camera sees it.</param>
    /// <param name="size">The bubble's, in metres.</param>
    /// <param name="head">The speaker's, if it has an outline: that of a giant is larger than others.</param>
    /// <param name="body">The speaker's.</param>
    /// <returns>How far the bubble has to move, in the camera's space.</returns>
    public Vector2 UpdateShift(
        Vector3 centre,
        Vector2 size,
        Vector3 mouth,
        float scale,
        Camera camera,
        HeadOutline? head = null,
        BodyReferences? body = null,
        CharacterBase? speaker = null
    )
    {
        if (centre.Z <= 0)
            return Vector2.Zero;

        var half = HalfPicture(camera);
        var own = ViewArea.FromCentre(centre.AsVector2() / centre.Z, size / centre.Z);
        _layout.Clear();
        KeepClear.AddAllTo(_layout, camera.Transform);
        Face.AddAllTo(_layout, camera.Transform, WEIGHT_OF_OTHERS);
        AddWorkOf(AvatarHands.On(isRight: true), camera.Transform);
        AddWorkOf(AvatarHands.On(isRight: false), camera.Transform);
        AddHand(_rightHand, AvatarHands.FindPalm(isRight: true), half);
        AddHand(_leftHand, AvatarHands.FindPalm(isRight: false), half);
        var (low, high) = (new Vector2(MARGIN - 1, LINE_OF_KEYS - 1) * half, (1 - MARGIN) * half);
        var closeness = 0f; // of the picture's edges and the speaker, which come bit by bit, as the speaker comes into the picture
        var approach = Vector2.Zero;
        if (mouth.Z > 0)
        {
            var seen = mouth.AsVector2() / mouth.Z;
            var headArea = head?.FindArea(camera.Transform) ?? ViewArea.EMPTY;
            var face = Math.Max(FACE * scale / mouth.Z, headArea.Size.X / 2);
            var crown = CROWN / FACE * face;
            var away = own.Centre - seen;
            var maxTail = new Vector2(1.2f * face + MAX_ASIDE, MAX_RISE);
            var reach = own.Size / 2 + maxTail;
            approach = Vector2.Clamp(away, -reach, reach) - away;
            var faceArea = new ViewArea(seen - new Vector2(face), seen + new Vector2(face));
            _layout.KeepClear(faceArea, WEIGHT_OF_FACE, isCrossed: true);
            _layout.JumpOver(faceArea);
            // The brow of a tall head is higher.
            if (headArea.Size.X > 0)
                _layout.KeepClear(headArea.Grown(KeepClear.GAP), WEIGHT_OF_FACE, isCrossed: true);
            _layout.KeepClear(new(seen + new Vector2(-face, face), seen + new Vector2(face, crown)), WEIGHT_OF_HAT, isCrossed: true);
            _layout.KeepClear(new(seen - new Vector2(face, 3 * face), seen + new Vector2(face, -face)), WEIGHT_OF_BODY, isCrossed: true);
            AddGesture(ref _leftGesture, body?._HandLeft, mouth, camera.Transform);
            AddGesture(ref _rightGesture, body?._HandRight, mouth, camera.Transform);
            AddOffers(speaker, camera.Transform);
            var room = (Vector2.One - Vector2.Abs(seen) / half) / SPEAKER_MARGIN;
            closeness = Math.Clamp(Math.Min(room.X, room.Y), 0, 1);
            _layout.StayNear(new(seen - maxTail, seen + maxTail), closeness * WEIGHT_OF_TAIL);
            _layout.AddTail(seen, closeness * WEIGHT_OF_CROSSING);
            if (closeness == 1)
            {
                var mirrored = own.Centre + approach;
                mirrored.X = 2 * seen.X - mirrored.X;
                _layout.Offer(
                    ViewArea.FromCentre(Vector2.Clamp(mirrored, low + own.Size / 2, high - own.Size / 2), own.Size),
                    EFFORT_TO_OTHER_SIDE
                );
            }
        }

        own = own.Moved(closeness * approach);
        // In the picture sooner than beside the speaker, or the edge would cut the bubble of somebody who stays close to it.
        var inside = 1 - MathF.Pow(1 - closeness, 3);
        var picture = new ViewArea(
            Vector2.Lerp(Vector2.Min(low, own.Low), low, inside),
            Vector2.Lerp(Vector2.Max(high, own.High), high, inside)
        );
        return (closeness * approach + _layout.UpdateShift(own, picture, Time.UnscaledDelta)) * centre.Z;
    }

    // Not by the window's aspect, so that a recording replays alike in any window.
    static Vector2 HalfPicture(Camera camera) =>
        MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2)) * new Vector2(Screen.DESIGN_ASPECT, 1);

    /// <summary>Keeps off a hand that the player holds up. Idle ones wait beyond the edge of the picture.</summary>
    void AddHand(RestingHand resting, Vector3? palm, Vector2 half)
    {
        if (resting.Update(palm, Time.UnscaledDelta) is { } area && new ViewArea(-half, half).Contains(area.Centre))
            _layout.KeepClear(area, WEIGHT_OF_WORK);
    }

    void AddGesture(ref Vector2? highest, Transform? hand, Vector3 mouth, Transform eyes)
    {
        if (hand is not { Object.ActiveInHierarchy: true })
            return;

        var place = (eyes.PointToLocal(hand.Position) - mouth).AsVector2();
        if (highest is not { } known || place.Y > known.Y)
            highest = known = place;

        _layout.KeepClear(ViewArea.FromCentre((mouth.AsVector2() + known) / mouth.Z, new Vector2(2 * PALM / mouth.Z)), WEIGHT_OF_GESTURE);
    }

    /// <summary>Leaves clear what the speaker holds out, and the hand below it.</summary>
    void AddOffers(CharacterBase? speaker, Transform eyes)
    {
        for (var i = 0; i < speaker?._BodyAttachPoints.Count; i++)
        {
            if (
                speaker._BodyAttachPoints[i] is not { bodyPart: CharacterBase.BodyPart.HandLeft or CharacterBase.BodyPart.HandRight } hand
                || hand.AttachPoint.AttachedItem is not { } offer
                || ViewArea.Of(offer.Object, eyes, _parts) is not { } seen
                || eyes.PointToLocal(hand.AttachPoint.Transform.Position) is not { Z: > 0 } palm
            )
                continue;

            var area = ViewArea.FromCentre(palm.AsVector2() / palm.Z, new Vector2(2 * PALM / palm.Z));
            _layout.KeepClear(area.Including(seen.Low).Including(seen.High), WEIGHT_OF_WORK);
        }
    }

    void AddWorkOf(IAvatarHand? hand, Transform eyes)
    {
        if (hand is { IsCarrying: true, Held: { } thing } && ViewArea.Of(thing, eyes, _parts) is { } seen)
            _layout.KeepClear(seen, WEIGHT_OF_WORK);
    }
}
