/// <summary>A flip-top lighter. It burns from the moment a hand takes it until its cover has shut again.</summary>
internal sealed class Lighter : Component
{
    /// <summary>
    /// Sets the length of the one array that every burning tick reuses, which spares an allocation
    /// a tick.
    /// </summary>
    public const int COLLIDER_BUFFER_SIZE = 15;

    const float HEAT_TIME = 0.25f; // seconds

    [SoundName]
    const string OPEN_SOUND = "Lighter_Open",
        CLOSE_SOUND = "Lighter_Close";

    /// <summary>Forward is open.</summary>
    internal required TriggeredObjectBase _Cover;

    internal required VXPhysicsInteractiveObject _InteractiveObject;
    internal required BurnAction _BurnAction;
    internal required Light _Light;
    internal required Renderer _WickRenderer;

    /// <summary>The sphere that the flame burns.</summary>
    internal required RaycastSettings _RaycastSettings;

    readonly Collider[] _colliders = new Collider[COLLIDER_BUFFER_SIZE];
    /// <summary>
    /// The heat last shown. SetLit starts its tween here, so a flame put out at 0.4 cools from 0.4
    /// and doesn't jump to 1 first.
    /// </summary>
    float _heatAmt;

    public bool IsLit { get; private set; }

    public VXCallback<bool> OnLitUpdated { get; } = new();

    public void SetLit(bool lit)
    {
        // A cover opened again before it has shut calls this while the lighter still burns.
        // Nothing changed, so no listener runs and the tween isn't restarted.
        if (lit == IsLit)
            return;

        // IsLit changes before the callback runs, so a listener that reads it gets the new value.
        // The light switches at once, while the wick takes HEAT_TIME.
        _Light.Enabled = IsLit = lit;
        OnLitUpdated.Run(lit);
        // The old tween is found by its target, the wick's renderer. Left alive, it would write
        // the heat in turns with the new one.
        Tween.Kill(_WickRenderer);
        Tween.Value(_heatAmt, lit ? 1 : 0, HEAT_TIME, SetHeatAmount).Ease(Ease.OutSine).Target(_WickRenderer);
    }

    protected override void OnEnable()
    {
        Hear(_InteractiveObject.OnSelectByInteractor, OnGrabbed);
        Hear(_InteractiveObject.OnDeselectByInteractor, OnReleased);
        // Lights as the cover starts to open, but goes out only once the cover has finished
        // closing.
        Hear(_Cover.OnForwardStart, OnCoverOpen);
        Hear(_Cover.OnReverseComplete, OnCoverClose);
    }

    protected override void OnTick()
    {
        // Without an origin, even a lit lighter burns nothing.
        if (IsLit && _RaycastSettings is { Origin: { } origin } sphere)
            _BurnAction.BurnInSphere(origin.Position, sphere.Radius, _colliders, sphere.LayerMask, sphere.QueryTriggers);
    }

    protected override void OnDisable()
    {
        // A cover that is shutting would finish only when the lighter is back, and that would still burn.
        if (IsLit && _Cover.CurrentStateIndex == (int)TriggeredObjectBase.State.Reverse)
        {
            // Only a cover on its way down gets here. A lit lighter that is disabled with its
            // cover in another state keeps IsLit true.
            _Cover.LoadIntoReverseState();
            SetLit(false);
        }
    }

    /// <summary>
    /// The hand only moves the cover. Fire and sounds follow from the cover's own events.
    /// </summary>
    void OnGrabbed(VXInteractiveObjectBase obj, VXInteractorBase interactor) => _Cover.PlayForward();

    void OnReleased(VXInteractiveObjectBase obj, VXInteractorBase interactor) => _Cover.PlayReverse();

    void OnCoverOpen()
    {
        VXAudioManager.PlaySound3DAtTransform(OPEN_SOUND, Transform);
        SetLit(true);
    }

    void OnCoverClose()
    {
        VXAudioManager.PlaySound3DAtTransform(CLOSE_SOUND, Transform);
        SetLit(false);
    }

    void SetHeatAmount(float amount) => _WickRenderer.SetInstancedProperty(ShaderProps.HEAT_AMOUNT, _heatAmt = amount);
}

/// <summary>Shows a flame while a lighter is lit.</summary>
internal sealed class LighterFlame : Component
{
    internal required Lighter _Lighter;
    internal required BezierMeshFlame _Flame;

    public void SetActive(bool active) => _Flame.SetActive(active);

    protected override void OnEnable()
    {
        // The callback reports changes only, so a lighter that was lit before this subscription
        // has to be checked as well.
        Hear(_Lighter.OnLitUpdated, SetActive);
        if (_Lighter.IsLit)
            SetActive(true);
    }

    protected override void OnDisable()
    {
        SetActive(false);
    }
}
