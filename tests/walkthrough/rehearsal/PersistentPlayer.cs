/// <summary>
/// A player who may start a step over: from then on takes each thing from wherever it has got to, and leaves out moves for which nothing is
/// in hand any more, because they have been made.
/// </summary>
internal class PersistentPlayer(Walkthrough walk, Visit visit) : DeskPlayer(visit)
{
    protected const float TAP_SECONDS = 0.08f;

    bool _isOnTheWay;

    /// <summary>False while nothing has gone wrong: then the player does as told, and expects all that the script expects.</summary>
    public bool StartsOver { get; private set; }

    /// <summary>A key or a mouse button is down.</summary>
    public bool IsHolding => Array.Exists(Enum.GetValues<DesktopAction>(), Desk.IsHeld);

    static bool HasEmptyHands => HeldBy() is null && HeldBy(DesktopAction.LeftHand) is null;

    public static PersistentPlayer Create(Walkthrough walk, Visit visit) => new(walk, visit);

    /// <summary>From now on the player takes up what is half done, and waits in vain for what is over.</summary>
    public void StartOver() => (StartsOver, walk.Visit.Missed) = (true, []);

    public override void Grab(AimTarget item, DesktopAction hand = DesktopAction.RightHand)
    {
        if (StartsOver && item.Object?.Get<Item>() is not null)
            Fetch(item.Object.Name, hand);
        else
            base.Grab(item, hand);
    }

    public override void Take(string item, DesktopAction hand = DesktopAction.RightHand)
    {
        if (StartsOver)
            Fetch(item, hand);
        else
            base.Take(item, hand);
    }

    public override void TakeFromPocket(string item, DesktopAction hand = DesktopAction.RightHand)
    {
        if (StartsOver)
            Fetch(item, hand);
        else
            base.TakeFromPocket(item, hand);
    }

    public override void PutOn(AimTarget target, DesktopAction hand = DesktopAction.RightHand)
    {
        if (!StartsOver || HeldBy(hand) is not null)
            base.PutOn(target, hand);
    }

    public override void Put(DesktopAction hand = DesktopAction.RightHand)
    {
        if (!StartsOver || HeldBy(hand) is not null)
            base.Put(hand);
    }

    /// <summary>Lays what a hand carries on the floor, beside the player.</summary>
    public void PutBeside(DesktopAction hand) =>
        PutOn(VXTeleportManager.GetCurrentPoint()!.Transform.PointToWorld(new Vector3(0.35f, 0, 0.3f)), hand);

    public override void ThrowAt(AimTarget target)
    {
        if (!StartsOver || !HasEmptyHands)
            base.ThrowAt(target);
    }

    public override void Use()
    {
        if (!StartsOver || !HasEmptyHands)
            base.Use();
    }

    public override void Pocket()
    {
        if (!StartsOver || HeldBy() is not null)
            base.Pocket();
    }

    public override void Post(DesktopAction hand = DesktopAction.RightHand)
    {
        if (!StartsOver || HeldBy(hand) is not null)
            base.Post(hand);
    }

    /// <summary>Answers again if the question wasn't out yet.</summary>
    public override void Answer(bool yes)
    {
        const float TIME_TO_REACT = 4; // seconds
        base.Answer(yes);
        for (var tries = 0; StartsOver && tries < 2; tries++)
        {
            walk.Visit.Wait(TIME_TO_REACT);
            if (Visit.Bubbles.Exists(static bubble => bubble.Type == TextBox.MessageType.YesOrNo))
                base.Answer(yes);
        }
    }

    /// <summary>
    /// What the player does now in place of what the script says, if anything. It returns whether the script can go on afterwards. Asked
    /// after each tick.
    /// </summary>
    public virtual Func<bool>? FindDistraction() => null;

    /// <summary>The script of a step begins, perhaps not for the first time.</summary>
    public virtual void OnStepBegun() { }

    /// <summary>The script has come to its end, or can't go on.</summary>
    public virtual void OnStepEnded() { }

