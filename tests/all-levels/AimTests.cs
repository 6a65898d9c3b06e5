/// <summary>
/// Clicks on the things in a level as a player at a desk would, on their middle and close beside
/// them, and notes where the outline and the hand disagree. At each place the test picks the items
/// in reach, FindSpot chooses where to click, and Try clicks and puts the thing back for the next
/// attempt. Findings gather in one list that is judged at the end, so one failure doesn't hide the
/// rest. Reach and sight are measured from the camera, so the player must stand at the place before
/// either is asked.
/// </summary>
public sealed class AimTests
{
    const float REACH = 1.25f; // metres from the eyes
    const float MISS = 0.01f; // metres beside a thing

    /// <summary>
    /// Only levels that have both a saved game and a course, because the test looks up both by the
    /// level's name.
    /// </summary>
    public static TheoryData<string> Levels => [.. SavedGames.Levels.Where(Walkthrough.Courses.ContainsKey)];

    static Vector3 Eyes => Headset.HeadCamera!.Transform.Position;

    [Theory]
    [MemberData(nameof(Levels))]
    public void A_click_on_or_right_beside_a_thing_takes_what_is_outlined(string level)
    {
        using var walk = new Walkthrough();
        walk.Begin(Walkthrough.Courses[level].Level, File.ReadAllText(SavedGames.Of(level)[0]));
        List<string> findings = [];
        // A copy of the names, since the attempts can change which places are open while the loop
        // runs.
        foreach (var place in DirectStart.PointNames.ToList())
        {
            // What was taken may have shut a way.
            if (!DirectStart.PointNames.Contains(place))
                continue;

            walk.Visit.StandAt(place);
            walk.Visit.Wait(0.5f);
            foreach (var thing in Scenes.FindAll<Item>().Where(IsInReach).ToList())
            {
                // The middle first, then right, left, above and below as the player sees them.
                foreach (var aside in (ReadOnlySpan<Vector2>)[default, new(1, 0), new(-1, 0), new(0, 1), new(0, -1)])
                {
                    // Asked again before each attempt, because an earlier one may have used up,
                    // hidden or moved the thing.
                    if (thing.Live() is { Object.ActiveInHierarchy: true } && IsInReach(thing) && FindSpot(thing, aside) is { } spot)
                        Try(walk, thing, spot, $"{thing.Object.Name} at {place}, {aside}", isBeside: aside != default, findings);
                }
            }
        }

        Assert.True(findings is [], string.Join('\n', findings));
    }

    /// <summary>
    /// The look for obstacles comes last, so it is made only for things that pass all the cheaper
    /// checks.
    /// </summary>
    static bool IsInReach(Item thing) =>
        thing.InteractiveObject.CanBeSelected()
        && !thing.InteractiveObject.HasInteractor()
        && !thing.IsInInventory
        && Vector3.Distance(thing.Transform.Position, Eyes) < REACH
        && !thing.Transform.IsSelfOrDescendantOf(VXCameraRig.instance.Transform)
        // Creatures have ways of their own.
        && thing.Object.Get<ZedAveveBase>() is null
        && Eyesight.FindObstacle(Eyes, thing.Object) is null;

    /// <summary>The thing's middle, or a point beside it where the player sees nothing else that could be meant.</summary>
    static Vector3? FindSpot(Item thing, Vector2 aside)
    {
        const float STEP = 0.004f; // metres
        const int MAX_STEPS = 100;
        const float SMALL = 0.2f; // metres across
        var (centre, size) = (Renderer.BoundsOf(thing.Object).Centre, Renderer.BoundsOf(thing.Object).Size.Length());
        if (aside == default)
            return centre;
        // The size is the diagonal of the bounds: a cube of 0.12 m measures 0.208 and is clicked
        // in its middle only.
        if (size > SMALL)
            return null;

        // These axes are the player's and not the room's. Looking along +Z, right is +X and the
        // second cross product gives +Y, so an aside of (0, -1) leads down.
        var ahead = (centre - Eyes).Normalized();
        var right = Vector3.Cross(Vector3.UnitY, ahead).Normalized();
        var way = aside.X * right + aside.Y * Vector3.Cross(ahead, right);
        // Goes outward from the middle in steps of 4 mm to the first point where the thing is no
        // longer what the eye meets. If its edge is 0.03 m out, step 8 at 0.032 is the first, and
        // the click goes to 0.042.
        var edge = Enumerable
            .Range(1, MAX_STEPS)
            .Select(step => centre + step * STEP * way)
            .FirstOrDefault(point => Seen(point)?.Transform.IsSelfOrDescendantOf(thing.Transform) is not true);
        // Without another hand target there, the spot is good, even if the eye meets nothing at
        // all. With one, a click could rightly mean that, so there is no attempt.
        return Seen(edge + MISS * way)?.Object.GetInParents<IHandTarget>() is null ? edge + MISS * way : null;

        // Looks twice as far as the point, so that what stands behind it counts too.
        static Renderer? Seen(Vector3 point) => Eyesight.FindFirst(Eyes, 2 * (point - Eyes))?.Renderer;
    }

    /// <summary>Clicks there, and puts back what the hand has taken.</summary>
    static void Try(Walkthrough walk, Item thing, Vector3 spot, string attempt, bool isBeside, List<string> findings)
    {
        const float STILL = 0.005f; // metres
        // Noted before anything is touched; the end of the method restores from these.
        var (place, seat) = (new Pose(thing.Transform.Position, thing.Transform.Rotation), thing.AttachableItem?.AttachPoint);
        walk.Player.LookAt(spot);
        // Turning to the spot takes time, in which the thing may have moved or been locked. The
        // spot would then no longer fit.
        if (!thing.InteractiveObject.CanBeSelected() || Vector3.Distance(place.Position, thing.Transform.Position) > STILL)
            return;

        // Must be read before the click, which changes what the hand hovers over.
        var outlined = AvatarHands.On(isRight: true)!.Hovered?.Name;
        walk.Player.Click();
        walk.Visit.Wait(0.9f);
        var taken = DeskPlayer.HeldBy();
        // Right beside it may be another thing, or nothing.
        if (isBeside && taken is null)
            return;

        // A click on the middle that takes nothing is a finding, and so is taking something other
        // than the outlined thing. With "mug" outlined and "key" taken it is noted; with no
        // outline and "key" taken it is not.
        if (taken is null || (outlined ?? taken) != taken)
            findings.Add($"{attempt}: {outlined ?? "nothing"} was outlined, and {taken ?? "nothing"} taken");

        if (taken is not null)
            HandTrial.Interactor(DesktopAction.RightHand).ForceDeselect();

        walk.Visit.Wait(0.1f);
        if (thing.Live() is null)
            return;

        // A thing that sat in an attach point goes back into it, since its pose alone would not
        // attach it again. Any other is detached from wherever it ended up and laid where it was.
        if (seat.Live() is ItemAttachPoint point)
        {
            thing.AttachableItem!.ForceAttach(point, forceDetachFirst: true);
        }
        else
        {
            thing.AttachableItem?.ForceDetach(useAttachTimeout: false);
            thing.Transform.SetPose(place.Position, place.Rotation);
            thing.Transform.MarkTeleport();
        }

        // Lets the thing settle before the next spot is measured from its bounds.
        walk.Visit.Wait(0.5f);
    }
}
