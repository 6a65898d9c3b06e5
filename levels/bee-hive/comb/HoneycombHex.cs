/// <summary>A cell of comb: honey that fills and empties, and the mark of a target for the game at the stall.</summary>
internal sealed class HoneycombHex : Component
{
    const float HIT_FADE_TIME = 0.25f; // seconds
    const float HIT_FILL_TIME = 0.5f; // seconds
    const float MISS_BLINK_TIME = 0.25f; // seconds
    /// <summary>
    /// With each yoyo loop going one way, four run 1-0-1-0-1 and end with the mark visible after 1
    /// second. An odd count would end with it hidden.
    /// </summary>
    const int MISS_BLINKS = 4;

    [SoundName]
    const string HIT_SOUND = "HoneyBall_HitTarget";

    /// <summary>The honey.</summary>
    internal required Renderer _Renderer;

    /// <summary>Null for a cell that is never a target.</summary>
    internal Renderer? _TargetRenderer;

    /// <summary>Defaults to the cell's own transform.</summary>
    internal Transform? _Center;

    /// <summary>Solid only while the cell is full.</summary>
    internal Collider[] _Colliders = [];

    /// <summary>The target's colours: shown, hit, missed.</summary>
    internal ColorPaletteData? _TargetColorPalette;

    internal Template? _ExplodeVFX;

    /// <summary>
    /// The values last sent to the shader. Tweens start from them, so an interrupted fade goes on
    /// from where it stood.
    /// </summary>
    float _fillAmount = 1,
        _targetRendererVisibility;

    /// <summary>
    /// Runs only when the cell becomes full or stops being full, not for each change of amount.
    /// HoneycombWall listens to it.
    /// </summary>
    public VXCallback<bool> OnFillUpdated { get; } = new();

    public bool IsFull { get; private set; } = true;

    public Transform Center => _Center ?? Transform;

    // ---- honey

    /// <param name="amount">0 to 1; only a brimful cell is full.</param>
    public void SetFillAmount(float amount)
    {
        // Clamped, so a step past the brim still counts as full: 0.9 plus 0.3 gives 1.
        _fillAmount = Math.Clamp(amount, 0, 1);
        _Renderer.SetInstancedProperty(ShaderProps.VISIBILITY, _fillAmount);
        SetIsFull(_fillAmount >= 1);
    }

    public void IncrementFillAmount(float amt) => SetFillAmount(_fillAmount + amt);

    public void SetIsFull(bool value)
    {
        // A tween comes through here at each step. From 0.4 to 0.7 nothing is reported; from 1 to
        // 0.9 listeners hear false once.
        if (value == IsFull)
            return;

        // Set before the callback runs, since HoneycombWall reads IsFull of its cells while
        // handling it.
        IsFull = value;
        ToggleColliders(value);
        OnFillUpdated.Run(value);
    }

    public void ToggleColliders(bool on)
    {
        foreach (var collider in _Colliders)
            collider.Enabled = on;
    }

    public void AnimateFill(float targetFillAmount, float duration, float delay, Ease ease)
    {
        // An older fill would go on writing its own amounts against the new one. The honey's
        // renderer is the tween's target, so the mark's fades are left alone.
        Tween.Kill(_Renderer);
        Tween.Value(_fillAmount, targetFillAmount, duration, SetFillAmount).Delay(delay).Ease(ease).Target(_Renderer);
    }

    // ---- the target

    public void AnimateTargetRendererVisibility(float visibility, float duration, float delay, Ease ease)
    {
        if (_TargetRenderer is not { } target)
            return;

        Tween.Kill(target);
        var fade = Tween
            .Value(_targetRendererVisibility, visibility, duration, SetTargetRendererVisibility)
            .Delay(delay)
            .Ease(ease)
            .Target(target);
        // The renderer must be on before a fade in can be seen, and must stay on until a fade out
        // has ended.
        if (visibility > 0)
            target.Enabled = true;
        else
            fade.OnComplete(() => target.Enabled = false);
    }

    public void SetTargetRendererVisibility(float visibility)
    {
        _targetRendererVisibility = visibility;
        _TargetRenderer?.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);
    }

    public void SetTargetColor(Color color) => _TargetRenderer?.SetInstancedProperty(ShaderProps.COLOR, color);

    /// <summary>Empties the cell and marks it.</summary>
    public void ShowTarget(float duration, float delay)
    {
        ShowColor(TargetColor.Shown);
        AnimateFill(0, duration, delay, Ease.Linear);
        // The mark waits until the honey has drained. With duration 0.4 and delay 0.1, honey
        // drains from 0.1 to 0.5 seconds and the mark fades in from 0.5 to 0.7.
        AnimateTargetRendererVisibility(1, duration * 0.5f, duration + delay, Ease.Linear);
    }

    /// <summary>Fills the cell again at once.</summary>
    public void HideTarget()
    {
        // Killed first, or a running tween would overwrite the values set below.
        KillTweens();
        SetTargetRendererVisibility(0);
        _TargetRenderer?.Enabled = false;
        SetFillAmount(1);
    }

    public void Hit()
    {
        if (_ExplodeVFX is { } burst)
            PoolManager.Instance?.Spawn(burst, Center.Position, Rotations.Look(Vector3.UnitX));

        VXAudioManager.PlaySound3DAtTransform(HIT_SOUND, Transform);
        // Coloured before the fade, so that the mark goes out in the hit colour. It is gone after
        // 0.25 seconds, while the cell is full again only after 0.5.
        ShowColor(TargetColor.Hit);
        AnimateTargetRendererVisibility(0, HIT_FADE_TIME, 0, Ease.Linear);
        AnimateFill(1, HIT_FILL_TIME, 0, Ease.Linear);
    }

    public void Miss()
    {
        ShowColor(TargetColor.Missed);
        if (_TargetRenderer is not { } target)
            return;

        // Ends a fade in progress, which would write the same visibility as the blink. The honey's
        // tween is not touched, so a missed cell stays as empty as it was.
        Tween.Kill(target);
        Tween
            .Value(1, 0, MISS_BLINK_TIME, SetTargetRendererVisibility)
            .Ease(Ease.Linear)
            .Loops(MISS_BLINKS, LoopKind.Yoyo)
            .Target(target)
            .OnComplete(() => ShowColor(TargetColor.Shown));
    }

    /// <summary>
    /// Sends the full amount to the shader. IsFull is already true, so no callback runs and the
    /// colliders keep their state.
    /// </summary>
    protected override void OnCreate() => SetFillAmount(1);

    void ShowColor(TargetColor color)
    {
        if (_TargetColorPalette is { } palette)
            SetTargetColor(palette.GetColorAtIndex((int)color));
    }

    void KillTweens()
    {
        Tween.Kill(_Renderer);
        if (_TargetRenderer is { } target)
            Tween.Kill(target);
    }

    /// <summary>
    /// The values are indices into _TargetColorPalette, so they must keep to the order of its
    /// colours.
    /// </summary>
    enum TargetColor
    {
        Shown = 0,
        Hit = 1,
        Missed = 2,
    }
}
