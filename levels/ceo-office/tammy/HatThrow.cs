using static OfficeSteps;

/// <summary>
/// Tammy throws the straw hat once all its balloons are popped. It burns up with the screen.
/// </summary>
internal sealed class HatThrow(CEOOffice office, CEOOfficeTrainerCharacter tammy, StrawHat balloonHat) : RoomPart(office)
{
    const float BURN_UP_TIME = 1.2f; // seconds that the straw hat outlasts the screen

    public override void Build()
    {
        // The burning hat would be brought back to the desk, and burn on before the window for all of the last scene.
        ChannelRelay
            .On(OfficeChannels.PreJumpAtWindow)
            .After(BURN_UP_TIME)
            .Call(() =>
            {
                ItemEffects.Spawn(ItemEffects.Smoulder, balloonHat.Transform.Position);
                balloonHat.Object.ActiveSelf = false;
            });
        PlaceThrow();
    }

    /// <summary>The throw goes by how things stand, and so also comes after a load.</summary>
    void PlaceThrow()
    {
        var popped = Channel("Office_HatLostBalloons");
        var canBeTaken = When("Office_HatCanBeTaken", new ItemCanBeSelectedCondition { _ItemData = OfficeItems.StrawHat });
        When(
                "Office_HatIsDone",
                [
                    .. balloonHat._Balloons.Select(static balloon => InState(balloon, Balloon.State.Popped)),
                    Attached(tammy.Head),
                    Heard(LevelRestorer.Restored),
                ]
            )
            .Once()
            .Raises(popped);
        Sequence(
                "Office_Hat",
                // Not Hold, which would cut off what Tammy says to this.
                Call(SessionManager.StoreObjects),
                Together(LockTeleport(), DisableSaving()),
                Animate(OfficeCast.Tammy, "throwHat"),
                WaitFor(canBeTaken),
                Free()
            )
            .StartedBy(popped);

        foreach (var balloon in balloonHat._Balloons)
            ChannelRelay.On(balloon.OnStateUpdated).Call(() => tammy.Anim.SetTugged(!balloonHat.AreAllBalloonsPopped));
    }
}
