using static LivingRoomTV.State;

public sealed class TelevisionTests : IDisposable
{
    readonly Visit _visit = Visit.To<Dozewell>("LivingRoom_Set");

    LivingRoomTV TV => _visit.Find<LivingRoomTV>();

    public void Dispose()
    {
        _visit.Dispose();
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void Without_its_antenna_the_set_only_snows()
    {
        Turn(2);
        Assert.Equal(((int)NoSignal, true), (TV.CurrentStateIndex, TV.IsPowerOn));
        Assert.Contains("TV_TurnOn", _visit.PlayedSounds);

        Turn(0);
        Assert.Equal(((int)Off, false), (TV.CurrentStateIndex, TV.IsPowerOn));
    }

    [Fact]
    public void The_antenna_brings_the_chosen_show()
    {
        Turn(3);
        _visit.TuneTelevision(3);
        Assert.Equal((int)Astronaut, TV.CurrentStateIndex);

        // The show goes on, as far as the floors above are concerned.
        _visit.TuneTelevision(0);
        Assert.Equal(((int)Astronaut, false), (TV.CurrentStateIndex, TV.IsPowerOn));
    }

    void Turn(int channel)
    {
        _visit.Find<AnchoredInteractiveObject>(LivingRoom.DIAL).SettleIntoLockLocation(channel, instantly: false, speedMultiplier: 1);
        _visit.Wait(1.5f);
    }
}
