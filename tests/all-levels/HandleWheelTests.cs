/// <summary>Each lever, dial and slider for which the line of keys names the mouse wheel moves by it, whichever way it is turned first.</summary>
public sealed class HandleWheelTests
{
    const float REACH = 1.6f; // metres from the eyes

    [Theory]
    [MemberData(nameof(LeftLevelTests.LevelNames), MemberType = typeof(LeftLevelTests))]
    public void The_wheel_moves_what_it_is_offered_for(string name)
    {
        using var visit = Visit.FromTheStart();
        var player = new DeskPlayer(visit);
        var level = DirectStart.AllLevels.Single(level => level.Name == name);
        DirectStart.Load(level.Scene, level);
        visit.Wait(3);
        List<string> stuck = [];
        foreach (var place in VXTeleportManager.Points.ToList())
        {
            VXTeleportManager.TeleportToPoint(place, instantly: true);
            visit.Wait(0.4f);
            foreach (var handle in Scenes.FindAll<AnchoredInteractiveObject>().Where(IsNear).ToList())
            {
                foreach (var isHeld in (bool[])[false, true])
                {
                    foreach (var notches in (int[])[2, -2])
                    {
                        if (!IsMoved(handle, notches, isHeld))
                            stuck.Add($"{handle.Object.Name} at {place.Data.Name} by {notches} notches{(isHeld ? " while held" : "")}");
                    }
                }
            }
        }

        Assert.Empty(stuck);

        bool IsMoved(AnchoredInteractiveObject handle, int notches, bool isHeld)
        {
            if (handle.Live() is not { Object.ActiveInHierarchy: true })
                return true;

            // A look elsewhere makes it a new try.
            player.LookAt(handle.Transform.Position + 3 * Vector3.UnitY);
            player.LookAtKnob(handle.Object);
            if (isHeld)
                player.Hold();

            var hints = player.Desk.Hints.All.ToArray();
            // A handle that an alarm holds says so.
            if (
                !Array.Exists(hints, static hint => hint.Icon == HintIcon.Wheel)
                || Array.Exists(hints, static hint => hint.Icon == HintIcon.None)
            )
            {
                player.Release();
                return true;
            }

            var (before, moved) = (handle.CurrentMovementAmount, false);
            visit.Ticked = () => moved |= handle.Live() is null || MathF.Abs(handle.CurrentMovementAmount - before) > 0.001f;
            player.Scroll(notches);
            visit.Wait(0.7f);
            visit.Ticked = null;
            player.Release();
            return moved;
        }
    }

    static bool IsNear(AnchoredInteractiveObject handle) =>
        handle.CanBeSelected() && Vector3.Distance(handle.Transform.Position, Headset.HeadCamera!.Transform.Position) < REACH;
}
