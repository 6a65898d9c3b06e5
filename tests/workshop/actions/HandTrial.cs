using System.Runtime.CompilerServices;

/// <summary>
/// What a <see cref="HandAction"/> is tried with: a desk player at a station of the workshop, with a leading hand and an aim error.
/// </summary>
internal sealed class HandTrial : IDisposable
{
    /// <param name="play">Makes the player, if not a plain one.</param>
    public HandTrial(string place, DesktopAction hand, Vector2 aimError = default, Func<Visit, DeskPlayer>? play = null)
    {
        Visit = Visit.To<Workshop>(place);
        Player = play?.Invoke(Visit) ?? new DeskPlayer(Visit);
        (Player.AimError, Hand) = (aimError, hand);
    }

    public Visit Visit { get; }

    public DeskPlayer Player { get; }

    /// <summary>The button of the hand that does the work.</summary>
    public DesktopAction Hand { get; }

    public DesktopAction OtherHand => Hand == DesktopAction.RightHand ? DesktopAction.LeftHand : DesktopAction.RightHand;

    /// <summary>The labels of the gauges that have been lit.</summary>
    public static IEnumerable<string> PassedGauges =>
        Scenes.FindAll<Gauge>().Where(static gauge => gauge.Passes > 0).Select(static gauge => gauge.Object.Name.Split(' ')[0]).Order();

    public static Transform Eyes => Headset.HeadCamera!.Transform;

    public static VXInteractorBase Interactor(DesktopAction hand) =>
        HandWatcher.FindHand(hand == DesktopAction.RightHand ? VXInput.Controller.RHandController : VXInput.Controller.LHandController)!;

    /// <summary>Whether a point is in a 16:9 window.</summary>
    public static bool IsInView(Vector3 point)
    {
        var inView = Eyes.PointToLocal(point);
        var halfHeight = inView.Z * MathF.Tan(float.DegreesToRadians(Headset.HeadCamera!.FieldOfView / 2));
        return MathF.Abs(inView.Y) < halfHeight && MathF.Abs(inView.X) < halfHeight * 16 / 9;
    }

    /// <summary>How high in the view a point is.</summary>
    public static float Elevation(Vector3 point) => Eyes.PointToLocal(point).Normalized().Y;

    public static Vector3 PositionOf(string name) => Visit.FindObject(name).Transform.Position;

    public Gauge Gauge(string label) => Visit.Find<Gauge>($"{label} gauge");

    public AnchoredInteractiveObject Handle(string name) => Visit.Find<AnchoredInteractiveObject>(name);

    public void LookAtKnob(string handle) => Player.LookAtKnob(Visit.FindObject(handle));

    /// <summary>Begins a long press on a handle.</summary>
    public void Grip(string handle, DesktopAction? hand = null)
    {
        LookAtKnob(handle);
        Player.Hold(hand ?? Hand);
        Assert.Equal(handle, DeskPlayer.HeldBy(hand ?? Hand));
    }

    /// <summary>Clicks a thing, and checks that the hand has kept it.</summary>
    public void Take(string thing, DesktopAction? hand = null) => Player.Take(thing, hand ?? Hand);

    /// <summary>Looks at something and clicks.</summary>
    public void Click(string target)
    {
        Player.Click(target, Hand);
        Visit.Wait(0.5f);
    }

    /// <summary>A long press on a target, with the thing still in the hand afterwards.</summary>
    public void HoldTo(string target, float seconds = 0.3f)
    {
        var held = DeskPlayer.HeldBy(Hand);
        Player.BringTo(target, seconds, Hand);
        Assert.Equal(held, DeskPlayer.HeldBy(Hand));
    }

    public void Throw(string thing, string target)
    {
        Take(thing);
        Player.ThrowAt(target);
        Visit.Wait(1.5f);
    }

    /// <summary>Looks at each of the things for a while, so that a hand comes and waits beside it.</summary>
    public void LookOver(params string[] things)
    {
        foreach (var thing in things)
        {
            Player.LookAt(thing);
            Visit.Wait(0.5f);
        }
    }

    /// <summary>Makes this the hand that was used last, by a click at the ceiling.</summary>
    public void WakeHand()
    {
        Player.MoveMouse(0, -800);
        Player.Click(Hand);
        Player.MoveMouse(0, 800);
    }

    public void Until(Func<bool> condition, float seconds, [CallerArgumentExpression(nameof(condition))] string description = "") =>
        Visit.Until(condition, seconds, description);

    public void Dispose() => Visit.Dispose();
}
