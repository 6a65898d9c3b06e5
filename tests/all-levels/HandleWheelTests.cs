/// <summary>
/// Each lever, dial and slider for which the line of keys names the mouse wheel answers it. The same turn of the wheel always moves it the same
/// way, and against its stop it only gives.
/// </summary>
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
        List<string> faults = [];
        foreach (var place in VXTeleportManager.Points.ToList())
        {
            VXTeleportManager.TeleportToPoint(place, instantly: true);
            visit.Wait(0.4f);
            foreach (var handle in Scenes.FindAll<AnchoredInteractiveObject>().Where(IsNear).ToList())
            {
                var sense = 0;
                foreach (var isHeld in (bool[])[false, true])
                {
                    // The second time, many are at their stop.
                    foreach (var notches in (int[])[2, 2, -2, -2])
                    {
                        var (isMoved, change) = Turn(handle, notches, isHeld);
                        var turned = MathF.Sign(notches * change);
                        if (!isMoved || turned * sense < 0)
                            faults.Add(
                                $"{handle.Object.Name} at {place.Data.Name} by {notches} notches{(isHeld ? " while held" : "")}: {(isMoved ? "the other way" : "stuck")}"
                            );

                        sense = turned == 0 ? sense : turned;
                    }
                }
            }
        }

        Assert.True(faults.Count == 0, string.Join("\n", faults));

        // Whether the handle has answered, and how far it is from where it was.
        (bool IsMoved, float Change) Turn(AnchoredInteractiveObject handle, int notches, bool isHeld)
        {
            if (handle.Live() is not { Object.ActiveInHierarchy: true })
                return (true, 0);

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
                return (true, 0);
            }

            var (last, moved, change) = (handle.CurrentMovementAmount, false, 0f);
            visit.Ticked = () =>
            {
                var step = (handle.Live()?.CurrentMovementAmount ?? last) - last;
                last += step;
                // After a whole turn, some count from 0 again.
                change += MathF.Abs(step) > 180 ? 0 : step;
                moved |= handle.Live() is null || MathF.Abs(change) > 0.001f;
            };
            player.Scroll(notches);
            visit.Wait(0.7f);
            visit.Ticked = null;
            player.Release();
            // What only gives at its stop has come back.
            return (moved, MathF.Abs(change) < 0.05f * (handle.HasLimits ? handle.Movement.Limits.Distance : 90) ? 0 : change);
        }
    }

    static bool IsNear(AnchoredInteractiveObject handle) =>
        handle.CanBeSelected() && Vector3.Distance(handle.Transform.Position, Headset.HeadCamera!.Transform.Position) < REACH;
}
