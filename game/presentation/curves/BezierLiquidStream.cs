/// <summary>
/// A stream of liquid from a spout down to where it lands, with a splash there. A scene builder makes one with <see cref="Create"/>.
/// </summary>
internal sealed class BezierLiquidStream : Component
{
    const float FOLLOW_SPEED = 10; // metres per second
    const float GROW_SECONDS = 0.25f;
    const float END_WIDTH = 0.5f; // share of the radius at the spout
    const float SIDEWAYS_REACH = 0.08f; // metres that the stream shoots out of a level spout

    static readonly int _flowColor = ShaderProperty.Id("_FlowColor"),
        _flowBands = ShaderProperty.Id("_FlowBands"),
        _flowSpeed = ShaderProperty.Id("_FlowSpeed"),
        _waves = ShaderProperty.Id("_Waves");

    internal required BezierMesh _BezierMesh;

    /// <summary>The targets that the drawn curve follows. Liquid leaves <see cref="_StartPoint"/> along its down axis.</summary>
    internal required Transform _StartPoint,
        _StartHandle,
        _EndHandle,
        _EndPoint;

    /// <summary>On an object of its own, which is switched off while nothing splashes.</summary>
    internal ParticleSystem? _SplashParticles;

    Vector3 _lastStartPoint,
        _lastStartHandle,
        _lastEndHandle,
        _lastEndPoint;
    bool _visible = true;

    /// <summary>Makes a hidden stream that leaves the spout along its down axis.</summary>
    public static BezierLiquidStream Create(Transform spout, float radius, ParticleSystem? splash = null)
    {
        var root = new SceneObject("Stream", spout);
        var shared = Run.Get<Shared>();
        var tube = BezierMesh.Create(root, radius, END_WIDTH * radius, shared.Mesh, shared.Material);
        var stream = root.Add(
            new BezierLiquidStream
            {
                _BezierMesh = tube,
                _StartPoint = Point("Start point"),
                _StartHandle = Point("Start handle"),
                _EndHandle = Point("End handle"),
                _EndPoint = Point("End point"),
                _SplashParticles = splash,
            }
        );
        stream.SetVisible(false);
        return stream;

        Transform Point(string name) => new SceneObject(name, root.Transform).Transform;
    }

    protected override void OnCreate() => Collapse();

    // The mesh is no child, so it doesn't go off and on with this object by itself.
    protected override void OnEnable() => _BezierMesh.ToggleRenderer(_visible);

    protected override void OnDisable() => _BezierMesh.ToggleRenderer(false);

    protected override void OnLate()
    {
        if (_visible)
            FollowTargets();
        else if (_SplashParticles is { Object.ActiveSelf: true } splash && !splash.IsAlive())
            splash.Object.ActiveSelf = false;
    }

    public void SetVisible(bool visible)
    {
        if (visible == _visible)
            return;

        _visible = visible;
        _BezierMesh.ToggleRenderer(visible);
        if (!visible)
        {
            _SplashParticles?.Stop();
            return;
        }

        Collapse();
        FollowTargets();
        SetVisibility(0);
        Tween.Kill(this);
        Tween.Value(0, 1, GROW_SECONDS, SetVisibility).Ease(Ease.Linear).Target(this);
        _SplashParticles?.Object.ActiveSelf = true;
        _SplashParticles?.Play();
    }

    public void SetVisibility(float visibility) => _BezierMesh.SetVisibility(visibility);

    public void SetColor(Color color)
    {
        _BezierMesh.SetColor(color);
        _SplashParticles?.StartColor = color;
    }

    /// <summary>Makes it run like honey: in a thread that thins on its way, with slow gleams.</summary>
    public void SetViscous()
    {
        var (renderer, radius) = (_BezierMesh._Renderer, _BezierMesh.MaxRadius);
        _BezierMesh.SetStartEndRadius(new Vector2(radius, 0.4f * radius));
        renderer.SetInstancedProperty(_flowColor, Color.Hex("#FFD873").WithAlpha(0.3f));
        renderer.SetInstancedProperty(_flowBands, 1);
        renderer.SetInstancedProperty(_flowSpeed, 0.8f);
        renderer.SetInstancedProperty(_waves, 0);
    }

