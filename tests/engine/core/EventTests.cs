/// <summary>
/// Checks that a raise of VXEvent keeps to the listeners it began with, while subscriptions change
/// at once for later raises. B and C record their name with the raised text, which tells nested
/// raises apart in _heard.
/// </summary>
public sealed class EventTests : IDisposable
{
    readonly Run _run = new();
    readonly VXEvent<string> _event = new();
    readonly List<string> _heard = [];

    public void Dispose() => _run.Dispose();

    [Fact]
    public void A_raise_calls_those_who_listened_when_it_began_even_if_it_is_nested()
    {
        _event.Subscribe(Change);
        _event.Subscribe(B);
        _event.Subscribe(C);

        _event.Raise("outer");
        Assert.Equal(["b inner", "c inner", "b outer", "c outer"], _heard);

        _heard.Clear();
        _event.Raise("next");
        Assert.Equal(["c next", "b next"], _heard);

        void Change(string text)
        {
            if (text != "outer")
                return;

            // The nested raise finishes before the outer one reaches B. The list then becomes
            // Change, C, B, but the outer raise still calls B before C; only "next" follows the
            // new order.
            _event.Raise("inner");
            _event.Unsubscribe(B);
            _event.Subscribe(B);
        }
    }

    /// <summary>
    /// From B, C, B the last B is taken away, which leaves "b" before "c"; taking the first would
    /// reverse them.
    /// </summary>
    [Fact]
    public void The_latest_subscription_ends_first()
    {
        _event.Subscribe(B);
        _event.Subscribe(C);
        _event.Subscribe(B);
        _event.Unsubscribe(B);
        _event.Raise("1");
        Assert.Equal(["b 1", "c 1"], _heard);

        _event.Unsubscribe(B);
        // No B is left by now, and unsubscribing it once more must do no harm.
        _event.Unsubscribe(B);
        _event.Unsubscribe(C);
        Assert.False(_event.HasListeners);
    }

    [Fact]
    public void A_throwing_listener_stops_no_others()
    {
        Log.IsSilent = true;
        _event.Subscribe(static _ => throw new InvalidOperationException("on purpose"));
        _event.Subscribe(B);
        _event.Raise("1");
        Assert.Equal(["b 1"], _heard);
    }

    [Fact]
    public void Raising_leaves_no_garbage()
    {
        // Both listeners are subscribed before measuring, so the cost of creating them is not
        // counted.
        var count = 0;
        _event.Subscribe(text => count += text.Length);
        _event.Subscribe(text => count -= text.Length);
        Assert.Equal(0, Garbage.Of(() => _event.Raise("1")));
    }

    void B(string text) => _heard.Add($"b {text}");

    void C(string text) => _heard.Add($"c {text}");
}
