/// <summary>
/// A player who may start a step over: from then on takes each thing from wherever it has got to, and leaves out moves for which nothing is
/// in hand any more, because they have been made.
/// </summary>
internal sealed class ClumsyPlayer(Walkthrough walk, Visit visit) : DeskPlayer(visit)
{
    bool _isOnTheWay;

    /// <summary>False while nothing has gone wrong: then the player does as told, and expects all that the script expects.</summary>
    public bool StartsOver { get; private set; }

    static bool HasEmptyHands => HeldBy() is null && HeldBy(DesktopAction.LeftHand) is null;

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

    public override void TakeFromPocket(string item)
    {
        if (StartsOver)
            Fetch(item, DesktopAction.RightHand);
        else
            base.TakeFromPocket(item);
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
            TogglePack();
            base.Grab(name, hand);
            TogglePack();
        }
        else if (item.Object.ActiveInHierarchy)
        {
            PickUp(name, hand);
            if (HeldBy(hand) == name || !item.InteractiveObject.CanBeSelected())
                return;

            GrabByEdge(item, hand);
            if (HeldBy(hand) == name)
                return;

            var here = Walkthrough.Here!;
            walk.GoNear(name);
            PickUp(name, hand);
            if (HeldBy(hand) != name && ElevatorManager.ActiveElevator is { } cabin && cabin.IsInsideElevator(item.Transform.Position))
            {
                walk.EnterCabin();
                PickUp(name, hand);
            }

            TeleportTo(here);
        }
        else
        {
            return;
        }

        if (HeldBy(hand) != name)
            walk.Visit.Miss(
                $"{name} can't be had, {(Walkthrough.IsInPack(name) ? "in the pack" : $"at {item.Transform.Position}")}; the hands hold {HeldBy() ?? "nothing"} and {HeldBy(DesktopAction.LeftHand) ?? "nothing"}"
            );
    }

    /// <summary>Puts away what lay on it.</summary>
    void PickUp(string name, DesktopAction hand)
    {
        base.Grab(name, hand);
        if (hand != DesktopAction.RightHand || HeldBy() is not { } other || other == name)
            return;

        base.Pocket();
        base.Grab(name, hand);
    }

    /// <summary>Takes what is half hidden by what it does show.</summary>
    void GrabByEdge(Item item, DesktopAction hand)
    {
        var bounds = item.InteractiveObject.GetColliderBounds(recalculateFirst: true);
        foreach (var direction in (Vector3[])[Vector3.UnitY, Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ])
        {
            if (HeldBy(hand) is null)
                base.Grab(bounds.Centre + 0.45f * bounds.Size * direction, hand);
        }
    }
}
