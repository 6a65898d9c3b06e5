/// <summary>Places the operator: a brass grille with lips, and the controller that answers calls.</summary>
internal static class HintOperator
{
    /// <param name="name">Tells the channels of several operators apart.</param>
    /// <param name="grille">The grille faces against this locator's Z axis.</param>
    /// <param name="called">Starts or ends a call.</param>
    /// <param name="lobbyAsked">Has the operator ask whether to go back to the hub.</param>
    public static TextHintController Place(
        string name,
        Transform grille,
        Transform bubble,
        BasicEventData called,
        BasicEventData? lobbyAsked = null
    )
    {
        var (opened, typing, typed, closed) = (
            Channel($"{name}_CallOpened"),
            Channel($"{name}_Typing"),
            Channel($"{name}_Typed"),
            Channel($"{name}_CallClosed")
        );
        var model = Model.Load("common/operator");
        var placed = model.Place(grille);

        var graph = new AnimatorGraph().Bool(HintSpeakerAnimation.TALKING);
        var layer = graph.Layer("Lips");
        layer.State("Listening", model.Clips["listen"].Looped());
        layer.State("Talking", model.Clips["talk"].Looped());
        layer.From("Listening").To("Talking", 0.08f).If(HintSpeakerAnimation.TALKING);
        layer.From("Talking").To("Listening", 0.15f).IfNot(HintSpeakerAnimation.TALKING);
        var awake = placed.Part("awake");
        awake.ActiveSelf = false;
        placed.Add(
            new HintSpeakerAnimation
            {
                _animator = awake.Add(new Animator(graph)),
                _idleObject = placed.Part("asleep"),
                _listeners =
                {
                    onBoxStart = opened,
                    onTypeStart = typing,
                    onTypeFinish = typed,
                    onBoxFinish = closed,
                },
            }
        );

        return SpeakerAt(bubble, grille)
            .Place(
                $"{name}_Operator",
                new TextHintController
                {
                    _hintOperatorNameToken = "Operator",
                    _speakerLocation = grille,
                    _activeBGSound = "Operator_Line_Loop",
                    _callStartSound = "Operator_Ring",
                    _callEndSound = "Operator_HangUp",
                    _toggleEvent = called,
                    _lobbyButtonEvent = lobbyAsked,
                    _delegates =
                    {
                        onStarted = opened,
                        onLineTypeStarted = typing,
                        onLineTyped = typed,
                        onComplete = closed,
                    },
                }
            );
    }

    /// <summary>Has a placed operator speak a tree too: in the same bubble and voice, and with the same lips.</summary>
    public static TextTreeController PlaceTree(this TextHintController hints, TextTreeData tree)
    {
        var controller = SpeakerAt(hints.Transform.Parent!, hints._speakerLocation).Place(tree);
        var (from, to) = (hints._delegates, controller._delegates);
        to.onStarted = from.onStarted;
        to.onLineTypeStarted = from.onLineTypeStarted;
        to.onLineTyped = from.onLineTyped;
        to.onComplete = from.onComplete;
        return controller;
    }

    /// <summary>
    /// Makes an operation that has a placed operator say NAME_Line without being called.
    /// A call ends the remark, and so does a player who leaves.
    /// </summary>
    public static Action PlaceRemark(this TextHintController hints, string name)
    {
        var remark = hints.PlaceTree(new TextTreeData { Name = name }.Remark("Line"));
        hints.Object.Add(new RemarkDismissal()).Watch(remark);
        ChannelRelay.On(hints._toggleEvent!).Call(remark.StopTextBox);
        ChannelRelay.On(VXTeleportManager.OnActivePointChanged).Call(remark.StopTextBox);
        return () =>
        {
            if (!hints.IsActive && !remark.IsActive)
                remark.StartTextBox();
        };
    }

    static Speaker SpeakerAt(Transform bubble, Transform grille) =>
        new(bubble)
        {
            Mouth = grille,
            Voice = "Babble_Operator",
            Scale = 0.65f,
            Tail = TextBoxLine.AnchorPosition.TopRight,
        };
}
