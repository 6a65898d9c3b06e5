/*
 * Builds the hand sprites from outlines in SVG path syntax. Four of them join a finger half to a
 * thumb half, so that two of each give every combination; the fist, the raised thumb and the pinch
 * have outlines of their own.
 */
namespace Vorlix.Sample;

/// <summary>Icons of hand gestures. Each shows the back of a left hand.</summary>
internal static class GestureIcons
{
    const string REASON = "outlines never change, and each is traced only once";

    /// <summary>
    /// A finger half starts at (18, 70) and stops at x = 68 without closing. The thumb half goes
    /// straight down from there, so a new finger half must keep both ends.
    /// </summary>
    const string FINGERS_OUT = "M18 70V20A7 7 0 0 1 32 20V50A2 2 0 0 0 36 50V13A7 7 0 0 1 50 13V50A2 2 0 0 0 54 50V20A7 7 0 0 1 68 20";
    const string INDEX_OUT = "M18 70V50A7 7 0 0 1 32 48A2 2 0 0 0 36 48A7 7 0 0 1 50 48A2 2 0 0 0 54 48V14A7 7 0 0 1 68 14";
    /// <summary>
    /// Begins with V and has no starting point, so it only works after a finger half.
    /// </summary>
    const string THUMB_OUT = "V61L78 47A7 7 0 0 1 90 55L73 80Q65 92 50 92H38Q18 92 18 72Z";
    const string THUMB_IN = "V60A6 6 0 0 1 79 65Q80 92 50 92H38Q18 92 18 72Z";

    [ProcessWide(REASON)]
    public static readonly Sprite OPEN = Sprite.FromPath("Open hand", FINGERS_OUT + THUMB_OUT);

    [ProcessWide(REASON)]
    public static readonly Sprite THUMB_DOWN = Sprite.FromPath("Thumb down", FINGERS_OUT + THUMB_IN);

    [ProcessWide(REASON)]
    public static readonly Sprite POINTING = Sprite.FromPath("Pointing", INDEX_OUT + THUMB_IN);

    [ProcessWide(REASON)]
    public static readonly Sprite FINGER_GUN = Sprite.FromPath("Finger gun", INDEX_OUT + THUMB_OUT);

    [ProcessWide(REASON)]
    public static readonly Sprite CLOSED_FIST = Sprite.FromPath(
        "Closed fist",
        "M14 62V42A9.5 9.5 0 0 1 33 38A10.5 10.5 0 0 1 54 37A9.5 9.5 0 0 1 74 42V51A7.5 7.5 0 0 1 88 58Q88 88 54 88H38Q14 88 14 62Z"
    );

    [ProcessWide(REASON)]
    public static readonly Sprite THUMBS_UP = Sprite.FromPath(
        "Thumbs up",
        "M22 66Q24 42 33 14A8 8 0 0 1 48 18L42 44H70A8 8 0 0 1 74 59A8 8 0 0 1 74 75A8 8 0 0 1 70 92H44Q22 92 22 70Z"
    );

    /// <summary>
    /// The second outline is a circle of radius 9 around (70, 52). It runs against the first and so
    /// cuts a hole between thumb and index.
    /// </summary>
    [ProcessWide(REASON)]
    public static readonly Sprite PINCH = Sprite.FromPath(
        "Pinch",
        "M18 70V18A7 7 0 0 1 32 18V50A2 2 0 0 0 36 50V11A7 7 0 0 1 50 11V42A19 19 0 1 1 70 71Q66 92 48 92H38Q18 92 18 72ZM70 43A9 9 0 1 0 70 61A9 9 0 1 0 70 43Z"
    );
}
