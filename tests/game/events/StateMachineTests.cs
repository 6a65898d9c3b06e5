/// <summary>
/// Checks which state a state machine reports when its level begins. Begin subscribes to the
/// machine, enters a scene with the given level, optionally restores a saved state, and then ticks
/// twice so that the machine starts.
/// </summary>
public sealed class StateMachineTests : IDisposable
{
    readonly Run _run = new();
    readonly List<int> _reportedStates = [];

    public void Dispose() => _run.Dispose();

    [Theory]
    [InlineData("Museum", 3)]
    [InlineData("Swamp", 5)]
    [InlineData("Hive", 0)]
    public void A_state_machine_starts_in_its_levels_state_or_in_the_first(string level, int expected)
    {
        // Swamp is listed twice and the first entry wins, giving 5 rather than 7. Hive has no
        // entry and falls back to 0.
        Begin(
            level,
            new TestStateMachine
            {
                _initialStateOverrides =
                [
                    new(Asset<LevelData>("Museum"), 3),
                    new(Asset<LevelData>("Swamp"), 5),
                    new(Asset<LevelData>("Swamp"), 7),
                ],
            }
        );

        Assert.Equal([expected], _reportedStates);
    }

    [Theory]
    [InlineData(true, new[] { 4 })]
    [InlineData(false, new[] { 4, 0 })]
    public void A_restored_state_is_kept_unless_loading_is_disallowed(bool allowsLoading, int[] expected)
    {
        var machine = Begin("Museum", new TestStateMachine { _allowLoadingFromSave = allowsLoading }, static machine =>
        {
            machine.LoadedFromSave = true;
            machine.LoadIntoState(4);
        });

        Assert.Equal(allowsLoading, machine.LoadedFromSave);
        // Loading reports 4 in both cases. Where it is disallowed, the start then discards it and
        // reports 0.
        Assert.Equal(expected, _reportedStates);
    }

    TestStateMachine Begin(string level, TestStateMachine machine, Action<TestStateMachine>? restore = null)
    {
        machine.OnStateUpdated.AddCallback(_reportedStates.Add);
        TestScene.Enter("Here", () =>
        {
            new SceneObject("Levels").Add(new LevelManager()).OverrideLevelData(Asset<LevelData>(level));
            new SceneObject("Thing").Add(machine);
        });
        // The restore has to come after the scene is entered but before the first tick, in which
        // the machine would choose its own state.
        restore?.Invoke(machine);
        _run.Tick();
        _run.Tick();
        return machine;
    }
}
