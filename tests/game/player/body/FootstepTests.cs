/*
 * Checks the footstep sounds of a teleport, from the choice of gait to the surface that is heard.
 * One test moves a teleport point to a set distance, teleports there and compares the names of the
 * sounds that the visit recorded. The other walks through the points of three scenes and compares
 * the substance each one reports with the collider below it.
 */
using static Vorlix.Audio.VXPhysicsSFXManager;

public sealed class FootstepTests
{
    /// <summary>
    /// The distances lie on both sides of 5. A walk has three steps and a run four; the first two
    /// sound like the wood at the start, the rest like the grass at the destination.
    /// </summary>
    [Theory]
    [InlineData(4.99f, "FS_Walk_Wood FS_Walk_Wood FS_Walk_Grass")]
    [InlineData(5.01f, "FS_Run_Wood FS_Run_Wood FS_Run_Grass FS_Run_Grass")]
    public void A_short_teleport_walks_and_a_long_one_runs(float distance, string steps)
    {
        using var visit = Visit.To<Workshop>("Workshop_Centre");
        var destination = visit.Find<VXTeleportPoint>("Workshop_Elevator");
        destination.Transform.Position = VXTeleportManager.GetCurrentPoint()!.Transform.Position + new Vector3(distance, 0, 0);
        destination.Data._footstepSubstance = FootstepSubstance.Grass;
        // Sounds from the arrival in the scene would otherwise count as steps.
        visit.PlayedSounds.Clear();

        VXTeleportManager.TeleportToPoint(destination.Data, instantly: false);
        visit.Wait(1);

        Assert.Equal(steps, string.Join(' ', visit.PlayedSounds.Where(static sound => sound.StartsWith("FS_", StringComparison.Ordinal))));
    }

    [Fact]
    public void Every_teleport_point_sounds_like_the_floor_under_it()
    {
        Check<Hub>();
        Check<Training>();
        Check<Workshop>();

        static void Check<T>()
            where T : SceneBuilder
        {
            using var visit = Visit.To<T>();
            Assert.All(Scenes.FindAll<VXTeleportPoint>(includeInactive: true), static point =>
            {
                Assert.NotEqual(FootstepSubstance.Generic, point.Data.GetFootstepSubstance());
                // The ray starts 0.2 above the point, so a floor at exactly its height is still
                // hit, and it reaches 0.8 below. A point with no floor in that range is held only
                // to the check above.
                if (
                    Space.Raycast(
                        point.Transform.Position + 0.2f * Vector3.UnitY,
                        -Vector3.UnitY,
                        1,
                        out var floor,
                        1u << Layers.DEFAULT,
                        TriggerMode.Ignore
                    )
                )
                    Assert.Equal($"{point.Data.Name}: {floor.Collider.Surface}", $"{point.Data.Name}: {point.Data.GetFootstepSubstance()}");
            });
        }
    }
}
