/*
 * Checks how a channel treats its listeners while it is raised, and how channels are found by
 * name. The listeners B and C, with local ones such as Change, write into _heard, so the list
 * shows who was called and in what order. The run made with each test must exist before a channel
 * is asked for by name.
 */
using static NamedAssets;

public sealed class ChannelTests : IDisposable
{
    readonly Run _run = new();
    readonly BasicEventData _channel = new();
    readonly List<string> _heard = [];

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Who_leaves_during_a_raise_still_hears_it_and_who_comes_hears_the_next()
    {
        _channel.Subscribe(Change);
        _channel.Subscribe(B);
        _channel.Invoke();
        Assert.Equal(["change", "b"], _heard);

        // B left and C came during the first raise, so with Change gone only C remains.
        _heard.Clear();
        _channel.Unsubscribe(Change);
        _channel.Invoke();
        Assert.Equal(["c"], _heard);

        void Change()
        {
            _heard.Add("change");
            _channel.Unsubscribe(B);
            _channel.Subscribe(C);
        }
    }

    [Fact]
    public void A_raise_within_a_raise_runs_to_its_end_first()
    {
        _channel.Subscribe(Again);
        _channel.Subscribe(B);
        _channel.Invoke();

        // The inner raise adds the second "again" and the first "b" before the outer one reaches
        // B.
        Assert.Equal(["again", "again", "b", "b"], _heard);

        void Again()
        {
            _heard.Add("again");
            if (_heard.Count == 1)
                _channel.Invoke();
        }
    }

    [Fact]
    public void A_listener_counts_as_often_as_it_came_and_leaves_from_the_end()
    {
        _channel.Subscribe(B);
        _channel.Subscribe(C);
        _channel.Subscribe(B);
        _channel.Unsubscribe(B);
        // Dispose never subscribed, and taking it off changes nothing.
        _channel.Unsubscribe(Dispose);
        _channel.Invoke();

        Assert.Equal(["b", "c"], _heard);
    }

    [Fact]
    public void One_that_fails_silences_nobody()
    {
        Log.IsSilent = true;
        _channel.Subscribe(static () => throw new InvalidOperationException("Not now"));
        _channel.Subscribe(B);
        _channel.Invoke();

        Assert.Equal(["b"], _heard);
    }

    [Fact]
    public void A_name_means_one_channel_of_each_kind_in_the_whole_run_and_another_in_the_next()
    {
        var pulled = Channel("Museum_LeverPulled");
        Assert.Same(pulled, Channel("Museum_LeverPulled"));
        Assert.NotSame(pulled, Channel("Museum_GateOpened"));
        Assert.NotSame((object)pulled, Channel<IntEventData>("Museum_LeverPulled"));

        // The first run is still alive here, yet the same name now gives another channel.
        using var nextRun = new Run();
        Assert.NotSame(pulled, Channel("Museum_LeverPulled"));
    }

    void B() => _heard.Add("b");

    void C() => _heard.Add("c");
}
