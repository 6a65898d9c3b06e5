using Vorlix.Locomotion;

/// <summary>Somebody who plays a visit with mouse and keyboard, and with nothing else.</summary>
internal sealed class DeskPlayer
{
    const float PIXELS_PER_DEGREE = 10;

    readonly Visit _visit;

    /// <summary>He sits down at his desk, and takes over from the visit's own body.</summary>
    public DeskPlayer(Visit visit)
    {
        _visit = visit;
        Headset.Source = new MouseAndKeyboard(Desk);
        visit.Wait(0.8f);
    }

    public DesktopInput Desk { get; } = new();

    /// <summary>At the first solid part of the thing, if it has any.</summary>
    public void LookAt(string name)
    {
        var target = Scenes.FindObject(name) ?? throw new InvalidOperationException($"No {name} in {Scenes.Active.Name}");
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

    /// <summary>Keeps it down, and gives the hand time to get there.</summary>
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

    public void PutOn(string target, DesktopAction hand = DesktopAction.RightHand)
    {
        LookAt(target);
        Release(hand);
        _visit.Wait(0.5f);
    }

    /// <summary>Takes hold of a lever or a dial, moves the mouse by so many dots and lets go.</summary>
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

    /// <summary>Holds the key, looks at the mark above a place and lets go.</summary>
    public void AimTeleport(string pointName)
    {
        Desk.Press(DesktopAction.Teleport);
        LookAt(_visit.Find<VXTeleportPoint>(pointName).Transform.Position + new Vector3(0, 1.3f, 0));
        Release(DesktopAction.Teleport);
    }

    public void TeleportTo(string pointName)
    {
        AimTeleport(pointName);
        _visit.Until(() => VXTeleportManager.GetCurrentPoint()?.Data.Name == pointName && !VXTeleportManager.instance.IsTeleporting, seconds: 1, $"the player is at {pointName}");
        _visit.Wait(0.5f);
    }

    /// <summary>Turns the head as a person does, quickly and then with care.</summary>
    void TrackWithMouse(Func<Vector3> target)
    {
        const float EASING = 0.25f;            // of what is left, in each tick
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
