namespace Engine;

/// <summary>Chooses what the line of keys says about the hands.</summary>
internal sealed class HandHints(KeyHints line)
{
    /// <summary>The terms for what can't be had and doesn't say why, for what is too far away, and for a click on a handle.</summary>
    public const string NOT_NOW = "Desk_NotNow",
        OUT_OF_REACH = "Desk_OutOfReach",
        KEEP_IT_DOWN = "Desk_KeepItDown";

    /// <summary>The term for a handle that is worked against its stop or across its way.</summary>
    public const string OTHER_WAY = "Desk_OtherWay";

    const float LOOKING_AWAY = 8; // degrees
    const float SECONDS_AT_NOTHING = 2.5f; // that a refusal lasts which is about no thing

    // The term of why the last key did nothing, if that still holds, and what the player looked at.
    string? _refusal;
    SceneObject? _refused;
    Vector3 _refusedWay;
    bool _isRefusalNew;
    float _refusalSeconds;

    /// <summary>Says why a key did nothing, until the player presses another or looks elsewhere, or a hand gets something done.</summary>
    public void Refuse(string term) => (_refusal, _isRefusalNew) = (term, true);

    /// <summary>A hand has taken something, moved it or let it go, so that nothing is left to refuse.</summary>
    public void Withdraw() => _refusal = null;

    /// <param name="target">What the player looks at.</param>
    /// <param name="way">The way that the player looks.</param>
    /// <param name="acts">A key was pressed in this tick.</param>
    public void AddRefusal(SceneObject? target, Vector3 way, bool acts, float seconds)
    {
        _refusalSeconds += seconds;
        if (_isRefusalNew)
            (_refused, _refusedWay, _isRefusalNew, _refusalSeconds) = (target, way, false, 0);
        else if (
            acts
            || (target is not null && target != _refused)
            || (_refused is null && _refusalSeconds > SECONDS_AT_NOTHING)
            || Vectors.Angle(way, _refusedWay) > LOOKING_AWAY
        )
            Withdraw();

        // The game gives a reason, which says more.
        if (_refusal is NOT_NOW or OUT_OF_REACH or KEEP_IT_DOWN && line.HasWords)
            Withdraw();

        if (_refusal is not null)
            line.Add(new KeyHint(_refusal, HintIcon.None), HintPriority.Prompt);
    }

    /// <param name="hand">The hand whose handle the mouse works. Null while the mouse turns a thing.</param>
    public void AddMouseHints(DeskHand? hand)
    {
        var drag = hand?.Drag;
        // A door is held open for the other hand to put something in.
        if (hand?.Other.Click == ClickAction.Seat)
            AddClick(hand.Other);

        if (drag is { IsOnlyHeld: true })
        {
            line.Add(KeyHint.Hold(hand!.Button, "Desk_KeepHolding"), HintPriority.Primary);
            return;
        }

        line.Add(
            new KeyHint(
                drag is null ? "Desk_Turn"
                    : drag.IsCrank ? "Desk_Circle"
                    : "Desk_Move",
                HintIcon.Mouse
            ),
            HintPriority.Primary
        );
        if (drag is { HasRests: false })
            line.Add(new KeyHint("Desk_MoveFinely", HintIcon.Wheel), HintPriority.Secondary);
    }

