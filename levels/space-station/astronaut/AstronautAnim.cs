/// <summary>Drives the astronaut's animator.</summary>
internal sealed class AstronautAnim : CharacterAnim
{
    /// <summary>
    /// Multiplied by the frame time: a frame of 0.02 seconds covers 0.2 of the remaining way. From
    /// 0.1 seconds on the share is capped at 1, so a long frame lands on the target and doesn't
    /// overshoot.
    /// </summary>
    const float BLEND_SPEED = 10; // share of the way per second

    /// <summary>
    /// May be left unset when the component is made; OnCreate then looks for the astronaut on the
    /// same object.
    /// </summary>
    [RequiredField]
    internal AstronautCharacter _Astronaut = null!;

    /// <summary>
    /// Read once in OnCreate. The lean is speed divided by this, so anything faster gives a full
    /// lean of 1.
    /// </summary>
    float _maxSpeed; // metres a second
    /// <summary>
    /// The direction last sent to the animator, from which the next blended step starts.
    /// </summary>
    Vector2 _currentIndicationDirection;
    /// <summary>
    /// _isMoving guards the start and end of a float movement and also keeps LeanIntoMovement
    /// running. _isPlayerNearCorrectPlunger is the value last sent.
    /// </summary>
    bool _isMoving,
        _isPlayerNearCorrectPlunger;
    Routine? _leaning;

