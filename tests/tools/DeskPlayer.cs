/// <summary>A test player that drives a visit with mouse and keyboard only.</summary>
internal class DeskPlayer
{
    const float PIXELS_PER_DEGREE = 10;

    readonly Visit _visit;

    /// <summary>Replaces the visit's scripted player with mouse and keyboard input.</summary>
    /// <param name="wrap">Puts something between the player and the headset, such as a recorder.</param>
    public DeskPlayer(Visit visit, Func<IHeadsetSource, IHeadsetSource>? wrap = null)
    {
        _visit = visit;
        var desk = new MouseAndKeyboard(Desk);
        Headset.Source = wrap?.Invoke(desk) ?? desk;
        visit.Wait(0.8f);
    }

    public DesktopInput Desk { get; } = new();

    /// <summary>The name of what the hand holds, if anything.</summary>
    public static string? HeldBy(DesktopAction hand = DesktopAction.RightHand) => FindHeld(hand)?.Name;

    /// <summary>The item in a hand, as opposed to a handle that it holds.</summary>
    protected static Item? HeldItem(DesktopAction hand) => FindHeld(hand)?.Get<Item>();

    /// <summary>Degrees to the right and down by which the player aims beside everything.</summary>
    public Vector2 AimError { get; set; }

    /// <summary>Turns the head with the mouse until the target is under the crosshair, and follows it if it moves.</summary>
    public void LookAt(AimTarget target)
    {
        for (var i = 0; i < 50; i++)
        {
            Desk.TurnTowards(target.Position, AimError);
            _visit.Wait(0.01f);
        }

        _visit.Wait(0.5f);
    }

    /// <summary>Looks at the part of a lever or crank that a hand takes, which is its last collider.</summary>
    public void LookAtKnob(SceneObject handle) => LookAt(handle.GetAllInChildren<Collider>()[^1].Bounds.Centre);

    /// <summary>Taps a key or a mouse button, and waits for the hand to set out.</summary>
    public void Click(DesktopAction control = DesktopAction.RightHand)
    {
        do
        {
            Tap(control);
            _visit.Wait(0.5f);
        } while (TriesAgain());

        _visit.Answer = null;
        foreach (var hint in Desk.Hints.All)
        {
            if (hint.Icon == HintIcon.None)
                _visit.Answer = Localisation.Translate(hint.Term);
        }
    }

    /// <summary>Taps a key or a mouse button.</summary>
    public void Tap(DesktopAction control)
    {
        Press(control);
        _visit.Wait(0.05f);
        Desk.Release(KeyOf(control));
    }

    /// <summary>Taps a key or a mouse button, and waits.</summary>
    public void Press(DesktopAction control, float thenWait)
    {
        Click(control);
        _visit.Wait(thenWait);
    }

    /// <summary>Looks at a target, and taps a key or a mouse button.</summary>
    public void Click(AimTarget target, DesktopAction control = DesktopAction.RightHand)
    {
        LookAt(target);
        Click(control);
    }

    /// <summary>Clicks somebody, and expects an answer if the line of keys offers a talk.</summary>
    /// <returns>Whether it does.</returns>
    public bool Address(AimTarget face)
    {
        LookAt(face);
        var (isOffered, lastLine) = (Desk.Hints.Contains("Desk_Talk"), TextBoxManager.LastLineTime);
        Click();
        _visit.Wait(2);
        if (isOffered)
            _visit.Until(() => TextBoxManager.LastLineTime > lastLine, seconds: 4, "somebody answers");

        return isOffered;
    }

    /// <summary>Clicks a button, and waits for what it does.</summary>
    public void Push(string button)
    {
        Click(button);
        _visit.Wait(1.5f);
    }

    /// <summary>Throws what a hand carries.</summary>
    public virtual void ThrowAt(AimTarget target) => Click(target, DesktopAction.Throw);

    /// <summary>Begins a long press, and waits for the hand to reach its target.</summary>
    public void Hold(DesktopAction control = DesktopAction.RightHand)
    {
        Press(control);
        _visit.Wait(0.9f);
        while (TriesAgain())
        {
            Release(control);
            Press(control);
            _visit.Wait(0.9f);
        }
    }

    /// <summary>Looks at a target, and begins a long press.</summary>
    public void Hold(AimTarget target, DesktopAction control = DesktopAction.RightHand)
    {
        LookAt(target);
        Hold(control);
    }

