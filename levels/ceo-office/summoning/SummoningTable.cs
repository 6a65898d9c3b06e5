/// <summary>
/// Turns the ingredients on its sockets into another item. Once every socket is filled, the <see cref="CrystalBall"/> shows whether a
/// <see cref="Recipe"/> matches. A hand that stays on the ball for <see cref="SUMMON_TIME"/> then summons the result.
/// </summary>
internal sealed partial class SummoningTable : StateMachine
{
    public const float SUMMON_TIME = 3; // seconds
    /// <summary>
    /// The way back takes this long however far the summoning had come.
    /// </summary>
    public const float SUMMON_CANCEL_TIME = 0.2f; // seconds

    const float START_PITCH = 0.7f,
        END_PITCH = 1.2f,
        LOOP_FADE_TIME = 0.1f;

    [SoundName]
    const string OK_SOUND = "CrystalBall_OK",
        FAIL_SOUND = "CrystalBall_Fail",
        CAST_SOUND = "SummoningTable_Cast_Loop",
        APPEAR_SOUND = "SummoningTable_Appear";

    internal required ItemAttachPoint _ResultAttachPoint;
    internal required SummoningAttachPoint[] _IngredientAttachPoints;
    internal required ParticleSystemController _SummoningParticles;

    /// <summary>The first that matches counts.</summary>
    internal required Recipe[] _recipes;

    /// <summary>Set after placing: the ball refers to the table too.</summary>
    [RequiredField]
    internal CrystalBall _CrystalBall = null!;

    internal readonly Delegates _Delegates = new();

    /// <summary>
    /// One slot per socket, with the same index. Kept apart from the sockets because those forget
    /// their ingredient when it is detached, which happens before it is consumed.
    /// </summary>
    SummoningIngredient[] _currentIngredients = [];
    Recipe? _matchedRecipe;
    Voice? _summoningAudioLoop;
    /// <summary>
    /// Counts whatever lies on the sockets, including items that are no ingredients.
    /// </summary>
    int _attachedItemsCount;
    bool _hasMaxItemsAttached,
        _isPlayerTouchingCrystalBall,
        _isSubscribed;

    /// <summary>
    /// The numbers are the indices of the state machine's states. NoIngredients also covers a table
    /// with just some of its sockets filled.
    /// </summary>
    public enum State
    {
        NoIngredients = 0,
        WrongIngredients = 1,
        CorrectIngredients = 2,
    }

    public State CurrentState => (State)CurrentStateIndex;

    /// <summary>From the touch of the ball until the result is there, or everything is back as it was.</summary>
    public bool IsSummoning { get; private set; }

    public void SetState(State state) => SetState((int)state);

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnCreate()
    {
        base.OnCreate();
        _currentIngredients = new SummoningIngredient[_IngredientAttachPoints.Length];
    }

    protected override void OnEnable() => SubscribeToEvents(true);

    protected override void OnDisable() => SubscribeToEvents(false);

    /// <summary>
    /// The flag makes repeated calls harmless: a second subscription would count each item twice.
    /// </summary>
    void SubscribeToEvents(bool subscribe)
    {
        if (subscribe == _isSubscribed)
            return;

        _isSubscribed = subscribe;
        foreach (var socket in _IngredientAttachPoints)
        {
            if (subscribe)
            {
                socket.OnIngredientAttached.Subscribe(OnIngredientAttached);
                socket.OnIngredientDetached.Subscribe(OnIngredientDetached);
            }
            else
            {
                socket.OnIngredientAttached.Unsubscribe(OnIngredientAttached);
                socket.OnIngredientDetached.Unsubscribe(OnIngredientDetached);
            }
        }

        if (subscribe)
            _CrystalBall.OnInteractionToggled.AddCallback(OnCrystalBallTouched);
        else
            _CrystalBall.OnInteractionToggled.RemoveCallback(OnCrystalBallTouched);
    }

    // ---- the verdict

    void OnIngredientAttached() => SetAttachedItemsCount(_attachedItemsCount + 1);

