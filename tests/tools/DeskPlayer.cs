using Vorlix.Locomotion;

/// <summary>A test player that drives a visit with mouse and keyboard only.</summary>
internal sealed class DeskPlayer
{
    const float PIXELS_PER_DEGREE = 10;

    readonly Visit _visit;

    /// <summary>Replaces the visit's scripted player with mouse and keyboard input.</summary>
    public DeskPlayer(Visit visit)
    {
        _visit = visit;
        Headset.Source = new MouseAndKeyboard(Desk);
        visit.Wait(0.8f);
    }

    public DesktopInput Desk { get; } = new();

    /// <summary>Looks at the named object's first solid collider, or at its origin if it has none.</summary>
    public void LookAt(string name)
    {
        var target = Visit.FindObject(name);
        var solid = target.GetAllInChildren<Collider>().Find(static collider => !collider.IsTrigger);
        TrackWithMouse(() => solid?.Bounds.Centre ?? target.Transform.Position);
    }

    public void LookAt(Vector3 position) => TrackWithMouse(() => position);

    public void Click(DesktopAction control = DesktopAction.RightHand)
    {
        Desk.Press(control);
        _visit.Wait(0.05f);
        Release(control);
    }

    /// <summary>Holds a control down and waits for the hand to reach its target.</summary>
    public void Hold(DesktopAction control = DesktopAction.RightHand)
    {
        Desk.Press(control);
        _visit.Wait(0.9f);
    }

    public void Release(DesktopAction control = DesktopAction.RightHand)
    {
        Desk.Release(control);
        _visit.Wait(0.5f);
    }

    public void Grab(string item, DesktopAction hand = DesktopAction.RightHand)
    {
        LookAt(item);
        Hold(hand);
    }

    /// <summary>Taps the key that continues a talk.</summary>
    public void Continue() => Click(DesktopAction.SecondaryButton);

    /// <summary>Taps the key of a thumb.</summary>
    public void Answer(bool yes) => Click(yes ? DesktopAction.ThumbsUp : DesktopAction.ThumbsDown);

    public void PutOn(string target, DesktopAction hand = DesktopAction.RightHand)
    {
        LookAt(target);
        Release(hand);
        _visit.Wait(0.5f);
    }

    /// <summary>Brings the held item to a target, keeps it there, and takes it back.</summary>
    public void BringTo(string target, float seconds = 0.3f)
    {
        LookAt(target);
        Desk.Press(DesktopAction.Touch);
        // Leaning over moves the eyes, so the aim needs correcting.
        LookAt(target);
        _visit.Wait(seconds);
        Release(DesktopAction.Touch);
    }

    /// <summary>Turns the hand with the mouse: to the right twists it, down tips it away from the player.</summary>
    public void TurnHand(float right, float down)
    {
        Desk.Press(DesktopAction.TurnHand);
        MoveMouse(right, down);
        Release(DesktopAction.TurnHand);
    }

    /// <summary>Grabs a lever or dial, moves the mouse by the given pixels and releases.</summary>
    public void Drag(string handle, float right, float down)
    {
        Grab(handle);
        MoveMouse(right, down);
        Release();
    }

    public void MoveMouse(float right, float down)
    {
        const int STEPS = 30;
        for (var i = 0; i < STEPS; i++)
        {
            Desk.MoveMouse(right / STEPS, down / STEPS);
            _visit.Wait(0.01f);
        }

        _visit.Wait(0.4f);
    }

    /// <summary>Looks towards a teleport point until it is marked, and taps the teleport key, without waiting for the arrival.</summary>
    public void AimTeleport(string pointName)
    {
        var point = _visit.Find<VXTeleportPoint>(pointName);
        LookAt(point.AimTrigger is { } trigger ? TeleportTargeting.PinPosition(point, trigger) : point.Transform.Position + Vector3.UnitY);
        // A thing under the crosshair marks the point that reaches it, and of two in line the nearer may win: then look at the floor.
        if (_visit.Find<TeleportAim>().Marked != point)
            LookAt(point.Transform.Position);

        Desk.Press(DesktopAction.Teleport);
        Desk.Release(DesktopAction.Teleport);
        _visit.Wait(0.5f);
    }

    public void TeleportTo(string pointName)
    {
        AimTeleport(pointName);
        _visit.Until(() => VXTeleportManager.GetCurrentPoint()?.Data.Name == pointName && !VXTeleportManager.instance.IsTeleporting, seconds: 1, $"the player is at {pointName}");
        _visit.Wait(0.5f);
    }

    /// <summary>Turns the head towards a target with the mouse, easing out as a person would.</summary>
    void TrackWithMouse(Func<Vector3> target)
    {
        const float EASING = 0.25f;            // fraction of the remaining angle per tick
        for (var i = 0; i < 50; i++)
        {
            var eyes = Headset.HeadCamera!.Transform;
            var (from, to) = (eyes.Euler, Rotations.ToEuler(Rotations.Look(target() - eyes.Position)));
            Desk.MoveMouse(EASING * PIXELS_PER_DEGREE * Scalars.DeltaAngle(from.Y, to.Y), EASING * PIXELS_PER_DEGREE * Scalars.DeltaAngle(from.X, to.X));
            _visit.Wait(0.01f);
        }

        _visit.Wait(0.5f);
    }
}
