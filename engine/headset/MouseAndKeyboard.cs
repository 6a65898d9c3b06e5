namespace Engine;

/// <summary>A player at his desk steers the headset: the mouse looks, its buttons are the hands, keys are the rest of the body.</summary>
public sealed class MouseAndKeyboard : IHeadsetSource
{
    const float DEGREES_A_DOT = 0.1f;
    const float TWIST_A_DOT = 0.4f;           // degrees
    const float METRES_A_DOT = 0.0008f;
    const float METRES_A_NOTCH = 0.03f;
    const float LONGEST_NUDGE = 0.45f;        // metres
    const float FARTHEST_THROW = 12;          // metres
    const float STRIDE = 0.25f;               // metres that a key held down puts the feet ahead of the body

    // The eyes rest on a thing before a hand comes for it. On their way past they don't.
    const float CALM_AFTER = 0.12f;           // seconds
    const float CALM_BELOW = 90;              // degrees a second

    readonly Figure _figure = new();
    readonly Desk _desk;
    readonly Arrival _arrival;
    readonly DeskHand _left, _right;
    readonly (Control Key, Gesture Gesture)[] _signs =
    [
        (Control.ThumbsUp, Gesture.ThumbsUp),
        (Control.ThumbsDown, Gesture.ThumbsDown),
        (Control.Clap, Gesture.Clap),
        (Control.RaiseHand, Gesture.RaiseHand),
        (Control.HandToMouth, Gesture.HandToMouth),
        (Control.HandsOut, Gesture.HandsOut),
        (Control.Throw, Gesture.Throw),
    ];

    DeskHand _favourite;
    (Control Key, Performance? Performance) _sign;
    Performance? _waistband;
    float _calm;
    bool _wantsFarther;                       // than his room is wide

    public MouseAndKeyboard(Desk desk)
    {
        _desk = desk;
        _arrival = new Arrival(_figure);
        _left = new DeskHand(_figure, _figure.Left, Control.LeftHand);
        _right = _favourite = new DeskHand(_figure, _figure.Right, Control.RightHand);
    }

    DeskHand Other => _favourite == _right ? _left : _right;

    void IHeadsetSource.Fill(ref DeviceState state)
    {
        var seconds = Time.UnscaledDelta;
        if (_desk.IsAttended)
            Play(seconds);
        else
            Leave();

        _figure.Advance(seconds);
        _figure.Write(ref state);
        state.HasFocus = _desk.IsAttended;
        state.IsMounted = _desk.IsVisible;
        state.IsRecentred = _desk.WasPressed(Control.Recentre);
        _desk.Situation = FindSituation();
        _desk.Hand = _favourite == _left ? Control.LeftHand : Control.RightHand;
        _desk.Clear();
    }

    Pose IHeadsetSource.Foresee(Pose head) => MovesHead ? _figure.ViewAfter(_desk.Mouse * DEGREES_A_DOT) : head;

    bool MovesHead => _desk.IsAttended && !_desk.IsHeld(Control.TurnHand) && !_desk.IsHeld(Control.MoveHand) && !_favourite.IsOperating;

    Situation FindSituation()
    {
        if (!_desk.IsAttended)
            return Situation.Elsewhere;
        if (_desk.IsHeld(Control.Go))
            return Situation.Aiming;
        if (_wantsFarther)
            return Situation.AtTheEdge;
        if (_favourite.IsCarrying)
            return Situation.Carrying;
        if (_favourite.IsOperating)
            return Situation.Operating;
        if (_favourite.Held is not null)
            return Situation.Gripping;
        if (_favourite.IsPointing)
            return Situation.Pointing;
        if (_favourite.IsTooShort)
            return Situation.TooFar;
        if (!_favourite.IsWaiting)
            return _arrival.IsAtOnlyPlace ? Situation.Staying : Situation.Looking;

        return _favourite.WaitsFor switch { null => Situation.NearThing, Give.In => Situation.NearButton, _ => Situation.NearHandle };
    }

    void Play(float seconds)
    {
        if (_desk.WasPressed(Control.LeftHand))
            _favourite = _left;
        if (_desk.WasPressed(Control.RightHand))
            _favourite = _right;
        if (_desk.WasPressed(Control.Fix))
            _favourite.ToggleFixed();

        MoveMouse(seconds);
        _arrival.Advance(_desk.IsHeld(Control.Go), seconds);
        Step();
        Sign();
        PressButtons();
        Lead(_favourite, mayWait: true, seconds);
        Other.GiveWayTo(_favourite);
        Lead(Other, mayWait: false, seconds);
    }

    /// <summary>The player is elsewhere. His hands keep what they hold until he is back and takes it over with a click.</summary>
    void Leave()
    {
        foreach (var hand in (ReadOnlySpan<DeskHand>)[_left, _right])
        {
            if (hand is { Held: not null, IsFixed: false })
                hand.ToggleFixed();
        }

        _desk.ReleaseAll();
    }

