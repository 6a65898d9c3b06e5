/// <summary>
/// The voice with which a character makes remarks. It ends one remark before it begins the next, repeats none within ten seconds, and gives
/// way to the trees of a <see cref="TalkingCharacter"/>. A remark goes by itself, or sooner if the player has read it.
/// <code>
/// var speaker = RemarkSpeaker.Place(guard, Guard.Row, new Speaker(Locator("guard_bubble")));
/// ChannelRelay.On(metalFound).Call(speaker.Remarks("Metal", count: 3));       // the terms Guard_Metal1_Line to Guard_Metal3_Line, in turn
/// </code>
/// </summary>
internal sealed class RemarkSpeaker : Component
{
    /// <summary>Seconds that even a short hint stands once it is typed.</summary>
    public const float MIN_READING_TIME = 6;

    /// <summary>Seconds in which no remark is repeated.</summary>
    public const float REPEAT_PAUSE = 10;

    const float PATIENCE = 4; // seconds that a remark waits for the one before it, once that is typed
    const float MOUTH_FADE_TIME = 0.1f; // seconds

    /// <summary>Metres from the player beyond which a remark is cut short, so that nobody talks from another room.</summary>
    internal float _earshot = float.PositiveInfinity;

    readonly Dictionary<TextTreeController, float> _lastSaid = [];
    readonly Dictionary<TextTreeController, Func<bool>> _reasons = [];
    RemarkDismissal? _dismissal;
    CharacterBase? _character;
    Speaker _speaker = null!;
    string _name = "";
    TextTreeController? _speaking;
    TextTreeController? _next;
    float _nextExpires,
        _typedAt;

    public bool IsTalking => _speaking is { IsActive: true };

    /// <summary>The last remark still stands, or won't be repeated yet. Whoever asks for it now gets no answer.</summary>
    public bool HasJustSpoken => IsTalking || (_speaking is not null && !MayRepeat(_speaking));

    bool IsCharacterTalking => _character is TalkingCharacter character && character.IsTalking();

    /// <param name="row">What the character was placed from. Its name begins the terms.</param>
    public static RemarkSpeaker Place(CharacterBase character, CharacterRow row, Speaker speaker) =>
        character.Object.Add(
            new RemarkSpeaker
            {
                _character = character,
                _name = row.Name,
                _speaker = speaker.For(character, row) with { RemarkTime = MIN_READING_TIME },
            }
        );

    /// <summary>Places a voice without a body, such as a loudspeaker's.</summary>
    /// <param name="name">Begins the terms.</param>
    public static RemarkSpeaker Place(SceneObject owner, string name, Speaker speaker) =>
        owner.Add(new RemarkSpeaker { _name = name, _speaker = speaker with { RemarkTime = MIN_READING_TIME } });

    /// <summary>
    /// Makes an operation that says some remarks, each in turn. One alone has the term NAME_key_Line, several NAME_key1_Line and so on.
    /// </summary>
    /// <param name="reason">Once this no longer holds, the remark is dropped or cut short.</param>
    /// <param name="at">Where else than usual the bubble appears.</param>
    public Action Remarks(string key, int count = 1, Func<bool>? reason = null, Transform? at = null) =>
        RemarksInTurn(count == 1 ? [key] : [.. Enumerable.Range(1, count).Select(number => $"{key}{number}")], reason, at);

    /// <summary>Makes an operation that says the remarks NAME_key_Line in turn.</summary>
    /// <inheritdoc cref="Remarks"/>
    public Action RemarksInTurn(string[] keys, Func<bool>? reason = null, Transform? at = null)
    {
        var speaker = at is null ? _speaker : _speaker with { At = at, Elsewhere = [] };
        var remarks = new TextTreeController[keys.Length];
        for (var i = 0; i < keys.Length; i++)
        {
            var remark = remarks[i] = speaker.Place(new TextTreeData { Name = $"{_name}_{keys[i]}" }.Remark("Line"));
            if (reason is not null)
                _reasons[remark] = reason;

            (_dismissal ??= AddDismissal()).Watch(remark);

            // Under the speaker's object, so that they end with it.
            ChannelRelay.On(remark.OnTextBoxStarted).Call(() => SetMouthActive(true)).Under(Object);
            ChannelRelay.On(remark.LineFinishedTyping).Call(() => _typedAt = Time.Now).Under(Object);
            ChannelRelay.On(remark.OnTextBoxEnded).Call(() => SetMouthActive(false)).Under(Object);
        }

        var turn = 0;
        return () =>
        {
            if (Say(remarks[turn]))
                turn = (turn + 1) % keys.Length;
        };
    }

