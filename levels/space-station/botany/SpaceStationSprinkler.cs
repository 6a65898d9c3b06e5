/// <summary>
/// A sprinkler head, which wets everything below it for a few seconds. Whether sprinklers run is known to the whole station.
/// </summary>
internal sealed class SpaceStationSprinkler : Component
{
    /// <summary>
    /// The sound and the button's timer read this too, so a change here keeps spray, sound and
    /// button in step.
    /// </summary>
    public const float SPRINKLERS_DURATION = 3; // seconds
    /// <summary>
    /// Length of the array that each cast fills, so one cast wets no more than 20 hits.
    /// </summary>
    public const int HITDATA_BUFFER_SIZE = 20;

    const float FADE_TIME = 0.25f; // seconds

    internal required WetAction _WetAction;

    /// <summary>The spray, which <c>_Visibility</c> fades.</summary>
    internal required MeshRenderer _WaterMesh;

    internal required ParticleSystemController _ParticleController;
    internal RaycastSettings _raycastSettings;
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// The value last given to the mesh. FadeTo starts from it, so a fade that interrupts another
    /// goes on without a jump.
    /// </summary>
    float _currentVisibility;
    bool _isActive;

    /// <summary>Whether the sprinklers run. All of them start and stop together.</summary>
    public static new bool IsActive => Shared.IsActive;

    /// <summary>Raised when any sprinkler starts or stops.</summary>
    public static VXCallback<bool> OnActiveStateUpdated => Shared.ActiveStateUpdated;

    static State Shared => Run.Get<State>();

    public void OnActivateSprinklers() => StartRoutine(Sprinkle());

    public void SetActive(bool active)
    {
        // The check is on this sprinkler's own flag, not the shared one. With two heads, each gets
        // past it once per start, so the callback runs twice with the same value.
        if (active == _isActive)
            return;

        // Set before the callback runs, so that a listener that reads IsActive already finds the
        // new state.
        _isActive = Shared.IsActive = active;
        OnActiveStateUpdated.Run(active);
        if (active)
            _ParticleController.Play();
        else
            _ParticleController.Stop();
    }

    public void SetVFXVisibility(float visibility)
    {
        _currentVisibility = visibility;
        _WaterMesh.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);
    }

    public void ToggleWaterMesh(bool on) => _WaterMesh.Enabled = on;

    protected override void OnCreate()
    {
        // The player may have left the last scene in the middle of a shower.
        Shared.IsActive = false;
        SetVFXVisibility(0);
        ToggleWaterMesh(false);
        // WetWhatIsBelow relies on this array being there, and reuses it for every cast.
        _raycastSettings.HitDataBuffer = new RaycastHit[HITDATA_BUFFER_SIZE];
    }

    protected override void OnEnable() => Hear(_Listeners.OnActivateSprinklers, OnActivateSprinklers);

    IEnumerator Sprinkle()
    {
        SetActive(true);
        var end = Time.Now + SPRINKLERS_DURATION;
        // A fade-out left from an earlier shower would work against the new fade and switch the
        // mesh off at its end. Both fades have the mesh as their target, which is how this finds
        // them.
        Tween.Kill(_WaterMesh);
        ToggleWaterMesh(true);
        FadeTo(1);
        while (Time.Now < end)
        {
            WetWhatIsBelow();
            // Two yields let the cast run on every second frame. The end time is checked just as
            // rarely, so a shower can overrun by a frame or two.
            yield return null;
            yield return null;
        }

        SetActive(false);
        // The mesh stays on for the 0.25 seconds of the fade, although the sprinkler already
        // counts as stopped.
        FadeTo(0).OnComplete(() => ToggleWaterMesh(false));
    }

    Tween FadeTo(float visibility) =>
        Tween.Value(_currentVisibility, visibility, FADE_TIME, SetVFXVisibility).Ease(Ease.Linear).Target(_WaterMesh);

    void WetWhatIsBelow()
    {
        var hits = _raycastSettings.HitDataBuffer!;
        var origin = (_raycastSettings.Origin ?? Transform).Position;
        var count = Space.SphereCastAll(
            origin,
            _raycastSettings.Radius,
            -Vector3.UnitY,
            _raycastSettings.Distance,
            hits,
            _raycastSettings.LayerMask,
            _raycastSettings.QueryTriggers
        );
        // Only the first entries, up to the count, belong to this cast. Those after them may be
        // left from an earlier one.
        foreach (var hit in hits.AsSpan(0, count))
            _WetAction.TriggerAction(new ActionPayload(_WetAction, hit), hit.Collider.GetSceneObject(), null);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnActivateSprinklers;
    }

    sealed class State
    {
        public bool IsActive { get; set; }
        public VXCallback<bool> ActiveStateUpdated { get; } = new();
    }
}
