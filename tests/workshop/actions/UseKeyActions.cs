/*
 * Holds the tests of the use key, mostly in the pattern of taking a thing, pressing use, and
 * checking what both hands hold or what has changed. HandActionTests plays them with a plain
 * player. HeldAgainTests plays all but one again with a player whose Grab also sends the thing
 * through the pack, the other hand and a throw, so an entry must work with a thing that has been
 * about. Gauges are compared after the lambda, and entries without any rely on their asserts.
 */
using static DeskPlayer;
using static HandTrial;

/// <summary>What the use key does with a thing in the hand: opens, shakes, pours, eats and puts on.</summary>
internal static class UseKeyActions
{
    public static Dictionary<string, HandAction> All { get; } =
        new()
        {
            ["open a jar"] = new("Gym_Things", ["Jar"], static t =>
            {
                t.Take("jam_jar");
                t.Player.Use();
                Assert.Equal(("jam_jar", "jam_lid"), (HeldBy(t.Hand), HeldBy(t.OtherHand)));
            }),
            ["take a jar by its glass once its lid is free"] = new("Gym_Things", [], static t =>
            {
                t.Take("jam_jar");
                t.Player.PutOn("jar_place", t.Hand);
                // Aims at the position of the jar, not at its name, and what ends up in the hand
                // must be the jar and not the lid.
                t.Player.Grab(PositionOf("jam_jar"), t.Hand);
                Assert.Equal("jam_jar", HeldBy(t.Hand));
            }),
            ["open a valve, and spray"] = new("Gym_Things", ["Spray", "Swarm"], static t =>
            {
                // The valve hides the middle of the can.
                t.Player.Grab(PositionOf("spray_can") + new Vector3(0, 0.17f, 0), t.Hand);
                // The hint names what the next press would do, so it must change once the valve is
                // open.
                Assert.True(t.Player.Desk.Hints.Contains("Desk_LetSmokeOut"));
                t.Player.Use();
                Assert.True(t.Player.Desk.Hints.Contains("Desk_Shut"));
                t.Player.LookAt("swarm");
                t.Visit.Wait(2);
                t.Player.Use();
                // IsMet is false again because the valve has been shut, yet the passes counted
                // before still light the gauge for the final comparison.
                Assert.Equal((false, "spray_can", null), (t.Gauge("Spray").IsMet, HeldBy(t.Hand), HeldBy(t.OtherHand)));
            }),
            ["take a chip from the bag in the hand"] = new("Gym_Things", ["Chips"], static t =>
            {
                t.Take("chip_bag");
                t.Player.Use();
                Assert.Equal(("chip_bag", "chip"), (HeldBy(t.Hand), HeldBy(t.OtherHand)));
            }),
            ["take a chip from the standing bag"] = new("Gym_Things", ["Chips"], static t =>
            {
                // The top of the chip is what can be seen of it.
                t.Player.Grab(PositionOf("chip") + new Vector3(0, 0.055f, 0), t.Hand);
                Assert.Equal("chip", HeldBy(t.Hand));
            }),
            ["take a match from the box in the hand, and strike it"] = new("Workshop_Kitchen", [], static t =>
            {
                t.Take("matchbox");
                t.Player.Use();
                Assert.Equal(("matchbox", "match"), (HeldBy(t.Hand), HeldBy(t.OtherHand)));
                // The same key now works on the match in the other hand, though the box is still
                // held.
                t.Player.Use();
                Assert.True(AvatarHands.On(t.OtherHand == DesktopAction.RightHand)!.Held!.Get<FlamableProperty>()!.IsOnFire);
            }),
            ["shake"] = new("Gym_Things", ["Shake"], static t =>
            {
                // HeldAgainTests leaves this entry out by its key, "shake". Rename it there too,
                // or the globe, shaken on its way, will fail the next check.
                t.Take("snow_globe");
                t.LookOver("sun", "swarm");
                // Being carried along while the view turns must not count as a shake, so the
                // gauges are checked before the use key is pressed.
                Assert.Empty(PassedGauges);
                t.Player.Use();
            }),
            ["shake the one thing beside another that has a use too"] = new("Gym_Things", ["Shake"], static t =>
            {
                t.Take("snow_globe");
                t.Take("chip_bag", t.OtherHand);
                // Both things have a use, so the hint asks for the button of a hand together with
                // the use key.
                Assert.Contains(new KeyHint("Desk_Shake", HintIcon.HoldAndUse, t.Hand), t.Player.Desk.Hints.All.ToArray());
                // The button held during the use key picks the thing, so it goes down first and
                // comes up last.
                t.Player.Desk.Press(t.Hand);
                t.Player.Use();
                t.Player.Release(t.Hand);
                t.Player.Desk.Press(t.OtherHand);
                // It needs an empty hand, and yet is not set down.
                t.Player.Tap(DesktopAction.Use);
                t.Player.Release(t.OtherHand);
                t.Visit.Wait(1);
                // Neither the shake nor the use that found no empty hand may have cost a hand its
                // thing.
                Assert.Equal(("snow_globe", "chip_bag"), (HeldBy(t.Hand), HeldBy(t.OtherHand)));
            }),
            ["eat, and aim the head"] = new("Workshop_Kitchen", [], static t =>
            {
                t.Take("chilli");
                t.Player.Click(DesktopAction.Use);
                // The look comes after the bite, so the fire must follow the head for the campfire
                // to catch.
                t.Player.LookAt("campfire");
                t.Until(() => t.Visit.Find<FlamableProperty>("campfire").IsOnFire, seconds: 1);
            }),
            ["pour"] = new("Workshop_Kitchen", [], static t =>
            {
                var campfire = t.Visit.Find<FlamableProperty>("campfire");
                // Lit first, or the last assert would hold without any pouring.
                campfire.ToggleFire(true);
                t.Take("jug");
                t.Player.LookAt("campfire");
                t.Player.Use();
                Assert.False(campfire.IsOnFire);
            }),

            ["put a hat on, and take it off"] = new("Gym_Wardrobe", [], static t => PutOnAndTakeOff(t, "boater")),
            ["put glasses on, and take them off"] = new("Gym_Wardrobe", [], static t => PutOnAndTakeOff(t, "glasses")),
            ["put the glove on, turn it, and pull it off"] = new("Gym_Robot", [], static t =>
            {
                var claw = t.Visit.Find<RoboHandInteractor>();
                t.Take("power_glove");
                t.Player.Use();
                t.Until(() => claw.IsActive, seconds: 1);
                // Lets the claw come to rest before its position is taken as the start.
                t.Visit.Wait(3);
                var before = claw.Transform.Position;
                t.Player.TurnHand(250, 0);
                // Measures the move in the view, where X points right: 0.3 to the right passes,
                // 0.3 to the left gives -0.3 and doesn't.
                t.Until(() => Eyes.DirectionToLocal(claw.Transform.Position - before).X > 0.2f, seconds: 5);
                t.Player.Use();
                // Names the right hand and not the leading one, so the glove is expected there in
                // a left-handed trial too.
                Assert.Equal((false, "power_glove"), (claw.IsActive, HeldBy(DesktopAction.RightHand)));
            }),
        };

    /// <summary>
    /// Wears a thing and takes it off again with the same key. It must be among the attached items
    /// of the head after the first press and back in the leading hand after the second.
    /// </summary>
    static void PutOnAndTakeOff(HandTrial trial, string wearable)
    {
        trial.Take(wearable);
        trial.Player.Use();
        // An attach point without an item yields null, which matches no name.
        Assert.Contains(trial.Visit.Find<PlayerHead>().AttachPoints, point => point.AttachedItem?.Object.Name == wearable);
        trial.Player.Use();
        Assert.Equal(wearable, HeldBy(trial.Hand));
    }
}
