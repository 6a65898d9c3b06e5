/// <summary>Flushes when it is pushed almost all the way down, and then slips out of the hand.</summary>
internal sealed class ToiletHandle : Component
{
    const float FLUSH_THRESHOLD = 0.95f;
    const float FLUSH_COOLDOWN = 2; // seconds

    internal required AnchoredInteractiveObject _AnchoredObject;

    /// <summary>The flush counts only for a player who stands here.</summary>
    internal required VXTeleportPointData _flushPoint;

    internal readonly Delegates _Delegates = new();

    bool _canFlush = true;

    public void SetCanFlushTrue() => _canFlush = true;

    protected override void OnEnable() => Hear(_AnchoredObject.OnMove, OnHandleMoved);

    void OnHandleMoved(float currentMoveAmount, float normalizedMoveAmount)
    {
        if (normalizedMoveAmount <= FLUSH_THRESHOLD || !_canFlush)
            return;

        _canFlush = false;
        var isUpright = VXTeleportManager.GetCurrentPoint()?.Data == _flushPoint;
        (isUpright ? _Delegates.OnToiletFlushed : _Delegates.OnPushedOnWall)?.Invoke();

        _AnchoredObject.GetInteractor()?.ForceDeselect();
        CallLater(SetCanFlushTrue, FLUSH_COOLDOWN);
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnToiletFlushed;

        /// <summary>Raised instead for a player who stands elsewhere, and sees the toilet hang on a wall.</summary>
        public BasicEventData? OnPushedOnWall;
    }
}

/// <summary>The water that swirls down the bowl. It is seen only during a flush.</summary>
internal sealed class ToiletWater : Component
{
    static readonly int START_FLUSH_FLOAT = ShaderProperty.Id("_StartFlushAmount");
    static readonly int END_FLUSH_FLOAT = ShaderProperty.Id("_EndFlushAmount");

    static readonly Wait _waitBeforeWater = Wait.Seconds(0.75f),
        _waitBeforeEnd = Wait.Seconds(1);

    internal required Renderer _Renderer;
    internal readonly Listeners _Listeners = new();

    Voice? _flushSound;
    Routine? _flush;

    public void UpdateStartFlushAmount(float value) => _Renderer.SetInstancedProperty(START_FLUSH_FLOAT, value);

    public void UpdateEndFlushValue(float value) => _Renderer.SetInstancedProperty(END_FLUSH_FLOAT, value);

    protected override void OnCreate() => Reset();

    protected override void OnEnable() => Hear(_Listeners.OnToiletFlush, OnToiletFlushed);

    void OnToiletFlushed() => StartOnce(ref _flush, FlushRoutine());

    IEnumerator FlushRoutine()
    {
        _Renderer.Enabled = true;
        _flushSound?.Stop();
        _flushSound = VXAudioManager.PlaySound3DAtTransform("Toilet_Flush", Transform);
        yield return _waitBeforeWater;
        yield return Tween.Value(0, 1, 1, UpdateStartFlushAmount).Ease(Ease.OutSine);
        yield return _waitBeforeEnd;
        yield return Tween.Value(0, 1, 2, UpdateEndFlushValue).Ease(Ease.OutSine);
        Reset();
    }

    void Reset()
    {
        _Renderer.Enabled = false;
        UpdateStartFlushAmount(0);
        UpdateEndFlushValue(0);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnToiletFlush;
    }
}