    /// <summary>Finds the way from wherever the player has got to.</summary>
    public override void TeleportTo(string pointName)
    {
        if (!StartsOver || _isOnTheWay)
        {
            base.TeleportTo(pointName);
        }
        else if (Walkthrough.Here != pointName)
        {
            _isOnTheWay = true;
            try
            {
                walk.GoTo(pointName);
            }
            finally
            {
                _isOnTheWay = false;
            }
        }

        if (Walkthrough.Here != pointName)
            throw new TimeoutException($"The player can't get from {Walkthrough.Here} to {pointName}");
    }

    /// <inheritdoc cref="Walkthrough.Picture"/>
    protected void Picture(string name) => walk.Picture(name);

    /// <summary>The open place that is nearest to the player's.</summary>
    protected static VXTeleportPoint? NearestPoint =>
        VXTeleportManager.GetCurrentPoint() is { } here
            ? VXTeleportManager
                .Points.Where(point =>
                    point != here && point.GetAccessibility() == VXTeleportPoint.Accessibility.Available && point.IsLinkedToPoint(here.Data)
                )
                .MinBy(point => Vector3.Distance(point.Transform.Position, here.Transform.Position))
            : null;

    /// <summary>Taps the teleport key while a flick of the mouse turns the head there.</summary>
    protected void HurryTo(VXTeleportPoint point)
    {
        Desk.Press(DesktopAction.Teleport);
        for (var end = Time.UnscaledNow + TAP_SECONDS; Time.UnscaledNow < end; Wait(0.01f))
        {
            // Twice, since once a tick is leisurely.
            Desk.TurnTowards(PlaceToLookAt(point));
            Desk.TurnTowards(PlaceToLookAt(point));
        }

        Desk.Release(DesktopAction.Teleport);
    }

    /// <summary>Takes a thing that lies here, by what it shows, and puts away what lay on it.</summary>
    /// <returns>Whether the hand has it.</returns>
    protected bool PickUp(Item item, DesktopAction hand)
    {
        var name = item.Object.Name;
        Pick(item.Object, hand);
        if (hand == DesktopAction.RightHand && HeldBy() is { } other && other != name)
        {
            base.Pocket();
            Pick(item.Object, hand);
        }

        var bounds = item.InteractiveObject.GetColliderBounds(recalculateFirst: true);
        foreach (var direction in (Vector3[])[Vector3.UnitY, Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ])
        {
            if (HeldBy(hand) is null && item.InteractiveObject.CanBeSelected())
                Pick(bounds.Centre + 0.45f * bounds.Size * direction, hand);
        }

        return HeldBy(hand) == name;
    }

    /// <summary>
    /// Opens the pack, or goes where the thing lies and comes back with it. What is used up or out of bounds stays there.
    /// </summary>
    void Fetch(string name, DesktopAction hand)
    {
        // What is in the pack is inactive, and of several things of that name an active one is meant.
        var item = Scenes
            .FindAll<Item>(includeInactive: true)
            .Where(item => item.Object.Name == name)
            .MaxBy(static item => item.Object.ActiveInHierarchy);
        if (HeldBy(hand) == name || item is null)
            return;

        if (Walkthrough.IsInPack(name))
        {
            base.TakeFromPocket(name, hand);
        }
        else if (!item.Object.ActiveInHierarchy)
        {
            return;
        }
        else if (PickUp(item, hand) || (item.InteractiveObject.CanBeSelected() && Bring(item, hand)))
        {
            OnTaken(hand);
        }
        else if (!item.InteractiveObject.CanBeSelected())
        {
            return;
        }

        if (HeldBy(hand) != name)
            walk.Visit.Miss(
                $"{name} can't be had, {(Walkthrough.IsInPack(name) ? "in the pack" : $"at {item.Transform.Position}")}; the hands hold {HeldBy() ?? "nothing"} and {HeldBy(DesktopAction.LeftHand) ?? "nothing"}"
            );
    }

    /// <summary>Goes where the thing lies, and comes back with it.</summary>
    /// <returns>Whether the hand has it.</returns>
    bool Bring(Item item, DesktopAction hand)
    {
        var here = Walkthrough.Here!;
        walk.GoNear(item.Object.Name);
        if (!PickUp(item, hand) && ElevatorManager.ActiveElevator is { } cabin && cabin.IsInsideElevator(item.Transform.Position))
        {
            walk.EnterCabin();
            PickUp(item, hand);
        }

        TeleportTo(here);
        return HeldBy(hand) == item.Object.Name;
    }
}
