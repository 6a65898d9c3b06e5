namespace Engine;

/// <summary>The number keys: thumbs, clap and the other signs. A new sign takes the place of the one that is being made.</summary>
/// <remarks>The right hand makes them if it can, since a dance asks for the right hand's stances.</remarks>
internal sealed class DeskSigns(EmulatedBody body, DesktopInput input)
{
    // A raised hand is in view only while the player looks about level.
    const float RAISED_HAND_PITCH = 3; // degrees down
    const float PITCH_RATE = 8; // per second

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

    // Degrees by which the view still has to rise, and by which it will sink again to what the player looked at before.
    float _rise,
        _risen;

    /// <summary>Returns false if a sign was asked for and the hands that it needs are full.</summary>
    public bool Update(DeskHand right, float seconds)
    {
        var isMade = true;
        foreach (var (key, gesture) in _keys)
        {
            if (input.WasPressed(key))
                isMade = Make(key, gesture, right.IsEmpty ? right : right.Other);
        }

        _sign?.IsHeld = input.IsHeld(_key);
        TurnView(seconds);
        return isMade;
    }

    void TurnView(float seconds)
    {
        // Whoever has moved the mouse looks at something else by now.
        if (input.MouseDelta != Vector2.Zero)
            _risen = 0;
        if (_risen > 0 && _sign is { IsFinished: true })
            (_rise, _risen) = (-_risen, 0);

        var step = _rise * (1 - MathF.Exp(-PITCH_RATE * seconds));
        _rise = MathF.Abs(_rise) < 0.1f ? 0 : _rise - step;
        body.Turn(0, -step);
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
        if (gesture == Gesture.RaiseHand && body.Pitch > RAISED_HAND_PITCH)
            _rise = _risen = body.Pitch - RAISED_HAND_PITCH;
        return true;
    }
}
