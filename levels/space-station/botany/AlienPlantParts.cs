/// <summary>What sits on the plant, and grows once the stem has come by: a boil, a leaf.</summary>
internal abstract class AlienPlantPart : VXObjectBase
{
    public const float DIST_TO_START_SCALING = 0.1f; // along the spline, over which a part grows to its size

    const int SEARCH_ITERATIONS = 30;

    /// <summary>The spline on which this part sits.</summary>
    internal int _attachedSplineIndex;

    float _splineAlphaLocation;

    protected AlienPlant _AlienPlant { get; private set; } = null!;

    protected override void OnCreate() =>
        _AlienPlant = Object.GetInParents<AlienPlant>() ?? throw new InvalidOperationException($"{Object.Name} is on no alien plant");

    protected override void OnStart()
    {
        _AlienPlant._Splines[_attachedSplineIndex].GetClosestPoint(Transform.Position, SEARCH_ITERATIONS, out _, out _splineAlphaLocation);
        _AlienPlant.OnVisibilityUpdated.AddCallback(OnPlantVisibilityUpdated);
        OnPlantVisibilityUpdated(_AlienPlant.CurrentVisibility);
    }

    protected override void OnDestroy() => _AlienPlant.OnVisibilityUpdated.RemoveCallback(OnPlantVisibilityUpdated);

    /// <param name="growth">0 before the stem has come by, 1 when the part has its size.</param>
    protected abstract void ShowGrowth(float growth);

    void OnPlantVisibilityUpdated(float visibility) =>
        ShowGrowth(Math.Clamp(Scalars.InverseLerp(_splineAlphaLocation, _splineAlphaLocation + DIST_TO_START_SCALING, visibility), 0, 1));
}

/// <summary>A taut boil, which bursts when it is stabbed. It is back the next time that the plant grows.</summary>
internal sealed class AlienPlantBoil : AlienPlantPart
{
    [SoundName]
    const string POP = "AlienPlant_Pop";

    internal required StabbableProperty _StabbableProp;
    internal required SceneObject _ArtContainer;

    /// <summary>Spawned where the boil bursts.</summary>
    internal required Template _BurstVFX;

    internal required MeshRenderer _Renderer;

    /// <summary>Can be stabbed while the boil is at least half grown.</summary>
    internal required Collider _Collider;

    internal required Material _DissolveMat;
    internal float _dissolveTime = 1; // seconds
    internal readonly Delegates _Delegates = new();

    Material _defaultMat = null!;
    bool _isPlantAlive = true;

    protected override void OnCreate()
    {
        base.OnCreate();
        _defaultMat = _Renderer.Material;
    }

    protected override void OnEnable()
    {
        Hear(AlienPlant.OnDie, OnPlantDie);
        Hear(AlienPlant.OnGrow, OnPlantGrow);
        Hear(_StabbableProp.OnStabbed, OnStabbed);
    }

    protected override void ShowGrowth(float growth)
    {
        if (!_isPlantAlive)
            return;

        _Renderer.Transform.LocalScale = new Vector3(growth);
        _Collider.Enabled = growth > 0.5f;
    }

    void OnPlantDie() => _isPlantAlive = false;

    void OnPlantGrow()
    {
        _isPlantAlive = true;
        Tween.Kill(this);
        _Renderer.Material = _defaultMat;
        SetVisibility(1);
        _ArtContainer.ActiveSelf = true;
    }

    void OnStabbed(ActionPayload payload, Contact? contact)
    {
        // A stinger that shakes in the wound.
        if (_Renderer.Material == _DissolveMat)
            return;

        var towardsStinger = (payload.action?.Transform.Position ?? Transform.Position) - Transform.Position;
        PoolManager.Instance?.Spawn(
            _BurstVFX,
            Transform.Position,
            towardsStinger == Vector3.Zero ? Quaternion.Identity : Rotations.Look(towardsStinger)
        );
        VXAudioManager.PlaySound3DAtTransform(POP, Transform);
        _Delegates.OnBurst?.Invoke();
        _Renderer.Material = _DissolveMat;
        Tween.Value(1, 0, _dissolveTime, SetVisibility).Ease(Ease.Linear).Target(this).OnComplete(() => _ArtContainer.ActiveSelf = false);
    }

    void SetVisibility(float visibility) => _Renderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);

    internal sealed class Delegates
    {
        public BasicEventData? OnBurst;
    }
}

/// <summary>A dull boil that is there only for its looks.</summary>
internal sealed class AlienPlantDummyBoil : AlienPlantPart
{
    internal required Transform _ArtContainer;
    internal Curve _scaleOverTime = Curve.Smooth((0, 0), (1, 1));

    bool _isVisible = true;

    protected override void ShowGrowth(float growth)
    {
        var scale = _scaleOverTime.Evaluate(growth);
        _ArtContainer.LocalScale = new Vector3(scale);
        if (scale > 0 != _isVisible)
            _ArtContainer.Object.ActiveSelf = _isVisible = scale > 0;
    }
}

internal sealed class AlienPlantLeaf : AlienPlantPart
{
    internal required Renderer[] _LeafRenderers;
    internal SceneObject? _CollidersParent;
    internal Curve _leafScaleOverTime = Curve.Smooth((0, 0), (0.7f, 1.15f), (1, 1));

    bool _collidersEnabled = true;

    protected override void ShowGrowth(float growth)
    {
        _LeafRenderers.SetInstancedProperty(ShaderProps.SCALE, _leafScaleOverTime.Evaluate(growth));
        if (growth > 0.5f != _collidersEnabled)
            _CollidersParent?.ActiveSelf = _collidersEnabled = growth > 0.5f;
    }
}
