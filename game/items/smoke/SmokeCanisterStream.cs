/// <summary>Draws a canister's spray as a bent tube whose control points trail the nozzle on springs.</summary>
internal sealed class SmokeCanisterStream : Component
{
    const float FADE_SPEED = 1; // visibility per second
    const float REACH = 1.3f; // metres that the puffs fly

    internal required SmokeCanister _Canister;
    internal required BezierMesh _BezierMesh;
    internal required ParticleSystem _Puffs;
    internal required Transform _StartPoint;
    internal required ControlPoint _StartHandle,
        _EndHandle,
        _EndPoint;

    /// <summary>
    /// Empty until OnCreate fills it, so loops over it do nothing before then. The nozzle is left
    /// out, as it has no spring.
    /// </summary>
    ControlPoint[] _points = [];
    /// <summary>
    /// The puffs' speed range at creation. OnLate scales from this and not from the current speed,
    /// so the shortening doesn't build up from frame to frame.
    /// </summary>
    FloatRange _puffSpeed;
    /// <summary>
    /// Set from the core's renderer events and not from the canister's, so the springs run for as
    /// long as the core can be seen.
    /// </summary>
    bool _isActive;

    /// <summary>Gives a canister the standard spray: a short core on springs, which breaks up into puffs.</summary>
    /// <param name="nozzle">Points along the spray.</param>
    public static SmokeCanisterStream Create(SmokeCanister canister, Transform nozzle)
    {
        var root = new SceneObject("Spray", nozzle);
        var puffs = ItemEffects.Spray().PlaceUnder(root.Transform, pitch: 90);
        // Switches only the puffs, at once. The core hears the same event through
        // OnCanisterActivationUpdated, and fades.
        canister.OnSmokeActivationUpdated.AddCallback(on =>
        {
            if (on)
                puffs.Play();
            else
                puffs.Stop();
        });

        var core = BezierMesh.Create(root, startRadius: 0.012f, endRadius: 0.026f, Mesh.Tube(new Shading(Emit: 0.15f)));
        core.SetColor(Color.Hex("#EFE2F6"));
        return root.Add(
            new SmokeCanisterStream
            {
                _Canister = canister,
                _BezierMesh = core,
                _Puffs = puffs,
                _StartPoint = root.Transform,
                _StartHandle = Point(distance: 0.1f, frequency: 40),
                _EndHandle = Point(distance: 0.2f, frequency: 22),
                _EndPoint = Point(distance: 0.3f, frequency: 13),
            }
        );

        // The distance lies along the nozzle's forward axis. The frequency drops from 40 to 13 as
        // the distance grows from 0.1 to 0.3, so the far end answers more slowly than the near one
        // and the tube bends when the nozzle swings.
        ControlPoint Point(float distance, float frequency) =>
            new()
            {
                _Point = new SceneObject("Control point", root.Transform)
                {
                    Transform = { LocalPosition = new Vector3(0, 0, distance) },
                }.Transform,
                _springSettings = new(0.7f, frequency),
            };
    }

    public void SetActive(bool isActive)
    {
        _isActive = isActive;
        // Starts the tube straight ahead of the nozzle, and not where the points were left when
        // the core was last shown.
        if (isActive)
            ResetPoints();
    }

    public void OnCanisterActivationUpdated(bool on) => _BezierMesh.TweenVisibility(on, FADE_SPEED, Ease.Linear);

    public void OnRendererToggled(bool visible) => SetActive(visible);

    public void OnPlayerMoveEnd(VXTeleportPoint point) => SkipJump();

    public void OnElevatorMoveEnd(FloorData? from, FloorData to) => SkipJump();

    protected override void OnCreate()
    {
        _points = [_StartHandle, _EndHandle, _EndPoint];
        _puffSpeed = _Puffs.Speed;
        foreach (var point in _points)
            point.Init(Transform);

        _BezierMesh.ToggleRenderer(false);
    }

    protected override void OnEnable()
    {
        Hear(_Canister.OnSmokeActivationUpdated, OnCanisterActivationUpdated);
        Hear(_BezierMesh.OnRendererToggled, OnRendererToggled);
        Hear(VXTeleportManager.OnPlayerMoveEnd, OnPlayerMoveEnd);
        Hear(Elevator.OnMoveComplete, OnElevatorMoveEnd);
        // A canister that was already spraying raised its event before this component listened, so
        // the fade-in is started by hand.
        if (_Canister.IsSpraying)
            OnCanisterActivationUpdated(true);
    }

    protected override void OnLate()
    {
        if (!_isActive)
            return;

        // A wall would cut off the puffs that fly into it, in straight lines.
        var freeShare = Space.Raycast(
            _StartPoint.Position,
            _StartPoint.Forward,
            REACH,
            out var wall,
            GameLayers.Scenery,
            TriggerMode.Ignore
        )
            ? 0.8f * wall.Distance / REACH
            : 1;
        // A wall at 0.65 m gives 0.8 * 0.65 / 1.3 = 0.4, so the puffs fly at 40% of their normal
        // speed. With no wall within REACH the share is 1.
        _Puffs.Speed = new(freeShare * _puffSpeed.Min, freeShare * _puffSpeed.Max);
        // The springs must move before the mesh reads their positions, or the tube would be drawn
        // a frame behind.
        foreach (var point in _points)
            point.UpdateSpring();

        // The first point is the nozzle itself, without a spring, so the tube's root never comes
        // off it.
        _BezierMesh.SetBezierPoints(_StartPoint.Position, _StartHandle.Position, _EndHandle.Position, _EndPoint.Position);
    }

    protected override void OnDisable()
    {
        _isActive = false;
        _BezierMesh.Live()?.SetVisibilityInstantly(0);
        _BezierMesh.Live()?.ToggleRenderer(false);
        ResetPoints();
    }

    void ResetPoints()
    {
        foreach (var point in _points)
            point.ResetToHomePosition();
    }

    /// <summary>
    /// Unlike ResetPoints, takes over where the transforms are now. After a teleport or a lift ride
    /// the springs would otherwise drag the tube across the whole distance.
    /// </summary>
    void SkipJump()
    {
        foreach (var point in _points)
            point.OverwriteCurrentPosWithTransformValue();
    }

    internal sealed class ControlPoint : SpringPoint;
}
