/// <summary>
/// Checks how VXCallback treats changes to its listeners while it runs: they wait until the run
/// ends, keep their order and survive exceptions. Each test adds local functions that change the
/// callback from within, along with B and C, which only record that they were called. The order in
/// _heard then shows when a change took effect.
/// </summary>
public sealed class CallbackTests : IDisposable
{
    readonly Run _run = new();
    readonly VXCallback _callback = new();
    readonly List<string> _heard = [];

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Listeners_added_or_removed_during_a_run_take_effect_in_the_next_run()
    {
        _callback.AddCallback(Change);
        _callback.AddCallback(B);

        _callback.Run();
        Assert.Equal(["change", "b"], _heard);

        _heard.Clear();
        _callback.RemoveCallback(Change);
        _callback.Run();
        Assert.Equal(["c"], _heard);

        void Change()
        {
            _heard.Add("change");
            // Removal is put off during a run, so it returns false and B is still heard in this
            // run. C, added next, is first heard in the run after.
            Assert.False(_callback.RemoveCallback(B));
            _callback.AddCallback(C);
        }
    }

    /// <summary>
    /// The deferred removal and addition are applied in that order, turning B, Renew, C into Renew,
    /// C, B.
    /// </summary>
    [Fact]
    public void A_listener_removed_and_added_in_one_run_moves_to_the_end()
    {
        _callback.AddCallback(B);
        _callback.AddCallback(Renew);
        _callback.AddCallback(C);
        _callback.Run();
        _heard.Clear();
        _callback.RemoveCallback(Renew);
        _callback.Run();

        Assert.Equal(["c", "b"], _heard);

        void Renew()
        {
            _callback.RemoveCallback(B);
            _callback.AddCallback(B);
        }
    }

    /// <summary>
    /// Two additions less one removal leave one call. Removing C, which was not added, returns
    /// false.
    /// </summary>
    [Fact]
    public void A_listener_counts_as_often_as_it_was_added()
    {
        _callback.AddCallback(B);
        _callback.AddCallback(B);
        Assert.True(_callback.RemoveCallback(B));
        Assert.False(_callback.RemoveCallback(C));
        _callback.Run();

        Assert.Equal(["b"], _heard);
    }

    [Fact]
    public void A_throwing_listener_stops_no_others_and_loses_no_deferred_change()
    {
        Log.IsSilent = true;
        _callback.AddCallback(Fail);
        _callback.AddCallback(B);
        _callback.Run();
        _callback.Run();

        Assert.Equal(["b", "b", .. Enumerable.Repeat("c", 30)], _heard);

        // Removes itself and queues 30 additions before it throws. Had its removal been lost, the
        // second run would call it again; the 30 entries also show that duplicates are kept.
        void Fail()
        {
            _callback.RemoveCallback(Fail);
            for (var i = 0; i < 30; i++)
                _callback.AddCallback(C);

            throw new InvalidOperationException("on purpose");
        }
    }

    /// <summary>The nested run ends the deferral, and the outer one sees what changes from then on.</summary>
    [Fact]
    public void After_a_nested_run_changes_take_effect_at_once()
    {
        var isNested = false;
        _callback.AddCallback(RunAgain);
        _callback.AddCallback(B);
        _callback.Run();
        Assert.Equal(["again", "b", "c", "c"], _heard);

        void RunAgain()
        {
            // Ends the recursion: the nested run calls this listener again.
            if (isNested)
                return;

            isNested = true;
            _heard.Add("again");
            _callback.AddCallback(C);
            _callback.Run();
            // The nested run has ended, so C is already in the list and this removal succeeds at
            // once. The list is now RunAgain, C, C, and the outer run goes on to hear "c" twice.
            Assert.True(_callback.RemoveCallback(B));
            _callback.AddCallback(C);
        }
    }

    void B() => _heard.Add("b");

    void C() => _heard.Add("c");
}
