/*
 * Dances the mummy's dance in a simulated visit and checks that it waits for the right sign,
 * survives being left or reloaded halfway, and can be danced again. xUnit builds the class anew
 * for each case, so the constructor always starts from a solved artifact and a mounted pink
 * record. PressPower returns once the Intro state is seen, and UntilMummyDances returns once there
 * is a current move. The second only waits, so it has to follow the first.
 */
using static DanceManager;

/// <summary>The mummy's dance, with the artifact already solved and the dance record in the boom box.</summary>
public sealed class DanceTests : IDisposable
{
    readonly Walkthrough _walk = Walkthrough.StartIn<Annex>("Museum_Dance");
    readonly DanceManager _dance;

    public DanceTests()
    {
        AnnexChannels.SecurityDisabled.Invoke();
        Visit.Find<EgyptianArtifact>().LoadIntoState((int)EgyptianArtifact.State.Complete);
        Visit.Wait(0.5f);
        Visit.Find<AttachableItem>("blue_record").ForceDetach();
        Visit
            .Find<AttachableItem>("pink_record")
            .ForceAttach(AttachPointManager.GetAttachPoint(AnnexItems.BoomBox)!, forceDetachFirst: true);
        Visit.Wait(1);
        _dance = Visit.Find<DanceManager>();
    }

    Visit Visit => _walk.Visit;

    public void Dispose() => _walk.Dispose();

    [Theory]
    [InlineData(null)]
    [InlineData(DesktopAction.ThumbsDown)]
    [InlineData(DesktopAction.RaiseHand)]
    public void Neither_sitting_still_nor_a_wrong_sign_gets_past_the_first_move(DesktopAction? sign)
    {
        PressPower();
        UntilMummyDances();
        // The null case presses nothing and so covers the player who just sits there.
        if (sign is { } key)
            _walk.Player.Desk.Press(key);

        Visit.Wait(63); // once round the song
        Assert.Equal((DanceState.Playing, DanceData.DanceMove.Hitchhiker), (_dance.ActiveState, _dance.CurrentMove!.Value));
    }

    [Theory]
    [InlineData(0.2f)] // before the lights go out
    [InlineData(1.2f)] // before the mummy has left its bed
    [InlineData(3)] // on the catwalk
    [InlineData(9)] // while the mummy dances
    public void A_dance_that_the_player_walks_away_from_can_start_again(float after)
    {
        // The delays count from the Intro state, which PressPower has waited for.
        PressPower();
        Visit.Wait(after);
        Visit.StandAt("Museum_Hall");
        Visit.Wait(1.5f);
        Assert.Equal(("Music_Museum", 1), (Music.Song?.Name, Music.Voice?.Pitch));
        // Taken 1.5 seconds after leaving and compared by reference once the dance has stopped, so
        // a dance that changes the lights again as it ends is caught.
        var hall = LightingManager.GetCurrentConfig();
        Visit.Until(() => _dance.ActiveState == DanceState.Stopped, seconds: 8);
        Visit.Wait(1);
        Assert.Same(hall, LightingManager.GetCurrentConfig());
        Assert.Equal(("Music_Museum", 1), (Music.Song?.Name, Music.Voice?.Pitch));
        Assert.All(_dance._securityCameras, static camera => Assert.False(camera.IsSpotlightOn));
        var recordArm = Visit.Find<RotatorTriggeredObject>("record_arm");
        Assert.Equal((int)TriggeredObjectBase.State.Forward, recordArm.CurrentStateIndex);

        Visit.StandAt("Museum_Dance");
        Visit.Wait(0.5f);
        PressPower();
        UntilMummyDances();
        Assert.Equal((int)TriggeredObjectBase.State.Reverse, recordArm.CurrentStateIndex);
        _walk.Copy(DanceData.DanceMove.Hitchhiker);
        // One copied move is enough to show that the restarted dance advances.
        Visit.Until(() => _dance.CurrentMove == DanceData.DanceMove.FeverPoint, seconds: 4, "the beat follows the music");
        Assert.True(VXTeleportManager.CanTeleport());
    }

    [Fact]
    public void The_record_comes_out_again_after_a_quit_in_mid_dance()
    {
        PressPower();
        UntilMummyDances();
        Visit.Reload("Museum_Hall");
        Visit.StandAt("Museum_Dance");

        _walk.Player.Take("pink_record");
    }

    [Fact]
    public void Once_the_key_has_gone_a_dance_just_ends_and_can_be_danced_again()
    {
        // With the MacGuffin already collected, finishing the moves has nothing left to hand out.
        Visit.Find<MacGuffin>().LoadIntoState((int)MacGuffin.State.Collected);
        // The second round fails if the first leaves anything behind that blocks the power button
        // or the moves.
        for (var i = 0; i < 2; i++)
        {
            PressPower();
            UntilMummyDances();
            _walk.CopyMoves();
            // Teleporting has to be free already while the dance is stopping, not just after it
            // has stopped.
            Assert.Equal((DanceState.Stopping, true), (_dance.ActiveState, VXTeleportManager.CanTeleport()));
            Visit.Until(() => _dance.ActiveState == DanceState.Stopped, seconds: 8);
            Visit.Wait(0.5f);
        }
    }

    void PressPower()
    {
        _walk.Player.Click("power_button");
        Visit.Until(() => _dance.ActiveState == DanceState.Intro, seconds: 1);
    }

    void UntilMummyDances()
    {
        _walk.Player.LookAt(Visit.Find<MummyCharacter>().Transform.Position + 1.6f * System.Numerics.Vector3.UnitY);
        Visit.Until(() => _dance.CurrentMove is not null, seconds: 8, "the mummy shows the first move");
    }
}
