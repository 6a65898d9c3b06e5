/*
 * Drives the creatures and their chute in a running Workshop level through a simulated desk
 * player, and checks saved states, sounds, key hints and positions. A test acts through Player,
 * lets time pass through Visit, and looks creatures up by name at each access, so the same
 * properties still serve after Reload has loaded the level again. Saved state is the common
 * thread: taking a creature reveals it, the chute deposits it, and the session data carries that
 * over a load. After each test, Dispose closes the walkthrough and then fails the test if the
 * visit gathered any errors.
 */
using static DeskPlayer;
using static Engine.DesktopAction;
using static ZedAveveBase.State;

/// <summary>The creatures of the Workshop, and their chute.</summary>
public sealed class CreatureTests : IDisposable
{
    /// <summary>
    /// Used for the start and again by Reload, so a loaded level puts the player back at the same
    /// spot, within reach of the same things.
    /// </summary>
    const string PLACE = "Nursery_Creatures";

    /// <summary>
    /// xUnit makes a new instance of the class for each test and each data row, so no case sees
    /// what another one did to the level.
    /// </summary>
    readonly Walkthrough _walk = Walkthrough.StartIn<Workshop>(PLACE);

    Visit Visit => _walk.Visit;

    DeskPlayer Player => _walk.Player;

    ZedAveveBase Pip => Visit.Find<ZedAveveBase>("Pip");

    ZedAveveBase Mote => Visit.Find<ZedAveveBase>("Mote");

    ZedAveveChute Chute => Visit.Find<ZedAveveChute>();

    public void Dispose()
    {
        // Closing comes first, so that an error raised while the level shuts down is in the list
        // when it is checked.
        _walk.Dispose();
        Assert.Empty(Visit.Errors);
    }

    [Fact]
    public void Whoever_opens_the_chute_without_a_creature_learns_what_keeps_it_open()
    {
        Player.Hold("chute_door");
        Player.MoveMouse(0, -400);
        Assert.True(Player.Desk.Hints.Contains("Chute_StaysOpen"));
        _walk.Picture("empty-handed");
        Player.Release();
        // The hint may take a moment to go, so it is checked a second after the door is let go.
        Visit.Wait(1);
        Assert.False(Player.Desk.Hints.Contains("Chute_StaysOpen"));
    }

    [Fact]
    public void The_line_of_keys_leads_through_posting_a_creature()
    {
        _walk.Picture("station");
        Player.Grab("Pip");
        // Taking the creature is enough to reveal it. It stays Revealed, even inside the chute,
        // until the door is let go.
        Assert.Equal(Revealed, Pip.Data.SavedState);
        Player.LookAt("chute_door");
        // The right hand carries the creature, so the hint must name the left one, and it must be
        // the first in the line.
        Assert.Equal(KeyHint.Hold(LeftHand, "Chute_Open"), Player.Desk.Hints.All[0]);
        Assert.False(Player.Desk.Hints.Contains("Desk_Work"));
        _walk.Picture("carried");

        // A click would only call the teleport off.
        Player.Desk.Press(DesktopAction.Teleport);
        Visit.Wait(0.5f);
        Assert.False(Player.Desk.Hints.Contains("Chute_Open"));
        Player.Click();
        Player.Desk.Release(DesktopAction.Teleport);
        Visit.Wait(0.3f);

        // The left hand has to keep the door open from here on, while the right one puts the
        // creature in.
        Player.Hold(LeftHand);
        Player.MoveMouse(0, -400);
        Assert.InRange(Chute._Door.NormalizedCurrentMovementAmount, 0.9f, 1);
        Assert.Contains(KeyHint.Tap(RightHand, "Desk_PutIn"), Player.Desk.Hints.All.ToArray());
        _walk.Picture("open");

        Player.Put();
        Assert.True(Player.Desk.Hints.Contains("Chute_LetGo"));
        Assert.Equal(Revealed, Pip.Data.SavedState);
        _walk.Picture("inside");

        // Letting go sets the chute off. The creature darkens, is switched off, and only then
        // counts as Deposited.
        Player.Desk.Release(LeftHand);
        Visit.Until(() => Pip._Renderer.Color.R < 0.5f, seconds: 1);
        Visit.Until(() => !Pip.Object.ActiveSelf, seconds: 1);
        Assert.Equal(Deposited, Pip.Data.SavedState);
        // The counter lags behind the saved state: 1.4 seconds after the creature is gone the door
        // is still locked and the count is 0. After 0.3 more, the door is free and the count is 1,
        // so processing has to end between about 1.4 and 1.7 seconds.
        Visit.Wait(1.4f);
        Assert.False(Chute._Door.CanBeSelected());
        Assert.Equal("0", Visit.Find<ZedAveveCounter>()._collectedText.Content);
        _walk.Picture("processing");

        Visit.Wait(0.3f);
        Assert.True(Chute._Door.CanBeSelected());
        Assert.Equal("1", Visit.Find<ZedAveveCounter>()._collectedText.Content);
        // Compares the order in which the chute's sounds are first heard. Distinct drops repeats,
        // so a sound that plays twice does no harm.
        Assert.Equal(
            ["DuvuvChute_Lock", "DuvuvChute_Process", "DuvuvChute_Suction", "DuvuvChute_Ding"],
            Visit.PlayedSounds.Where(static name => name.StartsWith("DuvuvChute")).Distinct()
        );
    }