    /// <param name="hand">The hand that the keys go to.</param>
    /// <param name="offer">What the use key would do, which may concern the other hand.</param>
    public void AddHandHints(DeskHand hand, UseOffer offer)
    {
        AddClick(hand);
        if (hand.Click == ClickAction.GripPair && hand.Other.Click == ClickAction.GripPair)
        {
            AddClick(hand.Other);
            return;
        }

        if (hand.IsEmpty && hand.Other.IsEmpty && hand.Click is ClickAction.Take or ClickAction.Fetch)
            line.Add(KeyHint.Tap(hand.Other.Button, "Desk_TakeLeft"), HintPriority.Secondary);

        AddUse(
            hand,
            offer,
            KeyHint.Tap(DesktopAction.Use, ""),
            hand.IsEmpty && offer.Action == UseAction.TakeOff ? HintPriority.Background : HintPriority.Primary
        );
        // With two things to use, the key alone goes to the hand that was used last.
        if (hand is { Load: not null, Other.Load: not null } && hand.FindUse() == offer)
            AddUse(hand.Other, hand.Other.FindUse(), new KeyHint("", HintIcon.HoldAndUse, hand.Other.Button), HintPriority.Secondary);

        if (
            !hand.IsEmpty
            && (hand.Other.Click != ClickAction.Touch || hand.TouchTerm is not null || hand.Other.IsAddressing)
            && hand.Click is not (ClickAction.PushWithOther or ClickAction.Push or ClickAction.NoFreeHand)
        )
            AddClick(hand.Other, HintPriority.Secondary);

        if (
            hand is { Load: not null, IsClickFar: false }
            && hand.Click is not (ClickAction.PushWithOther or ClickAction.NoFreeHand or ClickAction.HoldOut)
        )
            line.Add(KeyHint.Hold(hand.Button, "Desk_HoldTo"), HintPriority.Secondary);
    }

    /// <summary>Adds what the player can do wherever they look. Call it last, since a crowded line can do without.</summary>
    /// <param name="canThrow">The throw key means this hand.</param>
    /// <inheritdoc cref="AddHandHints"/>
    public void AddLastingHints(DeskHand hand, AimState aim, bool canThrow)
    {
        // Looking at something near, one holds a thing to it; looking far, one throws.
        if (hand.Load is not null && canThrow)
            line.Add(
                KeyHint.Tap(DesktopAction.Throw, NameHand(hand, "Desk_Throw", "Desk_ThrowLeft", "Desk_ThrowRight")),
                hand.IsClickFar ? HintPriority.Primary : HintPriority.Secondary
            );

        if (hand.Load is not null || hand.Worn is not null)
            line.Add(KeyHint.Hold(DesktopAction.TurnHand, "Desk_Turn"), hand.Load is null ? HintPriority.Primary : HintPriority.Background);
        else if (aim == AimState.OutOfReach && hand.CanStepCloser)
            line.Add(new KeyHint("Desk_StepCloser", HintIcon.Steps), HintPriority.Secondary);
        else if (aim is AimState.OutOfReach or AimState.Nothing)
            line.Add(new KeyHint("Desk_Step", HintIcon.Steps), HintPriority.Background);
    }

    /// <param name="keys">The hint without its words.</param>
    void AddUse(DeskHand hand, UseOffer offer, KeyHint keys, HintPriority priority)
    {
        if (UseTerm(offer) is { } term)
            line.Add(keys with { Term = term, LacksHand = hand.LacksOtherHand(offer) }, priority);
    }

