/*
 * Maps the name of a test to a station, the gauges it must light and a lambda that plays it on a
 * HandTrial. HandActionTests merges this table with its siblings, plays an entry with three
 * pairings of hand and aim error, then compares the lit gauges with the list. The Gym_Throwing
 * entries lean on that comparison, while the two with an empty list bring their own asserts, since
 * there any lit gauge is a failure.
 */
using static DeskPlayer;
using static HandTrial;

/// <summary>What lies beyond an arm's length: throwing, fetching, and going with things in the hands or in the pack.</summary>
internal static class DistantActions
{
    public static Dictionary<string, HandAction> All { get; } =
        new()
        {
            ["throw 2.2 m"] = new("Gym_Throwing", ["Near"], static t => t.Throw("beanbag", "near_target")),
            ["throw 3.8 m"] = new("Gym_Throwing", ["Far"], static t => t.Throw("beanbag", "far_target")),
            ["throw high"] = new("Gym_Throwing", ["High"], static t => t.Throw("dart", "high_balloon")),
            ["throw to a spot 6.5 m away"] = new("Gym_Throwing", ["Long"], static t => t.Throw("beanbag", "floor_target")),
            ["pick up from the floor"] = new("Gym_Throwing", ["Floor"], static t => t.Take("ticket")),
            ["fetch from 2 m"] = new("Gym_Throwing", ["Fetch"], static t => t.Take("far_apple")),

            ["go with a thing in each hand"] = new("Gym_Tools", [], static t =>
            {
                t.Take("stinger");
                t.Take("bath_sponge", t.OtherHand);
                t.Player.Click(PositionOf("Gym_Centre") + Vector3.UnitY, DesktopAction.Teleport);
                // Having no current point also ends this wait, so it may end in mid-teleport; the
                // further second covers the rest of the move.
                t.Until(() => VXTeleportManager.GetCurrentPoint()?.Data.Name != "Gym_Tools", seconds: 1);
                t.Visit.Wait(1);
                Assert.Equal(("stinger", "bath_sponge"), (HeldBy(t.Hand), HeldBy(t.OtherHand)));
                Assert.True(IsInView(PositionOf("stinger")) && IsInView(PositionOf("bath_sponge")));
            }),

            ["be stopped on the way for metal in the pocket"] = new("Gym_Pocket", [], static t =>
            {
                var arch = t.Visit.Find<VXTeleportPoint>("Gym_Centre");
                arch.OnPointFocusChanged.AddCallback(isFocused =>
                {
                    if (isFocused && Inventory.ContainsItemWithSurfaceType(SurfaceTag.Type.Metallic, out _))
                        arch.SetPointAccessibility(VXTeleportPoint.Accessibility.Blocked);
                });
                // The arch looks into the inventory when its focus changes, so the key must be
                // pocketed before the aim.
                t.Take("door_key");
                t.Player.Pocket();
                t.Player.AimTeleport("Gym_Centre");
                Assert.Equal((true, "Gym_Pocket"), (arch.IsBlocked(), VXTeleportManager.GetCurrentPoint()?.Data.Name));
            }),
        };
}