    /// <summary>
    /// In order: a door that is not dragged at all, one moved by a mere 60, one opened as in the
    /// other tests but let go after 0.3 seconds, and one dragged more than twice as far as needed.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(-60, 1)]
    [InlineData(-400, 0.3f)]
    [InlineData(-900, 1)]
    public void A_door_that_is_hardly_opened_dragged_too_far_or_let_go_early_still_takes_the_creature(float drag, float secondsUntilLetGo)
    {
        Player.Grab("Pip");
        Player.Hold("chute_door", LeftHand);
        Player.MoveMouse(0, drag);
        // The right hand puts the creature in with a tap of 0.05 seconds, while the left one still
        // holds the door.
        Player.Desk.Press(RightHand);
        Visit.Wait(0.05f);
        Player.Desk.Release(RightHand);
        Visit.Wait(secondsUntilLetGo);
        Player.Release(LeftHand);

        Visit.Until(() => Pip.Data.IsCollected, seconds: 2);
    }

    [Fact]
    public void The_lid_that_the_wheel_opens_stays_open_until_the_creature_is_in()
    {
        Player.Grab("Pip");
        Player.LookAt("chute_door");
        Player.Scroll(1);
        // No hand is on the lid now. Two seconds are enough to show that it doesn't fall shut by
        // itself while the creature is still outside.
        Visit.Wait(2);
        Assert.Equal(1, Chute._Door.NormalizedCurrentMovementAmount, tolerance: 0.05f);

        Player.Put();
        // There is no door to let go of here, so putting the creature in must be enough to get it
        // collected.
        Visit.Until(() => Pip.Data.IsCollected, seconds: 6);
    }

    [Fact]
    public void A_shut_chute_takes_nothing_and_an_empty_one_sends_nothing()
    {
        // Opens the chute and lets it shut with nothing inside, so the missing process sound at
        // the end speaks for the empty chute as well as for the shut one.
        Player.Drag("chute_door", 0, -400);
        Player.Grab("Pip");
        Player.PutOn("chute_door");
        Assert.True(Player.Desk.Hints.Contains("Desk_OpenFirst"));
        Visit.Wait(2);
        Assert.Equal("Pip", HeldBy());

        Assert.False(Pip.Item.AttachableItem!.IsAttached);
        Assert.DoesNotContain("DuvuvChute_Process", Visit.PlayedSounds);
    }

    [Fact]
    public void A_stroked_creature_purrs_and_sheds_hearts_until_the_hand_leaves()
    {
        Player.Hold("Pip", Use);
        Visit.Wait(0.5f);
        Assert.Contains("zedAveve_purr", Visit.PlayedSounds);
        Assert.True(Pip.Object.GetInChildren<ParticleSystemController>()!.IsAlive);
        _walk.Picture("petted");

        // The purr must stop with the stroking: two seconds later no voice of that group may be
        // left. Stroking also leaves the state Hidden, whereas grabbing would reveal the creature.
        Player.Release(Use);
        Visit.Wait(2);
        Assert.DoesNotContain(Sound.Voices, static voice => voice.Group.Name == "zedAveve_purr");
        Assert.Equal(Hidden, Pip.Data.SavedState);
    }

