/// <summary>A prop that tweens a look from its reverse value (progress 0) to its forward value (progress 1).</summary>
internal abstract class BlenderTriggeredObject : TriggeredObjectBase
{
    float _currentProgress;

    protected sealed override void GoToForwardState() => SetProgress(1);

    protected sealed override void GoToReverseState() => SetProgress(0);

    protected abstract void ApplyProgress(float progress);

    protected void SetProgress(float progress)
    {
        _currentProgress = progress;
        ApplyProgress(progress);
    }

    /// <param name="duration">Seconds, or progress a second if <paramref name="isSpeed"/> is set.</param>
    protected IEnumerator BlendTo(float progress, float duration, bool isSpeed, Ease ease, float delay = 0, bool isUnscaled = false)
    {
        yield return Tween
            .Of(this, static prop => prop._currentProgress, static (prop, value) => prop.SetProgress(value), progress, duration)
            .Ease(ease)
            .Delay(delay)
            .SpeedBased(isSpeed)
            .Unscaled(isUnscaled);
    }
}

/// <summary>A prop that blends one shader property of its renderers. It plays on while the game is paused.</summary>
internal abstract class InstancedPropertyTriggeredObject : BlenderTriggeredObject
{
    internal required Renderer[] _Renderers;

    protected IEnumerator BlendTo(float progress, TweenSettings settings) =>
        BlendTo(progress, settings.ChangeTime, settings.ChangeTimeIsSpeed, settings.EaseType, settings.Delay, isUnscaled: true);

    internal abstract class TweenSettings
    {
        /// <summary>Seconds after the start notification.</summary>
        internal float _delay;

        internal Ease _easeType = Ease.InOutQuad;

        /// <summary>Seconds, or progress a second if <see cref="_changeTimeIsSpeed"/> is set.</summary>
        internal float _changeTime = 0.5f;

        internal bool _changeTimeIsSpeed;

        public float Delay => _delay;
        public Ease EaseType => _easeType;
        public float ChangeTime => _changeTime;
        public bool ChangeTimeIsSpeed => _changeTimeIsSpeed;
    }
}

/// <summary>Blends a float property.</summary>
internal sealed class InstancedFloatTriggeredObject : InstancedPropertyTriggeredObject
{
    internal string _InstancedProperty = "_Visibility";
    internal FloatTweenSettings _ForwardTween = new(),
        _ReverseTween = new();

    int? _propID;

    public void UpdateValue(float val) => SetProgress(val);

    protected override IEnumerator PlayForwardRoutine() => BlendTo(1, _ForwardTween);

    protected override IEnumerator PlayReverseRoutine() => BlendTo(0, _ReverseTween);

    protected override void ApplyProgress(float progress) =>
        _Renderers.SetInstancedProperty(
            _propID ??= ShaderProperty.Id(_InstancedProperty),
            float.Lerp(_ReverseTween.Value, _ForwardTween.Value, Math.Clamp(progress, 0, 1))
        );

    internal sealed class FloatTweenSettings : TweenSettings
    {
        internal float _value;

        public float Value => _value;
    }
}

/// <summary>Blends a colour property.</summary>
internal sealed class InstancedColorTriggeredObject : InstancedPropertyTriggeredObject
{
    internal string _ColorProperty = "_EmissionColor";
    internal ColorTweenSettings _ForwardTween = new(),
        _ReverseTween = new();

    int? _propID;

    public void UpdateColor(float val) => SetProgress(val);

    protected override IEnumerator PlayForwardRoutine() => BlendTo(1, _ForwardTween);

    protected override IEnumerator PlayReverseRoutine() => BlendTo(0, _ReverseTween);

    protected override void ApplyProgress(float progress) =>
        _Renderers.SetInstancedProperty(
            _propID ??= ShaderProperty.Id(_ColorProperty),
            Color.Lerp(_ReverseTween.Color, _ForwardTween.Color, progress)
        );

    internal sealed class ColorTweenSettings : TweenSettings
    {
        internal Color _Color = Color.BLACK;

        public Color Color => _Color;
    }
}

/// <summary>
/// Blends between the values of two materials, in a copy of the first renderer's material that all its renderers then share.
/// Set each blended value on both.
/// </summary>
internal sealed class MaterialBlenderTriggeredObject : BlenderTriggeredObject
{
    internal required Renderer[] _Renderers;
    internal required Settings _ForwardSettings,
        _ReverseSettings;

    Material? _instanceMat;

    public void UpdateMaterialBlend(float blendAmt) => SetProgress(blendAmt);

    protected override void OnCreate()
    {
        base.OnCreate();
        _instanceMat ??= ShareMaterialCopy();
    }

    protected override IEnumerator PlayForwardRoutine() => BlendTo(1, _ForwardSettings);

    protected override IEnumerator PlayReverseRoutine() => BlendTo(0, _ReverseSettings);

    protected override void ApplyProgress(float progress) =>
        (_instanceMat ??= ShareMaterialCopy())?.Properties.Lerp(
            _ReverseSettings.TargetMat.Properties,
            _ForwardSettings.TargetMat.Properties,
            Math.Clamp(progress, 0, 1)
        );

    IEnumerator BlendTo(float progress, Settings settings) =>
        BlendTo(progress, settings.Duration, settings.DurationIsSpeed, settings.EaseType, settings.Delay);

    Material? ShareMaterialCopy()
    {
        var copy = _Renderers.FirstOrDefault()?.Material.Copy();
        foreach (var renderer in _Renderers)
            renderer.Material = copy!;

        return copy;
    }

    internal sealed class Settings : BlendTiming
    {
        internal required Material _targetMaterial;

        /// <summary>Seconds after the start notification.</summary>
        internal float _delay;

        public Material TargetMat => _targetMaterial;
        public float Delay => _delay;
    }
}

/// <summary>The pace of one direction of a blend.</summary>
internal abstract class BlendTiming
{
    internal Ease _easeType = Ease.InOutQuad;

    /// <summary>Seconds, or progress a second if <see cref="_durationIsSpeed"/> is set.</summary>
    internal float _duration = 0.5f;

    internal bool _durationIsSpeed;

    public Ease EaseType => _easeType;
    public float Duration => _duration;
    public bool DurationIsSpeed => _durationIsSpeed;
}
