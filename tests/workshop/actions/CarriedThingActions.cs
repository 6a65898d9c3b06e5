/*
 * Holds a table of named actions, in which a thing in the hand is turned, held to something or put
 * down. An entry gives the place to start from, a list of names and the steps, which get the
 * player, the visit and the hand from the trial passed to them. Entries whose list is empty check
 * their result with asserts of their own.
 */
using static HandTrial;

/// <summary>What a carried thing is held to, or put on.</summary>
internal static class CarriedThingActions
{
    /// <summary>
    /// Entries are set through the indexer, so a second one with the same name would silently
    /// replace the first.
    /// </summary>
    public static Dictionary<string, HandAction> All { get; } =
        new()
        {
            ["turn a thing"] = new("Gym_Things", ["Mirror"], static t =>
            {
                t.Take("hand_mirror");
                // Merely picking the mirror up must not count; the turning has to do it.
                Assert.Empty(PassedGauges);
                // Once round, and slowly.
                for (var i = 0; i < 4; i++)
                    t.Player.TurnHand(225, 0);
            }),
            ["rub"] = new("Gym_Tools", ["Rub"], static t =>
            {
                t.Take("butter_stick");
                t.Player.Hold("finger_trap", t.Hand);
                t.Visit.Wait(2);
                // Two seconds of touching without movement must not count as rubbing, so the pass
                // has to come from the wiggle.
                Assert.Empty(PassedGauges);
                t.Player.Wiggle(seconds: 3);
            }),
            ["poke"] = new("Gym_Tools", ["Poke"], static t =>
            {
                t.Take("stinger");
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
                // Same dish and same result as the entry above, but the sponge is put down there
                // instead of being held to it.
                t.Take("bath_sponge");
                t.Player.PutOn("water_dish", t.Hand);
                t.Visit.Wait(0.6f);
            }),
            ["offer"] = new("Gym_Tools", ["Offer"], static t =>
            {
                t.Take("butter_stick");
                t.Player.PutOn("offer_seat", t.Hand);
            }),
            ["hold a thing to its place"] = new("Gym_Tools", ["Offer"], static t =>
            {
                t.Take("butter_stick");
                // BringTo stands in for PutOn here: the offer has to count while the thing is
                // brought to its seat.
                t.Player.BringTo("offer_seat", hand: t.Hand);
            }),
            ["strike a match, and hold the flame to a wick"] = new("Workshop_Kitchen", [], static t =>
            {
                var match = t.Visit.Find<FlamableProperty>("match");
                t.Take("match");
                t.HoldTo("matchbox_striker");
                // Checked between the two steps, because a match that did not light could not
                // light the candle either.
                Assert.True(match.IsOnFire, "the match burns");
                t.HoldTo("candle_flame");
                Assert.True(t.Visit.Find<FlamableProperty>("candle").IsOnFire, "the candle burns");
            }),
            ["warm a thing at a fire"] = new("Workshop_Kitchen", [], static t =>
            {
                // The fire is lit directly, so that the action tests the warming alone.
                t.Visit.Find<FlamableProperty>("campfire").ToggleFire(true);
                t.Take("sausage");
                t.HoldTo("campfire", seconds: 2);
                Assert.InRange(t.Visit.Find<CookableProperty>("sausage").CookedAmount, 0.4f, 1);
            }),
        };
}
