/*
 * Holds a table of hand actions and plays each with mouse and keyboard in three ways. Actions
 * turns the table's keys into test cases; A_desk_player_can opens a HandTrial at the case's place
 * and passes it to Case.Run, which plays the action and then compares the gauges passed with those
 * that the case names. The nested classes choose the hand and how far the aim is off. The cases
 * are static and shared by these classes, so whatever a case changes belongs to its trial.
 */
using Vorlix.Locomotion;
using static DeskPlayer;
using static HandTrial;
using static NamedAssets;

/// <summary>
/// Every kind of action that a floor asks of the hands, done with mouse and keyboard alone, against the real class or a gauge of its
/// threshold. A case must light its own gauges and no others.
/// </summary>
public abstract class HandActionTests(DesktopAction hand, float degreesRight, float degreesDown)
{
    /// <summary>
    /// The keys are the tests' arguments, so they must differ: a repeated key would silently
    /// replace the earlier case.
    /// </summary>
    internal static readonly Dictionary<string, Case> Cases = new()
    {
        // ---- an empty hand

        ["rest a hand on a scanner"] = new("Gym_Touch", ["Scan"], static t => t.HoldTo("hand_scanner", seconds: 5.2f)),
        ["rest a hand on a ball"] = new("Gym_Touch", ["Ball"], static t => t.HoldTo("crystal_ball", seconds: 3.2f)),
        ["pat"] = new("Gym_Touch", ["Pat"], static t => t.Click("hen")),
        ["high five"] = new("Gym_Tools", ["Five"], static t => t.Click("raised_mitten")),
        ["stroke"] = new("Gym_Touch", ["Stroke"], static t =>
        {
            // Noted before the stroke, which must leave the creature where it was, within 0.01.
            var place = PositionOf("Nib");
            t.Player.LookAt("Nib");
            t.Player.Use();
            Assert.Near(place, PositionOf("Nib"), 0.01f);
        }),
        ["stroke what the other hand carries"] = new("Gym_Touch", ["Stroke"], static t =>
        {
            t.Take("Nib");
            // The hand that carries is busy, so the other one strokes; the thing must still be in
            // the first hand afterwards.
            t.Player.Use();
            t.Visit.Wait(1);
            Assert.Equal("Nib", HeldBy(t.Hand));
        }),
        ["push a button quickly, again and again"] = new("Gym_Touch", ["Jump"], static t =>
        {
            t.LookOver("jump_button");
            var delays = new List<float>();
            // Each push must count exactly once and soon, with the hand back out of sight before
            // the next.
            for (var push = 1; push <= 5; push++)
            {
                // Compared as elevations, so this asks how low the hand sits in the player's view.
                Assert.True(Elevation(Interactor(t.Hand).Transform.Position) < Elevation(PositionOf("screen_edge")), "the waiting hand is below the screen");
                var start = Time.Now;
                t.Player.Desk.Press(t.Hand);
                t.Visit.Wait(0.05f);
                t.Player.Desk.Release(t.Hand);
                // Equality rather than "at least": a push that counts twice at once jumps past the
                // number and the wait fails.
                t.Until(() => t.Gauge("Jump").Passes == push, seconds: 0.1f);
                delays.Add(Time.Now - start);
                t.Visit.Wait(0.3f);
            }

            // Asked again after the last pause, which would reveal a late extra count from the
            // fifth push.
            Assert.Equal(5, t.Gauge("Jump").Passes);
            // Slowest minus fastest: delays between 0.06 and 0.08 s differ by 0.02 and pass. A
            // push that has to wait for the hand's return would stand out here.
            Assert.InRange(delays.Max() - delays.Min(), 0, 0.03f);
        }),
        ["wait over a grid, and push plungers"] = new("Gym_Touch", ["Hover"], static t =>
        {
            // A mixed order, so that the hand has to cross the grid. For the third entry, plunger
            // 3, passes is 2 and the gauge must reach 3.
            foreach (var (passes, plunger) in ((int[])[5, 0, 3, 6, 1, 4, 7, 2]).Index())
            {
                t.Player.LookAt($"plunger_{plunger}");
                t.Until(() => t.Gauge("Hover").Passes > passes, seconds: 1, $"a hand is over plunger {plunger}");
            }

            t.Grip("plunger_6");
            // Kept to show that the mouse moves the gripped plunger and leaves the head still.
            var head = Headset.Head;
            for (var stroke = 0; stroke < 2; stroke++)
                t.Player.MoveMouse(0, 300);

            Assert.Equal(head, Headset.Head);
            t.Player.Release(t.Hand);
            // The place in the list is the plunger's number: plunger_6 is in, at 0, and the other
            // seven are out, at 1.
            AssertOut(1, 1, 1, 1, 1, 1, 0, 1);

            // A click is enough to push one in, and another to pull it out.
            t.Click("plunger_2");
            // Plunger 2 goes in and 6 stays in, so one click moves one plunger only. The hint then
            // offers the opposite move.
            AssertOut(1, 1, 0, 1, 1, 1, 0, 1);
            Assert.True(t.Player.Desk.Hints.Contains("Desk_PullOut"));
            t.Click("plunger_2");
            AssertOut(1, 1, 1, 1, 1, 1, 0, 1);
            Assert.True(t.Player.Desk.Hints.Contains("Desk_Push"));

            // Compares all eight after rounding to one decimal, so 0.96 counts as 1 and 0.04 as 0.
            void AssertOut(params float[] plungers) =>
                Assert.Equal(plungers, Enumerable.Range(0, 8).Select(i => MathF.Round(t.Handle($"plunger_{i}").NormalizedCurrentMovementAmount, 1)));
        }),

        // ---- handles

        ["hold a sprung lever off centre, and see what it moves"] = new("Gym_Handles", ["Lift"], static t =>
        {
            t.Grip("lift_control");
            t.Player.MoveMouse(0, -60);
            // The lever stays gripped and off centre during this wait; the gauge needs time as
            // well as the pull.
            t.Until(() => t.Gauge("Lift").IsMet, seconds: 8);
            Assert.True(IsInView(PositionOf("lift_bee")));
            t.Player.Release(t.Hand);
            // Read straight after the release: the spring must have brought the lever back to
            // exactly 0 by then.
            Assert.Equal(0, t.Handle("lift_control").CurrentMovementAmount);
        }),
        ["pull a lever out of the hand, twice"] = new("Gym_Handles", ["Slides"], static t =>
        {
            for (var pull = 1; pull <= 2; pull++)
            {
                t.Grip("slides_control");
                t.Player.MoveMouse(0, 300);
                // The hand is already empty here, before the key is released, so the pull itself
                // has freed the lever. Passes rises by one with each pull.
                Assert.Equal((pull, null), (t.Gauge("Slides").Passes, HeldBy(t.Hand)));
                t.Player.Release(t.Hand);
            }
        }),
        ["crank by circling"] = new("Gym_Handles", ["Crank"], static t =>
        {
            t.Grip("crank_control");
            // Negative turns circle the other way round than the winch below.
            t.Player.CircleMouse(turns: -2.5f);
        }),
        ["crank by the wheel"] = new("Gym_Handles", ["Crank"], static t =>
        {
            // The wheel needs no grip: it is enough to look at the knob.
            t.LookAtKnob("crank_control");
            t.Player.Scroll(20);
        }),
        ["turn a sprung crank once round by circling"] = new("Gym_Handles", ["Winch"], static t =>
        {
            t.Grip("winch_control");
            // A fifth more than one round, 432 degrees, so a little lost movement doesn't leave
            // the crank short.
            t.Player.CircleMouse(turns: 1.2f);
            t.Player.Release(t.Hand);
        }),
        ["turn a sprung crank once round by the wheel, with pauses"] = new("Gym_Handles", ["Winch"], static t =>
        {
            t.LookAtKnob("winch_control");
            // Three flicks of 4 instead of one of 12: the sprung crank must keep its turn between
            // them.
            for (var flick = 0; flick < 3; flick++)
                t.Player.Scroll(4);

            // The crank may still be turning after the last flick, so the gauge is awaited rather
            // than read at once.
            t.Until(() => t.Gauge("Winch").Passes > 0, seconds: 3);
        }),
        ["tune a dial by the mouse"] = new("Gym_Handles", ["Wheel"], static t =>
        {
            t.Grip("wheel_control");
            t.Player.MoveMouse(560, 0);
            t.Player.Release(t.Hand);
            // The gauge is judged when the case ends, so the dial gets a second at rest first.
            t.Visit.Wait(1);
        }),
        ["tune a dial by the wheel"] = new("Gym_Handles", ["Wheel"], static t =>
        {
            t.LookAtKnob("wheel_control");
            t.Player.Scroll(22);
            t.Visit.Wait(1);
        }),
        ["slide on and back without letting go"] = new("Gym_Handles", ["Shoe"], static t =>
        {
            t.Grip("shoe");
            // No release between the two moves, so one grip must last through the change of
            // direction.
            t.Player.MoveMouse(0, -350);
            t.Player.MoveMouse(0, 450);
        }),
        ["keep a scroll pulled, and read it"] = new("Gym_Handles", ["Scroll"], static t =>
        {
            t.Grip("scroll");
            t.Player.MoveMouse(0, 260);
            t.Visit.Wait(2);
            // Sheet and handle must both be in view while the scroll is held open.
            Assert.True(IsInView(PositionOf("scroll_sheet")) && IsInView(PositionOf("scroll")));
        }),
        ["grip two handles at once"] = new("Gym_Handles", ["Both"], static t =>
        {
            // Each hand takes the handle on its own side, so a left-handed trial grips the same
            // pair in the other order.
            t.Grip(t.Hand == DesktopAction.RightHand ? "right_grip" : "left_grip");
            t.Grip(t.Hand == DesktopAction.RightHand ? "left_grip" : "right_grip", t.OtherHand);
            t.Visit.Wait(4.6f);
            // Read while both hands still hold, so the gauge must be lit now and not just have
            // been lit before.
            Assert.True(t.Gauge("Both").IsMet);
        }),
        ["hold a door open and put a thing in"] = new("Nursery_Creatures", ["Chute"], static t =>
        {
            t.Take("Pip");
            t.Player.Post(t.Hand);
        }),

        // ---- the use key

        ["open a jar"] = new("Gym_Things", ["Jar"], static t =>
        {
            t.Take("jam_jar");
            t.Player.Use();
            // The jar stays in its hand and the lid goes to the other, which must be empty for it.
            Assert.Equal(("jam_jar", "jam_lid"), (HeldBy(t.Hand), HeldBy(t.OtherHand)));
        }),
        ["take a jar by its glass once its lid is free"] = new("Gym_Things", [], static t =>
        {
            t.Take("jam_jar");
            t.Player.PutOn("jar_place", t.Hand);
            // Aims at the jar's position instead of its name.
            t.Player.LookAt(PositionOf("jam_jar"));
            // The hand is empty after PutOn, so this press picks up the jar; the case names no
            // gauge and must light none.
            t.Player.Put(t.Hand);
            Assert.Equal("jam_jar", HeldBy(t.Hand));
        }),
        ["open a valve, and spray"] = new("Gym_Things", ["Spray", "Swarm"], static t =>
        {
            // The valve hides the middle of the can.
            t.Player.LookAt(PositionOf("spray_can") + new Vector3(0, 0.17f, 0));
            t.Player.Put(t.Hand);
            // The hint names what the use key will do next: let out while the valve is shut, shut
            // while it is open.
            Assert.True(t.Player.Desk.Hints.Contains("Desk_LetSmokeOut"));
            t.Player.Use();
            Assert.True(t.Player.Desk.Hints.Contains("Desk_Shut"));
            t.Player.LookAt("swarm");
            t.Visit.Wait(2);
            // The second use shuts the valve. Swarm has to be lit before this, during the two
            // seconds of aiming.
            t.Player.Use();
            // IsMet is the state now, while the case's list holds what was lit at any time: Spray
            // must have been lit and be out again.
            Assert.Equal((false, "spray_can", null), (t.Gauge("Spray").IsMet, HeldBy(t.Hand), HeldBy(t.OtherHand)));
        }),
        ["take a chip from the bag in the hand"] = new("Gym_Things", ["Chips"], static t =>
        {
            t.Take("chip_bag");
            t.Player.Use();
            // The bag stays where it was, and the chip comes out into the other hand.
            Assert.Equal(("chip_bag", "chip"), (HeldBy(t.Hand), HeldBy(t.OtherHand)));
        }),
        ["take a chip from the standing bag"] = new("Gym_Things", ["Chips"], static t =>
        {
            // The top of the chip is what can be seen of it.
            t.Player.LookAt(PositionOf("chip") + new Vector3(0, 0.055f, 0));
            t.Player.Put(t.Hand);
            // Here the hand itself takes the chip, since it carries no bag.
            Assert.Equal("chip", HeldBy(t.Hand));
        }),
        ["shake"] = new("Gym_Things", ["Shake"], static t =>
        {
            t.Take("snow_globe");
            t.LookOver("sun", "swarm");
            // Taking the globe and looking about with it must not count as shaking; only the use
            // key may.
            Assert.Empty(PassedGauges);
            t.Player.Use();
        }),
        ["eat, and aim the head"] = new("Workshop_Kitchen", [], static t =>
        {
            t.Take("chilli");
            t.Player.Click(DesktopAction.Use);
            t.Player.LookAt("campfire");
            // Nothing but the look aims the flame, so the fire must catch where the head points.
            t.Until(() => t.Visit.Find<FlamableProperty>("campfire").IsOnFire, seconds: 1);
        }),
        ["pour"] = new("Workshop_Kitchen", [], static t =>
        {
            var campfire = t.Visit.Find<FlamableProperty>("campfire");
            // Lit directly, so that there is a fire to put out.
            campfire.ToggleFire(true);
            t.Take("jug");
            t.Player.LookAt("campfire");
            t.Player.Use();
            // Read without a wait, so the fire must be out by the time Use returns.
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
            // Lets the claw come to rest, or its own settling could be taken for the turn measured
            // below.
            t.Visit.Wait(3);
            var before = claw.Transform.Position;
            t.Player.TurnHand(250, 0);
            // The way moved is put into the eyes' frame, so X is sideways for the player,
            // whichever way the room lies.
            t.Until(() => Eyes.DirectionToLocal(claw.Transform.Position - before).X > 0.2f, seconds: 5);
            t.Player.Use();
            // The right hand in both kinds of trial: the glove comes off there even when the left
            // hand took it.
            Assert.Equal((false, "power_glove"), (claw.IsActive, HeldBy(DesktopAction.RightHand)));
        }),

        // ---- a thing in the hand

        ["turn a thing"] = new("Gym_Things", ["Mirror"], static t =>
        {
            t.Take("hand_mirror");
            // Picking the mirror up must not pass the gauge by itself; the turning below has to.
            Assert.Empty(PassedGauges);
            // Once round, and slowly.
            for (var i = 0; i < 4; i++)
                t.Player.TurnHand(225, 0);
        }),
        ["rub"] = new("Gym_Tools", ["Rub"], static t =>
        {
            t.Take("butter_stick");
            t.Player.LookAt("finger_trap");
            t.Player.Hold(t.Hand);
            t.Visit.Wait(2);
            // Two seconds of holding still against the target must not count as rubbing. The key
            // stays down, and the wiggle makes the difference.
            Assert.Empty(PassedGauges);
            t.Player.Wiggle(seconds: 3);
        }),
        ["poke"] = new("Gym_Tools", ["Poke"], static t =>
        {
            t.Take("stinger");
            // The same stinger pokes here and scratches in the next case; the target decides
            // which.
            t.HoldTo("boil");
        }),
        ["scratch"] = new("Gym_Tools", ["Scratch"], static t =>
        {
            t.Take("stinger");
            t.HoldTo("chalkboard");
        }),
        ["dip"] = new("Gym_Tools", ["Dip"], static t =>
        {
            t.Take("bath_sponge");
            t.HoldTo("water_dish", seconds: 0.6f);
        }),
        ["put a thing down in a place"] = new("Gym_Tools", ["Dip"], static t =>
        {
            t.Take("bath_sponge");
            // Reaches the same gauge as dipping, but lets go of the sponge in the dish.
            t.Player.PutOn("water_dish", t.Hand);
            t.Visit.Wait(0.6f);
        }),
        ["offer"] = new("Gym_Tools", ["Offer"], static t =>
        {
            t.Take("butter_stick");
            t.Player.PutOn("offer_seat", t.Hand);
        }),
        ["strike a match, and hold the flame to a wick"] = new("Workshop_Kitchen", [], static t =>
        {
            var match = t.Visit.Find<FlamableProperty>("match");
            t.Take("match");
            t.HoldTo("matchbox_striker");
            // Checked before the candle, so a match that failed to light isn't mistaken for a wick
            // that won't catch.
            Assert.True(match.IsOnFire, "the match burns");
            t.HoldTo("candle_flame");
            Assert.True(t.Visit.Find<FlamableProperty>("candle").IsOnFire, "the candle burns");
        }),
        ["warm a thing at a fire"] = new("Workshop_Kitchen", [], static t =>
        {
            t.Visit.Find<FlamableProperty>("campfire").ToggleFire(true);
            t.Take("sausage");
            t.HoldTo("campfire", seconds: 2);
            // Two seconds must cook it by at least 0.4; the amount begins to count while the
            // sausage is held at the fire.
            Assert.InRange(t.Visit.Find<CookableProperty>("sausage").CookedAmount, 0.4f, 1);
        }),

        // ---- beyond an arm's length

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
            // Aims one unit above the point's own position.
            t.Player.LookAt(PositionOf("Gym_Centre") + Vector3.UnitY);
            t.Player.Click(DesktopAction.Teleport);
            // Waits to have left Gym_Tools, whichever point comes next; having no current point
            // would satisfy it too.
            t.Until(() => VXTeleportManager.GetCurrentPoint()?.Data.Name != "Gym_Tools", seconds: 1);
            t.Visit.Wait(1);
            Assert.Equal(("stinger", "bath_sponge"), (HeldBy(t.Hand), HeldBy(t.OtherHand)));
            // Keeping hold isn't enough: both things must also be in view on arrival.
            Assert.True(IsInView(PositionOf("stinger")) && IsInView(PositionOf("bath_sponge")));
        }),

        ["be stopped on the way for metal in the pocket"] = new("Gym_Pocket", [], static t =>
        {
            var arch = t.Visit.Find<VXTeleportPoint>("Gym_Centre");
            // Must be hooked up before the aiming below, since the point is blocked at the moment
            // it gains the focus.
            arch.OnPointFocusChanged.AddCallback(isFocused =>
            {
                if (isFocused && Inventory.ContainsItemWithSurfaceType(SurfaceTag.Type.Metallic, out _))
                    arch.SetPointAccessibility(VXTeleportPoint.Accessibility.Blocked);
            });
            t.Take("door_key");
            t.Player.Pocket();
            t.Player.AimTeleport("Gym_Centre");
            // The arch is blocked and the player hasn't moved: aiming alone set it off.
            Assert.Equal((true, "Gym_Pocket"), (arch.IsBlocked(), VXTeleportManager.GetCurrentPoint()?.Data.Name));
        }),

        // ---- head and signs

        ["look at a thing"] = new("Gym_Throwing", [], static t =>
        {
            var isSeen = Script.When("Apple is seen", Script.LookingAt(Visit.FindObject("far_apple").Transform, degrees: 10));
            // First a look elsewhere, to show that the condition isn't met by any view.
            t.LookOver("far_target");
            Assert.False(isSeen.AllConditionsMet);
            t.LookOver("far_apple");
            Assert.True(isSeen.AllConditionsMet);
        }),
        ["clap twice"] = new("Workshop_Centre", [], static t =>
        {
            var (darkened, clapped, claps) = (Channel("Test_Darkened"), Channel("Test_Clapped"), 0);
            // A tracker made for the test: two claps, at most 2.5 s apart, started by one channel
            // and reported on the other.
            new SceneObject("Clap switch").Add(new ClapTracker
            {
                _requiredClapCount = 2,
                _maxTimeBetweenClaps = 2.5f,
                _startActive = true,
                _Listeners = { OnTrainerClapTwice = darkened },
                _Delegates = { OnPlayerClap = clapped },
            });
            clapped.Subscribe(() => claps++);
            darkened.Invoke();
            t.Player.Click(DesktopAction.Clap);
            // One clap must not report; the second one completes the pair.
            Assert.Equal(0, claps);
            t.Player.Click(DesktopAction.Clap);
            t.Until(() => claps == 1, seconds: 1);

            // Whoever is in a hurry presses the key again before the hands have met.
            t.Visit.Wait(2);
            darkened.Invoke();
            // Each press lasts 0.08 s with 0.08 s between, so the second begins 0.16 s after the
            // first. Both must still count as claps.
            for (var press = 0; press < 2; press++)
            {
                t.Player.Desk.Press(DesktopAction.Clap);
                t.Visit.Wait(0.08f);
                t.Player.Desk.Release(DesktopAction.Clap);
                t.Visit.Wait(0.08f);
            }

            // The count runs on from the first round, so 2 means one report for this pair.
            t.Until(() => claps == 2, seconds: 1);
        }),
        ["raise the hand that is empty"] = new("Workshop_Kitchen", [], static t =>
        {
            var (asked, raised, isRaised) = (Channel("Test_Asked"), Channel("Test_Raised"), false);
            new SceneObject("Teacher").Add(new HandRaiseDetector { _distanceAboveHead = 0.1f, _holdDuration = 0.5f, _Listeners = { OnDetectionStart = asked }, _Delegates = { OnHandRaiseDetected = raised } });
            raised.Subscribe(() => isRaised = true);
            asked.Invoke();
            t.LookOver("title_3");
            // Fills the other hand, so that the hand of the trial is the empty one that has to go
            // up.
            t.Take("fork", t.OtherHand);
            // Looks far up for a second, twice the detector's hold time. The hand that goes along
            // with the view must not count as raised.
            t.Player.MoveMouse(0, -1000);
            t.Visit.Wait(1);
            t.Player.MoveMouse(0, 1000);
            Assert.False(isRaised);
            t.Player.Click(DesktopAction.RaiseHand);
            t.Until(() => isRaised, seconds: 1);
            // The raised hand points upwards, at most 41 degrees from the vertical.
            Assert.InRange(Vectors.Angle(Interactor(t.Hand).Transform.Forward, Vector3.UnitY), 0, 41);
            // Raising the hand must not squeeze its trigger, which the game could take for a grab.
            Assert.Equal(0, (t.Hand == DesktopAction.RightHand ? Headset.Right : Headset.Left).Trigger);
        }),
        ["dance the five signs"] = new("Gym_Dance", [], static t =>
        {
            var hasSucceeded = false;
            // Subscribed before the start, so that the verdict can't be missed.
            Channel("Dance_Succeeded").Subscribe(() => hasSucceeded = true);
            t.Click("Dance_Start");
            t.Player.LookAt("right");
            foreach (var sign in DanceStation.Signs)
            {
                t.Player.Hold(Enum.Parse<DesktopAction>($"{sign}"));
                // Held for a fixed time, with no pause before the next sign, unlike a player who
                // waits for each match.
                t.Visit.Wait(1.1f);
                t.Player.Release(Enum.Parse<DesktopAction>($"{sign}"));
            }

            Assert.True(hasSucceeded);
        }),
        ["answer no, then yes, with the hand that is empty"] = new("Workshop_Kitchen", [], static t =>
        {
            // With one hand full, the answers have to come from the other. The fork is taken in
            // the kitchen and carried to the survey.
            t.Take("fork", t.OtherHand);
            t.Player.TeleportTo("Workshop_Dialogue");
            t.Click("survey_button");
            t.Visit.UntilSaid("Dialogue_Survey_Hello");
            t.Player.Continue();
            t.Visit.UntilSaid("Dialogue_Survey_Hear");
            t.Player.Answer(yes: false);
            t.Visit.UntilSaid("Dialogue_Survey_How");
            t.Visit.UntilSaid("Dialogue_Survey_Hear");
            t.Player.Answer(yes: true);
            t.Visit.UntilSaid("Dialogue_Survey_Clap");
        }),

        // ---- a hand that rests or waits meets no threshold

        ["only look at what is touched"] = new("Gym_Touch", [], static t =>
        {
            var isNear = false;
            // Set by any toggle, on or off, so even a brief touch is caught.
            t.Visit.Find<ProximityInteractiveObject>("crystal_ball").OnInteractionToggled.AddCallback(_ => isNear = true);
            // The ball comes up twice, so it is approached from two directions, from the button
            // and from a plunger.
            t.LookOver("hand_scanner", "Nib", "jump_button", "crystal_ball", "hen", "plunger_3", "crystal_ball");
            Assert.False(isNear || t.Visit.Find<ConditionChecker>("Hand on the scanner").AllConditionsMet);
        }),
        ["only look at handles"] = new("Gym_Handles", [], static t =>
        {
            var handles = Visit.FindObject("handles").GetAllInChildren<AnchoredInteractiveObject>();
            // ConvertAll makes a new list, so these amounts stay as they were while the player
            // looks round.
            var before = handles.ConvertAll(static handle => handle.CurrentMovementAmount);
            t.LookOver([.. handles.Select(static handle => handle.Object.Name)]);
            // Exact equality, without a tolerance: a look may not move a handle at all.
            Assert.Equal(before, handles.ConvertAll(static handle => handle.CurrentMovementAmount));
        }),
        ["only look at things"] = new("Gym_Things", [], static t =>
        {
            string[] things = ["hand_mirror", "jam_jar", "spray_can", "snow_globe", "chip_bag"];
            var before = Array.ConvertAll(things, PositionOf);
            t.LookOver(things);
            // Pairs each name with its earlier position; 0.005 allows for a tiny stir but not for
            // a thing that was picked up.
            Assert.All(things.Zip(before), static thing => Assert.Near(thing.Second, PositionOf(thing.First), 0.005f));
        }),
        ["only carry a thing past its targets"] = new("Gym_Tools", [], static t =>
        {
            t.Take("stinger");
            // Passes the targets that the stinger pokes and scratches elsewhere. With no gauge
            // named, Run fails if one of them is lit.
            t.LookOver("finger_trap", "boil", "chalkboard", "offer_seat", "raised_mitten", "water_dish");
        }),
    };

    /// <summary>
    /// A row for each key, so a case added to the table is tested in each nested class without
    /// further work.
    /// </summary>
    public static TheoryData<string> Actions => [.. Cases.Keys];

    [Theory]
    [MemberData(nameof(Actions))]
    public void A_desk_player_can(string action)
    {
        // Each action gets a new trial, and using disposes of it even when an assertion throws.
        using var trial = new HandTrial(Cases[action].Place, hand, new Vector2(degreesRight, degreesDown));
        Cases[action].Run(trial);
    }

    /// <summary>
    /// Shared by hats and glasses: the first use moves the thing from the hand to the head, the
    /// second brings it back to the same hand.
    /// </summary>
    static void PutOnAndTakeOff(HandTrial trial, string wearable)
    {
        trial.Take(wearable);
        trial.Player.Use();
        // Attach points may be empty, hence the question mark; one that carries the wearable is
        // enough.
        Assert.Contains(trial.Visit.Find<PlayerHead>().AttachPoints, point => point.AttachedItem?.Object.Name == wearable);
        trial.Player.Use();
        Assert.Equal(wearable, HeldBy(trial.Hand));
    }

    // A class for each way of playing, so that they run side by side.

    public sealed class DeadOn() : HandActionTests(DesktopAction.RightHand, 0, 0);

    /// <summary>
    /// 1.4 degrees along both axes make about 2 in all: the root of 1.96 + 1.96 is 1.98. Negative
    /// values mean left and up.
    /// </summary>
    public sealed class TwoDegreesUpAndLeft() : HandActionTests(DesktopAction.RightHand, -1.4f, -1.4f);

    /// <summary>
    /// The opposite offset together with the other hand, so one class covers both changes.
    /// </summary>
    public sealed class LeftHandedTwoDegreesDownAndRight() : HandActionTests(DesktopAction.LeftHand, 1.4f, 1.4f);

    /// <param name="Gauges">The labels of the gauges that it lights, in alphabetical order.</param>
    internal sealed record Case(string Place, string[] Gauges, Action<HandTrial> Play)
    {
        /// <summary>
        /// Plays the case and then judges it, so a gauge that is lit on the way counts even if it
        /// has gone out by the end.
        /// </summary>
        public void Run(HandTrial trial)
        {
            // Has to come before the play, which already relies on the left hand being the one in
            // use.
            if (trial.Hand == DesktopAction.LeftHand)
                trial.WakeHand();

            Play(trial);

            // Compares order as well as content: a missing, extra or misplaced label fails, and an
            // empty list means that no gauge may be lit.
            Assert.Equal(Gauges, PassedGauges);
            Assert.Empty(trial.Visit.Errors);
        }
    }
}
