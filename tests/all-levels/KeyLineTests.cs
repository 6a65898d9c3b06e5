/*
 * Checks the key hints on screen against what the hands carry and what is looked at. Each test
 * starts a walkthrough at a place, fills the hands and aims the look or brings a hand somewhere.
 * The hands come first, because the hints follow from the state at the moment they are read. Some
 * tests then compare the whole line as text, for which IsOfHands picks the hints and Read spells
 * each one out; the others look for a single term among the hints or for a spoken remark.
 */
using static Engine.DesktopAction;

/// <summary>What the line of keys says of both hands and the use key, by what they carry and what the player looks at.</summary>
public sealed class KeyLineTests
{
    /// <param name="left">Taken last, so what either hand can do is up to this one.</param>
    /// <param name="expected">A key in brackets waits for a free hand.</param>
    [Theory]
    // A lever is worked by the free hand.
    [InlineData("Elevator", "hatch_door", null, null, "LMB: pull, hold LMB: grip, then move the mouse")]
    [InlineData("Elevator", "hatch_door", "toy", null, "RMB: pull, hold RMB: grip, then move the mouse")]
    [InlineData("Elevator", "hatch_door", null, "toy", "LMB: pull, hold LMB: grip, then move the mouse")]
    [InlineData("Elevator", "hatch_door", "toy", "toy", "(RMB): pull")]
    [InlineData(
        "Bathroom_Sink",
        "tap_cold",
        null,
        "toy",
        "RMB: set it down, hold LMB: grip, then move the mouse, wheel: little by little, hold RMB: hold it to that"
    )]
    // A dial is only moved by holding on to it, so a click there sets things down.
    [InlineData(
        "Bathroom_Sink",
        "tap_cold",
        "toy",
        "toy",
        "RMB: left hand: set it down, LMB: right hand: set it down, hold RMB: hold it to that"
    )]
    [InlineData("Bathroom_Window", "Locked handle", null, "toy", "hold LMB: pull")]
    [InlineData("Bathroom_Window", "Locked handle", "toy", "toy", "(hold RMB): pull")]
    // So is what one does with both hands.
    [InlineData("Bathroom_Sink", null, "matchbox", null, "E: take one out")]
    [InlineData("Bathroom_Sink", null, "matchbox", "toy", "(E): take one out")]
    [InlineData("Bathroom_Sink", null, "matchbox", "match", "E: strike the match")]
    // People.
    [InlineData("Museum_Booth", "Clerk", null, null, "LMB: talk")]
    [InlineData("Museum_Booth", "Clerk", "toy", null, "hold LMB: hold it out, RMB: talk")]
    public void The_line_names_the_button_that_does_it(string place, string? target, string? right, string? left, string expected)
    {
        using var walk = Walkthrough.StartIn<Annex>(place);
        // The right hand has to be first: a match for the left is drawn from the matchbox that the
        // right one holds.
        Give(walk, right, RightHand);
        Give(walk, left, LeftHand);
        // Without a target the mouse only turns the look away, so that the line is about the
        // carried things.
        if (target is null)
            walk.Player.MoveMouse(0, -300);
        else if (Scenes.FindAll<CharacterBase>().Find(person => person.Object.Name == target) is { } person)
            walk.Player.LookAt(person.Object.Part("eyes").Transform.Position);
        else
            walk.Player.LookAtKnob(Visit.FindObject(target));

        walk.Visit.Wait(1);
        walk.Picture($"{target}, {right} and {left}");
        // The hints are joined in the order in which the line holds them, so the expected text
        // fixes their order as well as their words.
        Assert.Equal(expected, string.Join(", ", walk.Player.Desk.Hints.All.ToArray().Where(IsOfHands).Select(Read)));
    }

