/*
 * Holds the tests of anchored handles, which HandActionTests merges with other tables and plays
 * through a HandTrial. An entry either grips a handle and moves the mouse, or looks at its knob
 * and scrolls without a grip. The listed gauges are compared after the lambda has returned, so
 * entries whose handle may still be moving wait before they end. Keys must differ from those of
 * the merged tables, because ToDictionary throws on a duplicate.
 */
using static DeskPlayer;
using static HandTrial;

/// <summary>Levers, cranks, dials and slides, by the mouse and by its wheel.</summary>
internal static class HandleActions
{
    public static Dictionary<string, HandAction> All { get; } =
        new()
        {
            ["hold a sprung lever off centre, and see what it moves"] = new("Gym_Handles", ["Lift"], static t =>
            {
                t.Grip("lift_control");
                t.Player.MoveMouse(0, -60);
                // The lever is kept off centre by the button alone during this wait, so the
                // release must come after it.
                t.Until(() => t.Gauge("Lift").IsMet, seconds: 8);
                Assert.True(IsInView(PositionOf("lift_bee")));
                t.Player.Release(t.Hand);
                // No wait precedes this, so the spring must have brought the lever back to exactly
                // 0 by the time Release returns.
                Assert.Equal(0, t.Handle("lift_control").CurrentMovementAmount);
            }),
            ["pull a lever out of the hand, twice"] = new("Gym_Handles", ["Slides"], static t =>
            {
                for (var pull = 1; pull <= 2; pull++)
                {
                    t.Grip("slides_control");
                    t.Player.MoveMouse(0, 300);
                    // The handle has left the hand although the button is still down. One pass is
                    // expected for each pull.
                    Assert.Equal((pull, null), (t.Gauge("Slides").Passes, HeldBy(t.Hand)));
                    // The hand is empty by now, but its button must come up before the next Grip
                    // can press it.
                    t.Player.Release(t.Hand);
                }
            }),
            ["crank by circling"] = new("Gym_Handles", ["Crank"], static t =>
            {
                t.Grip("crank_control");
                t.Player.CircleMouse(turns: -2.5f);
            }),
            ["crank by the wheel"] = new("Gym_Handles", ["Crank"], static t =>
            {
                t.LookAtKnob("crank_control");
                t.Player.Scroll(20);
            }),
            ["turn a sprung crank once round by circling"] = new("Gym_Handles", ["Winch"], static t =>
            {
                t.Grip("winch_control");
                t.Player.CircleMouse(turns: 1.2f);
                t.Player.Release(t.Hand);
            }),
            ["turn a sprung crank once round by the wheel, with pauses"] = new("Gym_Handles", ["Winch"], static t =>
            {
                t.LookAtKnob("winch_control");
                // Three flicks make 12 steps of the wheel in all; the pauses must not let the
                // spring undo so much that the round is missed.
                for (var flick = 0; flick < 3; flick++)
                    t.Player.Scroll(4);

                t.Until(() => t.Gauge("Winch").Passes > 0, seconds: 3);
            }),
            ["tune a dial by the mouse"] = new("Gym_Handles", ["Wheel"], static t =>
            {
                t.Grip("wheel_control");
                t.Player.MoveMouse(560, 0);
                t.Player.Release(t.Hand);
                t.Visit.Wait(1);
            }),
            ["tune a dial by circling"] = new("Gym_Handles", ["Wheel"], static t =>
            {
                t.Grip("wheel_control");
                // Circles in small steps and stops at the first pass, so as not to turn beyond the
                // mark. At most 40 steps of 0.05 are made, which is two full turns; after that the
                // gauge comparison fails.
                for (var step = 0; step < 40 && t.Gauge("Wheel").Passes == 0; step++)
                    t.Player.CircleMouse(turns: 0.05f);

                t.Player.Release(t.Hand);
                t.Visit.Wait(1);
            }),
            ["tune a dial by the wheel"] = new("Gym_Handles", ["Wheel"], static t =>
            {
                t.LookAtKnob("wheel_control");
                t.Player.Scroll(22);
                t.Visit.Wait(1);
            }),
            ["tune a dial by the wheel, and look beside it meanwhile"] = new("Gym_Handles", ["Wheel"], static t =>
            {
                t.LookAtKnob("wheel_control");
                t.Player.Scroll(5);
                // Looks away between two parts of the same scroll: 5 and 17 add up to the 22 of
                // the entry above. The 3 s pause and the look aside must therefore cost the dial
                // nothing.
                t.Player.MoveMouse(-110, 0);
                t.Visit.Wait(3);
                t.Player.Scroll(17);
                t.Visit.Wait(1);
            }),
            ["slide on and back without letting go"] = new("Gym_Handles", ["Shoe"], static t =>
            {
                t.Grip("shoe");
                t.Player.MoveMouse(0, -350);
                // The way back is 100 longer than the way out, so the mouse ends beyond its start.
                t.Player.MoveMouse(0, 450);
            }),
            ["keep a scroll pulled, and read it"] = new("Gym_Handles", ["Scroll"], static t =>
            {
                t.Grip("scroll");
                t.Player.MoveMouse(0, 260);
                t.Visit.Wait(2);
                // Checked while the scroll is still gripped, as nothing here releases it.
                Assert.True(IsInView(PositionOf("scroll_sheet")) && IsInView(PositionOf("scroll")));
            }),
            ["grip two handles at once"] = new("Gym_Handles", ["Both"], static t =>
            {
                // Whichever hand leads, the right one gets the right grip and the left one the
                // left, so the arms don't cross.
                t.Grip(t.Hand == DesktopAction.RightHand ? "right_grip" : "left_grip");
                t.Grip(t.Hand == DesktopAction.RightHand ? "left_grip" : "right_grip", t.OtherHand);
                t.Visit.Wait(4.6f);
                // IsMet tells the present state, so it is read while both buttons are down.
                Assert.True(t.Gauge("Both").IsMet);
            }),
            ["hold a door open and put a thing in"] = new("Nursery_Creatures", ["Chute"], static t =>
            {
                t.Take("Pip");
                t.Player.Post(t.Hand);
            }),
        };
}
