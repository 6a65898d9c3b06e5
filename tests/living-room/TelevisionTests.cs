/*
 * Checks the living room's television: what its dial selects, when picture and sound run, and what
 * a load restores. xUnit builds a new instance for each test case, so each has its own visit,
 * which Dispose closes. Turn moves only the dial, while TuneTelevision leads to a real show. Shown
 * reads state, power and the visible grown-up together, so that a test can compare them in one go.
 */
using static LivingRoomTV.State;

public sealed class TelevisionTests : IDisposable
{
    readonly Visit _visit = Visit.To<Dozewell>("LivingRoom_Set");

    /// <summary>
    /// Looked up at each use, so that after a reload the television of the newly loaded level is
    /// found.
    /// </summary>
    LivingRoomTV TV => _visit.Find<LivingRoomTV>();

    /// <summary>What the television is set to, and which grown-up Otto exists for it, if any.</summary>
    (LivingRoomTV.State Show, bool IsOn, string? Grown) Shown =>
        (
            (LivingRoomTV.State)TV.CurrentStateIndex,
            TV.IsPowerOn,
            Scenes.FindAll<AdultKidCharacter>(includeInactive: true).SingleOrDefault(static kid => kid.IsVisible)?.GetType().Name
        );

    /// <summary>
    /// The visit is closed before its errors are checked, so a failing check cannot leave it open,
    /// and errors from closing count too.
    /// </summary>
    public void Dispose()
    {
        _visit.Dispose();
        Assert.Empty(_visit.Errors);
    }

    /// <summary>Whoever stands there sees the screen beside the dial anyway.</summary>
    [Fact]
    public void The_wheel_turns_the_dial_and_not_the_head()
    {
        var player = new DeskPlayer(_visit);
        player.LookAtKnob(TV._TuningDial.Object);
        // Both are read after the player has turned to the knob, so only what the wheel does is
        // measured.
        var (atDial, channel) = (Headset.Head.Forward, TV._TuningDial.CurrentChannel);
        player.Scroll(1);
        _visit.Wait(0.5f);
        Assert.NotEqual(channel, TV._TuningDial.CurrentChannel);
        Assert.InRange(Vectors.Angle(atDial, Headset.Head.Forward), 0, 0.5f);
    }

    [Fact]
    public void Without_its_antenna_the_television_only_shows_snow()
    {
        Turn(2);
        Assert.Equal((NoSignal, true, null), Shown);
        Assert.Contains("TV_TurnOn", _visit.PlayedSounds);
        Assert.DoesNotContain("TV_Show_Fishing", _visit.PlayedSounds);

        Turn(0);
        Assert.Equal((Off, false, null), Shown);
    }

    [Fact]
    public void The_chosen_show_is_kept_while_the_television_is_off()
    {
        _visit.TuneTelevision(1);
        Turn(0);
        // Here channel 0 cuts the power but keeps the state at Bee. In the test without an antenna
        // it ends in Off.
        Assert.Equal((Bee, false, null), Shown);
    }

    [Fact]
    public void The_sound_of_a_show_begins_in_step_with_its_picture()
    {
        _visit.TuneTelevision(1);
        _visit.Until(() => _visit.PlayedSounds.Contains("TV_Show_Bees"), seconds: 2);
        var player = Scenes.FindAll<VideoPlayer>().Find(static player => player.IsPlaying)!;
        // Picture and sound may differ by a tenth of a second, and Single also fails if the sound
        // was started twice.
        Assert.Equal(player.Seconds, Sound.Voices.Single(static voice => voice.Group.Name == "TV_Show_Bees").Seconds, 0.1f);
        Assert.Contains("TV_Static", _visit.PlayedSounds);

        // Nobody watches, so nothing plays.
        _visit.Find<Elevator>().MoveToNextFloor(1);
        _visit.Until(() => !player.IsPlaying, seconds: 5);
        // The sounds get a second more than the picture to end.
        _visit.Wait(1);
        Assert.DoesNotContain(Sound.Voices, static voice =>
            voice.IsPlaying && voice.Group.Name.StartsWith("TV_", StringComparison.Ordinal)
        );
    }

    [Fact]
    public void The_space_show_goes_on_once_the_cage_is_open()
    {
        _visit.TuneTelevision(3);
        var player = Scenes.FindAll<VideoPlayer>().Find(static player => player.IsPlaying)!;
        Assert.Equal(TelevisionShows.Space.Name, player.Clip!.Name);

        DozewellChannels.CageOpen.Invoke();
        _visit.Wait(1);
        // The same player must go on with the next clip, so the variable from before the cage
        // opened is checked again.
        Assert.Equal((true, TelevisionShows.Secrets.Name), (player.IsPlaying, player.Clip.Name));
        // A single playing voice shows that the sound of the space show has ended.
        Assert.Single(Sound.Voices, static voice => voice.IsPlaying && voice.Group.Name.StartsWith("TV_", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(true, 1)]
    [InlineData(true, 2)]
    [InlineData(true, 3)]
    [InlineData(false, 0)]
    [InlineData(false, 2)]
    public void The_television_is_as_it_was_left_after_a_load(bool hasAntenna, int channel)
    {
        // This is what gives the television its antenna. The channel under test is set afterwards,
        // so the case with 0 is a set that was tuned and then turned off.
        if (hasAntenna)
            _visit.TuneTelevision(2);

        Turn(channel);
        var left = Shown;
        Assert.Equal(channel != 0, left.IsOn);

        _visit.Reload("LivingRoom_Set");
        Assert.Equal(
            (left, hasAntenna, channel),
            (Shown, TV.HasAntennae, _visit.Find<AnchoredInteractiveObject>(LivingRoom.DIAL).GetNearestSettleLocation())
        );
    }

    void Turn(int channel)
    {
        // The dial travels instead of jumping, so the wait gives it time to arrive and the
        // television time to react.
        _visit.Find<AnchoredInteractiveObject>(LivingRoom.DIAL).SettleIntoLockLocation(channel, instantly: false, speedMultiplier: 1);
        _visit.Wait(1.5f);
    }
}
