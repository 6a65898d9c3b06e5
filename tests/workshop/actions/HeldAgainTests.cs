/// <summary>What a thing can do in a hand, it can do again after the pack, the other hand, the options room and a throw.</summary>
public sealed class HeldAgainTests
{
    static readonly Dictionary<string, HandAction> _actions = UseKeyActions
        .All.Concat(CarriedThingActions.All)
        // On its way the globe is shaken.
        .Where(static action => action.Key != "shake")
        .ToDictionary();

    public static TheoryData<string, DesktopAction> Cases
    {
        get
        {
            var cases = new TheoryData<string, DesktopAction>();
            foreach (var (index, action) in _actions.Keys.Index())
                cases.Add(action, index % 2 == 0 ? DesktopAction.RightHand : DesktopAction.LeftHand);

            return cases;
        }
    }

    [Theory]
    [MemberData(nameof(Cases))]
    public void A_thing_that_has_been_about_still_lets_a_desk_player(string action, DesktopAction hand)
    {
        var (place, gauges, play) = _actions[action];
        using var trial = new HandTrial(place, hand, play: static visit => new FidgetyPlayer(visit));
        if (hand == DesktopAction.LeftHand)
            trial.WakeHand();

        play(trial);

        Assert.Equal(gauges, HandTrial.PassedGauges);
        Assert.Empty(trial.Visit.Errors);
    }

    /// <summary>Puts away whatever has been taken, and takes it again.</summary>
    sealed class FidgetyPlayer(Visit visit) : DeskPlayer(visit)
    {
        public override void Grab(AimTarget item, DesktopAction hand = DesktopAction.RightHand)
        {
            base.Grab(item, hand);
            if (AvatarHands.On(hand == DesktopAction.RightHand)?.Held is not { } thing)
                return;

            Press(DesktopAction.Menu, thenWait: 1.5f);
            Press(DesktopAction.Menu, thenWait: 1);
            Assert.Equal(thing.Name, HeldBy(hand));
            var other = hand == DesktopAction.RightHand ? DesktopAction.LeftHand : DesktopAction.RightHand;
            // A match would vanish in the pack, and on the floor. And what follows needs both hands.
            if (thing.Get<DespawnOnRelease>() is not null || HeldBy(other) is not null)
                return;

            TogglePack();
            Put(hand);
            base.Grab(thing, other);
            Put(other);
            base.Grab(thing, hand);
            TogglePack();
            Assert.Equal(thing.Name, HeldBy(hand));

            Press(DesktopAction.Throw, thenWait: 0.5f);
            thing.Get<Item>()!.InteractiveObject.RecallNow();
            Press(DesktopAction.Back, thenWait: 0.5f);
            base.Grab(thing, hand);
            Assert.Equal(thing.Name, HeldBy(hand));
        }
    }
}
