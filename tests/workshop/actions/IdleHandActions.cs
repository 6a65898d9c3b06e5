/*
 * Holds the tests in which nothing may happen, to be played by HandActionTests like the other
 * tables. LookOver rests the view on a thing for half a second, long enough for a hand to come up
 * beside it. The gauge lists are empty, so a lit gauge fails the entry, and the asserts cover
 * movements and conditions that a gauge might not show.
 */
using static HandTrial;

/// <summary>A hand that only waits beside what the player looks at meets no threshold.</summary>
internal static class IdleHandActions
{
    public static Dictionary<string, HandAction> All { get; } =
        new()
        {
            ["only look at what is touched"] = new("Gym_Touch", [], static t =>
            {
                var isNear = false;
                // Any toggle sets the flag and nothing clears it, so even a brief touch is caught
                // at the end.
                t.Visit.Find<ProximityInteractiveObject>("crystal_ball").OnInteractionToggled.AddCallback(_ => isNear = true);
                t.LookOver("hand_scanner", "Nib", "jump_button", "crystal_ball", "hen", "plunger_3", "crystal_ball");
                Assert.False(isNear || t.Visit.Find<ConditionChecker>("Hand on the scanner").AllConditionsMet);
            }),
            ["only look at handles"] = new("Gym_Handles", [], static t =>
            {
                var handles = Visit.FindObject("handles").GetAllInChildren<AnchoredInteractiveObject>();
                // The amounts are taken before the looks and compared without tolerance: a handle
                // that is merely nudged fails.
                var before = handles.ConvertAll(static handle => handle.CurrentMovementAmount);
                t.LookOver([.. handles.Select(static handle => handle.Object.Name)]);
                Assert.Equal(before, handles.ConvertAll(static handle => handle.CurrentMovementAmount));
            }),
            ["only look at things"] = new("Gym_Things", [], static t =>
            {
                string[] things = ["hand_mirror", "jam_jar", "spray_can", "snow_globe", "chip_bag"];
                var before = Array.ConvertAll(things, PositionOf);
                t.LookOver(things);
                Assert.All(things.Zip(before), static thing => Assert.Near(thing.Second, PositionOf(thing.First), 0.005f));
            }),
            ["only carry a thing past its targets"] = new("Gym_Tools", [], static t =>
            {
                t.Take("stinger");
                t.LookOver("finger_trap", "boil", "chalkboard", "offer_seat", "raised_mitten", "water_dish");
            }),
        };
}
