/// <summary>What gets an answer though nothing comes of it. Each answer is seen, for whoever plays without sound.</summary>
public sealed class TriedInVainTests
{
    /// <summary>
    /// Where an owner is given, the thing that is clicked isn't the one that gives: a click on the
    /// mug moves the trainer.
    /// </summary>
    [Theory]
    [InlineData("Training_Shelves", "sideboard_door_1")]
    [InlineData("Training_Entrance", "locker_2")]
    [InlineData("Training_Bench", "mug", "Class_Trainer")]
    [InlineData("Training_Till", "apple_crate")]
    [InlineData("Training_Till", "cake_stand")]
    [InlineData("Training_Slushie", "cups_0")]
    [InlineData("Training_Slushie", "cups_1")]
    [InlineData("Training_Slushie", "cups_2")]
    [InlineData("Training_Slushie", "Sleet")]
    public void What_a_player_tries_gives_a_little(string place, string name, string? owner = null)
    {
        using var walk = Walkthrough.StartIn<Training>(place);
        var (thing, moving) = (Visit.FindObject(name), Visit.FindObject(owner ?? name).Transform);
        walk.Player.LookAt(owner is null ? Renderer.BoundsOf(thing).Centre : thing.Transform.Position);
        walk.Visit.Wait(1);
        // Taken after a second of looking and right before the click, so that the change is
        // measured from the state in which the click finds the thing.
        var (rotation, height) = (moving.LocalRotation, moving.LocalScale.Y);
        walk.Player.Click();
        // Either answer will do: a turn by more than 1, or a squash below 95% of the height, such
        // as from 1 to 0.94. Things that rattle and things that are squeezed can so share one
        // test.
        walk.Visit.Until(
            () => Rotations.Angle(rotation, moving.LocalRotation) > 1 || moving.LocalScale.Y < 0.95f * height,
            seconds: 2,
            $"{name} gives"
        );
        walk.Picture(name);
    }

    [Fact]
    public void The_sideboard_keeps_quiet_while_the_hands_are_busy_at_the_projector_before_it()
    {
        using var walk = Walkthrough.StartIn<Training>("Training_Shelves");
        walk.Player.Grab("carousel");
        walk.Player.TeleportTo("Training_Desk");
        var isTold = false;
        // Looks at the hints in every tick from here on and remembers a hit, so a hint that shows
        // only briefly between two waits is caught too.
        walk.Visit.Ticked = () => isTold |= walk.Player.Desk.Hints.Contains(ReachAnswer.LOCKED);
        walk.Player.PutOn("carousel_place");
        walk.Visit.Wait(1);
        walk.Picture("Slides");
        Assert.False(isTold);

        walk.LowerScreen();
        walk.Visit.Wait(1);
        // The same flag is asked again, as the hands reach past the sideboard a second time when
        // the screen is lowered.
        Assert.False(isTold);
    }

    [Fact]
    public void Somebody_peeps_out_of_the_small_door_in_a_locker()
    {
        using var walk = Walkthrough.StartIn<Training>("Training_Entrance");
        var hole = Visit.FindObject("Mouse hole");
        var eyes = walk.Visit.Find<MeshRenderer>("mouse_eyes");
        walk.Player.Click(hole);
        // The eyes must be seen open before the wait for them to shut, which would otherwise be
        // over at once if they hadn't opened yet.
        walk.Visit.Until(() => eyes.Object.ActiveInHierarchy, seconds: 1, "the eyes are open");
        walk.Picture("Mouse");
        walk.Visit.Until(() => !eyes.Object.ActiveInHierarchy, seconds: 3, "the eyes are shut");
    }

    [Theory]
    [InlineData(0.6f, DesktopAction.RightHand)]
    [InlineData(1.5f, DesktopAction.LeftHand)]
    public void A_locker_rattles_wherever_it_is_touched(float height, DesktopAction hand)
    {
        using var walk = Walkthrough.StartIn<Training>("Training_Entrance");
        var locker = Visit.FindObject("locker_2").Transform;
        var rotation = locker.LocalRotation;
        // The point is given in the locker's own space and turned into a world position, so only
        // the height differs between the cases, low for the right hand and high for the left.
        walk.Player.Click(locker.PointToWorld(new Vector3(0.17f, height, -0.4f)), hand);
        walk.Visit.Until(() => Rotations.Angle(rotation, locker.LocalRotation) > 1, seconds: 2, "the locker gives");
    }

    [Fact]
    public void The_hats_in_the_menu_sway_on_their_pegs()
    {
        using var walk = Walkthrough.StartIn<Menu>();
        var hat = Visit.FindObject("hat_1").Transform;
        var rotation = hat.LocalRotation;
        walk.Player.Click(Renderer.BoundsOf(hat.Object).Centre);
        // Asks for a turn of more than 3, where the locker above needs only 1: a hat has to sway
        // visibly.
        walk.Visit.Until(() => Rotations.Angle(rotation, hat.LocalRotation) > 3, seconds: 2, "the hat sways");
        walk.Picture("Hats");
    }

    [Fact]
    public void The_menus_creature_is_ticklish()
    {
        using var walk = Walkthrough.StartIn<Menu>();
        var creature = walk.Visit.Find<MainMenuZedAveve>().Transform;
        var height = creature.LocalScale.Y;
        walk.Player.Click(Renderer.BoundsOf(creature.Object).Centre);
        // The creature answers by getting shorter, so its height is compared with the one before
        // the click: from 1 it has to fall below 0.95.
        walk.Visit.Until(() => creature.LocalScale.Y < 0.95f * height, seconds: 1, "the creature is squashed");
        walk.Picture("Ticklish");
    }
}
