/// <summary>The components that ask for saves and switch saving off.</summary>
public sealed class SaveRequesterTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("Havrel").FullName;

    static BasicEventData Begun => NamedAssets.Channel("Begun");

    static BasicEventData Ended => NamedAssets.Channel("Ended");

    static BoolEventData IsBusy => NamedAssets.Channel<BoolEventData>("IsBusy");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData(BoolEventSaveRequester.BoolType.True, true, false)]
    [InlineData(BoolEventSaveRequester.BoolType.False, false, true)]
    [InlineData(BoolEventSaveRequester.BoolType.Either, true, true)]
    internal void Requesters_ask_for_a_save_on_their_channels_while_enabled(
        BoolEventSaveRequester.BoolType value,
        bool onTrue,
        bool onFalse
    )
    {
        using var game = new SaveFixture(_folder);
        var requesters = new SceneObject("Requesters");
        requesters.Add(new BasicEventSaveRequester { _Events = [Begun, Ended] });
        // Both requesters sit on one object, so clearing its ActiveSelf below silences the two
        // together.
        requesters.Add(new BoolEventSaveRequester { _Events = [IsBusy], _boolValueToRequestSave = value });

        Assert.Equal(
            (true, onTrue, onFalse),
            (Requests(Ended.Invoke), Requests(() => IsBusy.Invoke(true)), Requests(() => IsBusy.Invoke(false)))
        );
        requesters.ActiveSelf = false;
        // Passing onTrue picks a payload that did request a save a moment ago: true for True and
        // Either, false for False. A false result can therefore only come from the object being
        // inactive.
        Assert.False(Requests(Begun.Invoke) || Requests(() => IsBusy.Invoke(onTrue)));

        // Raises the channel, then reports whether a save was due and written. Processing uses up
        // the request, so one call leaves nothing behind for the next.
        bool Requests(Action raise)
        {
            raise();
            return game.Session.ProcessRequestedSave();
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Saving_togglers_ignore_the_first_half_second(bool byPayload)
    {
        // The payload toggler inverts its input, so a busy value of true means that saving goes
        // off, just as Begun does for the other toggler.
        using var game = new SaveFixture(_folder, () =>
            new SceneObject("Toggler").Add<Component>(
                byPayload
                    ? new BoolEventSavingToggler { _Events = [IsBusy], _invertIncomingBool = true }
                    : new BasicEventSavingToggler { _SavingDisabledEvents = [Begun], _SavingEnabledEvents = [Ended] }
            )
        );

        Assert.True(IsSavingWhile(busy: true));
        // The same busy signal was ignored at time 0. After 0.5 seconds of play it must count.
        game.Play(0.5f);
        Assert.False(IsSavingWhile(busy: true));
        Assert.True(IsSavingWhile(busy: false));

        bool IsSavingWhile(bool busy)
        {
            // Both kinds of channel are raised in either case. Only the toggler under test
            // listens, so the helper needs no branch on byPayload.
            IsBusy.Invoke(busy);
            (busy ? Begun : Ended).Invoke();
            return SessionManager.IsSavingEnabled;
        }
    }
}