    /// <summary>Pressure shows as the stream's thickness.</summary>
    public void SetPressure(float value) => _BezierMesh.SetScale(value);

    /// <summary>Lets the stream fall straight down to the height of the point.</summary>
    public void SetBezierPoints(Vector3 endPoint, bool instantly = false) =>
        SetBezierPoints(_StartPoint.Position, _StartPoint.Position with { Y = endPoint.Y }, instantly);

    /// <summary>Shapes the stream by the spout's direction. The more the spout points upwards, the shorter it gets.</summary>
    public void SetBezierPoints(Vector3 startPoint, Vector3 endPoint, bool instantly = false)
    {
        var direction = -_StartPoint.Up;
        var (upwards, downwards) = (Math.Clamp(direction.Y, 0, 1), Math.Clamp(-direction.Y, 0, 1));
        var landing = Vector3.Lerp(endPoint, startPoint, upwards);
        var handleLength = Vector3.Distance(startPoint, landing) / 4;
        var startHandle = startPoint + direction * float.Lerp((1 - upwards) * SIDEWAYS_REACH, handleLength, downwards);
        SetBezierPoints(startPoint, startHandle, landing + Vector3.UnitY * handleLength, landing, instantly);
    }

    /// <param name="instantly">Shows the new curve at once. Otherwise the stream moves to it from the previous targets.</param>
    public void SetBezierPoints(Vector3 startPoint, Vector3 startHandle, Vector3 endHandle, Vector3 endPoint, bool instantly = false)
    {
        (_lastStartPoint, _lastStartHandle, _lastEndHandle, _lastEndPoint) = instantly
            ? (startPoint, startHandle, endHandle, endPoint)
            : (_StartPoint.Position, _StartHandle.Position, _EndHandle.Position, _EndPoint.Position);
        _StartPoint.Position = startPoint;
        _StartHandle.Position = startHandle;
        _EndHandle.Position = endHandle;
        _EndPoint.Position = endPoint;
    }

    /// <summary>Snaps the stream to its targets, after the source has been moved.</summary>
    public void Refresh(bool instantly) =>
        SetBezierPoints(_StartPoint.Position, _StartHandle.Position, _EndHandle.Position, _EndPoint.Position, instantly);

    void Collapse() =>
        SetBezierPoints(_StartPoint.Position, _StartPoint.Position, _StartPoint.Position, _StartPoint.Position, instantly: true);

    void FollowTargets()
    {
        var step = FOLLOW_SPEED * Time.Delta;
        _lastStartPoint = Vectors.Towards(_lastStartPoint, _StartPoint.Position, step);
        _lastStartHandle = Vectors.Towards(_lastStartHandle, _StartHandle.Position, step);
        _lastEndHandle = Vectors.Towards(_lastEndHandle, _EndHandle.Position, step);
        _lastEndPoint = Vectors.Towards(_lastEndPoint, _EndPoint.Position, step);
        _BezierMesh.SetBezierPoints(_lastStartPoint, _lastStartHandle, _lastEndHandle, _lastEndPoint);
        _SplashParticles?.Transform.SetPose(_lastEndPoint, Quaternion.Identity);
    }

    sealed class Shared
    {
        public Shared()
        {
            Material.Properties.Set(_flowColor, Color.WHITE.WithAlpha(0.16f));
            Material.Properties.Set(_flowSpeed, 6);
            // A stream that hangs as straight and even as a rod looks like one.
            Material.Properties.Set(_waves, 0.4f);
        }

        public Material Material { get; } = Material.Opaque.With(Surface.FLOW);

        public Mesh Mesh { get; } = Mesh.Tube(new Shading(Gloss: 0.8f, Rim: 0.5f), rings: 57);
    }
}