    void MoveMouse(float seconds)
    {
        var way = _desk.Mouse;
        if (_favourite.IsOperating)
        {
            _favourite.Operate(_desk);
            return;
        }

        _favourite.Nudge += new Vector3(0, 0, _desk.Wheel * METRES_A_NOTCH);
        _calm = way.Length() * DEGREES_A_DOT < CALM_BELOW * seconds ? _calm + seconds : 0;

        if (_desk.IsHeld(Control.TurnHand))
        {
            // About the axis that the palm looks along, as a dial turns, and over towards the player or away from him.
            var palm = Vector3.Transform(-Vector3.UnitY, _favourite.Arm.SeenFrom(Anchor.Body, _figure).Rotation);
            var turn = Rotations.About(palm, -way.X * TWIST_A_DOT) * Rotations.About(Vector3.UnitX, way.Y * TWIST_A_DOT);
            _favourite.Twist = Quaternion.Normalize(turn * _favourite.Twist);
        }
        else if (_desk.IsHeld(Control.MoveHand))
            _favourite.Nudge += new Vector3(way.X, -way.Y, 0) * METRES_A_DOT;
        else
            _figure.Turn(way.X * DEGREES_A_DOT, way.Y * DEGREES_A_DOT);

        _favourite.Nudge = Vectors.Towards(Vector3.Zero, _favourite.Nudge, LONGEST_NUDGE);
    }

    void Step()
    {
        var way = new Vector3(Axis(Control.Leftwards, Control.Rightwards), 0, Axis(Control.Back, Control.Forward));
        var goal = _figure.Feet + Vector3.Transform(way.Direction() * STRIDE, _figure.Body.Rotation);
        _wantsFarther = way != Vector3.Zero && Math.Max(MathF.Abs(goal.X), MathF.Abs(goal.Z)) > Figure.PLAY_AREA;
        if (way != Vector3.Zero)
            _figure.StepTo(goal);
    }

    void Sign()
    {
        foreach (var (key, gesture) in _signs)
        {
            if (!_desk.WasPressed(key) || Perform(gesture) is not { } performance)
                continue;

            _sign.Performance?.IsHeld = false;
            _sign = (key, performance);
        }

        _sign.Performance?.IsHeld = _desk.IsHeld(_sign.Key);

        if (!_desk.WasPressed(Control.PullWaistband))
            return;

        // The left hand holds it open until the key is pressed again, so that the right one can look for something in there.
        if (_waistband is { IsOver: false })
            _waistband.IsHeld = false;
        else if (_figure.Perform(Gesture.PullWaistband, _figure.Left) is { } pull)
            (_waistband, pull.IsHeld) = (pull, true);
    }

    Performance? Perform(Gesture gesture)
    {
        // A hand that has to stay where it is spares no other for a clap.
        if (Performance.TakesBoth(gesture) && (_left.IsFixed || _right.IsFixed))
            return null;

        // Food and throws go with the hand that has something; signs are made with one that has nothing.
        var usesFavourite = gesture is Gesture.Throw or Gesture.HandToMouth || !_favourite.IsTaken;
        var target = gesture == Gesture.Throw ? _figure.Eyesight.Look(_figure.View, _favourite.Held, FARTHEST_THROW) : default;
        return _figure.Perform(gesture, usesFavourite ? _favourite.Arm : Other.Arm, target.Thing is null ? _figure.View.ToOuter(new Vector3(0, 0, 5)) : target.Point);
    }

    /// <summary>A controller has more buttons than a desk has fingers to spare: they are those of the hand used last.</summary>
    void PressButtons()
    {
        // Aiming is a stick pushed forward and pressed, whichever of the two the game goes by.
        var isAiming = _desk.IsHeld(Control.Go);
        var stick = new Vector2(Axis(Control.StickLeft, Control.StickRight), Axis(Control.StickDown, Control.StickUp));
        _favourite.Arm.Stick = isAiming ? Vector2.UnitY : stick;
        _favourite.Arm.Buttons = Button(Control.Go, HandButtons.Stick) | Button(Control.FirstButton, HandButtons.First) | Button(Control.SecondButton, HandButtons.Second);
        (Other.Arm.Stick, Other.Arm.Buttons) = (Vector2.Zero, HandButtons.None);

        // Only the left one has a menu.
        _figure.Left.Buttons |= Button(Control.Menu, HandButtons.Menu);

        HandButtons Button(Control control, HandButtons button) => _desk.IsHeld(control) ? button : HandButtons.None;
    }

    void Lead(DeskHand hand, bool mayWait, float seconds) => hand.Lead(_desk, _figure.Eyesight.Look(_figure.View, hand.Held), isCalm: _calm > CALM_AFTER, mayWait, seconds);

    float Axis(Control less, Control more) => (_desk.IsHeld(more) ? 1 : 0) - (_desk.IsHeld(less) ? 1 : 0);
}
