namespace Engine;

/// <summary>The number keys: thumbs, clap and the other signs. A new sign takes the place of the one that is being made.</summary>
/// <remarks>The right hand makes them if it can, since a dance asks for the right hand's stances.</remarks>
internal sealed class DeskSigns(EmulatedBody body, DesktopInput input)
{
    readonly (DesktopAction Key, Gesture Gesture)[] _keys =
    [
        (DesktopAction.ThumbsUp, Gesture.ThumbsUp),
        (DesktopAction.ThumbsDown, Gesture.ThumbsDown),
        (DesktopAction.Clap, Gesture.Clap),
        (DesktopAction.RaiseHand, Gesture.RaiseHand),
        (DesktopAction.HandToFace, Gesture.HandToFace),
        (DesktopAction.HandsOut, Gesture.HandsOut),
    ];

    DesktopAction _key;
    GesturePlayback? _sign;

    /// <summary>Returns false if a sign was asked for and the hands that it needs are full.</summary>
    public bool Update(DeskHand right)
    {
        var isMade = true;
        foreach (var (key, gesture) in _keys)
        {
            if (input.WasPressed(key))
                isMade = Make(key, gesture, right.IsEmpty ? right : right.Other);
        }

        _sign?.IsHeld = input.IsHeld(_key);
        return isMade;
    }

    bool Make(DesktopAction key, Gesture gesture, DeskHand hand)
    {
        var isTwoHanded = GesturePlayback.IsTwoHanded(gesture);
        if (!hand.IsEmpty || (isTwoHanded && !hand.Other.IsEmpty))
            return false;

        if (gesture == Gesture.Clap && key == _key && _sign is { IsFinished: false })
        {
            _sign.Repeat();
            return true;
        }

        if (_sign is { IsFinished: false })
            body.CancelSign(_sign.Arm);

        hand.Stop();
        if (isTwoHanded)
            hand.Other.Stop();

        (_key, _sign) = (key, body.PlayGesture(gesture, hand.Arm));
        return true;
    }

    /// <summary>How many empty hands the key's sign takes. 0 for a key that makes none.</summary>
    public int HandsFor(DesktopAction key)
    {
        foreach (var (own, gesture) in _keys)
        {
            if (own == key)
                return GesturePlayback.IsTwoHanded(gesture) ? 2 : 1;
        }

        return 0;
    }
}