    void AddClick(DeskHand hand, HintPriority priority = HintPriority.Primary)
    {
        if (hand.Drag is { } drag)
        {
            if (hand.LetsGoByClick && hand.Holds(drag.Owner))
                line.Add(KeyHint.Tap(hand.Button, "Desk_LetGo"), priority);

            if (drag.Owner.Get<HandlePair>() is not null)
                line.Add(KeyHint.Hold(hand.Button, "Desk_KeepHolding"), priority);
            else if (!drag.IsStuck)
                line.Add(new KeyHint("Desk_Move", HintIcon.Wheel), priority);

            return;
        }

        switch (hand.Click)
        {
            case ClickAction.None or ClickAction.Touch when hand.IsAddressing:
                line.Add(KeyHint.Tap(hand.Button, "Desk_Talk"), priority);
                break;
            case ClickAction.GripPair:
                line.Add(KeyHint.Hold(hand.Button, hand.Arm.IsRight ? "Desk_GripRight" : "Desk_GripLeft"), priority);
                break;
            case ClickAction.Work when hand.HandleTerm is { } term:
                line.Add(KeyHint.Tap(hand.Button, term), priority);
                line.Add(KeyHint.Hold(hand.Button, "Desk_Work"), HintPriority.Secondary);
                break;
            case ClickAction.Work when hand.HoldTerm is { } term:
                line.Add(KeyHint.Hold(hand.Button, term), priority);
                break;
            case ClickAction.Work when hand.WheelTerm is null:
                line.Add(KeyHint.Hold(hand.Button, "Desk_Touch"), HintPriority.Background);
                break;
            case ClickAction.Work:
                line.Add(KeyHint.Hold(hand.Button, "Desk_Work"), priority);
                if (hand.WheelTerm is { } wheelTerm)
                    line.Add(new KeyHint(wheelTerm, HintIcon.Wheel), HintPriority.Secondary);

                break;
            case ClickAction.Clench:
                line.Add(KeyHint.Hold(hand.Button, "Desk_Clench"), priority);
                break;
            case ClickAction.Touch when hand.TouchTerm is { } term:
                line.Add(KeyHint.Hold(hand.Button, term), HintPriority.Prompt);
                break;
            case ClickAction.Push or ClickAction.Touch when hand.IsButtonDead:
                break;
            case ClickAction.Touch:
                line.Add(KeyHint.Hold(hand.Button, "Desk_Touch"), HintPriority.Background);
                break;
            case ClickAction.PushWithOther:
                AddClick(hand.Other, priority);
                break;
            case ClickAction.NoFreeHand:
                var wanted = hand.HandleTerm is { } clickTerm
                    ? KeyHint.Tap(hand.Button, clickTerm)
                    : KeyHint.Hold(hand.Button, hand.TouchTerm ?? hand.HoldTerm ?? "Desk_Move");
                line.Add(wanted with { LacksHand = true }, priority);
                break;
            case ClickAction.HoldOut when hand.IsHeldOutInVain:
                break;
            case ClickAction.HoldOut:
                line.Add(KeyHint.Hold(hand.Button, "Desk_HoldOut"), priority);
                break;
            case ClickAction.Drop:
                line.Add(KeyHint.Tap(hand.Button, ClickTerm(hand)), HintPriority.Background);
                break;
            case ClickAction.TooFarToPut when hand.IsSeatUnreachable:
                line.Add(new KeyHint("Desk_TooFarToPut", HintIcon.None), priority);
                break;
            case ClickAction.OpenFirst or ClickAction.DoesNotFit:
            case ClickAction.TooFarToPut or ClickAction.OutOfReach when line.Contains("Desk_StepCloser") || !hand.CanStepCloser:
            case ClickAction.TooFarToPut or ClickAction.OutOfReach when hand.IsTargetForOther:
                break;
            case ClickAction.TooFarToPut or ClickAction.OutOfReach:
                line.Add(new KeyHint("Desk_StepCloser", HintIcon.Steps), HintPriority.Secondary);
                break;
            case not ClickAction.None:
                line.Add(KeyHint.Tap(hand.Button, ClickTerm(hand)), priority);
                break;
        }
    }

    static string ClickTerm(DeskHand hand) =>
        hand.Click switch
        {
            ClickAction.Take => "Desk_Take",
            ClickAction.Fetch => "Desk_Fetch",
            ClickAction.Put => NameHand(hand, "Desk_Put", "Desk_PutLeft", "Desk_PutRight"),
            ClickAction.Seat or ClickAction.StepToSeat => NameHand(hand, "Desk_PutIn", "Desk_PutInLeft", "Desk_PutInRight"),
            ClickAction.Drop or ClickAction.DropThere => NameHand(hand, "Desk_Drop", "Desk_DropLeft", "Desk_DropRight"),
            _ => "Desk_Push",
        };

    /// <summary>With both hands full, the two buttons would say the same.</summary>
    static string NameHand(DeskHand hand, string plain, string left, string right) =>
        hand.Other.Load is null ? plain
        : hand.Arm.IsRight ? right
        : left;

    static string? UseTerm(UseOffer use) =>
        use.Action switch
        {
            UseAction.Eat => "Desk_Eat",
            UseAction.Shake => "Desk_Shake",
            UseAction.Pour => "Desk_Pour",
            UseAction.Open => use.Usable!.Term ?? "Desk_Open",
            UseAction.Shut => "Desk_Shut",
            UseAction.Turn => "Desk_TurnKnob",
            UseAction.TakeFrom => use.Usable!.Term ?? "Desk_TakeFrom",
            UseAction.Strike => "Desk_Strike",
            UseAction.Stroke => "Desk_Stroke",
            UseAction.PutOn => "Desk_PutOn",
            UseAction.TakeOff => "Desk_TakeOff",
            _ => null,
        };
}
