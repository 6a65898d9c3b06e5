/// <summary>Decorative motion that loops while the component is enabled. Enabling it again starts the loop anew.</summary>
internal abstract class LoopingMoverBase : VXObjectBase
{
    internal Space _space = Space.World;

    /// <summary>The motion of one loop.</summary>
    internal Vector3 _movement;

    internal bool _useSpeed;

    /// <summary>Seconds a loop, or loops a second if <see cref="_useSpeed"/> is set.</summary>
    internal float _loopTimeOrSpeed;

    internal Ease _ease = Ease.Linear;
    internal LoopKind _loopType = LoopKind.Restart;
    internal int _loopsCount = Tween.INFINITE;
    internal bool _ignoreTimeScale;

    bool _initialized;

    public enum Space
    {
        World = 0,
        Local = 1,
    }

    public void PlayLoop()
    {
        Tween.Kill(this);
        Tween
            .Value(0, 1, _loopTimeOrSpeed, _space == Space.Local ? DoLocalMovement : DoWorldMovement)
            .SpeedBased(_useSpeed)
            .Ease(_ease)
            .Loops(_loopsCount, _loopType)
            .Unscaled(_ignoreTimeScale)
            .Target(this);
    }

    protected override void OnEnable()
    {
        if (_initialized)
            PlayLoop();
    }

    protected override void OnStart()
    {
        _initialized = true;
        PlayLoop();
    }

    protected override void OnDisable() => Tween.Kill(this);

    protected abstract void DoWorldMovement(float lerpValue);

    protected abstract void DoLocalMovement(float lerpValue);
}

/// <summary>Spins or swings its object by Euler angles.</summary>
internal sealed class LoopingSpinner : LoopingMoverBase
{
    Vector3 _startRot;

    protected override void OnCreate() => _startRot = _space == Space.Local ? Transform.LocalEuler : Transform.Euler;

    protected override void DoWorldMovement(float lerpValue) => Transform.Euler = _startRot + _movement * lerpValue;

    protected override void DoLocalMovement(float lerpValue) => Transform.LocalEuler = _startRot + _movement * lerpValue;
}

/// <summary>Moves its object to and fro: what hovers, or bobs.</summary>
internal sealed class LoopingSlider : LoopingMoverBase
{
    Vector3 _startPos;

    protected override void OnCreate() => _startPos = _space == Space.Local ? Transform.LocalPosition : Transform.Position;

    protected override void DoWorldMovement(float lerpValue) => Transform.Position = _startPos + _movement * lerpValue;

    protected override void DoLocalMovement(float lerpValue) => Transform.LocalPosition = _startPos + _movement * lerpValue;
}