    /// <summary>
    /// Makes an operation that answers each failure of the player's with NAME_key_Line, which gives nothing away. From the third failure
    /// on, NAME_keyAdvice_Line takes its place and tells what would help.
    /// </summary>
    /// <inheritdoc cref="Remarks"/>
    public Action Answers(string key, Func<bool>? reason = null, Transform? at = null)
    {
        var (answer, advice, failures) = (
            Remarks(key, reason: reason, at: at),
            Remarks($"{key}Advice", reason: reason, at: at),
            new FailureCount()
        );
        return () => (failures.Add() ? advice : answer)();
    }

    /// <summary>Breaks off what is being said, and drops what waits to be.</summary>
    public void Stop()
    {
        _next = null;
        if (IsTalking)
            _speaking!.CancelTextTree();
    }

    protected override void OnTick()
    {
        DropOutdated();
        if (_speaking is { IsActive: true } && _speaking.GetActiveTextBox() is { } bubble)
        {
            _character?.CharacterAnim.SetFloat(
                AnimHashIDs.MOUTH_FLAP_AMOUNT_FLOAT,
                TalkingCharacterAnim.MOUTH_FLAP_AMOUNT_MULTIPLIER * bubble.GetVoiceAmplitude()
            );
            // While another remark waits, this one stays only for the usual time.
            if (Time.Now <= _typedAt)
                _nextExpires = Time.Now + PATIENCE;
            else if (_next is not null && Time.Now > _typedAt + TextBoxSkinData.REMARK_TIME)
                _speaking.TryAdvanceLine();
        }
        else if (_next is not null && !IsCharacterTalking)
        {
            SayNext();
        }
    }

    protected override void OnDisable() => Stop();

    RemarkDismissal AddDismissal()
    {
        var dismissal = Object.Add(new RemarkDismissal());
        // From now on, or a remark that was shut at once would soon be back.
        dismissal.OnDismissed.AddCallback(remark => _lastSaid[remark] = Time.Now);
        return dismissal;
    }

    /// <returns>Whether the remark is said now, or as soon as the one before it is over.</returns>
    bool Say(TextTreeController remark)
    {
        if (!IsActive || (IsTalking && remark == _speaking) || !MayRepeat(remark))
            return false;

        (_next, _nextExpires) = (remark, Time.Now + PATIENCE);
        if (!IsTalking && !IsCharacterTalking)
            SayNext();

        return true;
    }

    void SayNext()
    {
        var remark = _next!;
        if (Time.Now > _nextExpires)
        {
            _next = null;
            return;
        }

        remark.StartTextBox();
        if (!remark.IsActive)
            return;

        _speaking = remark;
        _next = null;
        _lastSaid[remark] = Time.Now;
        _typedAt = float.PositiveInfinity;
    }

    void DropOutdated()
    {
        if (_next is not null && IsOutdated(_next))
            _next = null;

        if (
            !IsTalking
            || _speaking!.GetActiveTextBox() is not { IsClosing: false } bubble
            || !(IsOutdated(_speaking) || IsCharacterTalking || IsFar(bubble))
        )
            return;

        _speaking.StopTextBox();
        _lastSaid.Remove(_speaking);
    }

    bool MayRepeat(TextTreeController remark) => !_lastSaid.TryGetValue(remark, out var time) || Time.Now >= time + REPEAT_PAUSE;

    bool IsFar(TextBox bubble) =>
        Vector3.Distance(bubble.Transform.Position, Headset.HeadCamera?.Transform.Position ?? bubble.Transform.Position) > _earshot;

    bool IsOutdated(TextTreeController remark) => _reasons.TryGetValue(remark, out var reason) && !reason();

    void SetMouthActive(bool isActive) =>
        _character?.CharacterAnim.BlendLayerWeight(AnimHashIDs.Layers.MOUTH_FLAP, isActive ? 1 : 0, MOUTH_FADE_TIME);
}