    [Fact]
    public void A_revealed_creature_flies_to_its_place_and_can_be_taken_only_there()
    {
        // The revealer gets a new event that the test counts on. The count has to be exactly 1 at
        // the end, so a second reveal when the creature is taken would fail the test.
        var (reveals, revealer) = (0, Visit.Find<ZedAveveRevealer>());
        (revealer._Delegates.OnZedAveveRevealed = new()).Subscribe(() => reveals++);
        // Before it is revealed, this creature can't be picked up, unlike Pip.
        Player.Grab("Mote");
        Assert.Null(HeldBy());

        Player.LookAt("perch_button");
        Player.Desk.Press(RightHand);
        Visit.Until(() => revealer.IsComplete, seconds: 2);
        // The revealer is complete before the creature has arrived. During the flight it can't be
        // selected, and once it can, it must be within 0.03 of its place.
        Player.Desk.Release(RightHand);
        Assert.False(Mote.Item.InteractiveObject.CanBeSelected());
        Visit.Until(Mote.Item.InteractiveObject.CanBeSelected, seconds: 2);
        Assert.Near(Visit.FindObject("Mote's place").Transform.Position, Mote.Transform.Position, 0.03f);

        Visit.Wait(4);
        Assert.InRange(Vectors.Angle(Mote.Transform.Up, Vector3.UnitY), 0, 5);
        Player.Click();
        Player.Grab("Mote");
        Assert.Equal(("Mote", 1), (HeldBy(), reveals));
    }

    /// <summary>
    /// The condition has to hold in every case. A request without it does nothing (row 1), and the
    /// condition without a request reveals only if the revealer acts by itself (rows 2 and 4).
    /// </summary>
    [Theory]
    [InlineData(false, false, true, false)]
    [InlineData(false, true, false, false)]
    [InlineData(false, true, true, true)]
    [InlineData(true, true, false, true)]
    public void A_revealer_obeys_its_conditions(bool revealsByItself, bool areMet, bool isRaised, bool isRevealed)
    {
        var (met, request) = (new BasicEventData(), new BasicEventData());
        new SceneObject("Revealer").Add(
            new ZedAveveRevealer
            {
                _ZedAveveData = Mote.Data,
                _OptionalConditionChecker = Script.When("Ready", Script.Heard(met)),
                _revealWhenConditionsAreTrue = revealsByItself,
                _Listeners = { OnRevealZedAveve = request },
            }
        );
        // The new revealer gets a moment to run before the events come. The condition is then met
        // before the request is raised, so in row 3 the request finds it true.
        Visit.Wait(0.1f);
        (areMet ? met : null)?.Invoke();
        (isRaised ? request : null)?.Invoke();

        Assert.Equal(isRevealed ? Revealed : Hidden, Mote.Data.SavedState);
    }

    /// <summary>
    /// 3.4 is silent and 3.5 gives the short line, so that limit is pinned down. The change to the
    /// longer line is only known to lie above 3.5 and not above 4.5.
    /// </summary>
    [Theory]
    [InlineData(3.4f, null)]
    [InlineData(3.5f, "zedAveve_impact_short")]
    [InlineData(4.5f, "zedAveve_impact")]
    public void A_hit_is_voiced_by_its_strength(float impulse, string? line)
    {
        // Runs the collision callback directly, so the impulse is exactly that of the row and
        // doesn't depend on how a body happens to fall.
        Pip.Object.Get<VXPhysicsSFX>()!.OnCollisionSound.Run(impulse);
        Visit.Wait(0.2f);

        // Find returns null when no impact sound was played, which is what the first row expects.
        Assert.Equal(line, Visit.PlayedSounds.Find(static name => name.StartsWith("zedAveve_impact")));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(450, true)]
    public void A_creature_that_is_set_down_on_its_head_barks_and_rights_itself(float turn, bool barks)
    {
        Player.Grab("Pip");
        Player.TurnHand(0, turn);
        Player.PutOn("Pip's place");
        // Leaves time to get upright. Both rows must end within 5 degrees of vertical, but only
        // the creature that was turned may bark.
        Visit.Wait(5);

        Assert.InRange(Vectors.Angle(Pip.Transform.Up, Vector3.UnitY), 0, 5);
        Assert.Equal(barks, Visit.PlayedSounds.Contains("zedAveve_bark"));
    }

