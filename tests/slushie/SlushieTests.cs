/// <summary>
/// Plays the slushie machine at its own stop in the training room, from the whole crank to the
/// freed Sleet. The usual order is that the crank breaks, the tank stands low, the nozzle is held
/// shut until the glass breaks, and Sleet comes out. Tests that begin later in this order let the
/// walkthrough break the crank first. Machine and Sleet are looked up at each use, so the checks
/// see their present state.
/// </summary>
public sealed class SlushieTests : IDisposable
{
    readonly Walkthrough _walk = Walkthrough.StartIn<Training>("Training_Slushie");

    Visit Visit => _walk.Visit;

    DeskPlayer Player => _walk.Player;

    ZedAveveBase Sleet => Visit.Find<SlushieMachineZedAveve>();

    SlushieMachine.State MachineState => (SlushieMachine.State)Visit.Find<SlushieMachine>().CurrentStateIndex;

    public void Dispose() => _walk.Dispose();

    [Fact]
    public void Sleet_is_freed_and_posted_and_the_chicken_leaves()
    {
        _walk.FreeSleet();

        Assert.False(Visit.Find<SlushieFillerChicken>().IsVisible);
        Assert.True(Visit.FindObject("broken_crank").ActiveSelf);
    }

    [Fact]
    public void Until_the_crank_breaks_nothing_frees_Sleet()
    {
        // Holding Sleet to the nozzle and turning the crank by 15 notches must both leave the
        // machine as it was.
        Player.Grab("Sleet");
        Player.BringTo("plain_nozzle", seconds: 3);
        Player.LookAt("slushie_crank");
        Player.Scroll(15);
        Assert.Equal((SlushieMachine.State.Normal, ZedAveveBase.State.Hidden), (MachineState, Sleet.Data.SavedState));

        // Turning it back counts too.
        Player.Scroll(-5);
        // The 5 notches back bring the total to 20 although the crank stands at a net 10, so it is
        // the distance turned that wears it out.
        Assert.Equal(SlushieMachine.State.CrankBroken, MachineState);
    }

