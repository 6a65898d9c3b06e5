/// <summary>
/// The reactor's keypad. Its code is a row of symbols, another one in each saved game. The right code unlocks it for good; a wrong one
/// blinks and clears the readout, as a long pause in the middle of a wrong one may do.
/// </summary>
internal sealed class ReactorRoomAccessPanel : StateMachine
{
    const float UNLOCK_DELAY = 0.5f; // seconds
    const float PATIENCE = 12; // seconds between two keys of a code
    const int NONE = -1;

    /// <summary>A button's place in this list is the number of its symbol.</summary>
    internal required ReactorRoomAccessPanelButton[] _Buttons;

    internal required Sprite _EmptyReadoutSprite;

    /// <summary>One for each symbol of the code.</summary>
    internal required SpriteRenderer[] _SequenceReadoutRenderers;

    /// <summary>Whether a long pause clears an unfinished code.</summary>
    internal bool _forgetsUnfinishedCode = true;

    internal float _failRoutineDuration = 2; // seconds
    internal int _failRoutineBlinkCount = 6;
    internal readonly Delegates _Delegates = new();

    AccessPanelButton[] _accessPanelButtons = [];
    int[] _inputSequence = [];
    int _inputSequenceIndex;

    public enum State
    {
        Locked = 0,
        Unlocked = 1,
    }

    /// <summary>The keypad's object, for whoever looks it up.</summary>
    public static VXInstanceIDData InstanceID => NamedAssets.Asset<VXInstanceIDData>("SpaceStation_AccessPanel");

    /// <summary>Runs with the button's index after every push, once a complete code has been tested.</summary>
    public static VXCallback<int> OnButtonPushed => Run.Get<Shared>().ButtonPushed;

    /// <summary>The code: indices of buttons, no two alike. It is drawn when the level is created.</summary>
    public int[] Sequence { get; private set; } = [];

    /// <summary>How many symbols of a code the readout shows.</summary>
    public int EnteredCount => _inputSequenceIndex;

    public Sprite GetButtonSprite(int index) => _Buttons[index].ButtonSprite;

    /// <summary>Enters the code again, so that a restored panel shows it and opens the door.</summary>
    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        if (stateIndex != (int)State.Unlocked)
            return;

        foreach (var index in Sequence)
            _accessPanelButtons[index].ActivateButton();
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnCreate()
    {
        base.OnCreate();
        var length = _SequenceReadoutRenderers.Length;
        _accessPanelButtons = [.. _Buttons.Select((button, index) => new AccessPanelButton(this, button, index))];
        _inputSequence = new int[length];
        ResetInputSequence();
        var seed = TextHash.Of(SlotPuzzle.Device + SlotPuzzle.Begun + Object.Name + LevelManager.instance?.ActiveLevel?.Name);
        Sequence = SlotPuzzle.DrawDistinct(length, _Buttons.Length, seed);
        ClearReadoutSprites();
    }

    protected override void OnEnable()
    {
        foreach (var button in _accessPanelButtons)
            button.SubscribeToButtonEvents(true);

        Hear(LevelRestorer.Restored, LockIfSolved);
        Hear(WindowDrawingAstronautBehavior.OnFirstStroke, ForgetCode);
    }

    protected override void OnDisable()
    {
        foreach (var button in _accessPanelButtons)
            button.SubscribeToButtonEvents(false);
    }

    /// <summary>
    /// Keys ignore changes of their selectability while the level starts, so those of a restored panel are locked afterwards.
    /// </summary>
    void LockIfSolved()
    {
        if (CurrentStateIndex == (int)State.Unlocked)
            SetAllButtonsSelectable(false);
    }

    void ButtonPushed(int buttonIndex)
    {
        _inputSequence[_inputSequenceIndex] = buttonIndex;
        SetReadoutSprite(_inputSequenceIndex, GetButtonSprite(buttonIndex));
        CancelCalls(ForgetCode);
        if (_forgetsUnfinishedCode)
            CallLater(ForgetCode, PATIENCE);

        SetInputSequenceIndex(_inputSequenceIndex + 1);
        OnButtonPushed.Run(buttonIndex);
    }

    void SetInputSequenceIndex(int index)
    {
        _inputSequenceIndex = index;
        if (index < _inputSequence.Length)
            return;

        CancelCalls(ForgetCode);
        SetAllButtonsSelectable(false);
        if (_inputSequence.AsSpan().SequenceEqual(Sequence))
        {
            SetState((int)State.Unlocked);
            StartRoutine(CorrectSequenceRoutine());
        }
        else
        {
            StartRoutine(IncorrectSequenceRoutine());
        }
    }

    /// <summary>
    /// Clears an unfinished code, so that the key that only asked for the code isn't part of it. What is right so far stays: the player may
    /// enter the code as it is being drawn.
    /// </summary>
    void ForgetCode()
    {
        var entered = _inputSequence.AsSpan(0, _inputSequenceIndex);
        if (Sequence.AsSpan().StartsWith(entered))
            return;

        foreach (var index in entered)
            _Buttons[index].PushButton.ForceDeactivate();

        ResetInputSequence();
        ClearReadoutSprites();
    }

    void ResetInputSequence()
    {
        Array.Fill(_inputSequence, NONE);
        _inputSequenceIndex = 0;
    }

    IEnumerator CorrectSequenceRoutine()
    {
        // The last button hears of its own push only after this, and would glow as pushed again.
        yield return null;
        foreach (var index in _inputSequence)
            _Buttons[index].SetCorrect();

        yield return VXYielders.WaitForSeconds(UNLOCK_DELAY);
        _Delegates.OnInputSequenceCorrect?.Invoke();
    }

    IEnumerator IncorrectSequenceRoutine()
    {
        foreach (var index in _inputSequence)
            _Buttons[index].BlinkIncorrect(_failRoutineDuration, _failRoutineBlinkCount);

        ResetInputSequence();
        _Delegates.OnInputSequenceIncorrect?.Invoke();
        yield return VXYielders.WaitForSeconds(_failRoutineDuration);
        SetAllButtonsSelectable(true);
        ClearReadoutSprites();
    }

    void SetReadoutSprite(int index, Sprite sprite) => _SequenceReadoutRenderers[index].Sprite = sprite;

    void ClearReadoutSprites()
    {
        foreach (var slot in _SequenceReadoutRenderers)
            slot.Sprite = _EmptyReadoutSprite;
    }

    void SetAllButtonsSelectable(bool selectable)
    {
        foreach (var button in _Buttons)
            button.PushButton.SetCanBeSelected(selectable);
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnInputSequenceCorrect,
            OnInputSequenceIncorrect;
    }

    sealed class AccessPanelButton(ReactorRoomAccessPanel panel, ReactorRoomAccessPanelButton button, int index)
    {
        bool _subscribedToButtonEvents;

        public void ActivateButton() => button.PushButton.Activate(null, sendActivationEvent: true);

        public void SubscribeToButtonEvents(bool subscribe)
        {
            if (subscribe == _subscribedToButtonEvents)
                return;

            _subscribedToButtonEvents = subscribe;
            if (subscribe)
                button.PushButton.OnActivate.Subscribe(OnButtonPushed);
            else
                button.PushButton.OnActivate.Unsubscribe(OnButtonPushed);
        }

        void OnButtonPushed() => panel.ButtonPushed(index);
    }

    sealed class Shared
    {
        public VXCallback<int> ButtonPushed { get; } = new();
    }
}
