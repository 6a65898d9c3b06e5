using Vorlix.Locomotion;

/// <summary>Somebody who plays a visit with mouse and keyboard, and with nothing else.</summary>
internal sealed class DeskPlayer
{
    const float DOTS_A_DEGREE = 10;

    readonly Visit _visit;

    /// <summary>He sits down at his desk, and takes over from the visit's own body.</summary>
    public DeskPlayer(Visit visit)
    {
        _visit = visit;
        Headset.Source = new MouseAndKeyboard(Desk);
        visit.Wait(0.8f);
    }

    public Desk Desk { get; } = new();

    /// <summary>At the first solid part of the thing, if it has any.</summary>
    public void LookAt(string name)
    {
        var thing = Scenes.FindObject(name) ?? throw new InvalidOperationException($"No {name} in {Scenes.Active.Name}");
        var body = thing.GetAllInChildren<Collider>().Find(static collider => !collider.IsTrigger);
        Follow(() => body?.Bounds.Centre ?? thing.Transform.Position);
    }

    public void LookAt(Vector3 place) => Follow(() => place);

    public void Click(Control control = Control.RightHand)
    {
        Desk.Press(control);
        _visit.Wait(0.05f);
        Release(control);
    }

    /// <summary>Keeps it down, and gives the hand time to get there.</summary>
    public void Hold(Control control = Control.RightHand)
    {
        Desk.Press(control);
        _visit.Wait(0.9f);
    }

    public void Release(Control control = Control.RightHand)
    {
        Desk.Release(control);
        _visit.Wait(0.5f);
    }

    public void Take(string thing, Control hand = Control.RightHand)
    {
        LookAt(thing);
        Hold(hand);
    }

    public void PutOn(string place, Control hand = Control.RightHand)
    {
        LookAt(place);
        Release(hand);
        _visit.Wait(0.5f);
    }

    /// <summary>Takes hold of a lever or a dial, moves the mouse by so many dots and lets go.</summary>
    public void Drag(string handle, float right, float down)
    {
        Take(handle);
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
    public void Aim(string place)
    {
        Desk.Press(Control.Go);
        LookAt(_visit.Find<VXTeleportPoint>(place).Transform.Position + new Vector3(0, 1.3f, 0));
        Release(Control.Go);
    }

    public void Go(string place)
    {
        Aim(place);
        _visit.Until(() => VXTeleportManager.GetCurrentPoint()?.Data.Name == place && !VXTeleportManager.instance.IsTeleporting, seconds: 1, $"he is at {place}");
        _visit.Wait(0.5f);
    }

    /// <summary>Turns the head as a person does, quickly and then with care.</summary>
    void Follow(Func<Vector3> place)
    {
        const float SHARE = 0.25f;            // of what is left, in each tick
        for (var i = 0; i < 50; i++)
        {
            var eyes = Headset.Eyes!.Transform;
            var (from, to) = (eyes.Euler, Rotations.ToEuler(Rotations.Look(place() - eyes.Position)));
            Desk.MoveMouse(SHARE * DOTS_A_DEGREE * Scalars.DeltaAngle(from.Y, to.Y), SHARE * DOTS_A_DEGREE * Scalars.DeltaAngle(from.X, to.X));
            _visit.Wait(0.01f);
        }

        _visit.Wait(0.5f);
    }
}