    [Fact]
    public void The_wheel_goes_on_with_the_crank_that_it_has_moved_out_from_under_the_crosshair()
    {
        Player.LookAtKnob(Visit.FindObject("slushie_crank"));
        // Seven flicks of 3 make 21 notches, just over the 20 that break the crank. The long
        // pauses let the view and the hand settle, so each flick must find the crank again after
        // it has moved.
        for (var flick = 0; flick < 7; flick++)
        {
            Player.Scroll(3);
            Visit.Wait(2.5f);
        }

        Assert.NotEqual(SlushieMachine.State.Normal, MachineState);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_crank_that_breaks_in_the_hand_leaves_the_view_where_it_was_until_the_player_lets_go_or_pulls_away(bool letsGo)
    {
        Player.Hold(Visit.FindObject("slushie_crank").GetAllInChildren<Collider>()[^1].Bounds.Centre);
        var view = Headset.HeadCamera!.Transform;
        var (before, turned) = (view.Forward, 0f);
        // The largest turn of the view is kept at every tick, so a short jerk that swings back is
        // noticed too.
        Visit.Ticked = () => turned = Math.Max(turned, Vectors.Angle(before, view.Forward));
        Player.CircleMouse(turns: 4);
        Assert.NotEqual(SlushieMachine.State.Normal, MachineState);
        // In a square, with a pause at each corner.
        foreach (var (right, down) in ((float, float)[])[(150, 0), (0, 150), (-150, 0), (0, -150), (150, 0)])
            Player.MoveMouse(right, down);

        // The square ends 150 units to the right of its start, which would be 15 degrees if the
        // head had followed.
        Assert.InRange(turned, 0, 1);

        if (letsGo)
            Player.Release();

        // A released mouse turns the view by 20 degrees for 200 units. With the button still down,
        // part of the 600 units is spent on pulling free, so the view gets less than the full 60
        // degrees.
        Player.MoveMouse(letsGo ? 200 : 600, 0);
        Assert.InRange(turned, 15, 45);
    }

    [Fact]
    public void The_tank_drains_again_if_the_nozzle_is_let_go_too_soon()
    {
        _walk.BreakSlushieCrank();
        var low = Sleet.Transform.Position.Y;
        Player.Hold("slushie_nozzle");
        // Sleet floats on the liquid's level here, so a rise of 25 cm shows that the tank was
        // filling before the nozzle is let go.
        Visit.Until(() => Sleet.Transform.Position.Y > low + 0.25f, seconds: 2);
        Player.Release();
        Visit.Wait(2);

        Assert.Equal(low, Sleet.Transform.Position.Y, tolerance: 0.005f);
        Assert.Equal(SlushieMachine.State.LowLiquid, MachineState);
    }

    [Fact]
    public void Sleet_lands_on_the_drip_tray_and_sits_up()
    {
        _walk.BreakSlushieCrank();
        Player.BringTo("slushie_nozzle", seconds: 3);
        Visit.Wait(3);

        // The place is taken in the machine's own space, so the expected spot on the tray holds
        // wherever the machine stands.
        var place = Visit.Find<SlushieMachine>().Transform.PointToLocal(Sleet.Transform.Position);
        Assert.Near(new Vector3(0, 0.96f, 0.2f), place, 0.2f);
        Assert.InRange(Vectors.Angle(Sleet.Transform.Up, Vector3.UnitY), 0, 5);
    }

    [Fact]
    public void Whoever_reaches_for_Sleet_when_the_crank_has_broken_is_warned_again_of_the_nozzle()
    {
        _walk.BreakSlushieCrank();
        Visit.UntilSaid("Slushie_Warning_Nozzle");
        // The first warning has to end before the click, or the next wait would be satisfied by it
        // and not by a new one.
        Visit.Until(static () => !Visit.IsSaid("Slushie_Warning_Nozzle"), seconds: 15);
        Player.Click("Sleet");
        Visit.UntilSaid("Slushie_Warning_Nozzle");

        Player.LookAt("slushie_nozzle");
        Assert.True(Player.Desk.Hints.Contains("Slushie_HoldShut"));

        // Both come from the same loudspeaker, and their bubbles would lie over each other.
        Visit.Until(static () => !Visit.IsSaid("Slushie_Warning_Nozzle"), seconds: 15);
        Player.Click("Sleet");
        // The click on Sleet has just called for the warning again. Breaking the glass right after
        // it brings both messages close together, and the announcement must then be heard without
        // the warning.
        Player.Hold("slushie_nozzle");
        Visit.Until(() => MachineState == SlushieMachine.State.GlassBroken, seconds: 3);
        Player.Release();
        Visit.UntilSaid("Slushie_Burst_Announced", seconds: 5);
        Assert.False(Visit.IsSaid("Slushie_Warning_Nozzle"));
    }

    [Theory]
    [InlineData(SlushieMachine.State.CrankBroken, "glass plain_nozzle still_slush")]
    [InlineData(SlushieMachine.State.LowLiquid, "glass slush slushie_nozzle")]
    [InlineData(SlushieMachine.State.GlassBroken, "")]
    internal void A_restored_machine_shows_the_parts_of_its_state(SlushieMachine.State state, string shown)
    {
        var machine = Visit.Find<SlushieMachine>();
        machine.LoadIntoState((int)state);

        // The names are in alphabetical order, and the expected strings must keep to it because
        // the visible parts are joined and compared as one text. With the glass broken none of the
        // six is shown.
        string[] parts = ["cracked_glass", "glass", "plain_nozzle", "slush", "slushie_nozzle", "still_slush"];
        Assert.Equal(shown, string.Join(' ', parts.Where(part => machine.Object.Part(part).ActiveSelf)));
    }
}
