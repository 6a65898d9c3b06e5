/*
 * Holds the tests of a hand with nothing in it, as a table that HandActionTests merges with others
 * and plays through a HandTrial. The short entries do one press or click and leave the verdict to
 * the gauges, which are compared with the listed labels afterwards. The longer ones also check
 * what a gauge can't tell: that a stroked creature stays put, that repeated pushes are equally
 * quick, and how far the plungers stick out.
 */
using static DeskPlayer;
using static HandTrial;

/// <summary>What an empty hand does: rest, pat, stroke and push.</summary>
internal static class EmptyHandActions
{
    public static Dictionary<string, HandAction> All { get; } =
        new()
        {
            ["rest a hand on a scanner"] = new("Gym_Touch", ["Scan"], static t => t.HoldTo("hand_scanner", seconds: 5.2f)),
            ["rest a hand on a ball"] = new("Gym_Touch", ["Ball"], static t => t.HoldTo("crystal_ball", seconds: 3.2f)),
            ["pat"] = new("Gym_Touch", ["Pat"], static t => t.Click("hen")),
            ["high five"] = new("Gym_Tools", ["Five"], static t => t.Click("raised_mitten")),
            ["stroke"] = new("Gym_Touch", ["Stroke"], static t =>
            {
                var place = PositionOf("Nib");
                t.Player.LookAt("Nib");
                t.Player.Use();
                Assert.Near(place, PositionOf("Nib"), 0.01f);
            }),
            ["stroke what the other hand carries"] = new("Gym_Touch", ["Stroke"], static t =>
            {
                t.Take("Nib");
                t.Player.Use();
                t.Visit.Wait(1);
                Assert.Equal("Nib", HeldBy(t.Hand));
            }),
            ["push a button quickly, again and again"] = new("Gym_Touch", ["Jump"], static t =>
            {
                t.LookOver("jump_button");
                var delays = new List<float>();
                for (var push = 1; push <= 5; push++)
                {
                    // A push is timed from the waiting position, so the hand must have sunk below
                    // the screen again; the 0.3 s pause that ends the loop gives it the time.
                    Assert.True(
                        Elevation(Interactor(t.Hand).Transform.Position) < Elevation(PositionOf("screen_edge")),
                        "the waiting hand is below the screen"
                    );
                    var start = Time.Now;
                    t.Player.Desk.Press(t.Hand);
                    t.Visit.Wait(0.05f);
                    t.Player.Desk.Release(t.Hand);
                    // The count must match exactly: a press that the gauge counts twice fails here
                    // just like one that it misses.
                    t.Until(() => t.Gauge("Jump").Passes == push, seconds: 0.1f);
                    delays.Add(Time.Now - start);
                    t.Visit.Wait(0.3f);
                }

                Assert.Equal(5, t.Gauge("Jump").Passes);
                // It is the evenness that counts, not the speed: delays between 0.07 and 0.09 s
                // differ by 0.02 and pass.
                Assert.InRange(delays.Max() - delays.Min(), 0, 0.03f);
            }),
            ["wait over a grid, and push plungers"] = new("Gym_Touch", ["Hover"], static t =>
            {
                // Index pairs a running count with a plunger: (0, 5), (1, 0), (2, 3) and so on.
                // The first look must bring the passes above 0 and the last above 7, so a plunger
                // that doesn't register stops the test at its own number.
                foreach (var (passes, plunger) in ((int[])[5, 0, 3, 6, 1, 4, 7, 2]).Index())
                {
                    t.Player.LookAt($"plunger_{plunger}");
                    t.Until(() => t.Gauge("Hover").Passes > passes, seconds: 1, $"a hand is over plunger {plunger}");
                }

                t.Grip("plunger_6");
                var head = Headset.Head;
                for (var stroke = 0; stroke < 2; stroke++)
                    t.Player.MoveMouse(0, 300);

                // While a plunger is gripped, the strokes of the mouse must go to it and leave the
                // head where it was.
                Assert.Equal(head, Headset.Head);
                t.Player.Release(t.Hand);
                AssertOut(1, 1, 1, 1, 1, 1, 0, 1);

                // A click is enough to push one in, and another to pull it out.
                t.Click("plunger_2");
                AssertOut(1, 1, 0, 1, 1, 1, 0, 1);
                Assert.True(t.Player.Desk.Hints.Contains("Desk_PullOut"));
                t.Click("plunger_2");
                AssertOut(1, 1, 1, 1, 1, 1, 0, 1);
                Assert.True(t.Player.Desk.Hints.Contains("Desk_Push"));

                // Takes the expected amounts in the order of the plungers, 1 for out and 0 for in.
                // Rounding to one decimal forgives a small rest: 0.96 passes as 1, but 0.94
                // becomes 0.9 and fails.
                void AssertOut(params float[] plungers) =>
                    Assert.Equal(
                        plungers,
                        Enumerable.Range(0, 8).Select(i => MathF.Round(t.Handle($"plunger_{i}").NormalizedCurrentMovementAmount, 1))
                    );
            }),
        };
}
