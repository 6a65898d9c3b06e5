/// <summary>
/// Plays the dance room of the museum: the artifact with its turning pieces, the alarm that guards
/// it, and the boom box. While security is on, a hand on a piece sets off the alarm, which blocks
/// teleports and locks the pieces until it is reset. Tests that only want to turn the pieces
/// therefore invoke SecurityDisabled first, and those about the alarm leave it on. The constructor
/// counts alarms and resets, which gives the tests a moment to wait for.
/// </summary>
public sealed class ArtifactTests : IDisposable
{
    readonly Walkthrough _walk = Walkthrough.StartIn<Annex>("Museum_Dance");
    int _triggered,
        _reset;

    public ArtifactTests()
    {
        SecurityChannels.Triggered.Subscribe(() => _triggered++);
        SecurityChannels.Reset.Subscribe(() => _reset++);
    }

    Visit Visit => _walk.Visit;

    AnchoredSpinner Table => Visit.Find<AnchoredSpinner>("artifact_table");

    public void Dispose() => _walk.Dispose();

    [Fact]
    public void The_artifact_and_a_dance_win_the_key()
    {
        AnnexChannels.SecurityDisabled.Invoke();
        _walk.SolveArtifact();
        _walk.Player.Pocket();

        // The record comes from the club.
        _walk.Player.Receive("pink_record");
        _walk.Dance();
        Assert.True(LevelManager.instance!.IsLevelCompleted(Levels.Annex));
    }

    [Fact]
    public void The_lullaby_plays_for_whoever_comes_to_the_boom_box()
    {
        // The hall is visited before and after the boom box, so the lullaby has to start on
        // arrival and also stop, together with its record, when the player leaves.
        ReadOnlySpan<(string, string, bool)> cases =
        [
            ("Museum_Hall", "Music_Museum", false),
            ("Museum_Dance", "Music_Record_Sleepy", true),
            ("Museum_Hall", "Music_Museum", false),
        ];
        foreach (var (place, song, isTurning) in cases)
        {
            Visit.StandAt(place);
            Visit.Wait(2);
            Assert.Equal((song, isTurning), (VXMusicManager.ActiveMusicData?.Name, Visit.Find<BoomBox>()._RecordSpinner.IsPlaying));
        }
    }

    [Fact]
    public void A_wrong_figure_only_quacks()
    {
        AnnexChannels.SecurityDisabled.Invoke();
        _walk.Player.Drag("plunger", 0, 120);
        // The wait covers the slider's way back. It must settle at index 1 again, ready for
        // another try.
        Visit.Wait(1.5f);
        Assert.Contains("ArtifactTable_Quack", Visit.PlayedSounds);
        Assert.Equal(1, Visit.Find<AnchoredSlider>("plunger").SettleOptions.CurrentSettleLocationIndex);
        Assert.False(Visit.Find<EgyptianArtifact>().IsComplete);
    }

    [Fact]
    public void Each_notch_of_the_wheel_turns_a_piece_to_its_next_face()
    {
        AnnexChannels.SecurityDisabled.Invoke();
        var head = Visit.Find<AnchoredSpinner>("artifact_head");
        _walk.Player.LookAt("artifact_head");
        // The faces add up from 0: two notches forward give 90 and 180, three back give 90, 0 and
        // -90. The last case shows that the piece also turns past its start.
        ReadOnlySpan<(int, int)> cases = [(1, 90), (1, 180), (-1, 90), (-1, 0), (-1, -90)];
        foreach (var (notches, face) in cases)
        {
            _walk.Player.Scroll(notches);
            Visit.Wait(2);
            Assert.Equal(face, head.CurrentMovementAmount, 1f);
        }
    }

