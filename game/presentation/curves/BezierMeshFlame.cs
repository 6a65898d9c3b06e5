/// <summary>
/// A flame that trails the burning object on springs, and always ends upright. A scene builder makes one with <see cref="Create"/>.
/// </summary>
internal sealed class BezierMeshFlame : Component
{
    internal required BezierMesh _BezierMesh;

    /// <summary>The flame's base.</summary>
    internal required Transform _StartPoint;
    internal required ControlPoint _StartHandle,
        _EndHandle,
        _EndPoint;

    /// <summary>How far the start handle reaches, upright and upside down: a flame has to get round what it burns on.</summary>
    internal float _minStartHandleDistMultiplier = 1,
        _maxStartHandleDistMultiplier = 2.5f;
    internal bool _startEnabled;
    internal readonly Listeners _Listeners = new();

    bool? _isActive;

    public bool IsLit => _isActive == true;

    /// <summary>Makes a flame of this many metres that rises from the origin.</summary>
    public static BezierMeshFlame Create(Transform origin, float height, bool isLit = false)
    {
        var (root, shared, radius) = (new SceneObject("Flame", origin), Run.Get<Shared>(), 0.24f * height);
        var tube = BezierMesh.Create(root, radius, radius, shared.Mesh, shared.Material);
        tube._Renderer.SetInstancedProperty(ShaderProperty.Id("_Wind"), new Vector3(0.1f, 0.16f, 0.06f) * height);
        tube._Renderer.SetInstancedProperty(ShaderProps.OFFSET, tube.Id);
        return root.Add(
            new BezierMeshFlame
            {
                _BezierMesh = tube,
                _StartPoint = root.Transform,
                _StartHandle = Point("Start handle", 1, frequency: 70),
                _EndHandle = Point("End handle", 2, frequency: 55),
                _EndPoint = Point("End point", 3, frequency: 45),
                _startEnabled = isLit,
            }
        );

        ControlPoint Point(string name, int thirds, float frequency) =>
            new()
            {
                _Point = new SceneObject(name, root.Transform)
                {
                    Transform = { LocalPosition = new Vector3(0, thirds * height / 3, 0) },
                }.Transform,
                _distFromPreviousPointToMaintain = height / 3,
                _springSettings = new(0.5f, frequency),
            };
    }

    // Before anything is created, because the owner may light the flame from its own OnCreate.
    protected override void OnRegister()
    {
        _StartHandle.Init(Transform);
        _EndHandle.Init(Transform);
        _EndPoint.Init(Transform);
        _BezierMesh.ToggleRenderer(false);
    }

    protected override void OnCreate() => SetActive(_isActive ?? _startEnabled);

    protected override void OnEnable() => Hear(_Listeners.OnToggleFlame, SetActive);

    protected override void OnDisable()
    {
        _isActive = false;
        _BezierMesh.ToggleRenderer(false);
        ResetPoints();
    }

    protected override void OnLate()
    {
        if (!IsLit)
            return;

        var uprightness = (Transform.Up.Y + 1) / 2;
        _StartHandle.UpdateSpring(float.Lerp(_maxStartHandleDistMultiplier, _minStartHandleDistMultiplier, uprightness));
        _EndHandle.UpdateSpring(_StartHandle.Position);
        _EndPoint.UpdateSpring(_EndHandle.Position);
        UpdateMesh();
    }

    public void SetActive(bool isActive)
    {
        Log.Info($"FLAMES SET ACTIVE: {isActive}");
        _isActive = isActive;
        _BezierMesh.ToggleRenderer(isActive && Object.ActiveInHierarchy);
        if (!isActive)
            return;

        ResetPoints();
        UpdateMesh();
    }

    void UpdateMesh() => _BezierMesh.SetBezierPoints(_StartPoint.Position, _StartHandle.Position, _EndHandle.Position, _EndPoint.Position);

    void ResetPoints()
    {
        _StartHandle.ResetToHomePosition();
        _EndHandle.ResetToHomePosition();
        _EndPoint.ResetToHomePosition();
    }

    internal sealed class Listeners
    {
        public BoolEventData? OnToggleFlame;
    }

    internal sealed class ControlPoint : SpringPoint
    {
        /// <summary>Metres above the previous point at which this one comes to rest.</summary>
        internal float _distFromPreviousPointToMaintain = 0.1f;

        /// <summary>One step towards the place above the previous point.</summary>
        public void UpdateSpring(Vector3 previousPoint) => StepTowards(previousPoint + Vector3.UnitY * _distFromPreviousPointToMaintain);
    }

    sealed class Shared
    {
        public Shared()
        {
            Material.Properties.Set(ShaderProperty.Id("_SwaySpeed"), 9);
            Material.Properties.Set(ShaderProperty.Id("_MaxDisplacement"), 0.2f);
        }

        public Material Material { get; } = Material.Opaque.With(Surface.SWAY);

        public Mesh Mesh { get; } = CreateMesh();

        /// <summary>A pale core in a red mantle. The mantle is inside out, so only its far side is drawn, behind the core.
        /// The core begins in the mantle's colour, or from below it would look like a hole with a rim.</summary>
        static Mesh CreateMesh()
        {
            var mantle = Mesh.Tube(
                Shading.FLAT,
                Curve.Smooth((0, 0.6f), (0.22f, 1), (0.7f, 0.42f), (1, 0.06f)),
                new Gradient(Color.Hex("#FFA52E"), Color.Hex("#F2503C"))
            );
            var core = Mesh.Tube(
                Shading.FLAT,
                Curve.Smooth((0, 0.36f), (0.17f, 0.62f), (0.45f, 0.3f), (0.66f, 0)),
                new Gradient(
                    (0, Color.Hex("#FF8A2E")),
                    (0.16f, Color.Hex("#FFC93F")),
                    (0.34f, Color.Hex("#FFFBE0")),
                    (1, Color.Hex("#FFB81F"))
                )
            );
            var coreTriangles = core.Triangles.ToArray().Select(index => index + mantle.Vertices.Length);
            return Mesh.Of(
                "Flame",
                [.. mantle.Vertices, .. core.Vertices],
                [.. Enumerable.Reverse(mantle.Triangles.ToArray()), .. coreTriangles]
            );
        }
    }
}
