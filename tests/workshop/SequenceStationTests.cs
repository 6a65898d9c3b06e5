/// <summary>The safe in the workshop, opened with mouse and keyboard.</summary>
public sealed class SequenceStationTests : IDisposable
{
    const string STATION = "Workshop_Sequence";

    /// <summary>
    /// Outlives the single visits, so that a restarted game finds what the last one saved.
    /// </summary>
    readonly SaveFolder _saves = new();
    /// <summary>
    /// Null until Launch has run, so a test must call that before anything else, Dispose included.
    /// </summary>
    Visit _visit = null!;
    DeskPlayer _player = null!;

    /// <summary>
    /// Looked up at each read, because QuitAndRestart replaces the visit and with it the objects.
    /// </summary>
    ScriptedSequence Opening => _visit.Find<ScriptedSequence>("Safe_Opening");

    /// <summary>
    /// Measured against the unturned rotation, so a door that has swung 100 degrees or less still
    /// counts as shut.
    /// </summary>
    bool IsDoorOpen => Rotations.Angle(_visit.Find<RotatorTriggeredObject>("door").Transform.LocalRotation, Quaternion.Identity) > 100;

    public void Dispose()
    {
        _visit.Dispose();
        _saves.Dispose();
    }

    [Fact]
    public void The_safe_opens_for_power_a_coin_and_a_look_and_for_no_two_of_them()
    {
        Launch();
        Assert.False(CanTake("coin") || CanTake("doughnut"));

        // The three pairs come in turn: power and a look without the coin, then the coin and a
        // look without power, then power and the coin while the player is turned to the lever. The
        // last look completes the set.
        PullLever(down: true);
        Stare();
        Assert.Contains("zedAveve_huh", _visit.PlayedSounds);

        PayCoin();
        PullLever(down: false);
        Stare();
        PullLever(down: true);
        Assert.False(Opening.IsPlaying || Opening.IsComplete);

        LookUntilOpen();
        Assert.Contains("Magic_Reveal", _visit.PlayedSounds);
        Assert.True(CanTake("doughnut"));
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void The_safe_can_be_solved_with_a_quit_after_every_step()
    {
        Launch();
        PullLever(down: true);
        QuitAndRestart();

        PayCoin();
        QuitAndRestart();

        // The quit comes while the door swings.
        _player.LookAt("eye");
        _visit.Until(() => _visit.Find<RotatorTriggeredObject>("door").IsPlaying, seconds: 4);
        QuitAndRestart();
        // An opening that was cut short is not kept: the door is shut again and the doughnut out
        // of reach. Power and coin are kept, since a look alone opens the safe afterwards.
        Assert.Equal((false, false, false), (IsDoorOpen, Opening.IsPlaying, CanTake("doughnut")));

        LookUntilOpen();
        QuitAndRestart();
        Assert.True(IsDoorOpen && Opening.IsComplete);

        // A further look at a safe that is already open must not play the opening again.
        _player.LookAt("eye");
        _visit.Wait(4);
        Assert.DoesNotContain("Magic_Reveal", _visit.PlayedSounds);
        Assert.True(CanTake("doughnut"));
    }

    void Launch()
    {
        _visit = Visit.To<Menu>(dataFolder: _saves.Path);
        _visit.LoadGame(Levels.Workshop);
        _player = new DeskPlayer(_visit);
        _player.TeleportTo(STATION);
    }

    void QuitAndRestart()
    {
        // Saving comes first and the old visit is closed before Launch opens the next, since both
        // use the same folder.
        SessionManager.instance!.SaveSessionData();
        Assert.Empty(_visit.Errors);
        _visit.Dispose();
        Launch();
    }

    void PullLever(bool down)
    {
        _player.Drag("Safe_Lever", 0, down ? 300 : -300);
        _visit.Wait(1);
    }

    void PayCoin()
    {
        _player.Grab("coin");
        _player.PutOn("dish");
    }

    void Stare()
    {
        _player.LookAt("eye");
        _visit.Wait(1);
    }

    void LookUntilOpen()
    {
        _player.LookAt("eye");
        _visit.Until(() => Opening.IsComplete, seconds: 6);
        Assert.True(IsDoorOpen);
    }

    /// <summary>Tries to grab an item, and lets go of it again.</summary>
    bool CanTake(string item)
    {
        _player.Grab(item);
        var isHeld = _visit.Find<VXPhysicsInteractiveObject>(item).HasInteractor();
        // Put is called only after a successful grab, so the hand is empty for the next step
        // either way.
        if (isHeld)
            _player.Put();

        return isHeld;
    }
}
