/// <summary>A talking character's animator wrapper: follows its trees with the talking states, and its voice with the mouth.</summary>
internal class TalkingCharacterAnim : CharacterAnim
{
    public const float MOUTH_FLAP_DAMP_TIME = 0.01f; // seconds
    public const float MOUTH_FLAP_AMOUNT_MULTIPLIER = 1.5f;
    /// <summary>
    /// UpdateMouthFlap adds one sample each time it resumes, so a larger buffer gives a smoother
    /// but later mouth.
    /// </summary>
    public const int MOUTH_FLAP_VALUE_BUFFER_SIZE = 10;

    const float MOUTH_FLAP_FADE_TIME = 0.15f; // seconds

    /// <summary>
    /// Holds levels already multiplied, and is used as a ring: a new sample overwrites the oldest.
    /// </summary>
    readonly float[] _mouthFlapValueBuffer = new float[MOUTH_FLAP_VALUE_BUFFER_SIZE];
    TalkingCharacter? _TalkingCharacter;
    TextTreeController[] _TextTreeControllers = [];
    /// <summary>
    /// Set by Follow alone, so that it always names the tree that holds this object's callbacks.
    /// Null between trees.
    /// </summary>
    TextTreeData? _followedTree;
    TextTreeController? _speakingController;
    Routine? _mouthFlapRoutine;
    int _mouthFlapValueBufferIndex;
    /// <summary>
    /// Guards against adding the same callbacks twice, as both Init and OnEnable subscribe.
    /// </summary>
    bool _subscribedToTreesStart,
        _hasMouthFlapAmountParam,
        _hasConversationParam;

    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.IS_TALKING_BOOL,
            AnimHashIDs.START_TALKING_TRIGGER,
            AnimHashIDs.MOVE_TO_NEXT_LINE_TRIGGER,
            AnimHashIDs.HAS_ACTION_ANIM_BOOL,
            AnimHashIDs.TALKING_ACTION_INDEX_INT,
            AnimHashIDs.TALKING_IDLE_INDEX_INT,
        ];

    public void Init(TalkingCharacter talkingCharacter, TextTreeController[] controllers)
    {
        // Must come before the fields change, as the callbacks are removed from the controllers in
        // the old array. It also resets the flag: if OnEnable ran before Init, it subscribed to an
        // empty array, and the next call would otherwise return early and leave the new
        // controllers unheard.
        SubscribeToTreesStart(false);
        (_TalkingCharacter, _TextTreeControllers) = (talkingCharacter, controllers);
        SubscribeToTreesStart(true);
    }

    /// <summary>Moves the mouth by this controller's voice until it ends.</summary>
    public void BeginUpdatingMouthFlap(TextTreeController textTreeController)
    {
        // A queue starts its next tree before the running routine has seen the last one end, so that routine takes over.
        _speakingController = textTreeController;
        if (_hasMouthFlapAmountParam && Object.ActiveInHierarchy)
            StartOnce(ref _mouthFlapRoutine, UpdateMouthFlap());
    }

    public void SetIsInConversation(bool inConversation)
    {
        // The parameter is optional, so an animator without it is left alone.
        if (_hasConversationParam)
            SetBool(AnimHashIDs.IS_IN_CONVERSATION_BOOL, inConversation);
    }

    /// <summary>
    /// The flag stays up until the next tree starts, or until a tree ends with none queued.
    /// </summary>
    public void InterruptTalking() => SetBool(AnimHashIDs.WAS_TALKING_INTERRUPTED_BOOL, true);

    /// <param name="amount">The voice's level, 0 to 1. The mouth follows the mean of the last ten.</param>
    public void SetMouthFlapAmount(float amount)
    {
        // Not clamped: a level of 1 is stored as 1.5.
        _mouthFlapValueBuffer[_mouthFlapValueBufferIndex] = MOUTH_FLAP_AMOUNT_MULTIPLIER * amount;
        SetMouthFlapValueBufferIndex(_mouthFlapValueBufferIndex + 1);
        // The mean takes in all ten slots, empty ones too, so the mouth opens gradually. After a
        // clear, a level of 0.4 is stored as 0.6 and gives a mean of 0.06.
        GetAnimator()?.SetFloat(AnimHashIDs.MOUTH_FLAP_AMOUNT_FLOAT, _mouthFlapValueBuffer.Average(), MOUTH_FLAP_DAMP_TIME, Time.Delta);
    }

    /// <summary>
    /// The index can stay where it is, since the mean doesn't depend on the order of the slots.
    /// </summary>
    public void ClearMouthFlapAmountBuffer() => Array.Clear(_mouthFlapValueBuffer);

    /// <summary>
    /// Wraps after the last slot: 9 + 1 = 10 becomes 0. Callers pass zero or more.
    /// </summary>
    public void SetMouthFlapValueBufferIndex(int index) => _mouthFlapValueBufferIndex = index < MOUTH_FLAP_VALUE_BUFFER_SIZE ? index : 0;

    public void ToggleMouthFlapLayer(bool enabled) =>
        BlendLayerWeight(AnimHashIDs.Layers.MOUTH_FLAP, enabled ? 1 : 0, MOUTH_FLAP_FADE_TIME);

    public void SetUpTalkingAnimVars(TextTreeData.Animations anims)
    {
        SetBool(AnimHashIDs.HAS_ACTION_ANIM_BOOL, anims.hasActionAnim);
        // Without an action the animator keeps the index of an earlier line, beside a flag that is
        // now false.
        if (anims.hasActionAnim)
            SetInteger(AnimHashIDs.TALKING_ACTION_INDEX_INT, anims.actionAnimIndex);

        SetInteger(AnimHashIDs.TALKING_IDLE_INDEX_INT, anims.idleAnimIndex);
    }

    /// <summary>Whether the animator's choosers have the states that a line asks for.</summary>
    public bool CanPlay(TextTreeData.Animations anims) =>
        (GetAnimator()?.FindBehaviours<TalkAnimSMB>() ?? []).All(chooser =>
            chooser._type == TalkAnimSMB.Type.TalkActions
                ? !anims.hasActionAnim || chooser.HasEntry(anims.actionAnimIndex)
                : chooser.HasEntry(anims.idleAnimIndex)
        );

    public override void OnHitByObject(BodyCollisionPayload payload)
    {
        base.OnHitByObject(payload);
        InterruptTalking();
    }

    protected override void CheckForParameters(IReadOnlyList<AnimatorParameter> parameters)
    {
        base.CheckForParameters(parameters);
        // These two are looked up here instead of being listed in RequiredParameters, because the
        // class can do without them.
        _hasMouthFlapAmountParam = Contains(parameters, AnimHashIDs.MOUTH_FLAP_AMOUNT_FLOAT);
        _hasConversationParam = Contains(parameters, AnimHashIDs.IS_IN_CONVERSATION_BOOL);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        SubscribeToTreesStart(true);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        SubscribeToTreesStart(false);
        // The tree's end won't be heard, and the character would wake up gesturing.
        if (_followedTree is not null)
            OnTextTreeComplete(_followedTree);
    }

    protected virtual void OnTextTreeStarted(TextTreeData tree)
    {
        // Also lets go of a tree that is still followed, so that two trees never drive the
        // animator at once.
        Follow(tree);
        SetBool(AnimHashIDs.WAS_TALKING_INTERRUPTED_BOOL, false);
        // ElementAtOrDefault doesn't throw when the current index lies outside the lines.
        SetUpTalkingAnimVars(tree.TextLines.ElementAtOrDefault(tree.CurrentLineIndex).Animations);
        SetBool(AnimHashIDs.IS_TALKING_BOOL, true);
        // Comes last, so that the transition it fires finds the flags and indices of this line
        // already set.
        SetTrigger(AnimHashIDs.START_TALKING_TRIGGER);
    }

    protected virtual void OnTextTreeAdvanced(TextTreeData.Animations anims)
    {
        SetUpTalkingAnimVars(anims);
        SetTrigger(AnimHashIDs.MOVE_TO_NEXT_LINE_TRIGGER);
    }

    /// <summary>Also called for a cancelled tree.</summary>
    protected virtual void OnTextTreeComplete(TextTreeData tree)
    {
        // Leaves _followedTree null, so a later OnDisable doesn't run this cleanup again.
        Follow(null);
        // With another tree queued the character goes on counting as talking, which avoids a drop
        // to idle between the two. A character that is still null, before Init, counts as having
        // no queue.
        if (_TalkingCharacter?.HasQueuedTextTrees() != true)
        {
            SetBool(AnimHashIDs.IS_TALKING_BOOL, false);
            SetBool(AnimHashIDs.WAS_TALKING_INTERRUPTED_BOOL, false);
            SetInteger(AnimHashIDs.TALK_STATE_TRACKER_INT, -1);
        }

        // A trigger that no transition has used up would stay set and fire in the next
        // conversation.
        ResetTrigger(AnimHashIDs.START_TALKING_TRIGGER);
        ResetTrigger(AnimHashIDs.MOVE_TO_NEXT_LINE_TRIGGER);
        ToggleMouthFlapLayer(false);
    }

    /// <summary>
    /// The layer comes up with the typing but goes down with the voice, which may outlast the text.
    /// </summary>
    protected virtual void OnLineStartedTyping() => ToggleMouthFlapLayer(true);

    /// <summary>
    /// Subscribed although it is empty, so a subclass can react by overriding it.
    /// </summary>
    protected virtual void OnLineFinishedTyping() { }

    protected virtual void OnLineFinishedVO() => ToggleMouthFlapLayer(false);

    void Follow(TextTreeData? tree)
    {
        // The old callbacks go before the field is overwritten, as the field is the way to reach
        // the old tree. Null just stops following, and passing the same tree again doesn't double
        // its callbacks.
        _followedTree?.OnTreeComplete.RemoveCallback(OnTextTreeComplete);
        _followedTree?.OnTreeCanceled.RemoveCallback(OnTextTreeComplete);
        _followedTree?.OnTreeAdvanced.RemoveCallback(OnTextTreeAdvanced);
        _followedTree = tree;
        tree?.OnTreeComplete.AddCallback(OnTextTreeComplete);
        tree?.OnTreeCanceled.AddCallback(OnTextTreeComplete);
        tree?.OnTreeAdvanced.AddCallback(OnTextTreeAdvanced);
    }

    void SubscribeToTreesStart(bool subscribe)
    {
        if (_subscribedToTreesStart == subscribe)
            return;

        _subscribedToTreesStart = subscribe;
        foreach (var controller in _TextTreeControllers)
        {
            if (subscribe)
            {
                controller.TextTree.OnTreeStarted.AddCallback(OnTextTreeStarted);
                controller.LineStartedTyping.AddCallback(OnLineStartedTyping);
                controller.LineFinishedTyping.AddCallback(OnLineFinishedTyping);
                controller.LineFinishedVO.AddCallback(OnLineFinishedVO);
            }
            else
            {
                controller.TextTree.OnTreeStarted.RemoveCallback(OnTextTreeStarted);
                controller.LineStartedTyping.RemoveCallback(OnLineStartedTyping);
                controller.LineFinishedTyping.RemoveCallback(OnLineFinishedTyping);
                controller.LineFinishedVO.RemoveCallback(OnLineFinishedVO);
            }
        }
    }

    IEnumerator UpdateMouthFlap()
    {
        // The field is read afresh on each pass, which lets BeginUpdatingMouthFlap hand a running
        // routine to another controller. A controller that is no longer active still counts while
        // its voice plays.
        while (
            _speakingController is { } controller
            && (controller.IsActive || controller.IsPlayingVO())
            && controller.GetActiveTextBox() is { } textBox
        )
        {
            SetMouthFlapAmount(textBox.GetVoiceAmplitude());
            yield return null;
        }

        // Keeps the old voice out of the next mean. This writes nothing to the animator, so it is
        // the layer's fade that takes the movement off the face.
        ClearMouthFlapAmountBuffer();
        ToggleMouthFlapLayer(false);
    }
}