    void OnIngredientDetached() => SetAttachedItemsCount(_attachedItemsCount - 1);

    /// <summary>
    /// Acts only when the table becomes full or stops being full. With two sockets, going from 0 to
    /// 1 changes nothing, 1 to 2 checks the recipes, and 2 to 1 resets the state.
    /// </summary>
    void SetAttachedItemsCount(int count)
    {
        _attachedItemsCount = count;
        var hasMaxItemsAttached = count >= _IngredientAttachPoints.Length;
        if (hasMaxItemsAttached == _hasMaxItemsAttached)
            return;

        _hasMaxItemsAttached = hasMaxItemsAttached;
        if (hasMaxItemsAttached)
            CheckRecipes();
        else
            SetState(State.NoIngredients);
    }

    void CheckRecipes()
    {
        _matchedRecipe = null;
        // A foreign item fills a socket without being an ingredient. That is wrong without a look
        // at the recipes, and without a sound.
        if (!Array.TrueForAll(_IngredientAttachPoints, static socket => socket.HasAttachedIngredient))
        {
            SetState(State.WrongIngredients);
            return;
        }

        _matchedRecipe = Array.Find(_recipes, recipe => recipe.Matches(_IngredientAttachPoints));
        VXAudioManager.PlaySound3DAtTransform(_matchedRecipe is null ? FAIL_SOUND : OK_SOUND, _CrystalBall.Transform);
        SetState(_matchedRecipe is null ? State.WrongIngredients : State.CorrectIngredients);
    }

    // ---- summoning

    void OnCrystalBallTouched(bool isTouching)
    {
        if (isTouching == _isPlayerTouchingCrystalBall)
            return;

        // Stored before the checks below, because a running summoning polls it to notice that the
        // hand has left.
        _isPlayerTouchingCrystalBall = isTouching;
        // A hand that already rests on the ball when the ingredients become right starts nothing.
        // It has to leave and touch again.
        if (!isTouching || IsSummoning || CurrentState != State.CorrectIngredients)
            return;

        // Read once: a recipe for a battery takes one out of its pool each time. With none left, nothing happens.
        if (_matchedRecipe is { } recipe && recipe.ResultItem is { } result)
            StartRoutine(Summon(recipe, result).WithoutSaving());
    }

    /// <summary>
    /// Runs over many frames. Both ways out, Complete and Cancel, free the sockets that were made
    /// busy at the start.
    /// </summary>
    IEnumerator Summon(Recipe recipe, SummoningResult result)
    {
        SetIsSummoning(true);
        ShowResult(result);
        TakeIngredients();
        _SummoningParticles.Play();

        var (start, progress) = (Time.Now, 0f);
        // Ends when the hand leaves or the time is up, and the flag then tells which. If both fall
        // in the same frame, it counts as cancelled. The last progress drawn is below 1, so
        // Complete sets the final look itself.
        while (_isPlayerTouchingCrystalBall && Time.Now < start + SUMMON_TIME)
        {
            progress = (Time.Now - start) / SUMMON_TIME;
            UpdateProgress(result, progress);
            yield return null;
        }

        _SummoningParticles.Stop();
        StopLoop();
        if (_isPlayerTouchingCrystalBall)
        {
            Complete(result);
        }
        else
        {
            // Starts from the last progress drawn, so nothing jumps: a hand that leaves after 1.5
            // s fades from 0.5 to 0. Touching the ball again meanwhile doesn't resume the
            // summoning.
            yield return Tween
                .Value(progress, 0, SUMMON_CANCEL_TIME, value => UpdateProgress(result, value))
                .Ease(Ease.Linear)
                .Target(this);
            Cancel(recipe, result);
        }

        // Comes last, so a new summoning can't start before the sockets are free.
        SetIsSummoning(false);
    }