    [Fact]
    public void A_posted_creature_stays_away_and_is_a_ghost_in_a_level_that_begins_anew()
    {
        Player.Grab("Pip");
        Player.Post();
        Reload();
        Assert.False(Pip.Object.ActiveSelf);

        var slot = SessionManager.instance!.GetSessionData();
        // Moves the record on by hand to the state InDaycare, which none of the player's actions
        // here leads to.
        slot.GetZedAveveSaveData(Pip.Data.VXID)!.stateIndex = (int)InDaycare;
        // The level's data is cleared after the save and before the load, so the creature's own
        // record is all that tells the level about it. Pip then comes as a ghost, and Mote, which
        // was never taken, doesn't.
        Reload(() => slot.ClearSaveDataForLevel(Levels.Workshop, carryOverLevelCompletionValues: true));
        Assert.Equal((true, false), (IsGhost(Pip), IsGhost(Mote)));

        // Now the level has a record of it, as hidden.
        Reload();
        Assert.True(IsGhost(Pip));
        Player.Grab("Pip");
        _walk.Picture("ghost");
        Player.Post();
        Assert.False(Pip.Object.ActiveSelf);
        // Posting a ghost must not set it back to Deposited, nor add a second record with the same
        // id.
        Assert.Equal((int)InDaycare, Assert.Single(slot.zedAveveSaveData, record => record.id == Pip.Data.VXID.ID).stateIndex);

        // A ghost is told by its material being the very one its data names for ghosts.
        static bool IsGhost(ZedAveveBase creature) => creature._Renderer.Material == creature.Data.GhostDuvuvMaterial;
    }

    [Fact]
    public void A_pocketed_creature_is_still_there_after_a_load()
    {
        Player.Grab("Pip");
        Player.Pocket();
        // The load happens with the creature in the pack. That it can then be taken out and posted
        // shows that it is more than a picture in there.
        Reload();
        Player.TogglePack();
        _walk.Picture("pack");
        Player.TogglePack();
        Player.TakeFromPocket("Pip");
        Player.Post();

        Assert.True(Pip.Data.IsCollected);
    }

    [Fact]
    public void All_creatures_are_found_with_the_last_of_the_level_and_those_of_other_levels_do_not_count()
    {
        var stranger = new Template("Stranger", static () =>
            CreatureBuilder.Place(Creatures.Alto, locator: null, new PlaceholderZedAveve()).Object
        ).Instantiate();
        // A creature of another level switches itself off and leaves no record in the session, so
        // it can't hold up the count below.
        Assert.False(stranger.ActiveSelf);
        Assert.Null(SessionManager.instance!.GetZedAveveSaveData(Creatures.Alto.VXID));

        var calls = 0;
        ZedAveveManager.OnAllZedAvevesFoundInCurrentLevel.AddCallback(() => calls++);
        foreach (var creature in Scenes.FindAll<ZedAveveBase>())
        {
            // Checked before each creature is deposited, so a callback that comes even one
            // creature too early fails here. After the loop it must have come exactly once.
            Assert.Equal(0, calls);
            creature.SetState(Deposited);
        }

        Assert.Equal(1, calls);
    }

    /// <summary>
    /// Saves, lets the caller alter the saved data, and loads the level from it. The hook has to
    /// run between the two: earlier, the save could overwrite its changes, and later, the level
    /// would already have read the data.
    /// </summary>
    void Reload(Action? afterSaving = null)
    {
        SessionManager.instance!.SaveSessionData();
        afterSaving?.Invoke();
        DirectStart.Load(nameof(Workshop), pointName: PLACE);
        Visit.Wait(3);
    }
}
