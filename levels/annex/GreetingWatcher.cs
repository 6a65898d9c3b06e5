/// <summary>Notices a player who greets somebody: with a thumb, a clap or a raised hand.</summary>
internal static class GreetingWatcher
{
    /// <summary>Has somebody who is too busy for words give a start at a greeting that is meant for them.</summary>
    public static void StartleWhenGreeted(this CharacterBase person)
    {
        const float EARSHOT = 4.2f; // metres
        var (name, head) = (person.Object.Name, person.BodyRefs._Head!);
        var isNear = PlayerNear(head, EARSHOT);
        isNear._trackHands = false;
        Place($"{name}_Greeted", When($"{name}_SeesSigns", LookingAt(head), isNear))
            .Call(() => ReachAnswer.Squash(person.Transform))
            .Under(person.Object);
    }

    /// <param name="name">Of the channel that is raised for each greeting.</param>
    /// <param name="isSeen">Met while the person would take a sign as meant for them.</param>
    public static ChannelRelay<ValueTuple> Place(string name, ConditionChecker isSeen)
    {
        const float PAUSE = 2; // seconds. A thumb is reported for as long as it is held up.
        var (greeted, watched, unseen) = (Channel(name), Channel($"{name}_Watched"), Channel($"{name}_Unseen"));
        var isPausing = false;
        foreach (var thumb in (VXCallback<VXInput.Controller>[])[PlayerHandSelfActions.OnThumbsUp, PlayerHandSelfActions.OnThumbsDown])
            ChannelRelay.On(thumb).While(isSeen).Where(_ => !isPausing).Raise(greeted);

        ChannelRelay.On(PlayerHandSelfActions.OnClap).While(isSeen).Where(_ => !isPausing).Raise(greeted);
        var hand = new HandRaiseDetector
        {
            _distanceAboveHead = 0.05f,
            _holdDuration = 0.3f,
            // Or a hand that is raised in another room, minutes later, would still count.
            _Listeners = { OnDetectionStart = watched, OnDetectionCancel = unseen },
            _Delegates = { OnHandRaiseDetected = greeted },
        };
        new SceneObject(name).Add(hand);
        ChannelRelay.On(isSeen.OnConditionsUpdated).Is(true).Raise(watched);
        ChannelRelay.On(isSeen.OnConditionsUpdated).Is(false).Raise(unseen);
        ChannelRelay.On(greeted).Call(() => isPausing = true);
        ChannelRelay.On(greeted).After(PAUSE).Call(() => isPausing = false);
        ChannelRelay.On(greeted).After(PAUSE).While(isSeen).Raise(watched);
        return ChannelRelay.On(greeted);
    }
}
