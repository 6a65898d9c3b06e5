/// <summary>Garbage ends in a stutter, when it is collected.</summary>
public sealed class TickGarbageTests
{
    const int THINGS = 2; // looked at from each place, besides the view on arrival
    const int TURN = 12; // ticks
    const int ROUND = 24; // ticks, fewer than from one beat of a song to the next
    const int ROUNDS = 20; // until those are over in which a sound or a line begins, or the runtime compiles

    public static TheoryData<string> LevelNames() => LeftLevelTests.LevelNames();

    [Theory]
    [MemberData(nameof(LevelNames))]
    public void A_tick_leaves_none_wherever_the_player_stands_and_looks(string name)
    {
        using var visit = Visit.FromTheStart();
        var player = new DeskPlayer(visit);
        var level = DirectStart.AllLevels.Single(level => level.Name == name);
        DirectStart.Load(level.Scene, level);
        visit.Wait(5);
        List<string> found = [];
        foreach (var point in VXTeleportManager.Points.Where(static point => point is not LevelEntryTeleportPoint).ToList())
        {
            // A room that turns may have this place on its wall.
            for (var turn = 0; point.Transform.Up.Y < 0.9f; turn++)
                point.Object.GetInParents<FloorRotator>()!.Rotate(turn);

            VXTeleportManager.TeleportToPoint(point, instantly: true);
            visit.Wait(0.5f);
            // Lights that begin with each beat, and dancers that step between two, would leave no round free.
            Scenes.FindAll<BPMTracker>().ForEach(static tracker => tracker.Enabled = false);
            foreach (var (target, position) in ViewsFrom(point).ToList())
            {
                for (var tick = 0; tick < TURN; tick++)
                {
                    player.Desk.TurnTowards(position);
                    Run.Current.Tick();
                }

                if (LeastOfRounds() is > 0 and var bytes)
                    found.Add(
                        $"{point.Data.Name}, looking at {target}: {bytes / ROUND} bytes a tick, by {string.Join(", ", Garbage.FindSources())}"
                    );
            }
        }

        Assert.True(found.Count == 0, string.Join('\n', found));
    }

    /// <summary>Rounds that are long enough for all that repeats: beats, and the sighs of a hen.</summary>
    [Theory]
    [InlineData(nameof(Annex), "DanceClub_Floor")]
    [InlineData(nameof(Dozewell), "Swamp_Coop")]
    public void What_repeats_leaves_none(string scene, string place)
    {
        using var visit = Visit.To(scene, place);
        visit.Wait(8);
        Assert.Equal(0, LeastOfRounds(3 * Time.Rate));
    }

    static IEnumerable<(string Name, Vector3 Position)> ViewsFrom(VXTeleportPoint point)
    {
        var eyes = Headset.HeadCamera!.Transform.Position;
        if (point.Object.Get<Outlook>() is { } outlook)
            yield return (
                "the view",
                eyes + point.Transform.DirectionToWorld(Vector3.Transform(Vector3.UnitZ, Rotations.Euler(outlook.Pitch, outlook.Yaw, 0)))
            );

        foreach (
            var thing in Scenes
                .FindAll<VXInteractiveObjectBase>()
                .Where(static thing => thing.CachedCollidersCount > 0)
                .OrderBy(thing => Vector3.Distance(thing.Transform.Position, eyes))
                .Take(THINGS)
        )
            yield return (thing.Object.Name, thing.Colliders[0].Collider.Bounds.Centre);
    }

    static long LeastOfRounds(float ticks = ROUND)
    {
        var least = long.MaxValue;
        for (var round = 0; round < ROUNDS && least > 0; round++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var tick = 0; tick < ticks; tick++)
                Run.Current.Tick();

            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        return least;
    }
}
