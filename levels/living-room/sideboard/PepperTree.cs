/// <summary>Trembles with the snow globe, and drops its peppers one by one while that is shaken hard.</summary>
internal sealed class PepperTree : VXObjectBase
{
    const float TIME_BETWEEN_PEPPER_DROPS = 1; // seconds
    const float SHAKE_THRESHOLD = 15; // metres per second squared
    const float MAX_SHAKE_THRESHOLD = 30; // metres per second squared
    const float FOLLOW_SPEED = 10; // share of the way to the target, a second
    const float RETURN_SPEED = 1; // metres a second
    const float SPIN = 2.5f; // radians a second, of a pepper that falls

    internal readonly Listeners _Listeners = new();

    /// <summary>The snow on each pepper's stalk, in their order.</summary>
    internal required SceneObject[] _Frost;

    /// <summary>How much of the shaking it takes up along each axis.</summary>
    internal Vector3 _ShakeAxes = Vector3.One;

    internal float _maxShakeDist = 1; // metres

    Item[] _Peppers = [];
    bool[] _droppedStatuses = [];
    Vector3 _startPos,
        _shakeDirection;
    float _shakeMagnitude,
        _lastDroppedPepperTime = float.NegativeInfinity;
    bool _shaking;

    public VXCallback<Item> OnPepperDropped { get; } = new();

    public void OnSnowGlobeShake(Vector3 accel)
    {
        _shakeMagnitude = accel.Length();
        _shakeDirection = accel.Normalized();
        SetShaking(_shakeMagnitude >= SHAKE_THRESHOLD);
    }

    public void OnSnowGlobeReleased() => SetShaking(false);

    public void SetShaking(bool val)
    {
        if (val == _shaking)
            return;

        _shaking = val;
        Tween.Kill(Transform);
        if (val)
            StartRoutine(ShakeRoutine());
        else
            Tween.Position(Transform, _startPos, RETURN_SPEED).SpeedBased().Ease(Ease.OutQuad);
    }

    public void DropPepper()
    {
        if (Time.Now - _lastDroppedPepperTime < TIME_BETWEEN_PEPPER_DROPS)
            return;

        var next = Array.IndexOf(_droppedStatuses, false);
        if (next < 0)
            return;

        Release(_Peppers[next]);
        // One that fell straight would stand on its tip.
        if (_Peppers[next].Object.Get<Body>() is { } body)
            body.AngularVelocity = SPIN * Vector3.UnitX;

        _lastDroppedPepperTime = Time.Now;
        OnPepperDropped.Run(_Peppers[next]);
    }

    /// <summary>A pepper no longer belongs to the tree, and falls unless something holds it.</summary>
    public void Release(Item pepper)
    {
        _droppedStatuses[Array.IndexOf(_Peppers, pepper)] = true;
        SetFrosted(pepper, false);
        if (pepper.AttachableItem is { IsAttached: true })
            return;

        pepper.Transform.SetParent(null);
        pepper.InteractiveObject.SetKinematic(false, applyChachedVelocities: false);
        pepper.InteractiveObject.SetCanBeSelected(true);
    }

    public void SetFrosted(Item pepper, bool isFrosted) => _Frost[Array.IndexOf(_Peppers, pepper)].ActiveSelf = isFrosted;

    /// <summary>A pepper hangs in its place again.</summary>
    public void ClearDropped(Item pepper) => _droppedStatuses[Array.IndexOf(_Peppers, pepper)] = false;

    public IEnumerator ShakeRoutine()
    {
        yield return VXYielders.EndOfFrame;
        while (_shaking)
        {
            yield return VXYielders.EndOfFrame;
            var strength = Math.Clamp(Scalars.InverseLerp(SHAKE_THRESHOLD, MAX_SHAKE_THRESHOLD, _shakeMagnitude), 0, 1);
            var target = _startPos + _shakeDirection * _ShakeAxes * strength * _maxShakeDist;
            Transform.Position = Vector3.Lerp(Transform.Position, target, Math.Min(1, Time.Delta * FOLLOW_SPEED));
            if (strength >= 1)
                DropPepper();
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _startPos = Transform.Position;
        _Peppers = [.. Object.GetAllInChildren<Item>(includeInactive: true)];
        _droppedStatuses = new bool[_Peppers.Length];
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_Listeners.OnSnowGlobeShake, OnSnowGlobeShake);
        Hear(_Listeners.OnSnowGlobeReleased, OnSnowGlobeReleased);
    }

    internal sealed class Listeners
    {
        /// <summary>The acceleration of the hand that holds the globe.</summary>
        public Vector3EventData? OnSnowGlobeShake;

        public BasicEventData? OnSnowGlobeReleased;
    }
}
