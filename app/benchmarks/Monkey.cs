/// <summary>
/// A random player at mouse and keyboard. It mostly looks at something that can be used, and then tries a hand or any other key.
/// </summary>
/// <param name="desk">The mouse and the keys that it uses.</param>
/// <param name="tick">Runs the game for one tick.</param>
/// <param name="seed">Decides all that the player does.</param>
public sealed class Monkey(DesktopInput desk, Action tick, int seed)
{
    const float SIGHT = 3; // metres
    const float TAP = 0.05f; // seconds
    const float LONG_PRESS = 0.8f; // seconds

    readonly RandomSource _random = new((ulong)seed);

    /// <summary>The last key that was pressed.</summary>
    public DesktopAction LastKey { get; private set; }

    public static bool HasFullHand => AvatarHands.On(isRight: true)?.Held is not null || AvatarHands.On(isRight: false)?.Held is not null;

    DesktopAction RandomHand => Pick([DesktopAction.RightHand, DesktopAction.RightHand, DesktopAction.LeftHand]);

    /// <summary>Looks somewhere and does one thing, which takes a second or two.</summary>
    public void Act()
    {
        var choice = _random.Value;
        if (choice < 0.1f)
        {
            Go();
        }
        else if (choice < 0.25f)
        {
            FollowHint();
        }
        else
        {
            LookAround();
            if (choice < 0.65f)
                Press(RandomHand);
            else if (choice < 0.8f)
                Drag(RandomHand);
            else if (choice < 0.9f)
                Press(DesktopAction.Use);
            else
                Press(PickBetween(DesktopAction.RightHand, DesktopAction.Recentre), _random.Range(TAP, LONG_PRESS));
        }

        Wait(_random.Range(0.2f, 1.2f));
    }

    public void Press(DesktopAction key, float seconds = TAP)
    {
        LastKey = key;
        desk.Press(key);
        Wait(seconds);
        desk.Release(key);
    }

    public void Wait(float seconds)
    {
        for (var end = Time.UnscaledNow + seconds; Time.UnscaledNow < end; )
            tick();
    }

    /// <summary>Goes to a place that is open from here.</summary>
    void Go()
    {
        var pins = VXTeleportManager
            .Points.Where(static point => point.AimTrigger is not null)
            .Select(static point => TeleportTargeting.PinPosition(point, point.AimTrigger!))
            .ToArray();
        if (pins.Length == 0)
            return;

        LookAt(Pick(pins));
        Press(DesktopAction.Teleport);
    }

    /// <summary>Does what the line of keys offers, so that scenes which wait for the player go on.</summary>
    void FollowHint()
    {
        if (desk.Hints.All.Length == 0)
            return;

        var hint = Pick(desk.Hints.All);
        if (hint.Icon is HintIcon.Signs)
            Press(PickBetween(DesktopAction.ThumbsUp, DesktopAction.HandsOut));
        else if (hint.Icon is HintIcon.Tap or HintIcon.Hold)
            Press(hint.Action, hint.Icon == HintIcon.Hold ? LONG_PRESS : TAP);
    }

    /// <summary>Looks at a thing or mechanism nearby, with a full hand rather at a seat, and now and then anywhere.</summary>
    void LookAround()
    {
        var eyes = VXCameraRig.instance.GetCenter().Position;
        var targets =
            HasFullHand && _random.Value < 0.6f
                ? Seats.All.Select(static seat => seat.Trigger.Bounds.Centre)
                : Scenes
                    .FindAll<VXInteractiveObjectBase>()
                    .Where(static target =>
                        target is { InteractionType: not VXInteractiveObjectBase.Type.Teleport, Colliders.Length: > 0 }
                        && target.CanBeSelected()
                    )
                    .Select(static target => target.Colliders[0].bounds.Centre);
        var near = targets.Where(target => Vector3.Distance(target, eyes) < SIGHT).ToArray();
        if (near.Length == 0 || _random.Value < 0.1f)
            MoveMouse(seconds: 0.3f);
        else
            LookAt(Pick(near));
    }

    void LookAt(Vector3 target)
    {
        for (var end = Time.UnscaledNow + 0.5f; Time.UnscaledNow < end && Headset.HeadCamera is not null; )
        {
            desk.TurnTowards(target);
            tick();
        }
    }

    void Drag(DesktopAction hand)
    {
        LastKey = hand;
        desk.Press(hand);
        Wait(LONG_PRESS);
        MoveMouse(_random.Range(0.3f, 2f));
        desk.Release(hand);
    }

    void MoveMouse(float seconds)
    {
        const float SPEED = 12; // pixels per tick
        var (right, down) = (_random.Range(-SPEED, SPEED), _random.Range(-SPEED, SPEED));
        for (var end = Time.UnscaledNow + seconds; Time.UnscaledNow < end; )
        {
            desk.MoveMouse(right, down);
            tick();
        }
    }

    T Pick<T>(ReadOnlySpan<T> choices) => choices[_random.Range(0, choices.Length)];

    DesktopAction PickBetween(DesktopAction first, DesktopAction last) => (DesktopAction)_random.Range((int)first, (int)last + 1);
}
