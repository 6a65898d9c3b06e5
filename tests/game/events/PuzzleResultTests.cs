/*
 * Plays the result of a solved puzzle and checks that it happens once and makes a teleport point
 * available. Place hides the yard, gives a Gate the points to update, subscribes to its reports
 * and ticks until it has started. Gate is a minimal result that notes when its routine begins and
 * when its final state is applied. Everything noted lands in _events, so the tests compare the
 * order of routine, state change, completion and final state.
 */
using static Vorlix.Locomotion.VXTeleportPoint;

/// <summary>The one-time result that plays when a puzzle is solved.</summary>
public sealed class PuzzleResultTests : IDisposable
{
    readonly Playroom _room = new(static () => new SceneObject("Ways").Add(new VXTeleportManager()));
    readonly VXTeleportPoint _yard = new() { _Data = new VXTeleportPointData { Name = "Yard" } };
    readonly List<string> _events = [];

    public void Dispose() => _room.Dispose();

    [Fact]
    public void A_result_plays_once_and_opens_the_way()
    {
        var gate = Place(new Gate(_events));
        gate.Play();
        // The second call arrives while the routine is still waiting and must not start another
        // one.
        gate.Play();
        Assert.Equal(["opens"], _events);
        Assert.Equal((false, Accessibility.Hidden), (gate.IsComplete, _yard.GetAccessibility()));

        // 0.6 seconds outlast the routine's half second, after which a further Play does nothing.
        _room.Play(0.6f);
        gate.Play();
        Assert.Equal(["opens", "state 1", "solved", "is open"], _events);
        Assert.Equal(Accessibility.Available, _yard.GetAccessibility());

        // After a reset the result can play again; the way stays open.
        gate.SetComplete(false);
        gate.Play();
        // The first four entries were checked above, so only what the reset and the replay added
        // is compared.
        Assert.Equal(["state 0", "opens"], _events[4..]);
        Assert.Equal(Accessibility.Available, _yard.GetAccessibility());
    }

    [Fact]
    public void A_result_finished_externally_while_playing_completes_once()
    {
        var gate = Place(new Gate(_events));
        gate.Play();
        gate.SetComplete(true);
        // The interrupted routine would have ended within this time, which would show a second
        // completion.
        _room.Play(0.6f);
        Assert.Equal(["opens", "state 1", "solved", "is open"], _events);
    }

    [Fact]
    public void A_result_deactivated_while_playing_replays_when_reactivated()
    {
        var gate = Place(new Gate(_events));
        gate.Play();
        _room.Play(0.2f);
        // The routine is cut off after 0.2 of its 0.5 seconds. It starts over on reactivation,
        // hence the second "opens".
        gate.Object.ActiveSelf = false;
        _room.Play(0.6f);
        gate.Object.ActiveSelf = true;
        _room.Play(0.6f);
        Assert.Equal(["opens", "opens", "state 1", "solved", "is open"], _events);
    }

    [Fact]
    public void A_restored_result_opens_the_way_and_only_logs_a_missing_one()
    {
        var gate = Place(new Gate(_events), leadsNowhere: true);
        gate.LoadIntoState(1);
        // Restoring reports the state and the completion but neither runs the routine nor applies
        // the final state, so "opens" and "is open" are absent.
        Assert.Equal(["state 1", "state 1", "solved"], _events);
        Assert.Equal(Accessibility.Available, _yard.GetAccessibility());
        // The unknown Attic comes first in the list, so the yard is opened only if the error does
        // not end the loop.
        Assert.Single(_room.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_way_that_was_opened_stays_open_in_a_level_that_starts_without_it(bool byResult)
    {
        // The level wants the loft hidden while the restored opener wants it available. The opener
        // has to win, whether it is a puzzle result or a triggered object.
        var museum = new LevelData { Name = "Museum" };
        new SceneObject("Levels").Add(new LevelManager()).OverrideLevelData(museum);
        var loft = new SceneObject("Loft").Add(
            new VXTeleportPoint
            {
                _Data = new() { Name = "Loft", _levelAccessibilityOverrides = [new(museum, Accessibility.Hidden)] },
            }
        );
        StateMachine opener = byResult
            ? new Gate(_events) { _teleportPointsToUpdate = [new(loft.Data, Accessibility.Available)] }
            : new TeleportPointTriggeredObject { _TeleportPoint = loft };
        opener.LoadedFromSave = true;

        new SceneObject("Opener").Add(opener).LoadIntoState(1);
        // Several ticks give both the level's setting and the opener time to take effect before
        // the outcome is read.
        _room.Tick(4);
        Assert.Equal(Accessibility.Available, loft.GetAccessibility());
    }

    Gate Place(Gate gate, bool leadsNowhere = false)
    {
        new SceneObject("Yard").Add(_yard).SetPointAccessibility(Accessibility.Hidden);
        gate._teleportPointsToUpdate = leadsNowhere
            ? [new(new VXTeleportPointData { Name = "Attic" }, Accessibility.Available), new(_yard.Data, Accessibility.Available)]
            : [new(_yard.Data, Accessibility.Available)];
        gate._Delegates.OnPuzzleComplete = new();
        gate._Delegates.OnPuzzleComplete.Subscribe(() => _events.Add("solved"));
        // Marked as restored before it is added, so the expected events do not begin with a report
        // of the initial state.
        gate.LoadedFromSave = true;
        new SceneObject("Gate").Add(gate);
        gate.OnStateUpdated.AddCallback(state => _events.Add($"state {state}"));
        _room.Tick(2);
        return gate;
    }

    sealed class Gate(List<string> events) : PuzzleCompleteResultBase
    {
        protected override IEnumerator ResultRoutine()
        {
            events.Add("opens");
            yield return VXYielders.WaitForSeconds(0.5f);
        }

        protected override void FinalResultState() => events.Add("is open");
    }
}