    /// <summary>
    /// Adds to the parameters that the base class needs. Whatever a method here sets should be
    /// listed too, so a new parameter means a new entry.
    /// </summary>
    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.IS_PLAYER_LOOKING_BOOL,
            AnimHashIDs.IS_USING_JETPACK_BOOL,
            AnimHashIDs.LAND_IN_SPACE_STATION_TRIGGER,
            AnimHashIDs.HAND_PLAYER_PUZZLE_CUBE_TRIGGER,
            AnimHashIDs.IS_HOLDING_PUZZLE_CUBE_BOOL,
            AnimHashIDs.GRAB_PUZZLE_CUBE_TRIGGER,
            AnimHashIDs.WAVE_TRIGGER,
            AnimHashIDs.IS_FLOAT_MOVING_BOOL,
            AnimHashIDs.FLOAT_MOVEMENT_START_TRIGGER,
            AnimHashIDs.MOVE_LEFT_RIGHT_FLOAT,
            AnimHashIDs.MOVE_UP_DOWN_FLOAT,
            AnimHashIDs.IS_DRAWING_BOOL,
            AnimHashIDs.DRAWING_START_TRIGGER,
            AnimHashIDs.WINDOW_SYMBOL_INDEX_INT,
            AnimHashIDs.IS_TOUCHING_PLASMA_BALL_BOOL,
            AnimHashIDs.TOUCH_PLASMA_BALL_START_TRIGGER,
            AnimHashIDs.IS_POINTING_BOOL,
            AnimHashIDs.IS_INDICATING_FORMULA_BOOL,
            AnimHashIDs.INDICATE_FORMULA_TRIGGER,
            AnimHashIDs.INDICATE_FORMULA_LATERAL_FLOAT,
            AnimHashIDs.INDICATE_FORMULA_VERTICAL_FLOAT,
            AnimHashIDs.IS_PLAYER_NEAR_CORRECT_PLUNGER_BOOL,
            AnimHashIDs.IS_PLAYER_GRABBING_PLUNGER_BOOL,
            AnimHashIDs.IS_PLAYER_GRABBING_CORRECT_PLUNGER_BOOL,
            AnimHashIDs.PLUNGER_CORRECT_TRIGGER,
            AnimHashIDs.IS_FORMULA_CORRECT_BOOL,
            AnimHashIDs.FORMULA_CORRECT_TRIGGER,
            AnimHashIDs.DESIRED_PLUNGER_STATE_BOOL,
            AnimHashIDs.IS_HOLDING_ITEM_BOOL,
            AnimHashIDs.HOLD_ITEM_TRIGGER,
            AnimHashIDs.IS_HOLDING_OUT_HAND_BOOL,
            AnimHashIDs.HOLD_OUT_HAND_TRIGGER,
        ];

    public void SetPlayerLooking(bool isLooking) => SetBool(AnimHashIDs.IS_PLAYER_LOOKING_BOOL, isLooking);

    // ---- floating

    public void StartFloatMovement()
    {
        // Can be called repeatedly during one movement: the start trigger is set only on the first
        // call.
        if (_isMoving)
            return;

        _isMoving = true;
        SetBool(AnimHashIDs.IS_FLOAT_MOVING_BOOL, true);
        SetTrigger(AnimHashIDs.FLOAT_MOVEMENT_START_TRIGGER);
        // _isMoving has to be true by now, because the routine's loop ends as soon as it finds it
        // false.
        StartOnce(ref _leaning, LeanIntoMovement());
    }

    /// <summary>
    /// Stops the lean only indirectly: the routine sees the cleared flag at its next check and
    /// ends. The two lean floats keep the values they had last.
    /// </summary>
    public void CompleteFloatMovement()
    {
        if (!_isMoving)
            return;

        _isMoving = false;
        SetBool(AnimHashIDs.IS_FLOAT_MOVING_BOOL, false);
    }

    /// <summary>Points in the direction of <see cref="SetIndicationDirection"/>.</summary>
    public void SetPointing(bool isPointing) => SetBool(AnimHashIDs.IS_POINTING_BOOL, isPointing);

    public void Wave() => SetTriggerThenReset(AnimHashIDs.WAVE_TRIGGER);

    // ---- drawing, and touching a ball

    public void SetWindowDrawing(bool isDrawing) => Set(AnimHashIDs.IS_DRAWING_BOOL, isDrawing, AnimHashIDs.DRAWING_START_TRIGGER);

    public void SetWindowSymbolIndex(int index) => SetInteger(AnimHashIDs.WINDOW_SYMBOL_INDEX_INT, index);

    /// <summary>
    /// Goes through Set, so it may be called with true again and again while he touches the ball,
    /// without starting the gesture anew.
    /// </summary>
    public void SetTouchingPlasmaBall(bool isTouching) =>
        Set(AnimHashIDs.IS_TOUCHING_PLASMA_BALL_BOOL, isTouching, AnimHashIDs.TOUCH_PLASMA_BALL_START_TRIGGER);

    // ---- charades

    public void SetIsIndicatingFormula(bool isIndicating) =>
        Set(AnimHashIDs.IS_INDICATING_FORMULA_BOOL, isIndicating, AnimHashIDs.INDICATE_FORMULA_TRIGGER);

    /// <param name="target">Where the player's hand should go: 1 is right or away from the player.</param>
    public void SetIndicationDirection(Vector2 target, bool immediately)
    {
        // Without immediately, one call goes only part of the way, so the caller has to repeat it
        // each frame. With frames of 0.02 seconds, a target of 1 from 0 gives 0.2, then 0.36, and
        // so on.
        _currentIndicationDirection = immediately
            ? target
            : Vector2.Lerp(_currentIndicationDirection, target, Math.Min(1, Time.Delta * BLEND_SPEED));
        SetFloat(AnimHashIDs.INDICATE_FORMULA_LATERAL_FLOAT, _currentIndicationDirection.X);
        SetFloat(AnimHashIDs.INDICATE_FORMULA_VERTICAL_FLOAT, _currentIndicationDirection.Y);
    }

    public void SetIsPlayerNearCorrectPlunger(bool isNear)
    {
        // Passes on changes only. The field starts false, so a first call with false sends
        // nothing.
        if (isNear == _isPlayerNearCorrectPlunger)
            return;

        _isPlayerNearCorrectPlunger = isNear;
        SetBool(AnimHashIDs.IS_PLAYER_NEAR_CORRECT_PLUNGER_BOOL, isNear);
    }

    /// <summary>
    /// The two values are sent as given, on each call; the caller sees to it that they agree with
    /// each other.
    /// </summary>
    public void SetPlayerGrabbingPlunger(bool isGrabbingPlunger, bool isCorrectPlunger)
    {
        SetBool(AnimHashIDs.IS_PLAYER_GRABBING_PLUNGER_BOOL, isGrabbingPlunger);
        SetBool(AnimHashIDs.IS_PLAYER_GRABBING_CORRECT_PLUNGER_BOOL, isCorrectPlunger);
    }

    /// <summary>Nods at a plunger that was moved rightly, and goes on to the next.</summary>
    public void ApprovePlunger() => SetTriggerThenReset(AnimHashIDs.PLUNGER_CORRECT_TRIGGER);

    /// <summary>
    /// A formula that becomes wrong again clears the flag and any start trigger still waiting, so a
    /// later success can play the start afresh.
    /// </summary>
    public void SetIsFormulaCorrect(bool isCorrect) =>
        Set(AnimHashIDs.IS_FORMULA_CORRECT_BOOL, isCorrect, AnimHashIDs.FORMULA_CORRECT_TRIGGER);

    public void SetTargetPlungerDesiredState(bool isUp) => SetBool(AnimHashIDs.DESIRED_PLUNGER_STATE_BOOL, isUp);

    // ---- coming in with the cube

    public void SetUsingJetpack(bool isUsing) => SetBool(AnimHashIDs.IS_USING_JETPACK_BOOL, isUsing);

    public void LandInSpaceStation() => SetTrigger(AnimHashIDs.LAND_IN_SPACE_STATION_TRIGGER);

    /// <summary>
    /// The flag is set before the trigger, so the animator already knows that he holds the cube
    /// when the grab begins. The cube itself is attached later, by GrabCube_AE.
    /// </summary>
    public void GrabPuzzleCube()
    {
        SetHoldingPuzzleCube(true);
        SetTrigger(AnimHashIDs.GRAB_PUZZLE_CUBE_TRIGGER);
    }

    /// <summary>
    /// Sets the flag alone, without the grab animation, and can also clear it.
    /// </summary>
    public void SetHoldingPuzzleCube(bool isHolding) => SetBool(AnimHashIDs.IS_HOLDING_PUZZLE_CUBE_BOOL, isHolding);

    public void HandPlayerPuzzleCube() => SetTrigger(AnimHashIDs.HAND_PLAYER_PUZZLE_CUBE_TRIGGER);

    // ---- keeping things for thirty years

    public void SetHoldingItem(bool isHolding) => Set(AnimHashIDs.IS_HOLDING_ITEM_BOOL, isHolding, AnimHashIDs.HOLD_ITEM_TRIGGER);

    public void SetHoldingOutHand(bool isHoldingOut) =>
        Set(AnimHashIDs.IS_HOLDING_OUT_HAND_BOOL, isHoldingOut, AnimHashIDs.HOLD_OUT_HAND_TRIGGER);

    protected override void OnCreate()
    {
        // The astronaut has to be found before his speed is read. If there is none on the object,
        // creation fails at once with the object's name instead of a null reference later.
        base.OnCreate();
        _Astronaut ??= Object.Get<AstronautCharacter>() ?? throw new InvalidOperationException($"{Object.Name} is no astronaut");
        _maxSpeed = _Astronaut.MovementSettings.maxSpeed;
    }

    /// <summary>Sets a state that begins with a trigger, which must not be set again while the state lasts.</summary>
    void Set(int parameter, bool value, int startTrigger)
    {
        // The parameter still has its old value here, which is how a beginning is told from a
        // repetition. From false to true sets the trigger, true to true leaves it alone, and false
        // takes back a trigger that the animator hasn't used, so the state can't begin late.
        if (value && !GetBool(parameter))
            SetTrigger(startTrigger);
        else if (!value)
            ResetTrigger(startTrigger);

        // Must stay after the check above: set earlier, the parameter would already be true and
        // the trigger would never be set.
        SetBool(parameter, value);
    }

    /// <summary>
    /// Measures the movement from the change of position between frames, so it doesn't matter what
    /// moves the astronaut. Runs until CompleteFloatMovement clears _isMoving.
    /// </summary>
    IEnumerator LeanIntoMovement()
    {
        var (previous, lean) = (Transform.Position, Vector2.Zero);
        while (_isMoving)
        {
            // Waits before measuring, so there is a frame between the two positions.
            yield return null;
            // Nothing moves while time stands still.
            if (Time.Delta <= 0)
                continue;

            var position = Transform.Position;
            // The conjugate of a unit rotation is its inverse, so this turns the world velocity
            // into the astronaut's own directions. When he is turned by 180 degrees about the
            // vertical, a movement along world +X is one along his own -X.
            var velocity = Vector3.Transform((position - previous) / Time.Delta, Quaternion.Conjugate(Transform.Rotation));
            // Only sideways and vertical speed count; forward movement is dropped. Each axis is
            // limited by itself: with a maximum of 0.9, a speed of -0.45 gives -0.5, and 1.5 gives
            // 1.
            var target = Vector2.Clamp(new Vector2(velocity.X, velocity.Y) / _maxSpeed, -Vector2.One, Vector2.One);
            // Smooths the lean, so that an abrupt start or turn doesn't make the pose jump.
            lean = Vector2.Lerp(lean, target, Math.Min(1, Time.Delta * BLEND_SPEED));
            SetFloat(AnimHashIDs.MOVE_LEFT_RIGHT_FLOAT, lean.X);
            SetFloat(AnimHashIDs.MOVE_UP_DOWN_FLOAT, lean.Y);
            previous = position;
        }
    }
}

/// <summary>What the astronaut's clips call.</summary>
internal sealed class AstronautAnimEvents : CharacterAnimEventsBase<AstronautCharacter>
{
    /// <summary>
    /// The clip decides the moment: the cube goes to the hand when the animation calls this, not
    /// when GrabPuzzleCube starts it.
    /// </summary>
    public void GrabCube_AE() => _Character.AttachPuzzleCubeToHand();
}
