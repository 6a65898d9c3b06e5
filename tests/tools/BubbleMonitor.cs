/// <summary>
/// Looks along while the game is played, and logs as an error a bubble that covers what the player should see, takes too much of the picture,
/// stands on the face of somebody else, has a tail that ends short of a speaker in view, points past one, crosses the picture or what the
/// speaker holds out, or stands in the picture though its speaker is out of it. Where the window repeats a bubble's words, that caption is
/// looked at.
/// </summary>
internal sealed class BubbleMonitor(Visit visit) : PlayMonitor(visit)
{
    const float PATIENCE = 1.5f; // seconds that a fault may last
    const float MAX_COVERED = 0.25f; // of a sign
    const float MAX_COVERED_FACE = 0.35f;
    const float MAX_SIZE = 0.25f; // of the picture
    const float FACE = 0.3f; // metres around the mouth
    const float MAX_ANGLE = 45; // degrees between the tail and the way to the mouth

    const float MAX_GAP = 0.12f; // metres at a distance of one metre, from the tail to the speaker's head

    const float MAX_TAIL = 0.4f; // of the picture's height, outside of the bubble

    const float MAX_OUTSIDE = 0.1f; // metres at a distance of one metre, by which a speaker may be out of the picture

    readonly CaptionLayout _captions = new();

    public void Look()
    {
        if (Time.Tick % TICKS_PER_CHECK != 0 || Time.Scale == 0 || !TextBoxManager.IsAnybodyTalking)
            return;

        _captions.Update(new Vector2(1280, 720), TICKS_PER_CHECK * Time.UnscaledDelta);
        foreach (var bubble in Visit.Bubbles)
            Judge(PATIENCE, "A bubble is in the wrong place", FindFault(bubble), bubble.Text);
    }

