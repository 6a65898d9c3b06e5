internal sealed partial class CabinBuilder
{
    /// <summary>Raised at the start of every visit, when the intro is over or was not needed.</summary>
    public static BasicEventData IntroComplete => Channel("Cabin_IntroComplete");

    /// <summary>
    /// Places the operator, with the lever HELP, the button LOBBY if the level has one, and the level's intros and outros.
    /// </summary>
    void PlaceOperator()
    {
        // The hint channels tie three parts together: the operator takes them as its own disable
        // and enable events, and the intro and outro components get them as delegates, so none
        // needs a reference to the lever or its conditions.
        var (called, hintsOff, hintsOn) = (Channel("Cabin_OperatorCalled"), Channel("Cabin_HintsOff"), Channel("Cabin_HintsOn"));
        var talkEnded = Channel("Cabin_TalkEnded");
        // Filtered here so that the outro is known to be non-null when the tracker's definitions
        // are built below.
        var outros = talks.Where(static talk => talk.Outro is not null).ToList();

        PlaceHelpLever(called);
        // The last argument also builds the lobby button as it is evaluated. Without a button the
        // operator gets null instead of a channel.
        var hints = HintOperator.Place(
            "Cabin",
            Locator("operator_place"),
            Locator("operator_bubble"),
            called,
            hasLobbyButton ? PlaceLobbyButton() : null
        );
        (hints._disableEvent, hints._enableEvent) = (hintsOff, hintsOn);

        // Added even when there are no talks, because it is what gets the IntroComplete channel to
        // raise on each visit. The listener is then null, as no tree exists that could raise
        // talkEnded.
        _cabin.Add(
            new ElevatorIntro
            {
                _hintController = hints,
                _introDef = [.. talks.Select(talk => new ElevatorIntro.IntroDef(talk.Level, PlaceTalk(talk.Intro)))],
                _delegates =
                {
                    DisableHintSystemEvent = hintsOff,
                    EnableHintSystemEvent = hintsOn,
                    IntroComplete = IntroComplete,
                },
                _listeners = { OnIntroTextComplete = talks.Count > 0 ? talkEnded : null },
            }
        );
        if (outros.Count == 0)
            return;

        // One channel does two jobs: the tracker has it as its completion delegate, and it sets
        // the heard flag. The flag therefore follows the end of an outro, not its start.
        var outroComplete = Channel("Cabin_OutroComplete");
        _cabin.Add(
            new ElevatorDuvuvTracker
            {
                _hintController = hints,
                _lobbyLevel = Levels.Hub,
                _Heard = Flag.Place(Channel("Cabin_OutroHeard"), when: outroComplete),
                _outroDef =
                [
                    .. outros.Select(talk => new ElevatorDuvuvTracker.OutroDef(talk.Level, PlaceTalk(talk.Outro!), talk.Achievement)),
                ],
                _delegates = { DisableHintSystemEvent = hintsOff, DuvuvOutroComplete = outroComplete },
                _listeners = { OnOutroTextComplete = talkEnded },
            }
        );

        // Intro and outro share the channel: each ignores it unless its own bubble is open.
        TextTreeController PlaceTalk(TextTreeData tree)
        {
            // Completing and cancelling a tree both lead to talkEnded, so a talk that is cut short
            // still releases whichever component waits for it.
            tree._Delegates.OnTreeComplete = talkEnded;
            ChannelRelay.On(tree.OnTreeCanceled).Raise(talkEnded);
            return hints.PlaceTree(tree);
        }
    }

    void PlaceHelpLever(BasicEventData called)
    {
        var lever = Controls.Place(
            "lever_big",
            Locator("lever_place"),
            new AnchoredLever
            {
                _Movement = new() { _hasLimits = true, _Limits = new(-28, 28) },
                _moveSpeedMultiplier = 0.3f,
                _clickTerm = "Desk_Pull",
                _SettleOptions = Controls.SettleAt(speed: 160, Ease.OutQuad, 0),
            }
        );
        // The operator's bubble is beside it, and speaks of it.
        lever.Object.Add(new KeepClear());
        var pulledDown = MovedPast(lever, 0.2f);
        // Only this condition is turned to Less, so it holds below 0.2 while the other holds above
        // 0.8. The two mirror each other around 0.5, and moving the lever far enough either way
        // calls the operator.
        pulledDown._comparisonType = AnchoredObjectMoveCondition.Comparison.Less;
        When("Cabin_HelpPulled", AnyOf(MovedPast(lever, 0.8f), pulledDown)).Raises(called);
        LocalisedText.Place(Locator("lever_text"), "Cabin_Help", Palette.Ink, size: 0.066f, maxWidth: 0.2f);
    }

    /// <returns>The channel that the button raises.</returns>
    BasicEventData PlaceLobbyButton()
    {
        var lobbyAsked = Channel("Cabin_LobbyAsked");
        // The button knows only this channel, which PlaceOperator passes on to the operator.
        Controls.PlaceButton("button_small", Locator("lobby_button_place"), lobbyAsked);
        LocalisedText.Place(Locator("lobby_button_text"), "Cabin_Lobby", Palette.Cream, size: 0.05f, maxWidth: 0.16f);
        return lobbyAsked;
    }
}
