/// <summary>
/// Checks relays, which connect a source such as a channel, callback or event to a listener or
/// another channel. A relay is built as a chain: On names the source, Under ties it to an object's
/// active state, filters and delays follow, and Call or Raise ends it. The results collect in
/// _heard, whose order is part of what is checked.
/// </summary>
public sealed class ChannelRelayTests : IDisposable
{
    readonly Run _run = new();
    readonly List<object> _heard = [];

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Every_kind_of_source_is_heard_while_the_relay_is_active()
    {
        var (basic, number, pair) = (new BasicEventData(), new IntEventData(), new TwoFloatEventData());
        var (callback, named, both) = (new VXCallback(), new VXEvent<string>(), new VXCallback<int, int>());
        var room = new SceneObject("Room");
        ChannelRelay.On(basic).Under(room).Call(() => _heard.Add("basic"));
        ChannelRelay.On(number).Under(room).Call(value => _heard.Add(value));
        ChannelRelay.On(pair).Under(room).Call(values => _heard.Add(values));
        // This relay feeds the number channel, so its 7 is heard through the relay of that channel
        // above. The last one reaches the basic listener in the same way.
        ChannelRelay.On(callback).Under(room).Raise(number, 7);
        ChannelRelay.On(named).Under(room).Call(_heard.Add);
        ChannelRelay.On(both).Under(room).Raise(basic);

        // The third pass shows that a relay connects again after its object was inactive.
        foreach (var isActive in (bool[])[true, false, true])
        {
            _heard.Clear();
            room.ActiveSelf = isActive;
            number.Invoke(3);
            pair.Invoke(1, 2);
            callback.Run();
            named.Raise("name");
            both.Run(0, 0);
            Assert.Equal(isActive ? [3, (1f, 2f), 7, "name", "basic"] : [], _heard);
        }
    }

    [Fact]
    public void Filters_are_asked_before_or_after_the_delay_as_written_and_each_raise_is_delayed_with_its_own_payload()
    {
        var (source, target, isOpen) = (new IntEventData(), new IntEventData(), new BoolEventData());
        target.Subscribe(value => _heard.Add(value));
        var largest = 5;
        ChannelRelay
            .On(source)
            .Where(value => value > 0)
            .While(When("Open", IsTrue(isOpen)))
            .After(0.5f)
            .Where(value => value <= largest)
            .AfterFrames(2)
            .Raise(target);

        // 1 comes while the condition is closed and 0 fails the first filter. 2, 3 and 4 enter the
        // delay, and closing the condition afterwards does not stop them. 4 is dropped by the
        // later filter, which sees the new limit of 3.
        source.Invoke(1);
        isOpen.Invoke(true);
        source.Invoke(0);
        source.Invoke(2);
        source.Invoke(3);
        source.Invoke(4);
        isOpen.Invoke(false);
        largest = 3;
        _run.Play(0.5f);
        _run.Tick();
        Assert.Empty(_heard);
        _run.Tick();
        Assert.Equal([2, 3], _heard);
    }

    [Fact]
    public void Advice_waits_for_the_third_accepted_try()
    {
        var tries = new IntEventData();
        ChannelRelay.On(tries).Where(value => value > 0).FromThirdFailure().Call(value => _heard.Add(value));
        // The 0 is filtered out and does not count, so 3 is the third accepted try. Later tries
        // pass as well.
        foreach (var value in (int[])[1, 0, 2, 3, 4])
        {
            tries.Invoke(value);
            _run.Play(1.1f);
        }

        Assert.Equal([3, 4], _heard);
    }
}