    /// <summary>Null for a bubble that is all right, or isn't in the picture as a whole: the window will repeat its words.</summary>
    string? FindFault(TextBox bubble)
    {
        var camera = Headset.HeadCamera!;
        var half = MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2)) * new Vector2(Screen.DESIGN_ASPECT, 1);
        var isRepeated = _captions.IsShown && _captions.Caption == bubble._caption;
        if (
            (isRepeated ? _captions.Area : AreaOf(bubble, camera.Transform)) is not { } area
            || !IsInPicture(area.Low, half)
            || !IsInPicture(area.High, half)
        )
            return null;

        var size = area.Size.X * area.Size.Y / (4 * half.X * half.Y);
        if (size > MAX_SIZE)
            return $"\"{bubble.Text}\" takes {size:P0} of the picture";

        foreach (var thing in Scenes.FindAll<KeepClear>())
        {
            if (thing.FindArea(camera.Transform.ToLocal) is { } covered && covered.ShareCoveredBy(area) is > MAX_COVERED and var share)
                return $"\"{bubble.Text}\" covers {share:P0} of {thing.Object.Name}";
        }

        if (FindCoveredFace(bubble, area, camera.Transform) is { } neighbour)
            return $"\"{bubble.Text}\" covers the face of {neighbour}";

        // Repeated words stand at the edge, or make way for a sign there.
        if (isRepeated)
            return null;

        if (bubble.Mouth is { } mouth && IsOutside(camera.Transform.PointToLocal(mouth.Position), half))
            return $"\"{bubble.Text}\" stands in the picture, and its speaker is out of it";

        if (FindTail(bubble, camera.Transform) is var (tip, _) && area.GapTo(new ViewArea(tip, tip)) > MAX_TAIL * 2 * half.Y)
            return $"\"{bubble.Text}\" has a tail across the picture";

        if (FindPiercedOffer(bubble, area, camera.Transform) is { } offer)
            return $"\"{bubble.Text}\" has a tail across {offer}, which its speaker holds out";

        return PointsElsewhere(bubble, half, camera.Transform) ? $"\"{bubble.Text}\" has a tail that doesn't lead to its speaker" : null;
    }

    static bool IsOutside(Vector3 speaker, Vector2 half)
    {
        if (speaker.Z <= 0)
            return true;

        var beyond = Vector2.Abs(speaker.AsVector2() / speaker.Z) - half;
        return Math.Max(beyond.X, beyond.Y) > MAX_OUTSIDE;
    }

    static bool PointsElsewhere(TextBox bubble, Vector2 half, Transform eyes)
    {
        if (bubble.Mouth is not { } mouth || See(mouth.Position, eyes) is not { } speaker || !IsInPicture(speaker, half))
            return false;

        if (FindTail(bubble, eyes) is not var (tip, root))
            return true;

        var way = tip - speaker;
        var gap =
            way.Length()
            - (
                bubble._textBoxLine.Head?.FindDistance(speaker, Vector2.Normalize(way), eyes)
                ?? TextBoxLine.MOUTH_GAP / eyes.PointToLocal(mouth.Position).Z
            );
        return gap > MAX_GAP && IsInSight(mouth, eyes.Position)
            || Vector2.Distance(tip, speaker) > FACE / eyes.PointToLocal(mouth.Position).Z
                && Vector2.Dot(Vector2.Normalize(tip - root), Vector2.Normalize(speaker - root))
                    < MathF.Cos(float.DegreesToRadians(MAX_ANGLE));
    }

    static string? FindPiercedOffer(TextBox bubble, in ViewArea area, Transform eyes)
    {
        if (bubble.Mouth?.Object.GetInParents<CharacterBase>() is not { } speaker)
            return null;

        var tail = bubble._textBoxLine._line._Renderer;
        foreach (var hand in (ReadOnlySpan<CharacterBase.BodyPart>)[CharacterBase.BodyPart.HandLeft, CharacterBase.BodyPart.HandRight])
        {
            if (speaker.GetBodyAttachPoint(hand)?.AttachedItem?.Object is not { } offer || ViewArea.Of(offer, eyes, []) is not { } seen)
                continue;

            // At the edges of the rectangle around a thing there is mostly nothing.
            var core = ViewArea.FromCentre(seen.Centre, 0.8f * seen.Size);
            for (var share = 0f; share < 1; share += 0.05f)
            {
                var point = Bezier.GetPoint(
                    PointOf(ShaderProps.BEZIER_START_POINT),
                    PointOf(ShaderProps.BEZIER_START_HANDLE),
                    PointOf(ShaderProps.BEZIER_END_HANDLE),
                    PointOf(ShaderProps.BEZIER_END_POINT),
                    share
                );
                var isBehind = !tail.IsInFront && eyes.PointToLocal(point).Z > eyes.PointToLocal(offer.Transform.Position).Z;
                if (!isBehind && See(point, eyes) is { } spot && IsIn(core, spot) && !IsIn(area, spot))
                    return offer.Name;
            }
        }

        return null;

        Vector3 PointOf(int property) => tail.Properties.GetVector(property).AsVector3();

        static bool IsIn(in ViewArea area, Vector2 spot) => area.GapTo(new ViewArea(spot, spot)) == 0;
    }

    /// <summary>Null if an end of it is behind the eyes.</summary>
    internal static (Vector2 Tip, Vector2 Root)? FindTail(TextBox bubble, Transform eyes)
    {
        var tail = bubble._textBoxLine._line._Renderer.Properties;
        return
            See(tail.GetVector(ShaderProps.BEZIER_START_POINT).AsVector3(), eyes) is { } tip
            && See(tail.GetVector(ShaderProps.BEZIER_END_POINT).AsVector3(), eyes) is { } root
            ? (tip, root)
            : null;
    }

    static bool IsInSight(Transform mouth, Vector3 eyes) =>
        Eyesight.Sees(eyes, mouth.Object.GetInParents<CharacterBase>()?.Object, mouth.Position, FACE / 2);

    /// <summary>Whoever has a bubble on the face seems to speak.</summary>
    static string? FindCoveredFace(TextBox bubble, in ViewArea area, Transform eyes)
    {
        foreach (var character in CharacterManager.All)
        {
            if (
                character.Object.ActiveInHierarchy
                && bubble.Mouth?.IsSelfOrDescendantOf(character.Transform) is not true
                && character.Object.GetInChildren<Face>()?.Transform is { } face
                && eyes.PointToLocal(face.Position) is { Z: > 0.3f and < 6 } seen
                && Vector3.Dot(face.Forward, eyes.Position - face.Position) > 0
                && ViewArea.FromCentre(seen.AsVector2() / seen.Z, new Vector2(0.2f / seen.Z)).ShareCoveredBy(area) > MAX_COVERED_FACE
                && Eyesight.Sees(eyes.Position, character.Object, face.Position, FACE / 2)
            )
                return character.Object.Name;
        }

        return null;
    }

    static bool IsInPicture(Vector2 seen, Vector2 half) => MathF.Abs(seen.X) <= half.X && MathF.Abs(seen.Y) <= half.Y;

    /// <summary>Null behind the eyes.</summary>
    internal static ViewArea? AreaOf(TextBox bubble, Transform eyes)
    {
        var background = bubble._textBubble;
        return
            See(background.Transform.PointToWorld(new Vector3(background.MinCorner, 0)), eyes) is { } low
            && See(background.Transform.PointToWorld(new Vector3(background.MaxCorner, 0)), eyes) is { } high
            ? new ViewArea(low, high)
            : null;
    }

    static Vector2? See(Vector3 point, Transform eyes) => eyes.PointToLocal(point) is { Z: > 0 } seen ? seen.AsVector2() / seen.Z : null;
}
