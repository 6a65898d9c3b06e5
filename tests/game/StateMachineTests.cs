/*
 * Checks which state a StateMachine begins in and what its listeners hear. Begin adds the
 * listener, builds a room with the given level, lets the test restore a saved state and then
 * ticks, and the states heard are compared in order. The restoring must come before the ticks,
 * because the machine chooses its first state there.
 */
using static NamedAssets;

public sealed class StateMachineTests : IDisposable
{
    readonly Run _run = new();

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// Museum has one override. Swamp has two, of which the first, 5, wins. Hive has none and falls
    /// back to 0.
    /// </summary>
    [Theory]
    [InlineData("Museum", 3)]
    [InlineData("Swamp", 5)]
    [InlineData("Hive", 0)]
    public void It_begins_in_the_state_of_its_level_or_in_the_first(string level, int expected)
    {
        var machine = Begin(level, new Machine
        {
            _initialStateOverrides =
            [
                new(Asset<LevelData>("Museum"), 3),
                new(Asset<LevelData>("Swamp"), 5),
                new(Asset<LevelData>("Swamp"), 7),
            ],
        });

        Assert.Equal([expected], machine.Heard);
    }

    /// <summary>
    /// If loading isn't allowed, the restored 4 is heard first and then replaced by 0, and
    /// LoadedFromSave is taken back.
    /// </summary>
    [Theory]
    [InlineData(true, new[] { 4 })]
    [InlineData(false, new[] { 4, 0 })]
    public void A_restored_state_stays_unless_the_object_takes_none(bool allowsLoading, int[] expected)
    {
        var machine = Begin("Museum", new Machine { _allowLoadingFromSave = allowsLoading }, static machine =>
        {
            machine.LoadedFromSave = true;
            machine.LoadIntoState(4);
        });

        Assert.Equal(allowsLoading, machine.LoadedFromSave);
        Assert.Equal(expected, machine.Heard);
    }

    static Machine Begin(string level, Machine machine, Action<Machine>? restore = null)
    {
        machine.OnStateUpdated.AddCallback(machine.Heard.Add);
        Room.Enter("Here", () =>
        {
            new SceneObject("Levels").Add(new LevelManager()).OverrideLevelData(Asset<LevelData>(level));
            new SceneObject("Thing").Add(machine);
        });
        restore?.Invoke(machine);
        Run.Current.Tick();
        Run.Current.Tick();
        return machine;
    }

    sealed class Machine : StateMachine
    {
        public List<int> Heard { get; } = [];

        protected override void SetType() => StateMachineType = Type.Generic;
    }
}