    public void Release(DesktopAction control = DesktopAction.RightHand)
    {
        Desk.Release(KeyOf(control));
        _visit.Wait(0.5f);
    }

    /// <summary>Clicks a thing, and waits until it is carried.</summary>
    public virtual void Grab(AimTarget item, DesktopAction hand = DesktopAction.RightHand)
    {
        Pick(item, hand);
        OnTaken(hand);
    }

    /// <summary>Grabs a thing, and expects to hold it.</summary>
    public virtual void Take(string item, DesktopAction hand = DesktopAction.RightHand)
    {
        Grab(item, hand);
        Assert.Equal(item, HeldBy(hand));
    }

    /// <summary>Lays a thing before the player that they would have brought from elsewhere, and takes it.</summary>
    public Item Receive(string name, DesktopAction hand = DesktopAction.RightHand)
    {
        var item = Scenes.FindAll<Item>(includeInactive: true).Find(item => item.Object.Name == name)!;
        // It may not have been found yet, like an egg that is still to be laid.
        item.Object.ActiveSelf = true;
        _visit.Wait(0.1f);
        item.AttachableItem?.ForceDetach(useAttachTimeout: false);
        item.Transform.SetParent(null);
        item.Transform.Position = Vorlix.VXCameraRig.instance.GetCenter().PointToWorld(new Vector3(0.25f, -0.25f, 0.6f));
        item.Transform.MarkTeleport();
        item.InteractiveObject.SetCanBeSelected(true);
        item.ToggleKinematic(true);
        _visit.Wait(0.2f);
        Take(name, hand);
        return item;
    }

    /// <summary>Clicks a table or a seat with a full hand.</summary>
    public virtual void PutOn(AimTarget target, DesktopAction hand = DesktopAction.RightHand)
    {
        LookAt(target);
        Put(hand);
    }

    /// <summary>Clicks with a full hand, and waits until the thing is down.</summary>
    public virtual void Put(DesktopAction hand = DesktopAction.RightHand)
    {
        Click(hand);
        _visit.Wait(0.7f);
    }

    /// <summary>A long press on a target: the carried thing or the open palm goes there, stays, and comes back.</summary>
    public void BringTo(AimTarget target, float seconds = 0.3f, DesktopAction hand = DesktopAction.RightHand)
    {
        Hold(target, hand);
        _visit.Wait(seconds);
        Release(hand);
    }

    /// <summary>Taps the use key, and waits for the longest of its moves.</summary>
    public virtual void Use()
    {
        Click(DesktopAction.Use);
        _visit.Wait(1.7f);
    }

    /// <summary>Opens the pack, or shuts it.</summary>
    public void TogglePack() => Click(DesktopAction.Pack);

    /// <summary>Puts the carried thing into a free well of the pack, and shuts it again.</summary>
    public virtual void Pocket()
    {
        TogglePack();
        Put();
        TogglePack();
    }

    /// <summary>Takes a thing out of the pack, and shuts it again. The right hand has it afterwards, if both were empty.</summary>
    public virtual void TakeFromPocket(string item, DesktopAction hand = DesktopAction.RightHand)
    {
        TogglePack();
        // What is still hidden can't be aimed at.
        _visit.Until(() => Visit.FindObject(item).ActiveInHierarchy, seconds: 2, "the pack shows what is in it");
        Pick(item, hand);
        TogglePack();
        OnTaken(hand);
    }

    /// <summary>
    /// Posts the creature that a hand carries: the other hand drags the chute open and holds on,
    /// a click puts it in, and the door is let go.
    /// </summary>
    public virtual void Post(DesktopAction hand = DesktopAction.RightHand)
    {
        var other = hand == DesktopAction.RightHand ? DesktopAction.LeftHand : DesktopAction.RightHand;
        Hold(_visit.Find<ZedAveveChute>()._AttachPoint.Transform.Position, other);
        MoveMouse(0, -400);
        Put(hand);
        Release(other);
        _visit.Wait(1.7f);
    }

    /// <summary>Holds one of the four keys for steps.</summary>
    public void Step(DesktopAction direction, float seconds)
    {
        Desk.Press(direction);
        _visit.Wait(seconds);
        Release(direction);
    }

    /// <summary>Taps the key that continues a talk.</summary>
    public void Continue() => Click(DesktopAction.SecondaryButton);

