/// <summary>
/// Checks how a channel treats its listeners: in which order it calls them, what happens when they
/// subscribe, raise or throw during a raise, and how channels are found by name. The listeners B
/// and C only note their letter in _heard, so its content shows who was called and when.
/// </summary>
public sealed class ChannelTests : IDisposable
{
    readonly Run _run = new();
    readonly BasicEventData _channel = new();
    readonly List<string> _heard = [];

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Subscription_changes_during_a_raise_take_effect_on_the_next_raise()
    {
        _channel.Subscribe(Change);
        _channel.Subscribe(B);
        _channel.Invoke();
        // B is still called although Change has just removed it, and C, added in the same call,
        // has to wait.
        Assert.Equal(["change", "b"], _heard);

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
    public void A_nested_raise_completes_first()
    {
        _channel.Subscribe(Again);
        _channel.Subscribe(B);
        _channel.Invoke();

        // The outer raise calls Again, which raises once more: that inner raise runs Again and B
        // to the end before the outer one gets to its own B.
        Assert.Equal(["again", "again", "b", "b"], _heard);

        void Again()
        {
            _heard.Add("again");
            if (_heard.Count == 1)
                _channel.Invoke();
        }
    }

    [Fact]
    public void A_listener_is_called_once_per_subscription_and_the_last_one_is_removed_first()
    {
        _channel.Subscribe(B);
        _channel.Subscribe(C);
        _channel.Subscribe(B);
        _channel.Unsubscribe(B);
        _channel.Unsubscribe(NeverSubscribed);
        _channel.Invoke();

        // Of b, c, b the last b is removed. Removing a listener that was never subscribed changes
        // nothing.
        Assert.Equal(["b", "c"], _heard);

        static void NeverSubscribed() { }
    }

    [Fact]
    public void A_throwing_listener_does_not_block_the_others()
    {
        Log.IsSilent = true;
        _channel.Subscribe(static () => throw new InvalidOperationException("Not now"));
        _channel.Subscribe(B);
        _channel.Invoke();

        Assert.Equal(["b"], _heard);
    }

    [Fact]
    public void A_name_identifies_one_channel_per_type_and_run()
    {
        var pulled = Channel("Museum_LeverPulled");
        Assert.Same(pulled, Channel("Museum_LeverPulled"));
        Assert.NotSame(pulled, Channel("Museum_GateOpened"));
        Assert.NotSame((object)pulled, Channel<IntEventData>("Museum_LeverPulled"));

        // Starting another run is enough to get a new channel for the same name, even though the
        // first run is not yet disposed.
        using var nextRun = new Run();
        Assert.NotSame(pulled, Channel("Museum_LeverPulled"));
    }

    void B() => _heard.Add("b");

    void C() => _heard.Add("c");
}