    [Fact]
    public void The_alarm_holds_pieces_and_player_until_the_hand_lets_go()
    {
        var head = Visit.Find<AnchoredSpinner>("artifact_head");
        _walk.Player.LookAt("artifact_head");
        _walk.Player.Desk.Press(DesktopAction.RightHand);
        Visit.Until(() => _triggered == 1, seconds: 2);
        Assert.False(VXTeleportManager.CanTeleport());
        Visit.Wait(0.1f);
        _walk.Picture("alarm");
        Assert.True(_walk.Player.Desk.Hints.Contains("Egypt_Alarmed"));

        // The hand pulls by 200 during the alarm, yet the piece must still be at 0 afterwards.
        // Teleports and pieces are free again only after the release has led to a reset.
        _walk.Player.MoveMouse(200, 0);
        _walk.Player.Release();
        Visit.Until(() => _reset > 0, seconds: 2);
        Assert.Equal((0, true, true), (head.CurrentMovementAmount, VXTeleportManager.CanTeleport(), head.CanMove));

        // Once the view has left the piece, the hint about the alarm must be gone too.
        _walk.Player.MoveMouse(500, 0);
        Assert.False(_walk.Player.Desk.Hints.Contains("Egypt_Alarmed"));
    }

    [Fact]
    public void Security_that_goes_off_while_a_piece_is_held_locks_nobody_in()
    {
        // On a desktop the hand lets go of a locked piece at once.
        _walk.Player.LookAt("artifact_head");
        _walk.Player.Desk.Press(DesktopAction.RightHand);
        Visit.Until(() => _triggered == 1, seconds: 2);
        // The hand must still be on the piece when security is switched off, or the test would not
        // cover the case in its name. Teleports have to be free at once, before the release.
        Assert.True(Visit.Find<AnchoredSpinner>("artifact_head").HasInteractor());
        AnnexChannels.SecurityDisabled.Invoke();
        Assert.True(VXTeleportManager.CanTeleport());
        _walk.Player.Release();
        Visit.StandAt("Museum_Hall");
        Visit.Wait(1);
        Assert.Equal((true, true), (VXTeleportManager.CanTeleport(), Visit.Find<AnchoredSpinner>("artifact_head").CanMove));
    }

    [Fact]
    public void A_figure_that_was_saved_during_an_alarm_can_be_turned()
    {
        _walk.Player.LookAt("artifact_head");
        _walk.Player.Desk.Press(DesktopAction.RightHand);
        Visit.Until(() => _triggered == 1, seconds: 2);
        // The alarm makes the table unselectable without touching its IsSelectable flag. The line
        // below sets that flag by hand, so that the save holds a lock which the next visit has to
        // undo.
        Assert.Equal((true, false), (Table.IsSelectable, Table.CanBeSelected()));
        // Older games have the lock in their records.
        Table.SetCanBeSelected(false);
        Visit.Reload("Museum_Dance");
        _walk.Player.Release();

        AnnexChannels.SecurityDisabled.Invoke();
        Assert.Equal((true, true), (Table.CanBeSelected(), Visit.Find<AnchoredSpinner>("artifact_head").CanMove));
    }

    [Fact]
    public void In_a_development_build_a_button_solves_the_artifact()
    {
        Assert.Empty(Scenes.FindAll<DebugSolveArtifact>());
        Application.IsDevelopmentBuild = true;
        // The button is absent from a level that began without the flag, so the level has to begin
        // again after the flag is set.
        Visit.Reload("Museum_Dance");
        _walk.Player.LookAt("Solve artifact");
        _walk.Picture("solver");
        _walk.Player.Click();

        var power = Visit.Find<PushButtonAdvanced>("power_button");
        // The power button can be selected only once the artifact is solved, so it stands as proof
        // that the solver did its work.
        Visit.Until(() => power.Object.ActiveInHierarchy && power.CanBeSelected(), seconds: 6);
    }

    [Fact]
    public void A_solved_artifact_stays_solved()
    {
        AnnexChannels.SecurityDisabled.Invoke();
        _walk.SolveArtifact();
        // The artifact is put on the boom box before the save, so the reload has to restore both
        // the solution and the place.
        _walk.Player.PutOn(AnnexItems.BoomBox.Name);
        Visit.Reload("Museum_Dance", seconds: 4);

        // Besides the solved artifact, the flag for the silenced alarm must be back at state 1.
        // Taking the record and finishing the step then show that the game can go on from there.
        Assert.Equal((true, 1), (Visit.Find<EgyptianArtifact>().IsComplete, Visit.FindFlag(AnnexChannels.AlarmOff).CurrentStateIndex));
        _walk.Picture("restored");
        _walk.Player.Take("blue_record");
        _walk.EndStep();
    }
}