    /// <summary>Taps the key of a thumb.</summary>
    public virtual void Answer(bool yes) => Click(yes ? DesktopAction.ThumbsUp : DesktopAction.ThumbsDown);

    /// <summary>Turns the carried thing with the mouse: to the right about the vertical, up away from the player.</summary>
    public void TurnHand(float right, float down)
    {
        Desk.Press(DesktopAction.TurnHand);
        MoveMouse(right, down);
        Release(DesktopAction.TurnHand);
    }

    /// <summary>Grips a lever or dial, moves the mouse by the given pixels and lets go.</summary>
    public void Drag(AimTarget handle, float right, float down, DesktopAction hand = DesktopAction.RightHand)
    {
        Hold(handle, hand);
        MoveMouse(right, down);
        Release(hand);
    }

    /// <summary>Turns the wheel notch by notch; positive is away from the player.</summary>
    public void Scroll(int notches)
    {
        for (var i = 0; i < Math.Abs(notches); i++)
        {
            Desk.ScrollWheel(Math.Sign(notches));
            _visit.Wait(0.1f);
        }

        _visit.Wait(0.6f);
    }

    /// <summary>Moves the mouse in circles, one a second; positive is clockwise.</summary>
    public void CircleMouse(float turns)
    {
        const float RADIUS = 80; // pixels
        var step = MathF.Tau * Time.UnscaledDelta;
        for (var angle = 0f; angle < MathF.Abs(turns) * MathF.Tau; angle += step)
        {
            Desk.MoveMouse(RADIUS * step * MathF.Cos(angle), RADIUS * step * MathF.Sin(angle) * MathF.Sign(turns));
            _visit.Wait(0.01f);
        }

        _visit.Wait(0.4f);
    }

    /// <summary>Moves the mouse from side to side, five degrees each way and twice a second.</summary>
    public void Wiggle(float seconds)
    {
        const float AMPLITUDE = 5 * PIXELS_PER_DEGREE,
            RATE = 2 * MathF.Tau;
        for (var time = 0f; time < seconds; time += Time.UnscaledDelta)
        {
            Desk.MoveMouse(AMPLITUDE * RATE * Time.UnscaledDelta * MathF.Cos(RATE * time), 0);
            _visit.Wait(0.01f);
        }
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
        LookAt(PlaceToLookAt(point));
        // A thing under the crosshair marks the point that reaches it, and of two in line the nearer may win: then look at the floor.
        if (_visit.Find<TeleportAim>().Marked != point)
            LookAt(point.Transform.Position);

        Desk.Press(DesktopAction.Teleport);
        Desk.Release(DesktopAction.Teleport);
        _visit.Wait(0.5f);
    }

    public virtual void TeleportTo(string pointName)
    {
        AimTeleport(pointName);
        _visit.Until(
            () => VXTeleportManager.GetCurrentPoint()?.Data.Name == pointName && !VXTeleportManager.instance.IsTeleporting,
            seconds: 1,
            $"the player is at {pointName}"
        );
        _visit.Wait(0.5f);
    }

    /// <summary>Where a look means the point.</summary>
    protected static Vector3 PlaceToLookAt(VXTeleportPoint point) =>
        point.AimTrigger is { } trigger ? TeleportTargeting.PinPosition(point, trigger) : point.Transform.Position + Vector3.UnitY;

    /// <summary>A hand has reached for a thing, and mostly carries it now.</summary>
    protected virtual void OnTaken(DesktopAction hand) { }

    /// <summary>A key or a mouse button is about to be pressed.</summary>
    protected virtual void OnPressing(DesktopAction control) { }

    /// <summary>Whether the player has read why the last press was in vain, and has seen to it.</summary>
    protected virtual bool TriesAgain() => false;

    protected void Pick(AimTarget item, DesktopAction hand)
    {
        Click(item, hand);
        Wait(0.7f);
    }

    protected void Wait(float seconds) => _visit.Wait(seconds);

    void Press(DesktopAction control)
    {
        OnPressing(control);
        Desk.Press(KeyOf(control));
    }

    static SceneObject? FindHeld(DesktopAction hand) => AvatarHands.On(KeyOf(hand) == DesktopAction.RightHand)?.Held;

    static DesktopAction KeyOf(DesktopAction control) => Run.Get<Handedness>().KeyOf(control);
}