    [Fact]
    public void Talk_is_offered_through_glass_too()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Hall");
        var eyes = walk.Visit.Find<CharacterBase>("Guard").Object.Part("eyes").Transform;
        // Whoever has just greeted the player has no other answer.
        walk.Visit.Wait(20);
        walk.Player.LookAt(eyes.Position);
        // The arch's post would hide him.
        walk.Player.Step(Left, seconds: 0.6f);
        // The step has changed the angle, so the look is aimed again. The position is read anew
        // from the transform, which also allows for a guard who has moved.
        walk.Player.LookAt(eyes.Position);
        walk.Visit.Wait(1);
        walk.Picture("through glass");
        Assert.Equal("LMB: talk", string.Join(", ", walk.Player.Desk.Hints.All.ToArray().Where(IsOfHands).Select(Read)));
    }

    [Fact]
    public void The_key_that_closes_a_remark_stays_on_the_line_while_both_hands_are_full()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        Give(walk, Toys.NAME, RightHand);
        Give(walk, Toys.NAME, LeftHand);
        // Holding a toy out to the guard's face is what brings up the remark.
        walk.Player.BringTo(walk.Visit.Find<CharacterBase>("Guard").BodyRefs._Head!.Position);
        walk.Visit.UntilSaid("Guard_Offered_Line");
        // Adds hints for the spoon to those for the two full hands.
        walk.Player.LookAt("spoon");
        walk.Picture("remark");
        // Shows that the line is full. Only then does it mean something that the key for the
        // remark has kept its place.
        Assert.Equal(KeyHints.CAPACITY, walk.Player.Desk.Hints.All.Length);
        Assert.True(walk.Player.Desk.Hints.Contains("Prompt_Next"));
    }

    /// <summary>
    /// The matchbox has a use of its own, taking a match out, so the key acts and the remark stays
    /// away. The spoon has none.
    /// </summary>
    [Theory]
    [InlineData("spoon", true)]
    [InlineData("matchbox", false)]
    public void The_use_key_says_that_a_thing_has_no_use_by_itself(string thing, bool isSaid)
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        walk.Player.Receive(thing);
        walk.Player.MoveMouse(0, -300);
        walk.Player.Click(Use);
        Assert.Equal(isSaid, walk.Player.Desk.Hints.Contains("Desk_NoUse"));
    }

    [Fact]
    public void A_remark_that_was_shut_stays_away_for_a_while_though_its_reason_comes_again()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        Give(walk, Toys.NAME, RightHand);
        var face = walk.Visit.Find<CharacterBase>("Guard").BodyRefs._Head!.Position;
        // The face is remembered as a position, so both times the toy is brought to the same
        // point.
        walk.Player.BringTo(face);
        walk.Visit.UntilSaid("Guard_Offered_Line");
        walk.Visit.Wait(5);
        walk.Player.Continue();
        // With the 2 seconds after the second approach, at least 6 have passed since the remark
        // was shut, and it must still be silent.
        walk.Visit.Wait(4);
        walk.Player.BringTo(face);
        walk.Visit.Wait(2);
        Assert.False(Visit.IsSaid("Guard_Offered_Line"));
    }

    [Fact]
    public void Nothing_is_said_not_to_fit_while_the_other_hand_has_what_does()
    {
        using var walk = OfficeEndingVisit.StartAt("Popcorn");
        Give(walk, "drum", RightHand);
        Give(walk, Toys.NAME, LeftHand);
        var isSaid = false;
        // Looks at every tick and never goes back to false, so a hint that shows only briefly is
        // caught too. It has to be in place before the hand sets out.
        walk.Visit.Ticked += () => isSaid |= walk.Player.Desk.Hints.Contains("Attach_Misfit");
        // The left hand brings the toy, which does not fit, while the drum in the right one does.
        // The line should point to the right hand instead.
        walk.Player.BringTo(Visit.FindObject("Shelf misfit").Transform.Position, seconds: 1, LeftHand);
        walk.Visit.Wait(1);
        Assert.True(walk.Player.Desk.Hints.Contains("Desk_PutInRight"));
        Assert.False(isSaid);
    }

    /// <summary>
    /// The hand counts only for the toy. A match comes from pressing the use key, and other things
    /// go to the hand that Receive chooses by itself, which is the right one. A null name gives
    /// nothing but still waits.
    /// </summary>
    static void Give(Walkthrough walk, string? name, DesktopAction hand)
    {
        if (name == Toys.NAME)
        {
            Toys.Give(hand);
        }
        else if (name == "match")
        {
            walk.Player.Use();
        }
        else if (name is not null)
        {
            walk.Player.Receive(name);
        }

        walk.Visit.Wait(0.5f);
    }

    /// <summary>
    /// A wheel hint passes whatever its action. Others need an action of either hand or the use
    /// key, and must not carry the icon for steps.
    /// </summary>
    static bool IsOfHands(KeyHint hint) =>
        hint.Icon == HintIcon.Wheel || (hint.Icon != HintIcon.Steps && hint.Action is RightHand or LeftHand or Use);

    /// <summary>
    /// Spells a hint the way the expected texts are written. A hint with the Hold icon for the
    /// right hand that lacks a free hand becomes "(hold LMB): pull".
    /// </summary>
    static string Read(KeyHint hint)
    {
        // The buttons are crossed: the right hand is on the left mouse button and the left hand on
        // the right one.
        var name = hint.Action switch
        {
            RightHand => "LMB",
            LeftHand => "RMB",
            _ => KeyNames.Of(hint.Action),
        };
        // For the wheel the name of the action is dropped, as the wheel itself is what the player
        // turns.
        var key = hint.Icon switch
        {
            HintIcon.Hold => $"hold {name}",
            HintIcon.HoldAndUse => $"hold {name} and {KeyNames.Of(Use)}",
            HintIcon.Wheel => "wheel",
            _ => name,
        };
        // The term goes through the translation, so the expected texts hold only while the game's
        // language is English.
        return $"{(hint.LacksHand ? $"({key})" : key)}: {Localisation.Translate(hint.Term)}";
    }
}