    void ShowResult(SummoningResult result)
    {
        _ResultAttachPoint.SetBusy(true);
        // In this order: the item may never have been active, and so have remembered no materials yet.
        result.Object.ActiveSelf = true;
        // Makes the item invisible before it is attached, or it would flash up whole on the
        // socket.
        result.StartSummon();
        result.AttachableItem.ForceAttach(_ResultAttachPoint);
        // Starts silent and low, and rises over the whole summoning. Without a voice, the
        // summoning goes on in silence.
        if (VXAudioManager.PlaySound3DAtTransform(CAST_SOUND, result.Transform, volumePercentage: 0, START_PITCH) is not { } loop)
            return;

        _summoningAudioLoop = loop;
        Tween.Of(loop, static loop => loop.Pitch, static (loop, pitch) => loop.Pitch = pitch, END_PITCH, SUMMON_TIME).Ease(Ease.Linear);
        Tween.Of(loop, static loop => loop.Volume, static (loop, volume) => loop.Volume = volume, 1, SUMMON_TIME).Ease(Ease.Linear);
    }

    void StopLoop()
    {
        if (_summoningAudioLoop is not { } loop)
            return;

        // The tweens still raise the volume if the hand left early, and would work against the
        // fade.
        Tween.Kill(loop);
        loop.FadeOut(LOOP_FADE_TIME);
        _summoningAudioLoop = null;
    }

    void TakeIngredients()
    {
        for (var i = 0; i < _IngredientAttachPoints.Length; i++)
        {
            var socket = _IngredientAttachPoints[i];
            // Can't be null here: the state is CorrectIngredients only while each socket holds an
            // ingredient.
            _currentIngredients[i] = socket.AttachedIngredient!;
            _currentIngredients[i].StartSummon();
            socket.AttachPoint.SetBusy(true);
        }
    }

    /// <summary>
    /// One number drives everything. At 0.55 the ingredients are at 0.45 visibility, and the
    /// result, which skips the first tenth, at 0.45 / 0.9 = 0.5.
    /// </summary>
    void UpdateProgress(SummoningResult result, float progress)
    {
        foreach (var ingredient in _currentIngredients)
            ingredient.UpdateSummoningProgress(progress);

        result.UpdateSummoningProgress(progress);
        _CrystalBall.ShowProgress(progress);
    }

    void Complete(SummoningResult result)
    {
        for (var i = 0; i < _IngredientAttachPoints.Length; i++)
        {
            var point = _IngredientAttachPoints[i].AttachPoint;
            // Detached before CompleteSummon deactivates the ingredient. This also lowers the
            // count, so the state returns to NoIngredients.
            point.AttachedItem?.ForceDetach(useAttachTimeout: true);
            _currentIngredients[i].CompleteSummon();
            point.SetBusy(false);
        }

        VXAudioManager.PlaySound3DAtTransform(APPEAR_SOUND, result.Transform);
        _CrystalBall.ShowProgress(0);
        result.CompleteSummon();
        _ResultAttachPoint.SetBusy(false);
    }

    /// <summary>
    /// The ingredients stay attached, so the state remains CorrectIngredients and another touch can
    /// try again.
    /// </summary>
    void Cancel(Recipe recipe, SummoningResult result)
    {
        for (var i = 0; i < _IngredientAttachPoints.Length; i++)
        {
            _currentIngredients[i].CancelSummon();
            _IngredientAttachPoints[i].AttachPoint.SetBusy(false);
        }

        result.CancelSummon();
        result.AttachableItem.ForceDetach(useAttachTimeout: false);
        // Before it is deactivated, which would leave a battery outside its pool.
        recipe.DespawnResultItem();
        result.Object.ActiveSelf = false;
        // An earlier result may still lie there.
        _ResultAttachPoint.SetBusy(false);
    }

    void SetIsSummoning(bool isSummoning)
    {
        // Set before the event, so a listener that asks the table gets the new value.
        IsSummoning = isSummoning;
        _Delegates.OnSummoningToggled?.Invoke(isSummoning);
    }

    internal sealed class Delegates
    {
        public BoolEventData? OnSummoningToggled;
    }
}
